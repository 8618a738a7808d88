using System.Globalization;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>The texts of the game in the player's language, and the choice of that language.</summary>
public sealed class LocaleManager : Singleton<LocaleManager>
{
    const string English = "English";

    IReadOnlyDictionary<string, string> english = new Dictionary<string, string>(), texts = new Dictionary<string, string>();
    Preferences Preferences => World.The<Preferences>();

    public IReadOnlyList<Locale> locales { get; private set; } = [];
    public Locale currentLocale { get; private set; } = null!;

    /// <summary>The game speaks a language, perhaps the same as before.</summary>
    public Signal<Locale> OnLocaleChangedEvent { get; } = new();

    /// <summary>Until the player has chosen a language, the game speaks the device's at each launch.</summary>
    protected override void OnCreated()
    {
        locales = Locale.List();
        var first = GetLocaleFromName(English)!;
        english = first.Texts(english);
        bool chosen = Preferences.GetInt("systemLanguageOnLaunch") != 0;
        string code = getSystemLanguage();
        ChangeLocale((chosen ? GetCurrentLocale() : locales.FirstOrDefault(l => l.languageLocale == code)) ?? first);
        Preferences.SetInt("DefaultLanguage", 1);       // the device has been asked for its language
    }

    // ---------- texts ----------

    /// <summary>A text by its id; empty if there is none.</summary>
    public string GetTextFromID(string id) => texts.GetValueOrDefault(id, "");

    /// <summary>A text with its places filled, one after the other.</summary>
    public string GetFormattedTextFromID(string id, params ReadOnlySpan<TextFormation> formations)
    {
        var text = GetTextFromID(id);
        foreach (var (key, value) in formations) text = text.Replace(key, value);
        return text;
    }

    /// <summary>A moment as the player says it, by the clock on their wall.</summary>
    /// <param name="moment">In UTC.</param>
    public string Say(DateTime moment)
    {
        string[] months = [.. GetTextFromID("txtMonths").Split(','), ""];      // some calendars have thirteen
        return TimeZoneInfo.ConvertTimeFromUtc(moment, World.Device.Time.LocalTimeZone)
            .ToString(GetTextFromID("txtMoment"), new DateTimeFormatInfo { MonthNames = months, MonthGenitiveNames = months });
    }

    /// <summary>The id of the first text that reads so in the present language, whatever its capitals; empty if there is none.</summary>
    public string GetIDFromText(string text) => texts.FirstOrDefault(pair => pair.Value.Equals(text, StringComparison.OrdinalIgnoreCase)).Key ?? "";

    /// <summary>A packaged picture in the present language, as "Pictures/title_DE"; none if it has none.</summary>
    public SKImage? GetSpriteFromID(string folder, string imageID)
    {
        string path = $"{folder}/{imageID}_{currentLocale.languageLocale}";
        return Package.Has(path) ? SKImage.FromEncodedData(Package.Bytes(path)) : null;
    }

    // ---------- languages ----------

    public Locale? GetLocaleFromName(string languageName) => locales.FirstOrDefault(l => l.languageName == languageName);

    /// <summary>The language that is stored; none if the game no longer has it.</summary>
    public Locale? GetCurrentLocale() => GetLocaleFromName(Preferences.GetString("CurrentLanguage", English));

    /// <summary>The player's own choice.</summary>
    public void Choose(Locale locale)
    {
        Preferences.SetInt("systemLanguageOnLaunch", 1);
        ChangeLocale(locale);
    }

    /// <summary>Changes nothing if there is no such language.</summary>
    public void ChangeLocale(string languageName)
    {
        if (GetLocaleFromName(languageName) is { } locale) ChangeLocale(locale);
    }

    public void ChangeLocale(Locale locale)
    {
        currentLocale = locale;
        Preferences.SetString("CurrentLanguage", locale.languageName);
        texts = locale.languageName == English ? english : locale.Texts(english);
        OnLocaleChangedEvent.Raise(locale);
    }

    /// <summary>Texts are English until the next change of language, which stays the chosen one.</summary>
    public void initXDocLocale_English() => texts = english;

    /// <summary>The code of the device's language, English for those that the game doesn't know.</summary>
    public string getSystemLanguage() => World.Device.Language switch
    {
        "Danish" => "DA",
        "German" => "DE",
        "Spanish" => "ES",
        "French" => "FR",
        "Italian" => "IT",
        "Dutch" => "NL",
        "Norwegian" => "NO",
        "Portuguese" => "PT",
        "Russian" => "RU",
        "Swedish" => "SV",
        "Turkish" => "TR",
        "Vietnamese" => "VI",
        _ => "EN",
    };
}

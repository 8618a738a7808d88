using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>The texts of the game in the player's language, and the choice of that language.</summary>
public sealed class LocaleManager : Singleton<LocaleManager>
{
    Dictionary<string, string> english = [], texts = [];

    public IReadOnlyList<Locale> locales { get; private set; } = [];
    public Locale currentLocale { get; private set; } = null!;

    /// <summary>The game speaks a language, perhaps the same as before.</summary>
    public Signal<Locale> OnLocaleChangedEvent { get; } = new();

    protected override void OnCreated()
    {
        locales = Locale.List();
        currentLocale = GetLocaleFromName("English")!;
        english = currentLocale.Over([]);
        ChangeLocale(GetLocaleFromName("English"));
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

    // ---------- languages ----------

    public Locale? GetLocaleFromName(string languageName) => locales.FirstOrDefault(l => l.languageName == languageName);

    public void ChangeLocale(string languageName) => ChangeLocale(GetLocaleFromName(languageName));

    public void ChangeLocale(Locale? locale)
    {
        if (locale == null) return;
        currentLocale = locale;
        texts = locale.Over(english);
        OnLocaleChangedEvent.Raise(locale);
    }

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

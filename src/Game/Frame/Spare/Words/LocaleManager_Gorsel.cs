using System.Xml.Linq;
using Windlings.Engine;
using Windlings.Game.Profile;
using static Windlings.Game.Frame.LocaleManager_Gorsel.Locales;

namespace Windlings.Game.Frame;

/// <summary>
/// The language of texts that stand free in a scene and have no box to shrink into: each language and each text brings a size of its own.
/// It keeps its own choice, apart from that of the windows.
/// </summary>
public sealed class LocaleManager_Gorsel : Singleton<LocaleManager_Gorsel>
{
    /// <summary>They are stored by their numbers.</summary>
    public enum Locales { EN, DA, NL, FI, FR, DE, IT, JA, KO, NO, PT, RU, ZHsi, ZHtr, ES, SV, AR, CS, TH, IN, VI, HU, RO, SK, PL, EL, TR, HE, MS }

    public const int totalLanguage = (int)MS + 1;

    static readonly (string Name, Locales Code)[] DeviceLanguages =
    [
        ("Czech", CS), ("Danish", DA), ("German", DE), ("Greek", EL), ("English", EN), ("Spanish", ES), ("Finnish", FI), ("French", FR),
        ("Hungarian", HU), ("Indonesian", IN), ("Italian", IT), ("Japanese", JA), ("Korean", KO), ("Dutch", NL), ("Norwegian", NO),
        ("Polish", PL), ("Portuguese", PT), ("Romanian", RO), ("Russian", RU), ("Slovak", SK), ("Swedish", SV), ("Turkish", TR),
        ("Vietnamese", VI), ("ChineseSimplified", ZHsi), ("ChineseTraditional", ZHtr),
    ];

    XDocument? xDocLocale;

    /// <summary>The table of a language, if it has one. The windows read the same files.</summary>
    public Func<Locales, XDocument?> Table { get; init; } = locale => Locale.Table($"{locale}");

    public Locales currentLocale { get; private set; }
    public Signal<Locales> OnLocaleChangedEvent { get; } = new();

    /// <summary>In percent; wordy languages are written smaller.</summary>
    public int currentLocaleScale => currentLocale switch
    {
        EN or NO or ZHtr or TH or HE => 100,
        DA or NL or FR or KO or PT or ZHsi or SV or AR or IN or RO => 90,
        _ => 80,
    };

    Preferences Preferences => World.The<Preferences>();

    protected override void OnCreated()
    {
        var locale = Preferences.GetInt("launchCount") == 0 ? getSystemLanguage() : (Locales)Preferences.GetInt("LastSelectedLanguage");
        ChangeLocale(Enum.IsDefined(locale) ? locale : EN);
        Preferences.SetInt("launchCount", 1);
    }

    public Locales getSystemLanguage() => Array.Find(DeviceLanguages, known => World.Device.Language.Contains(known.Name)).Code;

    public void ChangeLocale(Locales locale)
    {
        Preferences.SetInt("LastSelectedLanguage", (int)locale);
        (currentLocale, xDocLocale) = (locale, Table(locale));
        OnLocaleChangedEvent.Raise(locale);
    }

    public void ChangeToNextLocale() => ChangeLocale((Locales)(((int)currentLocale + 1) % totalLanguage));

    /// <summary>None if it is missing or empty.</summary>
    public string? GetLocaleString(string id) => Entry(id)?.Value is { Length: > 0 } text ? text : null;

    /// <summary>How large one text is written beside the others of its language.</summary>
    public float ScaleFactor(string id) => Entry(id)?.Attribute("ScaleFactor") is { } factor ? Constants.FloatParseHandle(factor.Value) : 1;

    XElement? Entry(string id) => xDocLocale?.Descendants("string").FirstOrDefault(e => (string?)e.Attribute("name") == id);
}

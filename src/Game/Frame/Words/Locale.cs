using System.Xml.Linq;

namespace Windlings.Game.Frame;

/// <summary>A language of the game. Its name is what is stored, its title what players read, its code what its table is called after.</summary>
public sealed record Locale(string languageName, string languageTitle, string languageLocale, bool isAvailable)
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "content", "Locales");

    /// <summary>All languages, in the order in which they are offered.</summary>
    internal static List<Locale> List() =>
    [
        .. from e in XDocument.Load(Path.Combine(Folder, "Locale.xml")).Root!.Elements()
           select new Locale((string)e.Attribute("name")!, (string)e.Attribute("title")!, (string)e.Attribute("code")!, (bool?)e.Attribute("isAvailable") ?? true)
    ];

    /// <summary>The texts by their ids, written over those of another language. The first of several counts, an empty one not at all.</summary>
    internal Dictionary<string, string> Over(Dictionary<string, string> others)
    {
        var texts = new Dictionary<string, string>(others);
        var file = Path.Combine(Folder, $"strings-{languageLocale.ToUpperInvariant()}.xml");
        if (!File.Exists(file)) return texts;
        foreach (var e in XDocument.Load(file).Descendants("string").DistinctBy(e => (string)e.Attribute("name")!))
            if (e.Value != "") texts[(string)e.Attribute("name")!] = e.Value;
        return texts;
    }
}

using System.Xml.Linq;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>A language of the game. Its name is what is stored, its title what players read, its code what its table is called after.</summary>
public sealed record Locale(string languageName, string languageTitle, string languageLocale, bool isAvailable)
{
    /// <summary>All languages, in the order in which they are offered.</summary>
    internal static Locale[] List() =>
    [
        .. from e in Load("Locale").Root!.Elements()
           select new Locale((string)e.Attribute("name")!, (string)e.Attribute("title")!, (string)e.Attribute("code")!,
               (bool?)e.Attribute("isAvailable") ?? true)
    ];

    /// <summary>The string table of a language; none if the game has none.</summary>
    internal static XDocument? Table(string code) => $"strings-{code.ToUpperInvariant()}" is var name && Package.Has($"Locales/{name}") ? Load(name) : null;

    /// <summary>The texts by their ids. What this language lacks is said as the others say it.</summary>
    internal IReadOnlyDictionary<string, string> Texts(IReadOnlyDictionary<string, string> others) =>
        Table(languageLocale) is { } table ? Read(table, others) : others;

    /// <summary>Of several texts with one id the first one counts, and an empty one is missing.</summary>
    public static IReadOnlyDictionary<string, string> Read(XDocument table, IReadOnlyDictionary<string, string> others)
    {
        var texts = new Dictionary<string, string>(others);
        foreach (var e in table.Descendants("string").DistinctBy(e => (string)e.Attribute("name")!))
            if (e.Value != "") texts[(string)e.Attribute("name")!] = e.Value;
        return texts;
    }

    static XDocument Load(string name)
    {
        using var file = Package.Open($"Locales/{name}");
        return XDocument.Load(file);
    }
}

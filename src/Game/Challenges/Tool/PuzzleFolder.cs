using System.Globalization;
using System.Xml;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>A folder that the maker has named, with puzzles or with pictures. No name from a file or a server leads out of it.</summary>
sealed class PuzzleFolder(string path)
{
    const string OldPrefix = "Level-";

    public string PathOf(string name) =>
        DataFolder.IsPlainName(name) ? Path.Combine(path, name) : throw new RefusedException($"{name} is no plain file name");

    public bool Has(string name) => File.Exists(PathOf(name));

    public string[] Names => [.. new DirectoryInfo(path).EnumerateFiles().Select(file => file.Name).Order(StringComparer.Ordinal)];

    /// <summary>For the system's file browser.</summary>
    public string Address => new Uri(Path.GetFullPath(path)).AbsoluteUri;

    /// <summary>Beside the old file, whose place it then takes.</summary>
    public void Write(string name, byte[] bytes)
    {
        string file = PathOf(name);
        Directory.CreateDirectory(path);
        using (var beside = File.Create(file + "~"))
        {
            beside.Write(bytes);
            beside.Flush(flushToDisk: true);
        }
        File.Move(file + "~", file, overwrite: true);
    }

    // ---------- puzzles ----------

    /// <summary>The puzzles by their numbers, with their names less the extension. Other files are passed by.</summary>
    public IEnumerable<(int Number, string Name)> Levels =>
        from file in Names
        where Path.GetExtension(file) == ".xml"
        let name = Path.GetFileNameWithoutExtension(file)
        where int.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out _)
        let number = int.Parse(name, CultureInfo.InvariantCulture)
        orderby number
        select (number, name);

    public HexaPuzzle Read(string name)
    {
        using var file = File.OpenRead(PathOf(name));
        return PuzzleFile.TryRead(file, out var puzzle, out string? fault) ? puzzle
            : throw new RefusedException($"{name} is damaged: {fault}");
    }

    /// <summary>Gives puzzles of the old form their present names, and says which had to stay as they are.</summary>
    public List<string> Migrate()
    {
        var stayed = new List<string>();
        foreach (string old in Names.Where(name => name.Contains(OldPrefix)))
        {
            string name = old.Replace(OldPrefix, "");
            try
            {
                if (PuzzleFile.Modernised(new MemoryStream(File.ReadAllBytes(PathOf(old)))) is not { } puzzle) continue;
                if (Has(name)) stayed.Add($"{old} keeps its name: {name} is there already");
                else
                {
                    Write(name, puzzle);
                    File.Delete(PathOf(old));
                }
            }
            catch (Exception e) when (e is XmlException or RefusedException or IOException or UnauthorizedAccessException)
            {
                stayed.Add($"{old} keeps its name: {e.Message}");
            }
        }
        return stayed;
    }
}

using System.Collections.Concurrent;

namespace Windlings.Engine;

/// <summary>
/// What the game brings along: levels, texts, sounds, data, in the folder content beside the program. Paths are written with "/", the
/// extension may be left out, and capitals count on every system.
/// </summary>
public static class Package
{
    static readonly string Root = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Each folder is listed once, when it is first asked about.</summary>
    static readonly ConcurrentDictionary<string, Dictionary<string, string>> Folders = new();

    public static bool Has(string path) => Find(path) != null;

    public static Stream Open(string path) => File.OpenRead(PathOf(path));

    /// <summary>Where a file lies, for those who must hand its place to others.</summary>
    public static string PathOf(string path) => Find(path) ?? throw new FileNotFoundException($"The game has no {path}.");

    public static byte[] Bytes(string path)
    {
        using var stream = Open(path);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    public static string Text(string path)
    {
        using var reader = new StreamReader(Open(path));
        return reader.ReadToEnd();
    }

    /// <summary>The paths of all files below a folder, with their extensions, in order. None if there is no such folder.</summary>
    public static string[] Below(string folder)
    {
        if (Folder(folder) is not { } place) return [];
        var files = place.EnumerateFiles("*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(Root, file.FullName));
        return [.. files.Select(file => file.Replace(Path.DirectorySeparatorChar, '/')).Order(StringComparer.Ordinal)];
    }

    static string? Find(string path)
    {
        int name = path.LastIndexOf('/') + 1;
        return Folders.GetOrAdd(path[..name], List).GetValueOrDefault(path[name..]);
    }

    static Dictionary<string, string> List(string folder)
    {
        var files = new Dictionary<string, string>();
        if (Folder(folder) is not { } place) return files;
        foreach (var file in place.EnumerateFiles().OrderBy(file => file.Name, StringComparer.Ordinal))
        {
            files[file.Name] = file.FullName;
            files.TryAdd(Path.GetFileNameWithoutExtension(file.Name), file.FullName);
        }
        return files;
    }

    /// <summary>Goes down by exact names, since some systems would also find a folder with other capitals.</summary>
    static DirectoryInfo? Folder(string path)
    {
        var place = new DirectoryInfo(Root);
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            place = place is { Exists: true } ? place.EnumerateDirectories().FirstOrDefault(inner => inner.Name == name) : null;
        return place is { Exists: true } ? place : null;
    }
}

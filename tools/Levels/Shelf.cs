using System.IO.Compression;
using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Where finished levels lie: in their mode's folder, or in the archive of their pack.</summary>
public static class Shelf
{
    /// <summary>All entries carry it, so that the same levels make the same archive.</summary>
    static readonly DateTimeOffset Stamp = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>The level's file; none if it hasn't been made.</summary>
    public static byte[]? Read(Order order)
    {
        if (!File.Exists(PathOf(order))) return null;
        if (order.Pack == null) return File.ReadAllBytes(PathOf(order));
        using var pack = ZipFile.OpenRead(PathOf(order));
        using var entry = pack.GetEntry(EntryOf(order))?.Open();
        using var bytes = new MemoryStream();
        entry?.CopyTo(bytes);
        return entry == null ? null : bytes.ToArray();
    }

    public static void Write(Made made)
    {
        string path = PathOf(made.Order);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var pack = made.Order.Pack == null ? null : ZipFile.Open(path, ZipArchiveMode.Update);
        using var file = pack == null ? File.Create(path) : Replace(pack, EntryOf(made.Order));
        LevelFile.Write(new Level(made.Draft.Board), file);
    }

    static Stream Replace(ZipArchive pack, string name)
    {
        pack.GetEntry(name)?.Delete();
        var entry = pack.CreateEntry(name, CompressionLevel.SmallestSize);
        entry.LastWriteTime = Stamp;
        return entry.Open();
    }

    static string PathOf(Order order) => Path.Combine(LevelSet.Content, order.Pack ?? order.File);

    /// <summary>"2.zip" holds "2/Level-201.xml".</summary>
    static string EntryOf(Order order) => $"{Path.GetFileNameWithoutExtension(order.Pack)}/{Path.GetFileName(order.File)}";
}

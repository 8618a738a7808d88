using System.IO.Compression;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <param name="Path">Its folders and its name, with "/" between them.</param>
public sealed record PackedFile(string Path, byte[] Bytes)
{
    public string[] Parts => Path.Split('/');
    public string Name => Parts[^1];

    /// <summary>Documents are stored as they are, pictures with their bytes in reverse order.</summary>
    public byte[] Stored => Path.Contains(".xml") ? Bytes : StoredPictures.Reversed(Bytes);
}

/// <summary>Zip archives from outside, checked at the door and unpacked in memory.</summary>
static class Archive
{
    const int MostEntries = 1000, MostBytes = 50 << 20;

    /// <summary>Its files in their order, without those whose names would lead out of a folder. For any thread.</summary>
    /// <exception cref="RefusedException">It is damaged or too large.</exception>
    public static List<PackedFile> Read(byte[] data)
    {
        try
        {
            using var zip = new ZipArchive(new MemoryStream(data));
            if (zip.Entries.Count > MostEntries) throw new RefusedException($"It has more than {MostEntries} entries.");
            if (zip.Entries.Sum(entry => Math.Clamp(entry.Length, 0, MostBytes + 1)) > MostBytes)
                throw new RefusedException("It is too large.");
            return [.. zip.Entries.Where(entry => DataFolder.IsPlain(entry.FullName)).Select(Inflate)];
        }
        catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException or ArgumentException)
        {
            throw new RefusedException(e.Message, e);
        }
    }

    /// <summary>Reads no more than the entry has announced. The library leaves the checksum to its callers.</summary>
    static PackedFile Inflate(ZipArchiveEntry entry)
    {
        var bytes = new byte[entry.Length];
        using var stream = entry.Open();
        stream.ReadExactly(bytes);
        return Crc32(bytes) == entry.Crc32 ? new(entry.FullName, bytes) : throw new RefusedException($"{entry.FullName} is damaged.");
    }

    static readonly uint[] Remainders = [.. Enumerable.Range(0, 256).Select(value =>
        Enumerable.Range(0, 8).Aggregate((uint)value, (rest, _) => rest >> 1 ^ (rest & 1) * 0xEDB88320))];

    static uint Crc32(byte[] bytes)
    {
        uint sum = ~0u;
        foreach (byte part in bytes) sum = Remainders[(byte)sum ^ part] ^ sum >> 8;
        return ~sum;
    }

    /// <summary>Unpacks off the game's thread. A damaged archive is logged, and ends with none.</summary>
    /// <param name="pick">Looks at the files on that other thread, and returns those that count or refuses them all.</param>
    public static void Unpack(
        this Behaviour owner, string name, byte[] data, Action<List<PackedFile>?> then,
        Func<List<PackedFile>, List<PackedFile>>? pick = null) =>
        owner.Compute(() => pick?.Invoke(Read(data)) ?? Read(data), outcome =>
        {
            if (outcome.Failure is RefusedException damage) owner.World.Log($"{name} isn't installed: {damage.Message}");
            then(outcome.Answer);
        });
}

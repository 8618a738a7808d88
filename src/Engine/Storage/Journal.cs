using System.Numerics;
using System.Text;

namespace Windlings.Engine;

/// <summary>A file that gets other bytes, or goes.</summary>
sealed record Change(string Name, byte[]? Bytes);

/// <summary>
/// The changes that are on the way to their files. One that stands here outlasts a killed program, and putting it here
/// takes no longer than copying it. Of several games in one folder only the first has a journal.
/// </summary>
sealed class Journal(string path) : IDisposable
{
    const int Longest = 1 << 24, Head = 2 * sizeof(uint);

    FileStream? file;

    public bool IsFull => file?.Length > Longest;

    /// <summary>What a killed program has left, oldest first. A change that is torn was never made, nor were those that belong to it.</summary>
    public List<Change> Left()
    {
        List<Change> left = [], step = [];
        if (!File.Exists(path) || !Open()) return left;
        var all = new byte[file!.Length];
        file.ReadExactly(all);
        int whole = 0;
        for (var rest = all.AsSpan(); rest.Length > Head;)
        {
            int length = BitConverter.ToInt32(rest);
            bool more = length < 0;
            if (more) length = ~length;
            uint sum = BitConverter.ToUInt32(rest[sizeof(int)..]);
            rest = rest[Head..];
            if (length > rest.Length || Sum(rest[..length]) != sum) break;
            var entry = rest[..length];
            int name = entry.IndexOf((byte)'\n');
            step.Add(name < 0 ? new(Encoding.UTF8.GetString(entry), null) : new(Encoding.UTF8.GetString(entry[..name]), entry[(name + 1)..].ToArray()));
            rest = rest[length..];
            if (more) continue;
            left.AddRange(step);
            step.Clear();
            whole = all.Length - rest.Length;
        }
        file.SetLength(whole);                  // or what comes next would stand behind the torn one, and be lost with it
        return left;
    }

    /// <summary>Notes changes that are made together. The length of an entry is turned over while more of them follow.</summary>
    public void Add(params ReadOnlySpan<Change> step)
    {
        if (!Open()) return;
        for (int i = 0; i < step.Length; i++)
        {
            var (name, bytes) = step[i];
            byte[] entry = [.. Encoding.UTF8.GetBytes(name), .. bytes == null ? [] : (byte[])[(byte)'\n', .. bytes]];
            file!.Write([.. BitConverter.GetBytes(i < step.Length - 1 ? ~entry.Length : entry.Length), .. BitConverter.GetBytes(Sum(entry)), .. entry]);
        }
    }

    /// <summary>All files are up to date.</summary>
    public void Clear() => file?.SetLength(0);

    public void Dispose()
    {
        file?.Dispose();
        file = null;
    }

    bool Open()
    {
        if (file != null) return true;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            file = new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }      // the files do without it
        return file != null;
    }

    static uint Sum(ReadOnlySpan<byte> bytes)
    {
        uint sum = 1;
        foreach (byte part in bytes) sum = BitOperations.Crc32C(sum, part);
        return sum;
    }
}

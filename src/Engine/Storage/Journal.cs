using System.Numerics;
using System.Text;

namespace Windlings.Engine;

/// <summary>A file that gets other bytes, or goes.</summary>
sealed record Change(string Name, byte[]? Bytes)
{
    /// <summary>Joins a list that holds the newest change of each file.</summary>
    public void Replace(List<Change> changes)
    {
        changes.RemoveAll(older => older.Name == Name);
        changes.Add(this);
    }
}

/// <summary>
/// The changes that are on the way to their files. One that stands here outlasts a killed program, and putting it here
/// takes no longer than copying it. Its file is held open and unshared, which makes it the lock on the whole folder.
/// </summary>
sealed class Journal(string path) : IDisposable
{
    const int Longest = 1 << 24, Head = 2 * sizeof(uint);

    readonly List<Change> behind = [];      // what the disk had no room for
    FileStream? file;
    long end, start;                        // of the last whole step, now and after the last restart

    public bool IsFull => end - start > Longest;

    /// <summary>Another program holds the file: a sharing violation on Windows, EWOULDBLOCK elsewhere.</summary>
    public static bool IsLock(Exception? e) =>
        e?.HResult == (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsLinux() ? 11 : 35);

    /// <summary>Takes the lock, and gives what a killed program has left. A read-only folder does without a journal.</summary>
    public List<Change> Open()
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            file ??= new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
        }
        catch (Exception e) when (DataFolder.IsRefusal(e) && !IsLock(e) && new FileInfo(path) is not { Exists: true, Length: > 0 })
        {
            return [];
        }
        return Left(file);
    }

    /// <summary>Oldest first. A change that is torn was never made, nor were those that belong to it.</summary>
    List<Change> Left(FileStream file)
    {
        List<Change> left = [], step = [];
        file.Position = 0;
        var all = new byte[file.Length];
        file.ReadExactly(all);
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
            end = all.Length - rest.Length;
        }
        file.SetLength(end);                    // or what comes next would stand behind the torn one, and be lost with it
        return left;
    }

    /// <summary>Notes changes that are made together. If there is no room for them now, they become part of the next step.</summary>
    public void Add(List<Change> step)
    {
        step.ForEach(change => change.Replace(behind));
        CatchUp();
    }

    /// <summary>False if there is still no room. The length of an entry is turned over while more of its step follow.</summary>
    public bool CatchUp()
    {
        if (file != null && behind.Count > 0)
            try
            {
                if (file.Length != end) file.SetLength(end);        // a step that was torn by a full disk
                file.Position = end;
                foreach (var (name, bytes) in behind)
                {
                    byte[] entry = [.. Encoding.UTF8.GetBytes(name), .. bytes == null ? [] : (byte[])[(byte)'\n', .. bytes]];
                    int length = name != behind[^1].Name ? ~entry.Length : entry.Length;
                    file.Write([.. BitConverter.GetBytes(length), .. BitConverter.GetBytes(Sum(entry)), .. entry]);
                }
                end = file.Position;
            }
            catch (IOException) { return false; }
        behind.Clear();
        return true;
    }

    /// <summary>All files are up to date, but for these changes.</summary>
    public void Restart(List<Change> due)
    {
        behind.Clear();
        end = 0;
        try { file?.SetLength(0); }
        catch (IOException) { }     // the next step tries again
        Add(due);
        start = end;
    }

    public void Dispose()
    {
        file?.Dispose();
        file = null;
    }

    static uint Sum(ReadOnlySpan<byte> bytes)
    {
        uint sum = 1;
        foreach (byte part in bytes) sum = BitOperations.Crc32C(sum, part);
        return sum;
    }
}

using System.Text.RegularExpressions;

namespace Windlings.Engine;

/// <summary>The game can't get at what it needs. The message says so in words for the player.</summary>
public sealed class StorageException(string message, Exception? cause = null) : IOException(message, cause);

/// <summary>
/// The folder where a game keeps its files; one game at a time holds it. Changes are written in the background, in their order, each beside
/// the old file, whose place it then takes: whatever ends the program, every file is whole. What a killed program had not written yet
/// stands in its journal. Whoever reads sees what was written.
/// </summary>
public sealed partial class DataFolder : IDisposable
{
    const string JournalName = "changes~";       // no stored file can be called so

    /// <summary>A backup or a virus scanner holds a file for a moment, and so does a game that is just ending.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(3), Pause = TimeSpan.FromSeconds(.05);

    /// <summary>Where this system expects a program's data.</summary>
    public static string Usual(string program) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);

    readonly string path;
    readonly Action<string> log;
    readonly Action<TimeSpan> sleep;
    readonly Journal journal;

    /// <param name="path">The folder; it is made if it is missing.</param>
    /// <param name="log">Hears of what went wrong, on any thread.</param>
    /// <param name="sleep">Waits between two tries to get at a file.</param>
    /// <exception cref="StorageException">Another game holds the folder, or its journal can't be read.</exception>
    public DataFolder(string path, Action<string> log, Action<TimeSpan>? sleep = null)
    {
        (this.path, this.log, this.sleep) = (Path.GetFullPath(path), log, sleep ?? Thread.Sleep);
        journal = new(Path.Combine(this.path, JournalName));
        try
        {
            var left = Patiently(JournalName, journal.Open);
            lock (due) left.ForEach(Await);     // all at once, or the journal could be emptied when only the first are written
        }
        catch (StorageException e) when (Journal.IsLock(e.InnerException))
        {
            throw new StorageException($"The game is running already, with its files in {this.path}", e);
        }
    }

    public bool Has(string name) => Waiting(name) is { } change ? change.Bytes != null : File.Exists(PathOf(name));

    /// <summary>A file's text, or none if there is no such file.</summary>
    /// <exception cref="StorageException">It is there, but can't be read for some seconds.</exception>
    public string? Read(string name)
    {
        if (ReadBytes(name) is not { } bytes) return null;
        using var reader = new StreamReader(new MemoryStream(bytes));
        return reader.ReadToEnd();
    }

    /// <summary>A file's bytes, or none if there is no such file.</summary>
    /// <exception cref="StorageException">It is there, but can't be read for some seconds.</exception>
    public byte[]? ReadBytes(string name)
    {
        if (Waiting(name) is { } change) return change.Bytes?.ToArray();
        string file = PathOf(name);
        if (File.Exists(file) || !Directory.Exists(file)) return Patiently(name, () => BytesOf(file));
        SetAside(name, "it is a folder");
        return null;
    }

    static byte[]? BytesOf(string file)
    {
        try { return File.ReadAllBytes(file); }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException) { return null; }
    }

    T Patiently<T>(string name, Func<T> read)
    {
        for (var waited = TimeSpan.Zero; ; waited += Pause)
        {
            try { return read(); }
            catch (Exception e) when (IsRefusal(e))
            {
                if (waited >= Patience) throw new StorageException($"The stored file {name} can't be read.\n{e.Message}", e);
            }
            sleep(Pause);
        }
    }

    internal static bool IsRefusal(Exception e) => e is IOException or UnauthorizedAccessException;

    /// <summary>For files that came from outside and may be of any size: the reader says when it has had enough.</summary>
    public Stream Open(string name) => Waiting(name) is { } change
        ? new MemoryStream(change.Bytes ?? throw new FileNotFoundException($"There is no {name}."), writable: false)
        : File.OpenRead(PathOf(name));

    /// <summary>The names of the files below a folder, each as it is read and written. Links in it are passed over.</summary>
    public string[] Below(string folder)
    {
        var names = new SortedSet<string>(StringComparer.Ordinal);
        var all = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        string start = Plain(folder) + '/';
        lock (writing)
        {
            if (Directory.Exists(PathOf(folder)))
                names.UnionWith(Directory.EnumerateFiles(PathOf(folder), "*", all).Select(NameOf).Where(IsPlain));
            lock (due)
                foreach (var change in due.Concat(held).Where(change => change.Name.StartsWith(start, StringComparison.Ordinal)))
                    _ = change.Bytes != null ? names.Add(change.Name) : names.Remove(change.Name);
        }
        return [.. names];
    }

    // ---------- names ----------

    /// <summary>Where a file lies, for those who must hand its place to others.</summary>
    public string PathOf(string name) => Path.Combine(path, Plain(name));

    string NameOf(string file) => Path.GetRelativePath(path, file).Replace(Path.DirectorySeparatorChar, '/');

    /// <summary>A leading or a doubled "/" means nothing: "/Levels//1" is "Levels/1".</summary>
    static string Plain(string name)
    {
        string plain = string.Join('/', name.Split('/', StringSplitOptions.RemoveEmptyEntries));
        return IsPlain(plain) ? plain : throw new ArgumentException($"\"{name}\" is no name for a stored file.");
    }

    /// <summary>Names may come from outside. They stay in the folder and mean the same on every system.</summary>
    public static bool IsPlain(string name) => name.Split('/').All(part =>
        part != "" && part[^1] is not ('.' or ' ' or '~') && part.All(letter => letter >= ' ' && !"\\:*?\"<>|".Contains(letter)));

    /// <summary>A plain name of one file or folder, without a path.</summary>
    public static bool IsPlainName(string name) => !name.Contains('/') && IsPlain(name);

    /// <summary>How the name of a copy ends: one that is half written, or one that was set aside.</summary>
    [GeneratedRegex(@"(~|\.damaged\d*)$")]
    private static partial Regex CopyEnding();
}

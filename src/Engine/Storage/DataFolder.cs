using System.Text;

namespace Windlings.Engine;

/// <summary>
/// The folder where a game keeps its files. Changes are written in the background, in their order, each beside the old file, whose place it
/// then takes: whatever ends the program, every file is whole. What a killed program had not written yet stands in its journal. Whoever
/// reads sees what was written.
/// </summary>
public sealed class DataFolder : IDisposable
{
    const string JournalName = "changes~";       // no stored file can be called so

    /// <summary>Where this system expects a program's data.</summary>
    public static string Usual(string program) =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);

    readonly string path;
    readonly Action<string> log;
    readonly Journal journal;
    readonly Lock writing = new();
    readonly List<Change> waiting = [];         // the newest for each file
    readonly List<Change> held = [];            // until the step that they belong to is done
    List<Change> underWay = [];
    int steps;
    bool isCalled;                              // somebody is on the way to write them

    /// <param name="path">The folder; it is made when first needed.</param>
    /// <param name="log">Hears of what went wrong, on any thread.</param>
    public DataFolder(string path, Action<string> log)
    {
        (this.path, this.log, journal) = (path, log, new(Path.Combine(path, JournalName)));
        foreach (var change in journal.Left()) Await(change);
    }

    public bool Has(string name) => Waiting(name) is { } change ? change.Bytes != null : File.Exists(PathOf(name));

    /// <summary>A file's text, or none. One that can't be read is set aside.</summary>
    public string? Read(string name)
    {
        if (ReadBytes(name) is not { } bytes) return null;
        using var reader = new StreamReader(new MemoryStream(bytes));
        return reader.ReadToEnd();
    }

    /// <summary>A file's bytes, or none. One that can't be read is set aside.</summary>
    public byte[]? ReadBytes(string name)
    {
        if (Waiting(name) is { } change) return change.Bytes?.ToArray();
        try { return File.ReadAllBytes(PathOf(name)); }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException) { return null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            SetAside(name, e.Message);
            return null;
        }
    }

    /// <summary>For files that came from outside and may be of any size: the reader says when it has had enough.</summary>
    public Stream Open(string name) => Waiting(name) is { } change
        ? new MemoryStream(change.Bytes ?? throw new FileNotFoundException($"There is no {name}."), writable: false)
        : File.OpenRead(PathOf(name));

    /// <summary>The names of the files below a folder, each as it is read and written.</summary>
    public string[] Below(string folder)
    {
        Flush();
        if (!Directory.Exists(PathOf(folder))) return [];
        var files = Directory.EnumerateFiles(PathOf(folder), "*", SearchOption.AllDirectories);
        return [.. files.Select(file => Path.GetRelativePath(path, file).Replace(Path.DirectorySeparatorChar, '/')).Where(IsPlain).Order(StringComparer.Ordinal)];
    }

    public void Write(string name, string text) => Add(new(name, Encoding.UTF8.GetBytes(text)));
    public void Write(string name, ReadOnlySpan<byte> bytes) => Add(new(name, bytes.ToArray()));
    public void Delete(string name) => Add(new(name, null));

    /// <summary>Does work whose changes belong together, in whatever files: if the program is killed, all of them were made, or none.</summary>
    public void Together(Action work)
    {
        lock (waiting) steps++;
        try { work(); }
        finally
        {
            lock (waiting)
                if (--steps == 0 && held.Count > 0)
                {
                    Try(held[0].Name, () => journal.Add([.. held]));
                    held.ForEach(Await);
                    held.Clear();
                }
        }
    }

    /// <summary>Keeps a damaged file under another name, so that a fresh one can begin.</summary>
    public void SetAside(string name, string why)
    {
        Flush();
        string file = PathOf(name), aside = file + ".damaged";
        for (int n = 2; Path.Exists(aside); n++) aside = $"{file}.damaged{n}";
        log($"{name} can't be read and is kept as {Path.GetFileName(aside)}: {why}");
        Try(name, () => Directory.Move(file, aside));       // moves a file, and also a folder that stands in its place
    }

    /// <summary>The last thing to do before the program ends; another game may use the folder then.</summary>
    public void Dispose()
    {
        Flush();
        lock (waiting) journal.Dispose();
    }

    /// <summary>Writes now what still waits.</summary>
    public void Flush()
    {
        lock (writing)
            while (Take() is { Count: > 0 } changes)
                foreach (var change in changes.Where(change => Try(change.Name, () => PutBeside(change))).ToList())
                    Try(change.Name, () => Swap(change));
    }

    /// <summary>Where a file lies, for those who must hand its place to others.</summary>
    public string PathOf(string name) => IsPlain(name) ? Path.Combine(path, name) : throw new ArgumentException($"\"{name}\" is no name for a stored file.");

    /// <summary>Names may come from outside. They stay in the folder and mean the same on every system.</summary>
    static bool IsPlain(string name) => name.Split('/').All(part =>
        part != "" && part[^1] is not ('.' or ' ' or '~') && part.All(letter => letter >= ' ' && !"\\:*?\"<>|".Contains(letter)));

    void Add(Change change)
    {
        PathOf(change.Name);
        if (journal.IsFull) Flush();
        lock (waiting)
        {
            if (steps > 0)
            {
                held.RemoveAll(older => older.Name == change.Name);
                held.Add(change);
                return;
            }
            Try(change.Name, () => journal.Add(change));
            Await(change);
        }
    }

    void Await(Change change)
    {
        lock (waiting)
        {
            waiting.RemoveAll(older => older.Name == change.Name);
            waiting.Add(change);
            if (isCalled) return;
            isCalled = true;
        }
        ThreadPool.UnsafeQueueUserWorkItem(folder => folder.Flush(), this, preferLocal: false);
    }

    List<Change> Take()
    {
        lock (waiting)
        {
            underWay = [.. waiting];
            waiting.Clear();
            isCalled = underWay.Count > 0;
            if (!isCalled) Try(JournalName, journal.Clear);
            return underWay;
        }
    }

    Change? Waiting(string name)
    {
        lock (waiting) return held.Find(IsIt) ?? waiting.Find(IsIt) ?? underWay.Find(IsIt);

        bool IsIt(Change change) => change.Name == name;
    }

    void PutBeside(Change change)
    {
        if (change.Bytes == null) return;
        string file = PathOf(change.Name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var stream = new FileStream(file + "~", FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        stream.Write(change.Bytes);
        stream.Flush(flushToDisk: true);        // or a power cut could leave an empty file in the old one's place
    }

    void Swap(Change change)
    {
        string file = PathOf(change.Name);
        if (change.Bytes != null) File.Move(file + "~", file, overwrite: true);
        else if (File.Exists(file)) File.Delete(file);
    }

    bool Try(string name, Action work)
    {
        try { work(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log($"{name} could not be stored: {e.Message}");
            return false;
        }
        return true;
    }
}

using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Windlings.Engine;

/// <summary>A change stays due until its file is written. One that fails is tried again with the next change, and at the end.</summary>
public sealed partial class DataFolder
{
    readonly Lock writing = new();
    readonly HashSet<string> failing = [];      // files whose failure is in the log already
    readonly HashSet<string> damaged = [];      // files that have yet to be set aside, and must not be written over

    readonly List<Change> due = [];             // the newest for each file; also the lock of the fields below, and taken after "writing"
    readonly List<Change> held = [];            // until the step that they belong to is done
    int steps;
    bool isCalled;                              // a thread is about to write what is due
    bool isEnded;

    /// <summary>Saving has begun to fail. Raised on any thread, and not again before all that was due has been written.</summary>
    public event Action? Failing;

    public bool IsFailing { get; private set; }

    public void Write(string name, string text) => Add(new(Plain(name), Encoding.UTF8.GetBytes(text)));
    public void Write(string name, ReadOnlySpan<byte> bytes) => Add(new(Plain(name), bytes.ToArray()));
    public void Delete(string name) => Add(new(Plain(name), null));

    /// <summary>Deletes all files below a folder in one step. A folder goes with its last file.</summary>
    public void DeleteFolder(string folder) => Together(() => Array.ForEach(Below(folder), Delete));

    /// <summary>For those who must know: writes at once. If that fails, the old file is whole, and it is not tried again.</summary>
    /// <param name="isSecret">Only this user may read the file. On Windows his own folders see to that.</param>
    public bool TryWriteNow(string name, ReadOnlySpan<byte> bytes, [NotNullWhen(false)] out string? fault, bool isSecret = false)
    {
        var change = new Change(Plain(name), bytes.ToArray());
        lock (writing)
        {
            Flush();
            if ((fault = LastingFaultOf(() => PutBeside(change, isSecret)) ?? LastingFaultOf(() => Swap(change))) != null) return false;
            lock (due) due.RemoveAll(older => older.Name == change.Name);
            return true;
        }
    }

    /// <summary>Does work whose changes belong together, in whatever files: after a kill, all of them were made, or none.</summary>
    public void Together(Action work)
    {
        lock (due) steps++;
        try { work(); }
        finally
        {
            lock (due)
                if (--steps == 0) Release();
        }
    }

    /// <summary>Keeps a damaged file under another name, so that a fresh one can begin.</summary>
    public void SetAside(string name, string why)
    {
        lock (writing)
        {
            Flush();
            log($"{name} can't be read and is kept as {Path.GetFileName(Aside(name))}: {why}");
            damaged.Add(Plain(name));
            FaultOf(() => MoveAside(Plain(name)));      // if not now, then before the fresh one is written
        }
    }

    /// <summary>Writes now what is due.</summary>
    public void Flush()
    {
        lock (writing)
        {
            while (!Store()) { }
            (bool wasFailing, IsFailing) = (IsFailing, failing.Count > 0);
            if (IsFailing && !wasFailing) Failing?.Invoke();
        }
    }

    /// <summary>The last thing to do before the program ends; another game may use the folder then.</summary>
    public void Dispose()
    {
        lock (writing)
        {
            Flush();
            lock (due)
            {
                isEnded = true;
                journal.Dispose();
            }
        }
    }

    void Add(Change change)
    {
        lock (due)
        {
            change.Replace(held);
            if (steps == 0) Release();
        }
        if (journal.IsFull) Flush();
    }

    void Release()
    {
        if (held.Count == 0) return;
        journal.Add(held);
        held.ForEach(Await);
        held.Clear();
    }

    void Await(Change change)
    {
        lock (due)
        {
            change.Replace(due);
            if (isCalled) return;
            isCalled = true;
        }
        ThreadPool.UnsafeQueueUserWorkItem(folder => folder.Flush(), this, preferLocal: false);
    }

    Change? Waiting(string name)
    {
        name = Plain(name);
        lock (due) return held.Find(IsIt) ?? due.Find(IsIt);

        bool IsIt(Change change) => change.Name == name;
    }

    /// <summary>Tries each change that is due once. False if more have come meanwhile.</summary>
    bool Store()
    {
        List<Change> changes;
        bool areNoted;
        lock (due)
        {
            if (isEnded) return true;
            (changes, areNoted, isCalled) = ([.. due], journal.CatchUp(), false);
        }
        var ready = changes.FindAll(change => Try(change, () => PutBeside(change)));

        // On a full disk the journal can't finish a step that is half made, so none of it is made.
        var written = areNoted || ready.Count == changes.Count ? ready.FindAll(change => Try(change, () => Swap(change))) : [];
        lock (due)
        {
            due.RemoveAll(written.Contains);
            failing.IntersectWith(changes.Except(written).Select(change => change.Name));

            // A restart empties the journal for a moment, in which a kill would lose what is due. So it waits until all has been tried.
            if (due.Count == 0 || journal.IsFull && !isCalled) journal.Restart(due);
            return !isCalled;
        }
    }

    void PutBeside(Change change, bool isSecret = false)
    {
        if (change.Bytes == null) return;
        string beside = PathOf(change.Name) + "~";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, BufferSize = 0 };
        if (isSecret && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Directory.CreateDirectory(Path.GetDirectoryName(beside)!);
        File.Delete(beside);
        using var stream = new FileStream(beside, options);
        stream.Write(change.Bytes);
        stream.Flush(flushToDisk: true);        // or a power cut could leave an empty file in the old one's place
    }

    void Swap(Change change)
    {
        MoveAside(change.Name);
        string file = PathOf(change.Name);
        if (change.Bytes != null) File.Move(file + "~", file, overwrite: true);
        else if (File.Exists(file))
        {
            File.Delete(file);
            for (string name = change.Name; name.LastIndexOf('/') is > 0 and var end;) DeleteIfEmpty(PathOf(name = name[..end]));
        }
    }

    static void DeleteIfEmpty(string folder)
    {
        if (new DirectoryInfo(folder) is { LinkTarget: null } place && !place.EnumerateFileSystemInfos().Any()) FaultOf(place.Delete);
    }

    void MoveAside(string name)
    {
        if (damaged.Contains(name) && Path.Exists(PathOf(name))) Directory.Move(PathOf(name), Aside(name));      // moves a file, too
        damaged.Remove(name);
    }

    string Aside(string name)
    {
        string aside = PathOf(name) + ".damaged";
        for (int n = 2; Path.Exists(aside); n++) aside = $"{PathOf(name)}.damaged{n}";
        return aside;
    }

    bool Try(Change change, Action work)
    {
        if (LastingFaultOf(work) is not { } fault) return true;
        if (failing.Add(change.Name)) log($"{change.Name} could not be stored: {fault}");
        return false;
    }

    /// <summary>
    /// Like whoever reads, writers wait for a file that another program holds. Once a file has been given up, the others aren't waited
    /// for: it is the folder that refuses, and the end of the game must not take a wait for each.
    /// </summary>
    string? LastingFaultOf(Action work)
    {
        for (var waited = TimeSpan.Zero; failing.Count == 0 && waited < Patience; waited += Pause)
        {
            try
            {
                work();
                return null;
            }
            catch (Exception e) when (e is UnauthorizedAccessException || Journal.IsLock(e)) { sleep(Pause); }
            catch (IOException e) { return e.Message; }
        }
        return FaultOf(work);
    }

    static string? FaultOf(Action work)
    {
        try { work(); }
        catch (Exception e) when (IsRefusal(e)) { return e.Message; }
        return null;
    }
}

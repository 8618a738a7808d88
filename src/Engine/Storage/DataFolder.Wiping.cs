namespace Windlings.Engine;

/// <summary>The folder may be one that holds other people's files too, so a wipe takes only what the game knows as its own.</summary>
public sealed partial class DataFolder
{
    /// <summary>
    /// Removes the game's files at once, with their damaged and half-written copies, the journal and all changes that wait. A link is
    /// removed and never followed. For the start, before anything is read that would be saved again. False if something stays.
    /// </summary>
    /// <param name="isStored">Knows the game's files by their names. "Levels/" asks whether to look into that folder.</param>
    /// <param name="last">The file that says that a wipe is due. It goes only after all else has, so a broken wipe comes again.</param>
    public bool Wipe(Func<string, bool> isStored, string last)
    {
        lock (writing)
        {
            Flush();
            lock (due)
            {
                held.Clear();
                due.Clear();
                journal.Restart(due);
            }
            failing.Clear();
            return WipeBelow(path) && Remove(last, new FileInfo(PathOf(last)).Delete);
        }

        bool WipeBelow(string folder)
        {
            FileSystemInfo[] entries = [];
            bool isClean = Remove(NameOf(folder), () => entries = new DirectoryInfo(folder).GetFileSystemInfos());
            foreach (var entry in entries)
            {
                string name = NameOf(entry.FullName), original = CopyEnding().Replace(name, "");
                if (entry is DirectoryInfo { LinkTarget: null })
                {
                    if (!isStored(name + '/')) continue;
                    isClean &= WipeBelow(entry.FullName) && Remove(name, () => DeleteIfEmpty(entry.FullName));
                }
                else if (name != last && name != JournalName && (original == last || isStored(entry is FileInfo ? original : name + '/')))
                    isClean &= Remove(name, entry.Delete);
            }
            return isClean;
        }

        bool Remove(string name, Action work)
        {
            if (FaultOf(work) is not { } fault) return true;
            log($"{name} could not be removed: {fault}");
            return false;
        }
    }
}

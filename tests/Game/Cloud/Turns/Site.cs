using Windlings.Hosting;
using Windlings.Rules;
using Windlings.Server.Frame;
using Windlings.Server.Identity;
using Windlings.Server.Tables;

namespace Windlings.Tests.Game.Turns;

sealed class Calendar : TimeProvider
{
    public static readonly DateTimeOffset Start = new(2030, 1, 1, 9, 0, 0, TimeSpan.Zero);

    public DateTimeOffset Now = Start;
    public override DateTimeOffset GetUtcNow() => Now;
}

/// <summary>A server with its mishaps, and what has been paid and asked for there.</summary>
sealed class Site(string name, Calendar calendar) : IDisposable
{
    readonly TestServer server = new(options => options with { Time = calendar });
    readonly string backup = Path.Combine(Path.GetTempPath(), $"windlings-backup-{Guid.NewGuid():N}");

    public string Address => server.Address;

    /// <summary>The accounts whose first link was rewarded.</summary>
    public HashSet<string> Rewarded { get; } = [];

    /// <summary>The rows for whose erasure somebody has asked.</summary>
    public HashSet<string> Asked { get; } = [];

    /// <summary>The most that each row has ever held.</summary>
    public Dictionary<string, Progress> Reached { get; } = [];

    public override string ToString() => name;

    public Dictionary<string, Item> Rows => server.Rows(Wire.Tables.UserProfile).ToDictionary(row => row["UniqueId"].S!);
    public IEnumerable<string> Requests => server.Rows(Wire.Tables.DeleteRequests).Select(row => row["Unique_Id"].S!);

    /// <summary>None if there is no such account, or no more.</summary>
    public string? NameOf(string? account) => Ask(sql => sql.Text("SELECT Name FROM Accounts WHERE Id = $1", account));

    T Ask<T>(Func<Sql, T> question) => Task.Run(() => server.Get<Database>().Run(question)).GetAwaiter().GetResult();

    public void Grant(string id, int coins) => server.Grant(id, coins);

    public void Look()
    {
        foreach (var (id, row) in Rows) Reached[id] = Progress.Of(row).With(Reached.GetValueOrDefault(id));
    }

    /// <summary>Of the requests of a kind, or of all, those after the first few break off on the way, or else their answers do.</summary>
    public void Disturb(string? kind, int after, bool onlyAnswers)
    {
        int count = 0;
        server.Intercept = http =>
        {
            bool isMeant = kind == null || http.Is(kind) || http.Request.Path.Value == kind;
            if (!isMeant || Interlocked.Increment(ref count) <= after) return Task.FromResult(false);
            if (onlyAnswers) http.Response.OnStarting(Abort);
            else http.Abort();
            return Task.FromResult(!onlyAnswers);

            Task Abort()
            {
                http.Abort();
                return Task.CompletedTask;
            }
        };
    }

    public void Mend() => server.Intercept = null;

    /// <returns>As <see cref="Restart"/>.</returns>
    public string[] Keep() => Restart(() => Folders.Copy(server.Folder, backup));

    /// <summary>What was paid or asked for since the backup is forgotten, so it may come again.</summary>
    public bool PutBack()
    {
        if (!Directory.Exists(backup)) return false;
        server.Stop();
        Folders.Copy(backup, server.Folder);
        server.Start();
        Rewarded.Clear();
        Asked.UnionWith(Requests);
        Reached.Clear();
        return true;
    }

    /// <summary>Starts it again, as it then erases what is due.</summary>
    /// <returns>The rows that have gone though nobody has asked for it.</returns>
    public string[] Restart(Action? meanwhile = null)
    {
        // With an account goes what its devices have left behind.
        var before = Rows;
        string[] left = [.. Asked.Select(id => before.GetValueOrDefault(id)?.GetValueOrDefault("FacebookId")?.S)
            .Where(account => NameOf(account) != null).SelectMany(account => Ask(sql => sql.IdentitiesAround(account!)))];
        server.Stop();
        meanwhile?.Invoke();
        server.Start();
        string[] gone = [.. before.Keys.Except(Rows.Keys)];
        Array.ForEach(gone, id => Reached.Remove(id));
        return [.. gone.Except(Asked).Except(left)];
    }

    public void Dispose()
    {
        server.Dispose();
        if (Directory.Exists(backup)) Directory.Delete(backup, true);
    }
}

static class Folders
{
    /// <summary>What stands in the place of the copy goes.</summary>
    public static void Copy(string from, string to)
    {
        if (Directory.Exists(to)) Directory.Delete(to, true);
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith('~')))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}

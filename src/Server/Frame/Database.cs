using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Windlings.Server.Frame;

/// <summary>
/// The server's SQLite file. Jobs run one after another on its thread, each whole or not at all, and are on disk before they
/// answer. All that wait share one commit, which is what makes many writes a second affordable.
/// </summary>
public sealed class Database : IDisposable
{
    const int MostInOneCommit = 256;

    readonly Sql sql;
    readonly BlockingCollection<Job> waiting = [];
    readonly Thread thread;

    public Database(ServerFolder folder)
    {
        sql = new(folder.Kept("server.db", () => ""));
        sql.Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA secure_delete = ON");
        thread = new(Work) { Name = "Database", IsBackground = true };
        thread.Start();
    }

    /// <summary>A job that throws has changed nothing.</summary>
    public async Task<T> Run<T>(Func<Sql, T> work)
    {
        T result = default!;
        await Run(sql => { result = work(sql); });
        return result;
    }

    public Task Run(Action<Sql> work) => Add(new(work));

    Task Add(Job job)
    {
        waiting.Add(job);
        return job.Task;
    }

    /// <summary>For a service's start: statements that make its tables if they aren't there.</summary>
    /// <param name="first">Fills them, when they have just been made.</param>
    public void Define(string schema, Action<Sql>? first = null) => Run(sql =>
    {
        long Version() => sql.Rows("PRAGMA schema_version", row => row.GetInt64(0)).First();
        long before = Version();
        sql.RunScript(schema);
        if (Version() != before) first?.Invoke(sql);
    }).GetAwaiter().GetResult();

    /// <summary>Empties SQLite's write-ahead log, in which what has been deleted can still be read.</summary>
    public Task Scrub() => Add(new(sql => sql.Run("PRAGMA wal_checkpoint(TRUNCATE)")) { IsAfterCommit = true });

    void Work()
    {
        foreach (var first in waiting.GetConsumingEnumerable())
        {
            List<Job> batch = [first];
            while (batch.Count < MostInOneCommit && waiting.TryTake(out var next)) batch.Add(next);
            try
            {
                sql.Run("BEGIN");
                foreach (var job in batch.Where(job => !job.IsAfterCommit)) Attempt(job);
                sql.Run("COMMIT");
                foreach (var job in batch.Where(job => job.IsAfterCommit)) job.Try(sql);
                foreach (var job in batch) job.End(job.Fault);
            }
            catch (SqliteException fault)
            {
                sql.Abandon();
                foreach (var job in batch) job.End(fault);
            }
        }
    }

    void Attempt(Job job)
    {
        sql.Run("SAVEPOINT job");
        job.Try(sql);
        if (job.Fault != null) sql.Run("ROLLBACK TO job");
        sql.Run("RELEASE job");
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        sql.Dispose();
    }

    sealed class Job(Action<Sql> work) : TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously)
    {
        /// <summary>It can't run inside a transaction.</summary>
        public bool IsAfterCommit { get; init; }

        public Exception? Fault { get; private set; }

        public void Try(Sql sql)
        {
            try
            {
                work(sql);
            }
            catch (Exception fault)
            {
                Fault = fault;
            }
        }

        public void End(Exception? fault)
        {
            if (fault == null) SetResult();
            else SetException(fault);
        }
    }
}

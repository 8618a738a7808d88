using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Windlings.Server.Frame;

/// <summary>
/// The server's SQLite file. Jobs that write run one after another on its thread, each whole or not at all, and are on disk before
/// they answer. All that wait share one commit, which is what makes many writes a second affordable. Those that only read don't wait
/// for them.
/// </summary>
public sealed class Database : IDisposable
{
    const int MostInOneCommit = 256;

    /// <summary>While reads overlap without a gap, SQLite doesn't begin its write-ahead log anew by itself.</summary>
    const long LongestLog = 64 << 20;

    readonly string path;
    readonly Sql sql;
    readonly BlockingCollection<Job> waiting = [];
    readonly Thread thread;
    readonly SemaphoreSlim takingLong = new(1);
    readonly Readers readers;

    public Database(ServerFolder folder)
    {
        sql = new(path = folder.Kept("server.db", () => ""));
        sql.Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA secure_delete = ON; PRAGMA busy_timeout = 1000");
        readers = new(path);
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

    /// <param name="takesLong">
    /// Only one such job is under way at a time, so the others wait for one at most. See also <see cref="Sql.Handle"/>.
    /// </param>
    public async Task Run(Action<Sql> work, bool takesLong = false)
    {
        if (!takesLong)
            try
            {
                await Add(new(work));
                return;
            }
            catch (TakesLongException) { }

        await takingLong.WaitAsync();
        try
        {
            await Add(new(work) { TakesLong = true });
        }
        finally
        {
            takingLong.Release();
        }
    }

    /// <summary>For a job that changes nothing. It sees all that was written when it began, and nothing that is written meanwhile.</summary>
    public Task<T> Read<T>(Func<Sql, T> work) => readers.Read(work);

    /// <summary>Whether so many bytes are left on the disk, and in the file where something was deleted: that never shrinks.</summary>
    public async Task<bool> HasFree(long bytes)
    {
        long onDisk = new DriveInfo(path).AvailableFreeSpace;
        return onDisk >= bytes || onDisk + await Read(sql => sql.Rows(
            "SELECT freelist_count * page_size FROM pragma_freelist_count, pragma_page_size", row => row.GetInt64(0)).First()) >= bytes;
    }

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
    public Task Scrub() => Add(new(EmptyLog) { IsAfterCommit = true });

    static void EmptyLog(Sql sql)
    {
        if (sql.Rows("PRAGMA wal_checkpoint(TRUNCATE)", row => row.GetInt32(0)).First() != 0)
            throw new SqliteException("The write-ahead log is being read.", SQLitePCL.raw.SQLITE_BUSY);
    }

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
                if (new FileInfo(path + "-wal") is { Exists: true, Length: > LongestLog }) new Job(EmptyLog).Try(sql);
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
        sql.BeginJob(job.TakesLong);
        job.Try(sql);
        if (job.Fault != null) sql.Run("ROLLBACK TO job");
        sql.Run("RELEASE job");
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        readers.Dispose();
        takingLong.Dispose();
        sql.Dispose();
    }

    sealed class Job(Action<Sql> work) : TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously)
    {
        /// <summary>It can't run inside a transaction.</summary>
        public bool IsAfterCommit { get; init; }

        public bool TakesLong { get; init; }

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

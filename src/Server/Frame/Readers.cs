using System.Collections.Concurrent;

namespace Windlings.Server.Frame;

/// <summary>Connections to the database's file for those who only read, each of whom sees one state of it.</summary>
sealed class Readers(string path) : IDisposable
{
    const int Most = 4;

    readonly SemaphoreSlim free = new(Most), freeForLong = new(1);
    readonly ConcurrentBag<Sql> idle = [];

    public async Task<T> Read<T>(Func<Sql, T> work)
    {
        try
        {
            return await Read(work, free, mayTakeLong: false);
        }
        catch (TakesLongException)
        {
            return await Read(work, freeForLong, mayTakeLong: true);
        }
    }

    async Task<T> Read<T>(Func<Sql, T> work, SemaphoreSlim turn, bool mayTakeLong)
    {
        await turn.WaitAsync();
        try
        {
            return await Task.Run(() => Read(work, mayTakeLong));
        }
        finally
        {
            turn.Release();
        }
    }

    T Read<T>(Func<Sql, T> work, bool mayTakeLong)
    {
        if (!idle.TryTake(out var reader)) reader = new(path, readOnly: true);
        try
        {
            reader.Run("BEGIN");
            reader.BeginJob(mayTakeLong);
            return work(reader);
        }
        finally
        {
            reader.Abandon();
            idle.Add(reader);
        }
    }

    /// <summary>Waits for those who are reading.</summary>
    public void Dispose()
    {
        for (int i = 0; i < Most; i++) free.Wait();
        freeForLong.Wait();
        foreach (var reader in idle) reader.Dispose();
        free.Dispose();
        freeForLong.Dispose();
    }
}

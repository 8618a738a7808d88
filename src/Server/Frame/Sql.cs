using Microsoft.Data.Sqlite;

namespace Windlings.Server.Frame;

/// <summary>The connection, as a job of the <see cref="Database"/> sees it. Statements are constants; values go in as $1, $2, ...</summary>
public sealed class Sql : IDisposable
{
    const int MostInShortJob = 64 << 10;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> prepared = [];
    bool mayTakeLong;
    int handled;

    internal Sql(string path, bool readOnly = false)
    {
        var mode = readOnly ? SqliteOpenMode.ReadOnly : SqliteOpenMode.ReadWriteCreate;
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, Mode = mode }.ToString());
        connection.Open();
    }

    internal void BeginJob(bool mayTakeLong) => (this.mayTakeLong, handled) = (mayTakeLong, 0);

    /// <summary>
    /// To be called for what a job reads and writes, where that can be much. A job that has more to do than dozens of others begins anew,
    /// once no other such job is under way.
    /// </summary>
    public void Handle(int bytes)
    {
        if ((handled += bytes) > MostInShortJob && !mayTakeLong) throw new TakesLongException();
    }

    /// <summary>Tells how many rows have changed.</summary>
    public int Run(string statement, params object?[] values) => Command(statement, values).ExecuteNonQuery();

    /// <summary>Reads as far as it is enumerated, which must be inside the job.</summary>
    public IEnumerable<T> Rows<T>(string statement, Func<SqliteDataReader, T> read, params object?[] values)
    {
        using var rows = Command(statement, values).ExecuteReader();
        while (rows.Read()) yield return read(rows);
    }

    /// <summary>The first value of the first row, if there is one.</summary>
    public string? Text(string statement, params object?[] values) => Command(statement, values).ExecuteScalar() as string;

    internal void RunScript(string statements)
    {
        using var script = new SqliteCommand(statements, connection);
        script.ExecuteNonQuery();
    }

    /// <summary>Rolls back, unless SQLite has done so by itself, as it does when the disk is full.</summary>
    internal void Abandon()
    {
        if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0) Run("ROLLBACK");
    }

    SqliteCommand Command(string statement, object?[] values)
    {
        if (!prepared.TryGetValue(statement, out var command)) prepared[statement] = command = new(statement, connection);
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    public void Dispose()
    {
        foreach (var command in prepared.Values) command.Dispose();
        connection.Dispose();
    }
}

sealed class TakesLongException : Exception;

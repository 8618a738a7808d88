namespace Windlings.Server.Storage;

/// <summary>
/// Long runs of bytes in the database, in pieces: none holds up those who wait for its thread, and a reader needs memory for one
/// alone. A run never changes. It has a number, and stays until the last of its readers has closed it.
/// </summary>
sealed class Pieces
{
    const int PieceBytes = 64 << 10, PiecesAtOnce = 16;

    readonly Database database;
    readonly Dictionary<long, int> readers = [];
    readonly HashSet<long> removed = [];

    public Pieces(Database database)
    {
        this.database = database;
        database.Define("CREATE TABLE IF NOT EXISTS Pieces (Run INTEGER, Number INTEGER, Bytes BLOB NOT NULL, PRIMARY KEY (Run, Number))");
    }

    /// <param name="read">Gives the next bytes, and none at their end.</param>
    public async Task<long> Add(Func<Memory<byte>, Task<int>> read)
    {
        long run = Random.Shared.NextInt64();
        var bytes = new byte[PiecesAtOnce * PieceBytes];
        int length = 0;
        try
        {
            for (int first = 0; first == 0 || length == bytes.Length; first += PiecesAtOnce)
            {
                int more;
                for (length = 0; length < bytes.Length && (more = await read(bytes.AsMemory(length))) > 0;) length += more;
                await database.Run(sql =>
                {
                    for (int at = 0; at < length; at += PieceBytes)
                        sql.Run("INSERT INTO Pieces VALUES ($1, $2, $3)",
                            run, first + at / PieceBytes, bytes[at..Math.Min(at + PieceBytes, length)]);
                }, takesLong: true);
            }
            return run;
        }
        catch
        {
            await Delete(run);
            throw;
        }
    }

    /// <summary>None if the run has been removed.</summary>
    public Stream? Open(long run, long length)
    {
        lock (readers)
        {
            if (removed.Contains(run)) return null;
            readers[run] = readers.GetValueOrDefault(run) + 1;
        }
        return new Reader(this, run, length);
    }

    void Close(long run)
    {
        lock (readers)
        {
            if (--readers[run] > 0) return;
            readers.Remove(run);
            if (!removed.Contains(run)) return;
        }
        _ = Delete(run);        // if that fails, the next start does it
    }

    public async Task Remove(long run)
    {
        lock (readers)
        {
            removed.Add(run);
            if (readers.ContainsKey(run)) return;
        }
        await Delete(run);
    }

    async Task Delete(long run)
    {
        while (await DeleteSome("Run = $1", run)) { }
    }

    /// <summary>For the start: what a server that died has left behind.</summary>
    public async Task RemoveAllBut(string kept)
    {
        while (await DeleteSome($"Run NOT IN ({kept})")) { }
    }

    async Task<bool> DeleteSome(string which, params object?[] values)
    {
        int deleted = 0;
        await database.Run(sql =>
        {
            deleted = sql.Run($"DELETE FROM Pieces WHERE rowid IN (SELECT rowid FROM Pieces WHERE {which} LIMIT {PiecesAtOnce})", values);
        }, takesLong: true);
        return deleted > 0;
    }

    async Task<byte[]> Read(long run, long number) => await database.Read(sql =>
        sql.Rows("SELECT Bytes FROM Pieces WHERE Run = $1 AND Number = $2", row => (byte[])row[0], run, number).First());

    sealed class Reader(Pieces pieces, long run, long length) : Stream
    {
        bool isClosed;

        public override bool CanRead => true;
        public override bool CanSeek => true;
        public override bool CanWrite => false;
        public override long Length => length;
        public override long Position { get; set; }

        public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            if (Position >= length) return 0;
            byte[] piece = await pieces.Read(run, Position / PieceBytes);
            var rest = piece.AsMemory((int)(Position % PieceBytes));
            rest = rest[..Math.Min(rest.Length, buffer.Length)];
            rest.CopyTo(buffer);
            Position += rest.Length;
            return rest.Length;
        }

        public override Task<int> ReadAsync(byte[] buffer, int offset, int count, CancellationToken cancellationToken) =>
            ReadAsync(buffer.AsMemory(offset, count), cancellationToken).AsTask();

        public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        public override long Seek(long offset, SeekOrigin origin) => Position = offset + origin switch
        {
            SeekOrigin.Current => Position,
            SeekOrigin.End => length,
            _ => 0,
        };

        public override void Flush() { }
        public override void SetLength(long value) => throw new NotSupportedException();
        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        protected override void Dispose(bool disposing)
        {
            if (!isClosed) pieces.Close(run);
            isClosed = true;
            base.Dispose(disposing);
        }
    }
}

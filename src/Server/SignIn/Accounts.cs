using System.Security.Cryptography;
using Microsoft.AspNetCore.Identity;

namespace Windlings.Server.SignIn;

/// <summary>What came of a name and a password: an account's id, or else what the player is told.</summary>
sealed record Admission(string? Account, string Complaint = "");

/// <summary>Names and the hashes of their passwords. A new name makes an account.</summary>
sealed class Accounts
{
    public const int LongestName = 40, ShortestPassword = 8, LongestPassword = 200;
    const int FreeTries = 3, LongestWait = 300;

    readonly PasswordHasher<Accounts> hasher = new();
    readonly Database database;
    readonly TimeProvider time;

    sealed record Account(string Id, string Hash, int Tries, long Tried)
    {
        /// <summary>After the first few wrong passwords each further try waits twice as long as the one before.</summary>
        public long NotBefore => Tries < FreeTries ? 0 : Tried + (long)Math.Min(Math.Pow(2, Tries - FreeTries + 1), LongestWait);
    }

    public Accounts(Database database, TimeProvider time)
    {
        (this.database, this.time) = (database, time);
        database.Define("""
            CREATE TABLE IF NOT EXISTS Accounts (
                Id TEXT PRIMARY KEY, Folded TEXT NOT NULL UNIQUE, Name TEXT NOT NULL, Hash TEXT NOT NULL,
                Tries INTEGER NOT NULL DEFAULT 0, Tried INTEGER NOT NULL DEFAULT 0)
            """);
    }

    public static string? NameOf(Sql sql, string id) => sql.Text("SELECT Name FROM Accounts WHERE Id = $1", id);

    public static void Forget(Sql sql, string id) => sql.Run("DELETE FROM Accounts WHERE Id = $1", id);

    public async Task<Admission> Admit(string name, string password)
    {
        if (name.Length is 0 or > LongestName || name.Any(char.IsControl)) return new(null, $"A name has 1 to {LongestName} characters.");
        if (password.Length is < ShortestPassword or > LongestPassword)
            return new(null, $"A password has {ShortestPassword} to {LongestPassword} characters.");

        long now = time.GetUtcNow().ToUnixTimeSeconds();
        if (await database.Run(sql => Try(sql, name, now)) is not { } account) return await Open(name, password);
        if (now < account.NotBefore) return new(null, $"Too many wrong passwords. Try again in {account.NotBefore - now} s.");
        if (hasher.VerifyHashedPassword(this, account.Hash, password) == PasswordVerificationResult.Failed)
            return new(null, "That isn't this name's password. If you are new here, the name is taken.");

        await database.Run(sql => sql.Run("UPDATE Accounts SET Tries = 0 WHERE Id = $1", account.Id));
        return new(account.Id);
    }

    // A try is counted before its password is looked at, so that many at once gain nothing.
    static Account? Try(Sql sql, string name, long now)
    {
        var account = sql.Rows(
            "SELECT Id, Hash, Tries, Tried FROM Accounts WHERE Folded = $1",
            row => new Account(row.GetString(0), row.GetString(1), row.GetInt32(2), row.GetInt64(3)), Folded(name)).FirstOrDefault();
        if (now >= account?.NotBefore) sql.Run("UPDATE Accounts SET Tries = Tries + 1, Tried = $2 WHERE Id = $1", account.Id, now);
        return account;
    }

    async Task<Admission> Open(string name, string password)
    {
        string id = "1" + RandomNumberGenerator.GetString("0123456789", 15), hash = hasher.HashPassword(this, password);
        int made = await database.Run(sql =>
            sql.Run("INSERT OR IGNORE INTO Accounts (Id, Folded, Name, Hash) VALUES ($1, $2, $3, $4)", id, Folded(name), name, hash));
        return made == 1 ? new(id) : await Admit(name, password);       // taken meanwhile, perhaps by a double click
    }

    static string Folded(string name) => name.ToUpperInvariant();
}

using System.Text;
using Windlings.Server.Signing;

namespace Windlings.Server.Identity;

/// <summary>Who is who. A device is known by the hash of its key; it owns identities, and proves accounts by signing in.</summary>
public static class Devices
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS Identities (Id TEXT PRIMARY KEY, Device TEXT NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS Proofs (Device TEXT, Account TEXT, PRIMARY KEY (Device, Account)) WITHOUT ROWID;
        """;

    /// <summary>All who send no key share this one, so it can prove nothing.</summary>
    static readonly string Keyless = WithKey("");

    public static string WithKey(string key) => Signature.Hash(Encoding.UTF8.GetBytes(key));

    public static string Device(this HttpRequest request) => WithKey(request.Headers[Wire.DeviceKey].ToString());

    public static string? OwnerOf(this Sql sql, string identity) => sql.Text("SELECT Device FROM Identities WHERE Id = $1", identity);

    /// <summary>Whether the identity is this device's. One that nobody owns becomes it.</summary>
    public static bool Claim(this Sql sql, string identity, string device) =>
        sql.Run("INSERT OR IGNORE INTO Identities VALUES ($1, $2)", identity, device) == 1 || sql.OwnerOf(identity) == device;

    /// <returns>It hadn't proved that before.</returns>
    public static bool Prove(this Sql sql, string device, string account) =>
        device != Keyless && sql.Run("INSERT OR IGNORE INTO Proofs VALUES ($1, $2)", device, account) == 1;

    public static bool HasProved(this Sql sql, string? device, string? account) =>
        sql.Text("SELECT Account FROM Proofs WHERE Device = $1 AND Account = $2", device, account) != null;

    /// <summary>Those of all devices that have proved the account.</summary>
    public static List<string> IdentitiesAround(this Sql sql, string account) =>
        [.. sql.Rows("SELECT Id FROM Identities JOIN Proofs USING (Device) WHERE Account = $1", row => row.GetString(0), account)];

    public static void ForgetIdentity(this Sql sql, string identity) => sql.Run("DELETE FROM Identities WHERE Id = $1", identity);

    public static void ForgetProofs(this Sql sql, string account) => sql.Run("DELETE FROM Proofs WHERE Account = $1", account);
}

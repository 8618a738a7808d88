using System.Security.Cryptography;
using System.Text;
using Windlings.Engine;
using Windlings.Game.Services;

namespace Windlings.Game.Cloud;

/// <summary>
/// The names under which the game stores what only one server may know: device key, identity, login, linked account and notes. The first
/// server that a folder meets has the plain names, any other one a suffix. Without a server they are the last one's.
/// </summary>
public sealed class PerServer
{
    const string First = "FirstServer", Last = "LastServer", Known = "KnownServers", LostKey = "LostDeviceKey", Nobody = "nobody";

    readonly Preferences preferences;
    readonly DataFolder folder;
    readonly string suffix;

    /// <param name="address">Where the server gives out identities.</param>
    public PerServer(Preferences preferences, DataFolder folder, string? address)
    {
        (this.preferences, this.folder) = (preferences, folder);
        if (address != null)
        {
            string server = new Uri(address).GetComponents(UriComponents.SchemeAndServer, UriFormat.Unescaped);
            if (!preferences.HasKey(First)) preferences.SetString(First, IsUsed("") ? Nobody : server);     // nothing tells any more whose they are
            preferences.SetString(Last, server);
            preferences.SetString(Known, string.Join(' ', Servers.Union([server])));
        }
        suffix = Suffix(preferences.GetString(Last));
    }

    PerServer(PerServer from, string suffix) => (preferences, folder, this.suffix) = (from.preferences, from.folder, suffix);

    string Suffix(string server)
    {
        string first = preferences.GetString(First);
        if (server == first) return "";
        byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes(server));
        string brief = $"-{Convert.ToHexStringLower(hash, 0, 4)}", owner = $"Server{brief}";

        // Older versions left so short a suffix that two servers may share it. It stays the first one's that comes back.
        if (first != Nobody && !preferences.HasKey(owner) && IsUsed(brief)) preferences.SetString(owner, server);
        return preferences.GetString(owner) == server ? brief : $"-{Convert.ToHexStringLower(hash, 0, 16)}";
    }

    bool IsUsed(string suffix) => folder.Has(DeviceKey.FileName + suffix) || folder.Has(RememberedLogin.FileName + suffix);

    IEnumerable<string> Servers =>
        preferences.GetString(Known, preferences.GetString(First)).Split(' ').Where(server => server is not ("" or Nobody));

    /// <summary>The other servers that this folder has met, each with the names of what it knows.</summary>
    public IEnumerable<(string Address, PerServer Names)> Others =>
        [.. Servers.Where(server => server != preferences.GetString(Last)).Select(server => (server, new PerServer(this, Suffix(server))))];

    /// <summary>There was a key that no server can be shown any more.</summary>
    public bool HasLostKey => preferences.GetString(First) == Nobody || preferences.HasKey(LostKey);

    public void LoseKey() => preferences.SetInt(LostKey, 1);

    public string this[string name] => name + suffix;
}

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
    const string First = "FirstServer", Last = "LastServer", Nobody = "nobody";

    readonly string suffix = "";

    /// <param name="address">Where the server gives out identities.</param>
    public PerServer(Preferences preferences, DataFolder folder, string? address)
    {
        if (address != null)
        {
            string server = new Uri(address).GetComponents(UriComponents.SchemeAndServer, UriFormat.Unescaped);
            if (!preferences.HasKey(First)) preferences.SetString(First, IsUsed("") ? Nobody : server);     // nothing tells any more whose they are
            preferences.SetString(Last, server);
        }
        string first = preferences.GetString(First), last = preferences.GetString(Last);
        if (last != first) suffix = Suffix(last);

        string Suffix(string server)
        {
            byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes(server));
            string brief = $"-{Convert.ToHexStringLower(hash, 0, 4)}", owner = $"Server{brief}";

            // Older versions left so short a suffix that two servers may share it. It stays the first one's that comes back.
            if (first != Nobody && !preferences.HasKey(owner) && IsUsed(brief)) preferences.SetString(owner, server);
            return preferences.GetString(owner) == server ? brief : $"-{Convert.ToHexStringLower(hash, 0, 16)}";
        }

        bool IsUsed(string suffix) => folder.Has(DeviceKey.FileName + suffix) || folder.Has(RememberedLogin.FileName + suffix);
    }

    public string this[string name] => name + suffix;
}

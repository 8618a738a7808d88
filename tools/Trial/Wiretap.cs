using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Windlings.Trial;

/// <summary>Stands between a real game and its server, and keeps what the server says: that is plain text, also on a web socket.</summary>
sealed class Wiretap : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly StringBuilder said = new();

    public Wiretap(Uri server)
    {
        listener.Start();
        _ = Task.Run(async () =>
        {
            for (; ; ) _ = Connect(await listener.AcceptTcpClientAsync(), server);
        });
    }

    /// <summary>What the game takes for its server.</summary>
    public string Address => $"http://{listener.LocalEndpoint}";

    public bool HasSaid(string word)
    {
        lock (said) return said.ToString().Contains(word, StringComparison.Ordinal);
    }

    /// <summary>The values that were given for a room's property, or in calls of a name, in their order.</summary>
    public string[] Values(string name)
    {
        string text;
        lock (said) text = said.ToString().Replace("\\u0022", "").Replace("\\\"", "");
        return [.. Regex.Matches(text, name + @"(?:,Value)?:([^,}]*)[,}]").Select(found => found.Groups[1].Value)];
    }

    async Task Connect(TcpClient game, Uri address)
    {
        using var server = new TcpClient(address.Host, address.Port) { NoDelay = true };
        using (game) await Task.WhenAny(game.GetStream().CopyToAsync(server.GetStream()), Listen(server.GetStream(), game.GetStream()));
    }

    async Task Listen(Stream server, Stream game)
    {
        byte[] bytes = new byte[1 << 16];
        while (await server.ReadAsync(bytes) is > 0 and var count)
        {
            lock (said) said.Append(Encoding.Latin1.GetString(bytes, 0, count));
            await game.WriteAsync(bytes.AsMemory(0, count));
        }
    }

    public void Dispose() => listener.Dispose();
}

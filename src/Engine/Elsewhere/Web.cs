using System.Net;
using System.Text;
using System.Text.Json;

namespace Windlings.Engine;

/// <summary>What a server has answered, whatever its status.</summary>
public sealed record WebAnswer(HttpStatusCode Status, byte[] Body)
{
    public bool IsOk => (int)Status is >= 200 and < 300;
    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>For the work of an errand. An error status is refused, and so is JSON that isn't what the reader takes it for.</summary>
    public T Read<T>(Func<JsonElement, T> read)
    {
        try
        {
            using var document = JsonDocument.Parse(OrRefused().Body);
            return read(document.RootElement);
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException)
        {
            throw new RefusedException("The answer makes no sense.", e);
        }
    }

    internal WebAnswer OrRefused() => IsOk ? this : throw new RefusedException($"The server answers {(int)Status}.");
}

/// <summary>HTTP for the whole game. No socket is opened, and nothing of it is loaded, before the first request.</summary>
public static class Web
{
    /// <summary>A longer answer is a failure, unless the sender expects more.</summary>
    public const int MostBytes = 1 << 20;

    static readonly Lazy<HttpClient> Client = new(() => new(NewHandler()) { Timeout = Timeout.InfiniteTimeSpan });

    /// <summary>Asks for an address as an errand. A status that isn't a success is a failure.</summary>
    public static Errand Fetch(this Behaviour owner, string address, Action<Outcome<WebAnswer>> then,
        double within = Errand.Patience, int mostBytes = MostBytes) =>
        owner.Send(cancel => Get(address, cancel, mostBytes), then, within);

    /// <summary>For the work of an errand. A status that isn't a success is refused.</summary>
    public static async Task<WebAnswer> Get(string address, CancellationToken cancel, int mostBytes = MostBytes)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new RefusedException("That is no address.");
        var answer = await Send(new(HttpMethod.Get, uri), cancel, mostBytes).ConfigureAwait(false);
        return answer.OrRefused();
    }

    /// <summary>For the work of an errand: any request, which is used up, and any status.</summary>
    public static async Task<WebAnswer> Send(HttpRequestMessage request, CancellationToken cancel, int mostBytes = MostBytes)
    {
        using var sent = request;
        using var response = await Client.Value.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel).ConfigureAwait(false);
        await response.Content.LoadIntoBufferAsync(mostBytes, cancel).ConfigureAwait(false);
        return new(response.StatusCode, await response.Content.ReadAsByteArrayAsync(cancel).ConfigureAwait(false));
    }

    /// <summary>For libraries that speak HTTP themselves, so that they go the same way.</summary>
    public static SocketsHttpHandler NewHandler() => new() { Proxy = Proxy, UseCookies = false };

    /// <summary>The system's proxy, but never for this machine, which "http_proxy" would otherwise capture.</summary>
    public static IWebProxy Proxy { get; } = new ExceptLoopback();

    sealed class ExceptLoopback : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }
        public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}

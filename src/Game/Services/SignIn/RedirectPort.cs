using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Windlings.Game.Services;

/// <summary>A free port of this machine, to which the browser brings the answer of one sign-in.</summary>
sealed class RedirectPort : IDisposable
{
    const string Path = "/signed-in";
    const int MostBytes = 32 * 1024;

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly string page;

    /// <param name="farewell">What the browser shows then.</param>
    public RedirectPort(string farewell)
    {
        page = $"""
            <!doctype html><meta charset="utf-8"><title>Windlings</title>
            <body style="margin:30vh 2em;background:#FFFAF0;color:#2C2545;font:bold 1.4em sans-serif;text-align:center">
            {WebUtility.HtmlEncode(farewell)}
            """;
        listener.Start();
    }

    public string Address => $"http://{listener.LocalEndpoint}{Path}";

    /// <summary>
    /// The query that has the state of this sign-in: any page in the browser can send others. Browsers also open idle connections, so each
    /// is heard apart.
    /// </summary>
    public async Task<string> Await(string state, CancellationToken cancel)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        var answer = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        try
        {
            while (true)
            {
                var next = listener.AcceptTcpClientAsync(end.Token).AsTask();
                if (await Task.WhenAny(answer.Task, next).ConfigureAwait(false) != next) return await answer.Task.ConfigureAwait(false);
                _ = Hear(await next.ConfigureAwait(false), state, answer, end.Token);
            }
        }
        finally { await end.CancelAsync().ConfigureAwait(false); }
    }

    async Task Hear(TcpClient browser, string state, TaskCompletionSource<string> answer, CancellationToken cancel)
    {
        using var connection = browser;
        string? query = null;
        try
        {
            var stream = browser.GetStream();
            if ((await Head(stream, cancel).ConfigureAwait(false)).Split(' ', 3) is ["GET", var target, _]
                && target.StartsWith(Path + '?', StringComparison.Ordinal) && target.Split('?', '&').Contains($"state={state}"))
                query = target[Path.Length..];
            string response = query == null
                ? "HTTP/1.1 404 Not Found\r\nConnection: close\r\n\r\n"
                : $"HTTP/1.1 200 OK\r\nContent-Type: text/html\r\nCache-Control: no-store\r\nConnection: close\r\n\r\n{page}";
            await stream.WriteAsync(Encoding.UTF8.GetBytes(response), cancel).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or InvalidOperationException or OperationCanceledException) { }
        if (query != null) answer.TrySetResult(query);
    }

    /// <summary>All up to the empty line; nothing, if that doesn't come.</summary>
    static async Task<string> Head(Stream stream, CancellationToken cancel)
    {
        var bytes = new byte[MostBytes];
        for (int length = 0, read; (read = await stream.ReadAsync(bytes.AsMemory(length), cancel).ConfigureAwait(false)) > 0;)
            if (bytes.AsSpan(0, length += read).IndexOf("\r\n\r\n"u8) >= 0) return Encoding.ASCII.GetString(bytes, 0, length);
            else if (length == MostBytes) break;
        return "";
    }

    public void Dispose() => listener.Dispose();
}

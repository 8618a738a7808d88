using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Windlings.Server;
using Windlings.Server.Frame;

namespace Windlings.Hosting;

/// <summary>The real server inside a test or a tool, on a free port and with a folder of its own. It can stall, fail and stop.</summary>
public sealed partial class TestServer : IDisposable, IService
{
    readonly ConcurrentQueue<string> faults = [], requests = [];
    readonly IService[] ahead;
    readonly Socket placeholder = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    ServerOptions options;
    GameServer? running;
    volatile TaskCompletionSource? stall;

    /// <summary>It listens when this returns.</summary>
    /// <param name="more">What a test puts into the server.</param>
    public TestServer(Func<ServerOptions, ServerOptions>? change = null, params IService[] more)
    {
        ahead = [this, .. more];
        string folder = Path.Combine(Path.GetTempPath(), $"windlings-server-{Guid.NewGuid():N}");
        options = new() { Port = ReservePort(), Data = folder, Log = faults.Enqueue };
        options = change?.Invoke(options) ?? options;
        Start();
    }

    /// <summary>
    /// While the server is stopped, no other may get its port. Linux lets it listen beside a socket that is only bound, and gives that
    /// port to nobody who asks for a free one.
    /// </summary>
    int ReservePort()
    {
        if (!OperatingSystem.IsLinux()) return 0;
        placeholder.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)placeholder.LocalEndPoint!).Port;
    }

    /// <summary>As in "http://127.0.0.1:40123". It stays the same after a restart.</summary>
    public string Address { get; private set; } = "";

    public string Folder => options.Data;

    /// <summary>What the server has logged.</summary>
    public IReadOnlyCollection<string> Faults => faults;

    /// <summary>All that has arrived, as in "GET /myip/" or, where a header names the operation, "POST / PutItem".</summary>
    public IReadOnlyCollection<string> Requests => requests;

    public void ForgetRequests() => requests.Clear();

    /// <summary>Sees each request first, on the server's threads. True: it has answered (or aborted) in the server's place.</summary>
    public Func<HttpContext, Task<bool>>? Intercept { get; set; }

    public T Get<T>() where T : notnull => running!.Services.GetRequiredService<T>();

    /// <summary>Requests are accepted, but wait until <see cref="Resume"/>. Those whose sender gives up meanwhile are dropped.</summary>
    public void Stall() => stall ??= new(TaskCreationOptions.RunContinuationsAsynchronously);

    public void Resume() => Interlocked.Exchange(ref stall, null)?.SetResult();

    /// <summary>Closes the port. The folder stays for the next <see cref="Start"/>.</summary>
    public void Stop()
    {
        Interlocked.Exchange(ref stall, null)?.SetCanceled();
        if (Interlocked.Exchange(ref running, null) is { } server) Task.Run(() => server.DisposeAsync().AsTask()).GetAwaiter().GetResult();
    }

    public void Start()
    {
        running ??= Task.Run(() => GameServer.Start(options, ahead)).GetAwaiter().GetResult();
        Address = running.Address;
        options = options with { Port = new Uri(Address).Port };
    }

    /// <summary>It has time for clients on a busy machine.</summary>
    void IService.Add(WebApplicationBuilder builder, ServerOptions options)
    {
        var patience = TimeSpan.FromMinutes(5);
        builder.Services.PostConfigure<HubOptions>(hub => hub.HandshakeTimeout = hub.ClientTimeoutInterval = patience);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MinRequestBodyDataRate = kestrel.Limits.MinResponseDataRate = null;
            kestrel.Limits.RequestHeadersTimeout = patience;
        });
    }

    void IService.Map(WebApplication app) => app.Use(async (http, next) =>
    {
        string operation = http.Request.Headers["X-Amz-Target"].ToString().Split('.')[^1];
        requests.Enqueue($"{http.Request.Method} {http.Request.Path} {operation}".TrimEnd());
        try
        {
            if (stall is { } stalled) await stalled.Task.WaitAsync(http.RequestAborted);
            if (Intercept is not { } intercept || !await intercept(http)) await next(http);
        }
        catch (OperationCanceledException)
        {
            http.Abort();
        }
    });

    public void Dispose()
    {
        Stop();
        placeholder.Dispose();
        if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
    }
}

using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Windlings.Headless;

/// <summary>Real servers, and a Redis if they need one, as processes of their own on this machine. They end with this object.</summary>
public sealed class Servers(string program) : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("windlings-servers-");
    readonly Stack<Process> running = [];

    /// <summary>What they have complained of. It is passed on to this program's error stream, too.</summary>
    public ConcurrentQueue<string> Log { get; } = [];

    /// <returns>Its address.</returns>
    public string Serve(params string[] options) =>
        Start(program, ["--port", "0", "--data", Path.Combine(folder.FullName, $"{running.Count}"), .. options], "Listening on ");

    /// <returns>Its address.</returns>
    public string Redis()
    {
        int port;
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            port = ((IPEndPoint)probe.LocalEndpoint).Port;
        }
        Start("redis-server", ["--bind", "127.0.0.1", "--port", $"{port}", "--save", "", "--dir", folder.FullName], "Ready to accept");
        return $"127.0.0.1:{port}";
    }

    /// <returns>What follows the words by which it says that it is ready.</returns>
    string Start(string name, string[] arguments, string ready)
    {
        var process = Process.Start(new ProcessStartInfo(name, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        running.Push(process);
        process.ErrorDataReceived += (_, line) =>
        {
            if (line.Data is not { } fault) return;
            Log.Enqueue(fault);
            Console.Error.WriteLine(fault);
        };
        process.BeginErrorReadLine();
        while (process.StandardOutput.ReadLine() is { } line)
            if (line.Split(ready) is [_, var rest]) return rest;
        throw new IOException($"{name} doesn't start.");
    }

    public void Stop()
    {
        while (running.TryPop(out var process))
        {
            process.Kill();
            process.WaitForExit(TimeSpan.FromMinutes(2));       // without a limit it would also wait for all who share its error stream
            process.Dispose();
        }
    }

    public void Dispose()
    {
        Stop();
        folder.Delete(recursive: true);
    }
}

using System.Net.WebSockets;
using System.Text.Json.Serialization;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Windlings.Engine;
using Windlings.Rules.Races;

namespace Windlings.Game.Races;

/// <summary>The rooms of a real server. SignalR is loaded when the first line is opened, and not on the game's thread.</summary>
/// <param name="log">Gets errors in the program, on any thread. A connection that breaks isn't one.</param>
public sealed class HubServer(string address, Action<string> log) : IRoomsServer
{
    public ILine Open(Action<string> heard, Action ended)
    {
        var line = new HubLine();
        _ = Task.Run(async () =>
        {
            try { await line.Run(address, heard); }
            catch (Exception failure) { if (!IsOfTheLine(failure)) log($"The line to the rooms: {failure}"); }
            line.End();
            ended();
        });
        return line;
    }

    // SignalR tells of a connection that has just gone with an InvalidOperationException.
    static bool IsOfTheLine(Exception failure) => failure is WebSocketException or HttpRequestException or IOException or HubException
        or InvalidDataException or TimeoutException or OperationCanceledException or InvalidOperationException;
}

[System.Diagnostics.CodeAnalysis.SuppressMessage("Design", "CA1001", Justification = "The token source's one timer ends by itself.")]
sealed class HubLine : ILine
{
    static readonly TimeSpan LastWords = TimeSpan.FromMinutes(1);

    readonly Channel<(string Text, TaskCompletionSource? Taken)> outgoing = Channel.CreateUnbounded<(string, TaskCompletionSource?)>();
    readonly CancellationTokenSource cancel = new();
    readonly TaskCompletionSource over = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public void Send(string text) => outgoing.Writer.TryWrite((text, null));

    public Task Deliver(string text)
    {
        var taken = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        outgoing.Writer.TryWrite((text, taken));
        return Task.WhenAny(taken.Task, over.Task);
    }

    public void Close()
    {
        outgoing.Writer.TryComplete();
        cancel.CancelAfter(LastWords);
    }

    internal void End() => over.SetResult();

    internal async Task Run(string address, Action<string> heard)
    {
        await using var hub = new HubConnectionBuilder()
            .WithUrl(address + RoomWire.Path, HttpTransportType.WebSockets, http =>
            {
                http.SkipNegotiation = true;        // one request, so any server behind a balancer may take it
                http.Proxy = Web.Proxy;
            })
            .AddJsonProtocol(json => json.PayloadSerializerOptions.TypeInfoResolverChain.Insert(0, HubJson.Default))
            .Build();
        hub.HandshakeTimeout = hub.ServerTimeout = TimeSpan.FromMinutes(5);     // Rooms finds a silent line by its beats, long before
        hub.On(RoomWire.ToGame, heard);
        hub.Closed += _ => cancel.CancelAsync();
        await hub.StartAsync(cancel.Token);
        await foreach (var (text, taken) in outgoing.Reader.ReadAllAsync(cancel.Token))
        {
            if (taken == null) await hub.SendAsync(RoomWire.ToServer, text, cancel.Token);
            else await hub.InvokeAsync(RoomWire.ToServer, text, cancel.Token);
            taken?.SetResult();
        }
    }
}

[JsonSerializable(typeof(string))]
[JsonSerializable(typeof(object))]
sealed partial class HubJson : JsonSerializerContext;

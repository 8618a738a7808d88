using System.Collections.Concurrent;
using System.Diagnostics;
using Windlings.Game.Races;
using Windlings.Rules.Races;

namespace Windlings.Bench;

/// <summary>Many races at once on real servers, over the game's own line: whether all moves reach the rival, and how soon.</summary>
static class Racers
{
    const double MoveEvery = 1.5, WarmUp = 6, Measured = 30;

    /// <summary>Each room's first player is on the first server, and the second on the last.</summary>
    /// <returns>False if a move was lost or out of order, or a line broke.</returns>
    public static async Task<bool> Run(string title, int rooms, params string[] servers)
    {
        ConcurrentBag<Racer> racers = [];
        ConcurrentQueue<double> trips = [];
        using var end = new CancellationTokenSource();
        var listing = new Listing("UserGameMode", 0, 2);

        Task Seat(string server, Func<int, Request> request) => Parallel.ForAsync(0, rooms, async (room, cancel) =>
        {
            var racer = new Racer(server, trips, end.Token);
            racers.Add(racer);
            await racer.Ask(request(room)).WaitAsync(TimeSpan.FromMinutes(1), cancel);
        });
        await Seat(servers[0], room => new Request.Create($"Room_{room}", new(), listing));
        await Seat(servers[^1], _ => new Request.JoinRandom(listing.Lobby, listing.Filter(), new()));

        var racing = Task.WhenAll(racers.Select(racer => racer.Race((int)((WarmUp + Measured) / MoveEvery))));
        await Task.Delay(TimeSpan.FromSeconds(WarmUp));
        trips.Clear();
        await racing;
        await Task.Delay(TimeSpan.FromSeconds(2));

        var (lost, unordered, broken) = (racers.Sum(r => r.Sent - r.Heard), racers.Sum(r => r.OutOfOrder), racers.Count(r => r.IsBroken));
        await end.CancelAsync();
        double[] sorted = [.. trips.Order().DefaultIfEmpty()];
        Console.WriteLine($"{title}: {rooms} rooms, {racers.Sum(r => r.Sent)} moves");
        Console.WriteLine($"  {lost} lost, {unordered} out of order, {broken} lines broken");
        Console.WriteLine($"  ms to the rival: median {Within(50):0.0}, 99 of 100 within {Within(99):0.0}, the slowest {sorted[^1]:0.0}");
        return (lost, unordered, broken) is (0, 0, 0);       // a move that came twice counts as less than none lost

        double Within(int percent) => sorted[sorted.Length * percent / 100];
    }

    sealed class Racer
    {
        readonly TaskCompletionSource answered = new(TaskCreationOptions.RunContinuationsAsynchronously);
        readonly ConcurrentQueue<double> trips;
        readonly ILine line;
        int done;

        public Racer(string server, ConcurrentQueue<double> trips, CancellationToken end)
        {
            this.trips = trips;
            line = new HubServer(server, Console.Error.WriteLine).Open(Hear, Break);
            _ = Beat(end);
        }

        public int Sent { get; private set; }
        public int Heard { get; private set; }
        public int OutOfOrder { get; private set; }
        public bool IsBroken { get; private set; }

        public Task Ask(Request request)
        {
            line.Send(RoomWire.Write(request));
            if (request is Request.Create) Do(new Request.SetProperties(new(curruntLevelNo: 1)));      // the lobby shows the room now
            return answered.Task;
        }

        /// <summary>In the place of a cell, each move carries its number and the moment at which it left.</summary>
        public async Task Race(int moves)
        {
            await Task.Delay(TimeSpan.FromSeconds(Random.Shared.NextDouble() * MoveEvery));
            while (Sent < moves)
            {
                var move = new RemoteCall.QVXInfo($"{++Sent} {Stopwatch.GetTimestamp()}");
                Do(new Request.Tell(move));
                await Task.Delay(TimeSpan.FromSeconds(MoveEvery));
            }
        }

        void Do(Request.Act act) => line.Send(RoomWire.Write(act with { Number = ++done }));

        async Task Beat(CancellationToken end)
        {
            while (!end.IsCancellationRequested)
            {
                await Task.Delay(1000, CancellationToken.None);
                line.Send(RoomWire.Write(new Request.Ping()));
            }
            line.Close();
        }

        void Hear(string text)
        {
            switch (RoomWire.ReadNotice(text))
            {
                case Notice.Seated { Properties.curruntLevelNo: not null } or Notice.PropertiesChanged: answered.TrySetResult(); break;
                case Notice.Refused: Break(); break;
                case Notice.Told(RemoteCall.QVXInfo(var move)):
                    long[] numbers = Array.ConvertAll(move.Split(' '), long.Parse);
                    if (numbers[0] != ++Heard) OutOfOrder++;
                    trips.Enqueue(Stopwatch.GetElapsedTime(numbers[1]).TotalMilliseconds);
                    break;
            }
        }

        void Break()
        {
            IsBroken = true;
            answered.TrySetResult();
        }
    }
}

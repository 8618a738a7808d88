using System.Diagnostics;

namespace Windlings.Bench;

/// <summary>What the real program takes while nobody touches it: as long as the menu's buttons still hop, and once they have given up.</summary>
static class Resting
{
    const string Share = "% of one core";
    const double Hopping = 6, Still = 38, Watching = 10;

    /// <summary>Alone, with a server, and with music that nobody hears. Games that rest don't disturb each other, so all run at once.</summary>
    public static async Task<Row[]> InTheMenu(string game, string server)
    {
        using Player alone = new(), served = new(), listening = new();
        var rests = await Task.WhenAll(
            Watch(game, alone.Options), Watch(game, [.. served.Options, "--server", server]), Watch(game, listening.Options, "dummy"));
        return
        [
            .. rests[0].Rows, new("at rest with a server", Share, rests[1].Load), new("memory with a server", "MB", rests[1].Memory),
            new("at rest with music", Share, rests[2].Load),
        ];
    }

    public static async Task<Row[]> Of(string program) => (await Watch(program, [])).Rows;

    sealed record Rest(double LoadAtFirst, double Load, double Memory, double MostMemory)
    {
        public Row[] Rows =>
        [
            new("processor at first", Share, LoadAtFirst), new("processor at rest", Share, Load),
            new("memory at rest", "MB", Memory), new("memory at most", "MB", MostMemory),
        ];
    }

    static async Task<Rest> Watch(string program, string[] options, string soundDriver = "none")
    {
        using var run = Process.Start(new ProcessStartInfo(program, options) { Environment = { ["SDL_AUDIO_DRIVER"] = soundDriver } })!;
        var loads = await Task.WhenAll(Load(run, after: Hopping), Load(run, after: Still));
        var status = File.ReadLines($"/proc/{run.Id}/status").Select(line => line.Split(':', StringSplitOptions.TrimEntries))
            .ToDictionary(pair => pair[0], pair => pair[1]);
        run.Kill();
        await run.WaitForExitAsync();
        return new(loads[0], loads[1], Megabytes("VmRSS"), Megabytes("VmHWM"));

        double Megabytes(string key) => double.Parse(status[key].Split(' ')[0]) / 1024;
    }

    static async Task<double> Load(Process run, double after)
    {
        await Task.Delay(TimeSpan.FromSeconds(after));
        var before = Worked();
        await Task.Delay(TimeSpan.FromSeconds(Watching));
        return Worked().Sum(thread => thread.Value - before.GetValueOrDefault(thread.Key)) / Watching * 100;

        // Seconds of each thread. The usual counters are too coarse for a program that sleeps.
        Dictionary<string, double> Worked() => Directory.EnumerateDirectories($"/proc/{run.Id}/task")
            .ToDictionary(thread => thread, thread => double.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0]) / 1e9);
    }
}

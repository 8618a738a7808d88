using System.Diagnostics;

namespace Windlings.Bench;

/// <summary>The real program, as one sees it from outside.</summary>
static class Running
{
    const int Starts = 21;
    const string Name = "first picture", Share = "% of one core";

    /// <summary>From the start of the process to its end after the first picture. A second program takes turns with it.</summary>
    public static (Row Game, Row? Other) Start(string game, string? other)
    {
        List<double> times = [], others = [];
        for (int i = 0; i < Starts; i++)
        {
            times.Add(Once(game));
            if (other != null) others.Add(Once(other));
        }
        return (Row.Of(Name, "ms", times), other == null ? null : Row.Of(Name, "ms", others));
    }

    static double Once(string program)
    {
        long start = Stopwatch.GetTimestamp();
        using var run = Process.Start(program, "--startup");
        run.WaitForExit();
        if (run.ExitCode != 0) throw new InvalidOperationException($"{program} doesn't start.");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>What it takes while nobody touches it: as long as the menu's buttons still hop, and once they have given up.</summary>
    public static Row[] AtRest(string program)
    {
        using var silent = Launch(program, soundDriver: "none");
        Thread.Sleep(TimeSpan.FromSeconds(6));
        double beckoning = Load(silent);
        Thread.Sleep(TimeSpan.FromSeconds(12));
        double resting = Load(silent);
        var status = File.ReadLines($"/proc/{silent.Id}/status").Select(line => line.Split(':', StringSplitOptions.TrimEntries)).ToDictionary(pair => pair[0], pair => pair[1]);
        silent.Kill();
        return
        [
            new("processor at first", Share, beckoning), new("processor at rest", Share, resting),
            new("memory at rest", "MB", Megabytes("VmRSS")), new("memory at most", "MB", Megabytes("VmHWM")),
        ];

        double Megabytes(string key) => double.Parse(status[key].Split(' ')[0]) / 1024;
    }

    /// <summary>The same rest while music plays, on a device that nobody hears.</summary>
    public static Row WithMusic(string program)
    {
        using var playing = Launch(program, soundDriver: "dummy");
        Thread.Sleep(TimeSpan.FromSeconds(28));
        double load = Load(playing);
        playing.Kill();
        return new("at rest with music", Share, load);
    }

    static Process Launch(string program, string soundDriver) =>
        Process.Start(new ProcessStartInfo(program) { Environment = { ["SDL_AUDIO_DRIVER"] = soundDriver } })!;

    static double Load(Process run)
    {
        const double Watching = 10;
        var before = Worked();
        Thread.Sleep(TimeSpan.FromSeconds(Watching));
        return Worked().Sum(thread => thread.Value - before.GetValueOrDefault(thread.Key)) / Watching * 100;

        // Seconds of each thread. The usual counters are too coarse for a program that sleeps.
        Dictionary<string, double> Worked() => Directory.EnumerateDirectories($"/proc/{run.Id}/task")
            .ToDictionary(thread => thread, thread => double.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0]) / 1e9);
    }
}

using System.Diagnostics;

namespace Windlings.Bench;

/// <summary>The real program, as one sees it from outside.</summary>
static class Running
{
    const int Starts = 21;
    const string Name = "first picture";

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

    /// <summary>What it takes while nobody touches it.</summary>
    public static Row[] AtRest(string program)
    {
        const double Settling = 6, Watching = 10;
        using var run = Process.Start(program);
        Thread.Sleep(TimeSpan.FromSeconds(Settling));
        double before = Worked();
        Thread.Sleep(TimeSpan.FromSeconds(Watching));
        double worked = Worked() - before;
        var status = File.ReadLines($"/proc/{run.Id}/status").Select(line => line.Split(':', StringSplitOptions.TrimEntries)).ToDictionary(pair => pair[0], pair => pair[1]);
        run.Kill();
        return [new("processor at rest", "% of one core", worked / Watching * 100), new("memory at rest", "MB", Megabytes("VmRSS")), new("memory at most", "MB", Megabytes("VmHWM"))];

        // Seconds of all threads. The usual counters are too coarse for a program that sleeps.
        double Worked() => Directory.EnumerateDirectories($"/proc/{run.Id}/task").Sum(thread => double.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0]) / 1e9);
        double Megabytes(string key) => double.Parse(status[key].Split(' ')[0]) / 1024;
    }
}

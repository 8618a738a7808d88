using System.Diagnostics;

namespace Windlings.Bench;

/// <summary>The real program from the start of its process to its end after the first picture.</summary>
static class Starting
{
    const int Starts = 21;
    const string Name = "first picture";

    /// <summary>A second program takes turns with the game.</summary>
    public static (Row Game, Row? Other) Of(string game, string? other)
    {
        using var player = new Player();
        List<double> times = [], others = [];
        for (int i = 0; i < Starts; i++)
        {
            times.Add(Once(game, player.Options));
            if (other != null) others.Add(Once(other, []));
        }
        return (Row.Of(Name, "ms", times), other == null ? null : Row.Of(Name, "ms", others));
    }

    static double Once(string program, string[] options)
    {
        long start = Stopwatch.GetTimestamp();
        using var run = Process.Start(program, [.. options, "--startup"]);
        run.WaitForExit();
        if (run.ExitCode != 0) throw new InvalidOperationException($"{program} doesn't start.");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}

using System.Diagnostics;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Bench;

/// <summary>What a frame costs the processor: the game's own work and its painting, without the window system.</summary>
static class Frames
{
    const int Level = 12, Enough = 400;

    public static Row[] At(int width, int height)
    {
        using var game = new HeadlessGame(width, height);
        game.Do(() => UserProfile.Instance.SetCurrentLevel(Level, LevelType.Regular));
        game.Press("MainMenu/play");
        game.Pass(4);
        game.Paint();
        return [Row.Of($"token moves at {width} x {height}", "ms", Flying(game)), Row.Of($"all drawn anew at {width} x {height}", "ms", Anew(game))];
    }

    /// <summary>The token goes home, level after level.</summary>
    static List<double> Flying(HeadlessGame game)
    {
        var times = new List<double>();
        while (times.Count < Enough)
        {
            var play = game.Ask(() => Gameplay.Instance!);
            var way = Solver.FindWay(play.Board.Board, play.Player.Token.Cell);
            if (way.Count == 0) { game.Pass(1); continue; }
            game.Swipe(way[0].Steps[0].Side);
            while (play.Player.Token.IsMoving) times.Add(Frame(game));
            game.Pass(.5);
        }
        return times;
    }

    static List<double> Anew(HeadlessGame game)
    {
        var times = new List<double>();
        for (int i = 0; i < 60; i++)
        {
            game.Do(game.World.Root.Changed);
            times.Add(Frame(game));
        }
        return times;
    }

    static double Frame(HeadlessGame game)
    {
        long start = Stopwatch.GetTimestamp();
        game.Pass(1 / 60.0);
        game.Paint();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}

using System.Diagnostics;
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
        game.KnowLessons();
        var play = game.Play(Level);
        return [Row.Of($"token moves at {width} x {height}", "ms", Flying(game, play)), Row.Of($"all drawn anew at {width} x {height}", "ms", Anew(game))];
    }

    /// <summary>The token flies towards its home, again and again, but never arrives, as that would end the level.</summary>
    static List<double> Flying(HeadlessGame game, Gameplay play)
    {
        var times = new List<double>();
        while (times.Count < Enough)
        {
            game.Do(play.LoadLevel);
            game.Pass(4);
            foreach (var walk in Solver.FindWay(play.Board.Board, play.Player.Token.Cell).SkipLast(1))
            {
                game.Paint();       // what changed while nobody looked
                game.Swipe(walk.Steps[0].Side);
                while (play.Player.Token.IsMoving) times.Add(Frame(game));
                game.Pass(.5);
            }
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

    public static double Frame(HeadlessGame game)
    {
        long start = Stopwatch.GetTimestamp();
        game.Pass(1 / 60.0);
        game.Paint();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}

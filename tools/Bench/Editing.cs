using System.Diagnostics;
using Windlings.Engine;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Bench;

/// <summary>In the editor, from the click on a wall to its new picture, on the board that takes longest to draw.</summary>
static class Editing
{
    const int Rings = 12, Clicks = 41;

    public static Row At(int width, int height)
    {
        using var game = new HeadlessGame(width, height, outside: new() { Creator = true });
        var designer = new Designer(game).Open().NewBoard(BoardDesign.Circle, Rings, Rings).Click("Make the walls");
        game.Pass(3);
        designer.Click("On the board", "Walls", "side Right");
        game.Do(() => SlowPictures.Instance.AtOnce = false);
        var times = new List<double>();
        foreach (var cell in designer.Board.allCells.TakeLast(Clicks))
        {
            long start = Stopwatch.GetTimestamp();
            designer.Click($"{cell}");      // its frames wait for the picture
            game.Paint();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return Row.Of($"a wall is edited on {Rings} rings", "ms", times);
    }
}

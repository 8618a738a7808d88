using System.Diagnostics;
using System.Numerics;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Bench;

/// <summary>The most that a level asks for: a long ribbon behind the token, six burrs and four pods, all in motion.</summary>
static class Busy
{
    const int Ribbon = 50;

    public static Row[] At(int width, int height)
    {
        using var game = new HeadlessGame(width, height);
        game.KnowLessons();
        var play = game.Play(2);
        List<double> first = [], times = [], garbage = [];
        for (int run = 0; run < 3; run++)
        {
            game.Do(() =>
            {
                play.Board.Show(Board());
                play.Player.Begin();
                play.Player.Settle();
                play.Rearrange();
                play.Hits.IndicatorInvincibleAnim();
            });
            game.Pass(1 / 60.0);
            game.Paint();
            var token = play.Player.Token;
            var from = token.Object.Position;
            var (middle, way) = (new Vector2(width, height) / 2, game.WayTowards(Direction.Right));
            game.World.Input.Press(1, middle);
            game.World.Input.Move(1, middle + way);
            game.World.Input.Release(1, middle + way);
            for (int frames = 1; token.IsMoving && token.Trail.CurruntTraversedPath.Count < Ribbon + 15; frames++)
            {
                long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
                game.Pass(1 / 60.0);
                game.Paint();
                if (first.Count == run && token.Object.Position != from) first.Add(frames);
                if (token.Trail.CurruntTraversedPath.Count < Ribbon) continue;
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                garbage.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
            }
        }
        return
        [
            Row.Of("swipe to first motion", "frames", first), Row.Of($"all in motion at {width} x {height}", "ms", times),
            Row.Of("garbage in such a frame", "bytes", garbage), Row.Of("a hint on the largest board", "ms", Hints()),
        ];
    }

    /// <summary>A corridor on the left that bends in every cell, and rows for the hazards on the right.</summary>
    static Board Board()
    {
        const int columns = 12, rows = 13, winding = 6;
        var board = new Board(BoardDesign.Square, columns, rows) { lastStartPoint = new(1, 1), lastStartPoint2 = new(1, 1), lastEndPoint = new(columns, rows) };
        for (int x = winding + 1; x < columns; x++)
            for (int y = 1; y <= rows; y++)
                board.Open(new(x, y), Direction.Right);
        Cell[] way = [.. from band in Enumerable.Range(0, winding / 2) from i in Enumerable.Range(0, 2 * rows)
            select new Cell(2 * band + 1 + (i + 1) / 2 % 2, band % 2 == 0 ? 1 + i / 2 : rows - i / 2)];
        foreach (var (from, to) in way.Zip(way.Skip(1))) board.Open(from, board.GetDirectionOfNextCell(from, to));
        for (int i = 0; i < 6; i++) board.PlaceEnemyOnThisCell(new Enemy(new(winding + 2, 1 + 2 * i), .6f, 1, 4, 0, 0));
        for (int i = 0; i < 4; i++) board.PlaceTrapOnThisCell(new Trap(new(winding + 1, 2 + 2 * i), TrapDirection.Left, .6f, .1f));
        return board;
    }

    static List<double> Hints()
    {
        const int side = Rules.Board.Longest;
        var board = new Board(BoardDesign.Square, side, side) { lastStartPoint = new(1, 1), lastEndPoint = new(side, side) };
        Carver.MazeGenerateAlgo(board, [board.allCells], 0, new Random(1));
        board.SetIce(board.lastEndPoint, true);     // the worst case: both ways along the walls are in vain, and all stops are searched
        var times = new List<double>();
        for (int i = 0; i < 300; i++)
        {
            var solver = new Solver(board);
            long start = Stopwatch.GetTimestamp();
            Hint.Stretch(board, solver.MazeSolveAlgo(board.lastStartPoint), 5);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return times;
    }
}

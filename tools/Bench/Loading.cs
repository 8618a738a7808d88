using System.Diagnostics;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Bench;

/// <summary>From the file of the largest level to its picture, and what the solver takes for a board.</summary>
static class Loading
{
    public static Row[] At(int width, int height)
    {
        var levels = Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content"), "Level-*.xml", SearchOption.AllDirectories);
        byte[] largest = File.ReadAllBytes(levels.MaxBy(file => new FileInfo(file).Length)!);
        var (pictures, frames) = BehindTheCover(largest, width, height);
        return
        [
            Row.Of("largest level, file to board", "ms", Times(run => LevelFile.TryLoad(new MemoryStream(largest), new Random(run), out _, out _))),
            Row.Of($"its pictures at {width} x {height}", "ms", pictures), Row.Of("longest frame meanwhile", "ms", frames),
            Row.Of("solver on 14 x 14", "ms", Solving()),
        ];
    }

    /// <summary>As in the real game, the pictures are drawn in the background while the frames go on.</summary>
    static (List<double> Pictures, List<double> Frames) BehindTheCover(byte[] level, int width, int height)
    {
        const int Number = 1000, Runs = 21;
        using var game = new HeadlessGame(width, height);
        game.KnowLessons();
        game.World.The<DataFolder>().Write("Levels/" + LevelChoice.Name(Number, LevelType.Regular), level);
        game.Do(() => SlowPictures.Instance.AtOnce = false);
        game.WaitsForErrands = false;
        var play = game.Play(Number, seconds: 0);
        List<double> pictures = [], frames = [];
        for (int run = 0; run < Runs; run++)
        {
            game.Do(() => UserProfile.Instance.ShowCommonLoadingScreen());
            game.Pass(.6);
            game.Paint();
            long start = Stopwatch.GetTimestamp();
            double longest = Frame(play.LoadLevel);
            while (!game.Ask(() => play.Board.IsDrawn))
            {
                Thread.Sleep(1);
                longest = Math.Max(longest, Frame(() => { }));
            }
            pictures.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            frames.Add(longest);
        }
        return (pictures, frames);

        double Frame(Action work) => Time(() =>
        {
            game.Do(work);
            game.Pass(1 / 60.0);
            game.Paint();
        });
    }

    static List<double> Solving()
    {
        var boards = Enumerable.Range(0, 20).Select(seed =>
        {
            var board = new Board(BoardDesign.Square, 14, 14) { lastStartPoint = new(1, 1), lastEndPoint = new(14, 14) };
            Carver.MazeGenerateAlgo(board, [board.allCells], seed % 2, new Random(seed));
            return board;
        }).ToArray();
        return Times(run => Solver.FindWay(boards[run % boards.Length], new(1, 1)));
    }

    static List<double> Times(Action<int> work) => [.. Enumerable.Range(0, 300).Select(run => Time(() => work(run)))];

    public static double Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}

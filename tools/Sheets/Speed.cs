using SkiaSharp;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Sheets;

/// <summary>What drawing costs on this machine, without a graphics card.</summary>
static class Speed
{
    public static void Measure()
    {
        var t = Themes.Dawn;
        var window = new SKRect(0, 0, 1280, 800);
        using var surface = SKSurface.Create(new SKImageInfo(1280, 800, SKColorType.Bgra8888, SKAlphaType.Premul));
        var c = surface.Canvas;

        foreach (var theme in Themes.All) Time("landscape, " + theme.Name, 60, () => Backdrops.Draw(c, theme, window, .56f));
        (string, BoardDesign, int, int)[] boards =
        [
            ("squares 9 x 11", BoardDesign.Square, 9, 11), ("hexagons 8 x 9", BoardDesign.Hexa, 8, 9), ("triangles 15 x 8", BoardDesign.Triangle, 15, 8),
            ("triangles 27 x 18", BoardDesign.Triangle, 27, 18), ("6 rings", BoardDesign.Circle, 6, 1), ("12 rings", BoardDesign.Circle, 12, 1),
        ];
        foreach (var (name, design, columns, rows) in boards)
        {
            var shape = new SampleLevel(design, columns, rows).Fitted(SKRect.Inflate(window, -20, -20), design != BoardDesign.Circle);
            Time("board, " + name, 60, () => new BoardPainter(shape, t).DrawStill(c, 0, [3, 4, 5]));
        }

        var level = new SampleLevel(BoardDesign.Square, 16, 10, 2);
        var board = level.Fitted(window, false);
        var line = level.Line(board, 50);
        using var ribbon = new Ribbon();
        var painter = new BoardPainter(board, t);
        var at = new SKPoint(400, 400);
        int head = 0;
        Time("ribbon of 50 cells, flying", 1, () => ribbon.Lay(c, line.AsSpan(0, line.Length - 100 + ++head % 100), board.Body, t));
        foreach (var kind in Enum.GetValues<Shapes.Kind>()) Time($"windling, {kind}", .1, () => painter.DrawToken(c, at, kind, 10));
        Time("burr", .1, () => painter.DrawBurr(c, at, 10));
        Time("pod", .1, () => painter.DrawPod(c, at, 20));
        Time("spinner", .1, () => painter.DrawSpinner(c, at, 20));
        Time("whirl", .1, () => painter.DrawWhirl(c, at, 1, 20));
        Time("home", .1, () => painter.DrawHome(c, at, Shapes.Kind.Drop));
        Time("coin", .1, () => painter.DrawCoin(c, at));

        Time("main button", .5, () => Widgets.Button(c, new(400, 300, 800, 396), "Play", icon: "play"));
        Time("panel 980 x 420", 2, () => Widgets.Panel(c, new(150, 180, 1130, 600)));
        Time("level tile", .5, () => LevelTile.Draw(c, 400, 400, 96, "27", LevelTile.State.Done, t));
        Time("clock", .5, () => Hud.Dial(c, 400, 400, 50, .6f, "0:36", t));
        Time("face", 2, () => Avatars.Draw(c, 7, 400, 400, 212));
        Time("name of the game, 560 wide", 10, () => Logo.Draw(c, 640, 300, 560, t));
        Time("a line of text", .1, () => Text.Draw(c, "Level complete, 1 240 coins", 640, 300, 30, Ui.Ink));
        Time("rings of light, radius 400", 12, () => Paper.Rings(c, 640, 400, 400, Ui.Sun));
    }

    /// <summary>Counts this program's own work, whatever else the machine does.</summary>
    static void Time(string what, double goal, Action draw)
    {
        int runs = Math.Clamp((int)(120 / goal), 12, 1200);
        for (int i = 0; i < runs / 4 + 2; i++) draw();
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        var work = Environment.CpuUsage.UserTime;
        for (int i = 0; i < runs; i++) draw();
        double took = (Environment.CpuUsage.UserTime - work).TotalMilliseconds / runs;
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / runs;
        Console.WriteLine($"{what,-32}{took,9:0.000} ms {garbage,8} bytes{(took > goal ? $"   more than {goal} ms" : "")}");
    }
}

using System.Globalization;
using SkiaSharp;
using Windlings.Game.Boards;
using Windlings.Headless;
using Windlings.Levels;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>The packaged levels as a lying window shows them, many on a sheet, to judge them side by side.</summary>
static class LevelSheets
{
    const int Columns = 10, Rows = 6, Width = 220, Height = 196, Label = 26, Margin = 16, Gap = 12, LargestCell = 34;

    /// <summary>A theme for each kind of board, so that one sees them at a glance.</summary>
    static readonly Theme[] Themes = [Look.Themes.Dawn, Look.Themes.Rainwood, Look.Themes.Blossom, Look.Themes.Frost];

    /// <param name="words">A mode and a range, as in "enemy 20-40"; without them everything is drawn.</param>
    public static int Draw(string[] words, string folder)
    {
        var sets = LevelSet.Find(words);
        if (sets.Length == 0)
            Console.Error.WriteLine($"There are no such levels. Modes are {string.Join(", ", LevelSet.All.Select(set => set.Name))}.");
        foreach (var (name, orders) in sets)
        {
            var pages = orders.Chunk(Columns * Rows).ToArray();
            Parallel.For(0, pages.Length, page => Save(pages[page], Path.Combine(folder, $"levels-{name}-{page + 1}.png")));
        }
        return sets.Length == 0 ? 2 : 0;
    }

    static void Save(Order[] orders, string file)
    {
        int rows = (orders.Length + Columns - 1) / Columns;
        using var surface = SKSurface.Create(new SKImageInfo(2 * Margin + Math.Min(orders.Length, Columns) * Width, 2 * Margin + rows * (Height + Label)));
        surface.Canvas.Clear(Ui.PaperDeep);
        for (int i = 0; i < orders.Length; i++)
            Draw(surface.Canvas, orders[i], SKRect.Create(Margin + i % Columns * Width, Margin + i / Columns * (Height + Label), Width, Height));
        using var image = surface.Snapshot();
        Console.WriteLine(image.Save(file));
    }

    static void Draw(SKCanvas canvas, Order order, SKRect room)
    {
        using var file = new MemoryStream(Shelf.Read(order) ?? []);
        if (!LevelFile.TryLoad(file, new Random(1), out var board, out string? fault))
        {
            Text.Draw(canvas, fault, room.MidX, room.MidY, 12, Ui.Coral);
            return;
        }
        var shape = board.Shape();
        var sheet = SKRect.Inflate(shape.Bounds, shape.Rim, shape.Rim);
        float cell = Math.Min(LargestCell, Math.Min((room.Width - Gap) / sheet.Height, (room.Height - Gap) / sheet.Width));
        Draw(canvas, board, shape.Placed(new(room.MidX - sheet.MidY * cell, room.MidY + sheet.MidX * cell), cell, true));
        var rating = Difficulty.Rate(new Draft(board), new Ways(board, board.lastStartPoint));
        Text.Draw(canvas, string.Create(CultureInfo.InvariantCulture,
            $"{LevelChoice.Name(order.Number, order.Type)[6..^4]} · {order.Picture!.Name} · {rating.Swipes} swipes · {rating.Points:0}"),
            room.MidX, room.Bottom + Label / 2, 14, Ui.InkSoft, maxWidth: room.Width);
    }

    static void Draw(SKCanvas canvas, Board board, BoardShape shape)
    {
        var theme = Themes[(int)board.LevelBoardDesign];
        var painter = new BoardPainter(shape, theme);
        SKPoint At(Cell cell) => shape.Centres[board.IndexOf(cell)];
        painter.DrawStill(canvas, -1, [.. Enumerable.Range(0, board.allCells.Length).Where(i => board.IsIce(board.allCells[i]))]);
        foreach (var trap in board.trapList)
        {
            var track = trap.Track(board);
            SKPoint from = At(track[0]), to = At(track[^1]);
            canvas.DrawLine(from, to, Paper.Line(Ui.Coral.Alpha(.4f), shape.Cell * .12f));
            painter.DrawPod(canvas, from, MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI);
        }
        foreach (var enemy in board.EnemyCell)
        {
            foreach (var cell in enemy.Area(board)) canvas.DrawCircle(At(cell), shape.Cell * .12f, Paper.Fill(Ui.Coral.Alpha(.6f)));
            painter.DrawBurr(canvas, At(enemy.cCell));
        }
        for (int i = 0; i < board.teleportCells.Count; i++) painter.DrawWhirl(canvas, At(board.teleportCells[i]), i / 2);
        foreach (var coin in board.Coins) painter.DrawCoin(canvas, At(coin));
        painter.DrawHome(canvas, At(board.lastEndPoint), default);
        painter.DrawToken(canvas, At(board.lastStartPoint), default);
        if (board.lastStartPoint2 != board.lastStartPoint)
            new BoardPainter(shape, Look.Themes.Lanterns).DrawToken(canvas, At(board.lastStartPoint2), default);
    }
}

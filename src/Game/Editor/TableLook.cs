using System.Numerics;
using SkiaSharp;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>A board of the editor at one moment. Nobody changes it, so it can be drawn on another thread.</summary>
/// <param name="Sheet">What it lies on: the same board without holes.</param>
sealed record TableLook(BoardLook Sheet, Board Board, Dictionary<Cell, SKColor> Tints)
{
    /// <summary>Letters are made for sizes in pixels, so pieces are drawn as if a cell were so large.</summary>
    const float PieceCell = 70;

    /// <summary>What takes long: the colours, the ice, the holes and the walls.</summary>
    public SKImage Draw()
    {
        using var surface = Sheet.Surface();
        var canvas = surface.Canvas;
        var shape = Sheet.Board.Shape().Placed(default, Sheet.Cell);
        Cell[] holes = [.. Board.allCells.Where(Board.IsMasked)];

        Fill(holes, Desk.Ground);
        foreach (var alike in Tints.GroupBy(tint => tint.Value, tint => tint.Key)) Fill(alike, alike.Key);
        new BoardPainter(shape, Sheet.Theme).DrawIce(canvas, Board.allCells.Where(Board.IsIce).Select(Board.IndexOf));
        foreach (var hole in holes) Desk.Hole(canvas, shape.Centres[Board.IndexOf(hole)], shape.Body);
        if (holes.Length < Board.allCells.Length)
            new BoardPainter(Board.Shape().Placed(default, Sheet.Cell), Sheet.Theme).DrawWalls(canvas);
        return surface.Snapshot();

        void Fill(IEnumerable<Cell> cells, SKColor colour)
        {
            using var outline = shape.Outline(cells.Select(Board.IndexOf));
            canvas.DrawPath(outline, Paper.Fill(colour));
        }
    }

    // ---------- what lies on it, measured in cells ----------

    /// <summary>Dots from cell to cell. None lie where a whirl leads on.</summary>
    public void DrawPath(SKCanvas canvas, IReadOnlyList<Cell> path, SKColor colour)
    {
        if (!path.All(Board.Has)) return;       // the picture of the board that it belongs to is still to come
        (float dots, float radius) = Sheet.Cell < 40 ? (3, .08f) : (5, .04f);
        foreach (var (from, to) in path.Zip(path.Skip(1)))
        {
            if (Board.GetDirectionOfNextCell(from, to) == Direction.NotDefined) continue;
            var (a, b) = (Board.Geometry.Centre(from), Board.Geometry.Centre(to));
            for (int dot = 0; dot <= dots; dot++) canvas.DrawCircle(Vector2.Lerp(a, b, dot / dots), radius, Paper.Fill(colour));
        }
    }

    /// <summary>Things that share a cell move apart, so that none hides another.</summary>
    public void DrawPieces(SKCanvas canvas)
    {
        var painter = new BoardPainter(new BoardShape((BoardPattern)Board.LevelBoardDesign, PieceCell, [], []), Sheet.Theme);
        foreach (var trap in Board.trapList)
        {
            var wall = Board.Geometry.Side(trap.cell, trap.dir.Wall()).Middle;
            var aim = Board.Geometry.Centre(trap.cell) - wall;
            Put(wall + .4f * aim, .85f, () => painter.DrawPod(canvas, default, float.RadiansToDegrees(MathF.Atan2(aim.Y, aim.X))));
        }
        foreach (var together in Pieces(canvas, painter).Where(piece => piece.On.Exists).GroupBy(piece => piece.On, piece => piece.Draw))
        {
            int count = together.Count();
            (float apart, float size) = count > 1 ? (.2f, .62f) : (0, 1);
            foreach (var (i, draw) in together.Index())
                Put(Board.Geometry.Centre(together.Key) + Geometry.Polar(apart, 225 + i * 360f / count), size, draw);
        }

        void Put(Vector2 at, float size, Action draw)
        {
            canvas.Save();
            canvas.Translate(at);
            canvas.Scale(size / PieceCell);
            draw();
            canvas.Restore();
        }
    }

    IEnumerable<(Cell On, Action Draw)> Pieces(SKCanvas canvas, BoardPainter painter)
    {
        yield return (Board.lastStartPoint, () => Desk.Flag(canvas, default, PieceCell, "S", Ui.Coral));
        yield return (Board.lastStartPoint2, () => Desk.Flag(canvas, default, PieceCell, "R", Ui.Sky));
        yield return (Board.lastEndPoint, () => painter.DrawHome(canvas, default, Shapes.Kind.Drop));
        foreach (var coin in Board.Coins) yield return (coin, () => painter.DrawCoin(canvas, default));
        foreach (var enemy in Board.EnemyCell) yield return (enemy.cCell, () => painter.DrawBurr(canvas, default));
        foreach (var (i, end) in Board.teleportCells.Index()) yield return (end, () => Whirl(i));

        void Whirl(int i)
        {
            painter.DrawWhirl(canvas, default, pair: i / 2, turn: 20);
            Desk.Badge(canvas, default, PieceCell, $"{i + 1}");
        }
    }
}

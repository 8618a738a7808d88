using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>A key for each side of a cell, round a picture of it. The keys are named "side Up" and so on.</summary>
sealed class Compass(string note, BoardDesign design, Func<Direction, bool> chosen, Action<Direction> choose) : Control
{
    const float Middle = 114, Radius = 62;

    (DeskKey Key, int Degrees)[] keys = [];

    /// <summary>Degrees run clockwise from three o'clock. On rings, up is outwards.</summary>
    (Direction Side, int Degrees)[] Sides => design switch
    {
        BoardDesign.Hexa =>
        [
            (Direction.UpRight, 300), (Direction.Right, 0), (Direction.RightDown, 60),
            (Direction.DownLeft, 120), (Direction.Left, 180), (Direction.LeftUp, 240),
        ],
        BoardDesign.Triangle => [(Direction.Right, 330), (Direction.Down, 90), (Direction.Left, 210)],
        BoardDesign.Circle => [(Direction.LeftUp, 270), (Direction.Right, 0), (Direction.Down, 90), (Direction.Left, 180)],
        _ => [(Direction.Up, 270), (Direction.Right, 0), (Direction.Down, 90), (Direction.Left, 180)],
    };

    public override bool Keeps => false;
    public override float Height(float width) => 214;

    protected override void OnCreated() => keys = Array.ConvertAll(Sides, at => (Key(at.Side, at.Degrees), at.Degrees));

    DeskKey Key(Direction side, int degrees) => Object.Add($"side {side}", new DeskKey(null, "", () => choose(side))
    {
        When = When,
        Chosen = () => chosen(side),
        Sign = (canvas, r, ink) =>
        {
            canvas.RotateDegrees(degrees, r.MidX, r.MidY);
            Icons.Draw(canvas, "arrow", r.MidX, r.MidY, 22, ink);
        },
    });

    public override void Put(SKRect where)
    {
        base.Put(where);
        foreach (var (key, degrees) in keys)
        {
            var at = Paper.Polar(new(where.Width / 2, Middle), design == BoardDesign.Hexa ? Radius + 4 : Radius, degrees);
            key.Put(SKRect.Create(at.X - 21, at.Y - 20, 42, DeskKey.Row));
        }
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Text.Draw(canvas, note, r.Left + 2, r.Top + 12, 16, Ui.InkSoft, SKTextAlign.Left, Weight.Bold, r.Width - 2);
        using var tile = Desk.Tile(new(r.MidX, Middle), design is BoardDesign.Hexa or BoardDesign.Circle ? 35 : 47, (BoardPattern)design);
        canvas.DrawPath(tile, Paper.Fill(Table.Theme.Floor));
        canvas.DrawPath(tile, Paper.Line(Table.Theme.Wall, 5));
    }
}

using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A sheet in front of everything, with a round hole that closes while the next level is made and opens on it.</summary>
public sealed class LoadingCover : Drawn, ITouched
{
    const double Seconds = .3;
    const int InFront = 100;

    /// <summary>By then it has been closed for a moment, even on a slow machine.</summary>
    const double Closed = .6;

    float open = 1;

    protected override void OnCreated() => (Object.Layer, Object.Active) = (InFront, false);

    public void Close()
    {
        Object.Active = true;
        Turn(0);
    }

    public void Open() => Turn(1).Then(() => Object.Active = false);

    /// <summary>Closes it and lets something else come up behind it, which opens it again.</summary>
    public void Behind(Action change)
    {
        InputController.Instance.Guard((float)Closed + .5f, () => IsPending(change));
        Close();
        CancelAll();
        Call(change, Closed);
    }

    Tween Turn(float to)
    {
        Object.Kill();
        return Object.Number(Seconds, () => open, to, value => { open = value; Changed(); }).With(Ease.InOutSine);
    }

    /// <summary>Nobody reaches through it.</summary>
    public void Pressed(Touch touch) { }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        var player = UserProfile.Instance;
        var theme = Themes.All[player.playerThemeId];
        var middle = new SKPoint(size.X / 2, size.Y / 2);
        using var sheet = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        sheet.AddRect(new(0, 0, size.X, size.Y));
        sheet.AddCircle(middle.X, middle.Y, open * size.Length() / 2);
        using var cut = sheet.Detach();
        canvas.DrawPath(cut, Paper.Fill(theme.Land[^1]));
        float grown = 1 - 3 * open;
        if (grown > 0) Shapes.Draw(canvas, (Shapes.Kind)player.playerShapeId, middle.X, middle.Y, 64 * grown, theme.RibbonHead, theme.Shade);
    }
}

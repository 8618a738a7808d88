using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>A game's icon, perhaps with its name below.</summary>
public sealed class GameIcon(GamePicture? picture, string? name = null) : Control
{
    const float NameHeight = 58, Largest = 118;

    HeldPicture held = null!;

    public bool IsChosen { get; set { if (field == value) return; field = value; Refresh(); } }

    /// <summary>The room that it likes, in a grid.</summary>
    public float CellHeight => name == null ? 174 : 208;

    protected override void OnCreated() => (held = Object.With(new HeldPicture(Refresh))).Show(picture);

    /// <summary>Stands in the middle of a cell, with room for its frame.</summary>
    public void PutInto(SKRect cell)
    {
        float below = name == null ? 0 : NameHeight, side = MathF.Min(Largest, MathF.Min(cell.Width, cell.Height - below) - 20);
        float width = name == null ? side : cell.Width - 8;
        Put(SKRect.Create(cell.MidX - width / 2, cell.MidY - (side + below) / 2, width, side + below));
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        float side = r.Height - (name == null ? 0 : NameHeight);
        Adverts.Icon(canvas, SKRect.Create(r.MidX - side / 2, r.Top, side, side), held.Image, IsChosen, Press);
        if (name != null) Text.Box(canvas, name, new(r.Left, r.Top + side + 10, r.Right, r.Bottom), 19, Ui.Ink, weight: Weight.Heavy);
    }
}

/// <summary>A game's banner with its name. As the main thing of a window it wears a yellow button.</summary>
public class GameBanner : Control
{
    HeldPicture held = null!;
    string name = "";

    protected override void OnCreated() => held = Object.With(new HeldPicture(Refresh));

    public void Show(string name, GamePicture? picture)
    {
        this.name = name;
        held.Show(picture);
        Refresh();
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Adverts.Poster(canvas, r, name, held.Image);
        if (IsPrimary && name != "")
            Widgets.Button(canvas, SKRect.Create(r.Left + 24, r.Bottom - 90, 236, 62), new Words("txtHaveALook").ToString(), press: Press);
        else if (Press.HasFocus) Widgets.Focus(canvas, r, 30);
    }
}

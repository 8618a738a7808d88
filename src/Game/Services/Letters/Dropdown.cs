using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>Chooses from a list that opens below it. The first entry only asks for a choice.</summary>
sealed class Dropdown(Words[] entries, Action changed) : Control
{
    const float RowHeight = 70, Rim = 8;

    Control? list;

    public int Index { get; set; }
    public string Chosen => entries[Index].ToString();
    public bool IsWrong { get; set { field = value; Refresh(); } }

    public override float Height(float width) => 72;

    protected override void OnCreated()
    {
        (Delay, Gate) = (0, 0);
        Tapped = () => { if (!Shut()) Open(); };
        World.Input.Touched.Tell(this, touch => { if (list != null && touch.On != Object && touch.On?.Parent != list.Object) Shut(); });
    }

    public override void Put(SKRect where)
    {
        base.Put(where);
        list?.Put(SKRect.Create(where.Left, where.Bottom + Rim, where.Width, (entries.Length - 1) * RowHeight + 2 * Rim));
        foreach (var (i, row) in (list?.Object.Children ?? []).Index())
            row.Get<Control>()!.Put(SKRect.Create(Rim, Rim + i * RowHeight, where.Width - 2 * Rim, RowHeight));
    }

    void Open()
    {
        list = Object.Parent!.Add("list", new Picture(PaintList) { Border = 40 });
        Card[] rows = [.. Enumerable.Range(1, entries.Length - 1).Select(Row)];
        Put(Area);
        if (Focused) Focus.Instance.Set(rows[Math.Max(0, Index - 1)]);
        Refresh();
    }

    Card Row(int index) => list!.Object.Add($"entry{index}", new Card((c, r, press) =>
    {
        if (index == Index || press.Depth > 0) Widgets.Well(c, r, 16);
        Text.Draw(c, $"{entries[index]}", r.Left + 20, r.MidY, 24, Ui.Ink, SKTextAlign.Left, maxWidth: r.Width - 40);
        if (press.HasFocus) Widgets.Focus(c, SKRect.Inflate(r, -8, -8), 12);
    })
    { Tapped = () => Choose(index), Delay = 0, Gate = 0 });

    void Choose(int index)
    {
        Index = index;
        Shut();
        changed();
    }

    /// <summary>False if its list wasn't open.</summary>
    public bool Shut()
    {
        if (list is not { Object.Exists: true }) return false;
        if (list.Object.Children.Any(row => row.Get<Control>()!.Focused)) Focus.Instance.Set(this);
        list.Object.Destroy();
        list = null;
        Refresh();
        return true;
    }

    static void PaintList(SKCanvas canvas, SKRect r)
    {
        Paper.Shadow(canvas, r, 22, 12, Ui.Shadow);
        Widgets.Well(canvas, r, 22, SKColors.White);
    }

    protected override void Paint(SKCanvas canvas, SKRect r) =>
        Widgets.Dropdown(canvas, r, Chosen, list != null, Index == 0, IsWrong, Press);
}

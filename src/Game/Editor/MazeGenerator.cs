using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>
/// The level editor, which only the creator build knows. The level itself is a <see cref="Rules.Blueprint"/>; its picture, the
/// keys, the verdict and the test have homes of their own, and this is where they meet.
/// </summary>
public sealed partial class MazeGenerator : FullScreen
{
    const float PanelWidth = 264, PanelHeight = 300;

    /// <summary>The editor that is open.</summary>
    public static MazeGenerator Instance => World.Current.The<MazeGenerator>();

    Control desk = null!;
    TopBar bar = null!;
    SmallWindow? small;

    public Blueprint Blueprint { get; private set; } = new(new Level(new(BoardDesign.Square, 1, 1)));
    public Level Level => Blueprint.Level;
    public Board Board => Blueprint.Board;

    public Table Table { get; private set; } = null!;
    public ToolPanel Panel { get; private set; } = null!;
    public Judge Judge { get; private set; } = null!;
    public PlayTest Test { get; private set; } = null!;

    // ---------- the window ----------

    protected override void OnCreated()
    {
        base.OnCreated();
        World.Offer(this);
    }

    protected override void Build()
    {
        Object.Add("ground", new Picture((c, r) => c.DrawRect(r, Paper.Fill(Desk.Ground)))).Object.Order = 0;
        desk = Add("desk", new Picture(PaintDesk));
        Table = Content.Add("table").With(new Table(this));
        Test = Table.Object.With(new PlayTest(this));
        Judge = Object.With(new Judge(this));
        bar = Content.Add("bar").With(new TopBar(this));
        Panel = Content.Add("panel").With(new ToolPanel(this));
        LoadFirstLevel();
    }

    float BarHeight => Lying ? 64 : 116;

    SKRect PanelArea => Lying ? new(0, BarHeight, PanelWidth, Room.Height) : new(0, Room.Height - PanelHeight, Room.Width, Room.Height);

    protected override void Arrange()
    {
        desk.Put(Room.Area);
        desk.Refresh();
        bar.Arrange(Room);
        Panel.Arrange(SKRect.Inflate(PanelArea, Lying ? -16 : -20, -18), Lying);
        Table.Fit(Lying ? new(PanelWidth, BarHeight, Room.Width, Room.Height) : new(0, BarHeight, Room.Width, PanelArea.Top));
        Test.Fit();
    }

    void PaintDesk(SKCanvas canvas, SKRect r)
    {
        var (top, panel) = (r with { Bottom = BarHeight }, PanelArea);
        canvas.DrawRect(top, Paper.Fill(Desk.Bar));
        canvas.DrawRect(panel, Paper.Fill(Desk.Bar));
        var pen = Paper.Line(Desk.Edge, 2);
        canvas.DrawLine(0, top.Bottom, top.Right, top.Bottom, pen);
        canvas.DrawLine(panel.Right, panel.Top, Lying ? panel.Right : 0, Lying ? panel.Bottom : panel.Top, pen);
    }

    /// <summary>Keys, fields and the verdict show how things stand now.</summary>
    internal void ShowState()
    {
        foreach (var o in bar.Object.Below.Concat(Panel.Object.Below))
            if (o.Get<Stepper>() is { } stepper) stepper.Update();
            else o.Changed();
    }

    /// <summary>The board is another than it was. A test of the old one ends.</summary>
    void Edited()
    {
        Test.End();
        Table.Show();
        ShowState();
    }

    // ---------- small windows ----------

    /// <summary>The small window that is open; there is one at most.</summary>
    public SmallWindow? Small => small is { IsShown: true } ? small : null;

    /// <summary>No small window lies over the keys. Its veil keeps the mouse from them, but not the keyboard.</summary>
    internal bool IsFree() => Small == null;

    public T Open<T>(T window) where T : SmallWindow
    {
        small?.Object.Destroy();
        small = Object.Add("small window").With(window);
        return window;
    }

    /// <param name="message">Its first line is the title.</param>
    internal void Tell(string message) => Open(new popUpScript { popupTxt = message });

    internal ToastScript ToastPopup => bar.Toast;

    // ---------- the keyboard ----------

    public override bool TakesArrows => isPlaying;
    public override bool Confirm() => Small?.Confirm() == true;

    /// <summary>The step back closes a small window or ends a test. It never leaves: work may be unsaved.</summary>
    public override bool AllowsBack()
    {
        if (Small is { } open) open.Dismiss();
        else Test?.End();
        InputController.Instance.EnableInput(true);     // nothing moves that the next click would have to wait for
        return false;
    }

    // ---------- the test ----------

    public bool isPlaying => Test is { IsRunning: true };

    /// <summary>A test is won or lost. The board is as it was before.</summary>
    public void OnLevelStatusChange(LevelStatus ls)
    {
        if (!isPlaying) return;
        Test.End();
        bar.Notify(ls == LevelStatus.Completed ? "Home reached" : "Hit");
    }
}

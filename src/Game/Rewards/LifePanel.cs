using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>The player's hearts, and when the next one comes. A tap leads to more, while there is room for them.</summary>
public sealed class LifePanel(SKColor ink) : Control
{
    const float High = 48;

    static LifeController Life => LifeController.Instance;

    protected override void OnCreated()
    {
        Tapped ??= () => StackManager.Instance.SpawnUIScreen("LifeRefillPopup");
        Life.OnLifeCountUpdatedEvent.Tell(this, _ => Refresh());
        Life.OnLifeTimerUpdateEvent.Tell(this, _ => Refresh());
    }

    protected override void OnShown() => Refresh();

    public override bool Tap() => !Life.IsFull && base.Tap();

    public override float Height(float width) => High + 28;

    /// <summary>It stands at the right end of its place.</summary>
    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        string count = $"{Life.livesCount}";
        Widgets.Pill(canvas, r.Right - Widgets.PillWidth(count, !Life.IsFull), r.Top + High / 2, count, Treasures.Heart, !Life.IsFull, press: Press);
        Text.Draw(canvas, Note, r.Right, r.Top + High + 15, 18, ink, SKTextAlign.Right, maxWidth: r.Width);
    }

    static string Note => (Life.IsFull ? "txt_full" : new Words("txt_lifein", $"{Life.RefillTime / 60:00}:{Life.RefillTime % 60:00}")).ToString();
}

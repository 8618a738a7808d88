using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>The player's hearts, and when the next one comes. A tap leads to more, while there is room for them and it is enabled.</summary>
public sealed class LifePanel(SKColor ink) : Control
{
    const float High = 48;

    string timer = "";

    static LifeController Life => LifeController.Instance;

    protected override void OnCreated()
    {
        Tapped ??= () => StackManager.Instance.SpawnUIScreen("LifeRefillPopup");
        Life.OnLifeCountUpdatedEvent.Tell(this, _ => Refresh());
        Life.OnLifeTimerUpdateEvent.Tell(this, rest => { timer = rest; Refresh(); });
    }

    protected override void OnShown() => Life.UpdateLivesData();

    public override bool Tap() => !Life.IsFull && base.Tap();

    protected override void Sound() => UIAudioController.Instance.PlayButtonCloseSound(Object);

    public override float Height(float width) => High + 28;

    /// <summary>It stands at the right end of its place.</summary>
    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        string count = $"{Life.livesCount}";
        Words note = Life.IsFull ? "txt_full" : timer == "" ? Words.Plain("") : new("txt_lifein", timer);
        Widgets.Pill(canvas, r.Right - Widgets.PillWidth(count, !Life.IsFull), r.Top + High / 2, count, Treasures.Heart, !Life.IsFull, press: Press);
        Text.Draw(canvas, note.ToString(), r.Right, r.Top + High + 15, 18, ink, SKTextAlign.Right, maxWidth: r.Width);
    }
}

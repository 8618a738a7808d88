using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>The player's hearts, and when the next one comes. A tap leads to more, while there is room for them and it is enabled.</summary>
public sealed class LifePanel : Control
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

    public override float Height(float width) => High + 42;

    /// <summary>It stands at the right end of its place.</summary>
    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        string count = $"{Life.livesCount}";
        Words note = Life.IsFull ? "txt_full" : timer == "" ? Words.Plain("") : new("txt_lifein", timer);
        Widgets.Pill(canvas, r.Right - Widgets.PillWidth(count, !Life.IsFull),
            r.Top + High / 2, count, Treasures.Heart, !Life.IsFull, press: Press);
        if (note.ToString() is not { Length: > 0 } words) return;
        float width = Math.Min(Text.Measure(words, 18), r.Width - 28) + 28;
        var tag = new SKRect(r.Right - width, r.Bottom - 32, r.Right, r.Bottom);
        Widgets.Well(canvas, tag, 16, Ui.Ink);
        Text.Draw(canvas, words, tag.MidX, tag.MidY, 18, SKColors.White, maxWidth: r.Width - 28);
    }
}

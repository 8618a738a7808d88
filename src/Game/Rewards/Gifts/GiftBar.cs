using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Services;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>The way to the next gift. A tap tells what is on it.</summary>
public sealed class GiftBar : Control
{
    float shown;

    /// <summary>The ground it lies on, where there is no paper.</summary>
    public SKColor? Ground { get; init; }

    /// <summary>The level with which it begins, as long as that is ahead.</summary>
    public int? Begins { get; init; }

    /// <summary>How full it shows until it is told to follow, if not as full as it is.</summary>
    public float? From { get; init; }

    /// <summary>What a tap on a full bar does. Without it, and before it is full, a tap explains the way.</summary>
    public Action? Claim { get; init; }

    protected override void OnCreated()
    {
        if (Begins == null) Tapped = () => { if (Claim != null && GiftBarCalculator.IsFull) Claim(); else Explain(); };
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(this, status =>
        {
            if (status is { isSpawned: false, screenName: "GiftBarRewardPopup" }) Follow(.35);
        });
    }

    static void Explain()
    {
        Analytics.Instance.LogGiftInfoClickedEvent();
        StackManager.Instance.SpawnUIScreen("ChestBoxInfoPopup");
    }

    protected override void OnShown()
    {
        shown = From ?? GiftBarCalculator.Fill;
        Refresh();
    }

    /// <summary>Moves to what is stored by now.</summary>
    public void Follow(double seconds) => Object.Number(seconds, () => shown, GiftBarCalculator.Fill, value => { shown = value; Refresh(); });

    public override float Height(float width) => Begins == null ? 62 : 92;

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        if (Begins is not { } level)
        {
            float wider = Ground == null ? 12 : 0;
            var bar = new SKRect(r.Left - wider, r.MidY - 27, r.Right + wider, r.MidY + 27);
            Gifts.Bar(canvas, bar, shown, GiftBarCalculator.HasOneGift, GiftBarCalculator.ReachedAt(shown), Ground, press: Press);
            return;
        }
        using var grey = SKColorFilter.CreateColorMatrix([.3f, .5f, .1f, 0, .1f, .3f, .5f, .1f, 0, .1f, .3f, .5f, .1f, 0, .1f, 0, 0, 0, .55f, 0]);
        using var pale = new SKPaint { ColorFilter = grey };
        canvas.SaveLayer(pale);
        Gifts.Bar(canvas, new(r.Left, r.Top + 8, r.Right, r.Top + 62), 0, GiftBarCalculator.HasOneGift, info: false);
        canvas.Restore();
        Text.Draw(canvas, new Words("txtreaxhlevel", level).ToString(), r.MidX, r.Bottom - 14, 20, Ui.InkSoft, maxWidth: r.Width);
    }
}

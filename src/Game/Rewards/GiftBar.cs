using System.Collections.Immutable;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>How far the player is on the way to the next gift. Levels fill the bar, a gift empties it.</summary>
public static class GiftBarCalculator
{
    const string Key = "BarFill_value";

    /// <summary>From 0 to 1, a step more for those who have a gift yet to open.</summary>
    public static float Fill
    {
        get => World.Current.The<Preferences>().GetFloat(Key);
        set => World.Current.The<Preferences>().SetFloat(Key, value);
    }

    public static bool IsFull => Fill > .99f;

    /// <summary>The gifts that stand on the way, by what reports call them. Those who wait get a better one.</summary>
    public static readonly ImmutableArray<string> Gifts = ["green", "blue", "red"];

    /// <summary>Which of them the player has reached; -1 if none.</summary>
    public static int Reached => Fill switch { >= .99f => 2, >= UserProfile.GiftBarLevel_2 => 1, >= UserProfile.GiftBarLevel_1 => 0, _ => -1 };

    /// <summary>What is in a gift on the way.</summary>
    public static List<GiftItem> Inside(int gift) => Gift.Read(gift switch
    {
        0 => Remote.GiftReward_Gift1,
        1 => Remote.GiftReward_Gift2,
        _ => Remote.abtest_levelcomplete_ux_update == 1 && Remote.abtest_levelcomplete_3_gift_on != 1 ? Remote.GiftReward_Gift1_AB : Remote.GiftReward_Gift3,
    });

    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;

    /// <summary>The step that a level is worth.</summary>
    public static float GetCurrentGiftIncreaseValue(float CurrentGiftbar) => CurrentGiftbar >= UserProfile.GiftBarLevel_1_AB ? 0
        : UserProfile.GiftBarLevel_1_AB / Math.Max(1, Remote.GiftbarAttempt_Value_AB);
}

/// <summary>The way to the next gift. A tap tells what is on it.</summary>
public sealed class GiftBar : Control
{
    float shown;

    /// <summary>The ground it lies on, where there is no paper.</summary>
    public SKColor? Ground { get; init; }

    /// <summary>The level with which it begins, as long as that is ahead.</summary>
    public int? Begins { get; init; }

    protected override void OnCreated()
    {
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(this, status => { if (status is { isSpawned: false, screenName: "GiftBarRewardPopup" }) Follow(.35); });
        if (Begins == null) Tapped ??= () =>
        {
            Analytics.Instance.LogGiftInfoClickedEvent();
            StackManager.Instance.SpawnUIScreen("ChestBoxInfoPopup");
        };
    }

    /// <summary>It shows what is stored.</summary>
    protected override void OnShown()
    {
        shown = GiftBarCalculator.Fill;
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
            Gifts.Bar(canvas, new(r.Left - wider, r.MidY - 27, r.Right + wider, r.MidY + 27), shown, Ground, press: Press);
            return;
        }
        using var grey = SKColorFilter.CreateColorMatrix([.3f, .5f, .1f, 0, .1f, .3f, .5f, .1f, 0, .1f, .3f, .5f, .1f, 0, .1f, 0, 0, 0, .55f, 0]);
        using var pale = new SKPaint { ColorFilter = grey };
        canvas.SaveLayer(pale);
        Gifts.Bar(canvas, new(r.Left, r.Top + 8, r.Right, r.Top + 62), 0, info: false);
        canvas.Restore();
        Text.Draw(canvas, new Words("txtreaxhlevel", level).ToString(), r.MidX, r.Bottom - 14, 20, Ui.InkSoft, maxWidth: r.Width);
    }
}

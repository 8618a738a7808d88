using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>Sells a short look at the week's whole picture, for coins or a video, and then closes.</summary>
public sealed class BoostScreen : Popup
{
    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;

    readonly int coinValue = Remote.BoostScreen_CoinValue, displayTime = Remote.BoostScreen_ImageDisplayTime;
    readonly int[] found = WeeklySchedule.Instance.Week.Found;
    Control picture = null!, ring = null!;
    Control[] offer = [];

    /// <summary>The share of the look that is left.</summary>
    float left = 1;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        var puzzle = WeekPuzzle.Load(World);
        picture = Add("picture", new PuzzleView(puzzle, (c, print) =>
        {
            if (ring.Visible) puzzle.Shapes.DrawWhole(c, print);
            else puzzle.Shapes.Draw(c, print, found);
        })
        { Fixed = 440 });
        ring = Free("ring", 140, (c, r) => Hud.Dial(c, r.MidX, r.MidY, 60, left, $"{(int)(left * displayTime)}", Themes.Dawn), above: 28);
        ring.Visible = false;

        Words text = new("txtBoost", displayTime), pieces = new("txtwin", $"{found.Length}/{Week.Days}");
        var strip = Well("strip", 60, (c, r) => Text.Draw(c, pieces.ToString(), r.MidX, r.MidY, 23, Ui.Ink));
        strip.Visible = Remote.BoostScreen_ABValue == 2;
        var name = Over("txtWeeklyPicture", () => Gameplay.Instance?.isHardLevel == true, 28);
        offer = [name, Title(text.Heading, above: 4), Note(text.Note), strip, .. Choices()];
        AdsManager.Instance.OnAdVideoFailed.Tell(this, placement => World.The<IReports>().LogStep($"Video failed : {placement}"));
        return new() { Mood = Moods.Treat, First = [picture], Second = [.. offer, ring] };
    }

    /// <summary>The third variant puts the video first.</summary>
    Button[] Choices()
    {
        Words pay = new("txtPeekFor", coinValue), watch = "txtWatchToPeek";
        var OnVideoButton = this.ForVideo(AdPlacement.BoostPopup, OnVideoAdCompleted);
        Button[] choices = Remote.BoostScreen_ABValue == 3
            ? [Primary("video", watch, "video", OnVideoButton), Second("coins", pay, null, OnCoinButton, Treasures.Coin)]
            : [Primary("coins", pay, null, OnCoinButton, Treasures.Coin), Second("video", watch, "video", OnVideoButton)];
        Find("video")!.Enabled = AdsManager.Instance.IsAdAvailable();
        return choices;
    }

    void OnCoinButton()
    {
        if (UserProfile.Instance.Pay(coinValue)) Run(onDisplayImage());
    }

    void OnVideoAdCompleted()
    {
        Analytics.Instance.LogWatchVideoOtherLocationEvent("boostscreen");
        Run(onDisplayImage());
    }

    IEnumerator<Wait> onDisplayImage()
    {
        const float still = 1;
        InputController.Instance.DisableInputForDelay(still + displayTime + Constants.MethodInvokeDelay);
        foreach (var control in offer) control.Visible = false;
        (ring.Visible, Find("close")!.Visible) = (true, false);
        Renew();
        yield return still;

        ring.Object.Number(displayTime, 1, 0, share => { left = share; ring.Refresh(); });
        yield return displayTime + Constants.MethodInvokeDelay;
        Close();
    }
}

using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>
/// Between the rounds of a race: how the last one went, and the number of the next. After the last it compares the two times and ends
/// the race. Races have one round at present, so nothing opens it.
/// </summary>
public sealed class RoundScreenPopup : Popup
{
    static UIAudioController Audio => UIAudioController.Instance;
    static GamePlayContoller? Match => GamePlayContoller.Instance;
    static int Rounds => RemoteConfig.Instance.remoteConfigData.multiplayer_NoOfRound;
    static int RoundsLeft => UserProfile.Instance.currentRoundNo;
    static bool IsFirst => Match is null or { meCurrentRoundN: -1, OtherCurrentRoundN: -1 };

    readonly int LevelNo = IsFirst ? 1 : Rounds - RoundsLeft + 1;

    LocaleText_uGUI headline = null!, txt_yougot = null!;
    Control RoundImg = null!, rush = null!, totals = null!;
    int shown;
    (int Mine, int Theirs) counted;
    bool isButtonClicked;

    // Set by whoever opens it.
    public bool YouGotIt { get; set; }
    public bool isShowTimer { get; set; } = true;
    public bool isTimeUP { get; set; }
    public int otherTotalTime { get; set; }

    public override bool AllowsBack() => isButtonClicked;

    protected override Sheet Fill()
    {
        shown = LevelNo;
        bool missed = !YouGotIt && !isShowTimer;
        var over = Over(IsFirst ? "txtLevelCaps" : "txt_nextLevel");
        RoundImg = Free("round", 190, (c, r) => Duel.Seal(c, r.MidX, r.MidY - 6, 80, $"{shown}"));
        rush = Panel.Add("rush", new CountTimerManage());
        totals = Well("totals", 130, PaintTotals);
        headline = Title(missed ? "txt_timesUp" : "txtWellDone");
        txt_yougot = Note(missed ? "txtYouMissedIt" : "txtYouGotIt");
        headline.Visible = txt_yougot.Visible = !IsFirst;
        rush.Visible = totals.Visible = false;
        return new() { Mood = missed ? Moods.Lost : Moods.Won, LyingWidth = 600, First = [over, RoundImg, totals, headline, txt_yougot] };
    }

    protected override void Arrange()
    {
        base.Arrange();
        rush.Put(new SKPoint(RoundImg.Area.MidX, RoundImg.Area.MidY - 6).Around(160));
    }

    void PaintTotals(SKCanvas canvas, SKRect r)
    {
        Total(r.Left + r.Width / 4, new Words("txtYou").ToString(), counted.Mine);
        Total(r.Right - r.Width / 4, UserProfile.Instance.otherPlayerProfileData.nikName, counted.Theirs);

        void Total(float x, string name, int seconds)
        {
            Text.Draw(canvas, $"{seconds}", x, r.Top + 50, 48, Ui.Ink, weight: Weight.Black);
            Text.Draw(canvas, name, x, r.Bottom - 28, 20, Ui.InkSoft, maxWidth: r.Width / 2 - 20);
        }
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        Audio.OnPlayAudioOneShot("level_change_transition");
        Run(EnableAfter());
    }

    IEnumerator<Wait> EnableAfter()
    {
        yield return .1;
        if (!IsFirst)
        {
            if (YouGotIt ? isShowTimer : !isShowTimer && isTimeUP) yield return Run(TimerSet());
            yield return 1;
            if (LevelNo == Rounds)
            {
                yield return Run(lastAnimation());
                yield break;
            }
            if (RoundsLeft >= 1) nextLevelAnim();
        }
        yield return 3;
        isButtonClicked = true;
        Close();
        InputController.Instance.EnableInput(true);
    }

    IEnumerator<Wait> TimerSet()
    {
        (RoundImg.Object.Scale, rush.Visible) = (0, true);
        yield return Until(() => !rush.Visible);
        if (RoundsLeft != 0) RoundImg.Object.ScaleTo(1, .4).With(Ease.OutBack);
    }

    void nextLevelAnim()
    {
        Audio.OnPlayAudioOneShot("NextLevel_Sound");
        shown++;
        RoundImg.Refresh();
        RoundImg.Object.Scale = 1.2f;
        RoundImg.Object.ScaleTo(1, .3).With(Ease.OutBack);
    }

    /// <summary>Where both have won as many rounds, the shorter time wins.</summary>
    IEnumerator<Wait> lastAnimation()
    {
        var (times, lead) = (GameController.Instance.meWordCompleteTime, Match!.PlayerCount - Match.OtherPlayerCount);
        int meTotalTime = times.Sum();
        bool faster = meTotalTime < otherTotalTime;
        if (lead == 0)
        {
            (RoundImg.Visible, totals.Visible) = (false, true);
            (headline.Says, txt_yougot.Says) = (faster ? "txtWellDone" : "txtOops", faster ? "txtYouFaster" : "txtOpponentFaster");
            if (!faster) Audio.OnPlayAudioOneShot("levellostSound");
            Rearrange();
            yield return .5;
            for (int round = 0; round < times.Count; round++) Audio.OnPlayAudioOneShot("ScoreCountSound", round * .2f);
            int longest = Math.Max(meTotalTime, otherTotalTime);
            Object.Number(longest * .01, 0, longest, now =>
            {
                counted = (Math.Min((int)now, meTotalTime), Math.Min((int)now, otherTotalTime));
                totals.Refresh();
            });
            yield return 1.7;
        }
        yield return 1.5;
        Match?.OnGameComplete(isPlayerWon: lead > 0 || lead == 0 && faster, matchTie: false, Race.EndDelay);
    }
}

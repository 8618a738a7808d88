using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>The league's star in a ring that fills on the way to the next. It moves from where a race began to where it has led.</summary>
public sealed class setPlayerLeague(RaceResult result) : Control
{
    public int Shown { get; private set; } = League.Of(result.RankBefore);
    public float BlueRing { get; private set; } = League.getBlueRingFillValue(result.RankBefore, League.Of(result.RankBefore));

    /// <summary>A second after the star of a higher league has come.</summary>
    public Action? Risen { get; init; }

    protected override void OnStarted()
    {
        if (result.IMWinner != 0) Run(Follow());
    }

    IEnumerator<Wait> Follow()
    {
        int rank = UserProfile.Instance.GetUserRank(isPreUserRank: false), league = League.Of(rank);
        float fill = League.getBlueRingFillValue(rank, league);
        yield return 1;
        if (league < Shown)
        {
            Object.Shake(5, .4, 4);
            yield return .2;
            SetRing(1);
            yield return 1;
            Change(league, "Level_Down_star_change");
            yield return .5;
            playBarFill(fill).Then(() => SetRing(fill == 1 ? 0 : fill));
            yield break;
        }
        yield return 1;
        playBarFill(league > Shown ? 1 : fill);
        if (league == Shown) yield break;
        yield return .5;
        Change(league, "Level_up_star_change");
        yield return 1;
        Risen?.Invoke();
    }

    Tween playBarFill(float fillValue)
    {
        if (fillValue != BlueRing) UIAudioController.Instance.OnPlayAudioOneShot(fillValue > BlueRing ? "Bar_Up" : "Bar_Down");
        return Object.Number(.5, BlueRing, fillValue, SetRing).With(Ease.InOutSine);
    }

    void SetRing(float fill)
    {
        BlueRing = fill;
        Refresh();
    }

    void Change(int league, string sound)
    {
        UIAudioController.Instance.OnPlayAudioOneShot(sound);
        Object.Scale = league > Shown ? 1.35f : .7f;
        Object.ScaleTo(1, .4).With(Ease.OutBack);
        Shown = league;
        Refresh();
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => Leagues.Badge(canvas, r.MidX, r.MidY, r.Width, Shown, BlueRing);
}

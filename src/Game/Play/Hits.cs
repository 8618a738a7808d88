using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Game.Frame;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>A burr or a shot that touches the token ends the attempt, unless the token is safe.</summary>
public sealed class Hits(Gameplay play) : Behaviour
{
    Routine? losing;
    double safeUntil;

    /// <summary>From a hit on nothing is accepted any more, until a rescue or another level.</summary>
    public bool IsHit { get; private set; }

    /// <summary>Burrs and shots pass through the token.</summary>
    public bool IndicatorInvincible => IsHit || Object.Clock.Now < safeUntil;

    /// <summary>Whatever happened, the next attempt knows nothing of it.</summary>
    public void Forget()
    {
        losing?.Stop();
        IsHit = false;
        safeUntil = 0;
    }

    /// <summary>What touched the token, by its name.</summary>
    public void Touch(string name)
    {
        if (name is "Enemy" or "TrapShuriken") IndicatorCollided(name == "Enemy" ? LevelFailedType.Enemy : LevelFailedType.Trap);
    }

    public void IndicatorCollided(LevelFailedType reason)
    {
        if (!IndicatorInvincible && play.CurruntLevelStatus == LevelStatus.NotDefined) losing = Run(Lose(reason));
    }

    IEnumerator<Wait> Lose(LevelFailedType reason)
    {
        IsHit = true;
        var player = play.Player;
        player.isTouchBoard = false;
        player.Token.Stop();
        player.Token.Object.Shake(.12f, .3);
        play.Hazards.Hide();
        play.Board.LookAt(player.Token.Cell, 1.2f, .3);
        yield return .3;

        player.Token.Object.Active = false;
        SKColor silk = play.Board.Theme.RibbonHead, light = play.Board.Theme.RibbonTail;
        Scraps.Fly(play.Board, player.Token.Object.Position, [silk, light, SKColors.White], 16, 1.4f, .7);
        UIAudioController.Instance.VibrateDevice();
        yield return .2;
        play.Board.Object.Shake(6, .3);
        yield return .8;
        play.OnLevelStatusChange(LevelStatus.Failed, reason);
    }

    /// <summary>For some seconds nothing can touch the token. It blinks, and has half a second more than one sees.</summary>
    public void BeSafe(double seconds)
    {
        IsHit = false;
        safeUntil = Object.Clock.Now + seconds;
        Run(Blink(seconds - .5));
    }

    IEnumerator<Wait> Blink(double seconds)
    {
        var token = play.Player.Token.Object;
        token.FadeTo(.45f, .18).BackAndForth().Named("safe");
        yield return seconds;
        token.Kill("safe");
        token.Alpha = 1;
    }
}

using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The next stretch of the way home. A hint that is paid for shows it and takes the token along; a lesson, or a hint for those
/// who hesitate, only shows it and never keeps anybody from swiping.
/// </summary>
public sealed class Hints(Gameplay play) : Behaviour
{
    /// <summary>Seconds in which the arrows of a way appear, until the token sets out, and after which who hesitates is helped.</summary>
    const double Arrows = 1, Breath = .1, Hesitation = 5;

    /// <summary>From this level on nobody is helped who doesn't ask.</summary>
    const int Experienced = 9;

    readonly UserProfile profile = UserProfile.Instance;
    Guide guide = null!;
    Routine? showing;

    /// <summary>A hint takes the token along; nothing can touch it meanwhile.</summary>
    public bool hintPowerInUse { get; private set; }

    /// <summary>How many hints follow the one at work.</summary>
    public int ComboHintCountRemaining { get; private set; }

    /// <summary>Nobody who hesitates is helped any more on this level.</summary>
    public bool showenInitialHint { get; set; }

    /// <summary>Another level: nothing is shown, nothing under way.</summary>
    public void Begin()
    {
        guide = play.Board.Marks.Add("guide").With(new Guide(play.Board));
        showenInitialHint = false;
        Forget();
    }

    public void Forget()
    {
        Cancel(OnHintPower);
        showing?.Stop();
        guide.Hide();
        hintPowerInUse = false;
        ComboHintCountRemaining = 0;
    }

    // ---------- the hint that one asks for ----------

    /// <summary>The hint button. From now on the board belongs to the hint.</summary>
    public void OnHintPowerButtonPressed()
    {
        if (!play.IsPlaying || !play.Player.isTouchBoard && !play.Help.isHelpAvailable) return;
        play.Help.DestroyHelp();
        play.Player.isTouchBoard = false;
        Call(OnHintPower, .5);
    }

    /// <summary>It costs a hint power, if there is a way at all.</summary>
    void OnHintPower()
    {
        if (profile.GetPowerCount(GameDataType.HintPower) < 1)
        {
            play.Player.isTouchBoard = true;
            StackManager.Instance.SpawnUIScreen("PowerShopPopup");
        }
        else if (HintPowerMaze())
        {
            profile.UpdatePowerCount(GameDataType.HintPower, -1);
            World.The<Preferences>().SetInt("HintPowerHelpDone", 1);
            ReportUse();
        }
    }

    /// <summary>Several hints in a row, which somebody else has paid for.</summary>
    public void HintPowerFromCombo(int count)
    {
        if (HintPowerMaze()) ComboHintCountRemaining = count - 1;
    }

    /// <summary>Shows the next stretch and flies it. False, with the board open, if no way leads home.</summary>
    bool HintPowerMaze()
    {
        var stretch = Stretch();
        hintPowerInUse = stretch.Count > 0;
        play.Player.isTouchBoard = !hintPowerInUse;
        if (!hintPowerInUse) return false;
        play.WaysOn.Hide();
        Show(Take(stretch));
        return true;
    }

    IEnumerator<Wait> Take(IReadOnlyList<Step> stretch)
    {
        UIAudioController.Instance.OnPlayAudioOneShot("hintPowerArrowShow");
        guide.Show(play.Player.Token.Cell, stretch, dots: false, Arrows);
        yield return Arrows + Breath;
        play.Player.Token.Glows = true;
        play.Player.Token.Fly(new(play.Player.Token.Cell, stretch));
    }

    /// <summary>The token has flown a hint's way. True if another hint goes on from there.</summary>
    public bool GoesOn()
    {
        if (!hintPowerInUse) return false;
        hintPowerInUse = false;
        if (ComboHintCountRemaining > 0)
        {
            ComboHintCountRemaining--;
            if (play.IsPlaying && HintPowerMaze()) return true;
        }
        play.Hits.MakeIndicatorNormal();
        return false;
    }

    IReadOnlyList<Step> Stretch()
    {
        var board = play.Board.Board;
        return Solver.HintStretch(board, Solver.FindWay(board, play.Player.Token.Cell), RemoteConfig.Instance.remoteConfigData.hintPowerMinMove);
    }

    void ReportUse()
    {
        if (Analytics.NameOf(profile.gameMode) is { } mode) Analytics.Instance.LogPowerUsedEvent("hint", mode, profile.LastUnlockLevel);
    }

    // ---------- what only shows the way ----------

    void Show(IEnumerator<Wait> steps)
    {
        showing?.Stop();
        showing = Run(steps);
    }

    /// <summary>The token rests. Who hesitates on an early level sees the way, once.</summary>
    public void Await()
    {
        if (!showenInitialHint && IsWanted) Show(Help());
    }

    bool IsWanted => profile.gameMode switch
    {
        GameModes.MultiplayerMode => false,
        GameModes.ClassicMode or GameModes.EnemyMode or GameModes.SlipperyMode or GameModes.TrapMode or GameModes.HardMode => profile.LastUnlockLevel < Experienced,
        _ => true,
    };

    IEnumerator<Wait> Help()
    {
        yield return Hesitation;
        showenInitialHint = true;
        guide.Show(play.Player.Token.Cell, Stretch(), dots: false, Arrows);
        yield return Arrows + Breath;
        guide.Fade();
    }

    /// <summary>Shows the way again and again while the first lesson is on the screen.</summary>
    public void Teach() => Show(Lesson());

    IEnumerator<Wait> Lesson()
    {
        showenInitialHint = true;
        do
        {
            yield return 1;
            guide.Show(play.Player.Token.Cell, Stretch(), dots: false, Arrows);
            yield return Arrows + Breath;
            guide.Fade();
            yield return .4;
        }
        while (play.Help.isHelpAvailable && play.Help.HelpNumber == 9);
    }

    // ---------- along with the token ----------

    /// <summary>A swipe ends whatever was only shown, and small dots say where it leads.</summary>
    public void Follow(Walk walk)
    {
        showing?.Stop();
        guide.Show(walk.From, walk.Steps, dots: true, 0);
    }

    public void Pass() => guide.Pass();
}

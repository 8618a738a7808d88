using System.Numerics;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The player on the board: a swipe becomes a walk, the token flies it, and what it reaches counts when it gets there.
/// </summary>
public sealed class Player(Gameplay play) : Behaviour
{
    readonly Circling circling = new();

    BoardView View => play.Board;
    Board Board => View.Board;
    static bool InMatch => UserProfile.Instance.gameMode == GameModes.MultiplayerMode;
    static bool IsInFront => StackManager.Instance.PeekScreenName() == "Gameplay";

    public Token Token { get; private set; } = null!;

    /// <summary>The board takes swipes. A walk closes it until its end; others may close it, too.</summary>
    public bool isTouchBoard { get; set; }

    /// <summary>Steps that are left before the level is lost. No level sets a limit of its own.</summary>
    public int moveCounter { get; set; }

    /// <summary>A swipe leads somewhere. Told before the token moves, so that it reaches an opponent at once.</summary>
    public Signal<Move> Moves { get; } = new();

    // ---------- time ----------

    protected override void OnShown() => Run(StandStill(), World.Time);

    /// <summary>
    /// While something else has the player's attention, the whole board stands still. Lessons about hazards and swipes let it
    /// live, and a race waits for nobody.
    /// </summary>
    bool IsCovered => !InMatch && (!IsInFront || play.Help.isHelpAvailable && play.Help.HelpNumber is < 7 or > 10);

    IEnumerator<Wait> StandStill()
    {
        for (; ; )
        {
            yield return Until(() => Object.Clock.Stopped != IsCovered);
            Object.Clock.Stopped = IsCovered;
        }
    }

    // ---------- a level from its beginning ----------

    /// <summary>A level has been loaded: the token stands on its start, the hazards in their places.</summary>
    public void Begin()
    {
        moveCounter = 9999;
        View.Marks.Add("ice").With(new IceShine(View));
        Token = View.Put("token", Board.lastStartPoint, new Token(View));
        Token.Ribbon = View.Marks.Add("ribbon").With(new Silk(View));
        Token.Reached.Tell(this, Reach);
        Token.Rested.Tell(this, _ => AfterMove());
        Token.Touched.Tell(this, other => play.Hits.Touch(other.Object.Name));
        Token.StandOn(Board.lastStartPoint);
        circling.Forget();
        play.Hits.Forget();
        play.Hints.Begin();
        play.Hazards.Begin();
        Token.Object.ToFront();
    }

    /// <summary>The same board once more: from the start, or after a rescue from where the token was lost.</summary>
    public void Restart(bool fromRescue)
    {
        circling.Forget();
        play.Hits.Forget();
        play.Hints.Forget();
        play.WaysOn.Hide();
        View.LookAtAll(.3);
        Token.StandOn(fromRescue ? Token.Cell : Board.lastStartPoint);
        play.Hazards.ResetTrap();
        play.Hazards.ResetEnemy();
        if (fromRescue) play.Hits.IndicatorInvincibleAnim();
    }

    /// <summary>The token rests and waits for a swipe.</summary>
    public void Settle()
    {
        play.WaysOn.ShowPossiblePath(Token.Cell);
        isTouchBoard = true;
    }

    // ---------- a move ----------

    /// <param name="way">On the screen, y downwards.</param>
    public void Swipe(Vector2 way)
    {
        if (!play.IsPlaying || !isTouchBoard || !IsInFront || !InputController.Instance.canInput) return;
        if (play.Help.IsVeiled)
        {
            play.Help.Dismiss();
            return;
        }
        var side = Rules.Swipe.Towards(Board, Token.Cell, way, View.Lying);
        var walk = Corridor.Follow(Board, Token.Cell, side);
        if (walk.IsEmpty) return;

        isTouchBoard = false;
        if (play.Help.isHelpAvailable) play.Help.DestroyHelp();
        Moves.Raise(new(Token.Cell, side));
        play.WaysOn.Hide();
        play.Hints.Follow(walk);
        Token.Fly(walk);
    }

    void Reach(Step step)
    {
        play.Hints.Pass();
        if (!step.Jumps) UIAudioController.Instance.OnPlayAudioOneShot("stepMoveSound");
        if (step.Cell == Board.lastEndPoint && !(Board.isBonusLevel && play.Bonus.bonusChestBoxCollected)) return;
        if (View.CoinOn(step.Cell) is { } coin) play.Bonus.CollectBonusCoin(coin);
        if (!step.Jumps && Board.TeleportMatch(step.Cell).Exists)
        {
            UIAudioController.Instance.OnPlayAudioOneShot("teleporting");
            UIAudioController.Instance.VibrateDevice();
        }
        if (--moveCounter >= 0) return;
        Token.Stop();
        play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.None);
    }

    void AfterMove()
    {
        bool isHome = Token.Cell == Board.lastEndPoint;
        if (isHome && !Board.isBonusLevel)
        {
            play.OnLevelStatusChange(LevelStatus.Completed, LevelFailedType.None);
            return;
        }
        if (play.Hints.GoesOn()) return;
        if (!InMatch) HelpOnTheWay();
        play.Hazards.EnemyPathHighLight();
        play.Hints.Await();
        Settle();
        if (isHome && !play.Bonus.bonusChestBoxCollected) play.Bonus.BonusChestBoxOpen();
    }

    /// <summary>Who slides in circles may begin again; who is new is shown how to swipe.</summary>
    void HelpOnTheWay()
    {
        var known = World.The<Preferences>();
        var profile = UserProfile.Instance;
        if (Board.allCells.Any(Board.IsIce) && circling.EndsOn(Token.Cell) && IsInFront) StackManager.Instance.SpawnUIScreen("IceStuckPopup");
        else if (profile is { gameMode: GameModes.ClassicMode, CurrentLevel: 1 } && known.GetInt("SquareMazeHelpDone") < 3) play.Help.FunctionForHelp(9, 0);
        else if (Board.LevelBoardDesign == BoardDesign.Hexa && known.GetInt("HexaMazeHelpDone") < 3) play.Help.FunctionForHelp(10, 0);
    }
}

using System.Numerics;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The player on the board: a swipe becomes a walk, the token flies it, and what it reaches counts when it gets there.
/// </summary>
public sealed class Player(Gameplay play) : Behaviour
{
    BoardView View => play.Board;
    Board Board => View.Board;

    public Token Token { get; private set; } = null!;

    /// <summary>The board takes swipes. A walk closes it until its end; others may close it, too.</summary>
    public bool isTouchBoard { get; set; }

    /// <summary>Steps that are left before the level is lost.</summary>
    public int moveCounter { get; set; }

    /// <summary>A swipe leads somewhere. Told before the token moves, so that it reaches an opponent at once.</summary>
    public Signal<Move> Moves { get; } = new();

    /// <summary>A level has been loaded: the token stands on its start, the hazards in their places.</summary>
    public void Begin()
    {
        play.Hits.Forget();
        play.Hazards.Begin();
        Token = View.Put("token", Board.Start, new Token(View));
        Token.Ribbon = View.Marks.Add("ribbon").With(new Silk(View, Token));
        Token.Reached.Tell(this, Reach);
        Token.Rested.Tell(this, _ => AfterMove());
        Token.Touched.Tell(this, other => play.Hits.Touch(other.Object.Name));
        Token.StandOn(Board.Start);
        moveCounter = 9999;
    }

    /// <summary>The same board once more: from the start, or after a rescue from where the token was lost.</summary>
    public void Restart(bool fromRescue)
    {
        play.Hits.Forget();
        play.WaysOn.Hide();
        View.LookAtAll(.3);
        Token.StandOn(fromRescue ? Token.Cell : Board.Start);
        play.Hazards.ResetTrap();
        play.Hazards.ResetEnemy();
        if (fromRescue) play.Hits.BeSafe(5.5);
        play.Start.Again();
    }

    /// <summary>The token rests and waits for a swipe.</summary>
    public void Settle()
    {
        play.WaysOn.ShowPossiblePath(Token.Cell);
        isTouchBoard = true;
    }

    /// <param name="way">On the screen, y downwards.</param>
    public void Swipe(Vector2 way)
    {
        if (!play.TakesMoves || !isTouchBoard) return;
        var side = Rules.Swipe.Towards(Board, Token.Cell, way, View.Lying);
        var walk = Corridor.Follow(Board, Token.Cell, side);
        if (walk.IsEmpty) return;
        isTouchBoard = false;
        Moves.Raise(new(Token.Cell, side));
        play.WaysOn.Hide();
        Token.Fly(walk);
    }

    void Reach(Step step)
    {
        if (step.Cell == Board.Goal || --moveCounter >= 0) return;
        Token.Stop();
        play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.None);
    }

    void AfterMove()
    {
        if (Token.Cell == Board.Goal)
        {
            play.OnLevelStatusChange(LevelStatus.Completed, LevelFailedType.None);
            return;
        }
        play.Hazards.EnemyPathHighLight();
        Settle();
    }
}

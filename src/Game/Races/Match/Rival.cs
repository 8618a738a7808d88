using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Game.Play;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Races;

/// <summary>The other one on the board: a drop with a thinner ribbon, which flies the moves of a person or of the computer.</summary>
public sealed class Rival(Gameplay play) : Behaviour
{
    /// <summary>Seconds from the end of the computer's move to its next thought.</summary>
    const double Breath = .1;

    Pilot pilot = null!;

    /// <summary>The walk that the token flies, or flew last.</summary>
    Walk? flown;

    /// <summary>The player's own.</summary>
    Walk? players;

    Board Board => play.Board.Board;

    public Token Token { get; private set; } = null!;
    public RemainingPaths Ways { get; private set; } = null!;

    /// <summary>A move that leads home is known, though the token may not be there yet.</summary>
    public bool IsAsGoodAsHome => LeadsHome(flown) || LeadsHome(Read(GameController.Instance.HeldMove));

    /// <summary>They know that the player has set out for home, though that flight may not be over.</summary>
    public bool IsBeaten => LeadsHome(players);

    /// <summary>They were home while this player was away, and the board has yet to show it.</summary>
    public bool WasHomeFirst => !play.MultiplayerGameRedy && IsAsGoodAsHome;

    bool LeadsHome(Walk? walk) => walk?.End == Board.lastEndPoint;

    protected override void OnCreated()
    {
        var (view, start) = (play.Board, Board.lastStartPoint2);
        var attire = new Attire(new(Board.Shape(), view.Theme.ForRival()), Shapes.Kind.Drop, Size: .92f, RibbonWidth: .62f);
        var ribbon = view.Marks.Add("rival's ribbon");
        if (start != Board.lastStartPoint) view.Put(view.Marks, "rival's start", start, new StartMark(attire.Painter)).Object.Order = 0;
        Token = view.Put("rival", start, new Token(view, attire) { Ribbon = ribbon.With(new Silk(view, attire)) });
        Token.StandOn(start);
        Token.Rested.Tell(this, _ => AfterMove());
        play.Player.Token.Object.ToFront();
        play.Player.Moves.Tell(this, walk => players = walk);
        GameController.Instance.OnOtherPlayerCompletedPieceReceived.Tell(this, _ => MoveOpponentIndicator());

        var solver = new Solver(Board);
        pilot = new(Board, solver);
        Ways = new(Board, solver, play.Player.Token, Token);
    }

    /// <summary>
    /// Flies a person's newest move, unless the token is still on its way: then it waits. A move begins on the cell that it names;
    /// one that is unreadable or leads nowhere is dropped.
    /// </summary>
    void MoveOpponentIndicator()
    {
        if (!Token.IsMoving && !LeadsHome(flown) && Read(GameController.Instance.TakeHeldMove()) is { } walk) Fly(walk);
    }

    Walk? Read(string? text) =>
        text != null && Move.TryParse(text, Board, out var move) && Corridor.Follow(Board, move.From, move.Side) is { IsEmpty: false } walk
            ? walk
            : null;

    /// <summary>The computer's move, from where the token stands.</summary>
    public void MoveByItself(bool isRightMoveForAI)
    {
        if (!Token.IsMoving) Run(OpponentMovingUpdate(pilot.Choose(Token.Cell, isRightMoveForAI, World.Chance)));
    }

    IEnumerator<Wait> OpponentMovingUpdate(Walk walk)
    {
        Fly(walk);
        yield return Until(() => !Token.IsMoving);
        yield return Breath;
        AIManager.Instance.MakeMoveInAI(lastMoveFail: walk.Steps.Count < 2);
    }

    void Fly(Walk walk)
    {
        flown = walk;
        if (Token.Cell != walk.From) Token.StandOn(walk.From);
        Token.Fly(walk);
    }

    void AfterMove()
    {
        if (!LeadsHome(flown)) MoveOpponentIndicator();
        else
        {
            Token.Nestle();
            play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.None);
        }
    }

    sealed class StartMark(BoardPainter painter) : Drawn
    {
        public override void Paint(SKCanvas canvas, Vector2 size) => painter.DrawStart(canvas, new SKPoint(size.X / 2, size.Y / 2));
    }
}

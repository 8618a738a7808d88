using System.Numerics;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Game.Play;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>
/// Tries the level where it lies, with the game's own token, hazards and rules. It plays on a copy of the board, collects
/// nothing and leaves nothing behind.
/// </summary>
public sealed class PlayTest(MazeGenerator editor) : Behaviour
{
    BoardView? view;

    public bool IsRunning => view != null;

    /// <summary>The board of the test is in sight, in the place of the one that is edited.</summary>
    public bool Shows { get; private set; }

    /// <summary>The token of the running test, or of the last one.</summary>
    public Token Token { get; private set; } = null!;

    protected override void OnCreated()
    {
        var hands = Object.With(new Swipes(() => editor.Board.LevelBoardDesign is BoardDesign.Hexa or BoardDesign.Circle));
        hands.Swiped.Tell(this, way => Go(way, Swipe.Towards));
        hands.Steered.Tell(this, keys => Go(keys, Swipe.TowardsEither));
        hands.Tapped.Tell(this, editor.Table.Tap);
    }

    public void Toggle()
    {
        var board = editor.Board;
        if (IsRunning) End();
        else if (!board.lastStartPoint.Exists || !board.lastEndPoint.Exists) editor.Tell("Not yet\nA test needs a start and a home.");
        else if (board.IsMasked(board.lastStartPoint)) editor.Tell("Not yet\nThe start lies on a cell that is cut out.");
        else Begin(board.Resized(board.mazeColumns, board.mazeRows));
    }

    void Begin(Board board)
    {
        view = Object.Add("test").With(new BoardView());
        view.Wear(Table.Theme, Shapes.Kind.Drop);
        Fit();
        view.Show(board);
        view.Object.With(new Hazards(view)).Begin();

        Token = view.Put("IndicatorEditor", board.lastStartPoint, new Token(view));
        Token.Ribbon = view.Marks.Add("ribbon").With(new Silk(view));
        Token.StandOn(board.lastStartPoint);
        Token.Touched.Tell(this, _ => editor.OnLevelStatusChange(LevelStatus.Failed));
        Token.Rested.Tell(this, cell => { if (cell == board.lastEndPoint) editor.OnLevelStatusChange(LevelStatus.Completed); });
        editor.ShowState();
        Run(ShowWhenDrawn(view));
    }

    IEnumerator<Wait> ShowWhenDrawn(BoardView board)
    {
        yield return Until(() => board != view || board.IsDrawn);
        Shows |= board == view;
        Object.Changed();
    }

    public void End()
    {
        if (view == null) return;
        view.Object.Destroy();
        (view, Shows) = (null, false);
        Object.Changed();
        editor.ShowState();
    }

    /// <summary>Its cells lie where they lie while they are edited.</summary>
    public void Fit() => view?.Fit(editor.Table.MazeArea, lying: false);

    /// <summary>A swipe during a move is dropped.</summary>
    void Go(Vector2 way, Func<Board, Cell, Vector2, bool, Direction> meaning)
    {
        if (view is not { Board: var board } || Token.IsMoving || !editor.IsFree()) return;
        Token.Fly(Corridor.Follow(board, Token.Cell, meaning(board, Token.Cell, way, false)));
    }
}

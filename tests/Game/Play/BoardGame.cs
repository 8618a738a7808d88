using Windlings.Game.Frame;
using Windlings.Game.Session;
using Windlings.Rules;
using Windlings.Rules.Tests;

namespace Windlings.Tests.Game.Play;

/// <summary>A game on a board that is written as text. The token stands on its start and waits for a swipe.</summary>
static class BoardGame
{
    public static Gameplay Begin(this TestGame game, string maze, BoardDesign design = BoardDesign.Square, Action<Board>? more = null)
    {
        var play = game.Play(2);        // nothing is taught there
        return game.Ask(() =>
        {
            var board = Maze.Of(design, 8, 4, maze);
            more?.Invoke(board);
            play.Board.Show(board);
            play.Player.Begin();
            play.Player.Settle();
            return play;
        });
    }

    /// <summary>Swipes, and waits until the walk is over.</summary>
    public static void Go(this TestGame game, params Direction[] sides)
    {
        var play = game.Ask(() => Gameplay.Instance!);
        foreach (var side in sides)
        {
            game.Swipe(side);
            game.Await(() => !play.Player.Token.IsMoving);
        }
    }

    /// <summary>Whatever lies over the board goes.</summary>
    public static void Uncover(this TestGame game) => game.Do(() => StackManager.Instance.CloseDownTo("Gameplay"));
}

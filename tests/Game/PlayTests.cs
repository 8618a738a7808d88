using Windlings.Engine;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game;

public class PlayTests
{
    [Fact]
    public void The_first_level_is_won_with_the_arrow_keys()
    {
        using var game = new TestGame();
        game.Press("MainMenu/play");
        game.Pass(4);
        var play = game.Ask(() => Gameplay.Instance!);
        var way = Solver.FindWay(play.Board.Board, play.Player.Token.Cell);
        Assert.True(way.Count >= 3);
        foreach (var walk in way)
        {
            game.Press(walk.Steps[0].Side switch { Direction.Up => Key.Up, Direction.Right => Key.Right, Direction.Down => Key.Down, _ => Key.Left });
            game.Pass(1);
        }
        Assert.Equal(LevelStatus.Completed, play.CurruntLevelStatus);
    }
}

using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Play;
using Windlings.Rules;

namespace Windlings.Tests.Game.Play;

public class HitTests
{
    const string Corridor = "1-1 Right Right Right Right Right Right; 1-1 Up; start 1-1; goal 1-2";

    [Fact]
    public void A_burr_ends_the_walk_at_the_cell_reached_and_a_rescued_token_is_safe_for_a_while()
    {
        using var game = new TestGame();
        var play = game.Begin(Corridor, more: board => board.PlaceEnemyOnThisCell(new Enemy(new(5, 1), speed: 0)));
        game.Go(Direction.Right);
        Assert.True(play.Hits.IsHit);
        Assert.Equal(new Cell(4, 1), play.Player.Token.Cell);

        game.Pass(1);
        game.Open<QuitGamePopup>("QuitGamePopup");      // what covers the board stops a running hit, too
        game.Pass(5);
        Assert.Equal(LevelStatus.NotDefined, play.CurruntLevelStatus);
        game.Uncover();
        game.Pass(.4);
        Assert.Equal((LevelStatus.Failed, LevelFailedType.Enemy), (play.CurruntLevelStatus, play.CurruntLevelFailedType));

        game.Uncover();
        game.Do(() => play.NextLevelFromLevelComplete(fromRescue: true));
        game.Pass(1.2);
        Assert.True(play.Player.isTouchBoard);
        game.Go(Direction.Right);       // right through it
        Assert.Equal(new Cell(7, 1), play.Player.Token.Cell);
        game.Pass(4.5);
        game.Go(Direction.Left);
        Assert.True(play.Hits.IsHit);
        Assert.Equal(new Cell(6, 1), play.Player.Token.Cell);
    }

    [Fact]
    public void A_shot_hits_a_token_at_rest_and_the_last_swipe_home_comes_too_late()
    {
        using var game = new TestGame();
        var play = game.Begin(Corridor, more: board => board.PlaceTrapOnThisCell(new Trap(new(7, 1), TrapDirection.Right, speed: 1, delay: .5f)));
        double waited = 0;
        for (; !play.Hits.IsHit && waited < 5; waited += 1 / 60.0) game.Pass(1 / 60.0);
        Assert.Equal(Hazards.Waking + .5 + Trap.Fuse + (6.5 - Reach.Token - Reach.Hazard) / Pace.CellsPerSpeed, waited, .06);
        game.Press(Key.Up);
        game.Press(Key.Back);
        game.Pass(.5);
        Assert.Equal((new Cell(1, 1), "Gameplay"), (play.Player.Token.Cell, game.Front));
    }

    [Theory]
    [InlineData(1, true)]       // though its shots have passed through the token while that was safe
    [InlineData(0, false)]
    public void A_pod_in_the_tokens_cell_hits_if_its_shot_flies_at_all(float speed, bool hits)
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Up; start 1-1; goal 1-2", more: board => board.PlaceTrapOnThisCell(new Trap(new(1, 1), TrapDirection.Left, speed)));
        game.Do(play.Hits.IndicatorInvincibleAnim);
        game.Pass(5.4);
        Assert.False(play.Hits.IsHit);
        game.Pass(2);
        Assert.Equal(hits, play.Hits.IsHit);
    }

    [Fact]
    public void A_pod_keeps_its_rhythm_however_often_it_is_reset()
    {
        using var game = new TestGame();
        var play = game.Begin(Corridor, more: board => board.PlaceTrapOnThisCell(new Trap(new(2, 2), TrapDirection.Left, speed: 1, delay: 1)));
        for (int i = 0; i < 3; i++)
        {
            game.Do(play.Hazards.ResetTrap);
            game.Pass(.2);
        }
        var shot = Assert.Single(play.Board.Pieces.Children, o => o.Name == "TrapShuriken");
        var fired = new List<double>();
        for (bool flew = false; fired.Count < 3; flew = shot.Active)
        {
            game.Pass(1 / 60.0);
            if (shot.Active && !flew) fired.Add(game.World.Time.Now);
        }
        Assert.Equal(2 * (1 + Trap.Fuse + 1 / Pace.CellsPerSpeed), fired[2] - fired[0], .1);
    }
}

using Windlings.Headless;

namespace Windlings.Tests.Game.Session;

public class RobotTests
{
    /// <summary>The game's log must stay empty, too. "dotnet run --project tools/Robot" plays a thousand levels.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whatever_a_player_does_the_game_goes_on(int seed)
    {
        using var game = new TestGame();
        if (seed == 4)
        {
            game.MayRace();
            game.RaceComputer();
        }
        new Robot(game, seed).Play(12);
    }
}

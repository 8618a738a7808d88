using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Session;

public class JourneyTests
{
    /// <summary>Levels are written as 10 and 10b, for the bonus level behind it.</summary>
    static (int, LevelType) Level(string name) => (int.Parse(name.TrimEnd('b')), name.EndsWith('b') ? LevelType.Bonus : LevelType.Regular);

    [Theory]
    [InlineData("12", 12, 1, "", "win", 13, "", "13")]
    [InlineData("12", 15, 10, "12", "win", 15, "", "13")]          // an old one, skipped back then
    [InlineData("12", 12, 1, "", "skip", 13, "12", "13")]
    [InlineData("12", 15, 10, "", "skip", 15, "", "13")]           // it was won before
    [InlineData("10", 10, 1, "", "win", 10, "", "10b")]            // a bonus level comes before the next one
    [InlineData("10", 10, 1, "", "skip", 10, "10", "10b")]
    [InlineData("10b", 10, 10, "", "win", 11, "", "11")]
    [InlineData("10b", 10, 10, "", "skip", 11, "10b", "11")]
    [InlineData("10", 10, 10, "", "win", 10, "", "10b")]           // again, with the bonus level still to come
    [InlineData("10", 15, 10, "10b", "win", 15, "10b", "10b")]     // the bonus level was skipped back then
    [InlineData("10", 15, 10, "", "win", 15, "", "11")]
    [InlineData("200", 200, 190, "", "win", 201, "", "200")]       // the last one there is
    [InlineData("201", 200, 190, "", "win", 202, "", "201")]       // won before it counted as open
    [InlineData("20", 19, 10, "", "win", 20, "", "20b")]
    public void What_opens_and_what_comes_next(string level, int open, int openBonus, string skipped, string what, int openAfter,
        string skippedAfter, string next)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var player = UserProfile.Instance;
            player.LastUnlockLevel = open;
            player.SetLastUnlockLevelBonus(openBonus);
            if (skipped != "") Journey.Skipped(skipped.EndsWith('b')).Add(Level(skipped).Item1);
            var (number, type) = Level(level);
            player.SetCurrentLevel(number, type);

            if (what == "win") Journey.Instance.Win();
            else Journey.Instance.Skip();
            Assert.Equal(next != level, Journey.Instance.GoOn());

            Assert.Equal(openAfter, player.LastUnlockLevel);
            Assert.Equal(skippedAfter, string.Join(' ', Journey.Skipped(false).Select(n => $"{n}").Concat(Journey.Skipped(true).Select(n => $"{n}b"))));
            Assert.Equal(Level(next), (player.CurrentLevel, player.CurrentLevelType));
        });
    }
}

using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Session;

public class ResultTests
{
    [Fact]
    public void What_a_level_brings_is_the_players_when_the_windling_is_home()
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 12);
        int coins = game.Ask(() => UserProfile.Instance.GetTotalCoin());
        var play = game.Begin(12);
        game.FlyHome();
        Assert.Equal(LevelStatus.Completed, play.CurruntLevelStatus);
        game.Do(() =>
        {
            var saved = UserProfileData.FromXml(StoredFiles.Instance.Load(UserProfileData.FileName, text => text)!);
            Assert.Equal((13, coins + 5), (saved._LastUnlockLevel, saved._TotalCoins));
            play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.Enemy);        // too late
        });
        Assert.Equal(LevelStatus.Completed, play.CurruntLevelStatus);
        game.Press(Key.Back);
        Assert.Equal("Gameplay", game.Front);
    }

    [Fact]
    public void A_rest_opens_once_for_a_player_who_leaves_and_leads_to_the_menu()
    {
        using var game = new TestGame();
        game.Begin(12);
        game.Do(() => game.World.Focused.Raise(false));
        game.Leave(TimeSpan.FromMinutes(1));
        game.Do(() => game.World.Focused.Raise(true));
        game.Pass(1);
        Assert.Equal("PausePopup", game.Front);
        game.Press("PausePopup/play");
        game.Pass(1);
        Assert.Equal("Gameplay", game.Front);
        game.Press("Gameplay/pause");
        game.Pass(1);
        game.Press("PausePopup/levels");
        game.Pass(1);
        Assert.Null(game.Ask(() => Gameplay.Instance));
    }
}

using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Rewards;

public class LookTests
{
    [Fact]
    public void A_look_is_bought_with_the_last_coin_and_worn()
    {
        using var game = new TestGame();
        var player = game.Ask(() => UserProfile.Instance);
        game.Do(() => player.UpdateTotalCoin(250 - 1, CoinType.freeCoins, false));
        game.Open<CustomizeShopPopup>("CustomizeShopPopup");
        game.Pass(1);
        game.Press("CustomizeShopPopup/shapeItem_3");
        game.Pass(1);
        Assert.Equal("CoinShopPopup", game.Front);
        game.Press(Key.Back);
        game.Pass(1);

        game.Do(() => player.UpdateTotalCoin(1, CoinType.freeCoins, false));
        game.Press("CustomizeShopPopup/shapeItem_3");
        game.Pass(1);
        Assert.Equal(("PurchaseSuccessfulPopup", 0, 3), (game.Front, player.GetTotalCoin(), player.playerShapeId));
        Assert.Equal(("0", "1"), (game.World.The<Preferences>().GetString("statusShape0"), game.World.The<Preferences>().GetString("statusShape3")));
    }

    [Fact]
    public void A_tap_on_a_look_that_the_next_record_lacks_buys_nothing()
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance._UserProfileData.AddToEnabled(LookKind.Shape, 6));
        game.Open<CustomizeShopPopup>("CustomizeShopPopup");
        game.Pass(1);
        game.Press("CustomizeShopPopup/shapeItem_6");
        game.Do(() => DataBaseManager.Instance.ResetSyncData(null));
        game.Do(() => UserProfile.Instance.UpdateTotalCoin(2000, CoinType.freeCoins, false));
        game.Pass(1);
        Assert.Equal(("CustomizeShopPopup", 2050, 0), game.Ask(() => (game.Front, game.Goods().Coins, UserProfile.Instance.playerShapeId)));
    }

    [Fact]
    public void The_board_takes_a_windling_at_once_and_a_theme_when_the_window_closes()
    {
        using var game = new TestGame();
        game.Begin(27);
        var board = game.Ask(() => Gameplay.Instance!.Board);
        game.Open<CustomizeShopPopup>("CustomizeShopPopup");
        foreach (var control in (string[])["shapeItem_1", "tab1", "themeItem_2"])
        {
            game.Pass(1);
            game.Press($"CustomizeShopPopup/{control}");
        }
        game.Pass(1);
        Assert.Equal(((Shapes.Kind)1, Themes.All[0]), (board.Kind, board.Theme));
        game.Press(Key.Back);
        Assert.Equal(Themes.All[2], board.Theme);
    }

    [Theory]
    [InlineData("PausePopup", "sleeper")]
    [InlineData("LevelCompletedPopup", "flower")]
    public void Whoever_leaves_for_the_looks_finds_the_new_windling_on_coming_back_to(string window, string picture)
    {
        using var game = new TestGame();
        var play = game.Begin(27);
        game.Do(() =>
        {
            if (window == "PausePopup") StackManager.Instance.SpawnUIScreen(window);
            else play.OnLevelStatusChange(LevelStatus.Completed, LevelFailedType.None);
        });
        game.Pass(8);
        byte[] before = Windling();
        game.Press($"{window}/looks");
        game.Pass(1);
        game.Press("CustomizeShopPopup/shapeItem_1");
        game.Pass(1);
        game.Press("CustomizeShopPopup/back");
        game.Pass(1);
        Assert.NotEqual(before, Windling());

        byte[] Windling()
        {
            var at = game.PixelOf(game.Ask(() => StackManager.Instance.Find<Window>()!.Find(picture)!.Object.OnCanvas));
            return game.Picture().Subset(SKRectI.Create((int)at.X - 30, (int)at.Y - 30, 60, 60)).Encode().ToArray();
        }
    }

    [Fact]
    public void The_carousel_shows_and_gives_each_theme_that_it_passes()
    {
        using var game = new TestGame();
        game.Begin(27);
        game.Open<CustomizeOnBoard1>("onboard1");
        game.Pass(1);
        Assert.False(game.Press("onboard1/back"));
        foreach (var arrow in (string[])["next", "next", "next", "back"])
        {
            game.Press($"onboard1/{arrow}");
            game.Pass(1);
        }
        Assert.Equal(Themes.All[2], game.Ask(() => Gameplay.Instance!.Board.Theme));
        Assert.Equal(["0", "2", "1", "3"], game.Ask(() => UserProfile.Instance._UserProfileData._EnableTheme));
        Assert.Equal(50, game.Goods().Coins);
    }
}

using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Headless;
using Windlings.Look;

namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group OtherGames = new(new()
    {
        ["MoreGamesMainMenu"] = game => Games(game),
        ["MoreGamesMainMenu-children"] = game =>
        {
            Games(game);
            game.Press("MoreGamesMainMenu/children");
        },
        ["MoreGamesMainMenu-all-done"] = game => Games(game).IsAllLevelComplete = true,
        ["MoreGamesOfflineFinal-tabs"] = game =>
        {
            game.HaveOtherGames(children: true);
            game.Do(() => StackManager.Instance.SpawnUIScreen("MoreGamesOfflineFinal"));
        },
        ["RedirectHouseAdPopup"] = game => Redirect(game, "RedirectHouseAdPopup", "OTTO"),
        ["RedirectionWarningScreen"] = game => Redirect(game, "RedirectionWarningScreen", "MISO"),
        ["NewMoreGamesScreen"] = game => Unlisted(game, "NewMoreGamesScreen", () => new NewMoreGamesScreen()),
        ["HouseAds"] = game =>
        {
            game.HaveOtherGames();
            var picture = Package.Bytes($"{MoreAppsDetails.Shipped}/SpotAdBannerGoogle/otto.jpg");
            game.World.The<DataFolder>().Write($"{SpotAdController.Folder}LandscapeIcon/otto.jpg", StoredPictures.Reversed(picture));
            Unlisted(game, "HouseAds", () => new HouseAdsShelf());
        },
    });

    static MoreGamesMainMenu Games(HeadlessGame game)
    {
        game.HaveOtherGames();
        return game.Ask(() => StackManager.Instance.Open<MoreGamesMainMenu>("MoreGamesMainMenu")!);
    }

    static void Redirect(HeadlessGame game, string window, string id)
    {
        Games(game);
        game.Do(() => StackManager.Instance.Open<RedirectToStorePopup>(window)!.GameId = id);
    }

    /// <summary>Opens a window that the game has no name for.</summary>
    static void Unlisted(HeadlessGame game, string name, Func<Window> template) => game.Do(() =>
    {
        StackManager.Instance.Know(name, template);
        StackManager.Instance.SpawnUIScreen(name);
    });

    /// <summary>All strips and banners of our other games, one below the other.</summary>
    sealed class HouseAdsShelf : FullScreen
    {
        Column all = null!;

        protected override void Build()
        {
            Object.With(new Picture((c, r) => c.DrawRect(r, Paper.Fill(Ui.PaperSide))));
            all = new(
                Add("LevelcompleteAds", new LevelcompleteAds()), Add("GamePlayAds", new GamePlayAds()),
                Add("SpotAdsSetting", new SpotAdsSetting()), Add("MoreGamesSettings", new MoreGamesSettings()),
                new Side(Add("landscape", new SpotAdLandscapeIcon { Fixed = 200 }), Add("fixed", new HandleHouseAds { Fixed = 200 })));
        }

        protected override void Arrange() => all.Put(SKRect.Inflate(Room.Area, -20, -20));
    }
}

using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>The screen is too dark.</summary>
public sealed class BrightnessPopup() : Notice("txtBrighter", Moods.Ask, Themes.Canyon, Scenes.Sun)
{
    protected override Action Cross => Close;
}

/// <summary>The device's clock is wrong, and with it all that comes once a day.</summary>
public sealed class DateTimePopup() : Notice("txtWrongTime", Moods.Ask, Themes.Lanterns, Scenes.Night)
{
    protected override Action Cross => Close;
}

/// <summary>
/// Something needs a network, and there is none. Who plays with a photo of their own can't go on without, and is led to the menu.
/// </summary>
public sealed class ConnectionLostPopup() : Notice("txtOffline", Moods.Ask, Themes.Tide, Scenes.Torn)
{
    protected override Action Cross => Close;

    protected override IPart[] Answers() =>
        UserProfile.Instance.gameType == GameType.NormalMode || !StackManager.Instance.IsOpen("Gameplay") ? base.Answers()
        : [Primary("menu", "txtBackToMenu", null, OnClassicModesButton)];

    static void OnClassicModesButton()
    {
        UserProfile.Instance.gameType = GameType.NormalMode;
        StackManager.Instance.ChangeTo("MainMenu");
    }
}

/// <summary>There is a newer version.</summary>
public sealed class UpdateAvailablePopup() : Notice("txtUpdateAsk", Moods.News, Themes.Tide, Scenes.Flock)
{
    protected override Action Cross => Close;

    protected override IPart[] Answers() => [Primary("update", "txtUpdate", null, OnUpdateButton), Second("later", "txtNotNow", null, Close)];

    void OnUpdateButton()
    {
        World.Device.OpenLink(World.The<ServiceSettings>()["storePage"]);
        Close();
    }
}

/// <summary>"morelevelscommingsoon": there is no level after this one yet.</summary>
public sealed class MoreLevels() : Notice("txtAllDone", Moods.News, Themes.Rainwood, Scenes.Workshop)
{
    protected override IPart[] Answers() => [Primary("levels", "txtLevels", "levels", OnOkBtn).After(.3f)];

    /// <summary>Leads to the map, if it tells this at the end of a level.</summary>
    void OnOkBtn()
    {
        Close();
        StackManager.Instance.Find<LevelEndPopup>()?.Leave();
    }
}

/// <summary>Offers a further category of mazes. The game sells none, so neither answer takes or opens anything.</summary>
public sealed class CategoryPopup() : Notice("txtCategoryAsk", Moods.Treat, Themes.Dawn, Scenes.Locked(Scenes.Classic))
{
    const int coinValue = 20;

    protected override Action Cross => Close;

    protected override IPart[] Answers() =>
    [
        Primary("free", "txtFree", "video", this.ForVideo(AdPlacement.NotDefine, Watched)),
        Second("play", new("txtPlayFor", coinValue), null, Close, Treasures.Coin),
    ];

    void Watched()
    {
        Analytics.Instance.LogWatchVideoOtherLocationEvent("category_unlock");
        Close();
    }
}

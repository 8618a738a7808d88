using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>What the gift of races is and how it fills.</summary>
public sealed class GiftboxInfoPopup : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        First = [Scene(Themes.Tide, Scenes.RaceGift)],
        Second = [.. Say("txtRaceGift"), Primary("ok", "txtGotIt", null, Close)],
    };
}

/// <summary>The account that was signed in to has had its welcome gift on another device.</summary>
public sealed class AlreadyClaimedReward : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.WelcomeBack)],
        Second = [.. Say("txtWelcomeBack"), Add("ok", new Button("txtGoOn", Tone.Primary) { Tapped = Close, Delay = 0, Fixed = 104, Side = 8, Above = 28 })],
    };
}

/// <summary>Where more coins come from.</summary>
public sealed class EarnMoreCoins : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        First = [Scene(Themes.Dawn, Scenes.Coins)],
        Second = [.. Say("txtMoreCoins"), Primary("ok", "txtGotIt", null, Close)],
    };
}

/// <summary>That playing brings gifts.</summary>
public sealed class FreeRewards : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        First = [Scene(Themes.Blossom, Scenes.Present)],
        Second = [.. Say("txtGiftsOnWay"), Primary("ok", "txtGotIt", null, Close)],
    };
}

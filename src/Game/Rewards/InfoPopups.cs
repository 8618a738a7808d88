using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>What the gift of races is and how it fills.</summary>
public sealed class GiftboxInfoPopup() : Notice("txtRaceGift", Moods.Treat, Themes.Tide, Scenes.RaceGift)
{
    protected override IPart[] Answers() => [Primary("ok", "txtGotIt", null, Close)];
}

/// <summary>Where more coins come from.</summary>
public sealed class EarnMoreCoins() : Notice("txtMoreCoins", Moods.Treat, Themes.Dawn, Scenes.Coins);

/// <summary>That playing brings gifts.</summary>
public sealed class FreeRewards() : Notice("txtGiftsOnWay", Moods.Treat, Themes.Blossom, Scenes.Present);

/// <summary>The account that was signed in to has had its welcome gift on another device.</summary>
public sealed class AlreadyClaimedReward() : Notice("txtWelcomeBack", Moods.Ask, Themes.Tide, Scenes.WelcomeBack)
{
    protected override IPart[] Answers() => [Primary("ok", "txtGoOn", null, Close).After(0)];

    protected override void OnDestroyed() => UserProfile.Instance.CallingFacebookCoinCollectPopup();
}

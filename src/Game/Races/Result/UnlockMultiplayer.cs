using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>Offers races for coins to a player who hasn't come far enough for them.</summary>
public sealed class UnlockMultiplayer : Popup
{
    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;

    readonly int price = Remote.multiplayer_UnlockCoinValue;

    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        First = [Scene(Themes.Dawn, Scenes.Rivals)],
        Second =
        [
            Title("txtRaceOthers"),
            Note(new("txtreaxhlevel", Remote.multiplayer_UnlockAfterLevels)),
            Note("txtJoinNow", above: 0),
            Add("join", Join()),
        ],
    };

    Button Join() => new(new Words("txtJoinFor", price), Tone.Primary, treasure: Treasures.Coin)
    { Tapped = OnCoinButton, Delay = .5f, Gate = 2, Fixed = 104, Side = 8, Above = 28 };

    void OnCoinButton()
    {
        if (!UserProfile.Instance.CheckCoins(price)) return;
        RaceGate.Buy(price);
        Close();
        if (RaceGate.CheckNetwork()) RaceGate.Enter();
    }
}

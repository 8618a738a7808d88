using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;

namespace Windlings.Headless;

/// <summary>
/// Watches a game's coins, and logs what is paid twice: for one round, one video, one account or one grant. Who pays is read off the
/// call stack. Gifts, awards and shops have a stricter watcher among the tests of the rewards.
/// </summary>
sealed class Auditor
{
    static readonly string[] PayForVideos =
        ["CoinShopPopup.", "LevelCompletedPopup.", "WeeklyLevelCompleteScreen.", "AchievementCollectVideo.", "levelUpScreen."];

    readonly HashSet<string> paid = [];
    int rounds, videos, lastGrant = 1000, coins;

    public Auditor(HeadlessGame game) => game.Do(() =>
    {
        var player = UserProfile.Instance;
        coins = player.GetTotalCoin();
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(player, status =>
        {
            if (status is { isSpawned: true, screenName: "SimulatedAd" }) videos++;
        });
        player.OnGameDataUpdatedEvent.Tell(player, change =>
        {
            if (change.Kind != GameDataType.Coin) return;
            (int gain, coins) = (change.Value - coins, change.Value);
            if (gain > 0 && Occasion(Environment.StackTrace, gain) is { } occasion && !paid.Add(occasion))
                game.Log.Add($"{gain} coins are paid a second time for {occasion}:\n{Environment.StackTrace}");
        });
    });

    /// <summary>What has been paid for, by its kind.</summary>
    public IEnumerable<KeyValuePair<string, int>> Payments => paid.CountBy(occasion => $"payments for {occasion.Split(' ')[0]}s");

    public void NextRound() => rounds++;

    /// <summary>Each grant is known by its amount.</summary>
    public int NewGrant() => ++lastGrant;

    string? Occasion(string stack, int gain) =>
        stack.Contains("ShowRecord") ? null     // another record has taken the place of the player's
        : stack.Contains("RewardLink") ? $"account {FacebookManager.Instance.LinkedId}"
        : stack.Contains("SyncGame") ? $"grant {gain}"
        : stack.Contains("Completion.") || stack.Contains("RaceResult.") ? $"round {rounds}"
        : Array.Exists(PayForVideos, stack.Contains) ? $"video {videos}"
        : null;
}

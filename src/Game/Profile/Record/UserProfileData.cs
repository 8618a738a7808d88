using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>
/// All that a player has reached, in one record that is saved whole after each change. "NA" stands in texts that nobody
/// has set.
/// </summary>
public sealed partial class UserProfileData
{
    public const string FileName = "UserData", NotSet = "NA";

#pragma warning disable CA1051 // they are fields so that they can be handed out by reference

    // Coins and hint powers. The three sums tell how coins came and went.
    public int _TotalCoins = 50, _SpentCoins, _FreeCoins = 100, _PurchasedCoins;
    public int _HintPowerCount = 3;

    // The highest level open in each mode. A bonus level carries the number of the level that it follows.
    public int _LastUnlockLevel = 1, _LastUnlockLevelEnemy = 1, _LastUnlockLevelSlippery = 1, _LastUnlockLevelTrap = 1,
        _LastUnlockLevelHard = 1, _LastUnlockLevelClassicBonus = 1;

    // Levels skipped and not won since.
    public List<int> _SkipedLevelsClassic = [], _SkipedLevelsEnemy = [], _SkipedLevelsTrap = [], _SkipedLevelsSlippery = [],
        _SkipedLevelsHard = [], _SkipedLevelsBonus = [];
    public int _DailyChallangeLevel = 3;

    // Looks that the player owns, by number, in the order in which they came.
    public List<string> _EnableTheme = [], _EnableShape = [], _EnableAvatar = [];

    // The device, and when the record was made and last saved, in local time.
    public string _AdvertisingId = NotSet, _PushNotificationId = NotSet;
    public string _Version = UserProfile.AppVersion;
    public string _LastPlayedTime = Now, _UpdatedDateTime = Now;

    // Who the player is: the name that they chose, and the one that they came with.
    public string _UserNickName = NotSet, _UserName = NotSet;

    // Races.
    public int _TotalMultiplayerWon, _TotalMultiplayerLost, _TotalMultiplayerTied;

    /// <summary>The points that decide on the league.</summary>
    public int _UserRank;

    /// <summary>Wins in a row, or losses if it is negative.</summary>
    public int _WinStrike;

    /// <summary>The stars earned, as "award_stars_complete" with ";" between them.</summary>
    public string _CompletedAchievementIds = NotSet;

    /// <summary>1 for those who have watched ten videos.</summary>
    public int _TotalAdSeen_10;

    // What the cloud knows of the player's consent.
    public bool ConsentReceived, GDPR_user, ads_personalized_status = true, ads_personalized_modified, delete_request_status;
    public string ConsentTimeStamp = NotSet, PrivacyPolicyVersion = NotSet, ads_personalized_timeStamp = NotSet,
        delete_request_timestamp = NotSet, delete_request_current_timestamp = NotSet;

#pragma warning restore CA1051

    static string Now => World.Current.LocalNow.ToString("yyyy-MM-dd HH:mm:ss");
}

using Windlings.Engine;
using Windlings.Game.Rewards;

namespace Windlings.Game.Profile;

/// <summary>
/// The player, as the rest of the game knows them: their stored record, and what belongs to this run of the game.
/// Each file of this class holds one side of them.
/// </summary>
public sealed partial class UserProfile : Singleton<UserProfile>
{
    /// <summary>The store that the game says it comes from.</summary>
    public const string PlatForm = "Google";
    public const string RateUsURL = "market://details?id=com.pondrel.windlings";

    public static string AppVersion { get; } = typeof(UserProfile).Assembly.GetName().Version!.ToString();

    public UserProfileData _UserProfileData { get; set; } = null!;

    Preferences Preferences => World.The<Preferences>();

    protected override void OnCreated()
    {
        GetUserDataFromXML();
        SetCustomiseDefaultDataOnLaunch();
        NoticeNewVersion();
    }

    /// <summary>A record that can't be read is set aside, and the player begins anew.</summary>
    void GetUserDataFromXML()
    {
        _UserProfileData = StoredFiles.Instance.Load(UserProfileData.FileName, UserProfileData.FromXml) ?? UserProfileData.Fresh();
        Preferences.SetInt("DataEncryptorFlag", 1);     // to other versions: the record is enciphered
    }

    /// <summary>Those who rated an older version may be asked again.</summary>
    void NoticeNewVersion()
    {
        if (Preferences.GetString("CurrentVersion") == AppVersion) return;
        Preferences.SetString("CurrentVersion", AppVersion);
        foreach (var key in (string[])["RateUsDone", "DoShowRateUs", "FeedBackGiven"]) Preferences.SetInt(key, 0);
    }

    /// <summary>There is a network to ask. The makers' own game stays away from it, unless that is ignored.</summary>
    public bool isInternetAvailable(bool ignoreCreator) =>
        (ignoreCreator || !Constants.Instance.isCreator) && World.Device.IsOnline();

    public void OnRateus()
    {
        World.Device.OpenLink(RateUsURL);
        Preferences.SetInt("RateUsDone", 1);
    }
}

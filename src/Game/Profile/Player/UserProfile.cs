using System.Runtime.InteropServices;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Profile;

/// <summary>
/// The player, as the rest of the game knows them: their stored record, and what belongs to this run of the game.
/// Each file of this class holds one side of them.
/// </summary>
public sealed partial class UserProfile : Singleton<UserProfile>
{
    /// <summary>The store that the game says it comes from.</summary>
    public const string PlatForm = "Google";

    /// <summary>The game's page in its store; empty while it has none.</summary>
    public string RateUsURL => World.The<ServiceSettings>()["storePage"];

    public static string AppVersion { get; } = typeof(UserProfile).Assembly.GetName().Version!.ToString();

    public UserProfileData _UserProfileData { get; set; } = null!;

    /// <summary>The player's record has changed under whatever shows it: it is another one, or has news from another machine.</summary>
    public Signal<bool> OnRecordReplaced { get; } = new();

    Preferences Preferences => World.The<Preferences>();

    protected override void OnCreated()
    {
        GetUserDataFromXML();
        SetCustomiseDefaultDataOnLaunch();
        NoticeNewVersion();
        if (!Constants.Instance.isCreator) return;
        LoadPersistant = true;
        AudioManager.Instance.SetSoundStatus(false);        // those who make levels work in silence
        AudioManager.Instance.SetMusicStatus(false);
    }

    /// <summary>A record that makes no sense is set aside, and the player begins anew.</summary>
    void GetUserDataFromXML()
    {
        _UserProfileData = XmlToClass.xmlToClass<UserProfileData>(UserProfileData.FileName) ?? UserProfileData.Fresh();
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

    /// <summary>The same, and if there is none the player is told.</summary>
    public bool CheckInternet(bool ignoreCreator = false)
    {
        if (isInternetAvailable(ignoreCreator)) return true;
        StackManager.Instance.SpawnUIScreen("ConnectionLostPopup");
        return false;
    }

    public void OnRateus()
    {
        World.Device.OpenLink(RateUsURL);
        Preferences.SetInt("RateUsDone", 1);
    }

    /// <summary>The window that followed a sign-in has closed.</summary>
    public void CallingFacebookCoinCollectPopup() => World.Get<ICloudProfile>()?.FacebookLoginPopUp();

    /// <summary>In percent. A desktop doesn't tell.</summary>
    public int GetDeviceBrightness() => 100;

    /// <summary>For moments in which a short halt goes unseen.</summary>
    public void ReleaseAllMemeory()
    {
        GC.Collect();
        SKGraphics.PurgeAllCaches();
    }

    public void ShuffleGenericList<T>(List<T> list) => World.Chance.Shuffle(CollectionsMarshal.AsSpan(list));
}

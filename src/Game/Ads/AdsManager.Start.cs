using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;
using Windlings.Game.Services;

namespace Windlings.Game.Ads;

/// <summary>How the network and the units are started: after the consent, with a connection, once.</summary>
public sealed partial class AdsManager
{
    const string CurrentPlatform = "Google";

    enum Stage { NotAllowed, Allowed, Starting, Started }

    Stage stage;
    bool isTestAds;

    static bool IsOnline => UserProfile.Instance.isInternetAvailable(false);

    AdUnitTable Table => field ??= World.The<Outside>().Given<AdUnitTable>() ?? AdUnitTable.Packaged();

    /// <summary>1 if advertisements are asked for without regard to the player.</summary>
    public int npaValue { get; private set; }

    public void InitializeAds()
    {
        if (!Table.AdsEnable) return;
        if (stage == Stage.NotAllowed) stage = Stage.Allowed;
        SetPersonalizeStatus();
        LoadAds();
    }

    /// <summary>What is loaded already keeps the consent that it was asked for with.</summary>
    public void SetPersonalizeStatus()
    {
        npaValue = GDPRController.Instance.UserGDPR_Data.ads_personalized_status ? 0 : 1;
        if (!Table.SetConcentForMediation) World.Log("AdsManager <><> : SetConsentForMediation : SetConcentForMediation Flag : False");
    }

    internal AdRequest RequestFor(AdKind kind, string unitId) =>
        new(kind, unitId, Table.IsChildDirectedTreatment, npaValue == 1 ? new Dictionary<string, string> { ["npa"] = "1" } : []);

    void LoadAds()
    {
        if (!IsOnline || stage == Stage.NotAllowed) return;
        var address = IpAddressManager.Instance;
        if (address.gameUserType == GameUser.NotDefined) address.CheckForLocalUser(Classify);
        else Classify(address.gameUserType);

        if (stage == Stage.Started) CheckforAdUnitsInitialization();
        if (stage != Stage.Allowed) return;
        stage = Stage.Starting;
        Note("initialize_start");
        World.The<IAdNetwork>().Initialize(() => HandIn(HandleInitCompleteAction));
    }

    void Classify(GameUser user) => isTestAds |= user == GameUser.Local;

    void HandleInitCompleteAction()
    {
        Note("initialize_done");
        stage = Stage.Started;
        CheckforAdUnitsInitialization();
    }

    /// <summary>Starts the units that are switched on and still missing.</summary>
    void CheckforAdUnitsInitialization()
    {
        var switches = RemoteConfig.Instance.AdSwitches;
        var platform = Array.Find(Table.PlatformWiseAdsInfo, row => row.PlatformName == CurrentPlatform);
        if (platform == null) World.Log($"AdsManager <><> : {CurrentPlatform} Platform Not Added for Ads");
        if (platform == null || !platform.IsOn(switches.ads_enable)) return;
        foreach (var kind in platform.AdsTypesList)
            switch (kind.AdsType)
            {
                case "Banner": Keep(ref mBannerAds, kind, switches.banner_ads_enable); break;
                case "MultiRewardedVideo": Keep(ref mMultiRewardedVideo, kind, switches.video_ads_enable); break;
                case "Interstitial": Keep(ref mInterstitialAdsNormal, kind, switches.interstitial_ads_enable); break;
            }
    }

    void Keep<T>(ref T? unit, AdsDetail kind, int buildSwitch) where T : AdUnit, new()
    {
        if (!kind.IsOn(buildSwitch)) unit = null;
        else if (unit == null) (unit = Object.With(new T())).Start(isTestAds ? kind.AdsUnitIdTest : kind.AdsUnitId);
    }

    // ---------- a connection that has come meanwhile ----------

    /// <summary>Losing the focus and being minimised tell of the same absence.</summary>
    bool PauseCalled;

    /// <summary>There was no connection when the player went away.</summary>
    bool isInternetFlag;

    protected override void OnCreated()
    {
        World.Focused.Tell(this, here => CallFromPause(!here));
        World.Paused.Tell(this, CallFromPause);
    }

    void CallFromPause(bool isPaused)
    {
        if (PauseCalled == isPaused) return;
        PauseCalled = isPaused;
        if (!GDPRController.Instance.HasAgreed) return;
        Cancel(InternetConnectionCheck);
        if (isPaused) isInternetFlag |= !IsOnline;
        else if (isInternetFlag) Call(InternetConnectionCheck, 3);
    }

    void InternetConnectionCheck()
    {
        if (!IsOnline) return;
        isInternetFlag = false;
        LoadAds();
    }
}

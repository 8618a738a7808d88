using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Cloud;

namespace Windlings.Game.Services;

/// <summary>Starts the outside services, once a run and one after the other, so that none of them holds up a picture.</summary>
public sealed class SDKInitializer : Singleton<SDKInitializer>
{
    bool isSDkInitializeCalled;

    protected override void OnStarted() => Call(InitializeSDKs, 2);

    public void InitializeSDKs()
    {
        if (isSDkInitializeCalled) return;
        isSDkInitializeCalled = true;
        Call(FacebookManager.Instance.InitFacebook, .3);
        Call(AWSManager.Instance.callInitOfAwsData, .6);
        Call(FirebaseController.Instance.InitializeFirebase, .9);
        Call(AdsManager.Instance.InitializeAds, 2);
        Call(SpotAdController.Instance.LoadSpotAd, 2.5);
    }
}

using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;

namespace Windlings.Game.Services;

/// <summary>
/// Starts the outside services: not before the player has agreed, once a run, and one after the other, so that none of them holds up
/// a picture. It comes with the menu, since what they answer may open a window.
/// </summary>
public sealed class SDKInitializer : Singleton<SDKInitializer>
{
    bool isSDkInitializeCalled;

    protected override void OnCreated()
    {
        IpAddressManager.Instance.OnIpAddressFetched.Tell(this, _ => InitializeUnasked());
        Call(() => IpAddressManager.Instance.CheckForLocalUser(), .1);      // after the menu's first picture
        Call(InitializeUnasked, 2);

        // Who has agreed in an earlier run gets the statistics without waiting for the other services.
        if (GDPRController.Instance.HasAgreed) Call(FirebaseController.Instance.InitializeFirebase, 2.5);
    }

    /// <summary>The offer of personalised videos belongs to the consent, and starts them itself as it goes.</summary>
    void InitializeUnasked()
    {
        if (!StackManager.Instance.IsOpen("PersonalizeOfferAccept")) InitializeSDKs();
    }

    public void InitializeSDKs()
    {
        if (isSDkInitializeCalled || !GDPRController.Instance.HasAgreed) return;
        isSDkInitializeCalled = true;
        Call(FacebookManager.Instance.InitFacebook, .3);
        Call(AWSManager.Instance.callInitOfAwsData, .6);
        Call(FirebaseController.Instance.InitializeFirebase, .9);
        Call(AdsManager.Instance.InitializeAds, 2);
        Call(SpotAdController.Instance.LoadSpotAd, 2.5);
    }
}

using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>Consent, sign-in, statistics, pushed messages, sharing, letters and rating.</summary>
sealed class ServicesSubsystem : Subsystem
{
    public override void Doors(World world, Outside outside)
    {
        GDPRController.FinishDueErasure(world);     // before any service has read what it would save again

        var (folder, settings) = (world.The<DataFolder>(), world.The<ServiceSettings>());
        string? reports = settings.Address("reports");
        var file = new ReportsFile(folder);
        var statistics = world.Offer(outside.Given<IStatistics>() ?? (reports == null ? file : new ReportsOutbox(file, reports)));
        world.Offer<IReports>(statistics);
        world.Offer(outside.Given<IRemoteValues>() ?? (reports == null ? new RemoteValuesFile(folder) : new ServerValues(reports)));
        if ((outside.Given<IAccounts>() ?? OpenIdAccounts.Of(settings)) is { } accounts) world.Offer(accounts);
    }

    public override void Services(World world)
    {
        Start<GDPRController>();
        Start<FacebookManager>();
        Start<FirebaseController>();
        Start<Analytics>();
        Start<Messaging>();
        Start<Erasure>();
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("GDPRPopup", () => new NewGdprPopup());
        stack.Know("PersonalizeOfferAccept", () => new PersonalizeOfferAccept());
        stack.Know("PersonalizeOfferOn", () => new PersonalizeOfferOn());
        stack.Know("PersonalizeOfferOff", () => new PersonalizeOfferOff());
        stack.Know("PersonalizeOfferOffConfiration", () => new PersonalizeOfferOffConfirmation());
        stack.Know("PersonalizeOfferTermsAndPolicy", () => new PersonalizeOfferTermsAndPolicy());
        stack.Know("PersonalizeOfferTemsPolicyConfirmation", () => new TermsAndPolicyConfirmation());
        stack.Know("PersonalizeOfferLegal", () => new PersonalizeLegal());
        stack.Know("PersonalizeDataDeleteRequest", () => new PersonalizeDataDeleteRequest());
        stack.Know("PersonalizeDataDeleteInfo", () => new PersonalizeDataDeleteInfo());
        stack.Know("PersonalizeDeleteNotice", () => new PersonalizeDeleteNotice());
        stack.Know("GDPRConnectionError", () => new GDPRConnectionError());

        stack.Know("LoginToFacebookPopup", () => new LoginToFacebookPopup());
        stack.Know("FbCoinsCollectPopup", () => new FacebookCollectCoin());
        stack.Know("P_facebookSync", () => new S_FacebookSync());
        stack.Know("DisconnectingFromFacebookPopup", () => new DisconnectingFromFacebookPopup());

        stack.Know("SupportPopup", () => new SupportPopup());
        stack.Know("FeedBackPopup", () => new FeedBackPopup());
        stack.Know("ShareSheet", () => new ShareSheet());

        stack.Know("LoveOurGame", () => new LoveOurGame());
        stack.Know("LikeTheGame", () => new LikeTheGame());
        stack.Know("RateUsPopup", () => new RateUsPopup());
        stack.Know("RateUsStarPopup", () => new RateUsStarPopup());
    }
}

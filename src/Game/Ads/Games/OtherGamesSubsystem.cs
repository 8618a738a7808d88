using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>Our other games.</summary>
sealed class OtherGamesSubsystem : Subsystem
{
    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("MoreGamesMainMenu", () => new MoreGamesMainMenu());
        stack.Know("MoreGamesOfflineFinal", () => new MoreGamesMainMenu1());
        stack.Know("RedirectHouseAdPopup", () => new RedirectToStorePopup());
        stack.Know("RedirectionWarningScreen", () => new RedirectToStorePopup());
        stack.Know("MadeUpGamePopup", () => new MadeUpGamePopup());
    }
}

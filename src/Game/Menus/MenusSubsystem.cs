using Windlings.Game.Frame;

namespace Windlings.Game.Menus;

/// <summary>The menu, the map and the ends of a level.</summary>
sealed class MenusSubsystem : Subsystem
{
    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("MainMenu", () => new MainMenu());
        stack.Know("EpisodeScreen", () => new EpisodeScreen());
        stack.Know("LevelCompletedPopup", () => new LevelCompletedPopup());
        stack.Know("LevelFailedPopupAB", () => new LevelFailedPopupAB());
        stack.Know("GiftRescuePopup", () => new GiftRescuePopup());
        stack.Know("RescueTimePopupAB", () => new RescueTimePopupAB());
        stack.Know("StuckOnLevelPopup", () => new StuckOnLevelPopup());
        stack.Know("morelevelscommingsoon", () => new MoreLevels());
        stack.Know("SuccessFullySkipLevelPopup", () => new SuccessFullySkipLevelPopup());
        stack.Know("ModeLockedPopup", () => new ModeLockedPopup());
        stack.Know("ConnectionLostPopup", () => new ConnectionLostPopup());
        stack.Know("BrightnessPopup", () => new BrightnessPopup());
        stack.Know("DateTimePopup", () => new DateTimePopup());
        stack.Know("CategoryPopup", () => new CategoryPopup());
        stack.Know("UpdateAvailablePopup", () => new UpdateAvailablePopup());
        stack.Know("ModeSelection", () => new GameModeSelection());
        stack.Know("SettingsPopup", () => new SettingsPopup());
#if DEBUG
        stack.Know("TestButtons", () => new TestButtons());
#endif
    }
}

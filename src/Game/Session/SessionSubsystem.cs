using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Play;

namespace Windlings.Game.Session;

/// <summary>The play screen, with its boards and all that flies on them.</summary>
sealed class SessionSubsystem : Subsystem
{
    public override void Services(World world)
    {
        Start<ScreenTest>();
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("Gameplay", () => new Gameplay());
        stack.Know("PausePopup", () => new PausePopup());
        stack.Know("IceStuckPopup", () => new IceStuckPopupScript());
        stack.Know("HelpTipsPopup", () => new HelpTipsPopup());
        stack.Know("ClassicModeHelpPopup", () => new ClassicModeHelpPopup());
        stack.Know("ExpertModeHelpPopup", () => new ExpertModeHelpPopup());
        stack.Know("ModeVideoHelpPopup", () => new ModeVideoHelpPopup());
        stack.Know("InfoPopup", () => new InfoPopup());
    }
}

using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>What all windows stand on: the stack, input, controls, sound and languages.</summary>
sealed class FrameSubsystem : Subsystem
{
    public override void Services(World world)
    {
        Start<LocaleManager>();
        Start<OrientationDetector>();
        Start<InputController>();
        Start<StackManager>();
        Start<Focus>();
        Start<UIAudioController>();
#if DEBUG
        Start<AudioReplaceManager>();
#endif
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("QuitGamePopup", () => new QuitGamePopup());
        stack.Know("CommonPopup", () => new CommonPopup());
        stack.Know("SelectLanguage", () => new SelectLanguage());
#if DEBUG
        stack.Know("ReplaceSound", () => new ReplaceSounds());
#endif
    }
}

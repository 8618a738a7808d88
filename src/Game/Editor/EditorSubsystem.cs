using Windlings.Game.Frame;

namespace Windlings.Game.Editor;

/// <summary>The level designers' tool. A player's game doesn't know its windows.</summary>
sealed class EditorSubsystem : Subsystem
{
    public override void Windows(StackManager stack, Outside outside)
    {
        if (!outside.Creator) return;
        stack.Know("CreatorPopup", () => new CreatorPopup());
        stack.Know("GameEditor", () => new MazeGenerator());
    }
}

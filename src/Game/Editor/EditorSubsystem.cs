using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Editor;

/// <summary>The level designers' tool.</summary>
sealed class EditorSubsystem : Subsystem
{
    public override string[] Coming => ["CreatorPopup", "GameEditor"];

    public override void Services(World world)
    {
    }

    public override void Windows(StackManager stack, Outside outside)
    {
    }
}

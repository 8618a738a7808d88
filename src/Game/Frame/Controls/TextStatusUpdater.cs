using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Frame;

/// <summary>Keeps a control that shows the player's coins, or their hint powers, up to date.</summary>
public sealed class TextStatusUpdater(GameDataType curruntDataType, Control curruntText) : Behaviour
{
    protected override void OnCreated() => UserProfile.Instance.OnGameDataUpdatedEvent.Tell(this, change =>
    {
        if (change.Kind == curruntDataType) curruntText.Refresh();
    });

    protected override void OnShown() => curruntText.Refresh();
}

using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>Hides its object a while after each showing.</summary>
public sealed class DisableObject(double delayForDisable) : AutoDestroy(delayForDisable, doDestroyObject: false);

/// <summary>Ends or hides its object once that has been shown for so long without a break.</summary>
public class AutoDestroy(double delayToDestory = .5, bool doDestroyObject = true) : Behaviour
{
    protected override void OnShown() => Call(End, delayToDestory);
    protected override void OnHidden() => Cancel(End);

    void End()
    {
        if (doDestroyObject) Object.Destroy();
        else Object.Active = false;
    }
}

/// <summary>Ends its object a while after its first frame.</summary>
public sealed class DeleteObject(double Delay) : Behaviour
{
    protected override void OnStarted() => Call(Object.Destroy, Delay);
}

/// <summary>Lets its object show only while a certain window is in front.</summary>
public sealed class GameObjectActive(string screen) : Behaviour
{
    protected override void OnShown() => Object.Active = StackManager.Instance.PeekScreenName() == screen;
}

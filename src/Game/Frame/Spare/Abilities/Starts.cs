using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>Begins a motion once, a while after the first frame.</summary>
public sealed class animationTime(double DelayTime, Action animator) : Behaviour
{
    protected override void OnStarted() => Call(animator, DelayTime);
}

/// <summary>Begins a motion once, at a moment of its own, so that several of a kind don't move in step.</summary>
public sealed class animationTimeRandomRange(double DelayTimeMin, double DelayTimeMax, Action animator) : Behaviour
{
    protected override void OnStarted() => Call(animator, double.Lerp(DelayTimeMin, DelayTimeMax, World.Chance.NextDouble()));
}

/// <summary>Begins a motion after each showing.</summary>
public sealed class EnableComponent(double delay, Action component) : Behaviour
{
    protected override void OnShown()
    {
        if (delay == 0) component();
        else Call(component, delay);
    }
}

/// <summary>Spins its object while that is shown.</summary>
/// <param name="inRotate">Degrees in a sixtieth of a second, however long frames take.</param>
public sealed class rotaion_Z_axis(float inRotate) : Behaviour
{
    protected override void OnShown() => Run(Spin());

    IEnumerator<Wait> Spin()
    {
        for (double before = Object.Clock.Now; ; before = Object.Clock.Now)
        {
            yield return Wait.Frame;
            Object.Degrees = (Object.Degrees + inRotate * 60 * (float)(Object.Clock.Now - before)) % 360;
        }
    }
}

namespace Windlings.Engine;

/// <summary>
/// A change over time. It goes on while its object is hidden and ends silently with it.
/// It reads as a sentence: panel.ScaleTo(1, 0.3).With(Ease.OutBack).After(0.1).
/// </summary>
public sealed class Tween : Mover
{
    readonly SceneObject target;
    readonly Clock clock;
    readonly Func<Action<float>> begin;
    double start, seconds, stoppedAt;
    Action<float>? apply;
    Action? first, then;
    Action<float>? each;
    Func<float, float> ease = Engine.Ease.Linear;
    bool killed, backAndForth, paused;

    internal Tween(SceneObject target, double seconds, Func<Action<float>> begin)
    {
        (this.target, this.seconds, this.begin, clock) = (target, seconds, begin, target.Clock);
        start = clock.Now;
        target.World.Begin(this);
        target.Tweens.Add(this);
    }

    /// <summary>By which it can be found again: see <see cref="Motions.Kill"/>.</summary>
    public string Id { get; private set; } = "";

    public Tween After(double delay) { start += delay; return this; }
    public Tween With(Func<float, float> curve) { ease = curve; return this; }
    public Tween Named(string id) { Id = id; return this; }
    public Tween WhenStarted(Action work) { first = work; return this; }
    public Tween Each(Action<float> work) { each = work; return this; }
    public Tween Then(Action next) { then = next; return this; }

    /// <summary>There and back again, until it is killed.</summary>
    public Tween BackAndForth() { backAndForth = true; return this; }

    /// <summary>Ends it where it is; nothing that was to follow runs.</summary>
    public void Kill() => killed = true;

    public bool Paused
    {
        get => paused;
        set
        {
            if (paused == value) return;
            paused = value;
            if (value) stoppedAt = clock.Now;
            else start += clock.Now - stoppedAt;
        }
    }

    internal override double Rest => killed ? 0 : paused ? double.PositiveInfinity : clock.Until(start);

    internal override bool Move()
    {
        if (killed || !target.Exists) return End();
        if (paused || !clock.Reached(start)) return true;
        var world = target.World;
        try
        {
            if (apply == null)
            {
                first?.Invoke();
                apply = begin();
            }
            double passed = seconds <= 0 ? 1 : Math.Max(0, clock.Now - start) / seconds;
            bool over = passed >= 1 - 1e-6 && !backAndForth;
            float t = over ? 1 : (float)(backAndForth ? 1 - Math.Abs(1 - passed % 2) : passed);
            apply(ease(t));
            if (each != null) { world.Stirred = true; each(t); }
            if (!over) return true;
        }
        catch (Exception error)
        {
            world.Report(target, error);
            return End();
        }
        End();
        if (then != null && !killed) world.Guard(target, then);
        return false;
    }

    bool End()
    {
        target.Tweens.Remove(this);
        return false;
    }
}

/// <summary>How a motion gathers and loses speed.</summary>
public static class Ease
{
    public static float Linear(float t) => t;
    public static float InSine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);
    public static float OutSine(float t) => MathF.Sin(t * MathF.PI / 2);
    public static float InOutSine(float t) => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static float InQuad(float t) => t * t;
    public static float OutQuad(float t) => 1 - (1 - t) * (1 - t);
    public static float InCubic(float t) => t * t * t;
    public static float OutCubic(float t) => 1 - MathF.Pow(1 - t, 3);
    public static float InOutCubic(float t) => t < .5f ? 4 * t * t * t : 1 - MathF.Pow(2 - 2 * t, 3) / 2;
    public static float OutBack(float t) => Overshoot(t, 1.70158f);
    public static float InBack(float t) => 1 - OutBack(1 - t);

    /// <summary>Out-back with a swing of one's choice; 1.7 is the usual one.</summary>
    public static Func<float, float> OutBackBy(float swing) => t => Overshoot(t, swing);

    static float Overshoot(float t, float swing) => 1 + (swing + 1) * MathF.Pow(t - 1, 3) + swing * MathF.Pow(t - 1, 2);
}

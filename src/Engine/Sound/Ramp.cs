namespace Windlings.Engine;

/// <summary>A loudness on its way to another, sample by sample, so that no change is heard as a click.</summary>
struct Ramp(float value)
{
    float step;

    public float Value { get; private set; } = value;
    public float Target { get; private set; } = value;

    public readonly bool Rests => Value == Target;

    public void To(float target, double seconds)
    {
        Target = target;
        step = Math.Abs(target - Value) / (float)Math.Max(seconds * Mixer.Rate, 1);
    }

    public float Next(int samples = 1) => Value = Value < Target ? Math.Min(Value + step * samples, Target) : Math.Max(Value - step * samples, Target);
}

namespace Windlings.Levels;

/// <summary>Chance that is the same on every machine for the same seed.</summary>
public sealed class Dice(ulong seed) : Random
{
    ulong _state = seed;

    /// <summary>Another seed for every name and number.</summary>
    public static ulong Seed(string name, params ReadOnlySpan<int> numbers)
    {
        ulong seed = 0xCBF29CE484222325;
        foreach (char letter in name) seed = Mix(seed ^ letter);
        foreach (int number in numbers) seed = Mix(seed ^ (uint)number);
        return seed;
    }

    public override int Next(int maxValue) => (int)((Step() >> 33) % (ulong)maxValue);

    public override int Next(int minValue, int maxValue) => minValue + Next(maxValue - minValue);

    public override double NextDouble() => (Step() >> 11) * (1.0 / (1UL << 53));

    public bool Happens(double likelihood) => NextDouble() < likelihood;

    public T Pick<T>(IReadOnlyList<T> items) => items[Next(items.Count)];

    ulong Step() => Mix(_state += 0x9E3779B97F4A7C15);

    static ulong Mix(ulong z)
    {
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return z ^ z >> 31;
    }
}

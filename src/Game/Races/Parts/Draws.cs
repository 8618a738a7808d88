namespace Windlings.Game.Races;

static class Draws
{
    public static float Between(this Random chance, float low, float high) => low + (high - low) * chance.NextSingle();

    /// <summary>Remote values may leave a list empty; that counts as a 0.</summary>
    public static int OneOf(this Random chance, IReadOnlyList<int> numbers) => numbers.Count == 0 ? 0 : numbers[chance.Next(numbers.Count)];
}

namespace Windlings.Rules;

/// <summary>How well the computer flies. "NotDefined" lies above the others and keeps the values that were used last.</summary>
public enum AILevel { Easy, Medium, Hard, NotDefined }

/// <summary>How strong the computer is for a player: those who win a lot meet a better one, those who keep losing an easy one.</summary>
public static class Strength
{
    /// <summary>The strength that is too weak for a player with so many wins and losses; -1 if none is.</summary>
    /// <param name="after">With fewer decided races their share says nothing.</param>
    /// <param name="floors">Shares of wins with their floor, as "50_0,70_1". The last one that is reached holds.</param>
    public static int Floor(int won, int lost, int after, string floors)
    {
        long decided = (long)won + lost;
        if (decided < Math.Max(1, after)) return -1;
        int floor = -1;
        foreach (string[] item in floors.Split(',').Select(item => item.Split('_')))
            if (Number(item, 0) <= won * 100L / decided) floor = Number(item, 1);
        return floor;

        static int Number(string[] item, int place) => int.TryParse(item.ElementAtOrDefault(place), out int number) ? number : 0;
    }

    /// <param name="streak">Wins in a row; losses count below 0.</param>
    /// <param name="drawn">0, 1 or 2, by chance.</param>
    public static AILevel Choose(int streak, int floor, int drawn) =>
        streak >= 3 ? AILevel.NotDefined
        : streak == 2 || floor == 1 ? AILevel.Hard
        : streak <= -2 && floor < 0 ? AILevel.Easy
        : drawn == 0 && floor == 0 ? AILevel.Medium
        : (AILevel)drawn;

    public static AILevel Stronger(this AILevel level) => level < AILevel.Hard ? level + 1 : level;
    public static AILevel Weaker(this AILevel level) => level > AILevel.Easy ? level - 1 : level;
}

namespace Windlings.Game.Profile;

public sealed record RewardData(GameDataType RewardType, int Value);

/// <summary>What the awards are for. The numbers are their ids, here and in every player's files.</summary>
public enum Award { Levels = 1, ClassicLevels, BurrLevels, FrostLevels, TrapLevels, BarGifts, Cards, Races, RaceGifts, Looks }

/// <summary>An award: up to three targets, one after the other. Each earns a star when its reward is collected.</summary>
public sealed class Achievements
{
    public required string id { get; init; }

    /// <summary>The text that names it.</summary>
    public required string title { get; init; }

    public required IReadOnlyList<Ach_Target> target { get; init; }
    public int targetCount => target.Count;

    /// <summary>Rewards collected so far, and so the place of the target that is under way.</summary>
    public int star { get; private set; }
    public bool completed => star == targetCount;

    /// <summary>Those collected, as a player's record names them.</summary>
    public IEnumerable<string> Stars => AllStars.Take(star);

    public IEnumerable<string> AllStars => target.Select((_, place) => $"{id}_{place + 1}_{(place + 1 == targetCount ? 1 : 0)}");

    /// <summary>The target under way; of a finished award the last one.</summary>
    public Ach_Target Current => target[Math.Min(star, targetCount - 1)];

    /// <summary>Hidden awards take no progress.</summary>
    public bool isShow { get; init; } = true;

    /// <summary>A reward waits to be collected.</summary>
    public bool IsReady => isShow && !completed && Current.targetCompleted;

    /// <summary>Today's part of a target that takes one step a day is done.</summary>
    public bool toDayDone { get; set; }

    /// <summary>Counts what happened; true if that reaches the target.</summary>
    public bool Advance(float value)
    {
        if (Current.targetCompleted) return false;
        if (Current.subTotalScore > 0)
        {
            if (toDayDone) return false;
            Current.subCurrentScore += value;
            if (Current.subCurrentScore < Current.subTotalScore) return false;
            (toDayDone, Current.subCurrentScore) = (true, 0);
        }
        Current.currentScore = Math.Min(Current.currentScore + value, Current.totalScore);
        toDayDone |= Current.targetCompleted;
        return Current.targetCompleted;
    }

    /// <summary>Puts a number in the place of what was counted; true if that reaches the target. Days in a row begin again.</summary>
    public bool Recount(float value)
    {
        if (Current.targetCompleted) return false;
        if (Current.subTotalScore == 0) Current.currentScore = Math.Min(value, Current.totalScore);
        else if (!toDayDone) (Current.subCurrentScore, Current.currentScore) = (value, 0);
        return Current.targetCompleted;
    }

    /// <summary>A new day: who left yesterday's part undone begins the target again.</summary>
    public void BeginDay()
    {
        if (Current.subTotalScore == 0 || Current.targetCompleted) return;
        if (!toDayDone) Current.currentScore = Current.subCurrentScore = 0;
        toDayDone = false;
    }

    /// <summary>Sets how many rewards have been collected.</summary>
    public void SetStars(int stars)
    {
        star = Math.Clamp(stars, 0, targetCount);
        toDayDone = false;
        foreach (var reached in target.Take(star)) reached.currentScore = reached.totalScore;
    }
}

public sealed class Ach_Target
{
    /// <summary>There is exactly one, and it is paid in coins whatever its kind.</summary>
    public required IReadOnlyList<RewardData> completionRewards { get; init; }
    public int Coins => completionRewards[0].Value;

    /// <summary>The text that says what to do; its number is the total.</summary>
    public required string desc { get; init; }
    public required float totalScore { get; init; }
    public float currentScore { get; set; }
    public bool targetCompleted => currentScore >= totalScore;

    /// <summary>Events that make one step on a day, and those of today; 0 if every event is a step.</summary>
    public float subTotalScore { get; init; }
    public float subCurrentScore { get; set; }
}

namespace Windlings.Rules;

// The words in which all parts of the game speak about playing a level. Players' records and matches hold the numbers.

public enum GameModes
{
    ClassicMode, EnemyMode, DailyChallangeMode, WeeklyChallengeMode, MultiplayerMode, SlipperyMode, TrapMode,
    MultiplayerMode2, MultiplayerModeAI, HardMode, NotDefined,
}

public static class Modes
{
    /// <summary>The five modes that one plays alone, level after level.</summary>
    public static bool IsJourney(this GameModes mode) =>
        mode is GameModes.ClassicMode or GameModes.EnemyMode or GameModes.SlipperyMode or GameModes.TrapMode or GameModes.HardMode;
}

public enum GameType { NormalMode, OwnPuzzleMode }

public enum LevelType { Regular, Hard, Bonus, NoLevel }

public enum LevelStatus { NotDefined, Failed, Completed }

/// <summary>What ended an attempt.</summary>
public enum LevelFailedType { Enemy, Trap, Timer, None }

/// <summary>Whose start of a board is meant.</summary>
public enum StartPoint { Player, Opponent }

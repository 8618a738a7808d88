using System.Globalization;

namespace Windlings.Rules;

/// <summary>The file to read a level from: packaged with the game, or in the player's own folder, where level packs land.</summary>
public readonly record struct LevelSource(LevelType Type, string Path, bool IsPackaged);

/// <summary>
/// Which file holds a level: each mode has its folder, and each number is plain, hard ("-h") or a bonus ("-b") there.
/// The caller says which files exist; without one the answer is "DefaultLevel.xml", which always does.
/// </summary>
/// <param name="isPackaged">Whether the game brings a file along.</param>
/// <param name="isOwn">Whether the player's own folder has it.</param>
public sealed class LevelChoice(Func<string, bool> isPackaged, Func<string, bool> isOwn)
{
    /// <summary>How many first levels the other classic set replaces.</summary>
    const int ClassicLevelSequence2 = 50;

    public GameModes Mode { get; init; }

    /// <summary>In a match, the mode whose levels are played.</summary>
    public GameModes MatchMode { get; init; } = GameModes.MultiplayerMode;

    /// <summary>The first classic levels come from the other set.</summary>
    public bool OtherFirstLevels { get; init; }

    /// <summary>For authors: always the classic folder.</summary>
    public bool IsCreator { get; init; }

    /// <summary>For authors: only levels of their own, which lie in no folder.</summary>
    public bool LoadPersistant { get; init; }

    public string Folder(int number) =>
        IsCreator ? LoadPersistant ? "" : "Levels/"
        : Mode == GameModes.MultiplayerMode ? MatchMode switch
        {
            GameModes.MultiplayerMode => "Levels-Multiplayer/",
            GameModes.MultiplayerMode2 => "Levels-Multiplayer2/",
            GameModes.MultiplayerModeAI => "Levels-MultiplayerAI/",
            _ => Folder(MatchMode),
        }
        : Mode == GameModes.ClassicMode && OtherFirstLevels && number <= ClassicLevelSequence2 ? "Levels-1/"
        : Folder(Mode);

    public static string Folder(GameModes mode) => mode switch
    {
        GameModes.EnemyMode => "Levels-Enemy/",
        GameModes.HardMode => "Levels-Hard/",
        GameModes.SlipperyMode => "Levels-Slippery/",
        GameModes.TrapMode => "Levels-Trap/",
        _ => "Levels/",
    };

    /// <summary>What kind of level has this number: a plain one before a hard one before a bonus.</summary>
    public LevelType TypeOf(int number)
    {
        for (var type = LevelType.Regular; type < LevelType.NoLevel; type++)
            if (Exists(Folder(number) + Name(number, type))) return type;
        return LevelType.NoLevel;
    }

    /// <summary>Whether a bonus level is played between the level before and this one.</summary>
    public bool HasBonusBefore(int number) => Exists(Folder(number - 1) + Name(number - 1, LevelType.Bonus));

    /// <summary>The file of a level. Bonus levels have to be asked for; the number tells plain and hard ones apart.</summary>
    public LevelSource Find(int number, LevelType asked = LevelType.Regular)
    {
        var type = asked == LevelType.Bonus ? asked : TypeOf(number);
        if (type == LevelType.NoLevel) return Default(type);
        string path = LoadPersistant ? Name(number, type) : Folder(number) + Name(number, type);
        return !LoadPersistant && isPackaged(path) ? new(type, path, true)
            : isOwn(path) ? new(type, path, false)
            : Default(type);
    }

    static LevelSource Default(LevelType type) => new(type, "DefaultLevel.xml", true);

    bool Exists(string path) => !LoadPersistant && isPackaged(path) || isOwn(path);

    /// <summary>The file's name in its folder.</summary>
    public static string Name(int number, LevelType type) => string.Create(CultureInfo.InvariantCulture,
        $"Level-{number}{type switch { LevelType.Hard => "-h", LevelType.Bonus => "-b", _ => "" }}.xml");
}

using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Profile;

/// <summary>What is played next, and how far the player has come in each mode.</summary>
public sealed partial class UserProfile
{
    public int CurrentLevel { get; private set; } = 1;
    public LevelType CurrentLevelType { get; private set; }
    public GameModes gameMode { get; set; }
    public GameType gameType { get; set; }

    /// <summary>The levels of a race come from the set of this mode.</summary>
    public GameModes curruntMultiplayerMode { get; set; } = GameModes.MultiplayerMode;

    /// <summary>Levels are those that the makers have saved.</summary>
    public bool LoadPersistant { get; set; }

    public void SetCurrentLevel(int levelNo, LevelType leveltype) => (CurrentLevel, CurrentLevelType) = (levelNo, leveltype);

    // ---------- level files ----------

    /// <summary>Finds the files of the current mode.</summary>
    public LevelChoice LevelFiles => FilesOf(gameMode);

    public LevelChoice FilesOf(GameModes mode) => new(Package.Has, World.The<DataFolder>().Has)
    {
        Mode = mode,
        MatchMode = curruntMultiplayerMode,
        OtherFirstLevels = RemoteConfig.Instance.remoteConfigData.abtest_classic_level_load == 1,
        IsCreator = Constants.Instance.isCreator,
        LoadPersistant = LoadPersistant,
    };

    public string GetModeFolderName(int levelNo) => LevelFiles.Folder(levelNo);

    /// <summary>Which kind of level has this number in the current mode.</summary>
    public LevelType GetLevelType(int levelNo) => LevelFiles.TypeOf(levelNo);

    public bool HaveBonusLevelBeforeThis(int levelno) => LevelFiles.HasBonusBefore(levelno);

    // ---------- how many levels there are ----------

    public int TotalLevelsInMode { get => GetTotalLevelsInMode(gameMode); set => SetTotalLevelsInMode(value, gameMode); }

    /// <summary>The levels of a mode, packaged and loaded; "NotDefined" asks for the current mode.</summary>
    public int GetTotalLevelsInMode(GameModes mode)
    {
        var (key, packaged) = TotalOf(mode);
        int total = Believed(Preferences.GetInt(key), packaged);
        Preferences.SetInt(key, total);
        return total;
    }

    public void SetTotalLevelsInMode(int value, GameModes mode)
    {
        var (key, packaged) = TotalOf(mode);
        Preferences.SetInt(key, Believed(value, packaged));
    }

    /// <summary>The levels of a mode that come with the game.</summary>
    public int GetDefaultLevelsInMode(GameModes mode) => TotalOf(mode).Packaged;

    /// <summary>No mode has a hundred packs, and the map couldn't lay out what a damaged number may claim.</summary>
    static int Believed(int total, int packaged) => total > 10_000 ? packaged : Math.Max(total, packaged);

    (string Key, int Packaged) TotalOf(GameModes mode)
    {
        switch (mode == GameModes.NotDefined ? gameMode : mode)
        {
            case GameModes.ClassicMode: break;
            case GameModes.EnemyMode: return ("_TotalLevelsInEnemy", Constants.DefaultLevelEnemy);
            case GameModes.SlipperyMode: return ("_TotalLevelsInSlippery", Constants.DefaultLevelSlippery);
            case GameModes.TrapMode: return ("_TotalLevelsInTrap", Constants.DefaultLevelTrap);
            case GameModes.HardMode: return ("_TotalLevelsInHard", Constants.DefaultLevelHard);
            case GameModes.MultiplayerMode: return ("_TotalLevelsInMultiplayer", Constants.DefaultLevelMultiplayer);
            case GameModes.MultiplayerMode2: return ("_TotalLevelsInMultiplayer2", Constants.DefaultLevelMultiplayer2);
            case var other: World.Log($"BUG : Trying to get total levels in : {other}"); break;
        }
        return ("_TotalLevelsInClassic", Constants.DefaultLevelClassic);
    }

    // ---------- how far the player has come ----------

    /// <summary>The highest open level of the current mode. Setting it doesn't save it.</summary>
    public int LastUnlockLevel { get => GetLastUnlockLevel(gameMode); set => SetLastUnlockLevel(value, gameMode); }

    public int GetLastUnlockLevel(GameModes mode) => LastOf(mode);
    public void SetLastUnlockLevel(int value, GameModes mode) => LastOf(mode) = UserProfileData.Reasonable(value);

    public int GetLastUnlockLevelBonus() => _UserProfileData._LastUnlockLevelClassicBonus;
    public void SetLastUnlockLevelBonus(int value) => _UserProfileData._LastUnlockLevelClassicBonus = UserProfileData.Reasonable(value);

    ref int LastOf(GameModes mode)
    {
        switch (mode == GameModes.NotDefined ? gameMode : mode)
        {
            case GameModes.ClassicMode: break;
            case GameModes.EnemyMode: return ref _UserProfileData._LastUnlockLevelEnemy;
            case GameModes.SlipperyMode: return ref _UserProfileData._LastUnlockLevelSlippery;
            case GameModes.TrapMode: return ref _UserProfileData._LastUnlockLevelTrap;
            case GameModes.HardMode: return ref _UserProfileData._LastUnlockLevelHard;
            case var other: World.Log($"BUG : Trying to get lastunlocked in : {other}"); break;
        }
        return ref _UserProfileData._LastUnlockLevel;
    }

    /// <summary>Over all modes; each of them begins with its first level open.</summary>
    public int TotalCompletedLevels =>
        _UserProfileData._LastUnlockLevel + _UserProfileData._LastUnlockLevelEnemy + _UserProfileData._LastUnlockLevelSlippery +
        _UserProfileData._LastUnlockLevelTrap + _UserProfileData._LastUnlockLevelHard - 5;

    /// <summary>The other modes are open to those who have passed this classic level.</summary>
    public int GetModeUnlockLevel() => Constants.Instance.AIEditor ? 0 : RemoteConfig.Instance.remoteConfigData.OtherModesUnlockLevel;

    public bool isMultiplayerUnlocked() => GetLastUnlockLevel(GameModes.ClassicMode) > GetModeUnlockLevel();
}

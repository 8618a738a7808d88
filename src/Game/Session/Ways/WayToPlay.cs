using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Session;

/// <summary>A way to play, as all menus show it.</summary>
/// <param name="Key">Its name in stored keys and in reports.</param>
/// <param name="Theme">The landscape that stands for it.</param>
/// <param name="Scene">Who plays in it, on cards.</param>
/// <param name="Info">How it works, in words; the lesson shows it on a small board.</param>
/// <param name="LockTitle">What is said while it is closed, and with the other id what opens it.</param>
public sealed record WayToPlay(
    GameModes Mode, string Key, Words Name, Theme Theme, Actors Scene, string Info = "", Action<SKCanvas, SKRect>? Lesson = null,
    string LockTitle = "", string LockDisc = "")
{
    public static readonly WayToPlay
        Classic = new(GameModes.ClassicMode, "Classic", "txtClassicCaps", Themes.Dawn, Scenes.Classic, "txtInfoClassic", Lessons.Classic),
        Burrs = new(GameModes.EnemyMode, "Enemy", "txtEnemyCaps", Themes.Blossom, Scenes.Burrs, "txtInfoEnemy", Lessons.Burrs,
            "txtLockTitleEnemy", "txtLockDiscEnemy"),
        Frost = new(GameModes.SlipperyMode, "Slippery", "txtSlipperyCaps", Themes.Frost, Scenes.Frost, "txtInfoSlippery", Lessons.Frost,
            "txtLockTitleSlippery", "txtLockDiscSlippery"),
        Traps = new(GameModes.TrapMode, "Trap", "txtTrapCaps", Themes.Canyon, Scenes.Traps, "txtInfoTrap", Lessons.Traps,
            "txtLockTitleTrap", "txtLockDiscTrap"),
        Expert = new(GameModes.HardMode, "Hard", "txtHardBracket", Themes.Lanterns, Scenes.Expert, LockTitle: "txtLockTitleHard", LockDisc: "txtLockDiscHard"),
        Race = new(GameModes.MultiplayerMode, "Multiplayer", "txt_multiplayer", Themes.Tide, Scenes.Race, "txtInfoMultiplayer",
            Lessons.Race, "txtLockTitleMultiplayer", "txtLockDiscMultiplayer");

    static readonly WayToPlay[] All = [Classic, Burrs, Frost, Traps, Expert, Race];

    /// <summary>The way that a mode belongs to. Some modes, such as the daily mazes, have none.</summary>
    public static WayToPlay? Of(GameModes mode) => All.FirstOrDefault(way => way.Mode == mode);
}

using System.Globalization;
using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>Numbers that many parts of the game share, and the switches by which they tell each other what is going on.</summary>
public sealed class Constants : Singleton<Constants>
{
    /// <summary>Seconds from a tap on a button to what it does.</summary>
    public const float MethodInvokeDelay = .2f;

    /// <summary>The weekly challenge opens with this level.</summary>
    public const int levelNoForWeeklyChallengeUnlock = 2;

    /// <summary>Categories of levels that come with the game.</summary>
    public const int TotalInGameCategory = 2;

    /// <summary>Reminders, and the daily and weekly mazes, go by the device's own clock.</summary>
    public const bool IsDailyRewardLocalTime = true, IsLocalTime = true;

    // Levels that come with the game.
    public const int DefaultLevelClassic = 200, DefaultLevelEnemy = 100, DefaultLevelHard = 100, DefaultLevelSlippery = 100,
        DefaultLevelTrap = 100, DefaultLevelMultiplayer = 195, DefaultLevelMultiplayer2 = 105, DefaultLevelMultiplayerAI = 3;

    /// <summary>The game of those who make levels: it has the editor and plays what that has saved.</summary>
    public bool isCreator { get; init; }

    /// <summary>The makers try out the computer's rival: everything is open, and coins are plenty.</summary>
    public bool AIEditor { get; set; }

    /// <summary>The rival in this match is the computer.</summary>
    public bool isAIPlayer { get; set; }

    /// <summary>The way into a level leads over the map.</summary>
    public bool IsEpisodeAvailable => !isCreator;

    /// <summary>Help may open during a level.</summary>
    public bool IsHelpEnabled => !isCreator;

    /// <summary>Players may sign in.</summary>
    public bool IsFacebookAvailable { get; set; }

    /// <summary>Reads a number with a decimal point, whatever the language.</summary>
    public static float FloatParseHandle(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}

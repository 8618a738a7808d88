namespace Windlings.Game.Profile;

/// <summary>What the game explains only until the player knows it. The names are the stored keys.</summary>
public enum Tip
{
    MainMenuTips, OnCustomizeHelpTip, OnClassicEpisodeHelpTip,
    SquareMazeHelpDone, HexaMazeHelpDone, HintPowerHelpDone, ComboPowerHelpDone, BonusModeHelpDone,
    TeleporterHelpDone, SlipperyHelpDone, TrapHelpDone, EnemyHelpDone,
}

/// <summary>Which tips and lessons the player has had. Whoever finds a thing without its tip has had that, too.</summary>
public sealed partial class UserProfile
{
    public int TimesGiven(Tip tip) => Preferences.GetInt($"{tip}");
    public void SetGiven(Tip tip, int times = 1) => Preferences.SetInt($"{tip}", times);
}

using SkiaSharp;
using Windlings.Game.Frame;

namespace Windlings.Game.Profile;

/// <summary>What screens leave for each other while the game runs. Nothing of it is stored.</summary>
public sealed partial class UserProfile
{
    /// <summary>How full the gift bar must be for its three gifts, and for the one gift of its other form.</summary>
    public const float GiftBarLevel_1 = .34f, GiftBarLevel_2 = .67f, GiftBarLevel_3 = 1, GiftBarLevel_1_AB = 1;

    /// <summary>The player has been away from the main menu and comes back.</summary>
    public bool returnToMainMenu { get; set; }

    /// <summary>The main menu has yet to look after the daily maze.</summary>
    public bool singleCallForDailyPuzzle { get; set; } = true;

    /// <summary>Hint powers taken for a video.</summary>
    public int countOfVideoPowerUsed { get; set; }

    /// <summary>The day of the weekly challenge that is looked at, and how it may be played; -1 if that is still open.</summary>
    public int weeklyPuzzleSelectedDay { get; set; } = 1;
    public int weeklyPuzzleSelectionOption { get; set; } = -1;

    /// <summary>The player's own photo under a maze.</summary>
    public SKImage? ownPuzzleTexture { get; set; }

    /// <summary>Covers everything while a level is being built.</summary>
    public void ShowCommonLoadingScreen() => Cover.Close();
    public void HideCommonLoadingScreen() => Cover.Open();

    /// <summary>Changes screens or levels behind the cover. What comes up takes it away.</summary>
    public void BehindLoadingScreen(Action change) => Cover.Behind(change);

    LoadingCover Cover => field ??= World.Lasting.Add("CommonLoadingScreen").With(new LoadingCover());
}

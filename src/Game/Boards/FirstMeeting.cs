using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Boards;

/// <summary>What the start of a level teaches or offers: the first thing that is due, and never a second one.</summary>
sealed class FirstMeeting(Gameplay play)
{
    /// <summary>How often swiping is shown on a kind of board.</summary>
    const int SwipeLessons = 3;

    readonly Preferences known = play.World.The<Preferences>();
    readonly UserProfile player = UserProfile.Instance;
    readonly Board board = play.Board.Board;

    public void Begin()
    {
        if (play.Hud.Combo.ResetWatchVideoPowers()) return;

        bool classic = player.gameMode == GameModes.ClassicMode;
        bool alone = classic || player.gameMode is GameModes.EnemyMode or GameModes.SlipperyMode or GameModes.TrapMode or GameModes.HardMode;
        bool veryFirst = classic && player.CurrentLevel == 1;
        if (!veryFirst && IsNew("SquareMazeHelpDone", SwipeLessons)) known.SetInt("SquareMazeHelpDone", SwipeLessons);

        if (veryFirst && IsNew("SquareMazeHelpDone", SwipeLessons)) Help(9);
        else if (alone && (!classic || player.CurrentLevel > 4) && IsNew("HintPowerHelpDone")) Help(1);
        else if (play.isBonusLevel && IsNew("BonusModeHelpDone")) Help(11);
        else if (alone && IsThemeDue) OfferTheme();
        else if (board.LevelBoardDesign == BoardDesign.Hexa && IsNew("HexaMazeHelpDone", SwipeLessons)) Help(10);
        else if (board.teleporterList.Any() && IsNew("TeleporterHelpDone")) Help(4);
        else if (board.isIceUsedInLevel && IsNew("SlipperyHelpDone")) ExplainIce();
        else if (board.trapList.Count > 0 && IsNew("TrapHelpDone")) Help(7);
        else if (board.EnemyCell.Count > 0 && IsNew("EnemyHelpDone")) Help(8);
    }

    bool IsNew(string lesson, int times = 1) => known.GetInt(lesson) < times;

    void Help(int number) => play.Help.FunctionForHelp(number, 0);

    void ExplainIce()
    {
        known.SetInt("SlipperyHelpDone", 1);
        StackManager.Instance.Open<InfoPopup>("InfoPopup")?.SetPopupData(GameModes.SlipperyMode);
    }

    // ---------- another look, offered once at some levels ----------

    bool IsThemeDue => RemoteConfig.Instance.remoteConfigData.abtest_ingame_theme_display_levelno_list.Contains(player.CurrentLevel)
        && !known.GetString("ingame_theme_done").Split(',').Contains($"{player.CurrentLevel}");

    void OfferTheme()
    {
        known.SetString("ingame_theme_done", known.GetString("ingame_theme_done") + $"{player.CurrentLevel},");
        string? window = RemoteConfig.Instance.remoteConfigData.abtest_ingame_theme_view switch
        {
            1 => "onboard1",
            2 => "CustomizeShopInGame_Vemlor",
            3 => "CustomizeShopInGame",
            _ => null,
        };
        if (window != null) StackManager.Instance.SpawnUIScreen(window);
    }
}

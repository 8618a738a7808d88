using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Session;

/// <summary>The lesson about the strong gust. It points at the offer, wherever the window's shape puts it.</summary>
sealed class HelpComboPower(Gameplay play, Lesson lesson) : HelpObj(play, lesson)
{
    protected override HelpInfoPanel MakePanel() =>
        new HelpComboPowerPopup(RemoteConfig.Instance.remoteConfigData) { Skip = Play.Help.DestroyHelp };
}

/// <summary>Says what a strong gust brings today.</summary>
sealed class HelpComboPowerPopup(RemoteConfigData remote)
    : HelpInfoPanel(new Words("txtComboHelp", remote.power_combo_Hint_count, remote.power_combo_coin_value));

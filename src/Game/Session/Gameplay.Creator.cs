using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Session;

/// <summary>For those who make levels: back and on through the game's order, in which a bonus level follows its number.</summary>
public sealed partial class Gameplay
{
    static UserProfile Profile => UserProfile.Instance;

    /// <summary>Until the next level, the name above the board is its number, even on a bonus level.</summary>
    public void UpdateLevelTextForEditor() => Hud.ShowNumber();

    public void PreviousLeveEditor()
    {
        int level = Profile.CurrentLevel;
        if (level < 1) return;
        if (Profile.CurrentLevelType == LevelType.Bonus) StepTo(level, bonus: false);
        else StepTo(level - 1, Profile.HaveBonusLevelBeforeThis(level));
    }

    public void LevelCompleteEditor()
    {
        int level = Profile.CurrentLevel;
        if (!isBonusLevel && Profile.HaveBonusLevelBeforeThis(level + 1)) StepTo(level, bonus: true);
        else StepTo(level + 1, bonus: false);
    }

    void StepTo(int level, bool bonus)
    {
        if (!ComeToFront()) return;
        Profile.SetCurrentLevel(level, bonus ? LevelType.Bonus : LevelType.Regular);
        LoadLevel();
        UpdateLevelTextForEditor();
    }
}

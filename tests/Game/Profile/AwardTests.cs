using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;

namespace Windlings.Tests.Game;

public class AwardTests
{
    [Fact]
    public void An_award_is_earned_star_by_star_and_each_is_told_once()
    {
        using var game = new TestGame();
        var keeper = game.Ask(() => UserDataManager.Instance);
        var award = keeper.achDetails[3];
        foreach (var target in award.target)
        {
            Advance((int)target.totalScore - 1);
            Assert.Equal((false, false), (award.IsReady, IsTold()));
            Advance(1);
            Assert.Equal((true, true), (award.IsReady, IsTold()));
            game.Pass(4);
            Advance(5);
            Assert.False(IsTold());
            game.Do(() => keeper.UpdateAchievementsData(4));
            game.Do(() => keeper.UpdateAchievementsData(4));        // a second tap takes nothing
        }
        Assert.True(award.completed);
        Assert.Equal("4_1_0;4_2_0;4_3_1", game.Ask(() => UserProfile.Instance._UserProfileData._CompletedAchievementIds));

        void Advance(int times) { for (; times > 0; times--) game.Do(() => keeper.UpdateAchievementsProgress(Award.FrostLevels)); }
        bool IsTold() => game.Ask(() => StackManager.Instance.UICanvas.Find(nameof(AchievementNotification)) != null);
    }

    [Fact]
    public void A_count_can_be_set_or_missed_until_its_target_is_reached()
    {
        using var game = new TestGame();
        float After(float value, bool set = false) => game.Ask(() =>
        {
            UserDataManager.Instance.UpdateAchievementsProgress(Award.Levels, value, set);
            return UserDataManager.Instance.achDetails[0].Current.currentScore;
        });
        float total = game.Ask(() => UserDataManager.Instance.achDetails[0].Current.totalScore);
        Assert.Equal([3, 2, 0, total, total], [After(3), After(2, set: true), After(-1), After(9999, set: true), After(-1)]);
    }

    [Fact]
    public void Awards_that_are_open_follow_another_record()
    {
        using var game = new TestGame();
        game.Do(() => UserDataManager.Instance.UpdateAchievementsProgress(Award.Levels, 999));
        var window = game.Open<AchievementScreen>("AchievementScreen");
        game.Pass(1);
        Assert.True(window.Find("collect")!.Visible);
        game.Do(() => DataBaseManager.Instance.ResetSyncData(null));
        Assert.False(game.Press("AchievementScreen/collect"));
        game.Do(() => UserDataManager.Instance.UpdateAchievementsProgress(Award.Levels, 999));
        game.Do(() => UserProfile.Instance.OnRecordReplaced.Raise(true));
        Assert.True(game.Press("AchievementScreen/collect"));
        game.Pass(1);
        Assert.Equal("AchievementCollectVideo", game.Front);
    }

    [Fact]
    public void Stars_from_elsewhere_are_taken_as_far_as_they_make_sense()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            UserProfile.Instance._UserProfileData.setCompletedAchievementID("2_1_0;2_2_0;9_7_1;77_1_0;5;x_y;;3_-4_0", true);
            var stars = UserDataManager.Instance.achDetails.Select(award => award.star);
            Assert.Equal([0, 2, 0, 0, 0, 0, 0, 0, 3, 0], stars);
        });
    }

    [Fact]
    public void A_target_of_days_in_a_row_takes_one_step_a_day_and_begins_again_after_a_missed_one()
    {
        var target = new Ach_Target { desc = "", completionRewards = [new(GameDataType.Coin, 25)], totalScore = 2, subTotalScore = 3 };
        var award = new Achievements { id = "1", title = "", target = [target] };
        void Play(int times) { for (int i = 0; i < times; i++) award.Advance(1); }

        Play(2);
        Assert.Equal((0, 2), (target.currentScore, target.subCurrentScore));
        Play(5);
        Assert.Equal((1, 0), (target.currentScore, target.subCurrentScore));
        award.BeginDay();
        Play(2);
        award.BeginDay();
        Assert.Equal((0, 0), (target.currentScore, target.subCurrentScore));
        Play(3);
        award.BeginDay();
        Play(3);
        award.BeginDay();
        award.BeginDay();
        Assert.True(target.targetCompleted);        // reached is reached, even if nobody comes for the reward
    }
}

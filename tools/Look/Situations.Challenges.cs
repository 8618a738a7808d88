using Windlings.Game.Challenges;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Challenges = new(new()
    {
        ["WeeklyScreen"] = game => InWeek(game, "1110000", NextPiece.Open),
        ["WeeklyScreen-early"] = game => InWeek(game, "1110000", NextPiece.CanBeHadEarly),
        ["WeeklyScreen-waiting"] = game => InWeek(game, "1111110", NextPiece.MustWait, number: 2),
        ["WeeklyScreen-missed"] = game =>
        {
            game.Online = false;
            InWeek(game, "1011000", NextPiece.MustWait, number: 3);
        },
        ["WeeklyScreen-whole"] = game => InWeek(game, "1111111", NextPiece.MustWait, number: 2),
        ["MainMenu-waiting"] = game =>
        {
            game.Do(() => UserProfile.Instance.SetGiven(Tip.OnCustomizeHelpTip));
            InWeek(game, "1100000", NextPiece.MustWait, window: "MainMenu");
        },
        ["WeeklyLevelCompleteScreen"] = game => FindPiece(game, "1110000"),
        ["WeeklyLevelCompleteScreen-whole"] = game =>
        {
            FindPiece(game, "1111110");
            game.Press("WeeklyLevelCompleteScreen/thanks");
        },
        ["BoostScreen"] = game => Boost(game, variant: 2),
        ["BoostScreen-peek"] = game =>
        {
            Boost(game, variant: 3);
            game.Press("BoostScreen/coins");
        },

        ["DailyChallenge-video"] = game => InDay(game, new(Won: 1)),
        ["DailyChallenge-coins"] = game =>
        {
            game.Online = false;
            InDay(game, new(Won: 1));
        },
        ["DailyChallengeDisable"] = game => InDay(game, new(Won: 2)),

        ["OwnPuzzleCropPopup"] = game => WithPhoto(game),
        ["OwnPuzzleCropPopup-turned"] = game => WithPhoto(game, "OwnPuzzleCropPopup/turn"),
        ["OwnPuzzleFinalPopup"] = game => WithPhoto(game, "OwnPuzzleCropPopup/done"),
        ["Gameplay-photo"] = game =>
        {
            WithPhoto(game, "OwnPuzzleCropPopup/done", "OwnPuzzleFinalPopup/play");
            game.Pass(4);
            Fly(game, 3);
        },

        ["PictureTool"] = game =>
        {
            game.HavePhoto(748, 900);
            var maker = new Designer(game).Type("images folder", Path.GetDirectoryName(game.PhotoFile())!).Type("image", "holiday.jpg");
            maker.Type("grid size", "7").Click("Generate", "Hide or show", "As obstacle").Type("groups", "7").Click("make groups");
            game.Await(() => StackManager.Instance.PeekScreen()!.FindNamed("Group_2") != null);
            maker.Click("Group_2", "Group by hand", "group 3").Type("images folder", "pictures");
        },
        ["PictureTool-error"] = game =>
        {
            var maker = new Designer(game).Click("Colours, no picture");
            maker.Type("grid size", "10").Click("Generate").Type("groups", "7").Click("make groups");
            game.Log.Clear();
        },
    }, name => new() { Pictures = name.StartsWith("PictureTool", StringComparison.Ordinal) });

    /// <param name="found">A digit for each day.</param>
    static void InWeek(HeadlessGame game, string found, NextPiece next, int number = 1, string window = "WeeklyScreen") => game.Do(() =>
    {
        var began = game.World.UtcNow.AddHours(-5.6);
        UserProfile.Instance.LastUnlockLevel = 12;
        WeeklySchedule.Instance.Week = new()
        {
            Number = number,
            Start = began,
            WaitSince = began,
            Next = next,
            LastDay = found.LastIndexOf('1') + 1,
            Flags = string.Join('_', found.ToCharArray()),
        };
        StackManager.Instance.ChangeTo(window);
    });

    static void FindPiece(HeadlessGame game, string before)
    {
        game.KnowLessons();
        InWeek(game, before, NextPiece.Open);
        game.Pass(1);
        game.Press("WeeklyScreen/play");
        game.Pass(5);
        game.Do(() => Gameplay.Instance!.OnLevelStatusChange(LevelStatus.Completed, LevelFailedType.None));
        game.Pass(8);
    }

    static void Boost(HeadlessGame game, int variant)
    {
        InWeek(game, "1110000", NextPiece.Open);
        game.Do(() => UserProfile.Instance.UpdateTotalCoin(100, CoinType.freeCoins, false));
        game.Do(() => RemoteConfig.Instance.remoteConfigData.BoostScreen_ABValue = variant);
        game.Open<BoostScreen>("BoostScreen");
        game.Pass(1);
    }

    static void InDay(HeadlessGame game, DailyMazes day) => game.Do(() =>
    {
        DailySchedule.Instance.Today = day with { Start = game.World.UtcNow.AddHours(-5.6) };
        DailySchedule.Instance.Open();
    });

    static void WithPhoto(HeadlessGame game, params string[] presses)
    {
        game.KnowLessons();
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 57);
        game.HavePhoto(1500, 1500);
        foreach (var control in presses.Prepend("MainMenu/photo"))
        {
            game.Press(control);
            game.Pass(1);
        }
    }
}

using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Challenges;

/// <summary>The day's last hour has begun, and a maze is left.</summary>
public sealed class DailyChallengeEnable() : Notice("txtOneHour", Moods.Treat, Themes.Canyon, Scenes.LateDay)
{
    protected override Action Cross => Close;

    protected override IPart[] Answers()
    {
        var next = Primary("next", "txtToMazes", "sun", onNextButton);
        next.Closes = true;
        return [next];
    }

    void onNextButton()
    {
        Close();
        DailySchedule.Instance.Open();
    }
}

/// <summary>Both mazes are done: how long it is to the next ones.</summary>
public sealed class DailyChallengeDisable : DailyPopup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Lanterns, Scenes.Night)],
        Second =
        [
            .. Say("txtDailyOver"),
            Well("countdown", 88, (c, r) => Text.Draw(c, Schedule.TimeLeft, r.MidX, r.MidY, 46, Ui.Ink, weight: Weight.Black)),
            Primary("ok", "txtAllRight", null, Close),
        ],
    };
}

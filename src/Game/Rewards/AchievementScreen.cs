using System.Globalization;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>All awards, and how far the player has come with each. Rewards that wait to be collected stand on top.</summary>
public sealed class AchievementScreen : Popup
{
    Grid upright = null!, lying = null!;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        var list = Add("list", new Scroller { Tall = true, Above = 18, Ground = Ui.Paper });
        AwardRow[] rows = [.. UserDataManager.Instance.achDetails.Index().Where(a => a.Item.isShow).OrderBy(a => !a.Item.IsReady)
            .Select((a, place) => Row(a.Item, a.Index + 1, place == 0, list.Strip))];
        (upright, lying) = (new(1, 14, rows), new(2, 16, rows));
        list.Holds = new Either(() => Lying ? lying : upright);
        return new() { Mood = Moods.Treat, LyingWidth = 1180, UprightWidth = 664, First = [Heading("txtAwards"), list] };
    }

    protected override SKRect Where(float width, float height) => SKRect.Create(Room.MidX - width / 2, Lying ? 36 : 72, width, Room.Height - (Lying ? 72 : 144));

    AwardRow Row(Achievements award, int number, bool isFirst, SceneObject strip)
    {
        var row = Add($"ach-{number}", new AwardRow(award), strip);
        row.Button = Add("collect", new Button(Words.Live(() => Words.Plain($"{award.Current.reward.Value}")), isFirst ? Tone.Primary : Tone.Confirm, treasure: Treasures.Coin)
        {
            Tapped = () => Collect(row),
            Delay = .45f,
        }, row.Object);
        return row;
    }

    /// <summary>The coins are the player's with the star; the window that opens only tells of them.</summary>
    void Collect(AwardRow row)
    {
        int coins = UserDataManager.Instance.UpdateAchievementsData(int.Parse(row.Award.id, CultureInfo.InvariantCulture));
        if (coins == 0) return;
        var told = StackManager.Instance.Open<AchievementCollectVideo>("AchievementCollectVideo")!;
        told.rewardValue = coins;
        told.Closed = () => Run(row.GoOn());
    }
}

using System.Globalization;
using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>All awards, and how far the player has come with each. Rewards that wait to be collected stand on top.</summary>
public sealed class AchievementScreen : Popup
{
    Scroller list = null!;
    AwardRow? collected;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        list = Add("list", new Scroller { Tall = true, Above = 18, Ground = Ui.Paper });
        LayRows();
        return new() { Mood = Moods.Treat, LyingWidth = 1180, UprightWidth = 664, First = [Heading("txtAwards"), list] };
    }

    void LayRows()
    {
        var awards = UserDataManager.Instance.achDetails.Index().Where(a => a.Item.isShow).ToLookup(a => a.Item.IsReady);
        AwardRow[] rows = [.. awards[true].Reverse().Concat(awards[false]).Select((a, place) => Row(a.Item, a.Index + 1, isFirst: place == 0))];
        Grid upright = new(1, 14, rows), lying = new(2, 16, rows);
        list.Holds = new Either(() => Lying ? lying : upright);
    }

    protected override void ShowRecord()
    {
        CancelAll();
        foreach (var row in list.Strip.Children.ToArray()) row.Destroy();
        (collected, list.Enabled) = (null, true);
        LayRows();
        base.ShowRecord();
    }

    protected override SKRect Where(float width, float height) =>
        SKRect.Create(Room.MidX - width / 2, Lying ? 36 : 72, width, Room.Height - (Lying ? 72 : 144));

    AwardRow Row(Achievements award, int number, bool isFirst)
    {
        var row = Add($"ach-{number}", new AwardRow(award), list.Strip);
        var coins = Words.Plain($"{award.Current.Coins}");
        row.Button = Add("collect", new Button(coins, isFirst ? Tone.Primary : Tone.Confirm, treasure: Treasures.Coin)
        {
            Tapped = () => Collect(row),
            Delay = 0,
            Costs = false,
        }, row.Object);
        return row;
    }

    /// <summary>The coins are the player's with the star; the window that opens only tells of them.</summary>
    void Collect(AwardRow row)
    {
        if (!row.Award.IsReady) return;
        int coins = UserDataManager.Instance.UpdateAchievementsData(int.Parse(row.Award.id, CultureInfo.InvariantCulture));
        (collected, list.Enabled) = (row, false);
        Call(() => StackManager.Instance.Open<AchievementCollectVideo>("AchievementCollectVideo")!.rewardValue = coins, .45);
    }

    /// <summary>The player is back from the coins. The list stands still until the row has gone on.</summary>
    public void OnReawrdVideoScreenBack()
    {
        if (collected is { } row) row.OnAchievementCollectAnim(done: () => list.Enabled = true);
        collected = null;
    }
}

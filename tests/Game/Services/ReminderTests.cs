using System.Collections.Concurrent;
using Windlings.Game;
using Windlings.Game.Reminders;
using Windlings.Game.Services;

namespace Windlings.Tests.Game.Services;

public sealed class ReminderTests : INotices
{
    readonly ConcurrentQueue<string> told = [];

    Task Tell(string what)
    {
        told.Enqueue(what);
        return Task.CompletedTask;
    }

    Task INotices.Show(Reminder reminder, CancellationToken cancel) => Tell(reminder.Title);
    Task INotices.Withdraw(CancellationToken cancel) => Tell("withdrawn");
    Task INotices.HandOver(IReadOnlyList<Reminder> reminders, CancellationToken cancel) => Tell($"{reminders.Count} handed over");

    static int[] Minutes(TestGame game) => game.Ask(() =>
        NotificationController.Instance.Scheduled
            .Select(r => (int)Math.Round((r.FireTime - game.World.UtcNow).TotalMinutes)).Order().ToArray());

    static void Away(TestGame game, bool away) => game.Do(() =>
    {
        game.World.Focused.Raise(!away);
        game.World.Paused.Raise(away);
    });

    [Theory]
    [InlineData(5, 1, 600, new int[0])]
    [InlineData(11, 0, 600, new int[0])]
    [InlineData(11, 1, 600, new[] { 10, 1440 })]
    [InlineData(11, 1, 5, new[] { 1440 })]
    [InlineData(11, 1, 86_400, new[] { 1440 })]
    public void The_first_pair_comes_once_and_the_daily_kind_by_its_rules(int running, int enabled, int secondsToCard, int[] daily)
    {
        using var game = new TestGame();
        game.Pass(running, .5);
        game.Stored().DeleteKey("Dailypuzzle_Timer");
        game.Stored().SetInt("notificationsEnabled", enabled);
        foreach (int[] pair in (int[][])[[1440, 2880], []])
        {
            game.Stored().SetTime("NextDailyRewardDate", game.World.UtcNow.AddSeconds(secondsToCard));
            Away(game, true);
            Assert.Equal(pair.Concat(daily).Order(), Minutes(game));
            Away(game, false);
            Assert.Empty(Minutes(game));
        }
    }

    [Fact]
    public void One_comes_in_a_minimised_game_returning_takes_it_back_and_leaving_hands_the_rest_over()
    {
        using var game = new TestGame(outside: new Outside().With<INotices>(this));
        game.Pass(11, .5);
        game.Stored().SetTime("Dailypuzzle_Timer", game.World.UtcNow.AddDays(-2));
        game.Stored().SetTime("NextDailyRewardDate", game.World.UtcNow.AddMinutes(1));
        Away(game, true);
        game.World.Time.Stopped = true;
        game.Pass(61, .5);
        game.Do(() => NotificationController.Instance.OnApplicationQuit());
        game.Pass(.1);
        Away(game, false);
        game.Pass(.1);
        Assert.Equal(["0 handed over", "Windlings", "2 handed over", "withdrawn"], told);
    }

    [Theory]
    [InlineData("/games/Windlings", 2)]
    [InlineData(null, 0)]
    public async Task The_service_manager_gets_a_timer_for_each_in_the_place_of_the_old_ones(string? program, int commands)
    {
        var notices = new DesktopNotices(program, (command, _) => Tell(string.Join('|', command)));
        await notices.HandOver([new("Windlings", "Come; $HOME", new(2030, 1, 2, 15, 0, 0), "", "")], TestContext.Current.CancellationToken);
        string[] expected =
        [
            "systemctl|--user|stop|com_pondrel_windlings-*.timer",
            "systemd-run|--user|--collect|--unit=com_pondrel_windlings-0|--on-calendar=2030-01-02 15:00:00 UTC"
            + "|--timer-property=RemainAfterElapse=no|/games/Windlings|--notice|Come; $$HOME",
        ];
        Assert.Equal(expected[..commands], told);
    }
}

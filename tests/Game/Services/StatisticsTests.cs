using Windlings.Game;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Hosting;
using Windlings.Rules;

namespace Windlings.Tests.Game.Services;

public class StatisticsTests
{
    static string[] Sent(TestServer server, string kind) =>
        [.. server.Rows(Wire.Tables.Reports).Where(row => row["Kind"].S == kind).Select(row => row["Name"].S!)];

    [Fact]
    public void What_comes_before_ready_is_lost_and_leaves_its_gate_open()
    {
        using var game = new TestGame(agreed: false);
        void Start(params int[] levels) => game.Do(() => Array.ForEach(levels, Analytics.Instance.LevelStart_Common));
        Start(50);
        game.Go("accept");
        game.Play(1);       // the service gets ready while the level is open
        Start(40, 12, 40, 41);
        Assert.Equal(
            ["tutorial_begin", "level_start level=40 level_name=Level-40", "level_start level=41 level_name=Level-41"],
            game.Reports().Where(line => line.StartsWith("level_", StringComparison.Ordinal) || line == "tutorial_begin"));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("127.0.0.1", false)]
    public void Only_live_devices_are_set_up(string inHouse, bool live)
    {
        using var server = new TestServer();
        using var device = new CloudDevice(server, new Outside().Setting("inHouse", inHouse));
        string[] setUp =
            ["session_timeout=60", $"user_id={device.Id.Split(':')[1]}",
            "player Ads_UserType=Personalize", "player GDPR_UserType=NonGDPRUser"];
        Assert.All(setUp, line => Assert.Equal(live, device.Game.Reports().Contains(line)));
    }

    [Fact]
    public void The_latest_thousand_wait_for_a_server_that_is_away_and_a_fault_comes_with_its_steps()
    {
        using var server = new TestServer();
        using var device = new CloudDevice(server);
        var game = device.Game;
        server.Stop();
        for (int i = 0; i < 1200; i++) game.Do(() => Analytics.Instance.LogShareLocation($"{i} {new string('x', 400)}"));
        game.Go("settings");
        game.World.Log("Something broke.");
        game.Log.Clear();
        game.Pass(10, .5);
        server.Start();
        game.Pass(90, .5);

        string[] events = Sent(server, "event");
        Assert.Equal((999, 999, true), (events.Length, events.Distinct().Count(), events.Any(name => name.Contains("share1199 "))));
        Assert.Contains("MainMenu_settings", server.Rows(Wire.Tables.Reports).Single(row => row["Kind"].S == "error")["Steps"].S);
    }

    [Fact]
    public void The_server_tunes_the_game_and_a_pushed_token_goes_into_the_record()
    {
        using var server = new TestServer();
        File.WriteAllText(Path.Combine(server.Folder, "RemoteValues.json"), """{ "fb_login_reward": 7 }""");
        using var device = new CloudDevice(server, new Outside().With<IPush>(new Push()));
        Assert.Equal(7, device.Game.Ask(() => RemoteConfig.Instance.remoteConfigData.fb_login_reward));
        Assert.Equal("token for default", device.Record._PushNotificationId);
    }

    sealed class Push : IPush
    {
        public void Subscribe(string topic, Action<string> token) => token($"token for {topic}");
    }
}

using System.Text;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Hosting;
using Windlings.Rules;

namespace Windlings.Tests.Game;

public sealed class LevelPackTests : IDisposable
{
    static readonly byte[] Level = Package.Bytes("Levels/Level-1.xml");

    readonly TestServer server = new(options => options with { Shipped = Path.Combine(options.Data, "nothing shipped") });
    readonly CloudDevice device;

    public LevelPackTests() => device = new(server);

    public void Dispose()
    {
        device.Dispose();
        server.Dispose();
    }

    DataFolder Data => device.Game.World.The<DataFolder>();

    int Total(GameModes mode = GameModes.ClassicMode) => device.Game.Ask(() => UserProfile.Instance.GetTotalLevelsInMode(mode));

    void Offer(string word, params int[] packs) => Array.ForEach(packs, pack => server.PutObject("windlings", $"Levels/{word}/{pack}.zip",
        Mishaps.Zip(($"{pack}/", []), ($"{pack}/Level-{pack}01.xml", Level), ($"{pack}/Level-{pack}02-h.xml", Level),
            ($"{pack}/notes/read.me", []), ($"{pack}/../../UserData.xml", []))));

    void Fetch(int level) => device.Do(() => LevelDownloadHandler.Instance.DownloadBunchOfThisLevel(level, GameModes.ClassicMode, true));

    [Theory]
    [InlineData(GameModes.ClassicMode, "Classic", 174, 200)]
    [InlineData(GameModes.ClassicMode, "Classic", 175, 300)]
    [InlineData(GameModes.ClassicMode, "Classic", 290, 400)]
    [InlineData(GameModes.ClassicMode, "Classic", 480, 500)]
    [InlineData(GameModes.EnemyMode, "Enemy", 90, 200)]
    [InlineData(GameModes.HardMode, "Hard", 75, 200)]
    [InlineData(GameModes.SlipperyMode, "Trap", 100, 100)]
    public void Who_nears_the_last_level_gets_the_next_pack_and_more_while_still_near(GameModes mode, string word, int level, int total)
    {
        Offer(word, 1, 2, 3, 4);
        device.Do(() => UserProfile.Instance.SetLastUnlockLevel(level, mode));
        device.Sync();
        Assert.Equal(total, Total(mode));
    }

    [Theory]
    [InlineData(GameModes.ClassicMode, 175, 300)]
    [InlineData(GameModes.SlipperyMode, 75, 200)]
    public void Without_server_and_network_a_won_level_brings_the_pack_that_came_with_the_game(GameModes mode, int level, int total)
    {
        using var game = new TestGame { Online = false };
        game.KnowLessons();
        game.Do(() => UserProfile.Instance.SetLastUnlockLevel(level - 1, mode));
        var play = game.Play(level - 1, mode: mode);
        game.Do(() => play.OnLevelStatusChange(LevelStatus.Completed, LevelFailedType.None));
        game.Await(() => UserProfile.Instance.TotalLevelsInMode == total);
        Assert.DoesNotContain(LevelType.NoLevel,
            game.Ask(() => Enumerable.Range(1, total).Select(UserProfile.Instance.GetLevelType).ToList()));
    }

    [Theory]
    [InlineData(null, 300)]
    [InlineData(502, 300)]
    [InlineData(403, 200)]
    public void Storage_that_is_away_is_stood_in_for_by_the_package_but_one_that_refuses_is_not(int? status, int total)
    {
        if (status == null) server.Stop();
        else server.Intercept = http =>
        {
            if (http.Request.Path.StartsWithSegments("/windlings")) http.Response.StatusCode = status.Value;
            return Task.FromResult(http.Response.StatusCode != 200);
        };
        device.Reach(175);
        device.Do(() => LevelDownloadHandler.Instance.CheckForRuntimeLevels(GameModes.ClassicMode));
        Assert.Equal(total, Total());
    }

    [Fact]
    public void A_pack_is_played_at_once_leaves_existing_files_alone_and_never_lowers_the_count()
    {
        Offer("Classic", 2, 3);
        Data.Write("Levels/Level-302-h.xml", "mine");
        Fetch(301);
        Assert.Equal((400, "MainMenu", "mine"), (Total(), device.Game.Front, Data.Read("Levels/Level-302-h.xml")));
        Fetch(300);
        Assert.Equal(400, Total());
        Assert.Equal(["Levels/Level-201.xml", "Levels/Level-202-h.xml", "Levels/Level-301.xml", "Levels/Level-302-h.xml"],
            Data.Below("Levels"));
        Assert.Equal(LevelType.Hard, device.Game.Ask(() => UserProfile.Instance.GetLevelType(202)));
        device.Game.Play(201);
    }

    [Fact]
    public void A_map_that_is_open_grows_by_the_pack()
    {
        Offer("Classic", 2);
        device.Do(() => UserProfile.Instance.SetLastUnlockLevel(201, GameModes.ClassicMode));
        var map = device.Game.Ask(() => StackManager.Instance.Open<EpisodeScreen>("EpisodeScreen")!);
        device.Game.Pass(1);
        Assert.Null(map.Find("201"));
        Fetch(201);
        device.Game.Press("EpisodeScreen/201");
        device.Game.Await(() => device.Game.Front == "Gameplay");
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("cut off")]
    [InlineData("flipped")]
    [InlineData("bad level")]
    [InlineData("wrong folder")]
    [InlineData("too many")]
    [InlineData("too large")]
    public void A_pack_with_a_fault_installs_nothing(string fault)
    {
        (string, byte[]) good = ("2/Level-201.xml", Level);
        var pack = Mishaps.Zip(fault switch
        {
            "bad level" => [good, ("2/Level-202.xml", Encoding.UTF8.GetBytes("<Level/>"))],
            "wrong folder" => [("3/Level-201.xml", Level)],
            "too many" => [good, .. Enumerable.Range(0, 1000).Select(i => ($"2/more/{i}", Array.Empty<byte>()))],
            "too large" => [good, ("2/more/zeros", new byte[50 << 20])],
            _ => [good],
        });
        if (fault == "flipped") pack[pack.AsSpan().IndexOf("PK\u0001\u0002"u8) + 16] ^= 1;      // in the checksum
        if (fault != "missing") server.PutObject("windlings", "Levels/Classic/2.zip", fault == "cut off" ? pack[..^30] : pack);
        Fetch(201);
        Assert.Equal((200, "LevelDownloadingPopup", 0), (Total(), device.Game.Front, Data.Below("Levels").Length));
        Assert.Equal(fault == "missing" ? 0 : 1, device.Game.Log.RemoveAll(line => line.Contains("2.zip isn't installed")));

        Offer("Classic", 2);
        device.Reach(175);
        device.Sync();
        Assert.Equal((300, "MainMenu"), (Total(), device.Game.Front));
    }

    [Fact]
    public void House_advertisements_and_banners_come_from_their_buckets()
    {
        server.PutObject("windlings-ads", "SpotAdIcons/a b.png", [1, 2]);
        server.PutObject("windlings-shared", "NativeShareBanners/Banner_1.jpg", [1, 2, 3]);
        byte[]? icon = null;
        device.Do(() => AWSManager.Instance.DownSpotAdLoadDataFromS3("windlings-ads", "SpotAdIcons", "a b.png",
            (_, got) => icon = got!.Bytes));
        device.Do(() => DataBaseManager.Instance.DownLoadNativeShareBanners());
        Assert.Equal([1, 2], icon);
        Assert.Equal([3, 2, 1], Data.ReadBytes("NativeShareBanners/Banner_1.jpg"));

        device.Do(() => DataBaseManager.Instance.DownLoadNativeShareBanners());
        Assert.Equal(1, device.Game.Log.RemoveAll(line => line.EndsWith("====Banner_2.jpg", StringComparison.Ordinal)));
    }
}

using System.Xml.Linq;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Session;

namespace Windlings.Tests.Game;

public sealed class SavedGameTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("windlings").FullName;

    string this[string file] => Path.Combine(folder, file);
    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Starts the game with what is stored, plays, and ends it. Returns what its start had to say.</summary>
    List<string> Play(Action<UserProfile> play)
    {
        using var game = new TestGame(folder: folder);
        var log = game.Log.ToList();
        game.Log.Clear();
        game.Do(() => play(UserProfile.Instance));
        return log;
    }

    void Earn() => Play(player =>
    {
        player.UpdateTotalCoin(25, CoinType.freeCoins, false);
        for (int i = 0; i < 12; i++) UserDataManager.Instance.UpdateAchievementsProgress(Award.Levels);
        UserDataManager.Instance.UpdateAchievementsData(1);
    });

    [Fact]
    public void The_next_launch_finds_everything_as_it_was()
    {
        Earn();
        Assert.Empty(Play(player =>
        {
            Assert.Equal(100, player.GetTotalCoin());
            Assert.Equal((1, 0), (UserDataManager.Instance.achDetails[0].star, UserDataManager.Instance.achDetails[0].Current.currentScore));
            Assert.Equal(2, SessionManager.Instance.currentSessionInfo!.currentSessionCount);
        }));
    }

    /// <summary>The stored file lacks the first two awards, as if only this version had brought them.</summary>
    [Fact]
    public void An_award_of_a_new_version_is_there_with_the_stars_that_another_machine_has_collected()
    {
        Earn();
        Play(_ =>
        {
            var awards = StoredFiles.Load("AchievementData.xml", XDocument.Parse)!;
            awards.Root!.Elements().Take(2).Remove();
            StoredFiles.Save("AchievementData.xml", $"{awards}");
        });
        Play(_ => UserDataManager.Instance.UpdateAchievementsProgress(Award.ClassicLevels));
        Play(_ => Assert.Equal([("1", 1, 0), ("2", 0, 1)],
            UserDataManager.Instance.achDetails.TakeLast(2).Select(award => (award.id, award.star, award.Current.currentScore))));
    }

    [Theory]
    [InlineData("UserData.xml", 50)]
    [InlineData("AchievementData.xml", 100)]
    [InlineData("RemoteConfigData.json", 100)]
    [InlineData("preferences.txt", 100)]
    public void A_damaged_file_is_kept_aside_and_the_game_goes_on_without_it(string file, int coins)
    {
        foreach (Func<byte[], byte[]> damage in (Func<byte[], byte[]>[])
            [
                _ => [], bytes => bytes[..(bytes.Length / 2)], bytes => [.. bytes.Reverse()],
                _ => "<Resources><Coins>many</Coins></Resources>"u8.ToArray(), _ => [0, 0, 0],
            ])
        {
            Directory.Delete(folder, recursive: true);
            Directory.CreateDirectory(folder);
            Earn();
            var damaged = damage(File.ReadAllBytes(this[file]));
            File.WriteAllBytes(this[file], damaged);
            var log = Play(player =>
            {
                Assert.Equal(coins, player.GetTotalCoin());
                Assert.Equal(1, UserDataManager.Instance.achDetails[0].star);
                player.UpdateTotalCoin(1, CoinType.freeCoins, false);
            });
            Assert.Contains(log, line => line.StartsWith($"{file} can't be read"));
            Assert.Equal(damaged, File.ReadAllBytes(this[file + ".damaged"]));
            Assert.Empty(Play(player => Assert.Equal(coins + 1, player.GetTotalCoin())));
        }
    }

    /// <summary>Tries a start that must be refused and must leave all files as they are. Returns what the player is told.</summary>
    string Refused(Func<string, string> packaged, string? locked = null)
    {
        Earn();
        File.WriteAllText(this["Services.json"], "{}");
        var before = Files();
        string told;
        using (locked == null ? null : File.Open(this[locked], FileMode.Open, FileAccess.Read, FileShare.None))
        {
            using var world = new World(new Device());
            told = Assert.Throws<StorageException>(() => SavedGame.Open(world, folder, packaged, sleep: _ => { })).Message;
            world.Get<DataFolder>()?.Dispose();
        }
        Assert.Equal(before, Files());
        return told;

        Dictionary<string, string> Files() => Directory.GetFiles(folder).ToDictionary(file => file, File.ReadAllText);
    }

    [Theory]
    [InlineData("UserData.xml")]
    [InlineData("AchievementData.xml")]
    [InlineData("RemoteConfigData.json")]
    [InlineData("preferences.txt")]
    [InlineData("Services.json")]
    public void No_game_begins_without_a_file_that_is_only_out_of_reach(string file) => Assert.Contains(file, Refused(Package.Text, file));

    [Theory]
    [InlineData("Settings/StoredFileKey.txt", null)]
    [InlineData("Settings/StoredFileKey.txt", 16)]       // the cipher would take it for a key
    [InlineData("DataFiles/AchievementData.xml", 0)]
    [InlineData("Settings/Services.json", null)]
    public void No_game_begins_with_a_broken_installation(string broken, int? left) => Assert.Contains(broken, Refused(file =>
        file != broken ? Package.Text(file) : Package.Text(file)[..(left ?? throw new FileNotFoundException())]));

    [Fact]
    public void What_is_earned_while_saving_fails_is_told_once_and_saved_at_the_end()
    {
        using (var game = new TestGame(folder: folder))
        {
            game.World.The<DataFolder>().Flush();
            Directory.CreateDirectory(this["UserData.xml~"]);       // in the way of the new file, as a full disk is
            foreach (bool told in (bool[])[true, false])
            {
                game.Do(() => UserProfile.Instance.UpdateTotalCoin(10, CoinType.freeCoins, false));
                game.World.The<DataFolder>().Flush();
                game.Pass(1);
                Assert.Equal(told, game.World.Scene.FindShown<AchievementNotification>() != null);
                game.Pass(3);
            }
            Assert.StartsWith("UserData.xml could not be stored", Assert.Single(game.Log));
            game.Log.Clear();
            Directory.Delete(this["UserData.xml~"]);
        }
        Assert.Empty(Play(player => Assert.Equal(70, player.GetTotalCoin())));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-5, 1)]
    [InlineData(5000, 5000)]        // its pack may come
    [InlineData(int.MaxValue, int.MaxValue / 10)]
    public void Whatever_levels_are_stored_Play_leads_to_a_map_with_a_level_to_play(int stored, int kept)
    {
        Play(player =>
        {
            player._UserProfileData._LastUnlockLevel = stored;
            player._UserProfileData.UserProfileDataClassToXml(true);
            player.World.The<Preferences>().SetInt("_TotalLevelsInClassic", int.MaxValue);
            player.World.The<Preferences>().SetInt("IsPlayFirstTime" + WayToPlay.Classic.Key, 1);
        });
        using var game = new TestGame(folder: folder);
        Assert.Equal((kept, 200), game.Ask(() => (UserProfile.Instance.LastUnlockLevel, UserProfile.Instance.TotalLevelsInMode)));
        game.Do(() => StackManager.Instance.Find<MainMenu>()!.OnClassicButton());
        game.Await(() => StackManager.Instance.IsOpen("EpisodeScreen"));
        Assert.True(game.Ask(() => LevelMap.CanPlay(new(1, IsBonus: false))));
    }

    [Fact]
    public void A_plain_record_is_read_and_enciphered()
    {
        File.WriteAllText(this["UserData.xml"], "<Resources><Coins>7</Coins></Resources>");
        Play(player => Assert.Equal(7, player.GetTotalCoin()));
        Assert.DoesNotContain('<', File.ReadAllText(this["UserData.xml"]));
        Assert.Empty(Play(player => Assert.Equal(7, player.GetTotalCoin())));
    }

    /// <summary>If this fails, nobody can go on with the game that they have saved: the key must stay as it is.</summary>
    [Fact]
    public void What_the_first_version_enciphered_can_still_be_read()
    {
        using var game = new TestGame();
        Assert.Equal("Us20U7+v00hT1aSmXTCvwNfeBgMcvnq0I4nMoiYCieg=",
            game.Ask(() => DataEncryptor.Instance.Encrypt("<Resources>Zoë</Resources>")));
    }

    [Fact]
    public void A_new_player_wears_the_first_looks_and_an_old_one_what_they_chose()
    {
        Play(player =>
        {
            Assert.Equal((0, 0, UserProfile.defaultPhoto), (player.playerShapeId, player.playerThemeId, player.GetProfilePicture()));
            var preferences = player.World.The<Preferences>();
            Assert.Equal(("1", "0", "none"),
                (preferences.GetString("statusTheme0"), preferences.GetString("statusTheme2"), preferences.GetString("statusTheme1", "none")));
            preferences.SetString("statusTheme0", "0");
            preferences.SetString("statusTheme1", "1");         // never owned
            preferences.SetString("statusTheme6", "1");
            player._UserProfileData.AddToEnabled(LookKind.Theme, 6);
            preferences.SetString("statusAvatar0", "0");
            preferences.SetString("statusAvatar2", "1");
        });
        Play(player => Assert.Equal((0, 6, new Portrait(2)), (player.playerShapeId, player.playerThemeId, player.GetProfilePicture())));
    }
}

using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;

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
        for (int i = 0; i < 12; i++) UserDataManager.Instance.UpdateAchievementsProgress(1);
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

    [Theory]
    [InlineData("UserData.xml", 50)]
    [InlineData("AchievementData.xml", 100)]
    [InlineData("RemoteConfigData.json", 100)]
    [InlineData("preferences.txt", 100)]
    public void A_damaged_file_is_kept_aside_and_the_game_goes_on_without_it(string file, int coins)
    {
        foreach (Func<byte[], byte[]> damage in (Func<byte[], byte[]>[])
            [_ => [], bytes => bytes[..(bytes.Length / 2)], bytes => [.. bytes.Reverse()], _ => "<Resources><Coins>many</Coins></Resources>"u8.ToArray(), _ => [0, 0, 0]])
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
        Assert.Equal("Us20U7+v00hT1aSmXTCvwNfeBgMcvnq0I4nMoiYCieg=", game.Ask(() => DataEncryptor.Instance.Encrypt("<Resources>Zoë</Resources>")));
    }

    [Fact]
    public void A_new_player_wears_the_first_looks_and_an_old_one_what_they_chose()
    {
        Play(player =>
        {
            Assert.Equal((0, 0, UserProfile.defaultPhoto), (player.playerShapeId, player.playerThemeId, player.GetProfilePicture()));
            var preferences = player.World.The<Preferences>();
            Assert.Equal(("1", "0", "none"), (preferences.GetString("statusTheme0"), preferences.GetString("statusTheme2"), preferences.GetString("statusTheme1", "none")));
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

using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Tests.Game;

public class RecordTests
{
    [Fact]
    public void Every_field_comes_back_as_it_was_written()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var written = new UserProfileData();
            int number = 100;
            foreach (var field in typeof(UserProfileData).GetFields().Where(f => !f.IsLiteral))
                field.SetValue(written, field.GetValue(written) switch
                {
                    int => number++,
                    bool on => !on,
                    string => $"<{number++}> \u0001 Zoë & \U0001F343",
                    List<int> => new List<int> { number++, -3 },
                    _ => new List<string> { $"{number++}", "" },
                });
            var read = UserProfileData.FromXml(written.ToXml());
            foreach (var field in typeof(UserProfileData).GetFields()) Assert.Equal(field.GetValue(written), field.GetValue(read));
        });
    }

    [Fact]
    public void A_record_of_another_version_keeps_what_it_says_and_gets_the_rest()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var read = UserProfileData.FromXml("<Resources xmlns:xsi='x'>"
                + "<Themes>4</Themes><Coins>7</Coins><Wings><Left/></Wings><Themes>1</Themes></Resources>");
            Assert.Equal((7, 3), (read._TotalCoins, read._HintPowerCount));
            Assert.Equal(["4", "1"], read._EnableTheme);
            read._UserNickName = "Pip \U0001F343"[..5];       // half a leaf
            Assert.StartsWith("Pip ", UserProfileData.FromXml(read.ToXml())._UserNickName);
        });
    }
}

using System.Text;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public class SoundReplacementTests
{
    readonly Dictionary<string, string> server = new()
    {
        ["AudioDetails.xml"] = """
            <sounds>
              <audio tag="coinSound" audioToReplace="bright coin" /><audio tag="coinSound" audioToReplace="second" />
              <audio tag="Claim" audioToReplace="bright coin" /><audio tag="IntroSound" audioToReplace="../out" />
              <audio tag="OutroSound" audioToReplace="gone" /><audio tag="ZeroSound" audioToReplace="unlisted" />
            </sounds>
            """,
        [""] = """<a href="bright%20coin.wav"> <a href="second.wav"> <a href="../out.wav"> <a href="gone.wav">""",
        ["bright%20coin.wav"] = "ding",
        ["second.wav"] = "dong",
        ["unlisted.wav"] = "dang",
    };

    Task<byte[]> Answer(string address) => server.TryGetValue(address.Split("Windlings/")[1], out var text)
        ? Task.FromResult(Encoding.UTF8.GetBytes(text))
        : Task.FromException<byte[]>(new HttpRequestException("404"));

    [Fact]
    public async Task Listed_sounds_with_plain_names_replace_their_clips_until_the_next_run()
    {
        using var game = new TestGame();
        var (sound, folder) = (game.World.The<Sound>(), game.World.The<DataFolder>());
        AudioReplaceManager Launch() => game.Ask(() => game.World.Offer(new AudioReplaceManager { Request = Answer }));
        string status = "";
        await Launch().StartReplacingAudio(now => status = now);
        Assert.Equal("Replaced sounds are : \ncoinSound-->bright coin\n404 error gone.wav", status);
        Assert.Equal(["Sounds/AudioDetails.xml", "Sounds/bright coin.wav"], folder.Below("Sounds"));

        server.Clear();
        sound.Replaced.Clear();
        var tool = Launch();
        Assert.Equal(["coinSound"], sound.Replaced.Keys);
        await tool.StartReplacingAudio(now => status = now);
        Assert.Empty(sound.Replaced);
        Assert.Empty(folder.Below("Sounds"));
        await Launch().StartReplacingAudio(now => status = now);
        Assert.Equal("Audio file not found ... ", status);
    }
}

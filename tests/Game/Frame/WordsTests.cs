using System.Text.RegularExpressions;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public partial class WordsTests
{
    static void Speak(Action<LocaleManager> talk)
    {
        using var world = new World(new Device { Log = line => Assert.Fail(line) });
        world.Do(() => talk(LocaleManager.Instance));
    }

    [Fact]
    public void Words_take_values_and_other_words_and_fall_into_heading_and_note() => Speak(_ =>
    {
        Words play = "txtPlay", quit = "txtQuitAsk";
        Assert.Equal("Play", play.ToString());
        Assert.Equal("Welcome to league 4, Flurry", new Words("txtWelcomeLeague", 4, (Words)"txt_semiPro").ToString());
        Assert.Equal(("Off to bed?", "Your windling stays right here."), (quit.Heading.ToString(), quit.Note.ToString()));
        Assert.Equal("", play.Note.ToString());
        Assert.False(new Words("txtNobodyWroteThis").IsKnown);
    });

    /// <summary>Ids in code and content, also those with a number behind them, as in $"txtShape{n}".</summary>
    [GeneratedRegex("""(?<=")txt\w+(?="|(\{))""")]
    private static partial Regex Ids();

    [Fact]
    public void Every_text_that_code_and_content_ask_for_is_written() => Speak(locale =>
    {
        var house = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(house.FullName, "Windlings.slnx"))) house = house.Parent!;
        var missing =
            from folder in new[] { "src", "content" }
            from file in Directory.EnumerateFiles(Path.Combine(house.FullName, folder), "*", SearchOption.AllDirectories)
            where Path.GetExtension(file) is ".cs" or ".xml" or ".json" && !file.Contains("strings-")
            from Match id in Ids().Matches(File.ReadAllText(file))
            where locale.GetTextFromID(id.Groups[1].Success ? id.Value + "1" : id.Value) == ""
            select $"{Path.GetRelativePath(house.FullName, file)}: {id.Value}";
        Assert.Empty(missing.Distinct());
    });
}

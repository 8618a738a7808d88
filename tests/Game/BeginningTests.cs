using System.Text.RegularExpressions;
using Windlings.Engine;
using Windlings.Game;

namespace Windlings.Tests.Game;

public partial class BeginningTests
{
    [Theory]
    [InlineData("{}", null, null, 0)]
    [InlineData("{}", "http://127.0.0.1:1/", "http://127.0.0.1:1", 0)]
    [InlineData("""{ "server": "https://a.example", "tables": "https://{region}.b.example" }""", null, "https://west.b.example", 0)]
    [InlineData("""{ "server": "https://a.example" }""", "https://c.example", "https://c.example", 0)]
    [InlineData("""{ "tables": "http://b.example" }""", null, null, 1)]
    [InlineData("""{ "tabels": "https://b.example" }""", null, null, 1)]
    [InlineData("""{ "tables": """, null, null, 1)]
    public void Settings_come_from_the_package_the_folder_and_the_command_line(string file, string? server, string? tables, int faults)
    {
        var folder = Directory.CreateTempSubdirectory("windlings");
        File.WriteAllText(Path.Combine(folder.FullName, "Services.json"), file);
        using (var game = new TestGame(folder: folder.FullName, agreed: false, outside: server == null ? null : new Outside().Setting("server", server)))
        {
            Assert.Equal((tables, faults), (game.World.The<ServiceSettings>().Address("tables", "west"), game.Log.Count));
            game.Log.Clear();
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void The_days_clock_ignores_the_systems_setting()
    {
        using var game = new TestGame();
        var first = game.Ask(() => DayClock.Instance.UtcNow);
        game.SetClock(TimeSpan.FromDays(3));
        game.Leave(TimeSpan.FromHours(5));
        Assert.Equal(5, (game.Ask(() => DayClock.Instance.UtcNow) - first).TotalHours, .01);
    }

    [GeneratedRegex("""\b(?:SpawnUIScreen|Open<\w+>|ChangeTo|Knows|IsOpen|Opens|Offer|Visit|CloseDownTo|Prespawn|\w+NewScreen)\("(\w+)["]""")]
    private static partial Regex Asked();

    [GeneratedRegex("""\.Know\("(\w+)["]""")]
    private static partial Regex Known();

    [Fact]
    public void Every_window_that_is_asked_for_by_name_is_known()
    {
        var sources = Directory.GetFiles(Path.Combine(House.Folder, "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .Select(File.ReadAllText).ToArray();
        IEnumerable<string> Names(Regex calls) =>
            sources.SelectMany(source => calls.Matches(source)).Select(call => call.Groups[1].Value);
        Assert.Empty(Names(Asked()).Except(Names(Known())));
    }
}

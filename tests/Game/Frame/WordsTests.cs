/*
 * Checks the game's texts: which language speaks, how an id turns into words with values in it,
 * and whether the tables in the repository agree with the code and with each other. Tests that
 * need a running game go through Launch, which builds a world over the test's folder and hands the
 * LocaleManager to the test inside World.Do. What one launch stores in the preferences is there
 * for the next. The checks of the repository need no world: they read files below House.Folder,
 * and Shapes reduces each table to strings that can be compared.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public sealed partial class WordsTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the launches of one test share this folder and
    /// different tests don't see each other's choices.
    /// </summary>
    readonly string place = Directory.CreateTempSubdirectory("windlings").FullName;

    public void Dispose() => Directory.Delete(place, recursive: true);

    sealed class Desktop(string language) : Device { public override string Language => language; }

    /// <summary>One launch of a game on a machine that speaks a language; what it stores is there at the next one.</summary>
    void Launch(string device, Action<LocaleManager> talk, TimeProvider? clock = null)
    {
        // The world is declared last and so disposed first, while the folder it stores into is
        // still open. A line logged by either one fails the test.
        using var folder = new DataFolder(place, line => Assert.Fail(line));
        using var world = new World(new Desktop(device) { Log = line => Assert.Fail(line), Time = clock ?? TimeProvider.System });
        world.Offer(new Preferences(folder));
        world.Do(() => talk(LocaleManager.Instance));
    }

    [Fact]
    public void The_game_speaks_as_the_device_does_until_the_player_chooses()
    {
        void Speaks(string device, string expected) => Launch(device, locale => Assert.Equal(expected, locale.currentLocale.languageName));
        Speaks("Portuguese", "Portuguese");
        // A device language that the game doesn't speak ends in English.
        Speaks("Japanese", "English");
        // The choice is made on a German machine and must outlive this launch: the next one,
        // German too, speaks Hindi.
        Launch("German", locale => locale.Choose(locale.locales.Single(l => l.languageLocale == "HI")));
        Speaks("German", "Hindi");
    }

    sealed class ClockInIndia : TimeProvider
    {
        /// <summary>
        /// A fixed offset without daylight saving, so the result doesn't hang on the zone of the
        /// machine that runs the test.
        /// </summary>
        public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("IST", TimeSpan.FromHours(5.5), null, null);
    }

    [Fact]
    public void A_day_is_named_in_the_players_language_and_time() => Launch("English", locale =>
    {
        foreach (var (language, expected) in ((string, string)[])
            [
                ("English", "March 9, 2030, 5:29 AM"), ("German", "9. März 2030, 05:29 Uhr"), ("Hindi", "9 मार्च 2030, 05:29"),
                ("Vietnamese", "9 tháng 3, 2030, 05:29"),
            ])
        {
            locale.ChangeLocale(language);
            // 23:59 UTC on March 8 plus 5:30 is 5:29 on March 9, so a missing conversion would
            // show in the day as well as in the hour.
            Assert.Equal(expected, locale.Say(new(2030, 3, 8, 23, 59, 0, DateTimeKind.Utc)));
        }
    }, new ClockInIndia());

    [Fact]
    public void Words_take_values_and_other_words_and_fall_into_heading_and_note() => Launch("English", _ =>
    {
        Words play = "txtPlay", quit = "txtQuitAsk";
        Assert.Equal("Play", play.ToString());
        // The second value is itself Words and is looked up before it goes in: txt_semiPro comes
        // out as Flurry, while 4 stays a number.
        Assert.Equal("Welcome to league 4, Flurry", new Words("txtWelcomeLeague", 4, (Words)"txt_semiPro").ToString());
        Assert.Equal(("Off to bed?", "Your windling stays right here."), (quit.Heading.ToString(), quit.Note.ToString()));
        Assert.Equal("", play.Note.ToString());
        Assert.False(new Words("txtNobodyWroteThis").IsKnown);
    });

    [Fact]
    public void The_first_text_of_an_id_counts_and_an_empty_one_is_said_in_english()
    {
        var table = XDocument.Parse("""
            <r><string name="a">Hallo</string><string name="b"/><part><string name="a">Servus</string><string name="b">Welt</string></part></r>
            """);
        // The first "a" gives Hallo and the nested Servus is passed over. The first "b" is empty
        // but still counts, so it takes "world" from the fallback and not the later Welt. "c"
        // isn't in the table at all and comes from the fallback too.
        var texts = Locale.Read(table, new Dictionary<string, string> { ["b"] = "world", ["c"] = "!" });
        Assert.Equal(["Hallo", "world", "!"], [texts["a"], texts["b"], texts["c"]]);
    }

    [Fact]
    public void A_text_keeps_its_words_for_an_unknown_id_and_its_values_in_another_language() => Launch("English", locale =>
    {
        var label = locale.Object.Add("label", new LocaleText_uGUI(Words.Written("PLAY")));
        var level = locale.Object.Add("level", new Locale_FormattedText("txt_levelNo", "###", "7"));
        // This id has no entry, so the label has to keep the words it was made with; they are what
        // becomes Jouer in French.
        label.setTextWithID("txtNobodyWroteThis");
        locale.ChangeLocale("French");
        Assert.Equal(("Jouer", "Niveau 7"), (label.Says.ToString(), level.Says.ToString()));
    });

    [Fact]
    public void A_free_text_takes_its_size_from_language_and_entry_and_breaks_at_its_width() => Launch("Finnish", locale =>
    {
        var table = XDocument.Parse("""<r><string name="a" ScaleFactor="1.5">yksi ### kolme</string></r>""");
        // Just Finnish has a table here; the other languages get null.
        var language = locale.World.Offer(new LocaleManager_Gorsel { Table = code => code == LocaleManager_Gorsel.Locales.FI ? table : null });
        var text = locale.Object.Add("text").With(new LocaleText_Gorsel(22));
        text.SetLocaleTextID("a", 150, new TextFormation_Gorsel("###", "kaksi"));
        // 22 times the entry's ScaleFactor of 1.5 would be 33; the expected 26 is lower because
        // the language has its say in the size too. The width of 150 moves "kolme" to a second
        // line.
        Assert.Equal(("yksi kaksi\nkolme", 26), (text.text, text.fontSize));
        // The next language has no table, so the text becomes empty, and the new choice is already
        // in the preferences.
        language.ChangeToNextLocale();
        Assert.Equal(("", 4), (text.text, locale.World.The<Preferences>().GetInt("LastSelectedLanguage")));
    });

    /// <summary>Ids in code and content, also those with something behind them, as in $"txtShape{n}".</summary>
    [GeneratedRegex("""(?<=")txt\w+(?="|(\{))""")]
    private static partial Regex Ids();

    [Fact]
    public void Every_text_that_code_and_content_ask_for_is_written()
    {
        string house = House.Folder;
        var written = Shapes(Path.Combine(house, "content", "Locales", "strings-EN.xml")).Keys;
        // An id followed by a brace is just a beginning, so one written id that starts with it is
        // enough; the others must match whole. The tables themselves are left out, as their own
        // ids would otherwise count as asked for.
        var missing =
            from folder in new[] { "src", "content" }
            from file in Directory.EnumerateFiles(Path.Combine(house, folder), "*", SearchOption.AllDirectories)
            where Path.GetExtension(file) is ".cs" or ".xml" or ".json" && !file.Contains("strings-")
            from Match id in Ids().Matches(File.ReadAllText(file))
            where !(id.Groups[1].Success ? written.Any(w => w.StartsWith(id.Value, StringComparison.Ordinal)) : written.Contains(id.Value))
            select $"{Path.GetRelativePath(house, file)}: {id.Value}";
        Assert.Empty(missing.Distinct());
    }

    [GeneratedRegex("###|##2")]
    private static partial Regex Places();

    /// <summary>The texts of a table by their ids, each reduced to the places in its lines.</summary>
    static Dictionary<string, string> Shapes(string table)
    {
        Dictionary<string, string> shapes = [];
        foreach (var e in XDocument.Load(table).Root!.Elements("string"))
        {
            string id = (string)e.Attribute("name")!;
            // The marks of a line are sorted, since languages may put the same values in another
            // order. Lines are joined with a bar, so a mark that moves to another line changes the
            // shape, while a single line without marks gives an empty string.
            var lines = e.Value.Split('\n').Select(line => string.Join(' ', Places().Matches(line).Select(place => place.Value).Order()));
            Assert.True(shapes.TryAdd(id, string.Join('|', lines)), $"{Path.GetFileName(table)} has {id} twice.");
        }
        return shapes;
    }

    [Fact]
    public void Every_language_says_all_that_English_says_with_the_same_places_in_the_same_lines()
    {
        string folder = Path.Combine(House.Folder, "content", "Locales");
        var english = Shapes(Path.Combine(folder, "strings-EN.xml"));
        // Ids from both sides are compared, so a surplus one is found as well as a missing one. A
        // missing id gives null, which differs even from the empty shape of a text without marks.
        var different =
            from file in Directory.EnumerateFiles(folder, "strings-*.xml")
            let table = Shapes(file)
            from id in english.Keys.Union(table.Keys)
            where english.GetValueOrDefault(id) != table.GetValueOrDefault(id)
            let fault = !table.ContainsKey(id) ? "is missing" : !english.ContainsKey(id) ? "isn't in English" : "has other places or lines"
            select $"{Path.GetFileName(file)}: {id} {fault}\n";
        Assert.True(!different.Any(), string.Concat(different));
    }
}

using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game;

/// <summary>From the editor into files, and from there into the creator's game.</summary>
public sealed class EditorFileTests : IDisposable
{
    readonly TestGame game = new(outside: new() { Creator = true });
    readonly Designer designer;

    public EditorFileTests() => designer = new(game);

    public void Dispose() => game.Dispose();

    string PathOf(int level) => game.World.The<DataFolder>().PathOf($"Level-{level}.xml");
    (int, LevelType) Current => game.Ask(() => (UserProfile.Instance.CurrentLevel, UserProfile.Instance.CurrentLevelType));

    static string Text(Board board)
    {
        using var file = new MemoryStream();
        LevelFile.Write(new(board), file);
        return System.Text.Encoding.UTF8.GetString(file.ToArray());
    }

    [Fact]
    public void Every_packaged_level_is_the_same_board_after_the_editor_has_opened_and_saved_it()
    {
        static string Played(string path)
        {
            using var file = File.OpenRead(path);
            return LevelFile.TryLoad(file, new Random(1), out var board, out string? fault) ? Text(board) : fault + path;
        }

        var editor = designer.Open().Editor;
        foreach (string packaged in Directory.GetFiles(Path.Combine(House.Folder, "content"), "Level-*.xml", SearchOption.AllDirectories))
        {
            File.Copy(packaged, PathOf(1), overwrite: true);
            game.Do(() => editor.LoadLevel(0));
            using (var saved = File.Create(PathOf(2))) LevelFile.Write(editor.Level, saved);      // a real save waits for the disk
            Assert.Equal(Played(packaged), Played(PathOf(2)));
        }
    }

    [Fact]
    public void A_typed_number_loads_nothing_and_the_game_plays_what_was_saved_there()
    {
        designer.Open().NewBoard(BoardDesign.Hexa, 4, 3).Click("Make the walls", "On the board", "Coins", "Place", "2-2");
        game.Pass(1.1);
        designer.Type("Level", "12").Click("Done", "On the board", "Start", "1-1", "Home", "4-3", "Save");
        Assert.Equal($"Saved\n{PathOf(12)}", designer.Message);
        Assert.False(File.Exists(PathOf(1)));

        designer.Click("ok", "Ice", "1-1");
        var board = designer.Board;
        designer.Click("Play in game");
        game.Await(() => game.Front == "MainMenu");
        game.Pass(1);
        game.Press("MainMenu/play");
        game.Await(() => Gameplay.Instance is { Level: not null });
        var play = game.Ask(() => Gameplay.Instance!);
        board.lastStartPoint2 = board.lastStartPoint;
        Assert.Equal((Text(board), true), (Text(play.Board.Board), play.isBonusLevel));
    }

    [Fact]
    public void Saving_judges_anew_and_tells_what_the_game_objects_to()
    {
        designer.Open().Click("On the board", "Cut out", "10-7", "9-6", "Save");
        Assert.Equal($"No Solution\nSaved Anyway\n{PathOf(1)}\nThe game refuses it: No way leads to the goal.", designer.Message);
        designer.Click("ok", "Play in game");
        game.Pass(1);
        Assert.Equal("GameEditor", game.Front);
    }

    [Fact]
    public void Chance_places_what_is_missing_and_a_save_that_fails_says_so()
    {
        designer.Open().NewBoard(BoardDesign.Square, 2, 1).Click("On the board", "Cut out", "1-1", "Save", "ok");
        string saved = File.ReadAllText(PathOf(1));
        Assert.Contains("<StartPoint>2,1</StartPoint>\n  <EndPoint>2,1</EndPoint>", saved);
        Assert.Contains("<Difficulty>Easy</Difficulty>", saved);

        designer.Click("Cut out", "2-1", "Save");
        game.Paint();
        Assert.Equal(("Not saved\nEvery cell is cut out.", saved), (designer.Message, File.ReadAllText(PathOf(1))));

        Directory.CreateDirectory(PathOf(2));
        designer.Click("ok", "2-1").Type("Level", "2").Click("Save");
        Assert.StartsWith("Not saved", designer.Message);
    }

    [Fact]
    public void A_damaged_file_changes_neither_board_nor_number()
    {
        File.WriteAllText(PathOf(2), "<Level><Maze><Column>1111");
        Assert.StartsWith("Level-2.xml can't be read", designer.Open(2).Message);
        Assert.Equal(11, designer.Board.mazeColumns);

        var board = designer.Click("ok", "Level minus").Board;
        Assert.StartsWith("Level-2.xml", designer.Click("Level plus").Message);
        Assert.StartsWith("Level-2.xml", designer.Click("ok").Type("Level", "2").Click("Open").Message);
        Assert.Equal((1, LevelType.Regular), Current);
        Assert.Same(board, designer.Board);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(1)]
    public void A_save_sets_aside_what_it_could_not_read(int entered)
    {
        const string damaged = "<Level><Maze><Column>1111";
        File.WriteAllText(PathOf(2), damaged);
        designer.Open(entered);
        if (entered == 2) designer.Click("ok");
        else designer.Type("Level", "2");
        designer.Click("Save");
        Assert.StartsWith("Saved", designer.Message);
        Assert.Equal(damaged, File.ReadAllText(PathOf(2) + ".damaged"));
        Assert.Contains("Level-2.xml", Assert.Single(game.Log));
        game.Log.Clear();
    }

    [Fact]
    public void A_level_keeps_the_last_one_s_notes_but_not_its_design_or_coins()
    {
        File.WriteAllText(PathOf(2), "<Level><Column>1111,1111</Column></Level>");
        designer.Open().NewBoard(BoardDesign.Triangle, 4, 4).Click("Difficulty", "Fill", "Make the walls", "On the board", "Time");
        designer.Type("Seconds", "90").Click("Done", "On the board", "Coins", "At random plus", "Level plus");
        var level = designer.Editor.Level;
        Assert.Equal((90, MazeDifficulty.Medium, 0), (level.CurruntMazeTimer, level.CurruntMazeDifficulty, level.LevelAlgoType));
        Assert.Equal((BoardDesign.Square, 0, false), (level.Board.LevelBoardDesign, level.BonusCellsCount, level.FillLevel));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_house_saves_only_during_a_test(bool testing)
    {
        designer.Open().Click(testing ? ["Play here", "leave"] : ["leave"]);
        game.Await(() => game.Front == "MainMenu");
        Assert.Equal(testing, File.Exists(PathOf(1)));
    }

    [Theory]
    [InlineData("12-b", "close", 12, LevelType.Bonus)]
    [InlineData("12-x", "close", 12, LevelType.Regular)]
    [InlineData("-b", "close", 1, LevelType.Regular)]
    [InlineData("12-b", "Level minus", 11, LevelType.Regular)]
    [InlineData("1", "Level minus", 1, LevelType.Regular)]
    [InlineData("12-b", "editor", 12, LevelType.Regular)]
    public void The_creator_s_window_chooses_the_level(string typed, string key, int level, LevelType type)
    {
        game.Press("MainMenu/CreatorButton");
        game.Pass(1.1);
        designer.Type("Level", typed).Click(key);
        game.Pass(1);
        if (game.Front == "CreatorPopup") game.Press(Key.Back);
        Assert.Equal((level, type), Current);
    }

    [Fact]
    public void One_switch_brings_sound_and_packaged_levels_and_the_play_screen_steps_through_them()
    {
        game.Press("MainMenu/CreatorButton");
        game.Pass(1.1);
        designer.Click("45 s", "tSound");
        Assert.True(game.Ask(() => AudioManager.Instance.SoundStatus));
        Assert.Equal(45, game.World.The<Preferences>().GetInt("BonusTimer"));

        game.Do(() => StackManager.Instance.CloseDownTo("MainMenu"));
        game.Play(40);
        foreach (var (key, level, type) in ((string, int, LevelType)[])[("next", 40, LevelType.Bonus), ("next", 41, LevelType.Regular),
            ("previous", 40, LevelType.Bonus), ("previous", 40, LevelType.Regular), ("previous", 39, LevelType.Regular)])
        {
            designer.Click(key);
            game.Pass(4);
            Assert.Equal((level, type), Current);
        }
    }

    [Fact]
    public void Players_meet_nothing_of_it()
    {
        using var player = new TestGame();
        Assert.False(player.Press("MainMenu/CreatorButton"));
        Assert.False(player.Ask(() => StackManager.Instance.Knows("GameEditor")));
    }
}

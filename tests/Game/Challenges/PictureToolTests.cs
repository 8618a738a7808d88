using Microsoft.AspNetCore.Http;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Challenges;
using Windlings.Game.Frame;
using Windlings.Headless;
using Windlings.Hosting;

namespace Windlings.Tests.Game.Challenges;

public sealed class PictureToolTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("windlings");
    TestGame game = null!;
    Designer maker = null!;

    static string Week => Package.Text("WeeklyLevel/1/1.xml");
    static byte[] Picture => Package.Bytes("WeeklyLevel/1/1.webp");

    Manager Tool => game.Ask(() => StackManager.Instance.Find<Manager>()!);

    string PathOf(string name) => Path.Combine(folder.FullName, name);

    string Value(string field) => game.Ask(() => ((Field)Tool.Find($"{field} field")!).Value);

    /// <summary>The tool, with one folder for puzzles and pictures.</summary>
    void Open(string server = "")
    {
        File.WriteAllBytes(PathOf("1.webp"), Picture);
        game = new(1280, 800, outside: new Outside { Pictures = true }.Setting("pictureServer", server));
        maker = new Designer(game).Type("levels folder", folder.FullName).Type("images folder", folder.FullName);
    }

    void Click(params int[] cells)
    {
        foreach (int number in cells)
        {
            var at = game.Ask(() => game.PixelOf(Tool.Table.Where(Tool.Puzzle!.listOfPieces[number - 1])));
            game.World.Input.Press(1, at);
            game.World.Input.Release(1, at);
        }
    }

    /// <summary>What the error line says is in the log, too.</summary>
    void Expect(string error)
    {
        Assert.Equal(error, Tool.showError);
        Assert.Equal(error, game.Log.LastOrDefault(""));
        game.Log.Clear();
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_puzzle_is_made_saved_and_loaded_again()
    {
        Open();
        maker.Type("image", "1.webp").Type("grid size", "6").Click("Generate", "Hide or show");
        Click(31, 8, 8);
        maker.Click("As obstacle", "obstacle 3");
        Click(36);
        maker.Click("Group by hand", "group 4");
        Click(15, 16, 36);
        maker.Type("groups", "5").Click("make groups");
        game.Await(() => Tool.Find("Group_4") != null);
        maker.Click("Group_1").Type("level", "007").Click("Save", "Reset");
        Assert.Null(Tool.Puzzle);

        maker.Type("level", "7").Click("Load");
        var puzzle = Tool.Puzzle!;
        Assert.Equal([(31, 0), (36, 3)],
            puzzle.listOfPieces.Where(cell => !cell.isVisible).Select(cell => (cell.pieceId, cell.obstacleId)));
        Assert.Equal([15, 16], puzzle.Group(4).Select(cell => cell.pieceId));
        Assert.Equal((646, 780, "1.webp"), (Tool.Table.selectedImageBg!.Width, Tool.Table.selectedImageBg.Height, puzzle.ImagePath));
        maker.Type("level", "8").Click("Save");
        Assert.Equal(File.ReadAllText(PathOf("7.xml")), File.ReadAllText(PathOf("8.xml")));
    }

    [Theory]
    [InlineData("true")]
    [InlineData("false")]
    public void A_week_keeps_its_days(string isReady)
    {
        File.WriteAllText(PathOf("1.xml"), Week.Replace(">true<", $">{isReady}<"));
        Open();
        maker.Type("level", "1").Click("Load").Type("level", "2").Click("Save");
        Assert.Equal(File.ReadAllText(PathOf("1.xml")), File.ReadAllText(PathOf("2.xml")));
    }

    [Fact]
    public void Saving_waits_for_the_groups_that_are_being_made()
    {
        Open();
        maker.Click("Colours, no picture").Type("grid size", "6").Click("Generate").Type("groups", "5").Click("make groups");
        maker.Type("level", "7").Click("Save").Type("level", "8");
        Assert.False(File.Exists(PathOf("7.xml")));
        game.Await(() => Tool.Find("Group_4") != null);
        Assert.Equal(["1.webp", "7.xml"], folder.GetFiles().Select(file => file.Name).Order());
        Assert.DoesNotContain("GroupId=\"0\"", File.ReadAllText(PathOf("7.xml")));
    }

    [Fact]
    public void A_save_that_another_grid_has_overtaken_is_not_lost_in_silence()
    {
        Open();
        maker.Click("Colours, no picture").Type("grid size", "6").Click("Generate").Type("groups", "5").Click("make groups");
        maker.Type("level", "7").Click("Save", "Reset");
        Expect("The level before was not saved: its groups were still being made");
        maker.Click("Generate", "Reset");
        Assert.Equal("", Tool.showError);
    }

    [Theory]
    [InlineData("grid size", "x", "Generate", "Please input valid Grid Size for level Create")]
    [InlineData("groups", "2", "make groups", "Please input more then 2 group for level Create")]
    [InlineData("level", "0", "Save", "Please input level no for save or load")]
    [InlineData("level", "2", "Load", "There is no file available for input level Number")]
    [InlineData("level", "../1", "Load", "../1.xml is no plain file name")]
    [InlineData("levels folder", "/no/such", "Save", "Please input valid path for level save or load")]
    [InlineData("image", "none.jpg", "Generate", "Image not present at path")]
    [InlineData("image", "1.xml", "Generate", "Please Select image for create level (1.xml: It is no picture.)")]
    [InlineData("grid size", "10", "Generate,Save", "Please Manage grid as per our limit of show hexa count <= 88.")]
    [InlineData("level", "1", "Reset,Save", "There is no grid or level data available")]
    public void What_is_amiss_stands_on_the_error_line(string field, string text, string keys, string error)
    {
        File.WriteAllText(PathOf("1.xml"), Week);
        Open();
        maker.Type("level", "1").Click("Load").Type(field, text).Click(keys.Split(','));
        Expect(error);
    }

    [Fact]
    public void The_level_arrows_pass_strays_by_and_a_damaged_file_leaves_the_grid()
    {
        foreach (string name in (string[])["2.xml", "10.xml", "notes.xml"]) File.WriteAllText(PathOf(name), Week);
        File.WriteAllText(PathOf("11.xml"), Week.Replace("7,7,7", "7"));
        Open();
        maker.Type("level", "5").Click("previous level", "previous level");
        Assert.Equal("2", Value("level"));
        maker.Click("next level", "next level");
        Expect("11.xml is damaged: GridData needs three numbers.");
        Assert.NotNull(Tool.Puzzle);
        maker.Click("next level");
        Expect("There is no next level available");
    }

    [Fact]
    public void Old_files_get_their_new_names_unless_those_are_taken()
    {
        File.WriteAllText(PathOf("Level-7.xml"), Week.Replace(">1.webp<", @">C:\pics\1.webp<"));
        File.WriteAllText(PathOf("Level-8.xml"), Week);
        File.WriteAllText(PathOf("8.xml"), "newer");
        Open();
        maker.Type("level", "7").Click("Load");
        Expect("Level-8.xml keeps its name: 8.xml is there already");
        Assert.Equal(["1.webp", "7.xml", "8.xml", "Level-8.xml"],
            folder.GetFiles().Select(file => file.Name).Order(StringComparer.Ordinal));
        Assert.Equal(("1.webp", "newer"), (Tool.Puzzle!.ImagePath, File.ReadAllText(PathOf("8.xml"))));
    }

    [Fact]
    public void Cells_that_touch_no_others_end_the_search_for_groups()
    {
        Open();
        maker.Click("Colours, no picture").Type("grid size", "4").Click("Generate", "Hide or show");
        Click([.. Enumerable.Range(1, 16).Except([1, 4, 13, 16])]);
        maker.Type("groups", "4").Click("make groups");
        game.Pass(600, .25);
        Expect("No good groups were found in 200 tries");
    }

    [Fact]
    public void A_picture_from_the_server_is_saved_beside_its_puzzle_and_a_dead_server_is_told()
    {
        using var server = new TestServer();
        server.Intercept = async http =>
        {
            if (http.Request.Path == "/Test-Levels/TesselkPuzzle/b.png") await http.Response.Body.WriteAsync(Picture);
            else await http.Response.WriteAsync("""<a href="../up.jpg"> <a href="a.jpg"> <a href="x.txt"> <a href="b.png">""");
            return true;
        };
        Open($"{server.Address}");
        maker.Type("grid size", "5").Click("Server");
        Assert.Equal("a.jpg", Value("image"));
        maker.Click("next image").Type("level", "3").Click("Save");
        Assert.Contains("<ImagePath>b.png</ImagePath>", File.ReadAllText(PathOf("3.xml")));
        Assert.Equal([0xFF, 0xD8], File.ReadAllBytes(PathOf("b.png"))[..2]);

        maker.Click("Server").Type("level", "4").Click("Save");      // the list begins anew, and the grid stays
        Assert.Equal(File.ReadAllText(PathOf("3.xml")), File.ReadAllText(PathOf("4.xml")));
        Assert.False(File.Exists(PathOf("a.jpg")));

        maker.Click("Folder").Type("image", "1.webp").Click("Generate", "Server", "Save");
        Assert.Contains("<ImagePath>1.webp</ImagePath>", File.ReadAllText(PathOf("4.xml")));
        Assert.Equal(Picture, File.ReadAllBytes(PathOf("1.webp")));

        server.Stop();
        maker.Click("Server");
        Assert.StartsWith("The server has listed no images", Tool.showError);
        game.Log.Clear();
    }
}

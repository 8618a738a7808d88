using System.Text;

namespace Windlings.Rules.Tests;

public class LevelFileTests
{
    /// <summary>Two columns of two cells, open all round but for the wall between 1-1 and 2-1.</summary>
    const string Small = """
        <Level>
          <MazeType>0</MazeType>
          <Maze><Column>1101,1010</Column><Column>1101,0110</Column></Maze>
          <StartPoint>1,1</StartPoint>
          <EndPoint>2,1</EndPoint>
        </Level>
        """;

    [Theory]
    [InlineData("1101,1010</Column><Column>1101,0110", "1101,1010</Column><Column>1101,1110", "No way leads to the goal.")]     // a "0" on one side only
    [InlineData("<StartPoint>1,1", "<StartPoint> 1.0 , 1 ,7", null)]
    [InlineData("<MazeType>0", "<MazeType>none", null)]
    [InlineData("<MazeType>0", "<MazeType>9", null)]
    [InlineData("<StartPoint>1,1</StartPoint>", "", "The level has no start or no goal.")]
    [InlineData("<StartPoint>1,1", "<StartPoint>2,1", "No way leads to the goal.")]
    [InlineData("<EndPoint>2,1", "<EndPoint>2,3", "\"EndPoint\" has a position beside the board.")]
    [InlineData("<EndPoint>2,1", "<EndPoint>1e99,1", "\"EndPoint\" has a position beside the board.")]
    [InlineData("<EndPoint>2,1", "<EndPoint>2;1", "\"EndPoint\" has a position that is none.")]
    [InlineData("</Level>", "<Ice></Ice></Level>", "\"Ice\" has a position that is none.")]
    [InlineData("</Level>", "<Ice>1,1;1,1;1,1;1,1;1,1</Ice></Level>", "\"Ice\" is too long.")]
    [InlineData("</Level>", "<MaskedCells>1,2</MaskedCells></Level>", "No way leads to the goal.")]
    [InlineData("</Level>", "<Enemy><Point>1,2</Point></Enemy></Level>", "A hazard without \"Speed\".")]
    [InlineData("<Column>1101,0110</Column>", "<Column>1101,0110,1111</Column>", "Column 2 has more than 2 cells.")]
    [InlineData("Column>", "Row>", "No board has 0 columns and 0 rows.")]
    [InlineData("</Level>", "", "Unexpected end of file")]
    [InlineData("<Level>", "<!DOCTYPE a [<!ENTITY b SYSTEM \"file:///etc/passwd\">]><Level>&b;", "For security reasons DTD is prohibited")]
    public void A_file_gives_a_board_that_can_be_won_or_one_clear_fault(string text, string instead, string? expected)
    {
        Assert.Contains(text, Small);
        bool loaded = LevelFile.TryLoad(File(Small.Replace(text, instead)), new Random(1), out var board, out string? fault);
        Assert.Equal(expected is null, loaded);
        Assert.Equal(loaded, board is not null);
        if (!loaded) Assert.StartsWith(expected!, fault);
    }

    public static TheoryData<string, Func<string>> Hostile => new()
    {
        { "The 'aaa", () => $"<{Many("a", 100_000)}></b>" },
        { "The input document has exceeded", () => Many("<a>", 1_000_000) },
        { "No board has 51 columns", () => $"<Level>{Many("<Column>0</Column>", 51)}</Level>" },
        {
            "The enemies walk", () => $"<Level>{Many($"<Column>0000{Many(",0000", 49)}</Column>", 50)}<StartPoint>1,1</StartPoint><EndPoint>9,9</EndPoint>"
                + string.Concat("234".Select(x =>
                    $"<Enemy><Point>{x},5</Point><Speed>1</Speed><Left>50</Left><Right>50</Right><Up>50</Up><Down>50</Down></Enemy>"))
                + "</Level>"
        },
    };

    static string Many(string text, int times) => string.Concat(Enumerable.Repeat(text, times));

    [Theory]
    [MemberData(nameof(Hostile))]
    public void A_file_that_would_keep_the_game_busy_ends_in_a_short_fault(string expected, Func<string> text)
    {
        Assert.False(LevelFile.TryLoad(File(text()), new Random(1), out _, out string? fault));
        Assert.StartsWith(expected, fault);
        Assert.InRange(fault.Length, 1, 200);
    }

    [Fact]
    public void Everything_that_a_file_places_lies_on_the_board()
    {
        var board = Load(Small.Replace("</Level>", """
            <StartPointOpponent>2,2</StartPointOpponent>
            <Ice>1,2</Ice>
            <TeleportCells>1,1;1,2;1,1;2,2;2,1</TeleportCells>
            <Enemy><Point>1,2</Point><Speed>x</Speed><Left>1</Left><Right>0</Right><Up>-1</Up><Down>y</Down></Enemy>
            <Enemy><Point>2,2</Point><Speed>1</Speed><Left>0</Left><Right>0</Right><Up>0</Up><Down>0</Down></Enemy>
            <Enemy><Point>2,2</Point><Speed>1</Speed><Left>0</Left><Right>0</Right><Up>0</Up><Down>0</Down></Enemy>
            <Trap><Point>1,2</Point><Dir>3</Dir><Speed>.5</Speed><Delay>Infinity</Delay></Trap>
            <Trap><Point>1,2</Point><Dir>1</Dir><Speed>1</Speed><Delay>1</Delay></Trap>
            </Level>
            """));
        Assert.Equal(new Cell(2, 2), board.lastStartPoint2);
        Assert.True(board.IsIce(new(1, 2)));
        // 1-1 was named twice and is none; the last cell of three has no partner.
        Assert.Equal([new Teleporter(new(1, 2), new(2, 2))], board.teleporterList);
        Assert.Equal([new Enemy(new(1, 2), 0, 1, 0, -1, 0)], board.EnemyCell);
        // The second cannon would hang in an open passage.
        Assert.Equal([new Trap(new(1, 2), TrapDirection.Left, .5f, 1000)], board.trapList);
    }

    [Fact]
    public void Missing_coins_are_drawn_beside_start_and_goal()
    {
        var board = Load(Small.Replace("</Level>", "<BonusCells>1-2</BonusCells><BonusCellsCount>9</BonusCellsCount></Level>"));
        Assert.Equal([new(1, 2), new(2, 2)], board.Coins);
        Assert.True(board.isBonusLevel);
    }

    [Fact]
    public void A_level_that_fills_the_screen_grows_a_maze_with_one_door()
    {
        string fill = Small.Replace("1101,0110</Column>", "1001,0110</Column><Column>0101,1110</Column>")
            .Replace("</Level>", "<Fill>True</Fill></Level>");
        var board = Load(fill);
        Assert.Equal((3, 3), (board.mazeColumns, board.mazeRows));
        Assert.Single(board.AllWalls, wall => wall.FirstCell.Y == 2 && wall.SecondCell.Y == 3 && board.Leads(wall.FirstCell, wall.Side));
        Assert.Equal(5 + 2 + 1, board.AllWalls.Count(wall => board.Leads(wall.FirstCell, wall.Side)));
        Assert.Equal(Passages(board), Passages(Load(fill)));
        Assert.Equal(new Cell(2, 3), Load(fill.Replace("<EndPoint>2,1", "<EndPoint>2,3")).lastEndPoint);
    }

    [Fact]
    public void Every_packaged_level_survives_being_written()
    {
        foreach (string path in Content.Levels())
        {
            var level = Read(new MemoryStream(System.IO.File.ReadAllBytes(path)));
            var again = Read(Written(level));
            Assert.Equal(Passages(level.Board), Passages(again.Board));
            Assert.Equal(Encoding.UTF8.GetString(Written(level).ToArray()), Encoding.UTF8.GetString(Written(again).ToArray()));
        }
    }

    static string Passages(Board board) => string.Join(' ', board.AllWalls.Where(wall => board.Leads(wall.FirstCell, wall.Side)));

    static MemoryStream File(string text) => new(Encoding.UTF8.GetBytes(text));

    static MemoryStream Written(Level level)
    {
        var file = new MemoryStream();
        LevelFile.Write(level, file);
        file.Position = 0;
        return file;
    }

    static Level Read(Stream file) => LevelFile.TryRead(file, out var level, out string? fault) ? level : throw new FormatException(fault);

    static Board Load(string text) =>
        LevelFile.TryLoad(File(text), new Random(1), out var board, out string? fault) ? board : throw new FormatException(fault);
}

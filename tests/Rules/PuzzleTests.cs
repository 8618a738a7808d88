using System.Numerics;
using System.Text;
using Windlings.Rules.Tests;

namespace Windlings.Rules.Tests;

public class PuzzleTests
{
    static string Document(int week) => File.ReadAllText($"{Content.Root}/WeeklyLevel/{week}/{week}.xml");

    static string Written(HexaPuzzle puzzle) =>
        Encoding.UTF8.GetString(PuzzleFile.Write(puzzle, File.ReadAllText($"{Content.Root}/Level-Template.txt")));

    static (HexaPuzzle? Puzzle, string? Fault) Read(string xml) =>
        PuzzleFile.TryRead(new MemoryStream(Encoding.UTF8.GetBytes(xml)), out var puzzle, out string? fault)
            ? (puzzle, puzzle.NoWeek) : (null, fault);

    [Theory]
    [InlineData(5, 1, -204, 300, 0, 540 / 660f)]
    [InlineData(5, 13, 0, 60, 204 / 544f, 300 / 660f)]
    [InlineData(4, 1, -204, 300, 0, 420 / 540f)]
    [InlineData(4, 16, 102, -120, 306 / 442f, 0)]
    public void A_new_grid_lies_on_its_picture(int size, int number, float x, float y, float left, float up)
    {
        var cell = HexaPuzzle.CreateNewPuzzle(size, size, pictured: true).listOfPieces[number - 1];
        Assert.Equal((new Vector2(x, y), new Vector2(left, up)), (cell.originalPosition, cell.matMainTextureOffset));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    public void An_outline_runs_between_cells_of_different_groups(int size)
    {
        var puzzle = HexaPuzzle.CreateNewPuzzle(size, size, pictured: false);
        var middle = puzzle.listOfPieces.Single(cell => cell.originalPosition == new Vector2(0, 60));
        foreach (var cell in puzzle.listOfPieces.Where(cell => cell.originalPosition is { X: 0, Y: 60 or 180 } or { X: 102, Y: 0 }))
            cell.groupId = 1;
        puzzle.SetBevelEffect(1);
        Assert.Equal([false, true, false, true, true, true],
            [middle.topConnect, middle.topRightConnect, middle.bottomRightConnect, middle.bottomConnect,
                middle.bottomLeftConnect, middle.topLeftConnect]);
        Assert.Equal((new Vector2(238, 300), new Vector2(-51, -30)), (middle.groupSize, middle.inGroupPosition));
        Assert.Contains(
            "LeftConnect='false' RightConnect='true' TopLeftConnect='true' BottomLeftConnect='true' TopRightConnect='true' "
                + "BottomRightConnect='false' InGroupPosition='-51,-30'",
            Written(puzzle).Replace('"', '\''));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_packaged_weeks_are_sound_and_are_written_as_they_were_read(int week)
    {
        var (puzzle, fault) = Read(Document(week));
        Assert.Null(fault);
        Assert.Equal(Document(week), Written(puzzle!));
    }

    [Theory]
    [InlineData(">true<", ">True<", null)]
    [InlineData("Day_7=\"7\"", "Day_7=\" 9, 7\"", null)]
    [InlineData("Day_7=\"7\"", "Day_7=\"9\"", "day 7 has no cells")]
    [InlineData("Day_7=\"7\"", "", "WeeklyLevels has no Day_7.")]
    [InlineData(">true<", ">false<", "it is no weekly puzzle")]
    [InlineData("Level-Main", "Other", "it is no weekly puzzle")]
    [InlineData("RowId=\"0\" ColId=\"1\"", "RowId=\"9\" ColId=\"1\"", "its first cells are missing")]
    [InlineData("ObstacleId=\"0\"", "", "BlockData has no ObstacleId.")]
    [InlineData("\"-306,360\"", "\"NaN,360\"", "NaN is out of range.")]
    [InlineData("7,7,7", "7,7", "GridData needs three numbers.")]
    public void A_damaged_week_says_what_is_wrong(string sound, string changed, string? fault) =>
        Assert.Equal(fault, Read(Document(1).Replace(sound, changed)).Fault);

    [Fact]
    public void Groups_grow_round_those_that_are_fixed()
    {
        for (int seed = 0; seed < 50; seed++)
        {
            var (puzzle, maker) = (HexaPuzzle.CreateNewPuzzle(7, 7, pictured: false), new GroupMaker(new(seed)));
            PieceDetails[] painted = [.. puzzle.listOfPieces.Where(cell => cell is { rowId: 3 or 4, colId: 2 or 3 })];
            foreach (var cell in painted) (cell.groupId, cell.isManuallySet) = (4, true);
            puzzle.listOfPieces[48].isVisible = false;
            for (int tries = 0; tries < 200 && !maker.IsAccepted; tries++) _ = maker.GroupGenerate(puzzle, 6).Count();

            Assert.True(maker.IsAccepted);
            Assert.InRange(puzzle.totalGeneratedGroup, 3, 7);
            Assert.Equal(painted, puzzle.Group(4));
            Assert.Equal(0, puzzle.listOfPieces[48].groupId);
        }
    }

    [Fact]
    public void Beside_holes_every_cell_belongs_to_a_group()
    {
        for (int seed = 0; seed < 50; seed++)
        {
            var (puzzle, maker) = (HexaPuzzle.CreateNewPuzzle(7, 7, pictured: false), new GroupMaker(new(seed)));
            foreach (int hole in (int[])[9, 12, 24, 30, 32, 40]) puzzle.listOfPieces[hole].isVisible = false;
            for (int tries = 0; tries < 200 && !maker.IsAccepted; tries++) _ = maker.GroupGenerate(puzzle, 12).Count();
            Assert.True(maker.IsAccepted);
            Assert.Empty(puzzle.Group(0));
        }
    }

    /// <summary>Cells that touch no other make groups of one.</summary>
    [Theory]
    [InlineData("1 2 4 5 25", true)]
    [InlineData("1 2 5 25", false)]
    public void One_group_of_a_single_cell_will_do_and_two_will_not(string visible, bool accepted)
    {
        var (puzzle, maker) = (HexaPuzzle.CreateNewPuzzle(5, 5, pictured: false), new GroupMaker(new(1)));
        foreach (var cell in puzzle.listOfPieces)
        {
            cell.isVisible = visible.Split(' ').Contains($"{cell.pieceId}");
            if (cell.pieceId <= 2) (cell.groupId, cell.isManuallySet) = (1, true);
        }
        if (accepted) foreach (var cell in puzzle.listOfPieces.Skip(3).Take(2)) (cell.groupId, cell.isManuallySet) = (2, true);
        _ = maker.GroupGenerate(puzzle, 3).Count();
        Assert.Equal(accepted, maker.IsAccepted);
    }

    [Fact]
    public void A_photo_covers_its_frame_whatever_is_done_to_it()
    {
        var dice = new Random(1);
        foreach (var size in (Vector2[])[new(400, 600), new(5000, 300), new(1, 1)])
        {
            var framing = new Framing(size);
            for (int i = 0; i < 200; i++)
            {
                var anywhere = new Vector2(dice.Next(-900, 900), dice.Next(-900, 900));
                framing = dice.Next(4) switch
                {
                    0 => framing.Moved(anywhere),
                    1 => framing.Zoomed(dice.NextSingle() * 4, anywhere),
                    2 => framing.Turned(),
                    _ => framing.Mirrored(),
                };
                var half = (framing.Turns % 2 == 0 ? size : new(size.Y, size.X)) * framing.Scale / 2;
                Assert.True(half - Vector2.Abs(framing.Middle) - Framing.Frame / 2 is { X: > -.01f, Y: > -.01f }, $"{framing}");
            }
        }
    }
}

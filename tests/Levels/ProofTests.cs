using Windlings.Rules;

namespace Windlings.Levels.Tests;

public class ProofTests
{
    [Fact]
    public void Every_packaged_level_keeps_its_promises() => Assert.Equal("", string.Join("\n", Proof.Faults()));

    [Theory]
    [InlineData("classic", 200)]
    [InlineData("classic1", 50)]
    [InlineData("enemy", 100)]
    [InlineData("hard", 100)]
    [InlineData("slippery", 100)]
    [InlineData("trap", 100)]
    [InlineData("multiplayer", 195)]
    [InlineData("multiplayer2", 105)]
    [InlineData("multiplayerai", 3)]
    public void Each_number_that_the_game_counts_on_is_ordered_once(string set, int count)
    {
        var orders = LevelSet.Find(set)[0].Orders.ToLookup(order => order.Type == LevelType.Bonus);
        Assert.Equal(Enumerable.Range(1, count), orders[false].Select(order => order.Number));
        Assert.Equal(set == "classic", orders[true].Any());
        if (!set.StartsWith("classic", StringComparison.Ordinal)) return;

        // The lessons on swiping rely on these two.
        Assert.Equal(BoardDesign.Square, orders[false].First().Design);
        Assert.Equal(26, LevelSet.Find(set)[0].Orders.First(order => order.Design == BoardDesign.Hexa).Number);
    }

    [Theory]
    [InlineData("<Column>1", "<Column>0", "an open rim")]
    [InlineData("<Fill>false", "<Fill>true", "another board at each start")]
    public void The_proof_reads_the_file_itself(string text, string instead, string expected)
    {
        string file = File.ReadAllText(Path.Combine(LevelSet.Content, "Levels-Trap/Level-1.xml")).Replace(text, instead);
        Assert.Null(Proof.Read(System.Text.Encoding.UTF8.GetBytes(file), out string? fault));
        Assert.Contains(expected, fault);
    }

    /// <summary>One of each design, with whatever chance, arithmetic and number of cores could change.</summary>
    [Theory]
    [InlineData("classic", "36")]
    [InlineData("enemy", "21")]
    [InlineData("slippery", "31")]
    [InlineData("trap", "16")]
    public void The_same_order_makes_the_packaged_level_again(string set, string number)
    {
        var order = LevelSet.Find(set, number)[0].Orders[0];
        using var file = new MemoryStream();
        LevelFile.Write(new Level(Workshop.Make(order).Draft.Board), file);
        Assert.Equal(File.ReadAllBytes(Path.Combine(LevelSet.Content, order.File)), file.ToArray());
    }

    // A small fault in a good level, and what the proof says about it.
    public static TheoryData<string, string, Action<Board>, string> Faults => new()
    {
        { "classic", "60", board => board.lastEndPoint = board.Behind(board.lastStartPoint,
            new Draft(board).OpenSides(board.lastStartPoint).First()), "swipes lead" },
        { "classic", "60", board => board.Coins.Add(board.lastEndPoint), "Coins lie" },
        { "classic", "60", board => board.SetIce(board.lastEndPoint, true), "The ice at" },
        { "classic", "60", board => board.teleportCells.AddRange([.. board.allCells.Where(cell => board.Exits(cell) == 1).Take(2)]), "is of no use" },
        { "classic", "15", board => { foreach (var wall in board.AllWalls) board.Open(wall.FirstCell, wall.Side); }, "the curve wants" },
        { "enemy", "30", board => board.EnemyCell.Add(new Enemy(board.lastStartPoint)), "leaves no safe place" },
        { "enemy", "30", board => board.EnemyCell[0] = board.EnemyCell[0] with { speed = 3 }, "careful players wait" },
        { "trap", "30", board => board.trapList[0] = board.trapList[0] with { delay = 0, speed = 9 }, "careful players have" },
        { "trap", "41", board => board.trapList[0] = board.trapList[0] with { dir = TrapDirection.T_Up_Left }, "is off the way" },
        { "trap", "30", board => board.trapList.Clear(), "wants cannons" },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void The_proof_finds(string set, string number, Action<Board> spoil, string fault)
    {
        var order = LevelSet.Find(set, number)[0].Orders[0];
        var board = Proof.Read(order, out _)!;
        Assert.Empty(Proof.Faults(order, board));
        spoil(board);
        Assert.Contains(Proof.Faults(order, board), found => found.Contains(fault));
    }
}

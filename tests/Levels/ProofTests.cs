using Windlings.Rules;

namespace Windlings.Levels.Tests;

public class ProofTests
{
    [Fact]
    public void Every_packaged_level_keeps_its_promises() => Assert.Equal("", string.Join("\n", Proof.Faults()));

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
        { "classic", "60", board => board.lastEndPoint = board.Behind(board.lastStartPoint, new Draft(board).OpenSides(board.lastStartPoint).First()), "swipes lead" },
        { "classic", "60", board => board.Coins.Add(board.lastEndPoint), "Coins lie" },
        { "classic", "60", board => board.SetIce(board.lastEndPoint, true), "The ice at" },
        { "classic", "60", board => board.teleportCells.AddRange([.. board.allCells.Where(cell => board.Exits(cell) == 1).Take(2)]), "is of no use" },
        { "classic", "60", board => { foreach (var wall in board.AllWalls) board.Open(wall.FirstCell, wall.Side); }, "the curve wants" },
        { "enemy", "30", board => board.EnemyCell.Add(new Enemy(board.lastStartPoint)), "leaves no safe place" },
        { "enemy", "30", board => board.EnemyCell[0] = board.EnemyCell[0] with { speed = 3 }, "careful players wait" },
        { "trap", "30", board => board.trapList[0] = board.trapList[0] with { delay = 0, speed = 9 }, "careful players have" },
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

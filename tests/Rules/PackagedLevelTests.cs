namespace Windlings.Rules.Tests;

public class PackagedLevelTests
{
    [Fact]
    public void Every_level_is_won_by_swiping_the_solvers_way()
    {
        var faults = new List<string>();
        foreach (string path in Content.Levels())
        {
            using var file = File.OpenRead(path);
            if (!LevelFile.TryLoad(file, new Random(1), out var board, out string? fault)) faults.Add($"{path}: {fault}");
            else
                foreach (var start in new[] { board.lastStartPoint, board.lastStartPoint2 }.Distinct())
                    if (Play(board, start) != board.lastEndPoint) faults.Add($"{path}: lost from {start}");
        }
        Assert.Empty(faults);
    }

    /// <summary>Draws the finger from cell to cell, as a player would, and takes what the game makes of it.</summary>
    static Cell Play(Board board, Cell token)
    {
        foreach (var walk in Solver.FindWay(board, token))
        {
            var drag = board.Geometry.Centre(walk.Steps[0].Cell) - board.Geometry.Centre(token);
            token = Corridor.Follow(board, token, Swipe.Towards(board, token, drag)).End;
        }
        return token;
    }
}

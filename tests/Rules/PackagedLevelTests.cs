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

    [Fact]
    public void No_hint_from_any_stop_leads_away_from_home() => Assert.Empty(
        Content.Levels().AsParallel().SelectMany(path =>
        {
            using var file = File.OpenRead(path);
            Assert.True(LevelFile.TryLoad(file, new Random(1), out var board, out _));
            var solver = new Solver(board);
            int Swipes(Cell from) => new Stops(board, from).WayTo(board.lastEndPoint).Count;
            return from stop in new Stops(board, board.lastStartPoint).All
                   let swipes = Swipes(stop.Cell)
                   where swipes > 0 && Hint.Stretch(board, solver.BestWay(stop.Cell), 5)[^1].Cell is var end
                       && end != board.lastEndPoint && Swipes(end) is var left && (left == 0 || left > swipes)
                   select $"{path}: from {stop.Cell}";
        }));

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

using static Windlings.Rules.BoardDesign;

namespace Windlings.Rules.Tests;

public class HazardTests
{
    [Theory]
    // A room of three by three with a wall before 3-1, which only a way round leads to.
    [InlineData("1-1 Right; 1-1 Up Right Right; 3-1 Up", "1-1", 1, 1, 1, 1, "1-1 2-1 1-2 2-2")]
    [InlineData("1-1 Right; 1-1 Up Right Right; 3-1 Up", "1-1", 0, 2, 0, 0, "1-1 2-1")]
    [InlineData("1-1 Right; 1-1 Up Right Right; 3-1 Up", "1-1", -1, -1, -1, 0, "1-1 2-1 1-2 2-2 3-2 3-1")]
    [InlineData("1-1 Right; 1-1 Up Right Right; 3-1 Up", "1-1", 2147483647, 2147483647, 0, -7, "1-1 2-1")]
    public void A_creature_has_the_cells_it_can_reach_within_its_limits(string maze, string cell, int left, int right, int up, int down, string area)
    {
        var enemy = new Enemy(Maze.Cell(cell), 1, left, right, up, down);
        Assert.Equal(area.Split(' ').Order(), enemy.Area(Maze.Of(Square, 3, 3, maze)).Select(c => c.ToString()).Order());
    }

    [Fact]
    public void On_rings_limits_reach_across_twelve_oclock_and_widen_outwards()
    {
        var board = new Board(Circle, 4, 1);
        foreach (var wall in board.AllWalls) board.Open(wall.FirstCell, wall.Side);
        Assert.Equal("2-1 2-6 3-1 3-11 3-12 3-2", string.Join(' ', new Enemy(new(2, 1), 1, 0, 1, 0, 1).Area(board).Select(c => c.ToString()).Order()));
    }

    [Fact]
    public void A_creature_turns_back_only_in_dead_ends_and_takes_no_teleporter()
    {
        // A ring of four cells with a dead end at 3-1, which is a teleporter cell.
        var board = Maze.Of(Square, 3, 3, "1-1 Right Up Left Down; 2-1 Right; gates 3-1 3-3");
        var walk = new EnemyWalk(board, new Enemy(new(1, 1)));
        var chance = new Random(3);
        var been = new List<Cell> { walk.Cell };
        for (int i = 0; i < 200; i++)
        {
            walk.MoveTo(walk.Next(chance));
            if (been.Count > 1 && walk.Cell == been[^2]) Assert.Equal(new Cell(3, 1), been[^1]);
            been.Add(walk.Cell);
        }
        Assert.Equal(5, been.Distinct().Count());

        var alone = new EnemyWalk(board, new Enemy(new(1, 3)));
        Assert.Equal(new Cell(1, 3), alone.Next(chance));
    }

    [Theory]
    [InlineData(Square, "2-1 Up Up", "2-3", TrapDirection.Up, "2-3 2-2 2-1")]
    [InlineData(Square, "1-1 Right", "1-1", TrapDirection.Left, "1-1 2-1")]
    [InlineData(Square, "1-1 Right", "1-1", TrapDirection.Right, "1-1")]
    [InlineData(Hexa, "1-1 UpRight UpRight", "1-1", TrapDirection.DownLeft, "1-1 1-2 2-3")]
    [InlineData(Triangle, "1-1 Right Right", "1-1", TrapDirection.T_Left_Right, "1-1 2-1 3-1")]
    [InlineData(Triangle, "1-1 Right Right", "2-1", TrapDirection.T_Up_Left, "")]
    [InlineData(Triangle, "1-1 Right Right", "2-1", TrapDirection.Up, "")]
    [InlineData(Circle, "1-1 Right Right Right Right Right Right", "1-1", TrapDirection.Left, "1-1 1-2 1-3 1-4 1-5 1-6")]
    public void A_shot_flies_to_the_first_wall(BoardDesign design, string maze, string cell, TrapDirection dir, string track) =>
        Assert.Equal(track, string.Join(' ', new Trap(Maze.Cell(cell), dir).Track(Maze.Of(design, 3, 3, maze))));
}

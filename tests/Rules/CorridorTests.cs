using static Windlings.Rules.BoardDesign;
using static Windlings.Rules.Direction;

namespace Windlings.Rules.Tests;

public class CorridorTests
{
    // What happens, the board, the swipe from 1-1, the cells passed.
    public static TheoryData<string, BoardDesign, string, Direction, string> Swipes => new()
    {
        { "a corridor is walked to its end", Square, "1-1 Right Right Right", Right, "2-1 3-1 4-1" },
        { "bends are no choice", Square, "1-1 Right Up Left", Right, "2-1 2-2 1-2" },
        { "a junction is", Square, "1-1 Right Right; 2-1 Up", Right, "2-1" },
        { "a wall is a wall", Square, "1-1 Up", Right, "" },
        { "ice carries straight over a junction", Square, "1-1 Right Right Right; 2-1 Up; ice 2-1", Right, "2-1 3-1 4-1" },
        { "and stops where straight on is closed", Hexa, "1-1 UpRight Right; 1-2 LeftUp; ice 1-2", UpRight, "1-2" },
        { "a single way on beats ice", Square, "1-1 Right Up; ice 2-1", Right, "2-1 2-2" },
        { "ice on hexagons", Hexa, "1-1 UpRight UpRight UpRight; 1-2 Right; ice 1-2", UpRight, "1-2 2-3 2-4" },
        { "ice leads outwards while there is one way", Circle, "1-1 LeftUp LeftUp LeftUp; 2-1 Right; ice 2-1 3-1", LeftUp, "2-1 3-1 4-1" },
        { "and stops where the ring splits both ways", Circle, "1-1 LeftUp LeftUp; 2-1 UpRight; ice 2-1", LeftUp, "2-1" },
        { "a pocket on triangles is passed by", Triangle, "1-1 Right Right Right; 2-1 Up", Right, "2-1 3-1 4-1" },
        { "unless home is in it", Triangle, "1-1 Right Right Right; 2-1 Up; goal 2-2", Right, "2-1" },
        { "the goal ends a walk", Square, "1-1 Right Right Right; goal 2-1", Right, "2-1" },
        { "nobody leaves the goal", Square, "1-1 Right; goal 1-1", Right, "" },
        { "except on bonus levels", Square, "1-1 Right; goal 1-1; bonus", Right, "2-1" },
        { "a teleporter sends the token on", Square, "1-1 Right; 1-3 Right Right; gates 2-1 1-3", Right, "2-1 1-3 2-3 3-3" },
        { "a choice behind it stops it", Square, "1-1 Right; 1-3 Right; 1-3 Up; gates 2-1 1-3", Right, "2-1 1-3" },
        { "gates without end are left", Square, "1-1 Right; 1-3 Right; gates 2-1 1-3 2-3 1-1", Right, "2-1 1-3 2-3 1-1" },
        { "a closed ring is walked once", Circle, "1-1 Right Right Right Right Right Right", Right, "1-2 1-3 1-4 1-5 1-6 1-1" },
    };

    [Theory]
    [InlineData("1-1 Right Right Right", true)]
    [InlineData("1-1 Right Right", false)]
    [InlineData("1-1 Right; goal 2-1", true)]
    public void A_way_is_marked_that_leads_home_or_on(string maze, bool marked) =>
        Assert.Equal(marked, Corridor.havePathAheadForTwoSteps(Maze.Of(Square, 4, 4, maze), new(1, 1), Right));

    [Theory, MemberData(nameof(Swipes))]
    public void One_swipe(string what, BoardDesign design, string maze, Direction swipe, string passed)
    {
        var board = Maze.Of(design, 4, 4, maze);
        var walk = Corridor.Follow(board, new(1, 1), swipe);
        Assert.True(passed == string.Join(' ', walk.Steps.Select(step => step.Cell)), $"{what}: {string.Join(' ', walk.Steps.Select(step => step.Cell))}");
    }
}

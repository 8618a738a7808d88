using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Where the start and the goal lie to each other.</summary>
public enum Ends
{
    /// <summary>Far apart: the plain promise of a maze.</summary>
    Across,

    /// <summary>Side by side with a long way between them: the friendly joke.</summary>
    Neighbours,

    /// <summary>The goal in the middle of the board.</summary>
    Centre,

    /// <summary>Wherever the wanted difficulty is found.</summary>
    Anywhere,

    /// <summary>Two mirrored starts, and a goal between them.</summary>
    Duel,
}

/// <summary>What the plan wants from one level.</summary>
public sealed record Order(string Folder, int Number)
{
    /// <summary>The archive in which it travels, unless it comes with the game.</summary>
    public string? Pack { get; init; }
    public LevelType Type { get; init; }
    public BoardDesign Design { get; init; }

    /// <summary>Wanted difficulty of the maze itself.</summary>
    public double Points { get; init; }

    /// <summary>The way home takes so many at least.</summary>
    public int FewestSwipes { get; init; } = 3;

    /// <summary>A silhouette needs some cells to be recognised.</summary>
    public int FewestCells { get; init; }
    public Outline Outline { get; init; }

    /// <summary>Left open, picture and character are a matter of <see cref="Taste"/>.</summary>
    public Picture? Picture { get; init; }
    public Character? Character { get; init; }

    /// <summary>Share of the dead ends that become loops.</summary>
    public double Loops { get; init; }
    public Ends Ends { get; init; }

    /// <summary>The very first swipe is a choice.</summary>
    public bool BeginsAtFork { get; init; }

    /// <summary>Teleporters that the way home needs, and pairs that lead nowhere.</summary>
    public int Jumps { get; init; }
    public int Decoys { get; init; }

    public int Ponds { get; init; }
    public int PondSize { get; init; } = 4;

    /// <summary>The token may get caught on the ice, as long as the game notices it.</summary>
    public bool MayCatch { get; init; }

    public int Enemies { get; init; }
    public int Cannons { get; init; }
    public double Speed { get; init; } = 1;

    /// <summary>How forgiving creatures and cannons are, from 1 (generous) down to 0.</summary>
    public double Mercy { get; init; } = 1;

    public int Coins { get; init; }

    /// <summary>There must be a fork from which two ways are about equally good.</summary>
    public bool SecondWay { get; init; }

    /// <summary>Another take of the same order is another board.</summary>
    public int Take { get; init; } = 1;

    /// <summary>The last of ten: a large, even board. Every fifth time it is the number that one has reached.</summary>
    public Order AsSummit(bool isNumbered = true) => isNumbered && Number % 50 == 0
        ? this with { Picture = Glyphs.Number(Number), Design = BoardDesign.Square, FewestCells = 200, Ends = Ends.Across }
        : this with { Outline = Outline.Monument, FewestCells = 110, Ends = Design == BoardDesign.Circle ? Ends.Centre : Ends.Across };

    public string File => Number == 0 ? "DefaultLevel.xml" : Folder + "/" + LevelChoice.Name(Number, Type);

    /// <summary>Seconds that one may have to wait for a creature to give the way free, on average.</summary>
    public double LongestWait => 9 - 5 * Mercy;

    /// <summary>Seconds that a cannon must leave the way free in each cycle.</summary>
    public double ShortestWindow => .3 + .5 * Mercy;

    public double Cells => Math.Max(FewestCells, Difficulty.Cells(Points));
}

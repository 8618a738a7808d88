using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>New boards, and walls that chance makes.</summary>
public sealed partial class MazeGenerator
{
    const double SecondsForARegion = 1;

    Routine? carving;

    /// <summary>The algorithm of the next run; the two take turns.</summary>
    int algoType;

    // What the next board will be like. The present one doesn't mind until it is built again.
    public BoardDesign LevelBoardDesign { get; set; }
    public int mazeColumns { get; set; }
    public int mazeRows { get; set; }

    /// <summary>An empty board in the place of the present one.</summary>
    public void GridGeneratation()
    {
        Blueprint.Clear(LevelBoardDesign, mazeColumns, mazeRows);
        pointerOperation = PointerOperation.None;
        BeginBoard();
    }

    /// <summary>Gives the board the size that is asked for. Only new cells are carved, and get one door to the old ones.</summary>
    public void UpdateGrid()
    {
        Blueprint.Resize(mazeColumns, mazeRows);
        BeginBoard();
        Carve(MazeGenerateAlgo());
    }

    /// <summary>Makes all walls anew, region by region. Burrs and traps go.</summary>
    public void CreateMaze()
    {
        Blueprint.CloseAll();
        pointerOperation = PointerOperation.None;
        Judge.Forget();
        Edited();
        Carve(MazeGenerateAlgo());
    }

    /// <summary>Lets a maze grow by weight into the board as it is, a cell in each frame. No key leads here.</summary>
    public void SetStart() => Carve(Grow(new WeightedGrowth(Board, World.Chance)));

    /// <summary>Nothing that belonged to the board before goes on.</summary>
    void BeginBoard()
    {
        carving?.Stop();
        (LevelBoardDesign, mazeColumns, mazeRows) = (Board.LevelBoardDesign, Board.mazeColumns, Board.mazeRows);
        Judge.Forget();
        Table.Tints.Clear();
        Panel.Renew();
        Edited();
    }

    void Carve(IEnumerator<Wait> run)
    {
        carving?.Stop();
        carving = Run(run);
    }

    IEnumerator<Wait> MazeGenerateAlgo()
    {
        Level.LevelAlgoType = algoType;
        foreach (var _ in Carver.Slowly(Board, Blueprint.Dungeons.Dongeons, algoType, World.Chance))
        {
            ShowCarved();
            yield return SecondsForARegion;
        }
        algoType = 1 - algoType;
        ShowCarved();
        Judge.MazeSolveAlgo();
    }

    IEnumerator<Wait> Grow(WeightedGrowth growth)
    {
        growth.SetStart();
        while (growth.FindNext()) yield return Wait.Frame;
        Table.Tint(Board.allCells.Except(growth.whiteCells), SkiaSharp.SKColors.White);
        Judge.Doubt();
        ShowCarved();
    }

    void ShowCarved()
    {
        Board.DropLooseTraps();
        Edited();
    }
}

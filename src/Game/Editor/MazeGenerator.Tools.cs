using System.Diagnostics.CodeAnalysis;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>The tool in hand, and what a tap on a cell does with it.</summary>
[SuppressMessage("Naming", "CA1708", Justification = "The tool in hand is named after its type, which is nested here.")]
public sealed partial class MazeGenerator
{
    /// <summary>The four "PlaceTTrap" tools have no key and do nothing.</summary>
    public enum PointerOperation
    {
        None, EndPointSelect, StartPointSelect, EnemySelect, PlaceDngn, RemoveDngn, EnemySpeedChange, EnemyLimitChange, PlaceIce,
        PlaceTrapUp, PlaceTrapDown, PlaceTrapRight, PlaceTrapLeft,
        PlaceTrapUpRight, PlaceTrapRightDown, PlaceTrapDownLeft, PlaceTrapLeftUp,
        TrapSpeedChange, TrapDelayChange, AddRemoveCell,
        PlaceTTrapLeftToUp, PlaceTTrapLeftToDown, PlaceTTrapRightToUp, PlaceTTrapRightToDown,
        PlaceTeleport, StartPointSelect2, BonusCoinPlace,
    }

    /// <summary>The walls that the eight trap tools stand for, in their order.</summary>
    static readonly Direction[] TrapWalls = [Direction.Up, Direction.Down, Direction.Right, Direction.Left, .. Directions.All[4..]];

    internal static PointerOperation TrapTool(Direction wall) => PointerOperation.PlaceTrapUp + Array.IndexOf(TrapWalls, wall);

    public PointerOperation pointerOperation { get; set; }

    /// <summary>The side whose wall a tap opens or closes. While there is one, it goes before every tool.</summary>
    public Direction? ToggleWallId { get; set; }

    // The size of the next region.
    public int dngnColmns { get; set; }
    public int dngnRows { get; set; }

    public void OnCellClicked(Cell Clicked)
    {
        if (ToggleWallId is { } side)
        {
            if (!Blueprint.toggleWallOfCell(Clicked, SideOf(Clicked, side))) return;
            Judge.MazeSolveAlgo();
        }
        else if (!Apply(Clicked)) return;
        Edited();
    }

    /// <returns>Whether the tool had anything to do with the cell.</returns>
    bool Apply(Cell cell)
    {
        int enemy = Board.EnemyCell.FindIndex(there => there.cCell == cell);
        var traps = Board.trapList.FindAll(there => there.cell == cell);
        switch (pointerOperation)
        {
            case PointerOperation.StartPointSelect or PointerOperation.StartPointSelect2 or PointerOperation.EndPointSelect:
                ManageStartAndEndPoint(cell);
                break;
            case >= PointerOperation.PlaceTrapUp and <= PointerOperation.PlaceTrapLeftUp:
                Blueprint.PlaceTrapOnThisCell(cell, SideOf(cell, TrapWalls[pointerOperation - PointerOperation.PlaceTrapUp]));
                break;
            case PointerOperation.PlaceIce: ChangeWays(Blueprint.PlaceIceOnThisCell); break;
            case PointerOperation.PlaceTeleport: ChangeWays(Blueprint.PlaceTeleportOnThisCell); break;
            case PointerOperation.AddRemoveCell: ChangeWays(Blueprint.AddOrRemoveThisCell); break;
            case PointerOperation.BonusCoinPlace: Blueprint.AddOrRemoveCoinOnThisCell(cell); break;
            case PointerOperation.EnemySelect: Blueprint.PlaceEnemyOnThisCell(cell); break;
            case PointerOperation.PlaceDngn: Table.Tint(Blueprint.Dungeons.PlaceDngnOnThisCell(cell, dngnColmns, dngnRows)); break;
            case PointerOperation.RemoveDngn: Table.Wipe(Blueprint.Dungeons.RemoveDngnFromThisCell(cell)); break;
            case PointerOperation.EnemySpeedChange when enemy >= 0: Open(new EnemySpeedPopup()).SetupPopup(enemy); break;
            case PointerOperation.EnemyLimitChange when enemy >= 0: Open(new EnemyLimitPopup()).SetupPopup(enemy); break;
            case PointerOperation.TrapSpeedChange when traps.Count > 0: Open(new TrapSpeedPopup()).SetupPopup(traps); break;
            case PointerOperation.TrapDelayChange when traps.Count > 0: Open(new TrapDelayPopup()).SetupPopup(traps); break;
            default: return false;
        }
        return true;

        void ChangeWays(Action<Cell> tool)
        {
            tool(cell);
            Judge.Doubt();
        }
    }

    void ManageStartAndEndPoint(Cell pos)
    {
        if (pointerOperation == PointerOperation.StartPointSelect) Board.lastStartPoint = pos;
        else if (pointerOperation == PointerOperation.StartPointSelect2) Board.lastStartPoint2 = pos;
        else Board.lastEndPoint = pos;
        Judge.MazeSolveAlgo();
    }

    /// <summary>One key stands for the flat side of a triangle, whether that lies below or above.</summary>
    Direction SideOf(Cell cell, Direction side) =>
        (Board.LevelBoardDesign, side) is (BoardDesign.Triangle, Direction.Down) && !Board.Geometry.HasSide(cell, side)
            ? Direction.Up : side;

    /// <summary>Gives the ground of each burr that has limits a colour. All other colours go.</summary>
    public void EnemyCheckLimits()
    {
        Table.Tints.Clear();
        foreach (var enemy in Board.EnemyCell.Where(enemy => enemy.HasLimits)) Table.Tint(enemy.Area(Board));
        Table.Show();
    }

    public void EnemyDone()
    {
        Table.Tints.Clear();
        Table.Show();
    }

    public void DifficultyChange() => Level.CurruntMazeDifficulty = Level.CurruntMazeDifficulty switch
    {
        MazeDifficulty.Easy => MazeDifficulty.Medium,
        MazeDifficulty.Medium => MazeDifficulty.Hard,
        _ => MazeDifficulty.Easy,
    };
}

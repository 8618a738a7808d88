namespace Windlings.Rules;

/// <summary>
/// Divides the visible cells of a puzzle into groups, which grow by chance from the upper left. Cells that were set by hand keep
/// theirs. One maker serves a whole sitting: once the sizes of its groups have no room to vary, they never do again.
/// </summary>
public sealed class GroupMaker(Random chance)
{
    /// <summary>
    /// How far a group's size may differ from the average. One that falls short by more than three times this joins another.
    /// </summary>
    int rangeOffset = 2;

    /// <summary>Numbers that belong to cells set by hand, or once did.</summary>
    readonly HashSet<int> groupManuallySelected = [];

    /// <summary>The cells that wait for a group, in their order.</summary>
    List<PieceDetails> visibleList = [];

    HexaPuzzle? puzzle;
    int groupDisplayNumber;

    /// <summary>The last attempt ended with groups that will do, and the puzzle has them.</summary>
    public bool IsAccepted { get; private set; }

    /// <summary>One attempt. It halts before each pass over the cells, so that whoever watches can pace it, or give it up.</summary>
    public IEnumerable<PieceDetails> GroupGenerate(HexaPuzzle grid, int planned)
    {
        Prepare(grid);
        int total = 0, last = 0;
        for (int i = 0; i < planned; i++)
        {
            if (groupManuallySelected.Contains(i + 1))
            {
                total++;
                groupDisplayNumber++;
                continue;
            }
            int size = PlanSize(grid.Group(0).Count(), groupsLeft: planned - i);
            if (size < 1 || visibleList.Count == 0) continue;
            foreach (var seed in SubGroupGenerate(grid, size)) yield return seed;
            if (groupDisplayNumber != last) total++;
            last = groupDisplayNumber;
        }
        for (; visibleList.Count > 0; total++)
            if (groupManuallySelected.Contains(groupDisplayNumber)) groupDisplayNumber++;
            else
                foreach (var seed in SubGroupGenerate(grid, visibleList.Count)) yield return seed;

        IsAccepted = total <= planned + 1 && !TookFixedNumber
            && Enumerable.Range(1, total).Count(group => grid.listOfPieces.Count(cell => cell.groupId == group) == 1) < 2;
        if (!IsAccepted) yield break;
        grid.totalGeneratedGroup = total;
        for (int group = 1; group <= total; group++) grid.SetBevelEffect(group);
    }

    /// <summary>A group that ended short has shifted the numbers, so that a grown one got that of a fixed one.</summary>
    bool TookFixedNumber { get; set; }

    void Prepare(HexaPuzzle grid)
    {
        if (grid != puzzle) groupManuallySelected.Clear();
        (puzzle, groupDisplayNumber, IsAccepted, TookFixedNumber) = (grid, 1, false, false);
        visibleList = [.. grid.Visible.Where(cell => !cell.isManuallySet)];
        foreach (var cell in grid.listOfPieces)
        {
            cell.Outline(_ => false);
            if (!cell.isManuallySet) cell.groupId = 0;
            else if (cell.groupId > 0) groupManuallySelected.Add(cell.groupId);
        }
    }

    int PlanSize(int free, int groupsLeft)
    {
        int average = free / groupsLeft;
        if (average - rangeOffset <= 1) rangeOffset = 0;
        return groupsLeft == 1 ? free : chance.Next(average - rangeOffset, average + rangeOffset + 1);
    }

    /// <summary>Grows one group from the first cell that has none, until it is large enough or long finds nothing more.</summary>
    IEnumerable<PieceDetails> SubGroupGenerate(HexaPuzzle grid, int size)
    {
        var seed = visibleList[0];
        visibleList.RemoveAt(0);
        List<PieceDetails> members = [seed];
        var isNear = Window(seed, (int)Math.Sqrt(size) + 1 + chance.Next(2), grid.Columns);
        yield return seed;

        for (int inVain = 0; members.Count < size;)
        {
            yield return seed;
            if (visibleList.Count == 0 || inVain > 3 * visibleList.Count) break;
            PieceDetails[] candidates = [.. visibleList];
            chance.Shuffle(candidates);
            foreach (var cell in candidates.Where(isNear).TakeWhile(_ => members.Count < size))
            {
                inVain++;
                if (!members.Exists(member => Math.Abs(member.rowId - cell.rowId) + Math.Abs(member.colId - cell.colId) == 1)) continue;
                members.Add(cell);
                visibleList.Remove(cell);
                inVain = 1;
            }
            if (!isNear(candidates[^1])) inVain++;
        }

        bool isShort = size - members.Count > 3 * rangeOffset;
        int neighbour = seed.pieceId - (seed.colId > 0 ? 1 : grid.Columns);
        int number = isShort ? grid.listOfPieces.ElementAtOrDefault(neighbour - 1)?.groupId ?? 0 : 0;
        if (number == 0)        // beside a hole even a short one stands alone
        {
            number = groupDisplayNumber++;
            TookFixedNumber |= groupManuallySelected.Contains(number);
        }
        foreach (var member in members) member.groupId = number;
    }

    /// <summary>The cells that a group may reach: so many rows down, and so many columns round its seed or from its edge.</summary>
    static Func<PieceDetails, bool> Window(PieceDetails seed, int reach, int columns) => cell => cell.rowId < seed.rowId + reach
        && (seed.colId == 0 || seed.colId == columns - 1 ? reach - 1 : reach / 2) >= Math.Abs(cell.colId - seed.colId);
}

/*
 * Changes cells by hand and has a GroupMaker divide the grid into groups, step by step with waits
 * between. OnGroupSelectionCheck checks the input and starts CreateGroup as a routine; when groups
 * are accepted, the previews are rebuilt and a save waiting in grouped is run. Meanwhile
 * IsGrouping keeps presses off the cells and stops a second run from starting. Tapping a preview
 * fixes its group on the table.
 */
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>The grid's brushes, and its groups.</summary>
public sealed partial class Manager
{
    const int noOfManualGroups = 15, noOfObstacles = 4, MostTries = 200;

    bool hides, marksObstacles, paintsGroups;
    /// <summary>
    /// Group 0 means that none is chosen, and painting with it frees a cell.
    /// </summary>
    int currentSelectedGroupNo, currentSelectedObstacleNo = 1;
    Routine? grouping;

    /// <summary>What waits for the groups that are being made.</summary>
    Action? grouped;

    GroupMaker Maker => field ??= new(World.Chance);
    bool IsGrouping => grouping is { Ended: false };

    void Show(HexaPuzzle puzzle, SKImage? picture)
    {
        // The table goes first, since ShowPreviews reads the puzzle from it.
        Table.Show(puzzle, picture);
        ShowPreviews(puzzle.totalGeneratedGroup);
    }

    /// <summary>Whatever was under way for the grid ends with it.</summary>
    void RemoveMaingridAndGroupGenerate()
    {
        // This has to be asked before Stop, as it depends on the routine still running.
        if (IsGrouping && grouped != null) Complain("The level before was not saved: its groups were still being made");
        grouping?.Stop();
        // A picture that arrived later would lay the old puzzle on the table again.
        loading?.Cancel();
        Table.Show(null, null);
        ShowPreviews(0);
    }

    HexaPuzzle GridWithinLimits() =>
        Puzzle == null ? throw new RefusedException("There is no grid or level data available")
        : Puzzle.TooLarge is { } why ? throw new RefusedException(why)
        : Puzzle;

    // ---------- brushes ----------

    /// <summary>The brush for groups goes first. Cells are left alone while groups grow over them.</summary>
    void OnPointerDown(PieceDetails cell)
    {
        if (IsGrouping) return;
        if (paintsGroups)
        {
            if (cell.isVisible) Table.Fix(cell, currentSelectedGroupNo);
        }
        else if (hides)
        {
            cell.isVisible = !cell.isVisible;
            // Hiding a cell ends its hold on a group, and showing it again doesn't bring that
            // back.
            cell.isManuallySet &= cell.isVisible;
            if (marksObstacles) cell.obstacleId = cell.isVisible ? 0 : currentSelectedObstacleNo;
        }
    }

    // ---------- making groups ----------

    void OnGroupSelectionCheck()
    {
        if (groupInp.Value == "") throw new RefusedException("Please input no Of Groups for level Create");
        int planned = groupInp.Value.TryParseInt(3);
        if (planned <= 2) throw new RefusedException("Please input more then 2 group for level Create");
        var puzzle = GridWithinLimits();
        // Called just for its refusal, which must come before the table is wiped.
        GridSize();
        Table.Wipe(grey: true);
        if (IsGrouping) return;
        ShowPreviews(0);
        // A save from earlier must not be written again when this run ends.
        grouped = null;
        // There can't be more groups than cells: 20 planned on a grid of 4 by 4 become 16.
        grouping = Run(CreateGroup(puzzle, Math.Min(planned, puzzle.listOfPieces.Count)));
    }

    IEnumerator<Wait> CreateGroup(HexaPuzzle puzzle, int planned)
    {
        int tries = 0;
        do
        {
            yield return .5;
            foreach (var _ in Maker.GroupGenerate(puzzle, planned)) yield return .2;
        }
        while (!Maker.IsAccepted && ++tries < MostTries);

        // The routine is still running here, so it is cleared by hand: IsGrouping must be false
        // when GoOn refreshes the screen.
        grouping = null;
        GoOn(() =>
        {
            // The throw also skips the waiting save, so a level whose groups were not accepted
            // isn't written by it.
            if (!Maker.IsAccepted) throw new RefusedException($"No good groups were found in {MostTries} tries");
            ShowPreviews(puzzle.totalGeneratedGroup);
            grouped?.Invoke();
        });
    }

    // ---------- previews ----------

    /// <summary>Each group up to a number on its own, beside the grid.</summary>
    void ShowPreviews(int groups)
    {
        // Goes over a copy, because destroying a child may change the list.
        foreach (var old in previews.Strip.Children.ToArray()) old.Destroy();
        // Cells of group 0 belong to no group and get no preview; a limit of 0 leaves the strip
        // empty.
        var shown = Puzzle?.Visible.GroupBy(cell => cell.groupId).Where(group => group.Key > 0 && group.Key <= groups) ?? [];
        previews.Holds = new Grid(2, Gap, [.. shown.OrderBy(group => group.Key).Select(group => Preview(group.Key, [.. group]))]);
    }

    Card Preview(int group, PieceDetails[] members) => Add($"Group_{group}", new Card((c, r, press) =>
    {
        Widgets.Well(c, r, 11, SKColors.White);
        Table.DrawGroup(c, new(r.Left + 8, r.Top + 26, r.Right - 8, r.Bottom - 8), members, group);
        Text.Draw(c, $"{group}", r.Left + 10, r.Top + 15, 17, Ui.Ink, SKTextAlign.Left, Weight.Black);
        if (press.HasFocus) Widgets.Focus(c, r, 11);
    })
    { Tapped = () => Do(() => FillHexaGrid(group)), Fixed = 126, Delay = 0, Gate = 0 }, previews.Strip);

    /// <summary>The group goes back onto the grid, and stays as it is when the others are made anew.</summary>
    void FillHexaGrid(int groupNo)
    {
        foreach (var cell in Puzzle!.Group(groupNo)) Table.Fix(cell, groupNo, fill: true);
        // The card is found by the name that Preview gave it, and stays hidden until ShowPreviews
        // builds new ones.
        Find($"Group_{groupNo}")!.Visible = false;
    }
}

/*
 * Builds the tool's screen, places its controls and runs what their keys ask for. Build makes the
 * table, the previews, the status line and two groups of keys; Arrange places them for a lying or
 * an upright room. A key's operation goes through Do, which empties the error line, and GoOn,
 * which turns expected exceptions into a message and then refreshes the controls. Work that
 * finishes later comes back through GoOn alone, so it doesn't wipe an earlier message.
 */
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>
/// The makers' tool for picture puzzles: a picture is laid under a grid, cells are hidden, the others are grouped, and the whole is
/// saved. This file has its screen. An operation that can't go on throws its reason, which then stands on the error line.
/// </summary>
public sealed partial class Manager : FullScreen
{
    const float Padding = 16, Gap = 5, PanelWidth = 400, PreviewsWidth = 230, StatusHeight = 64;

    /// <summary>
    /// Build fills these fields and the ones below, so nothing that reads them may run before it.
    /// </summary>
    Field pathForLevelsInp = null!, pathForImagesFolderInp = null!, pathForImagesInp = null!;
    Field levelNoSelectionInp = null!, gridSizeInp = null!, groupInp = null!;
    IPart files = null!, cells = null!;
    Control desk = null!, status = null!;
    Scroller previews = null!;

    /// <summary>Controls that show only while something is so.</summary>
    readonly List<(Control Control, Func<bool> When)> optional = [];

    /// <summary>What stands on the error line; empty while all is well.</summary>
    public string showError { get; private set; } = "";

    public PuzzleTable Table { get; private set; } = null!;
    public HexaPuzzle? Puzzle => Table.Puzzle;

    /// <summary>Work may be unsaved, and nothing lies below it.</summary>
    public override bool AllowsBack() => false;

    // ---------- what is there ----------

    protected override void Build()
    {
        Object.Add("ground", new Picture((c, r) => c.DrawRect(r, Paper.Fill(Desk.Ground)))).Object.Order = 0;
        desk = Add("desk", new Picture((c, r) => c.DrawRect(r, Paper.Fill(Desk.Bar))));
        // Presses on cells go through Do like the keys, so they too clear the error line and
        // refresh the screen.
        Table = Add("table", new PuzzleTable(() => isColoured, cell => Do(() => OnPointerDown(cell))));
        previews = Add("previews", new Scroller { Ground = Desk.Ground });
        status = Add("status", new Picture(PaintStatus));
        // FileKeys and CellKeys also fill the entry fields and the optional list. ShowState reads
        // both, so it has to come after them.
        files = new Grid(1, Gap, FileKeys());
        cells = new Grid(1, Gap, CellKeys());
        ShowState();
    }

    IPart[] FileKeys()
    {
        // Asked again at each ShowState, so the picture controls come and go with the colours key.
        bool Pictured() => !isColoured;
        return
        [
            new Line(Label("Levels"), pathForLevelsInp = Entry("levels folder"), Sign("open levels", "folder", OnPathForLevelsToggleCheck)),
            new Line(Label("Level"), levelNoSelectionInp = Entry("level"),
                Sign("previous level", "back", () => OnLevelSelect(false)), Sign("next level", "next", () => OnLevelSelect(true))),
            new Grid(2, Gap, Key("Load", "folder", OnLoadButtonPressed),
                Add("Save", new DeskKey("save", "Save", () => Do(OnSaveButtonPressed)) { IsPrimary = true })),
            Key("Colours, no picture", "brush", () => isColoured = !isColoured, () => isColoured),
            new Line(Only(Pictured, Label("Images"), pathForImagesFolderInp = Entry("images folder", ListImagesIfLocal),
                Sign("open images", "folder", OnPathForImagesFolderToggleCheck))),
            new Grid(2, Gap, Only(Pictured,
                Key("Folder", "picture", OnPathForImagesSelectionLocalCheck, () => !isFromServer),
                Key("Server", "globe", OnPathForImagesSelectionServerCheck, () => isFromServer))),
            new Line(Only(Pictured, Label("Image"), pathForImagesInp = Entry("image"),
                Sign("previous image", "back", () => SelectImage(-1)), Sign("next image", "next", () => SelectImage(1)))),
        ];
    }

    /// <summary>
    /// The group numbers work as switches: with 5 chosen, tapping 5 again chooses 0, and painting
    /// then frees cells. An obstacle number can't be switched off like this, so one of them stays
    /// chosen.
    /// </summary>
    IPart[] CellKeys() =>
    [
        new Line(Label("Grid size"), gridSizeInp = Entry("grid size"), Sign("take size", "check", OnGridSizeSelectionCheck)),
        new Grid(2, Gap, Key("Generate", "plus", OnGenerateButtonPressed), Key("Reset", "trash", RemoveMaingridAndGroupGenerate)),
        new Line(Label("Groups"), groupInp = Entry("groups"), Sign("make groups", "check", OnGroupSelectionCheck)),
        new Grid(2, Gap, Key("Hide or show", "eraser", () => hides = !hides, () => hides),
            Key("As obstacle", "close", () => marksObstacles = !marksObstacles, () => marksObstacles)),
        new Grid(noOfObstacles, Gap, Only(() => marksObstacles,
            Numbers("obstacle", noOfObstacles, () => currentSelectedObstacleNo, kind => currentSelectedObstacleNo = kind))),
        Key("Group by hand", "edit", () => paintsGroups = !paintsGroups, () => paintsGroups),
        new Grid(8, Gap, Only(() => paintsGroups, Numbers("group", noOfManualGroups, () => currentSelectedGroupNo,
            group => currentSelectedGroupNo = group == currentSelectedGroupNo ? 0 : group))),
    ];

    Control Label(string text) =>
        Add("label", new Picture((c, r) => Text.Draw(c, text, r.Left + 4, r.MidY, 18, Ui.Ink, SKTextAlign.Left, maxWidth: r.Width)));

    /// <summary>
    /// Without an action, entered text just stays in the field until an operation reads it.
    /// </summary>
    Field Entry(string name, Action? entered = null) =>
        Add($"{name} field", new DeskField(longest: 1024) { Entered = entered == null ? null : _ => Do(entered) });

    DeskKey Key(string label, string icon, Action operation, Func<bool>? chosen = null) =>
        Add(label, new DeskKey(icon, label, () => Do(operation)) { Chosen = chosen });

    DeskKey Sign(string name, string icon, Action operation) => Add(name, new DeskKey(icon, "", () => Do(operation)));

    /// <summary>
    /// Each key compares its own number with the chosen one whenever it is asked, so a new choice
    /// unmarks the old key without any further step.
    /// </summary>
    Control[] Numbers(string name, int count, Func<int> chosen, Action<int> choose) =>
    [
        .. Enumerable.Range(1, count).Select(number =>
            Add($"{name} {number}", new DeskKey(null, $"{number}", () => Do(() => choose(number))) { Chosen = () => chosen() == number })),
    ];

    /// <summary>
    /// Hands back the same controls, so it can be wrapped around the arguments of a Line or Grid.
    /// They are shown or hidden from the next ShowState on.
    /// </summary>
    Control[] Only(Func<bool> when, params Control[] controls)
    {
        optional.AddRange(controls.Select(control => (control, when)));
        return controls;
    }

    /// <summary>A name, a field that takes the room, and square keys.</summary>
    sealed class Line(params Control[] parts) : IPart
    {
        const float Name = 84, Square = 48;

        public float Height(float width) => Square;
        public float Above => Gap;
        public bool Tall => false;
        /// <summary>
        /// The first control speaks for the line, because Only is put around all the controls of a
        /// line together.
        /// </summary>
        public bool Takes => parts[0].Visible;

        public void Put(SKRect where)
        {
            // Where the field ends and the keys begin; the first two parts must be the name and
            // the field. For a line from 16 to 384 with two keys this is 384 - 2 * 53 = 278, so
            // the keys stand at 283 to 331 and 336 to 384.
            float keys = where.Right - (parts.Length - 2) * (Square + Gap);
            parts[0].Put(where with { Right = where.Left + Name });
            parts[1].Put(where with { Left = where.Left + Name, Right = keys });
            foreach (var (i, key) in parts[2..].Index()) key.Put(SKRect.Create(keys + Gap + i * (Square + Gap), where.Top, Square, Square));
        }
    }

    // ---------- places ----------

    /// <summary>Lying, the keys stand in one column at the left; upright, in two at the foot.</summary>
    protected override void Arrange()
    {
        const float uprightPanel = 416;
        SKRect panel = Lying ? new(0, 0, PanelWidth, Room.Height) : new(0, Room.Height - uprightPanel, Room.Width, Room.Height);
        desk.Put(panel);
        var keys = SKRect.Inflate(panel, -Padding, -Padding);
        // Upright, the file keys take the left half. In a room 800 wide they reach from 16 to 392,
        // and the offset below moves the same width to 408 to 784 for the cell keys.
        if (!Lying) keys.Right = panel.MidX - Padding / 2;
        files.Put(keys);
        // The cell keys start below the height that the file keys report, and keep the same width.
        if (Lying) keys.Top += files.Height(keys.Width) + Padding;
        else keys.Offset(keys.Width + Padding, 0);
        cells.Put(keys);

        // What the panel leaves free. In a lying room of 1200 by 800 it runs from 416 to 1184 once
        // padded, with the status line at 720 to 784, the previews from 954 and the table up to
        // 938.
        var work = Lying ? Room.Area with { Left = panel.Right } : Room.Area with { Bottom = panel.Top };
        work.Inflate(-Padding, -Padding);
        status.Put(work with { Top = work.Bottom - StatusHeight });
        // Cut only after the status line has taken its place at the foot, so that the table and
        // the previews end above it.
        work.Bottom -= StatusHeight + Padding;
        previews.Put(work with { Left = work.Right - PreviewsWidth });
        Table.Put(work with { Right = work.Right - PreviewsWidth - Padding });
    }

    void PaintStatus(SKCanvas canvas, SKRect r)
    {
        // An error goes before everything else, even while work is still under way.
        if (showError != "")
        {
            Widgets.Well(canvas, r, 12, Ui.Coral);
            Text.Box(canvas, showError, SKRect.Inflate(r, -14, -6), 18, SKColors.White);
            return;
        }
        string count = Puzzle == null ? "No grid" : $"{Puzzle.Visible.Count()} cells, {Puzzle.totalGeneratedGroup} groups";
        Widgets.Caption(canvas, r.MidX, r.MidY, 19, Ui.Ink, IsBusy ? "Working…" : count, IsBusy ? "clock" : null);
    }

    // ---------- operations ----------

    /// <summary>Every operation begins with an empty error line.</summary>
    void Do(Action operation)
    {
        // Cleared here and not in GoOn, so that a later step can't hide what an earlier one
        // complained of.
        showError = "";
        GoOn(operation);
    }

    /// <summary>The rest of an operation that has waited for something.</summary>
    void GoOn(Action operation)
    {
        // Only refusals and file errors become messages. Any other exception passes through, and
        // ShowState below is then not reached.
        try { operation(); }
        catch (Exception e) when (e is RefusedException or IOException or UnauthorizedAccessException) { Complain(e.Message); }
        ShowState();
    }

    /// <summary>
    /// Doesn't stop the caller. A second complaint within one operation replaces the first on the
    /// screen, but both are logged.
    /// </summary>
    void Complain(string message)
    {
        showError = message;
        World.Log(message);
    }

    void ShowState()
    {
        foreach (var (control, when) in optional) control.Visible = when();
        // With the server as source the name is taken from its list, so the field is closed to
        // typing.
        pathForImagesInp.Enabled = !isFromServer;
        Renew();
    }
}

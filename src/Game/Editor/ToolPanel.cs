using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;
using static Windlings.Game.Editor.MazeGenerator;

namespace Windlings.Game.Editor;

public enum Panels { MenuPanal, NewPanal, DngnPanal, ExtraPanal, EditWallPanal, EnemyPanal, TrapPanal, BonusPanal, TimerPanal }

/// <summary>The editor's keys, one panel at a time: beside the board in one column, or below it in several.</summary>
public sealed class ToolPanel(MazeGenerator editor) : Behaviour
{
    const float Head = 40, Gap = 7;
    const int UsualBlock = 3;

    Control title = null!;
    Control[] controls = [];
    SKRect area;
    bool lying;

    public Panels Shown { get; private set; }

    BoardDesign Design => editor.Board.LevelBoardDesign;
    Level Level => editor.Level;

    // ---------- what each panel holds ----------

    (string Title, Control?[] Controls) Make() => Shown switch
    {
        Panels.MenuPanal => ("Menu",
        [
            Door("plus", "New board", Panels.NewPanal),
            Door("edit", "On the board", Panels.ExtraPanal),
            Key("wind", "Make the walls", editor.CreateMaze),
            Key("crown", "Difficulty", editor.DifficultyChange, value: () => $"{Level.CurruntMazeDifficulty}"),
            Key("brush", "Fill", () => Level.FillLevel = !Level.FillLevel, value: () => Level.FillLevel ? "ON" : "OFF"),
        ]),
        Panels.NewPanal => ("New board",
        [
            Number(Design == BoardDesign.Circle ? "Rings" : "Columns", () => editor.mazeColumns, n => editor.mazeColumns = n, least: 1),
            Design == BoardDesign.Circle ? null : Number("Rows", () => editor.mazeRows, n => editor.mazeRows = n, least: 1),
            Key("picture", "Design", () => editor.Open(new GridSelectionPopup()),
                value: () => GridSelectionPopup.Name(Design), opens: true),
            Key("retry", "Build again", editor.GridGeneratation),
            Key("plus", "Only the new cells", editor.UpdateGrid),
            Door("folder", "Regions", Panels.DngnPanal),
            Key("back", "Back", () => Show(Panels.MenuPanal)),
        ]),
        Panels.DngnPanal => ("Regions",
        [
            Number("Columns", () => editor.dngnColmns, n => editor.dngnColmns = n, least: 1),
            Number("Rows", () => editor.dngnRows, n => editor.dngnRows = n, least: 1),
            Tool("plus", "Place", PointerOperation.PlaceDngn),
            Tool("eraser", "Remove", PointerOperation.RemoveDngn),
            Done(Panels.NewPanal),
        ]),
        Panels.ExtraPanal => ("On the board",
        [
            Tool("person", "Start", PointerOperation.StartPointSelect),
            Tool("friends", "Rival's start", PointerOperation.StartPointSelect2),
            Tool("home", "Home", PointerOperation.EndPointSelect),
            Tool("ice", "Ice", PointerOperation.PlaceIce),
            Tool("teleporter", "Whirls", PointerOperation.PlaceTeleport),
            Tool("close", "Cut out", PointerOperation.AddRemoveCell),
            Door("edit", "Walls", Panels.EditWallPanal),
            Door("enemy", "Burrs", Panels.EnemyPanal),
            Design == BoardDesign.Circle ? null : Door("trap", "Traps", Panels.TrapPanal),
            Door("star", "Coins", Panels.BonusPanal),
            Door("clock", "Time", Panels.TimerPanal),
            Key("back", "Back", () => Show(Panels.MenuPanal)),
        ]),
        Panels.EditWallPanal => ("Walls",
        [
            Sides("A tap opens or closes this side", side => editor.ToggleWallId == side, side => editor.ToggleWallId = side),
            Done(),
        ]),
        Panels.EnemyPanal => ("Burrs",
        [
            Tool("plus", "Place", PointerOperation.EnemySelect),
            Tool("wind", "Speed", PointerOperation.EnemySpeedChange),
            Tool("moves", "Limits", PointerOperation.EnemyLimitChange),
            Key("sun", "Show their ground", editor.EnemyCheckLimits),
            Done(),
        ]),
        Panels.TrapPanal => ("Traps",
        [
            Design == BoardDesign.Circle ? null : Sides("On the wall of this side",
                side => editor.pointerOperation == TrapTool(side), side => editor.pointerOperation = TrapTool(side)),
            Tool("wind", "Speed", PointerOperation.TrapSpeedChange),
            Tool("clock", "Delay", PointerOperation.TrapDelayChange),
            Done(),
        ]),
        Panels.BonusPanal => ("Coins",
        [
            Tool("plus", "Place", PointerOperation.BonusCoinPlace),
            Number("At random", () => Level.BonusCellsCount, n => Level.BonusCellsCount = n, least: 0),
            Done(),
        ]),
        _ => ("Time", [Seconds(), Done()]),
    };

    DeskKey Key(string icon, string label, Action act, Func<bool>? chosen = null, Func<string>? value = null, bool opens = false) =>
        Object.Add(label, new DeskKey(icon, label, () => Do(act)) { Chosen = chosen, Value = value, Opens = opens, When = editor.IsFree });

    DeskKey Tool(string icon, string label, PointerOperation tool) =>
        Key(icon, label, () => editor.pointerOperation = tool, () => editor.pointerOperation == tool);

    DeskKey Door(string icon, string label, Panels to) => Key(icon, label, () => Show(to), opens: true);

    DeskKey Done(Panels back = Panels.MenuPanal) => Key("check", "Done", () => Show(back));

    Compass Sides(string note, Func<Direction, bool> chosen, Action<Direction> choose) =>
        Object.Add("sides", new Compass(note, Design, chosen, side => Do(() => choose(side))) { When = editor.IsFree });

    Stepper Number(string label, Func<int> get, Action<int> set, int least) => Hang(label, Stepper.Whole(label, get, set, least));

    /// <summary>Whatever is no number above 0 leaves the level without a time.</summary>
    Stepper Seconds()
    {
        void Set(int seconds) => Level.CurruntMazeTimer = seconds > 0 ? seconds : null;
        return Hang("Seconds", new("Seconds", () => $"{Level.CurruntMazeTimer}", text => Set(Stepper.Parse(text)),
            by => Set(Stepper.Sum(Level.CurruntMazeTimer ?? 0, 5 * by, least: 0))));
    }

    Stepper Hang(string name, Stepper stepper)
    {
        stepper.When = editor.IsFree;
        return Object.Add(name, stepper);
    }

    void Do(Action act)
    {
        act();
        editor.ShowState();
    }

    // ---------- from one to another ----------

    /// <summary>Opening or closing most panels takes the tool out of the hand; these leave it there.</summary>
    static bool KeepsTool(Panels panel) => panel is Panels.MenuPanal or Panels.NewPanal or Panels.ExtraPanal or Panels.EditWallPanal;

    public void Show(Panels next)
    {
        if (!KeepsTool(Shown) || !KeepsTool(next)) editor.pointerOperation = PointerOperation.None;
        editor.ToggleWallId = null;
        if (Shown == Panels.EnemyPanal) editor.EnemyDone();
        if (next == Panels.DngnPanal) (editor.dngnColmns, editor.dngnRows) = (Usual(editor.dngnColmns), Usual(editor.dngnRows));
        Shown = next;
        Renew();

        static int Usual(int size) => size < 1 ? UsualBlock : size;
    }

    /// <summary>Makes its keys anew, as they suit the board of now.</summary>
    public void Renew()
    {
        foreach (var old in Object.Children.ToArray()) old.Destroy();
        var (name, made) = Make();
        controls = [.. made.OfType<Control>()];
        title = Object.Add("title", new Picture((c, r) =>
            Text.Draw(c, name, r.Left + 2, r.Top + 14, 21, Ui.Ink, SKTextAlign.Left, Weight.Black)));
        Arrange(area, lying);
    }

    public void Arrange(SKRect area, bool lying)
    {
        (this.area, this.lying) = (area, lying);
        title.Put(area with { Bottom = area.Top + Head });
        area.Top += Head;
        if (lying) new Grid(1, Gap, controls).Put(area);
        else if (controls is [Compass compass, .. var keys]) new Side(compass, new Grid(1, Gap, keys)).Put(area);
        else new Grid(controls.Length > 4 ? 3 : 2, Gap, controls).Put(area);
    }
}

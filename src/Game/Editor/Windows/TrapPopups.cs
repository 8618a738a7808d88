using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>Changes one number of the traps on a cell, a row for each. Every change is in the level at once.</summary>
public abstract class TrapPopup : SmallWindow
{
    /// <summary>The names of the rows, in the order of <see cref="TrapDirection"/>. The traps of triangles have none.</summary>
    static readonly string[] Rows = ["Up", "Right", "Down", "Left", "Up right", "Right down", "Down left", "Left up"];

    List<Trap> trapListForPopUp = [];

    public void SetupPopup(List<Trap> trapList) => trapListForPopUp = trapList;

    protected override float Width => 288;

    protected abstract float Of(Trap trap);
    protected abstract Trap With(Trap trap, float value);

    protected override IPart[] Fill() =>
        trapListForPopUp.Where(trap => (int)trap.dir < Rows.Length).OrderBy(trap => trap.dir).Select(Row).ToArray() is { Length: > 0 } rows
            ? rows : [Sentences("none", () => "Traps on triangles can't be set.")];

    IPart Row(Trap trap) => Add(Rows[(int)trap.dir], Stepper.Halves(Rows[(int)trap.dir], () => Of(trap), value =>
    {
        var traps = MazeGenerator.Instance.Board.trapList;
        int at = traps.IndexOf(trap);       // walls that are just being made may have taken it along
        if (at >= 0) traps[at] = trap = With(trap, Blueprint.Readable(value));
    }));
}

public sealed class TrapSpeedPopup : TrapPopup
{
    protected override string Caption => "Shots: speed";
    protected override float Of(Trap trap) => trap.speed;
    protected override Trap With(Trap trap, float value) => trap with { speed = value };
}

public sealed class TrapDelayPopup : TrapPopup
{
    protected override string Caption => "Shots: delay";
    protected override float Of(Trap trap) => trap.delay;
    protected override Trap With(Trap trap, float value) => trap with { delay = value };
}

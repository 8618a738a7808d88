using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>Changes one burr. Every change is in the level at once.</summary>
public abstract class EnemyPopup : SmallWindow
{
    int indexOfEnemy = -1;

    public void SetupPopup(int index) => indexOfEnemy = index;

    protected Enemy Enemy
    {
        get => MazeGenerator.Instance.Board.EnemyCell[indexOfEnemy];
        set => MazeGenerator.Instance.Board.EnemyCell[indexOfEnemy] = value;
    }
}

public sealed class EnemySpeedPopup : EnemyPopup
{
    protected override string Caption => "Burr: speed";

    protected override IPart[] Fill() =>
        [Add("speed", Stepper.Halves("Speed", () => Enemy.speed, speed => Enemy = Enemy with { speed = Blueprint.Readable(speed) }))];
}

/// <summary>How many cells a burr may stray to each side; -1 is as far as the board goes.</summary>
public sealed class EnemyLimitPopup : EnemyPopup
{
    protected override string Caption => "Burr: limits";

    protected override IPart[] Fill() =>
    [
        Limit("Up", () => Enemy.limitUp, cells => Enemy with { limitUp = cells }),
        Limit("Right", () => Enemy.limitRight, cells => Enemy with { limitRight = cells }),
        Limit("Down", () => Enemy.limitDown, cells => Enemy with { limitDown = cells }),
        Limit("Left", () => Enemy.limitLeft, cells => Enemy with { limitLeft = cells }),
    ];

    Stepper Limit(string side, Func<int> get, Func<int, Enemy> with) =>
        Add(side, Stepper.Whole(side, get, cells => Enemy = with(cells), least: -1));
}

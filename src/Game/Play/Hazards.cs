using Windlings.Engine;
using Windlings.Game.Boards;

namespace Windlings.Game.Play;

/// <summary>All burrs and pods of a level, and the beats that the burrs walk.</summary>
public sealed class Hazards(BoardView board) : Behaviour
{
    /// <summary>Seconds until they stir, when they have taken their places.</summary>
    public const double Waking = .1;

    readonly List<Burr> burrs = [];
    readonly List<Pod> pods = [];
    readonly List<Beat> beats = [];

    /// <summary>Burrs differ in turn, from level to level, too.</summary>
    int enemyCounter;

    /// <summary>Those of another level take their places.</summary>
    public void Begin()
    {
        burrs.Clear();
        pods.Clear();
        beats.Clear();
        foreach (var trap in board.Board.trapList) pods.Add(board.Put("TrapArrow" + trap.dir, trap.cell, new Pod(board, trap)));
        foreach (var enemy in board.Board.EnemyCell) burrs.Add(board.Put("Enemy", enemy.cCell, new Burr(board, enemy) { Kind = enemyCounter++ }));
        foreach (var burr in burrs) beats.Add(PrefabSpawner.EnemyPath(board, burr, id: beats.Count));
    }

    /// <summary>The burrs set out again from where they were.</summary>
    public void ResetEnemy()
    {
        foreach (var beat in beats) beat.Object.Active = true;
        foreach (var burr in burrs) burr.Kind = enemyCounter++;
        Show(burrs, true);
    }

    /// <summary>The pods begin to wait anew.</summary>
    public void ResetTrap() => Show(pods, true);

    /// <summary>Burrs, beats and shots are gone and the pods hold their fire, until they are reset.</summary>
    public void Calm()
    {
        Show(burrs, false);
        foreach (var beat in beats) beat.Object.Active = false;
        foreach (var pod in pods) pod.Cease();
    }

    /// <summary>The pods go, too.</summary>
    public void Hide()
    {
        Calm();
        Show(pods, false);
    }

    static void Show(IEnumerable<Behaviour> hazards, bool shown)
    {
        foreach (var hazard in hazards)
        {
            hazard.Object.Active = false;
            hazard.Object.Active = shown;
        }
    }

    /// <summary>A glow runs along the beat of one of the burrs.</summary>
    public void EnemyPathHighLight()
    {
        if (beats.Count > 0) beats[World.Chance.Next(beats.Count)].Glow();
    }
}

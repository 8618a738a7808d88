using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>The effects on a board. Each call puts a fresh one there.</summary>
static class PrefabSpawner
{
    static readonly SKColor[] ShotColours = [new(0xF2, 0x5C, 0x54), new(0x9E, 0x25, 0x33), new(0xFF, 0xE9, 0xC9)];

    /// <summary>A shot bursts on a wall.</summary>
    public static void cannon_wall_blast(BoardView board, Vector2 at) => Scraps.Fly(board, at, ShotColours, 9, .7f, .4);

    /// <summary>The windling falls to scraps of its ribbon.</summary>
    public static void player_die(BoardView board, Vector2 at) =>
        Scraps.Fly(board, at, [board.Theme.RibbonHead, board.Theme.RibbonTail, SKColors.White], 16, 1.4f, .7);

    /// <summary>A gust gathers where the windling is about to be.</summary>
    public static void player_spawn(BoardView board, Cell at, double seconds) => board.Put("gust", at, new Gust(board, seconds));

    /// <summary>The dots along which a burr walks.</summary>
    public static Beat EnemyPath(BoardView board, Burr burr, int id) => board.Marks.Add($"EnemyPath-{id}").With(new Beat(board, burr));

    /// <summary>An arrow that says that a swipe to this side leads somewhere.</summary>
    public static SceneObject PossiblePath(BoardView board, Direction side, Vector2 at, WaysOn.WayOn look)
    {
        var arrow = board.Marks.Add("PossibleMove" + side);
        arrow.Place = BoardView.Between(at, at);
        arrow.With(look);
        return arrow;
    }

    /// <summary>The light that wanders over the ice.</summary>
    public static void iceShineDot(BoardView board) => board.Marks.Add("ice").With(new IceRootScript(board));
}

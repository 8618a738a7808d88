using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>Small arrows round a resting token: here a swipe leads somewhere worth going.</summary>
public sealed class WaysOn(BoardView board) : Behaviour
{
    /// <summary>How far from the token they stand.</summary>
    const float Far = .74f;

    readonly List<SceneObject> arrows = [];
    readonly Track track = new();
    Routine? coming;

    /// <summary>They come as soon as they can be followed.</summary>
    public void ShowPossiblePath(Token token)
    {
        Hide();
        coming = Run(Come(token));
    }

    IEnumerator<Wait> Come(Token token)
    {
        if (!InputController.Instance.canInput) yield return Until(() => InputController.Instance.canInput);
        Cell from = token.Cell;
        bool isHome = from == board.Board.lastEndPoint;     // on a bonus level, where it could seem to be the end
        Cell[] back = [.. token.Trail.CurruntTraversedPath.TakeLast(3).Reverse()];
        foreach (var side in Directions.All)
        {
            if (!Corridor.havePathAheadForTwoSteps(board.Board, from, side)) continue;
            Cell next = board.Board.Behind(from, side);
            bool onRibbon = back.Length > 1 && back[1] == next;
            track.Lay(board.Board, onRibbon ? back : [from, next]);
            var (at, heading) = track.After(Far);
            arrows.Add(PrefabSpawner.PossiblePath(board, side, at, new(board, heading, onRibbon, isHome, delay: arrows.Count * .04)));
        }
    }

    public void Hide()
    {
        coming?.Stop();
        foreach (var arrow in arrows) arrow.Destroy();
        arrows.Clear();
    }

    /// <summary>It beckons, a little forwards and back.</summary>
    internal sealed class WayOn(BoardView board, Vector2 heading, bool onRibbon, bool isBright, double delay) : Piece(board)
    {
        protected override double Beat => 1 / 15.0;
        public override float Reach => .25f;

        protected override void OnCreated()
        {
            Object.Alpha = 0;
            Object.FadeTo(1, .15).After(delay);
        }

        protected override void Paint(SKCanvas canvas, SKPoint at, BoardPainter painter)
        {
            float ahead = .035f - .035f * MathF.Cos(Round(1.2) * MathF.Tau) - Far;
            float degrees = MathF.Atan2(heading.Y, heading.X) * 180 / MathF.PI;
            painter.DrawWayOn(canvas, new(ahead * heading.X, ahead * heading.Y), degrees, onRibbon, isBright);
        }
    }
}

using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>Small arrows round a resting token: here a swipe leads somewhere worth going.</summary>
public sealed class WaysOn(BoardView board) : Behaviour
{
    readonly List<SceneObject> arrows = [];

    public void ShowPossiblePath(Cell from)
    {
        Hide();
        foreach (var side in Directions.All)
        {
            if (!Corridor.GoesFar(board.Board, from, side)) continue;
            var track = new Track();
            track.Lay(board.Board, [from, board.Board.Behind(from, side)]);
            var (at, heading) = track.After(.74f);
            var arrow = board.Marks.Add("PossibleMove" + side);
            arrow.Place = Place.Middle(.4f, .4f) with { Position = at * new Vector2(1, -1) };
            arrow.Order = 0;        // the way back lies under the ribbon
            arrow.With(new WayOn(board, heading, arrows.Count * .04));
            arrows.Add(arrow);
        }
    }

    public void Hide()
    {
        foreach (var arrow in arrows) arrow.Destroy();
        arrows.Clear();
    }

    /// <summary>It beckons, a little forwards and back.</summary>
    sealed class WayOn(BoardView board, Vector2 heading, double delay) : Drawn
    {
        static readonly SKPath Head = Paper.Svg("M-.08,-.13 L.12,0 L-.08,.13 Z");

        public override float Reach => .1f;

        protected override void OnCreated()
        {
            Object.Scale = 0;
            Object.ScaleTo(1, .18).With(Ease.OutBack).After(delay);
            Object.MoveTo(Object.Position + heading * new Vector2(.07f, -.07f), .6).With(Ease.InOutSine).After(.4).BackAndForth();
        }

        public override void Paint(SKCanvas canvas, Vector2 size)
        {
            canvas.Translate(size.X / 2, size.Y / 2);
            canvas.RotateDegrees(MathF.Atan2(heading.Y, heading.X) * 180 / MathF.PI);
            canvas.DrawPath(Head, Paper.Line(board.Theme.Floor, .14f));
            canvas.DrawPath(Head, Paper.Line(board.Theme.RibbonHead, .06f));
            canvas.DrawPath(Head, Paper.Fill(board.Theme.RibbonHead));
        }
    }
}

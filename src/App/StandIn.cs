using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.App;

/// <summary>Something to see until the game opens here.</summary>
static class StandIn
{
    public static void Begin(World world)
    {
        world.Scene.Add("ground").With(new Ground());
        var windling = world.Scene.Add("windling");
        windling.Place = Place.Middle(120, 120);
        windling.With(new Figure());
    }

    sealed class Ground : Drawn, ITouched
    {
        public override bool Opaque => true;
        public override void Paint(SKCanvas canvas, Vector2 size)
        {
            canvas.Clear(Themes.Dawn.Floor);
            Look.Text.Draw(canvas, "Windlings", size.X / 2, 60, 44, Themes.Dawn.Wall);
        }
        public void Pressed(Touch touch)
        {
            var windling = World.Scene.Find("windling")!;
            windling.Kill();
            windling.MoveAt(touch.At - World.View.Units / 2, 900).With(Ease.OutCubic);
        }
    }

    sealed class Figure : Drawn
    {
        public override float Reach => 20;
        public override void Paint(SKCanvas canvas, Vector2 size) => Shapes.Draw(canvas, Shapes.Kind.Drop, size.X / 2, size.Y / 2, size.X * .4f, Themes.Dawn);
    }
}

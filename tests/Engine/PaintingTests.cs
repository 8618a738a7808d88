using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

public class PaintingTests
{
    sealed class Sheet(SKColor colour, bool opaque = false) : Drawn
    {
        public int Paintings;
        public override bool Opaque => opaque;
        public override void Paint(SKCanvas canvas, Vector2 size)
        {
            Paintings++;
            using var paint = new SKPaint { Color = colour };
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
        }
    }

    static Place Square(float x, float y, float size) => Place.At(SKRect.Create(x, y, size, size));

    [Fact]
    public void Only_what_changed_is_painted_and_what_moved_leaves_no_trace()
    {
        using var test = new TestWorld();
        Sheet ground = new(SKColors.White, opaque: true), still = new(SKColors.Green), moving = new(SKColors.Red);
        test.Add("ground", ground);
        test.Add("still", still).Place = Square(300, 300, 50);
        test.Add("moving", moving).Place = Square(10, 10, 20);
        test.Paint();
        int before = still.Paintings;
        moving.Object.Place = Square(100, 10, 20);
        var painted = test.Paint();
        Assert.Equal(SKColors.White, test.At(15, 15));
        Assert.Equal(SKColors.Red, test.At(105, 15));
        Assert.Equal(before, still.Paintings);
        Assert.True(painted.Sum(r => r.Width * r.Height) < 3000);
        Assert.Empty(test.Paint());
    }

    [Fact]
    public void A_kept_picture_is_moved_and_faded_but_painted_once_until_something_in_it_changes()
    {
        using var test = new TestWorld();
        test.Add("ground", new Sheet(SKColors.White, opaque: true));
        Sheet card = new(SKColors.Blue), sign = new(SKColors.Yellow);
        var o = test.Add("card", card);
        o.Place = Square(100, 100, 80);
        o.Kept = true;
        var inside = o.Add("sign");
        inside.With(sign);
        inside.Place = Square(10, 10, 10);
        test.Paint();
        for (int i = 0; i < 5; i++) { o.Position += new Vector2(10, 0); o.Alpha -= .1f; test.Paint(); }
        Assert.Equal((1, 1), (card.Paintings, sign.Paintings));
        Assert.Equal(new SKColor(127, 127, 255), test.At(225, 175));
        inside.Place = Square(60, 60, 10);
        test.Paint();
        Assert.Equal((2, 2), (card.Paintings, sign.Paintings));
        o.Alpha = 1;
        test.Paint();
        Assert.Equal(SKColors.Yellow, test.At(215, 165));
        Assert.Equal(SKColors.Blue, test.At(165, 115));
    }

    [Fact]
    public void A_kept_picture_grows_with_its_object_and_with_a_parent_that_it_fills()
    {
        using var test = new TestWorld();
        test.Add("ground", new Sheet(SKColors.White, opaque: true));
        var card = test.Add("card", new Sheet(SKColors.Blue));
        card.Place = Square(100, 100, 50);
        var inside = card.Add("inside");
        inside.With(new Sheet(SKColors.Red));
        inside.Kept = card.Kept = true;
        test.Paint();
        card.Place = Square(100, 100, 90);
        test.Paint();
        Assert.Equal(SKColors.Red, test.At(185, 185));
        card.Kept = false;
        test.Paint();
        card.Place = Square(100, 100, 120);
        test.Paint();
        Assert.Equal(SKColors.Red, test.At(215, 215));
    }

    [Fact]
    public void What_is_hidden_by_a_full_screen_costs_nothing_and_a_lifted_object_stays_above_it()
    {
        using var test = new TestWorld();
        Sheet below = new(SKColors.Red), lifted = new(SKColors.Lime);
        test.Add("below", below);
        var up = test.Add("window").Add("button");
        up.With(lifted);
        up.Place = Square(10, 10, 10);
        test.Add("screen", new Sheet(SKColors.Black, opaque: true));
        test.Paint();
        Assert.Equal(0, below.Paintings);
        Assert.Equal(SKColors.Black, test.At(15, 15));
        up.Layer = 1;
        test.Paint();
        Assert.Equal(SKColors.Lime, test.At(15, 15));
        up.Layer = 0;
        test.Paint();
        Assert.Equal(SKColors.Black, test.At(15, 15));
    }

    [Theory]
    [InlineData(720, 1280, 639, 1136, false)]
    [InlineData(1920, 1080, 1431, 805, true)]
    [InlineData(1280, 800, 1329, 831, true)]
    [InlineData(500, 1000, 640, 1280, false)]       // very tall: as wide as ever
    [InlineData(800, 800, 1136, 1136, false)]
    public void The_canvas_follows_the_shape_of_the_window(int width, int height, int wide, int high, bool lying)
    {
        using var test = new TestWorld(width, height);
        var view = test.World.View;
        Assert.Equal((wide, high, lying), ((int)MathF.Round(view.Units.X), (int)MathF.Round(view.Units.Y), view.Lying));
    }
}

using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public sealed class PlacingTests : IDisposable
{
    readonly TestGame game = new(1080, 1920);

    public void Dispose() => game.Dispose();

    SceneObject Put(Behaviour behaviour, Action<SceneObject>? template = null) =>
        game.Ask(() => game.World.Scene.Add("thing", template).With(behaviour).Object);

    static SKRectI Area(SceneObject o) => SKRectI.Round(o.RectRelativeTo(o.Parent!));

    [Fact]
    public void Things_follow_when_the_window_turns_and_hidden_ones_when_they_show_again()
    {
        var corner = Put(new UIPivotHandler(new(AnchorPreset.BottomRight, AnchorPreset.TopStretch)));
        var stretched = Put(new UIPopup { Scale = new(.8f, 1), doEnableStretch = true });
        var ground = Put(new UIBackground_New());
        var hidden = Put(new CustomAnchorSetter(new((Vector2.Zero, Vector2.Zero), (Vector2.One, Vector2.One))) { Size = new(new(10), new(20)) });
        Assert.Equal((Vector2.UnitX, Vector2.UnitX), (corner.Place.AnchorMin, corner.Place.Pivot));
        Assert.Equal(new(1536, 864), stretched.Place.OffsetMax);

        hidden.Active = false;
        game.Resize(1920, 1080);
        Assert.Equal((Vector2.UnitY, new Vector2(.5f, 1)), (corner.Place.AnchorMin, corner.Place.Pivot));
        Assert.Equal((Vector2.Zero, new Vector2(0, 1820), new Vector2(10)), (stretched.Place.OffsetMax, ground.Place.Size, hidden.Size));
        game.Do(() => hidden.Active = true);
        Assert.Equal((Vector2.One, new Vector2(20)), (hidden.Place.AnchorMin, hidden.Size));
    }

    [Theory]
    [InlineData(ConstraintEnum.FixedColumnCount, startAxisEnum.Horizontal, 5, 115)]
    [InlineData(ConstraintEnum.FixedColumnCount, startAxisEnum.Vertical, 115, 60)]
    [InlineData(ConstraintEnum.FixedRowCount, startAxisEnum.Vertical, 225, 5)]
    [InlineData(ConstraintEnum.Flexible, startAxisEnum.Horizontal, 115, 60)]
    public void The_fifth_cell_of_a_grid_lies_where_its_rule_breaks_the_lines(ConstraintEnum rule, startAxisEnum axis, int left, int top)
    {
        var cells = new Cells(new(100, 50), new(10, 5), rule, 2, axis, new(5, 5, 5, 5));
        var grid = Put(new CustomGridSetter(new(cells, cells)), o =>
        {
            o.Place = Place.Middle(330, 300);
            for (int i = 0; i < 5; i++) o.Add("cell");
        });
        Assert.Equal(SKRectI.Create(left, top, 100, 50), Area(grid.Children[4]));
    }

    [Fact]
    public void What_keeps_to_the_safe_area_stays_below_a_notch_and_beside_one()
    {
        game.World.View.Free = new(0, 192, 1080, 1920);
        var safe = Put(new iPhoneXSafeArea());
        Assert.Equal((Vector2.Zero, new Vector2(1, .9f)), (safe.Place.AnchorMin, safe.Place.AnchorMax));
        Assert.Equal((0, 192, 0, 0), Edges());
        Assert.Equal(1 / .9, game.Ask(ScreenManager.GetChangedAspect), .001);
        game.World.View.Free = new(192, 0, 1920, 1080);
        game.Resize(1920, 1080);
        Assert.Equal((new Vector2(.1f, 0), new Vector2(.9f, 1)), (safe.Place.AnchorMin, safe.Place.AnchorMax));
        Assert.Equal((192, 0, 0, 0), Edges());
        Assert.Equal(1 / .9, game.Ask(ScreenManager.GetChangedAspect), .001);

        (int, int, int, int) Edges() => game.Ask(() => (ScreenManager.GetSafeAreaLeft(), ScreenManager.GetSafeAreaTop(),
            ScreenManager.GetSafeAreaRight(), ScreenManager.GetSafeAreaBottom()));
    }

    [Fact]
    public void A_thing_that_ends_by_itself_begins_its_time_anew_with_each_showing()
    {
        var thing = Put(new AutoDestroy());
        game.Pass(.4);
        game.Do(() => thing.Active = false);
        game.Pass(1);
        game.Do(() => thing.Active = true);
        game.Pass(.4);
        Assert.True(thing.Exists);
        game.Pass(.15);
        Assert.False(thing.Exists);
    }

    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(1 / 10.0)]
    public void A_thing_spins_as_fast_in_long_frames_as_in_short_ones(double frame)
    {
        var thing = Put(new rotaion_Z_axis(2));
        game.Pass(1.5, frame);
        Assert.Equal(180, thing.Degrees, .1);
    }

    [Fact]
    public void The_end_of_a_line_follows_its_object()
    {
        var line = new LineRenderer { Positions = [Vector2.Zero, Vector2.One], Width = 8, Colour = SKColors.Lime };
        Put(line);
        var end = Put(new lineRender(line));
        game.Do(() => end.Position = new(0, 200));
        game.Pass(.1);
        using var picture = game.Picture();
        Assert.Equal(SKColors.Lime, picture.PeekPixels().GetPixelColor(540, 700));
    }
}

using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

public class SlowPictureTests
{
    sealed class Scene : Drawn
    {
        public SlowPicture<int> Picture = null!;
        public readonly List<int> Drawings = [];

        protected override void OnCreated() => Picture = new(this, colour =>
        {
            lock (Drawings) Drawings.Add(colour);
            using var surface = SKSurface.Create(new SKImageInfo(8, 8));
            surface.Canvas.Clear(new SKColor((byte)colour, 0, 0));
            return surface.Snapshot();
        });

        public override void Paint(SKCanvas canvas, Vector2 size)
        {
            if (Picture.Get(out _) is { } image) canvas.DrawImage(image, new SKRect(0, 0, size.X, size.Y), SKSamplingOptions.Default);
        }
    }

    static void WaitFor(TestWorld test, Scene scene)
    {
        SpinWait.SpinUntil(() => { test.Pass(1 / 60.0); return scene.Picture.Ready; }, TimeSpan.FromMinutes(2));
        test.Paint();
    }

    [Fact]
    public void The_picture_before_it_stays_until_a_new_one_is_there_and_only_the_last_wish_is_drawn()
    {
        using var test = new TestWorld();
        var scene = new Scene();
        test.Add("scene", scene);
        test.World.Do(() => scene.Picture.Want(100));
        WaitFor(test, scene);
        Assert.Equal(100, test.At(5, 5).Red);

        lock (scene.Drawings)       // nothing gets drawn meanwhile
        {
            test.World.Do(() => { for (int i = 101; i <= 150; i++) scene.Picture.Want(i); });     // a window that is being resized
            test.Paint();
            Assert.Equal(100, test.At(5, 5).Red);
        }
        WaitFor(test, scene);
        Assert.Equal(150, test.At(5, 5).Red);
        Assert.True(scene.Drawings.Count < 10);

        test.World.Do(() => scene.Picture.Want(100));       // and back again
        test.Paint();
        Assert.Equal(100, test.At(5, 5).Red);
        lock (scene.Drawings) Assert.Single(scene.Drawings, 100);       // a wish that was given up may still be drawn
    }
}

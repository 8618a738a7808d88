using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>
/// The first moment: a windling flies through the valley while the menu is made ready, and is across when it is. Its landscape is
/// a picture that comes with the game, since drawing one would keep the player waiting.
/// </summary>
/// <param name="next">The scene that follows.</param>
public sealed class LoadingScene(Action<SceneObject> next) : Window
{
    const double Flight = 1.3, Landing = .2, Fading = .3;

    /// <summary>How far it gets on its own.</summary>
    const float Waiting = .9f;

    const string UprightWay = "M80,1010 C180,930 260,1090 400,1010 C470,970 560,960 640,980",
        LyingWay = "M170,590 C350,490 480,690 700,590 C850,525 1000,520 1110,560";

    Ground menu = null!;
    Control land = null!, name = null!, words = null!;
    Flying flying = null!;

    /// <summary>The landscape as a picture, for the tool that makes it.</summary>
    public static void DrawLand(SKCanvas canvas, SKRect area) => Backdrops.Draw(canvas, Themes.Dawn, area, area.Width > area.Height ? .56f : .55f);

    public static string LandName(bool lying) => lying ? "Pictures/Loading-lying.webp" : "Pictures/Loading-upright.webp";

    protected override void Build()
    {
        // Nobody sees it here, but it is drawn meanwhile.
        menu = Ground(() => MainMenu.Theme, () => MainMenu.Horizon, () => MainMenu.Scenery);
        land = Add("land", new Picture(PaintLand), Object);
        land.Object.Order = 1;
        name = Add("name", new Picture((c, r) => Logo.Draw(c, r.MidX, r.MidY, Lying ? 640 : 620, Themes.Dawn)) { Border = 60 });
        flying = Add("flight", new Flying());
        words = Add("words", new Picture((c, r) =>
            Text.Draw(c, ((Words)"txtLoading").ToString(), r.MidX, r.MidY, 27, SKColors.White, weight: Weight.Black, maxWidth: r.Width)));
    }

    void PaintLand(SKCanvas canvas, SKRect r)
    {
        string file = LandName(Lying);
        using var picture = Package.Has(file) ? SKImage.FromEncodedData(Package.Bytes(file)) : null;
        if (picture != null)
        {
            Photos.Fill(canvas, picture, r, down: 1);
            return;
        }
        World.Log($"{file} can't be read; a plain colour stands in its place.");
        canvas.DrawRect(r, Paper.Fill(Themes.Dawn.Wall));
    }

    protected override void Arrange()
    {
        float y = Room.Height / (Lying ? 800 : 1280);
        name.Put(SKRect.Create(Room.MidX - 330, (Lying ? 270 : 400) * y - 110, 660, 220));
        flying.Follow(Lying ? LyingWay : UprightWay, Room.MidX - (Lying ? 640 : 360), Room.Height - (Lying ? 800 : 1280));
        words.Put(SKRect.Create(Room.MidX - 300, Room.Height - (Lying ? 64 : 88), 600, 40));
        menu.Ask();
    }

    protected override void OnOpened() => Run(Load());

    IEnumerator<Wait> Load()
    {
        name.Object.Alpha = 0;      // it takes long to draw, and the first picture shouldn't wait for it
        name.Object.FadeTo(1, Fading);
        flying.Object.Number(Flight, 0, Waiting, flying.Fly);
        yield return Flight;
        yield return Until(() => menu.Ready);
        flying.Object.Number(Landing, Waiting, 1, flying.Fly);
        yield return Landing;
        menu.Object.Destroy();
        if (Still.Of(Object) is { } last)
        {
            last.MoveTo(World.Lasting);
            (last.Layer, last.Deaf) = (1, true);
            last.FadeTo(0, Fading).Then(last.Destroy);
        }
        World.Change(next);
    }

    /// <summary>The windling, its ribbon, and the dots that lead it on.</summary>
    sealed class Flying : Control
    {
        const float Size = 84, Rim = 70;
        string way = "M0,0";
        SKPoint origin;
        float done;

        public override bool Keeps => false;

        public void Follow(string line, float x, float y)
        {
            using var path = Paper.Svg(line);
            var box = SKRect.Inflate(path.TightBounds, Rim, Rim);
            (way, origin) = (line, box.Location);
            Put(SKRect.Create(box.Left + x, box.Top + y, box.Width, box.Height));
        }

        public void Fly(float now)
        {
            done = now;
            Refresh();
        }

        protected override void Paint(SKCanvas canvas, SKRect r)
        {
            canvas.Translate(-origin.X, -origin.Y);
            using var path = Paper.Svg(way);
            using var whole = new SKPathMeasure(path);
            for (float at = whole.Length * done + 70; at < whole.Length; at += 24)
                canvas.DrawCircle(whole.GetPosition(at), 5, Paper.Fill(SKColors.White.Alpha(.8f)));
            Ribbon.Draw(canvas, path, Size, Themes.Dawn, done);
            var head = whole.GetPosition(whole.Length * Math.Min(done, .999f));
            Shapes.Draw(canvas, Shapes.Kind.Drop, head.X + 8, head.Y - 6, 48, Themes.Dawn, 14);
        }
    }
}

using SkiaSharp;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Sheets;

public static partial class Sheets
{
    static readonly (BoardDesign Design, int Columns, int Rows, Theme Theme, Shapes.Kind Kind)[] Samples4 =
    [
        (BoardDesign.Square, 9, 11, Themes.Dawn, Shapes.Kind.Drop), (BoardDesign.Hexa, 8, 9, Themes.Blossom, Shapes.Kind.Heart),
        (BoardDesign.Triangle, 15, 8, Themes.Lanterns, Shapes.Kind.Star), (BoardDesign.Circle, 6, 1, Themes.Tide, Shapes.Kind.Leaf),
    ];

    static void Boards(SKCanvas canvas)
    {
        for (int i = 0; i < 4; i++) Board(canvas, Samples4[i], SKRect.Create(i % 2 * 720, i / 2 * 640, 720, 640), false);
    }

    static void BoardsLying(SKCanvas canvas)
    {
        for (int i = 0; i < 4; i++) Board(canvas, Samples4[i], SKRect.Create(i % 2 * 640, i / 2 * 800, 640, 800), true);
    }

    static void Board(SKCanvas canvas, (BoardDesign Design, int Columns, int Rows, Theme Theme, Shapes.Kind Kind) sample, SKRect r, bool lying)
    {
        canvas.Save();
        canvas.ClipRect(r);
        Backdrops.Draw(canvas, sample.Theme, r, .7f);
        new SampleLevel(sample.Design, sample.Columns, sample.Rows).Draw(canvas, SKRect.Inflate(r, -30, -30), sample.Theme, sample.Kind, lying);
        canvas.Restore();
    }

    static void ThemeSheet(SKCanvas canvas)
    {
        for (int i = 0; i < 8; i++)
        {
            var t = Themes.All[i];
            canvas.Save();
            canvas.Translate(i % 4 * 400, i / 4 * 560);
            canvas.ClipRect(new(0, 0, 400, 560));
            Backdrops.View(canvas, t, new(0, 0, 400, 560), .56f, scale: .5f);
            new SampleLevel(BoardDesign.Square, 6, 6, 11).Draw(canvas, new(30, 90, 370, 440), t, (Shapes.Kind)i);
            Text.Draw(canvas, t.Name, 200, 48, 30, t.OnSky, weight: Weight.Black);
            canvas.Restore();
        }
    }

    static void SceneSheet(SKCanvas canvas)
    {
        (string Name, Theme Theme, Action<SKCanvas, SKPoint, float> Actors)[] scenes =
        [
            ("Classic", Themes.Dawn, Scenes.Classic), ("Burrs", Themes.Blossom, Scenes.Burrs), ("Frost", Themes.Frost, Scenes.Frost),
            ("Traps", Themes.Canyon, Scenes.Traps), ("Expert", Themes.Lanterns, Scenes.Expert),
            ("Race", Themes.Tide, Scenes.Race), ("Locked", Themes.Blossom, Scenes.Locked(Scenes.Burrs)),
            ("OnBurr", Themes.Blossom, Scenes.OnBurr), ("HitBySpinner", Themes.Canyon, Scenes.HitBySpinner),
            ("OutOfTime", Themes.Tide, Scenes.OutOfTime),
            ("Torn", Themes.Tide, Scenes.Torn), ("Kites", Themes.Dawn, Scenes.Kites), ("Flock", Themes.Tide, Scenes.Flock),
            ("Workshop", Themes.Rainwood, Scenes.Workshop), ("Jump", Themes.Dawn, Scenes.Jump(27)),
            ("Cinema", Themes.Lanterns, Scenes.Cinema(true)), ("Night", Themes.Lanterns, Scenes.Night),
            ("Sun", Themes.Canyon, Scenes.Sun), ("LateDay", Themes.Canyon, Scenes.LateDay), ("Nobody", Themes.Lanterns, Scenes.Nobody),
            ("Rivals", Themes.Dawn, Scenes.Rivals), ("Friend", Themes.Tide, Scenes.Friend(Themes.Tide, Feeling.Happy, "lock", Ui.Leaf)),
            ("Coins", Themes.Dawn, Scenes.Coins), ("Lamps", Themes.Lanterns, Scenes.Lamps),
            ("CoinsWon", Themes.Dawn, Scenes.CoinsWon("× 50", true)),
            ("New", Themes.Dawn, Scenes.New(Scenes.NewShape(Shapes.Kind.Star))), ("Present", Themes.Blossom, Scenes.Present),
            ("Opened", Themes.Blossom, Scenes.Opened(Gifts.Papers[2])), ("Gift", Themes.Tide, Scenes.Gift(Gifts.Papers[1])),
            ("RaceGift", Themes.Tide, Scenes.RaceGift),
            ("Thanks", Themes.Dawn, Scenes.Thanks), ("WelcomeBack", Themes.Tide, Scenes.WelcomeBack),
            ("CardsOfTheDay", Themes.Dawn, Scenes.CardsOfTheDay), ("Flying", Themes.Dawn, Scenes.Flying),
            ("Hearts", Themes.Blossom, Scenes.Hearts(2)),
        ];
        canvas.Clear(Ui.PaperDeep);
        for (int i = 0; i < scenes.Length; i++)
        {
            var r = SKRect.Create(16 + i % 5 * 276, 16 + i / 5 * 222, 262, 178);
            var (name, theme, actors) = scenes[i];
            Backdrops.Stage(canvas, r, theme, 20, .60f, (c, w) => actors(c, new(w.MidX, w.MidY), Math.Min(w.Width * .6f, w.Height) / 2));
            Text.Draw(canvas, name, r.MidX, r.Bottom + 20, 19, Ui.Ink);
        }
    }
}

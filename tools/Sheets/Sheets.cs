using SkiaSharp;
using Windlings.Look;

namespace Windlings.Sheets;

/// <summary>A picture to write: its name, its size, and what draws it.</summary>
public sealed record Sheet(string Name, int Width, int Height, Action<SKCanvas> Draw);

/// <summary>Overviews of everything that can be drawn.</summary>
public static partial class Sheets
{
    public static IReadOnlyList<Sheet> All { get; } =
    [
        new("parts", 1400, 1150, Parts),
        new("more-parts", 1400, 1150, MoreParts),
        new("boards", 1440, 1280, Boards),
        new("boards-lying", 1280, 1600, BoardsLying),
        new("themes", 1600, 1120, ThemeSheet),
        new("landscapes", 1600, 1120, Landscapes),
        new("windlings", 1200, 720, Windlings),
        new("faces", 1200, 960, Faces),
        new("emojis-and-leagues", 1200, 900, EmojisAndLeagues),
        new("icons", 1200, 1210, IconSheet),
        new("lessons-and-puzzle", 1400, 1000, LessonSheet),
        new("prizes", 1280, 800, Prizes),
        new("map", 1280, 800, canvas => Map(canvas, true)),
        new("map-upright", 720, 1280, canvas => Map(canvas, false)),
        new("duel", 1280, 800, DuelSheet),
        new("scenes", 1400, 1580, SceneSheet),
    ];

    static void Ground(SKCanvas canvas, string title)
    {
        canvas.Clear(Ui.PaperDeep);
        Text.Draw(canvas, title, 48, 60, 38, Ui.Ink, SKTextAlign.Left, Weight.Black);
    }

    static void Head(SKCanvas canvas, string text, float x, float y) => Text.Draw(canvas, text, x, y, 20, Ui.InkSoft, SKTextAlign.Left);

    static void Landscapes(SKCanvas canvas)
    {
        for (int i = 0; i < 8; i++) Backdrops.View(canvas, Themes.All[i], SKRect.Create(i % 4 * 400, i / 4 * 560, 400, 560), .44f, scale: 400f / 720);
    }

    static void Windlings(SKCanvas canvas)
    {
        Ground(canvas, "Windlings");
        for (int i = 0; i < 8; i++)
        {
            float x = 168 + i % 4 * 288, y = 218 + i / 4 * 300;
            var (t, kind) = (Themes.All[i], (Shapes.Kind)i);
            Widgets.Well(canvas, new(x - 132, y - 112, x + 132, y + 158), 40, Ui.Paper);
            Shapes.Draw(canvas, kind, x - 40, y + 8, 60, t);
            new BoardPainter(SampleLevel.OneCell.Placed(new(x + 72, y + 56), 112), t).DrawHome(canvas, new(x + 72, y + 56), kind);
            Text.Draw(canvas, kind.ToString(), x, y + 132, 24, Ui.Ink);
        }
    }

    static void Faces(SKCanvas canvas)
    {
        Ground(canvas, "Faces");
        for (int i = 0; i < Avatars.Count; i++)
        {
            float x = 168 + i % 4 * 288, y = 230 + i / 4 * 280;
            Avatars.Draw(canvas, i, x, y, 212, i == 0);
        }
    }

    static void EmojisAndLeagues(SKCanvas canvas)
    {
        Ground(canvas, "Emojis and leagues");
        for (int i = 0; i < Emojis.Count; i++)
        {
            float x = 120 + i % 5 * 240, y = 178 + i / 5 * 172;
            Emojis.Draw(canvas, i + 1, x, y, 128);
            Text.Draw(canvas, $"{i + 1}", x, y + 84, 20, Ui.Ink);
        }
        for (int i = 0; i < 10; i++)
        {
            float x = 66 + i * 118.6f;
            Leagues.Medal(canvas, x, 688, 92, i + 1);
            Leagues.Badge(canvas, x, 798, 62, i + 1, i / 9f);
        }
    }

    static void IconSheet(SKCanvas canvas)
    {
        Ground(canvas, "Icons");
        int i = 0;
        foreach (string name in Icons.Names)
        {
            float x = 90 + i % 9 * 127.5f, y = 150 + i / 9 * 128;
            Widgets.Well(canvas, new(x - 42, y - 42, x + 42, y + 42), 24, SKColors.White);
            Icons.Draw(canvas, name, x, y, 52, Ui.Ink);
            Text.Draw(canvas, name, x, y + 58, 16, Ui.InkSoft, weight: Weight.Bold);
            i++;
        }
        (string, Action<SKCanvas, float, float, float>)[] treasures =
        [
            ("coin", Treasures.Coin), ("hint", Treasures.Lamp), ("heart", Treasures.Heart), ("star", Treasures.GoldStar),
            ("trophy", Treasures.Trophy), ("crown", Treasures.Crown), ("gift", Treasures.Gift),
            ("gift opening", (c, x, y, s) => Gifts.Open(c, x, y + 18, s * .8f, Gifts.Papers[1])),
            ("card of the day", (c, x, y, s) => Gifts.CardBack(c, new(x - 32, y - 40, x + 32, y + 36), Themes.Dawn)),
        ];
        for (i = 0; i < treasures.Length; i++)
        {
            float x = 90 + i * 127.5f;
            treasures[i].Item2(canvas, x, 1092, 92);
            Text.Draw(canvas, treasures[i].Item1, x, 1166, 18, Ui.InkSoft, weight: Weight.Bold);
        }
    }
}

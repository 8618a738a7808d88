using SkiaSharp;
using Windlings.Headless;
using Windlings.Look;
using Windlings.Rules;
using Kind = Windlings.Look.Shapes.Kind;

namespace Windlings.Sheets;

/// <summary>The two weeks that come with the game: how each is cut, and its picture, with something to find in every piece.</summary>
static class WeekPictures
{
    /// <summary>Pixels for a unit of the grid, in which the pictures are drawn: 748 x 900.</summary>
    const int Sharpness = 2;

    /// <summary>The day of each cell, row by row; 0 is no cell.</summary>
    static readonly (string Days, Action<SKCanvas, SKRect> Draw)[] Weeks =
    [
        ("0122230 1112233 1177223 1777544 6677544 6665544 0665540", LanternFeast),
        ("0666550 6667555 1177754 1177744 1127344 2223344 0223330", SpringOuting),
    ];

    public static void Make()
    {
        for (int week = 1; week <= Weeks.Length; week++)
        {
            string file = $"content/WeeklyLevel/{week}/{week}";
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            var puzzle = Puzzle(week);
            File.WriteAllBytes(file + ".xml", PuzzleFile.Write(puzzle, File.ReadAllText("content/Level-Template.txt")));

            var (width, height) = HexaPuzzle.PictureSize(puzzle.Rows, puzzle.Columns);
            using var surface = SKSurface.Create(new SKImageInfo(width * Sharpness, height * Sharpness, SKColorType.Bgra8888));
            surface.Canvas.Scale(Sharpness);
            Weeks[week - 1].Draw(surface.Canvas, new(0, 0, width, height));
            using var image = surface.Snapshot();
            Console.WriteLine(image.Save(file + ".webp"));
        }
    }

    public static HexaPuzzle Puzzle(int week)
    {
        var days = Weeks[week - 1].Days.Split(' ');
        var puzzle = HexaPuzzle.CreateNewPuzzle(days.Length, days.Length, pictured: true);
        foreach (var cell in puzzle.listOfPieces)
        {
            cell.groupId = days[cell.rowId][cell.colId] - '0';
            cell.isVisible = cell.groupId > 0;
        }
        for (int group = 1; group <= Week.Days; group++) puzzle.SetBevelEffect(group);
        (puzzle.totalGeneratedGroup, puzzle.ImagePath) = (Week.Days, $"{week}.webp");
        (puzzle.IsWeeklyLevel, puzzle.weeklyLevelsList) = (true, [.. Enumerable.Range(1, Week.Days).Select(day => (int[])[day])]);
        return puzzle;
    }

    /// <summary>Windlings rise with the lanterns over the town, and those who can't fly watch from the roofs.</summary>
    static void LanternFeast(SKCanvas c, SKRect r)
    {
        var night = Themes.Lanterns;
        Backdrops.View(c, night, r, .52f, .9f);
        Fly(c, Kind.Cloud, 160, 225, 50, Themes.Dawn with { RibbonHead = Themes.Frost.Land[0], RibbonTail = Themes.Frost.Land[2] },
            "M-20,400 C40,400 40,270 150,232");
        Fly(c, Kind.Star, 395, 150, 48, night, "M210,120 C270,40 300,190 385,155");
        Fly(c, Kind.Moon, 645, 225, 44, Themes.Blossom with { RibbonHead = Moods.Hearts, RibbonTail = Themes.Frost.RibbonTail },
            "M770,380 C690,400 740,260 652,232");
        Fly(c, Kind.Drop, 320, 440, 66, Themes.Dawn,
            "M-30,560 C60,470 200,470 190,545 C180,610 90,590 125,515 C155,450 240,470 305,448", .53f);
        Backdrops.Gust(c, night, 520, 440, 52);

        Creatures.Burr(c, new(610, 590), 54, 10);
        Creatures.Burr(c, new(668, 672), 32, -20, kind: 1);
        Scenes.AtHome(c, 430, 715, 190);
        Creatures.Pod(c, new(125, 715), 56, -24, .4f);
        Creatures.Spinner(c, new(228, 676), 28, 25);
        for (int i = 0; i < 3; i++) Treasures.Coin(c, 190 + i * 36, 800 - i % 2 * 18, 42);
    }

    /// <summary>An outing under the cherry trees, with a maze for a kite.</summary>
    static void SpringOuting(SKCanvas c, SKRect r)
    {
        var hill = Themes.Blossom;
        Backdrops.View(c, hill, r, .50f, .9f);
        using (var line = Paper.Svg("M205,215 C250,330 150,360 128,430")) c.DrawPath(line, Paper.Line(hill.OnSky.Alpha(.55f), 3));
        c.Save();
        c.RotateDegrees(-14, 200, 165);
        Samples.Maze(c, SKRect.Create(125, 90, 150, 150), Themes.Frost, Kind.Star);
        c.Restore();
        Fly(c, Kind.Leaf, 122, 462, 48, hill, "M-30,580 C30,600 40,490 112,470");
        Fly(c, Kind.Bluebell, 570, 165, 48, Themes.Dawn.ForRival(), "M780,260 C690,320 680,170 580,172");
        Fly(c, Kind.Heart, 385, 385, 70, Themes.Frost,
            "M190,640 C300,620 400,570 350,515 C300,470 250,540 310,550 C380,555 330,440 376,400", .53f);
        Backdrops.Gust(c, hill, 400, 120, 46);

        Creatures.Whirl(c, new(640, 480), 50, 0, 20);
        Fly(c, Kind.Ember, 628, 625, 46, Themes.Rainwood, "M642,520 C720,560 690,600 638,622");
        Paper.Foot(c, 165, 770, 130, hill.Shade);
        Creatures.Burr(c, new(165, 718), 52, -10, kind: 2);
        Paper.Foot(c, 268, 818, 80, hill.Shade);
        Treasures.Gift(c, 268, 780, 84, Gifts.Papers[0]);
        Scenes.AtHome(c, 455, 745, 180);
    }

    /// <summary>A windling at the end of its ribbon.</summary>
    static void Fly(SKCanvas c, Kind kind, float x, float y, float radius, Theme t, string way, float over = 1)
    {
        Scenes.Trail(c, way, default, 1, t, radius * 1.5f, over: over);
        Shapes.Draw(c, kind, x, y, radius, t, 10, Feeling.Happy);
    }
}

using SkiaSharp;
using Windlings.Look;

namespace Windlings.Sheets;

public static partial class Sheets
{
    static void LessonSheet(SKCanvas canvas)
    {
        canvas.Clear(Ui.PaperDeep);
        Action<SKCanvas, SKRect>[] lessons = [Lessons.Classic, Lessons.Hint, Lessons.Burrs, Lessons.Frost, Lessons.Traps, Lessons.Race];
        for (int i = 0; i < lessons.Length; i++) lessons[i](canvas, SKRect.Create(20 + i % 3 * 300, 20 + i / 3 * 210, 284, 194));
        var picture = PuzzlePicture.Flight(Themes.Lanterns);
        var week = Game.Challenges.PuzzleShapes.Of(WeekPictures.Puzzle(1), cell => cell.groupId);
        week.In(canvas, new(20, 450, 460, 980), () => week.Draw(canvas, picture, [1, 2, 3], 4));
        week.In(canvas, new(480, 450, 920, 980), () => week.DrawWhole(canvas, picture));
        week.DrawPiece(canvas, 4, new(940, 460, 1040, 560), Ui.SunSide.Mix(Ui.Sun, .45f));
        for (int i = 1; i <= 4; i++) Widgets.Stop(canvas, 1060 + i * 74, 510, $"{i}", i < 3, i == 3);
        Adverts.Icon(canvas, new(950, 600, 1062, 712), 1, chosen: true);
        Adverts.Banner(canvas, new(1080, 590, 1390, 760), "Otto's Night Library", 1, Themes.Lanterns);
        Photos.Print(canvas, new(960, 760, 1140, 980), (c, r) => Backdrops.Draw(c, Themes.Tide, r, .46f));
        Desk.Key(canvas, new(1180, 790, 1380, 828), "teleporter", "Whirls", chosen: true);
        Desk.Key(canvas, new(1180, 836, 1380, 874), "picture", "Design", value: "Squares", opens: true);
        Desk.Key(canvas, new(1180, 882, 1380, 920), "save", "Save", main: true);
        Desk.Number(canvas, new(1180, 932, 1260, 968), "27");
        Widgets.SwitchRow(canvas, new(930, 20, 1380, 98), "sound", "Sounds", true);
        Widgets.OfferCard(canvas, new(930, 120, 1150, 226), "3 hints", "Watch", Treasures.Lamp, Tone.Primary, "video");
        Widgets.OfferCard(canvas, new(1166, 120, 1386, 226), "10 hints", "750", Treasures.Lamp, coin: Treasures.Coin);
        Widgets.NewsCard(canvas, new(930, 246, 1150, 330), "Weekly", (c, x, y, s) => Icons.Draw(c, "picture", x, y, s, Themes.Frost.Land[3]));
        Widgets.News(canvas, new(930, 246, 1150, 330), "05h 12m 05s");
        Hud.Combo(canvas, new(1166, 246, 1386, 330), "+50", "Free");
        Gifts.Bar(canvas, new(930, 352, 1386, 406), .55f, alike: false, ground: SKColors.White);
    }

    static void Prizes(SKCanvas canvas)
    {
        Backdrops.Draw(canvas, Themes.Dawn, new(0, 0, 1280, 800), .5f);
        Scenes.Hero(canvas, Themes.Dawn, 560, 160, 60);
        (Theme Theme, Action<SKCanvas, SKPoint, float> Actors)[] scenes =
            [(Themes.Dawn, Scenes.New(Scenes.NewTheme(Themes.Blossom))), (Themes.Dawn, Scenes.New(Scenes.NewFace(11))),
                (Themes.Blossom, Scenes.HeartsCame("× 3")), (Themes.Rainwood, Scenes.Workshop), (Themes.Dawn, Scenes.CardsOfTheDay)];
        for (int i = 0; i < scenes.Length; i++)
            Backdrops.Stage(canvas, SKRect.Create(20 + i * 250, 590, 236, 190), scenes[i].Theme, 24, .6f, (c, r) =>
                scenes[i].Actors(c, new(r.MidX, r.MidY), 70));
        Gifts.CardFront(canvas, new(640, 40, 820, 280), "50 coins", Treasures.Coin);
        Widgets.PrizeCard(canvas, new(850, 40, 1014, 196), Treasures.Lamp, "+2");
        Scenes.AtHome(canvas, 1140, 120, 220);
        for (int i = 0; i < 5; i++)
            if (i < 3) Treasures.GoldStar(canvas, 870 + i * 60, 250, 54);
            else Treasures.StarToCome(canvas, 870 + i * 60, 250, 54);
        Pointers.Tip(canvas, 130, 320, "Two awards are waiting for you");
        Pointers.Tip(canvas, 420, 300, "Home", below: true);
        Widgets.PageDots(canvas, 560, 330, 3, 1);
        Photos.Crop(canvas, new(700, 310, 1260, 570), new(900, 330, 1080, 550));
        Desk.Flag(canvas, new(80, 420), 90, "S", Ui.Coral);
        Desk.Hole(canvas, new(160, 420), 90);
    }

    static void Map(SKCanvas canvas, bool lying)
    {
        var t = Themes.Dawn;
        Backdrops.Draw(canvas, t, lying ? new(0, 0, 1280, 800) : new(0, 0, 720, 1280), lying ? .44f : .34f);
        SKPoint origin = lying ? new(-214, 778) : new(28, 1494);
        for (int sheet = 0; sheet < 4; sheet++) LevelRoad.DrawSheet(canvas, LevelRoad.Sheet(sheet, origin, lying), t);
        LevelRoad.Draw(canvas, 0, 27, 13, origin, lying, t);
        for (int slot = 27; slot >= 0; slot--)
        {
            var p = LevelRoad.At(slot, origin, lying);
            LevelTile.Draw(canvas, p.X, p.Y, slot == 13 ? 112 : 96, $"{slot + 14}",
                slot < 13 ? LevelTile.State.Done : slot == 13 ? LevelTile.State.Now : LevelTile.State.Locked, t,
                slot % 9 == 4 ? LevelTile.Kind.Bonus : LevelTile.Kind.Plain);
        }
        for (int sheet = 0; sheet < 4; sheet++)
        {
            var p = LevelRoad.Corner(sheet, origin, lying);
            Backdrops.Gust(canvas, p.X, p.Y, 62, Ui.PaperDeep.Mix(Ui.PaperSide, .25f));
        }
        var end = LevelRoad.At(28, origin, lying);
        LevelRoad.DrawEnd(canvas, end.X + 44, end.Y, "More soon");
    }

    static void DuelSheet(SKCanvas canvas)
    {
        Duel.Halves(canvas, new(0, 0, 1280, 800), true);
        Duel.Racer(canvas, 300, 292, 224, (c, x, y, s) => Avatars.Draw(c, 0, x, y, s), "You");
        Duel.Racer(canvas, 980, 292, 224, (c, x, y, s) => Avatars.Draw(c, 9, x, y, s), "Marek", 3);
        Duel.Seal(canvas, 640, 226, 72);
        Duel.Unknown(canvas, 1120, 620, 160, 2.3f);
        Duel.Beside(canvas, 120, 600, 110, (c, x, y, s) => Avatars.Draw(c, 3, x, y, s), "Saffi", Themes.Dawn.ForRival(), 4);
        Duel.Banner(canvas, 640, 560, "You are home first!", Themes.Dawn);
        Petals.Burst(canvas, new(0, 0, 1280, 800), 1.2f);
    }
}

using SkiaSharp;
using Windlings.Look;

namespace Windlings.Sheets;

public static partial class Sheets
{
    static readonly (string Name, Press Press)[] States =
        [("Ready", Press.Up), ("Pressed", Press.Down), ("Key focus", Press.Focused), ("Disabled", Press.Disabled)];

    static void Parts(SKCanvas canvas)
    {
        Ground(canvas, "Parts and states");
        for (int i = 0; i < 4; i++)
        {
            float x = 48 + i * 236;
            var press = States[i].Press;
            Head(canvas, States[i].Name, x, 112);
            Widgets.Button(canvas, new(x, 138, x + 212, 218), "Play", Tone.Primary, "play", press);
            Widgets.Button(canvas, new(x, 250, x + 212, 322), "Levels", Tone.Secondary, "levels", press);
            Widgets.Button(canvas, new(x, 354, x + 212, 426), "50", Tone.Confirm, null, press, treasure: Treasures.Coin);
            Widgets.Button(canvas, new(x, 458, x + 212, 530), "Erase", Tone.Danger, "trash", press);
            Widgets.IconButton(canvas, x + 44, 608, 80, "hint", Tone.Primary, press, i == 0 ? "3" : null);
            Widgets.IconButton(canvas, x + 150, 608, 72, "pause", Tone.Secondary, press);
        }
        Head(canvas, "Counters", 1010, 112);
        float end = Widgets.Pill(canvas, 1010, 160, "1 240", Treasures.Coin, true);
        Widgets.Pill(canvas, end + 14, 160, "5", Treasures.Heart);
        Head(canvas, "Switch", 1010, 224);
        Widgets.Toggle(canvas, 1102, 270, true);
        Widgets.Toggle(canvas, 1214, 270, false);
        Head(canvas, "Progress", 1010, 330);
        foreach (var (value, y) in ((float, float)[])[(.12f, 364), (.55f, 400), (1f, 436)])
            Widgets.Progress(canvas, new(1010, y - 11, 1352, y + 11), value);
        Head(canvas, "Whirls, in pairs", 1010, 492);
        for (int i = 0; i < 4; i++) Creatures.Whirl(canvas, new(1044 + i * 86, 548), 34, i, 20);
        Head(canvas, "Burr, pod, spinner, bonus", 1010, 618);
        Creatures.Burr(canvas, new(1044, 672), 32);
        Creatures.Pod(canvas, new(1132, 672), 32, 0);
        Creatures.Spinner(canvas, new(1216, 672), 26, 20);
        Treasures.Coin(canvas, 1300, 672, 52);

        Head(canvas, "Levels: done, skipped, now, locked, hard, bonus done", 48, 700);
        (LevelTile.State State, LevelTile.Kind Kind)[] tiles =
        [
            (LevelTile.State.Done, LevelTile.Kind.Plain), (LevelTile.State.Skipped, LevelTile.Kind.Plain),
            (LevelTile.State.Now, LevelTile.Kind.Plain),
            (LevelTile.State.Locked, LevelTile.Kind.Plain), (LevelTile.State.Locked, LevelTile.Kind.Hard),
            (LevelTile.State.Done, LevelTile.Kind.Bonus),
        ];
        for (int i = 0; i < 6; i++)
            LevelTile.Draw(canvas, 100 + i * 118, 776, 96, $"{25 + i}", tiles[i].State, Themes.Dawn,
                tiles[i].Kind, tiles[i].State == LevelTile.State.Skipped ? "Skipped" : null);
        Head(canvas, "Tabs", 48, 868);
        Widgets.TabGroove(canvas, new(48, 890, 712, 964), onPaper: false);
        (string Icon, string Label)[] tabs = [("wind", "Classic"), ("enemy", "Burrs"), ("ice", "Frost"), ("trap", "Traps")];
        for (int i = 0; i < tabs.Length; i++)
            Widgets.Tab(canvas, SKRect.Create(48 + i * 166, 890, 166, 74), tabs[i].Icon, tabs[i].Label, i == 1, false, news: i == 3);
        Head(canvas, "Row", 48, 1000);
        Widgets.Well(canvas, new(36, 1014, 724, 1122), 30, SKColors.White);
        Widgets.Row(canvas, new(48, 1022, 712, 1114), "music", "Music");
        Widgets.Toggle(canvas, 690, 1068, true);
        Head(canvas, "Toast", 860, 760);
        Widgets.Toast(canvas, 1106, 782, "Way finder", "Finish 25 levels: done!", Treasures.GoldStar);
        Head(canvas, "Letters of all languages", 860, 908);
        string[] lines = ["Level complete, 1 240 coins", "Уровень пройден, браво!", "Hoàn thành cấp độ tuyệt vời", "स्तर 27 पूरा हुआ, Saffi →"];
        for (int i = 0; i < 4; i++) Text.Draw(canvas, lines[i], 860, 948 + i * 46, 30, Ui.Ink, SKTextAlign.Left, Weight.Black);
    }

    static void MoreParts(SKCanvas canvas)
    {
        Ground(canvas, "More parts and states");
        for (int i = 0; i < 4; i++)
        {
            float x = 48 + i * 236;
            var press = States[i].Press;
            Head(canvas, States[i].Name, x, 112);
            Widgets.Pill(canvas, x, 160, "1 240", Treasures.Coin, true, press: press);
            Widgets.Toggle(canvas, x + 92, 226, i % 2 == 0, press);
            Widgets.Slider(canvas, new(x, 266, x + 212, 310), .6f, press);
            Widgets.Row(canvas, new(x, 330, x + 212, 422), "music", "Music", press: press);
            Widgets.Door(canvas, new(x, 440, x + 212, 512), "globe", "Language", press: press);
            Widgets.Choice(canvas, new(x, 540, x + 212, 606), "Deutsch", i == 0, (c, a, b, s) => Flags.Draw(c, "DE", a, b, s), press);
            Widgets.Field(canvas, new(x, 630, x + 212, 702), i == 3 ? "Your name" : "Saffi", i == 1, i == 3, press: press);
            Widgets.SceneCard(canvas, new(x, 724, x + 160, 892), "Burrs", Themes.Blossom, Scenes.Burrs, i == 3 ? "Level 5" : null, i == 0, press);
            Widgets.ChoiceCard(canvas, new(x, 920, x + 160, 1110), "Rainwood", "In use", i == 0,
                (c, r) => Samples.Theme(c, r, Themes.Rainwood, Shapes.Kind.Drop), "check", press: press);
            Widgets.Link(canvas, new(x + 164, 1000, x + 230, 1048), "Terms", press);
        }
        Head(canvas, "Clocks", 1010, 112);
        Hud.Dial(canvas, 1060, 190, 50, .6f, "0:36", Themes.Dawn);
        Hud.Dial(canvas, 1180, 190, 50, .15f, "9", Themes.Dawn, alert: true);
        Hud.Dial(canvas, 1300, 190, 50, .45f, null, Themes.Lanterns, gift: Gifts.Papers[0]);
        Head(canvas, "Panel, tag, bubble", 1010, 280);
        Widgets.Panel(canvas, new(1010, 306, 1352, 440), Moods.Calm);
        Widgets.Tag(canvas, 1100, 416, "× 3", 44);
        Pointers.Say(canvas, new(1200, 390, 1330, 440), new(1150, 470), "Once more?");
        Head(canvas, "Help", 1010, 500);
        Pointers.Bubble(canvas, new(1010, 530, 1352, 700), "One swipe is enough", "Your windling flies round every bend.", new(1180, 760));
        Pointers.Hand(canvas, 1200, 748, 44);
        Head(canvas, "Text in a box", 1010, 860);
        var box = new SKRect(1010, 880, 1352, 960);
        Widgets.Well(canvas, box);
        Text.Box(canvas, "A long sentence takes more lines, shrinks until it fits, and ends in dots when even that does not help it.",
            SKRect.Inflate(box, -14, -8), 26, Ui.Ink);
        Widgets.Button(canvas, new(1010, 990, 1200, 1062), "Geschwindigkeitsbegrenzung", Tone.Quiet);
        Widgets.Amounts(canvas, 1180, 1100, 30, (Treasures.Coin, "200"), (Treasures.Lamp, "2"));
    }
}

using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>Interface colours. They are the same in every theme, so that a button is always that button.</summary>
public static class Ui
{
    public static readonly SKColor Ink = Rgb(0x2C2545);        // text and signs on paper
    public static readonly SKColor InkSoft = Rgb(0x6A6080);    // secondary text on paper
    public static readonly SKColor Paper = Rgb(0xFFFAF0);      // panels, secondary buttons
    public static readonly SKColor PaperSide = Rgb(0xDCC9B2);  // the cut edge of a paper sheet
    public static readonly SKColor PaperDeep = Rgb(0xF5E8D6);  // wells, rows, buttons on panels
    public static readonly SKColor PaperDeepSide = PaperSide.Mix(InkSoft, .12f);
    public static readonly SKColor Groove = PaperDeep.Mix(PaperSide, .55f); // where a ribbon or a ring will run
    public static readonly SKColor Sun = Rgb(0xFFC93F);        // the one main action
    public static readonly SKColor SunSide = Rgb(0xD98A14);
    public static readonly SKColor SunPale = Rgb(0xFFECBE);    // the ground of what can be had now
    public static readonly SKColor Leaf = Rgb(0x136F5E);       // done, on, owned
    public static readonly SKColor LeafSide = Rgb(0x0A473C);
    public static readonly SKColor LeafPale = Leaf.Mix(Paper, .86f);
    public static readonly SKColor Coral = Rgb(0xC8382A);      // danger, notice badge
    public static readonly SKColor CoralSide = Rgb(0x861D15);
    public static readonly SKColor Sky = Rgb(0x2E6FB7);        // links, help, online
    public static readonly SKColor SkySide = Rgb(0x1B4A80);
    public static readonly SKColor Off = Rgb(0xD9D0C6);        // disabled faces
    public static readonly SKColor OffSide = Rgb(0xB9AEA3);
    public static readonly SKColor OffInk = Rgb(0x5A525E);
    public static readonly SKColor Veil = new(0x1E, 0x18, 0x38, 0x9E); // behind popups
    public static readonly SKColor Night = Rgb(0x1E1838);      // the ground of what hides everything else
    public static readonly SKColor Shadow = Rgb(0x2A1630);     // what buttons and cards throw
}

/// <summary>The sheet that shows under a popup tells what it is about before a word is read.</summary>
public static class Moods
{
    public static readonly SKColor Treat = Ui.Sun;                  // presents, treasures, today's mazes
    public static readonly SKColor Won = Themes.Dawn.RibbonHead;    // a level done
    public static readonly SKColor Lost = Rgb(0x7E4595);            // a level lost
    public static readonly SKColor Hearts = Rgb(0xEE4466);
    public static readonly SKColor Erase = Ui.Coral;
    public static readonly SKColor Ask = Ui.Sky;                    // questions, videos, connection
    public static readonly SKColor News = Ui.Leaf;                  // new levels, new versions
    public static readonly SKColor Calm = Themes.Dawn.Wall;         // pause, settings, choosing
}

using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>The ten leagues, and where each begins. All of them fit on the sheet.</summary>
public sealed class LeagueInfoPopup : Popup
{
    protected override Action Cross => Close;
    protected override float CrossDelay => 0;

    protected override Sheet Fill()
    {
        Words text = "txtTenLeagues";
        Control[] tiles = [.. Enumerable.Range(1, League.Count).Select(Tile)];
        Grid upright = new(2, 14, tiles), lying = new(5, 14, tiles);
        var note = Free("text", 30, (c, r) =>
            Text.Draw(c, text.Note.ToString(), r.Left + 8, r.MidY, 21, Ui.InkSoft, SKTextAlign.Left, maxWidth: r.Width - 16), above: 2);
        return new()
        {
            Mood = Leagues.Colour(3),
            LyingWidth = 1060,
            UprightWidth = 624,
            First = [Heading(text.Heading), note, new Either(() => Lying ? lying : upright)],
        };
    }

    Control Tile(int league) => Free($"league {league}", _ => Lying ? 222 : 166, (canvas, r) =>
    {
        Words from = league == 1 ? "txtFromStart" : new Words("txtFromSteps", League.Begins(league));
        Widgets.Well(canvas, r, 26, Leagues.Colour(league).Mix(Ui.Paper, .84f));
        Leagues.Star(canvas, r.MidX, r.Top + (Lying ? 76 : 54), Lying ? 110 : 88, league);
        Text.Draw(canvas, League.Name(league).ToString(), r.MidX, r.Bottom - 54, 24, Ui.Ink, weight: Weight.Black, maxWidth: r.Width - 20);
        Text.Draw(canvas, from.ToString(), r.MidX, r.Bottom - 25, 18, Ui.Ink, maxWidth: r.Width - 20);
    }, above: 0);
}

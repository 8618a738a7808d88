using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>How to fly, in three small lessons: below each other upright, side by side in a lying window.</summary>
public sealed class ClassicModeHelpPopup : Popup
{
    const float Picture = 150, Gap = 14;

    static readonly (Action<SKCanvas, SKRect> Picture, Words Text)[] Steps =
        [(Lessons.Classic, "txtLessonSwipe"), (Lessons.Hint, "txtLessonHint"), (Lessons.Frost, "txtLessonIce")];

    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = WayToPlay.Classic.Theme.Wall,
        LyingWidth = 1080,
        First =
        [
            Title("txtHowToFly"),
            Free("steps", width => width > 700 ? 312 : Steps.Length * (Picture + Gap) - Gap, Draw, 24),
            Primary("ok", "txtGotIt", "check", Close),
        ],
    };

    static void Draw(SKCanvas canvas, SKRect r)
    {
        const float between = 24;
        bool beside = r.Width > 700;
        float wide = (r.Width - between * (Steps.Length - 1)) / Steps.Length;
        for (int i = 0; i < Steps.Length; i++)
        {
            var (picture, text) = Steps[i];
            var box = beside ? SKRect.Create(r.Left + i * (wide + between), r.Top, wide, 216)
                : SKRect.Create(r.Left, r.Top + i * (Picture + Gap), 240, Picture);
            picture(canvas, box);
            float room = r.Right - box.Right - 26;
            if (beside) Text.Box(canvas, text.ToString(), new(box.Left + 6, box.Bottom + 14, box.Right - 6, r.Bottom), 22, Ui.Ink);
            else Text.Paragraph(canvas, text.ToString(), box.Right + 26, box.MidY - Text.Height(text.ToString(), room, 23) / 2, room, 23,
                Ui.Ink, SKTextAlign.Left);
        }
    }
}

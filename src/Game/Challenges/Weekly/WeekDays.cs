using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>
/// Seven days on a ribbon. Over the one that matters now a bubble shows the shape of its piece, or how long it takes yet.
/// </summary>
sealed class WeekDays(Week week, PuzzlePicture shapes) : Control
{
    const float End = 28, BubbleWidth = 236, BubbleHeight = 96, Beak = 16, Line = 150;

    readonly int today = week.Offer?.Day ?? week.CurrentDay;

    public Control Bubble { get; private set; } = null!;

    public override float Height(float width) => Line + 48;

    protected override void OnCreated()
    {
        Bubble = Object.Add("bubble", new Picture(PaintBubble));
        Bubble.Object.Scale = 0;
        Bubble.Object.ScaleTo(1, .3).After(.7).With(Ease.OutBack);
    }

    float X(int day) => End + (day - 1) * (Object.Size.X - 2 * End) / (Week.Days - 1);

    public override void Put(SKRect where)
    {
        base.Put(where);
        float left = Math.Clamp(X(today) - BubbleWidth / 2, -12, where.Width + 12 - BubbleWidth);
        Bubble.Put(SKRect.Create(left, -6, BubbleWidth, BubbleHeight + Beak));
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        canvas.DrawLine(X(1), Line, X(Week.Days), Line, Paper.Line(Ui.Groove, 20));
        if (week.LastDay > 0)
        {
            using var way = Paper.Svg(FormattableString.Invariant($"M{X(1)},{Line} H{X(Math.Min(week.CurrentDay, Week.Days))}"));
            Ribbon.Draw(canvas, way, 46, Themes.Dawn);
        }
        for (int day = 1; day <= Week.Days; day++)
        {
            bool offered = day == week.Offer?.Day, costs = day < week.CurrentDay || offered && week.IsWaiting;
            Widgets.Stop(canvas, X(day), Line, $"{day}", week.Has(day), offered, costs ? "video" : null);
        }
    }

    void PaintBubble(SKCanvas canvas, SKRect r)
    {
        var body = SKRect.Create(r.Width, BubbleHeight);
        var ground = week.Offer == null ? Ui.PaperDeep : Ui.SunPale;
        Widgets.Well(canvas, body, 24, ground);
        using (var beak = Paper.Placed("M-15,-8 L0,16 L15,-8 Z", X(today) - Bubble.Area.Left, body.Bottom, 1))
            canvas.DrawPath(beak, Paper.Fill(ground));

        string name = new Words("txtPictureCaps", today).ToString();
        if (week.Offer == null)
        {
            Icons.Draw(canvas, "clock", 42, body.MidY, 40, Ui.InkSoft);
            Text.Draw(canvas, name, 74, body.MidY - 14, 23, Ui.Ink, SKTextAlign.Left, Weight.Black, r.Width - 86);
            string time = WeeklySchedule.Instance.TimeLeft;
            Text.Draw(canvas, time, 74, body.MidY + 15, 19, Ui.InkSoft, SKTextAlign.Left, maxWidth: r.Width - 86);
            return;
        }
        shapes.DrawPiece(canvas, today, new(16, 10, 94, body.Bottom - 10), Ui.SunSide.Mix(Ui.Sun, .45f));
        Text.Draw(canvas, name, 106, body.MidY, 24, Ui.Ink, SKTextAlign.Left, Weight.Black, r.Width - 116);
    }
}

using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>One thing of a gift. It rises out of the box, hovers above it, and then takes its place in the row.</summary>
sealed class GiftCard(GiftItem thing) : Control
{
    public const float Wide = 164, High = 156, Gap = 18;
    const float Hovering = .8f;

    SKPoint box, above, row;
    float risen, settled;

    public GiftItem Thing { get; set { field = value; Refresh(); } } = thing;

    /// <param name="place">Counted from the middle of the row.</param>
    public void Put(SKPoint inBox, SKPoint middleOfRow, float place)
    {
        float aside = place * (Wide + Gap);
        (box, above, row) = (inBox, inBox + new SKPoint(aside * Hovering, -250), middleOfRow + new SKPoint(aside, 0));
        Follow();
    }

    public void Rise(double after) => Object.Number(.4, 0, 1, value => { risen = value; Follow(); }).After(after).With(Ease.OutBackBy(1.1f));
    public void Settle() => Object.Number(.2, 0, 1, value => { settled = value; Follow(); }).With(Ease.InOutSine);

    void Follow()
    {
        var at = Between(Between(box, above, risen), row, settled);
        Put(SKRect.Create(at.X - Wide / 2, at.Y - High / 2, Wide, High));
        Object.Scale = float.Lerp(float.Lerp(.2f, Hovering, risen), 1, settled);
        Object.Alpha = Math.Min(risen * 4, 1);

        static SKPoint Between(SKPoint a, SKPoint b, float way) => new(float.Lerp(a.X, b.X, way), float.Lerp(a.Y, b.Y, way));
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => Widgets.PrizeCard(canvas, r, Thing.Picture(), $"+{Thing.Amount}");
}

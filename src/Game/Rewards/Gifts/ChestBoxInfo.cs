using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>"ChestBoxInfoPopup": the gifts on the way, and how far the player is. One that was reached can be opened.</summary>
public sealed class ChestBoxInfo : Popup
{
    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        bool ready = GiftBarCalculator.Reached >= 0;
        var claim = Primary("claim", ready ? "txt_Claim" : "txtNotFull", ready ? "check" : null, Claim);
        claim.Enabled = ready;
        return new()
        {
            Mood = Moods.Treat,
            First = [.. Say("txtGiftsOnWay"), Add("way", new Picture(PaintWay, _ => Lying ? 230 : 500) { Above = 24 }), claim],
        };
    }

    void Claim()
    {
        Analytics.Instance.LogGiftClaimEvent("rewardpopup", GiftBarCalculator.Gifts[GiftBarCalculator.Reached]);
        Close();
        StackManager.Instance.Open<GiftRewardPopup>("GiftBarRewardPopup")!.IsOnWay = true;
    }

    // ---------- the way ----------

    /// <summary>A ribbon that leads from gift to gift; it climbs, or runs to the right. The windling is where the player is.</summary>
    void PaintWay(SKCanvas canvas, SKRect r)
    {
        var (from, to) = Lying ? (new SKPoint(r.Left + 20, r.Top + 60), new SKPoint(r.Right - 150, r.Top + 60)) : (new(r.Left + 60, r.Bottom - 6), new(r.Left + 60, r.Top + 64));
        float length = SKPoint.Distance(from, to), fill = Math.Min(GiftBarCalculator.Fill, 1);
        canvas.Save();
        canvas.Translate(from);
        if (!Lying) canvas.RotateDegrees(-90);
        Widgets.Progress(canvas, new(0, -15, length, 15), fill);
        canvas.Restore();

        for (int i = 0; i < GiftBarCalculator.Gifts.Length; i++)
        {
            var at = At((i + 1f) / GiftBarCalculator.Gifts.Length);
            var well = Lying ? SKRect.Create(at.X - length / 6 + 8, at.Y + 76, length / 3 - 16, 90) : new(at.X + 80, at.Y - 58, r.Right, at.Y + 58);
            Widgets.Well(canvas, well, 26, i == GiftBarCalculator.Reached ? Ui.LeafPale : null);
            Widgets.Amounts(canvas, well.MidX, well.MidY, Lying ? 27 : 34, [.. GiftBarCalculator.Inside(i).Select(thing => (thing.Picture(), $"{thing.Amount}"))]);
            Gifts.Stop(canvas, at.X, at.Y, 112, Gifts.Papers[i], i <= GiftBarCalculator.Reached);
        }
        var here = At(fill);
        if (fill < .97f) Shapes.Draw(canvas, (Shapes.Kind)UserProfile.Instance.playerShapeId, here.X, here.Y, 29, Themes.Dawn, 12);

        SKPoint At(float share) => new(from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share);
    }
}

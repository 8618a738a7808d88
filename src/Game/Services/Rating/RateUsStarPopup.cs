using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>One to five stars. Five lead to the store; for fewer it says thanks and goes.</summary>
public sealed class RateUsStarPopup : Popup
{
    const int Most = 5;

    int previousValue, onPointerUpUpdateValue;
    Control stars = null!, rate = null!, textThankYou = null!;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        var scene = Scene(Themes.Dawn, Scenes.Friend(Themes.Dawn, Feeling.Happy));
        var title = Title("txtLikeFlying");
        stars = Add("stars", new StarSlider(this) { Fixed = 124, Above = 18, Tapped = OnPointerUp, Delay = 0 });
        rate = Primary("rate", "txtTellWorld", "star", Rate);
        textThankYou = Free("thanks", 104, PaintThanks, above: 28);
        (rate.Enabled, textThankYou.Visible) = (false, false);
        return new() { Mood = Moods.Ask, First = [scene], Second = [title, stars, rate, textThankYou] };
    }

    static void PaintThanks(SKCanvas canvas, SKRect r)
    {
        Widgets.Well(canvas, r, 26, Ui.LeafPale);
        Widgets.Caption(canvas, r.MidX, r.MidY, 27, Ui.Leaf, $"{(Words)"txtThanksRating"}", "check", maxWidth: r.Width - 32);
    }

    /// <summary>Once the finger has let go, the stars don't fall below what it gave.</summary>
    public void Slide(int value)
    {
        Cancel(Close);
        if (value <= previousValue && value < onPointerUpUpdateValue) return;
        previousValue = Math.Clamp(value, 0, Most);
        stars.Refresh();
    }

    public void OnPointerUp()
    {
        bool all = previousValue == Most;
        onPointerUpUpdateValue = all ? 1 : previousValue;
        (rate.Visible, rate.Enabled, textThankYou.Visible) = (all, all, !all);
        Rearrange();
        if (!all) Call(Close, 2);
    }

    void Rate()
    {
        UserProfile.Instance.OnRateus();
        Close();
    }

    public override void Depart()
    {
        base.Depart();
        RateUs_Manage.Instance.OnRateUsResult(previousValue > 0);
    }

    sealed class StarSlider(RateUsStarPopup window) : Control, ITouched
    {
        const float Step = 92;

        void ITouched.Pressed(Touch touch) => ((ITouched)this).Dragged(touch);
        void ITouched.Dragged(Touch touch) =>
            window.Slide((int)MathF.Ceiling((Object.FromCanvas(touch.At).X - Object.Size.X / 2) / Step + Most / 2f));
        void ITouched.Released(Touch touch) => window.OnPointerUp();

        public override bool Hears(Key key)
        {
            if (key is Key.Left or Key.Right) window.Slide(window.previousValue + (key == Key.Right ? 1 : -1));
            return key is Key.Left or Key.Right;
        }

        protected override void Paint(SKCanvas canvas, SKRect r)
        {
            for (int i = 0; i < Most; i++)
                (i < window.previousValue ? (Art)Treasures.GoldStar : Treasures.StarToCome)(canvas,
                    r.MidX + (i - 2) * Step, r.Top + 46, 86);
            if (Press.HasFocus) Widgets.Focus(canvas, r, 22);
            if (LocaleManager.Instance.currentLocale.languageLocale != "EN") return;
            Text.Draw(canvas, $"{(Words)"txtNotYet"}", r.MidX - 2 * Step, r.Bottom - 12, 19, Ui.InkSoft);
            Text.Draw(canvas, $"{(Words)"txtVeryMuch"}", r.MidX + 2 * Step, r.Bottom - 12, 19, Ui.InkSoft);
        }
    }
}

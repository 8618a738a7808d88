using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>The box at the end of the way, large.</summary>
sealed class GiftLevelComplete(SKColor paper) : Control
{
    public const float Size = 320;

    float lift;

    /// <summary>It shakes three times, and its lid goes up on the beat of its sound.</summary>
    public void Open(Action opens)
    {
        const double shake = .28, again = .32, lid = 1;
        UIAudioController.Instance.OnPlayAudioOneShot("GiftRewardAnimSound");
        for (int i = 0; i < 3; i++) Object.Shake(7 + 3 * i, shake, 4).After(i * again);
        Object.Number(.24, 0, 1, value => { lift = value; Refresh(); }).After(lid).With(Ease.OutBack).WhenStarted(opens);
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Paper.Foot(canvas, r.MidX, r.MidY + 138, 300, Themes.Lanterns.Shade);
        Gifts.Open(canvas, r.MidX, r.MidY, Size, paper, lift);
    }
}

using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>A speech bubble that shows one emoji for three seconds, with its sound.</summary>
public sealed class EmojiManage : Control
{
    const double Seconds = 3, Fading = .15;

    Routine? showing;
    SKPoint towards;

    /// <summary>The emoji that it shows; 0 if none.</summary>
    public int Id { get; private set; }

    protected override void OnCreated() => Visible = false;

    /// <param name="speaker">Where its tail points.</param>
    public void Put(SKPoint middle, float size, SKPoint speaker)
    {
        towards = speaker - middle;
        Put(middle.Around(size));
        Refresh();
    }

    /// <summary>Numbers that no emoji has are ignored.</summary>
    public void Show(int id)
    {
        if (!GameplayChat.IsEnabled || id < 1 || id > Emojis.Count) return;
        showing?.Stop();
        (Id, Visible) = (id, true);
        Refresh();
        showing = Run(opponentPlayerEmoji());
    }

    IEnumerator<Wait> opponentPlayerEmoji()
    {
        UIAudioController.Instance.OnPlayAudioOneShot("Chat_sound");
        if (Clip is { } clip) UIAudioController.Instance.OnPlayAudioOneShot(clip);
        Object.Kill();
        Object.Scale = .4f;
        Object.ScaleTo(1, .25).With(Ease.OutBack);
        yield return Seconds - Fading;
        emojiEndAnim();
        yield return Fading;
        (Id, Visible) = (0, false);
    }

    void emojiEndAnim() => Object.ScaleTo(0, Fading).With(Ease.InQuad);

    string? Clip => Id switch
    {
        1 => "laughingClip",
        2 => "coolClip",
        3 => "angryClip",
        4 => "teasingClip",
        5 => "cryingClip",
        7 => "likeClip",
        8 => "loveKissingClip",
        11 => "victoryClip",
        12 => "richClip",
        13 => "bossClip",
        14 => "champagneBottleClip",
        15 => "cheersGlassClip",
        _ => null,
    };

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        var middle = new SKPoint(r.MidX, r.MidY);
        if (Id > 0) Emojis.Bubble(canvas, middle, r.Width, Id, middle + towards);
    }
}

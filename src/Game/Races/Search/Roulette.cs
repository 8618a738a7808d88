using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>The round window in which the rival will appear: a question mark, then faces that fly past.</summary>
sealed class Roulette : Control
{
    /// <summary>Faces that have flown past, and how many do in a second.</summary>
    float past = -1, animSpeed = 6;

    public override bool Keeps => false;

    public void Spin() => Run(Turn());

    public void SlowDown(double seconds) => Object.Number(seconds, animSpeed, 1, speed => animSpeed = speed).With(Ease.OutSine);

    IEnumerator<Wait> Turn()
    {
        past = World.Chance.Next(Avatars.Count);
        for (double before = Object.Clock.Now; ; before = Object.Clock.Now)
        {
            yield return Wait.Frame;
            past += animSpeed * (float)(Object.Clock.Now - before);
            Refresh();
        }
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => Duel.Unknown(canvas, r.MidX, r.MidY, r.Width, past);
}

/// <summary>Two windlings that fly towards each other across the whole screen, each out of its half.</summary>
sealed class Meeting(Func<bool> lying) : Control
{
    float flown;

    public override bool Keeps => false;

    public void Fly(double seconds) => Object.Number(seconds, 0, 1, value => { flown = value; Refresh(); }).With(Ease.OutCubic);

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        if (flown > 0) Duel.Meeting(canvas, r, lying(), flown);
    }
}

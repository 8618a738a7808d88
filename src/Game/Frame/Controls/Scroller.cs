using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A long strip of which a part shows. It follows finger and wheel and glides on.</summary>
public sealed class Scroller : Control, IScrolled
{
    const float Slack = 12, Step = 90, Fading = 60;
    const double KeyTakes = .2;

    /// <summary>Room for the shadows of what lies at its edges.</summary>
    const float Rim = 12;

    float grabbed, speed;
    double lastMove;

    /// <summary>Where its controls hang, measured from the strip's upper left corner.</summary>
    public SceneObject Strip { get; private set; } = null!;

    public override bool Keeps => false;

    /// <summary>The paper that it lies on, into which it fades where more is to come.</summary>
    public SKColor? Ground { get; init; }
    Picture? more;

    /// <summary>It moves from left to right instead of up and down.</summary>
    public bool Sideways { get; set { field = value; Settle(); } }

    /// <summary>Another part of the strip shows.</summary>
    public Action? Moved { get; init; }

    /// <summary>How long the strip is.</summary>
    public float Length { get; set { field = value; Settle(); } }

    /// <summary>How much of it has gone by.</summary>
    public float Offset
    {
        get;
        set
        {
            field = value;
            Settle();
        }
    }

    void Settle()
    {
        float offset = Math.Clamp(Offset, 0, MathF.Max(0, Length - Window));
        if (offset != Offset) { Offset = offset; return; }
        Strip.Place = Place.At(Sideways ? SKRect.Create(-offset, 0, Length, Object.Size.Y) : SKRect.Create(0, -offset, Object.Size.X, Length));
        Hint();
        Moved?.Invoke();
    }

    /// <summary>Shows whether the strip goes on below.</summary>
    void Hint()
    {
        if (more == null) return;
        more.Visible = Offset + Window < Length - 2 * Rim;
        more.Put(new(0, Object.Size.Y - Fading, Object.Size.X, Object.Size.Y));
    }

    /// <summary>How much of the strip shows at a time.</summary>
    public float Window => Sideways ? Object.Size.X : Object.Size.Y;

    protected override void OnCreated()
    {
        Object.Clips = true;
        Strip = Object.Add("strip");
        if (Ground is { } paper)
            more = Object.Add("more")
                .With(new Picture((c, r) => c.DrawRect(r, Paper.Fill(paper, Paper.Down(r.Top, r.Bottom, paper.Alpha(0), paper)))));
    }

    /// <summary>What lies on the strip, which is then as long as that wants to be.</summary>
    public IPart? Holds { get; set; }

    public override void Put(SKRect where)
    {
        if (Holds == null) base.Put(where);
        else
        {
            base.Put(SKRect.Inflate(where, Rim, 0));
            float height = Holds.Height(where.Width);
            Holds.Put(SKRect.Create(Rim, Rim, where.Width, height));
            Length = height + 3 * Rim;
        }
        Settle();
    }

    public void ScrollTo(float offset, double seconds = .36) => Glide(offset, seconds).With(Ease.InOutCubic);

    /// <summary>Ends its gliding where it is.</summary>
    public void Stop() => Strip.Kill("scroll");

    Tween Glide(float offset, double seconds)
    {
        Stop();
        return Strip.Number(seconds, () => Offset, offset, v => Offset = v).Named("scroll");
    }

    /// <summary>Scrolls as little as brings something on the strip into sight.</summary>
    public void Reveal(SceneObject o)
    {
        float Edge(Vector2 corner) => Strip.FromCanvas(o.ToCanvas(corner))[Sideways ? 0 : 1];
        float offset = MathF.Min(MathF.Max(Offset, Edge(o.Size) + Fading - Window), Edge(default) - Rim);
        if (offset != Offset) ScrollTo(offset, KeyTakes);
    }

    /// <summary>Shows more of what lies in a direction, y upwards.</summary>
    public void Nudge(Vector2 direction) => ScrollTo(Offset + 2 * Step * (Sideways ? direction.X : -direction.Y), KeyTakes);

    protected override void Paint(SKCanvas canvas, SKRect r) { }

    // ---------- hands ----------

    bool ITouched.Feels => true;

    bool IScrolled.Wants(Touch touch) => Enabled && Length > Window && MathF.Abs(Sideways ? touch.Way.X : touch.Way.Y) > Slack;

    void ITouched.Pressed(Touch touch)
    {
        Stop();
        (grabbed, speed) = (Offset + Along(touch), 0);
    }

    void ITouched.Dragged(Touch touch)
    {
        if (!Enabled) return;
        float before = Offset;
        Offset = grabbed - Along(touch);
        double now = World.RealTime.Now;
        if (now > lastMove) speed = (Offset - before) / (float)Math.Max(now - lastMove, .008);
        lastMove = now;
    }

    void ITouched.Released(Touch touch)
    {
        if (World.RealTime.Now - lastMove > .1 || MathF.Abs(speed) < 60) return;
        Glide(Offset + speed * .25f, .7).With(Ease.OutCubic);
    }

    void IScrolled.Wheeled(float steps, Vector2 at)
    {
        if (!Enabled) return;
        Stop();
        Offset -= steps * Step;
    }

    float Along(Touch touch) => (Sideways ? touch.At.X : -touch.At.Y) / Object.Zoom;
}

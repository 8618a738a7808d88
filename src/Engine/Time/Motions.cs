using System.Numerics;

namespace Windlings.Engine;

/// <summary>The motions that objects know.</summary>
public static class Motions
{
    public static Tween MoveTo(this SceneObject o, Vector2 to, double seconds) =>
        o.Change(seconds, () => o.Position, to, Vector2.Lerp, v => o.Position = v);

    public static Tween MoveXTo(this SceneObject o, float to, double seconds) =>
        o.Number(seconds, () => o.Position.X, to, x => o.Position = o.Position with { X = x });
    public static Tween ScaleTo(this SceneObject o, float to, double seconds) => o.Number(seconds, () => o.Scale, to, v => o.Scale = v);
    public static Tween TurnTo(this SceneObject o, float degrees, double seconds) =>
        o.Number(seconds, () => o.Degrees, degrees, v => o.Degrees = v);
    public static Tween FadeTo(this SceneObject o, float to, double seconds) => o.Number(seconds, () => o.Alpha, to, v => o.Alpha = v);

    /// <summary>Comes from a way off to where its middle belongs, even if it is placed anew meanwhile.</summary>
    public static Tween ComeFrom(this SceneObject o, Vector2 away, double seconds) =>
        o.Number(seconds, 1, 0, left => o.Place = o.Place with { Pivot = new Vector2(.5f) - away * left / o.Size });

    public static Tween SizeTo(this SceneObject o, Vector2 to, double seconds) =>
        o.Change(seconds, () => o.Place.Size, to, Vector2.Lerp, v => o.Place = o.Place with { Size = v });

    public static Tween OffsetsTo(this SceneObject o, Vector2 min, Vector2 max, double seconds) => new(o, seconds, () =>
    {
        var from = o.Place;
        return t => o.Place = o.Place.WithOffsets(Vector2.Lerp(from.OffsetMin, min, t), Vector2.Lerp(from.OffsetMax, max, t));
    });

    /// <summary>A number that runs from where it is to where it should be: a volume, a fill, a counter.</summary>
    public static Tween Number(this SceneObject o, double seconds, Func<float> from, float to, Action<float> set) =>
        o.Change(seconds, from, to, float.Lerp, set);

    public static Tween Number(this SceneObject o, double seconds, float from, float to, Action<float> set) =>
        o.Number(seconds, () => from, to, set);

    /// <summary>Any value that can be mixed, colours too.</summary>
    public static Tween Change<T>(this SceneObject o, double seconds, Func<T> from, T to,
        Func<T, T, float, T> mix, Action<T> set) => new(o, seconds, () =>
    {
        var start = from();
        return t => set(mix(start, to, t));
    });

    /// <summary>Trembles round its place, less and less.</summary>
    public static Tween Shake(this SceneObject o, float reach, double seconds, int swings = 8) => new(o, seconds, () =>
    {
        var place = o.Position;
        return t => o.Position = place
            + new Vector2(MathF.Sin(t * swings * 2 * MathF.PI), MathF.Cos(t * swings * 1.4f * MathF.PI) - 1) * reach * (1 - t);
    });

    public static void Kill(this SceneObject o, string id = "") { foreach (var tween in o.Tweens) if (id == "" || tween.Id == id) tween.Kill(); }
    public static void Pause(this SceneObject o, string id = "") { foreach (var tween in o.Tweens) if (id == "" || tween.Id == id) tween.Paused = true; }
    public static void Resume(this SceneObject o, string id = "") { foreach (var tween in o.Tweens) if (id == "" || tween.Id == id) tween.Paused = false; }
}

using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>Small helps that windows of all kinds need.</summary>
public static class ExtentionMenthods
{
    // ---------- windows ----------

    /// <summary>Brings in the veil and the sheets of a window, as far as it has them.</summary>
    public static void OnWindowSpawned(this SceneObject thisWindow)
    {
        foreach (var veil in thisWindow.All<FadeGameObjectAnim>()) veil.DoFadeInAnim();
        foreach (var sheet in thisWindow.All<ScaleGameObjectAnim>()) sheet.DoScaleUpAnim(.1f);
    }

    public static void OnWindowDespawned(this SceneObject thisWindow)
    {
        foreach (var veil in thisWindow.All<FadeGameObjectAnim>()) veil.DoFadeOutAnim();
        foreach (var sheet in thisWindow.All<ScaleGameObjectAnim>()) sheet.DoScaleDownAnim();
    }

    static T[] All<T>(this SceneObject window) => [.. window.Below.SelectMany(o => o.Behaviours).OfType<T>()];

    // ---------- texts ----------

    // Each gives what it is told to for a text that makes no sense. None depends on the machine's language.
    public static int TryParseInt(this string? Value, int defaultValueToReturn) => Parse(Value, defaultValueToReturn);
    public static float TryParseFloat(this string? Value, float defaultValueToReturn) => Parse(Value, defaultValueToReturn);
    public static double TryParseDouble(this string? Value, double defaultValueToReturn) => Parse(Value, defaultValueToReturn);
    public static DateTime TryParseDateTime(this string? Value, DateTime defaultTime) => Parse(Value, defaultTime);

    static T Parse<T>(string? text, T otherwise) where T : IParsable<T> => T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    /// <summary>Seconds as "01 : 02 : 05".</summary>
    public static string convertTimeString(this float passingArg)
    {
        int seconds = (int)passingArg;
        return $"{seconds / 3600:00} : {seconds / 60 % 60:00} : {seconds % 60:00}";
    }

    // ---------- objects ----------

    /// <summary>Leads from a point in the units of one object to the same point in those of another.</summary>
    public static Func<Vector2, Vector2> TransformTo(this SceneObject from, SceneObject to) => point => to.FromCanvas(from.ToCanvas(point));

    /// <summary>Where an object lies in the units of another one, measured from that one's upper left corner.</summary>
    public static SKRect RectRelativeTo(this SceneObject transform, SceneObject to)
    {
        var way = transform.TransformTo(to);
        var (first, last) = (way(Vector2.Zero), way(transform.Size));
        return new SKRect(first.X, first.Y, last.X, last.Y).Standardized;
    }
}

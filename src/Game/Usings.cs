// Names for what turns up everywhere, as in the drawing library.

/// <summary>Draws something round a middle, in a size: a coin, a sign, a face.</summary>
global using Art = System.Action<SkiaSharp.SKCanvas, float, float, float>;

/// <summary>Plays a little scene round a middle; the number is half the room it has.</summary>
global using Actors = System.Action<SkiaSharp.SKCanvas, SkiaSharp.SKPoint, float>;

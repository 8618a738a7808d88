using SkiaSharp;

namespace Windlings.Game.Profile;

/// <summary>The picture of a player: one of the game's faces, or a photo in its place.</summary>
public sealed record Portrait(int Face, SKImage? Photo = null);

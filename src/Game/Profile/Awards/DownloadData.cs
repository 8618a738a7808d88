namespace Windlings.Game.Profile;

/// <summary>A level that has come in a pack.</summary>
/// <param name="ZipName">The number of that pack.</param>
public sealed record DownloadData(int LevelNo, string LevelName, int ZipName, bool IsLevelAvailable);

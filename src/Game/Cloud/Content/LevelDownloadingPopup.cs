using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Cloud;

/// <summary>A pack of levels is on its way.</summary>
public sealed class LevelDownloadingPopup() : Notice("txtLoadingPack", Moods.News, Themes.Dawn, Scenes.Kites);

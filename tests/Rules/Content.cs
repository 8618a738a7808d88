using System.Runtime.CompilerServices;

namespace Windlings.Rules.Tests;

/// <summary>The game's own content, read where it stands in the repository.</summary>
static class Content
{
    public static readonly string Root = Path.GetFullPath("../../content", Path.GetDirectoryName(Here())!);

    public static IEnumerable<string> Levels() => Directory.EnumerateFiles(Root, "Level-*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    static string Here([CallerFilePath] string path = "") => path;
}

namespace Windlings.Tests.Game;

/// <summary>The repository, for tests that read its sources and content.</summary>
static class House
{
    public static string Folder { get; } = Above(AppContext.BaseDirectory);

    static string Above(string folder) =>
        File.Exists(Path.Combine(folder, "Windlings.slnx")) ? folder : Above(Path.GetDirectoryName(folder)!);
}

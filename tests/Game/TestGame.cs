using Windlings.Headless;

namespace Windlings.Tests.Game;

/// <summary>A whole game for a test. Errors in its log fail the test.</summary>
sealed class TestGame(int width = 720, int height = 1280, string? folder = null, bool loading = false) : HeadlessGame(width, height, folder: folder, loading: loading)
{
    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(Log);
    }
}

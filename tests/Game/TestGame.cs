using Windlings.Game;
using Windlings.Headless;

namespace Windlings.Tests.Game;

/// <summary>A whole game for a test. Errors in its log fail the test.</summary>
sealed class TestGame(int width = 720, int height = 1280, string? folder = null,
    bool loading = false, Outside? outside = null, bool agreed = true, int seed = 1, TimeSpan later = default)
    : HeadlessGame(width, height, seed, folder, loading, outside, agreed, later)
{
    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(Log);
    }
}

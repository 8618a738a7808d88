using System.Text;

namespace Windlings.Rules.Tests;

public class LevelFileTests
{
    [Fact]
    public void Every_packaged_level_reads()
    {
        var faults = new List<string>();
        foreach (string path in Content.Levels())
            using (var file = File.OpenRead(path))
                if (!LevelFile.TryRead(file, out _, out string? fault)) faults.Add($"{path}: {fault}");
        Assert.Empty(faults);
    }
}

using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>Keeps the latest reports of this run in "Reports.txt", where the makers can read them.</summary>
public sealed class ReportsFile(DataFolder folder) : IStatistics
{
    public const string FileName = "Reports.txt";

    /// <summary>The file is written whole with every tap, so it must not grow for hours.</summary>
    const int MostLines = 200;

    readonly Queue<string> lines = [];

    public Task<DependencyStatus> CheckDependencies(CancellationToken cancel) => Task.FromResult(DependencyStatus.Available);
    public void Begin() { }
    public void Collect(TimeSpan sessionTimeout) => SetKey("session_timeout", $"{sessionTimeout.TotalSeconds}");
    public void SetUserId(string userId) => SetKey("user_id", userId);

    public void LogEvent(string name, params ReadOnlySpan<(string Name, string Value)> parameters)
    {
        foreach (var (parameter, value) in parameters) name += $" {parameter}={value}";
        Write(name);
    }

    public void SetUserProperty(string name, string value) => Write($"player {name}={value}");
    public void LogStep(string step) => Write(step);
    public void SetKey(string key, string value) => Write($"{key}={value}");

    void Write(string line)
    {
        if (lines.Count == MostLines) lines.Dequeue();
        lines.Enqueue(line);
        folder.Write(FileName, string.Join('\n', lines) + '\n');
    }
}

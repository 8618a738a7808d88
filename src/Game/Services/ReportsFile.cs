using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>Keeps the reports of this run in "Reports.txt", where the makers can read them.</summary>
public sealed class ReportsFile(DataFolder folder) : IReports
{
    readonly StringBuilder lines = new();

    public void LogEvent(string name, params ReadOnlySpan<(string Name, string Value)> parameters)
    {
        foreach (var (parameter, value) in parameters) name += $" {parameter}={value}";
        Write(name);
    }

    public void SetUserProperty(string name, string value) => Write($"player {name}={value}");
    public void LogStep(string step) => Write(step);
    public void SetKey(string key, string value) => Write($"{key}={value}");

    void Write(string line) => folder.Write("Reports.txt", lines.AppendLine(line).ToString());
}

using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>
/// What helps to understand a crash: the player's last steps and a few facts. This one keeps them on this machine,
/// for its log; a service that reports crashes takes its place.
/// </summary>
public class CrashReports : Singleton<CrashReports>
{
    const int Most = 50;
    readonly Queue<string> steps = new();
    readonly Dictionary<string, string> facts = [];

    public virtual void Step(string step)
    {
        if (steps.Count == Most) steps.Dequeue();
        steps.Enqueue(step);
    }

    public virtual void SetKey(string key, string value) => facts[key] = value;

    public override string ToString() => $"{string.Join(", ", facts.Select(f => $"{f.Key} {f.Value}"))}; last steps: {string.Join(", ", steps)}";
}

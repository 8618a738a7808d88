using System.Net;
using System.Text.Json;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>
/// Sends events and logged faults to the makers' server, in batches and only after <see cref="Begin"/>. The file gets all of it, too.
/// While the server is away the latest ones wait, until the game ends.
/// </summary>
sealed class ReportsOutbox(ReportsFile file, string address) : Behaviour, IStatistics
{
    /// <summary>Seconds from a report to its batch, and from a failure to the next try.</summary>
    const double Gather = 5, Retry = 60;

    const int MostSteps = 30, LongestText = 4000, LongestStep = 200;

    readonly List<Report> waiting = [];
    readonly Queue<string> steps = [];
    readonly Dictionary<string, string> keys = [];
    string userId = "";
    bool hasBegun, isSending;

    public Task<DependencyStatus> CheckDependencies(CancellationToken cancel) => file.CheckDependencies(cancel);

    public void Begin()
    {
        hasBegun = true;
        World.Logged += line => HandIn(() => Add("error", line, new(keys), [.. steps]));
        World.Paused.Tell(this, away => { if (away) Post(); });      // the game's time stands now, and it may be ending
    }

    public void Collect(TimeSpan sessionTimeout)
    {
        file.Collect(sessionTimeout);
        Add("property", "session_timeout", new() { ["value"] = $"{sessionTimeout.TotalSeconds}" });
    }

    public void SetUserId(string id) => file.SetUserId(userId = id);

    public void LogEvent(string name, params ReadOnlySpan<(string Name, string Value)> parameters)
    {
        file.LogEvent(name, parameters);
        var values = new Dictionary<string, string>();
        foreach (var (parameter, value) in parameters) values[parameter] = value;
        Add("event", name, values);
    }

    public void SetUserProperty(string name, string value)
    {
        file.SetUserProperty(name, value);
        Add("property", name, new() { ["value"] = value });
    }

    public void LogStep(string step)
    {
        file.LogStep(step);
        if (steps.Count == MostSteps) steps.Dequeue();
        steps.Enqueue(Cut(step, LongestStep));
    }

    public void SetKey(string key, string value)
    {
        file.SetKey(key, value);
        keys[key] = Cut(value, LongestStep);
        if (key == Analytics.ScreenKey) Add("screen", value);
    }

    static string Cut(string text, int longest) => text.Length <= longest ? text : text[..longest];

    void Add(string kind, string name, Dictionary<string, string>? values = null, string[]? before = null)
    {
        if (!hasBegun) return;
        waiting.Add(new(kind, Cut(name, LongestText), World.Device.Time.GetUtcNow().ToUnixTimeSeconds(), values, before));
        if (waiting.Count > ReportBatch.MostReports) waiting.RemoveAt(0);
        if (!isSending && !IsPending(Post)) Call(Post, Gather);
    }

    void Post()
    {
        if (isSending || waiting.Count == 0) return;
        Cancel(Post);
        isSending = true;
        var (batch, key) = (new ReportBatch(userId, [.. waiting]), World.The<DeviceKey>());
        Send(cancel => Deliver(batch, key.Read(), cancel), gone =>
        {
            isSending = false;
            if (gone.Succeeded) waiting.RemoveAll(new HashSet<Report>(gone.Answer, ReferenceEqualityComparer.Instance).Contains);
            if (waiting.Count > 0) Call(Post, gone.Succeeded ? Gather : Retry);
        });
    }

    /// <summary>Sends as many as the server takes at once, and tells which needn't be sent again.</summary>
    async Task<Report[]> Deliver(ReportBatch batch, string deviceKey, CancellationToken cancel)
    {
        byte[] body;
        while ((body = JsonSerializer.SerializeToUtf8Bytes(batch, ReportJson.Default.ReportBatch)).Length > ReportBatch.MostBytes
            && batch.Reports.Length > 1) batch = batch with { Reports = batch.Reports[..(batch.Reports.Length / 2)] };
        var answer = await Web.Send(new(HttpMethod.Post, address + Wire.Paths.Reports)
        {
            Headers = { { Wire.DeviceKey, deviceKey } },
            Content = new ByteArrayContent(body) { Headers = { ContentType = new("application/json") } },
        }, cancel).ConfigureAwait(false);
        return answer.IsOk || answer.Status is HttpStatusCode.BadRequest or HttpStatusCode.RequestEntityTooLarge
            ? batch.Reports
            : throw new RefusedException($"The server answers {(int)answer.Status}.");
    }
}

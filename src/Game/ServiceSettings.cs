using System.Text.Json;
using Windlings.Engine;

namespace Windlings.Game;

/// <summary>
/// Where the outside world is. "Settings/Services.json" has every value as shipped; a "Services.json" in the data folder replaces
/// single ones, and the command line has the last word. It never changes, so work on other threads may read it.
/// </summary>
public sealed class ServiceSettings
{
    public const string FileName = "Services.json";

    /// <summary>Settings that name a server. Each stands for "server" while it is empty.</summary>
    static readonly string[] Addresses = ["server", "identity", "tables", "storage", "api", "signIn", "accounts", "reports"];

    readonly Dictionary<string, string> values;

    internal ServiceSettings(World world, IEnumerable<KeyValuePair<string, string>> given)
    {
        values = Read(Package.Text($"Settings/{FileName}"));
        foreach (var (name, value) in Own(world).Concat(given))
            if (values.ContainsKey(name)) values[name] = value;
            else world.Log($"There is no setting \"{name}\".");

        foreach (var name in Addresses.Where(name => values[name] != "" && !IsSafe(values[name])))
        {
            world.Log($"The setting \"{name}\" is left out: an address begins with https://, or with http:// if it is this machine's.");
            values[name] = "";
        }
    }

    public string this[string name] => values[name];

    /// <summary>A setting that is a list.</summary>
    public string[] All(string name) => values[name].Split('\n', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Where a service is reached, without a closing "/"; none if neither it nor "server" is set.</summary>
    public string? Address(string name, string region = "") =>
        (values[name] is { Length: > 0 } own ? own : values["server"]) is { Length: > 0 } address
            ? address.Replace("{region}", region).TrimEnd('/')
            : null;

    /// <summary>The server is on this machine, so it needs no network.</summary>
    public bool IsServerHere => values["server"] != "" && Parse(values["server"])!.IsLoopback;

    public static bool IsSafe(string address) => Parse(address) is { Scheme: "https" } or { Scheme: "http", IsLoopback: true };

    static Uri? Parse(string address) => Uri.TryCreate(address.Replace("{region}", "region"), UriKind.Absolute, out var uri) ? uri : null;

    /// <summary>A person has written that file, so it stays as it is, even if it makes no sense.</summary>
    static Dictionary<string, string> Own(World world)
    {
        try { return world.The<DataFolder>().Read(FileName) is { } text ? Read(text) : []; }
        catch (JsonException e)
        {
            world.Log($"{FileName} is left out: {e.Message}");
            return [];
        }
    }

    static Dictionary<string, string> Read(string json)
    {
        using var document = JsonDocument.Parse(json, new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("It must hold names with their values.");
        var read = new Dictionary<string, string>();
        foreach (var setting in document.RootElement.EnumerateObject())
            read[setting.Name] = setting.Value.ValueKind == JsonValueKind.Array
                ? string.Join('\n', setting.Value.EnumerateArray())
                : setting.Value.ToString();
        return read;
    }
}

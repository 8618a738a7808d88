using System.Text.Json;
using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>The service that tunes the game from afar.</summary>
public interface IRemoteValues
{
    /// <summary>Asks for all values anew; none if there is no answer. It is the work of an errand.</summary>
    Task<IReadOnlyDictionary<string, string>?> Fetch(CancellationToken cancel);
}

/// <summary>
/// Takes the place of the service with "RemoteValues.json", as in { "rescue_time_coin": 150 }. It can be edited while the
/// game runs, and counts from the next session on.
/// </summary>
public sealed class RemoteValuesFile(DataFolder folder) : IRemoteValues
{
    public Task<IReadOnlyDictionary<string, string>?> Fetch(CancellationToken cancel) =>
        Task.FromResult(folder.Read("RemoteValues.json") is { } text ? Read(text) : null);

    /// <exception cref="JsonException">The text isn't of that form.</exception>
    public static IReadOnlyDictionary<string, string> Read(string text)
    {
        using var values = JsonDocument.Parse(text, new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        if (values.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("It must hold names with their values.");
        return values.RootElement.EnumerateObject().DistinctBy(value => value.Name).ToDictionary(v => v.Name, v => v.Value.ToString());
    }
}

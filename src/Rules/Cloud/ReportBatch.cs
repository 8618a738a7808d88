using System.Text.Json.Serialization;

namespace Windlings.Rules;

/// <summary>One thing that the game tells its maker.</summary>
/// <param name="Kind">"event", "screen", "property" or "error".</param>
/// <param name="At">Seconds since 1970, by the device's clock.</param>
/// <param name="Values">An event's parameters, a property's "value", an error's keys.</param>
/// <param name="Steps">What went before an error.</param>
public sealed record Report(string Kind, string Name, long At, Dictionary<string, string>? Values = null, string[]? Steps = null);

/// <summary>What is posted to <see cref="Wire.Paths.Reports"/>.</summary>
/// <param name="UserId">The player's identity without its region. Empty until there is one.</param>
public sealed record ReportBatch(string UserId, Report[] Reports)
{
    public const int MostBytes = 256 * 1024, MostReports = 1000;
}

[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true)]
[JsonSerializable(typeof(ReportBatch))]
public sealed partial class ReportJson : JsonSerializerContext;

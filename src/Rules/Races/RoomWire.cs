using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Windlings.Rules.Races;

/// <summary>Requests and notices as the texts that travel, and the limits that both ends keep.</summary>
public static class RoomWire
{
    /// <summary>Where the rooms are on a server, and the one method at each end of the line.</summary>
    public const string Path = "/rooms", ToServer = "Request", ToGame = "Notice";

    public const int LongestText = 64, LargestPicture = 70 * 1024, RequestsASecond = 20, SeatsAMinute = 3;

    /// <summary>Seconds without a word after which a line is taken for lost.</summary>
    public const double Silence = 7;

    public static string Write(Request request) => JsonSerializer.Serialize(request, WireJson.Default.Request);
    public static string Write(Notice notice) => JsonSerializer.Serialize(notice, WireJson.Default.Notice);

    /// <summary>None if it is of an unknown kind, has a value of another name or type, or goes beyond a limit.</summary>
    public static Request? ReadRequest(string? text) => Read(text, WireJson.Default.Request) is { IsSound: true } request ? request : null;

    public static Notice? ReadNotice(string? text) => Read(text, WireJson.Default.Notice);

    internal static bool Fits(string? text) => text is not { Length: > LongestText };

    static T? Read<T>(string? text, JsonTypeInfo<T> form) where T : class
    {
        try { return text == null ? null : JsonSerializer.Deserialize(text, form); }
        catch (Exception error) when (error is JsonException or NotSupportedException or ArgumentException) { return null; }
    }
}

[JsonSourceGenerationOptions(
    UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow, RespectNullableAnnotations = true,
    RespectRequiredConstructorParameters = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull)]
[JsonSerializable(typeof(Request))]
[JsonSerializable(typeof(Notice))]
sealed partial class WireJson : JsonSerializerContext;

using System.Text.Json;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

static class JsonAnswer
{
    /// <summary>For the work of an errand. An error status is refused, and so is a body that isn't what the reader takes it for.</summary>
    public static T Read<T>(WebAnswer answer, Func<JsonElement, T> read)
    {
        if (!answer.IsOk) throw new RefusedException($"The server answers {(int)answer.Status}.");
        try
        {
            using var document = JsonDocument.Parse(answer.Body);
            return read(document.RootElement);
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException)
        {
            throw new RefusedException("The answer makes no sense.", e);
        }
    }
}

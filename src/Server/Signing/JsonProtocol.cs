using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Windlings.Server.Signing;

/// <summary>How tables and identity are spoken to: JSON is posted to "/", and "X-Amz-Target" names service and operation.</summary>
static class JsonProtocol
{
    /// <summary>A member that isn't known is refused: to pass over a condition, say, would do what its sender has ruled out.</summary>
    public static readonly JsonSerializerOptions Json = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,      // else a row full of "<" takes forty times as long
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>Answers the requests whose target ends in <paramref name="service"/>, a dot and an operation.</summary>
    public static void MapTarget(
        this WebApplication app, string service, Func<HttpRequest, string, byte[], Task<object>> serve, int mostBytes = Bodies.MostBytes) =>
        app.Use(async (http, next) =>
        {
            string[] target = http.Request.Headers["X-Amz-Target"].ToString().Split('.');
            if (http.Request.Method != "POST" || target is not [.., var named, var operation] || named != service)
            {
                await next(http);
                return;
            }
            object answer;
            try
            {
                answer = await serve(http.Request, operation, await http.Body(mostBytes));
            }
            catch (Exception fault) when (fault is RefusalException or BadHttpRequestException)
            {
                var refusal = fault as RefusalException ?? Unread((BadHttpRequestException)fault);
                http.Response.StatusCode = refusal.Status;
                answer = new { __type = refusal.Code, message = refusal.Message };
            }
            await Results.Bytes(JsonSerializer.SerializeToUtf8Bytes(answer, Json), "application/x-amz-json-1.0").ExecuteAsync(http);
        });

    static RefusalException Unread(BadHttpRequestException fault) => fault.StatusCode == 503
        ? new("ServiceUnavailable", fault.Message, 503)
        : RefusalException.Invalid(fault.Message);

    public static T Read<T>(byte[] body)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(body, Json) ?? throw new JsonException();
        }
        catch (JsonException fault)
        {
            throw RefusalException.Invalid($"The request is malformed at {fault.Path}, or asks for what this server doesn't do.");
        }
    }

    public static RefusalException Unknown(string operation) => new("UnknownOperationException", $"This server has no {operation}.");
}

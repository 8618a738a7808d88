using Microsoft.AspNetCore.Http.Features;

namespace Windlings.Server.Frame;

static class Bodies
{
    /// <summary>What a request may send to a service that sets no limit of its own.</summary>
    public const int MostBytes = 64 << 10;

    /// <summary>The whole body. None if it has more than <paramref name="most"/> bytes or breaks off.</summary>
    public static async Task<byte[]?> Body(this HttpContext http, int most = MostBytes)
    {
        if (http.Features.Get<IHttpMaxRequestBodySizeFeature>() is { IsReadOnly: false } limit) limit.MaxRequestBodySize = most;
        try
        {
            using var body = new MemoryStream();
            await http.Request.Body.CopyToAsync(body);
            return body.ToArray();
        }
        catch (Exception fault) when (fault is IOException or OperationCanceledException)
        {
            return null;
        }
    }
}

using Microsoft.AspNetCore.Http.Features;

namespace Windlings.Server.Frame;

static class Bodies
{
    /// <summary>What a request may send to a service that sets no limit of its own.</summary>
    public const int MostBytes = 64 << 10;

    /// <summary>The whole body. It takes memory only as it arrives, whatever length was announced.</summary>
    /// <exception cref="BadHttpRequestException">
    /// It has more than <paramref name="most"/> bytes, breaks off or comes too slowly, or it is large and there is no memory for it now.
    /// </exception>
    public static async Task<byte[]> Body(this HttpContext http, int most = MostBytes)
    {
        http.LimitBody(most);
        var share = new BodyMemory.Share(http.RequestServices.GetRequiredService<BodyMemory>());
        http.Response.RegisterForDispose(share);

        // Where no length was announced, Kestrel refuses the first byte too many.
        int end = (int)Math.Min(http.Request.ContentLength ?? int.MaxValue, most + 1), length = 0, read;
        byte[] bytes = [];
        do
        {
            if (length == bytes.Length && length < end)
            {
                int size = Math.Min(end, Math.Max(2 * length, 4096));
                if (!share.Grow(size)) throw new BadHttpRequestException("The server is busy. Try again later.", 503);
                Array.Resize(ref bytes, size);
            }
            read = await Arrival(http.Request.Body.ReadAsync(bytes.AsMemory(length), http.RequestAborted));
            length += read;
        }
        while (read > 0);
        if (length < bytes.Length) Array.Resize(ref bytes, length);
        return bytes;
    }

    public static void LimitBody(this HttpContext http, int most)
    {
        if (http.Features.Get<IHttpMaxRequestBodySizeFeature>() is { IsReadOnly: false } limit) limit.MaxRequestBodySize = most;
    }

    /// <summary>What a read from a body brings. That its sender has gone is told in the same way as all else that can be wrong with it.</summary>
    public static async Task<T> Arrival<T>(ValueTask<T> read)
    {
        try
        {
            return await read;
        }
        catch (Exception fault) when (fault is OperationCanceledException or IOException and not BadHttpRequestException)
        {
            throw new BadHttpRequestException("The body breaks off.", fault);
        }
    }

    /// <summary>Answers a request whose body can't be had.</summary>
    public static async Task Refuse(HttpContext http, RequestDelegate next)
    {
        try
        {
            await next(http);
        }
        catch (BadHttpRequestException fault) when (!http.Response.HasStarted)
        {
            http.Response.StatusCode = fault.StatusCode;
        }
    }
}

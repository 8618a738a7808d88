using System.Text.RegularExpressions;
using System.Xml.Linq;
using Windlings.Server.Signing;

namespace Windlings.Server.Storage;

/// <summary>
/// Level packs and other files, in S3's protocol: players get and list, the maker puts. A bucket's name can be anything, so this
/// service takes every signed request that reaches it, and every path that no other service knows.
/// </summary>
sealed partial class StorageService : IService
{
    const int MostBytes = 64 << 20;

    /// <summary>
    /// What stock clients say by themselves. Any other "X-Amz-" header asks for more than this server does: to encrypt or lock the object,
    /// say, or to copy another.
    /// </summary>
    [GeneratedRegex(@"^(?!x-amz-)|^x-amz-(date|security-token|content-sha256|decoded-content-length|trailer|user-agent|acl|(sdk|checksum|meta)-.*)$",
        RegexOptions.IgnoreCase)]
    private static partial Regex UsualHeader();

    public void Add(WebApplicationBuilder builder, ServerOptions options) => builder.Services.AddSingleton<Objects>();

    public void Map(WebApplication app)
    {
        var keys = app.Services.GetRequiredService<Keys>();
        var objects = app.Services.GetRequiredService<Objects>();
        app.Use(async (http, next) =>
        {
            if (http.GetEndpoint() != null && !Signature.IsOn(http.Request))
            {
                await next(http);
                return;
            }
            IResult answer;
            bool isAnsweredUnread = http.Request.ContentLength == 0;
            try
            {
                answer = await Serve(http, keys, objects);
            }
            catch (Exception fault) when (fault is RefusalException or BadHttpRequestException)
            {
                var refusal = fault as RefusalException ?? Unread((BadHttpRequestException)fault);
                answer = Xml(new("Error", new XElement("Code", refusal.Code), new XElement("Message", refusal.Message)), refusal.Status);
                isAnsweredUnread = true;
            }

            // A client that has asked for leave to send the body, and gets an answer instead, won't send it now. Kestrel would take the
            // next request for it, and some clients the next leave for a part of this answer.
            if (isAnsweredUnread && http.Request.Headers.Expect.Count > 0) http.Response.Headers.Connection = "close";
            await answer.ExecuteAsync(http);
        });
    }

    static RefusalException Unread(BadHttpRequestException fault) =>
        fault.StatusCode == 413 ? new("EntityTooLarge", "An object may have 64 MB.") : new("RequestTimeout", fault.Message);

    static async Task<IResult> Serve(HttpContext http, Keys keys, Objects objects)
    {
        // Before anything is refused: Kestrel breaks the line if more is on its way, and a proxy tells of that instead of the reason.
        http.LimitBody(MostBytes);
        var request = http.Request;
        string payload = request.Headers["X-Amz-Content-SHA256"].ToString();
        var signature = Signature.Check(request, keys, "s3", payload);
        var (bucket, key) = Named(request);

        // Any other parameter makes another operation of a request: a part of an upload, say, which must not become the object.
        bool isPlain = request.Query.Keys.All(name => name == "x-id") && request.Headers.Keys.All(name => UsualHeader().IsMatch(name));
        bool isOnCondition = request.Headers.Keys.Any(name => name.StartsWith("If-", StringComparison.OrdinalIgnoreCase));
        switch (request.Method, key)
        {
            case ("GET", "") when request.Query.Keys.All(Listing.Parameters.Contains):
                return Xml(await Listing.Of(objects, bucket, request.Query));

            case ("GET" or "HEAD", not "") when isPlain:
                var (about, bytes) = await objects.Get(bucket, key) ?? throw new RefusalException("NoSuchKey", "No such key.", 404);
                return Results.Stream(bytes, lastModified: about.Changed, entityTag: new(about.Tag), enableRangeProcessing: true);

            case ("PUT", not "") when isPlain && !isOnCondition:
                if (!signature.Caller.IsMaker) throw new RefusalException("AccessDenied", "Only the maker's key may put.", 403);
                using (var upload = new Upload(http, signature, payload))
                    http.Response.Headers.ETag = (await objects.Put(bucket, key, upload.Read)).Tag;
                return Results.Ok();

            default:
                throw new RefusalException("NotImplemented", "This server gets, lists and puts whole objects.", 501);
        }
    }

    /// <summary>The bucket is the path's first part, unless the request bears the real service's host name, which begins with it.</summary>
    static (string Bucket, string Key) Named(HttpRequest request)
    {
        string path = Uri.UnescapeDataString(Signature.RawPath(request));
        if (BucketHost().Match(request.Host.Host) is { Success: true } host) path = $"/{host.Groups["bucket"]}{path}";

        string said = path + string.Concat(request.Query.Select(each => each.Value));
        if (said.Any(letter => char.IsControl(letter) || letter >= '\uFFFE') || path.Split('/', 3) is not ["", not "", ..] parts)
            throw new RefusalException("InvalidURI", "That names no bucket and key.");
        return (parts[1], parts.ElementAtOrDefault(2) ?? "");
    }

    static IResult Xml(XElement root, int status = 200) =>
        Results.Text(root.ToString(SaveOptions.DisableFormatting), "application/xml", statusCode: status);

    [GeneratedRegex(@"^(?<bucket>.+)\.s3([.-][a-z0-9-]+)?\.amazonaws\.com$")]
    private static partial Regex BucketHost();
}

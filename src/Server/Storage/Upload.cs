using System.Globalization;
using System.Text;
using Windlings.Server.Signing;

namespace Windlings.Server.Storage;

/// <summary>Reads the body of a put in the form that its header "X-Amz-Content-SHA256" announces, and holds it to the signature.</summary>
static class Upload
{
    const int MostBytes = 64 << 20;

    public static async Task<ArraySegment<byte>> Read(HttpContext http, Signature signature, string form)
    {
        byte[] body = await http.Body(MostBytes);
        string trailer = "";
        ArraySegment<byte> bytes = form switch
        {
            "UNSIGNED-PAYLOAD" => body,
            "STREAMING-UNSIGNED-PAYLOAD-TRAILER" => Joined(body, null, out trailer),
            "STREAMING-AWS4-HMAC-SHA256-PAYLOAD" or "STREAMING-AWS4-HMAC-SHA256-PAYLOAD-TRAILER" => Joined(body, signature, out trailer),
            _ when form == Signature.Hash(body) => body,
            _ => throw new RefusalException("XAmzContentSHA256Mismatch", "The body isn't the signed one."),
        };
        foreach (var (name, value) in http.Request.Headers) Checksum.Check(name, $"{value}", bytes);
        foreach (string line in trailer.Split("\r\n"))
            if (line.Split(':') is [var name, var value]) Checksum.Check(name, value, bytes);
        return bytes;
    }

    /// <summary>A chunk is a line with its size and perhaps its signature, and a line of bytes. An empty one ends them.</summary>
    /// <param name="body">Its beginning takes up the joined bytes.</param>
    /// <param name="trailer">The headers that follow.</param>
    static ArraySegment<byte> Joined(byte[] body, Signature? signature, out string trailer)
    {
        ReadOnlySpan<byte> rest = body;
        int length = 0;
        while (true)
        {
            int end = rest.IndexOf("\r\n"u8);
            string[] head = Encoding.ASCII.GetString(rest[..Math.Max(end, 0)]).Split(";chunk-signature=");
            if (!uint.TryParse(head[0], NumberStyles.AllowHexSpecifier, null, out uint size) || size > rest.Length - end - 2)
                throw new RefusalException("IncompleteBody", "The chunks break off.");

            var chunk = rest.Slice(end + 2, (int)size);
            if (signature?.FitsNextChunk(head[^1], chunk) == false)
                throw new RefusalException("SignatureDoesNotMatch", "A chunk isn't the signed one.", 403);
            if (size == 0)
            {
                trailer = Encoding.ASCII.GetString(rest[(end + 2)..]);
                return new(body, 0, length);
            }
            chunk.CopyTo(body.AsSpan(length));
            length += chunk.Length;
            rest = rest[Math.Min(end + 2 + chunk.Length + 2, rest.Length)..];
        }
    }
}

using System.Net;
using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>Object storage. Where no answer comes, nobody is called back.</summary>
public sealed partial class AwsRest
{
    const string PlainText = "text/plain";

    /// <summary>Calls back after a success only.</summary>
    /// <param name="bucketNameWithPath">The bucket, and perhaps folders that go before the key.</param>
    public void GetS3Object(string bucketNameWithPath, string objectKey, Action<bool, byte[]>? callback)
    {
        var pieces = bucketNameWithPath.Split('/');
        Ask(() => ObjectRequest(pieces[0], string.Join('/', [.. pieces[1..], objectKey])), answer =>
        {
            if (answer.IsOk) callback?.Invoke(true, answer.Body);
        });
    }

    /// <summary>The first page of the whole bucket, as the service's XML. Calls back after a success only.</summary>
    public void ListS3Object(string bucketNameWithPath, Action<bool, string>? callback) =>
        Ask(() => ObjectRequest(bucketNameWithPath, ""), answer =>
        {
            if (answer.IsOk) callback?.Invoke(true, answer.Text);
        });

    /// <summary>The same, but a refusal is told too.</summary>
    public void ListS3Object_Main(string bucketNameWithPath, Action<bool, string>? callback) =>
        Ask(() => ObjectRequest(bucketNameWithPath, ""), answer => callback?.Invoke(IsDone(answer), IsDone(answer) ? answer.Text : ""));

    public void PutS3Object(string bucketName, string objectKey, string ObjectContent, Action<bool, WebAnswer>? callback)
    {
        var body = Encoding.UTF8.GetBytes(ObjectContent);
        Ask(() => ObjectRequest(bucketName, objectKey) with
        {
            Method = HttpMethod.Put,
            Body = body,
            Headers =
            [
                ("X-Amz-Content-SHA256", SignedRequest.Hash(body)), ("content-length", $"{body.Length}"), ("content-type", PlainText),
            ],
        }, answer => callback?.Invoke(IsDone(answer), answer));
    }

    /// <summary>Uploads what <see cref="Make65KPayload"/> makes of the text.</summary>
    public void PutS3ObjectChunked(string bucketName, string objectKey, string ObjectContent, Action<bool, WebAnswer>? callback)
    {
        var body = Encoding.UTF8.GetBytes(Make65KPayload(ObjectContent));
        Ask(() => ObjectRequest(bucketName, objectKey) with
        {
            Method = HttpMethod.Put,
            Body = body,
            IsChunked = true,
            Headers =
            [
                ("X-Amz-Content-SHA256", SignedRequest.Streaming), ("content-encoding", "aws-chunked"), ("content-type", PlainText),
                ("X-Amz-Decoded-Content-Length", $"{body.Length}"),
            ],
        }, answer => callback?.Invoke(IsDone(answer), answer));
    }

    /// <summary>The text line by line, often enough to need more than one chunk: 66 blocks of at least 1,024 characters.</summary>
    public static string Make65KPayload(string ObjectContent)
    {
        string line = ObjectContent + "\n";
        return string.Concat(Enumerable.Repeat(line, 66 * ((1024 + line.Length - 1) / line.Length)));
    }

    /// <summary>An address under which anybody can fetch the object for two days.</summary>
    public void PresignedUrl(string bucketName, string objectKey, Action<string> callback) =>
        SetUp(() => callback(ObjectRequest(bucketName, objectKey).Presign(keys, DateTime.UtcNow, TimeSpan.FromDays(2))));

    static bool IsDone(WebAnswer answer) => answer.Status == HttpStatusCode.OK;

    SignedRequest ObjectRequest(string bucket, string key) => new("s3", Region, Settings.Address("storage", Region))
    {
        Host = $"{bucket}.s3-{Region}.amazonaws.com",
        Key = key,
        Headers = [("X-Amz-Content-SHA256", SignedRequest.Hash([])), ("content-type", PlainText)],
    };

    void Ask(Func<SignedRequest> compose, Action<WebAnswer> answered) => Exchange(compose, answer => answer, answer =>
    {
        if (answer != null) answered(answer);
    });
}

using System.Text.RegularExpressions;
using Windlings.Engine;

namespace Windlings.Game.Challenges;

/// <summary>The web server on the makers' own network that lists their pictures. Both requests are the work of errands.</summary>
sealed partial class PictureServer(string host)
{
    const int LargestPicture = 64 << 20;

    readonly string url = host.TrimEnd('/') + "/Test-Levels/TesselkPuzzle/";

    [GeneratedRegex("""<a [^>]*href=(?:'(?<href>.*?)')|(?:"(?<href>.*?)")""", RegexOptions.IgnoreCase, matchTimeoutMilliseconds: 30_000)]
    private static partial Regex Link { get; }

    /// <summary>The names of the pictures on its page.</summary>
    public async Task<string[]> List(CancellationToken cancel) =>
    [
        .. from link in Link.Matches((await Web.Get(url, cancel).ConfigureAwait(false)).Text)
           let name = link.Groups["href"].Value
           where (name.Contains(".jpg") || name.Contains(".png")) && DataFolder.IsPlainName(name)
           select name,
    ];

    public async Task<Stream> DownloadOriginalImage(string name, CancellationToken cancel) =>
        new MemoryStream((await Web.Get(url + name, cancel, LargestPicture).ConfigureAwait(false)).Body);
}

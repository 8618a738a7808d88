using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// For those who make the sounds, and not in what players get: swaps clips for WAV files from a server of theirs while the game runs.
/// "AudioDetails.xml" there says which, as in &lt;audio tag="coinSound" audioToReplace="brighter coin" /&gt;.
/// </summary>
public sealed partial class AudioReplaceManager : Singleton<AudioReplaceManager>
{
    const string Sounds = "Sounds", Details = "AudioDetails.xml", Wave = ".wav";
    const int MostBytes = 20 << 20;

    /// <summary>Clips by the names of their files, as the last description that came has them.</summary>
    Dictionary<string, string>? audioDetails;

    /// <summary>Gets what the server has under an address.</summary>
    public Func<string, Task<byte[]>> Request { get; init; } = async address =>
    {
        using var server = new HttpClient { MaxResponseContentBufferSize = MostBytes };
        return await server.GetByteArrayAsync(new Uri(address)).ConfigureAwait(false);
    };

    static string Soundpath => Package.Text("Settings/SoundServer.txt").Trim() + "Windlings/";

    DataFolder Folder => World.The<DataFolder>();
    Sound Sound => World.The<Sound>();

    /// <summary>What was fetched last time is heard again.</summary>
    protected override void OnCreated()
    {
        if (Folder.ReadBytes($"{Sounds}/{Details}") is not { } details) return;
        foreach (var (file, clip) in audioDetails = Read(details))
            if (Folder.ReadBytes($"{Sounds}/{file}{Wave}") is { } wave) Sound.Replaced[clip] = wave;
    }

    /// <summary>Fetches all anew, one after the other. Whenever there is news it shows, on any thread, how it stands.</summary>
    public async Task StartReplacingAudio(Action<string> show)
    {
        Sound.Replaced.Clear();
        show("Getting the Audio file ... ");
        Folder.DeleteFolder(Sounds);
        if (await Fetch(Details).ConfigureAwait(false) is ({ } details, _)) audioDetails = Read(details);
        string status = audioDetails switch
        {
            null => "Audio file not found ... ",
            { Count: 0 } => "No sounds available at this moment ... ",
            _ => "Replaced sounds are : ",
        };
        show(status);

        foreach (var file in await Listed().ConfigureAwait(false))
        {
            if (audioDetails?.GetValueOrDefault(file) is not { } clip) continue;
            var (wave, error) = await Fetch(file + Wave).ConfigureAwait(false);
            if (wave != null) Sound.Replaced[clip] = wave;
            show(status += wave != null ? $"\n{clip}-->{file}" : $"\n{error} error {file}{Wave}");
        }
    }

    /// <summary>The sounds to which the server's listing has links, without their ending.</summary>
    async Task<IEnumerable<string>> Listed()
    {
        var (page, _) = await Fetch("").ConfigureAwait(false);
        return Links().Matches(Encoding.UTF8.GetString(page ?? [])).Select(link => Uri.UnescapeDataString(link.Groups[1].Value)).Distinct();
    }

    [GeneratedRegex("""
        "([^"]*)\.wav"
        """)]
    private static partial Regex Links();

    /// <summary>Brings a file and keeps it for the next launch; the listing has no name and is not kept.</summary>
    async Task<(byte[]? Bytes, string? Error)> Fetch(string file)
    {
        try
        {
            var bytes = await Request(Soundpath + Uri.EscapeDataString(file)).ConfigureAwait(false);
            if (file != "") Folder.Write($"{Sounds}/{file}", bytes);
            return (bytes, null);
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException) { return (null, e.Message); }
    }

    /// <summary>
    /// Empty if the description was written badly. Names come from outside: only plain ones count, each clip and each file once.
    /// </summary>
    static Dictionary<string, string> Read(byte[] details)
    {
        try
        {
            return XDocument.Load(new MemoryStream(details)).Root!.Elements("audio")
                .Select(e => (File: (string?)e.Attribute("audioToReplace") ?? "", Clip: (string?)e.Attribute("tag") ?? ""))
                .Where(pair => DataFolder.IsPlainName(pair.File + Wave))
                .DistinctBy(pair => pair.Clip).DistinctBy(pair => pair.File)
                .ToDictionary();
        }
        catch (XmlException) { return []; }
    }
}

#if DEBUG
using System.Xml;
using System.Xml.Linq;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// For those who make the sounds, and not in what players get: swaps clips for WAV files from a server of theirs while the game runs.
/// "AudioDetails.xml" there says which, as in &lt;audio tag="coinSound" audioToReplace="brighter coin" /&gt;.
/// </summary>
public sealed class AudioReplaceManager : Singleton<AudioReplaceManager>
{
    const string Details = "AudioDetails.xml";
    const int MostBytes = 20 << 20;

    DataFolder Folder => World.The<DataFolder>();
    Sound Sound => World.The<Sound>();

    /// <summary>What was fetched last time is heard again.</summary>
    protected override void OnCreated()
    {
        if (Folder.ReadBytes($"Sounds/{Details}") is not { } details) return;
        foreach (var (clip, file) in Read(details))
            if (Folder.ReadBytes($"Sounds/{file}.wav") is { } wave) Sound.Replaced[clip] = wave;
    }

    /// <summary>Fetches all anew, and tells how it goes line by line.</summary>
    public async Task StartReplacingAudio(Action<string> say)
    {
        void Tell(string line) => World.Post(() => say(line));

        using var server = new HttpClient { BaseAddress = new(Package.Text("Settings/SoundServer.txt").Trim()), MaxResponseContentBufferSize = MostBytes };
        Sound.Replaced.Clear();
        Tell("Getting the Audio file ... ");
        if (await Fetch(server, Details) is not { } details)
        {
            Tell("Audio file not found ... ");
            return;
        }
        var clips = Read(details);
        Tell(clips.Count > 0 ? "Replaced sounds are : " : "No sounds available at this moment ... ");
        foreach (var (clip, file) in clips)
        {
            if (await Fetch(server, file + ".wav") is { } wave) Sound.Replaced[clip] = wave;
            Tell(Sound.Replaced.ContainsKey(clip) ? $"{clip}-->{file}" : $"error {file}");
        }
    }

    async Task<byte[]?> Fetch(HttpClient server, string file)
    {
        try
        {
            var bytes = await server.GetByteArrayAsync(new Uri(Uri.EscapeDataString(file), UriKind.Relative)).ConfigureAwait(false);
            Folder.Write($"Sounds/{file}", bytes);
            return bytes;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException) { return null; }
    }

    /// <summary>Clips and their files; none if the list was written badly. Names come from outside: only plain ones count, each once.</summary>
    static List<(string Clip, string File)> Read(byte[] details)
    {
        XDocument list;
        try { list = XDocument.Load(new MemoryStream(details)); }
        catch (XmlException) { return []; }
        return
        [
            .. list.Root!.Elements("audio")
                .Select(e => (Clip: (string?)e.Attribute("tag") ?? "", File: (string?)e.Attribute("audioToReplace") ?? ""))
                .Where(pair => pair.File.All(letter => char.IsAsciiLetterOrDigit(letter) || " _-.".Contains(letter)))
                .DistinctBy(pair => pair.Clip).DistinctBy(pair => pair.File)
        ];
    }
}
#endif

namespace Windlings.Engine;

/// <summary>Brings voices their recordings. Short ones stay in memory once they were heard. Used by one thread at a time.</summary>
sealed class SoundFiles(Func<string, Stream> open, IReadOnlyDictionary<string, byte[]> replaced, Action<string> log)
{
    static readonly Recording Silence = new ShortRecording([], loop: false, pitch: 1);

    /// <summary>How much repeats may differ in pitch.</summary>
    const double Lilt = .04;

    readonly Lazy<HashSet<(string Clip, string Trait)>> mixing = new(() => ReadMixing(open("sounds/mixing")));
    readonly Dictionary<string, float[]> waves = [];
    readonly Dictionary<Voice, StreamedRecording> playing = [];
    readonly Dictionary<string, StreamedRecording> left = [];       // by clip: music that will go on where it was

    public void Tend(Voice[] voices)
    {
        foreach (var (voice, music) in playing.Where(pair => pair.Key.IsOver).ToList())
        {
            playing.Remove(voice);
            if (voice.GoesOn && !music.Ended && left.TryAdd(voice.Clip, music)) continue;
            music.Dispose();
        }
        foreach (var voice in voices)
            try
            {
                voice.Recording ??= Load(voice);
                if (voice.Recording is StreamedRecording music) music.Fill();
            }
            catch (Exception e)
            {
                log($"{PathOf(voice)} stays silent: {e.Message}");
                voice.Recording = Silence;
            }
    }

    public TimeSpan LengthOf(Voice voice)
    {
        try { return Recording.LengthOf(open(PathOf(voice))); }
        catch (Exception) { return default; }
    }

    static string PathOf(Voice voice) => (voice.Bus == Bus.Music ? "music/" : "sounds/") + voice.Clip;

    Recording Load(Voice voice)
    {
        string path = PathOf(voice);
        if (replaced.TryGetValue(voice.Clip, out var file)) return new ShortRecording(WaveFile.Decode(file), voice.Loops, pitch: 1);
        if (voice.Bus == Bus.Music)
            return playing[voice] = voice.GoesOn && left.Remove(voice.Clip, out var music) ? music : new StreamedRecording(() => open(path), voice.Loops);
        if (!waves.TryGetValue(path, out var wave))
        {
            waves[path] = [];                   // what can't be read is not tried again
            waves[path] = wave = ShortRecording.Decode(open(path));
        }
        voice.Ducks = mixing.Value.Contains((voice.Clip, "ducks"));
        return new ShortRecording(wave, voice.Loops, pitch: mixing.Value.Contains((voice.Clip, "varied")) ? 1 + Lilt * voice.Lilt : 1);
    }

    static HashSet<(string, string)> ReadMixing(Stream file)
    {
        using var reader = new StreamReader(file);
        var traits = new HashSet<(string, string)>();
        while (reader.ReadLine() is { } line)
            if (!line.StartsWith('#') && line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var clip, .. var words])
                foreach (var word in words) traits.Add((clip, word));
        return traits;
    }
}

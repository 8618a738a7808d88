using System.Collections.Concurrent;

namespace Windlings.Engine;

/// <summary>
/// All that a game lets hear. Clips are called by their names in content/sounds and content/music. Nothing here waits for files or
/// devices: a <see cref="Speaker"/> makes it heard, and without one the game plays on in silence.
/// </summary>
public sealed class Sound
{
    /// <summary>The same effect sooner than this would only be louder.</summary>
    static readonly TimeSpan Apart = TimeSpan.FromSeconds(.04);

    readonly Mixer mixer;
    readonly SoundFiles files;
    readonly Random chance;
    readonly Dictionary<string, long> played = [];

    /// <param name="open">Where files come from, if not from the game's package.</param>
    public Sound(TimeProvider time, Random chance, Action<string> log, Func<string, Stream>? open = null)
    {
        Time = time;
        mixer = new(time);
        files = new(open ?? Package.Open, Replaced, log);
        this.chance = chance;
        Music = new(this, Bus.Music);
    }

    public SoundSource Music { get; }

    /// <summary>For the effects that begin from now on.</summary>
    public float EffectsVolume { get; set; } = 1;

    /// <summary>WAV files that are heard in place of clips, for trying out new ones.</summary>
    public ConcurrentDictionary<string, byte[]> Replaced { get; } = new();

    /// <summary>A place for a sound that lasts and is paused and stopped by its owner: a clock, a search.</summary>
    public SoundSource AddSource() => new(this, Bus.Loops);

    /// <summary>Plays an effect once. Repeats differ a little; when there are too many, the oldest give way.</summary>
    public void Play(string clip)
    {
        bool repeats = played.TryGetValue(clip, out long before);
        if (repeats && Time.GetElapsedTime(before) < Apart) return;
        played[clip] = Now;
        Start(new Voice(clip, Bus.Effects, loops: false, EffectsVolume * (repeats ? MathF.Pow(10, -.1f * chance.NextSingle()) : 1))
        {
            Started = Now,
            Lilt = repeats ? 2 * chance.NextDouble() - 1 : 0,
        });
    }

    public void StopEffects()
    {
        lock (Gate)
            foreach (var voice in mixer.Voices)
                if (voice.Bus == Bus.Effects) voice.End();
    }

    // ---------- for whoever makes it heard ----------

    /// <summary>Called when a sound is due.</summary>
    public Action? Wanted { get; set; }

    /// <summary>Nothing is to be heard until the next call.</summary>
    public bool IsQuiet => mixer.Voices.All(voice => voice.IsPaused);

    /// <summary>Loads what is due and reads music ahead; to be called a few times a second, by one thread.</summary>
    public void Tend() => files.Tend(mixer.Voices);

    /// <summary>Mixes the next frames, left and right in turn at 44.1 kHz.</summary>
    public void Mix(Span<float> stereo) => mixer.Mix(stereo);

    internal TimeProvider Time { get; }
    internal long Now => Time.GetTimestamp();
    internal Lock Gate => mixer.Gate;

    internal TimeSpan LengthOf(Voice voice) => files.LengthOf(voice);

    internal void Start(Voice voice)
    {
        mixer.Start(voice);
        Wanted?.Invoke();
    }
}

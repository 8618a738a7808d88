namespace Windlings.Engine;

/// <summary>Adds up all voices. It knows neither files nor devices, never allocates while it mixes, and holds its lock only briefly.</summary>
sealed class Mixer(TimeProvider time)
{
    public const int Rate = 44100;
    const float Master = .8f, Ducked = .5f, Knee = .75f;
    const int MostEffects = 12, MostOfOneClip = 3;

    /// <summary>When nobody has listened for this time, old effects are forgotten.</summary>
    static readonly TimeSpan Unheard = TimeSpan.FromSeconds(.25);

    readonly List<Voice> voices = new(64);
    readonly float[] part = new float[512];
    Ramp duck = new(1);
    long heard;

    public Lock Gate { get; } = new();

    public Voice[] Voices { get { lock (Gate) return [.. voices]; } }

    public void Start(Voice voice)
    {
        lock (Gate)
        {
            for (int i = voices.Count - 1; i >= 0; i--)
                if ((voices[i].IsEnding || voices[i].Bus == Bus.Effects) && time.GetElapsedTime(Math.Max(heard, voices[i].Started)) > Unheard) Remove(i);
            if (voice.Bus == Bus.Effects)
            {
                GiveWay(MostOfOneClip, voice.Clip);
                GiveWay(MostEffects, null);
            }
            voices.Add(voice);
        }
    }

    /// <summary>Mixes the next frames, left and right in turn.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (Gate)
        {
            heard = time.GetTimestamp();
            for (var rest = stereo; !rest.IsEmpty;)
            {
                var next = rest[..Math.Min(rest.Length, part.Length)];
                MixPart(next);
                rest = rest[next.Length..];
            }
        }
        foreach (ref float sample in stereo) sample = Limit(sample * Master);
    }

    void MixPart(Span<float> mix)
    {
        float wanted = voices.Exists(voice => voice is { Ducks: true, HasBegun: true }) ? Ducked : 1;
        if (duck.Target != wanted) duck.To(wanted, wanted == 1 ? .6 : .08);
        for (int i = voices.Count - 1; i >= 0; i--)
            if (!voices[i].AddTo(mix, part, Share(voices[i].Bus), voices[i].Bus == Bus.Music ? duck : new(1))) Remove(i);
        duck.Next(mix.Length / 2);
    }

    static float Share(Bus bus) => bus switch { Bus.Music => .7f, Bus.Loops => .8f, _ => 1 };

    /// <summary>Leaves quiet sounds as they are and bends what would be too loud.</summary>
    static float Limit(float sample)
    {
        float loud = Math.Abs(sample) - Knee;
        return loud <= 0 ? sample : Math.Sign(sample) * (Knee + (1 - Knee) * MathF.Tanh(loud / (1 - Knee)));
    }

    /// <summary>Ends the oldest effects, all or those of one clip, so that one more is not too many.</summary>
    void GiveWay(int most, string? clip)
    {
        var same = voices.FindAll(voice => voice is { Bus: Bus.Effects, IsEnding: false } && (clip ?? voice.Clip) == voice.Clip);
        for (int i = 0; i <= same.Count - most; i++) same[i].End();
    }

    void Remove(int index)
    {
        voices[index].IsOver = true;
        voices.RemoveAt(index);
    }
}

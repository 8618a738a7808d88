namespace Windlings.Engine;

/// <summary>Plays one clip at a time, such as music or the ticking of a clock.</summary>
public sealed class SoundSource
{
    /// <summary>How far a piece sinks before the next one takes over.</summary>
    const float Low = .3f;

    readonly Sound sound;
    readonly Bus bus;
    Voice? voice;
    float volume = 1;
    long begins, paused;

    internal SoundSource(Sound sound, Bus bus) => (this.sound, this.bus) = (sound, bus);

    /// <summary>What was asked for last; none after a stop.</summary>
    public string? Clip => voice is { IsEnding: false } ? voice.Clip : null;

    /// <summary>Neither stopped nor paused nor at its end. It doesn't matter whether the machine can make it heard.</summary>
    public bool IsPlaying => Clip != null && paused == 0 && (voice!.Loops || sound.Time.GetElapsedTime(begins) < (voice.Length ??= sound.LengthOf(voice)));

    public float Volume { get => volume; set => FadeTo(value, Voice.Soft); }

    public void FadeTo(float volume, double seconds)
    {
        this.volume = volume;
        lock (sound.Gate) if (Clip != null) voice!.FadeTo(volume, seconds);
    }

    /// <summary>Plays a clip at once, in place of what was there.</summary>
    public void Play(string clip, bool loop = false)
    {
        Stop();
        Begin(new Voice(clip, bus, loop, volume) { Started = sound.Now }, wait: 0);
    }

    /// <summary>Lets what plays sink, then the clip rises in its place; from silence it rises at once.</summary>
    /// <param name="seconds">How long each of the two takes.</param>
    /// <param name="goOn">The clip begins where it was last left, and is left alone if it is what plays.</param>
    public void ChangeTo(string clip, bool loop = true, double seconds = 1, bool goOn = false)
    {
        if (goOn && Clip == clip && IsPlaying) return;
        var heard = voice is { HasBegun: false, After: { } before } ? before : voice;
        lock (sound.Gate)
        {
            voice?.End();
            heard?.End(volume * Low, seconds);
        }
        var next = new Voice(clip, bus, loop, volume * Low) { Started = sound.Now, After = heard, GoesOn = goOn };
        next.FadeTo(volume, seconds);
        Begin(next, wait: heard is { IsOver: false } ? seconds : 0);
    }

    public void Pause()
    {
        if (Clip == null || paused != 0) return;
        paused = sound.Now;
        lock (sound.Gate) voice!.Pause(true);
    }

    /// <summary>Goes on after a pause.</summary>
    public void Resume()
    {
        if (Clip == null || paused == 0) return;
        begins += sound.Now - paused;
        paused = 0;
        lock (sound.Gate) voice!.Pause(false);
        sound.Wanted?.Invoke();
    }

    /// <summary>Ends what plays, at once or by and by.</summary>
    public void Stop(double seconds = Voice.Soft)
    {
        lock (sound.Gate) voice?.End(0, seconds);
    }

    void Begin(Voice next, double wait)
    {
        voice = next;
        begins = next.Started + (long)(wait * sound.Time.TimestampFrequency);
        paused = 0;
        sound.Start(next);
    }
}

namespace Windlings.Engine;

/// <summary>What belongs together in the mix.</summary>
enum Bus { Effects, Loops, Music }

/// <summary>One sound on its way through the mixer. All that changes here is guarded by <see cref="Mixer.Gate"/>.</summary>
sealed class Voice(string clip, Bus bus, bool loops, float volume)
{
    /// <summary>Seconds in which a sound can fall silent without a click.</summary>
    public const double Soft = .02;

    Ramp level = new(volume), gate = new(1);
    volatile Recording? recording;

    public string Clip => clip;
    public Bus Bus => bus;
    public bool Loops => loops;
    public long Started { get; init; }
    public TimeSpan? Length { get; set; }

    /// <summary>Effects only: from -1 to 1 how its pitch differs, if the clip allows it, and whether the music steps back for it.</summary>
    public double Lilt { get; init; }
    public bool Ducks { get; set; }

    /// <summary>Music only: begins where it last stopped.</summary>
    public bool GoesOn { get; init; }

    /// <summary>It begins when that one is over.</summary>
    public Voice? After { get; set; }

    /// <summary>Until it has one, it waits.</summary>
    public Recording? Recording { get => recording; set => recording = value; }

    public bool IsEnding { get; private set; }
    public bool IsOver { get; set; }
    public bool IsPaused => gate is { Value: 0, Target: 0 };
    public bool HasBegun => recording != null && After == null;

    public void FadeTo(float volume, double seconds) => level.To(volume, seconds);

    public void Pause(bool on) => gate.To(on ? 0 : 1, Soft);

    /// <summary>Ends when it has sunk to a volume; one that is lower already stays there until then.</summary>
    public void End(float volume = 0, double seconds = Soft)
    {
        IsEnding = true;
        level.To(Math.Min(level.Value, volume), seconds);
    }

    /// <summary>Adds what is heard next; false when there is no more to come.</summary>
    public bool AddTo(Span<float> mix, Span<float> part, float share, Ramp duck)
    {
        if (After is { IsOver: true }) After = null;
        if (!HasBegun) return !IsEnding;
        if (IsEnding && level.Rests && gate.Target > 0) gate.To(0, Soft);
        if (IsPaused) return !IsEnding;
        int length = recording!.Read(part[..mix.Length]);
        for (int i = 0; i < length; i += 2)
        {
            float gain = share * level.Next() * gate.Next() * duck.Next();
            mix[i] += part[i] * gain;
            mix[i + 1] += part[i + 1] * gain;
        }
        return length == mix.Length;
    }
}

using System.Buffers.Binary;
using NVorbis;

namespace Windlings.Engine;

/// <summary>A recording as one voice hears it. The mixer reads on from where it last was; reading never waits and never allocates.</summary>
abstract class Recording
{
    /// <summary>Fills in the next frames, left and right in turn, and says how many samples there were: fewer at the end.</summary>
    public abstract int Read(Span<float> stereo);

    /// <summary>How long a sound file lasts, which stands in the head of its last page.</summary>
    public static TimeSpan LengthOf(Stream file)
    {
        using (file)
        {
            var end = new byte[Math.Min(file.Length, 1 << 16)];
            file.Seek(-end.Length, SeekOrigin.End);
            file.ReadExactly(end);
            int page = end.AsSpan().LastIndexOf("OggS"u8);
            return page < 0 ? default : TimeSpan.FromSeconds(BinaryPrimitives.ReadInt64LittleEndian(end.AsSpan(page + 6)) / (double)Mixer.Rate);
        }
    }

    /// <summary>Opens a sound file and makes sure that it has the form that the game's sounds have.</summary>
    protected static VorbisReader Open(Stream file, int channels)
    {
        var reader = new VorbisReader(file);
        if (reader.SampleRate == Mixer.Rate && reader.Channels == channels) return reader;
        reader.Dispose();
        throw new InvalidDataException($"it has {reader.Channels} channels at {reader.SampleRate} Hz, not {channels} at {Mixer.Rate}");
    }
}

/// <summary>A short sound, kept decoded and shared by all that play it.</summary>
/// <param name="pitch">How fast it runs: 1 as recorded.</param>
sealed class ShortRecording(float[] wave, bool loop, double pitch) : Recording
{
    double at;

    public static float[] Decode(Stream file)
    {
        using var reader = Open(file, channels: 1);
        var wave = new float[reader.TotalSamples];
        int length = 0;
        while (length < wave.Length && reader.ReadSamples(wave.AsSpan(length)) is > 0 and var more) length += more;
        return wave[..length];
    }

    public override int Read(Span<float> stereo)
    {
        for (int i = 0; i < stereo.Length; i += 2)
        {
            if (at >= wave.Length)
            {
                if (!loop || wave.Length == 0) return i;
                at -= wave.Length;
            }
            int before = (int)at, after = before + 1 < wave.Length ? before + 1 : loop ? 0 : before;
            stereo[i] = stereo[i + 1] = wave[before] + (wave[after] - wave[before]) * (float)(at - before);
            at += pitch;
        }
        return stereo.Length;
    }
}

/// <summary>Music, decoded from its file a second ahead of what is heard: one thread fills, the mixer's reads.</summary>
sealed class StreamedRecording(Func<Stream> open, bool loop) : Recording, IDisposable
{
    readonly float[] ring = new float[2 * Mixer.Rate], part = new float[4096];
    VorbisReader reader = Open(open(), channels: 2);
    long filled, read;
    volatile bool ended;

    public bool Ended => ended;

    public void Fill()
    {
        for (bool fresh = false; !ended && filled - Volatile.Read(ref read) <= ring.Length - part.Length;)
        {
            int length = reader.ReadSamples(part.AsSpan());
            if (length > 0)
            {
                int at = (int)(filled % ring.Length), first = Math.Min(length, ring.Length - at);
                part.AsSpan(0, first).CopyTo(ring.AsSpan(at));
                part.AsSpan(first, length - first).CopyTo(ring);
                Volatile.Write(ref filled, filled + length);
                fresh = false;
            }
            else if (loop && !fresh)
            {
                reader.Dispose();
                reader = Open(open(), channels: 2);         // seeking in a file is not exact, and may never end
                fresh = true;
            }
            else ended = true;
        }
    }

    public override int Read(Span<float> stereo)
    {
        bool isLast = ended;
        int length = (int)Math.Min(stereo.Length, Volatile.Read(ref filled) - read), at = (int)(read % ring.Length), first = Math.Min(length, ring.Length - at);
        ring.AsSpan(at, first).CopyTo(stereo);
        ring.AsSpan(0, length - first).CopyTo(stereo[first..]);
        Volatile.Write(ref read, read + length);
        if (isLast) return length;
        stereo[length..].Clear();                           // the machine is too busy: better a gap than an end
        return stereo.Length;
    }

    public void Dispose() => reader.Dispose();
}

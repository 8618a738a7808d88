using NVorbis;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

/// <summary>Listens to what comes out of the mixer. Clips named by a single letter are all the same quiet clock, and so is the outro.</summary>
public sealed class SoundTests
{
    const int Rate = 44100;
    const float Effect = .8f, Loop = .8f * Effect, Music = .7f * Effect;

    static readonly float[] Clock = Decode("sounds/TimerGiftBox");

    readonly HandTime time = new();
    readonly List<string> log = [];
    readonly Sound sound;
    long allocated;
    int now;            // samples heard so far

    public SoundTests()
    {
        sound = new Sound(time, new Even(), log.Add, path => path switch
        {
            "sounds/broken" => new MemoryStream("This is no sound."u8.ToArray()),
            "sounds/OutroSound" or ['s', 'o', 'u', 'n', 'd', 's', '/', _] => Package.Open("sounds/TimerGiftBox"),
            _ => Package.Open(path),
        });
    }

    [Fact]
    public void Music_is_its_file_sample_by_sample_also_over_the_seam()
    {
        var file = Decode("music/LevelCompleteBG");
        sound.Music.Play("LevelCompleteBG", loop: true);
        AssertNear(i => file[i % file.Length] * Music, Listen(50));
        Assert.True(allocated < 10_000, $"Mixing 2200 buffers took {allocated} bytes.");
    }

    [Fact]
    public void A_clock_loops_and_ticks_on_where_it_was_paused()
    {
        var clock = sound.AddSource();
        clock.Play("a", loop: true);
        AssertNear(i => Clock[i % Clock.Length] * Loop, Listen(5));
        clock.Pause();
        Listen(.03);
        Assert.DoesNotContain(Listen(1), sample => sample != 0);
        Assert.True(sound.IsQuiet);

        clock.Resume();
        Listen(.03);
        Assert.InRange(Place(Listen(1), Clock, Loop), 1.03, 1.08);
        clock.Stop();
        Listen(.05);
        Assert.DoesNotContain(Listen(1), sample => sample != 0);
    }

    [Fact]
    public void Of_many_effects_the_oldest_give_way()
    {
        for (int i = 0; i < 4; i++)
        {
            if (i > 0) Listen(.05);
            sound.Play("a");
            sound.Play("a");                                        // at the same moment: heard as one
        }
        int last = now, step = (int)(.05 * Rate) * 2;
        Listen(.05);
        AssertNear(i => (At(i - last) + At(i - last + step) + At(i - last + 2 * step)) * Effect, Listen(1.5));

        Listen(2);
        int begin = now;
        foreach (char clip in "abcdefghijklmnop") sound.Play($"{clip}");
        Listen(.05);
        int listened = now;
        var many = Listen(1.5);
        Assert.InRange(many.Max(), .75f, 1);
        AssertNear(i => Math.Abs(many[i - listened]) > .75 ? many[i - listened] : At(i - begin) * Effect * 12, many);
    }

    [Fact]
    public void Music_steps_back_for_the_outro()
    {
        var file = Decode("music/LevelCompleteBG");
        sound.Music.Play("LevelCompleteBG");
        Listen(1);
        sound.Play("OutroSound");
        int begin = now;
        Listen(.1);
        AssertNear(i => file[i] * Music / 2 + At(i - begin) * Effect, Listen(1.85));
        Listen(.7);
        AssertNear(i => file[i] * Music, Listen(1));
    }

    [Fact]
    public void Music_sinks_and_the_piece_asked_for_last_rises()
    {
        float[] first = Decode("music/LevelCompleteBG"), second = Decode("music/GameplayBGMusic0", 20);
        sound.Music.Play("LevelCompleteBG", loop: true);
        Listen(2);
        sound.Music.ChangeTo("RescueSound");
        Listen(.5);
        sound.Music.ChangeTo("GameplayBGMusic0", goOn: true);
        Assert.Equal("GameplayBGMusic0", sound.Music.Clip);
        Listen(.99);
        Assert.Equal(3.49, Place(Listen(.005), first, Music * .3f, tolerance: .01f), .001);
        Listen(1.2);
        Assert.InRange(Place(Listen(1), second, Music), 1.1, 1.2);

        sound.Music.Stop(2.5);
        Listen(2.6);
        Assert.DoesNotContain(Listen(1), sample => sample != 0);
        sound.Music.ChangeTo("GameplayBGMusic0", goOn: true);
        Listen(1.1);
        Assert.InRange(Place(Listen(1), second, Music), 5.7, 6);
    }

    [Fact]
    public void Without_a_device_a_piece_still_takes_its_time()
    {
        var music = sound.Music;
        music.Play("LevelCompleteBG");
        time.Pass(10);
        music.Pause();
        Assert.False(music.IsPlaying);
        time.Pass(10);
        music.Resume();
        time.Pass(12);
        Assert.True(music.IsPlaying);
        time.Pass(.1);
        Assert.False(music.IsPlaying);
        music.Play("LevelCompleteBG", loop: true);
        time.Pass(100);
        Assert.True(music.IsPlaying);
        music.Stop();
        Assert.False(music.IsPlaying);
    }

    [Fact]
    public void What_cannot_be_read_is_told_and_silent()
    {
        sound.Play("broken");
        sound.Play("missing");
        sound.Music.Play("missing", loop: true);
        Assert.DoesNotContain(Listen(1), sample => sample != 0);
        Assert.Equal(["sounds/broken", "sounds/missing", "music/missing"], log.Select(line => line.Split(' ')[0]));
        sound.Play("a");
        int begin = now;
        AssertNear(i => At(i - begin) * Effect, Listen(1));
    }

    [Fact]
    public void Every_clip_has_the_form_that_the_game_can_play()
    {
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content"), "*.ogg", SearchOption.AllDirectories))
        {
            using var reader = new VorbisReader(file);
            Assert.Equal((file, Rate, file.Contains("music") ? 2 : 1), (file, reader.SampleRate, reader.Channels));
        }
        foreach (var line in Package.Text("sounds/mixing").Split('\n').Where(line => line != "" && line[0] != '#'))
            Assert.True(Package.Has("sounds/" + line.Split(' ')[0]), line);
    }

    /// <summary>What comes next, left and right in turn. The game's time goes along.</summary>
    float[] Listen(double seconds)
    {
        var heard = new float[(int)(seconds * Rate) * 2];
        for (int i = 0, part; i < heard.Length; i += part)
        {
            part = Math.Min(heard.Length - i, 2000);
            sound.Tend();
            long before = GC.GetAllocatedBytesForCurrentThread();
            sound.Mix(heard.AsSpan(i, part));
            allocated += GC.GetAllocatedBytesForCurrentThread() - before;
            time.Pass(part / 2.0 / Rate);
        }
        now += heard.Length;
        return heard;
    }

    void AssertNear(Func<int, float> expected, float[] heard)
    {
        for (int i = 0, first = now - heard.Length; i < heard.Length; i++)
            if (Math.Abs(heard[i] - expected(first + i)) > 1e-4) Assert.Fail($"Sample {i} of {heard.Length} is {heard[i]}, not {expected(first + i)}.");
    }

    static float At(int i) => i >= 0 && i < Clock.Length ? Clock[i] : 0;

    /// <summary>Which second of a file is heard.</summary>
    static double Place(float[] heard, float[] file, float gain, float tolerance = 1e-4f)
    {
        for (int at = 0; at < file.Length; at += 2)
        {
            int i = 0;
            while (i < heard.Length && Math.Abs(heard[i] - file[(at + i) % file.Length] * gain) < tolerance) i++;
            if (i == heard.Length) return at / 2.0 / Rate;
        }
        return double.NaN;
    }

    static float[] Decode(string clip, double seconds = 60)
    {
        using var reader = new VorbisReader(Package.Open(clip));
        var wave = new float[Math.Min(reader.TotalSamples, (long)(seconds * Rate)) * reader.Channels];
        for (int i = 0; i < wave.Length;) i += reader.ReadSamples(wave.AsSpan(i));
        return reader.Channels == 2 ? wave : [.. wave.SelectMany(sample => new[] { sample, sample })];
    }

    /// <summary>Chance that leaves repeats as they are.</summary>
    sealed class Even : Random
    {
        public override float NextSingle() => 0;
        public override double NextDouble() => .5;
    }

    sealed class HandTime : TimeProvider
    {
        long passed = 1;
        public void Pass(double seconds) => passed += (long)(seconds * TimestampFrequency);
        public override long TimestampFrequency => 1_000_000_000;
        public override long GetTimestamp() => passed;
    }
}

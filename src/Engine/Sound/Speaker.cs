using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Windlings.Engine;

/// <summary>
/// Makes a game's sound heard. The machine's sound device is opened when the first sound is due and closed after some silence, since an open
/// one keeps working; all that takes time happens on a thread of its own. Without a device nothing is heard, and a later sound tries again.
/// </summary>
public sealed unsafe class Speaker : IDisposable
{
    const int LeaveOpen = 5_000, TryAgain = 10_000, ReadAhead = 250;       // milliseconds

    const string Cards = "/dev/snd";

    readonly Sound sound;
    readonly AutoResetEvent due = new(false);
    readonly float[] part = new float[2048];
    readonly GCHandle self;
    readonly Thread thread;
    SDL_AudioStream* stream;
    volatile bool isOver;

    public Speaker(Sound sound)
    {
        this.sound = sound;
        self = GCHandle.Alloc(this);
        sound.Wanted = () => due.Set();
        thread = new Thread(Run) { IsBackground = true, Name = "sound" };
        thread.Start();
    }

    void Run()
    {
        long heard = 0, failed = -TryAgain;
        while (!isOver)
        {
            long now = Environment.TickCount64;
            if (!sound.IsQuiet)
            {
                heard = now;
                if (stream == null && now - failed >= TryAgain && !Open()) failed = now;
            }
            else if (now - heard >= LeaveOpen) Close();
            if (stream != null) sound.Tend();
            due.WaitOne(stream == null ? Timeout.Infinite : ReadAhead);
        }
        Close();
    }

    bool Open()
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        if ((SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0 || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) && HasCard)
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, GCHandle.ToIntPtr(self));
        return stream != null && SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>ALSA opens a device that isn't there with a page of complaints on the terminal.</summary>
    static bool HasCard => SDL_GetCurrentAudioDriver() != "alsa" || Directory.Exists(Cards) && Directory.EnumerateFiles(Cards, "pcm*p").Any();

    void Close()
    {
        if (stream != null) SDL_DestroyAudioStream(stream);
        stream = null;
    }

    /// <summary>The device asks for more, on its own thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint speaker, SDL_AudioStream* stream, int needed, int total)
    {
        var it = (Speaker)GCHandle.FromIntPtr(speaker).Target!;
        for (int samples = needed / sizeof(float); samples > 0; samples -= it.part.Length)
        {
            var next = it.part.AsSpan(0, Math.Min(samples, it.part.Length));
            it.sound.Mix(next);
            fixed (float* data = next) SDL_PutAudioStreamData(stream, (nint)data, next.Length * sizeof(float));
        }
    }

    public void Dispose()
    {
        sound.Wanted = null;
        isOver = true;
        due.Set();
        thread.Join();
        due.Dispose();
        self.Free();
    }
}

using SDL;
using static SDL.SDL3;

namespace Windlings.Engine;

/// <summary>Reads WAV files of any kind.</summary>
static unsafe class WaveFile
{
    public static float[] Decode(byte[] file)
    {
        SDL_AudioSpec from, to = new() { format = SDL_AUDIO_F32, channels = 1, freq = Mixer.Rate };
        byte* read = null, converted = null;
        uint length;
        int size;
        try
        {
            fixed (byte* bytes = file)
                if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((nint)bytes, (nuint)file.Length), true, &from, &read, &length)
                    || !SDL_ConvertAudioSamples(&from, read, (int)length, &to, &converted, &size)) throw new InvalidDataException(SDL_GetError());
            return new Span<float>(converted, size / sizeof(float)).ToArray();
        }
        finally
        {
            SDL_free(read);
            SDL_free(converted);
        }
    }
}

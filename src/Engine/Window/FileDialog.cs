using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Windlings.Engine;

/// <summary>The system's dialog for opening a file. On Linux it needs a desktop portal or zenity.</summary>
static unsafe class FileDialog
{
    /// <summary>SDL reads the filter until the dialog has closed, so it is allocated once and never freed.</summary>
    static readonly SDL_DialogFileFilter* Pictures = Filter("JPEG, PNG, WebP", "jpg;jpeg;png;webp;JPG;JPEG;PNG");

    static SDL_DialogFileFilter* Filter(string name, string extensions)
    {
        var filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
        filter->name = (byte*)Marshal.StringToCoTaskMemUTF8(name);
        filter->pattern = (byte*)Marshal.StringToCoTaskMemUTF8(extensions);
        return filter;
    }

    public static void ShowForPictures(SDL_Window* window, Action<Outcome<string>> answer) =>
        SDL_ShowOpenFileDialog(&OnClosed, GCHandle.ToIntPtr(GCHandle.Alloc(answer)), window, Pictures, 1, (byte*)null, false);

    /// <summary>Called once, on any thread. No list is a failure; an empty one, a dialog that was cancelled.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void OnClosed(nint asker, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(asker);
        var answer = (Action<Outcome<string>>)handle.Target!;
        handle.Free();
        answer(files == null ? new(null, new RefusedException(SDL_GetError() ?? "")) : new(PtrToStringUTF8(files[0]) ?? "", null));
    }
}

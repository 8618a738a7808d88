using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Windlings.Engine;

/// <summary>A machine with a screen, a keyboard and a clipboard.</summary>
public sealed unsafe class Desktop : Device
{
    SDL_Window* window;
    SDL_Cursor* handCursor;
    bool typing;
    volatile bool closing;

    public Desktop() => ChoosePicture = answer => FileDialog.ShowForPictures(window, answer);

    /// <summary>The game was asked to end.</summary>
    internal bool Closing => closing;

    public override string Language => field ??= Named(Set("LC_ALL") ?? Set("LC_MESSAGES") ?? Set("LANG") ?? Preferred());

    /// <summary>Windows and macOS keep the language in their settings, not in the environment.</summary>
    static string Preferred()
    {
        using var locales = SDL_GetPreferredLocales();
        return locales is { Count: > 0 } ? PtrToStringUTF8(locales[0].language) ?? "" : "";
    }

    static string? Set(string variable) => Environment.GetEnvironmentVariable(variable) is { Length: > 0 } value ? value : null;

    static string Named(string locale) => locale.Split('_', '.')[0] switch
    {
        "da" => "Danish",
        "de" => "German",
        "es" => "Spanish",
        "fr" => "French",
        "hi" => "Hindi",
        "it" => "Italian",
        "nb" or "nn" or "no" => "Norwegian",
        "nl" => "Dutch",
        "pt" => "Portuguese",
        "ru" => "Russian",
        "sv" => "Swedish",
        "tr" => "Turkish",
        "vi" => "Vietnamese",
        "cs" => "Czech",
        "el" => "Greek",
        "fi" => "Finnish",
        "hu" => "Hungarian",
        "id" => "Indonesian",
        "ja" => "Japanese",
        "ko" => "Korean",
        "pl" => "Polish",
        "ro" => "Romanian",
        "sk" => "Slovak",
        "zh" => locale.Contains("_TW") || locale.Contains("_HK") ? "ChineseTraditional" : "ChineseSimplified",
        _ => "English",
    };

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Other programs fetch it as they paste, so both files stay in native memory, behind their lengths, until SDL frees them.</summary>
    public override void CopyPicture(byte[] png, byte[] bitmap)
    {
        var kept = (nuint*)NativeMemory.Alloc((nuint)(2 * sizeof(nuint) + png.Length + bitmap.Length));
        (kept[0], kept[1]) = ((nuint)png.Length, (nuint)bitmap.Length);
        png.CopyTo(new Span<byte>(kept + 2, png.Length));
        bitmap.CopyTo(new Span<byte>((byte*)(kept + 2) + png.Length, bitmap.Length));
        fixed (byte* first = "image/png"u8, second = "image/bmp"u8)
        {
            var kinds = stackalloc byte*[] { first, second };
            SDL_SetClipboardData(&Paste, &Free, (nint)kept, kinds, 2);
        }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static nint Paste(nint kept, byte* kind, nuint* length)
        {
            var lengths = (nuint*)kept;
            bool isBitmap = PtrToStringUTF8(kind) == "image/bmp";
            *length = lengths[isBitmap ? 1 : 0];
            return (nint)(lengths + 2) + (isBitmap ? (nint)lengths[0] : 0);
        }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Free(nint kept) => NativeMemory.Free((void*)kept);
    }

    public override void StartTyping()
    {
        typing = true;
        if (window != null) SDL_StartTextInput(window);
    }

    public override void StopTyping()
    {
        typing = false;
        if (window != null) SDL_StopTextInput(window);
    }

    /// <summary>From now on there is a window to type into.</summary>
    internal void Serve(SDL_Window* opened)
    {
        window = opened;
        if (typing) StartTyping();
    }

    /// <summary>The system's message box, for a game that can't begin. Where there is no display, nothing happens.</summary>
    public static void Alert(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    public override void ShowHand(bool hand)
    {
        if (handCursor == null) handCursor = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);
        SDL_SetCursor(hand ? handCursor : SDL_GetDefaultCursor());
    }

    public override void OpenLink(string address) => SDL_OpenURL(address);

    public override void Quit()
    {
        closing = true;
        Wake();
    }

    public override void Wake()
    {
        var nudge = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&nudge);
    }
}

using System.Runtime.InteropServices;

namespace Windlings.Engine;

/// <summary>
/// Pictures are allocated by the C library. On Linux it keeps freed memory in a separate pool for each thread instead of returning it
/// to the system: after a few screens that is more than the game uses in all. Other systems need no help.
/// </summary>
static partial class Heap
{
    const string Library = "libc.so.6";
    const int MostArenas = -8;

    static readonly bool Hoards = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out var library)
        && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>Threads that begin from now on share one pool.</summary>
    public static void Share()
    {
        if (Hoards) _ = mallopt(MostArenas, 1);
    }

    /// <summary>Returns freed memory to the system. It takes a while, so this is for a moment when nothing moves.</summary>
    public static void GiveBack()
    {
        if (Hoards) _ = malloc_trim(0);
    }

    [LibraryImport(Library)] private static partial int mallopt(int what, int value);
    [LibraryImport(Library)] private static partial int malloc_trim(nuint keep);
}

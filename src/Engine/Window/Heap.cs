using System.Runtime.InteropServices;

namespace Windlings.Engine;

/// <summary>
/// Pictures lie in the C library's memory. That of Linux keeps what was freed, for each thread apart: after a few screens that is
/// more than all the game uses. Other systems give it back by themselves.
/// </summary>
static partial class Heap
{
    const string Library = "libc.so.6";
    const int MostArenas = -8;

    static readonly bool Hoards = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out var library)
        && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>Threads that begin from now on use what the others have freed.</summary>
    public static void Share()
    {
        if (Hoards) _ = mallopt(MostArenas, 1);
    }

    /// <summary>For a quiet moment: what is needed again must be fetched anew.</summary>
    public static void GiveBack()
    {
        if (Hoards) _ = malloc_trim(0);
    }

    [LibraryImport(Library)] private static partial int mallopt(int what, int value);
    [LibraryImport(Library)] private static partial int malloc_trim(nuint keep);
}

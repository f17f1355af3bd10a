using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>Memory that native libraries and drivers have freed. Only on Linux can the program decide whether the system gets it back.</summary>
internal static unsafe class NativeMemory
{
    private static readonly nint Library = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) ? library : 0;

    /// <summary>
    /// Makes malloc keep freed memory instead of returning it to the system. A software renderer allocates and frees large blocks
    /// with every mesh it draws, and returning them each time can cost more than the drawing.
    /// </summary>
    public static void Keep()
    {
        const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;
        var set = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (set == null)
            return;
        set(TrimThreshold, 512 << 20);
        set(TopPad, 64 << 20);
        set(MapThreshold, 32 << 20);
    }

    /// <summary>Returns freed memory to the system. It takes some milliseconds.</summary>
    public static void GiveBack()
    {
        var trim = (delegate* unmanaged<nint, int>)Find("malloc_trim");
        if (trim != null)
            trim(0);
    }

    private static nint Find(string function) => Library != 0 && NativeLibrary.TryGetExport(Library, function, out var found) ? found : 0;
}

using System.Runtime.InteropServices;

namespace Vostrel.Desktop.Tests;

/// <summary>A test with a mouse and a keyboard of its own, which only a virtual display has. Without one it is skipped, but never in continuous integration.</summary>
public sealed class PlayFactAttribute : FactAttribute
{
    public PlayFactAttribute()
    {
        if (!OperatingSystem.IsLinux())
            Skip = "Needs Linux.";
        else if (string.IsNullOrEmpty(Environment.GetEnvironmentVariable("CI")) && !(VirtualDisplay.HasProgram && HasLibrary("libXi.so.6") && HasLibrary("libXtst.so.6")))
            Skip = DisplayName = "Playing with mouse and keyboard needs Xvfb, libXi and libXtst";

        static bool HasLibrary(string name) => NativeLibrary.TryLoad(name, out _);
    }
}

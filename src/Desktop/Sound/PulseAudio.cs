using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>Asks the PulseAudio server what SDL doesn't.</summary>
internal static partial class PulseAudio
{
    private const int Playback = 1, Float32 = 5, NoSuchEntity = 5;

    /// <summary>Whether the server runs, but has no sink to play to. SDL crashes if it connects then.</summary>
    public static bool LacksSink()
    {
        if (!OperatingSystem.IsLinux())
            return false;
        try
        {
            var stream = Open(null, "Vostrel", Playback, null, "Probe", new Format(Float32, 44100, 2), 0, 0, out var error);
            if (stream != 0)
                Close(stream);
            return stream == 0 && error == NoSuchEntity;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    private readonly record struct Format(int Sample, int Rate, byte Channels);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string? server, string name, int direction, string? sink, string stream, in Format format, nint channels, nint buffer, out int error);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_free")]
    private static partial void Close(nint stream);
}

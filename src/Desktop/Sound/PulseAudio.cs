using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>
/// A stream to Linux's sound server, which is PulseAudio, or PipeWire in its place. SDL's own crashes when the server loses its last device,
/// and never finds a server that has ended and started again.
/// </summary>
internal sealed partial class PulseAudio : IDisposable
{
    private const int Playback = 1, Float32 = 5, NoSuchEntity = 5;

    /// <summary>Seconds of sound that the server holds. With less, it stutters whenever the machine is busy.</summary>
    private const float Buffered = 0.06f;

    private const uint Automatic = uint.MaxValue;

    private readonly nint _stream;

    private PulseAudio(nint stream) => _stream = stream;

    /// <param name="isRunning">There is a server, though it may have no device.</param>
    /// <returns>Null if nothing can be played.</returns>
    public static PulseAudio? TryOpen(string name, int rate, int channels, out bool isRunning)
    {
        isRunning = false;
        if (!OperatingSystem.IsLinux())
            return null;
        try
        {
            var buffer = new Buffer(Automatic, (uint)(Buffered * rate) * (uint)channels * sizeof(float), Automatic, Automatic, Automatic);
            var stream = Open(null, name, Playback, null, name, new Format(Float32, rate, (byte)channels), 0, buffer, out var error);
            isRunning = stream != 0 || error == NoSuchEntity;
            return stream == 0 ? null : new PulseAudio(stream);
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Returns when the server has room for the samples.</summary>
    /// <returns>False if the server or its device is gone.</returns>
    public bool TryPlay(ReadOnlySpan<float> samples) => Write(_stream, samples, samples.Length * sizeof(float), out _) == 0;

    public void Dispose() => Close(_stream);

    private readonly record struct Format(int Sample, int Rate, byte Channels);

    private readonly record struct Buffer(uint Most, uint Usual, uint Before, uint Request, uint Recorded);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string? server, string name, int direction, string? device, string stream, in Format format, nint channels, in Buffer buffer, out int error);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, ReadOnlySpan<float> samples, nint length, out int error);

    [LibraryImport("libpulse-simple.so.0", EntryPoint = "pa_simple_free")]
    private static partial void Close(nint stream);
}

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Plays the world's sound on the machine's sound device; without one, the game is silent.</summary>
internal sealed unsafe partial class SoundOutput : IDisposable
{
    private const int Rate = 44100;

    /// <summary>A device that has gone silent by itself, as when the system's sound server ended, never finishes closing.</summary>
    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(1);

    private static SoundState? s_sound;

    private AudioStream _stream;
    private bool _isOpen;

    public SoundOutput(World world)
    {
        HushSystemLibrary();
        // PulseAudio buffers 20 milliseconds of a game's sound by default, which run out whenever the machine is busy.
        if (OperatingSystem.IsLinux())
            _ = SetEnvironment("PULSE_LATENCY_MSEC", "60", replaces: 0);
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Write("No sound device was found: the game is silent.");
            return;
        }

        s_sound = world.Sound;
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        _stream = Raylib.LoadAudioStream(Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
        _isOpen = true;
    }

    public void Dispose()
    {
        if (!_isOpen)
            return;
        _isOpen = false;
        var closing = new Thread(Close) { IsBackground = true };
        closing.Start();
        closing.Join(CloseTimeout);
    }

    private void Close()
    {
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>Silences ALSA, which prints a page of errors on a machine without a sound device.</summary>
    private static void HushSystemLibrary()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
    }

    /// <summary>Called directly, since .NET only changes its own copy of the environment, which native libraries don't read.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int replaces);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames)
    {
        var samples = new Span<float>(buffer, (int)frames * 2);
        samples.Clear();
        s_sound?.Mix(samples, Rate);
    }
}

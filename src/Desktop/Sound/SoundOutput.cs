using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vostrel.Engine;
using static SDL.SDL3;

namespace Vostrel.Desktop;

/// <summary>
/// Plays the world's sound on the machine's sound device; without one, the game is silent until there is one.
/// All of that happens on a thread of its own, since a sound server that sleeps never answers.
/// </summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    private const int Rate = 44100;
    private const int Channels = 2;

    /// <summary>Leaves room beside other programs, such as a call with friends.</summary>
    private const float Gain = 0.6875f;

    private static readonly TimeSpan DeviceCheckInterval = TimeSpan.FromSeconds(1), CloseTimeout = TimeSpan.FromSeconds(1);
    private static readonly float[] Buffer = new float[8192];

    private static SoundState? s_sound;

    private readonly ManualResetEventSlim _closes = new();
    private readonly Thread _thread;

    public SoundOutput(World world)
    {
        s_sound = world.Sound;
        _thread = new Thread(Run) { IsBackground = true, Name = "Sound device" };
        _thread.Start();
    }

    /// <summary>The open sound device; 0 without one.</summary>
    public static SDL_AudioDeviceID Device { get; private set; }

    public void Dispose()
    {
        _closes.Set();
        _thread.Join(CloseTimeout);
    }

    private void Run()
    {
        HushSystemLibrary();
        // PipeWire speaks PulseAudio's protocol as well, for which the buffer is chosen.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio,pipewire,alsa"u8);
        while (PulseAudio.LacksSink())
        {
            if (_closes.Wait(DeviceCheckInterval))
                return;
        }
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            LogSilence();
            return;
        }

        // ALSA would keep the device from a sound server that comes back.
        var driver = SDL_GetCurrentAudioDriver()!;
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        // By default, PulseAudio buffers so little that the sound stutters whenever the machine is busy.
        if (driver == "pulseaudio")
            SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "5120"u8);
        var wasOpen = true;
        do
        {
            var isStarted = SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0 || Restart();
            var stream = isStarted ? Open() : null;
            if (stream == null && wasOpen)
                LogSilence();
            wasOpen = stream != null;
            if (stream == null)
                continue;

            WaitForLoss();
            Device = 0;
            SDL_DestroyAudioStream(stream);
            lock (NativeWindow.EventLock)
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
        while (!_closes.Wait(DeviceCheckInterval));
    }

    /// <summary>Returns when a device has disappeared, or the game closes.</summary>
    private void WaitForLoss()
    {
        // SDL changes to another device by itself, but never finds a sound server that has ended and started again.
        for (int before = 0, count; (count = CountDevices()) > 0 && count >= before && !_closes.Wait(DeviceCheckInterval); before = count)
        {
        }
    }

    private static bool Restart()
    {
        if (PulseAudio.LacksSink())
            return false;
        lock (NativeWindow.EventLock)
            return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private static SDL_AudioStream* Open()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null)
            return null;
        SDL_SetAudioStreamGain(stream, Gain);
        Device = SDL_GetAudioStreamDevice(stream);
        SDL_ResumeAudioStreamDevice(stream);
        return stream;
    }

    private static int CountDevices()
    {
        int count;
        SDL_free(SDL_GetAudioPlaybackDevices(&count));
        return count;
    }

    private static void LogSilence() => Log.Write($"No sound device was found: the game is silent. ({SDL_GetError()})");

    /// <summary>Silences ALSA, which prints a page of errors on a machine without a sound device.</summary>
    private static void HushSystemLibrary()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint data, SDL_AudioStream* stream, int needed, int total)
    {
        for (var left = needed / sizeof(float); left > 0;)
        {
            var samples = Buffer.AsSpan(0, Math.Min(left, Buffer.Length));
            samples.Clear();
            s_sound?.Mix(samples, Rate);
            fixed (float* from = samples)
                SDL_PutAudioStreamData(stream, (nint)from, samples.Length * sizeof(float));
            left -= samples.Length;
        }
    }
}

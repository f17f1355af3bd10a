using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vostrel.Engine;
using Vostrel.Game;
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

    /// <summary>A hundredth of a second.</summary>
    private static readonly float[] Block = new float[Rate / 100 * Channels];

    private static SoundState? s_sound;

    private readonly ManualResetEventSlim _closes = new();
    private readonly Thread _thread;

    public SoundOutput(World world)
    {
        s_sound = world.Sound;
        _thread = new Thread(Run) { IsBackground = true, Name = "Sound device" };
        _thread.Start();
    }

    /// <summary>The sound device that SDL has opened; 0 without one, and with a sound server.</summary>
    public static SDL_AudioDeviceID Device { get; private set; }

    public void Dispose()
    {
        _closes.Set();
        _thread.Join(CloseTimeout);
    }

    private void Run()
    {
        for (bool isFirst = true, hasServer = false; isFirst || !_closes.Wait(DeviceCheckInterval); isFirst = false)
        {
            using var server = PulseAudio.TryOpen(GameTitle.Name, Rate, Channels, out var isRunning);
            hasServer |= isRunning;
            while (server != null && !_closes.IsSet && server.TryPlay(Mix(Block)))
            {
            }
            // Once there has been a sound server, the device is left to it, for when it starts again.
            if (!hasServer && TryOpenDevice())
            {
                _closes.Wait();
                SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
                return;
            }
            if (isFirst && server == null)
                Log.WriteError("No sound device was found: the game is silent until there is one.");
        }
    }

    /// <summary>Plays through SDL, which changes to another device by itself when this one disappears.</summary>
    private static bool TryOpenDevice()
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) == 0 && !TryStart())
            return false;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        Device = SDL_GetAudioStreamDevice(stream);
        return stream != null && SDL_ResumeAudioStreamDevice(stream);
    }

    private static bool TryStart()
    {
        if (OperatingSystem.IsLinux())
        {
            HushSystemLibrary();
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pipewire,alsa"u8);
        }
        lock (NativeWindow.EventLock)
            return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Silences ALSA, which prints a page of errors on a machine without a sound device.</summary>
    private static void HushSystemLibrary()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var library) && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint data, SDL_AudioStream* stream, int needed, int total)
    {
        for (var left = needed / sizeof(float); left > 0; left -= Block.Length)
        {
            var samples = Mix(Block.AsSpan(0, Math.Min(left, Block.Length)));
            fixed (float* from = samples)
                SDL_PutAudioStreamData(stream, (nint)from, samples.Length * sizeof(float));
        }
    }

    private static Span<float> Mix(Span<float> samples)
    {
        samples.Clear();
        s_sound?.Mix(samples, Rate);
        foreach (ref var sample in samples)
            sample *= Gain;
        return samples;
    }
}

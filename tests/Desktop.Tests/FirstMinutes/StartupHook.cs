using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.Json;
using SDL;
using Vostrel.Desktop;
using Vostrel.Desktop.Tests;
using Vostrel.Engine;
using Vostrel.Game;
using static SDL.SDL3;

/// <summary>
/// The eyes and ears of <see cref="Newcomer"/> in the game's process. .NET runs a class of this name before the program, from the assembly
/// that DOTNET_STARTUP_HOOKS names. It answers each line of the standard input with what the present frame shows, and changes nothing.
/// </summary>
internal static unsafe class StartupHook
{
    private const float SamplesPerSecond = 2 * 44100;

    private static bool s_listens;

    /// <summary>In samples.</summary>
    private static int s_silence, s_sound, s_longestSound;

    public static void Initialize() => new Thread(Answer) { IsBackground = true }.Start();

    private static void Answer()
    {
        while (Console.In.ReadLine() != null)
        {
            while (World.Current == null)
                Thread.Sleep(10);
            World.Current.Post(() => Console.WriteLine(Sight.Mark + JsonSerializer.Serialize(See(World.Current))));
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Listen(nint data, SDL_AudioSpec* format, float* first, int length)
    {
        // A few zeros in a row are part of many sounds.
        const int Gap = 100;
        foreach (var sample in new Span<float>(first, length / sizeof(float)))
        {
            s_silence = sample == 0 ? s_silence + 1 : 0;
            s_sound = s_silence < Gap ? s_sound + 1 : 0;
            s_longestSound = Math.Max(s_longestSound, s_sound);
        }
    }

    private static Sight See(World world)
    {
        s_listens = s_listens || SDL_SetAudioPostmixCallback(SoundOutput.Device, &Listen, 0);
        int left, top;
        SDL_GetWindowPosition(SDL_GL_GetCurrentWindow(), &left, &top);
        var items = world.Interface.Prepare();
        var buttons = new Dictionary<string, Spot>();
        var texts = new List<string>();
        string? lit = null;
        foreach (var item in items)
        {
            if (item.Graphic is Text { Value.Length: > 0 } text)
                texts.Add(text.Value);
            if (item.Object.Get<Button>() is not { IsRunning: true, IsInteractable: true } button)
                continue;
            var box = item.Object.Rect!.WorldBounds;
            var middle = new Vector2(box.X + box.Z, box.Y + box.W) / 2;
            if (IsOnTop(button, middle, items))
                buttons[item.Object.Name] = ToSpot(new Vector2(left + middle.X, top + world.Screen.Height - middle.Y));
            if (button.IsHovered)
                lit = item.Object.Name;
        }
        var soldier = MultiplayerScript.instance.Alive()?.soldierEnemyObj is { IsActive: true } opponent ? opponent : null;
        var head = soldier?.FindBelow("Head")!;
        return new Sight(
            FromMiddle(soldier?.Position + Vector3.UnitY), FromMiddle(head?.ToWorld(head.Get<SphereCollider>()!.Center)),
            buttons, lit, [.. texts], world.Sound.Voices.LastOrDefault()?.Clip?.Name, s_longestSound / SamplesPerSecond);
    }

    private static Spot? FromMiddle(Vector3? point)
    {
        if (point is not { } place || Camera.Main is not { } eye)
            return null;
        var way = eye.ToScreen(place).AsVector2() - World.Current.Screen.Center;
        return ToSpot(way with { Y = -way.Y });
    }

    private static bool IsOnTop(Button button, Vector2 point, ReadOnlySpan<InterfaceItem> items)
    {
        for (var i = items.Length - 1; i >= 0; i--)
        {
            if (items[i].TakesPointer && items[i].Object.Rect?.Contains(point) == true)
                return items[i].Object.GetInParents<Button>() == button;
        }
        return false;
    }

    private static Spot ToSpot(Vector2 pixels) => new((int)pixels.X, (int)pixels.Y);
}

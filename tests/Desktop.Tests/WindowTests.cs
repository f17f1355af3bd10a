using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vostrel.Engine;
using Camera = Vostrel.Engine.Camera;
using Color = Vostrel.Engine.Color;
using Material = Vostrel.Engine.Material;
using Mesh = Vostrel.Engine.Mesh;

namespace Vostrel.Desktop.Tests;

public sealed partial class WindowTests(VirtualDisplay display) : IClassFixture<VirtualDisplay>
{
    /// <summary>Whatever changes the picture for a while, such as the thermal sight, leaves no trace in later frames.</summary>
    [WindowTheory]
    [InlineData(320, 180)]
    public void AfterEachChangeThePictureComesBack(int width, int height)
    {
        // There, only a program's main thread may open windows.
        if (OperatingSystem.IsMacOS())
            return;
        // .NET only has a copy of the environment, and the window reads the original.
        if (OperatingSystem.IsLinux())
            _ = SetEnvironment("DISPLAY", display.Name!, 1);
        NativeWindow.Open(width, height);
        using var world = new World(seed: 1);
        world.Screen.SetSize(width, height);
        var (sky, screen) = (world.Atmosphere, world.Screen);
        sky.SkyHorizon = new Color(0.7f, 0.8f, 0.9f);
        var eye = new SceneObject("Eye").Add<Camera>();
        var material = new Material("sail");
        var sail = new SceneObject("Sail") { Position = new Vector3(0, 0, 5) }.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (Triangle(), [material]));
        (string Name, Action<bool> Turn)[] changes =
        [
            ("thermal sight", isOn => sail.Override = isOn ? Shading.ThermalHot : null),
            ("glass", isOn => (material.Shading, material.Color) = isOn ? (Shading.Transparent, new Color(1, 0, 0, 0.5f)) : (Shading.Lit, Color.White)),
            ("glow", isOn => material.Shading = isOn ? Shading.Glow : Shading.Lit),
            ("tint", isOn => sail.Tint = isOn ? Color.Black : Color.White),
            ("fog", isOn => sky.Fog = isOn ? FogKind.Exponential : FogKind.None),
            ("no sky", isOn => sky.SkyHorizon = isOn ? null : new Color(0.7f, 0.8f, 0.9f)),
            ("scope", isOn => eye.FieldOfView = isOn ? 5 : 60),
            ("recoil", isOn => eye.Shake = isOn ? Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.1f) : Quaternion.Identity),
            ("low quality", isOn => (screen.HasPostProcessing, screen.RenderScale) = isOn ? (false, 0.5f) : (true, 1)),
        ];

        using (var painter = new WorldRenderer(world))
        {
            var before = Draw();
            foreach (var (name, turn) in changes)
            {
                turn(true);
                Assert.False(Draw().SequenceEqual(before), $"{name} changes nothing.");
                turn(false);
                Assert.True(Draw().SequenceEqual(before), $"{name} stays.");
            }

            byte[] Draw()
            {
                painter.Draw();
                return Screenshot.Take().MakePixels();
            }
        }
        Raylib.CloseWindow();
    }

    [WindowTheory]
    [InlineData(30, 10)]
    public void TheGameFollowsTheHandAndUpIsUp(int right, int up)
    {
        const uint WheelUp = 4;
        if (!OperatingSystem.IsLinux())
            return;
        _ = SetEnvironment("DISPLAY", display.Name!, 1);
        NativeWindow.Open(320, 180);
        using var world = new World(seed: 1);
        using (var input = new WindowInput(world))
        {
            Follow();
            var hand = OpenDisplay(0);
            MovePointer(hand, 0, 0, 0, 0, 0, 0, right, -up);
            _ = CloseDisplay(hand);
            Assert.Equal((new Vector2(right, up), 0), Follow());
            // Not every desktop has the library that presses buttons.
            if (NativeLibrary.TryLoad("libXtst.so.6", out _))
            {
                using var finger = new Hand(display.Name!);
                for (var notch = 0; notch < 3; notch++)
                {
                    finger.SetButton(WheelUp, true);
                    finger.SetButton(WheelUp, false);
                    Assert.Equal((Vector2.Zero, 1), Follow());
                }
            }

            (Vector2 Way, float Turned) Follow()
            {
                var (way, turned) = (Vector2.Zero, 0f);
                for (var frame = 0; frame < 20; frame++)
                {
                    Thread.Sleep(10);
                    Raylib.PollInputEvents();
                    input.Read();
                    way += world.Input.PointerDelta;
                    turned += world.Input.Wheel;
                    world.Step(0.01f);
                }
                return (way, turned);
            }
        }
        Raylib.CloseWindow();
    }

    private static Mesh Triangle() => new()
    {
        Name = "triangle",
        Vertices = [new(-1, -1, 0), new(0, 1, 0), new(1, -1, 0)],
        Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        Indices = [0, 1, 2],
    };

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int replaces);

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    /// <summary>Without a window to go to, it moves by a distance.</summary>
    [LibraryImport("libX11.so.6", EntryPoint = "XWarpPointer")]
    private static partial int MovePointer(nint display, nint from, nint to, int left, int top, uint width, uint height, int x, int y);
}

using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using Camera = Vostrel.Engine.Camera;
using Color = Vostrel.Engine.Color;
using Material = Vostrel.Engine.Material;
using Mesh = Vostrel.Engine.Mesh;

namespace Vostrel.Desktop.Tests;

public sealed partial class WindowTests(VirtualDisplay display) : IClassFixture<VirtualDisplay>
{
    /// <summary>Whatever changes the picture for a while, such as the thermal sight, leaves no trace in later frames.</summary>
    /// <param name="scale">Of the world's resolution to the window's, which is lower at low graphics levels.</param>
    [WindowTheory]
    [InlineData(320, 180, 1)]
    [InlineData(320, 180, 0.5f)]
    public void AfterEachChangeThePictureComesBack(int width, int height, float scale)
    {
        // There, only a program's main thread may open windows.
        if (OperatingSystem.IsMacOS())
            return;
        // .NET only has a copy of the environment, and the window reads the original.
        if (OperatingSystem.IsLinux())
            _ = SetEnvironment("DISPLAY", display.Name!, 1);
        // A multisampled window allows less, and a driver's own settings can force it on every program.
        Raylib.SetConfigFlags(ConfigFlags.Msaa4xHint);
        NativeWindow.Open(width, height);
        using var world = new World(seed: 1);
        world.Screen.SetSize(width, height);
        world.Screen.RenderScale = scale;
        var (sky, screen) = (world.Atmosphere, world.Screen);
        sky.SkyHorizon = new Color(0.7f, 0.8f, 0.9f);
        var eye = new SceneObject("Eye").Add<Camera>();
        var material = new Material("sail");
        var boat = new SceneObject("Boat");
        var sail = Add("Sail", new Vector3(0, 0, 5), boat);
        var mark = Add("Mark", new Vector3(1, 0, 3));
        (mark.Materials, mark.Carrier) = ([new Material("mark") { Shading = Shading.Transparent }], eye);
        var page = Ui.Canvas("Page").Object;
        var text = Ui.Label(page, "Wind", 200);
        var list = Ui.Box(page).At(Anchor.TopLeft, 0, 0, 300, 300).Object.Add<Mask>();
        Ui.Rectangle(list.Object, Color.White).At(Anchor.TopLeft, 0, 0, 600, 100);
        Ui.Picture(list.Object, Theme.ArrowLeft);
        GraphicsCard.Load();
        var pages = new UiRenderer(world);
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
            ("low quality", isOn => (screen.HasPostProcessing, screen.RenderScale) = isOn ? (false, scale / 2) : (true, scale)),
            ("the boat's way", isOn => boat.Position = isOn ? Vector3.UnitX : Vector3.Zero),
            ("the scope's mark", isOn => mark.IsEnabled = !isOn),
            ("the list's edge", isOn => list.IsEnabled = !isOn),
            ("another scene's text", isOn =>
            {
                text.Value = isOn ? "Distance" : "Wind";
                pages.MakeRoom();
            }),
        ];

        using (pages)
        using (var painter = new WorldRenderer(world))
        {
            var before = Draw();
            // The first pixel is the upper left one.
            Assert.Equal([255, 255, 255, 255], before[..4]);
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
                pages.Draw();
                Assert.Equal(GLEnum.NoError, GraphicsCard.Gl.GetError());
                return Screenshot.Take().MakePixels();
            }
        }
        Raylib.CloseWindow();

        MeshRenderer Add(string name, Vector3 place, SceneObject? carrier = null) =>
            new SceneObject(name, carrier) { LocalPosition = place }.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (Triangle(), [material]));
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
            Move();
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

            // While an aiming player is in another window, the view stays. Many desktops give the keyboard back to this one at once.
            world.Input.WantsCapture = true;
            Follow();
            Tell(desktop => SetFocus(desktop, 0, 0, 0));
            for (var wait = 0; wait < 20 && Raylib.IsWindowFocused(); wait++)
                Follow();
            if (!Raylib.IsWindowFocused())
            {
                Move();
                Assert.Equal((Vector2.Zero, 0), Follow());
                Raylib.SetWindowFocused();
            }

            void Move() => Tell(desktop => MovePointer(desktop, 0, 0, 0, 0, 0, 0, right, -up));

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

    private static void Tell(Action<nint> order)
    {
        var desktop = OpenDisplay(0);
        order(desktop);
        _ = CloseDisplay(desktop);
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

    /// <param name="window">0 for none.</param>
    [LibraryImport("libX11.so.6", EntryPoint = "XSetInputFocus")]
    private static partial int SetFocus(nint display, nint window, int revertsTo, nint time);

    /// <summary>Without a window to go to, it moves by a distance.</summary>
    [LibraryImport("libX11.so.6", EntryPoint = "XWarpPointer")]
    private static partial int MovePointer(nint display, nint from, nint to, int left, int top, uint width, uint height, int x, int y);
}

using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static SDL.SDL3;
using Camera = Vostrel.Engine.Camera;
using Color = Vostrel.Engine.Color;
using Material = Vostrel.Engine.Material;
using Mesh = Vostrel.Engine.Mesh;

namespace Vostrel.Desktop.Tests;

public sealed unsafe partial class WindowTests(VirtualDisplay display) : IClassFixture<VirtualDisplay>
{
    /// <summary>Whatever changes the picture for a while, such as thermal vision, leaves no trace in later frames.</summary>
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
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_MULTISAMPLEBUFFERS, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_MULTISAMPLESAMPLES, 4);
        NativeWindow.Open((width, height));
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
            ("thermal vision", isOn => sail.Override = isOn ? Shading.ThermalHot : null),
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
        NativeWindow.Close();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);

        MeshRenderer Add(string name, Vector3 place, SceneObject? carrier = null) =>
            new SceneObject(name, carrier) { LocalPosition = place }.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (Triangle(), [material]));
    }

    [PlayFact]
    public void TheGameFollowsTheHandAndUpIsUp()
    {
        const uint Left = 1, WheelUp = 4;
        const int Right = 30, Up = 10;
        var moved = (new Vector2(Right, Up), 0, 0);
        var middle = new Spot(640, 360);
        using var desktop = new VirtualDisplay(isSeparate: true);
        _ = SetEnvironment("DISPLAY", desktop.Name!, 1);
        NativeWindow.Open((320, 180));
        using var hand = new Hand(desktop.Name!);
        using var world = new World(seed: 1);
        var input = new WindowInput(world);
        // Some programs play without a mouse, and only say where the pointer goes.
        AimWith(hand.PutPointer);
        world.Input.WantsCapture = false;
        Follow();
        hand.MoveTo(middle);
        Follow();
        hand.MoveBy(Right, -Up);
        Assert.Equal(moved, Follow());
        Click(WheelUp);
        Assert.Equal((Vector2.Zero, 1, 0), Follow());
        Click(Left);
        Assert.Equal((Vector2.Zero, 0, 1), Follow());

        // An aiming player turns the view farther than the window is wide.
        world.Input.WantsCapture = true;
        Follow();
        for (var turned = 0; turned < 400; turned += Right)
        {
            hand.MoveBy(Right, -Up);
            Assert.Equal(moved, Follow());
        }
        // In a window of half that height, half as many pixels turn it as far.
        world.Screen.SetSize(960, 540);
        hand.MoveBy(Right, -Up);
        Assert.Equal((moved.Item1 / 2, 0, 0), Follow());
        world.Screen.SetSize(1920, 1080);
        Click(WheelUp);
        Click(Left);
        Assert.Equal((Vector2.Zero, 1, 1), Follow());

        // A tablet, or the mouse of a virtual machine, reports where it is. After its first movements it has taken over from the mouse,
        // and the view turns as far as it moves.
        foreach (var side in new[] { Right, 0 })
        {
            hand.MoveTo(new Spot(middle.X + side, middle.Y));
            Follow();
        }
        hand.MoveTo(new Spot(middle.X + Right, middle.Y - Up));
        Assert.Equal(moved, Follow());
        AimWith(hand.MoveTo);

        // While he is in another window, the view stays. Many desktops give the keyboard back to this one at once.
        Tell(desktop => SetFocus(desktop, 0, 0, 0));
        for (var wait = 0; wait < 20 && NativeWindow.IsFocused; wait++)
            Follow();
        if (!NativeWindow.IsFocused)
        {
            hand.MoveBy(Right, -Up);
            Assert.Equal((Vector2.Zero, 0, 0), Follow());
        }
        NativeWindow.Close();

        void AimWith(Action<Spot> movePointer)
        {
            world.Input.WantsCapture = false;
            Follow();
            movePointer(middle);
            Follow();
            // Wherever the pointer rests when the player begins to aim, the view rests, too.
            movePointer(new Spot(0, middle.Y));
            Follow();
            world.Input.WantsCapture = true;
            Follow();
            Assert.Equal((Vector2.Zero, 0, 0), Follow());
            movePointer(middle);
            Follow();
            movePointer(new Spot(middle.X + Right, middle.Y - Up));
            Assert.Equal(moved, Follow());

            // The window's edge holds the pointer back, but the view turns on.
            movePointer(new Spot(0, middle.Y));
            Follow();
            Assert.True(Follow().Way.X < 0);
            movePointer(middle);
            Assert.Equal((new Vector2(160, 0), 0, 0), Follow());
        }

        void Click(uint button)
        {
            hand.SetButton(button, true);
            hand.SetButton(button, false);
        }

        (Vector2 Way, float Turned, int Clicks) Follow()
        {
            var (way, turned, clicks) = (Vector2.Zero, 0f, 0);
            for (var frame = 0; frame < 20; frame++)
            {
                Thread.Sleep(10);
                input.Read();
                way += world.Input.PointerDelta;
                turned += world.Input.Wheel;
                clicks += world.Input.IsButtonDown(0) ? 1 : 0;
                world.Step(0.01f);
            }
            return (way, turned, clicks);
        }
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
}

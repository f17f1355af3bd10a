using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Vostrel.Desktop;
using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Desktop.GraphicsCard;
using Camera = Vostrel.Engine.Camera;
using Color = Vostrel.Engine.Color;
using Material = Vostrel.Engine.Material;

namespace Vostrel.Bench;

/// <summary>What a full frame costs: two soldiers among 300 things, with the interface over it.</summary>
internal static unsafe class DrawBench
{
    private const int Things = 300;
    private const int Width = 1280;
    private const int Height = 720;
    private const float Frame = 1 / 60f;

    public static IEnumerable<Measurement> Run()
    {
        OpenWindow();
        try
        {
            return Measure();
        }
        finally
        {
            NativeWindow.Close();
        }
    }

    public static void OpenWindow()
    {
        NativeWindow.Open((Width, Height), isHidden: true);
        GraphicsCard.Load();
        Maps.Forget();
    }

    private static Measurement[] Measure()
    {
        using var world = new World(seed: 1);
        world.Screen.SetSize(Width, Height);
        using var renderer = new WorldRenderer(world);
        using var ui = new UiRenderer(world);
        Build();
        var page = new SceneObject("Interface");
        WidgetGallery.Add(page);

        void Show()
        {
            world.Step(Frame);
            renderer.Draw();
            ui.Draw();
        }

        for (var i = 0; i < 60; i++)
            Show();
        Gl.Finish();

        SkipCard();
        for (var i = 0; i < 300; i++)
            Show();
        var cpu = Typical(500, Show);
        var garbage = Garbage(500, Show);
        GraphicsCard.Load();

        page.DestroyNow();
        // Without sky, shadows and post-processing, which the naive renderer lacks.
        (world.Atmosphere.SkyHorizon, world.Atmosphere.ShadowDistance) = (null, 0);
        world.Screen.RenderScale = 0.6f;
        world.Screen.HasPostProcessing = false;
        var plain = new NaiveRenderer(world);
        var ratio = Ratio(
            () =>
            {
                world.Step(Frame);
                renderer.Draw();
                Gl.Finish();
            },
            () =>
            {
                plain.Draw((int)(Width * world.Screen.RenderScale), (int)(Height * world.Screen.RenderScale));
                Gl.Finish();
            });
        return
        [
            new Measurement("frame-cpu", cpu, "ms", 0.18 * Calibration.Slowness()),
            new Measurement("frame-garbage", garbage, "bytes", 0),
            new Measurement("draw-ratio", ratio, "times", 3),
        ];
    }

    private static readonly double[] Samples = new double[1000];

    /// <summary>
    /// Replaces OpenGL's draw calls with empty functions, since a software renderer's work would count as ours.
    /// <see cref="GraphicsCard.Load"/> brings them back.
    /// </summary>
    public static void SkipCard() => GraphicsCard.Load(static name => name switch
    {
        "glDrawElements" => (nint)(delegate* unmanaged<uint, int, uint, void*, void>)&SkipElements,
        "glDrawArrays" => (nint)(delegate* unmanaged<uint, int, int, void>)&SkipArrays,
        "glClear" => (nint)(delegate* unmanaged<uint, void>)&SkipClear,
        "glBlitFramebuffer" => (nint)(delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)&SkipBlit,
        _ => NativeWindow.FindFunction(name),
    });

    /// <returns>Milliseconds of the median run.</returns>
    public static double Typical(int count, Action run)
    {
        for (var i = 0; i < count; i++)
        {
            var start = Stopwatch.GetTimestamp();
            run();
            Samples[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(Samples, 0, count);
        return Samples[count / 2];
    }

    /// <returns>Bytes allocated by the median run.</returns>
    public static double Garbage(int count, Action run)
    {
        for (var i = 0; i < count; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            run();
            Samples[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(Samples, 0, count);
        return Samples[count / 2];
    }

    /// <summary>Takes the best time of each, since other programs only slow them down. They take turns, so that both get calm moments.</summary>
    private static double Ratio(Action whole, Action bare)
    {
        var (first, second) = (double.PositiveInfinity, double.PositiveInfinity);
        for (var i = 0; i < 20; i++)
        {
            first = Math.Min(first, Typical(3, whole));
            second = Math.Min(second, Typical(3, bare));
        }
        return first / second;
    }

    private static void Build()
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera", Position = new Vector3(0, 2, -20) };
        camera.Add<Camera>();
        World.Current.Atmosphere.SkyHorizon = World.Current.Atmosphere.FogColor;
        World.Current.Atmosphere.Fog = FogKind.Linear;

        var ground = new MeshBuilder { Color = Color.FromHex("8A7A5C") };
        ground.At(new Vector3(0, -0.5f, 80)).Box(new Vector3(300, 1, 300));
        Put(ground.Build("ground"), Vector3.Zero, new Material("ground"));

        var tree = new MeshBuilder { Color = Color.FromHex("6B4A34") };
        tree.At(new Vector3(0, 1, 0)).Cylinder(0.25f, 0.15f, 2, 8);
        tree.Color = Color.FromHex("4F7A45");
        for (var ring = 0; ring < 4; ring++)
            tree.At(new Vector3(0, 2.2f + ring, 0)).Cylinder(1.8f - ring * 0.4f, 0.1f, 1.6f, 14);
        var shape = tree.Build("tree");
        var materials = new[] { new Material("fir"), new Material("pine"), new Material("spruce") };
        var random = new Random(3);
        for (var i = 1; i < Things; i++)
            Put(shape, new Vector3(random.NextSingle() * 100 - 50, 0, random.NextSingle() * 120 - 5), materials[i % materials.Length]);

        var soldier = Soldier.CreateTemplate();
        for (var i = 0; i < 2; i++)
        {
            var copy = soldier.Copy(active: true);
            copy.Position = new Vector3(i * 3 - 1.5f, 0, -12);
        }
    }

    private static void Put(Vostrel.Engine.Mesh mesh, Vector3 place, Material material) =>
        new SceneObject(mesh.Name) { Position = place }.Add<MeshRenderer>(item =>
        {
            item.Mesh = mesh;
            item.Materials = [material];
            item.IsStatic = true;
        });

    [UnmanagedCallersOnly]
    private static void SkipElements(uint mode, int count, uint type, void* from)
    {
    }

    [UnmanagedCallersOnly]
    private static void SkipArrays(uint mode, int first, int count)
    {
    }

    [UnmanagedCallersOnly]
    private static void SkipClear(uint what)
    {
    }

    [UnmanagedCallersOnly]
    private static void SkipBlit(int a, int b, int c, int d, int e, int f, int g, int h, uint what, uint filter)
    {
    }
}

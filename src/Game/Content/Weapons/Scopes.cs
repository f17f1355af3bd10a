using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Rifle scopes that grow with their level: each adds something to the one before.</summary>
internal static class Scopes
{
    private const int LensPart = 1;
    private const int GlowPart = 2;

    /// <summary>Enough for an outline without corners, as the player has the scope right before his eye.</summary>
    private const int Sides = 40;

    public static void Build(MeshBuilder shape, GunDesign gun, int level)
    {
        var size = gun.ScopeSize;
        var tube = 0.0145f * size;
        var half = (0.085f + 0.006f * Math.Min(level, 5)) * size;
        var front = (0.022f + 0.0022f * Math.Min(level, 6)) * size;
        var hood = (level >= 8 ? 0.055f : level >= 2 ? 0.035f : 0) * size;
        var lens = half + 0.004f + hood * 0.8f;
        var rim = front - 0.003f;
        var bulge = rim * 0.34f;
        var middle = new Vector3(0, GunDesign.ScopeAxis, gun.ScopeCenter);
        var metal = gun.Metal;

        // The tube with its eyepiece and objective.
        shape.At(middle);
        shape.Color = metal * 0.85f;
        shape.Turned(Sides,
            (-half + 0.005f, 0.0155f * size), (-half, 0.0165f * size), (-half, 0.0186f * size), (-half + 0.0014f, 0.02f * size), (-half + 0.012f, 0.0205f * size),
            (-half + 0.04f, 0.0185f * size), (-half + 0.052f, tube), (half - 0.055f, tube), (half - 0.025f, front),
            (half + 0.011f + hood, front + 0.001f), (half + 0.012f + hood, front), (half + 0.012f + hood, front - 0.0025f), (lens, rim));
        shape.Color = gun.Accent;
        shape.Turned(Sides, (half - 0.02f, front), (half - 0.019f, front + 0.0012f), (half - 0.014f, front + 0.0013f), (half - 0.013f, front));
        shape.Color = metal * 1.25f;
        shape.Turned(Sides, (-half + 0.014f, 0.0203f * size), (-half + 0.016f, 0.0218f * size), (-half + 0.028f, 0.0214f * size), (-half + 0.03f, 0.019f * size));

        shape.Part = LensPart;
        shape.Color = Color.FromHex(level >= 8 ? "C0643A" : level >= 4 ? "5A62B8" : "4F7E96");
        // Bulges enough to mirror both the sky and the ground.
        shape.Turned(Sides, (lens, rim), (lens + bulge * 0.36f, rim * 0.8f), (lens + bulge * 0.7f, rim * 0.55f), (lens + bulge * 0.92f, rim * 0.28f), (lens + bulge, 0));
        shape.Color = Color.FromHex("1B2630");
        shape.Turned(Sides, (-half + 0.0036f, 0), (-half + 0.0039f, 0.008f * size), (-half + 0.005f, 0.0156f * size));
        shape.Part = 0;

        // The rings that hold the scope on the rail.
        var reach = half - 0.068f;
        foreach (var way in level >= 4 ? [-1, 0, 1] : new[] { -1, 1 })
        {
            shape.At(middle + new Vector3(0, 0, way * reach));
            shape.Color = metal * 1.1f;
            shape.Turned(16, (-0.009f, tube), (-0.009f, tube + 0.0034f), (-0.0084f, tube + 0.004f), (0.0084f, tube + 0.004f), (0.009f, tube + 0.0034f), (0.009f, tube));
            shape.At(middle + new Vector3(0, -0.5f * (GunDesign.ScopeAxis - GunDesign.Bore) + 0.004f, way * reach));
            shape.Box(new(0.017f, GunDesign.ScopeAxis - GunDesign.Bore - 0.02f, 0.018f), new(0.8f, 1));
            shape.At(middle + new Vector3(0.013f, -tube - 0.011f, way * reach), new(0, 0, 90));
            shape.Cylinder(0.005f, 0.005f, 0.008f, 10);
        }

        Turrets(shape, gun, level, middle, tube);
        if (level >= 6)
            SmallSight(shape, gun, middle + new Vector3(0, tube + 0.006f, -half + 0.062f));
        if (level >= 7)
            RangeFinder(shape, gun, middle + new Vector3(0.032f * size, 0.002f, 0.045f), level);
        if (level >= 9)
            Armour(shape, gun, middle, half, tube, level);
        if (level >= 10)
            Display(shape, gun, middle + new Vector3(-0.036f * size, 0.006f, -0.012f));
        if (level >= 11)
        {
            shape.At(middle + new Vector3(0, front + 0.008f, half - 0.01f));
            shape.Color = metal * 0.8f;
            shape.Box(new(0.022f, 0.018f, 0.04f), new(0.8f, 0.7f));
            shape.Part = GlowPart;
            shape.Color = gun.Accent;
            shape.At(middle + new Vector3(0, front + 0.008f, half + 0.0105f));
            shape.Box(new(0.012f, 0.006f, 0.002f));
            shape.Part = 0;
        }
        if (level >= 12)
        {
            shape.Part = GlowPart;
            shape.Color = gun.Accent;
            shape.At(middle);
            shape.Turned(Sides, (half + 0.006f, front + 0.0005f), (half + 0.008f, front + 0.0035f), (half + 0.014f, front + 0.0035f), (half + 0.016f, front + 0.0005f));
            shape.Part = 0;
        }
    }

    private static void Turrets(MeshBuilder shape, GunDesign gun, int level, Vector3 middle, float tube)
    {
        var big = level >= 3 ? 1.35f : 1;
        shape.Color = gun.Metal * 1.05f;
        shape.At(middle);
        shape.Box(new(tube * 2.3f, tube * 2.3f, 0.028f));
        void Knob(Vector3 at, Vector3 euler, float radius, float height)
        {
            shape.Color = gun.Metal * 0.8f;
            shape.At(middle + at, euler);
            shape.Place = Matrix4x4.CreateRotationX(-MathF.PI / 2) * shape.Place;
            var top = height * 0.5f;
            shape.Turned(20, (-top, radius), (-top * 0.4f, radius), (-top * 0.35f, radius * 0.88f), (-top * 0.1f, radius * 0.88f), (-top * 0.05f, radius), (top - 0.0012f, radius * 0.97f), (top, radius * 0.87f), (top, 0));
            shape.Color = level >= 3 ? gun.Accent : gun.Metal * 1.6f;
            shape.Turned(20, (top, radius * 0.72f), (top + 0.0012f, radius * 0.68f), (top + 0.0012f, 0));
        }
        Knob(new(0, tube + 0.009f * big, 0), default, 0.0095f * big, 0.015f * big);
        Knob(new(tube + 0.007f * big, 0, 0), new(0, 0, -90), 0.0095f * big, 0.012f * big);
        if (level >= 5)
            Knob(new(-tube - 0.009f, 0, 0), new(0, 0, 90), 0.0165f, 0.009f);
    }

    private static void SmallSight(MeshBuilder shape, GunDesign gun, Vector3 at)
    {
        shape.Color = gun.Metal * 0.75f;
        shape.At(at + new Vector3(0, 0.003f, 0));
        shape.Box(new(0.022f, 0.009f, 0.034f), new(0.9f, 0.9f));
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(at + new Vector3(0.0105f * side, 0.017f, 0.009f));
            shape.Box(new(0.003f, 0.022f, 0.007f));
        }
        shape.At(at + new Vector3(0, 0.0285f, 0.009f));
        shape.Box(new(0.024f, 0.003f, 0.007f));
        shape.Part = LensPart;
        shape.Color = Color.FromHex("A34238");
        shape.At(at + new Vector3(0, 0.0175f, 0.01f));
        shape.Box(new(0.018f, 0.019f, 0.001f));
        shape.Part = 0;
    }

    private static void RangeFinder(MeshBuilder shape, GunDesign gun, Vector3 at, int level)
    {
        var length = level >= 8 ? 0.085f : 0.06f;
        shape.Color = gun.Metal * 1.3f;
        shape.At(at);
        shape.Box(new(0.024f, 0.03f, length), new(0.8f, 1));
        shape.Color = gun.Metal * 0.7f;
        shape.At(at + new Vector3(0, -0.002f, length * 0.5f));
        shape.Turned(16, (-0.004f, 0.0085f), (0.006f, 0.0085f), (0.006f, 0.0065f), (0.002f, 0.0065f));
        shape.Part = GlowPart;
        shape.Color = Color.FromHex("C8382E");
        shape.Turned(16, (0.002f, 0.0065f), (0.003f, 0));
        shape.Part = 0;
    }

    private static void Armour(MeshBuilder shape, GunDesign gun, Vector3 middle, float half, float tube, int level)
    {
        shape.Color = gun.Metal * 1.2f;
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(middle + new Vector3(side * (tube + 0.005f), 0.0f, 0.033f), new(0, 0, side * -12));
            shape.Slab(0.004f, 0.001f, new(-0.018f, -0.016f), new(half - 0.06f, -0.016f), new(half - 0.045f, 0), new(half - 0.06f, 0.018f), new(-0.005f, 0.018f), new(-0.018f, 0.006f));
            if (level < 12)
                continue;
            shape.At(middle + new Vector3(side * (tube + 0.006f), 0.0f, -0.038f), new(0, 0, side * -12));
            shape.Slab(0.004f, 0.001f, new(-0.022f, -0.016f), new(0.02f, -0.016f), new(0.02f, 0.006f), new(0.008f, 0.018f), new(-0.022f, 0.018f));
        }
    }

    private static void Display(MeshBuilder shape, GunDesign gun, Vector3 at)
    {
        shape.Color = gun.Metal * 0.7f;
        shape.At(at, new(0, -12, 0));
        shape.Box(new(0.034f, 0.028f, 0.012f), new(0.94f, 1));
        shape.Part = GlowPart;
        shape.Color = gun.Accent;
        shape.Place = Matrix4x4.CreateTranslation(0, 0, -0.0065f) * shape.Place;
        shape.Box(new(0.026f, 0.02f, 0.001f));
        shape.Part = 0;
    }
}

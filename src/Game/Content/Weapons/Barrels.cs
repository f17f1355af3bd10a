using System.Numerics;

namespace Vostrel.Game.Content;

/// <summary>Barrels and what is screwed on them, from a plain tube to a finned and shrouded one.</summary>
internal static class Barrels
{
    private const int GlowPart = 2;

    public static void Build(MeshBuilder shape, GunDesign gun, int level)
    {
        var from = gun.BarrelStart;
        var thick = gun.BarrelRadius * (level >= 2 ? 1.16f : 1);
        var length = gun.BarrelLength * (1 + 0.012f * Math.Min(level, 8));
        var end = from + length;
        var metal = gun.Metal;
        shape.At(new(0, GunDesign.Bore, 0));
        shape.Color = metal;
        shape.Turned(16, (from - 0.03f, thick * 1.35f), (from + 0.05f, thick * 1.3f), (from + 0.11f, thick), (end - 0.001f, thick * 0.88f), (end, thick * 0.78f), (end, thick * 0.45f), (end - 0.01f, thick * 0.4f));

        if (level >= 3)
        {
            // Fluting: the ribs left between the grooves.
            shape.Color = metal * 1.35f;
            for (var rib = 0; rib < 6; rib++)
            {
                shape.Place = Matrix4x4.CreateTranslation(0, thick * 0.97f, from + length * 0.47f)
                    * Matrix4x4.CreateRotationZ(rib * MathF.Tau / 6) * Matrix4x4.CreateTranslation(0, GunDesign.Bore, 0);
                shape.Box(new(thick * 0.42f, thick * 0.24f, length * 0.56f), new(0.6f, 0.98f));
            }
        }

        shape.At(new(0, GunDesign.Bore, end));
        if (level >= 6)
            Suppressor(shape, gun, thick, level);
        else if (level >= 1)
            Brake(shape, gun, thick, level);

        if (level >= 5)
            Shroud(shape, gun, from, length, thick, level);
        if (level >= 9 && !gun.HasBipod)
            Bipod(shape, gun, from + length * 0.3f, thick);
        if (level >= 11)
            Rods(shape, gun, from, length, thick);
        if (level >= 12)
            Vanes(shape, gun, end, thick);
    }

    private static void Brake(MeshBuilder shape, GunDesign gun, float thick, int level)
    {
        var wide = thick * (level >= 4 ? 2.1f : 1.6f);
        var chambers = level >= 4 ? 3 : 2;
        shape.Color = gun.Metal * 0.8f;
        shape.Turned(16, (-0.012f, thick), (-0.01f, thick * 1.35f), (0.008f, thick * 1.35f), (0.008f, thick * 0.8f));
        var place = shape.Place;
        for (var i = 0; i < chambers; i++)
        {
            shape.Place = Matrix4x4.CreateTranslation(0, 0, 0.018f + i * 0.021f) * place;
            shape.Color = gun.Metal * 1.15f;
            shape.Turned(16, (-0.005f, thick * 0.5f), (-0.006f, wide * 0.9f), (0.005f, wide), (0.007f, thick * 0.5f));
            shape.Color = gun.Metal * 0.6f;
            shape.Turned(16, (-0.014f, thick * 0.8f), (0.012f, thick * 0.8f));
        }
        shape.Place = place;
        shape.Color = gun.Accent;
        shape.Turned(16, (0.0f, thick * 1.36f), (0.001f, thick * 1.44f), (0.004f, thick * 1.44f), (0.005f, thick * 1.36f));
    }

    private static void Suppressor(MeshBuilder shape, GunDesign gun, float thick, int level)
    {
        var length = level >= 7 ? 0.19f : 0.13f;
        var wide = thick * 1.75f;
        shape.Color = gun.Metal * 0.72f;
        shape.Turned(20, (-0.03f, thick), (-0.026f, wide * 0.85f), (-0.01f, wide), (length - 0.01f, wide), (length, wide * 0.85f), (length, thick * 0.5f), (length - 0.01f, thick * 0.4f));
        shape.Color = gun.Metal * 1.3f;
        for (var z = 0.01f; z < (level >= 8 ? length - 0.02f : 0.03f); z += 0.015f)
            shape.Turned(20, (z, wide), (z + 0.001f, wide * 1.13f), (z + 0.006f, wide * 1.13f), (z + 0.007f, wide));
        if (level < 10)
            return;
        shape.Part = GlowPart;
        shape.Color = gun.Accent;
        shape.Turned(20, (length - 0.022f, wide), (length - 0.021f, wide * 1.05f), (length - 0.015f, wide * 1.05f), (length - 0.014f, wide));
        shape.Part = 0;
    }

    private static void Shroud(MeshBuilder shape, GunDesign gun, float from, float length, float thick, int level)
    {
        // Rings with bars between them: one sees the barrel through the gaps.
        var until = from + length * (level >= 8 ? 0.62f : 0.42f);
        var wide = thick * 1.95f;
        shape.At(new(0, GunDesign.Bore, 0));
        shape.Color = gun.Metal * 1.1f;
        shape.Turned(8, (from - 0.01f, thick), (from - 0.01f, wide), (from + 0.012f, wide), (from + 0.012f, thick));
        shape.Turned(8, (until - 0.014f, thick), (until - 0.014f, wide), (until, wide * 0.94f), (until, thick));
        if (level >= 9 && gun.HasBipod)
            shape.Turned(8, ((from + until) / 2, thick), ((from + until) / 2, wide), ((from + until) / 2 + 0.02f, wide), ((from + until) / 2 + 0.02f, thick));
        for (var bar = 0; bar < 4; bar++)
        {
            shape.Place = Matrix4x4.CreateTranslation(0, wide * 0.9f, (from + until) * 0.5f)
                * Matrix4x4.CreateRotationZ((bar + 0.5f) * MathF.Tau / 4) * Matrix4x4.CreateTranslation(0, GunDesign.Bore, 0);
            shape.Box(new(wide * 0.5f, 0.003f, until - from - 0.01f));
        }
    }

    private static void Bipod(MeshBuilder shape, GunDesign gun, float at, float thick)
    {
        // A clamp holds both legs to the shroud.
        shape.At(new(0, GunDesign.Bore - thick * 2, at));
        shape.Color = gun.Metal * 0.8f;
        shape.Box(new(0.034f, thick * 1.1f, 0.024f), new(0.8f, 1));
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(new(side * 0.014f, GunDesign.Bore - thick * 2.3f, at), new(0, side * 1.5f, 0));
            shape.Color = gun.Metal * 0.85f;
            shape.Turned(10, (-0.01f, 0), (-0.01f, 0.007f), (0.13f, 0.006f), (0.13f, 0.0045f), (0.2f, 0.0045f), (0.2f, 0.008f), (0.212f, 0.007f), (0.212f, 0));
        }
    }

    private static void Rods(MeshBuilder shape, GunDesign gun, float from, float length, float thick)
    {
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(new(side * thick * 1.7f, GunDesign.Bore, 0));
            shape.Part = GlowPart;
            shape.Color = gun.Accent;
            shape.Turned(6, (from + 0.02f, 0), (from + 0.02f, 0.0026f), (from + length * 0.58f, 0.0026f), (from + length * 0.58f, 0));
            shape.Part = 0;
        }
    }

    /// <summary>Cooling fins around the end of the barrel.</summary>
    private static void Vanes(MeshBuilder shape, GunDesign gun, float end, float thick)
    {
        shape.Color = gun.Metal * 1.4f;
        for (var vane = 0; vane < 3; vane++)
        {
            shape.Place = Matrix4x4.CreateRotationZ(vane * MathF.Tau / 3) * Matrix4x4.CreateTranslation(0, GunDesign.Bore, end);
            shape.Slab(0.003f, 0.001f, new(0.02f, thick * 1.6f), new(0.17f, thick * 1.6f), new(0.14f, thick * 2.7f), new(0.05f, thick * 2.7f));
        }
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Magazines that look bigger with each level.</summary>
internal static class Magazines
{
    private const int GlowPart = 2;

    /// <param name="deep">How far the standard one hangs out.</param>
    /// <param name="more">How much longer each of the first seven upgrades makes it.</param>
    /// <param name="slant">How far forward it leans over a depth of 0.06.</param>
    public static void Straight(MeshBuilder shape, GunDesign gun, int level, float width, float length, float deep, float more, float slant = 0.006f)
    {
        var half = length * 0.5f;
        var bottom = -deep - more * Math.Min(level, 7);
        Vector2 At(float along, float down) => new(along * half + slant * down / -0.06f, down);
        shape.At(gun.MagazineWell);
        shape.Color = level >= 4 ? gun.Metal * 1.1f : gun.Metal * 0.8f;
        shape.Slab(width, 0.003f, At(-0.94f, 0.02f), At(-0.94f, bottom), At(0.94f, bottom - 0.004f), At(0.94f, 0.02f));

        // Ribs, and from level 3 on a window with the rounds behind it.
        shape.Color = gun.Metal * 1.35f;
        var ribs = 2 + level % 3;
        for (var i = 0; i < ribs; i++)
        {
            var along = -0.6f + 1.2f * (i + 0.5f) / ribs;
            shape.Slab(width + 0.003f, 0.001f, At(along - 0.07f, -0.004f), At(along - 0.07f, bottom + 0.01f), At(along + 0.07f, bottom + 0.01f), At(along + 0.07f, -0.004f));
        }
        if (level >= 3)
        {
            shape.Color = Color.FromHex("B98B3E");
            for (var y = -0.006f; y > bottom + 0.012f; y -= 0.0095f)
                shape.Slab(width + 0.0036f, 0.001f, At(0.5f, y), At(0.5f, y - 0.006f), At(0.84f, y - 0.006f), At(0.84f, y));
        }

        // The base plate changes colour with every level, and is thicker from level 5 on.
        var plate = level >= 5 ? 0.014f : 0.007f;
        shape.Color = level % 2 == 1 ? gun.Accent : gun.Metal * 0.6f;
        shape.Slab(width + 0.006f, 0.002f, At(-1.04f, bottom + 0.002f), At(-1.04f, bottom - plate), At(1.06f, bottom - plate - 0.004f), At(1.06f, bottom - 0.002f));

        if (level >= 6)
            Twin(shape, gun, width, half, bottom);
        if (level >= 8)
            Drum(shape, gun, width, bottom, level);
        if (level < 11)
            return;
        shape.At(gun.MagazineWell);
        shape.Part = GlowPart;
        shape.Color = gun.Accent;
        foreach (var along in level >= 12 ? [-0.78f, 0] : new[] { -0.78f })
            shape.Slab(width + 0.005f, 0.001f, At(along - 0.05f, -0.006f), At(along - 0.05f, bottom + 0.012f), At(along + 0.05f, bottom + 0.012f), At(along + 0.05f, -0.006f));
        shape.Part = 0;
    }

    /// <summary>A second magazine clamped beside the first.</summary>
    private static void Twin(MeshBuilder shape, GunDesign gun, float width, float half, float bottom)
    {
        shape.At(gun.MagazineWell + new Vector3(width + 0.005f, -0.018f, 0));
        shape.Color = gun.Metal * 0.7f;
        shape.Slab(width * 0.9f, 0.003f, new(-half * 0.9f, -0.008f), new(-half * 0.9f, bottom), new(half * 0.9f, bottom), new(half * 0.9f, -0.008f));
        shape.Color = Color.FromHex("B98B3E");
        shape.At(gun.MagazineWell + new Vector3(width + 0.005f, -0.021f, 0));
        shape.Turned(12, (-half * 0.75f, 0), (-half * 0.75f, 0.006f), (half * 0.35f, 0.006f), (half * 0.8f, 0));
        shape.At(gun.MagazineWell + new Vector3(width * 0.5f, bottom * 0.55f, 0));
        shape.Color = gun.Accent;
        shape.Box(new(width * 2 + 0.014f, 0.012f, half * 2 + 0.006f));
    }

    private static void Drum(MeshBuilder shape, GunDesign gun, float width, float bottom, int level)
    {
        var radius = 0.032f + 0.003f * (level - 8);
        foreach (var side in level >= 10 ? [-1, 1] : new[] { -1 })
        {
            shape.At(gun.MagazineWell + new Vector3(side * (width * 0.5f + 0.012f), bottom * 0.6f - 0.008f, 0), new(0, 0, 90));
            shape.Color = gun.Metal * 0.9f;
            shape.Cylinder(radius, radius, 0.03f, 20);
            shape.Color = gun.Metal * 1.4f;
            shape.Cylinder(radius * 0.7f, radius * 0.7f, 0.034f, 20);
            shape.Color = level >= 9 ? gun.Accent : gun.Metal * 0.6f;
            shape.Cylinder(radius * 0.3f, radius * 0.3f, 0.037f, 12);
        }
    }
}

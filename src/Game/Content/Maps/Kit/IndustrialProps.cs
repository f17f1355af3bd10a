using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The big machines of ports, refineries and building sites.</summary>
internal static class IndustrialProps
{
    private static readonly Color Steel = Color.FromHex("8B9198");
    private static readonly Color Glass = new(0.14f, 0.18f, 0.22f);

    /// <summary>A quay crane whose boom points to -z.</summary>
    public static void QuayCrane(this Site site, Vector3 foot, float height, Color color, float boomAngle = 0)
    {
        using var _ = site.Enter(foot);
        foreach (var x in new[] { -8f, 8f })
        {
            foreach (var z in new[] { -7f, 7f })
            {
                site.Beam(Surface.Metal, color, new Vector3(x, 0, z), new Vector3(x * 0.86f, height, z), 1.3f);
                site.Block(Surface.Metal, color * 0.6f, new Vector3(x, 0, z), new Vector3(3.4f, 1.3f, 1.6f));
            }
            site.Beam(Surface.Metal, color, new Vector3(x, height * 0.34f, -7), new Vector3(x, height * 0.34f, 7), 1.1f);
            site.Beam(Surface.Metal, color * 0.95f, new Vector3(x, height * 0.34f, -7), new Vector3(x * 0.88f, height * 0.9f, 7), 0.5f);
        }
        foreach (var z in new[] { -7f, 7f })
        {
            site.Beam(Surface.Metal, color, new Vector3(-8, height * 0.34f, z), new Vector3(8, height * 0.34f, z), 1.1f);
            site.Beam(Surface.Metal, color, new Vector3(-7, height, z), new Vector3(7, height, z), 1.2f);
        }
        site.Box(Surface.Sheet, color * 0.9f, new Vector3(0, height + 2.2f, 9), new Vector3(6, 4, 8));

        // Boom, its mast and the stays between them.
        var peak = new Vector3(0, height + 17, -4);
        foreach (var x in new[] { -2.2f, 2.2f })
            site.Beam(Surface.Metal, color, new Vector3(x, height, -6), peak + new Vector3(x * 0.3f, 0, 0), 0.7f);
        site.Beam(Surface.Metal, color * 0.9f, peak, new Vector3(0, height, 12), 0.35f);
        var (sin, cos) = MathF.SinCos(boomAngle * Angles.ToRadians);
        // What lies behind the hinge stays level when the boom is up.
        Vector3 Along(float length, float x, float y) => length < 0
            ? new(x, height + 0.4f + y, -6 - length)
            : new(x, height + 0.4f + sin * length + y, -6 - cos * length);
        foreach (var x in new[] { -2f, 2f })
        {
            site.Beam(Surface.Metal, color, Along(-22, x, 0), Along(0, x, 0), 1, 0.7f);
            site.Beam(Surface.Metal, color, Along(0, x, 0), Along(40, x, 0), 1, 0.7f);
        }
        for (var length = -20; length < 40; length += 5)
        {
            site.Beam(Surface.Metal, color * 0.9f, Along(length, -2, 0), Along(length + 5, 2, 0), 0.3f);
            site.Beam(Surface.Metal, color * 0.9f, Along(length, 2, 0), Along(length + 5, -2, 0), 0.3f);
        }
        site.Beam(Surface.Metal, color * 0.8f, peak, Along(20, 0, 0.5f), 0.25f);
        site.Beam(Surface.Metal, color * 0.8f, peak, Along(38, 0, 0.5f), 0.25f);
        if (boomAngle > 20)
            return;
        site.Box(Surface.Metal, color * 1.1f, Along(14, 2.6f, -2.4f), new Vector3(2.4f, 2.4f, 2.6f));
        site.Glazing(Glass, Along(15, 2.6f, -2.6f), new Vector3(2.1f, 1.4f, 1.6f));
    }

    /// <summary>A tower crane as on building sites; the jib turns by yaw.</summary>
    public static void TowerCrane(this Site site, Vector3 foot, float height, float yaw, Color color)
    {
        using var _ = site.Enter(foot, yaw);
        site.Lattice(default, new Vector2(2.2f, 2.2f), height, color, 0.26f, 1, 2.4f);
        site.Box(Surface.Metal, color * 0.8f, new Vector3(0, height + 0.5f, 0), new Vector3(2.8f, 1, 2.8f));
        site.Box(Surface.Metal, color * 1.05f, new Vector3(1.7f, height + 1.4f, -1.5f), new Vector3(1.6f, 2.2f, 1.9f));
        site.Glazing(Glass, new Vector3(1.7f, height + 1.7f, -1.7f), new Vector3(1.64f, 1.1f, 1.6f));
        var peak = new Vector3(0, height + 8, 0);
        foreach (var x in new[] { -0.9f, 0.9f })
            site.Beam(Surface.Metal, color, new Vector3(x, height + 1, 0), peak, 0.28f);
        // The jib is a lattice of three bars.
        foreach (var (from, to) in new[] { (-14f, 0f), (0f, 46f) })
        {
            for (var x = from; x < to; x += 3)
            {
                var (a, b) = (new Vector3(x, height + 1.2f, 0), new Vector3(x + 3, height + 1.2f, 0));
                var (side, up) = (new Vector3(0, 0, 0.8f), new Vector3(1.5f, 1.5f, 0));
                site.Beam(Surface.Metal, color, a + side, b + side, 0.16f);
                site.Beam(Surface.Metal, color, a - side, b - side, 0.16f);
                site.Beam(Surface.Metal, color, a + up, b + up, 0.16f);
                site.Beam(Surface.Metal, color * 0.9f, a + side, a + up, 0.09f);
                site.Beam(Surface.Metal, color * 0.9f, a - side, a + up, 0.09f);
                site.Beam(Surface.Metal, color * 0.9f, a + up, b + side, 0.09f);
                site.Beam(Surface.Metal, color * 0.9f, a + up, b - side, 0.09f);
            }
        }
        site.Box(Surface.Floor, Steel, new Vector3(-12.5f, height - 0.6f, 0), new Vector3(3, 3.2f, 1.5f));
        site.Beam(Surface.Metal, color * 0.6f, peak, new Vector3(-12, height + 1.4f, 0), 0.09f);
        site.Beam(Surface.Metal, color * 0.6f, peak, new Vector3(32, height + 2.4f, 0), 0.09f);
        site.Beam(Surface.Metal, color * 0.5f, new Vector3(27, height + 1, 0), new Vector3(27, height - 17, 0), 0.06f);
        site.Box(Surface.Metal, color, new Vector3(27, height - 17.4f, 0), new Vector3(0.5f, 0.9f, 0.5f));
    }

    /// <summary>A round storage tank; its top is a place to stand, railed at the back.</summary>
    public static void StorageTank(this Site site, Vector3 foot, float radius, float height, Color color)
    {
        const int Sides = 24;
        using var _ = site.Enter(foot);
        site.Pillar(Surface.Metal, site.Vary(color, 0.04f), new Vector3(0, -1, 0), radius, radius, height + 1, Sides);
        for (var y = height * 0.25f; y < height; y += height * 0.25f)
            site.Pillar(Surface.Metal, color * 0.86f, new Vector3(0, y, 0), radius + 0.05f, radius + 0.05f, 0.1f, Sides);
        Vector3 Rim(int i)
        {
            var around = MathF.Tau * i / Sides;
            return new Vector3(MathF.Cos(around) * (radius - 0.12f), height, MathF.Sin(around) * (radius - 0.12f));
        }
        for (var i = 1; i < Sides / 2; i++)
            site.Railing(Rim(i), Rim(i + 1), Color.FromHex("D9A521"), 1, radius);
        // Stairs wind up along the side.
        for (var i = 0; i < 22; i++)
        {
            using var dressing = site.Dressing(i % 2 == 1);
            var (around, t) = (-2.6f + i * 0.075f, i / 22f);
            site.Box(Surface.Metal, Steel * 0.7f, new Vector3(MathF.Cos(around) * (radius + 0.45f), height * t, MathF.Sin(around) * (radius + 0.45f)), new Vector3(0.9f, 0.07f, 0.5f), new Vector3(0, -around * Angles.ToDegrees, 0));
        }
        // A plate, below the stairs.
        site.Box(Surface.Metal, color * 1.15f, new Vector3(0, height * 0.3f, -radius), new Vector3(2.6f, 1.4f, 0.12f));
    }

    /// <summary>A refinery's distillation column, with platforms.</summary>
    public static void Column(this Site site, Vector3 foot, float radius, float height, Color color)
    {
        using var _ = site.Enter(foot);
        site.Pillar(Surface.Metal, color * 0.8f, default, radius * 1.25f, radius * 1.1f, height * 0.12f, 14);
        site.Pillar(Surface.Metal, site.Vary(color, 0.06f), default, radius, radius, height, 14);
        site.Pillar(Surface.Metal, color, new Vector3(0, height, 0), radius, radius * 0.4f, radius * 0.7f, 14);
        for (var y = height * 0.24f; y < height; y += height * 0.19f)
        {
            site.Pillar(Surface.Metal, Steel * 0.65f, new Vector3(0, y, 0), radius + 1, radius + 1, 0.14f, 12);
            for (var i = 0; i < 12; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / 12);
                var (sin2, cos2) = MathF.SinCos(MathF.Tau * (i + 1) / 12);
                var (a, b) = (new Vector3(cos * (radius + 0.9f), y + 1, sin * (radius + 0.9f)), new Vector3(cos2 * (radius + 0.9f), y + 1, sin2 * (radius + 0.9f)));
                site.Beam(Surface.Metal, Color.FromHex("D9A521"), a, b, 0.08f);
                using (site.Dressing())
                    site.Beam(Surface.Metal, Color.FromHex("D9A521"), a, a - new Vector3(0, 1, 0), 0.06f);
            }
        }
        site.Pipe(Surface.Metal, color * 0.9f, new Vector3(radius + 0.5f, 0, -0.6f), new Vector3(radius + 0.5f, height * 0.96f, -0.6f), 0.28f);
    }

    /// <summary>A tall chimney with warning rings.</summary>
    public static void Chimney(this Site site, Vector3 foot, float radius, float height, Color color, Color ring)
    {
        const int Pieces = 8;
        for (var i = 0; i < Pieces; i++)
        {
            var (low, high) = (i / (float)Pieces, (i + 1f) / Pieces);
            var isRing = i is 5 or 7;
            site.Pillar(Surface.Concrete, isRing ? ring : color, foot + new Vector3(0, low * height, 0), radius * (1 - low * 0.45f), radius * (1 - high * 0.45f), height / Pieces, 14);
        }
    }

    /// <summary>Pipes on frames along x, with a walkway on top.</summary>
    public static void PipeRack(this Site site, Vector3 foot, float length, float height, float yaw, ReadOnlySpan<Color> colors)
    {
        using var _ = site.Enter(foot, yaw);
        for (var x = -length / 2; x <= length / 2 + 0.1f; x += length / MathF.Max(1, MathF.Round(length / 6)))
        {
            foreach (var z in new[] { -1.6f, 1.6f })
                site.Beam(Surface.Metal, Steel * 0.75f, new Vector3(x, -1, z), new Vector3(x, height, z), 0.26f);
            site.Beam(Surface.Metal, Steel * 0.75f, new Vector3(x, height - 1.7f, -1.6f), new Vector3(x, height - 1.7f, 1.6f), 0.24f);
            site.Beam(Surface.Metal, Steel * 0.75f, new Vector3(x, height - 0.2f, -1.6f), new Vector3(x, height - 0.2f, 1.6f), 0.24f);
        }
        for (var i = 0; i < 5; i++)
        {
            var at = new Vector3(0, height - 1.3f, -1.3f + i * 0.65f);
            site.Pipe(Surface.Metal, colors[i % colors.Length], at - new Vector3(length / 2 + 0.6f, 0, 0), at + new Vector3(length / 2 + 0.6f, 0, 0), 0.14f + 0.06f * (i % 3), 8);
        }
        site.Box(Surface.Metal, Steel * 0.6f, new Vector3(0, height - 0.05f, 0), new Vector3(length + 0.6f, 0.1f, 3));
        site.Railing(new Vector3(-length / 2, height, 1.45f), new Vector3(length / 2, height, 1.45f), Color.FromHex("D9A521"));
    }

    /// <summary>A lamp on a pole that bends to -z.</summary>
    public static void StreetLamp(this Site site, Vector3 foot, float height, Color light, bool shines = true)
    {
        var top = foot + new Vector3(0, height, 0);
        site.Pipe(Surface.Metal, Steel * 0.6f, foot, top, 0.11f, 6, 0.07f);
        site.Pipe(Surface.Metal, Steel * 0.6f, top, top + new Vector3(0, 0.35f, -1.5f), 0.06f, 6);
        site.Box(Surface.Metal, Steel * 0.6f, top + new Vector3(0, 0.4f, -1.8f), new Vector3(0.4f, 0.14f, 0.9f));
        site.Box(Surface.Lamp, light, top + new Vector3(0, 0.31f, -1.8f), new Vector3(0.32f, 0.06f, 0.8f));
        if (shines)
            site.Lamp(top + new Vector3(0, -0.4f, -1.8f), light, height * 2.2f, 1.5f, hasHalo: true);
    }
}

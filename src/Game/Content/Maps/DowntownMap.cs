using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Roofs above a city canyon at noon: glass towers, and a skyscraper that is still being built.</summary>
internal static class DowntownMap
{
    private const float Street = -46;

    /// <summary>Height of the pavements above the streets.</summary>
    private const float Kerb = 0.25f;

    /// <summary>Height of a row of painted windows. The rows are counted from height 0 of the map, not from the foot of a wall.</summary>
    private const float Storey = 3.5f;

    private static readonly Color Steel = Color.FromHex("9AA2A8");
    private static readonly Color Felt = Color.FromHex("A7A39B");
    private static readonly Color Orange = Color.FromHex("E8762C");
    private static readonly Color Leaf = Color.FromHex("5F8B4C");
    private static readonly Color Paint = Color.FromHex("E6E1CF");

    private static readonly Color[] Walls =
        [Color.FromHex("B8694E"), Color.FromHex("D8CBB4"), Color.FromHex("C79A72"), Color.FromHex("A9B0B3"), Color.FromHex("8F5A4B"), Color.FromHex("E2DBCB")];

    private static readonly Color[] Panes =
        [Color.FromHex("7FA9C4"), Color.FromHex("A9C7D1"), Color.FromHex("5E87A6"), Color.FromHex("8FB5B0"), Color.FromHex("C2CCD2")];

    private static readonly MapAtmosphere Atmosphere = new()
    {
        Sun = Vector3.Normalize(new Vector3(0.58f, -0.74f, 0.08f)),
        SunColor = new Color(1.16f, 1.08f, 0.95f),
        SkyLight = new Color(0.5f, 0.6f, 0.74f),
        GroundLight = new Color(0.4f, 0.42f, 0.46f),
        Horizon = Color.FromHex("DCE4EC"),
        Zenith = Color.FromHex("4C8DD0"),
        Clouds = 0.35f,
        Fog = Levels.Of(Maps.Downtown).Fog!,
        Haze = (-6, -6),
    };

    /// <summary>A block of the city. IsFree keeps its roof clear, as for a garden or a helipad.</summary>
    private readonly record struct Plot(float X, float Z, float Width, float Depth, float Roof, bool IsFree = false);

    private static readonly Plot[] SouthPlots =
    [
        new(-116, 166, 30, 22, 3), new(-84, 163, 24, 20, -1.5f), new(-55, 167, 26, 24, 4, true), new(-25, 163, 24, 20, 0, true), new(5, 168, 28, 24, 5, true), new(35, 164, 24, 20, 1), new(63, 167, 24, 24, 6),
        new(-108, 195, 34, 22, 9), new(-70, 193, 28, 20, 6), new(-36, 196, 30, 22, 10), new(0, 194, 26, 20, 8), new(34, 195, 30, 22, 12), new(70, 195, 28, 22, 9), new(100, 180, 34, 40, 4), new(-150, 182, 28, 40, 8),
    ];

    /// <summary>Seen from the other side, so both coordinates are mirrored against the world's.</summary>
    private static readonly Plot[] NorthPlots =
    [
        new(116, 167, 28, 24, 5), new(86, 163, 26, 20, 0), new(56, 166, 26, 22, 4, true), new(27, 163, 24, 20, -1, true), new(-2, 167, 26, 24, 3, true), new(-31, 163, 24, 20, 1), new(-58, 167, 24, 24, 6),
        new(108, 195, 32, 22, 10), new(72, 194, 30, 20, 7), new(36, 196, 30, 22, 11), new(0, 194, 28, 20, 8), new(-34, 195, 28, 22, 10), new(-66, 195, 26, 22, 7), new(-98, 180, 32, 40, 3), new(148, 182, 28, 40, 7),
    ];

    public static Landscape Make(bool isRich) => new(Atmosphere, 71, isRich, Streets, SouthRoofs, NorthRoofs, Skyline)
    {
        Marks = isRich ? MapMarks.Downtown([.. Roofs(SouthPlots, 1), .. Roofs(NorthPlots, -1)]) : null,
    };

    /// <summary>The plain roofs, each with its middle, half its size, and its height.</summary>
    private static IEnumerable<(Vector2, Vector2, float)> Roofs(Plot[] plots, int side) =>
        plots.Where(plot => !plot.IsFree).Select(plot => (new Vector2(plot.X, plot.Z) * side, new Vector2(plot.Width, plot.Depth) / 2, plot.Roof));

    private static void Streets(Site site)
    {
        for (var x = -600; x < 600; x += 150)
        {
            for (var z = -600; z < 600; z += 150)
                site.Quad(Surface.Floor, Color.FromHex("5A5D62"), new Vector3(x, Street, z), new Vector3(x, Street, z + 150), new Vector3(x + 150, Street, z + 150), new Vector3(x + 150, Street, z));
        }
        // Traffic on two streets, one in front of each side's buildings.
        foreach (var lane in new[] { -108f, -101f, 101f, 108f })
        {
            for (var x = -170f; x < 170; x += site.Range(8, 22))
                Car(site, new Vector3(x, Street, lane), 0);
            for (var x = -170; x < 170; x += 12)
                site.Patch(Surface.Plaster, Paint, new Vector3(x, Street, lane + 3.5f), 4, 0.25f);
        }
        foreach (var side in new[] { -1, 1 })
        {
            for (var x = -160f; x < 160; x += 17)
                site.Shrub(new Vector3(x, Street, side * 117), 6, Leaf);
        }
        Blocks(site);
    }

    /// <summary>Pavements, a park between the two streets, and avenues along the towers at both sides.</summary>
    private static void Blocks(Site site)
    {
        const float Avenue = 177;
        foreach (var side in new[] { -1, 1 })
        {
            for (var x = -168; x < 168; x += 56)
            {
                Pavement(site, new Vector2(x, side * 163), new Vector2(56, 96));
                Pavement(site, new Vector2(x, side * 48.5f), new Vector2(56, 97));
                Lawn(site, new Vector2(x + 28, side * 49), new Vector2(50, 84));
            }
            for (var z = -216; z < 216; z += 72)
                Pavement(site, new Vector2(side < 0 ? -250 : 186, z + 36), new Vector2(64, 72));
            foreach (var (z, depth) in new[] { (239, 36), (284, 38), (331, 40) })
            {
                for (var x = -264; x < 264; x += 88)
                    Pavement(site, new Vector2(x, side * z), new Vector2(88, depth));
            }
            // Traffic and trees only beside the buildings: nobody sees the avenues between them from near.
            using var dressing = site.Dressing();
            foreach (var end in new[] { -1, 1 })
            {
                for (var z = 96; z < 210; z += 12)
                    site.Patch(Surface.Plaster, Paint, new Vector3(side * Avenue, Street, end * z), 0.25f, 4);
                foreach (var lane in new[] { -4, 4 })
                {
                    for (var z = 94f; z < 205; z += site.Range(12, 34))
                        Car(site, new Vector3(side * Avenue + lane, Street, end * z), 90);
                }
                for (var z = 96; z < 212; z += 24)
                    site.Lump(Surface.Leaves, site.Vary(Leaf, 0.16f), new Vector3(side * 189, Street + 2.2f, end * z), new Vector3(5.5f, 5, 5.5f), 0.5f);
            }
        }
    }

    /// <param name="start">Its left edge and the middle of its depth.</param>
    private static void Pavement(Site site, Vector2 start, Vector2 size) =>
        site.Block(Surface.Floor, Color.FromHex("8E9092"), new Vector3(start.X + size.X / 2, Street, start.Y), new Vector3(size.X, Kerb, size.Y));

    /// <summary>All lawns belong to one cell of the map, which saves draw calls.</summary>
    private static void Lawn(Site site, Vector2 middle, Vector2 size)
    {
        var half = size / 2;
        site.Begin(Surface.Ground, Color.FromHex("667F50"), new Vector3(middle.X, Street + Kerb + 0.03f, middle.Y), default, anchor: default(Vector3))
            .Quad(new Vector3(-half.X, 0, -half.Y), new Vector3(-half.X, 0, half.Y), new Vector3(half.X, 0, half.Y), new Vector3(half.X, 0, -half.Y));
    }

    private static void Car(Site site, Vector3 place, float yaw)
    {
        var color = site.Pick(Color.FromHex("E0B52F"), Color.FromHex("D8D8D4"), Color.FromHex("2C2F36"), Color.FromHex("A63A33"), Color.FromHex("3D5F8A"));
        site.Block(Surface.Metal, color, place + new Vector3(0, 0.3f, 0), new Vector3(4.6f, 0.8f, 1.9f), yaw);
        site.Block(Surface.Metal, new Color(0.2f, 0.23f, 0.27f), place + new Vector3(0, 1.1f, 0), new Vector3(2.4f, 0.6f, 1.7f), yaw, new Vector2(0.8f, 0.85f));
    }

    private static void SouthRoofs(Site site)
    {
        foreach (var plot in SouthPlots)
            Block(site, plot);

        Helipad(site, new Vector3(5, 5, 164.5f));
        site.Billboard(new Vector3(-36, 10, 203), 20, 8, Orange);
        site.WaterTank(new Vector3(-112, 3, 172), 4, 2, Color.FromHex("9A7350"));
        site.WaterTank(new Vector3(42, 1, 170), 3.6f, 1.7f, Color.FromHex("9A7350"));
        site.WaterTank(new Vector3(82, 9, 200), 4.4f, 2.2f, Color.FromHex("9A7350"));
        Garden(site, new Vector3(-55, 4, 172), 18, 9);
        Terrace(site, new Vector3(-25, 0, 163.5f));
        BuildingSite(site, new Vector3(118, Street, 236));
    }

    private static void NorthRoofs(Site site)
    {
        using var _ = site.Enter(default, 180);
        foreach (var plot in NorthPlots)
            Block(site, plot);

        Helipad(site, new Vector3(-2, 3, 163.5f));
        site.Billboard(new Vector3(36, 11, 203), 20, 8, Color.FromHex("2F8FB5"));
        site.WaterTank(new Vector3(112, 5, 172), 4, 2, Color.FromHex("9A7350"));
        site.WaterTank(new Vector3(-38, 1, 170), 3.6f, 1.7f, Color.FromHex("9A7350"));
        Garden(site, new Vector3(56, 4, 171), 18, 8);
        Terrace(site, new Vector3(27, -1, 160.5f));
        site.Pillar(Surface.Slabs, Color.FromHex("DAD2C0"), new Vector3(-62, 6, 174), 3, 3, 3, 14);
        site.Pillar(Surface.Metal, Color.FromHex("6FA08C"), new Vector3(-62, 9, 174), 3.3f, 0.2f, 3.4f, 14);
    }

    private static void Block(Site site, Plot plot)
    {
        var (foot, height) = (new Vector3(plot.X, Street, plot.Z), plot.Roof - Street);
        using var _ = site.Enter(foot);
        var isGlass = site.Random.Next(4) == 0;
        var color = isGlass ? site.Pick(Panes) : site.Vary(site.Pick(Walls), 0.06f);
        site.Block(isGlass ? Surface.Facade : Surface.Flats, color, default, new Vector3(plot.Width, height - 0.1f, plot.Depth));
        Foot(site, color, default, new Vector3(plot.Width, 0, plot.Depth));
        // A plain frieze under the cornice, down to the next whole row of windows.
        var frieze = plot.Roof - EndOfRow(plot.Roof - 5.5f);
        Frieze(site, color * 0.97f, new Vector3(plot.Width + 0.2f, height - 0.01f, plot.Depth + 0.2f), frieze);
        site.Box(Surface.Slabs, color * 1.1f, new Vector3(0, height - 0.75f, 0), new Vector3(plot.Width + 1, 0.6f, plot.Depth + 1));
        site.Box(Surface.Slabs, color * 1.05f, new Vector3(0, height - frieze, 0), new Vector3(plot.Width + 0.7f, 0.35f, plot.Depth + 0.7f));
        site.Box(Surface.Floor, site.Vary(Felt, 0.1f), new Vector3(0, height - 0.05f, 0), new Vector3(plot.Width, 0.1f, plot.Depth));
        site.RoofEdge(new Vector3(0, height, 0), new Vector2(plot.Width, plot.Depth), Surface.Slabs, color, 0.6f);

        // Machines stand towards the back, away from the edge that shooters like.
        var (half, back) = (plot.Width / 2 - 2.5f, plot.Depth / 2 - 3);
        Stairwell(site, new Vector3(site.Range(-half, half) * 0.8f, height, back));
        if (plot.IsFree)
            return;
        for (var i = 0; i < 5; i++)
            Cooler(site, new Vector3(site.Range(-half, half), height, back - site.Range(0, plot.Depth * 0.45f)));
        for (var i = 0; i < 4; i++)
        {
            var vent = new Vector3(site.Range(-half, half), height, site.Range(-plot.Depth * 0.3f, back));
            site.Pillar(Surface.Metal, Steel, vent, 0.16f, 0.16f, 0.7f, 8);
            site.Pillar(Surface.Metal, Steel * 0.8f, vent + new Vector3(0, 0.7f, 0), 0.3f, 0.1f, 0.25f, 8);
        }
        if (site.Random.Next(3) == 0)
            site.Antenna(new Vector3(half * 0.8f, height, back), site.Range(5, 9), Steel);
        using var dressing = site.Dressing();
        switch (site.Random.Next(4))
        {
            case 0:
                for (var i = 0; i < 8; i++)
                    site.Box(Surface.Facade, Color.FromHex("3E5A8C"), new Vector3(-half + 1.4f + i % 4 * 2.3f, height + 0.55f, 1 + i / 4 * 2.4f), new Vector3(2.1f, 0.08f, 1.5f), new Vector3(-24, 0, 0));
                break;
            case 1:
                for (var i = 0; i < 3; i++)
                {
                    site.Block(Surface.Slabs, color, new Vector3(-half + 2 + i * 3.6f, height, 2), new Vector3(2.6f, 0.4f, 2.6f));
                    site.Block(Surface.Facade, Panes[1], new Vector3(-half + 2 + i * 3.6f, height + 0.4f, 2), new Vector3(2.3f, 0.8f, 2.3f), 0, new Vector2(0.2f, 0.2f));
                }
                break;
            case 2:
                Laundry(site, new Vector3(half * 0.3f, height, 1.5f));
                break;
            default:
                foreach (var x in new[] { 0f, 1.6f, 3.2f })
                {
                    site.Block(Surface.Brick, Walls[0], new Vector3(-half + x, height, back), new Vector3(0.9f, 2.3f, 0.9f));
                    site.Pillar(Surface.Brick, Walls[0] * 0.7f, new Vector3(-half + x, height + 2.3f, back), 0.25f, 0.2f, 0.5f, 8);
                }
                site.Pipe(Surface.Metal, Steel, new Vector3(half, height, back - 2), new Vector3(half, height + 1.1f, back - 2), 0.07f, 6);
                site.Pipe(Surface.Plaster, Color.White, new Vector3(half, height + 1.2f, back - 2), new Vector3(half - 0.25f, height + 1.4f, back - 2.4f), 0.15f, 14, 0.8f);
                break;
        }
        // Patches of new roofing felt, and a pipe along them.
        for (var i = 0; i < 4; i++)
            site.Patch(Surface.Floor, site.Vary(Felt, 0.2f), new Vector3(site.Range(-half, half) * 0.8f, height, site.Range(-back, back)), site.Range(2, 6), site.Range(1.5f, 4));
        site.Pipe(Surface.Metal, Steel * 0.9f, new Vector3(-half, height + 0.2f, back * 0.5f), new Vector3(half, height + 0.2f, back * 0.5f), 0.09f, 6);
    }

    /// <summary>The top of a building's walls, with stains that begin below its cornice.</summary>
    /// <param name="size">Its height is that of the building.</param>
    private static void Frieze(Site site, Color color, Vector3 size, float height)
    {
        // The cornice hides where the two parts meet, and is this much lower than that.
        const float Behind = 0.74f, Cornice = 0.3f;
        site.Box(Surface.Slabs, color, new Vector3(0, size.Y - Behind / 2, 0), size with { Y = Behind });
        var (high, low) = (size.Y - Behind, size.Y - height);
        var repeat = Surfaces.Repeat(Surface.Slabs);
        var (top, bottom) = (-Cornice / repeat, (high - low - Cornice) / repeat);
        for (var side = 0; side < 4; side++)
        {
            using var _ = site.Enter(default, side * 90);
            var (half, front) = side % 2 == 0 ? (size.X / 2, -size.Z / 2) : (size.Z / 2, -size.X / 2);
            var (left, right, outwards) = (-half / repeat, half / repeat, -Vector3.UnitZ);
            site.Begin(Surface.Slabs, color, default, default).Quad(
                (new(-half, low, front), outwards, new(left, bottom)), (new(-half, high, front), outwards, new(left, top)),
                (new(half, high, front), outwards, new(right, top)), (new(half, low, front), outwards, new(right, bottom)));
        }
    }

    /// <summary>The lowest storey of a building, darker than the rest, as streets are dirty.</summary>
    private static void Foot(Site site, Color color, Vector3 foot, Vector3 size) =>
        site.Block(Surface.Slabs, color * 0.6f, foot, new Vector3(size.X + 0.3f, EndOfRow(Street) + Storey - Street, size.Z + 0.3f));

    private static void Stairwell(Site site, Vector3 foot)
    {
        var color = site.Vary(site.Pick(Walls), 0.06f);
        site.Block(Surface.Slabs, color, foot, new Vector3(3.6f, 2.8f, 3.4f));
        site.Block(Surface.Slabs, color * 0.75f, foot, new Vector3(3.66f, 0.35f, 3.46f));
        site.Block(Surface.Slabs, color * 0.85f, foot + new Vector3(0, 2.8f, 0), new Vector3(4, 0.2f, 3.8f));
        site.Box(Surface.Metal, Color.FromHex("46606E"), foot + new Vector3(0.3f, 1.05f, -1.71f), new Vector3(1, 2.1f, 0.08f));
        site.Box(Surface.Lamp, Color.White, foot + new Vector3(0.3f, 2.35f, -1.76f), new Vector3(0.3f, 0.14f, 0.1f));
    }

    private static void Cooler(Site site, Vector3 foot)
    {
        using var _ = site.Enter(foot, site.Pick(0, 90));
        site.Block(Surface.Metal, site.Vary(Steel * 1.1f, 0.06f), new Vector3(0, 0.2f, 0), new Vector3(2, 1.1f, 1.3f));
        site.Box(Surface.Metal, Steel * 0.45f, new Vector3(0, 0.76f, -0.66f), new Vector3(1.7f, 0.8f, 0.02f));
        foreach (var x in new[] { -0.48f, 0.48f })
            site.Pillar(Surface.Metal, Steel * 0.4f, new Vector3(x, 1.3f, 0), 0.4f, 0.4f, 0.06f, 10);
        site.Block(Surface.Metal, Steel * 0.6f, default, new Vector3(1.8f, 0.2f, 1.1f));
    }

    private static void Laundry(Site site, Vector3 foot)
    {
        foreach (var x in new[] { -3.5f, 3.5f })
            site.Beam(Surface.Metal, Steel, foot + new Vector3(x, 0, 0), foot + new Vector3(x, 2.1f, 0), 0.07f);
        site.Beam(Surface.Metal, Steel * 0.5f, foot + new Vector3(-3.5f, 2, 0), foot + new Vector3(3.5f, 2, 0), 0.02f);
        for (var x = -3f; x < 3; x += site.Range(0.9f, 1.3f))
        {
            var (left, right) = (foot + new Vector3(x, 2, 0), foot + new Vector3(x + site.Range(0.5f, 0.85f), 2, 0));
            var hang = new Vector3(0, -site.Range(0.7f, 1.3f), 0.06f);
            site.Quad(Surface.Cloth, site.Pick(Color.White, Orange, Panes[0], Color.FromHex("D8B94A"), Color.FromHex("A8443C")), left + hang, left, right, right + hang);
        }
    }

    private static void Helipad(Site site, Vector3 middle)
    {
        site.Glow(middle + new Vector3(0, 1.4f, 0), new Color(1, 0.8f, 0.4f), 11, 0.9f);
        site.Pillar(Surface.Floor, Color.FromHex("6E757B"), middle - new Vector3(0, 0.06f, 0), 7, 7, 0.085f, 24);
        for (var i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 24);
            site.Patch(Surface.Plaster, Color.FromHex("E8C23B"), middle + new Vector3(cos * 6.2f, 0.03f, sin * 6.2f), 0.35f, 1.66f, -MathF.Tau * i / 24 * Angles.ToDegrees);
        }
        foreach (var x in new[] { -1.5f, 1.5f })
            site.Patch(Surface.Plaster, Color.White, middle + new Vector3(x, 0.03f, 0), 0.8f, 5);
        site.Patch(Surface.Plaster, Color.White, middle + new Vector3(0, 0.03f, 0), 2.2f, 0.8f);
    }

    private static void Garden(Site site, Vector3 middle, float width, float depth)
    {
        const float Edging = 0.35f;
        site.Patch(Surface.Ground, Color.FromHex("839B61"), middle, width, depth);
        foreach (var side in new[] { -1, 1 })
        {
            site.Patch(Surface.Plaster, Color.FromHex("8A6848"), middle + new Vector3(side * (width + Edging) / 2, 0, 0), Edging, depth);
            site.Patch(Surface.Plaster, Color.FromHex("8A6848"), middle + new Vector3(0, 0, side * (depth + Edging) / 2), width + 2 * Edging, Edging);
        }
        for (var x = -width / 2 + 1; x < width / 2; x += 2.6f)
        {
            var box = middle + new Vector3(x, 0, depth / 2);
            site.Block(Surface.Wood, Color.FromHex("8A6848"), box, new Vector3(1.9f, 0.55f, 0.8f));
            site.Shrub(box + new Vector3(0, 0.5f, 0), site.Range(0.8f, 1.3f), site.Vary(Leaf, 0.2f));
        }
        for (var i = 0; i < 3; i++)
        {
            var foot = middle + new Vector3((i - 1) * width * 0.32f, 0, depth * 0.2f);
            site.Pillar(Surface.Wood, Color.FromHex("6B4A33"), foot, 0.14f, 0.1f, 2.2f, 6);
            site.Shrub(foot + new Vector3(0, 1.7f, 0), 2.4f, site.Vary(Leaf, 0.15f));
        }
    }

    private static void Terrace(Site site, Vector3 middle)
    {
        site.Lamp(middle + new Vector3(0, 2, 0), new Color(1, 0.68f, 0.36f), 10, 1.1f);
        site.Patch(Surface.Wood, Color.FromHex("B08862"), middle, 15, 7);
        for (var i = 0; i < 4; i++)
        {
            var foot = middle + new Vector3(-5.6f + i * 3.7f, 0.06f, 1.6f + i % 2);
            site.Pillar(Surface.Metal, Steel, foot, 0.04f, 0.04f, 2.5f, 6);
            site.Pillar(Surface.Cloth, i % 2 == 0 ? Orange : Color.White, foot + new Vector3(0, 2.2f, 0), 1.5f, 0.05f, 0.6f, 8);
            site.Pillar(Surface.Wood, Color.FromHex("7C5B41"), foot, 0.5f, 0.5f, 0.75f, 10);
        }
    }

    /// <summary>A skyscraper under construction, with a yellow crane.</summary>
    private static void BuildingSite(Site site, Vector3 foot)
    {
        using var _ = site.Enter(foot);
        for (var floor = 1; floor <= 28; floor++)
        {
            var y = floor * 3.9f;
            site.Box(Surface.Floor, Color.FromHex("B4B0A6"), new Vector3(0, y, 0), new Vector3(30, 0.4f, 24));
            if (floor > 10 && floor < 18)
                site.Box(Surface.Facade, Panes[0], new Vector3(0, y - 1.9f, 0), new Vector3(29.6f, 3.4f, 23.6f));
            if (floor == 28)
                continue;
            foreach (var x in new[] { -13f, -4.5f, 4.5f, 13f })
            {
                foreach (var z in new[] { -10f, 10f })
                    site.Box(Surface.Floor, Color.FromHex("A39F96"), new Vector3(x, y + 1.95f, z), new Vector3(0.9f, 3.6f, 0.9f));
            }
        }
        site.Block(Surface.Floor, Color.FromHex("9F9B92"), default, new Vector3(8, 118, 8));
        site.Quad(Surface.Net, Orange, new Vector3(-15.1f, 86, -12.2f), new Vector3(-15.1f, 98, -12.2f), new Vector3(15.1f, 98, -12.2f), new Vector3(15.1f, 86, -12.2f));
        site.TowerCrane(new Vector3(-21, 0, 4), 136, 196, Color.FromHex("F0B429"));
    }

    private static void Skyline(Site site)
    {
        foreach (var turn in new[] { 0f, 180f })
        {
            using var _ = site.Enter(default, turn);
            for (var i = 0; i < 54; i++)
            {
                var row = i / 18;
                var x = -250 + i % 18 * 29.5f + site.Range(-4, 4);
                var z = 238 + row * 46 + site.Range(-7, 7);
                if (turn == 0 && MathF.Abs(x - 118) < 34 && row == 0)
                    continue;
                // The middle stays lower, so that the sky comes down between the towers.
                var height = site.Range(48, 74) + row * 18 + 38 * site.Random.NextSingle() * Noise.Step(20, 90, MathF.Abs(x));
                Tower(site, new Vector3(x, Street, z), new Vector3(site.Range(17, 25), height, site.Range(17, 24)));
            }
            // One tower stands out on each side.
            var spire = new Vector3(turn == 0 ? -46 : 34, Street, 330);
            Tower(site, spire, new Vector3(30, 150, 30));
            Tower(site, spire + new Vector3(0, 150, 0), new Vector3(22, 34, 22));
            site.Pillar(Surface.Metal, Steel, spire + new Vector3(0, 184, 0), 6, 0.4f, 46, 8);
        }
        foreach (var side in new[] { -1, 1 })
        {
            for (var i = 0; i < 14; i++)
                Tower(site, new Vector3(side * site.Range(196, 236), Street, -190 + i * 29), new Vector3(22, site.Range(50, 120), 20));
        }
    }

    private static void Tower(Site site, Vector3 foot, Vector3 size)
    {
        var isGlass = site.Random.Next(5) < 3;
        var color = isGlass ? site.Vary(site.Pick(Panes), 0.08f) : site.Vary(site.Pick(Walls), 0.08f);
        var surface = isGlass ? Surface.Facade : Surface.Flats;
        var top = EndOfRow(foot.Y + size.Y) - foot.Y;
        var step = site.Random.Next(3) == 0 ? EndOfRow(foot.Y + size.Y * 0.74f) - foot.Y : top;
        site.Block(surface, color, foot, size with { Y = step });
        if (foot.Y <= Street)
            Foot(site, color, foot, size);
        site.Block(Surface.Slabs, color * 0.9f, foot + new Vector3(0, step, 0), new Vector3(size.X + 0.8f, 1.2f, size.Z + 0.8f));
        if (step < top)
        {
            site.Block(surface, color, foot + new Vector3(0, step, 0), new Vector3(size.X * 0.7f, top - step, size.Z * 0.7f));
            site.Block(Surface.Slabs, color * 0.9f, foot + new Vector3(0, top, 0), new Vector3(size.X * 0.7f + 0.8f, 1.2f, size.Z * 0.7f + 0.8f));
        }
        site.Block(Surface.Metal, Steel * 0.8f, foot + new Vector3(size.X * 0.1f, top, 0), new Vector3(size.X * 0.4f, 3, size.Z * 0.4f));
    }

    /// <summary>The given height, raised to the end of a row of windows, so that a wall up to it cuts none.</summary>
    private static float EndOfRow(float height) => MathF.Ceiling(height / Storey) * Storey;
}

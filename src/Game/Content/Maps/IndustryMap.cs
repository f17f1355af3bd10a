using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Two sides of a harbour under yellow haze: container stacks and cranes, and a refinery across the water.</summary>
internal static class IndustryMap
{
    private const float Sea = -4.5f;

    private static readonly Color Asphalt = Color.FromHex("7B7A78");
    private static readonly Color Slab = Color.FromHex("A5A199");
    private static readonly Color Steel = Color.FromHex("8B9198");
    private static readonly Color Yellow = Color.FromHex("E0A62B");
    private static readonly Color Sodium = new(1, 0.66f, 0.28f);

    private static readonly Color[] Boxes =
        [Color.FromHex("B5402F"), Color.FromHex("2F6C93"), Color.FromHex("3E7F5C"), Color.FromHex("D8792B"), Color.FromHex("C9C6BC"), Color.FromHex("7B3E36"), Color.FromHex("D1A93A")];

    private static readonly HouseStyle Brickwork = new()
    {
        Wall = Surface.Brick,
        Color = Color.FromHex("A4553C"),
        Trim = Color.FromHex("5C6A5E"),
        Window = new Vector2(1.5f, 1.6f),
        Storey = 3.4f,
        Lit = 0.3f,
    };

    private static readonly HouseStyle Office = Brickwork with { Wall = Surface.Concrete, Color = Color.FromHex("B9B4A8"), Trim = Color.FromHex("3C566B") };

    private static readonly MapAtmosphere Atmosphere = new()
    {
        Sun = Vector3.Normalize(new Vector3(0.62f, -0.62f, -0.12f)),
        SunColor = new Color(1.55f, 1.26f, 0.88f),
        SkyLight = new Color(0.47f, 0.5f, 0.64f),
        GroundLight = new Color(0.4f, 0.37f, 0.34f),
        Horizon = Color.FromBytes(239, 217, 162),
        Zenith = Color.FromBytes(111, 116, 146),
        Clouds = 0.85f,
        Fog = Levels.Of(Maps.Industry).Fog!,
        Haze = (7, 7),
    };

    public static Landscape Make(bool isRich)
    {
        var land = new Terrain(Shape);
        return new Landscape(Atmosphere, 37, isRich, site => land.Build(site, Paint), Harbour, Port, Refinery, OuterPort, OuterRefinery) { Marks = isRich ? MapMarks.Industry() : null };
    }

    private static void Harbour(Site site)
    {
        foreach (var x in new[] { -600, 0, 600 })
        {
            foreach (var z in new[] { -86, 0, 86 })
                site.Quad(Surface.Water, Color.FromHex("5E7478"), new Vector3(x - 300, Sea, z - 43), new Vector3(x - 300, Sea, z + 43), new Vector3(x + 300, Sea, z + 43), new Vector3(x + 300, Sea, z - 43));
        }

        Ship(site, new Vector3(-178, Sea, 96), 8);
        Ship(site, new Vector3(170, Sea, -70), -6);
    }

    private static float Shape(float x, float z) => Noise.Mix(-12, 0, Noise.Step(136.5f, 139, MathF.Abs(z)));

    private static (Surface, Color) Paint(Vector3 at, Vector3 normal)
    {
        if (normal.Y < 0.7f || at.Y < -1)
            return (Surface.Concrete, Slab * 0.6f);
        // Slabs along the quay, then stained asphalt.
        var stain = Noise.Fractal(at.X / 11, at.Z / 11, 3, 61);
        var ground = MathF.Abs(at.Z) < 153 ? Slab : Color.Lerp(Asphalt, Slab, Math.Clamp(0.3f + stain, 0, 1));
        return (Surface.Floor, ground * (0.9f + stain * 0.3f));
    }

    private static void Quay(Site site)
    {
        site.Box(Surface.Concrete, Slab, new Vector3(0, -3, 138.4f), new Vector3(420, 6.1f, 1.6f));
        site.Box(Surface.Metal, Yellow, new Vector3(0, 0.08f, 138), new Vector3(420, 0.14f, 0.5f));
        for (var x = -126; x <= 126; x += 12)
            Mooring(site, x);
        foreach (var z in new[] { 142.6f, 150.2f })
            site.Box(Surface.Metal, Color.FromHex("6A4A3A"), new Vector3(0, 0.03f, z), new Vector3(300, 0.1f, 0.16f));
        for (var x = -120; x < 120; x += 9)
            site.Patch(Surface.Plaster, Yellow, new Vector3(x, 0, 153), 5, 0.25f);
        Wear(site);
    }

    private static void Mooring(Site site, float x)
    {
        site.Pillar(Surface.Metal, Color.FromHex("3B3F45"), new Vector3(x, 0, 139.6f), 0.34f, 0.26f, 0.5f, 8);
        site.Pillar(Surface.Metal, Color.FromHex("3B3F45"), new Vector3(x, 0.5f, 139.6f), 0.42f, 0.38f, 0.16f, 8);
        site.Pipe(Surface.Cloth, Color.FromHex("2A2B2D"), new Vector3(x + 6, -1.3f, 137.2f), new Vector3(x + 6, -1.3f, 137.7f), 0.85f, 10);
    }

    /// <summary>Puddles, tyre marks and worn paint.</summary>
    private static void Wear(Site site)
    {
        using var dressing = site.Dressing();
        for (var i = 0; i < 34; i++)
        {
            var (x, z) = (site.Range(-118, 118), site.Range(154, 200));
            // A little higher than the paint and the tyre marks, with which it would z-fight.
            using var _ = site.Enter(new Vector3(x, 0.035f, z), site.Range(-30, 30));
            Puddle(site, site.Range(1.2f, 3), site.Range(0.6f, 1.2f));
        }
        for (var i = 0; i < 26; i++)
        {
            var (x, z, yaw) = (site.Range(-118, 118), site.Range(155, 198), site.Range(70, 110));
            foreach (var side in new[] { -0.9f, 0.9f })
                site.Patch(Surface.Floor, Color.FromHex("5C5B5A"), new Vector3(x + side, 0, z), site.Range(4, 9), 0.28f, yaw);
        }
        for (var x = -105; x <= 105; x += 30)
        {
            for (var i = 0; i < 7; i++)
                site.Patch(Surface.Plaster, Color.FromHex("CFCABB"), new Vector3(x + i * 0.9f, 0, 156.5f), 0.45f, 4);
        }
    }

    /// <summary>Flat water with an uneven edge.</summary>
    private static void Puddle(Site site, float halfWidth, float halfDepth)
    {
        var edge = new Vector3[12];
        for (var i = 0; i < edge.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / edge.Length);
            edge[i] = new Vector3(cos * halfWidth, 0, sin * halfDepth) * site.Range(0.7f, 1);
        }
        for (var i = 0; i < edge.Length; i++)
            site.Triangle(Surface.Water, Color.FromHex("2E3033"), Vector3.Zero, edge[(i + 1) % edge.Length], edge[i]);
    }

    private static void Port(Site site)
    {
        Quay(site);
        // Stacks grow from the quay backwards, in blocks with lanes between them.
        (float X, float Z, int Count, int Height)[] stacks =
        [
            (-111, 163, 2, 1), (-111, 168, 2, 2), (-111, 180, 3, 3), (-88, 172, 2, 1), (-86, 186, 3, 2), (-62, 161, 2, 1), (-62, 170, 2, 2), (-60, 173, 2, 3),
            (-36, 165, 2, 1), (-38, 178, 3, 2), (-36, 190, 3, 3), (-12, 160, 1, 1), (-10, 172, 2, 1), (-12, 184, 2, 2), (36, 164, 2, 1), (38, 173, 2, 2), (38, 188, 3, 3),
            (62, 167, 2, 2), (64, 180, 3, 1), (88, 161, 2, 1), (88, 175, 2, 2), (86, 190, 3, 3), (112, 170, 2, 1), (112, 183, 2, 2),
        ];
        foreach (var (x, z, count, height) in stacks)
            Stack(site, new Vector3(x, 0, z), count, height);

        // The signal house between the stacks.
        site.House(new Vector3(13.5f, 0, 197), new Vector3(11, 10.15f, 9), Brickwork);
        site.Glow(new Vector3(13.5f, 5, 190), Sodium, 14, 1.5f);
        site.Antenna(new Vector3(17, 10.15f, 199), 8);
        site.WatchTower(new Vector3(14, 0, 171.5f), 6, 0, Color.FromHex("5F6B74"));
        site.House(new Vector3(-120, 0, 197), new Vector3(18, 9, 10), Office);
        site.House(new Vector3(124, 0, 199), new Vector3(16, 7, 10), Office);

        site.QuayCrane(new Vector3(-58, 0, 218), 44, Color.FromHex("C8452F"), 62);
        site.QuayCrane(new Vector3(-8, 0, 226), 44, Color.FromHex("C8452F"));
        site.QuayCrane(new Vector3(52, 0, 220), 44, Color.FromHex("3A74A0"), 62);
        site.QuayCrane(new Vector3(112, 0, 230), 44, Color.FromHex("3A74A0"));
        site.QuayCrane(new Vector3(-122, 0, 236), 44, Color.FromHex("C8452F"), 62);
        for (var i = 0; i < 9; i++)
            Warehouse(site, new Vector3(-180 + i * 45, 0, 272 + i % 3 * 12), 40, 13 + i % 2 * 5);

        site.Lorry(new Vector3(-22, 0, 156), 12, Color.FromHex("B9B4A8"));
        site.Lorry(new Vector3(76, 0, 171.5f), -78, Color.FromHex("2F6C93"));
        site.Lorry(new Vector3(-74, 0, 156), 186, Color.FromHex("B5402F"));
        foreach (var (x, z) in new[] { (-80f, 165f), (-46f, 158f), (3f, 179f), (28f, 158f), (74f, 163f), (100f, 167f) })
            Clutter(site, new Vector3(x, 0, z));
        foreach (var x in new[] { -99f, -49f, 2f, 51f, 100f })
            site.StreetLamp(new Vector3(x, 0, 176), 11, Sodium);
    }

    /// <summary>A mission looks far along the quay, so the port goes on to both sides until the haze takes it.</summary>
    private static void OuterPort(Site site)
    {
        foreach (var side in new[] { -1, 1 })
        {
            site.Box(Surface.Concrete, Slab, new Vector3(side * 555, -3, 138.4f), new Vector3(690, 6.1f, 1.6f));
            site.Box(Surface.Metal, Yellow, new Vector3(side * 555, 0.08f, 138), new Vector3(690, 0.14f, 0.5f));
            for (var x = 138; x < 330; x += 12)
                Mooring(site, side * x);
            for (var x = 146; x < 250; x += 24)
            {
                for (var row = 0; row < 3; row++)
                    Stack(site, new Vector3(side * x + site.Range(-2, 2), 0, 160 + row * 15 + site.Range(-3, 3)), site.Pick(2, 3), row + site.Pick(1, 2));
            }
            site.QuayCrane(new Vector3(side * 190, 0, 222), 44, Color.FromHex("3A74A0"), 62);
            for (var i = 0; i < 9; i++)
            {
                Warehouse(site, new Vector3(side * (284 + i * 50), 0, 172 + i % 2 * 8), 40, 10 + i % 3 * 3);
                Warehouse(site, new Vector3(side * (232 + i * 50), 0, 250 - i % 3 * 12), 40, 13 + i % 2 * 5);
            }
        }
    }

    /// <summary>Halls on both sides. Without them, a player who searches too far aside would see bare land.</summary>
    private static void OuterRefinery(Site site)
    {
        using var _ = site.Enter(default, 180);
        foreach (var side in new[] { -1, 1 })
        {
            for (var i = 0; i < 6; i++)
            {
                Warehouse(site, new Vector3(side * (262 + i * 50), 0, 176 + i % 2 * 8), 40, 12 + i % 3 * 3);
                Warehouse(site, new Vector3(side * (214 + i * 50), 0, 262 - i % 3 * 12), 40, 15 + i % 2 * 6);
            }
        }
    }

    private static void Stack(Site site, Vector3 foot, int count, int height)
    {
        for (var level = 0; level < height; level++)
        {
            for (var i = 0; i < count; i++)
            {
                // The top layer of a wide stack lacks its last box, which makes steps and places to shoot from.
                if (level == height - 1 && level > 0 && count > 2 && i == count - 1)
                    continue;
                var place = foot + new Vector3((i - (count - 1) * 0.5f) * 6.15f, level * 2.61f, 0);
                site.Container(place, site.Pick(Boxes), site.Range(-0.6f, 0.6f), level == 0 && site.Random.Next(6) == 0);
            }
        }
    }

    /// <summary>An open steel frame with vessels on each floor.</summary>
    private static void Unit(Site site, Vector3 foot, int floors)
    {
        using var _ = site.Enter(foot);
        site.Lattice(default, new Vector2(13, 8), floors * 4.4f, Steel * 0.8f, 0.34f, 1, 4.4f);
        for (var floor = 1; floor <= floors; floor++)
        {
            site.Box(Surface.Metal, Steel * 0.6f, new Vector3(0, floor * 4.4f, 0), new Vector3(13.6f, 0.16f, 8.6f));
            var middle = new Vector3(site.Range(-2, 2), floor * 4.4f - 2.4f, 0);
            site.Pipe(Surface.Metal, site.Pick(Boxes) * 1.1f, middle - new Vector3(3.4f, 0, 0), middle + new Vector3(3.4f, 0, 0), site.Range(0.9f, 1.4f), 12);
            site.Railing(new Vector3(-6.6f, floor * 4.4f, -4.1f), new Vector3(6.6f, floor * 4.4f, -4.1f), Yellow);
        }
        site.Pipe(Surface.Metal, Yellow, new Vector3(5, 0, -4.6f), new Vector3(5, floors * 4.4f + 3, -4.6f), 0.22f);
        site.Pipe(Surface.Metal, Steel, new Vector3(-4.4f, 0, -4.7f), new Vector3(-4.4f, floors * 4.4f, -4.7f), 0.3f);
    }

    private static void Clutter(Site site, Vector3 middle)
    {
        // The barrels stand side by side: where two overlapped, their lids would z-fight.
        for (var i = 0; i < 4; i++)
            site.Barrel(middle + new Vector3(i * 0.85f - 1.3f + site.Range(-0.1f, 0.1f), 0, site.Range(-1, 1)), site.Pick(Boxes));
        site.Box(Surface.Wood, Color.FromHex("B08D5F"), middle + new Vector3(2.6f, 0.08f, 0.4f), new Vector3(1.3f, 0.15f, 1.1f), new Vector3(0, 14, 0));
        site.Box(Surface.Wood, Color.FromHex("B08D5F"), middle + new Vector3(2.7f, 0.24f, 0.4f), new Vector3(1.3f, 0.15f, 1.1f), new Vector3(0, 9, 0));
        site.Crate(middle + new Vector3(2.6f, 0.32f, 0.4f), 0.9f, 20);
        using (site.Enter(middle + new Vector3(-3, 0.75f, 0.6f), 30))
        {
            // A cable drum.
            foreach (var z in new[] { -0.45f, 0.45f })
                site.Pipe(Surface.Wood, Color.FromHex("A6835A"), new Vector3(0, 0, z - 0.05f), new Vector3(0, 0, z + 0.05f), 0.75f, 14);
            site.Pipe(Surface.Metal, Color.FromHex("2C2F33"), new Vector3(0, 0, -0.4f), new Vector3(0, 0, 0.4f), 0.5f, 12);
        }
        for (var i = 0; i < 6; i++)
            site.Grass(middle + new Vector3(site.Range(-4, 4), 0, site.Range(-1.5f, 1.5f)), 0.35f, Color.FromHex("8B8A4C"), 6);
    }

    private static void Warehouse(Site site, Vector3 foot, float width, float height)
    {
        var color = site.Vary(Color.FromHex("8D8578"), 0.12f);
        site.Block(Surface.Sheet, color, foot, new Vector3(width, height, 26));
        site.Block(Surface.Concrete, color * 0.72f, foot, new Vector3(width + 0.5f, 1.8f, 26.5f));
        site.Block(Surface.Metal, Color.FromHex("4A545B"), foot + new Vector3(0, height - 4.2f, 0), new Vector3(width + 0.3f, 1.7f, 26.3f));
        foreach (var x in new[] { -0.27f, 0.27f })
            site.Block(Surface.Metal, Color.FromHex("4E5F66"), foot + new Vector3(x * width, 0, 0), new Vector3(6, 5.5f, 26.8f));
        for (var x = -width / 2; x < width / 2 - 1; x += width / 4)
        {
            var left = foot + new Vector3(x, height, 0);
            var step = width / 4;
            foreach (var z in new[] { -13f, 13f })
            {
                site.Triangle(Surface.Sheet, color * 0.9f, left + new Vector3(0, 0, z), left + new Vector3(0, 4, z), left + new Vector3(step, 0, z));
                site.Triangle(Surface.Sheet, color * 0.9f, left + new Vector3(step, 0, z), left + new Vector3(0, 4, z), left + new Vector3(0, 0, z));
            }
            site.Quad(Surface.Sheet, color * 1.1f, left + new Vector3(0, 4, -13), left + new Vector3(0, 4, 13), left + new Vector3(step, 0, 13), left + new Vector3(step, 0, -13));
            site.Quad(Surface.Facade, Steel, left + new Vector3(0, 0, 13), left + new Vector3(0, 4, 13), left + new Vector3(0, 4, -13), left + new Vector3(0, 0, -13));
        }
    }

    private static void Ship(Site site, Vector3 foot, float yaw)
    {
        using var _ = site.Enter(foot, yaw);
        var hull = Color.FromHex("7E3B32");
        Vector3[] Ring(float y, float half, float beam) =>
            [new(-half, y, 0), new(-half * 0.86f, y, -beam), new(half * 0.9f, y, -beam), new(half, y, 0), new(half * 0.9f, y, beam), new(-half * 0.86f, y, beam)];
        site.Loft(Surface.Metal, hull, [Ring(-2, 44, 6), Ring(2, 47, 8)]);
        site.Loft(Surface.Metal, Color.FromHex("2D3A45"), [Ring(2, 47, 8), Ring(9, 50, 8.6f)]);
        site.Block(Surface.Metal, Color.FromHex("DDD8CA"), new Vector3(36, 9, 0), new Vector3(12, 14, 14));
        site.Glazing(Color.FromHex("1E262D"), new Vector3(29.9f, 20.6f, 0), new Vector3(0.3f, 1.4f, 13));
        for (var y = 11.4f; y < 22; y += 3.1f)
        {
            site.Box(Surface.Metal, Steel, new Vector3(36.5f, y - 1.9f, 0), new Vector3(13, 0.2f, 14.8f));
            for (var along = -4.4f; along < 5; along += 2.2f)
            {
                site.Glazing(Color.FromHex("1E262D"), new Vector3(42, y, along), new Vector3(0.3f, 0.9f, 1.2f));
                site.Glazing(Color.FromHex("1E262D"), new Vector3(36 + along, y, 0), new Vector3(1.2f, 0.9f, 14.3f));
            }
        }
        site.Pillar(Surface.Metal, Color.FromHex("C8452F"), new Vector3(40, 23, 0), 1.8f, 1.5f, 6, 10);
        for (var x = -38; x < 26; x += 7)
        {
            for (var z = -5; z <= 5; z += 5)
            {
                for (var level = 0; level < 1 + (x * 7 + z * 3 & 3); level++)
                    site.Block(Surface.Sheet, site.Pick(Boxes), new Vector3(x, 9 + level * 2.6f, z), new Vector3(6, 2.6f, 2.4f));
            }
        }
    }

    private static void Refinery(Site site)
    {
        using var _ = site.Enter(default, 180);
        Quay(site);
        var white = Color.FromHex("D5D0C3");
        ReadOnlySpan<Color> pipes = [Steel, Yellow, Color.FromHex("B5402F"), white, Color.FromHex("3E7F5C")];
        foreach (var (x, z, radius, height) in new[]
        {
            (-100f, 172f, 8f, 5.5f), (-78, 184, 8, 8), (-56, 170, 6.5f, 4.5f), (-34, 186, 8, 7), (22, 185, 8, 6.5f), (44, 171, 6.5f, 4), (66, 184, 8, 8), (92, 173, 8, 5), (113, 186, 7, 7.5f),
        })
            site.StorageTank(new Vector3(x, 0, z), radius, height, site.Pick(white, white, Color.FromHex("A9B4B8"), Color.FromHex("B9A48C")));
        site.PipeRack(new Vector3(-12, 0, 164), 20, 3.6f, 3, pipes);
        site.PipeRack(new Vector3(72, 0, 163), 22, 3.2f, -3, pipes);
        site.PipeRack(new Vector3(-80, 0, 161), 18, 3.4f, 4, pipes);
        site.PipeRack(new Vector3(-6, 0, 197), 26, 7, 0, pipes);
        site.PipeRack(new Vector3(30, 0, 158), 14, 2.8f, 0, pipes);
        site.House(new Vector3(-8, 0, 182), new Vector3(15, 6.8f, 9), Brickwork);
        site.Glow(new Vector3(-8, 4, 175.5f), Sodium, 14, 1.5f);
        site.House(new Vector3(-113, 0, 190), new Vector3(12, 7, 9), Brickwork);
        site.House(new Vector3(48, 0, 193), new Vector3(13, 10.2f, 9), Office);
        site.WatchTower(new Vector3(-38, 0, 162), 5.5f, 4, Color.FromHex("5F6B74"));

        foreach (var (x, z, floors) in new[] { (-30f, 210f, 5), (38f, 209f, 4), (84f, 206f, 5), (-100f, 208f, 4) })
            Unit(site, new Vector3(x, 0, z), floors);

        // The plant itself, far enough back to be a silhouette.
        (float X, float Z, float Radius, float Height)[] columns =
            [(-84, 216, 3, 34), (-74, 220, 2.2f, 44), (-64, 214, 2.6f, 26), (-16, 222, 3.4f, 50), (-4, 216, 2.4f, 36), (8, 224, 2, 42), (58, 219, 3, 40), (70, 214, 2.2f, 28), (96, 222, 3, 46), (-118, 226, 2.6f, 38)];
        foreach (var (x, z, radius, height) in columns)
            site.Column(new Vector3(x, 0, z), radius, height, white);
        site.Chimney(new Vector3(-42, 0, 246), 5.5f, 92, Color.FromHex("B9B0A2"), Color.FromHex("B5402F"));
        site.Chimney(new Vector3(34, 0, 262), 5.5f, 104, Color.FromHex("B9B0A2"), Color.FromHex("B5402F"));
        site.Chimney(new Vector3(130, 0, 252), 5, 86, Color.FromHex("B9B0A2"), Color.FromHex("B5402F"));
        foreach (var (x, z) in new[] { (-140f, 232f), (-158f, 220f), (148f, 214f), (26f, 232f) })
        {
            var builder = site.Begin(Surface.Metal, white, new Vector3(x, 11, z), default);
            builder.Ball(8, 16, 10);
            for (var i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / 8);
                site.Beam(Surface.Metal, Steel, new Vector3(x + cos * 7.6f, 0, z + sin * 7.6f), new Vector3(x + cos * 7.6f, 11, z + sin * 7.6f), 0.5f);
            }
        }
        // The flare, seen from everywhere.
        site.Lattice(new Vector3(104, 0, 240), new Vector2(6, 6), 62, Steel, 0.4f, 0.3f, 6);
        site.Pipe(Surface.Metal, Steel * 0.7f, new Vector3(104, 0, 240), new Vector3(104, 66, 240), 0.6f);
        site.Fire(new Vector3(104, 66, 240), 5);
        for (var i = 0; i < 8; i++)
            Warehouse(site, new Vector3(-170 + i * 48, 0, 300 + i % 2 * 14), 42, 12 + i % 3 * 4);

        foreach (var (x, z) in new[] { (-66f, 160f), (-22f, 173f), (6f, 170f), (56f, 158f), (104f, 161f) })
            Clutter(site, new Vector3(x, 0, z));
        site.Lorry(new Vector3(8, 0, 157), -8, Yellow);
        foreach (var x in new[] { -91f, -45f, 8f, 55f, 104f })
            site.StreetLamp(new Vector3(x, 0, 178), 11, Sodium);
    }
}

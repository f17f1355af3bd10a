using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A shelled old town at dusk: the cathedral's broken dome on one side, an aqueduct and a clock tower on the other.</summary>
internal static class RuinsMap
{
    private static readonly Color Dust = Color.FromHex("C4B096");
    private static readonly Color Cobble = Color.FromHex("9B928A");
    private static readonly Color Stone = Color.FromHex("CDB798");
    private static readonly Color Copper = Color.FromHex("6FA08C");
    private static readonly Color Tile = Color.FromHex("9C6049");

    private static readonly Color[] Walls =
        [Color.FromHex("D8B98C"), Color.FromHex("C98F6E"), Color.FromHex("BFC0AE"), Color.FromHex("D9C8A6"), Color.FromHex("A9B3B0"), Color.FromHex("CFA27E")];

    private static readonly MapAtmosphere Atmosphere = new()
    {
        Sun = Vector3.Normalize(new Vector3(-0.86f, -0.4f, 0.1f)),
        SunColor = new Color(1.85f, 1.2f, 0.74f),
        SkyLight = new Color(0.43f, 0.43f, 0.61f),
        GroundLight = new Color(0.38f, 0.29f, 0.29f),
        Horizon = Color.FromHex("DBA67C"),
        Zenith = Color.FromHex("6B5A78"),
        Clouds = 0.55f,
        Fog = Levels.Of(Maps.Ruins).Fog!,
        Wind = new Vector3(0.8f, 0, 0.3f),
        Weather = Weather.Ash,
        Haze = (7, 7),
    };

    public static Landscape Make(bool isRich)
    {
        var land = new Terrain(Shape);
        return new Landscape(Atmosphere, 53, isRich,
            site => land.Build(site, Paint),
            site => CathedralSide(site, land),
            site => AqueductSide(site, land),
            Town,
            Outskirts)
        {
            Marks = isRich ? MapMarks.Ruins(land) : null,
        };
    }

    private static float Shape(float x, float z)
    {
        // Streets, with heaps where houses were, and a dry river bed across the middle.
        var heap = MathF.Max(0, Noise.Fractal(x / 15, z / 13, 3, 70) - 0.12f) * 3.2f;
        var bed = -5 * (1 - Noise.Step(96, 132, MathF.Abs(z) + 4 * Noise.At(x / 20, 1, 71)));
        return heap + bed + 0.15f * Noise.At(x / 5, z / 5, 72);
    }

    private static (Surface, Color) Paint(Vector3 at, Vector3 normal)
    {
        var dirt = Noise.Fractal(at.X / 17, at.Z / 17, 3, 73);
        var ash = Math.Clamp(0.45f + dirt * 1.4f + at.Y * 0.3f, 0, 1);
        var color = Color.Lerp(Cobble, Dust, ash);
        // Grass has come back between the stones, and soot lies where there was a fire.
        color = Color.Lerp(color, Color.FromHex("84875A"), 0.7f * Noise.Step(0.16f, 0.42f, Noise.Fractal(at.X / 13, at.Z / 11, 3, 75)));
        color = Color.Lerp(color, Color.FromHex("4E4643"), 0.45f * Noise.Step(0.2f, 0.45f, Noise.Fractal(at.X / 11, at.Z / 12, 3, 76)));
        return (normal.Y > 0.985f ? Surface.Paving : Surface.Rubble, color * (0.96f + 0.07f * Noise.Hash((int)(at.X * 2), (int)(at.Z * 2), 74)));
    }

    private static void CathedralSide(Site site, Terrain land)
    {
        Cathedral(site, new Vector3(6, 0, 226));
        (float X, float Z, float Width, float Height, float Depth, float Yaw)[] houses =
        [
            (-99, 176, 13, 7, 8, 5), (-82, 187, 14, 10.4f, 9, 2), (-66, 172, 11, 7, 8, -3), (-49, 184, 13, 10.4f, 9, 3), (-31, 171, 10, 3.6f, 8, 4), (-16, 188, 12, 7, 8, -2),
            (30, 186, 12, 7, 8, 2), (45, 172, 11, 7, 8, -4), (61, 187, 14, 10.4f, 9, -2), (79, 173, 12, 3.6f, 8, 3), (95, 185, 13, 10.4f, 9, -5),
            (-112, 193, 14, 14, 9, 3), (-64, 199, 13, 14, 8, 0), (-33, 200, 11, 10.4f, 8, 2), (44, 199, 12, 14, 8, -2), (80, 201, 14, 14, 9, 2), (114, 173, 11, 7, 8, 4),
        ];
        foreach (var (x, z, width, height, depth, yaw) in houses)
            site.OpenHouse(new Vector3(x, 0, z), new Vector3(width, height, depth), site.Pick(Walls), yaw);

        // The square in front of the cathedral, with its fountain.
        using (site.Enter(land.Point(7, 174)))
        {
            site.Pillar(Surface.Water, Color.FromHex("33403C"), default, 3.9f, 3.9f, 0.2f, 16);
            for (var i = 0; i < 16; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / 16);
                site.Block(Surface.Plaster, Stone * (i % 2 == 0 ? 1 : 0.95f), new Vector3(cos * 3.95f, 0, sin * 3.95f), new Vector3(0.5f, 0.5f, 1.66f), -360 * (i + 0.5f) / 16);
            }
            // The bowl has fallen off its pillar. Up there it would hide the feet of a soldier behind it, who would seem to stand on it.
            site.Pillar(Surface.Plaster, Stone, default, 0.6f, 0.5f, 0.9f, 10);
            using (site.Enter(new Vector3(-1.9f, 0.3f, -0.9f), 30, roll: 9))
            {
                site.Pillar(Surface.Plaster, Stone, default, 1.4f, 1.3f, 0.2f, 12);
                site.Pillar(Surface.Plaster, Stone, new Vector3(0, 0.2f, 0), 1.3f, 0.5f, 0.45f, 12);
            }
        }
        Street(site, land, 1);
        site.Lorry(land.Point(-5, 164), 160, Color.FromHex("5E6650"), isWreck: true);
        Tram(site, land.Point(26, 164), 14);
        // Placed so that their smoke never drifts between two players.
        foreach (var (x, z, size) in new[] { (-70f, 182f, 2.2f), (22f, 196f, 2.8f), (70f, 178f, 1.8f), (-24f, 196f, 2f), (104f, 196f, 3f) })
            site.Blaze(land.Point(x, z), size);
    }

    private static void Cathedral(Site site, Vector3 foot)
    {
        using var _ = site.Enter(foot);
        // Front with portal and rose window, and something that burns inside.
        site.Glow(new Vector3(0, 4, -19), new Color(1, 0.5f, 0.2f), 22, 1.5f);
        site.Arch(new Vector3(0, 0, -17), 7, 11, 1.6f, Stone, 11, 2.4f);
        foreach (var x in new[] { -10f, 10f })
        {
            site.BrokenWall(new Vector3(x, 0, -17), 9, x < 0 ? 25 : 17, x < 0 ? 27 : 8, 0, Stone, 6);
            site.Arch(new Vector3(x, 0, -17.6f), 3, 9, 0.7f, Stone * 1.06f, 9, 1.2f);
        }
        site.Box(Surface.Plaster, Stone, new Vector3(-0.4f, 20, -17), new Vector3(11, 14, 0.8f), default, new Vector2(0.62f, 1));
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 16);
            site.Box(Surface.Plaster, Stone * 1.1f, new Vector3(cos * 3.1f, 17.6f + sin * 3.1f, -17.5f), new Vector3(0.6f, 1.3f, 0.5f), new Vector3(0, 0, MathF.Tau * i / 16 * Angles.ToDegrees));
        }
        site.Pipe(Surface.Metal, new Color(0.16f, 0.12f, 0.13f), new Vector3(0, 17.6f, -17.3f), new Vector3(0, 17.6f, -17.46f), 2.9f, 16);

        Tower(site, new Vector3(-19, 0, -13), 44, whole: true);
        Tower(site, new Vector3(19, 0, -13), 27, whole: false);

        // The drum and what is left of the dome: ribs and a few copper shells.
        site.Pillar(Surface.Plaster, Stone * 0.95f, default, 16, 15, 27, 20);
        for (var i = 0; i < 20; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 20);
            site.Beam(Surface.Plaster, Stone * 1.05f, new Vector3(cos * 15.6f, 27, sin * 15.6f), new Vector3(cos * 15.6f, 34, sin * 15.6f), 1.1f);
            site.Beam(Surface.Plaster, Stone * 1.1f, new Vector3(cos * 15.6f, 34, sin * 15.6f), new Vector3(MathF.Cos(MathF.Tau * (i + 1) / 20) * 15.6f, 34, MathF.Sin(MathF.Tau * (i + 1) / 20) * 15.6f), 1.4f);
        }
        const int Ribs = 20;
        const int Rings = 7;
        Vector3 Shell(int rib, float ring)
        {
            var (rise, round) = (MathF.PI / 2 * ring / Rings, MathF.Tau * rib / Ribs);
            return new Vector3(MathF.Cos(round) * MathF.Cos(rise) * 15.4f, 34.6f + MathF.Sin(rise) * 17, MathF.Sin(round) * MathF.Cos(rise) * 15.4f);
        }
        for (var rib = 0; rib < Ribs; rib++)
        {
            var broken = rib is > 10 and < 17 ? 2 + rib % 3 : Rings - 1;
            for (var ring = 0; ring < Rings - 1; ring++)
            {
                if (ring <= broken + 1)
                    site.Beam(Surface.Metal, Copper * 0.6f, Shell(rib, ring), Shell(rib, ring + 1), 0.5f);
                if (ring >= broken || Noise.Hash(rib, ring, 80) > 0.9f)
                    continue;
                var color = site.Vary(Copper, 0.12f);
                site.Quad(Surface.Metal, color, Shell(rib, ring), Shell(rib, ring + 1), Shell(rib + 1, ring + 1), Shell(rib + 1, ring));
                site.Quad(Surface.Metal, color * 0.45f, Shell(rib + 1, ring), Shell(rib + 1, ring + 1), Shell(rib, ring + 1), Shell(rib, ring));
            }
        }
        site.Rubble(new Vector3(10, 0, -20), 7, 3, Stone, 34);
        site.Rubble(new Vector3(-12, 0, -20), 4, 1.6f, Stone, 20);
    }

    private static void Tower(Site site, Vector3 foot, float height, bool whole)
    {
        using var _ = site.Enter(foot);
        var solid = whole ? height * 0.72f : height * 0.8f;
        site.Block(Surface.Plaster, Stone, default, new Vector3(8, solid, 8));
        for (var y = 8f; y < solid; y += 8)
            site.Box(Surface.Plaster, Stone * 1.1f, new Vector3(0, y, 0), new Vector3(8.6f, 0.6f, 8.6f));
        for (var y = 4f; y < solid - 4; y += 8)
            site.Box(Surface.Metal, new Color(0.13f, 0.1f, 0.11f), new Vector3(0, y, -4), new Vector3(1.3f, 3.6f, 0.1f));
        if (!whole)
        {
            site.BrokenWall(new Vector3(0, solid, -3.8f), 8, 5, 1, 0, Stone, 6);
            site.BrokenWall(new Vector3(-3.8f, solid, 0), 8, 6, 4, 90, Stone, 6);
            return;
        }
        foreach (var (x, z) in new[] { (-3.4f, -3.4f), (3.4f, -3.4f), (3.4f, 3.4f), (-3.4f, 3.4f) })
            site.Block(Surface.Plaster, Stone, new Vector3(x, solid, z), new Vector3(1.2f, 6, 1.2f));
        site.Block(Surface.Plaster, Stone * 1.06f, new Vector3(0, solid + 6, 0), new Vector3(8.8f, 0.9f, 8.8f));
        site.Pillar(Surface.Metal, Copper, new Vector3(0, solid + 6.9f, 0), 4.6f, 0.1f, height - solid + 2, 8);
        site.Pillar(Surface.Metal, Color.FromHex("C09A4A"), new Vector3(0, solid + 1.6f, 0), 1.5f, 0.7f, 2, 10);
    }

    private static void AqueductSide(Site site, Terrain land)
    {
        using var _ = site.Enter(default, 180);
        Vector3 On(float x, float z) => new(x, land.At(-x, -z), z);

        // Two rows of arches; the gap is where the shells fell.
        for (var i = -6; i <= 6; i++)
        {
            if (i is 1 or 2)
                continue;
            var x = i * 15f;
            site.Arch(new Vector3(x, -1, 216), 11.5f, 17, 3.5f, Stone, 11, 5);
            site.Block(Surface.Plaster, Stone * 0.96f, new Vector3(x, 17.4f, 216), new Vector3(15.1f, 2, 5.6f));
            if (i is < 0 and > -6 or > 3)
            {
                site.Arch(new Vector3(x, 19, 216), 11.5f, 12, 3.5f, Stone, 9, 3.6f);
                site.Block(Surface.Plaster, Stone, new Vector3(x, 32.4f, 216), new Vector3(15.1f, 2.2f, 4.4f));
            }
        }
        site.Rubble(new Vector3(22, 0, 212), 11, 4.4f, Stone, 46);

        using (site.Enter(On(-12, 199)))
        {
            // The clock tower.
            site.Block(Surface.Brick, Color.FromHex("A2644C"), new Vector3(0, -1, 0), new Vector3(7, 27, 7));
            foreach (var y in new[] { 7f, 15f, 25f })
                site.Box(Surface.Plaster, Stone, new Vector3(0, y, 0), new Vector3(7.8f, 0.6f, 7.8f));
            site.Pipe(Surface.Plaster, Color.FromHex("EFE6CF"), new Vector3(0, 20, -3.5f), new Vector3(0, 20, -3.75f), 2.4f, 20);
            site.Beam(Surface.Metal, Color.Black, new Vector3(0, 20, -3.85f), new Vector3(1.1f, 21.2f, -3.85f), 0.2f);
            site.Beam(Surface.Metal, Color.Black, new Vector3(0, 20, -3.85f), new Vector3(-0.7f, 21.9f, -3.85f), 0.14f);
            site.Pillar(Surface.Sheet, Tile, new Vector3(0, 25.3f, 0), 5.4f, 0.3f, 7, 4);
        }
        (float X, float Z, float Width, float Height, float Depth, float Yaw)[] houses =
        [
            (-97, 185, 13, 10.4f, 9, 4), (-80, 172, 12, 7, 8, -2), (-63, 186, 13, 7, 9, 2), (-45, 173, 11, 3.6f, 8, 3), (-34, 187, 12, 10.4f, 9, -3), (8, 187, 13, 7, 8, 2),
            (24, 173, 11, 7, 8, -3), (41, 186, 13, 10.4f, 9, 3), (58, 171, 11, 3.6f, 8, -4), (74, 185, 13, 7, 9, -2), (93, 173, 12, 7, 8, -5),
            (-114, 172, 12, 7, 8, 3), (-62, 200, 13, 14, 8, 1), (26, 199, 12, 10.4f, 8, -2), (58, 199, 13, 14, 8, 2), (92, 198, 14, 14, 9, -3), (112, 187, 12, 10.4f, 9, 2),
        ];
        foreach (var (x, z, width, height, depth, yaw) in houses)
            site.OpenHouse(new Vector3(x, 0, z), new Vector3(width, height, depth), site.Pick(Walls), yaw);
        Street(site, land, -1);
        Tram(site, On(-22, 164), -18);
        site.Lorry(On(40, 163), 12, Color.FromHex("8B5A3F"), isWreck: true);
        site.Sandbags(On(4, 168), 5, 6, 1);
        foreach (var (x, z, size) in new[] { (-50f, 184f, 2f), (-3f, 187f, 1.6f), (50f, 197f, 2.8f), (86f, 180f, 1.9f), (-108f, 197f, 3f) })
            site.Blaze(On(x, z), size);
    }

    private static void Street(Site site, Terrain land, int side)
    {
        Vector3 On(float x, float z) => new(x, land.At(x * side, z * side), z);
        for (var x = -108; x <= 108; x += 18)
        {
            var foot = On(x + site.Range(-3, 3), 159);
            if (site.Random.Next(4) == 0)
                site.Beam(Surface.Metal, Color.FromHex("4A4744"), foot, On(foot.X + 3.4f, foot.Z + 0.6f) + new Vector3(0, 0.05f, 0), 0.14f);
            else
                site.StreetLamp(foot, 6.5f, Color.FromHex("8A8478"), shines: false);
            site.Rubble(On(x + site.Range(4, 12), site.Range(156, 166)), site.Range(1.2f, 2.6f), site.Range(0.4f, 0.9f), site.Pick(Walls) * 0.9f, 14);
        }
        // Ground plans of houses that are gone.
        for (var x = -104; x < 112; x += 23)
        {
            var (foot, size) = (On(x + site.Range(-4, 4), site.Range(146, 152)), site.Range(7, 11));
            var color = site.Pick(Walls);
            site.BrokenWall(foot + new Vector3(0, -0.4f, 4), size, site.Range(1, 2.6f), site.Range(0.5f, 1.6f), 0, color);
            site.BrokenWall(foot + new Vector3(-size / 2, -0.4f, 1), 6, site.Range(1, 2.4f), 0.5f, 90, color);
            using (site.Dressing())
                site.BrokenWall(foot + new Vector3(size / 2, -0.4f, 1), 6, 0.5f, site.Range(0.8f, 1.8f), -90, color);
        }
        for (var i = 0; i < 150; i++)
        {
            using var dressing = site.Dressing(i >= 12);
            var place = On(site.Range(-115, 115), site.Range(140, 200));
            if (i % 3 == 0)
                site.Grass(place, 0.5f, Color.FromHex("8E8A4E"), 8);
            else
                site.Box(site.Pick(Surface.Brick, Surface.Concrete, Surface.Wood), site.Vary(site.Pick(Walls) * 0.8f, 0.2f), place + new Vector3(0, 0.1f, 0),
                    new Vector3(site.Range(0.3f, 1.4f), 0.2f, site.Range(0.2f, 0.6f)), new Vector3(site.Range(-15, 15), site.Range(0, 360), 0));
        }
        foreach (var (x, z) in new[] { (-60f, 163f), (52f, 164f), (-108f, 168f), (110f, 172f) })
            site.DeadTree(On(x, z), 7, Color.FromHex("4A3B33"));
    }

    private static void Tram(Site site, Vector3 foot, float yaw)
    {
        using var _ = site.Enter(foot, yaw, roll: 4);
        var (red, cream) = (Color.FromHex("9C3B2E"), Color.FromHex("D9C69C"));
        site.Box(Surface.Metal, red, new Vector3(0, 1, 0), new Vector3(10, 1.2f, 2.4f));
        site.Glazing(new Color(0.12f, 0.11f, 0.11f), new Vector3(0, 2.03f, 0), new Vector3(9.7f, 1.06f, 2.2f), panes: 7);
        for (var x = -4.9f; x <= 5; x += 1.4f)
        {
            foreach (var z in new[] { -1.14f, 1.14f })
                site.Beam(Surface.Metal, cream, new Vector3(x, 1.5f, z), new Vector3(x, 2.6f, z), 0.14f);
        }
        site.Box(Surface.Metal, cream, new Vector3(0, 2.7f, 0), new Vector3(10.2f, 0.3f, 2.5f));
        site.Box(Surface.Metal, Color.FromHex("4A4744"), new Vector3(0, 0.35f, 0), new Vector3(7, 0.5f, 1.8f));
        site.Beam(Surface.Metal, Color.FromHex("4A4744"), new Vector3(0, 2.8f, 0), new Vector3(1.6f, 4.2f, 0), 0.07f);
    }

    /// <summary>Houses around both ends of the map. Without them, a player who searches too far aside would see bare land.</summary>
    private static void Outskirts(Site site)
    {
        foreach (var end in new[] { 0f, 180f })
        {
            using var _ = site.Enter(default, end);
            foreach (var side in new[] { -1, 1 })
            {
                for (var i = 0; i < 14; i++)
                {
                    // Built up from the depth of the river bed, into which the first of them reach.
                    var foot = new Vector3(side * (i % 2 * 38 + 258 + site.Range(-6, 6)), -5, 104 + i * 13 + site.Range(-3, 3));
                    FarHouse(site, foot, new Vector3(site.Range(13, 19), site.Range(15, 24) + i % 2 * 5, 11), side * 90, hasRoof: i % 3 != 0);
                }
            }
        }
        // The streets go on beside the square, low enough that no shadow reaches the places where soldiers stand.
        foreach (var end in new[] { 0f, 180f })
        {
            using var _ = site.Enter(default, end);
            foreach (var side in new[] { -1, 1 })
            {
                for (var i = 0; i < 16; i++)
                {
                    var (row, plot) = (i % 4, i / 4);
                    var foot = new Vector3(side * (155 + row * 24 + site.Range(-2, 2)), -1, 134 + plot * 25 + site.Range(-3, 3));
                    FarHouse(site, foot, new Vector3(site.Range(13, 18), 7 + row * 2 + site.Range(0, 4), 11), i % 2 * 90 + site.Range(-4, 4), hasRoof: i % 5 < 2);
                }
            }
        }
    }

    private static void Town(Site site)
    {
        // Rows of houses that fade into the smoke, most of them without a roof.
        foreach (var side in new[] { 0f, 180f })
        {
            using var _ = site.Enter(default, side);
            for (var i = 0; i < 46; i++)
            {
                var x = -230 + i % 23 * 21 + site.Range(-4, 4);
                var z = (i < 23 ? 246 : 292) + site.Range(-8, 8);
                if (MathF.Abs(x - 6) < 42 && z < 270)
                    continue;
                FarHouse(site, new Vector3(x, 0, z), new Vector3(site.Range(13, 19), site.Range(8, 22), 11), 0, hasRoof: i % 3 == 0);
            }
            for (var i = 0; i < 3; i++)
                site.Fire(new Vector3(-90 + i * 96, 12, 262), 5);
        }
    }

    /// <param name="yaw">The front looks towards -z at 0.</param>
    private static void FarHouse(Site site, Vector3 foot, Vector3 size, float yaw, bool hasRoof)
    {
        using var _ = site.Enter(foot, yaw);
        var color = site.Vary(site.Pick(Walls) * 0.85f);
        site.Block(Surface.Flats, color, default, size);
        if (hasRoof)
            site.Box(Surface.Sheet, Tile, new Vector3(0, size.Y + 2, 0), new Vector3(size.X + 1, 4, 12), default, new Vector2(1, 0.05f));
        else
            site.BrokenWall(new Vector3(0, size.Y, -5.3f), size.X, site.Range(1, 6), site.Range(1, 6), 0, color, 3.4f);
    }
}

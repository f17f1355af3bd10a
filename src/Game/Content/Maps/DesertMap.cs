using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A canyon with a crashed freighter and an adobe village below, and an old fort on the rim.</summary>
internal static partial class DesertMap
{
    private const float Floor = -14.89f;
    private const float Rim = 31.05f;

    private static readonly Color[] Layers =
        [Color.FromHex("A8552F"), Color.FromHex("C9773F"), Color.FromHex("E2A468"), Color.FromHex("B8623A"), Color.FromHex("D68B50"), Color.FromHex("9C4B2E")];

    private static readonly Color Sand = Color.FromHex("EBCB9B");
    private static readonly Color Stone = Color.FromHex("C08A62");
    private static readonly Color Ember = new(1, 0.55f, 0.24f);
    private static readonly Color DryGreen = Color.FromHex("8C8B4A");

    private static readonly HouseStyle Adobe = new()
    {
        Wall = Surface.Plaster,
        Color = Color.FromHex("EBCDA6"),
        Trim = Color.FromHex("4F7F86"),
        Roof = Color.FromHex("DDBB8F"),
        Window = new Vector2(0.8f, 1),
        HasShutters = true,
    };

    /// <summary>
    /// In all of a new player's first duels the opponent stands on one of two places. The river leads the eye past both, and what
    /// stands around it is either whole in the very first view or outside it.
    /// </summary>
    private static readonly Riverbed Wadi = new(
        (2, 104, 1, 0), (-1, 116, 3, 0.25f), (-3.6f, 128, 4, 0.5f), (-5, 138, 4.2f, 0.6f), (-3.7f, 145, 4.2f, 0.6f), (-0.5f, 150.5f, 4.2f, 0.6f), (1.1f, 157, 4, 0.6f),
        (-0.8f, 163.5f, 3.8f, 0.45f), (-4.7f, 170, 3.8f, 0.62f), (-6.9f, 178, 3.8f, 1.05f), (-7.1f, 185, 3.8f, 0.95f), (-5.6f, 192.5f, 3.4f, 0.45f), (-1.5f, 201, 3.2f, 0.5f),
        (4, 210, 3, 0.4f), (12, 222, 2.6f, 0.25f), (20, 236, 1, 0))
    {
        Silt = Color.FromHex("F4E0BC"),
        Bank = Color.FromHex("98603F"),
        Bed = Color.FromHex("B9794F"),
        WetBed = Color.FromHex("6E4630"),
        WaterDepth = 0.75f,
    };

    public static Landscape Make(bool isRich)
    {
        var land = new Terrain(Shape,
            new TerrainPad(5.28f, 154.97f, Floor, 13),
            new TerrainPad(-3.06f, 176.37f, Floor, 12),
            new TerrainPad(-30.9f, 190.78f, -14.367f, 5),
            new TerrainPad(24, 188.37f, -13.99f, 5),
            new TerrainPad(-2.08f, -176.57f, Rim, 12),
            // Here the soldier of the menu stands, kneels and lies.
            new TerrainPad(-9, -148, 30.89f, 3.8f, 6))
        {
            River = Wadi,
        };
        return new Landscape(Afternoon, 11, isRich,
            site => land.Build(site, Paint),
            Horizon,
            site => Valley(site, land),
            site => RimSide(site, land),
            site => Farm(site, land))
        {
            Looks = (new(Morning, Dress(SaltWorks)) { Tints = Saline }, new(Afternoon, Dress(RiverFarm))),
            Marks = isRich ? MapMarks.Desert(land) : null,
        };

        List<MapPiece> Dress(Action<Site, Terrain> build)
        {
            var site = new Site(12, isRich);
            build(site, land);
            return Site.Finish([site]);
        }
    }

    private static readonly MapAtmosphere Afternoon = new()
    {
        Sun = Vector3.Normalize(new Vector3(0.82f, -0.42f, 0.12f)),
        SunColor = new Color(1.3f, 1.05f, 0.76f),
        SkyLight = new Color(0.42f, 0.43f, 0.56f),
        GroundLight = new Color(0.42f, 0.27f, 0.18f),
        Horizon = Color.FromHex("F3D2A0"),
        Zenith = Color.FromHex("6E9CB8"),
        Clouds = 0.25f,
        Fog = Levels.Of(Maps.Desert).Fog!,
        Weather = Weather.Dust,
        Haze = (38, -3),
    };

    private static readonly MapAtmosphere Morning = Afternoon with
    {
        Sun = Vector3.Normalize(new Vector3(-0.78f, -0.6f, 0.15f)),
        SunColor = new Color(1.12f, 0.96f, 0.86f),
        Horizon = Color.FromHex("F0CFC0"),
        Zenith = Color.FromHex("6C8FC0"),
        Clouds = 0.45f,
    };

    /// <summary>Salt on the land, grey rock, whitewashed walls and dry leaves. The land is no brighter than sand is in the afternoon, or soldiers would stand out more.</summary>
    private static readonly Dictionary<Surface, Color> Saline = new()
    {
        [Surface.Ground] = new(0.95f, 1.09f, 1.38f),
        [Surface.Rock] = new(0.85f, 1.15f, 1.8f),
        [Surface.Plaster] = new(1.25f, 1.6f, 2.2f),
        [Surface.Leaves] = new(1.1f, 0.95f, 0.9f),
    };

    private static float Shape(float x, float z)
    {
        var dunes = Noise.Fractal(x / 34, z / 26, 3, 21);
        var valley = Floor + dunes * 1.1f;

        // The valley's end: ledges that climb towards the canyon's wall.
        var end = z - 172 - 9 * Noise.At(x / 23, 3, 22) + MathF.Max(0, MathF.Abs(x) - 62) * 0.42f;
        valley += Noise.Ledges(Math.Clamp(end * 0.32f, 0, 12), 3.4f, 0.2f) * Noise.Step(46, 72, MathF.Abs(x));
        valley += 13 * Noise.Step(206, 300, z + 13 * Noise.At(x / 31, 7, 23)) * (1 - 0.9f * Gap(x - 34));

        // The rim opposite, which falls in steps to the river.
        var edge = -z - 148 - 7 * Noise.At(x / 19, 11, 24);
        var rim = Noise.Step(-52, 0, edge);
        var high = Rim + dunes * 0.8f + Noise.Ledges(3.2f * Noise.At(x / 33, z / 24, 25) + 1.2f, 1.6f, 0.3f) * Noise.Step(14, 32, MathF.Abs(x));
        high += Noise.Ledges(Math.Clamp((edge - 28) * 0.3f, 0, 9), 3, 0.2f) * Noise.Step(30, 60, MathF.Abs(x));
        high += 12 * Noise.Step(58, 150, edge + 12 * Noise.At(x / 27, 2, 26)) * (1 - 0.8f * Gap(x + 20));
        var height = Noise.Mix(valley, high, Noise.Mix(rim, Noise.Ledges(rim, 0.2f, 0.25f), 0.85f));

        // Canyon walls along the sides.
        var wall = Noise.Step(158, 215, MathF.Abs(x) + 16 * Noise.At(z / 37, x > 0 ? 1 : 9, 27));
        return height + 12 * wall + 3 * Noise.Fractal(x / 90, z / 90, 2, 28) * Noise.Step(200, 300, MathF.Abs(x) + MathF.Abs(z) * 0.5f);
    }

    private static float Gap(float x) => 1 - Noise.Step(16, 52, MathF.Abs(x));

    private static (Surface Surface, Color Color) Paint(Vector3 at, Vector3 normal)
    {
        // Pale sand, red dust where the wind leaves it, and the track that the lorries came by.
        var drift = Noise.Fractal(at.X / 24, at.Z / 13, 3, 31);
        var sand = Color.Lerp(Sand, Stone, Math.Clamp(0.25f + drift * 1.3f, 0, 1));
        var track = MathF.Abs(at.X + 30 + 16 * MathF.Sin(at.Z / 34));
        sand = Color.Lerp(sand, Color.FromHex("F6DDB4"), 0.7f * (1 - Noise.Step(2, 9, track)));

        var layer = (at.Y + 40 + 1.5f * Noise.At(at.X / 40, at.Z / 40, 32)) / 2.3f;
        var isSteep = normal.Y < 0.74f;
        var bare = 1 - Noise.Step(isSteep ? 0.45f : 0.7f, 0.93f, normal.Y);
        var color = Color.Lerp(sand, Layers[(int)layer % Layers.Length], bare);
        return (isSteep ? Surface.Rock : Surface.Ground, color * (0.95f + 0.09f * Noise.Hash((int)(at.X * 3), (int)(at.Z * 3), 33)));
    }

    private static void Horizon(Site site)
    {
        // Mesas close the canyon, low ones in front, with gaps that the far buttes show through.
        (float X, float Z, float Radius, float Height)[] mesas =
        [
            (-36, 244, 27, 40), (-84, 252, 34, 52), (-128, 236, 30, 38), (-176, 214, 34, 58), (-14, 262, 18, 30), (104, 250, 32, 44), (150, 238, 34, 60), (196, 196, 36, 48),
            (-196, 140, 34, 50), (-204, 60, 40, 62), (-198, -30, 38, 66), (206, 112, 36, 54), (212, 30, 42, 70), (200, -60, 36, 74),
            (24, -246, 30, 92), (74, -250, 33, 84), (122, -236, 30, 96), (-66, -252, 36, 98), (-118, -240, 32, 86), (-166, -214, 36, 104), (170, -196, 34, 90), (-196, -120, 34, 84),
        ];
        foreach (var (x, z, radius, height) in mesas)
            site.Butte(new Vector3(x, -20, z), new Vector2(radius * site.Range(0.95f, 1.2f), radius * site.Range(0.8f, 1)), height, Layers, 26, 0.4f);
        (float X, float Z, float Radius, float Height)[] buttes =
        [
            (44, 352, 22, 84), (-30, 400, 34, 104), (104, 405, 30, 98), (-150, 380, 46, 100), (178, 330, 46, 84), (-270, 250, 44, 104), (190, 440, 50, 96),
            (-20, -345, 26, 140), (-110, -360, 44, 150), (70, -390, 40, 156), (180, -330, 40, 140), (-260, -260, 48, 140), (290, 60, 50, 110), (-300, 40, 50, 112),
        ];
        foreach (var (x, z, radius, height) in buttes)
            site.Butte(new Vector3(x, -20, z), new Vector2(radius, radius * site.Range(0.7f, 1.1f)), height, Layers, 18);
        // A natural arch stands in the gap at the valley's end.
        site.Butte(new Vector3(14, -20, 268), new Vector2(9, 11), 52, Layers, 12, 0.35f);
        site.Butte(new Vector3(58, -20, 274), new Vector2(11, 12), 56, Layers, 12, 0.35f);
        site.Butte(new Vector3(36, 25, 271), new Vector2(31, 9), 12, Layers, 16, 0.02f);
        site.Box(Surface.Rock, Layers[0] * 0.8f, new Vector3(36, 25.5f, 271), new Vector3(40, 2, 11));
    }

    private static void Valley(Site site, Terrain land)
    {
        Freighter(site, land.Point(37, 180.5f));
        Village(site, land);

        site.WatchTower(land.Point(88, 166), 6.5f, -8, Color.FromHex("8A6242"));
        site.Lorry(land.Point(-21, 181), 24, Color.FromHex("7C8259"));
        site.Net(land.Point(-17.3f, 187.5f), 8, 5, 3, Color.FromHex("8F8155"));
        for (var i = 0; i < 5; i++)
            site.Crate(land.Point(-17 + i % 3 * 1.3f, 186 + i / 3 * 1.2f), site.Range(0.8f, 1.1f), site.Range(-12, 12));
        site.Crate(land.Point(-16, 186.5f) + new Vector3(0, 1, 0), 0.8f, 20);
        site.Sandbags(land.Point(12, 187), 5, 8, 2);
        site.Sandbags(land.Point(-21, 164), 4, -12, 1);
        Camp(site, land);

        // Flat rocks in the open: the best places to lie on.
        foreach (var (x, z, radius, height) in new[] { (-52f, 158f, 4.5f, 3.6f), (46, 161, 4, 3), (66, 170, 5.5f, 5), (-92, 163, 5, 3.4f), (113, 178, 6, 5), (-113, 184, 6, 5.4f), (15, 204, 5, 4.2f), (-15, 200, 6, 6.4f), (85, 184, 6, 4.5f) })
            Outcrop(site, land.Point, x, z, radius, height);

        foreach (var (x, z, height) in new[] { (-44f, 171f, 7.5f), (-47.5f, 174f, 6f), (-83, 170, 7), (14, 198, 5), (18, 201, 5.7f), (62, 203, 7), (-8, 203, 5.2f), (108, 171, 6) })
            site.Palm(land.Point(x, z), height);
        Wild(site, land, 1);
    }

    /// <summary>The open ground in front of the lorry, where a new player looks first.</summary>
    private static void Camp(Site site, Terrain land)
    {
        var bone = Color.FromHex("EFE4CB");
        // Wheel ruts from the valley to the lorry, and past the village.
        Ruts(site, land, [new(-12, 128), new(-16, 142), new(-23, 154), new(-29, 168), new(-27, 180)]);
        Ruts(site, land, [new(-23, 154), new(-33, 152.5f), new(-44, 149.5f), new(-57, 147)]);

        using (site.Enter(land.Point(-11.6f, 168.4f)))
        {
            // A campfire with logs to sit on; the embers still glow.
            site.Lamp(new Vector3(0, 0.5f, 0), Ember, 8, 1.3f);
            for (var i = 0; i < 9; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / 9);
                site.Lump(Surface.Rock, site.Vary(Stone * 0.8f), new Vector3(cos * 0.75f, 0.06f, sin * 0.75f), new Vector3(0.4f, 0.3f, 0.34f), 0.3f, 6, 3);
            }
            site.Patch(Surface.Ground, Color.FromHex("3F362F"), new Vector3(0, 0.01f, 0), 1, 1, 20);
            foreach (var (x, z, yaw) in new[] { (-2f, 0.4f, 80f), (1.9f, 0.8f, 110f), (0.3f, 2.1f, 5f) })
            {
                var (sin, cos) = MathF.SinCos(yaw * Angles.ToRadians);
                var half = new Vector3(cos, 0, -sin) * 0.9f;
                site.Pipe(Surface.Wood, Color.FromHex("8A6A4C"), new Vector3(x, 0.17f, z) - half, new Vector3(x, 0.17f, z) + half, 0.19f, 7);
            }
        }
        using (site.Enter(land.Point(2.4f, 168.5f), 35))
        {
            // The bones of an ox.
            site.Pipe(Surface.Plaster, bone, new Vector3(-1.1f, 0.22f, 0), new Vector3(1, 0.3f, 0), 0.06f, 6);
            for (var i = 0; i < 6; i++)
            {
                foreach (var side in new[] { -1, 1 })
                {
                    var bend = new Vector3(-0.9f + i * 0.3f, 0.62f - i * 0.03f, side * 0.42f);
                    site.Beam(Surface.Plaster, bone, new Vector3(-0.9f + i * 0.3f, 0.25f, 0), bend, 0.045f);
                    site.Beam(Surface.Plaster, bone, bend, new Vector3(-0.85f + i * 0.3f, 0.02f, side * 0.55f), 0.04f);
                }
            }
            site.Box(Surface.Plaster, bone, new Vector3(-1.6f, 0.2f, 0.1f), new Vector3(0.62f, 0.3f, 0.3f), new Vector3(0, 20, 8), new Vector2(0.7f, 0.7f));
            foreach (var side in new[] { -1, 1 })
                site.Pipe(Surface.Plaster, bone * 0.9f, new Vector3(-1.4f, 0.34f, 0.1f), new Vector3(-1.5f, 0.62f, 0.1f + side * 0.62f), 0.05f, 6, 0.01f);
        }
        // The posts of an old fence.
        for (var i = 0; i < 9; i++)
        {
            var foot = land.Point(-37 + i * 2.5f, 148 + i * 0.35f);
            site.Beam(Surface.Wood, Color.FromHex("7D6250"), foot, foot + new Vector3(site.Range(-0.25f, 0.25f), site.Range(0.5f, 1.1f), site.Range(-0.2f, 0.2f)), 0.11f);
        }
        foreach (var (x, z, height) in new[] { (-38f, 164f, 4.6f), (18.4f, 197.6f, 4f), (-17f, 193f, 5f), (16.6f, 151f, 3.6f), (54f, 188f, 4.4f), (-97f, 158f, 4.8f), (99f, 176f, 4.2f) })
            site.Cactus(land.Point(x, z), height, Color.FromHex("6F8351"));
        foreach (var (x, z, size) in new[] { (-20f, 146f, 1.5f), (18f, 146f, 1.9f), (-6f, 151f, 0.7f), (22f, 168f, 0.9f), (-17f, 172f, 0.8f), (9f, 180f, 0.6f) })
            site.Boulders(land.Point, x, z, size, Stone);
        for (var i = 0; i < 60; i++)
        {
            var place = land.Point(site.Range(-30, 30), site.Range(138, 200));
            using var washedAway = site.Omitted(Wadi.Depth(place.X, place.Z) > 0);
            site.Grass(place, site.Range(0.3f, 0.6f), Color.FromHex("BDA35E"), 8);
        }
        foreach (var (x, z) in new[] { (-22f, 163f), (2f, 147f), (16f, 185f) })
            site.Pebbles(land, new Vector2(x, z), 5, Stone, 26);
    }

    /// <summary>
    /// What is left of a farm. A new player's first opponents stand behind its walls, in cover to the hip, and the others around
    /// them are as good a place to search. No wall hides any of the places of later duels.
    /// </summary>
    private static void Farm(Site site, Terrain land)
    {
        var mud = Color.FromHex("C99B6C");
        using (site.Enter(land.Point(5.28f, 154.97f), 25))
        {
            Room();
            Wall((3.2f, 2.9f, 1), (4.2f, 2.9f, 1.7f), (5.4f, 2.9f, 2.5f), (5.4f, 1.6f, 1.9f), (5.4f, 0.3f, 0.9f), (5.4f, -0.5f, 0.6f));
            Fallen((2.4f, 2.5f, 0.7f), (2.9f, 2, 0.45f), (3.1f, -1.6f, 0.5f), (-1.3f, -1.9f, 0.4f), (5, -1, 0.5f), (-2, 0, 0.4f));
            Jar(site, new Vector3(4.5f, 0, 2.1f), 1);
            Jar(site, new Vector3(3.9f, 0, 2.3f), 0.8f);
        }
        using (site.Enter(land.Point(-3.06f, 176.37f), 25))
        {
            Wall((-0.2f, -1.4f, 0.7f), (0, -1.4f, 1), (0.3f, -1.4f, 1.02f), (0.4f, -1.4f, 1.2f), (1.1f, -1.4f, 1.2f), (1.25f, -1.4f, 1), (1.65f, -1.4f, 1.05f), (1.8f, -1.4f, 1.5f), (2.2f, -1.4f, 1.6f), (2.2f, -2, 1.2f), (2.2f, -2.15f, 0.8f), (2.2f, -2.7f, 0.6f));
            Fallen((-0.7f, -1.6f, 0.4f), (1.7f, -3, 0.45f), (2.9f, -2.6f, 0.3f));
        }
        using (site.Enter(land.Point(4.9f, 180.9f), 20))
        {
            Wall((-1.5f, 0, 0.7f), (-0.7f, 0, 1.5f), (0.4f, 0, 1.4f), (1.2f, 0, 0.8f));
            Fallen((1.8f, 0.1f, 0.35f), (-2, -0.3f, 0.3f));
        }
        foreach (var (x, z, size, height) in new[] { (11.3f, 179.2f, 2f, 1.6f), (12.5f, 178.6f, 1f, 0.7f), (7.4f, 166.3f, 2f, 1.5f), (12.6f, 168, 2.4f, 2f), (11, 167.2f, 1.4f, 1f) })
            site.Lump(Surface.Rock, site.Vary(Stone), land.Point(x, z) + new Vector3(0, height * 0.2f, 0), new Vector3(size, height * 1.6f, size * 0.9f), 0.2f, 8, 5);
        foreach (var (x, z, height) in new[] { (-14.3f, 178.2f, 5.2f), (-12.4f, 182f, 5.4f), (-13.4f, 185.4f, 4.4f) })
            site.Palm(land.Point(x, z), height);
        // Another like the first, but none of them stands there. It comes into view after a few duels.
        using (site.Enter(land.Point(EmptyRoom.X, EmptyRoom.Y), 25))
            Room();

        void Room()
        {
            Wall((2.2f, 2.9f, 0.9f), (0.8f, 2.9f, 1.7f), (-1, 2.9f, 2.2f), (-2.2f, 2.9f, 2.6f), (-2.2f, 2.2f, 1.7f), (-2.2f, 1.4f, 0.9f), (-2.2f, 0.6f, 0.7f));
            Wall((-1, -1.45f, 0.95f), (0.2f, -1.45f, 1.2f), (1.4f, -1.45f, 1.15f), (2.8f, -1.45f, 0.75f));
        }

        void Wall(params ReadOnlySpan<(float X, float Z, float Height)> way) => site.WornWall(site.Vary(mud, 0.05f), way);

        void Fallen(params ReadOnlySpan<(float X, float Z, float Size)> pieces)
        {
            using var dressing = site.Dressing();
            foreach (var (x, z, size) in pieces)
                site.Lump(Surface.Rock, site.Vary(mud), new Vector3(x, size * 0.2f, z), new Vector3(size * 1.3f, size * 0.9f, size), 0.25f, 7, 4);
        }
    }

    private static void Jar(Site site, Vector3 foot, float size)
    {
        using var dressing = site.Dressing();
        using var _ = site.Enter(foot, scale: size);
        var clay = site.Vary(Color.FromHex("A8603C"));
        (float Height, float Radius)[] rings = [(0, 0.16f), (0.3f, 0.3f), (0.55f, 0.26f), (0.75f, 0.12f), (0.86f, 0.17f)];
        for (var i = 0; i + 1 < rings.Length; i++)
            site.Pillar(Surface.Plaster, clay, new Vector3(0, rings[i].Height, 0), rings[i].Radius, rings[i + 1].Radius, rings[i + 1].Height - rings[i].Height, 10, hasEnds: i + 2 == rings.Length);
    }

    /// <summary>Two wheel tracks along a Catmull-Rom spline through the given spots.</summary>
    private static void Ruts(Site site, Terrain land, Vector2[] way)
    {
        const int Steps = 10;
        var spots = new List<Vector2>();
        for (var leg = 0; leg + 1 < way.Length; leg++)
        {
            var (before, after) = (way[Math.Max(leg - 1, 0)], way[Math.Min(leg + 2, way.Length - 1)]);
            var (from, to) = (way[leg], way[leg + 1]);
            for (var i = 0; i < Steps; i++)
            {
                var t = i / (float)Steps;
                spots.Add(0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * t * t + (3 * from - before - 3 * to + after) * t * t * t));
            }
        }
        Vector3 On(int i, float aside)
        {
            var along = Vector2.Normalize(spots[Math.Min(i + 1, spots.Count - 1)] - spots[Math.Max(i - 1, 0)]);
            var spot = spots[i] + new Vector2(along.Y, -along.X) * aside;
            return land.Point(spot.X, spot.Y) + new Vector3(0, 0.03f, 0);
        }
        foreach (var wheel in new[] { -0.95f, 0.95f })
        {
            for (var i = 0; i + 1 < spots.Count; i++)
            {
                // Pressed sand is a little darker than what lies around it, and the ruts fade at both ends.
                var left = Math.Min(Math.Min(i, spots.Count - 2 - i) / 6f, 1);
                site.Quad(Surface.Ground, Paint(On(i, wheel), Vector3.UnitY).Color * (1 - left * site.Range(0.07f, 0.13f)),
                    On(i, wheel - 0.17f), On(i + 1, wheel - 0.17f), On(i + 1, wheel + 0.17f), On(i, wheel + 0.17f));
            }
        }
    }

    private static void Outcrop(Site site, Func<float, float, Vector3> on, float x, float z, float radius, float height)
    {
        var foot = on(x, z);
        const float Below = 1.6f;
        site.Butte(foot - new Vector3(0, Below, 0), new Vector2(radius * 1.25f, radius), height + Below, Layers, 13, 0.25f, Sand);
        site.Boulders(on, x + radius * 1.5f, z - radius * 0.5f, site.Range(0.9f, 1.6f), Stone);
        for (var i = 0; i < 5; i++)
            site.Grass(foot + new Vector3(site.Range(-0.6f, 0.6f) * radius, height, radius * site.Range(0.2f, 0.6f)), 0.5f, Color.FromHex("C2A860"), 8);
    }

    private static void Wild(Site site, Terrain land, int side)
    {
        // Plants and stones gather in a few places, with bare sand between them.
        (float X, float Z)[] nests = [(-64, 158), (-30, 147), (20, 145), (52, 152), (78, 181), (104, 160), (-104, 162), (-122, 178), (8, 199), (-38, 200), (124, 184), (58, 203)];
        foreach (var (x, z) in nests)
        {
            site.Boulders(On, x + 2, z, site.Range(1.2f, 2.6f), Stone);
            for (var i = 0; i < 9; i++)
            {
                using var few = site.Dressing(i >= 3);
                var (dx, dz) = (site.Range(-7, 7), site.Range(-5, 5));
                var place = On(x + dx, z + dz);
                if (i % 3 == 0)
                    site.Shrub(place, site.Range(0.5f, 1.1f), DryGreen);
                else
                    site.Grass(place, site.Range(0.4f, 0.8f), Color.FromHex("C2A860"), 12);
            }
        }
        using var dressing = site.Dressing();
        for (var i = 0; i < 240; i++)
        {
            var (x, z) = (site.Range(-135, 135), site.Range(140, 205));
            if (Noise.At(x / 14, z / 14, 44 + side) < 0.1f)
                continue;
            var place = On(x, z);
            if (i % 2 == 0)
                site.Lump(Surface.Rock, site.Vary(Stone, 0.15f), place, new Vector3(site.Range(0.2f, 0.7f), site.Range(0.15f, 0.4f), 0.4f), 0.3f, 5, 3);
            else
                site.Grass(place, site.Range(0.3f, 0.6f), Color.FromHex("B99C58"), 7);
        }

        Vector3 On(float x, float z) => new(x, land.At(x * side, z * side), z);
    }

    private static void Village(Site site, Terrain land)
    {
        (float X, float Z, float Width, float Height, float Depth, float Yaw)[] houses =
        [
            (-58, 178, 11, 3.6f, 8, 4), (-70, 181, 9, 6.6f, 8, -3), (-59, 189, 10, 7, 8, 2), (-82, 183, 10, 4, 9, 6), (-94, 180, 8, 5.2f, 7, 10), (-76, 194, 13, 8.6f, 8, 0),
        ];
        foreach (var (x, z, width, height, depth, yaw) in houses)
        {
            var foot = land.Point(x, z - depth / 2);
            foot = new Vector3(x, foot.Y, z);
            site.House(foot, new Vector3(width, height, depth), Adobe, yaw);
            using var _ = site.Enter(foot, yaw);
            site.Glow(new Vector3(0, 2.2f, -depth / 2 - 1), Ember, 7, 1.2f);
            for (var beam = -width / 2 + 0.8f; beam < width / 2 - 0.4f; beam += 1.25f)
                site.Pipe(Surface.Wood, Color.FromHex("6B4A33"), new Vector3(beam, height - 0.55f, -depth / 2 - 0.5f), new Vector3(beam, height - 0.55f, -depth / 2 + 0.3f), 0.09f, 6);
        }
        // The bell tower with its dome.
        using (site.Enter(land.Point(-66, 199)))
        {
            site.Block(Surface.Plaster, Adobe.Color * 1.1f, new Vector3(0, -3, 0), new Vector3(5, 17, 5), 0, new Vector2(0.86f, 0.86f));
            foreach (var (x, z) in new[] { (-1.8f, -1.8f), (1.8f, -1.8f), (1.8f, 1.8f), (-1.8f, 1.8f) })
                site.Block(Surface.Plaster, Adobe.Color * 1.1f, new Vector3(x, 14, z), new Vector3(0.7f, 2.6f, 0.7f));
            site.Block(Surface.Plaster, Adobe.Color, new Vector3(0, 16.6f, 0), new Vector3(4.8f, 0.5f, 4.8f));
            site.Pillar(Surface.Metal, Color.FromHex("5E8E8C"), new Vector3(0, 17.1f, 0), 2, 1.5f, 1, 12);
            site.Pillar(Surface.Metal, Color.FromHex("5E8E8C"), new Vector3(0, 18.1f, 0), 1.5f, 0.1f, 1.2f, 12);
            site.Pillar(Surface.Metal, Color.FromHex("C9A24B"), new Vector3(0, 14.6f, 0), 0.8f, 0.4f, 1, 10);
        }
    }

    /// <summary>A freight plane, broken in two behind the wing, its tail high over the sand.</summary>
    private static void Freighter(Site site, Vector3 foot)
    {
        var skin = Color.FromHex("C8C4B6");
        var stripe = Color.FromHex("B5482E");
        var soot = Color.FromHex("3A332E");
        using var _ = site.Enter(foot, -16);
        using (site.Enter(new Vector3(-8, 1.5f, 0), 0, 0, 4))
        {
            Hull(site, -9, 8, 2.3f, skin, stripe, nose: true);
            // The wing lies on the sand towards the viewer.
            Wing(site, new Vector3(1.5f, 1.1f, -1.5f), new Vector3(5, -1.1f, -15), 5.4f, 2.4f, skin * 0.95f);
            Wing(site, new Vector3(1.5f, 1.6f, 1.5f), new Vector3(4, 5.5f, 16), 5.4f, 2.2f, skin * 0.9f);
            Engine(site, new Vector3(1, 0.1f, -7.2f), skin, soot);
        }
        using (site.Enter(new Vector3(10, 2.2f, 2.2f), 24, 0, -9))
        {
            Hull(site, -6, 9, 2.3f, skin, stripe, nose: false);
            var fin = stripe;
            site.Loft(Surface.Metal, fin, [Plate(3.5f, 9.4f, 1.5f, 0.24f), Plate(7.4f, 10.6f, 8.6f, 0.12f)]);
            Wing(site, new Vector3(8, 1, 0), new Vector3(9.4f, 1.2f, -6.4f), 2.8f, 1.5f, skin);
            Wing(site, new Vector3(8, 1, 0), new Vector3(9.4f, 1.2f, 6.4f), 2.8f, 1.5f, skin);
        }
        for (var i = 0; i < 26; i++)
        {
            using var dressing = site.Dressing(i >= 8);
            var place = new Vector3(site.Range(-4, 14), 0.12f, site.Range(-9, 3));
            site.Box(Surface.Metal, site.Vary(site.Pick(skin, soot, stripe), 0.2f), place, new Vector3(site.Range(0.3f, 1.4f), 0.06f, site.Range(0.2f, 0.8f)), new Vector3(site.Range(-30, 30), site.Range(0, 360), 12));
        }
        for (var i = 0; i < 6; i++)
            site.Crate(new Vector3(2 + i * 1.1f, 0.02f, -3.4f - i % 2 * 1.3f), site.Range(0.7f, 1.1f), site.Range(0, 60));
    }

    private static Vector3[] Plate(float from, float to, float y, float thick) =>
        [new(from, y, -thick), new(from, y, thick), new(to, y, thick), new(to, y, -thick)];

    private static void Hull(Site site, float from, float to, float radius, Color skin, Color stripe, bool nose)
    {
        const int Sides = 14;
        var builder = site.Begin(Surface.Metal, skin, default, default);
        var rings = (int)((to - from) / 1.5f);
        Vector3 Corner(int ring, int side)
        {
            var t = ring / (float)rings;
            var end = nose ? 1 - t : t;
            var narrow = nose ? MathF.Sqrt(MathF.Max(0.001f, 1 - MathF.Pow(MathF.Max(0, end * 1.6f - 0.6f), 2))) : 1 - 0.72f * MathF.Pow(end, 1.7f);
            var torn = (nose ? ring == rings : ring == 0) ? Noise.Hash(side % Sides, ring, 3) * 1.3f : 0;
            var around = MathF.Tau * (side % Sides) / Sides;
            var lift = nose ? 0 : radius * (1 - narrow) * 0.7f;
            return new Vector3(from + (to - from) * t + (nose ? torn : -torn), MathF.Sin(around) * radius * narrow + lift, -MathF.Cos(around) * radius * narrow);
        }
        for (var ring = 0; ring < rings; ring++)
        {
            for (var side = 0; side < Sides; side++)
            {
                var isCockpit = nose && ring == 1 && side is > 0 and < 6;
                var isWindow = isCockpit || side is 1 or 5 && ring % 2 == 1 && ring is > 1 && ring < rings - 1;
                builder.Color = (side is 0 or 6 ? stripe : isWindow ? skin * 0.45f : skin) * (0.9f + 0.14f * Noise.Hash(ring, side, 4));
                var (a, b, c, d) = (Corner(ring, side), Corner(ring, side + 1), Corner(ring + 1, side + 1), Corner(ring + 1, side));
                builder.Quad(a, b, c, d);
                // The inside, seen through the torn end.
                builder.Color = skin * 0.25f;
                builder.Quad(d * 0.995f, c * 0.995f, b * 0.995f, a * 0.995f);
            }
        }
    }

    private static void Wing(Site site, Vector3 root, Vector3 tip, float rootDepth, float tipDepth, Color color)
    {
        var (half, end) = (new Vector3(rootDepth / 2, 0, 0), new Vector3(tipDepth / 2, 0, 0));
        var (thick, thin) = (new Vector3(0, 0.32f, 0), new Vector3(0, 0.12f, 0));
        Vector3[] inner = [root - half, root + thick, root + half, root - thick];
        Vector3[] outer = [tip - end, tip + thin, tip + end, tip - thin];
        if (tip.Z < root.Z)
        {
            Array.Reverse(inner);
            Array.Reverse(outer);
        }
        site.Loft(Surface.Metal, color, [inner, outer]);
    }

    private static void Engine(Site site, Vector3 middle, Color skin, Color soot)
    {
        site.Pipe(Surface.Metal, skin * 0.9f, middle - new Vector3(1.6f, 0, 0), middle + new Vector3(1.4f, 0, 0), 0.75f, 12, 0.45f);
        site.Pipe(Surface.Metal, soot, middle - new Vector3(1.7f, 0, 0), middle - new Vector3(1.55f, 0, 0), 0.6f, 12);
        foreach (var angle in new[] { 20f, 110f, 200f, 290f })
        {
            var (sin, cos) = MathF.SinCos(angle * Angles.ToRadians);
            site.Beam(Surface.Metal, soot, middle - new Vector3(1.8f, 0, 0), middle + new Vector3(-1.9f, sin * 1.7f, cos * 1.7f), 0.22f, 0.05f);
        }
    }

    /// <summary>The rim, in a frame turned by 180 degrees: laid out as seen from the valley.</summary>
    private static void RimSide(Site site, Terrain land)
    {
        using var _ = site.Enter(default, 180);
        Vector3 On(float x, float z) => new(x, land.At(-x, -z), z);
        Fort(site, On);
        site.WatchTower(On(-46, 170), 5, 6, Color.FromHex("8A6242"));
        site.WatchTower(On(98, 168), 5.5f, -10, Color.FromHex("8A6242"));
        site.Lorry(On(-19, 187), -14, Color.FromHex("8C7B56"), isWreck: true);
        foreach (var (x, z, width, height) in new[] { (-84f, 177f, 10f, 4f), (-97, 181, 8, 6.4f), (-73, 186, 9, 5.6f), (75, 188, 10, 4.6f) })
            site.House(On(x, z - 4) with { Z = z }, new Vector3(width, height, 7), Adobe, site.Range(-6, 6));
        foreach (var (x, z, radius, height) in new[] { (-63f, 163f, 5f, 3.2f), (-8, 189, 5, 3.8f), (13, 171, 4, 2.6f), (81, 173, 5, 3.6f), (112, 186, 6, 5), (-117, 170, 5.5f, 4), (-33, 163, 4, 2.4f) })
            Outcrop(site, On, x, z, radius, height);
        site.Net(On(-29.5f, 190), 7, 5, 2.8f, Color.FromHex("8F8155"));
        site.Sandbags(On(-8, 171), 3.5f, 10, 1);
        foreach (var (x, z) in new[] { (-38.6f, 187.4f), (-110, 176), (84, 181), (118, 178) })
            site.DeadTree(On(x, z), 6, Color.FromHex("7D6250"));
        Wild(site, land, -1);
    }

    private static void Fort(Site site, Func<float, float, Vector3> on)
    {
        var wall = Adobe with { Color = Color.FromHex("E9D6B8"), HasShutters = false };
        var foot = on(46, 180);
        using var _ = site.Enter(foot, -6);
        // Curtain wall between two round towers, with a gate that has lost its doors.
        foreach (var (x, width) in new[] { (-12.5f, 15f), (12.5f, 15f) })
        {
            site.Block(Surface.Plaster, wall.Color, new Vector3(x, -4, 0), new Vector3(width, 10.5f, 3));
            for (var merlon = -width / 2 + 0.8f; merlon < width / 2; merlon += 3.1f)
                site.Block(Surface.Plaster, wall.Color * 1.05f, new Vector3(x + merlon, 6.5f, 1.25f), new Vector3(1.3f, 0.9f, 0.5f));
        }
        site.Block(Surface.Plaster, wall.Color * 1.04f, new Vector3(0, 4.6f, 0), new Vector3(10.4f, 3, 3.4f));
        site.Box(Surface.Wood, new Color(0.1f, 0.07f, 0.06f), new Vector3(0, 2.2f, 1.2f), new Vector3(10, 5, 0.4f));
        foreach (var x in new[] { -21f, 21f })
        {
            site.Pillar(Surface.Plaster, wall.Color * 0.97f, new Vector3(x, -4, 1), 4.3f, 3.6f, 13.5f, 16);
            site.Pillar(Surface.Plaster, wall.Color * 1.08f, new Vector3(x, 8.6f, 1), 3.95f, 3.95f, 0.5f, 16);
            for (var i = 0; i < 9; i++)
            {
                var around = MathF.Tau * i / 16 - 0.05f;
                site.Block(Surface.Plaster, wall.Color * 1.05f, new Vector3(x + MathF.Cos(around) * 3.5f, 9.5f, 1 + MathF.Sin(around) * 3.5f), new Vector3(0.8f, 0.9f, 0.6f), -around * Angles.ToDegrees + 90);
            }
        }
        // The keep behind the wall, with rubble beside it.
        site.House(new Vector3(3, 0, 13), new Vector3(16, 13, 9), wall);
        site.Lamp(new Vector3(3, 4, 7), Ember, 13, 1.3f);
        site.Rubble(new Vector3(14, 0, 10), 5, 3, wall.Color);
        site.Pipe(Surface.Wood, Color.FromHex("6B4A33"), new Vector3(3, 13, 13), new Vector3(3, 21, 13), 0.12f, 6);
        site.Quad(Surface.Cloth, Color.FromHex("B5482E"), new Vector3(3, 18.4f, 13), new Vector3(3, 20.8f, 13), new Vector3(7.2f, 20.3f, 13.4f), new Vector3(7, 18.2f, 13.6f));
    }
}

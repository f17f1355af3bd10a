using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Ledges over a deep valley on a blue morning: a cable-car station, and a radar post across from it.</summary>
internal static partial class SnowMap
{
    private const float Deck = 103.6f;
    private const float Roof = 113.05f;

    private static readonly Color White = Color.FromHex("EEF3FA");
    private static readonly Color Shade = Color.FromHex("D3DFF0");
    private static readonly Color Stone = Color.FromHex("5C616E");

    // Paler than the uniforms that are seen against it.
    private static readonly Color[] Granite = [Stone * 1.3f, Stone * 1.65f, Stone * 1.45f, Stone * 1.8f];
    private static readonly Color Fir = Color.FromHex("2F4B47");
    private static readonly Color Larch = Color.FromHex("7A5138");
    private static readonly Color Red = Color.FromHex("C0392F");
    private static readonly Color Steel = Color.FromHex("7C8894");
    private static readonly Color Felt = Color.FromHex("3F444D");

    private static readonly HouseStyle Chalet = new()
    {
        Wall = Surface.Wood,
        Color = Larch,
        Trim = Color.FromHex("E8E0D0"),
        HasShutters = true,
        Lit = 0.45f,
    };

    private static readonly HouseStyle Station = new()
    {
        Wall = Surface.Concrete,
        Color = Color.FromHex("A9ADB2"),
        Trim = Red,
        Roof = Felt,
        Window = new Vector2(1.7f, 1.5f),
        Lit = 0.5f,
    };

    private static readonly (float X, float Z, float Radius, float Height)[] Summits =
    [
        (-64, 335, 120, 168), (70, 350, 135, 186), (186, 320, 110, 160), (-190, 300, 125, 178), (0, 440, 170, 214), (-330, 170, 130, 190), (330, 180, 130, 184),
        (44, -335, 125, 172), (-84, -350, 130, 190), (170, -320, 110, 160), (-205, -300, 120, 176), (-10, -450, 170, 216), (-330, -110, 130, 180), (320, -150, 130, 186),
    ];

    private static readonly (float X, float Z, float Radius, float Height)[] StationCrags =
        [(-40, 160, 5, 3.5f), (42, 162, 5, 3), (70, 159, 6, 4), (-92, 166, 7, 5), (106, 172, 6, 4.6f), (46, 190, 7, 6), (-46, 195, 8, 7), (-108, 184, 7, 6), (-68, 160, 4, 2.6f)];

    private static readonly (float X, float Z, float Radius, float Height)[] RadarCrags =
        [(-40, 163, 5, 3.4f), (36, 166, 5, 3.6f), (66, 161, 6, 4), (-98, 168, 7, 5), (104, 184, 7, 5), (-14, 164, 4, 2.4f), (-70, 190, 7, 6)];

    private static readonly (float X, float Z, float Width, float Depth, float Yaw)[] StationHuts =
        [(-58, 177, 9, 7, 3), (-76, 183, 8, 6, -7), (60, 182, 9, 7, -4), (92, 179, 8, 7, 8)];

    private static readonly (float X, float Z, float Width, float Depth, float Yaw)[] RadarHuts =
        [(-84, 182, 9, 7, 6), (56, 181, 8, 6, -5), (-46, 187, 9, 7, 2)];

    private static readonly (float X, float Z, float Height, float Yaw)[] StationTowers = [(76, 174, 5, -6)];

    private static readonly (float X, float Z, float Height, float Yaw)[] RadarTowers = [(-62, 171, 5, 6), (84, 173, 4.5f, -8)];

    private static readonly MapAtmosphere Atmosphere = new()
    {
        Sun = Vector3.Normalize(new Vector3(-0.75f, -0.55f, 0.1f)),
        SunColor = new Color(1.45f, 1.23f, 1.01f),
        SkyLight = new Color(0.46f, 0.59f, 0.86f),
        GroundLight = new Color(0.46f, 0.52f, 0.66f),
        Horizon = Color.FromHex("F2F5FA"),
        Zenith = Color.FromHex("5F93CC"),
        Clouds = 0.2f,
        Fog = Levels.Of(Maps.Snow).Fog!,
        Wind = new Vector3(1, 0, 0.1f),
        Weather = Weather.Snow,
        Haze = (118, 118),
    };

    public static Landscape Make(bool isRich)
    {
        var land = new Terrain(Shape, new TerrainPad(-4, 180, Deck - 0.15f, 23, 10), new TerrainPad(30, 177, Deck + 1, 6.5f, 5), new TerrainPad(6, -184, 105, 15, 10));
        return new Landscape(Atmosphere, 23, isRich,
            site => land.Build(site, (at, normal) => Paint(land, at, normal)),
            site => Peaks(site, land),
            site => StationSide(site, land),
            site => RadarSide(site, land),
            Cableway,
            Cover)
        {
            Marks = isRich ? MapMarks.Snow(land) : null,
        };
    }

    private static float Shape(float x, float z)
    {
        var side = z > 0 ? 1 : 2;
        var outwards = MathF.Abs(z);
        var back = outwards - 150 - 7 * Noise.At(x / 24, side * 5, 40) - 3 * Noise.At(x / 9, side * 7, 41);
        var climb = back * 0.34f + 5.5f * Noise.At(x / 27, z / 21, 42) + 2 * Noise.At(x / 11, z / 13, 51);
        var shelf = 98 + Noise.Ledges(Math.Clamp(climb, 0, 19), 4.6f, 0.2f);
        var drift = 0.4f * Noise.Fractal(x / 15, z / 15, 2, 43);
        var fall = Noise.Step(-58, 0, back);
        var valley = 34 + 8 * Noise.Fractal(x / 50, z / 50, 3, 44);
        var height = Noise.Mix(valley, shelf + drift, Noise.Mix(fall, Noise.Ledges(fall, 0.14f, 0.3f), 0.7f));

        // The land swells towards the peaks.
        height += Noise.Step(212, 420, outwards) * 26 + Noise.Step(150, 330, MathF.Abs(x)) * 36 * (1 + 0.5f * Noise.At(x / 120, z / 120, 45));
        return height + Scree(x, z);
    }

    /// <summary>Height of the scree around the peaks, so that they rise out of the land instead of standing on it.</summary>
    private static float Scree(float x, float z)
    {
        const float Reach = 90, Rise = 60;
        var highest = 0f;
        foreach (var summit in Summits)
        {
            var near = 1 - MathF.Sqrt((x - summit.X) * (x - summit.X) + (z - summit.Z) * (z - summit.Z)) / Reach;
            if (near > 0)
                highest = Math.Max(highest, Rise * near * near);
        }
        return highest;
    }

    /// <summary>
    /// The alpha says how well snow holds. On a cliff it follows the height between foot and edge, so that the snow ends in an even line
    /// below the edge: taken from the slope, its end would show the facets' corners.
    /// </summary>
    private static (Surface, Color) Paint(Terrain land, Vector3 at, Vector3 normal)
    {
        const float Beside = 2.75f;
        var drift = Noise.Fractal(at.X / 13, at.Z / 13, 2, 46);
        var snow = Thin(Color.Lerp(White, Shade, Math.Clamp(0.25f + drift * 0.9f, 0, 0.8f)), at, normal);
        var (low, high) = (at.Y, at.Y);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-Beside, 0), (Beside, 0), (0, -Beside), (0, Beside)])
        {
            var height = land.At(at.X + x, at.Z + z);
            (low, high) = (MathF.Min(low, height), MathF.Max(high, height));
        }
        // Where a cliff stands only diagonally above a corner, snow there would reach up to the cliff's edge as a white spike.
        var above = at.Y;
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-Beside, -Beside), (-Beside, Beside), (Beside, -Beside), (Beside, Beside)])
            above = MathF.Max(above, land.At(at.X + x, at.Z + z));
        // Farther out the facets are too wide for cliffs.
        var far = Noise.Step(165, 190, MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Z) - 60));
        var cliff = Noise.Step(2, 3.2f, high - low);
        var hold = Noise.Mix(0.15f, 0.85f, (at.Y - low) / MathF.Max(high - low, 0.1f));
        var foot = Noise.Mix(1, 0.15f, Noise.Step(2.4f, 3.6f, above - at.Y));
        return (Surface.Snow, snow with { A = Noise.Mix(1, Noise.Mix(foot, hold, cliff), 1 - far) });
    }

    /// <summary>High up, the stone of steep slopes shows through the snow.</summary>
    private static Color Thin(Color snow, Vector3 at, Vector3 normal) =>
        Color.Lerp(snow, Stone, Noise.Step(105, 140, at.Y) * (1 - Noise.Step(0.8f, 1, normal.Y)));

    private static void Peaks(Site site, Terrain land)
    {
        foreach (var (x, z, radius, height) in Summits)
            Peak(site, land, new Vector3(x, 20, z), radius, height);
    }

    private static void Peak(Site site, Terrain land, Vector3 foot, float radius, float height)
    {
        const int Sides = 16;
        const int Rings = 11;
        // Heights above the land between which a peak's faces go from smooth to sharp-edged.
        const float Smooth = 2, Sharp = 12;
        var seed = site.Random.Next(9999);
        var builder = site.Begin(Surface.Rock, White, default, default, foot);
        Vector3 Corner(int ring, int side)
        {
            side %= Sides;
            var t = ring / (float)Rings;
            var spur = side % 2 == 0 ? 1.1f : 0.74f;
            var reach = radius * (1 - t) * (spur + 0.3f * (Noise.Hash(side, ring, seed) - 0.5f));
            var around = MathF.Tau * side / Sides + 0.16f * (Noise.Hash(side, ring, seed + 1) - 0.5f);
            var lift = ring is 0 or Rings ? 0 : (Noise.Hash(side, ring, seed + 2) - 0.5f) * height * 0.07f;
            return foot + new Vector3(MathF.Cos(around) * reach, height * t + lift, MathF.Sin(around) * reach);
        }
        for (var ring = 0; ring < Rings; ring++)
        {
            for (var side = 0; side < Sides; side++)
            {
                var (a, b, c, d) = (Corner(ring, side), Corner(ring + 1, side), Corner(ring + 1, side + 1), Corner(ring, side + 1));
                Face(a, b, c);
                Face(a, c, d);
            }
        }

        // At its foot, a peak has the land's light and snow, so that no single face seems to hang in the white.
        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            var flat = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            var (na, nb, nc) = (Bend(a), Bend(b), Bend(c));
            builder.Triangle((a, Thin(White, a, na)), (b, Thin(White, b, nb)), (c, Thin(White, c, nc)), (na, nb, nc));

            Vector3 Bend(Vector3 corner) =>
                Vector3.Normalize(Vector3.Lerp(land.Slope(corner.X, corner.Z), flat, Noise.Step(Smooth, Sharp, corner.Y - land.At(corner.X, corner.Z))));
        }
    }

    private static void StationSide(Site site, Terrain land)
    {
        // The deck that skiers step out on.
        site.Box(Surface.Concrete, Station.Color, new Vector3(-2, Deck - 4.2f, 171), new Vector3(38, 8, 13));
        site.Box(Surface.Wood, Color.Lerp(Larch * 0.7f, White, 0.1f), new Vector3(-2, Deck - 0.08f, 170.9f), new Vector3(38.4f, 0.16f, 13.2f));
        for (var x = -20; x <= 16; x += 6)
            site.Beam(Surface.Concrete, Station.Color * 0.8f, new Vector3(x, Deck - 9, 163.5f), new Vector3(x, Deck - 0.3f, 164.4f), 0.7f);
        site.Railing(new Vector3(-21, Deck, 165), new Vector3(-21, Deck, 176), Red, 1, 1.8f);
        site.Railing(new Vector3(17, Deck, 165), new Vector3(17, Deck, 176), Red, 1, 1.8f);

        // The station with its flat roof, the wheel house behind and the hall that the cabins glide into.
        site.House(new Vector3(2, Deck, 181), new Vector3(23, Roof - Deck, 13), Station with { Storey = 3 });
        site.Box(Surface.Metal, Red, new Vector3(2, Roof - 0.6f, 174.42f), new Vector3(23.1f, 0.7f, 0.16f));
        using (site.Enter(new Vector3(6, Roof, 185)))
        {
            site.Block(Surface.Sheet, Felt, default, new Vector3(9, 4, 4.4f));
            site.Box(Surface.Snow, White, new Vector3(0, 4.16f, 0), new Vector3(9, 0.32f, 4.6f));
            site.Antenna(new Vector3(-6.5f, 0, 0.6f), 9, Red);
        }
        site.Block(Surface.Concrete, Station.Color * 0.95f, new Vector3(-17.5f, Deck - 4, 183), new Vector3(1.2f, 16, 12));
        site.Block(Surface.Concrete, Station.Color * 0.95f, new Vector3(-32.5f, Deck - 4, 183), new Vector3(1.2f, 16, 12));
        site.Box(Surface.Concrete, new Color(0.16f, 0.18f, 0.22f), new Vector3(-25, Deck + 4, 188.6f), new Vector3(14, 16, 0.6f));
        site.Box(Surface.Sheet, Red, new Vector3(-25, Deck + 12.6f, 182.4f), new Vector3(18, 0.7f, 15), new Vector3(7, 0, 0));
        site.Box(Surface.Snow, White, new Vector3(-25, Deck + 13.15f, 182.6f), new Vector3(17.4f, 0.5f, 14.2f), new Vector3(7, 0, 0));
        site.Pipe(Surface.Metal, Steel, new Vector3(-25, Deck + 9.4f, 184), new Vector3(-25, Deck + 9.9f, 184), 2.9f, 20);
        Cabin(site, new Vector3(-22.1f, Deck + 8.3f, 180.5f));
        site.Lamp(new Vector3(-25, Deck + 7, 181), new Color(1, 0.75f, 0.45f), 16, 1.4f);
        site.Lamp(new Vector3(2, Deck + 3.6f, 172.5f), new Color(1, 0.75f, 0.45f), 12, 1.1f);

        site.Glow(new Vector3(-7, Deck + 2, 172.5f), new Color(1, 0.7f, 0.38f), 12, 1.3f);
        site.Glow(new Vector3(11, Deck + 2, 172.5f), new Color(1, 0.7f, 0.38f), 12, 1.3f);
        site.Glow(new Vector3(30, Deck + 3, 174.5f), new Color(1, 0.7f, 0.38f), 10, 1.3f);

        // Skis leaning against the wall.
        Color[] skis = [Red, Color.FromHex("E6B33A"), Color.FromHex("3A7FB5"), Color.FromHex("4E9C6B")];
        for (var i = 0; i < 12; i++)
        {
            var foot = new Vector3(-8.4f + i % 6 * 0.34f + i / 6 * 11.5f, Deck, 173.7f);
            site.Beam(Surface.Metal, skis[i % 4], foot, foot + new Vector3(site.Range(-0.1f, 0.1f), 1.8f, 0.65f), 0.09f, 0.03f);
        }
        foreach (var x in new[] { -4.2f, 8.6f, 11.6f })
        {
            site.Box(Surface.Wood, Larch * 1.3f, new Vector3(x, Deck + 0.45f, 173.4f), new Vector3(1.9f, 0.08f, 0.45f));
            foreach (var side in new[] { -0.8f, 0.8f })
                site.Block(Surface.Metal, Steel * 0.6f, new Vector3(x + side, Deck, 173.4f), new Vector3(0.08f, 0.42f, 0.4f));
        }
        for (var i = 0; i < 4; i++)
        {
            var foot = new Vector3(i < 2 ? -20.6f : 16.6f, Deck, 170 + i % 2 * 4);
            // Any thinner or brighter, the poles would seem broken against the snow.
            site.Pipe(Surface.Metal, Steel * 0.6f, foot, foot + new Vector3(0, 6.5f, 0), 0.065f, 6);
            site.Quad(Surface.Cloth, skis[i], foot + new Vector3(0, 4.9f, 0), foot + new Vector3(0, 6.4f, 0), foot + new Vector3(1.9f, 6.1f, 0.3f), foot + new Vector3(1.8f, 4.7f, 0.4f));
        }

        // A pump house on a shelf of its own.
        site.House(new Vector3(30, Deck + 1.1f, 180), new Vector3(9, 109.45f - Deck - 1.1f, 7.6f), Station with { Storey = 4.2f }, depthBelow: 9);

        foreach (var (x, z, radius, height) in StationCrags)
            Crag(site, land.Point, x, z, radius, height);
        foreach (var (x, z, width, depth, yaw) in StationHuts)
            Hut(site, land, new Vector3(x, 0, z), width, depth, yaw);
        foreach (var (x, z, height, yaw) in StationTowers)
            site.WatchTower(land.Point(x, z), height, yaw, Larch);
        Forest(site, land, 1);
        for (var i = 0; i < 7; i++)
        {
            site.Crate(new Vector3(-18.5f + i % 2 * 1.2f, Deck + i / 4 * 1.02f, 174.8f - i % 4 * 1.2f), 1, site.Range(-9, 9), Larch * 1.2f);
            site.Barrel(new Vector3(13.6f + i % 3 * 0.75f, Deck, 173.4f + i / 3 * 0.72f), i % 2 == 0 ? Red : Steel);
        }
    }

    /// <summary>A steep-roofed hut under snow, with a chimney.</summary>
    private static void Hut(Site site, Terrain land, Vector3 place, float width, float depth, float yaw)
    {
        var sign = site.Frame.M11 < 0 ? -1 : 1;
        var foot = place with { Y = land.At(place.X * sign, (place.Z - depth / 2) * sign) };
        using var _ = site.Enter(foot, yaw);
        site.Box(Surface.Rock, Stone * 1.9f, new Vector3(0, -1.2f, 0), new Vector3(width + 0.3f, 4, depth + 0.3f));
        site.Block(Surface.Wood, Larch * 1.45f, new Vector3(0, 0.8f, 0), new Vector3(width, 3.4f, depth));
        site.WindowRows(new Vector3(0, 0.7f, -depth / 2), width, 3.3f, 0, Chalet, hasDoor: true);
        site.WindowRows(new Vector3(-width / 2, 0.7f, 0), depth, 3.3f, 90, Chalet);
        site.WindowRows(new Vector3(width / 2, 0.7f, 0), depth, 3.3f, -90, Chalet);
        var (half, high) = (width / 2, 4.2f + width * 0.42f);
        foreach (var z in new[] { -depth / 2, depth / 2 })
        {
            site.Triangle(Surface.Wood, Larch * 1.1f, new Vector3(-half, 4.2f, z), new Vector3(0, high, z), new Vector3(half, 4.2f, z));
            site.Triangle(Surface.Wood, Larch * 1.1f, new Vector3(half, 4.2f, z), new Vector3(0, high, z), new Vector3(-half, 4.2f, z));
        }
        foreach (var side in new[] { -1, 1 })
        {
            var slope = MathF.Atan2(width * 0.42f, half) * Angles.ToDegrees;
            var length = new Vector2(half, width * 0.42f).Length() + 0.9f;
            var middle = new Vector3(side * (half * 0.5f + 0.25f), 4.2f + width * 0.21f - 0.2f, 0);
            site.Box(Surface.Wood, Larch * 0.7f, middle, new Vector3(length, 0.16f, depth + 1.6f), new Vector3(0, 0, -side * slope));
            site.Box(Surface.Snow, White, middle + new Vector3(side * 0.1f, 0.26f, 0), new Vector3(length - 0.1f, 0.4f, depth + 1.5f), new Vector3(0, 0, -side * slope));
        }
        site.Window(new Vector3(0, 5.2f, -depth / 2), Chalet with { Lit = 1 });
        site.Lamp(new Vector3(0, 3, -depth / 2 - 1), new Color(1, 0.72f, 0.4f), 9, 1.1f);
        site.Block(Surface.Brick, Stone, new Vector3(width * 0.24f, 4, depth * 0.2f), new Vector3(0.9f, high - 2.6f, 0.9f));
    }

    private static void Cabin(Site site, Vector3 hook)
    {
        site.Beam(Surface.Metal, Steel, hook, hook - new Vector3(0, 4, 0), 0.16f);
        site.Box(Surface.Metal, Red, hook - new Vector3(0, 6, 0), new Vector3(2.6f, 1.2f, 4.2f));
        site.Glazing(new Color(0.16f, 0.21f, 0.27f), hook - new Vector3(0, 4.8f, 0), new Vector3(2.5f, 1.3f, 4.1f));
        foreach (var (x, z) in new[] { (-1.25f, -2.05f), (1.25f, -2.05f), (1.25f, 2.05f), (-1.25f, 2.05f), (-1.25f, 0f), (1.25f, 0f) })
            site.Beam(Surface.Metal, Red, hook + new Vector3(x, -5.5f, z), hook + new Vector3(x, -4, z), 0.12f);
        site.Box(Surface.Metal, Red * 0.9f, hook - new Vector3(0, 4.05f, 0), new Vector3(2.7f, 0.24f, 4.3f));
        site.Box(Surface.Snow, White, hook - new Vector3(0, 3.86f, 0), new Vector3(2.5f, 0.18f, 4.1f));
    }

    private static void Cableway(Site site)
    {
        // The cables run from the wheel, and from the wall behind it, into the rock under the radar post.
        foreach (var x in new[] { -27.9f, -22.1f })
        {
            site.Cable(Steel * 0.5f, new Vector3(x, Deck + 9.65f, 184), new Vector3(x, 97.3f, -152), 29, 0.09f, 24);
            site.Cable(Steel * 0.5f, new Vector3(x + 0.5f, Deck + 10.4f, 188.4f), new Vector3(x + 0.5f, 98, -152), 28, 0.06f, 24);
        }
        Cabin(site, new Vector3(-27.9f, 98.7f, 142));
        Cabin(site, new Vector3(-22.1f, 77.3f, 30));
    }

    private static void RadarSide(Site site, Terrain land)
    {
        using var _ = site.Enter(default, 180);
        Vector3 On(float x, float z) => new(x, land.At(-x, -z), z);

        // The radar post: a white dome on a concrete drum, with sheds around it.
        using (site.Enter(new Vector3(-6, 105, 190)))
        {
            site.Pillar(Surface.Concrete, Station.Color, new Vector3(0, -4, 0), 7.6f, 7.2f, 9, 20);
            site.Pillar(Surface.Metal, Red, new Vector3(0, 5, 0), 7.5f, 7.5f, 0.5f, 20);
            var builder = site.Begin(Surface.Plaster, White, new Vector3(0, 9.6f, 0), default);
            builder.Ball(6.6f, 14, 10);
            site.Pipe(Surface.Metal, Red, new Vector3(0, 16, 0), new Vector3(0, 17.6f, 0), 0.09f, 6);
            for (var i = 0; i < 10; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / 10);
                site.Beam(Surface.Metal, Red, new Vector3(cos * 7.2f, 5.5f, sin * 7.2f), new Vector3(cos * 7.2f, 6.5f, sin * 7.2f), 0.06f);
            }
        }
        // Its small windows are close to the roof, as it stands deep in the snow.
        site.House(On(13, 176) with { Z = 179 }, new Vector3(14, 4.6f, 7), Station with { Storey = 4.9f, Window = new(1.7f, 0.8f) }, -4, 5);
        site.House(On(-25, 174) with { Z = 178 }, new Vector3(10, 3.6f, 7), Station with { Storey = 3.4f }, 5, 5);
        site.Glow(On(13, 173) + new Vector3(0, 2.6f, 0), new Color(1, 0.7f, 0.38f), 12, 1.3f);
        site.Glow(On(-25, 172) + new Vector3(0, 2.4f, 0), new Color(1, 0.7f, 0.38f), 11, 1.3f);
        site.Lattice(On(28, 190) - new Vector3(0, 1, 0), new Vector2(3.2f, 3.2f), 34, Red, 0.2f, 0.35f, 4);
        site.Antenna(On(28, 190) + new Vector3(0, 33, 0), 6, Steel);
        foreach (var (x, z, height, yaw) in RadarTowers)
            site.WatchTower(On(x, z), height, yaw, Larch);
        foreach (var (x, z, width, depth, yaw) in RadarHuts)
            Hut(site, land, new Vector3(x, 0, z), width, depth, yaw);
        foreach (var (x, z, radius, height) in RadarCrags)
            Crag(site, On, x, z, radius, height);
        Forest(site, land, -1);
    }

    private static void Crag(Site site, Func<float, float, Vector3> on, float x, float z, float radius, float height)
    {
        var foot = on(x, z);
        const float Below = 2.5f;
        site.Butte(foot - new Vector3(0, Below, 0), new Vector2(radius * 1.3f, radius), height + Below, Granite, 12, 0.2f, White, Surface.Snow);
        site.Boulders(on, x - radius * 1.4f, z - radius * 0.4f, site.Range(1.1f, 2), Stone, 4);
    }

    private static void Forest(Site site, Terrain land, int side)
    {
        for (var i = 0; i < 420; i++)
        {
            using var dressing = site.Dressing(i >= 130);
            var (x, z) = (site.Range(-150, 150), site.Range(152, 235));
            var wood = Noise.At(x / 17, z / 17, 50 + side);
            // Firs stand in groves, thicker towards the back.
            if (wood < 0.42f - (z - 150) * 0.011f || MathF.Abs(x) < 38 && z < 196)
                continue;
            if (z < 186 && i % 4 != 0)
                continue;
            using var omitted = site.Omitted(!HasSoil(x, z));
            site.Fir(On(x, z), site.Range(4, 9), Fir, White);
        }
        for (var i = 0; i < 42; i++)
        {
            using var dressing = site.Dressing(i >= 12);
            var (x, z) = (site.Range(-125, 125), site.Range(152, 200));
            if (MathF.Abs(x) < 36 && z > 160)
                continue;
            var place = On(x, z);
            var size = site.Range(0.5f, 1.6f);
            using var omitted = site.Omitted(!Rocks.IsLevel(On, x, z, size));
            site.Lump(Surface.Rock, site.Vary(Stone), place, new Vector3(size * 1.5f, size, size), 0.35f, 7, 4);
            site.Lump(Surface.Snow, White, place + new Vector3(0, size * 0.32f, 0), new Vector3(size * 1.2f, size * 0.5f, size * 0.85f), 0.2f, 7, 4);
        }

        Vector3 On(float x, float z) => new(x, land.At(x * side, z * side), z);

        // No fir grows out of a wall, be it of rock or of wood, or through a floor, or right in front of a soldier.
        bool HasSoil(float x, float z)
        {
            const float Roots = 1.2f, Skirt = 1.6f, Branches = 2, Platform = 2, View = 4;
            return Rocks.IsLevel(On, x, z, Roots)
                && !(side > 0 ? Levels.Of(Maps.Snow).Far : Levels.Of(Maps.Snow).Near).Any(soldier => new Vector2(x - soldier.X * side, z - soldier.Z * side).Length() < View)
                && !(side > 0 ? StationCrags : RadarCrags).Any(crag => new Vector2((x - crag.X) / 1.3f, z - crag.Z).Length() < crag.Radius * Skirt)
                && !(side > 0 ? StationHuts : RadarHuts).Any(hut => MathF.Abs(x - hut.X) < hut.Width / 2 + Branches && MathF.Abs(z - hut.Z) < hut.Depth / 2 + Branches)
                && !(side > 0 ? StationTowers : RadarTowers).Any(tower => MathF.Abs(x - tower.X) < Platform + Branches && MathF.Abs(z - tower.Z) < Platform + Branches);
        }
    }
}

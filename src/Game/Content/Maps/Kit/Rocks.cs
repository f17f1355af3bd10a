using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

internal static class Rocks
{
    /// <summary>A table mountain of hard and soft layers; its top is level at the given height.</summary>
    /// <param name="foot">Middle of its lower end, which should be below the ground.</param>
    /// <param name="bands">Colours of the layers from below.</param>
    /// <param name="dust">Colour of what lies on top.</param>
    public static void Butte(this Site site, Vector3 foot, Vector2 radius, float height, ReadOnlySpan<Color> bands, int sides = 18, float spread = 0.55f, Color? dust = null, Surface top = Surface.Ground)
    {
        var seed = site.Random.Next(10000);
        var builder = site.Begin(Surface.Rock, bands[0], foot, default);
        var layers = Math.Clamp((int)(height / 4.5f), 4, 13);
        Vector3 Corner(int side, float level, float reach)
        {
            side %= sides;
            var around = MathF.Tau * side / sides;
            // Buttresses and gullies run through all layers; each layer adds a little of its own.
            var edge = 0.78f + 0.3f * Noise.Hash(side, 0, seed) + 0.07f * Noise.Hash(side, (int)(level * 100), seed + 1);
            return new Vector3(MathF.Cos(around) * radius.X * edge * reach, level * height, MathF.Sin(around) * radius.Y * edge * reach);
        }
        void Ring(float low, float lowReach, float high, float highReach, Color color)
        {
            for (var side = 0; side < sides; side++)
            {
                builder.Color = color * (0.93f + 0.14f * Noise.Hash(side, (int)(low * 99), seed + 2));
                builder.Quad(Corner(side, low, lowReach), Corner(side, high, highReach), Corner(side + 1, high, highReach), Corner(side + 1, low, lowReach));
            }
        }
        // A skirt of fallen stone, then cliffs with narrow shelves between them.
        const float Skirt = 0.24f;
        Ring(0, 1 + spread, Skirt, 1.06f, Color.Lerp(bands[0], bands[^1], 0.5f));
        var (level, reach) = (Skirt, 1.06f);
        for (var layer = 0; layer < layers; layer++)
        {
            var next = layer == layers - 1 ? 1 : Skirt + (1 - Skirt) * (layer + 0.7f + 0.6f * Noise.Hash(layer, 3, seed)) / layers;
            var color = bands[layer % bands.Length];
            var shelf = (layer % 3 == 2 ? 0.5f : 0.16f) / layers;
            var shelfTop = level + (next - level) * 0.14f;
            Ring(level, reach, shelfTop, reach - shelf, color * 1.14f);
            reach -= shelf;
            Ring(shelfTop, reach, next, reach - 0.05f / layers, color);
            reach -= 0.05f / layers;
            level = next;
        }
        builder = site.Begin(top, dust ?? bands[2 % bands.Length], foot, default);
        var summit = new Vector3(0, height, 0);
        for (var side = 0; side < sides; side++)
            builder.Triangle(summit, Corner(side + 1, 1, reach), Corner(side, 1, reach));
    }

    /// <summary>An arch that wind and water have left of a wall of rock, about 4 metres high. It stands along x before it is turned.</summary>
    /// <param name="bands">Colours of the layers from below.</param>
    public static void NaturalArch(this Site site, Vector3 foot, float yaw, Color[] bands)
    {
        const int Sides = 8, Layers = 9;
        // The middle of the rock from one foot to the other, and how thick it is there.
        (float X, float Y, float Thick)[] way =
        [
            (-2.15f, -0.5f, 1.1f), (-2.1f, 0.7f, 0.92f), (-2, 1.9f, 0.82f), (-1.75f, 2.8f, 0.78f), (-1, 3.55f, 0.72f), (0.1f, 3.8f, 0.66f),
            (1.1f, 3.6f, 0.58f), (1.8f, 2.8f, 0.56f), (2, 1.8f, 0.52f), (2.05f, 0.8f, 0.6f), (2.15f, -0.5f, 0.85f),
        ];
        using var _ = site.Enter(foot, yaw);
        var builder = site.Begin(Surface.Rock, bands[0], default, default);
        for (var ring = 0; ring + 1 < way.Length; ring++)
        {
            for (var side = 0; side < Sides; side++)
            {
                var (a, b, c, d) = (Corner(ring, side), Corner(ring, side + 1), Corner(ring + 1, side + 1), Corner(ring + 1, side));
                var light = 0.95f + 0.1f * Noise.Hash(side, ring, 63);
                Layered([a, b, c], light);
                Layered([a, c, d], light);
            }
        }

        Vector3 Corner(int ring, int side)
        {
            side %= Sides;
            var (x, y, thick) = way[ring];
            var (before, after) = (way[Math.Max(ring - 1, 0)], way[Math.Min(ring + 1, way.Length - 1)]);
            var along = Vector2.Normalize(new Vector2(after.X - before.X, after.Y - before.Y));
            var (aside, across) = MathF.SinCos(MathF.Tau * (side + 0.5f) / Sides);
            // Rather square than round.
            thick *= (0.9f + 0.26f * Noise.Hash(ring, side, 62)) / MathF.Sqrt(MathF.Max(MathF.Abs(aside), MathF.Abs(across)));
            return new Vector3(x - along.Y * across * thick, y + along.X * across * thick, aside * thick * 0.95f);
        }

        // Cuts a face into level bands.
        void Layered(Vector3[] face, float light)
        {
            for (var layer = 0; layer < Layers; layer++)
            {
                var band = Clip(Clip(face, Height(layer), 1), Height(layer + 1), -1);
                builder.Color = Color.Lerp(bands[(layer + 3) % bands.Length], bands[0], 0.25f) * light;
                for (var i = 2; i < band.Length; i++)
                    builder.Triangle(band[0], band[i - 1], band[i]);
            }
        }

        // The lowest layer begins below ground.
        static float Height(int layer) => layer == 0 ? -9 : (layer + 0.7f * Noise.Hash(layer, 0, 64)) * 0.6f;
    }

    /// <summary>What of a face lies above a height, or below it when up is -1.</summary>
    private static Vector3[] Clip(Vector3[] face, float height, int up)
    {
        var kept = new List<Vector3>();
        for (var i = 0; i < face.Length; i++)
        {
            var (from, to) = (face[i], face[(i + 1) % face.Length]);
            if ((from.Y - height) * up >= 0)
                kept.Add(from);
            if ((from.Y - height) * (to.Y - height) >= 0)
                continue;
            // Always upwards, so that the face beside this one gets the very same corner.
            var (low, high) = from.Y < to.Y ? (from, to) : (to, from);
            kept.Add(Vector3.Lerp(low, high, (height - low.Y) / (high.Y - low.Y)));
        }
        return [.. kept];
    }

    /// <summary>False where the ground is so steep that what stands on it would seem to hang on a wall.</summary>
    /// <param name="on">The land's surface at x and z.</param>
    public static bool IsLevel(Func<float, float, Vector3> on, float x, float z, float reach)
    {
        const float Steepest = 0.7f;
        var height = on(x, z).Y;
        ReadOnlySpan<(float X, float Z)> around = [(reach, 0), (-reach, 0), (0, reach), (0, -reach)];
        foreach (var (dx, dz) in around)
        {
            if (MathF.Abs(on(x + dx, z + dz).Y - height) > reach * Steepest)
                return false;
        }
        return true;
    }

    /// <summary>One big stone with smaller ones around it, each on the ground; none where that is steep.</summary>
    /// <param name="on">The land's surface at x and z.</param>
    public static void Boulders(this Site site, Func<float, float, Vector3> on, float x, float z, float size, Color color, int count = 5)
    {
        using var omitted = site.Omitted(!IsLevel(on, x, z, size));
        site.Lump(Surface.Rock, site.Vary(color), on(x, z) + new Vector3(0, size * 0.25f, 0), new Vector3(size * 1.3f, size, size), 0.34f, 8, 5);
        using var dressing = site.Dressing();
        for (var i = 1; i < count; i++)
        {
            var small = size * site.Range(0.12f, 0.45f);
            var around = site.Range(0, MathF.Tau);
            var away = size * site.Range(0.6f, 1.1f);
            var place = on(x + MathF.Cos(around) * away, z + MathF.Sin(around) * away) + new Vector3(0, small * 0.2f, 0);
            site.Lump(Surface.Rock, site.Vary(color, 0.12f), place, new Vector3(small * 1.3f, small, small * 1.1f), 0.35f, 6, 4);
        }
    }

    /// <summary>Loose stones scattered over a spot, each on the ground.</summary>
    public static void Pebbles(this Site site, Terrain land, Vector2 middle, float radius, Color color, int count)
    {
        using var dressing = site.Dressing();
        for (var i = 0; i < count; i++)
        {
            var around = site.Range(0, MathF.Tau);
            var away = radius * MathF.Sqrt(site.Random.NextSingle());
            var place = land.Point(middle.X + MathF.Cos(around) * away, middle.Y + MathF.Sin(around) * away);
            var size = site.Range(0.12f, 0.5f);
            site.Lump(Surface.Rock, site.Vary(color, 0.15f), place, new Vector3(size * 1.4f, size, size * 1.2f), 0.3f, 5, 3);
        }
    }
}

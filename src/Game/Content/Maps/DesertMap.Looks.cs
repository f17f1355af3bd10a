using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// What stands in only one of the desert's two looks. In a duel each player may see another one: neither may hide a soldier whom the
// other shows, or make him stand out more.
internal static partial class DesertMap
{
    private static readonly Color Salt = Color.FromHex("FFF4EA");

    /// <summary>As bright as salt on the ground once the whitewash tints it.</summary>
    private static readonly Color SaltHeap = Color.FromHex("C2A592");

    private static void RiverFarm(Site site, Terrain land)
    {
        Riverside(site, land);
        Well(site, land.Point(-5.6f, 158.8f));
        FarmCover(site, land);
        BehindBothEnds(site, side => Telescopes(site, land, side));
    }

    /// <summary>The river carries brine, which dries in pans on its bank. Wind pumps lift it.</summary>
    private static void SaltWorks(Site site, Terrain land)
    {
        // Deeper than any place where a soldier stands or falls. Little of it lies under the land, where it would cost time unseen. The last
        // two fill hollows beside the river.
        const float Level = Floor - 0.37f;
        foreach (var (left, right, near, far) in new[]
        {
            (-6.5f, 3f, 112f, 133f), (-8, 0.5f, 133, 147), (-5.5f, 4, 147, 160), (-6, 3.3f, 160, 167), (-8.8f, -0.2f, 167, 174), (-9.8f, -1.2f, 174, 196), (-6, 7, 196, 214),
            (-25, -12, 149, 159), (18, 47, 140, 176),
        })
            site.Quad(Surface.Water, Color.FromHex("5FA8A2"), new(left, Level, near), new(left, Level, far), new(right, Level, far), new(right, Level, near));
        WindPump(site, land.Point(-8.8f, 146.6f), 4.2f);
        WindPump(site, land.Point(-5.6f, 158.8f), 2.6f);
        foreach (var (x, z, brine) in new[] { (-12.2f, 152.2f, "E08C86"), (-8.2f, 152.6f, "C96F7C"), (-12.6f, 157, "7FB9B0"), (-8.9f, 157.3f, "EBC0AE") })
            Pan(site, land.Point(x, z), Color.FromHex(brine));
        foreach (var (x, z, size) in new[] { (-13.8f, 162.2f, 1f), (-11.2f, 162.8f, 1.1f), (-8.6f, 162.4f, 0.9f), (-12.4f, 165, 0.9f), (-9.8f, 165.4f, 1f) })
            Heap(site, land.Point(x, z), size);
        SaltCover(site, land);
        BehindBothEnds(site, side =>
        {
            foreach (var (x, z, height) in new[] { (40f, 222f, 19f), (20f, 219f, 14f) })
                WindPump(site, new Vector3(x, land.At(x * side, z * side) - 1, z), height);
        });
    }

    private static void BehindBothEnds(Site site, Action<int> build)
    {
        build(1);
        using var _ = site.Enter(default, 180);
        build(-1);
    }

    /// <summary>A shallow basin between low banks of salt.</summary>
    private static void Pan(Site site, Vector3 middle, Color brine)
    {
        using var _ = site.Enter(middle, 8);
        site.Patch(Surface.Water, brine, new Vector3(0, 0.12f, 0), 3.5f, 4);
        foreach (var side in new[] { -1, 1 })
        {
            site.Box(Surface.Ground, Salt, new Vector3(side * 1.85f, 0.05f, 0), new Vector3(0.5f, 0.5f, 4.5f), taper: new Vector2(0.4f, 1));
            site.Box(Surface.Ground, Salt, new Vector3(0, 0.05f, side * 2.1f), new Vector3(4.1f, 0.5f, 0.5f), taper: new Vector2(1, 0.4f));
        }
    }

    private static void Heap(Site site, Vector3 foot, float size)
    {
        using var _ = site.Enter(foot - new Vector3(0, 0.2f, 0), scale: size);
        site.Pillar(Surface.Plaster, SaltHeap, default, 1.35f, 0.62f, 0.95f, 11, hasEnds: false);
        site.Pillar(Surface.Plaster, SaltHeap, new Vector3(0, 0.95f, 0), 0.62f, 0.05f, 0.45f, 11, hasEnds: false);
    }

    /// <summary>A wheel of sheet metal on a tower, which turns a pump below it.</summary>
    private static void WindPump(Site site, Vector3 foot, float height)
    {
        const int Blades = 12;
        var (red, white) = (Color.FromHex("C2452C"), Color.FromHex("E9E4D6"));
        using var _ = site.Enter(foot, -35, scale: height / 4);
        site.Lattice(default, new Vector2(1.5f, 1.5f), 3, Color.FromHex("7D7468"), 0.1f, 0.2f, 1);
        site.Pipe(Surface.Metal, red, new Vector3(0, 3.1f, -0.5f), new Vector3(0, 3.1f, 1.3f), 0.07f, 6);
        site.Box(Surface.Metal, red, new Vector3(0, 3.15f, 1.5f), new Vector3(0.05f, 0.7f, 0.9f));
        for (var blade = 0; blade < Blades; blade++)
        {
            var (from, to) = (MathF.SinCos(MathF.Tau * blade / Blades), MathF.SinCos(MathF.Tau * (blade + 0.72f) / Blades));
            Vector3 On((float Sin, float Cos) way, float reach, float back) => new(way.Cos * reach, 3.1f + way.Sin * reach, back - 0.45f);
            var (a, b, c, d) = (On(from, 0.25f, 0), On(to, 0.25f, 0.05f), On(to, 0.95f, 0.14f), On(from, 0.95f, 0));
            site.Quad(Surface.Metal, blade % 3 == 0 ? red : white, a, b, c, d);
            site.Quad(Surface.Metal, blade % 3 == 0 ? red : white, d, c, b, a);
        }
    }

    /// <summary>A pool that the last flood has left, with reeds around it, and an arch of rock on the bank.</summary>
    private static void Riverside(Site site, Terrain land)
    {
        // The water reaches into the banks, and at both ends the bed rises above it.
        var level = Floor - Wadi.WaterDepth;
        site.Quad(Surface.Water, Color.FromHex("3F7C86"), new Vector3(-10, level, 164), new Vector3(-10, level, 192), new Vector3(1, level, 192), new Vector3(1, level, 164));
        site.NaturalArch(land.Point(-8.8f, 146.6f), 36, Layers);
        foreach (var (x, z, size) in new[] { (-9.3f, 149.2f, 0.5f), (-8.2f, 144.1f, 0.45f), (-5.9f, 145.9f, 0.3f) })
            site.Boulders(land.Point, x, z, size, Layers[1], 4);
        foreach (var (x, z, size) in new[] { (-7.9f, 172.4f, 0.9f), (-8.5f, 174, 0.7f), (-5.1f, 174.3f, 0.9f), (-5.1f, 188.4f, 0.9f), (-9.3f, 184, 0.8f), (-8.7f, 187.3f, 0.8f), (-2.4f, 163, 0.6f), (2.6f, 160.4f, 0.7f) })
        {
            for (var i = 0; i < 3; i++)
                site.Grass(land.Point(x + site.Range(-0.5f, 0.5f), z + site.Range(-0.9f, 0.9f)), size * site.Range(0.8f, 1.1f), Color.FromHex("8A9A4C"), 9);
        }
    }

    private static void Well(Site site, Vector3 foot)
    {
        var wood = Color.FromHex("7D6250");
        using var _ = site.Enter(foot, 12, scale: 0.85f);
        site.Pillar(Surface.Rock, Stone * 0.9f, new Vector3(0, -0.3f, 0), 1.15f, 1.05f, 1.2f, 11);
        site.Pillar(Surface.Ground, Color.FromHex("2E241E"), new Vector3(0, 0.88f, 0), 0.8f, 0.8f, 0.04f, 11);
        foreach (var x in new[] { -1.15f, 1.15f })
            site.Beam(Surface.Wood, wood, new Vector3(x, -0.2f, 0), new Vector3(x, 2.5f, 0), 0.15f);
        site.Pipe(Surface.Wood, wood * 0.9f, new Vector3(-1.3f, 1.9f, 0), new Vector3(1.3f, 1.9f, 0), 0.09f, 7);
        foreach (var side in new[] { -1, 1 })
            site.Box(Surface.Wood, wood * 1.15f, new Vector3(0, 2.55f, side * 0.55f), new Vector3(3, 0.07f, 1.35f), new Vector3(side * 32, 0, 0));
    }

    /// <summary>Radio telescopes: white dishes that listen to the evening sky.</summary>
    private static void Telescopes(Site site, Terrain land, int side)
    {
        foreach (var (x, size) in new[] { (84f, 7.5f), (-32f, 6f), (-84f, 7f) })
        {
            using var _ = site.Enter(new Vector3(x, land.At(x * side, 217 * side) - 1, 217), 30 * side);
            site.Lattice(default, new Vector2(size * 0.8f, size * 0.8f), size * 1.3f, Color.FromHex("C8C4B6"), 0.3f, 0.5f, size * 0.45f);
            var middle = new Vector3(0, size * 1.55f, 0);
            var look = Vector3.Normalize(new Vector3(0.2f, 0.8f, -0.75f));
            site.Pipe(Surface.Metal, Color.FromHex("B8B3A6"), middle - look * size * 0.12f, middle + look * size * 0.1f, size * 0.25f, 12);
            Dish(site, Color.FromHex("E9E4D6"), middle, look, size);
            site.Block(Surface.Plaster, Color.FromHex("E9E4D6"), new Vector3(size, 0, 3), new Vector3(4, 3.6f, 3));
        }
    }

    /// <summary>A dish, hollow on the side that it points to.</summary>
    private static void Dish(Site site, Color color, Vector3 middle, Vector3 look, float size)
    {
        const int Sides = 24;
        const float Thickness = 0.05f;
        // Radius and forward offset of each ring, as shares of the dish's size, and how far the dish leans inwards there.
        (float Out, float Ahead, float Slope)[] rings = [(0, 0.1f, 0), (0.3f, 0.12f, 0.15f), (0.6f, 0.2f, 0.34f), (0.95f, 0.38f, 0.6f), (1.02f, 0.4f, 0.6f)];
        var across = Vector3.Normalize(Vector3.Cross(Vector3.UnitX, look));
        var up = Vector3.Cross(look, across);
        for (var ring = 0; ring + 1 < rings.Length; ring++)
        {
            var shape = site.Begin(Surface.Metal, ring + 2 == rings.Length ? color * 0.75f : color, default, default, middle);
            for (var side = 0; side < Sides; side++)
            {
                shape.Quad(Round(ring, side, 1), Round(ring + 1, side, 1), Round(ring + 1, side + 1, 1), Round(ring, side + 1, 1));
                shape.Quad(Round(ring, side + 1, -1), Round(ring + 1, side + 1, -1), Round(ring + 1, side, -1), Round(ring, side, -1));
            }
        }
        // Three struts hold the receiver in the focus.
        var focus = middle + look * size * 0.95f;
        for (var side = 2; side < Sides; side += Sides / 3)
            site.Beam(Surface.Metal, color * 0.6f, On(3, side), focus, 0.16f);
        site.Pipe(Surface.Metal, color * 0.85f, focus - look * size * 0.1f, focus + look * size * 0.08f, size * 0.07f, 10, size * 0.1f);

        Vector3 Out(int side)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / Sides);
            return across * cos + up * sin;
        }

        Vector3 On(int ring, int side) => middle + (Out(side) * rings[ring].Out + look * rings[ring].Ahead) * size;

        // The texture lies flat across the dish.
        (Vector3, Vector3, Vector2) Round(int ring, int side, int face)
        {
            var place = On(ring, side);
            return (face > 0 ? place : Behind(ring, side), (look - Out(side) * rings[ring].Slope) * face,
                new Vector2(Vector3.Dot(place, across), Vector3.Dot(place, up)) / Surfaces.Repeat(Surface.Metal));
        }

        Vector3 Behind(int ring, int side) => On(ring, side) - look * (ring + 1 == rings.Length ? 0 : Thickness * size);
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The ruins of a shelled town: broken walls, houses without a front, fires.</summary>
internal static class Debris
{
    private static readonly Color Brick = Color.FromHex("9A5B44");
    private static readonly Color Charcoal = Color.FromHex("3A2C25");
    private static readonly Color Soot = Color.FromHex("3B3430");
    private static readonly Color Slab = Color.FromHex("9C948A");

    /// <summary>
    /// A wall along x whose top has fallen, built of upright strips with window holes. Foot is its middle.
    /// </summary>
    /// <param name="left">Height of the wall at its end towards -x.</param>
    /// <param name="right">Height of the wall at its end towards +x.</param>
    public static void BrokenWall(this Site site, Vector3 foot, float width, float left, float right, float yaw, Color plaster, float storey = 3.4f)
    {
        const float Strip = 1.15f;
        using var _ = site.Enter(foot, yaw);
        var count = Math.Max(2, (int)MathF.Round(width / Strip));
        var strip = width / count;
        var seed = site.Random.Next(9999);
        float Top(int i) => MathF.Max(0.5f, Noise.Mix(left, right, (i + 0.5f) / count) + (Noise.Hash(i, 0, seed) - 0.5f) * 2.3f);
        for (var i = 0; i < count; i++)
        {
            var t = (i + 0.5f) / count;
            var top = Top(i);
            var isWindow = i % 3 == 1 && i < count - 1;
            // The wall above a window rests on the strips on both sides.
            var held = isWindow ? MathF.Min(Top(i - 1), Top(i + 1)) - 0.3f : top;
            var isFallen = false;
            var x = (t - 0.5f) * width;
            // Where plaster has come off, the bricks show.
            var isBare = Noise.At(i * 0.45f, 3, seed) > 0.15f;
            for (var low = 0f; low < top; low += storey)
            {
                var high = MathF.Min(low + storey, top);
                Piece(low, isWindow ? MathF.Min(high, low + 1) : high);
                isFallen |= isWindow && low + 2.5f > held;
                if (isWindow && high > low + 2.5f)
                    Piece(low + 2.5f, high);
                isBare = Noise.Hash(i, (int)low, seed + 1) > 0.72f;
            }

            void Piece(float from, float to)
            {
                using var gone = site.Omitted(isFallen);
                site.Box(isBare ? Surface.Brick : Surface.Plaster, site.Vary(isBare ? Brick : plaster, 0.05f),
                    new Vector3(x, (from + to) / 2, 0), new Vector3(strip + 0.01f, to - from, 0.42f));
            }
        }
    }

    /// <summary>What rain has left of a wall of mud bricks, on level ground.</summary>
    /// <param name="way">Places along the wall's middle, with its height there.</param>
    public static void WornWall(this Site site, Color color, params ReadOnlySpan<(float X, float Z, float Height)> way)
    {
        const float Step = 0.7f, Thick = 0.42f, Below = 0.6f;
        var tops = new List<Vector3>();
        for (var leg = 0; leg < way.Length; leg++)
        {
            var from = Top(way[leg]);
            tops.Add(from);
            if (leg + 1 == way.Length)
                break;
            var to = Top(way[leg + 1]);
            var count = (int)(Vector3.Distance(from, to) / Step);
            for (var i = 1; i < count; i++)
                tops.Add(Vector3.Lerp(from, to, i / (float)count) + new Vector3(0, site.Range(-0.09f, 0.09f), 0));
        }
        site.Loft(Surface.Plaster, color, [.. tops.Select((top, i) => Slice(top, tops[Math.Min(i + 1, tops.Count - 1)] - tops[Math.Max(i - 1, 0)]))]);

        static Vector3 Top((float X, float Z, float Height) spot) => new(spot.X, spot.Height, spot.Z);

        // Rain has rounded the top, and washed mud to the foot.
        static Vector3[] Slice(Vector3 top, Vector3 along)
        {
            var aside = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitY)) * Thick / 2;
            var (foot, edge) = (top with { Y = -Below }, top with { Y = top.Y * 0.9f });
            return [foot + aside * 1.2f, edge + aside, top + aside * 0.5f, top - aside * 0.5f, edge - aside, foot - aside * 1.2f];
        }
    }

    /// <summary>
    /// A house whose front has come down: the floors lie open to -z like shelves, and each is a place to shoot from.
    /// </summary>
    public static void OpenHouse(this Site site, Vector3 foot, Vector3 size, Color plaster, float yaw = 0, float storey = 3.4f)
    {
        using var _ = site.Enter(foot, yaw);
        var (half, floors) = (size / 2, (int)(size.Y / storey));
        var isLeftHigh = site.Random.Next(2) == 0;
        site.BrokenWall(new Vector3(0, 0, half.Z), size.X, size.Y + (isLeftHigh ? 2.5f : -1), size.Y + (isLeftHigh ? -1 : 2.5f), 0, plaster, storey);
        // The sides, which step down towards the open front.
        site.BrokenWall(new Vector3(-half.X, 0, 0.9f), size.Z - 1.8f, size.Y + (isLeftHigh ? 2 : -0.5f), MathF.Max(1, size.Y - storey * 1.2f), 90, plaster, storey);
        site.BrokenWall(new Vector3(half.X, 0, 0.9f), size.Z - 1.8f, MathF.Max(1, size.Y - storey * 1.2f), size.Y + (isLeftHigh ? -0.5f : 2), -90, plaster, storey);

        for (var floor = 1; floor <= floors; floor++)
        {
            var y = floor * storey;
            // Upper floors have lost more of their front, so that each can be seen from above.
            var depth = size.Z - (floor - 1) * 1.9f;
            if (depth < 3)
                break;
            var front = half.Z - depth;
            site.Box(Surface.Concrete, site.Vary(Slab, 0.05f), new Vector3(0, y - 0.16f, front + depth / 2), new Vector3(size.X - 0.2f, 0.32f, depth));
            // Bleached, so that a dark uniform stands out even in the shade.
            site.Box(Surface.Wood, site.Vary(Color.FromHex("BFA387")), new Vector3(0, y + 0.01f, front + depth / 2 + 0.5f), new Vector3(size.X - 0.8f, 0.04f, depth - 1.2f));
            for (var i = 0; i < 7; i++)
            {
                using var dressing = site.Dressing(i >= 2);
                var at = new Vector3(site.Range(-half.X, half.X) * 0.9f, y - 0.2f, front - 0.1f);
                site.Beam(Surface.Metal, Color.FromHex("5C3E30"), at, at + new Vector3(site.Range(-0.5f, 0.5f), site.Range(-0.9f, 0.2f), site.Range(-1, -0.3f)), 0.035f);
            }
            using (site.Dressing())
                Furniture(site, new Vector3(site.Range(-half.X, half.X) * 0.6f, y + 0.03f, half.Z - 1.1f));
        }
        // Wallpaper at the back of each room.
        for (var floor = 0; floor < floors; floor++)
        {
            var paper = site.Pick(Color.FromHex("CBD8C6"), Color.FromHex("EAC3AC"), Color.FromHex("BFD0DB"), Color.FromHex("F0DAA6"));
            site.Box(Surface.Plaster, site.Vary(paper), new Vector3(site.Range(-1, 1), floor * storey + 1.5f, half.Z - 0.24f), new Vector3(size.X * 0.82f, 2.5f, 0.06f));
        }
        site.Rubble(new Vector3(site.Range(-2, 2), -0.2f, -half.Z - 0.6f), half.X * 0.8f, 0.9f, Slab, 20);
    }

    /// <summary>A round arch in a wall, facing -z.</summary>
    public static void Arch(this Site site, Vector3 foot, float width, float height, float thick, Color color, int stones = 11, float deep = 1.6f)
    {
        var radius = width / 2;
        foreach (var x in new[] { -radius - thick / 2, radius + thick / 2 })
            site.Block(Surface.Plaster, site.Vary(color, 0.04f), foot + new Vector3(x, 0, 0), new Vector3(thick, height - radius, deep));
        for (var i = 0; i < stones; i++)
        {
            var around = MathF.PI * (i + 0.5f) / stones;
            var (sin, cos) = MathF.SinCos(around);
            site.Box(Surface.Plaster, site.Vary(color, 0.07f), foot + new Vector3(cos * (radius + thick / 2), height - radius + sin * (radius + thick / 2), 0),
                new Vector3(thick, MathF.PI * (radius + thick) / stones * 1.04f, deep), new Vector3(0, 0, around * Angles.ToDegrees));
        }
    }

    /// <summary>A heap of beams and joists that burns.</summary>
    /// <param name="size">Size of the flames: about the height that they reach.</param>
    public static void Blaze(this Site site, Vector3 foot, float size)
    {
        const int Beams = 9;
        site.Lump(Surface.Rubble, Soot, foot, new Vector3(size * 2.1f, size * 0.24f, size * 1.9f), 0.25f, 10, 4);
        for (var i = 0; i < Beams; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + site.Range(-0.3f, 0.3f)) / Beams);
            var away = size * site.Range(0.45f, 1.15f);
            var top = new Vector3(site.Range(-0.3f, 0.3f) * size, size * site.Range(0.25f, 0.55f), site.Range(-0.3f, 0.3f) * size);
            site.Beam(Surface.Wood, site.Vary(Charcoal, 0.3f), foot + new Vector3(cos * away, 0, sin * away), foot + top, size * site.Range(0.07f, 0.12f));
        }
        // Any lower, and the ground would cut the flames off.
        site.Fire(foot + new Vector3(0, size * 0.5f, 0), size);
    }

    private static void Furniture(Site site, Vector3 foot)
    {
        switch (site.Random.Next(4))
        {
            case 0:
                site.Block(Surface.Cloth, Color.FromHex("8C4A3F"), foot, new Vector3(1.9f, 0.45f, 0.9f));
                site.Block(Surface.Cloth, Color.FromHex("7D4238"), foot + new Vector3(0, 0, 0.35f), new Vector3(1.9f, 1, 0.25f));
                break;
            case 1:
                site.Block(Surface.Wood, Color.FromHex("6B4A33"), foot, new Vector3(1.2f, 1.9f, 0.5f));
                break;
            case 2:
                site.Block(Surface.Wood, Color.FromHex("84603F"), foot + new Vector3(0, 0.7f, 0), new Vector3(1.3f, 0.07f, 0.8f));
                foreach (var x in new[] { -0.55f, 0.55f })
                    site.Block(Surface.Wood, Color.FromHex("84603F"), foot + new Vector3(x, 0, 0), new Vector3(0.08f, 0.7f, 0.7f));
                break;
            default:
                site.Block(Surface.Metal, Color.FromHex("BDB8AC"), foot, new Vector3(0.7f, 0.9f, 0.6f));
                break;
        }
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// What makes a soldier hard to find: things of his size and colours around him, and snow in front of those whom the first games put here.
internal static partial class SnowMap
{
    private static readonly Color Uniform = new(0.2f, 0.225f, 0.28f);

    private static void Cover(Site site)
    {
        Bank(site, new Vector3(-4.4f, Roof, 174.8f), 8.6f, 0.7f);
        foreach (var (x, z, width) in new[] { (-17.5f, 167, 2.8f), (-10.8f, 168.2f, 2.8f), (-5.6f, 167.6f, 2.6f), (-1.7f, 166.8f, 3.4f), (2.6f, 170.4f, 2.6f), (10, 167.6f, 3.2f) })
            Bank(site, new Vector3(x, Deck, z), width, 1);
        foreach (var (x, z, yaw) in new[] { (-18.4f, 170.6f, 20f), (-11.8f, 170.9f, -15), (-4.6f, 170.3f, 8), (3.9f, 172.2f, -10), (8.5f, 171, 12), (14.7f, 170.5f, 35) })
            CafeTable(site, new Vector3(x, Deck, z), yaw);
        foreach (var (x, z) in new[] { (-7.7f, 176.4f), (-4.6f, 177.8f), (-3.5f, 177.5f), (-0.9f, 177.4f), (0.4f, 177.7f), (3.4f, 177.7f), (4.7f, 177.4f), (7.3f, 177.4f), (8.6f, 177.7f) })
            Vent(site, new Vector3(x, Roof, z));
        site.Patch(Surface.Concrete, Felt * 0.8f, new Vector3(5.8f, Roof, 178.3f), 9, 7.2f);

        using (site.Enter(new Vector3(30, 109.45f, 180)))
        {
            site.Pillar(Surface.Concrete, Uniform, new Vector3(-0.1f, 0, -0.2f), 0.9f, 0.9f, 1.9f, 9);
            Vent(site, new Vector3(-3, 0, -1.6f));
            Bank(site, new Vector3(1.2f, 0, 2.8f), 2.8f, 1);
        }

        // The other end has as much of it, so that nobody is easier to find there: dark roofs, and this yard around the radar's dome.
        site.Pillar(Surface.Concrete, Felt, new Vector3(6, 104.55f, -190), 15, 15, 0.5f, 24);
        foreach (var (x, z) in new[] { (0.2f, -180.6f), (5.3f, -180.9f), (8.2f, -179.5f) })
            Vent(site, new Vector3(x, 105, z));
    }

    /// <summary>A bank of shovelled snow along x, up to a man's belt.</summary>
    private static void Bank(Site site, Vector3 end, float width, float depth)
    {
        const float Slope = 0.9f;
        var count = (int)(width / 0.6f);
        var rings = new Vector3[count + 1][];
        for (var i = 0; i <= count; i++)
        {
            var x = i * width / count;
            var height = MathF.Sin(MathF.PI / 2 * Math.Clamp(MathF.Min(x, width - x) / Slope, 0.1f, 1)) * site.Range(0.85f, 1);
            var half = depth / 2 * MathF.Sqrt(height);
            rings[i] = [At(half, 0), At(half * 0.7f, 0.7f), At(0, 1), At(-half * 0.7f, 0.7f), At(-half, 0)];

            Vector3 At(float z, float share) => end + new Vector3(x, height * share, z);
        }
        site.Loft(Surface.Plaster, White, rings);
    }

    /// <summary>A table with two benches, and a folded parasol in its middle.</summary>
    private static void CafeTable(Site site, Vector3 foot, float yaw)
    {
        using var _ = site.Enter(foot, yaw);
        site.Box(Surface.Wood, Larch, new Vector3(0, 0.74f, 0), new Vector3(1.7f, 0.07f, 0.8f));
        foreach (var side in new[] { -1, 1 })
        {
            site.Box(Surface.Wood, Larch, new Vector3(0, 0.44f, side * 0.75f), new Vector3(1.7f, 0.07f, 0.3f));
            site.Box(Surface.Wood, Larch * 0.6f, new Vector3(side * 0.65f, 0.37f, 0), new Vector3(0.1f, 0.74f, 1.6f), taper: new Vector2(1, 0.4f));
        }
        site.Pillar(Surface.Metal, Steel, new Vector3(0, 0.77f, 0), 0.03f, 0.03f, 1.5f, 4);
        site.Pillar(Surface.Cloth, Uniform, new Vector3(0, 0.95f, 0), 0.23f, 0.12f, 0.42f, 6);
        site.Pillar(Surface.Cloth, Red, new Vector3(0, 1.37f, 0), 0.13f, 0.14f, 0.12f, 6);
        site.Pillar(Surface.Cloth, Uniform, new Vector3(0, 1.49f, 0), 0.18f, 0.05f, 0.65f, 6);
    }

    /// <summary>A pipe that airs the rooms below, with a hood.</summary>
    private static void Vent(Site site, Vector3 foot)
    {
        site.Pillar(Surface.Concrete, Uniform, foot, 0.2f, 0.2f, 1.25f, 6);
        site.Pillar(Surface.Concrete, Red, foot + new Vector3(0, 1.25f, 0), 0.21f, 0.21f, 0.14f, 6);
        site.Pillar(Surface.Concrete, Uniform, foot + new Vector3(0, 1.39f, 0), 0.32f, 0.14f, 0.3f, 6);
    }
}

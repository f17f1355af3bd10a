using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// What makes a new player search for his first opponents, who stand on one of two places: behind both it is as dark as they are, and clothes
// of their colours hang around. Each look has its own. None of it stands between any camera and a soldier.
internal static partial class DesertMap
{
    private static readonly Color Uniform = Color.FromHex("4F4B48");
    private static readonly Color Red = Color.FromHex("B5301F");

    /// <summary>The ruin that looks like the opponents' first place.</summary>
    private static readonly Vector2 EmptyRoom = new(16, 161);

    private static void FarmCover(Site site, Terrain land)
    {
        Carpets(site, land.Point(5.28f, 154.97f));
        Carpets(site, land.Point(EmptyRoom.X, EmptyRoom.Y));
        WashingLine(site, land);
        Field(site, land);
        Scarecrow(site, land.Point(2.7f, 182.2f), -20);
    }

    private static void SaltCover(Site site, Terrain land)
    {
        WorkCoats(site, land.Point(5.28f, 154.97f));
        WorkCoats(site, land.Point(EmptyRoom.X, EmptyRoom.Y));
        DrainedPan(site, land);
    }

    /// <summary>Carpets hang on the wall behind the first place of a new player's opponents, and in the ruin like it.</summary>
    private static void Carpets(Site site, Vector3 middle)
    {
        using var _ = site.Enter(middle, 25);
        foreach (var (left, top, color, other) in new[] { (-1.98f, 1.85f, "4A4658", "7A4A3C"), (-1.02f, 1.7f, "6A3A30", "45414F"), (-0.06f, 1.45f, "4E4A3E", "6E3D31") })
        {
            Hang(site, Surface.Rock, Color.FromHex(color), 2.6f, (left, 0.04f), (left, top), (left + 0.9f, top - 0.06f), (left + 0.9f, 0.04f));
            Hang(site, Surface.Rock, Color.FromHex(other), 2.58f, (left + 0.12f, 0.2f), (left + 0.12f, top - 0.2f), (left + 0.78f, top - 0.24f), (left + 0.78f, 0.2f));
            foreach (var y in new[] { 0.62f, 1.1f })
                Hang(site, Surface.Rock, Red, 2.56f, (left + 0.45f, y - 0.17f), (left + 0.31f, y), (left + 0.45f, y + 0.17f), (left + 0.59f, y));
        }
    }

    /// <summary>In the salt works that wall is tarred, and the workers' coats hang on a rail.</summary>
    private static void WorkCoats(Site site, Vector3 middle)
    {
        using var _ = site.Enter(middle, 25);
        Hang(site, Surface.Metal, Color.FromHex("88848A"), 2.6f, (-1.98f, 0), (-1.98f, 1.9f), (1.3f, 1.2f), (1.3f, 0));
        var (left, right) = (new Vector3(-1.9f, 1.6f, 2.5f), new Vector3(1.2f, 1.12f, 2.5f));
        site.Beam(Surface.Wood, Color.FromHex("B59C86"), left, right, 0.1f);
        foreach (var share in new[] { 0.12f, 0.36f, 0.84f })
            Coat(site, Vector3.Lerp(left, right, share) - new Vector3(0, 0.04f, 0.12f));
    }

    private static void Hang(Site site, Surface surface, Color color, float z, (float X, float Y) a, (float X, float Y) b, (float X, float Y) c, (float X, float Y) d) =>
        site.Quad(surface, color, new(a.X, a.Y, z), new(b.X, b.Y, z), new(c.X, c.Y, z), new(d.X, d.Y, z));

    /// <summary>A washing line behind the rest of the farmhouse.</summary>
    private static void WashingLine(Site site, Terrain land)
    {
        const float Height = 1.8f;
        using var _ = site.Enter(land.Point(5.28f, 154.97f), 25);
        var (from, to) = (new Vector3(2, Height, 4.6f), new Vector3(5, Height, 4.6f));
        foreach (var top in new[] { from, to })
            site.Beam(Surface.Wood, Color.FromHex("7D6250"), top with { Y = 0 }, top, 0.08f);
        site.Beam(Surface.Wood, Color.FromHex("D8CDB8"), from, to, 0.025f);
        Coat(site, new Vector3(2.5f, Height - 0.05f, 4.6f));
        Hang(site, Surface.Plaster, Color.FromHex("DDE3E6"), 4.6f, (3, 0.75f), (3, Height), (3.8f, Height), (3.8f, 0.7f));
        Coat(site, new Vector3(4.3f, Height - 0.05f, 4.6f));
    }

    /// <summary>A ploughed field behind the second place.</summary>
    private static void Field(Site site, Terrain land)
    {
        const int Rows = 11;
        const float Width = 8f / Rows;
        using var _ = site.Enter(land.Point(-0.7f, 183.7f));
        site.Patch(Surface.Rock, Color.FromHex("684731"), default, 8.6f, 8);
        for (var row = 0; row < Rows; row++)
            site.Box(Surface.Rock, Color.FromHex("7D573D"), new Vector3((row + 0.5f) * Width - 4, 0, 0), new Vector3(Width, 0.16f, 7.4f), taper: new Vector2(0.3f, 0.97f));
    }

    /// <summary>In the salt works, a pan is there whose brine has dried: mud, from which the salt is swept into little heaps.</summary>
    private static void DrainedPan(Site site, Terrain land)
    {
        using var _ = site.Enter(land.Point(-0.7f, 183.7f));
        // Open to the river, where a pale bank would show up whoever stands before it.
        site.Patch(Surface.Ground, Color.FromHex("5C514C"), new Vector3(-0.2f, 0, 0), 8.4f, 7.6f);
        site.Box(Surface.Ground, Salt, new Vector3(4, 0, 0), new Vector3(0.5f, 0.24f, 8), taper: new Vector2(0.4f, 1));
        foreach (var side in new[] { -1, 1 })
            site.Box(Surface.Ground, Salt, new Vector3(0, 0, side * 3.8f), new Vector3(8, 0.24f, 0.5f), taper: new Vector2(1, 0.4f));
        foreach (var (x, z) in new[] { (1.4f, -1.8f), (3.1f, -1.6f), (1.5f, 2), (3, 2.2f) })
            site.Pillar(Surface.Plaster, SaltHeap, new Vector3(x, 0, z), 0.6f, 0.05f, 0.35f, 7, hasEnds: false);
    }

    private static void Scarecrow(Site site, Vector3 foot, float yaw)
    {
        using var _ = site.Enter(foot, yaw);
        site.Beam(Surface.Ground, Color.FromHex("9C7E5E"), default, new Vector3(0, 0.7f, 0), 0.07f);
        Coat(site, new Vector3(0, 1.35f, 0));
        site.Pillar(Surface.Ground, Uniform, new Vector3(0, 1.42f, 0), 0.13f, 0.1f, 0.24f, 6, hasEnds: false);
        site.Pillar(Surface.Ground, Color.FromHex("A88A55"), new Vector3(0, 1.56f, 0), 0.3f, 0.05f, 0.17f, 6, hasEnds: false);
    }

    /// <summary>An empty coat with a red scarf.</summary>
    /// <param name="shoulders">Where it hangs.</param>
    private static void Coat(Site site, Vector3 shoulders)
    {
        using var _ = site.Enter(shoulders);
        site.Pillar(Surface.Cloth, Uniform, new Vector3(0, -0.85f, 0), 0.25f, 0.19f, 0.85f, 6, hasEnds: false);
        foreach (var side in new[] { -1, 1 })
            site.Beam(Surface.Cloth, Uniform * 0.9f, new Vector3(side * 0.14f, -0.05f, 0), new Vector3(side * 0.38f, -0.6f, -0.05f), 0.14f);
        site.Pillar(Surface.Cloth, Red, new Vector3(0, -0.15f, 0), 0.22f, 0.12f, 0.22f, 6, hasEnds: false);
    }
}

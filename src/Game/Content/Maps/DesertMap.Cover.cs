using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// What makes a new player search for his first opponents, who stand on one of two places: behind both it is as dark as they are, and things
// of their size and colours stand around. Each look has its own. None of it stands between any camera and a soldier.
internal static partial class DesertMap
{
    private static readonly Color Uniform = Color.FromHex("4F4B48");
    private static readonly Color Red = Color.FromHex("B5301F");

    private static void FarmCover(Site site, Terrain land)
    {
        Carpets(site, land);
        Plot(site, land, Color.FromHex("8A6244"), Color.FromHex("8A684C"), Color.FromHex("72543B"));
        foreach (var (x, z, yaw) in new[] { (5f, 183.2f, 8f), (-8.9f, 167.6f, 25) })
            CoatOnPole(site, land.Point(x, z), yaw, Color.FromHex("A88A55"), 0.3f);
        Urn(site, land.Point(9.3f, 155.6f));
        HandPump(site, land.Point(10.1f, 166.4f), 15);
    }

    private static void SaltCover(Site site, Terrain land)
    {
        WorkCoats(site, land);
        Plot(site, land, Salt, Color.FromHex("665A52"), Color.FromHex("574D48"));
        foreach (var (x, z, yaw) in new[] { (-10.2f, 159.7f, 20f), (9.4f, 155.5f, -15), (5, 183.2f, 10) })
            CoatOnPole(site, land.Point(x, z), yaw, Uniform, 0.19f);
        foreach (var (x, z, yaw) in new[] { (4.6f, 163.6f, 25f), (-8.9f, 168.2f, -20) })
            HandPump(site, land.Point(x, z), yaw);
    }

    /// <summary>Carpets hang on the wall behind the first place of a new player's opponents.</summary>
    private static void Carpets(Site site, Terrain land)
    {
        using var _ = site.Enter(land.Point(5.28f, 154.97f), 25);
        foreach (var (left, top, color, other) in new[] { (-1.98f, 1.85f, "4A4658", "7A4A3C"), (-1.02f, 1.7f, "6A3A30", "45414F"), (-0.06f, 1.45f, "4E4A3E", "6E3D31") })
        {
            Hang(site, Surface.Rock, Color.FromHex(color), 2.6f, (left, 0.04f), (left, top), (left + 0.9f, top - 0.06f), (left + 0.9f, 0.04f));
            Hang(site, Surface.Rock, Color.FromHex(other), 2.58f, (left + 0.12f, 0.2f), (left + 0.12f, top - 0.2f), (left + 0.78f, top - 0.24f), (left + 0.78f, 0.2f));
            foreach (var y in new[] { 0.62f, 1.1f })
                Hang(site, Surface.Rock, Red, 2.56f, (left + 0.45f, y - 0.17f), (left + 0.31f, y), (left + 0.45f, y + 0.17f), (left + 0.59f, y));
        }
    }

    /// <summary>In the salt works that wall is tarred, and the workers' coats hang on it.</summary>
    private static void WorkCoats(Site site, Terrain land)
    {
        using var _ = site.Enter(land.Point(5.28f, 154.97f), 25);
        Hang(site, Surface.Metal, Color.FromHex("88848A"), 2.6f, (-1.98f, 0), (-1.98f, 1.9f), (1.3f, 1.2f), (1.3f, 0));
        foreach (var (x, top) in new[] { (-1.6f, 1.35f), (-0.35f, 1.3f), (0.4f, 1.15f) })
        {
            Hang(site, Surface.Metal, Color.FromHex("B0AAAC"), 2.58f, (x - 0.3f, top - 1), (x - 0.2f, top), (x + 0.2f, top), (x + 0.3f, top - 1));
            Hang(site, Surface.Metal, Red, 2.56f, (x, top - 0.45f), (x - 0.13f, top), (x + 0.13f, top), (x + 0.05f, top - 0.35f));
        }
    }

    private static void Hang(Site site, Surface surface, Color color, float z, (float X, float Y) a, (float X, float Y) b, (float X, float Y) c, (float X, float Y) d) =>
        site.Quad(surface, color, new(a.X, a.Y, z), new(b.X, b.Y, z), new(c.X, c.Y, z), new(d.X, d.Y, z));

    /// <summary>A plot of dark ground behind the second place.</summary>
    private static void Plot(Site site, Terrain land, Color edge, Color one, Color other)
    {
        const int Rows = 8;
        using var _ = site.Enter(land.Point(-0.7f, 183.7f));
        site.Patch(Surface.Ground, edge, default, 8.2f, 7.8f);
        for (var row = 0; row < Rows; row++)
            site.Patch(Surface.Ground, row % 2 == 0 ? one : other, new Vector3((row + 0.5f) * 7.6f / Rows - 3.8f, 0.02f, 0), 7.6f / Rows, 7.2f);
    }

    /// <summary>A coat, a scarf and a hat on a pole, as tall as a man.</summary>
    private static void CoatOnPole(Site site, Vector3 foot, float yaw, Color hat, float brim)
    {
        using var _ = site.Enter(foot, yaw);
        site.Beam(Surface.Ground, Color.FromHex("9C7E5E"), default, new Vector3(0, 0.7f, 0), 0.07f);
        Shell(site, Surface.Ground, Uniform, 0.5f, 0.25f, 0.19f, 0.85f);
        foreach (var side in new[] { -1, 1 })
            site.Beam(Surface.Ground, Uniform * 0.9f, new Vector3(side * 0.14f, 1.3f, 0), new Vector3(side * 0.47f, 0.88f, -0.05f), 0.14f);
        Shell(site, Surface.Ground, Red, 1.2f, 0.22f, 0.12f, 0.22f);
        Shell(site, Surface.Ground, Uniform, 1.42f, 0.13f, 0.13f, 0.18f);
        Shell(site, Surface.Ground, hat, 1.56f, brim, 0.05f, 0.17f);
    }

    /// <summary>A pump of cast iron with a red wheel.</summary>
    private static void HandPump(Site site, Vector3 foot, float yaw)
    {
        using var _ = site.Enter(foot, yaw);
        Shell(site, Surface.Ground, Uniform, 0, 0.24f, 0.17f, 1.35f);
        Shell(site, Surface.Ground, Uniform, 1.35f, 0.23f, 0.02f, 0.33f);
        site.Beam(Surface.Ground, Uniform, new Vector3(0, 0.95f, 0), new Vector3(-0.55f, 0.8f, 0), 0.13f);
        site.Box(Surface.Ground, Red, new Vector3(0, 1.1f, -0.27f), new Vector3(0.3f, 0.3f, 0.05f), new Vector3(0, 0, 45));
    }

    /// <summary>A tall jar of dark clay. Red cloth covers it.</summary>
    private static void Urn(Site site, Vector3 foot)
    {
        using var _ = site.Enter(foot, scale: 1.1f);
        Shell(site, Surface.Ground, Uniform, 0, 0.2f, 0.36f, 0.75f);
        Shell(site, Surface.Ground, Uniform, 0.75f, 0.36f, 0.17f, 0.42f);
        Shell(site, Surface.Ground, Red, 1.13f, 0.23f, 0.02f, 0.25f);
    }

    /// <summary>A round shape, mostly without ends, which nobody sees.</summary>
    private static void Shell(Site site, Surface surface, Color color, float foot, float bottom, float top, float height, int sides = 6, bool hasEnds = false) =>
        site.Begin(surface, color, new Vector3(0, foot + height / 2, 0), default).Cylinder(bottom, top, height, sides, hasEnds);
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>How the walls of a house look.</summary>
internal sealed record HouseStyle
{
    public required Surface Wall { get; init; }
    public required Color Color { get; init; }
    public Color Trim { get; init; } = Color.FromHex("6A4F38");
    public Color Roof { get; init; } = Color.FromHex("A39C92");
    public Color Opening { get; init; } = new(0.09f, 0.08f, 0.09f);
    public float Storey { get; init; } = 3.2f;
    public float WindowGap { get; init; } = 2.8f;
    public Vector2 Window { get; init; } = new(1, 1.3f);
    public bool HasShutters { get; init; }

    /// <summary>Share of the windows with a light behind them.</summary>
    public float Lit { get; init; }
}

internal static class Buildings
{
    /// <summary>Thickness of the concrete on a flat roof.</summary>
    private const float Covering = 0.02f;

    /// <summary>Width of a window's bars: about a pixel through the binoculars at the lowest graphics level. Thinner ones would come and go as the view turns.</summary>
    private const float Bar = 0.12f;

    private static readonly Color Lamplight = new(1, 0.78f, 0.45f);

    /// <summary>
    /// A flat-roofed house whose roof is a place to stand: low edges at the sides and the back, and a front edge
    /// that a soldier lying behind it can shoot over. Foot is the middle of its ground floor.
    /// </summary>
    public static void House(this Site site, Vector3 foot, Vector3 size, HouseStyle style, float yaw = 0, float depthBelow = 3)
    {
        using var _ = site.Enter(foot, yaw);
        var color = site.Vary(style.Color, 0.07f);
        site.Box(style.Wall, color, new Vector3(0, (size.Y - depthBelow - Covering) / 2, 0), new Vector3(size.X, size.Y + depthBelow - Covering, size.Z));
        site.Box(Surface.Concrete, Color.Lerp(color, style.Roof, 0.8f), new Vector3(0, size.Y - Covering / 2, 0), new Vector3(size.X, Covering, size.Z));
        site.RoofEdge(new Vector3(0, size.Y, 0), new Vector2(size.X, size.Z), style.Wall, color * 0.93f);

        site.WindowRows(new Vector3(0, 0, -size.Z / 2), size.X, size.Y, 0, style, hasDoor: true);
        site.WindowRows(new Vector3(-size.X / 2, 0, 0), size.Z, size.Y, 90, style);
        site.WindowRows(new Vector3(size.X / 2, 0, 0), size.Z, size.Y, -90, style);

        // A darker foot, where rain and dust splash up, and a line between the storeys.
        site.Box(style.Wall, color * 0.78f, new Vector3(0, 0.3f, 0), new Vector3(size.X + 0.08f, 0.7f, size.Z + 0.08f));
        for (var y = style.Storey; y < size.Y - 1; y += style.Storey)
            site.Box(style.Wall, color * 1.08f, new Vector3(0, y, 0), new Vector3(size.X + 0.12f, 0.14f, size.Z + 0.12f));
    }

    /// <summary>Low walls around the sides and the back of a roof.</summary>
    public static void RoofEdge(this Site site, Vector3 middle, Vector2 size, Surface surface, Color color, float height = 0.5f)
    {
        var (x, z) = (size.X / 2, size.Y / 2);
        site.Block(surface, color, middle + new Vector3(-x + 0.12f, 0, 1.5f), new Vector3(0.24f, height, size.Y - 3));
        site.Block(surface, color, middle + new Vector3(x - 0.12f, 0, 1.5f), new Vector3(0.24f, height, size.Y - 3));
        site.Block(surface, color, middle + new Vector3(0, 0, z - 0.12f), new Vector3(size.X, height * 1.5f, 0.24f));
        // The front edge is flush with the roof: a step of a few centimetres would flicker from afar.
        site.Box(surface, color * 1.06f, middle + new Vector3(0, -0.115f, -z - 0.02f), new Vector3(size.X + 0.24f, 0.24f, 0.28f));
    }

    /// <summary>Windows over the whole width of a wall whose foot is given; at yaw 0 it faces -z.</summary>
    public static void WindowRows(this Site site, Vector3 foot, float width, float height, float yaw, HouseStyle style, bool hasDoor = false)
    {
        using var _ = site.Enter(foot, yaw);
        var count = (int)((width - 0.8f) / style.WindowGap);
        var door = hasDoor && count > 0 ? site.Random.Next(count) : -1;
        for (var floor = 0; (floor + 1) * style.Storey <= height + 0.3f; floor++)
        {
            for (var i = 0; i < count; i++)
            {
                var x = (i - (count - 1) * 0.5f) * style.WindowGap;
                if (floor == 0 && i == door)
                    site.Door(new Vector3(x, 0, 0), style);
                else if (site.Random.Next(8) > 0)
                    site.Window(new Vector3(x, floor * style.Storey + style.Storey * 0.52f, 0), style);
            }
        }
    }

    /// <summary>A window facing -z, with lamplight behind it or the sky in its glass. It has a frame, a sill and perhaps shutters.</summary>
    public static void Window(this Site site, Vector3 middle, HouseStyle style)
    {
        var (w, h) = (style.Window.X, style.Window.Y);
        var isLit = site.Random.NextSingle() < style.Lit;
        var (left, right, up) = (middle + new Vector3(-w / 2, -h / 2, -0.02f), middle + new Vector3(w / 2, -h / 2, -0.02f), new Vector3(0, h, 0));
        if (isLit)
            site.Quad(Surface.Lamp, Lamplight, left, left + up, right + up, right);
        else
            site.Pane(site.Vary(style.Opening, 0.3f), left, left + up, right + up, right);
        site.Box(style.Wall, style.Color * 1.05f, middle + new Vector3(0, -h / 2 - 0.06f, -0.08f), new Vector3(w + 0.34f, 0.12f, 0.24f));
        using var dressing = site.Dressing();
        site.Box(Surface.Wood, style.Trim, middle + new Vector3(0, h / 2 + 0.05f, -0.04f), new Vector3(w + 0.2f, 0.12f, 0.14f));
        foreach (var x in new[] { -w / 2, 0, w / 2 })
            site.Box(Surface.Wood, style.Trim, middle + new Vector3(x, 0, -0.04f), new Vector3(Bar, h, x == 0 ? 0.05f : 0.1f));
        if (!style.HasShutters || site.Random.Next(4) == 0)
            return;
        foreach (var side in new[] { -1, 1 })
        {
            var swing = site.Range(0, 30);
            site.Box(Surface.Wood, site.Vary(style.Trim * 1.2f, 0.15f), middle + new Vector3(side * w * 0.77f, 0, -0.1f), new Vector3(w * 0.48f, h, 0.05f), new Vector3(0, side * swing, 0));
        }
    }

    public static void Door(this Site site, Vector3 foot, HouseStyle style)
    {
        site.Box(Surface.Wood, style.Trim * 0.75f, foot + new Vector3(0, 1.05f, -0.02f), new Vector3(1, 2.1f, 0.08f));
        site.Box(style.Wall, style.Color * 1.06f, foot + new Vector3(0, 2.2f, -0.06f), new Vector3(1.5f, 0.2f, 0.24f));
        foreach (var x in new[] { -0.62f, 0.62f })
            site.Box(style.Wall, style.Color * 1.06f, foot + new Vector3(x, 1.05f, -0.05f), new Vector3(0.2f, 2.1f, 0.2f));
        site.Box(style.Wall, style.Color * 0.85f, foot + new Vector3(0, 0, -0.3f), new Vector3(1.7f, 0.24f, 0.7f));
    }

    /// <summary>A lattice of four posts with crossed braces; the base of towers and masts.</summary>
    /// <param name="isOpenBelow">Leaves out the lowest braces, which the ground would cut off where the posts stand deep in it.</param>
    public static void Lattice(this Site site, Vector3 foot, Vector2 size, float height, Color color, float post = 0.22f, float taper = 1, float panel = 0, bool isOpenBelow = false)
    {
        panel = panel == 0 ? MathF.Max(size.X, size.Y) : panel;
        var floors = Math.Max(1, (int)MathF.Round(height / panel));
        Vector3 Corner(int corner, float t)
        {
            var narrow = Noise.Mix(1, taper, t) * 0.5f;
            return foot + new Vector3((corner is 0 or 3 ? -1 : 1) * size.X * narrow, height * t, (corner < 2 ? -1 : 1) * size.Y * narrow);
        }
        for (var corner = 0; corner < 4; corner++)
        {
            site.Beam(Surface.Metal, color, Corner(corner, 0), Corner(corner, 1), post);
            var next = (corner + 1) % 4;
            for (var floor = 0; floor < floors; floor++)
            {
                var (low, high) = (floor / (float)floors, (floor + 1f) / floors);
                site.Beam(Surface.Metal, color * 0.93f, Corner(corner, high), Corner(next, high), post * 0.7f);
                if (isOpenBelow && floor == 0)
                    continue;
                site.Beam(Surface.Metal, color * 0.88f, Corner(corner, low), Corner(next, high), post * 0.45f);
                using var dressing = site.Dressing();
                site.Beam(Surface.Metal, color * 0.88f, Corner(next, low), Corner(corner, high), post * 0.45f);
            }
        }
    }

    /// <summary>A watch platform on stilts with a roof; soldiers stand at the given height.</summary>
    public static void WatchTower(this Site site, Vector3 foot, float height, float yaw, Color wood, Surface roof = Surface.Sheet)
    {
        using var _ = site.Enter(foot, yaw);
        site.Lattice(new Vector3(0, -1.5f, 0), new Vector2(3, 3), height + 1.4f, wood, 0.24f, 0.9f, 3, isOpenBelow: true);
        site.Box(Surface.Wood, wood * 1.1f, new Vector3(0, height - 0.1f, 0), new Vector3(4, 0.2f, 4));
        foreach (var x in new[] { -1.9f, 1.9f })
        {
            site.Beam(Surface.Wood, wood, new Vector3(x, height, 1.9f), new Vector3(x, height + 3.36f, 1.9f), 0.14f);
            site.Beam(Surface.Wood, wood, new Vector3(x, height, -1.9f), new Vector3(x, height + 2.96f, -1.9f), 0.14f);
            site.Box(Surface.Wood, site.Vary(wood), new Vector3(x, height + 0.45f, 0.6f), new Vector3(0.08f, 0.9f, 2.6f));
        }
        site.Box(Surface.Wood, site.Vary(wood), new Vector3(0, height + 0.45f, 1.9f), new Vector3(3.8f, 0.9f, 0.08f));
        site.Box(roof, wood * 0.9f, new Vector3(0, height + 3.2f, 0), new Vector3(4.8f, 0.1f, 4.8f), new Vector3(-6, 0, 0));
        site.Ladder(new Vector3(1.2f, -1, 2.1f), height + 1, 0, wood);
    }
}

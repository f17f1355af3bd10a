using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Props for the maps, from crates to lorries. Foot is the point that one stands on.</summary>
internal static class Props
{
    private static readonly Color Steel = Color.FromHex("6E7277");
    private static readonly Color Timber = Color.FromHex("8F6B45");
    private static readonly Color Sack = Color.FromHex("A8936B");

    public static void Crate(this Site site, Vector3 foot, float size, float yaw, Color? color = null)
    {
        using var _ = site.Enter(foot, yaw);
        var wood = site.Vary(color ?? Timber, 0.12f);
        site.Block(Surface.Wood, wood, default, new Vector3(size * 0.94f));
        using var dressing = site.Dressing();
        var (edge, half) = (size * 0.09f, size / 2 - size * 0.03f);
        foreach (var x in new[] { -half, half })
        {
            foreach (var z in new[] { -half, half })
                site.Block(Surface.Wood, wood * 0.8f, new Vector3(x, 0, z), new Vector3(edge, size, edge));
        }
        foreach (var y in new[] { edge / 2, size - edge / 2 })
        {
            foreach (var z in new[] { -half, half })
                site.Box(Surface.Wood, wood * 0.86f, new Vector3(0, y, z), new Vector3(size, edge, edge));
        }
        site.Beam(Surface.Wood, wood * 0.83f, new Vector3(-half, edge, -half), new Vector3(half, size - edge, -half), edge, edge * 0.8f);
    }

    public static void Barrel(this Site site, Vector3 foot, Color color, float scale = 1)
    {
        using var _ = site.Enter(foot, site.Range(0, 360), scale: scale);
        var paint = site.Vary(color, 0.12f);
        site.Pillar(Surface.Metal, paint, default, 0.3f, 0.3f, 0.9f, 12);
        foreach (var y in new[] { 0, 0.29f, 0.58f, 0.87f })
            site.Pillar(Surface.Metal, paint * 0.82f, new Vector3(0, y, 0), 0.32f, 0.32f, 0.04f, 12);
    }

    /// <summary>A bank of sandbags along x, low enough to shoot and be shot over.</summary>
    public static void Sandbags(this Site site, Vector3 foot, float length, float yaw = 0, int rows = 2)
    {
        using var _ = site.Enter(foot, yaw);
        var count = Math.Max(2, (int)(length / 0.62f));
        for (var row = 0; row < rows; row++)
        {
            for (var i = 0; i < count - row % 2; i++)
            {
                var x = (i - (count - 1 - row % 2) * 0.5f) * 0.62f + site.Range(-0.03f, 0.03f);
                site.Lump(Surface.Cloth, site.Vary(Sack, 0.1f), new Vector3(x, 0.12f + row * 0.21f, site.Range(-0.03f, 0.03f)), new Vector3(0.84f, 0.34f, 0.56f), 0.08f, 8, 5);
            }
        }
    }

    /// <summary>Posts and two bars between two points.</summary>
    public static void Railing(this Site site, Vector3 from, Vector3 to, Color color, float height = 1, float gap = 1.6f)
    {
        var length = Vector3.Distance(from, to);
        var count = Math.Max(1, (int)MathF.Round(length / gap));
        var up = new Vector3(0, height, 0);
        for (var i = 0; i <= count; i++)
        {
            var foot = Vector3.Lerp(from, to, i / (float)count);
            site.Beam(Surface.Metal, color, foot, foot + up, 0.05f);
        }
        site.Beam(Surface.Metal, color, from + up, to + up, 0.06f);
        site.Beam(Surface.Metal, color, from + up * 0.52f, to + up * 0.52f, 0.04f);
    }

    public static void Ladder(this Site site, Vector3 foot, float height, float yaw, Color? color = null)
    {
        using var _ = site.Enter(foot, yaw);
        var paint = color ?? Steel;
        foreach (var x in new[] { -0.25f, 0.25f })
            site.Beam(Surface.Metal, paint, new Vector3(x, 0, 0), new Vector3(x, height, 0), 0.05f);
        using var dressing = site.Dressing();
        for (var y = 0.3f; y < height; y += 0.32f)
            site.Beam(Surface.Metal, paint, new Vector3(-0.25f, y, 0), new Vector3(0.25f, y, 0), 0.035f);
    }

    /// <summary>A mast with cross bars, without guy wires: as thin as those are, they would flicker from afar.</summary>
    public static void Antenna(this Site site, Vector3 foot, float height, Color? color = null)
    {
        var paint = color ?? Steel;
        site.Pipe(Surface.Metal, paint, foot, foot + new Vector3(0, height, 0), 0.065f, 6);
        for (var i = 0; i < 3; i++)
        {
            var y = height * (0.62f + i * 0.14f);
            var half = height * (0.09f - i * 0.02f);
            site.Beam(Surface.Metal, paint, foot + new Vector3(-half, y, 0), foot + new Vector3(half, y, 0), 0.13f);
        }
    }

    /// <summary>A water tank on four legs.</summary>
    public static void WaterTank(this Site site, Vector3 foot, float height, float radius, Color color)
    {
        using var _ = site.Enter(foot);
        foreach (var (x, z) in new[] { (-1f, -1f), (1f, -1f), (1f, 1f), (-1f, 1f) })
        {
            site.Beam(Surface.Metal, Steel, new Vector3(x, 0, z) * radius * 0.9f, new Vector3(x * radius * 0.65f, height, z * radius * 0.65f), 0.16f);
            site.Beam(Surface.Metal, Steel * 0.8f, new Vector3(x, 0.02f, z) * radius * 0.88f, new Vector3(-z * radius * 0.7f, height * 0.9f, x * radius * 0.7f), 0.06f);
        }
        site.Pillar(Surface.Wood, site.Vary(color), new Vector3(0, height, 0), radius, radius, radius * 1.7f, 14);
        site.Pillar(Surface.Metal, Steel, new Vector3(0, height + radius * 1.7f, 0), radius * 1.08f, 0.1f, radius * 0.6f, 14);
        foreach (var y in new[] { 0.2f, 0.8f, 1.4f })
            site.Pillar(Surface.Metal, Steel * 0.7f, new Vector3(0, height + radius * y, 0), radius * 1.02f, radius * 1.02f, 0.07f, 14);
    }

    /// <summary>A corrugated shipping container, 6 long, 2.6 high and 2.4 deep.</summary>
    public static void Container(this Site site, Vector3 foot, Color color, float yaw = 0, bool isOpen = false)
    {
        using var _ = site.Enter(foot, yaw);
        var paint = site.Vary(color, 0.1f);
        site.Block(Surface.Sheet, paint, new Vector3(0, 0.08f, 0), new Vector3(5.9f, 2.44f, 2.3f));
        var frame = paint * 0.72f;
        foreach (var z in new[] { -1.17f, 1.17f })
        {
            foreach (var x in new[] { -2.95f, 2.95f })
                site.Block(Surface.Metal, frame, new Vector3(x, 0, z), new Vector3(0.14f, 2.6f, 0.14f));
            site.Box(Surface.Metal, frame, new Vector3(0, 0.08f, z), new Vector3(6, 0.16f, 0.1f));
            site.Box(Surface.Metal, frame, new Vector3(0, 2.53f, z), new Vector3(6, 0.13f, 0.1f));
        }
        using var dressing = site.Dressing();
        foreach (var z in new[] { -0.9f, -0.3f, 0.3f, 0.9f })
            site.Beam(Surface.Metal, frame * 1.5f, new Vector3(2.99f, 0.2f, z), new Vector3(2.99f, 2.45f, z), 0.05f);
        site.Box(Surface.Metal, new Color(0.92f, 0.92f, 0.88f), new Vector3(-1.9f, 2, -1.17f), new Vector3(1.2f, 0.34f, 0.02f));
        if (isOpen)
            site.Box(Surface.Sheet, paint * 0.9f, new Vector3(3.4f, 1.3f, -1.6f), new Vector3(0.06f, 2.4f, 1.1f), new Vector3(0, 50, 0));
    }

    /// <summary>A heavy lorry along x. The bed is covered, except on a wreck.</summary>
    public static void Lorry(this Site site, Vector3 foot, float yaw, Color color, bool isWreck = false)
    {
        using var _ = site.Enter(foot, yaw, roll: isWreck ? 3 : 0);
        var paint = isWreck ? Color.Lerp(color, new Color(0.3f, 0.2f, 0.15f), 0.6f) : color;
        site.Box(Surface.Metal, Steel * 0.5f, new Vector3(0, 0.72f, 0), new Vector3(7, 0.22f, 1));
        site.Box(Surface.Metal, paint, new Vector3(-2.6f, 1.65f, 0), new Vector3(1.6f, 1.7f, 2.2f), taper: new Vector2(0.82f, 0.94f));
        site.Box(Surface.Metal, paint * 0.92f, new Vector3(-3.6f, 1.25f, 0), new Vector3(0.9f, 0.85f, 1.9f));
        site.Glazing(new Color(0.09f, 0.1f, 0.12f), new Vector3(-2.62f, 2, 0), new Vector3(1.1f, 0.55f, 2.24f));
        site.Box(Surface.Wood, paint * 0.7f, new Vector3(1.1f, 1.05f, 0), new Vector3(4.7f, 0.14f, 2.3f));
        foreach (var z in new[] { -1.1f, 1.1f })
        {
            site.Box(Surface.Wood, paint * 0.85f, new Vector3(1.1f, 1.4f, z), new Vector3(4.7f, 0.6f, 0.08f));
            foreach (var x in new[] { -2.8f, 1.6f, 2.9f })
            {
                var axle = new Vector3(x, 0.5f, z * 0.9f);
                var half = new Vector3(0, 0, 0.17f);
                site.Pipe(Surface.Metal, new Color(0.12f, 0.12f, 0.12f), axle - half, axle + half, 0.5f, 12);
                site.Pipe(Surface.Metal, Steel, axle - half * 1.1f, axle + half * 1.1f, 0.22f, 8);
            }
        }
        for (var x = -1; x <= 3 && !isWreck; x++)
        {
            var (low, high) = (new Vector3(x + 0.1f, 1.7f, 0), new Vector3(0, 1.2f, 0));
            site.Box(Surface.Cloth, site.Vary(Sack * 0.75f, 0.04f), low + high * 0.5f, new Vector3(1.02f, 1.2f, 2.2f), taper: new Vector2(1, 0.8f));
        }
    }

    /// <summary>An advertising board on a frame, facing -z.</summary>
    public static void Billboard(this Site site, Vector3 foot, float width, float height, Color color)
    {
        using var _ = site.Enter(foot);
        for (var x = -width / 2; x <= width / 2 + 0.1f; x += width / 4)
        {
            site.Beam(Surface.Metal, Steel * 0.7f, new Vector3(x, 0, 0.3f), new Vector3(x, height + 2, 0.3f), 0.22f);
            site.Beam(Surface.Metal, Steel * 0.7f, new Vector3(x, 0, 3), new Vector3(x, height, 0.3f), 0.16f);
        }
        var middle = new Vector3(0, 2.4f + height / 2, 0);
        site.Box(Surface.Metal, color, middle, new Vector3(width, height, 0.2f));
        // A plain mark that reads from afar: rising sun over two hills.
        site.Pipe(Surface.Plaster, Color.FromHex("FFE7A8"), middle + new Vector3(width * 0.2f, height * 0.08f, -0.12f), middle + new Vector3(width * 0.2f, height * 0.08f, -0.16f), height * 0.27f, 20);
        site.Triangle(Surface.Plaster, color * 0.55f, middle + new Vector3(-width * 0.48f, -height * 0.48f, -0.18f), middle + new Vector3(-width * 0.12f, height * 0.22f, -0.18f), middle + new Vector3(width * 0.24f, -height * 0.48f, -0.18f));
        site.Triangle(Surface.Plaster, color * 0.38f, middle + new Vector3(-width * 0.06f, -height * 0.48f, -0.2f), middle + new Vector3(width * 0.24f, height * 0.02f, -0.2f), middle + new Vector3(width * 0.48f, -height * 0.48f, -0.2f));
    }

    /// <summary>Broken masonry in a heap.</summary>
    public static void Rubble(this Site site, Vector3 foot, float radius, float height, Color color, int pieces = 16)
    {
        site.Lump(Surface.Rock, color * 0.85f, foot, new Vector3(radius * 2, height * 1.4f, radius * 1.7f), 0.4f, 10, 4);
        for (var i = 0; i < pieces; i++)
        {
            using var dressing = site.Dressing(i >= pieces / 3);
            var (around, away) = (site.Range(0, MathF.Tau), MathF.Sqrt(site.Random.NextSingle()));
            var size = site.Range(0.2f, 0.75f);
            var place = foot + new Vector3(MathF.Cos(around) * away * radius, height * 0.65f * (1 - away * away) + size * 0.1f, MathF.Sin(around) * away * radius * 0.85f);
            site.Box(site.Random.Next(3) == 0 ? Surface.Brick : Surface.Concrete, site.Vary(color, 0.2f), place,
                new Vector3(size * 1.6f, size * 0.6f, size), new Vector3(site.Range(-40, 40), site.Range(0, 360), site.Range(-40, 40)));
        }
    }

    /// <summary>A sagging camouflage net on poles.</summary>
    public static void Net(this Site site, Vector3 foot, float width, float depth, float height, Color color)
    {
        const int Pieces = 5;
        Vector3 At(int column, int row)
        {
            var (u, v) = (column / (float)Pieces, row / (float)Pieces);
            var sag = 4 * u * (1 - u) * 0.35f + 4 * v * (1 - v) * 0.35f;
            return foot + new Vector3((u - 0.5f) * width, height - sag + Noise.Hash(column, row, 5) * 0.12f, (v - 0.5f) * depth);
        }
        for (var row = 0; row < Pieces; row++)
        {
            for (var column = 0; column < Pieces; column++)
            {
                if (Noise.Hash(column, row, 77) < 0.86f)
                    site.Quad(Surface.Net, site.Vary(color, 0.22f), At(column, row), At(column, row + 1), At(column + 1, row + 1), At(column + 1, row));
            }
        }
        foreach (var (column, row) in new[] { (0, 0), (Pieces, 0), (0, Pieces), (Pieces, Pieces) })
        {
            var top = At(column, row);
            site.Beam(Surface.Wood, Timber * 0.7f, top with { Y = foot.Y - 0.3f }, top, 0.07f);
        }
    }
}

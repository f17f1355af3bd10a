using System.Globalization;
using System.Numerics;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Draws goods that stand on a table, from back to front. They are seen a little from above, with the light from the left.</summary>
internal sealed class GoodsArt
{
    /// <summary>Height of a lying circle, as a share of its width.</summary>
    private const float Tilt = 0.44f;

    /// <summary>Signs for a battery.</summary>
    public static readonly Vector2[][]
        Bolt = [[new(3, -20), new(-14, 3), new(-2, 3), new(-4, 20), new(14, -4), new(2, -4)]],
        Eye = [Round([new(-30, 0), new(0, -23), new(30, 0), new(0, 23)]), Disc(0, 0, 9, 9), Disc(0, 0, 5, 5)];

    private static readonly Color Brown = Color.FromHex("5a3006"), Night = Color.FromHex("0e1217");

    public List<SpriteLayer> Layers { get; } = [];

    /// <summary>A coin that shows its face.</summary>
    public void Coin(float x, float y, float radius)
    {
        Add(Disc(x + radius * 0.16f, y + radius * 0.08f, radius, radius), "c27716", "7d4509", Brown);
        CoinFace(x, y, radius, radius);
    }

    /// <summary>Coins that lie on each other.</summary>
    /// <param name="y">The middle of the lowest one.</param>
    public void Coins(float x, float y, float radius, int count = 1)
    {
        var thickness = radius * 0.3f;
        for (var i = 0; i < count; i++, y -= thickness)
        {
            // No stack is quite straight.
            var left = x + (i * 7 % 5 - 2) * radius * 0.04f;
            Add(Can(left, y, radius, thickness), "ffc649", "8f500b", Brown, isAcross: true);
            if (i == count - 1)
                CoinFace(left, y, radius, radius * Tilt);
        }
    }

    /// <summary>Coins in a heap, each row shorter than the one behind it.</summary>
    /// <param name="y">The middle of the row in front.</param>
    public void CoinHeap(float x, float y, float radius, params ReadOnlySpan<int> rows)
    {
        for (var row = 0; row < rows.Length; row++)
        {
            for (var i = 0; i < rows[row]; i++)
                Coins(x + (i - (rows[row] - 1) / 2f) * radius * 1.45f, y - (rows.Length - 1 - row) * radius * 0.5f + i * 5 % 3 * radius * 0.12f, radius);
        }
    }

    /// <param name="y">Where it stands, as for all that follows.</param>
    public void Bag(float x, float y, float size)
    {
        Shadow(x, y, 44 * size);
        Vector2[] body = [new(-13, -64), new(-30, -46), new(-42, -22), new(-36, -4), new(0, 0), new(36, -4), new(42, -22), new(30, -46), new(13, -64)];
        Vector2[] frill = [new(-12, -62), new(-22, -82), new(-9, -78), new(0, -85), new(10, -78), new(22, -83), new(12, -62)];
        Add(Smooth(body), "d9b380", "6b4526", Brown, isAcross: true);
        Add(Smooth(frill), "e6c595", "8a5f38", Brown, isAcross: true);
        Add([.. Place(new(-15, -67), new(15, -67), new(15, -60), new(-15, -60))], "ffc649", "a3600f", Brown);
        CoinFace(x, y - 28 * size, 17 * size, 17 * size);

        Vector2[] Smooth(Vector2[] corners) => [.. Place(Round(corners))];
        IEnumerable<Vector2> Place(params Vector2[] corners) => corners.Select(corner => new Vector2(x, y) + corner * size);
    }

    /// <summary>An ingot.</summary>
    public void Bar(float x, float y, float length)
    {
        var (half, top, back) = (length / 2, y - length * 0.27f, y - length * 0.44f);
        var (edge, far) = (half * 0.84f, half * 0.7f);
        Add([new(x - half, y), new(x - edge, top), new(x + edge, top), new(x + half, y)], "ffc94f", "b56a12", Brown);
        Add([new(x - edge, top), new(x - far, back), new(x + far, back), new(x + edge, top)], "fff6d2", "ffd872", Brown);
        Layers.Add(new(Path([new(x - half * 0.5f, y - length * 0.09f), new(x - half * 0.46f, y - length * 0.19f), new(x + half * 0.46f, y - length * 0.19f), new(x + half * 0.5f, y - length * 0.09f)]))
        {
            Fill = Brown.WithAlpha(0.35f),
        });
    }

    /// <summary>Ingots in a pyramid.</summary>
    public void Bars(float x, float y, float length, int rows)
    {
        for (var row = 0; row < rows; row++)
        {
            for (var i = 0; i < rows - row; i++)
                Bar(x + (i - (rows - row - 1) / 2f) * length * 1.03f, y - row * length * 0.34f, length);
        }
    }

    /// <param name="y">Its middle.</param>
    public void Capsule(float x, float y, float length, float degrees)
    {
        var (middle, along, radius) = (new Vector2(x, y), RaisedShape.Direction(degrees), length * 0.21f);
        Half(-1, "ffffff", "9aa6b4");
        Half(1, "ffb347", "b85c0c");
        var shine = RaisedShape.Direction(degrees - 90) * radius * 0.42f;
        Layers.Add(new(Path([middle + shine - along * length * 0.28f, middle + shine + along * length * 0.28f], isClosed: false))
        {
            Stroke = Color.White.WithAlpha(0.65f),
            StrokeWidth = radius * 0.24f,
        });

        void Half(int end, string light, string dark)
        {
            var cap = middle + along * end * (length / 2 - radius);
            var side = RaisedShape.Direction(degrees + 90) * radius;
            Add([middle - side, .. Arc(cap, radius, radius, degrees - 90, degrees - 90 + 180 * end), middle + side], light, dark, Night);
        }
    }

    /// <summary>Ten capsules in foil.</summary>
    /// <param name="y">Its middle.</param>
    public void Blister(float x, float y)
    {
        Add(Round([new(x - 52, y - 28), new(x + 52, y - 28), new(x + 52, y + 28), new(x - 52, y + 28)], 0.12f), "e9eff5", "76828f", Night);
        for (var i = 0; i < 10; i++)
            Capsule(x + (i % 5 - 2) * 19.5f, y + (i / 5 * 2 - 1) * 13, 23, 90);
    }

    public void Bottle(float x, float y, float size)
    {
        Shadow(x, y, 28 * size);
        Jar(x, y, 26 * size, 58 * size, "ffa83a", "8f4208");
        Add(Can(x, y - 50 * size, 26 * size, 32 * size), "ffffff", "8f9cab", Night, isAcross: true);
        Capsule(x, y - 22 * size, 30 * size, -25);
        Jar(x, y - 61 * size, 21 * size, 14 * size, "ffffff", "94a0ae");
    }

    /// <param name="sign">What is on it, from the lowest part to the topmost: white, and cut out by turns.</param>
    public void Battery(float x, float y, string light, string dark, Vector2[][] sign)
    {
        Shadow(x, y, 34);
        Jar(x, y, 30, 72, "6d7988", "12161c");
        Add(Can(x, y - 64, 30, 50), light, dark, Night, isAcross: true);
        Jar(x, y - 76, 11, 6, "f2f6fa", "76828f");
        for (var part = 0; part < sign.Length; part++)
            Layers.Add(new(Path([.. sign[part].Select(corner => new Vector2(x, y - 27) + corner)])) { Fill = part % 2 == 0 ? Color.White : Color.FromHex(dark) });
    }

    /// <summary>An ammunition crate with its lid up. What is put into it is drawn before its front.</summary>
    public void Crate(float x, float y, float width, Action fill)
    {
        var half = width / 2;
        Shadow(x, y, half * 1.1f);
        Add(Slab(98, 62, 14, 9), "6f7a45", "39412a", Night);
        Add(Slab(91, 66, 22, 19), "434c2c", "252b19", Night);
        Add(Slab(62, 40, 9, 0), "0d100a", "1c2115", Night);
        fill();
        Add(Slab(40, 0, 0, 4), "7f8a50", "454e2d", Night);
        Add(Slab(45, 37, -2, -2), "a3ae69", "6a7442", Night);
        Layers.Add(new(Path([new(x - 24, y - 24), new(x + 24, y - 24)], isClosed: false) + Path([new(x - 24, y - 14), new(x + 6, y - 14)], isClosed: false))
        {
            Stroke = Theme.Accent,
            StrokeWidth = 4,
            HasSquareEnds = true,
        });

        Vector2[] Slab(float top, float bottom, float topInset, float bottomInset) =>
            [new(x - half + topInset, y - top), new(x + half - topInset, y - top), new(x + half - bottomInset, y - bottom), new(x - half + bottomInset, y - bottom)];
    }

    /// <summary>A star in a ring.</summary>
    private void CoinFace(float x, float y, float halfWidth, float halfHeight)
    {
        var ink = Color.FromHex("8a5210");
        Add(Disc(x, y, halfWidth, halfHeight), "ffe08a", "e0952a", Brown);
        Layers.Add(new(Path(Disc(x, y, halfWidth * 0.74f, halfHeight * 0.74f))) { Stroke = ink, StrokeWidth = halfWidth * 0.07f });
        Layers.Add(new(Path([.. RaisedShape.Star(default, 0.54f).Outline.Select(corner => new Vector2(x + corner.X * halfWidth, y + corner.Y * halfHeight))])) { Fill = ink });
    }

    /// <summary>An upright cylinder.</summary>
    private void Jar(float x, float y, float radius, float height, string light, string dark)
    {
        Add(Can(x, y - height - radius * Tilt, radius, height), light, dark, Night, isAcross: true);
        Add(Disc(x, y - height - radius * Tilt, radius, radius * Tilt), light, Color.Lerp(Color.FromHex(light), Color.FromHex(dark), 0.4f), Night);
    }

    private void Shadow(float x, float y, float radius) =>
        Layers.Add(new(Path(Disc(x, y - radius * 0.14f, radius, radius * 0.3f))) { Fill = Color.Black.WithAlpha(0.45f), Blur = 3 });

    private void Add(Vector2[] outline, string light, string dark, Color edge, bool isAcross = false) => Add(outline, light, Color.FromHex(dark), edge, isAcross);

    private void Add(Vector2[] outline, string light, Color dark, Color edge, bool isAcross = false)
    {
        var (low, high) = (outline.Aggregate(Vector2.Min), outline.Aggregate(Vector2.Max));
        Layers.Add(new(Path(outline))
        {
            Fill = Color.FromHex(light),
            FillEnd = dark,
            Gradient = (low, isAcross ? new(high.X, low.Y) : new(low.X, high.Y)),
            Stroke = edge,
            StrokeWidth = 1.5f,
        });
    }

    private static Vector2[] Disc(float x, float y, float halfWidth, float halfHeight) => Arc(new(x, y), halfWidth, halfHeight, 0, 360);

    /// <summary>The side of an upright cylinder below its top.</summary>
    private static Vector2[] Can(float x, float y, float radius, float height) =>
        [.. Arc(new(x, y), radius, radius * Tilt, 180, 0), .. Arc(new(x, y + height), radius, radius * Tilt, 0, 180)];

    /// <param name="from">In degrees, clockwise from the right.</param>
    private static Vector2[] Arc(Vector2 middle, float halfWidth, float halfHeight, float from, float to)
    {
        const int Steps = 24;
        return [.. Enumerable.Range(0, Steps + 1).Select(i => middle + RaisedShape.Direction(from + (to - from) * i / Steps) * new Vector2(halfWidth, halfHeight))];
    }

    /// <summary>A closed curve near these corners.</summary>
    /// <param name="share">How much of each side becomes part of the curve.</param>
    private static Vector2[] Round(Vector2[] corners, float share = 0.5f)
    {
        const int Steps = 8;
        var curve = new List<Vector2>();
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            var from = Vector2.Lerp(corner, corners[(i + corners.Length - 1) % corners.Length], share);
            var to = Vector2.Lerp(corner, corners[(i + 1) % corners.Length], share);
            for (var step = 0; step <= Steps; step++)
                curve.Add(Vector2.Lerp(Vector2.Lerp(from, corner, (float)step / Steps), Vector2.Lerp(corner, to, (float)step / Steps), (float)step / Steps));
        }
        return [.. curve];
    }

    private static string Path(Vector2[] points, bool isClosed = true)
    {
        var path = new StringBuilder();
        foreach (var point in points)
            path.Append(CultureInfo.InvariantCulture, $"{(path.Length == 0 ? 'M' : 'L')}{point.X:0.##} {point.Y:0.##} ");
        return path.Append(isClosed ? "Z " : "").ToString();
    }
}

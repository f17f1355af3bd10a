using System.Numerics;

namespace Vostrel.Game.Content;

/// <summary>Laurel, rays, wings and rifles for the emblems of higher ranks and leagues, around the middle of a square of 200.</summary>
internal static class Ornaments
{
    public const float Size = 200;
    public static readonly Vector2 Middle = new(Size / 2);

    // A horizontal rifle, its muzzle on the right.
    private static readonly RaisedShape Stock = RaisedShape.Plate(
        2.5f, new(6, 98), new(42, 96), new(62, 101), new(140, 101), new(136, 109), new(80, 111), new(70, 123), new(59, 121), new(58, 111), new(40, 112), new(8, 121));

    private static readonly RaisedShape[] Steel =
    [
        RaisedShape.Bar(new(100, 99), new(182, 99), 6),
        RaisedShape.Bar(new(176, 99), new(194, 99), 10),
        RaisedShape.Bar(new(70, 98), new(112, 98), 9),
        RaisedShape.Plate(2, new(66, 83), new(76, 85), new(96, 85), new(110, 81), new(110, 93), new(96, 90), new(76, 90), new(66, 92)),
    ];

    /// <summary>Two branches that meet below.</summary>
    /// <param name="leaves">Pairs on each branch.</param>
    public static IEnumerable<RaisedShape> Laurel(float radius, int leaves)
    {
        const float Between = 19;
        for (var i = leaves - 1; i >= 0; i--)
        {
            var degrees = 80 - i * Between;
            var foot = Middle + RaisedShape.Direction(degrees) * radius;
            foreach (var lean in new[] { -62, -118 })
            {
                var leaf = RaisedShape.Blade(foot, degrees + lean, 30, 13);
                yield return leaf;
                yield return leaf.Mirrored(Middle.X);
            }
        }
    }

    /// <summary>The rays of a rising sun, the longest in the middle.</summary>
    public static IEnumerable<RaisedShape> Rays()
    {
        foreach (var lean in new[] { 50, -50, 25, -25, 0 })
        {
            var tip = Middle - new Vector2(0, 95 - Math.Abs(lean) * 0.15f);
            yield return new RaisedShape([Middle - new Vector2(42, 0), tip, Middle + new Vector2(42, 0)], [Middle, tip, Middle]).Turned(lean, Middle);
        }
    }

    /// <summary>Two wings, spread and raised: long feathers, and short ones over their roots.</summary>
    public static IEnumerable<RaisedShape> Wings()
    {
        var wing = new List<RaisedShape>();
        for (var i = 0; i < 7; i++)
            wing.Add(Feather(40 - i * 15.5f, 54 + i * 7.6f, 18 + i * 0.9f));
        for (var i = 0; i < 6; i++)
            wing.Add(Feather(32 - i * 17, 38 + i * 5.5f, 17));
        return [.. wing, .. wing.Select(feather => feather.Mirrored(Middle.X))];
    }

    private static RaisedShape Feather(float degrees, float length, float width) =>
        RaisedShape.Blade(new(122, 114), degrees, length, width, 0.6f, -0.14f);

    /// <summary>Two long rifles that cross in the middle, the muzzles up.</summary>
    /// <param name="scale">1 reaches as far as the square is wide.</param>
    public static void AddRifles(Emblem emblem, Tone steel, Tone stock, float scale)
    {
        var lie = Matrix3x2.CreateScale(scale, Middle) * Matrix3x2.CreateRotation(-MathF.PI / 4, Middle);
        foreach (var side in new[] { lie * Matrix3x2.CreateScale(-1, 1, Middle), lie })
        {
            emblem.Add(stock, Stock.Placed(side));
            emblem.Add(steel, Steel.Select(part => part.Placed(side)));
        }
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// The badges of the 23 ranks, in two styles. There are seven bands of ranks, each with a metal, a background and a sign; the
/// number of signs tells the rank within its band.
/// </summary>
public static class RankBadges
{
    private static readonly Vector2 Middle = Ornaments.Middle;

    private static readonly Band[] Bands =
    [
        new(3, Tone.Iron, "4a5140", Cartridges),
        new(3, Tone.Bronze, "2f5d3a", Chevrons),
        new(3, Tone.Silver, "1f5273", StarAndChevrons),
        new(4, Tone.Silver, "7a2f22", Rifles),
        new(3, Tone.Gold, "16405a", Pips) { HasLaurel = true },
        new(3, Tone.Gold, "6b1420", SunAndBars) { HasWings = true },
        new(4, Tone.Platinum, "191b26", Stars) { HasLaurel = true, HasWings = true },
    ];

    /// <summary>Struck shields, by rank number.</summary>
    public static Sprite[] Metal { get; } = All(() => new StruckEmblem(), Shield());

    /// <summary>Round patches, by rank number.</summary>
    public static Sprite[] Cloth { get; } = All(() => new SewnEmblem(), RaisedShape.Circle(Middle, 86, 64));

    /// <summary>A rank's badge, in the style that goes with the rank names in use. Clamped, as an opponent's game may send any number.</summary>
    public static Sprite Of(int rank) => (Main.instance.useIndianNames ? Metal : Cloth)[Math.Clamp(rank, 0, Achievements.NumRanks - 1)];

    private static Sprite[] All(Func<Emblem> craft, Vector2[] outline) =>
    [
        .. Bands.SelectMany(band =>
        {
            // The ornaments are by far the most work, and the same for a whole band.
            var ornaments = new Lazy<List<SpriteLayer>>(() => DrawOrnaments(band, craft()));
            return Enumerable.Range(1, band.Ranks).Select(count =>
                new Sprite(Ornaments.Size, Ornaments.Size, () => [.. ornaments.Value, .. DrawShield(band, count, craft(), outline)]));
        }),
    ];

    private static List<SpriteLayer> DrawOrnaments(Band band, Emblem emblem)
    {
        if (band.HasWings)
            emblem.Add(band.Tone, Ornaments.Wings());
        if (band.HasLaurel)
            emblem.Add(Tone.Gold, band.HasWings ? Ornaments.Laurel(66, 4) : Ornaments.Laurel(78, 7));
        return emblem.Layers;
    }

    private static List<SpriteLayer> DrawShield(Band band, int count, Emblem emblem, Vector2[] outline)
    {
        emblem.Placement = Matrix3x2.CreateScale(band.HasWings ? 0.68f : band.HasLaurel ? 0.8f : 1, Middle);
        emblem.Field(outline, 12, band.Tone, Color.FromHex(band.Ground));
        band.Sign(emblem, band.Tone, count);
        return emblem.Layers;
    }

    private static Vector2[] Shield()
    {
        const int Steps = 12;
        // The right half: a shallow dip to the shoulder, then one long curve to the foot.
        var (top, shoulder, foot) = (new Vector2(0, -92), new Vector2(76, -78), new Vector2(0, 95));
        var half = new List<Vector2>();
        for (var i = 0; i < Steps; i++)
            half.Add(Curve(top, new(28, -72), new(50, -74), shoulder, (float)i / Steps));
        for (var i = 0; i < Steps * 2; i++)
            half.Add(Curve(shoulder, new(86, 4), new(60, 66), foot, i / (Steps * 2f)));
        return [.. half.Select(point => Middle + point), Middle + foot, .. half.Skip(1).Reverse().Select(point => Middle + point with { X = -point.X })];
    }

    private static Vector2 Curve(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float at)
    {
        var (ab, bc, cd) = (Vector2.Lerp(a, b, at), Vector2.Lerp(b, c, at), Vector2.Lerp(c, d, at));
        return Vector2.Lerp(Vector2.Lerp(ab, bc, at), Vector2.Lerp(bc, cd, at), at);
    }

    private static void Cartridges(Emblem emblem, Tone tone, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var x = 100 + (i - (count - 1) / 2f) * 34;
            emblem.Add(Tone.Gold, RaisedShape.Plate(5, new(x - 12, 88), new(x + 12, 88), new(x + 12, 136), new(x - 12, 136)), RaisedShape.Bar(new(x - 14, 140), new(x + 14, 140), 8));
            emblem.Add(Tone.Bronze, RaisedShape.Plate(4, new(x - 10, 86), new(x - 9, 70), new(x - 5, 56), new(x, 46), new(x + 5, 56), new(x + 9, 70), new(x + 10, 86)));
        }
    }

    private static void Chevrons(Emblem emblem, Tone tone, int count)
    {
        for (var i = 0; i < count; i++)
            emblem.Add(tone, RaisedShape.Chevron(new(100, 72 - (count - 1) * 15 + i * 29), 45, 27, 19));
    }

    private static void StarAndChevrons(Emblem emblem, Tone tone, int count)
    {
        var top = 74 - count * 7;
        emblem.Add(Tone.Gold, RaisedShape.Star(new(100, top), 23));
        for (var i = 0; i < count; i++)
            emblem.Add(tone, RaisedShape.Chevron(new(100, top + 25 + i * 22), 45 - i * 4, 19, 15));
    }

    private static void Rifles(Emblem emblem, Tone tone, int count)
    {
        Vector2[][] stars = [[], [new(0, -44)], [new(-44, 0), new(44, 0)], [new(0, -44), new(-44, 0), new(44, 0)]];
        Ornaments.AddRifles(emblem, tone, Tone.Bronze, 0.95f);
        foreach (var place in stars[count - 1])
            emblem.Add(Tone.Gold, RaisedShape.Star(Middle + place, 17));
    }

    private static void Pips(Emblem emblem, Tone tone, int count)
    {
        Vector2[][] places = [[new(0, 0)], [new(0, -30), new(0, 30)], [new(0, -34), new(-31, 14), new(31, 14)]];
        foreach (var place in places[count - 1])
            emblem.Add(tone, RaisedShape.Star(Middle + place, count == 1 ? 44 : 32, 4, 0.42f));
    }

    private static void SunAndBars(Emblem emblem, Tone tone, int count)
    {
        var top = 86 - count * 6;
        emblem.Add(tone, RaisedShape.Star(new(100, top), 36, 8, 0.6f));
        for (var i = 0; i < count; i++)
            emblem.Add(tone, RaisedShape.Bar(new(64 + i * 6, top + 49 + i * 19), new(136 - i * 6, top + 49 + i * 19), 15));
    }

    private static void Stars(Emblem emblem, Tone tone, int count)
    {
        Vector2[][] places =
        [
            [new(0, 0)],
            [new(0, -32), new(0, 32)],
            [new(0, -34), new(-32, 18), new(32, 18)],
            [new(0, -44), new(-36, -4), new(36, -4), new(0, 38)],
        ];
        foreach (var place in places[count - 1])
            emblem.Add(Tone.Gold, RaisedShape.Star(Middle + place, count == 1 ? 48 : 30));
    }

    private sealed record Band(int Ranks, Tone Tone, string Ground, Action<Emblem, Tone, int> Sign)
    {
        public bool HasLaurel { get; init; }
        public bool HasWings { get; init; }
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// The emblems of the ladder: each league has its own metal, gem and ornaments, and stars count the steps within it.
/// </summary>
public static class LeagueEmblems
{
    private const int StepsInLeague = 3;
    private static readonly Vector2 Middle = Ornaments.Middle;

    private static readonly League[] Leagues =
    [
        new(Tone.Bronze, "33231c", new Tone("8a2c04", "ff8430", "ffe2ad"), 4),
        new(Tone.Silver, "2b3b4c", new Tone("1b5b94", "5fbdf5", "ecfaff"), 5) { HasRifles = true },
        new(Tone.Gold, "43190f", new Tone("7d0715", "ee3342", "ffc2b4"), 6) { HasLaurel = true },
        new(Tone.Platinum, "0e3a44", new Tone("04604a", "2fdc9f", "deffee"), 7) { HasWings = true },
        new(Tone.Titanium, "15122f", new Tone("5c0f86", "cf5cff", "ffe6ff"), 8) { HasRays = true, HasWings = true, HasLaurel = true },
    ];

    /// <summary>From the lowest step of the ladder to the highest.</summary>
    public static Sprite[] All { get; } =
    [
        .. Leagues.SelectMany(league => Enumerable.Range(1, StepsInLeague).Select(step =>
            new Sprite(Ornaments.Size, Ornaments.Size, () => Draw(league, step)))),
    ];

    /// <summary>A strip for each league, from the lowest, with room for its name.</summary>
    public static Sprite[] Banners { get; } = [.. Leagues.Select(league => new Sprite(640, 128, () => DrawBanner(league)))];

    /// <param name="leagueNumber">Counted from 1 over the whole ladder, and clamped to it.</param>
    public static Sprite Of(int leagueNumber) => All[Math.Clamp(leagueNumber, 1, All.Length) - 1];

    /// <param name="leagueNumber">Counted as for <see cref="Of"/>.</param>
    public static Sprite BannerOf(int leagueNumber) => Banners[(Math.Clamp(leagueNumber, 1, All.Length) - 1) / StepsInLeague];

    private static List<SpriteLayer> Draw(League league, int step)
    {
        var emblem = new StruckEmblem();
        if (league.HasRays)
            emblem.Add(Tone.Gold, Ornaments.Rays());
        if (league.HasWings)
            emblem.Add(league.Tone, Ornaments.Wings());
        if (league.HasRifles)
            Ornaments.AddRifles(emblem, league.Tone, Tone.Iron, 1.16f);
        if (league.HasLaurel)
            emblem.Add(Tone.Gold, league.HasWings ? Ornaments.Laurel(66, 4) : Ornaments.Laurel(76, 7));

        emblem.Placement = Matrix3x2.CreateScale(league.HasWings ? 0.7f : league.HasLaurel || league.HasRifles ? 0.8f : 0.95f, Middle);
        emblem.Field([.. Enumerable.Range(0, 6).Select(i => Middle + RaisedShape.Direction(i * 60 - 90) * 92)], 14, league.Tone, Color.FromHex(league.Ground));
        DrawGem(emblem, league, Middle - new Vector2(0, 12));
        for (var i = 0; i < step; i++)
            emblem.Add(Tone.Gold, RaisedShape.Star(new(100 + (i - (step - 1) / 2f) * 42, 157), 24));
        return emblem.Layers;
    }

    /// <summary>A cut gem in a crosshair.</summary>
    private static void DrawGem(Emblem emblem, League league, Vector2 middle)
    {
        emblem.Field(RaisedShape.Circle(middle, 50), 10, league.Tone, Color.FromHex(league.Ground));
        for (var i = 0; i < 4; i++)
            emblem.Add(league.Tone, RaisedShape.Bar(middle + RaisedShape.Direction(i * 90) * 39, middle + RaisedShape.Direction(i * 90) * 60, 10));
        emblem.Add(league.Gem, RaisedShape.Star(middle, 37, league.Points, 0.6f));
    }

    private static List<SpriteLayer> DrawBanner(League league)
    {
        var emblem = new StruckEmblem();
        emblem.Field([new(8, 16), new(632, 16), new(604, 64), new(632, 112), new(8, 112), new(34, 64)], 10, league.Tone, Color.FromHex(league.Ground));
        for (var i = 0; i < 3; i++)
        {
            var chevron = RaisedShape.Chevron(default, 30, 22, 12).Placed(Matrix3x2.CreateRotation(MathF.PI / 2) * Matrix3x2.CreateTranslation(538 + i * 24, 64));
            emblem.Add(league.Tone, chevron);
        }
        emblem.Placement = Matrix3x2.CreateTranslation(0, -22);
        DrawGem(emblem, league, new(96, 86));
        return emblem.Layers;
    }

    private sealed record League(Tone Tone, string Ground, Tone Gem, int Points)
    {
        public bool HasRifles { get; init; }
        public bool HasLaurel { get; init; }
        public bool HasWings { get; init; }
        public bool HasRays { get; init; }
    }
}

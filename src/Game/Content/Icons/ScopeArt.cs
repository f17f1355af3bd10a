using System.Globalization;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The tube of the scope, the sight of the binoculars, and the red damage vignette of a player who is hit.</summary>
public static class ScopeArt
{
    /// <summary>The inside of the tube.</summary>
    public static readonly Color Dark = Color.FromHex("040608");

    private const string Disc = "M500 14 A486 486 0 1 0 500.1 14 Z";

    /// <summary>The dark around the lens, with the lens' own shade at its rim.</summary>
    public static readonly Sprite Tube = new(1000, 1000,
        new SpriteLayer(Disc) { Stroke = Color.Black.WithAlpha(0.75f), StrokeWidth = 44, Blur = 16 },
        new SpriteLayer("M0 0 H1000 V1000 H0 Z " + Disc) { Fill = Dark },
        new SpriteLayer(Disc) { Stroke = Color.FromHex("2b3540"), StrokeWidth = 3 });

    /// <summary>A ring of notches that turns with the zoom.</summary>
    public static readonly Sprite OuterRing = new(1000, 1000, new SpriteLayer(Notches(476, 484, 120)) { Stroke = Color.White, StrokeWidth = 1.6f });
    public static readonly Sprite InnerRing = new(1000, 1000, new SpriteLayer(Notches(466, 484, 12)) { Stroke = Color.White, StrokeWidth = 2.2f });

    public static readonly Sprite Crosshair = new(400, 400,
        new SpriteLayer("M200 60 V176 M200 224 V340 M60 200 H176 M224 200 H340") { Stroke = Color.White, StrokeWidth = 2.2f, HasSquareEnds = true },
        new SpriteLayer("M48 20 H20 V48 M352 20 H380 V48 M48 380 H20 V352 M352 380 H380 V352") { Stroke = Color.White.WithAlpha(0.7f), StrokeWidth = 2.4f, HasSquareEnds = true },
        new SpriteLayer("M200 197 A3 3 0 1 1 199.9 197 Z") { Fill = Color.White });

    /// <summary>Closes around an opponent who stays in sight.</summary>
    public static readonly Sprite AimRing = new(100, 100, new SpriteLayer("M50 6 A44 44 0 1 1 49.9 6 Z") { Stroke = Color.White, StrokeWidth = 7 });

    public static readonly Sprite AimMark = new(60, 60,
        new SpriteLayer("M30 16 A14 14 0 1 1 29.9 16 Z") { Stroke = Color.White, StrokeWidth = 3 },
        new SpriteLayer("M30 2 V18 M30 42 V58 M2 30 H18 M42 30 H58") { Stroke = Color.White, StrokeWidth = 3 },
        new SpriteLayer("M30 28 A2 2 0 1 1 29.9 28 Z") { Fill = Color.White });

    /// <summary>Points to the right.</summary>
    public static readonly Sprite WindArrow = new(44, 28, new SpriteLayer("M3 14 H39 M28 4 L40 14 L28 24") { Stroke = Color.White, StrokeWidth = 4 });

    /// <summary>Red from the edges of the window inwards.</summary>
    public static readonly Sprite Hurt = new(160, 90,
        new SpriteLayer("M0 0 H160 V90 H0 Z") { Stroke = Color.FromHex("b01810c0"), StrokeWidth = 30, Blur = 11 },
        new SpriteLayer("M0 0 H160 V90 H0 Z") { Stroke = Color.FromHex("7a0c08b0"), StrokeWidth = 10, Blur = 5 })
    { IsSmooth = true };

    /// <summary>Red from the rim of the lens inwards; the tube lies over what goes beyond.</summary>
    public static readonly Sprite HurtLens = new(1000, 1000,
        new SpriteLayer(Disc) { Stroke = Color.FromHex("b01810d0"), StrokeWidth = 230, Blur = 55 },
        new SpriteLayer(Disc) { Stroke = Color.FromHex("7a0c08c0"), StrokeWidth = 70, Blur = 20 });

    private static string Notches(float from, float to, int count)
    {
        var path = new StringBuilder();
        for (var i = 0; i < count; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / count);
            path.Append(CultureInfo.InvariantCulture, $"M{500 + cosine * from:0.##} {500 + sine * from:0.##} L{500 + cosine * to:0.##} {500 + sine * to:0.##} ");
        }
        return path.ToString();
    }
}

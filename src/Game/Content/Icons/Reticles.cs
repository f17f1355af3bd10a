using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// The scopes' reticles: a basic crosshair, and one for every gun and grade of its scope, with marks for the distance
/// and wind that the scope doesn't correct. Where shots fly straight, they have no marks.
/// </summary>
public static class Reticles
{
    /// <summary>Bullet drop: how far below the middle the mark for a distance of 200 lies. Each further 100 adds twice that.</summary>
    public const float FirstRung = -0.1f, ForDistance = -0.002f;

    /// <summary>Wind drift: how far aside the mark for a wind of 1 lies.</summary>
    public const float ForWind = 0.02f;

    /// <summary>The parts of the texture that have lines: left, bottom, right and top, from the middle. The rest need not be drawn.</summary>
    public static readonly Vector4[] Parts =
        [new(-0.5f, -0.05f, 0.5f, 0.05f), new(-0.29f, -0.34f, 0.29f, -0.05f), new(-0.02f, 0.05f, 0.02f, 0.5f), new(-0.02f, -0.5f, 0.02f, -0.34f)];

    private const int Size = 2048;

    /// <summary>Width of the edge, in pixels of the texture.</summary>
    private const float Edge = 2.4f;

    /// <summary>The edge of black lines.</summary>
    private static readonly Color Pale = Color.FromHex("f4e8d4");

    private const float Fine = 0.0021f, Bold = 0.0055f, Rim = 0.49f;

    private static readonly Texture[] Dark = MakeAll(isBlack: true, hasMarks: true), Bright = MakeAll(isBlack: false, hasMarks: true),
        PlainDark = MakeAll(isBlack: true, hasMarks: false), PlainBright = MakeAll(isBlack: false, hasMarks: false);

    /// <summary>
    /// The reticles for lines of this colour. Bright lines have a thin dark edge and black ones a pale edge, to be read on a background of
    /// their own colour.
    /// </summary>
    /// <param name="hasMarks">Shots follow the marks for distance and wind. Otherwise there are none.</param>
    /// <returns>The basic one, then four grades of each gun.</returns>
    public static Texture[] In(Color color, bool hasMarks) => (color == Color.Black, hasMarks) switch
    {
        (true, true) => Dark,
        (true, false) => PlainDark,
        (false, true) => Bright,
        (false, false) => PlainBright,
    };

    /// <summary>What the reticles for lines of this colour are tinted with.</summary>
    public static Color TintFor(Color color) => color == Color.Black ? Pale : color;

    public static float HeightOf(float distance) => (distance - 200) * ForDistance + FirstRung;

    private static Texture[] MakeAll(bool isBlack, bool hasMarks) =>
        [New("Basic", isBlack, DrawBasic), .. Enumerable.Range(0, 4 * Main.NumGuns).Select(index => NewOfGun(index, isBlack, hasMarks))];

    private static Texture NewOfGun(int index, bool isBlack, bool hasMarks)
    {
        var (gun, grade) = Math.DivRem(index, 4);
        return New($"Gun0{gun + 1}Scope0{grade}{(grade == 0 ? "Default" : "")}", isBlack, texture => DrawOfGun(texture, gun, grade, hasMarks));
    }

    private static Texture New(string name, bool isBlack, Action<LineTexture> draw) => new(name, Size, Size, () =>
    {
        var texture = new LineTexture(Size, Edge, isBlack);
        draw(texture);
        return texture.ToAlpha();
    })
    { Repeats = false, IsAlphaOnly = true, HasLuminance = true };

    private static void DrawBasic(LineTexture texture)
    {
        Posts(texture, 0.2f, 0.012f, below: true);
        texture.Dot(0, 0, 0.004f);
    }

    private static void DrawOfGun(LineTexture texture, int gun, int grade, bool hasMarks)
    {
        // A scope that corrects the aim has no marks for what it corrects, but a crosshair of its own.
        var (hasLadder, hasWind) = (hasMarks && !(gun == Main.GUN_T7 && grade >= 1), hasMarks && !(gun == Main.GUN_T7 && grade >= 3));
        DrawMiddle(texture, gun, below: !hasLadder, isFramed: hasLadder || !hasWind);
        if (hasWind)
            DrawWind(texture, gun);
        if (hasLadder)
            DrawLadder(texture, gun, grade);
    }

    /// <summary>Thin lines around an open middle, heavy ones towards the rim.</summary>
    private static void Posts(LineTexture texture, float thinUntil, float gap, bool below)
    {
        texture.Line(-Rim, 0, -thinUntil, 0, Bold);
        texture.Line(thinUntil, 0, Rim, 0, Bold);
        texture.Line(0, thinUntil, 0, Rim, Bold);
        texture.Line(-thinUntil, 0, -gap, 0, Fine);
        texture.Line(gap, 0, thinUntil, 0, Fine);
        texture.Line(0, gap, 0, thinUntil, Fine);
        texture.Line(0, -gap, 0, -thinUntil, Fine);
        if (below)
            texture.Line(0, -thinUntil, 0, -Rim, Bold);
    }

    /// <param name="below">Draws the lower post, where no ladder takes its place.</param>
    /// <param name="isFramed">Frames the middle, except in scopes where the HUD marks the aim beside it.</param>
    private static void DrawMiddle(LineTexture texture, int gun, bool below, bool isFramed)
    {
        switch (gun)
        {
            case 0:
                Posts(texture, 0.26f, 0, below);
                break;
            case 1:
                Posts(texture, 0.26f, 0.018f, below);
                texture.Line(-0.012f, -0.014f, 0, 0, Fine * 1.3f);
                texture.Line(0, 0, 0.012f, -0.014f, Fine * 1.3f);
                break;
            case 2:
                Posts(texture, 0.26f, 0.014f, below);
                texture.Ring(0, 0, 0.014f, Fine);
                texture.Dot(0, 0, 0.003f);
                break;
            case 3:
                Posts(texture, 0.28f, 0.03f, below);
                texture.Ring(0, 0, 0.03f, Fine);
                texture.Dot(0, 0, 0.0045f);
                break;
            default:
                Posts(texture, 0.3f, 0.02f, below);
                texture.Dot(0, 0, 0.0045f);
                if (!isFramed)
                    break;
                foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, -1), (1, 1) })
                {
                    texture.Line(x * 0.04f, y * 0.04f, x * 0.026f, y * 0.04f, Fine);
                    texture.Line(x * 0.04f, y * 0.04f, x * 0.04f, y * 0.026f, Fine);
                }
                break;
        }
    }

    /// <summary>A wind scale along the middle.</summary>
    private static void DrawWind(LineTexture texture, int gun)
    {
        for (var wind = -11; wind <= 11; wind++)
        {
            var x = wind * ForWind;
            var isNamed = wind % 5 == 0;
            if (wind == 0)
                continue;
            if (gun == 2)
                texture.Dot(x, 0, isNamed ? 0.008f : 0.0045f);
            else
                texture.Line(x, isNamed ? -0.009f : -0.004f, x, isNamed ? 0.009f : 0.004f, Fine);
            if (isNamed)
                texture.Number(wind is 5 or -5 ? "5" : "10", x, 0.023f, 0.013f, Fine);
        }
    }

    /// <summary>Rungs for the distance; better scopes carry the wind scale down to them.</summary>
    private static void DrawLadder(LineTexture texture, int gun, int grade)
    {
        var step = grade switch { 0 => 50, 1 => 25, _ => 10 };
        texture.Line(0, -0.26f, 0, HeightOf(300), Fine);
        texture.Line(0, HeightOf(300) - 0.02f, 0, -Rim, Bold);
        for (var distance = 200; distance <= 300; distance += step)
        {
            var y = HeightOf(distance);
            var isNamed = distance % 50 == 0;
            var half = isNamed ? 0.022f : 0.009f;
            texture.Line(-half, y, half, y, Fine);
            if (!isNamed)
                continue;

            var reach = grade == 0 ? 0 : 10;
            texture.Number($"{distance}", reach == 0 ? 0.052f : 0.248f, y, 0.014f, Fine);
            for (var wind = -reach; wind <= reach; wind++)
            {
                var isFive = wind % 5 == 0;
                if (wind == 0 || !isFive && grade < 2)
                    continue;
                if (gun is 0 or 3 && isFive)
                    texture.Line(wind * ForWind, y - 0.007f, wind * ForWind, y + 0.007f, Fine);
                else
                    texture.Dot(wind * ForWind, y, isFive ? 0.006f : 0.003f);
            }
            if (grade == 3)
                texture.Line(-0.22f, y, 0.22f, y, Fine * 0.6f);
        }
    }
}

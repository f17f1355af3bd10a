using System.Globalization;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A soldier from the front in 17 pieces, each named like the hitbox that it stands for.</summary>
public static class BodyShape
{
    public static readonly Vector2 Size = new(120, 290);

    // Absolute M, L and C alone, so that the pieces of the right side can be mirrored to the left.
    private static readonly (string Name, string Path)[] Middle =
    [
        ("Head", "M45 23 C45 9 51 3 60 3 C69 3 75 9 75 23 L73 27 C72 37 66 44 60 44 C54 44 48 37 47 27 Z"),
        ("Torso", "M40 94 L60 98 L80 94 L79 123 L41 123 Z"),
        ("Pelvis", "M41 126 L79 126 L83 145 L62 155 L58 155 L37 145 Z"),
    ];

    private static readonly (string Name, string Path)[] RightSide =
    [
        ("Chest", "M58.5 49 L47 50 C39 52 36 56 36 63 L39 91 L58.5 95 Z"),
        ("Shoulder", "M33 55 C26 56 22 62 21 71 L18 102 L30 104 L34 70 Z"),
        ("Forarm", "M18 105 L30 107 L27 140 L17 139 Z"),
        ("Wrist", "M16.5 142 L27 143 C29 152 27 161 21.5 161 C15 161 14 151 16.5 142 Z"),
        ("Thighs", "M37 148 L57.5 158 L57 208 L41 208 Z"),
        ("Shin", "M41 211 L57 211 L54 261 L44 261 Z"),
        ("Shoe", "M44 264 L54 264 L55 282 C55 286 35 287 34 282 C34 277 41 275 44 264 Z"),
    ];

    /// <summary>Each piece in the box of the whole body, with its middle as a share of that box from the lower left.</summary>
    public static IReadOnlyDictionary<string, (Sprite Sprite, Vector2 Middle)> Pieces { get; } = Cut();

    /// <summary>All pieces together.</summary>
    public static Sprite Whole { get; } = new(Size.X, Size.Y, [.. Pieces.Values.SelectMany(piece => piece.Sprite.Layers)]);

    /// <summary>
    /// Each piece as a hit area. The white rim tells it from the body for whoever can't see its colour, and the dark one around that
    /// tells it from snow.
    /// </summary>
    public static IReadOnlyDictionary<string, Sprite> HitAreas { get; } = Pieces.ToDictionary(piece => piece.Key, piece =>
    {
        var path = piece.Value.Sprite.Layers[0].Path;
        return new Sprite(Size.X, Size.Y,
            new SpriteLayer(path) { Stroke = Theme.Night, StrokeWidth = 10 },
            new SpriteLayer(path) { Fill = Theme.Accent },
            new SpriteLayer(path) { Stroke = Color.White, StrokeWidth = 4 });
    });

    private static Dictionary<string, (Sprite, Vector2)> Cut()
    {
        var pieces = new Dictionary<string, (Sprite, Vector2)>();
        foreach (var (name, path) in Middle)
            pieces[name] = Piece(path.Split(' '));
        foreach (var (name, path) in RightSide)
        {
            // Face to face, the soldier's right is the viewer's left.
            pieces["Rt_" + name] = Piece(path.Split(' '));
            pieces["Lf_" + name] = Piece(Mirror(path.Split(' ')));
        }
        return pieces;
    }

    private static (Sprite, Vector2) Piece(string[] path)
    {
        var (min, max) = (Size, Vector2.Zero);
        for (var i = 0; i + 1 < path.Length; i += 2)
        {
            var point = new Vector2(Number(path[i]), Number(path[i + 1]));
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        var middle = (min + max) * 0.5f / Size;
        var layer = new SpriteLayer(string.Join(' ', path)) { Fill = Color.White };
        return (new Sprite(Size.X, Size.Y, layer), middle with { Y = 1 - middle.Y });
    }

    private static string[] Mirror(string[] path)
    {
        var mirrored = (string[])path.Clone();
        for (var i = 0; i + 1 < path.Length; i += 2)
        {
            var letter = char.IsLetter(path[i][0]) ? path[i][..1] : "";
            mirrored[i] = letter + (Size.X - Number(path[i])).ToString(CultureInfo.InvariantCulture);
        }
        return mirrored;
    }

    private static float Number(string text) => float.Parse(text.AsSpan(char.IsLetter(text[0]) ? 1 : 0), CultureInfo.InvariantCulture);
}

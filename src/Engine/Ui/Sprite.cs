using System.Numerics;

namespace Vostrel.Engine;

/// <summary>One path of a vector image, filled or stroked.</summary>
/// <param name="Path">SVG path data, y down.</param>
public sealed record SpriteLayer(string Path)
{
    public Color? Fill { get; init; }

    /// <summary>Colour at the end of a gradient that starts with <see cref="Fill"/>.</summary>
    public Color? FillEnd { get; init; }

    /// <summary>Where the gradient starts and ends, in the view box; by default it runs from top to bottom.</summary>
    public (Vector2 From, Vector2 To)? Gradient { get; init; }

    /// <summary>The gradient spreads in a circle from its start.</summary>
    public bool IsRadial { get; init; }

    /// <summary>The gradient eases in and out, so that no edge shows at its ends.</summary>
    public bool IsSoft { get; init; }

    public Color? Stroke { get; init; }
    public float StrokeWidth { get; init; } = 2;
    public bool HasSquareEnds { get; init; }

    /// <summary>Softness of the edges in view box units.</summary>
    public float Blur { get; init; }
}

/// <summary>An image for the interface: vector art that is sharp at any size, a texture, or a render target.</summary>
public sealed class Sprite
{
    private readonly Func<IEnumerable<SpriteLayer>>? _draw;

    /// <summary>Vector art in a view box from (0, 0) to the given size, lowest layer first.</summary>
    public Sprite(float width, float height, params SpriteLayer[] layers)
    {
        Size = new Vector2(width, height);
        Layers = layers;
    }

    /// <summary>Vector art that takes some work, put together when it is first seen.</summary>
    public Sprite(float width, float height, Func<IEnumerable<SpriteLayer>> draw)
    {
        Size = new Vector2(width, height);
        _draw = draw;
    }

    public Sprite(Texture texture)
    {
        Size = new Vector2(texture.Width, texture.Height);
        Texture = texture;
    }

    public Sprite(RenderTarget renderTarget)
    {
        Size = new Vector2(renderTarget.Width, renderTarget.Height);
        RenderTarget = renderTarget;
    }

    public Vector2 Size { get; }
    public IReadOnlyList<SpriteLayer> Layers { get => field ??= [.. _draw?.Invoke() ?? []]; }

    /// <summary>It has no edges, so it is rasterised at the size of its view box, however large it is drawn.</summary>
    public bool IsSmooth { get; init; }

    public Texture? Texture { get; }
    public RenderTarget? RenderTarget { get; }

    /// <summary>A white path, filled or stroked, for the image to tint.</summary>
    /// <param name="stroke">0 fills it.</param>
    public static Sprite Icon(string path, float stroke = 0, float size = 24) => new(size, size, stroke > 0
        ? new SpriteLayer(path) { Stroke = Color.White, StrokeWidth = stroke }
        : new SpriteLayer(path) { Fill = Color.White });
}

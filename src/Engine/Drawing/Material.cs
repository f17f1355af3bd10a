namespace Vostrel.Engine;

/// <summary>How a surface reacts to light.</summary>
public enum Shading
{
    /// <summary>Sun, sky, shadows, point lights and fog.</summary>
    Lit,

    /// <summary>Its own colour, with fog.</summary>
    Unlit,

    /// <summary>Unlit, see-through, drawn after everything solid.</summary>
    Transparent,

    /// <summary>Unlit, blended additively; no fog.</summary>
    Glow,

    /// <summary>Seen through a thermal camera: warm things.</summary>
    ThermalHot,

    /// <summary>Seen through a thermal camera: everything else.</summary>
    ThermalCold,
}

/// <summary>The detail texture of a surface, seen from so near that its own texture alone would be a blur.</summary>
public enum Grain
{
    None,

    /// <summary>Pits and cracks.</summary>
    Stone,

    /// <summary>Ripples and small stones.</summary>
    Sand,

    /// <summary>A frozen crust.</summary>
    Snow,

    /// <summary>Fibres along the texture's height.</summary>
    Wood,

    /// <summary>Scratches and flaking paint.</summary>
    Metal,
}

/// <summary>Colour, texture and shading of a surface. It can be changed at any time.</summary>
public sealed class Material(string name)
{
    public string Name { get; set; } = name;
    public Shading Shading { get; set; } = Shading.Lit;
    public Color Color { get; set; } = Color.White;
    public Texture? Texture { get; set; }

    /// <summary>Light of its own, whatever shines on it.</summary>
    public Color Emission { get; set; } = Color.Black;

    /// <summary>0 rough to 1 polished.</summary>
    public float Gloss { get; set; }

    public Grain Grain { get; set; }

    /// <summary>How often the grain repeats within the texture.</summary>
    public float GrainRepeats { get; set; } = 1;

    /// <summary>How far leaves, grass and cloth sway in the wind, in units.</summary>
    public float Sway { get; set; }

    public bool IsDoubleSided { get; set; }

    /// <summary>Snow cover, with bare rock where the vertex alpha is below 0.5.</summary>
    public bool HasSnow { get; set; }

    /// <summary>
    /// Mirrors the sky where the texture says so, as glass and water do. The texture's red channel is then the brightness, green the share
    /// that is mirrored, and blue how far the glass leans back: what leans more mirrors a higher piece of the sky.
    /// </summary>
    public bool MirrorsSky { get; set; }

    public Material Copy() => (Material)MemberwiseClone();
}

/// <summary>An image for surfaces and the interface, generated the first time it is drawn.</summary>
/// <param name="make">Returns red, green, blue and alpha bytes, top row first; for a grey surface one byte, for relief red and green may do, and for an alpha-only texture just the alpha, or luminance and alpha.</param>
public sealed class Texture(string name, int width, int height, Func<byte[]> make)
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Stores no colour: white all over, or grey with <see cref="HasLuminance"/>.</summary>
    public bool IsAlphaOnly { get; init; }

    /// <summary>For an alpha-only texture with dark edges: a luminance byte comes before each alpha byte.</summary>
    public bool HasLuminance { get; init; }

    /// <summary>
    /// Has relief that the sun lights: red is the brightness, and green the slope along the texture's width, 128 where it is flat and
    /// more where it faces the texture's right edge.
    /// </summary>
    public bool HasRelief { get; init; }

    /// <summary>Generates the pixels, or takes the preloaded ones. The renderer keeps them on the GPU, and asks again only after it has freed them.</summary>
    public byte[] MakePixels() => Interlocked.Exchange(ref _preloaded, null)?.Result ?? make();

    /// <summary>Begins to generate the pixels on another thread, so that no frame has to wait when the texture is first drawn.</summary>
    public void Preload()
    {
        if (Handle == null)
            _preloaded ??= Task.Run(make);
    }

    /// <summary>Wraps at its edges; otherwise it is clamped there.</summary>
    public bool Repeats { get; init; } = true;

    /// <summary>The renderer's handle.</summary>
    public object? Handle { get; set; }

    private Task<byte[]>? _preloaded;
}

using System.Numerics;

namespace Vostrel.Engine;

/// <summary>How fog thickens with distance.</summary>
public enum FogKind
{
    None,
    Linear,
    Exponential,
}

/// <summary>Sun, sky, fog and wind of the whole world.</summary>
public sealed class Atmosphere
{
    /// <summary>The direction in which sunlight travels.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new Vector3(-0.5f, -1, 0.4f));

    public Color SunColor { get; set; } = new(1, 0.95f, 0.85f);

    /// <summary>Ambient light from above.</summary>
    public Color SkyLight { get; set; } = new(0.45f, 0.52f, 0.62f);

    /// <summary>Ambient light from below.</summary>
    public Color GroundLight { get; set; } = new(0.3f, 0.27f, 0.24f);

    /// <summary>The sky's colour at the horizon; null leaves the camera's background instead of a sky.</summary>
    public Color? SkyHorizon { get; set; }

    public Color SkyZenith { get; set; } = new(0.3f, 0.5f, 0.8f);

    /// <summary>0 none to 1 overcast.</summary>
    public float Clouds { get; set; }

    /// <summary>False switches the fog off for a while; its kind is kept for later.</summary>
    public bool HasFog { get; set; } = true;

    /// <summary>None while the fog is off.</summary>
    public FogKind Fog
    {
        get => HasFog ? field : FogKind.None;
        set;
    }

    public Color FogColor { get; set; } = new(0.7f, 0.75f, 0.8f);
    public float FogStart { get; set; }
    public float FogEnd { get; set; } = 300;
    public float FogDensity { get; set; } = 0.01f;

    /// <summary>How far from the camera shadows are detailed; beyond that, a coarse shadow map covers the landscape. 0 turns all shadows off.</summary>
    public float ShadowDistance { get; set; } = 120;

    public Vector3 Wind { get; set; } = new(1, 0, 0);
}

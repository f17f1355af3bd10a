using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Many short-lived particles: dust, sparks, blood, snow.</summary>
public sealed partial class ParticleSystem : Component
{
    /// <summary>Particles a second while playing; 0 emits only by <see cref="Emit"/> and <see cref="Burst"/>.</summary>
    public float Rate { get; set; }

    /// <summary>Particles emitted at once at each start, and again with each loop.</summary>
    public int Burst { get; set; }

    public bool Loops { get; set; }
    public bool PlaysAtStart { get; set; }
    public float Duration { get; set; } = 1;
    public (float Min, float Max) Life { get; set; } = (0.5f, 1);
    public (float Min, float Max) Speed { get; set; } = (1, 2);
    public (float Min, float Max) Size { get; set; } = (0.1f, 0.2f);

    /// <summary>Size at the end of life, as a multiple of the first.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>Share of its life over which a particle fades in; 0 shows it at once.</summary>
    public float FadeIn { get; set; }

    /// <summary>Half angle in degrees of the cone around the object's forward axis; 180 goes everywhere.</summary>
    public float Spread { get; set; } = 25;

    /// <summary>Particles stand almost upright, as flames do; otherwise they are rotated at random.</summary>
    public bool IsUpright { get; set; }

    /// <summary>Particles start anywhere in this box around the object.</summary>
    public Vector3 Area { get; set; }

    /// <summary>Downward acceleration, in units per second squared.</summary>
    public float Gravity { get; set; }

    /// <summary>Each second multiplies the speed by e^-Drag.</summary>
    public float Drag { get; set; }

    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = new(1, 1, 1, 0);

    /// <summary>Transparent or glowing; without a texture, each particle is a soft dot.</summary>
    public Material? Material { get; set; }
}

/// <summary>A ribbon behind a moving object.</summary>
public sealed partial class Trail : Component
{
    /// <summary>Seconds that each piece stays.</summary>
    public float Life { get; set; } = 0.5f;

    public float Width { get; set; } = 0.1f;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = new(1, 1, 1, 0);
    public bool Glows { get; set; }
}

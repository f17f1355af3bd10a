using System.Numerics;

namespace Vostrel.Engine;

/// <summary>One particle of an effect, as it is to be drawn.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public Color Color;
    public float Size;

    /// <summary>Rotation on the screen, in degrees.</summary>
    public float Turn;

    internal float FirstSize;
    internal float Age;
    internal float Life;
}

/// <summary>Many short-lived particles: dust, sparks, blood, snow. Once emitted, they stay in world space, wherever their object goes.</summary>
public sealed class ParticleSystem : Component
{
    private Particle[] _particles = [];
    private int _count;
    private float _owed;
    private float _played;

    // Not the world's random numbers: a seed must replay a match at any frame rate.
    private uint _randomState = 0x9e3779b9;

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

    /// <summary>The most particles at a time; none are emitted beyond that.</summary>
    public int Capacity { get; set; } = 256;

    /// <summary>Whether it is emitting particles.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The live particles, in world space.</summary>
    public ReadOnlySpan<Particle> Live => _particles.AsSpan(0, _count);

    /// <summary>Starts from the beginning, with a new burst; live particles stay.</summary>
    public void Play()
    {
        IsPlaying = true;
        _played = 0;
        _owed = 0;
        if (IsRunning)
            Emit(Burst);
    }

    /// <summary>Emits no new particles; live ones stay until their time is up.</summary>
    public void Stop() => IsPlaying = false;

    public void Clear() => _count = 0;

    /// <summary>Emits some particles at once from where the object is now.</summary>
    public void Emit(int count)
    {
        if (_particles.Length != Capacity)
            Array.Resize(ref _particles, Capacity);
        _count = Math.Min(_count, Capacity);
        var matrix = Object.Matrix;
        var rotation = Object.Rotation;
        for (; count > 0 && _count < Capacity; count--)
        {
            var size = Between(Size);
            var place = new Vector3(NextRandom() - 0.5f, NextRandom() - 0.5f, NextRandom() - 0.5f) * Area;
            _particles[_count++] = new Particle
            {
                Position = Vector3.Transform(place, matrix),
                Velocity = Vector3.Transform(Direction(), rotation) * Between(Speed),
                Color = StartColor,
                Size = size,
                FirstSize = size,
                Turn = IsUpright ? (NextRandom() - 0.5f) * 30 : NextRandom() * 360,
                Life = MathF.Max(Between(Life), 0.01f),
            };
        }
    }

    internal override void Joined(World world)
    {
        world.ParticleSystems.Add(this);
        _randomState += (uint)world.ParticleSystems.Count * 7919;
        if (IsPlaying || PlaysAtStart)
            Play();
        if (!PlaysAtStart || !Loops)
            return;

        // Prewarmed, so that lasting weather is in full swing when it comes into view.
        const float Moment = 0.1f;
        for (var time = 0f; time < Life.Max; time += Moment)
            Step(Moment);
    }

    internal override void Left(World world)
    {
        world.ParticleSystems.Remove(this);
        IsPlaying = false;
        Clear();
    }

    internal override void ResetCopy()
    {
        _particles = [];
        _count = 0;
    }

    internal void Step(float delta)
    {
        EmitDue(delta);
        var keep = MathF.Exp(-Drag * delta);
        var (fall, growth, fadeIn) = (Gravity * delta, Growth - 1, FadeIn);
        var (start, end) = (StartColor, EndColor);
        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Life)
            {
                particle = _particles[--_count];
                i--;
                continue;
            }
            particle.Velocity.Y -= fall;
            particle.Velocity *= keep;
            particle.Position += particle.Velocity * delta;
            var share = particle.Age / particle.Life;
            particle.Size = particle.FirstSize * (1 + growth * share);
            particle.Color = Color.Lerp(start, end, share);
            if (share < fadeIn)
                particle.Color = particle.Color.WithAlpha(particle.Color.A * share / fadeIn);
        }
    }

    private void EmitDue(float delta)
    {
        if (!IsPlaying)
            return;

        _owed += Rate * delta;
        var whole = (int)_owed;
        _owed -= whole;
        if (whole > 0)
            Emit(whole);

        _played += delta;
        if (_played < Duration)
            return;
        if (Loops)
        {
            _played %= MathF.Max(Duration, 0.01f);
            Emit(Burst);
        }
        else
            IsPlaying = false;
    }

    private Vector3 Direction()
    {
        var lowest = MathF.Cos(Math.Clamp(Spread, 0, 180) * Angles.ToRadians);
        var z = 1 - NextRandom() * (1 - lowest);
        var (sine, cosine) = MathF.SinCos(NextRandom() * MathF.Tau);
        var radius = MathF.Sqrt(MathF.Max(1 - z * z, 0));
        return new Vector3(cosine * radius, sine * radius, z);
    }

    private float Between((float Min, float Max) range) => range.Min + (range.Max - range.Min) * NextRandom();

    private float NextRandom()
    {
        _randomState ^= _randomState << 13;
        _randomState ^= _randomState >> 17;
        _randomState ^= _randomState << 5;
        return (_randomState >> 8) / (float)(1 << 24);
    }
}

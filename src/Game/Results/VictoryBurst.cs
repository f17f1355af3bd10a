using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Golden confetti that bursts from the victory heading and flutters down, once each time the page is shown.</summary>
internal sealed class VictoryBurst : Behaviour
{
    private const int Count = 220;
    private const float Delay = 0.5f, GrowSeconds = 0.5f;

    /// <summary>Page units for each world unit.</summary>
    private const float Zoom = 100;

    /// <summary>A flake is drawn as long as the distance that it covers in this time, so a fast one is a spark.</summary>
    private const float Exposure = 0.035f;

    /// <summary>The last part of a flake's life, in which it fades.</summary>
    private const float FadeShare = 0.35f;

    /// <summary>Pages cover the world, so the particles fly below every landscape and the flakes follow them on the page.</summary>
    private static readonly Vector3 Studio = new(0, -3000, 0);

    private static readonly Color Glint = Color.FromHex("fff3c4");

    private readonly Image[] _flakes = new Image[Count];
    private ParticleSystem victoryPS = null!;
    private SceneObject _word = null!;
    private float _age;

    public static SceneObject Add(SceneObject page, SceneObject word)
    {
        var place = Ui.Box(page, "Burst").At(Anchor.Center, 0, 0, 0, 0).Object;
        place.Add<VictoryBurst>(burst =>
        {
            burst._word = word;
            for (var i = 0; i < Count; i++)
                burst._flakes[i] = Ui.Rectangle(place, Color.Clear, "Flake").At(Anchor.Center, 0, 0, Zoom, Zoom);
            // The heading stands in a corner, so most flakes are thrown towards the middle of the page.
            burst.victoryPS = new SceneObject("Gold") { Position = Studio, LocalEuler = new(-10, 90, 0) }.Add<ParticleSystem>(gold =>
            {
                (gold.Burst, gold.Capacity, gold.Spread, gold.Area) = (Count, Count, 125, new(0, 0.4f, 2));
                (gold.Speed, gold.Drag, gold.Gravity) = ((4, 36), 3, 7);
                (gold.Size, gold.Growth, gold.Life) = ((0.09f, 0.22f), 0.7f, (1.1f, 2.2f));
            });
        });
        return place;
    }

    protected override void Enabled() => _age = 0;

    protected override void Disabled()
    {
        victoryPS.Clear();
        ShowFlakes();
    }

    protected override void Frame()
    {
        var wasWaiting = _age < Delay;
        _age += Time.Delta;
        if (wasWaiting && _age >= Delay)
        {
            Object.Position = Vector3.Transform(new Vector3((_word.Rect!.Min + _word.Rect.Max) / 2, 0), _word.Matrix);
            Object.LocalScale = Vector3.UnitZ;
            World.Tweens.Scale(Object, Vector3.One, GrowSeconds).Ease(Ease.OutQuad);
            victoryPS.Play();
        }
        ShowFlakes();
    }

    private void ShowFlakes()
    {
        var particles = victoryPS.Live;
        for (var i = 0; i < Count; i++)
        {
            // Made transparent, since deactivating a flake would leave garbage.
            _flakes[i].Color = Color.Clear;
            if (i < particles.Length)
                Show(_flakes[i], particles[i]);
        }
    }

    private void Show(Image flake, in Particle particle)
    {
        var velocity = particle.Velocity.AsVector2();
        var streak = velocity.Length() * Exposure;
        var spark = Math.Clamp(streak / particle.Size - 1, 0, 1);
        // Particles change places in their list, so how a flake tumbles depends on its particle's Turn, not on its index.
        var tumble = particle.Turn + _age * (5 + particle.Turn % 7);
        var face = MathF.Abs(MathF.Cos(tumble));
        var turn = MathF.Atan2(velocity.Y, velocity.X) / Angles.ToRadians + (1 - spark) * 70 * MathF.Sin(tumble * 0.4f);

        flake.Object.LocalPosition = (particle.Position - Studio) with { Z = 0 } * Zoom;
        flake.Object.LocalEuler = new(0, 0, turn);
        flake.Object.LocalScale = new(MathF.Max(particle.Size, streak), particle.Size * float.Lerp(0.12f + 0.5f * face, 0.25f, spark), 1);
        var color = Color.Lerp(Color.Lerp(Theme.AccentBelow, Theme.Accent, face), Glint, MathF.Max(MathF.Pow(face, 8), spark * 0.6f));
        flake.Color = color.WithAlpha(MathF.Min(particle.Color.A / FadeShare, 1));
    }
}

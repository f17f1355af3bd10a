using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>What moves in the air of a map: snow, dust, ash, flames and their smoke.</summary>
internal static class MapEffects
{
    /// <summary>A tongue of fire: round below, drawn out to a tip that leans over.</summary>
    private static readonly Texture Flame = new("flame", FlameSize, FlameSize, PaintFlame) { Repeats = false, IsAlphaOnly = true };

    private const int FlameSize = 64;

    /// <param name="haze">Holds what a thermal camera does not see.</param>
    public static void Fire(SceneObject root, SceneObject haze, MapFire fire)
    {
        var place = new SceneObject("fire", root) { Position = fire.Position, LocalEuler = new Vector3(-90, 0, 0) };
        place.Add<ParticleSystem>(flames =>
        {
            flames.PlaysAtStart = flames.Loops = true;
            flames.IsUpright = true;
            flames.Rate = 13;
            // Any faster, flames that fill a scope flash more often than is safe for photosensitive players.
            flames.Life = (0.7f, 1.5f);
            flames.Speed = (fire.Size * 0.45f, fire.Size * 1.05f);
            flames.Size = (fire.Size * 0.7f, fire.Size * 1.5f);
            flames.Growth = 0.45f;
            flames.Spread = 14;
            flames.Area = new Vector3(fire.Size * 0.7f, fire.Size * 0.7f, 0.1f);
            flames.Material = new Material("fire") { Shading = Shading.Glow, Texture = Flame };
        });
        place.Add<FireColor>();
        new SceneObject("smoke", haze) { Position = fire.Position + new Vector3(0, fire.Size, 0), LocalEuler = new Vector3(-80, 90, 0) }.Add<ParticleSystem>(smoke =>
        {
            smoke.PlaysAtStart = smoke.Loops = true;
            smoke.Rate = 3.4f;
            smoke.Life = (9, 14);
            // Puffs that pop up darken a whole scope more than three times a second: unsafe for photosensitive players.
            smoke.FadeIn = 0.06f;
            smoke.Speed = (2.8f, 4);
            smoke.Size = (fire.Size * 1.2f, fire.Size * 2);
            smoke.Growth = 6;
            smoke.Spread = 9;
            smoke.StartColor = new Color(0.13f, 0.11f, 0.1f, 0.36f);
            smoke.EndColor = new Color(0.35f, 0.28f, 0.24f, 0);
        });
    }

    private static byte[] PaintFlame()
    {
        var pixels = new byte[FlameSize * FlameSize];
        for (var i = 0; i < pixels.Length; i++)
        {
            var (x, height) = ((i % FlameSize + 0.5f) / FlameSize * 2 - 1, 1 - (i / FlameSize + 0.5f) / FlameSize);
            var width = 0.62f * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(height, 0.55f)), 0.8f) + 0.001f;
            var away = MathF.Abs(x - 0.3f * height * height * MathF.Sin(height * 5)) / width;
            pixels[i] = (byte)(255 * Noise.Step(1, 0.35f, away) * Noise.Step(0, 0.12f, height));
        }
        return pixels;
    }

    /// <summary>The glow in the air around a lamp or a fire.</summary>
    public static void Halo(SceneObject root, Vector3 position, float size, Color color) =>
        AddStill(new SceneObject("halo", root) { Position = position }, 1, size, color).Material = new Material("halo") { Shading = Shading.Glow };

    /// <summary>Banks of haze behind both ends, which set the land apart from its horizon.</summary>
    public static void Haze(SceneObject root, (float Near, float Far) height, Color color)
    {
        foreach (var (z, y) in new[] { (-232, height.Near), (232, height.Far) })
        {
            var bank = new SceneObject("haze", root) { Position = new Vector3(0, y, z) };
            AddStill(bank, 14, 42, color.WithAlpha(0.13f)).Area = new Vector3(300, 8, 34);
        }
    }

    private static ParticleSystem AddStill(SceneObject place, int count, float size, Color color) => place.Add<ParticleSystem>(still =>
    {
        still.PlaysAtStart = true;
        still.Burst = still.Capacity = count;
        still.Life = (1e6f, 1e6f);
        still.Speed = (0, 0);
        still.Size = (size, size);
        still.StartColor = still.EndColor = color;
    });

    public static void WeatherParticles(SceneObject root, Weather weather, Vector3 wind)
    {
        if (weather == Weather.Clear)
            return;

        var air = new SceneObject("air", root);
        air.Rotation = Angles.Look(weather switch
        {
            Weather.Snow => new Vector3(wind.X * 0.5f, -1, wind.Z),
            Weather.Ash => new Vector3(wind.X, 0.25f, wind.Z),
            _ => new Vector3(wind.X, 0.04f, wind.Z),
        });
        air.Add<ParticleSystem>(particles =>
        {
            particles.PlaysAtStart = particles.Loops = true;
            particles.Capacity = 1400;
            particles.Area = new Vector3(70, 70, 40);
            (particles.Rate, particles.Life, particles.Speed, particles.Size, particles.StartColor) = weather switch
            {
                Weather.Snow => (190, (5f, 7f), (3f, 5f), (0.05f, 0.13f), new Color(1, 1, 1, 0.9f)),
                Weather.Ash => (40, (6f, 9f), (0.6f, 1.8f), (0.04f, 0.1f), new Color(0.9f, 0.6f, 0.4f, 0.7f)),
                _ => (26, (7f, 10f), (1.5f, 4f), (0.05f, 0.16f), new Color(1, 0.9f, 0.7f, 0.35f)),
            };
            particles.EndColor = particles.StartColor.WithAlpha(0);
            particles.Spread = weather == Weather.Snow ? 14 : 25;
        });
        air.Add<CameraWeather>();
    }
}

/// <summary>Takes the haze away while the player looks through a thermal camera, which does not see it.</summary>
internal sealed class ThermalClearing : Behaviour
{
    public SceneObject Haze { get; set; } = null!;

    protected override void LateFrame() => Haze.SetActive(!Main.thermalActiveStatus);
}

/// <summary>Fire is orange to the eye and white to a thermal camera.</summary>
internal sealed class FireColor : Behaviour
{
    private static readonly Color Root = new(1, 0.62f, 0.22f, 0.7f), Tip = new(0.9f, 0.15f, 0.03f, 0);

    private ParticleSystem _flames = null!;

    protected override void Created() => _flames = Object.Get<ParticleSystem>()!;

    protected override void LateFrame() =>
        (_flames.StartColor, _flames.EndColor) = Main.thermalActiveStatus ? (Color.White.WithAlpha(0.4f), Color.White.WithAlpha(0)) : (Root, Tip);
}

/// <summary>Keeps the weather's particles in front of the camera.</summary>
internal sealed class CameraWeather : Behaviour
{
    private const float Ahead = 34;

    protected override void LateFrame()
    {
        if (Camera.Main is { } camera)
            Object.Position = camera.Object.Position + camera.Object.Forward * Ahead;
    }
}

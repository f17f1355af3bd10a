using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Makes what shots and rifles need in the match scene: the player's gun holder, tracers, dust and blood.</summary>
public static class CombatObjects
{
    private const int SplinterSize = 64;

    private static readonly Material Arrow = new("pointer") { Shading = Shading.Unlit, Color = Color.FromHex("FFB02E") };
    private static readonly Material Blood = new("blood") { Shading = Shading.Unlit, Color = Color.FromHex("8E1116") };

    private static readonly Material Splinter = new("splinter")
    {
        Shading = Shading.Transparent,
        Texture = new("splinter", SplinterSize, SplinterSize, PaintSplinter) { Repeats = false, IsAlphaOnly = true, HasLuminance = true },
    };

    /// <summary>Builds everything, and binds it to the match controller.</summary>
    public static void Build(MultiplayerScript match, Camera eye)
    {
        match.gunLoader = new SceneObject("Guns").Add<CGunsLoader>();
        match.gunLoader.Load();
        // Straight ahead: the rifles' animations bring the scope to the middle of the view and back to the corner.
        match.rotationGun = new SceneObject("GunHolder", eye.Object) { LocalPosition = Vector3.UnitZ };
        match.gunattachobj = Lamp(match.rotationGun);

        match.bulletObj = BulletTemplate();
        // The player's own tracer is short and thin: it passes his eye while he looks through the scope.
        match.bulletTrail = Tracer("BulletTrail", 0.04f, 0.02f, new(1, 0.86f, 0.55f, 0.8f));
        match.bulletTrailEnemy = Tracer("BulletTrailEnemy", 0.12f, 0.06f, new(1, 0.55f, 0.3f, 0.9f));

        match.bulletHitMissParticle = Effect("MissDust", MissDust);
        match.bulletHitMissParticleSpark = Effect("MissSparks", MissSparks);
        // Slow: the blood of a kill stays near its victim, who is thrown the way the bullet flew.
        match.bloodParticle = Effect("Blood", blood => Spray(blood, particles: 14, speed: 3));
        match.bloodParticleLarge = Effect("BloodLarge", blood => Spray(blood, particles: 20, speed: 7));
        match.bloodOnEnemyObj = Ball("BloodOnEnemy", 0.045f, Blood);
        match.pointerTemplate = Pointer();
    }

    /// <summary>Dust has the colour of the ground that it comes from. Both soldiers must be there.</summary>
    public static void Suit(MultiplayerScript match, Color dust)
    {
        (match.bulletHitMissParticle.StartColor, match.bulletHitMissParticle.EndColor) = (dust.WithAlpha(0.9f), dust.WithAlpha(0));
        Soldier.Suit(match.soldierPlayerObj, dust);
        Soldier.Suit(match.soldierEnemyObj, dust);
    }

    private static SceneObject Lamp(SceneObject holder)
    {
        var lamp = new SceneObject("GunLight", holder) { LocalPosition = new(-0.4f, 0.5f, -0.3f) };
        lamp.Add<PointLight>(light =>
        {
            light.Color = new Color(1, 0.95f, 0.86f);
            light.Range = 2;
            light.Strength = 0.4f;
        });
        return lamp;
    }

    private static SceneObject BulletTemplate()
    {
        // Only its trail is seen: through a scope, from right behind, a bullet would be a disc that hides what it hits.
        var bullet = new SceneObject("Bullet", active: false);
        bullet.Add<rotatebackbullet>();
        return bullet;
    }

    private static SceneObject Tracer(string name, float life, float width, Color color)
    {
        var tracer = new SceneObject(name, active: false);
        tracer.Add<Trail>(trail =>
        {
            trail.Life = life;
            trail.Width = width;
            trail.StartColor = color;
            trail.EndColor = color.WithAlpha(0);
            trail.Glows = true;
        });
        return tracer;
    }

    private static ParticleSystem Effect(string name, Action<ParticleSystem> setup) => new SceneObject(name).Add(setup);

    private static void MissDust(ParticleSystem dust)
    {
        dust.Burst = 26;
        dust.Duration = 0.2f;
        dust.Life = (0.9f, 1.8f);
        // All of the puff is there in a moment: it's the only thing that tells a player how to correct his aim.
        dust.Speed = (0.2f, 2.8f);
        dust.Size = (0.12f, 0.26f);
        dust.Growth = 3;
        dust.Spread = 180;
        dust.Drag = 7;
    }

    private static void MissSparks(ParticleSystem sparks)
    {
        // Burning splinters that turn dark as they fall: the dust alone is hard to see on snow.
        sparks.Burst = 24;
        sparks.Duration = 0.1f;
        sparks.Life = (0.6f, 1.4f);
        sparks.Speed = (0.8f, 4);
        sparks.Size = (0.03f, 0.09f);
        sparks.Spread = 180;
        sparks.Gravity = 1.2f;
        sparks.Drag = 5;
        sparks.Material = Splinter;
        sparks.StartColor = new(1, 0.5f, 0.12f);
        sparks.EndColor = new(0.1f, 0.09f, 0.08f);
    }

    /// <summary>A few flat splinters, quickly gone: soft drops would be out of place in a world of facets.</summary>
    private static void Spray(ParticleSystem blood, int particles, float speed)
    {
        blood.Burst = particles;
        blood.Duration = 0.2f;
        blood.Life = (0.15f, 0.45f);
        blood.Speed = (speed * 0.3f, speed);
        blood.Size = (0.04f, 0.13f);
        blood.Growth = 0;
        blood.Spread = 80;
        blood.Gravity = 6;
        blood.Drag = 4;
        blood.Material = Splinter;
        blood.StartColor = blood.EndColor = Color.FromHex("C4222A");
    }

    /// <summary>A slim triangle of two facets, the second one in shade.</summary>
    private static byte[] PaintSplinter()
    {
        var pixels = new byte[SplinterSize * SplinterSize * 2];
        for (var i = 0; i < SplinterSize * SplinterSize; i++)
        {
            var (x, y) = (i % SplinterSize + 0.5f - SplinterSize * 0.5f, i / SplinterSize + 0.5f);
            var halfWidth = Math.Min(y, (SplinterSize - y) * 3) * 0.3f;
            pixels[i * 2] = (byte)(x < 0 ? 255 : 165);
            pixels[i * 2 + 1] = (byte)(Math.Clamp(halfWidth - MathF.Abs(x), 0, 1) * 255);
        }
        return pixels;
    }

    private static SceneObject Ball(string name, float radius, Material material) =>
        Shape(name, material, shape => shape.Ball(radius, 8, 5));

    /// <summary>An arrow that points down at the head below it.</summary>
    private static SceneObject Pointer()
    {
        var pointer = Shape("Pointer", Arrow, shape =>
        {
            shape.At(new(0, 0.35f, 0)).Cylinder(0, 0.4f, 0.6f, 4);
            shape.At(new(0, 0.95f, 0)).Cylinder(0.14f, 0.14f, 0.7f, 4);
        });
        pointer.LocalPosition = new(0, 2.1f, 0);
        return pointer;
    }

    private static SceneObject Shape(string name, Material material, Action<MeshBuilder> build)
    {
        var item = new SceneObject(name, active: false);
        item.Add<MeshRenderer>(renderer =>
        {
            var shape = new MeshBuilder();
            build(shape);
            renderer.Mesh = shape.Build(name);
            renderer.Materials = [material];
            renderer.CastsShadow = false;
        });
        return item;
    }
}

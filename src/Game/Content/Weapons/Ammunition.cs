using System.Collections.Concurrent;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Cartridges on show, standing in an open box: each level of a gun's bullets has a look of its own.</summary>
internal static class Ammunition
{
    private const int GlowPart = 2;
    private const int Columns = 5;
    private const float Spacing = 0.0265f;

    /// <summary>Where the cartridges stand, above the ground under the crate.</summary>
    private const float Floor = 0.527f;

    private static readonly Color Brass = Color.FromHex("C08F3C");
    private static readonly Color Nickel = Color.FromHex("A9AEB2");
    private static readonly Color Black = Color.FromHex("2B2D31");
    private static readonly Color Gold = Color.FromHex("E2B347");

    // By level.
    private static readonly (Color Case, Color Bullet, Color Tip)[] Loads =
    [
        (Brass, Color.FromHex("9C5B34"), Color.FromHex("9C5B34")),
        (Brass, Color.FromHex("9C5B34"), Color.FromHex("3D8F4A")),
        (Brass, Color.FromHex("B0673A"), Color.FromHex("26282C")),
        (Nickel, Color.FromHex("9C5B34"), Color.FromHex("C8372D")),
        (Nickel, Color.FromHex("C7CBCE"), Color.FromHex("3672C4")),
        (Nickel, Color.FromHex("3A3D42"), Color.FromHex("F08A24")),
        (Black, Color.FromHex("B0673A"), Color.FromHex("E9E4D6")),
        (Black, Color.FromHex("C7CBCE"), Color.FromHex("C8372D")),
        (Black, Color.FromHex("55596A"), Color.FromHex("7B5BD0")),
        (Gold, Color.FromHex("3A3D42"), Color.FromHex("2FB5A0")),
        (Gold, Color.FromHex("C7CBCE"), Color.FromHex("F0C840")),
        (Gold, Color.FromHex("26282C"), Color.FromHex("F04C3C")),
        (Color.FromHex("E4E8EA"), Color.FromHex("26282C"), Color.FromHex("58E8D0")),
    ];

    private static readonly Lazy<Mesh> Crate = new(BuildCrate);
    private static readonly ConcurrentDictionary<(int Gun, int Level), Mesh> Filled = [];

    /// <summary>Builds the crate and its first cartridges ahead of time. Any thread may call this.</summary>
    public static void Prepare() => _ = (Crate.Value, Cartridges(0, 0));

    /// <summary>A crate with the box on it. Its cartridges are the part named "Bullets".</summary>
    public static SceneObject Add(SceneObject parent, Vector3 place)
    {
        var crate = new SceneObject("Ammunition", parent) { LocalPosition = place };
        AddPart("Crate", Crate.Value);
        AddPart("Bullets", Cartridges(0, 0));
        return crate;

        void AddPart(string name, Mesh mesh) =>
            new SceneObject(name, crate).Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (mesh, Rifles.Metals));
    }

    public static Mesh Cartridges(int gun, int level) =>
        Filled.GetOrAdd((gun, level), static load => BuildCartridges(Rifles.Designs[load.Gun], load.Level));

    private static Mesh BuildCartridges(GunDesign gun, int level)
    {
        var shape = new MeshBuilder { TextureSize = 0 };
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                shape.At(new((column - (Columns - 1) * 0.5f) * Spacing, Floor, (row - 0.8f) * Spacing), new(-90, 0, 0));
                Cartridge(shape, gun, level);
            }
        }
        return shape.Build($"{gun.Name} bullets {level}").Smooth(Smoothing.Hard);
    }

    /// <summary>A cartridge along z, its base at the origin.</summary>
    private static void Cartridge(MeshBuilder shape, GunDesign gun, int level)
    {
        const int Sides = 12;
        var (shell, bullet, tip) = Loads[Math.Min(level, Loads.Length - 1)];
        // A heavier barrel takes heavier rounds.
        var radius = gun.BarrelRadius * 0.68f * (1 + 0.018f * level);
        var length = 0.062f + gun.BarrelRadius * 0.6f + 0.0009f * level;
        shape.Color = shell;
        Turn((0, 0), (0, 1), (0.02f, 1), (0.03f, 0.84f), (0.055f, 0.84f), (0.07f, 1), (0.5f, 0.94f), (0.59f, 0.68f), (0.67f, 0.67f), (0.67f, 0.5f));
        shape.Color = bullet;
        Turn((0.66f, 0.6f), (0.78f, 0.58f), (0.87f, 0.42f));
        shape.Color = tip;
        Turn((0.87f, 0.42f), (0.95f, 0.22f), (1, 0.05f), (1, 0));

        var bands = level % 4;
        shape.Color = gun.Accent;
        shape.Part = level >= 8 ? GlowPart : 0;
        for (var band = 0; band < bands; band++)
        {
            var at = 0.16f + 0.07f * band;
            Turn((at, 0.9f), (at, 1.04f), (at + 0.035f, 1.03f), (at + 0.035f, 0.9f));
        }
        shape.Part = 0;

        void Turn(params ReadOnlySpan<(float Along, float Wide)> profile)
        {
            var scaled = new (float, float)[profile.Length];
            for (var i = 0; i < profile.Length; i++)
                scaled[i] = (profile[i].Along * length, profile[i].Wide * radius);
            shape.Turned(Sides, scaled);
        }
    }

    private static Mesh BuildCrate()
    {
        const float Height = 0.42f, Wide = 0.34f, Deep = 0.24f;
        var shape = new MeshBuilder();
        var wood = Color.FromHex("7D6344");
        shape.Color = wood * 0.45f;
        Box(0, Height * 0.5f, 0, Wide - 0.012f, Height - 0.01f, Deep - 0.012f);
        for (var plank = 0; plank < 4; plank++)
        {
            shape.Color = wood * (plank % 2 == 0 ? 1 : 0.88f);
            Box(0, Height * (plank + 0.5f) / 4, 0, Wide, Height / 4 - 0.006f, Deep);
        }
        shape.Color = wood * 1.12f;
        foreach (var x in new[] { -1, 1 })
        {
            Box(x * (Wide * 0.5f - 0.02f), Height * 0.5f, 0, 0.036f, Height, Deep + 0.014f);
            Box(x * (Wide * 0.5f + 0.004f), Height * 0.72f, 0, 0.016f, 0.03f, Deep * 0.6f);
        }

        // The steel box, its lid thrown back.
        var steel = Color.FromHex("56603F");
        const float Bottom = Height, Rim = 0.535f, Half = 0.08f, Near = -0.052f, Far = 0.056f;
        var middle = (Near + Far) * 0.5f;
        shape.Color = steel * 0.4f;
        Box(0, (Bottom + Floor) * 0.5f, middle, Half * 2 - 0.004f, Floor - Bottom, Far - Near - 0.004f);
        shape.Color = steel;
        Box(0, (Bottom + Rim) * 0.5f, Near, Half * 2, Rim - Bottom, 0.004f);
        Box(0, (Bottom + Rim) * 0.5f, Far, Half * 2, Rim - Bottom, 0.004f);
        Box(-Half, (Bottom + Rim) * 0.5f, middle, 0.004f, Rim - Bottom, Far - Near);
        Box(Half, (Bottom + Rim) * 0.5f, middle, 0.004f, Rim - Bottom, Far - Near);
        shape.Color = steel * 1.2f;
        Box(0, Rim - 0.003f, Near - 0.001f, Half * 2 + 0.006f, 0.006f, 0.007f);
        Box(0, Bottom + 0.045f, Near - 0.002f, Half * 1.5f, 0.05f, 0.003f);
        shape.Color = Color.FromHex("D9B13F");
        Box(0, Bottom + 0.058f, Near - 0.004f, Half * 1.1f, 0.008f, 0.002f);
        Box(-Half * 0.2f, Bottom + 0.04f, Near - 0.004f, Half * 0.7f, 0.006f, 0.002f);
        shape.Color = steel * 0.9f;
        shape.At(new(0, Rim + 0.053f, Far + 0.02f), new(16, 0, 0));
        shape.Box(new(Half * 2 + 0.006f, 0.11f, 0.006f));
        shape.Color = steel * 0.6f;
        shape.At(new(0, Rim + 0.053f, Far + 0.016f), new(16, 0, 0));
        shape.Box(new(Half * 2 - 0.016f, 0.092f, 0.004f));
        return shape.Build("ammunition crate");

        void Box(float x, float y, float z, float wide, float high, float deep)
        {
            shape.At(new(x, y, z));
            shape.Box(new(wide, high, deep));
        }
    }
}

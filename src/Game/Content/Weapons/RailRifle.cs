using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>T7 Terminator: a bullpup whose coils do the work of powder.</summary>
internal sealed class RailRifle : GunDesign
{
    private const int GlowPart = 2;

    public override string Name => "T7 Terminator";
    public override int Levels => 13;
    public override Color Metal => Color.FromHex("30343C");
    public override Color Accent => Color.FromHex("41E0C4");
    public override float BarrelStart => 0.47f;
    public override float BarrelLength => 0.3f;
    public override float BarrelRadius => 0.0115f;
    public override float ScopeCenter => 0.09f;
    public override Vector3 MagazineWell => new(0, -0.004f, -0.165f);
    public override float MagazineDepth => 0.07f;
    public override Vector3 ReloadReach => new(-0.03f, 0.01f, 0.2f);
    public override Vector3 Knob => new(0.042f, 0.088f, 0.078f);
    public override float BoltWay => 0.05f;

    public override void Body(MeshBuilder shape)
    {
        shape.Place = Matrix4x4.Identity;
        shape.Color = Color.White;
        // The shell: butt, magazine well and fore-end in one sweep.
        shape.Slab(0.05f, 0.012f, new(-0.345f, -0.048f), new(-0.225f, -0.05f), new(-0.21f, -0.014f), new(-0.12f, -0.014f), new(-0.085f, 0.016f), new(-0.04f, 0.032f), new(0.1f, 0.034f), new(0.14f, 0.05f), new(0.14f, 0.084f), new(-0.02f, 0.108f), new(-0.3f, 0.112f), new(-0.345f, 0.096f));
        shape.Color = new(0.93f, 0.94f, 0.96f);
        shape.Slab(0.052f, 0.012f, new(0.12f, 0.05f), new(0.17f, 0.036f), new(0.4f, 0.039f), new(0.45f, 0.062f), new(0.5f, 0.066f), new(0.5f, 0.078f), new(0.12f, 0.078f));
        shape.Color = Color.White;
        shape.Slab(0.046f, 0.01f, new(-0.06f, 0.1f), new(0.1f, 0.082f), new(0.36f, 0.09f), new(0.42f, 0.098f), new(0.37f, 0.112f), new(-0.03f, 0.116f));
        // Blades beside the muzzle end.
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(new(side * 0.0255f, 0, 0), new(0, 0, side * -3));
            shape.Slab(0.008f, 0.002f, new(0.34f, 0.058f), new(0.5f, 0.066f), new(0.6f, 0.079f), new(0.6f, 0.09f), new(0.48f, 0.104f), new(0.34f, 0.1f));
        }
    }

    public override void Frame(MeshBuilder shape)
    {
        Trigger(shape);
        shape.Place = Matrix4x4.Identity;
        shape.Color = Rubber * 1.2f;
        shape.Slab(0.038f, 0.01f, new(-0.046f, -0.068f), new(-0.006f, -0.076f), new(0.014f, -0.03f), new(0.016f, -0.004f), new(0.034f, 0.024f), new(0.032f, 0.036f), new(-0.034f, 0.036f), new(-0.036f, 0.014f), new(-0.024f, 0));
        shape.Slab(0.046f, 0.01f, new(-0.37f, -0.05f), new(-0.343f, -0.046f), new(-0.343f, 0.096f), new(-0.362f, 0.09f));
        shape.Color = Metal * 1.2f;
        Rail(shape, -0.03f, 0.35f, 0.1165f);
        // Coils between the two rails of the fore-end.
        shape.At(new(0, Bore, 0));
        shape.Color = Metal * 0.9f;
        shape.Turned(16, (0.1f, 0.013f), (0.5f, 0.013f));
        for (var z = 0.36f; z < 0.49f; z += 0.026f)
        {
            shape.Color = Color.FromHex("A8643A");
            shape.Turned(16, (z, 0.013f), (z + 0.001f, 0.0205f), (z + 0.014f, 0.0205f), (z + 0.015f, 0.013f));
        }
        // Seams of light along the shell.
        shape.Part = GlowPart;
        shape.Color = Accent;
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(new(side * 0.0252f, 0, 0));
            shape.Slab(0.0012f, 0, new(-0.29f, 0.062f), new(-0.07f, 0.066f), new(-0.03f, 0.082f), new(-0.032f, 0.085f), new(-0.072f, 0.07f), new(-0.29f, 0.066f));
            shape.At(new(side * 0.0262f, 0, 0));
            shape.Slab(0.0012f, 0, new(0.17f, 0.056f), new(0.33f, 0.058f), new(0.33f, 0.061f), new(0.17f, 0.059f));
        }
        shape.Part = 0;
        shape.Color = Metal * 1.5f;
        Screws(shape, 0.0255f, 0.005f, (-0.32f, 0.08f), (-0.32f, -0.03f), (-0.1f, 0.03f), (0.1f, 0.06f));
        shape.Color = Metal * 0.6f;
        for (var i = 0; i < 4; i++)
        {
            foreach (var side in new[] { -1, 1 })
            {
                shape.At(new(side * 0.0252f, 0.03f, -0.3f + i * 0.016f), new(-20, 0, 0));
                shape.Box(new(0.0014f, 0.034f, 0.006f));
            }
        }
    }

    public override void Bolt(MeshBuilder shape)
    {
        shape.Color = Metal * 1.25f;
        shape.At(new(0.026f, 0.088f, 0.07f));
        shape.Box(new(0.016f, 0.01f, 0.03f), new(0.7f, 0.8f));
        shape.At(new(0.036f, 0.088f, 0.078f));
        shape.Box(new(0.02f, 0.009f, 0.01f));
    }

    public override void Magazine(MeshBuilder shape, int level) => Magazines.Straight(shape, this, level, 0.03f, 0.072f, MagazineDepth, 0.0065f, 0);
}

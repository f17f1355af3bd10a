using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>ZuzOzure AP 7.62: an old bolt-action rifle in a worn walnut stock.</summary>
internal sealed class ClassicRifle : GunDesign
{
    public override string Name => "ZuzOzure AP 7.62";
    public override int Levels => 4;
    public override Color Metal => Color.FromHex("4A4C50");
    public override Color Accent => Color.FromHex("B58A3C");
    public override float BarrelStart => 0.26f;
    public override float BarrelLength => 0.46f;
    public override float BarrelRadius => 0.0105f;
    public override Vector3 MagazineWell => new(0, 0.04f, 0.145f);
    public override float MagazineDepth => 0.028f;
    public override Vector3 Knob => new(0.053f, Bore - 0.036f, 0.029f);
    public override float BoltLift => 55;

    public override void Body(MeshBuilder shape)
    {
        shape.Place = Matrix4x4.Identity;
        shape.Color = Color.White;
        // Butt, wrist and grip.
        shape.Slab(0.044f, 0.014f,
            new(-0.345f, -0.062f), new(-0.2f, -0.03f), new(-0.085f, -0.012f), new(-0.055f, -0.03f), new(-0.036f, -0.058f), new(-0.012f, -0.062f),
            new(0.014f, -0.05f), new(0.026f, -0.01f), new(0.034f, 0.03f), new(0.05f, 0.042f), new(0.08f, 0.044f), new(0.08f, 0.07f), new(0, 0.07f), new(-0.05f, 0.052f),
            new(-0.1f, 0.058f), new(-0.13f, 0.082f), new(-0.25f, 0.078f), new(-0.345f, 0.068f));
        // The long fore-end and the wood above the barrel.
        shape.Slab(0.048f, 0.013f, new(0.07f, 0.04f), new(0.2f, 0.042f), new(0.42f, 0.05f), new(0.49f, 0.058f), new(0.5f, 0.068f), new(0.495f, 0.082f), new(0.07f, 0.078f));
        shape.Color = new(0.9f, 0.88f, 0.86f);
        shape.Slab(0.034f, 0.012f, new(0.25f, 0.078f), new(0.44f, 0.078f), new(0.44f, 0.098f), new(0.26f, 0.101f));
        // Cheek piece.
        shape.At(new(-0.012f, 0.06f, -0.2f), new(0, 0, 6));
        shape.Slab(0.036f, 0.01f, new(-0.09f, -0.012f), new(0.06f, -0.006f), new(0.075f, 0.014f), new(0.05f, 0.026f), new(-0.08f, 0.026f));
    }

    public override void Frame(MeshBuilder shape)
    {
        Trigger(shape);
        shape.Color = Metal;
        shape.At(new(0, Bore, 0));
        shape.Turned(20, (-0.02f, 0), (-0.02f, 0.012f), (-0.012f, 0.0165f), (0.07f, 0.0165f), (0.07f, 0.0135f), (0.13f, 0.0135f), (0.13f, 0.018f), (0.235f, 0.018f), (0.25f, 0.0145f), (0.27f, 0.0145f));
        shape.Color = Metal * 1.15f;
        Rail(shape, 0.0f, 0.2f, Bore + 0.021f, 0.018f);
        // Butt plate and barrel bands.
        shape.Color = Metal * 0.8f;
        shape.Place = Matrix4x4.Identity;
        shape.Slab(0.046f, 0.006f, new(-0.358f, -0.064f), new(-0.343f, -0.064f), new(-0.343f, 0.07f), new(-0.356f, 0.07f));
        shape.Slab(0.05f, 0.003f, new(0.43f, 0.048f), new(0.448f, 0.05f), new(0.448f, 0.1f), new(0.43f, 0.1f));
        shape.Slab(0.052f, 0.003f, new(0.33f, 0.044f), new(0.344f, 0.045f), new(0.344f, 0.102f), new(0.33f, 0.102f));
        shape.Color = Accent * 0.9f;
        Screws(shape, 0.0235f, 0.005f, (0.1f, 0.058f), (0.24f, 0.06f));
        shape.Color = Color.FromHex("5B3F28");
        // The sling, drawn tight along the left side, where neither hand nor sleeve is in its way.
        shape.Tube(4, Vector3.UnitX, (new(-0.0265f, 0.088f, 0.44f), 0.009f, 0.002f), (new(-0.0235f, 0.09f, 0.25f), 0.009f, 0.002f), (new(-0.0245f, 0.063f, 0.05f), 0.009f, 0.002f), (new(-0.0265f, 0.02f, -0.25f), 0.009f, 0.002f));
        // An old cloth wrapped around the butt.
        shape.Color = Color.FromHex("7E7458");
        shape.At(new(0, 0.005f, -0.27f));
        shape.Slab(0.048f, 0.014f, new(-0.028f, -0.056f), new(0.03f, -0.044f), new(0.03f, 0.076f), new(-0.028f, 0.072f));
    }

    public override void Bolt(MeshBuilder shape)
    {
        shape.Color = Metal * 1.25f;
        shape.At(new(0, Bore, 0));
        shape.Turned(16, (-0.055f, 0), (-0.055f, 0.009f), (-0.045f, 0.012f), (-0.02f, 0.012f), (-0.018f, 0.0105f), (0.128f, 0.0105f));
        shape.Place = Matrix4x4.Identity;
        shape.Tube(10, Vector3.UnitZ, (new(0.008f, Bore, 0.035f), 0.006f, 0.006f), (new(0.03f, Bore - 0.008f, 0.035f), 0.0055f, 0.0055f), (new(0.05f, Bore - 0.03f, 0.03f), 0.005f, 0.005f));
        shape.At(new(0.053f, Bore - 0.036f, 0.029f));
        shape.Ball(0.0105f, 12, 8);
    }

    public override void Magazine(MeshBuilder shape, int level)
    {
        shape.At(MagazineWell);
        var deep = 0.022f + level * 0.017f;
        shape.Color = Metal * 0.85f;
        shape.Slab(0.026f, 0.003f, new(-0.042f, 0.02f), new(-0.04f, -deep), new(0.038f, -deep - 0.006f), new(0.042f, 0.02f));
        shape.Color = level % 2 == 0 ? Metal * 1.3f : Accent;
        shape.Slab(0.03f, 0.002f, new(-0.043f, -deep + 0.002f), new(-0.043f, -deep - 0.004f), new(0.041f, -deep - 0.01f), new(0.041f, -deep - 0.004f));
        if (level < 2)
            return;
        shape.Color = Metal * 1.2f;
        for (var i = 0; i < level; i++)
            shape.Slab(0.029f, 0.001f, new(-0.03f + i * 0.02f, 0.0f), new(-0.03f + i * 0.02f, -deep + 0.008f), new(-0.022f + i * 0.02f, -deep + 0.007f), new(-0.022f + i * 0.02f, 0.0f));
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Scott Sx 99: a light modern chassis with a skeleton stock and a laser under the barrel.</summary>
internal sealed class ChassisRifle : GunDesign
{
    /// <summary>The body's parts: the laser keeps its look, the second one takes the finish.</summary>
    private const int Laser = 0;
    private const int Paint = 1;

    public override string Name => "Scott Sx 99";
    public override int Levels => 6;
    public override Color Metal => Color.FromHex("3E4248");
    public override Color Accent => Color.FromHex("3FA9C9");
    public override float BarrelStart => 0.46f;
    public override float BarrelLength => 0.27f;
    public override float BarrelRadius => 0.0105f;
    public override Vector3 MagazineWell => new(0, 0.028f, 0.15f);
    public override float MagazineDepth => 0.04f;
    public override Vector3 Knob => new(0.055f, Bore - 0.025f, 0.0275f);
    public override float BoltLift => 45;

    public override void Body(MeshBuilder shape)
    {
        shape.Place = Matrix4x4.Identity;
        shape.Part = Paint;
        shape.Color = Color.White;
        // The chassis with its magazine well, then the fore-end with angled cuts.
        shape.Slab(0.04f, 0.006f, new(-0.07f, 0.05f), new(-0.05f, 0.035f), new(0.025f, 0.035f), new(0.1f, 0.036f), new(0.108f, 0.012f), new(0.192f, 0.012f), new(0.2f, 0.034f), new(0.225f, 0.04f), new(0.225f, 0.07f), new(-0.07f, 0.07f));
        shape.Color = new(0.94f, 0.94f, 0.95f);
        shape.Slab(0.05f, 0.01f, new(0.21f, 0.046f), new(0.24f, 0.039f), new(0.45f, 0.042f), new(0.475f, 0.056f), new(0.475f, 0.1f), new(0.46f, 0.108f), new(0.21f, 0.108f));
        // The skeleton stock: a beam, a strut and the butt.
        shape.Color = Color.White;
        shape.Slab(0.03f, 0.007f, new(-0.31f, 0.056f), new(-0.06f, 0.048f), new(-0.06f, 0.076f), new(-0.16f, 0.082f), new(-0.31f, 0.082f));
        shape.Slab(0.022f, 0.006f, new(-0.325f, -0.052f), new(-0.29f, -0.05f), new(-0.09f, 0.03f), new(-0.07f, 0.054f), new(-0.1f, 0.054f), new(-0.29f, -0.018f), new(-0.325f, -0.02f));
        shape.Slab(0.032f, 0.006f, new(-0.34f, -0.058f), new(-0.31f, -0.055f), new(-0.3f, 0.084f), new(-0.34f, 0.084f));
        // Cheek rest.
        shape.Color = new(0.86f, 0.87f, 0.9f);
        shape.Slab(0.04f, 0.01f, new(-0.26f, 0.078f), new(-0.13f, 0.078f), new(-0.115f, 0.092f), new(-0.135f, 0.103f), new(-0.25f, 0.103f));

        shape.Part = Laser;
        shape.Color = Metal * 0.8f;
        shape.At(new(0, 0.032f, 0.425f));
        shape.Box(new(0.026f, 0.026f, 0.07f), new(0.8f, 1));
        shape.Turned(16, (0.034f, 0), (0.034f, 0.0095f), (0.045f, 0.0095f), (0.045f, 0.0055f), (0.042f, 0.0055f));
        shape.Color = Color.FromHex("FF3B2F") * 1.4f;
        shape.Turned(16, (0.042f, 0.0055f), (0.0435f, 0));
        shape.Part = 0;
    }

    public override void Frame(MeshBuilder shape)
    {
        Trigger(shape);
        shape.Color = Rubber * 1.15f;
        shape.Place = Matrix4x4.Identity;
        shape.Slab(0.036f, 0.01f, new(-0.044f, -0.066f), new(-0.005f, -0.074f), new(0.012f, -0.03f), new(0.016f, -0.004f), new(0.032f, 0.026f), new(0.03f, 0.04f), new(-0.034f, 0.04f), new(-0.038f, 0.018f), new(-0.026f, 0.004f));
        shape.Slab(0.036f, 0.008f, new(-0.362f, -0.06f), new(-0.339f, -0.058f), new(-0.339f, 0.084f), new(-0.356f, 0.08f));

        shape.Color = Metal;
        shape.At(new(0, Bore, 0));
        shape.Turned(16, (-0.035f, 0), (-0.035f, 0.013f), (-0.028f, 0.0165f), (0.05f, 0.0165f), (0.05f, 0.0125f), (0.115f, 0.0125f), (0.115f, 0.0185f), (0.22f, 0.0185f), (0.22f, 0));
        shape.Color = Metal * 1.15f;
        Rail(shape, -0.01f, 0.46f, Bore + 0.024f);
        // Cuts in the fore-end, dark inside.
        shape.Color = Metal * 0.45f;
        for (var i = 0; i < 5; i++)
        {
            foreach (var side in new[] { -1, 1 })
            {
                shape.At(new(0.0249f * side, 0.073f, 0.255f + i * 0.04f));
                shape.Slab(0.001f, 0, new(-0.011f, -0.012f), new(0.009f, -0.012f), new(0.016f, 0.012f), new(-0.004f, 0.012f));
            }
        }
        shape.Color = Accent;
        Screws(shape, 0.0205f, 0.0045f, (-0.045f, 0.058f), (0.09f, 0.058f), (0.205f, 0.056f));
        shape.Color = Metal * 1.3f;
        Screws(shape, 0.0165f, 0.007f, (-0.315f, 0.066f), (-0.315f, -0.035f));
    }

    public override void Bolt(MeshBuilder shape)
    {
        shape.Color = Metal * 1.25f;
        shape.At(new(0, Bore, 0));
        shape.Turned(16, (-0.06f, 0), (-0.06f, 0.008f), (-0.05f, 0.0115f), (-0.03f, 0.0115f), (0.112f, 0.0098f));
        shape.Place = Matrix4x4.Identity;
        shape.Tube(10, Vector3.UnitZ, (new(0.01f, Bore - 0.002f, 0.03f), 0.005f, 0.005f), (new(0.042f, Bore - 0.018f, 0.028f), 0.0045f, 0.0045f));
        shape.Color = Rubber;
        shape.Tube(12, Vector3.UnitZ, (new(0.038f, Bore - 0.016f, 0.028f), 0.006f, 0.006f), (new(0.044f, Bore - 0.019f, 0.028f), 0.0095f, 0.0095f), (new(0.066f, Bore - 0.03f, 0.027f), 0.0085f, 0.0085f), (new(0.07f, Bore - 0.032f, 0.027f), 0.004f, 0.004f));
    }

    public override void Magazine(MeshBuilder shape, int level) => Magazines.Straight(shape, this, level, 0.026f, 0.078f, MagazineDepth, 0.011f);
}

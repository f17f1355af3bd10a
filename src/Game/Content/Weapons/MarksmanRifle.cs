using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Marksman M II: a semi-automatic rifle with a long rail.</summary>
internal sealed class MarksmanRifle : GunDesign
{
    public override string Name => "Marksman M II";
    public override int Levels => 8;
    public override Color Metal => Color.FromHex("37393C");
    public override Color Accent => Color.FromHex("D9A441");
    public override float BarrelStart => 0.5f;
    public override float BarrelLength => 0.25f;
    public override float BarrelRadius => 0.0108f;
    public override Vector3 MagazineWell => new(0, 0.018f, 0.14f);
    public override float MagazineDepth => 0.06f;
    public override Vector3 Knob => new(0.04f, 0.09f, 0.126f);
    public override float BoltWay => 0.055f;

    public override void Body(MeshBuilder shape)
    {
        shape.Place = Matrix4x4.Identity;
        shape.Color = Color.White;
        // Lower and upper receiver.
        shape.Slab(0.034f, 0.005f, new(-0.075f, 0.056f), new(-0.06f, 0.034f), new(-0.03f, 0.03f), new(0.088f, 0.03f), new(0.094f, -0.002f), new(0.183f, -0.008f), new(0.19f, 0.03f), new(0.2f, 0.05f), new(0.2f, 0.068f), new(-0.075f, 0.068f));
        shape.Color = new(0.93f, 0.93f, 0.92f);
        shape.Slab(0.038f, 0.008f, new(-0.07f, 0.066f), new(0.205f, 0.066f), new(0.205f, 0.106f), new(-0.03f, 0.106f), new(-0.07f, 0.096f));
        // The long fore-end.
        shape.Color = Color.White;
        shape.Slab(0.044f, 0.011f, new(0.2f, 0.044f), new(0.22f, 0.04f), new(0.5f, 0.044f), new(0.515f, 0.056f), new(0.515f, 0.106f), new(0.2f, 0.106f));
        // Stock, with a gap below the tube.
        shape.Slab(0.036f, 0.01f, new(-0.34f, -0.05f), new(-0.3f, -0.052f), new(-0.24f, 0.01f), new(-0.17f, 0.044f), new(-0.155f, 0.06f), new(-0.155f, 0.092f), new(-0.34f, 0.092f));
        shape.Color = new(0.88f, 0.88f, 0.86f);
        shape.Slab(0.042f, 0.009f, new(-0.31f, 0.088f), new(-0.175f, 0.088f), new(-0.165f, 0.1f), new(-0.18f, 0.112f), new(-0.3f, 0.112f));
    }

    public override void Frame(MeshBuilder shape)
    {
        Trigger(shape);
        shape.Place = Matrix4x4.Identity;
        shape.Color = Rubber * 1.1f;
        shape.Slab(0.034f, 0.009f, new(-0.05f, -0.07f), new(-0.012f, -0.078f), new(0.01f, -0.028f), new(0.012f, -0.006f), new(0.03f, 0.024f), new(0.028f, 0.034f), new(-0.034f, 0.034f), new(-0.036f, 0.014f), new(-0.026f, 0));
        shape.Slab(0.04f, 0.008f, new(-0.364f, -0.054f), new(-0.338f, -0.052f), new(-0.338f, 0.092f), new(-0.358f, 0.088f));
        shape.Color = Metal * 1.05f;
        shape.At(new(0, 0.074f, 0));
        shape.Turned(16, (-0.17f, 0.0135f), (-0.07f, 0.0135f), (-0.07f, 0.017f), (-0.06f, 0.017f));
        shape.Color = Metal * 1.15f;
        Rail(shape, -0.05f, 0.505f, 0.109f);
        // Slots along the fore-end, the ejection port, pins and levers.
        for (var i = 0; i < 7; i++)
        {
            foreach (var side in new[] { -1, 1 })
            {
                shape.Color = Metal * 0.4f;
                shape.At(new(0.0219f * side, 0.076f, 0.24f + i * 0.039f));
                shape.Slab(0.001f, 0, new(-0.013f, -0.0045f), new(0.013f, -0.0045f), new(0.013f, 0.0045f), new(-0.013f, 0.0045f));
            }
        }
        shape.At(new(0.0192f, 0.086f, 0.105f));
        shape.Slab(0.001f, 0, new(-0.032f, -0.01f), new(0.03f, -0.01f), new(0.03f, 0.01f), new(-0.032f, 0.01f));
        shape.Color = Metal * 1.6f;
        Screws(shape, 0.0172f, 0.004f, (-0.05f, 0.05f), (0.078f, 0.05f), (0.185f, 0.054f));
        shape.Color = Accent;
        Screws(shape, 0.0175f, 0.0055f, (0.01f, 0.05f));
        // Folded iron sights, and a hand stop below the fore-end.
        shape.Color = Metal * 0.9f;
        shape.At(new(0, 0.117f, 0.485f));
        shape.Box(new(0.014f, 0.012f, 0.026f), new(0.7f, 0.6f));
        shape.At(new(0, 0.117f, -0.035f));
        shape.Box(new(0.016f, 0.012f, 0.02f), new(0.7f, 0.6f));
        shape.Place = Matrix4x4.Identity;
        shape.Color = Rubber * 1.3f;
        shape.Slab(0.026f, 0.006f, new(0.375f, 0.044f), new(0.382f, 0.018f), new(0.4f, 0.012f), new(0.425f, 0.026f), new(0.45f, 0.044f));
    }

    public override void Bolt(MeshBuilder shape)
    {
        shape.Color = Metal * 1.25f;
        shape.At(new(0.0178f, 0.086f, 0.1f));
        shape.Box(new(0.004f, 0.015f, 0.05f));
        shape.At(new(0.028f, 0.09f, 0.126f));
        shape.Box(new(0.02f, 0.011f, 0.012f), new(0.8f, 0.8f));
    }

    public override void Magazine(MeshBuilder shape, int level) => Magazines.Straight(shape, this, level, 0.024f, 0.074f, MagazineDepth, 0.011f, 0.012f);
}

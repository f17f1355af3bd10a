using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Vozuveza WM .50: an anti-materiel rifle, all weight and muzzle brake.</summary>
internal sealed class HeavyRifle : GunDesign
{
    public override string Name => "Vozuveza WM .50";
    public override int Levels => 10;
    public override Color Metal => Color.FromHex("3B3A38");
    public override Color Accent => Color.FromHex("C9632E");
    public override float BarrelStart => 0.42f;
    public override float BarrelLength => 0.46f;
    public override float BarrelRadius => 0.0155f;
    public override bool HasBipod => true;
    public override float ScopeSize => 1.12f;
    public override Vector3 MagazineWell => new(0, 0.022f, 0.165f);
    public override float MagazineDepth => 0.062f;
    public override Vector3 ReloadReach => new(0.02f, 0.005f, 0.12f);
    public override Vector3 Knob => new(0.062f, 0.076f, 0.078f);

    public override void Body(MeshBuilder shape)
    {
        shape.Place = Matrix4x4.Identity;
        shape.Color = Color.White;
        // A box of a receiver, open towards the barrel.
        shape.Slab(0.056f, 0.009f, new(-0.12f, 0.05f), new(-0.1f, 0.036f), new(0.03f, 0.034f), new(0.1f, 0.034f), new(0.106f, 0.004f), new(0.23f, 0.004f), new(0.24f, 0.036f), new(0.42f, 0.04f), new(0.445f, 0.058f), new(0.445f, 0.098f), new(0.43f, 0.112f), new(-0.1f, 0.112f), new(-0.12f, 0.1f));
        // The stock, with a hole for the hand between beam and foot.
        shape.Color = new(0.95f, 0.94f, 0.92f);
        shape.Slab(0.046f, 0.01f, new(-0.335f, 0.04f), new(-0.11f, 0.044f), new(-0.11f, 0.104f), new(-0.335f, 0.098f));
        shape.Slab(0.036f, 0.009f, new(-0.335f, -0.07f), new(-0.285f, -0.07f), new(-0.26f, -0.03f), new(-0.15f, 0.02f), new(-0.12f, 0.05f), new(-0.2f, 0.05f), new(-0.27f, 0.018f), new(-0.28f, 0.048f), new(-0.335f, 0.048f));
        shape.Color = new(0.86f, 0.85f, 0.83f);
        shape.Slab(0.05f, 0.012f, new(-0.3f, 0.095f), new(-0.16f, 0.098f), new(-0.145f, 0.11f), new(-0.17f, 0.12f), new(-0.29f, 0.118f));
    }

    public override void Frame(MeshBuilder shape)
    {
        Trigger(shape);
        shape.Place = Matrix4x4.Identity;
        shape.Color = Rubber * 1.1f;
        shape.Slab(0.04f, 0.011f, new(-0.05f, -0.072f), new(-0.008f, -0.08f), new(0.014f, -0.028f), new(0.016f, -0.004f), new(0.032f, 0.024f), new(0.03f, 0.038f), new(-0.036f, 0.038f), new(-0.04f, 0.016f), new(-0.028f, 0));
        shape.Slab(0.05f, 0.012f, new(-0.372f, -0.074f), new(-0.333f, -0.072f), new(-0.333f, 0.1f), new(-0.364f, 0.096f));
        shape.Color = Metal * 1.15f;
        Rail(shape, -0.06f, 0.4f, 0.1155f, 0.023f);
        // Lightening holes and bolts in the receiver's walls.
        for (var i = 0; i < 4; i++)
        {
            foreach (var side in new[] { -1, 1 })
            {
                shape.Color = Metal * 0.45f;
                shape.At(new(0.0281f * side, 0.079f, 0.275f + i * 0.042f), new(0, 0, 90));
                shape.Cylinder(0.013f, 0.013f, 0.0014f, 10);
            }
        }
        shape.Color = Metal * 0.5f;
        shape.At(new(0.0281f, 0.086f, 0.12f));
        shape.Slab(0.0014f, 0, new(-0.055f, -0.013f), new(0.05f, -0.013f), new(0.05f, 0.013f), new(-0.055f, 0.013f));
        shape.Color = Metal * 1.7f;
        Screws(shape, 0.0285f, 0.005f, (-0.09f, 0.09f), (-0.09f, 0.056f), (0.06f, 0.05f), (0.23f, 0.052f), (0.425f, 0.09f), (0.425f, 0.06f));

        // The folded bipod at the front and a spike under the butt.
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(new(side * 0.021f, 0.03f, 0.4f), new(3, side * -3, 0));
            shape.Color = Metal * 0.95f;
            shape.Turned(16, (-0.012f, 0), (-0.012f, 0.009f), (0.012f, 0.009f), (0.016f, 0.007f), (0.13f, 0.007f), (0.13f, 0.0052f), (0.21f, 0.0052f), (0.21f, 0.01f), (0.226f, 0.008f), (0.226f, 0));
        }
        shape.At(new(0, 0.036f, 0.4f));
        shape.Box(new(0.056f, 0.022f, 0.03f), new(0.8f, 0.8f));
        shape.At(new(0, -0.084f, -0.31f));
        shape.Cylinder(0.012f, 0.009f, 0.04f, 8);
        // The carrying handle lies to the side.
        shape.Place = Matrix4x4.Identity;
        shape.Color = Rubber * 1.2f;
        shape.Tube(10, Vector3.UnitY, (new(-0.028f, 0.1f, 0.24f), 0.005f, 0.005f), (new(-0.052f, 0.108f, 0.245f), 0.006f, 0.006f), (new(-0.054f, 0.109f, 0.255f), 0.0095f, 0.0095f), (new(-0.054f, 0.109f, 0.345f), 0.0095f, 0.0095f), (new(-0.052f, 0.108f, 0.355f), 0.006f, 0.006f), (new(-0.028f, 0.1f, 0.36f), 0.005f, 0.005f));
    }

    public override void Bolt(MeshBuilder shape)
    {
        shape.Color = Metal * 1.25f;
        shape.At(new(0.0265f, 0.086f, 0.12f));
        shape.Box(new(0.005f, 0.018f, 0.095f));
        shape.Place = Matrix4x4.Identity;
        shape.Tube(10, Vector3.UnitZ, (new(0.026f, 0.086f, 0.08f), 0.006f, 0.006f), (new(0.056f, 0.078f, 0.078f), 0.0055f, 0.0055f));
        shape.At(new(0.062f, 0.076f, 0.078f));
        shape.Ball(0.012f, 12, 8);
    }

    public override void Magazine(MeshBuilder shape, int level) => Magazines.Straight(shape, this, level, 0.036f, 0.112f, MagazineDepth, 0.009f);

    /// <summary>Adds a big muzzle brake to every barrel that has no suppressor.</summary>
    public override void Barrel(MeshBuilder shape, int level)
    {
        base.Barrel(shape, level);
        if (level >= 6)
            return;
        var end = BarrelStart + BarrelLength * (1 + 0.012f * level);
        shape.At(new(0, Bore, end - 0.012f));
        shape.Color = Metal * 0.85f;
        shape.Turned(16, (0, 0.015f), (0.004f, 0.024f), (0.02f, 0.024f), (0.024f, 0.016f));
        for (var i = 0; i < 2 + (level >= 2 ? 1 : 0); i++)
        {
            var z = 0.03f + i * 0.032f;
            shape.Color = Metal * (1.1f + 0.1f * i);
            shape.At(new(0, Bore, end - 0.012f));
            shape.Slab(0.084f - i * 0.006f, 0.004f, new(z - 0.004f, -0.019f), new(z + 0.018f, -0.019f), new(z + 0.012f, 0.019f), new(z - 0.01f, 0.019f));
        }
        shape.Color = Metal * 0.7f;
        shape.Turned(16, (0.02f, 0.0135f), (0.115f, 0.0135f), (0.115f, 0.007f), (0.1f, 0.006f));
    }
}

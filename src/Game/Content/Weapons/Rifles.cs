using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Makes the five rifles: as soldiers carry them, as the player holds them, and for show in the menu.</summary>
public static class Rifles
{
    private static readonly GunDesign[] Designs = [new ClassicRifle()];

    // Where the game puts each rifle in a soldier's right hand, and how it scales the rifle there.
    private static readonly (Vector3 Position, float Stretch)[] InHand =
    [
        (new(-0.076f, 0.422f, 0.0302f), 1),
        (new(-0.06f, 0.32f, 0.01f), 1),
        (new(-0.054f, 0.411f, 0.01f), 1),
        (new(-0.06f, 0.32f, 0.01f), 1),
        (new(-0.101f, 0.474f, 0.003f), 0.8f),
    ];

    private static readonly Dictionary<string, Mesh> Meshes = [];

    /// <summary>From a soldier's wrist to the middle of the grip, in the rifle's space.</summary>
    internal static readonly Vector3 Palm = new(0, 0.01f, 0.07f);

    /// <summary>A hidden model to copy.</summary>
    public static SceneObject Model(CGunModels.GunModels model, SceneObject? parent = null)
    {
        var gun = (int)model / 2;
        return (int)model % 2 == 0 ? Carried(gun, model.ToString(), parent) : Carried(gun, model.ToString(), parent);
    }

    private static SceneObject Carried(int gun, string name, SceneObject? parent)
    {
        var design = Designs[Math.Min(gun, Designs.Length - 1)];
        var (position, stretch) = InHand[gun];
        var grip = new Vector3(position.Z, position.X, -position.Y) + Palm;
        var rifle = new SceneObject(name, parent, active: false);
        Add(rifle, design, "Body", design.Body, Paint(gun));
        Add(rifle, design, "Parts", shape =>
        {
            design.Frame(shape);
            design.Bolt(shape);
            design.Magazine(shape, 0);
            design.Scope(shape, 0);
            design.Barrel(shape, 0);
        }, Metals);
        foreach (var part in rifle.Children)
        {
            part.LocalPosition = grip with { Z = grip.Z / stretch };
            part.LocalScale = new Vector3(1, 1, 1 / stretch);
        }
        return rifle;
    }

    private static readonly Material[] Metals =
    [
        new("gun metal") { Gloss = 0.35f },
        new("gun lens") { Gloss = 0.95f },
        new("gun light") { Shading = Shading.Unlit },
    ];

    private static Material[] Paint(int gun) => [new Material("gun paint") { Gloss = 0.12f, Color = Color.FromHex("8A5A34") }];

    private static SceneObject Add(SceneObject rifle, GunDesign design, string name, Action<MeshBuilder> build, Material[] materials)
    {
        var part = new SceneObject(name, rifle);
        part.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = MeshOf(design.Name + " " + name, build);
            renderer.Materials = materials;
        });
        return part;
    }

    private static Mesh MeshOf(string name, Action<MeshBuilder> build)
    {
        lock (Meshes)
        {
            if (Meshes.TryGetValue(name, out var known))
                return known;
            var shape = new MeshBuilder { TextureSize = 0.25f };
            build(shape);
            return Meshes[name] = shape.Build(name);
        }
    }
}

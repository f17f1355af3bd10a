using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A decoy: an opponent's uniform stuffed with straw, with a broomstick for a rifle. From afar, it is easily taken for him.</summary>
internal static class Decoy
{
    private static readonly Lazy<Mesh> Shape = new(Build);
    private static readonly Material Cloth = new("decoy") { Gloss = 0.04f };

    public static SceneObject Put(SceneObject? level, Vector3 foot, float yaw)
    {
        var decoy = new SceneObject("Decoy", level) { Position = foot, Euler = new(0, yaw, 0) };
        decoy.Add<MeshRenderer>(figure => (figure.Mesh, figure.Materials) = (Shape.Value, [Cloth]));
        return decoy;
    }

    private static Mesh Build()
    {
        var colors = SoldierColors.Opponent;
        var (sack, straw, wood) = (Color.FromHex("B98566"), Color.FromHex("C9AE62"), Color.FromHex("55524A"));
        var shape = new MeshBuilder();

        Begin(colors.Cloth[1], new(0, 0.99f, 0), scale: new(1, 1, 0.7f)).Cylinder(0.23f, 0.19f, 0.3f, 8);
        Begin(colors.Vest, new(0, 1.27f, 0), scale: new(1, 1, 0.75f)).Cylinder(0.2f, 0.22f, 0.3f, 8);
        Begin(colors.Cloth[0], new(0, 1.47f, 0), scale: new(1, 1, 0.65f)).Cylinder(0.22f, 0.1f, 0.12f, 8);
        Begin(colors.Accent, new(0, 1.52f, 0.01f)).Cylinder(0.15f, 0.1f, 0.13f, 7);
        Begin(colors.Accent * 0.85f, new(0.03f, 1.36f, 0.17f), new(-6, 0, 4)).Box(new(0.09f, 0.24f, 0.04f), new(1.2f, 1));
        Begin(sack, new(0, 1.66f, 0.01f), scale: new(0.9f, 1.15f, 1)).Ball(0.115f, 8, 5);
        Begin(colors.Plate, new(0, 1.74f, 0), scale: new(1, 0.85f, 1.1f)).Ball(0.145f, 9, 5);
        Begin(colors.Glass, new(0, 1.74f, 0.13f), new(-8, 0, 0)).Box(new(0.19f, 0.05f, 0.06f));
        foreach (var side in new[] { -1, 1 })
        {
            Begin(straw, new(side * 0.1f, 0.06f, 0)).Cylinder(0.09f, 0.06f, 0.12f, 6);
            Begin(colors.Trousers[1], new(side * 0.1f, 0.48f, 0)).Cylinder(0.075f, 0.11f, 0.76f, 6);
            var (shoulder, elbow, cuff) = (new Vector3(side * 0.2f, 1.43f, 0), new Vector3(side * 0.28f, 1.16f, 0.06f), new Vector3(side * 0.1f, 1.14f, 0.26f));
            Sleeve(colors.Cloth[0], shoulder, elbow, 0.075f, 0.065f);
            Sleeve(colors.Accent, Vector3.Lerp(shoulder, elbow, 0.4f), Vector3.Lerp(shoulder, elbow, 0.6f), 0.08f, 0.08f);
            Sleeve(colors.Cloth[1], elbow, cuff, 0.065f, 0.055f);
            Sleeve(straw, cuff, Vector3.Lerp(elbow, cuff, 1.15f), 0.045f, 0.05f);
            Sleeve(colors.Glove, Vector3.Lerp(elbow, cuff, 1.1f), Vector3.Lerp(elbow, cuff, 1.5f), 0.05f, 0.045f);
        }
        Sleeve(wood, new(0.3f, 1.33f, 0.27f), new(-0.36f, 0.98f, 0.3f), 0.025f, 0.025f);
        Sleeve(straw * 0.45f, new(0.42f, 1.39f, 0.265f), new(0.22f, 1.285f, 0.275f), 0.075f, 0.035f);
        return shape.Build("decoy");

        MeshBuilder Begin(Color color, Vector3 middle, Vector3 euler = default, Vector3? scale = null)
        {
            shape.Color = color;
            return shape.At(middle, euler, scale);
        }

        void Sleeve(Color color, Vector3 from, Vector3 to, float first, float last)
        {
            Begin(color, default);
            shape.Place = Matrix4x4.CreateFromQuaternion(Angles.Between(Vector3.UnitY, Vector3.Normalize(to - from))) * Matrix4x4.CreateTranslation((from + to) / 2);
            shape.Cylinder(first, last, Vector3.Distance(from, to), 6);
        }
    }
}

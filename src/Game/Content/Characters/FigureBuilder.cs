using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Builds the skinned mesh of a figure around its joints: stiff pieces hang on one joint, cloth bends between several.</summary>
internal sealed class FigureBuilder
{
    /// <summary>Marks vertices whose bones are found by position, along the row of joints in <see cref="BoneWeight.First"/>.</summary>
    private const float Bends = -1;

    private static readonly (Joint[] Joints, float Softness)[] Rows =
    [
        ([Joint.Hips, Joint.Spine, Joint.Spine1, Joint.Spine2], 0.09f),
        ([Joint.LeftArm, Joint.LeftForeArm], 0.09f),
        ([Joint.RightArm, Joint.RightForeArm], 0.09f),
        ([Joint.LeftUpLeg, Joint.LeftLeg, Joint.LeftFoot], 0.11f),
        ([Joint.RightUpLeg, Joint.RightLeg, Joint.RightFoot], 0.11f),
        ([Joint.LeftFoot, Joint.LeftToeBase], 0.06f),
        ([Joint.RightFoot, Joint.RightToeBase], 0.06f),
        ([Joint.Spine2, Joint.Neck, Joint.Head], 0.05f),
    ];

    public MeshBuilder Shape { get; } = new();

    /// <summary>Begins shapes that move with one joint, in that joint's own coordinates.</summary>
    public MeshBuilder On(Joint joint, Vector3 position = default, Vector3 euler = default, Vector3? scale = null)
    {
        Shape.At(position, euler, scale);
        Shape.Place *= BindPose.Places[(int)joint];
        Shape.Bone = new BoneWeight((byte)joint, 0, 1);
        return Shape;
    }

    /// <summary>Begins shapes that move with one joint, in the coordinates of the standing figure.</summary>
    public MeshBuilder Worn(Joint joint, Vector3 position = default, Vector3 euler = default, Vector3? scale = null)
    {
        Shape.At(position, euler, scale);
        Shape.Bone = new BoneWeight((byte)joint, 0, 1);
        return Shape;
    }

    /// <summary>Begins shapes that bend with a row of joints, in the coordinates of the standing figure.</summary>
    public MeshBuilder Cloth(Joint first)
    {
        Shape.Place = Matrix4x4.Identity;
        Shape.Bone = new BoneWeight((byte)Array.FindIndex(Rows, row => row.Joints[0] == first), 0, Bends);
        return Shape;
    }

    /// <summary>A solid of level ovals, one above the other, for torso and head.</summary>
    /// <param name="rings">Height, half width, half depth and how far forward.</param>
    public void Rings(int sides, params (float Y, float Wide, float Deep, float Z)[] rings) =>
        Shape.Loft(Array.ConvertAll(rings, ring =>
        {
            var corners = new Vector3[sides];
            for (var i = 0; i < sides; i++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.Tau * (i + 0.5f) / sides);
                corners[i] = new Vector3(cosine * ring.Wide, ring.Y, ring.Z + sine * ring.Deep);
            }
            return corners;
        }));

    /// <param name="dye">Returns a face's final colour from its original colour, centre and normal.</param>
    /// <param name="isRound">Tells by its original colour whether a face belongs to something smooth. Everything else has facets.</param>
    public Mesh Build(string name, Func<Color, Vector3, Vector3, Color> dye, Func<Color, bool>? isRound = null)
    {
        var mesh = Shape.Build(name, BindPose.Inverse);
        var (places, weights, colors) = (mesh.Vertices, mesh.Weights!, mesh.Colors!);
        for (var i = 0; i < weights.Length; i++)
        {
            if (weights[i].Weight == Bends)
                weights[i] = Between(Rows[weights[i].First], places[i]);
        }
        var isFaceted = Array.ConvertAll(colors, color => isRound?.Invoke(color) != true);
        for (var i = 0; i < colors.Length; i += 3)
        {
            var middle = (places[i] + places[i + 1] + places[i + 2]) / 3;
            colors[i] = colors[i + 1] = colors[i + 2] = dye(colors[i], middle, mesh.Normals[i]);
        }
        return mesh.Smooth(Smoothing.Soft, isFaceted);
    }

    private static BoneWeight Between((Joint[] Joints, float Softness) row, Vector3 place)
    {
        for (var i = row.Joints.Length - 1; i > 0; i--)
        {
            ref readonly var joint = ref BindPose.Places[(int)row.Joints[i]];
            var before = BindPose.Places[(int)row.Joints[i - 1]].Translation;
            var way = Vector3.Normalize(joint.Translation - before);
            var share = Math.Clamp(Vector3.Dot(place - joint.Translation, way) / row.Softness + 0.5f, 0, 1);
            if (share > 0)
                return new BoneWeight((byte)row.Joints[i], (byte)row.Joints[i - 1], share);
        }
        return new BoneWeight((byte)row.Joints[0], 0, 1);
    }
}

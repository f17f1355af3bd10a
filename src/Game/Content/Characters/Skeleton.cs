using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The joints of every human figure, parents before their children.</summary>
internal enum Joint
{
    Hips,
    Spine,
    Spine1,
    Spine2,
    Neck,
    Head,
    LeftShoulder,
    LeftArm,
    LeftForeArm,
    LeftHand,
    RightShoulder,
    RightArm,
    RightForeArm,
    RightHand,
    LeftUpLeg,
    LeftLeg,
    LeftFoot,
    LeftToeBase,
    RightUpLeg,
    RightLeg,
    RightFoot,
    RightToeBase,
}

/// <summary>How the joints are connected. Limbs run along the y axis of their joint.</summary>
internal static class Skeleton
{
    public const int Count = (int)Joint.RightToeBase + 1;
    public const float UpperArm = 0.285f;
    public const float ForeArm = 0.262f;
    public const float Thigh = 0.44f;
    public const float Shin = 0.42f;

    /// <summary>Height of the ankle above the sole.</summary>
    public const float Ankle = 0.095f;

    /// <summary>The right eye, in the space of the head's joint.</summary>
    public static readonly Vector3 RightEye = new(0.03f, 0.133f, 0.098f);

    private static readonly (Joint Parent, Vector3 Offset)[] Joints =
    [
        (Joint.Hips, new(0, 0.985f, 0)),
        (Joint.Hips, new(0, 0.1f, -0.005f)),
        (Joint.Spine, new(0, 0.12f, 0)),
        (Joint.Spine1, new(0, 0.13f, 0)),
        (Joint.Spine2, new(0, 0.165f, 0)),
        (Joint.Neck, new(0, 0.085f, 0.018f)),
        (Joint.Spine2, new(-0.06f, 0.115f, 0)),
        (Joint.LeftShoulder, new(-0.13f, 0, 0)),
        (Joint.LeftArm, new(0, UpperArm, 0)),
        (Joint.LeftForeArm, new(0, ForeArm, 0)),
        (Joint.Spine2, new(0.06f, 0.115f, 0)),
        (Joint.RightShoulder, new(0.13f, 0, 0)),
        (Joint.RightArm, new(0, UpperArm, 0)),
        (Joint.RightForeArm, new(0, ForeArm, 0)),
        (Joint.Hips, new(-0.1f, -0.035f, 0)),
        (Joint.LeftUpLeg, new(0, Thigh, 0)),
        (Joint.LeftLeg, new(0, Shin, 0)),
        (Joint.LeftFoot, new(0, -0.06f, 0.13f)),
        (Joint.Hips, new(0.1f, -0.035f, 0)),
        (Joint.RightUpLeg, new(0, Thigh, 0)),
        (Joint.RightLeg, new(0, Shin, 0)),
        (Joint.RightFoot, new(0, -0.06f, 0.13f)),
    ];

    /// <summary>From the figure's root to each joint.</summary>
    public static readonly string[] Paths = FindPaths();

    public static Joint ParentOf(Joint joint) => Joints[(int)joint].Parent;

    /// <summary>Where a joint sits in its parent's space.</summary>
    public static Vector3 OffsetOf(Joint joint) => Joints[(int)joint].Offset;

    /// <summary>Makes the joints below a figure, in the bind pose.</summary>
    public static SceneObject[] Create(SceneObject figure)
    {
        var bones = new SceneObject[Count];
        for (var i = 0; i < Count; i++)
        {
            var parent = i == 0 ? figure : bones[(int)Joints[i].Parent];
            bones[i] = new SceneObject(NameOf((Joint)i), parent)
            {
                LocalPosition = Joints[i].Offset,
                LocalRotation = BindPose.Turns[i],
            };
        }
        return bones;
    }

    private static string NameOf(Joint joint) => "mixamorig:" + joint;

    private static string[] FindPaths()
    {
        var paths = new string[Count];
        for (var i = 0; i < Count; i++)
            paths[i] = i == 0 ? NameOf(Joint.Hips) : paths[(int)Joints[i].Parent] + "/" + NameOf((Joint)i);
        return paths;
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Where a hand or foot is, in the figure's space, and to which side its elbow or knee bends.</summary>
internal readonly record struct Limb(Vector3 Position, Quaternion Rotation, Vector3 Bend)
{
    /// <summary>A hand, given by where its fingers and its thumb point.</summary>
    public static Limb Hand(Vector3 wrist, Vector3 fingers, Vector3 thumb, Vector3 elbow)
    {
        var along = Vector3.Normalize(fingers);
        var up = Angles.Across(thumb, along);
        return new(wrist, Angles.Look(Vector3.Cross(-up, along), along), elbow);
    }
}

/// <summary>A pose as one would describe it: hips, back, head, and where hands and feet are. Angles are in degrees.</summary>
internal sealed record FigurePose
{
    public Vector3 Hips { get; init; } = new(0, 0.985f, 0);
    public Vector3 HipsTurn { get; init; }

    /// <summary>Turn from the hips to the shoulders, spread over the whole back.</summary>
    public Vector3 Back { get; init; }

    /// <summary>Turn in the figure's space, whatever the back does.</summary>
    public Vector3 Head { get; init; }

    public Limb LeftHand { get; init; }
    public Limb RightHand { get; init; }
    public Limb LeftFoot { get; init; }
    public Limb RightFoot { get; init; }

    /// <summary>How far the toes are bent up.</summary>
    public float LeftToes { get; init; }
    public float RightToes { get; init; }

    /// <summary>Where the right eye is, in the figure's space.</summary>
    public Vector3 RightEye => new IkSolver(this).FindRightEye();

    /// <summary>Local rotations of all joints.</summary>
    public Quaternion[] Solve() => new IkSolver(this).Run();

    /// <summary>Where a joint ends up, in the figure's space.</summary>
    public (Vector3 Place, Quaternion Turn) Find(Joint joint)
    {
        var solver = new IkSolver(this);
        solver.Run();
        return solver.Find(joint);
    }

    private sealed class IkSolver(FigurePose pose)
    {
        private readonly Vector3[] _places = new Vector3[Skeleton.Count];
        private readonly Quaternion[] _turns = new Quaternion[Skeleton.Count];

        public Quaternion[] Run()
        {
            Trunk();
            Arm(Joint.LeftShoulder, pose.LeftHand, -1);
            Arm(Joint.RightShoulder, pose.RightHand, 1);
            Leg(Joint.LeftUpLeg, pose.LeftFoot, pose.LeftToes);
            Leg(Joint.RightUpLeg, pose.RightFoot, pose.RightToes);

            var locals = new Quaternion[Skeleton.Count];
            locals[0] = _turns[0];
            for (var i = 1; i < locals.Length; i++)
                locals[i] = Quaternion.Normalize(Quaternion.Inverse(_turns[(int)Skeleton.ParentOf((Joint)i)]) * _turns[i]);
            return locals;
        }

        public Vector3 FindRightEye()
        {
            Trunk();
            return _places[(int)Joint.Head] + Vector3.Transform(Skeleton.RightEye, _turns[(int)Joint.Head]);
        }

        /// <summary>From the hips to the head.</summary>
        private void Trunk()
        {
            _places[(int)Joint.Hips] = pose.Hips;
            _turns[(int)Joint.Hips] = Angles.FromEuler(pose.HipsTurn);
            var bend = Quaternion.Slerp(Quaternion.Identity, Angles.FromEuler(pose.Back), 1 / 3f);
            Follow(Joint.Spine, bend);
            Follow(Joint.Spine1, bend);
            Follow(Joint.Spine2, bend);

            var head = Angles.FromEuler(pose.Head);
            Put(Joint.Neck, Quaternion.Slerp(_turns[(int)Joint.Spine2], head, 0.5f));
            Put(Joint.Head, head);
        }

        public (Vector3 Place, Quaternion Turn) Find(Joint joint) => (_places[(int)joint], _turns[(int)joint]);

        private void Follow(Joint joint, Quaternion turn) => Put(joint, _turns[(int)Skeleton.ParentOf(joint)] * turn);

        private void Put(Joint joint, Quaternion turn)
        {
            var parent = (int)Skeleton.ParentOf(joint);
            _places[(int)joint] = _places[parent] + Vector3.Transform(Skeleton.OffsetOf(joint), _turns[parent]);
            _turns[(int)joint] = turn;
        }

        private void Arm(Joint shoulder, Limb hand, int side)
        {
            // The shoulder moves a little with the hand.
            const float Yields = 0.2f;
            Follow(shoulder, Quaternion.Identity);
            var rest = Vector3.Transform(Vector3.UnitX * side, _turns[(int)shoulder]);
            var to = Vector3.Normalize(hand.Position - _places[(int)shoulder]);
            var turn = Quaternion.Slerp(Quaternion.Identity, Angles.Between(rest, to), Yields);
            _turns[(int)shoulder] = turn * _turns[(int)shoulder];
            Reach(shoulder + 1, hand, Skeleton.UpperArm, Skeleton.ForeArm);
        }

        private void Leg(Joint thigh, Limb foot, float toes)
        {
            Reach(thigh, foot, Skeleton.Thigh, Skeleton.Shin);
            Follow(thigh + 3, Angles.FromEuler(-toes, 0, 0));
        }

        /// <summary>Two-bone inverse kinematics: bends the middle joint so that the last one reaches its place.</summary>
        private void Reach(Joint first, Limb end, float upper, float lower)
        {
            Follow(first, Quaternion.Identity);
            var from = _places[(int)first];
            var way = end.Position - from;
            var direction = Vector3.Normalize(way);
            var distance = Math.Clamp(way.Length(), MathF.Abs(upper - lower) + 0.05f, (upper + lower) * 0.998f);
            var side = Angles.Across(end.Bend, direction);
            var along = (distance * distance + upper * upper - lower * lower) / (2 * distance);
            var middle = from + direction * along + side * MathF.Sqrt(MathF.Max(upper * upper - along * along, 0));

            _turns[(int)first] = Along(middle - from, side);
            Put(first + 1, Along(from + direction * distance - middle, side));
            Put(first + 2, end.Rotation);
        }

        private static Quaternion Along(Vector3 limb, Vector3 side)
        {
            var axis = Vector3.Normalize(limb);
            return Angles.Look(Angles.Across(side, axis), axis);
        }
    }
}

/// <summary>The pose in which the meshes of figures are built: upright, arms a little off the body.</summary>
internal static class BindPose
{
    private static readonly Vector3 ArmWay = Vector3.Normalize(new Vector3(0.62f, -0.78f, 0.06f));

    public static readonly Quaternion[] Turns = new FigurePose
    {
        LeftHand = Hanging(-1),
        RightHand = Hanging(1),
        LeftFoot = new(new(-0.125f, Skeleton.Ankle, 0), Quaternion.Identity, Vector3.UnitZ),
        RightFoot = new(new(0.125f, Skeleton.Ankle, 0), Quaternion.Identity, Vector3.UnitZ),
    }.Solve();

    /// <summary>Each joint's place in the space of the mesh.</summary>
    public static readonly Matrix4x4[] Places = FindPlaces();

    /// <summary>From the mesh's space to each joint's.</summary>
    public static readonly Matrix4x4[] Inverse = Array.ConvertAll(Places, place =>
    {
        Matrix4x4.Invert(place, out var inverse);
        return inverse;
    });

    /// <summary>Where the three joints of an arm or a leg are, from its first one on.</summary>
    public static (Vector3 First, Vector3 Middle, Vector3 Last) JointsFrom(Joint first) =>
        (Places[(int)first].Translation, Places[(int)first + 1].Translation, Places[(int)first + 2].Translation);

    private static Limb Hanging(int side)
    {
        var way = ArmWay * new Vector3(side, 1, 1);
        return Limb.Hand(new Vector3(0.19f * side, 1.45f, 0) + way * (Skeleton.UpperArm + Skeleton.ForeArm) * 0.99f, way, Vector3.UnitZ, -Vector3.UnitZ);
    }

    private static Matrix4x4[] FindPlaces()
    {
        var places = new Matrix4x4[Skeleton.Count];
        for (var i = 0; i < places.Length; i++)
        {
            var local = Matrix4x4.CreateFromQuaternion(Turns[i]);
            local.Translation = Skeleton.OffsetOf((Joint)i);
            places[i] = i == 0 ? local : local * places[(int)Skeleton.ParentOf((Joint)i)];
        }
        return places;
    }
}

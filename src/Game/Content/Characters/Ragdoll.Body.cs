using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// The body of the ragdoll: its points, and what joins them.
internal sealed partial class Ragdoll
{
    private const int LeftHip = 0, RightHip = 1, Waist = 2, Seat = 3, Belly = 4;
    private const int LeftShoulder = 5, RightShoulder = 6, Neck = 7, Breast = 8, LeftPack = 9, RightPack = 10, Crown = 11;
    private const int LeftElbow = 12, LeftWrist = 13, RightElbow = 14, RightWrist = 15;
    private const int LeftKnee = 16, LeftAnkle = 17, LeftToe = 18, RightKnee = 19, RightAnkle = 20, RightToe = 21;
    private const int Grip = 22, Muzzle = 23, Butt = 24, Scope = 25, Count = 26;

    /// <summary>Where each point sits on the skeleton, how thick the body is there, and how easily it is moved. The last four are the rifle's.</summary>
    private static readonly (Joint Joint, Vector3 Place, float Radius, float Lightness)[] Points =
    [
        (Joint.LeftUpLeg, default, 0.11f, 0.3f), (Joint.RightUpLeg, default, 0.11f, 0.3f),
        (Joint.Hips, new(0, 0.22f, 0), 0.1f, 0.3f), (Joint.Hips, new(0, -0.03f, -0.1f), 0.04f, 0.4f), (Joint.Hips, new(0, 0.06f, 0.1f), 0.04f, 0.4f),
        (Joint.LeftArm, default, 0.08f, 0.35f), (Joint.RightArm, default, 0.08f, 0.35f), (Joint.Neck, default, 0.06f, 0.4f),
        (Joint.Spine2, new(0, 0, 0.12f), 0.04f, 0.4f), (Joint.Spine2, new(-0.13f, -0.06f, -0.21f), 0.03f, 0.4f), (Joint.Spine2, new(0.13f, -0.06f, -0.21f), 0.03f, 0.4f),
        (Joint.Head, new(0, 0.13f, 0), 0.09f, 0.5f),
        (Joint.LeftForeArm, default, 0.05f, 1), (Joint.LeftHand, default, 0.05f, 1.6f), (Joint.RightForeArm, default, 0.05f, 1), (Joint.RightHand, default, 0.05f, 1.6f),
        (Joint.LeftLeg, default, 0.065f, 0.6f), (Joint.LeftFoot, default, 0.06f, 1), (Joint.LeftToeBase, default, 0.03f, 2),
        (Joint.RightLeg, default, 0.065f, 0.6f), (Joint.RightFoot, default, 0.06f, 1), (Joint.RightToeBase, default, 0.03f, 2),
        (Joint.RightHand, default, 0.03f, 2), (Joint.RightHand, default, 0.02f, 2), (Joint.RightHand, default, 0.03f, 2), (Joint.RightHand, default, 0.02f, 2),
    ];

    /// <summary>Points that a bullet can jerk back, and the body with them.</summary>
    private static readonly int[] Struck = [Crown, LeftShoulder, RightShoulder, LeftHip, RightHip, LeftAnkle, RightAnkle];

    /// <summary>Points that belong to one bone, or to one rifle.</summary>
    private static readonly int[][] Bones =
    [
        [LeftHip, RightHip, Waist, Seat, Belly], [LeftShoulder, RightShoulder, Neck, Breast, LeftPack, RightPack, Waist], [Neck, Crown],
        [LeftShoulder, LeftElbow], [LeftElbow, LeftWrist], [RightShoulder, RightElbow], [RightElbow, RightWrist],
        [LeftHip, LeftKnee], [LeftKnee, LeftAnkle], [LeftAnkle, LeftToe], [RightHip, RightKnee], [RightKnee, RightAnkle], [RightAnkle, RightToe],
        [Grip, Muzzle, Butt, Scope],
    ];

    /// <summary>All pairs of points on one bone. The second also has those of the rifle.</summary>
    private static readonly (int A, int B)[] Rods = PairsOf(Bones[..^1]), RodsWithRifle = PairsOf(Bones);

    /// <summary>The least and the greatest distance between two points, which is how far the joints between them bend.</summary>
    private static readonly (int A, int B, float Least, float Most)[] Limits =
    [
        (LeftShoulder, LeftHip, 0.4f, 0.52f), (RightShoulder, RightHip, 0.4f, 0.52f), (Breast, Belly, 0.27f, 0.33f), (LeftPack, Seat, 0.27f, 0.6f),
        (LeftShoulder, RightHip, 0.44f, 0.64f), (RightShoulder, LeftHip, 0.44f, 0.64f),
        (Crown, Breast, 0.3f, 1), (Crown, LeftPack, 0.34f, 1), (Crown, RightPack, 0.34f, 1), (Crown, LeftShoulder, 0.27f, 1), (Crown, RightShoulder, 0.27f, 1),
        (LeftShoulder, LeftWrist, 0.2f, 1), (RightShoulder, RightWrist, 0.2f, 1), (LeftElbow, LeftPack, 0.2f, 1), (RightElbow, RightPack, 0.2f, 1),
        (LeftElbow, Waist, 0.2f, 1), (RightElbow, Waist, 0.2f, 1), (LeftWrist, Waist, 0.2f, 1), (RightWrist, Waist, 0.2f, 1),
        (LeftWrist, Belly, 0.14f, 1), (RightWrist, Belly, 0.14f, 1), (LeftWrist, Neck, 0.2f, 1), (RightWrist, Neck, 0.2f, 1),
        (LeftHip, LeftAnkle, 0.32f, 1), (RightHip, RightAnkle, 0.32f, 1), (LeftKnee, RightKnee, 0.16f, 0.62f), (LeftAnkle, RightAnkle, 0.2f, 0.95f),
        (LeftKnee, Seat, 0.39f, 1), (RightKnee, Seat, 0.39f, 1), (LeftKnee, Breast, 0.52f, 1), (RightKnee, Breast, 0.52f, 1),
        (LeftKnee, RightHip, 0.34f, 1), (RightKnee, LeftHip, 0.34f, 1),
        (LeftKnee, LeftToe, 0.38f, 0.57f), (RightKnee, RightToe, 0.38f, 0.57f),
    ];

    /// <summary>Points whose distance the muscles hold for a moment.</summary>
    private static readonly (int A, int B)[] Muscles =
    [
        (LeftHip, LeftAnkle), (RightHip, RightAnkle), (LeftShoulder, LeftWrist), (RightShoulder, RightWrist), (LeftWrist, Breast), (RightWrist, Breast),
    ];

    private readonly SceneObject _figure;
    private readonly SceneObject[] _bones;
    private readonly SceneObject? _gun;
    private readonly Func<float, float, float> _ground;
    private readonly float[] _radius = new float[Count];
    private readonly Constraint[] _rods, _muscles, _limits = new Constraint[Limits.Length];

    // How the joints and the rifle are turned, against what their points alone tell.
    private Quaternion _head, _leftHand, _rightHand, _leftFoot, _rightFoot;
    private (Vector3 Place, Quaternion Turn) _rifle;

    private Ragdoll(SceneObject figure, Func<float, float, float> ground)
    {
        (_figure, _ground) = (figure, ground);
        _bones = Array.ConvertAll(Skeleton.Paths, path => figure.Find(path)!);
        _gun = _bones[(int)Joint.RightHand].FindBelow("Muzzle")?.Parent;
        ReadPose();

        // Only a hostage's hands are so close to each other: they are tied, and stay so.
        var areTied = _gun == null && Distance(LeftWrist, RightWrist) < 0.2f;
        _rods = Hold(_gun != null ? RodsWithRifle : areTied ? [.. Rods, (LeftWrist, RightWrist)] : Rods);
        // A foot that rests on its toes must not spring up either.
        for (var point = 0; point < Count; point++)
        {
            var (above, radius) = (_places[point].Y - Height(_places[point]), Points[point].Radius);
            if (above < -Wall)
                Lower(_places[point]);
            _radius[point] = above < radius ? Math.Max(above, 0) : radius;
        }
        _muscles = Hold(Muscles);

        // A pose at the limit must not spring open.
        for (var limit = 0; limit < Limits.Length; limit++)
        {
            var (a, b, least, most) = Limits[limit];
            var distance = Distance(a, b);
            _limits[limit] = new Constraint(a, b, Math.Min(least, distance), Math.Max(most, distance));
        }

        Constraint[] Hold((int A, int B)[] pairs)
        {
            var constraints = new Constraint[pairs.Length];
            for (var pair = 0; pair < pairs.Length; pair++)
            {
                var (a, b) = pairs[pair];
                constraints[pair] = new Constraint(a, b, Distance(a, b), Distance(a, b));
            }
            return constraints;
        }
    }

    /// <summary>Places the points, and turns the joints and the rifle, as they are in the figure's present pose.</summary>
    private void ReadPose()
    {
        var turn = Quaternion.Inverse(_figure.Rotation);
        for (var point = 0; point < Grip; point++)
            _places[point] = _figure.ToLocal(_bones[(int)Points[point].Joint].ToWorld(Points[point].Place));
        if (_gun != null)
        {
            var (hand, held) = (_places[RightWrist], turn * _gun.Rotation);
            _places[Grip] = hand;
            _places[Butt] = hand + Vector3.Transform(new(0, 0, -0.25f), held);
            _places[Scope] = hand + Vector3.Transform(new(0, 0.15f, 0.1f), held);
            _places[Muzzle] = _figure.ToLocal(_gun.Find("Muzzle")!.Position);
            var back = Quaternion.Inverse(RifleTurn());
            _rifle = (Vector3.Transform(_figure.ToLocal(_gun.Position) - hand, back), back * held);
        }
        else
        {
            // Only soldiers carry a pack; others lie flat.
            foreach (var pack in (ReadOnlySpan<int>)[LeftPack, RightPack])
                _places[pack] = Vector3.Lerp(_places[pack], _places[Breast], 0.3f);
        }

        _head = Offset(HeadTurn(), Joint.Head);
        _leftHand = Offset(HandTurn(LeftElbow, LeftWrist), Joint.LeftHand);
        _rightHand = Offset(HandTurn(RightElbow, RightWrist), Joint.RightHand);
        _leftFoot = Offset(FootTurn(LeftKnee, LeftAnkle, LeftToe), Joint.LeftFoot);
        _rightFoot = Offset(FootTurn(RightKnee, RightAnkle, RightToe), Joint.RightFoot);

        Quaternion Offset(Quaternion from, Joint joint) => Quaternion.Inverse(from) * (turn * _bones[(int)joint].Rotation);
    }

    /// <summary>Takes one pair of each bone in turn: a CPU solves several at once if they have no point in common.</summary>
    private static (int A, int B)[] PairsOf(int[][] bones) =>
    [
        .. bones.SelectMany(bone => bone.SelectMany((a, at) => bone.Skip(at + 1).Select(b => (A: a, B: b))).Index())
            .OrderBy(pair => pair.Index).Select(pair => pair.Item),
    ];

    /// <summary>A distance constraint: the least and the greatest distance between two points.</summary>
    private readonly struct Constraint(int a, int b, float least, float most)
    {
        public readonly int A = a, B = b;

        /// <summary>The squares of these distances.</summary>
        public readonly float Least = least * least, Most = most * most;

        /// <summary>How much of a correction moves the first point.</summary>
        public readonly float ShareOfA = Points[a].Lightness / (Points[a].Lightness + Points[b].Lightness);
    }
}

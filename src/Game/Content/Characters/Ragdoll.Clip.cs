using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

// From the points of the ragdoll to poses, and from these to an animation clip.
internal sealed partial class Ragdoll
{
    /// <summary>Simulates a fall from beginning to end.</summary>
    /// <param name="figure">Falls out of the pose that he is in.</param>
    /// <param name="wound">Where the bullet has struck, in the world.</param>
    /// <param name="way">Where it was going, in the world.</param>
    /// <param name="ground">Height of the ground at an x and z, in the world.</param>
    public static Ragdoll Fall(SceneObject figure, Vector3 wound, Vector3 way, Func<float, float, float> ground)
    {
        var body = FallWith(1);
        // Thrown into a corner, he may get stuck in the air. Then he only collapses.
        return body.HangsInAir ? FallWith(Collapse) : body;

        Ragdoll FallWith(float force)
        {
            var body = new Ragdoll(figure, ground);
            body.Strike(figure.ToLocal(wound), Vector3.Transform(way, Quaternion.Inverse(figure.Rotation)), force);
            for (var key = 0; key <= Keys; key++)
            {
                body._fall[key] = [.. body._places];
                if (body._isDown[LeftHip] || body._isDown[RightHip] || body._isDown[Breast])
                    body._landing ??= (body._time, body._places[Waist]);
                for (var step = 0; step < StepsPerKey; step++)
                    body.Advance();
            }
            return body;
        }
    }

    /// <summary>Where his hips and his head will lie, in the world.</summary>
    public (Vector3 Hips, Vector3 Head) Rest => (_figure.ToWorld(_fall[Keys][Seat]), _figure.ToWorld(_fall[Keys][Crown]));

    /// <summary>Bakes the fall into a clip, which begins in the figure's present pose even if he has moved since he was shot.</summary>
    public AnimationClip Bake(string name)
    {
        ReadPose();
        for (var point = 0; point < Count; point++)
            _moves[point] = _places[point] - _fall[0][point];

        var poses = new FigurePose[Keys + 1];
        var rifle = new (Vector3 Place, Quaternion Turn)[Keys + 1];
        for (var key = 0; key <= Keys; key++)
            (poses[key], rifle[key]) = Show(key);
        var clip = PoseAnimation.Bake(name, Length, false, time => poses[(int)MathF.Round(time * KeysPerSecond)], 1f / KeysPerSecond);
        if (_gun != null)
            Drop(clip, _gun, poses, rifle);
        // Whoever lay there already raises none.
        return _landing is { Time: > 0 } hit ? clip.At(hit.Time, soldier => RaiseDust(soldier, hit.Place)) : clip;
    }

    private static void RaiseDust(SceneObject soldier, Vector3 place)
    {
        if (soldier.Find(Soldier.FallDust) is not { } dust)
            return;
        dust.LocalPosition = place;
        dust.Get<ParticleSystem>()!.Play();
    }

    /// <summary>Moves the rifle, which stays the hand's child, to where it falls.</summary>
    private static void Drop(AnimationClip clip, SceneObject gun, FigurePose[] poses, (Vector3 Place, Quaternion Turn)[] rifle)
    {
        var path = Skeleton.Paths[(int)Joint.RightHand] + "/" + gun.Name;
        var places = new (float, float, float, float)[poses.Length];
        var turns = new (float, Quaternion)[poses.Length];
        for (var key = 0; key < poses.Length; key++)
        {
            var (place, turn) = poses[key].Find(Joint.RightHand);
            var back = Quaternion.Inverse(turn);
            var local = Vector3.Transform(rifle[key].Place - place, back);
            var time = key / (float)KeysPerSecond;
            places[key] = (time, local.X, local.Y, local.Z);
            turns[key] = (time, back * rifle[key].Turn);
        }
        clip.Move(path, places).Turn(path, turns);
    }

    /// <summary>How he looks at a key. The first jerk and what he has moved since he was shot are only seen: he falls as if there had been neither.</summary>
    private (FigurePose Pose, (Vector3 Place, Quaternion Turn) Rifle) Show(int key)
    {
        _time = key / (float)KeysPerSecond;
        var jerk = Math.Min(_time / 0.03f, 1) * Math.Max(1 - _time / 0.5f, 0);
        var move = Math.Max(1 - _time / 0.25f, 0);
        for (var point = 0; point < Count; point++)
            _places[point] = _fall[key][point] + _jerks[point] * jerk + _moves[point] * move;
        return (Pose(), Rifle());
    }

    private FigurePose Pose()
    {
        var (pelvis, chest) = (PelvisTurn(), ChestTurn());
        var limp = Math.Clamp(_time / 0.25f, 0, 1);
        return new FigurePose
        {
            Hips = (_places[LeftHip] + _places[RightHip]) / 2 + Vector3.Transform(new(0, 0.035f, 0), pelvis),
            HipsTurn = Angles.ToEuler(pelvis),
            Back = Angles.ToEuler(Quaternion.Inverse(pelvis) * chest),
            Head = Angles.ToEuler(HeadTurn() * Quaternion.Slerp(_head, Quaternion.Identity, StiffNeck())),
            LeftHand = new(_places[LeftWrist], HandTurn(LeftElbow, LeftWrist) * Relaxed(_leftHand), Elbow(LeftShoulder, LeftElbow, LeftWrist, -1)),
            RightHand = new(_places[RightWrist], HandTurn(RightElbow, RightWrist) * Relaxed(_rightHand), Elbow(RightShoulder, RightElbow, RightWrist, 1)),
            LeftFoot = new(_places[LeftAnkle], FootTurn(LeftKnee, LeftAnkle, LeftToe) * Relaxed(_leftFoot), Knee(LeftHip, LeftKnee, LeftAnkle)),
            RightFoot = new(_places[RightAnkle], FootTurn(RightKnee, RightAnkle, RightToe) * Relaxed(_rightFoot), Knee(RightHip, RightKnee, RightAnkle)),
        };

        Quaternion Relaxed(Quaternion offset) => Quaternion.Slerp(offset, Quaternion.Identity, limp);

        Vector3 Knee(int hip, int knee, int ankle)
        {
            var (bend, front) = Bend(hip, knee, ankle, KneeFront());
            return bend + front * 0.02f;
        }

        Vector3 Elbow(int shoulder, int elbow, int wrist, int side)
        {
            var (bend, back) = Bend(shoulder, elbow, wrist, Vector3.Transform(new(0.5f * side, -0.5f, -0.6f), chest));
            return bend + back * 0.02f;
        }
    }

    private Quaternion PelvisTurn() => Frame(_places[RightHip] - _places[LeftHip], _places[Waist] - (_places[LeftHip] + _places[RightHip]) / 2);

    private Quaternion ChestTurn() => Frame(_places[RightShoulder] - _places[LeftShoulder], _places[Neck] - _places[Waist]);

    private Quaternion HeadTurn()
    {
        var chest = ChestTurn();
        return Angles.Between(Vector3.Transform(Vector3.UnitY, chest), Vector3.Normalize(_places[Crown] - _places[Neck])) * chest;
    }

    /// <summary>A limp hand, its palm to the ground.</summary>
    private Quaternion HandTurn(int elbow, int wrist)
    {
        var fingers = Vector3.Normalize(_places[wrist] - _places[elbow]);
        return Angles.Look(Angles.Across(new(0.1f, -1, 0.2f), fingers), fingers);
    }

    private Quaternion FootTurn(int knee, int ankle, int toe) =>
        Angles.Look(_places[toe] - _places[ankle], _places[knee] - _places[ankle]) * Angles.FromEuler(-24.8f, 0, 0);

    private (Vector3 Place, Quaternion Turn) Rifle() =>
        (_places[Grip] + Vector3.Transform(_rifle.Place, RifleTurn()), RifleTurn() * _rifle.Turn);

    private Quaternion RifleTurn() => Angles.Look(_places[Muzzle] - _places[Butt], _places[Scope] - _places[Grip]);

    /// <summary>Where a knee points when the leg is straight.</summary>
    private Vector3 KneeFront() => Vector3.Transform(new(0, 0.3f, 1), PelvisTurn());

    /// <returns>How far the middle joint of a limb is off the straight line, and the natural direction for that.</returns>
    private (Vector3 Bend, Vector3 Natural) Bend(int first, int middle, int last, Vector3 natural)
    {
        var axis = Vector3.Normalize(_places[last] - _places[first]);
        var way = _places[middle] - _places[first];
        return (way - axis * Vector3.Dot(way, axis), Angles.Across(natural, axis));
    }

    private static Quaternion Frame(Vector3 right, Vector3 up) => Angles.Look(Vector3.Cross(right, up), up);
}

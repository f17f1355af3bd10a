using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A ragdoll: simulates how a body falls that a bullet has just killed, and bakes the fall into an animation clip.</summary>
/// <remarks>
/// Verlet integration of points that are joined by rods and kept apart by limits. All of it happens in the figure's own space,
/// before the first frame of the fall is seen.
/// </remarks>
internal sealed partial class Ragdoll
{
    private const float Length = 1.8f;
    private const int KeysPerSecond = 30, Keys = (int)(Length * KeysPerSecond), StepsPerKey = 8, Iterations = 6;
    private const float Step = 1f / (KeysPerSecond * StepsPerKey);
    private const float Gravity = 9.81f, Friction = 0.7f, FrictionOfArms = 0.1f, Drag = 0.6f;

    /// <summary>Seconds for which the muscles still hold the joints, and for which the hand holds the rifle.</summary>
    private const float Tension = 0.22f, Grasp = 0.16f;

    /// <summary>Speed that the bullet gives to what it hits, and to the whole body. More than a real one would.</summary>
    private const float Blow = 2.9f, Push = 1.5f;

    /// <summary>Share of the force with which he sinks down where he stands.</summary>
    private const float Collapse = 0.25f;

    /// <summary>How far around the wound the blow is felt.</summary>
    private const float BlowReach = 0.3f;

    /// <summary>How far the bullet throws back what it meets, before the body follows.</summary>
    private const float Jerk = 0.25f;

    /// <summary>How strongly he is kept from rolling over in the air.</summary>
    private const float Squaring = 0.002f;

    /// <summary>Least distance from the crown to the shoulder blades with a stiff neck.</summary>
    private const float Upright = 0.44f;

    /// <summary>Least distance from the breast to the knees once he lies.</summary>
    private const float Outstretched = 0.76f;

    /// <summary>Spacing and number of the points at which the ground's height is asked, and a step that is too high to be pushed onto.</summary>
    private const float Cell = 0.2f, Wall = 0.3f;

    private const int Cells = 32;

    /// <summary>In place of a height that nobody has asked for yet.</summary>
    private const float Unknown = float.PositiveInfinity;

    /// <summary>How far he may fall from a ledge. What is deeper is an edge.</summary>
    private const float Deepest = 1.6f;

    private readonly Vector3[] _places = new Vector3[Count], _last = new Vector3[Count], _jerks = new Vector3[Count], _moves = new Vector3[Count];
    private readonly bool[] _isDown = new bool[Count];

    /// <summary>The points at each key of the clip.</summary>
    private readonly Vector3[][] _fall = new Vector3[Keys + 1][];

    /// <summary>When and where his trunk reaches the ground.</summary>
    private (float Time, Vector3 Place)? _landing;

    private readonly float[] _heights = Enumerable.Repeat(Unknown, Cells * Cells).ToArray();
    private Vector3 _way;
    private float _time;

    /// <summary>Compiles the simulation, which would otherwise hold up the frame in which the first one is killed.</summary>
    public static void Prepare()
    {
        RuntimeHelpers.RunClassConstructor(typeof(Ragdoll).TypeHandle);
        foreach (var name in (ReadOnlySpan<string>)[nameof(Advance), nameof(Land)])
            RuntimeHelpers.PrepareMethod(typeof(Ragdoll).GetMethod(name, BindingFlags.NonPublic | BindingFlags.Instance)!.MethodHandle);
    }

    /// <summary>Whether nothing is near below his hips.</summary>
    private bool HangsInAir
    {
        get
        {
            var hips = (_places[LeftHip] + _places[RightHip]) / 2;
            var height = Height(hips);
            return float.IsNaN(height) || hips.Y - height > 0.9f;
        }
    }

    /// <param name="share">Share of the usual force.</param>
    private void Strike(Vector3 wound, Vector3 way, float share)
    {
        // However steep the shot, he is thrown back, and his legs give way at once.
        way.Y = 0;
        _way = way = Vector3.Normalize((way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) : -Vector3.UnitZ) with { Y = -0.25f });
        // He is thrown over his feet; low down, there is less to throw.
        var high = _places[Seat].Y;
        var force = share * Math.Clamp(high / 0.9f, 0.4f, 1);
        var isLying = high < 0.3f;
        for (var point = 0; point < Count; point++)
        {
            var blow = Math.Max(Near(wound), Near(_places[Breast]));
            var speed = force * (Blow * blow + Push * (isLying ? 1 : point is LeftKnee or RightKnee ? 0 : Math.Min(_places[point].Y / high, 1.3f)));
            _last[point] = _places[point] - way * speed * Step;

            float Near(Vector3 center) => MathF.Exp(-Vector3.DistanceSquared(_places[point], center) / (BlowReach * BlowReach));
        }
        // What the bullet meets gives way at once, and the rifle leaves its aim. Behind the head of whoever lies is his pack.
        var jerk = isLying ? Jerk * 0.4f : Jerk;
        var struck = Crown;
        foreach (var point in Struck)
            struck = Vector3.DistanceSquared(_places[point], wound) < Vector3.DistanceSquared(_places[struck], wound) ? point : struck;
        _jerks[struck] = (struck == Crown ? Angles.Across(way + Vector3.UnitY / 2, Vector3.Normalize(_places[Crown] - _places[Neck])) : way) * jerk;
        _jerks[Muzzle].Y = jerk * 1.6f;
        _jerks[LeftWrist].Y += jerk * 0.8f;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Advance()
    {
        _time += Step;
        // Whatever lies on the ground comes to rest.
        var rest = Step * 12 * Math.Clamp((_time - 0.9f) / 0.5f, 0, 1);
        for (var point = 0; point < Count; point++)
        {
            var speed = (_places[point] - _last[point]) * (1 - Step * Drag - (_isDown[point] ? rest : 0));
            _last[point] = _places[point];
            _places[point] += speed - new Vector3(0, Gravity * Step * Step, 0);
        }
        if (_time < 0.8f)
        {
            Square(LeftShoulder, RightShoulder);
            Square(LeftHip, RightHip);
        }
        var tension = 0.12f * Math.Max(1 - _time / Tension, 0);
        var neck = Upright * StiffNeck();
        var kneeFront = KneeFront();
        var leftNeck = new Constraint(Crown, LeftPack, neck, float.PositiveInfinity);
        var rightNeck = new Constraint(Crown, RightPack, neck, float.PositiveInfinity);
        // Whoever sits down as he falls, or comes down on his knees, must not stay folded up.
        var stretch = Outstretched * Math.Min(_time, 1);
        var leftThigh = new Constraint(LeftKnee, Breast, stretch, float.PositiveInfinity);
        var rightThigh = new Constraint(RightKnee, Breast, stretch, float.PositiveInfinity);
        var grasp = new Constraint(Grip, RightWrist, 0, 0);
        for (var round = 0; round < Iterations; round++)
        {
            Solve(leftNeck, 0.5f);
            Solve(rightNeck, 0.5f);
            Solve(leftThigh, 0.5f);
            Solve(rightThigh, 0.5f);
            if (tension > 0)
            {
                foreach (ref readonly var muscle in _muscles.AsSpan())
                    Solve(muscle, tension / Iterations * 4);
            }
            foreach (ref readonly var limit in _limits.AsSpan())
                Solve(limit, 0.5f);
            BendForward(LeftHip, LeftKnee, LeftAnkle, kneeFront);
            BendForward(RightHip, RightKnee, RightAnkle, kneeFront);
            foreach (ref readonly var rod in _rods.AsSpan())
                Solve(rod, 1);
            if (_gun != null && _time < Grasp)
                Solve(grasp, 1);
            for (var point = 0; point < Count; point++)
                Land(point);
        }
    }

    /// <summary>
    /// How far his head is kept from tipping back, from 0 to 1. On his back across a rail, it would hang down behind his chest, and
    /// seem to be missing. A soldier's pack keeps it up.
    /// </summary>
    private float StiffNeck() => _gun != null ? 0 : Math.Clamp(Vector3.Transform(Vector3.UnitZ, ChestTurn()).Y * 3, 0, 1);

    /// <summary>Turns him so that he falls on his back, or on his face if he was hit from behind, rather than rolling over.</summary>
    private void Square(int left, int right)
    {
        var across = _places[right] - _places[left];
        var axis = Vector3.Normalize(Vector3.Cross(_way, Vector3.UnitY));
        var error = (across - axis * Vector3.Dot(across, axis)) * Squaring;
        _places[right] -= error;
        _places[left] += error;
    }

    /// <summary>Moves two points until the constraint allows their distance.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Solve(in Constraint constraint, float stiffness)
    {
        ref var a = ref _places[constraint.A];
        ref var b = ref _places[constraint.B];
        var way = b - a;
        var square = way.LengthSquared();
        if (square >= constraint.Least && square <= constraint.Most || square < 1e-10f)
            return;
        // Almost the wrong share of the distance, without a square root. The next rounds correct the rest.
        var goal = square < constraint.Least ? constraint.Least : constraint.Most;
        var move = way * ((square - goal) / (square + goal) * stiffness);
        a += move * constraint.ShareOfA;
        b -= move * (1 - constraint.ShareOfA);
    }

    /// <summary>Keeps a knee from bending the wrong way.</summary>
    private void BendForward(int hip, int knee, int ankle, Vector3 natural)
    {
        var (bend, front) = Bend(hip, knee, ankle, natural);
        // Little by little: a leg that points along its front has no right side, and would be flung about.
        var wrong = Math.Min(0.015f - Vector3.Dot(bend, front), 0.001f);
        if (wrong <= 0)
            return;
        _places[knee] += front * wrong * 0.5f;
        _places[hip] -= front * wrong * 0.25f;
        _places[ankle] -= front * wrong * 0.25f;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Land(int point)
    {
        ref var place = ref _places[point];
        var depth = _radius[point] + Height(place) - place.Y;
        // A wall stops him, and so does an edge: he falls onto a roof, not off it. What is beyond the edge already, like the rifle that he
        // aims from there, moves freely. Otherwise it would hold him by his hands.
        if (depth > Wall || float.IsNaN(depth) && !float.IsNaN(Height(_last[point])))
        {
            place = _last[point] with { Y = place.Y };
            depth = _radius[point] + Height(place) - place.Y;
        }
        depth = float.IsNaN(depth) ? _radius[point] - place.Y : Math.Min(depth, Wall);
        _isDown[point] = depth > -0.06f;
        if (depth <= 0)
            return;
        place.Y += depth;
        // Dead weight doesn't bounce.
        _last[point].Y = Math.Max(_last[point].Y, place.Y);
        // Arms slip away under him. Otherwise he would end up propped on one.
        var isArm = point is LeftElbow or LeftWrist or RightElbow or RightWrist;
        var slide = (place - _last[point]) with { Y = 0 };
        var length = slide.Length();
        if (length > 0)
            place -= slide * Math.Min((isArm ? FrictionOfArms : Friction) * depth / length, 1);
    }

    /// <summary>Height of the ground, asked for once at each corner of a grid. NaN beyond an edge.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private float Height(Vector3 place)
    {
        var (x, z) = (OnGrid(place.X), OnGrid(place.Z));
        var (column, row) = ((int)x, (int)z);
        var corner = row * Cells + column;
        var height = Between();
        if (float.IsFinite(height))
            return height;
        Ask(column, row);
        return Between();

        float Between() => float.Lerp(
            float.Lerp(_heights[corner], _heights[corner + 1], x - column),
            float.Lerp(_heights[corner + Cells], _heights[corner + Cells + 1], x - column), z - row);
    }

    /// <summary>Where an x or z lies on the grid.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float OnGrid(float way) => Math.Clamp(way / Cell + Cells / 2, 0, Cells - 1.01f);

    /// <summary>Lowers the ground to a point that is in it already. A wall in which a lying man has his legs would throw him up.</summary>
    private void Lower(Vector3 place)
    {
        var corner = (int)OnGrid(place.Z) * Cells + (int)OnGrid(place.X);
        foreach (var at in (ReadOnlySpan<int>)[corner, corner + 1, corner + Cells, corner + Cells + 1])
            _heights[at] = Math.Min(_heights[at], place.Y);
    }

    /// <summary>Asks for the ground's height at those of a cell's corners where it isn't known yet.</summary>
    private void Ask(int column, int row)
    {
        for (var corner = 0; corner < 4; corner++)
        {
            var (x, z) = (column + corner % 2, row + corner / 2);
            ref var height = ref _heights[z * Cells + x];
            if (height != Unknown)
                continue;
            var local = new Vector3((x - Cells / 2) * Cell, 0, (z - Cells / 2) * Cell);
            var place = _figure.ToWorld(local);
            height = _ground(place.X, place.Z) - place.Y;
            if (height < -Deepest - 0.5f * local.Length())
                height = float.NaN;
        }
    }

    private float Distance(int a, int b) => Vector3.Distance(_places[a], _places[b]);
}

using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

/// <summary>What a place must offer before a soldier may be put there.</summary>
internal sealed class SpawnRules(int map)
{
    // Heights in metres at which a bullet can hit a soldier who lies, crouches or stands.
    private static readonly float[] Bodies = [0.4f, 1.05f, 1.65f];

    // The binoculars' pitch and field of view at the start of a round, in degrees.
    private const float StartPitch = 8, WidestView = 25;

    private readonly MapRaycaster _raycaster = new(Everything(Maps.Get(map, isRich: true)));
    private readonly MapRaycaster _everything = new(Everything(Maps.Get(map, isRich: true)).Select(piece => piece with { IsSeeThrough = false }));

    /// <summary>Stretches along x that matches are played on; the last is for players without help.</summary>
    public static SpawnArea[] Areas(int map) => [.. ViewLimit.AreasOf(Levels.Of(map).Areas!).Select(each => each.Area).Distinct()];

    private static IEnumerable<MapPiece> Everything(Landscape map) =>
        map.Looks is { } looks ? [.. map.Pieces, .. looks.Old.Pieces, .. looks.New.Pieces] : map.Pieces;

    /// <returns>What is wrong with a place, or null.</returns>
    public string? Fault(Vector3 feet)
    {
        var side = MathF.Sign(feet.Z);
        foreach (var (x, z) in stackalloc[] { (0f, 0f), (0.3f, 0f), (-0.3f, 0f), (0f, 0.9f), (0f, -0.9f) })
        {
            var ground = _raycaster.Ground(feet.X + x, feet.Z + z, feet.Y + 1.2f);
            if (MathF.Abs(ground - feet.Y) > (z == 0 ? 0.12f : 0.3f))
                return $"the ground is at {ground}";
        }
        if (!_raycaster.HasLineOfSight(feet + new Vector3(0, 0.2f, 0), feet + new Vector3(0, 2.3f, 0)))
            return "something is overhead";
        foreach (var (x, z) in stackalloc[] { (0.5f, 0f), (-0.5f, 0f), (0f, 0.9f), (0f, -0.9f) })
        {
            if (!_raycaster.HasLineOfSight(feet + new Vector3(0, 0.45f, 0), feet + new Vector3(x, 0.45f, z)))
                return "no room for the body";
        }
        for (var turn = 0f; turn < MathF.Tau; turn += MathF.PI / 4)
        {
            if (_raycaster.Ground(feet.X + MathF.Cos(turn), feet.Z + MathF.Sin(turn), feet.Y + 1.2f) > feet.Y + 0.15f)
                return "the rifle of a dead man would lie in the ground";
        }
        if (IsOnOpenRoof(feet))
            return "the floor to stand on is below this roof";
        return Views(feet, side) ?? KillCam(feet, side);
    }

    /// <summary>Whether a tree or a post leaves less than a third of the soldier in view of one of the opponents' places.</summary>
    public bool IsHiddenFromAny(Vector3 feet, Vector3[] opponents)
    {
        var level = Levels.Of(map);
        foreach (var (area, isOpen) in ViewLimit.AreasOf(level.Areas!).Distinct())
        {
            var (height, depth) = isOpen ? (level.CameraHeight, level.CameraDepth) : (15, 100);
            foreach (var opponent in opponents)
            {
                if (MathF.Min(feet.X, opponent.X) <= area.From || MathF.Max(feet.X, opponent.X) >= area.To)
                    continue;
                var eye = new Vector3(opponent.X / 2, feet.Y + height, depth * MathF.Sign(feet.Z));
                var parts = Bodies.SelectMany(body => new[] { new Vector3(-0.2f, body, 0), new Vector3(0.2f, body, 0) });
                if (parts.Count(IsSeen) < 2)
                    return true;

                bool IsSeen(Vector3 part) => _everything.HasLineOfSight(eye, feet + part);
            }
        }
        return false;
    }

    /// <summary>Whether all of a standing soldier's head and chest is in view.</summary>
    public bool ShowsHeadAndChest(Vector3 eye, Vector3 feet) =>
        new Vector3[] { new(-0.2f, 1.25f, 0), new(0.2f, 1.25f, 0), new(0, 1.45f, 0), new(0, 1.75f, 0) }.All(part => _everything.HasLineOfSight(eye, feet + part));

    /// <summary>Whether a player who only turns sideways sees a soldier here: the head is above the lower edge of a round's first frame.</summary>
    public bool IsFoundWithoutLookingDown(Vector3 feet)
    {
        var level = Levels.Of(map);
        return MathF.Atan2(level.CameraHeight - 1.7f, MathF.Abs(feet.Z) - level.CameraDepth) * Angles.ToDegrees < StartPitch + WidestView / 2;
    }

    /// <summary>Whether there is a low room without walls under the feet, as on a watchtower; storeys of houses are higher.</summary>
    private bool IsOnOpenRoof(Vector3 feet)
    {
        var under = feet - new Vector3(0, 0.5f, 0);
        var room = under.Y - _raycaster.Ground(under.X, under.Z, under.Y);
        if (room is < 1.5f or > 2.8f)
            return false;
        var eyes = under - new Vector3(0, room - 1.6f, 0);
        return new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ }.Count(way => _raycaster.HasLineOfSight(eyes, eyes + way * 5)) >= 3;
    }

    /// <summary>The opponent's camera hangs in front of this end of the map, wherever in the area its soldier stands.</summary>
    private string? Views(Vector3 feet, int side)
    {
        var areas = Areas(map);
        for (var i = 0; i < areas.Length; i++)
        {
            var (left, right) = (areas[i].From, areas[i].To);
            if (feet.X < left || feet.X > right)
                continue;
            var isWhole = i == areas.Length - 1;
            var (height, depth) = isWhole ? (Levels.Of(map).CameraHeight, Levels.Of(map).CameraDepth) : (15, 100);
            for (var share = 0f; share <= 1; share += 0.25f)
            {
                var eye = new Vector3(float.Lerp(left, right, share) / 2, feet.Y + height, depth * side);
                if (!_raycaster.HasLineOfSight(eye, eye + new Vector3(0, 30, 0)))
                    return $"the camera at {eye} is under ground";
                foreach (var body in Bodies)
                {
                    if (!_raycaster.HasLineOfSight(eye, feet + new Vector3(0, body, 0)))
                        return $"hidden from {eye}";
                }
            }
        }
        return null;
    }

    /// <summary>Checks that the cameras which show a hit have room around the soldier.</summary>
    private string? KillCam(Vector3 feet, int side)
    {
        foreach (var body in Bodies)
        {
            var hit = feet + new Vector3(0, body, 0);
            foreach (var (x, y, front) in stackalloc[]
            {
                (0, 1, 10), (0, 1, 18), (4, -0.2f, 2), (-4, -0.2f, 2), (10, 0.5f, 10), (-10, 0.5f, 10), (5, -0.1f, 6), (-5, -0.1f, 6), (18, 0.2f, 6), (-18, 0.2f, 6), (3f, 1.5f, 5f), (-3, 1.5f, 5),
            })
            {
                if (!_raycaster.HasLineOfSight(hit + new Vector3(x, y, -front * side), hit))
                    return $"no room for the kill cam at {x}, {y}, {front}";
            }
            // Where the view from behind the bullet ends, on either side of the map, and from where a dead player is shown.
            if (!_raycaster.HasLineOfSight(feet + new Vector3(-5, 2.3f, -12), hit) || !_raycaster.HasLineOfSight(feet + new Vector3(2.7f * -side, 1.4f, -7.5f * side), hit))
                return "no room for the last look";
        }
        foreach (var away in stackalloc[] { 300, 120, 60, 30, 10 })
        {
            var back = new Vector3(-0.337f * away * side, 1.5f + 0.174f * away, -0.925f * away * side);
            if (_raycaster.Ground(feet.X + back.X, feet.Z + back.Z) > feet.Y + back.Y)
                return $"the opponent's camera flies through the land {away} away";
        }
        return null;
    }
}

using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Keeps the kill cam out of walls and hills.
public sealed partial class MultiPlayerCamera
{
    /// <summary>Room between the camera and what is behind it.</summary>
    private const float WallDistance = 0.4f;

    private const float WidestByWall = 60;

    /// <summary>How far behind the bullet the camera stands to see it against the victim's land.</summary>
    private const float BehindBullet = 6;

    /// <summary>Height of the middle of a soldier who lies on the ground.</summary>
    private const float LyingHeight = 0.3f;

    private const float HighestRise = 10;

    /// <summary>How far out the camera is, as a share of the way from its subject to its planned place.</summary>
    private float _wayShare = 1;

    /// <summary>How much higher than planned the camera is, so that it shows a victim who falls behind his cover.</summary>
    private float _rise;

    /// <summary>Where the victim's knees will lie, or his hips if he has knelt.</summary>
    private Vector3 Knees => multiplayerScriptRef.GetOpponentPosition() + new Vector3(0, LyingHeight, -0.5f * Side);

    private int Landscape => Main.MissionBasedGamePlay ? Maps.Mission : mainScriptRef.GetLevelEnvironmentId();

    /// <summary>The distance to the side from which cover and leaves hide least of the victim while the camera pulls back; the given one if it is as good.</summary>
    private float FindClearView(KillCamStyle style, float across)
    {
        var hit = multiplayerScriptRef.bulletHitPoint;
        var (hips, head) = _ragdoll?.Rest ?? (hit, hit);
        var (best, least) = (across, float.PositiveInfinity);
        var (nearest, count) = (style.Across.Min, style.Across.Max - style.Across.Min + 1);
        for (var i = 0; i < count && least > 0; i += 1 + count / 10)
        {
            var distance = nearest + (MathF.Abs(across) - nearest + i) % count;
            Try(MathF.CopySign(distance, across));
            Try(MathF.CopySign(distance, -across));
        }
        return best;

        void Try(float across)
        {
            var rise = 0f;
            var hidden = Hidden(across, 0, ref rise);
            for (var back = 0f; back <= style.EndDepth - style.Depth && hidden < least; back += 0.2f)
                hidden += Hidden(style.LastAcross(across), back, ref rise);
            if (hidden < least)
                (best, least) = (across, hidden);
        }

        // Leaves or hostages in front of a third of him are as bad as a camera that must rise by two metres. What has made it rise keeps it there.
        float Hidden(float across, float back, ref float rise)
        {
            var eye = new Vector3(hit.X + Side * across, hit.Y + Math.Min(style.Height + back, style.EndHeight), zposbulletcam2 + Side * (style.Depth + back));
            rise = RiseToSee(Knees, eye, rise, 0.5f) ?? rise;
            var needed = RiseToSee(hips, eye, rise, 0.5f);
            rise = needed ?? rise;
            eye.Y += rise;
            return (needed ?? HighestRise) + Cover(hit) + Cover(hips) + Cover(head);

            float Cover(Vector3 part) => Maps.IsFreeOfLeaves(Landscape, part, eye) && !IsBehindSomebody(part, eye) ? 0 : 2;
        }
    }

    /// <summary>In a mission, hostages may stand in front of the victim.</summary>
    private bool IsBehindSomebody(Vector3 part, Vector3 eye)
    {
        const float Shoulders = 0.4f, Height = 1.8f;
        if (!Main.MissionBasedGamePlay)
            return false;
        var way = eye - part;
        foreach (var person in CMissionGameManager.instance.Characters)
        {
            var place = person.Position - part;
            var share = (place.X * way.X + place.Z * way.Z) / (way.X * way.X + way.Z * way.Z);
            var aside = place - way * share;
            if (person != Victim && share is > 0 and < 1 && new Vector2(aside.X, aside.Z).Length() < Shoulders && aside.Y is > -Height and < 0)
                return true;
        }
        return false;
    }

    /// <returns>How far above a place something is seen over walls and hills; null if nothing helps.</returns>
    private float? RiseToSee(Vector3 subject, Vector3 eye, float from, float step)
    {
        for (var rise = from; rise < HighestRise; rise += step)
        {
            if (Maps.HasLineOfSight(Landscape, subject, eye + new Vector3(0, rise, 0)))
                return rise;
        }
        return null;
    }

    /// <summary>Where the view from behind the bullet ends: on the victim's negative-z side, or on the other if he is seen better there.</summary>
    private Vector3 LastPlaceBehind(Vector3 victim, Vector3 bullet)
    {
        var away = new Vector3(-5, 2 + yCamVal, -5 - zCamVal);
        return victim + (IsGood(-1) || !IsGood(1) && (IsOpen(-1) || !IsOpen(1)) ? away : away with { Z = -away.Z });

        Vector3 Last(int side) => victim + new Vector3(-5, 2, side * 15);
        bool IsOpen(int side) => Maps.HasLineOfSight(Landscape, bullet, Last(side));
        bool IsGood(int side) => IsOpen(side) && HasBackground(Last(side), bullet);
    }

    /// <summary>Lifts the camera above the cover behind which the victim lies, or will lie.</summary>
    /// <param name="isFalling">It rises with his fall; the last view is there at once.</param>
    private void RiseOverCover(bool isFalling)
    {
        const float Step = 0.1f, Speed = 5;
        if (Victim is not { } victim)
            return;

        var hips = HipsOf(victim);
        // The last view may begin before he has fallen.
        hips.Y = Math.Min(hips.Y + 0.15f, Knees.Y);
        var needed = _rise;
        Show(Knees);
        Show(hips);
        _rise = isFalling ? Math.Min(needed, _rise + Speed * Time.RealDelta) : needed;
        Object.Position += new Vector3(0, _rise, 0);

        // Further back, the camera may have to rise a little more. Nothing shows what lies under a ledge.
        void Show(Vector3 subject) => needed = RiseToSee(subject, Object.Position, needed, Step) ?? needed;
    }

    /// <summary>A camera that looks towards the bullet would show nothing but fog, and the opposite view is clear.</summary>
    private bool ComesOutOfNothing()
    {
        var target = multiplayerScriptRef.bulletHitPoint;
        var place = new Vector3(target.X + Side * rightchangeVal, target.Y + yCamVal, zposbulletcam2 + Side * zCamVal);
        return !HasBackground(place, target + new Vector3(0, 1, 10 * Side))
            && Maps.HasLineOfSight(Landscape, target, place with { Z = target.Z + Side * (10 + BehindBullet) });
    }

    /// <summary>Behind the subject there is land that the fog lets through, not the void beyond the map's edge.</summary>
    private bool HasBackground(Vector3 eye, Vector3 subject)
    {
        const float Visible = 0.8f;
        var reach = World.Atmosphere.FogEnd * Visible;
        return Maps.FreeWay(Landscape, eye, eye + reach * Vector3.Normalize(subject - eye)) < reach - 1;
    }

    /// <summary>Moves the camera in front of what hides its subject, and widens the view so that the subject keeps its size.</summary>
    private void StepInFrontOfWalls(Vector3 subject)
    {
        var way = Object.Position - subject;
        var length = way.Length();
        if (length < WallDistance)
            return;

        // The camera moves in at once, and back out over a second, so that a post in the way doesn't make the view flicker.
        var free = Maps.FreeWay(Landscape, subject, Object.Position);
        var share = free < length ? Math.Max(free - WallDistance, free / 2) / length : 1;
        _wayShare = Math.Min(_wayShare + Time.RealDelta, share);
        if (_wayShare == 1)
            return;
        Object.Position = subject + way * _wayShare;
        var height = MathF.Tan(_camera.FieldOfView / 2 / Angles.ToDegrees) / _wayShare;
        _camera.FieldOfView = Math.Min(2 * MathF.Atan(height) * Angles.ToDegrees, Math.Max(_camera.FieldOfView, WidestByWall));
    }
}

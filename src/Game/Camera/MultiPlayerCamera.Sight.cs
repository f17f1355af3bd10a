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

    /// <summary>How far out the camera is, as a share of the way from its subject to its planned place.</summary>
    private float _wayShare = 1;

    /// <summary>How much higher than planned the camera is, so that it shows a victim who falls behind his cover.</summary>
    private float _rise;

    private int Landscape => Main.MissionBasedGamePlay ? Maps.Mission : mainScriptRef.GetLevelEnvironmentId();

    /// <summary>The victim stays in sight while the camera pulls back on this side.</summary>
    private bool IsOpenBeside(KillCamStyle style, float across)
    {
        var target = multiplayerScriptRef.bulletHitPoint;
        var place = new Vector3(target.X + Side * across, target.Y + style.EndHeight, zposbulletcam2);
        // The victim will lie there.
        target.Y = Math.Min(target.Y, multiplayerScriptRef.GetOpponentPosition().Y + LyingHeight);
        return IsSeen(style.Depth) && IsSeen(style.EndDepth);

        bool IsSeen(float depth) => Maps.HasLineOfSight(Landscape, target, place with { Z = place.Z + Side * depth });
    }

    /// <summary>Where the view from behind the bullet ends: on the victim's negative-z side, or on the other if he is seen better there.</summary>
    private Vector3 LastPlaceBehind(Vector3 victim, Vector3 bullet)
    {
        var away = new Vector3(-5, 2 + yCamVal, -5 - zCamVal);
        return victim + (IsGood(-1) || !IsGood(1) && IsOpen(-1) ? away : away with { Z = -away.Z });

        Vector3 Last(int side) => victim + new Vector3(-5, 2, side * 15);
        bool IsOpen(int side) => Maps.HasLineOfSight(Landscape, bullet, Last(side));
        bool IsGood(int side) => IsOpen(side) && HasBackground(Last(side), bullet);
    }

    /// <summary>Lifts the camera above the cover behind which the victim lies, or will lie.</summary>
    /// <param name="isFalling">It rises with his fall; the last view is there at once.</param>
    private void RiseOverCover(bool isFalling)
    {
        const float Highest = 10, Step = 0.1f, Speed = 5;
        if (Victim is not { } victim)
            return;

        var hips = HipsOf(victim);
        var lying = victim.Position + new Vector3(0, LyingHeight, -0.5f * Side);
        // The last view may begin before he has fallen.
        hips.Y = Math.Min(hips.Y + 0.15f, lying.Y);
        var needed = _rise;
        Show(lying);
        Show(hips);
        _rise = isFalling ? Math.Min(needed, _rise + Speed * Time.RealDelta) : needed;
        Object.Position += new Vector3(0, _rise, 0);

        // Further back, the camera may have to rise a little more. Nothing shows what lies under a ledge.
        void Show(Vector3 subject)
        {
            for (var rise = needed; rise < Highest; rise += Step)
            {
                if (!Maps.HasLineOfSight(Landscape, subject, Object.Position + new Vector3(0, rise, 0)))
                    continue;
                needed = rise;
                return;
            }
        }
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

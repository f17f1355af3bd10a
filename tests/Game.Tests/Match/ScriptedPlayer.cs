using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Plays a duel by the same means as a person: mouse, scope button and trigger.</summary>
public sealed class ScriptedPlayer(World world)
{
    private const float Frame = 1 / 60f;

    // Degrees that a pixel of the mouse turns the view, in a window 1080 pixels high.
    private const float ScopeTurn = 0.0167f * 0.3f;
    private const float BinocularTurn = 0.0167f * 2;

    /// <summary>The part of the opponent that it aims at; null holds fire.</summary>
    public string? Target { get; set; } = "Head";

    /// <summary>Whom it aims at; null waits.</summary>
    public Func<SceneObject?> Opponent { get; init; } = () => MultiplayerScript.instance.soldierEnemyObj;

    /// <summary>The point that it puts on the target in the scope; by default the one that the shot goes through.</summary>
    public Func<Vector3>? Mark { get; init; }

    /// <summary>Seconds of a round in which it only looks around, as people do.</summary>
    public float Search { get; set; }

    /// <summary>Reaction time: seconds before the shot in which the sway moves the aim on. None by default.</summary>
    public float Reaction { get; set; }

    private float? _firesAt;

    /// <summary>Seconds of play so far.</summary>
    public float Played { get; private set; }

    /// <summary>Plays until something has happened.</summary>
    /// <returns>False when it has not within the time.</returns>
    public bool Until(Func<bool> happened, float seconds = 400)
    {
        for (var end = Played + seconds; Played < end; Played += Frame)
        {
            if (happened())
                return true;
            Act();
            world.Step(Frame);
        }
        return happened();
    }

    /// <summary>What the player does before the next frame.</summary>
    public void Act()
    {
        // Only the match's own flags, and nothing derived from them: a recorded game has to show when that goes wrong, not adapt to it.
        if (Target == null || MultiplayerScript.instance.Alive() is not { doonceloadAfterABSuccess: true, roundStarted: false, reload: false, displayWinMessage: false } match
            || match.inGameMenuRefScript.delayStartStatus || Main.youKilledOpponent || Main.opponentKilledYou || Main.GetIsResultScreenOn()
            || Main.oneRoundTimeCounter < Search)
            return;

        var hud = match.inGameMenuRefScript;
        if (Played < _firesAt)
            return;
        var isFiring = _firesAt != null;
        _firesAt = null;
        if (Opponent() is not { } opponent)
            return;
        var eye = Camera.Main!;
        var target = AnglesTo(eye, match.scopeStatus ? MiddleOf(opponent.FindBelow(Target)!) : opponent.Position + Vector3.UnitY);
        if (!match.scopeStatus)
        {
            if (target.Length() > 0.5f)
                Turn(target / BinocularTurn);
            else if (!hud.animPlaying)
                hud.handleScopeButton();
            return;
        }

        var mark = Mark is { } seen
            ? AnglesTo(eye, seen())
            : new Vector2(AnglesTo(eye, match.windOffsetScopePos).X, AnglesTo(eye, match.distanceOffsetScopePos).Y);
        if (!isFiring && Vector2.Distance(target, mark) >= eye.FieldOfView / 200)
            Turn((target - mark) / ScopeTurn);
        else if (!isFiring && Reaction > 0)
            _firesAt = Played + Reaction;
        else
            hud.handleFireButton();
    }

    private void Turn(Vector2 pixels) => world.Input.MovePointer(world.Screen.Center, pixels * world.Screen.Height / 1080);

    /// <returns>Degrees to the right and up from the middle of the view.</returns>
    private static Vector2 AnglesTo(Camera eye, Vector3 point)
    {
        var seen = Vector3.Transform(point - eye.Object.Position, Quaternion.Inverse(eye.Object.Rotation));
        return new Vector2(MathF.Atan2(seen.X, seen.Z), MathF.Atan2(seen.Y, new Vector2(seen.X, seen.Z).Length())) * Angles.ToDegrees;
    }

    internal static Vector3 MiddleOf(SceneObject area) => area.ToWorld(area.Get<Collider>()!.Center);
}

using System.Numerics;

namespace Vostrel.Game;

// The death cam: the player's own death from outside, then his killer.
public sealed partial class MultiPlayerCamera
{
    private const float SecondsOnPlayer = 3;

    /// <summary>How close to the opponent the camera ends up, and the longest way that it flies to get there.</summary>
    private const float EndDistance = 10, LongestFlight = 35;

    public bool triggerPlayerAnim = true;
    public float changeFocusOnOppTimer;
    public float changeFocusOnOppZoom;

    public void ResetCameraOnPlayerParams()
    {
        triggerPlayerAnim = true;
        cameraCloseAnim = false;
    }

    private void UpdateCameraOnPlayer()
    {
        // Also a frame later: the player may have fired just before he died.
        if (IsBulletFlying)
            EndKillCam();
        if (triggerPlayerAnim)
            BeginAfterDeath();

        // Turned first: placed along the last frame's direction, the camera would be far outside the map for a moment.
        var lift = new Vector3(0, 1.5f, 0);
        if (changeFocusOnOppTimer < SecondsOnPlayer)
        {
            Object.Euler = new Vector3(-1, Main.playerServerStatus ? 200 : 20, 0);
            Object.Position = multiplayerScriptRef.getPlayerTransform().LocalPosition - 8 * Object.Forward + lift;
            changeFocusOnOppTimer += Time.Delta;
        }
        else
        {
            Object.Euler = new Vector3(10, Main.playerServerStatus ? 20 : 200, 0);
            Object.Position = multiplayerScriptRef.getOpponentTransform().LocalPosition - DistanceToOpponent() * Object.Forward + lift;
            changeFocusOnOppZoom += Time.Delta * (EndDistance - changeFocusOnOppZoom) * 0.9f * 4;
        }
        _camera.FieldOfView += Time.Delta * (60 - _camera.FieldOfView) * 0.9f * 0.45f;
    }

    /// <summary>
    /// Shorter than <see cref="changeFocusOnOppZoom"/>: if the camera rushed all that way in a second, the land below would
    /// flash more often than is safe for photosensitive players.
    /// </summary>
    private float DistanceToOpponent()
    {
        var way = MathF.Max(changeFocusOnOppZoom - EndDistance, 0);
        return EndDistance + way * LongestFlight / (way + LongestFlight);
    }

    private void BeginAfterDeath()
    {
        // The player may have died in the slow motion of a kill cam; the other device plays on meanwhile.
        Time.Scale = 1;
        multiplayerScriptRef.HideAllShadows();
        playInhaleSoundStatus = false;
        multiplayerScriptRef.bulletTrailEnemy.SetActive(false);
        triggerPlayerAnim = false;
        multiplayerScriptRef.PlayPlayerDeathAnimation();
        changeFocusOnOppTimer = 0;
        changeFocusOnOppZoom = 300;
        multiplayerScriptRef.playBloodFX(MultiplayerScript.Player);
        multiplayerScriptRef.SetCurrentViewId(multiplayerScriptRef.BINOCULOR_VIEW);
    }

    /// <summary>Both have killed. The kill cam is cut short, but its bullet arrives: the view comes to a dead opponent.</summary>
    private void EndKillCam()
    {
        doOnceForwardCalcForCloseCam = false;
        multiplayerScriptRef.setEnemyAnimSpeed(1);
        Strike();
    }
}

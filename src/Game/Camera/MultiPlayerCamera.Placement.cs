using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The camera's position in every match but a mission, and its rotation at the start of a round.
public sealed partial class MultiPlayerCamera
{
    /// <summary>The camera waits for the first banner to go and holds its start rotation.</summary>
    public bool multiplayerStartPosError = true;

    public float startPositionTimer;
    public Vector3 camPos;

    /// <summary>Turns the camera to the yaw with which a round begins; the first matches against the computer always begin straight ahead.</summary>
    public void SetStartRotationAngle(float _ang)
    {
        if (IsEarlyMatch)
            Turn(12, 0);
        else
            Turn(8, _ang);
    }

    public void SetDoOnceSetCameraPosition()
    {
        if (!Main.MissionBasedGamePlay)
            SetCameraPositionsForLevels();
    }

    public static void SetCameAngleAgain(bool _val) => notMovedYet = true;

    /// <summary>Among the first matches against the computer, whose rounds begin with the view straight ahead.</summary>
    private bool IsEarlyMatch =>
        Main.isSinglePlayer && Main.playerStats.totalGamesPlayed < mainScriptRef.easyPositionNumberMatchCount;

    private void updatemultiplayerStartPosError()
    {
        _camera.FieldOfView = 30;
        SetCameraPositionsForLevels();
        SetStartRotationAngle(Main.cameraAreaAngle);
        if (!multiplayerScriptRef.roundStarted && startPositionTimer > 1)
            multiplayerStartPosError = false;
        startPositionTimer += Time.Delta;
    }

    private void SetCameraPositionsForLevels()
    {
        // The banner may be up before the soldiers stand on the map.
        if (multiplayerScriptRef.soldierPlayerObj.Alive() is not { } player || multiplayerScriptRef.soldierEnemyObj.Alive() is not { } opponent)
            return;

        camPos = player.Position;
        var (height, depth) = PlacementFor(mainScriptRef.GetLevelEnvironmentId());
        var place = new Vector3(camPos.X * 0.5f, opponent.Position.Y + height, depth);
        if (!Main.playerServerStatus)
            place.Z = -place.Z;
        // A hit throws off the aim of either player, host or guest. The computer's hits don't.
        if (Main.isSinglePlayer)
            jerkValue = 0;
        Object.Position = place;
    }

    private static (float Height, float Depth) PlacementFor(int level)
    {
        if (Main.thirtythreeOn || Main.sixtySixOn)
            return (15, 100);
        var place = Levels.Of(level);
        return (place.CameraHeight, place.CameraDepth);
    }
}

namespace Vostrel.Game;

// The camera of a mission: it stays in one place and turns within limits.
public sealed partial class MultiPlayerCamera
{
    /// <summary>Limits of the view in degrees: right, left, down and up. Wide enough to follow every target until he has left.</summary>
    public int[] Panlimits = [55, 298, 30, 340];

    /// <summary>Degrees. A larger angle is a turn the other way.</summary>
    private const float OtherSide = 180;

    internal void PlaceForMission()
    {
        var mission = CMissionGameManager.instance;
        Object.Position = mission.StartCamPos;
        Turn(mission.StartCamRot.X, mission.StartCamRot.Y);
    }

    private void StepMissionStart()
    {
        if (!multiplayerScriptRef.roundStarted && startPositionTimer > 1)
        {
            multiplayerStartPosError = false;
            PlaceForMission();
            multiplayerScriptRef.ParentLightOfGun();
            multiplayerScriptRef.UnparentLightFromGun();
        }
        startPositionTimer += Time.Delta;
        _camera.FieldOfView = CMissionGameManager.instance.GetFOV();
    }

    /// <returns>The limits that the view has reached. Up keeps it from turning down, and Down from turning up.</returns>
    private (bool Left, bool Right, bool Up, bool Down) PanCamLogic()
    {
        var (x, y) = (Circle(Object.LocalEuler.X), Circle(Object.LocalEuler.Y));
        return (
            y >= OtherSide && y < Panlimits[1], y > Panlimits[0] && y < OtherSide,
            x > Panlimits[2] && x < OtherSide, x >= OtherSide && x < Panlimits[3]);

        static float Circle(float degrees) => (degrees % 360 + 360) % 360;
    }
}

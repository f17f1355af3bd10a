using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Gives the camera on its object the field of view of another one.</summary>
public sealed class fovAssigner : Behaviour
{
    public Camera fovCam = null!;

    private Camera? _myCam;

    protected override void FirstFrame() => _myCam = Object.Get<Camera>();

    protected override void Frame() => _myCam?.FieldOfView = fovCam.FieldOfView;
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Holding the left half of the window turns the camera to the right, holding the right half to the left. No scene has it.</summary>
public sealed class cammovescript : Behaviour
{
    private const float DegreesPerSecond = 10;
    private const float Pitch = 20.21f;
    private const float FirstYaw = -8.12f;

    public SceneObject? allPointLights;
    public Camera? cameraObj;

    private bool touchStatus;
    private float rotAngle;

    public void handleToggle() => allPointLights.Alive()?.SetActive(!allPointLights!.IsActiveSelf);

    protected override void FirstFrame() => World.Screen.RenderScale = 0.75f;

    protected override void Frame()
    {
        if (World.Input.IsButtonUp(0))
        {
            touchStatus = false;
            return;
        }
        touchStatus |= World.Input.IsButtonDown(0);
        if (!touchStatus || cameraObj.Alive() is not { } camera)
            return;

        var isLeft = World.Input.Pointer.X <= World.Screen.Width / 2f;
        rotAngle += (isLeft ? DegreesPerSecond : -DegreesPerSecond) * Time.Delta;
        camera.Object.Rotation = Angles.FromEuler(Pitch, rotAngle + FirstYaw, 0);
    }
}

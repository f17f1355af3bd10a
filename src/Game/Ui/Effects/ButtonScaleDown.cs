using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A button that gives way under the finger.</summary>
public sealed class ButtonScaleDown : Behaviour
{
    private const float Depth = 0.1f;

    public Vector3 OriginalScale;
    public Vector3 UpdatedScale;

    protected override void FirstFrame()
    {
        OriginalScale = Object.LocalScale;
        UpdatedScale = OriginalScale - new Vector3(Depth);
        if (Object.Get<PointerArea>() is not { } area)
            return;
        area.Pressed += () =>
        {
            // The press itself may have put the button away.
            if (IsRunning)
                Object.LocalScale = UpdatedScale;
        };
        area.Released += Restore;
        area.Exited += Restore;
    }

    protected override void FocusChanged(bool focused) => Restore();

    protected override void Disabled() => Restore();

    private void Restore()
    {
        // It may be switched off before it has ever run.
        if (OriginalScale != Vector3.Zero)
            Object.LocalScale = OriginalScale;
    }
}

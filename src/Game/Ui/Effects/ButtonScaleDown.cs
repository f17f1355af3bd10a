using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A button that shrinks while it is pressed.</summary>
public sealed class ButtonScaleDown : Behaviour
{
    private const float Depth = 0.1f;

    public Vector3 OriginalScale;
    public Vector3 UpdatedScale;

    // Not in the first frame: by then the button may already be growing into view.
    protected override void Created()
    {
        OriginalScale = Object.LocalScale;
        UpdatedScale = OriginalScale - new Vector3(Depth);
    }

    protected override void FirstFrame()
    {
        if (Object.Get<PointerArea>() is not { } area)
            return;
        area.Pressed += () =>
        {
            // The press itself may have hidden the button.
            if (IsRunning)
                Object.LocalScale = UpdatedScale;
        };
        area.Released += Restore;
        area.Exited += Restore;
    }

    protected override void FocusChanged(bool focused) => Restore();

    protected override void Disabled() => Restore();

    private void Restore() => Object.LocalScale = OriginalScale;
}

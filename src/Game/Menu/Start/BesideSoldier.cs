using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Puts a dialog beside the player's soldier, in full light, until the lobby has opened. Later the dialog lies in the
/// middle of the dimmed page, like any other.
/// </summary>
internal sealed class BesideSoldier : Component
{
    private const float Edge = 1.5f * PageKit.Edge;

    protected override void Enabled()
    {
        var (panel, isWelcome) = (Object.Rect!, logicScript.instance!.IsWelcome);
        var (width, height) = (panel.Size.X, panel.Size.Y);
        panel.At(isWelcome ? Anchor.Right : Anchor.Center, isWelcome ? -Edge : 0, 0, width, height);
        if (isWelcome)
            Object.Parent!.Find("Backdrop")!.Get<Image>()!.Color = Color.Clear;
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Something on a page's canvas that the player can step back from.</summary>
internal interface IWayBack
{
    /// <returns>False when it is not for this page to decide.</returns>
    bool GoBack();
}

/// <summary>The button of a page that leads back. While it is hidden or greyed out, the page has no way back.</summary>
internal sealed class WayBack : Component, IWayBack
{
    public Button Button { get; set; } = null!;

    public bool GoBack()
    {
        if (!Button.IsRunning || !Button.IsInteractable)
            return false;
        Button.Press();
        return true;
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Something on a page's canvas that the player can step back from.</summary>
internal interface IBackHandler
{
    /// <returns>False when it is not for this page to decide.</returns>
    bool GoBack();
}

/// <summary>
/// The way back of a page is a button on it: while that is hidden, what lies below decides. A page without one
/// has to be answered otherwise, and keeps the player.
/// </summary>
internal sealed class BackHandler : Component, IBackHandler
{
    public Button? Button { get; set; }

    public bool GoBack()
    {
        if (Button is { IsRunning: false })
            return false;
        Button?.Press();
        return true;
    }
}

internal static class BackHandlers
{
    /// <summary>Escape presses this button while the page lies on top.</summary>
    public static Button LeadsBack(this Button button, SceneObject page)
    {
        var way = page.Get<BackHandler>() ?? page.Add<BackHandler>();
        way.Button = button;
        return button;
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A component on a page's canvas that handles Escape.</summary>
internal interface IBackHandler
{
    /// <returns>False passes Escape on.</returns>
    bool GoBack();
}

/// <summary>
/// Presses the back button of a page on Escape. While the button is hidden, Escape goes on to what lies below. Without
/// a button, Escape is swallowed: the player has to answer the page.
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
        var handler = page.Get<BackHandler>() ?? page.Add<BackHandler>();
        handler.Button = button;
        return button;
    }
}

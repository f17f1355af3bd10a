using Vostrel.Engine;

namespace Vostrel.Game;

// What there is to know about the game: its controls, and the publisher's pages in the browser.
public sealed partial class logicScript
{
    /// <summary>The panel with the controls.</summary>
    public CanvasGroup cv = null!;

    // The publisher sets these addresses as environment variables. Without an address there is no button.
    public static string? PrivacyAddress => Environment.GetEnvironmentVariable("VOSTREL_PRIVACY");
    public static string? TermsAddress => Environment.GetEnvironmentVariable("VOSTREL_TERMS");

    public void handlePlayMenuInfoButton()
    {
        if (backButtonClicked)
            return;
        Click();
        OpenPanel(cv);
    }

    public void handlePlayMenuInfoButtonBack() => ClosePanel(cv);

    public void handlePrivacy() => OpenAddress(PrivacyAddress);

    public void handleTOS() => OpenAddress(TermsAddress);

    private void OpenAddress(string? address)
    {
        Click();
        if (address != null)
            World.OpenLink(address);
    }
}

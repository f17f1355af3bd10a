using Vostrel.Engine;

namespace Vostrel.Game;

// The way out of a match, and the rings that close around an opponent in the binoculars.
public sealed partial class InGameMenu
{
    public SceneObject panelBackButtonObj = null!;

    // Presses that wait for the binocular view.
    public bool panelBackButtonClicked;
    public bool panelbackPopupYesButtonClicked;
    public bool panelbackPopupNoButtonClicked;

    public SceneObject quitPopupObject = null!;
    public AudioSource primaryClickSound = null!;

    public Image[] AimCircle = [];

    public void handleBackButton() => panelBackButtonClicked = true;

    public void handleBackPopupYesButton() => panelbackPopupYesButtonClicked = true;

    public void handleBackPopupNoButton() => panelbackPopupNoButtonClicked = true;

    public void HandleBackButton()
    {
    }

    public void HideInGameObjs()
    {
    }

    public void OpponentAimFillerCircleLogic(bool flag)
    {
    }
}

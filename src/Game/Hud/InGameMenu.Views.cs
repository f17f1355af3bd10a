using Vostrel.Engine;

namespace Vostrel.Game;

// What each view shows, and the hands that change between them.
public sealed partial class InGameMenu
{
    public SceneObject panelScopeButtonObj = null!;
    public SceneObject panelZoomOutButtonObj = null!;

    /// <summary>The dark tube around what the scope shows.</summary>
    public Image inGameScope = null!;
    public SceneObject scopeUpgradesCanvas = null!;
    public Image scopeUpgradeImage1 = null!;
    public Image scopeUpgradeImage2 = null!;
    public Image scopeUpgradeImage3 = null!;
    public Image scopeUpgradeImage4 = null!;
    public Image crossHairRI = null!;

    // Presses that wait until the present view can take them.
    public bool _scopeViewClicked;
    public bool _zoomOutViewClicked;

    // The view was just entered.
    public bool doOnceBinocularView = true;
    public bool doOnceScopeView = true;

    public bool setScopeActiveOn;

    /// <summary>The gun is on its way up to the eye.</summary>
    public bool animPlaying;
    public bool gunReloadAnimOn;
    public float gunReloadAnimOnCounter;
    public bool playerInsideCrossHair;

    // How far the aim of this round lies from the middle of the scope, in parts of its picture.
    public float shootYVal;
    public float shootXValWind;

    public bool doOnceWindTutLine;
    public float blinkRedDotAssistCounter;

    public void handleScopeButton() => _scopeViewClicked = true;

    public void handleScopeOutButton()
    {
    }

    public void DisplayNormalView()
    {
    }

    public void DisplayBinocularView()
    {
    }

    public void DisplayScopeView()
    {
    }

    public void DrawCrossHair()
    {
    }

    public void DetectCrosshairInsideScope()
    {
    }

    public void ShowLoadingTextWhileExiting()
    {
    }
}

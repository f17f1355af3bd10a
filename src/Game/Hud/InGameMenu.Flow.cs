using Vostrel.Engine;

namespace Vostrel.Game;

// Messages of the match and the way from one round to the next.
public sealed partial class InGameMenu
{
    public SceneObject multiplayerDisconnectedObj = null!;
    public Text multiplayerDisconnectedText = null!;

    // The wait for a rematch.
    public SceneObject multiplayerWaitTextObj = null!;
    public Text multiplayerText = null!;
    public Text multiplayerTimerText = null!;

    /// <summary>Holds the buttons of both views and the kill banner.</summary>
    public SceneObject inGamePopupCanvas = null!;

    // The kill banner.
    public SceneObject targetEliminatedObject = null!;
    public Text targetEliminatedHeadingText = null!;
    public Text targetEliminatedText = null!;

    /// <summary>In the binoculars, and for the first second of the scope.</summary>
    public bool fromBinoToScope;

    /// <summary>In the scope, and for the first second of the binoculars.</summary>
    public bool fromScopeToBino;
    public float transitionTimer;

    /// <summary>The first match of all has been won and its scope is about to close.</summary>
    public bool delayScopeDisplay;
    public float delayScopeDisplayTimer;

    public bool showTutorialTip = true;
    public float tutorialTipTimer;
    public bool doOnceSpotEnemy;

    public bool showBinocularImage;

    /// <summary>Spins in the place of the scope button during a reload.</summary>
    public Image reloadImage = null!;
    public bool doOnceReloadAnim;

    public void Draw()
    {
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// Mouse and keyboard: the captured pointer aims, so keys press the buttons that it cannot reach.
public sealed partial class InGameMenu
{
    /// <summary>Nothing on the window waits for a click.</summary>
    private bool IsAiming => multiplayerScriptRef.doonceloadAfterABSuccess
        && (!Main.MissionBasedGamePlay || inGamePopupCanvas.IsActive)
        && !quitPopupObject.IsActive
        && !settingsPage.IsActive
        && !Main.GetIsResultScreenOn()
        && !Main.exitToMenu
        && !Main.readyForRematch;

    /// <summary>The button is there, or will be once the gun has come down.</summary>
    private bool MayRaiseScope => !animPlaying && (panelScopeButtonObj.IsActive || fromScopeToBino && !Main.tutorialOn);

    private void ReadControls()
    {
        var match = multiplayerScriptRef;
        var input = World.Input;
        var isAiming = IsAiming;
        input.WantsCapture = isAiming && !input.IsHeld(Key.Alt);
        if (!isAiming || match.roundStarted || match.displayWinMessage || ShowsKill)
            return;

        if (match.currentViewId == match.SCOPE_VIEW)
        {
            if (input.IsPressed(Key.Space) || input.WantsCapture && input.IsButtonDown(0))
                handleFireButton();
            if (input.IsButtonDown(1) || input.Wheel < 0 || input.IsPressed(Key.Escape) && !Main.tutorialOn)
                handleScopeOutButton();
            if (!Main.tutorialOn && (input.IsPressed(Key.Q) || input.IsPressed(Key.Shift)))
                handleSteadyPillButton();
        }
        else if (match.currentViewId == match.BINOCULOR_VIEW && !match.reload)
        {
            if ((input.IsButtonDown(1) || input.Wheel > 0) && MayRaiseScope)
                handleScopeButton();
            if (thermalButton.IsActive && (input.IsPressed(Key.E) || input.IsPressed(Key.T)))
                handleThermalButton();
        }
    }

    /// <summary>
    /// Out of the scope first, then to the question whether to leave. Where there is no leaving, as in a lesson,
    /// the settings free the pointer.
    /// </summary>
    private void ReadEscape()
    {
        if (!World.Input.IsPressed(Key.Escape))
            return;
        if (settingsPage.IsActive)
            UIManager.GoBack();
        // Without its button the question would come up much later.
        else if (panelBackButtonObj.IsActive)
            handleBackButton();
        else if (IsAiming && !delayStartStatus && (Main.tutorialOn || multiplayerScriptRef.currentViewId != multiplayerScriptRef.SCOPE_VIEW))
            OpenSettings();
    }

    private void AnswerWithKeys()
    {
        var input = World.Input;
        if (input.IsPressed(Key.Escape) || input.IsPressed(Key.N))
            handleBackPopupNoButton();
        else if (input.IsPressed(Key.Y))
            handleBackPopupYesButton();
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// Mouse and keyboard: the captured pointer aims, so keys press the buttons that it cannot reach.
public sealed partial class InGameMenu
{
    /// <summary>Notches of the wheel that move the scope. A trackpad reports far smaller ones, also when a finger only trembles.</summary>
    private const float WheelForScope = 0.5f;

    /// <summary>Seconds after a page has closed in which a click doesn't fire: many people double-click.</summary>
    private const float PageRest = 0.5f;

    /// <summary>Notches in one direction that haven't moved the scope yet.</summary>
    private float _wheelTurned;

    /// <summary>What is left of <see cref="PageRest"/>.</summary>
    private float _pageRest;

    /// <summary>The pointer aims: nothing in the window waits for a click.</summary>
    private bool IsAiming => multiplayerScriptRef.Phase is MatchPhase.Banner or MatchPhase.Play or MatchPhase.Kill
        && !quitPopupObject.IsActive
        && !settingsPage.IsActive
        && !(Main.MissionBasedGamePlay && CMissionUIManager.instance.ShowsPage);

    /// <summary>The scope button is shown, or will be once the gun has come down.</summary>
    private bool MayRaiseScope => !animPlaying && (panelScopeButtonObj.IsActive || fromScopeToBino && !Main.tutorialOn);

    private bool MayAct => IsAiming && multiplayerScriptRef.Phase == MatchPhase.Play;

    private void ReadControls()
    {
        var match = multiplayerScriptRef;
        var input = World.Input;
        // Alt or Ctrl frees the pointer. Ctrl is there because many desktops use clicks with Alt to move windows.
        input.WantsCapture = IsAiming && !input.IsHeld(Key.Alt) && !input.IsHeld(Key.Control);
        _pageRest = IsAiming ? Math.Max(_pageRest - Time.RealDelta, 0) : PageRest;
        if (!MayAct)
            return;

        var wheel = ReadWheel();
        if (match.currentViewId == match.SCOPE_VIEW)
        {
            if (input.IsPressed(Key.Space) || input.WantsCapture && input.IsButtonDown(0) && _pageRest == 0)
                handleFireButton();
            if (input.IsButtonDown(1) || wheel < 0)
                handleScopeOutButton();
            if (!Main.tutorialOn && (input.IsPressed(Key.Q) || input.IsPressed(Key.Shift)))
                handleSteadyPillButton();
        }
        else if (match.currentViewId == match.BINOCULOR_VIEW)
        {
            // After a reload the scope comes up by itself.
            if ((input.IsButtonDown(1) || wheel > 0) && MayRaiseScope && !match.reload)
                handleScopeButton();
            if (thermalButton.IsActive && (input.IsPressed(Key.E) || input.IsPressed(Key.T)))
                handleThermalButton();
        }
    }

    /// <returns>Above 0 raises the scope, below 0 lowers it.</returns>
    private float ReadWheel()
    {
        var wheel = World.Input.Wheel;
        _wheelTurned = wheel * _wheelTurned < 0 ? wheel : _wheelTurned + wheel;
        if (MathF.Abs(_wheelTurned) < WheelForScope)
            return 0;
        _wheelTurned = 0;
        return wheel;
    }

    /// <summary>
    /// Escape, when no page in view has taken it: out of the scope first, then to the question whether to leave.
    /// Where the player can't leave, as in a lesson, it opens the settings, which free the pointer. While a kill is shown it does nothing.
    /// </summary>
    private void StepBack()
    {
        if (multiplayerScriptRef.currentViewId == multiplayerScriptRef.SCOPE_VIEW && !Main.tutorialOn)
        {
            if (MayAct)
                handleScopeOutButton();
        }
        else if (IsAiming && multiplayerScriptRef.Phase != MatchPhase.Kill)
        {
            if (Lessons.HoldPlayer)
                OpenSettings();
            else
                handleBackButton();
        }
    }

    private void AnswerWithKeys()
    {
        var input = World.Input;
        if (input.IsPressed(Key.N))
            handleBackPopupNoButton();
        else if (input.IsPressed(Key.Y))
            handleBackPopupYesButton();
    }
}

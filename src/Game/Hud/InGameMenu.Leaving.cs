using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The way out of a match, and the rings that close around an opponent in the binoculars.
public sealed partial class InGameMenu
{
    /// <summary>Index of the soldier's child that the rings follow.</summary>
    private const int AimAnchor = 8;

    public SceneObject panelBackButtonObj = null!;

    // Presses that wait for the binocular view.
    public bool panelBackButtonClicked;
    public bool panelbackPopupYesButtonClicked;
    public bool panelbackPopupNoButtonClicked;

    public SceneObject quitPopupObject = null!;
    public AudioSource primaryClickSound = null!;

    public Image[] AimCircle = [];

    internal Text quitPopupText = null!;
    internal Button quitPopupYes = null!, quitPopupNo = null!, quitPopupSettings = null!;
    internal SceneObject settingsPage = null!;

    /// <summary>The term that asks whether to leave. Only in a match against strangers or the computer is there something to earn.</summary>
    internal static string LeaveQuestion => Main.MissionBasedGamePlay
        ? CMissionGameManager.instance is { IsWonByLeaving: true } ? "Leave won mission?" : "Leave mission?"
        : Main.instance.isPlayingWithFriend() ? "Leave friendly match?" : "Leave match?";

    public void handleBackButton() => panelBackButtonClicked = true;

    public void handleBackPopupYesButton() => panelbackPopupYesButtonClicked = true;

    public void handleBackPopupNoButton() => panelbackPopupNoButtonClicked = true;

    /// <summary>Asks whether to leave the match, and handles the answer.</summary>
    public void HandleBackButton()
    {
        var match = multiplayerScriptRef;
        if (panelBackButtonClicked)
        {
            panelBackButtonClicked = false;
            Click();
            match.backButtonPopUp = true;
            quitPopupText.Value = ScriptLocalization.Get(LeaveQuestion);
            // energyDecreText is empty unless the match has cost energy.
            if (match.energyDecreText.Value.Length > 0)
                quitPopupText.Value += $"\n{ScriptLocalization.Energy_is_spent}";
            quitPopupSettings.Label!.Value = ScriptLocalization.Settings;
            quitPopupYes.Label!.Value = ScriptLocalization.Yes;
            quitPopupNo.Label!.Value = ScriptLocalization.No;
            Show(quitPopupObject);
            Hide(crossHairRI);
        }
        if (!match.backButtonPopUp)
            return;

        if (panelbackPopupNoButtonClicked)
        {
            panelbackPopupNoButtonClicked = false;
            CloseQuitPopup();
        }
        if (panelbackPopupYesButtonClicked)
        {
            panelbackPopupYesButtonClicked = animPlaying = false;
            CloseQuitPopup();
            match.backButtonClicked = match.showLoadingText = true;
        }
    }

    internal void OpenSettings()
    {
        if (multiplayerScriptRef.backButtonPopUp)
            CloseQuitPopup();
        settingsPage.SetActive(true);
    }

    /// <summary>Clears the HUD for a kill. Nobody calls it.</summary>
    public void HideInGameObjs()
    {
        Log.Write("CALLE ME TO HIDE IN GAME OBJS !! ");
        Hide(crossHairRI);
        targetEliminatedHeadingText.Value = ScriptLocalization.Target_eliminated;
        Show(inGamePopupCanvas);
        HideControls();
    }

    /// <param name="flag">The opponent is in sight.</param>
    public void OpponentAimFillerCircleLogic(bool flag)
    {
        if (!flag || _scopeViewClicked || !crossHairRI.Object.IsActive)
        {
            foreach (var circle in AimCircle)
            {
                circle.FillAmount = 0;
                Hide(circle);
            }
            return;
        }

        var anchor = AimRingPlace();
        foreach (var circle in AimCircle)
        {
            Show(circle.Object);
            circle.FillAmount += 0.1f;
            circle.Object.Position = anchor;
        }
    }

    /// <summary>Screen position of the rings: on the opponent, and higher the farther away he is.</summary>
    private Vector3 AimRingPlace()
    {
        var soldier = multiplayerScriptRef.soldierEnemyObj;
        var point = MultiPlayerCamera.instance.scopeCam.ToScreen((soldier.Child(AimAnchor) ?? soldier).Position);
        var lift = (point.Z - 70) / (point.Z > 150 ? 1.6f : 1.8f);
        return lift > 0 ? new Vector3(point.X - 5, point.Y + lift, 0) : point with { Z = 0 };
    }

    private void CloseQuitPopup()
    {
        multiplayerScriptRef.backButtonPopUp = false;
        Hide(quitPopupObject);
        Click();
    }

    internal void Click()
    {
        primaryClickSound.Object.Position = Eye.Object.Position;
        primaryClickSound.Play();
    }
}

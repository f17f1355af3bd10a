namespace Vostrel.Game;

// The HUD's views in a mission, where nobody shoots back and there are no rounds.
public sealed partial class InGameMenu
{
    private void DrawMission()
    {
        var match = multiplayerScriptRef;
        // A mission has no use for the top bar, but the start of play shows it.
        Hide(ingameTopBarObj);
        if (Main.exitToMenu)
            return;
        if (match.roundStarted)
        {
            match.roundCenterWaitTimer += Time.Delta;
            if (match.roundCenterWaitTimer > 1 && CMissionGameManager.instance.StartMission)
                BeginMission();
            return;
        }
        if (CMissionGameManager.instance is { hasGameEnded: true, hasWonGame: false })
            return;
        StepView();
        StepReloadRing();
        showFireFeedback();
    }

    /// <summary>Lowers the scope, ends thermal vision and hides the HUD's buttons, to make room for the result.</summary>
    internal void CloseForMissionResult()
    {
        multiplayerScriptRef.SetCurrentViewId(multiplayerScriptRef.NORMAL_VIEW);
        multiplayerScriptRef.reload = false;
        // A kill cam would have ended it, and whoever was hit by mistake lies beside the result.
        if (Main.thermalActiveStatus)
            EndThermal();
        ResetScope();
        Hide(crossHairRI);
        Hide(settingsPage, quitPopupObject, inGamePopupCanvas, ingameTopBarObj);
        OpponentAimFillerCircleLogic(false);
    }

    private void BeginMission()
    {
        HideKillBanner();
        multiplayerScriptRef.SetRoundStarted(false);
        healthCanvas.IsEnabled = false;
        Hide(playerHealthBarObj, enemyHealthBarObj);
    }
}

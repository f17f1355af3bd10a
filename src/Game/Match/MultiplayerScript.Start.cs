using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The common start of a match between people, whose devices wait for each other.
public sealed partial class MultiplayerScript
{
    /// <summary>Seconds that a device waits for the opponent's to load, once its own level is there.</summary>
    private const float OpponentTimeout = 30;

    private float _waitForOpponent;

    /// <returns>True until everybody may begin.</returns>
    internal bool WaitsForOthers()
    {
        if (IsGlory)
        {
            var mayBegin = Glory.gloryModePhotonHelper.MayPlay;
            if (mayBegin)
                inGameMenuRefScript.delayStatusTimer = InGameMenu.DelayIsOver;
            return !mayBegin;
        }
        if (Main.isSinglePlayer || !mainScriptRef.IsDuelAhead && !mainScriptRef.waitingForOpponentForSync)
            return false;
        if (!Main.exitToMenu)
            WaitForOpponent();
        return true;
    }

    private void WaitForOpponent()
    {
        if (Main.displayPlayerDisconnectedMsg)
        {
            CallOff(ScriptLocalization.Disconnected);
            return;
        }
        if (!mainScriptRef.waitingForOpponentForSync)
            return;

        _waitForOpponent += Time.Delta;
        if (mainScriptRef.startTheGameSync && mainScriptRef.RoomTime > Main.timeToStart)
        {
            BeginDuel();
            inGameMenuRefScript.delayStatusTimer = InGameMenu.DelayIsOver;
        }
        else if (Main.opponentIsDisconnected && mainScriptRef.isPlayingWithFriend())
        {
            ReturnToFriends();
        }
        else if (_waitForOpponent > OpponentTimeout || Main.opponentIsDisconnected && mainScriptRef.IsDuelOverdue(OpponentTimeout))
        {
            // Nobody can tell whose fault it is, so nobody wins.
            CallOff(ScriptLocalization.Opponent_disconnected);
        }
        else if (Main.opponentIsDisconnected)
        {
            mainScriptRef.inGameSceneLoaded = false;
            BeginDuel();
            Log.Write("Opponent Disconnected while waiting for sync");
            inGameMenuRefScript.EndStartDelay();
        }
    }

    private void BeginDuel()
    {
        mainScriptRef.EndDuelWait();
        // Otherwise the match's setup is still to come, and charges the energy itself.
        if (doonceloadAfterABSuccess)
            ChargeEnergy();
    }

    /// <summary>Back to the menu from a duel that never began.</summary>
    private void CallOff(string reason)
    {
        Main.exitToMenu = true;
        Main.hasLostFriend = mainScriptRef.isPlayingWithFriend();
        Toast.Show(HudIcons.Leave, "Duel", reason);
    }
}

namespace Vostrel.Game;

/// <summary>
/// What belongs to one match and its rematches, from the search for an opponent to the way back to the menu. The next one begins with
/// a new one, so nobody has to take anything back here. <see cref="Main"/> has each field under the same name, and says there what it means.
/// </summary>
internal sealed class MatchState
{
    // Until both are there.
    public bool multiPlayerMatchOn, singlePlayerMatchOn, rMessageReceived, iMessageReceived, dataReceived, loadOpponentBadge;
    public float waitTimerVersusScreen;
    public float matchStartTime = 1e9f;

    public int[,] OpponentGunsOwnedData = new int[5, 12];
    public int[,] OpponentArmorOwnedData = new int[Main.NUM_HEALTH_UPGRADES, 3];
    public int[] OpponentStanceOwned = [1, 0, 0];

    // Until both begin.
    public bool inGameSceneLoaded, inGameSceneLoadedOpponent, waitingForOpponentForSync, startTheGameSync, doOnceSetupLevelMultiplayer;
    public double timeToStart;
    public double? duelCalledAt;

    public RoundState Round = new();
    public bool isSinglePlayer, MissionBasedGamePlay, gamePlayOn, resultScreenOn, exitToMenu;
    public bool commonMatchTimerOn, shortCameraOn, receivedOpponentIndex;
    public int opponentHealth = 100, opponentMaxHealth = 100;

    public bool steadyPillOn, thermalActiveStatus, thermalOn, fireRateIsOn;
    public float steadyPillTimeCounter, fireRateCounter;

    // Who has gone.
    public bool opponentIsDisconnected, displayOpponentDisconnectedMsg, playerIsDisconnected, displayPlayerDisconnectedMsg;
    public float opponentDisconnectedMsgTimerCounter, playerDisconnectedMsgTimerCounter;

    public bool readyForRematch, opponentReadyForRematch, reMatchIsOn;
    public float waitingForOppTimer;
    public float readyMatchTimer = 5;
}

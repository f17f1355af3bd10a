namespace Vostrel.Game;

/// <summary>
/// State of one match and its rematches, from matchmaking to the way back to the menu. The next match gets a new instance,
/// so nothing has to be reset here. <see cref="Main"/> exposes each field under the same name, and explains it there.
/// </summary>
internal sealed class MatchState
{
    // Matchmaking and handshake.
    public bool multiPlayerMatchOn, singlePlayerMatchOn, rMessageReceived, iMessageReceived, dataReceived, loadOpponentBadge;
    public float waitTimerVersusScreen;
    public float matchStartTime = 1e9f;

    public int[,] OpponentGunsOwnedData = new int[Main.NumParts, Main.MaxUpgradeLevels];
    public int[,] OpponentArmorOwnedData = new int[Main.NUM_HEALTH_UPGRADES, Main.NumArmorPieces];
    public int[] OpponentStanceOwned = [1, 0, 0];

    // The synchronised start.
    public bool inGameSceneLoaded, inGameSceneLoadedOpponent, waitingForOpponentForSync, startTheGameSync, doOnceSetupLevelMultiplayer;
    public double timeToStart;
    public double? duelCalledAt;

    public RoundState Round = new();
    public bool isSinglePlayer, MissionBasedGamePlay, gamePlayOn, resultScreenOn, exitToMenu;
    public bool commonMatchTimerOn, shortCameraOn, receivedOpponentIndex;
    public int opponentHealth = 100, opponentMaxHealth = 100;

    public bool steadyPillOn, thermalActiveStatus, thermalOn, fireRateIsOn;
    public float steadyPillTimeCounter, fireRateCounter;

    // Disconnections.
    public bool opponentIsDisconnected, displayOpponentDisconnectedMsg, playerIsDisconnected, displayPlayerDisconnectedMsg;
    public float opponentDisconnectedMsgTimerCounter, playerDisconnectedMsgTimerCounter;

    public bool readyForRematch, opponentReadyForRematch, reMatchIsOn;
    public float waitingForOppTimer;
    public float readyMatchTimer = 5;
}

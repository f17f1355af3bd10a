namespace Vostrel.Game;

// State of a duel between two devices: matchmaking, synchronised start, disconnection and rematch.
public sealed partial class Main
{
    public const int STARTING_TO_CONFIGURE = 0;
    public const int CREATING_ROOM = 1;
    public const int ROOM_CREATED = 2;
    public const int ERROR_CREATING_ROOM = 3;
    public const int FIND_MATCH_FINISHED = 4;
    public const int PLAYER_CONNECTED = 5;
    public const int HANDSHAKING = 6;
    public const int OPPONENT_READY = 7;
    public const int MATCH_STARTING = 8;
    public const int PLAYER_DISCONNECTED = 9;
    public const int PLAYER_CONNECTION_FAILED = 10;
    public const int FIND_MATCH_FAILED = 11;

    // Reasons for leaving a room; only the log tells them apart, and two pairs share a number.
    public const int LEAVEROOM_FROM_LEFTROOM = 1;
    public const int LEAVEROOM_FROM_PEERDISCONNECTED = 2;
    public const int LEAVEROOM_FROM_VERSUSBACK = 3;
    public const int LEAVEROOM_FROM_UPGRADESBACK = 4;
    public const int LEAVEROOM_FROM_SINGLEPLAYER = 5;
    public const int LEAVEROOM_FROM_RER_REATTEMPT = 6;
    public const int LEAVEROOM_FROM_PLAYER_DISCONNECTED = 7;
    public const int LEAVEROOM_FROM_GP_BACKBUTTON = 6;
    public const int LEAVEROOM_FROM_GP_EXIT_MENU = 7;
    public const int LEAVEROOM_FROM_VERSUSDISCONNECTED = 8;

    /// <summary>The versus screen's status line.</summary>
    public static string multiplayerStatus = "Starting to configure";

    /// <summary>One of the status steps above.</summary>
    public static int multiplayerStatusID;

    /// <summary>The handshake with an opponent in the room is under way.</summary>
    public static ref bool multiPlayerMatchOn => ref _match.multiPlayerMatchOn;

    /// <summary>The versus screen simulates a handshake with the computer opponent.</summary>
    public static ref bool singlePlayerMatchOn => ref _match.singlePlayerMatchOn;

    /// <summary>Seconds spent waiting for an opponent on the versus screen.</summary>
    public static ref float waitTimerVersusScreen => ref _match.waitTimerVersusScreen;

    /// <summary>The peer's hello has arrived.</summary>
    public static ref bool rMessageReceived => ref _match.rMessageReceived;

    /// <summary>The peer's spawn positions have arrived.</summary>
    public static ref bool iMessageReceived => ref _match.iMessageReceived;

    /// <summary>The opponent's profile can be shown.</summary>
    public static ref bool dataReceived => ref _match.dataReceived;

    /// <summary>The versus screen still has to show the opponent's badge.</summary>
    public static ref bool loadOpponentBadge => ref _match.loadOpponentBadge;

    /// <summary>When both devices load the match scene, on <see cref="commonMatchTimerCounter"/>.</summary>
    public static ref float matchStartTime => ref _match.matchStartTime;

    public static string playerDeviceStr = " ";
    public static string opponentDeviceStr = " ";

    /// <summary>Total wins when this match began.</summary>
    public static int playerStartWinMatches;

    /// <summary>Play starts when the room's shared clock passes this.</summary>
    public static ref double timeToStart => ref _match.timeToStart;

    public ref bool inGameSceneLoaded => ref _match.inGameSceneLoaded;

    /// <summary>The opponent's device has loaded the level.</summary>
    internal ref bool inGameSceneLoadedOpponent => ref _match.inGameSceneLoadedOpponent;

    /// <summary>The duel waits for its common start.</summary>
    public ref bool waitingForOpponentForSync => ref _match.waitingForOpponentForSync;

    /// <summary>timeToStart is known.</summary>
    public ref bool startTheGameSync => ref _match.startTheGameSync;

    /// <summary>A hello has come in and this side's spawn positions are still to be picked.</summary>
    public ref bool doOnceSetupLevelMultiplayer => ref _match.doOnceSetupLevelMultiplayer;

    /// <summary>When both players left the menu for a duel that hasn't begun yet. Until it begins, a lost connection is no defeat.</summary>
    private ref double? duelCalledAt => ref _match.duelCalledAt;

    internal bool IsDuelAhead => duelCalledAt != null;

    public static ref bool opponentIsDisconnected => ref _match.opponentIsDisconnected;
    public static ref bool displayOpponentDisconnectedMsg => ref _match.displayOpponentDisconnectedMsg;
    public static ref float opponentDisconnectedMsgTimerCounter => ref _match.opponentDisconnectedMsgTimerCounter;

    /// <summary>The friend or the connection was lost before the first shot: no match was played, and the menu returns to where the two met.</summary>
    internal static bool hasLostFriend;

    /// <summary>This device lost its room, couldn't reach the leaderboard server, or was minimised too long in a match against the computer.</summary>
    public static ref bool playerIsDisconnected => ref _match.playerIsDisconnected;

    public static ref bool displayPlayerDisconnectedMsg => ref _match.displayPlayerDisconnectedMsg;
    public static ref float playerDisconnectedMsgTimerCounter => ref _match.playerDisconnectedMsgTimerCounter;

    public static ref bool readyForRematch => ref _match.readyForRematch;
    public static ref bool opponentReadyForRematch => ref _match.opponentReadyForRematch;
    public static ref float waitingForOppTimer => ref _match.waitingForOppTimer;

    /// <summary>Seconds until an agreed rematch starts.</summary>
    public static ref float readyMatchTimer => ref _match.readyMatchTimer;

    public static ref bool reMatchIsOn => ref _match.reMatchIsOn;

    public static string playerID = "T:10000001";
    public static string playerName = "";
    public static string player_pic_url = "";

    internal void CallToDuel() => duelCalledAt = World.Time.RealNow;

    /// <summary>Ends the wait for the common start.</summary>
    internal void EndDuelWait()
    {
        waitingForOpponentForSync = startTheGameSync = false;
        duelCalledAt = null;
    }

    /// <summary>The duel was called so long ago that an opponent who is gone may have timed out rather than left.</summary>
    internal bool IsDuelOverdue(double timeout) => World.Time.RealNow - duelCalledAt > timeout;

    internal static RoundState Round => _match.Round;

    /// <summary>Resets the state of the round.</summary>
    internal static void BeginRound() => _match.Round = new();

    /// <summary>Resets the match state, so that nothing of an abandoned match or search leaks into the next.</summary>
    public static void ForgetMatch()
    {
        _match = new();
        // A Glory match may have set the computer's level to that of its room.
        currentAILevel = Stored.GetInt(BotAI.LevelKey);
    }

    /// <summary>Synchronises the start of a duel: the room master sets the time once both devices have loaded the level.</summary>
    private void StepDuelStart()
    {
        if (isGloryModeOn || !inGameSceneLoaded)
            return;

        waitingForOpponentForSync = true;
        if (!IsRoomMaster)
        {
            // This device has already reported that its level is loaded; the rest is up to the master.
            inGameSceneLoaded = false;
        }
        else if (inGameSceneLoadedOpponent)
        {
            inGameSceneLoadedOpponent = false;
            inGameSceneLoaded = false;
            SendGameStartTime();
        }
    }
}

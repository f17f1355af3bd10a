using Vostrel.Engine;

namespace Vostrel.Game;

// Matchmaking, and what happens when one of the players disconnects.
public sealed partial class Main
{
    /// <summary>Seconds from the moment at which both levels are loaded to the start of play.</summary>
    private const double StartDelay = 2;

    // Seconds spent in STARTING_TO_CONFIGURE and in CREATING_ROOM. Never read.
    public static float multiplayerStatusTimer;
    public static float timeForMatchmaking;

    /// <summary>Null until the game has started up.</summary>
    private PhotonNetworkManager? _rooms;

    /// <summary>Status on the versus screen after a disconnection.</summary>
    private const string PeerLeft = "Opponent has left the game.";

    public static void SetMultiPlayerStatusId(int id) => multiplayerStatusID = id;

    public void SetMultiPlayerStatus(string text, int id)
    {
        multiplayerStatus = text;
        SetMultiPlayerStatusId(id);
    }

    /// <summary>Looks for an opponent.</summary>
    public void onMultiPlayer()
    {
        if (_rooms == null)
            return;

        // Beginners play their first duels against the computer.
        if (!isPlayingWithFriend() && !isGloryModeOn && playerStats.totalGamesPlayed < numMatchesBotPvp)
        {
            _rooms.AssignCodeOnUI("", "");
            return;
        }
        SetMultiPlayerStatus(ScriptLocalization.Get("Matchmaking in progress"), CREATING_ROOM);
        _rooms.JoinRoomOnlineMultiplayer();
    }

    /// <param name="reason">One of the LEAVEROOM numbers.</param>
    public void leaveRoom(int reason)
    {
        Log.Write($"MPT : LEAVE ROOM {reason}");
        multiplayerStatusID = STARTING_TO_CONFIGURE;
        _rooms?.LeaveRoom();
    }

    /// <summary>Sets the next match's mode and kind of room. Every way into a match calls it, so that nothing stays from the last one.</summary>
    internal void ChooseMatch(bool isGlory = false, PhotonNetworkManager.RoomTypes room = PhotonNetworkManager.RoomTypes.OnlineRandomRoom)
    {
        ForgetMatch();
        isGloryModeOn = isGlory;
        _rooms?.currentRoomType = room;
        _rooms?.ToDisplayGeneratedRoomID = "";
        // A map may have been chosen for an opponent who left before the match.
        IsLevelChosen = false;
    }

    /// <summary>The room is a private one between friends.</summary>
    public bool isPlayingWithFriend() =>
        _rooms is { currentRoomType: PhotonNetworkManager.RoomTypes.CreateRoom or PhotonNetworkManager.RoomTypes.JoinRoom };

    /// <summary>Sends a duel message that must not be lost.</summary>
    internal void sendReliableMessage(DuelMessage message) => _rooms?.SendMessage(message.Write());

    public void OpponentDisconnected()
    {
        if (isSinglePlayer)
            return;
        if (multiPlayerMatchOn && logicScript.instance.Alive() is { } menu)
        {
            menu.LoseOpponent();
            return;
        }
        opponentIsDisconnected = displayOpponentDisconnectedMsg = true;
        opponentDisconnectedMsgTimerCounter = 0;
    }

    /// <summary>Called when this device has lost its room, or when a duel has stayed without an opponent or a winner for too long.</summary>
    public void PlayerDisconnected()
    {
        if (!isSinglePlayer && !opponentIsDisconnected && (gamePlayOn || IsDuelAhead))
        {
            playerIsDisconnected = true;
            displayPlayerDisconnectedMsg = true;
            playerDisconnectedMsgTimerCounter = 0;
        }
        multiplayerStatus = PeerLeft;
    }

    /// <summary>The clock that all devices of a room share, in seconds.</summary>
    internal double RoomTime => _rooms?.RoomClock ?? 0;

    /// <summary>Somebody else is still in the room, or on the way to it after the service has restarted.</summary>
    internal bool HasOpponent => _rooms is { HasCompany: true } or { IsMigrating: true };

    internal bool IsRoomMaster => _rooms?.IsMasterClient() == true;

    private void ConnectToRooms()
    {
        _rooms = World.FindTagged("PhotonManager")?.Get<PhotonNetworkManager>();
        if (_rooms == null)
            return;
        _rooms.mainRef = this;
        _rooms.ConnectToPhoton();
    }

    private static void CheckMessageResponse()
    {
        if (multiplayerStatusID == STARTING_TO_CONFIGURE)
            multiplayerStatusTimer += World.Current.Time.Delta;
        else if (multiplayerStatusID == CREATING_ROOM)
            timeForMatchmaking += World.Current.Time.Delta;
    }

    /// <summary>Sets and sends the moment at which both devices begin to play.</summary>
    private void SendGameStartTime()
    {
        startTheGameSync = true;
        timeToStart = _rooms!.RoomClock + StartDelay;
        sendReliableMessage(new DuelMessage.Loaded(timeToStart));
    }
}

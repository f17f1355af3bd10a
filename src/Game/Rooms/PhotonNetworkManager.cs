using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The game's client of the room service. It lives through the whole run: it connects, finds or opens the room that the
/// player asked for, and passes on what happens there. It also decides whose messages count.
/// </summary>
public sealed partial class PhotonNetworkManager : Behaviour
{
    public enum RoomTypes
    {
        OnlineRandomRoom,

        /// <summary>Opens a private room for friends.</summary>
        CreateRoom,

        /// <summary>Joins a friend's room by its code.</summary>
        JoinRoom,
    }

    private const float ConnectTimeout = 10;

    /// <summary>Seconds from one attempt to connect to the next while nobody waits for it.</summary>
    private const double PauseWithoutRoom = 10;

    /// <summary>Seconds after which a duel without an opponent, or without a winner, counts as disconnected.</summary>
    private const float EmptyRoomTimeout = 20;

    public static PhotonNetworkManager? instance;

    public Main mainRef = null!;
    public RoomTypes currentRoomType;

    /// <summary>The player's id in the room.</summary>
    public string myPlayerId = "";

    public bool hasJoinedRoom;

    /// <summary>A room is wanted as soon as there is a connection.</summary>
    public bool shouldCheckPhotonConnection;
    public float PhotonConnectionTimer;

    /// <summary>The players in the room, in the order in which they joined.</summary>
    private readonly List<RoomMember> _members = [];

    internal IReadOnlyList<RoomMember> Members => _members;

    /// <summary>Number of the last request for a room; 0 when none is wanted.</summary>
    private int _request;
    private int _requests;

    private bool _isClosed;

    private float _emptyRoomTime;

    /// <summary>When to connect again. Never before the first call of <see cref="ConnectToPhoton"/>.</summary>
    private double _connectAt = double.PositiveInfinity;

    private COrvikGloryModeGameManager Glory => mainRef.gloryModeManager!;

    public bool IsConnectedAndReady => World.Live.IsReady;

    /// <summary>The player looks for a room, or is in one.</summary>
    internal bool WantsRoom => _request != 0 || shouldCheckPhotonConnection;

    /// <summary>Hardly anybody will come into this room, as nobody else is around.</summary>
    internal bool IsQuiet => hasJoinedRoom && _room!.IsQuiet && !HasCompany;

    public bool HasCompany => _members.Count > 1;

    public static void Build()
    {
        var client = new SceneObject("RoomClient") { Tag = "PhotonManager" };
        client.Add<PhotonNetworkManager>();
    }

    public void ConnectToPhoton()
    {
        _connectAt = World.Time.RealNow + PauseWithoutRoom;
        World.Live.Connect();
    }

    public void DisconnectFromPhoton() => World.Live.Close();

    /// <summary>The master, or host, is the player who joined first of those present. The master decides what all have to agree on.</summary>
    public bool IsMasterClient() => hasJoinedRoom && _members is [{ } first, ..] && first.UserId == myPlayerId;

    public void SendMessage(string text)
    {
        if (!hasJoinedRoom && !IsMigrating)
            return;
        _said.Add(text);
        if (!IsMigrating)
            World.Live.Send(new Say(text));
    }

    public void LeaveRoom()
    {
        shouldCheckPhotonConnection = false;
        if (_request == 0)
            return;
        World.Live.Send(new LeaveRoom());
        ForgetRoom();
    }

    /// <summary>Keeps new players out from now on.</summary>
    public void CloseTheRoom()
    {
        if (!hasJoinedRoom)
            return;
        _isClosed = true;
        World.Live.Send(new CloseRoom());
    }

    protected override void Created()
    {
        if (instance.Alive() != null)
        {
            Object.DestroyNow();
            return;
        }

        instance = this;
        Object.KeepAcrossScenes();
        var live = World.Live;
        live.Subscribe<RoomJoined>(OnJoinedRoom);
        live.Subscribe<RoomRefused>(OnRefused);
        live.Subscribe<MemberEntered>(news => OnPlayerEnteredRoom(news.Member));
        live.Subscribe<MemberLeft>(news => OnPlayerLeftRoom(news.UserId));
        live.Subscribe<Said>(OnPlayerMove);
        live.Subscribe<MatchWon>(OnMatchWon);
        live.Subscribe<ClockTold>(SetClock);
        live.Ended += OnDisconnected;
    }

    protected override void Destroyed() => World.Live.Ended -= OnDisconnected;

    protected override void Frame()
    {
        StepClock();
        StepMigration();
        SeekService();
        LeaveEmptyDuel();
        if (shouldCheckPhotonConnection && CGameFSM.S_FSM.Alive() != null)
            WaitForConnection();
    }

    /// <summary>Ends a duel without an opponent or a winner: the service may never have reported who left, or who won.</summary>
    private void LeaveEmptyDuel()
    {
        var isInDuel = Main.IsFighting && !Main.isSinglePlayer && !mainRef.isGloryModeOn;
        var isDealtWith = IsMigrating || Main.opponentIsDisconnected || Main.playerIsDisconnected;
        var isComplete = hasJoinedRoom && _members.Count == PlayersOfDuel && !AwaitsWinner;
        _emptyRoomTime = isInDuel && !isDealtWith && !isComplete ? _emptyRoomTime + Time.Delta : 0;
        if (_emptyRoomTime > EmptyRoomTimeout)
            mainRef.PlayerDisconnected();
    }

    /// <summary>Stays connected while no room is wanted: matchmaking counts the players online, and this player's search can start at once.</summary>
    private void SeekService()
    {
        if (!IsConnectedAndReady && World.Time.RealNow >= _connectAt)
            ConnectToPhoton();
    }

    private void WaitForConnection()
    {
        if (IsConnectedAndReady)
        {
            // After a restart of the service, the host has to open the room again before a friend can enter.
            if (currentRoomType == RoomTypes.JoinRoom && World.Time.RealNow < _tryAt + PauseBetweenTries)
                return;
            shouldCheckPhotonConnection = false;
            JoinRoomOnlineMultiplayer();
            return;
        }
        // Whoever hosts a room whose code friends already have waits for them as long as he likes.
        if (PhotonConnectionTimer > ConnectTimeout && ToDisplayGeneratedRoomID.Length == 0)
        {
            shouldCheckPhotonConnection = false;
            LeaveModePage();
            UIManager.S_UIManager!.ShowPage(UIPage.EUIPageId.NO_CONNECTION);
            return;
        }
        PhotonConnectionTimer += Time.Delta;
        // The service may still be starting.
        KeepConnecting();
    }

    private void OnDisconnected()
    {
        ForgetClock();
        if (TryMigrate())
            return;
        var wasInRoom = hasJoinedRoom;
        var wasLooking = _request != 0 && !wasInRoom;
        ForgetRoom();
        if (wasInRoom)
            OnLeftRoom();
        else if (wasLooking)
            JoinRoomOnlineMultiplayer();
    }

    /// <summary>The room is lost: ends the match, or searches again from the versus screen.</summary>
    private void OnLeftRoom()
    {
        if (Main.gamePlayOn || mainRef.IsDuelAhead)
            mainRef.PlayerDisconnected();
        else if (logicScript.instance.Alive() is { menuState: logicScript.MENU_STATE_VS } menu)
            menu.SearchOpponent();
    }

    private void ForgetRoom()
    {
        hasJoinedRoom = false;
        _request = 0;
        _members.Clear();
        _migrationEnd = 0;
        AssignCodeOnUI("", "");
    }

    private void OnPlayerEnteredRoom(RoomMember member)
    {
        // A player who has left a duel can't rejoin it with full health.
        if (!hasJoinedRoom || _isClosed && !IsMigrating && !mainRef.isGloryModeOn)
            return;
        _members.Add(member);
        if (IsMigrating)
        {
            MeetAgain();
            return;
        }
        if (!mainRef.isGloryModeOn)
        {
            _heard = 0;
            GreetOpponent();
            return;
        }
        Glory.gloryModePhotonHelper.MeetPlayer(member.UserId);
    }

    private void OnPlayerLeftRoom(string userId)
    {
        if (_members.RemoveAll(member => member.UserId == userId) == 0)
            return;
        if (mainRef.isGloryModeOn)
        {
            Glory.gloryModePhotonHelper.DisconnectPlayer(userId);
            if (currentRoomType == RoomTypes.JoinRoom && !Main.gamePlayOn && IsMasterClient())
                InheritRoomCode();
        }
        else
            mainRef.OpponentDisconnected();
    }

    private void OnPlayerMove(Said said)
    {
        if (!hasJoinedRoom || said.UserId == myPlayerId)
            return;
        // After a reconnect, messages of players who have left meanwhile arrive too: their kills stay in the ranking.
        if (mainRef.isGloryModeOn)
            Glory.gloryModePhotonHelper.ProcessMessage(said.UserId, said.Text);
        // In a duel, only the opponent's messages count.
        else if (_members.Count == PlayersOfDuel && _members.Exists(member => member.UserId == said.UserId))
        {
            _heard++;
            mainRef.processMessage(said.Text);
        }
    }

    private void GreetOpponent()
    {
        if (_members.Count != PlayersOfDuel)
            return;
        AssignCodeOnUI("", "");
        mainRef.MessageR();
    }
}

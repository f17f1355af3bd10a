using System.Globalization;
using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

// Joining and creating rooms, and what happens when that fails.
public sealed partial class PhotonNetworkManager
{
    public const int MIN_ROOM_CODE_PWF_PVP = RoomSetup.FirstCode;
    public const int MAX_ROOM_CODE_PWF_PVP = RoomSetup.FirstGloryCode - 1;
    public const int MIN_ROOM_CODE_PWF_GLORY = RoomSetup.FirstGloryCode;
    public const int MAX_ROOM_CODE_PWF_GLORY = RoomSetup.LastCode;

    private const int PlayersOfDuel = 2;

    /// <summary>The code of the friends room that this device hosts. It stays until the player chooses another match.</summary>
    public string ToDisplayGeneratedRoomID = "";

    /// <summary>The name of the friends room that this device opened.</summary>
    public string GeneratedPrivateRoomID = "";

    /// <summary>The friend's code, as the player typed it.</summary>
    public string EnteredRoomID = "";

    private int Seats => mainRef.isGloryModeOn ? COrvikGloryModeGameManager.maxPlayers : PlayersOfDuel;

    /// <summary>What the connection dialog retries if the current request fails.</summary>
    private NETWORK_CALLID RetryCall => currentRoomType switch
    {
        RoomTypes.CreateRoom => NETWORK_CALLID.PWF_CREATE_ROOM,
        RoomTypes.JoinRoom => NETWORK_CALLID.PWF_JOIN_ROOM,
        _ => mainRef.isGloryModeOn ? NETWORK_CALLID.ON_GLORY_BATTLE_CLICK : NETWORK_CALLID.ON_PVP_BATTLE_CLICK,
    };

    /// <summary>The player's league if the game data keeps leagues apart in duels; otherwise null.</summary>
    private string? League => mainRef.matchmakingEnable == 1 && !mainRef.isGloryModeOn
        ? CLeagueManager.instance!.GetLeagueName(COrvikPlayerProfile.instance.profileInfo.CurrentPoints)
        : null;

    internal static RoomPlayer Player => new(
        Main.ChosenName ?? Main.playerName,
        Main.achievements.LevelNames[Main.achievements.levelNumber],
        Main.playerStats.totalKills,
        Main.achievements.levelNumber,
        Main.playerStats.totalGamesPlayed,
        RoomPlayer.PresentProtocol);

    /// <summary>Enters a room of the current type, at once or as soon as there is a connection.</summary>
    public void JoinRoomOnlineMultiplayer()
    {
        // News of the last room may still be on its way.
        ForgetRoom();
        if (mainRef.isGloryModeOn)
        {
            Glory.InitializeMatch();
            // Beginners play their first matches against bots.
            if (Main.playerStats.Glory_totalGamesPlayed < mainRef.numMatchesBotGlory && !mainRef.isPlayingWithFriend())
            {
                Glory.gloryModePhotonHelper.MeetBots();
                return;
            }
        }
        if (!IsConnectedAndReady)
        {
            shouldCheckPhotonConnection = true;
            PhotonConnectionTimer = 0;
            ConnectToPhoton();
            return;
        }
        switch (currentRoomType)
        {
            case RoomTypes.JoinRoom:
                JoinRoomPrivate();
                break;
            case RoomTypes.CreateRoom:
                CreateRoomPrivate();
                break;
            default:
                JoinRoomOnlineMultiplayerv2();
                break;
        }
    }

    /// <summary>Looks for a room in which somebody is already waiting.</summary>
    public void JoinRoomOnlineMultiplayerv2() => World.Live.Send(new FindRoom(NewRequest(), Player, mainRef.isGloryModeOn, League));

    /// <summary>Opens a room and waits there, as nobody else is waiting.</summary>
    public void CreatingRoom()
    {
        if (mainRef.isGloryModeOn)
        {
            Glory.m_UIManager.SetGloryUIHeaderText("CREATING ROOM");
            Glory.gloryModePhotonHelper.InitForMatchMaking();
        }
        var name = $"{World.Device.Id[^5..]}{DateTime.UtcNow.Ticks % 10_000_000:0000000}";
        World.Live.Send(new CreateRoom(NewRequest(), Player, new(name, IsListed: true, Seats, mainRef.isGloryModeOn, League)));
    }

    public void CreateRoomPrivate()
    {
        // When a friend or the connection is lost, the next room keeps the code: the friend still has it.
        var code = ToDisplayGeneratedRoomID;
        if (code.Length == 0)
        {
            var number = mainRef.isGloryModeOn
                ? World.Random.Range(MIN_ROOM_CODE_PWF_GLORY, MAX_ROOM_CODE_PWF_GLORY)
                : World.Random.Range(MIN_ROOM_CODE_PWF_PVP, MAX_ROOM_CODE_PWF_PVP);
            code = number.ToString(CultureInfo.InvariantCulture);
        }
        GeneratedPrivateRoomID = RoomSetup.CodeMark + code;
        mainRef.roundSelectedCount = mainRef.PlayWithFriendRounds;
        World.Live.Send(new CreateRoom(NewRequest(), Player, new(
            GeneratedPrivateRoomID, IsListed: false, Seats, mainRef.isGloryModeOn,
            Rounds: mainRef.PlayWithFriendRounds, Level: mainRef.PlayWithFriendLevelID)));
    }

    public void JoinRoomPrivate()
    {
        // The code tells whether the room is for a duel or for Glory.
        if (int.TryParse(EnteredRoomID, CultureInfo.InvariantCulture, out var code))
            mainRef.isGloryModeOn = code > MAX_ROOM_CODE_PWF_PVP;
        World.Live.Send(new EnterRoom(NewRequest(), Player, RoomSetup.CodeMark + EnteredRoomID));
    }

    private int NewRequest() => _request = ++_requests;

    private void OnJoinedRoom(RoomJoined room)
    {
        // The player may have cancelled meanwhile.
        if (room.Request != _request)
            return;
        if (room.Protocol != RoomPlayer.PresentProtocol && !mainRef.isGloryModeOn)
        {
            LeaveOtherVersion();
            return;
        }
        hasJoinedRoom = true;
        myPlayerId = room.UserId;
        _members.Clear();
        _members.AddRange(room.Members);
        _room = room;
        // Messages sent in this room earlier are still on their way.
        (HeardUntil, _joinedAt) = (0, World.Time.RealNow);
        if (IsMigrating)
        {
            MeetAgain();
            return;
        }
        _said.Clear();
        _heard = _match = _lastWin = 0;
        _isClosed = false;
        BeginMatch();

        if (currentRoomType != RoomTypes.OnlineRandomRoom)
        {
            if (room.Setup.Rounds is 3 or 5 or 11)
                mainRef.PlayWithFriendRounds = mainRef.roundSelectedCount = room.Setup.Rounds;
            if (mainRef.levelIDs().Contains(room.Setup.Level))
                mainRef.PlayWithFriendLevelID = room.Setup.Level;
        }
        if (currentRoomType == RoomTypes.CreateRoom)
        {
            // The requested code may have been taken.
            GeneratedPrivateRoomID = room.Setup.Name;
            ToDisplayGeneratedRoomID = GeneratedPrivateRoomID.Replace(RoomSetup.CodeMark, "");
            AssignCodeOnUI(ScriptLocalization.Get("ROOM CODE IS "), ToDisplayGeneratedRoomID);
        }
        if (mainRef.isGloryModeOn)
            Glory.gloryModePhotonHelper.EnterRoom();
        else
            GreetOpponent();
    }

    /// <summary>A service of another version may never name a winner: friends can't play there, and everybody else meets the computer.</summary>
    private void LeaveOtherVersion()
    {
        if (IsMigrating)
        {
            World.Live.Send(new LeaveRoom());
            GiveUpMigration();
        }
        else if (currentRoomType != RoomTypes.OnlineRandomRoom)
            LeaveWithReason("Other server");
        else
            logicScript.instance.Alive()?.MeetNobody(ScriptLocalization.Get("Other server, duel"));
    }

    private void OnRefused(RoomRefused refused)
    {
        if (refused.Request != _request)
            return;
        if (IsMigrating)
        {
            GiveUpMigration();
            return;
        }
        switch (refused.Reason)
        {
            case RoomRefusal.NoneFound:
                CreatingRoom();
                break;
            case RoomRefusal.NameTaken:
                JoinRoomOnlineMultiplayer();
                break;
            default:
                OnConnectionFailed(refused.Reason);
                break;
        }
    }

    private void OnConnectionFailed(RoomRefusal reason) => LeaveWithReason(reason switch
    {
        RoomRefusal.NoSuchRoom => "No such room",
        RoomRefusal.NoSeat => "Room is full",
        RoomRefusal.OtherVersion => "Other version",
        _ => null,
    });

    /// <param name="reason">The term that says why; null when it is the connection.</param>
    internal void LeaveWithReason(string? reason)
    {
        var call = RetryCall;
        LeaveRoom();
        LeaveModePage();
        CommonNoInternetDialog.instance.EnableNoInternetObj(call, reason);
    }

    private static void LeaveModePage() => logicScript.instance.Alive()?.LeaveVersus();
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Runs a Glory room on each of its devices, from the search to the end of the match. The master is the player who joined
/// first of those present, and decides what all have to agree on. A player who finds no room plays alone against bots.
/// </summary>
public sealed partial class COrvikGloryModePhotonHelper : Behaviour
{
    /// <summary>Seconds that a device waits for a silent master, or for its own connection, before it goes on by itself.</summary>
    private const double GracePeriod = 10;

    public COrvikGloryModeGameManager gloryModeManager = null!;

    private double _clockOffset;
    private bool _wasInRoom;

    /// <summary>The service whose clock the room's times refer to, even after the players have moved to another one.</summary>
    private string? _service;

    /// <summary>When those who have not come back after a break count as gone.</summary>
    private double _returnsEnd = double.PositiveInfinity;

    /// <summary>This device has found no room, or has lost it, and plays on alone.</summary>
    public bool IsAlone { get; private set; }

    /// <summary>The player's id in the ranking.</summary>
    public string LocalId => Rooms.myPlayerId.Length > 0 ? Rooms.myPlayerId : "player";

    /// <summary>The room's clock in seconds. It runs on when the room is lost.</summary>
    public double Clock
    {
        get
        {
            if (!IsAlone && !Rooms.IsMigrating && Rooms.Service == _service && Rooms.RoomClock is >= 1 and var now)
                _clockOffset = now - World.Time.RealNow;
            return World.Time.RealNow + _clockOffset;
        }
    }

    private static PhotonNetworkManager Rooms => PhotonNetworkManager.instance!;
    private static GloryRules Rules => Main.instance.gloryRules;
    private static bool IsWithFriends => Main.instance.isPlayingWithFriend();

    /// <summary>This device decides for the room.</summary>
    public bool IsMaster => IsAlone || Rooms.IsMasterClient();

    protected override void Frame()
    {
        if (!Main.instance.isGloryModeOn)
            return;
        if (!Rooms.IsMigrating)
        {
            if (_wasInRoom && !Rooms.hasJoinedRoom)
                LoseRoom();
            _wasInRoom = Rooms.hasJoinedRoom;
        }
        if (!Rooms.IsMigrating && World.Time.RealNow > _returnsEnd)
            CountAbsent();
        StepSearch();
        CheckForLevelLoad();
        CheckConnection();
    }

    /// <summary>Ends the search or the match for this player.</summary>
    public void StopFindingMatch()
    {
        ResetGloryMatchMakingVariables();
        _isSearching = _wasInRoom = false;
        Rooms.LeaveRoom();
    }

    /// <summary>Called when another player has joined the room, or has come back to it.</summary>
    public void MeetPlayer(string photonPlayerID)
    {
        if (hasStartMatchReceived && gloryModeManager.m_players.Find(player => player.m_playerID == photonPlayerID) is { } known)
        {
            _missesOthers = false;
            Mark(known, isGone: false);
            Repeat();
            return;
        }
        UpdatePlayerList();
        if (IsMaster)
            SendCloseRoomMessageTimeForNewPlayer();
    }

    /// <summary>Called when this device is back in its room after a break. Others may still be on their way.</summary>
    public void ReturnToRoom()
    {
        _returnsEnd = World.Time.RealNow + PhotonNetworkManager.MigrationTimeout;
        // An empty room has forgotten what was said in it.
        _missesOthers = Members.Count == 1 && (_missesOthers || HasOthers);
        foreach (var player in gloryModeManager.m_players.Where(player => Members.Any(member => member.UserId == player.m_playerID)))
            Mark(player, isGone: false);
        Repeat();
    }

    /// <summary>Called when another player has left. Before the match, this frees the seat; during it, the name stays in the ranking.</summary>
    public void DisconnectPlayer(string photonPlayerID)
    {
        if (_isSearching && !hasStartMatchReceived)
        {
            gloryModeManager.m_players.RemoveAll(player => player.m_playerID == photonPlayerID);
            UpdatePlayerList();
            TakeOver();
            return;
        }
        foreach (var player in gloryModeManager.m_players.Where(player => player.m_playerID == photonPlayerID))
            Mark(player, isGone: true);
        Repeat();
    }

    private void CountAbsent()
    {
        _returnsEnd = double.PositiveInfinity;
        foreach (var player in gloryModeManager.m_players.Where(player => !player.m_isBot && Members.All(member => member.UserId != player.m_playerID)))
            Mark(player, isGone: true);
    }

    /// <summary>Called when the room is lost. A search starts again by itself; a match goes on without the others.</summary>
    private void LoseRoom()
    {
        if (_isSearching && !isMatchReady)
            return;
        _missesOthers |= HasOthers;
        IsAlone = true;
        foreach (var player in gloryModeManager.m_players.Where(player => !player.m_isBot && !gloryModeManager.IsLocal(player)))
            Mark(player, isGone: true);
    }

    private void Mark(COrvikGloryModePlayer player, bool isGone)
    {
        player.m_isDisconnected = isGone;
        gloryModeManager.m_UIManager.ShowPresence(player);
    }
}

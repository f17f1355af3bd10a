using Vostrel.Engine;

namespace Vostrel.Game;

// Matchmaking: people join first, then bots, then everybody leaves the menu together.
public sealed partial class COrvikGloryModePhotonHelper
{
    public const double maxTimeForMatchSearch = 35;

    /// <summary>Seconds of the search after which bots begin to join. By then, the room is closed to people.</summary>
    public const double timeToStopMoreEntries = 15;

    /// <summary>Seconds until bots begin to join a room that nobody else will come into.</summary>
    private const double timeToStopMoreEntriesAlone = 2;

    /// <summary>Timeout for finding a room, in seconds.</summary>
    private const float RoomTimeout = 5;

    private const double StartDelay = 4;

    /// <summary>When the search ends, on the room's clock.</summary>
    public double timeToCloseRoom;

    /// <summary>When all leave the menu.</summary>
    public double timeToStartMatch;

    /// <summary>The room's search has begun, as far as this device knows.</summary>
    public bool isFindingMatch;

    /// <summary>The match can be loaded.</summary>
    public bool isMatchReady;
    public bool hasStartMatchReceived;

    public COrvikGloryBots currentBotProperties = new();
    public int numberOfBotsToMake;

    /// <summary>Index of the next bot to join.</summary>
    public int m_Index;

    private bool _isSearching;
    private float _waitForRoom;

    /// <summary>The search has begun, but its end could not be set without a clock.</summary>
    private bool waitForMaxTimeToInit;
    private bool botDecider;
    private double targetBotAddTimer;
    private bool _isClosed;

    private IReadOnlyList<RoomMember> Members => IsAlone ? [new(LocalId, PhotonNetworkManager.Player)] : Rooms.Members;

    /// <summary>Starts a search and forgets the last room.</summary>
    public void BeginSearch()
    {
        ResetGloryMatchMakingVariables();
        (IsAlone, _isSearching, _wasInRoom, _waitForRoom) = (false, true, false, 0);
        (botDecider, _isClosed, waitForMaxTimeToInit) = (false, false, false);
        (numberOfBotsToMake, m_Index, targetBotAddTimer) = (0, 0, 0);
        (Rules.Settings, currentBotProperties) = (new(), new());
    }

    /// <summary>Chooses the settings, the bots and the map of a room, for the device that decides for it.</summary>
    public void InitForMatchMaking()
    {
        Rules.Settings = new();
        currentBotProperties = COrvikCollectionOfBots.Pick(COrvikGloryModeGameManager.maxPlayers - 1);
        SetLevel(Main.instance.GetLevelSelectionIDForGlory());
    }

    /// <summary>Fills a room with bots at once, without a search.</summary>
    internal void PlayAlone()
    {
        gloryModeManager.ResetPlayers();
        gloryModeManager.m_UIManager.ResetUI();
        BeginSearch();
        (IsAlone, _isSearching) = (true, false);
        InitForMatchMaking();
        UpdatePlayerList();
        foreach (var bot in currentBotProperties.botPlayers)
            gloryModeManager.AddInPlayers(bot);
    }

    /// <summary>Begins matchmaking in the room that this device has joined, or alone when it has found none.</summary>
    public void EnterRoom()
    {
        _service = Rooms.Service;
        if (IsMaster)
            FindMatchOnCreate();
        gloryModeManager.m_UIManager.SetGloryUIHeaderText("FINDING PLAYERS");
        UpdatePlayerList();
    }

    public void FindMatchOnCreate() => isFindingMatch = waitForMaxTimeToInit = true;

    public void FindMatchOnJoin(double TimeToFindMatch, int LevelToLoad)
    {
        (timeToCloseRoom, isFindingMatch, waitForMaxTimeToInit) = (TimeToFindMatch, true, false);
        SetLevel(LevelToLoad);
    }

    /// <summary>Adds everybody present to the ranking.</summary>
    public void UpdatePlayerList()
    {
        foreach (var member in Members)
            gloryModeManager.AddInPlayers(new() { m_name = member.Player.Name, m_playerID = member.UserId });
        DecideLevelToLoadGlory();
    }

    /// <summary>Chooses the map that is new to the player who has played least. If everybody knows all maps, the master's choice stays.</summary>
    public void DecideLevelToLoadGlory()
    {
        if (Members.Count > 0 && Main.LadderLevel(Members.Min(member => member.Player.MatchesPlayed)) is { } level)
            SetLevel(level);
    }

    /// <summary>Called when the host of a friends room presses Start.</summary>
    public void OnClickStartGloryMatchPVP() => SendStartMatchMessage();

    private static void SetLevel(int level)
    {
        Rules.Level = Main.playerSelectedEnvironmentId = level;
        Main.instance.SetLeveEnvironmentlId(level);
    }

    private void StepSearch()
    {
        if (!_isSearching || isMatchReady)
            return;
        _searchEnd = Clock;
        if (hasStartMatchReceived)
            CountDown();
        else if (IsWithFriends)
            WaitForHost();
        else if (isFindingMatch)
            StepRoom();
        else
            WaitForRoom();
    }

    private void CountDown()
    {
        // A device that lags behind still adds the bots that the master had when it started the match.
        if (isFindingMatch && !IsWithFriends)
            AddDueBots(Math.Min(Clock, timeToStartMatch - StartDelay));
        var left = timeToStartMatch - Clock;
        gloryModeManager.m_UIManager.ShowCountdown("Starting match in", left);
        if (left > 0)
            return;
        isMatchReady = true;
        isFindingMatch = false;
    }

    private void WaitForHost()
    {
        var ui = gloryModeManager.m_UIManager;
        var isHost = Rooms.IsMasterClient();
        ui.PlayWithFriendsBattlebutton.SetActive(isHost && Members.Count > 1);
        ui.closingRoomInText.Value = isHost || !Rooms.hasJoinedRoom ? "" : ScriptLocalization.Get("WAITING FOR HOST...");
    }

    /// <summary>Turns a search that finds no room in time into a match against bots alone.</summary>
    private void WaitForRoom()
    {
        _waitForRoom += World.Time.RealDelta;
        if (_waitForRoom > RoomTimeout)
            MeetBots();
    }

    /// <summary>Fills the free seats with bots, without a room.</summary>
    internal void MeetBots()
    {
        Rooms.LeaveRoom();
        IsAlone = true;
        InitForMatchMaking();
        EnterRoom();
    }

    private void StepRoom()
    {
        if (!IsAlone && Rooms.RoomClock < 1)
            return;
        if (waitForMaxTimeToInit)
        {
            waitForMaxTimeToInit = false;
            timeToCloseRoom = Clock + maxTimeForMatchSearch;
            if (!IsAlone && Rooms.IsQuiet)
                timeToCloseRoom -= timeToStopMoreEntries - timeToStopMoreEntriesAlone;
            if (Members.Count > 1)
                SendCloseRoomMessageTimeForNewPlayer();
        }

        AddDueBots(Clock);
        var left = timeToCloseRoom - Clock;
        if (left <= 0 || gloryModeManager.m_players.Count >= COrvikGloryModeGameManager.maxPlayers)
        {
            if (IsMaster || left < -GracePeriod)
                SendStartMatchMessage();
            return;
        }
        gloryModeManager.m_UIManager.ShowCountdown("Closing the room in", left);
    }

    /// <summary>Bots join by the room's clock, not by frames, so that every device has the same ones at the same time.</summary>
    private void AddDueBots(double now)
    {
        var elapsed = now - timeToCloseRoom + maxTimeForMatchSearch;
        if (!botDecider)
        {
            var stop = IsAlone ? timeToStopMoreEntriesAlone : timeToStopMoreEntries;
            if (elapsed < stop)
                return;
            botDecider = true;
            CloseRoom();
            numberOfBotsToMake = Math.Min(
                COrvikGloryModeGameManager.maxPlayers - gloryModeManager.m_players.Count, currentBotProperties.botPlayers.Count);
            if (numberOfBotsToMake > 0)
                targetBotAddTimer = stop + currentBotProperties.botTimePreset[m_Index].timer;
        }
        while (numberOfBotsToMake > 0 && elapsed >= targetBotAddTimer)
        {
            gloryModeManager.AddInPlayers(currentBotProperties.botPlayers[m_Index]);
            if (--numberOfBotsToMake > 0)
                targetBotAddTimer += currentBotProperties.botTimePreset[++m_Index].timer;
        }
    }

    private void CloseRoom()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        Rooms.CloseTheRoom();
    }

    /// <summary>Takes over the search if the master left before telling this device about the room.</summary>
    private void TakeOver()
    {
        if (!IsMaster || isFindingMatch || IsWithFriends)
            return;
        InitForMatchMaking();
        FindMatchOnCreate();
        DecideLevelToLoadGlory();
    }
}

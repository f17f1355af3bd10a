namespace Vostrel.Game;

// The messages of a Glory room. The sender acts on its own message too, because the room doesn't send it back.
public sealed partial class COrvikGloryModePhotonHelper
{
    public const int MSG_ROOM_CLOSE = 0;
    public const int MSG_ROOM_KILLS = 1;
    public const int MSG_ROOM_ADD_BOT = 2;
    public const int MSG_MY_LEVEL_LOADED = 3;
    public const int MSG_ALL_LEVEL_LOADED = 4;
    public const int MSG_START_MATCH = 5;

    /// <summary>Seconds. A message is ignored if its time lies further ahead than this or, in the search, further back.</summary>
    private const double FarthestTime = 120;

    public void SendCloseRoomMessageTimeForNewPlayer()
    {
        if (isFindingMatch && !waitForMaxTimeToInit)
            Send(MSG_ROOM_CLOSE, new COrvikCloseRoomMessage
            {
                TimeToCloseRoom = timeToCloseRoom,
                LevelToLoad = Rules.Level,
                matchProperties = Rules.Settings,
                botProperties = currentBotProperties,
            });
    }

    public void SendKillMessage(int a_TotalKills, float a_TotalTime)
    {
        _lastKill = World.Time.RealNow;
        SendKills(a_TotalKills, a_TotalTime);
        Rooms.AskSoon();
        HandleOnRecievingKill(LocalId, a_TotalKills, a_TotalTime);
    }

    public void SendMessageMyLevelLoaded()
    {
        canCheckForLevelLoad = true;
        Send(MSG_MY_LEVEL_LOADED, new COrvikLevelLoaded { playerID = LocalId });
        HandleOnRecievingLevelLoad(LocalId);
    }

    public void SendMessageToAllLevelLoaded()
    {
        _isOwnStart = !IsMaster;
        AnnouncePlay(Clock + PlayDelay);
        SendPlay();
    }

    /// <summary>Sends again what somebody may have missed during a break. All of these messages are idempotent.</summary>
    private void Repeat()
    {
        if (canCheckForLevelLoad)
            Send(MSG_MY_LEVEL_LOADED, new COrvikLevelLoaded { playerID = LocalId });
        if (HasEveryoneLoadedLevel && IsMaster)
            SendPlay();
        if (gloryModeManager.m_players.Find(gloryModeManager.IsLocal) is { m_score: > 0 } own)
            SendKills(own.m_score, own.m_score_p2);
    }

    private void SendPlay() =>
        Send(MSG_ALL_LEVEL_LOADED, new COrvikStartGameOnEveryonLevelLoad { TargetTime = TimeToEndMatch - Main.instance.gloryDuration });

    private void SendKills(int kills, float seconds) =>
        Send(MSG_ROOM_KILLS, new COrvikKillMessage { totalKills = kills, totalKillTime = seconds }, LocalId);

    public void SendStartMatchMessage()
    {
        var start = Clock + StartDelay;
        Send(MSG_START_MATCH, new COrvikGloryModeStartMatch { targetTime = start });
        HandleOnRecievingMatchStart(start);
        CloseRoom();
    }

    /// <summary>Acts on a message of another player, provided that it is theirs to send.</summary>
    public void ProcessMessage(string sender, string a_msg)
    {
        if (!WebRecord.TryParse<COrvikGloryModeMessage>(a_msg, out var message))
            return;
        var isFromMaster = Rooms.Members is [{ } first, ..] && first.UserId == sender;
        switch (message.typeOfMessage)
        {
            // Once bots begin to join, their list stays as it is.
            case MSG_ROOM_CLOSE when isFromMaster && !hasStartMatchReceived && !botDecider:
                if (WebRecord.TryParse<COrvikCloseRoomMessage>(message.data, out var room) && room.IsValid && IsNear(room.TimeToCloseRoom))
                {
                    (Rules.Settings, currentBotProperties) = (room.matchProperties, room.botProperties);
                    FindMatchOnJoin(room.TimeToCloseRoom, room.LevelToLoad);
                }
                break;
            // The result is out: a late message doesn't change it any more.
            case MSG_ROOM_KILLS when message.playerID == sender && !IsOver:
                if (WebRecord.TryParse<COrvikKillMessage>(message.data, out var kills) && kills.IsValid)
                    HandleOnRecievingKill(sender, kills.totalKills, kills.totalKillTime);
                break;
            case MSG_MY_LEVEL_LOADED:
                if (WebRecord.TryParse<COrvikLevelLoaded>(message.data, out var level) && level.playerID == sender)
                    HandleOnRecievingLevelLoad(sender);
                break;
            case MSG_ALL_LEVEL_LOADED when isFromMaster && (!HasEveryoneLoadedLevel || _isOwnStart):
                if (WebRecord.TryParse<COrvikStartGameOnEveryonLevelLoad>(message.data, out var play) && play.TargetTime - Clock <= FarthestTime)
                {
                    _isOwnStart = false;
                    // For a slow device, play may have begun already, but never before this device left the menu.
                    AnnouncePlay(Math.Max(play.TargetTime, _searchEnd));
                }
                break;
            case MSG_START_MATCH when isFromMaster && !hasStartMatchReceived:
                if (WebRecord.TryParse<COrvikGloryModeStartMatch>(message.data, out var start) && IsNear(start.targetTime))
                    HandleOnRecievingMatchStart(start.targetTime);
                break;
        }
    }

    private void Send<T>(int type, T payload, string playerId = "") where T : class
    {
        if (!IsAlone)
            Rooms.SendMessage(WebRecord.ToText(
                new COrvikGloryModeMessage { typeOfMessage = type, playerID = playerId, data = WebRecord.ToText(payload) }));
    }

    /// <summary>Whether a message's time is plausible. A newcomer who doesn't know the room's clock yet takes any.</summary>
    private bool IsNear(double time) => double.IsFinite(time) && (Rooms.RoomClock < 1 || Math.Abs(time - Clock) <= FarthestTime);

    private void HandleOnRecievingMatchStart(double start)
    {
        (hasStartMatchReceived, timeToStartMatch) = (true, start);
        gloryModeManager.m_UIManager.PlayWithFriendsBattlebutton.SetActive(false);
    }

    private void HandleOnRecievingLevelLoad(string playerId)
    {
        foreach (var player in gloryModeManager.m_players.Where(player => player.m_playerID == playerId))
            player.levelLoaded = true;
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// The match: all begin and end together.
public sealed partial class COrvikGloryModePhotonHelper
{
    private const double PlayDelay = 5;

    /// <summary>The highest latency that is allowed for, in seconds.</summary>
    private const double MaxLatency = 1;

    /// <summary>Seconds that the master waits for the others after loading the level itself. Slower players join late.</summary>
    private const float LoadTimeout = 30;

    /// <summary>Play has been announced.</summary>
    public bool HasEveryoneLoadedLevel;
    public double TimeToStartMatchAfterAllLevelLoad;
    public double TimeToEndMatch;

    /// <summary>This device has loaded the level.</summary>
    public bool canCheckForLevelLoad;

    private float _waitForOthers;

    /// <summary>This player lost the room while others were playing there, and has met none of them since.</summary>
    private bool _missesOthers;

    /// <summary>One of this player's kills may have reached the others too late for their result.</summary>
    private bool _hasLateKill;
    private double _lastKill;

    /// <summary>What this player said before then has reached the service, even if the connection has broken since.</summary>
    private double _saidUntil;

    /// <summary>The master was silent, so this device has begun by itself. The master's message still counts when it comes.</summary>
    private bool _isOwnStart;

    /// <summary>When this device left the menu.</summary>
    private double _searchEnd;

    public bool MayPlay => HasEveryoneLoadedLevel && Clock >= TimeToStartMatchAfterAllLevelLoad;

    /// <summary>The clock has run out, and new kills don't count.</summary>
    public bool IsTimeUp => HasEveryoneLoadedLevel && Clock >= TimeToEndMatch;

    /// <summary>
    /// The result stands: late kills have had time to arrive. A device that has lost the others waits up to GracePeriod for its
    /// connection.
    /// </summary>
    public bool IsOver => IsResultDue && (!IsWaitingForMessages || Clock >= TimeToEndMatch + GracePeriod);

    /// <summary>There is a match to come back to.</summary>
    internal bool HasMatch => hasStartMatchReceived && !IsOver;

    /// <summary>The connection to the others is down, and the game is trying to restore it.</summary>
    internal bool IsReconnecting => !IsAlone && Rooms.IsReconnecting;

    /// <summary>Since the connection broke, kills may be missing here or on the others' devices, so this player's place is uncertain.</summary>
    internal bool IsRankingPartial => _missesOthers || IsWaitingForMessages || HasOthers && _hasLateKill;

    private bool IsResultDue => HasEveryoneLoadedLevel && Clock >= TimeToEndMatch + MaxLatency;

    private bool HasOthers => gloryModeManager.m_players.Exists(player => !player.m_isBot && !player.m_isDisconnected && !gloryModeManager.IsLocal(player));

    private bool IsWaitingForMessages => !IsAlone && HasOthers && (Rooms.IsMigrating || Rooms.HeardUntil < OnOwnClock(TimeToEndMatch));

    public void ResetGloryMatchMakingVariables()
    {
        timeToStartMatch = double.PositiveInfinity;
        TimeToEndMatch = TimeToStartMatchAfterAllLevelLoad = 0;
        isMatchReady = isFindingMatch = HasEveryoneLoadedLevel = canCheckForLevelLoad = hasStartMatchReceived = false;
        (_waitForOthers, _isOwnStart, _returnsEnd) = (0, false, double.PositiveInfinity);
        (_missesOthers, _hasLateKill, _lastKill) = (false, false, 0);
    }

    public void HandleOnRecievingKill(string m_PlayerID, int a_TotalKills, float a_TotalTime)
    {
        foreach (var player in gloryModeManager.m_players.Where(player => player.m_playerID == m_PlayerID))
            (player.m_score, player.m_score_p2) = (a_TotalKills, a_TotalTime);
        gloryModeManager.SortListBasedOnRank();
    }

    /// <summary>Finds out whether the connection is up at the end.</summary>
    private void CheckConnection()
    {
        _saidUntil = Math.Max(_saidUntil, Rooms.HeardUntil);
        if (!IsTimeUp || !IsWaitingForMessages)
            return;
        Rooms.AskSoon();
        _hasLateKill |= IsResultDue && _saidUntil < _lastKill;
    }

    private double OnOwnClock(double time) => World.Time.RealNow + time - Clock;

    private void CheckForLevelLoad()
    {
        if (!canCheckForLevelLoad || HasEveryoneLoadedLevel)
            return;
        _waitForOthers += World.Time.RealDelta;
        var isDue = _waitForOthers > LoadTimeout || gloryModeManager.m_players.TrueForAll(player => player.IsReady);
        if (isDue && IsMaster || _waitForOthers > LoadTimeout + GracePeriod)
            SendMessageToAllLevelLoaded();
    }

    private void AnnouncePlay(double start)
    {
        // A device that has already started keeps playing, but takes over the common end.
        TimeToStartMatchAfterAllLevelLoad = HasEveryoneLoadedLevel ? Math.Min(start, TimeToStartMatchAfterAllLevelLoad) : start;
        HasEveryoneLoadedLevel = true;
        TimeToEndMatch = start + Main.instance.gloryDuration;
    }
}

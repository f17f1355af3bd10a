namespace Vostrel.Game;

// Host migration: the service that carries a room may run in somebody's game. When it ends, the match goes on at the next one.
public sealed partial class PhotonNetworkManager
{
    /// <summary>Seconds that players have to reach the next service before they count as gone.</summary>
    internal const double MigrationTimeout = 20;

    private const double PauseBetweenTries = 0.5;

    private readonly List<string> _said = [];

    /// <summary>How many of the opponent's messages have arrived.</summary>
    private int _heard;

    private RoomJoined? _room;
    private string _opponentId = "";
    private double _migrationEnd;
    private double _tryAt;
    private bool _hasAskedToResume;

    internal bool IsMigrating => _migrationEnd > 0;

    /// <summary>Which service carries the room; another one has another clock.</summary>
    internal string? Service => _room?.Service;

    private bool HasMatch => hasJoinedRoom && (mainRef.isGloryModeOn
        ? Glory.gloryModePhotonHelper.HasMatch
        : Main.gamePlayOn && !mainRef.IsDuelAhead && _members.Count == PlayersOfDuel);

    /// <returns>False when there is no match to go on with.</returns>
    private bool TryMigrate()
    {
        if (!IsMigrating)
        {
            if (!HasMatch)
                return false;
            _opponentId = _members.Find(member => member.UserId != myPlayerId)?.UserId ?? "";
            // A Glory match goes on meanwhile, and the way back to it stays open.
            _migrationEnd = mainRef.isGloryModeOn ? double.PositiveInfinity : World.Time.RealNow + MigrationTimeout;
        }
        hasJoinedRoom = _hasAskedToResume = false;
        _members.Clear();
        return true;
    }

    private void StepMigration()
    {
        if (!IsMigrating)
            return;
        if (World.Time.RealNow > _migrationEnd || mainRef.isGloryModeOn && !Glory.gloryModePhotonHelper.HasMatch)
            GiveUpMigration();
        else if (!IsConnectedAndReady)
            KeepConnecting();
        else if (!_hasAskedToResume)
        {
            _hasAskedToResume = true;
            World.Live.Send(new ResumeRoom(NewRequest(), Player, _room!.Setup, _room.Service, _heard, _lastWin));
        }
    }

    /// <summary>Connects for somebody who waits for it. A service that refuses at once is not asked in every frame.</summary>
    private void KeepConnecting()
    {
        if (World.Time.RealNow < _tryAt)
            return;
        _tryAt = World.Time.RealNow + PauseBetweenTries;
        ConnectToPhoton();
    }

    private void MeetAgain()
    {
        if (mainRef.isGloryModeOn)
        {
            _migrationEnd = 0;
            Glory.gloryModePhotonHelper.ReturnToRoom();
            return;
        }
        if (_members.Find(member => member.UserId == _opponentId) is not { } opponent)
            return;
        _migrationEnd = 0;
        foreach (var text in _said.Skip(opponent.Heard))
            World.Live.Send(new Say(text));
        if (HasClaimed)
            ClaimMatch();
    }

    /// <summary>A player alone in the new room has lost the opponent; one who didn't reach it has lost the room.</summary>
    private void GiveUpMigration()
    {
        _migrationEnd = 0;
        if (hasJoinedRoom)
        {
            mainRef.OpponentDisconnected();
            return;
        }
        ForgetRoom();
        OnLeftRoom();
    }
}

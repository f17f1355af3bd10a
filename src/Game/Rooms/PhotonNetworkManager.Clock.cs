namespace Vostrel.Game;

// The clock that all players of a room share, synchronised with pings.
public sealed partial class PhotonNetworkManager
{
    // At first the game pings often, to catch a fast round trip; later only to correct the drift, and to notice a lost connection.
    private const int EagerAnswers = 6;
    private const double EagerPause = 0.2, Pause = 1;

    /// <summary>Seconds without an answer after which the player sees that the game is reconnecting.</summary>
    private const double AnswerTimeout = 1.5;

    /// <summary>The most that two clocks drift apart, in seconds per second: the older an answer, the less exact it is.</summary>
    private const double Drift = 0.0005;

    private int _answers;
    private double _askAt;
    private double _lastQuestion;

    /// <summary>When the first of the pings that still wait for an answer was sent.</summary>
    private double? _silentSince;
    private double _offset;
    private double _uncertainty;
    private double _measuredAt;
    private double _lastTime;

    /// <summary>Seconds, the same on every device of a room; 0 until the service has answered a ping.</summary>
    public double RoomClock => _answers == 0 ? 0 : _lastTime = Math.Max(_lastTime, World.Time.RealNow + _offset);

    /// <summary>The connection is down or silent, but may come back.</summary>
    internal bool IsReconnecting =>
        World.Live.Transport != null && (!IsConnectedAndReady || IsMigrating || World.Time.RealNow - _silentSince > AnswerTimeout);

    /// <summary>
    /// A time on this device's clock. Everything that others said in the room before then has arrived here, and what this player said
    /// has reached the service.
    /// </summary>
    internal double HeardUntil { get; private set; }

    private double _joinedAt;

    /// <summary>Pings soon, to find out whether the connection is still up.</summary>
    internal void AskSoon() => _askAt = Math.Min(_askAt, World.Time.RealNow + EagerPause);

    private void StepClock()
    {
        if (!IsConnectedAndReady || World.Time.RealNow < _askAt)
            return;
        _askAt = World.Time.RealNow + (_answers < EagerAnswers ? EagerPause : Pause);
        _lastQuestion = World.Time.RealNow;
        _silentSince ??= _lastQuestion;
        World.Live.Send(new AskClock(_lastQuestion));
    }

    /// <summary>The shorter the round trip, the surer the answer: both ways are taken to be equally long.</summary>
    private void SetClock(ClockTold told)
    {
        // A ping from before the player was back in the room says nothing about the messages there.
        if (hasJoinedRoom && told.Asked > _joinedAt)
            HeardUntil = told.Asked;
        var now = World.Time.RealNow;
        _silentSince = told.Asked < _lastQuestion ? _lastQuestion : null;
        var uncertainty = (now - told.Asked) / 2;
        var offset = told.Now - (now + told.Asked) / 2;
        var known = _uncertainty + (now - _measuredAt) * Drift;
        // An answer that contradicts the last one shows that a clock has been moved, or a machine has slept.
        if (_answers++ > 0 && uncertainty > known && Math.Abs(offset - _offset) <= uncertainty + known)
            return;
        (_uncertainty, _measuredAt, _offset) = (uncertainty, now, offset);
    }

    private void ForgetClock()
    {
        _answers = 0;
        _askAt = _lastTime = 0;
        _silentSince = null;
    }
}

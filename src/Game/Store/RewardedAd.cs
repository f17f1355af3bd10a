using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A reward for watching an advertisement, and the cooldown until the next one.</summary>
/// <param name="key">Where the time of the last one is stored.</param>
/// <param name="cooldown">Seconds.</param>
internal sealed class RewardedAd(string key, Func<float> cooldown)
{
    private DateTime? _next;

    /// <summary>Below zero when it can be watched.</summary>
    public TimeSpan Left
    {
        get
        {
            if (_next is not { } next)
                return TimeSpan.MinValue;
            // A clock that was set back must not make the cooldown longer.
            var longest = GameClock.Now.AddSeconds(cooldown());
            if (next > longest)
                _next = next = longest;
            return next - GameClock.Now;
        }
    }

    public bool IsOpen => Left < TimeSpan.Zero;

    /// <summary>Reads when the last one was watched.</summary>
    public void SetUpTime()
    {
        var last = StoredDate.Parse(Stored.GetString(key));
        _next = last == DateTime.MinValue ? null : last.AddSeconds(cooldown());
    }

    public void Take()
    {
        Stored.SetString(key, StoredDate.ToText(GameClock.Now));
        SetUpTime();
    }
}

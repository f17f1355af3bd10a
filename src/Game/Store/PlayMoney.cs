using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The purse that packs are paid from, in place of a real account. It fills with the days on which the game is played,
/// so that money stays something to decide about.
/// </summary>
internal static class PlayMoney
{
    private const string Purse = "PlayMoneyCents", LastDay = "PlayMoneyDay";
    private const int AtFirst = 1000, EachDay = 100;

    public static int Cents => Stored.GetInt(Purse, AtFirst);

    /// <summary>Pays for each day on which the game is played. A clock that was ahead once costs no more than one day's money.</summary>
    public static void CountDay()
    {
        var today = (int)(GameClock.Now - DateTime.UnixEpoch).TotalDays;
        var last = Stored.GetInt(LastDay, today);
        if (last < today)
            Stored.SetInt(Purse, Cents + EachDay);
        Stored.SetInt(LastDay, today);
    }

    /// <returns>False when the purse does not hold that much; nothing has changed then.</returns>
    public static bool TryPay(int cents)
    {
        if (cents > Cents)
            return false;
        Stored.SetInt(Purse, Cents - cents);
        return true;
    }
}

using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Sets the game clock by the server at the start, unless the servers are in maintenance.</summary>
public sealed class COrvikTimeScript : Behaviour
{
    public const string TimeFormat = CZozadiTime.Format;

    /// <summary>A time past it is a fault of the server's; near the end of the calendar every wait would break.</summary>
    private const int LastYear = 2999;

    public static COrvikTimeScript instance = null!;

    /// <summary>The page that ends the start while the servers are in maintenance.</summary>
    public SceneObject? maintenanceObj;

    public CZozadiTime? zozadi_time_data;

    public DateTime getCurrentTime() => GameClock.Now;

    public void FetchTimeFromServer() =>
        COrvikNetworkManager.instance.CheckInternet(
            online =>
            {
                if (online)
                    StartCoroutine(COrvikNetworkManager.Guard(GetTime(), AskForRetry));
                else
                    AskForRetry();
            },
            showLoading: false);

    public void OnGettingTime(DateTime serverTime)
    {
        GameClock.SetServerTime(serverTime);
        CRemoteConfigHelper.instance.InitValues();
    }

    protected override void Created() => instance = this;

    private IEnumerator<Wait> GetTime()
    {
        var request = COrvikNetworkManager.Get(Routes.Time);
        yield return Wait.Until(request);

        if (request.Error != null || !WebRecord.TryParse(request.Text, out zozadi_time_data))
            AskForRetry();
        else if (zozadi_time_data.m_maintenance == 1)
            maintenanceObj?.SetActive(true);
        else if (DateTime.TryParseExact(zozadi_time_data.m_serverTime, TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            && time.Year <= LastYear)
            OnGettingTime(time);
        else
            AskForRetry();
    }

    private static void AskForRetry() =>
        CommonNoInternetDialog.instance.EnableNoInternetObj(COrvikNetworkManager.NETWORK_CALLID.GET_TIME);
}

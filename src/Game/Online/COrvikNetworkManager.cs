using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The game's client of its servers. Each request is a coroutine that stores what it learned, takes the next
/// step itself, or has the no-internet dialog offer to try again. Each subject has a file of its own.
/// </summary>
public sealed partial class COrvikNetworkManager : Behaviour
{
    /// <summary>What the no-internet dialog can try again.</summary>
    public enum NETWORK_CALLID
    {
        GETPROFILE,
        UPDATE_PROFILE,
        POSTSCORE_PVP,
        POSTSCORE_GLORY,
        PURCHASE_PRODUCT,
        OKCLICK_NOTIFICATION,
        GET_TIME,
        GET_DATA_1,
        GET_DATA_2,
        GET_DATA_3,
        GET_DATA_4,
        GET_DATA_5,
        ON_PVP_BATTLE_CLICK,
        ON_GLORY_BATTLE_CLICK,
        PWF_CREATE_ROOM,
        PWF_JOIN_ROOM,
        DELETE_PROFILE_SETTINGS,
        START_ASSET_BUNDLE,
        SHOOT_PLAYER,
        FIRE_BUTTON,
        UPDATE_MISC,
        UPDATE_SMALL_PANEL,
        BUY_GUN_BUTTON,
        RIGHT_PANEL_EQUIP,
        RIGHT_PANEL_BUY_ITEM,
        NO_INTERNET_GLORY_LEADERBOARD,
        NO_INTERNET_PVP_LEADERBOARD,
    }

    public static COrvikNetworkManager instance = null!;

    /// <summary>The page that warns of a server whose connection isn't encrypted.</summary>
    public SceneObject insecureServerObj = null!;

    /// <summary>The call that failed last.</summary>
    public static NETWORK_CALLID currentCallId;

    /// <summary>The key for a value that only holds for the current server.</summary>
    internal static string OfThisServer(string name) =>
        // No colon in the address, because files are named like this as well.
        World.Current.Web.Server == WebClient.HomeServer ? name : $"{name}@{World.Current.Web.Server.Replace(':', '_')}";

    /// <summary>The game clock.</summary>
    public static DateTime getCurrentTime() => GameClock.Now;

    /// <summary>A request to one of the game's servers.</summary>
    public static WebRequest Get(string path, params ReadOnlySpan<(string Key, string Value)> query)
    {
        // Anybody who knows the ids in a query can act as that player, so they are kept out of the log.
        Log.Write($"GET {path}");
        return World.Current.Web.Get(path, query);
    }

    /// <summary>A form for one of the game's servers.</summary>
    public static WebRequest Post(string path, params ReadOnlySpan<(string Key, string Value)> form)
    {
        Log.Write($"POST {path}");
        return World.Current.Web.Post(path, form);
    }

    /// <summary>Whether a request failed for want of a connection.</summary>
    public static bool IsNoConnection(string? error) =>
        error != null && (error.Contains(Main.NoInternetResponse) || error.Contains(Main.SlowInternetResponse));

    /// <summary>Checks whether the servers can be reached, and calls back once.</summary>
    public void CheckInternet(Action<bool> action, bool showLoading) => StartCoroutine(CheckInternetConnection(action, showLoading));

    /// <summary>From the end of the sign-in to the menu: time, game data, profile. Each step starts the next.</summary>
    public void InitStartCalls()
    {
        if (World.Web.IsPrivate || Stored.GetBool(OfThisServer(InsecureServerPage.AcceptedKey)))
            COrvikTimeScript.instance.FetchTimeFromServer();
        else
            insecureServerObj.SetActive(true);
    }

    protected override void Created()
    {
        instance = this;
        // The first leaderboard of every run comes from the server, not from the cache.
        DeleteTimeKey(DuelBoard);
        DeleteTimeKey(GloryBoard);
        LoadDueScores();
    }

    protected override void Frame()
    {
        SendFirebaseToken();
        StepSave();
        if (Main.calledStartMain)
            LookForNewerProfile();
    }

    protected override void Quitting() => FinishSaves();

    private static IEnumerator<Wait> CheckInternetConnection(Action<bool> action, bool showLoading)
    {
        if (showLoading)
            CommonNoInternetDialog.instance.EnableLoadingObj();
        var request = World.Current.Web.Get(Routes.Home);
        yield return Wait.Until(request);

        if (showLoading)
            CommonNoInternetDialog.instance.DisableLoadingObj();
        action(request.Error == null);
    }

    /// <summary>Runs a step of the start. If it throws, <paramref name="afterFault"/> offers a way on instead of a frozen screen.</summary>
    internal static IEnumerator<Wait> Guard(IEnumerator<Wait> steps, Action afterFault)
    {
        while (true)
        {
            try
            {
                if (!steps.MoveNext())
                    yield break;
            }
            catch (Exception failure)
            {
                World.Current.Report("A step of the start", failure);
                afterFault();
                yield break;
            }
            yield return steps.Current;
        }
    }

    private static void AskForRetry(NETWORK_CALLID call) => CommonNoInternetDialog.instance.EnableNoInternetObj(call);
}

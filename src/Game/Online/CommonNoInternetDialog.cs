using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

/// <summary>
/// The dialog for an online action that has failed. Its Retry button repeats exactly that action. This class also
/// owns the loading spinner.
/// </summary>
public sealed class CommonNoInternetDialog : Behaviour
{
    public static CommonNoInternetDialog instance = null!;

    /// <summary>Shown while an action waits for its answer.</summary>
    public SceneObject loadingObj = null!;

    /// <summary>The dialog itself.</summary>
    public SceneObject noInternetObj = null!;

    internal Text Heading = null!;
    internal Text Reason = null!;

    /// <summary>Goes on without the server: the player can still look around, buy, shoot and leave. Hidden during the steps of the start.</summary>
    public Button goOnButton = null!;

    /// <summary>Takes its place during the steps of the start: full screen has no other way out.</summary>
    internal Button quitButton = null!;

    /// <summary>The server has refused the last call, so the connection is not to blame.</summary>
    internal bool IsRefusal { get; private set; }

    /// <summary>The term that says why the servers can't be reached.</summary>
    internal static string ConnectionFault => World.Current.Web.CertificateFault switch
    {
        CertificateFault.Untrusted => "Certificate untrusted",
        CertificateFault.Expired => "Certificate expired",
        CertificateFault.OtherName => "Certificate of another",
        _ => "No connection text",
    };

    private Action? _goOn;

    private readonly Dictionary<NETWORK_CALLID, Action> _retries = new()
    {
        [NETWORK_CALLID.GETPROFILE] = () => COrvikNetworkManager.instance.GetProfileStart(),
        [NETWORK_CALLID.UPDATE_PROFILE] = () => COrvikNetworkManager.instance.UpdateProfile(),
        [NETWORK_CALLID.POSTSCORE_PVP] = () => COrvikNetworkManager.instance.SendScores(),
        [NETWORK_CALLID.POSTSCORE_GLORY] = () => COrvikNetworkManager.instance.SendScores(),
        [NETWORK_CALLID.PURCHASE_PRODUCT] = () => Main.purchaseProduct(Main.purchasingProductID),
        [NETWORK_CALLID.GET_TIME] = () => COrvikTimeScript.instance.FetchTimeFromServer(),
        [NETWORK_CALLID.GET_DATA_1] = () => CRemoteConfigHelper.instance.GetDataFromJSON1(),
        [NETWORK_CALLID.GET_DATA_2] = () => CRemoteConfigHelper.instance.GetDataFromJSON2(),
        [NETWORK_CALLID.GET_DATA_3] = () => CRemoteConfigHelper.instance.GetDataFromJSON3(),
        [NETWORK_CALLID.GET_DATA_4] = () => CRemoteConfigHelper.instance.GetDataFromJSON4(),
        [NETWORK_CALLID.GET_DATA_5] = () => CRemoteConfigHelper.instance.GetDataFromJSON5(),
    };

    /// <summary>Says how an action that belongs to a page is tried again; the newest page of its kind counts.</summary>
    public void SetRetry(NETWORK_CALLID callType, Action retry) => _retries[callType] = retry;

    /// <param name="reason">The term that says what went wrong; null when it is the connection.</param>
    /// <param name="goOn">Runs when the player continues without the server.</param>
    public void EnableNoInternetObj(NETWORK_CALLID callType, string? reason = null, Action? goOn = null)
    {
        // The menu makes these requests in passing, and repeats them. Their failure neither covers the way to a match nor takes
        // the dialog from somebody who waits for its answer.
        if (callType is NETWORK_CALLID.UPDATE_PROFILE or NETWORK_CALLID.UPDATE_MISC
            && (LoadManager.sceneToLoad == MatchScene.Name || logicScript.instance.Alive() is { IsBoundForMatch: true }
                || noInternetObj.IsActive && _goOn != null))
            return;

        IsRefusal = reason != null;
        Heading.Object.SetActive(!IsRefusal);
        Reason.Says(reason ?? ConnectionFault);
        currentCallId = callType;
        _goOn = goOn;
        goOnButton.Object.SetActive(!IsOfStart(callType));
        quitButton.Object.SetActive(IsOfStart(callType));
        noInternetObj.SetActive(true);
        World.Interface.Focus(noInternetObj.GetAllBelow<Button>()[0]);
    }

    public void DisableNoInternetObj() => noInternetObj.SetActive(false);

    public void EnableLoadingObj() => loadingObj.SetActive(true);

    public void DisableLoadingObj() => loadingObj.SetActive(false);

    public void OnRetryClick()
    {
        DisableNoInternetObj();
        if (_retries.TryGetValue(currentCallId, out var retry))
            retry();
        else
            Log.Write("ERROR : CALL ID NOT SET");
        COrvikNetworkManager.instance.AskForDueScore();
    }

    public void OnGoOnClick()
    {
        DisableNoInternetObj();
        _goOn?.Invoke();
        COrvikNetworkManager.instance.AskForDueScore();
    }

    protected override void Created() => instance = this;

    private static bool IsOfStart(NETWORK_CALLID call) =>
        call is NETWORK_CALLID.GETPROFILE or (>= NETWORK_CALLID.GET_TIME and <= NETWORK_CALLID.GET_DATA_5) or NETWORK_CALLID.START_ASSET_BUNDLE;
}

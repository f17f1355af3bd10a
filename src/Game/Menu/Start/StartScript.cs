using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Takes the game from its first frame to the menu: intro, sign-in, the chain of requests to the servers, and the
/// choice between saved profiles where there is one. Each link is a flag that the next frame looks at.
/// </summary>
public sealed partial class StartScript : Behaviour
{
    private const int NETWORK_AUTHENTICATION_SUCCESSFULL = 1;
    private const int NETWORK_AUTHENTICATION_FAILURE = 2;
    private const float SplashSeconds = 5;

    /// <summary>Opacity per second.</summary>
    private const float FadeSpeed = 0.5f;

    /// <summary>The opacity that the last frame starts with for a player who skips the intro.</summary>
    private const float SkippedIntroAlpha = 0.7f;

    public static StartScript instance = null!;

    public bool orvikSplashOn;
    public SceneObject orvikSplash = null!;

    /// <summary>The moving title of the intro.</summary>
    public SceneObject introTitle = null!;

    /// <summary>The intro's last frame, which stays until the menu is there.</summary>
    public CanvasGroup sameAsIntroCanvasObj = null!;

    /// <summary>The game manager, inactive until the intro is over.</summary>
    public Main mainScriptRef = null!;

    public bool langIsSet;
    public bool videoEnded;
    public bool allLoadingDone;
    public SceneLoad? async;

    private float timeCounterSplash;
    private float alpahVal;
    private bool doOnceVideoEnded;
    private bool startFadeIn;
    private bool loadedFromAssetBundle;
    private bool doOnceAssetBundleLoad;
    private bool doOnceActionOnAllTransitionOver;
    private bool doOnceOnNetworkStatus;

    public void setLang(int lang)
    {
        Localization.Choose(lang);
        langIsSet = true;
    }

    /// <summary>Goes on when the servers can be reached; the maps themselves come with the game.</summary>
    public void TriggerAssetBundleLoad()
    {
        // The scene has a loading indicator of its own.
        COrvikNetworkManager.instance.CheckInternet(
            connected =>
            {
                if (connected)
                    OnAssetBundleLoadComplete();
                else
                    CommonNoInternetDialog.instance.EnableNoInternetObj(COrvikNetworkManager.NETWORK_CALLID.START_ASSET_BUNDLE);
            },
            showLoading: false);
    }

    public void OnAssetBundleLoadComplete() => loadedFromAssetBundle = true;

    public void StartAuthentication()
    {
        mainScriptRef.Object.SetActive(true);
        Main.instance.registerPlayServicesListeners();
    }

    public void StartMainScene() => World.Tweens.Call(1, () => StartCoroutine(StartLoad()), Object);

    /// <summary>Skips the intro, on a click or a key.</summary>
    public void SkipIntro()
    {
        if (doOnceVideoEnded)
            return;
        videoEnded = true;
        alpahVal = SkippedIntroAlpha;
        // The title would go on moving under the last frame.
        introTitle.SetActive(false);
        EndSplash();
    }

    protected override void Created() => instance = this;

    protected override void FirstFrame()
    {
        Log.Enabled = false;
        Stored.SetBool("ShowMenuAchvmnt", true);
        orvikSplash.SetActive(orvikSplashOn);
        if (Stored.GetInt(Localization.ChosenKey) != 0 || Localization.HasDeviceLanguage)
            langIsSet = true;
        else
            setLang(0);
        CommonNoInternetDialog.instance.SetRetry(COrvikNetworkManager.NETWORK_CALLID.START_ASSET_BUNDLE, TriggerAssetBundleLoad);
    }

    protected override void Frame()
    {
        var input = World.Input;
        if (input.IsPressed(Key.Escape) && !UIManager.GoBack() || input.IsPressed(Key.Enter) || input.IsPressed(Key.Space) || input.IsButtonDown(0))
            SkipIntro();

        if (orvikSplashOn && (timeCounterSplash += Time.Delta) > SplashSeconds)
            EndSplash();
        if (videoEnded && !doOnceVideoEnded)
        {
            sameAsIntroCanvasObj.Object.SetActive(true);
            doOnceVideoEnded = startFadeIn = true;
        }
        if (startFadeIn)
        {
            FadeIn();
            return;
        }
        if (!langIsSet || !allLoadingDone)
            return;

        if (!loadedFromAssetBundle)
        {
            if (!doOnceAssetBundleLoad)
                TriggerAssetBundleLoad();
            doOnceAssetBundleLoad = true;
            return;
        }
        if (!doOnceActionOnAllTransitionOver)
        {
            doOnceActionOnAllTransitionOver = true;
            StartAuthentication();
        }
        if (!doOnceOnNetworkStatus)
            StartChain();
        FollowChain();
    }

    private void EndSplash()
    {
        orvikSplash.SetActive(false);
        orvikSplashOn = false;
    }

    private void FadeIn()
    {
        if (alpahVal < 1)
        {
            alpahVal += FadeSpeed * Time.Delta;
        }
        else
        {
            alpahVal = 1;
            startFadeIn = false;
            allLoadingDone = true;
        }
        sameAsIntroCanvasObj.Alpha = Math.Min(alpahVal, 1);
    }

    /// <summary>Starts the requests to the servers once the sign-in is done or has failed.</summary>
    private void StartChain()
    {
        if (NETWORK_STATUS is not (NETWORK_AUTHENTICATION_SUCCESSFULL or NETWORK_AUTHENTICATION_FAILURE))
            return;

        doOnceOnNetworkStatus = true;
        if (NETWORK_STATUS == NETWORK_AUTHENTICATION_FAILURE && !Main.instance.HasZozadiUserID())
            Main.instance.SetOrvikZozadiUserID(Main.instance.GetOrvikZozadiDeviceID());
        COrvikNetworkManager.instance.InitStartCalls();
    }

    private void FollowChain()
    {
        var (main, network) = (Main.instance, COrvikNetworkManager.instance);
        if (main.startLoadingMainSceneFromStartScene)
        {
            main.startLoadingMainSceneFromStartScene = false;
            StartManager(main, network);
        }
        if (network.restoreForBothProfiles)
        {
            network.restoreForBothProfiles = false;
            ShowBothProfiles(network);
        }
        if (main.restoreProfileFromStart)
        {
            main.restoreProfileFromStart = false;
            ShowProfile(network);
        }
    }

    private void StartManager(Main main, COrvikNetworkManager network)
    {
        try
        {
            main.StartMain();
            if (network.callResetProfileAfterMain)
            {
                network.callResetProfileAfterMain = false;
                main.resetProfile();
            }
            StartMainScene();
        }
        catch (Exception failure)
        {
            World.Report("Starting the game manager", failure);
            var dialog = CommonNoInternetDialog.instance;
            dialog.SetRetry(COrvikNetworkManager.NETWORK_CALLID.START_ASSET_BUNDLE, () => main.startLoadingMainSceneFromStartScene = true);
            dialog.EnableNoInternetObj(COrvikNetworkManager.NETWORK_CALLID.START_ASSET_BUNDLE);
        }
    }

    private IEnumerator<Wait> StartLoad()
    {
        async = World.Scenes.LoadAsync(MenuScene.Name);
        yield return Wait.Until(async);
    }
}

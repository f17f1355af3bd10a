using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The controller of the menu: its cover, its sounds, and the steps that belong to no single page.</summary>
public sealed partial class logicScript : Behaviour
{
    private const float CoverSeconds = 0.7f;

    public static logicScript? instance;

    /// <summary>Lies over everything while the menu comes or goes.</summary>
    public CanvasGroup loadingCanvas = null!;

    private bool doonceloadatstart;
    private bool doonceLoadingcanvas;

    private static StoredSettings Stored => World.Current.Settings;

    /// <summary>The sound of a button.</summary>
    public static void Click() => instance.Alive()?.primaryClickSound.Play();

    protected override void Created()
    {
        instance = this;
        handleLogicsMusic();
        handleLogicsSFX();
        PrepareMusic();
    }

    protected override void Frame()
    {
        if (!doonceloadatstart)
        {
            doonceloadatstart = true;
            loadAtStart();
        }
        else if (!doonceLoadingcanvas)
        {
            doonceLoadingcanvas = true;
            World.Tweens.Value(1, 0, CoverSeconds, alpha => loadingCanvas.Alpha = alpha, Object)
                .Ease(Ease.InOutQuad)
                .Then(() => loadingCanvas.Object.SetActive(false));
        }
        StartMusic();
        StepBackKey();
        updateTopBarCoins();
        drawTopBar();
    }

    /// <summary>What is due each time that the menu is entered.</summary>
    private void loadAtStart()
    {
        Main.isLoadingOn = false;
        Main.fromInGameToMenu = false;
        Time.Scale = 1;
        ChooseRankNames();
        World.Input.WantsCapture = false;
        CGameFSM.S_FSM!.m_UIManager.ShowPage(UIPage.EUIPageId.MAIN_MENU_PAGE);
        Main.firstTimeForMenu = false;
        if (Main.instance.Alive()?.HasZozadiUserID() == true)
            COrvikNetworkManager.instance.Alive()?.GetServerNotification();
    }
}

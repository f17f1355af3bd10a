using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The controller of the menu: its cover, its sounds, and the steps that belong to no single page.</summary>
public sealed partial class logicScript : Behaviour
{
    private const float CoverSeconds = 0.7f;

    public static logicScript? instance;

    /// <summary>Lies over everything while the menu comes or goes.</summary>
    public CanvasGroup loadingCanvas = null!;

    public UiRect menuTitle = null!;

    /// <summary>The intro's title, which flies to the menu's when the menu first comes.</summary>
    public UiRect? introTitle;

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
            BringTitle();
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
        Main.ForgetMatch();
        Time.Scale = 1;
        ChooseRankNames();
        World.Input.WantsCapture = false;
        CGameFSM.S_FSM!.m_UIManager.ShowPage(UIPage.EUIPageId.MAIN_MENU_PAGE);
        Main.firstTimeForMenu = false;
        if (Main.instance.Alive()?.HasZozadiUserID() == true)
            COrvikNetworkManager.instance.Alive()?.GetServerNotification();
    }

    private void BringTitle()
    {
        if (introTitle is not { } title)
            return;
        var place = menuTitle.Object.Add<CanvasGroup>(group => group.Alpha = 0);
        var (from, to) = (title.WorldBounds, menuTitle.WorldBounds);
        World.Tweens.Scale(title.Object, new Vector3((to.Z - to.X) / (from.Z - from.X)), CoverSeconds).Ease(Ease.InOutQuad);
        World.Tweens.Move(title.Object, new Vector3(to.X + to.Z, to.Y + to.W, 0) / 2, CoverSeconds).Ease(Ease.InOutQuad).Then(() =>
        {
            place.Alpha = 1;
            title.Object.Parent!.Destroy();
        });
    }
}

using System.Numerics;
using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>Handles the main menu's mode buttons, and resets the menu each time that it is shown.</summary>
public sealed partial class NewUI_MainMenu : Behaviour
{
    /// <summary>Below this aspect ratio, the window's width limits the size of the mode buttons.</summary>
    private const float NarrowAspect = 1.4f;

    public static NewUI_MainMenu? instance;

    public AspectFitter ModesPanelAspectRatio = null!;
    public Button PVP_ModeButton = null!;
    public Button Glory_ModeButton = null!;
    public Button Play_with_Friends_Button = null!;
    public Button Campaign_ModeButton = null!;

    /// <summary>Holds the buttons of all modes but the duel.</summary>
    public SceneObject OtherModes = null!;

    // The lobby's buttons, where there are any.
    public Button? Armory_Button;
    public Button? Upgrade_Button;
    public Button? Gears_Button;

    private static CGameFSM Fsm => CGameFSM.S_FSM!;
    private static UIManager Pages => Fsm.m_UIManager;

    private Button?[] Modes => [PVP_ModeButton, Glory_ModeButton, Play_with_Friends_Button, Campaign_ModeButton];
    private Button?[] Lobby => [Armory_Button, Upgrade_Button, Gears_Button];

    // While the camera is on its way to one of the lobby's pages, no mode's page opens: the two would lie over each other.

    public void CLick_PVP()
    {
        if (logicScript.instance!.IsPageButtonBusy)
            return;
        Main.instance.isGloryModeOn = false;
        var menu = logicScript.instance!;
        if (menu.Has_ClickedOnPVP)
            (menu.Has_ClickedOnPVP, menu.TUT_inide_PVP) = (false, true);
        Leave(1, "MAINMENU_PVP_CLICK");
        Open(EUIPageId.PVP_PAGE, EUIPageId.MAIN_MENU_PAGE);
    }

    /// <summary>The menu stays beneath: the Glory page hides both when it closes.</summary>
    public void CLick_GLORY()
    {
        if (logicScript.instance!.IsPageButtonBusy)
            return;
        Leave(2, "MAINMENU_GLORY_CLICK");
        Open(EUIPageId.GLORY_PAGE);
        if (!EndGloryLesson())
            return;
        logicScript.instance!.Teach("Tutorial_14");
        Fsm.Turn_On_Blinker(LessonMarks.GloryBattle);
    }

    public void CLick_PLAY_WITH_FRIENDS()
    {
        if (logicScript.instance!.IsPageButtonBusy)
            return;
        Main.instance.IsPWFMode = true;
        Leave(3, "MAINMENU_PWF_CLICK");
        Open(EUIPageId.PLAY_WITH_FRIENDS, EUIPageId.COMMONBG, EUIPageId.MAIN_MENU_PAGE);
    }

    public void CLick_CAMPAING()
    {
        if (logicScript.instance!.IsPageButtonBusy)
            return;
        Leave(4, "MAINMENU_CAMPAING_CLICK");
        Open(EUIPageId.CAMPAIGN, EUIPageId.MAIN_MENU_PAGE);
    }

    protected override void Created() => instance = this;

    protected override void Enabled()
    {
        foreach (var button in Modes.Concat(Lobby))
            button?.Object.LocalScale = Vector3.One;
        OtherModes.SetActive(
            Offer(Glory_ModeButton, EUIPageId.GLORY_PAGE)
            | Offer(Play_with_Friends_Button, EUIPageId.PLAY_WITH_FRIENDS)
            | Offer(Campaign_ModeButton, EUIPageId.CAMPAIGN));
        ModesPanelAspectRatio.Mode = World.Screen.Aspect < NarrowAspect ? AspectMode.WidthDecides : AspectMode.HeightDecides;

        Main.instance.IsPWFMode = false;
        Fsm.ONPageNo = 0;
        Fsm.Top_Left_MainMenuPanel?.SetActive(true);
        StepLessons();
        // The first match of all teaches what a mission takes for granted.
        if (Main.tutorialOn)
            Switch(false, Campaign_ModeButton);
        Main.logEvent("MAIN_MENU", 1);
    }

    protected override void Disabled()
    {
        EndWindLesson();
        if (_pointsAtGlory)
            EndGloryLesson();
    }

    private static bool Has(EUIPageId page) => Pages.GetPageByEnum(page) != null;

    /// <summary>Shows a mode's button if the menu has the mode's page.</summary>
    private static bool Offer(Button button, EUIPageId page)
    {
        button.Object.SetActive(Has(page));
        return button.Object.IsActiveSelf;
    }

    private static void Leave(int mode, string analyticsEvent)
    {
        Fsm.ONPageNo = mode;
        Fsm.Top_Left_MainMenuPanel?.SetActive(false);
        var menu = logicScript.instance!;
        menu.PlaySoldierStand();
        menu.HideMainMenuObjects();
        Main.logEvent(analyticsEvent, 1);
    }

    private static void Open(EUIPageId page, params ReadOnlySpan<EUIPageId> hidden)
    {
        Pages.ShowPage(page);
        logicScript.instance!.modeView = Pages.GetPageByEnum(page)?.Object.Find(Stage.ViewPath)?.Rect;
        foreach (var other in hidden)
            Pages.HidePage(other);
    }
}

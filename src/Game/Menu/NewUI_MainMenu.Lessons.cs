using Vostrel.Engine;

namespace Vostrel.Game;

// The tutorial in the main menu. Each lesson switches buttons on or off; where two disagree, the one that StepLessons calls last wins.
public sealed partial class NewUI_MainMenu
{
    private const float OffAlpha = 0.4f;
    private const int FriendsPicture = 8;

    private bool _pointsAtGlory;

    private void StepLessons()
    {
        // With the lessons on Glory and friends switched off, they are over even for a player who stopped in the middle of them.
        if (Stored.Has(Play_With_Friends.Lesson) ? Fsm.Disable_GloryPWF_Tutorial : Lessons.IsBarrelLessonDone)
            Stored.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Over);
        if (!Stored.GetBool(logicScript.WindLesson))
            Stored.SetBool(logicScript.WindLesson, false);

        var menu = logicScript.instance!;
        StepRifleLesson(menu);
        if (menu.Tut_onGloryModeClick)
            StepGloryLesson(menu);
        if (!menu.Tut_onGloryModeClick)
            StepFriendsLesson(menu);
        if (Lessons.IsWindDue)
            BeginWindLesson(menu);
    }

    private void StepRifleLesson(logicScript menu)
    {
        if (menu.buyRifleMainPageBattleOn)
        {
            LeaveOnly(PVP_ModeButton);
            return;
        }
        // Also switches the buttons on again, once neither lesson points at this page.
        Switch(!menu.buyRifleMainPageOn && !menu.buyUpgradeMainPageOn, Modes);
        Switch(!menu.buyUpgradeMainPageOn, Armory_Button);
        Switch(!menu.buyRifleMainPageOn, Upgrade_Button);
        Switch(!menu.buyRifleMainPageOn && !menu.buyUpgradeMainPageOn, Gears_Button);
    }

    private void StepGloryLesson(logicScript menu)
    {
        if (!Fsm.Disable_GloryPWF_Tutorial)
        {
            _pointsAtGlory = true;
            LeaveOnly(Glory_ModeButton);
            Fsm.Turn_On_Blinker(LessonMarks.Glory);
            menu.Teach("Tutorial_13.2");
            return;
        }

        menu.Tut_onGloryModeClick = menu.buySVDTutorialOn = menu.buyUpgradeMainPageBattleOn = false;
        menu.tutorialBarCanvas.Object.SetActive(false);
        Fsm.Turn_Off_All_Tutorial();
        Fsm.DisableBlinkerTutorial(LessonMarks.UpgradesBack);
        Stored.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Over);
        Lessons.IsBarrelLessonDone = true;
        Main.CountTutorialStep();
        COrvikNetworkManager.instance.Alive()?.UpdateProfile();
    }

    private void StepFriendsLesson(logicScript menu)
    {
        switch (Stored.GetInt(Play_With_Friends.Lesson))
        {
            case Play_With_Friends.Due:
                Fsm.Turn_Off_All_Tutorial();
                Fsm.TutorialObjs.ElementAtOrDefault(FriendsPicture)?.SetActive(true);
                LeaveOnly(Play_with_Friends_Button);
                menu.Teach("Tutorial_14.1");
                Fsm.Turn_On_Blinker(LessonMarks.Friends);
                break;
            case Play_With_Friends.Over:
                Fsm.Turn_Off_blinker();
                Fsm.DisableBlinkerTutorial(LessonMarks.Friends);
                Fsm.DisableBlinkerTutorial(LessonMarks.UpgradesBack);
                Fsm.Turn_Off_All_Tutorial();
                break;
        }
    }

    private void BeginWindLesson(logicScript menu)
    {
        // A friend may wait in a room; the lesson can wait for the next press on Duel.
        Switch(true, PVP_ModeButton, Play_with_Friends_Button);
        Switch(false, Glory_ModeButton);
        Switch(false, Lobby);
        Fsm.Turn_On_Blinker(LessonMarks.Duel);
        menu.Teach("Tutorial_16");
    }

    /// <summary>Ends the lesson on Glory once the player has found its page, or left the main menu.</summary>
    /// <returns>False when there was no such lesson.</returns>
    private bool EndGloryLesson()
    {
        _pointsAtGlory = false;
        if (logicScript.instance.Alive() is not { Tut_onGloryModeClick: true } menu || CGameFSM.S_FSM.Alive() is not { } fsm)
            return false;
        menu.Tut_onGloryModeClick = false;
        menu.tutorialBarCanvas.Object.SetActive(false);
        fsm.DisableBlinkerTutorial(LessonMarks.Glory);
        return true;
    }

    /// <summary>Removes what pointed at the duel button when the main menu closes.</summary>
    private static void EndWindLesson()
    {
        // Nothing to remove if the whole scene is being unloaded, or the lesson isn't due.
        if (logicScript.instance.Alive() is not { } menu || CGameFSM.S_FSM.Alive() is not { } fsm
            || Main.playerStats.totalWins < Main.winsUntilWind || Main.windDistancetutorialOn)
            return;
        fsm.DisableBlinkerTutorial(LessonMarks.Duel);
        fsm.Turn_Off_blinker();
        menu.tutorialBarCanvas.Object.SetActive(false);
    }

    /// <summary>Switches every button off but the one that the lesson is about.</summary>
    private void LeaveOnly(Button button)
    {
        Switch(false, [.. Modes, .. Lobby]);
        Switch(true, button);
    }

    /// <summary>Switches buttons on or off. Those that are off don't react, and are drawn fainter.</summary>
    private static void Switch(bool on, params ReadOnlySpan<Button?> buttons)
    {
        foreach (var button in buttons)
        {
            if (button == null)
                continue;
            button.IsEnabled = on;
            (button.Object.Get<CanvasGroup>() ?? button.Object.Add<CanvasGroup>()).Alpha = on ? 1 : OffAlpha;
        }
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// How far the lobby's lessons have come; the pages of the modes take part in them.
public sealed partial class logicScript
{
    /// <summary>The line at the foot of the menu in which a lesson speaks.</summary>
    public Canvas tutorialBarCanvas = null!;

    public Text tutorialBarText = null!;

    /// <summary>The rifle lesson points at the armoury.</summary>
    public bool buyRifleMainPageOn;

    /// <summary>The rifle lesson runs.</summary>
    public bool buySVDTutorialOn;

    /// <summary>The barrel lesson is back at the main menu.</summary>
    public bool buyUpgradeMainPageBattleOn;

    /// <summary>A lesson waits for the duel button.</summary>
    public bool Has_ClickedOnPVP;

    /// <summary>A lesson has led to the duel's page.</summary>
    public bool TUT_inide_PVP;

    /// <summary>A lesson waits for the Glory button.</summary>
    public bool Tut_onGloryModeClick;

    /// <summary>Opens the lesson's line and types a text into it.</summary>
    public void Teach(string text)
    {
        tutorialBarCanvas.Object.SetActive(true);
        tutorialBarCanvas.Object.Get<LessonPlace>()?.Settle();
        InGameMenu.setText_Animated(tutorialBarText, text, 0.02f);
    }
}

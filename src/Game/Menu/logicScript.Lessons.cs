using Vostrel.Engine;

namespace Vostrel.Game;

// The state of the lobby's tutorial, in which the pages of the modes take part.
public sealed partial class logicScript
{
    /// <summary>The bar with the tutorial's text.</summary>
    public Canvas tutorialBarCanvas = null!;

    public Text tutorialBarText = null!;

    /// <summary>The rifle lesson points at the armoury.</summary>
    public bool buyRifleMainPageOn;

    /// <summary>The rifle lesson runs.</summary>
    public bool buySVDTutorialOn;

    /// <summary>Never set.</summary>
    public bool buyUpgradeMainPageBattleOn;

    /// <summary>A lesson waits for the duel button.</summary>
    public bool Has_ClickedOnPVP;

    /// <summary>A lesson has led to the duel's page.</summary>
    public bool TUT_inide_PVP;

    /// <summary>A lesson waits for the Glory button.</summary>
    public bool Tut_onGloryModeClick;

    /// <summary>The term that the tutorial's bar shows.</summary>
    private string _lesson = "";

    /// <summary>Opens the tutorial's bar and types a term's text into it.</summary>
    public void Teach(string term)
    {
        _lesson = term;
        tutorialBarCanvas.Object.SetActive(true);
        tutorialBarCanvas.Object.Get<LessonPlace>()?.Settle();
        InGameMenu.setText_Animated(tutorialBarText, Term(term), 0.02f);
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// The first match of all: look, find, raise the scope, fire.
public sealed partial class InGameMenu
{
    public readonly int TUT_NORMAL_VIEW = 1000;
    public readonly int TUT_BINOCULAR_VIEW = 2000;
    public readonly int TUT_SCOPE_VIEW = 3000;
    public readonly int TUT_FIRE_BUTTON = 4000;
    public readonly int TUT_USE_PILL = 5000;
    public readonly int TUT_WIND_VIEW = 6000;
    public readonly int TUT_DISTANCE_VIEW = 7000;
    public readonly int TUT_TEXT_VIEW = 8000;

    public readonly int TUT_TEXT_NORMAL_DONE = 1;
    public readonly int TUT_TEXT_BINO_START = 2;
    public readonly int TUT_TEXT_BINO_DONE = 3;
    public readonly int TUT_TEXT_SCOPE_START = 4;
    public readonly int TUT_TEXT_SCOPE_DONE = 5;
    public readonly int TUT_TEXT_FIRE_START = 6;
    public readonly int TUT_TEXT_FIRE_DONE = 7;
    public readonly int TUT_TEXT_PILL_START = 8;
    public readonly int TUT_TEXT_PILL_DONE = 9;
    public readonly int TUT_TEXT_IN_BINO = 10;
    public readonly int TUT_TEXT_IN_SCOPE = 11;
    public readonly int TUT_TEXT_WELCOME_PLAYER = 12;
    public readonly int TUT_TEXT_HEALTH_BAR = 13;
    public readonly int TUT_TUTORIAL_END = 14;
    public readonly int TUT_TEXT_INTEL = 15;
    public readonly int TUT_TEXT_INTEL_TRAINGLE = 16;
    public readonly int TUT_TEXT_INTEL_REDDOT = 17;
    public readonly int TUT_TEXT_INTEL_LOCATE = 18;
    public readonly int TUT_TUTORIAL_END_KILL = 19;
    public readonly int TUT_TUTORIAL_END_HEALTHBARS = 20;
    public readonly int TUT_TUTORIAL_END_HEALTHBAR_ROUND = 21;
    public readonly int TUT_WIND_START_TEXT = 22;
    public readonly int TUT_WIND_START_TEXT1 = 23;
    public readonly int TUT_WIND_BLINK_WIND = 24;
    public readonly int TUT_WIND_BLINK_WIND_REDDOT = 25;
    public readonly int TUT_WIND_AIM_AND_FIRE = 26;
    public readonly int TUT_DISTANCE_START = 27;
    public readonly int TUT_WINDDISTANCE_END = 28;
    public readonly int TUT_TEXT_ENEMY_SHOOTING_YOU = 150;
    public readonly int TUT_TEXT_ENEMY_SPOTTED_YOU = 160;
    public readonly int TUT_TEXT_BE_ALERT_AND_FIND_ENEMY = 170;
    public readonly int TUT_CONTINUE_CLICK_BINO_TO_SPOT = 180;
    public readonly int TUT_CONTINUE_LOOK_INTOCIRCULAR_AREA = 190;
    public readonly int TUT_CONTINUE_CLICK_ONTO_FIRE_BUTTON = 210;

    /// <summary>The view of the present step.</summary>
    public int tutorialId = 8000;

    /// <summary>The step within the view.</summary>
    public int tutorialInternalId = 12;

    public SceneObject tutorialMajorCanvas = null!;
    public Text tutorialMajorText = null!;
    public SceneObject tutorialMajorCanvasRifle = null!;
    public Text tutorialMajorTextRifle = null!;

    /// <summary>The hint for the scope in the first match.</summary>
    public Canvas inGameScopeCanvas = null!;
    public AudioSource secondaryClick = null!;

    public bool tutPlayerIsFound;
    public float welcomeTextSkipTimer;
    public float tutcrosshairBlinkTimer;
    public float tutorialScaleButtonFactor = 1;
    public bool doOnceWelcomeField;
    public bool doOnceTextIntelLocate;
    public bool doOnceTextScopeStart;
    public bool doOnceFireButton;
    public bool doOnceForFireTutorial;
    public bool setStep2 = true;

    public void TutorialDraw()
    {
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The controller of the menu scene: its pages, what the settings hide, and the blinkers of the lessons.</summary>
public sealed class CGameFSM : CFSM
{
    private const int LastPlainBlinker = 6;
    private const int ArrowBlinker = 7;

    /// <summary>The controller of the newest menu scene.</summary>
    public static CGameFSM? S_FSM;

    public UIManager m_UIManager = null!;

    /// <summary>The player's rank in the top bar, hidden while a mode's page is open.</summary>
    public SceneObject? Top_Left_MainMenuPanel;

    /// <summary>The mode whose page is open or was left for a match: 0 none, 1 duel, 2 Glory, 3 friends, 4 campaign.</summary>
    public int ONPageNo;

    /// <summary>What is hidden while the settings are open.</summary>
    public SceneObject[] MenuObjects = [];

    /// <summary>The menu objects that the settings have hidden, to be shown again afterwards.</summary>
    public List<SceneObject> ActiveMenuObjects = [];

    public SceneObject[] TutorialObjs = [];
    public SceneObject[] Tutorial_Blinker = [];

    /// <summary>Skips the tutorials of Glory and of playing with friends: they count as done.</summary>
    public bool Disable_GloryPWF_Tutorial;

    public override void Init()
    {
        m_UIManager = UIManager.S_UIManager!;
        m_UIManager.HideAllpages();
    }

    /// <summary>Lights a blinker and puts out the one before it.</summary>
    public void Turn_On_Blinker(int num)
    {
        if (BlinkerAt(num) is not { } blinker)
            return;

        blinker.SetActive(true);
        DisableBlinkerTutorial(num - 1);
        Log.Write("@@@33.1");
        Switch(blinker, true);
        if (blinker.Get<DefaultAnimationPage>() is not { } page)
            return;
        Log.Write($"@@@35  {blinker.Name}");
        page.PlayEntryAnimation();
    }

    public void DisableBlinkerTutorial(int num)
    {
        if (BlinkerAt(num) is not { } blinker)
            return;

        Switch(blinker, false);
        if (num <= LastPlainBlinker && blinker.Get<Image>() is { } image)
            image.Color = Color.White;
        if (num == ArrowBlinker)
            blinker.Child(1)?.LocalScale = Vector3.Zero;
        blinker.SetActive(false);
        Log.Write($"@@@36  {blinker.Name}");
    }

    /// <summary>Stops the animation of every blinker.</summary>
    public void Turn_Off_blinker()
    {
        foreach (var blinker in Tutorial_Blinker)
            Switch(blinker, false);
    }

    public void Turn_Off_All_Tutorial()
    {
        Log.Write("@@@30");
        foreach (var part in TutorialObjs)
            part.SetActive(false);
    }

    /// <summary>Hides the menu's objects and remembers which of them were visible.</summary>
    public void ActiveMenuObjsLogic()
    {
        ActiveMenuObjects = [.. MenuObjects.Where(part => part.IsActive)];
        SetMenuObjsActive(false);
    }

    public void SetMenuObjsActive(bool flag) => ActiveMenuObjects.ForEach(part => part.SetActive(flag));

    protected override void Created() => S_FSM = this;

    protected override void Enabled()
    {
        foreach (var part in TutorialObjs)
            part.SetActive(false);
        Turn_Off_blinker();
    }

    private SceneObject? BlinkerAt(int num) => num >= 0 && num < Tutorial_Blinker.Length ? Tutorial_Blinker[num] : null;

    private static void Switch(SceneObject blinker, bool on)
    {
        if (blinker.Get<Animator>() is { } animator)
            animator.IsEnabled = on;
    }
}

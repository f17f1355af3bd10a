using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the frames that pulse around the buttons to which the tutorial points.</summary>
internal static class LessonMarks
{
    // Indices in CGameFSM.Tutorial_Blinker, by what is marked.
    public const int Armoury = 0, RiflePrice = 1, ArmouryBack = 2, Duel = 3, Battle = 4, Upgrades = 5, Purchase = 6, UpgradesBack = 7,
        Glory = 8, GloryBattle = 9, Friends = 10, UpgradesDuel = 11;

    private const float Outside = 7, PulseSeconds = 1.2f;

    public static void Add(CGameFSM fsm, logicScript menu)
    {
        var modes = menu.menuTitle.Object.GetInParents<NewUI_MainMenu>()!;
        var duel = modes.PVP_ModeButton;
        // In the order of their indices. AddBattle replaces those for the Battle buttons.
        fsm.Tutorial_Blinker =
        [
            .. new[]
            {
                modes.Armory_Button!, menu.rifleBarCostButton, menu.pageBackButton, duel, duel, modes.Upgrade_Button!,
                menu.rightPanelBuyButton, menu.pageBackButton, modes.Glory_ModeButton, modes.Glory_ModeButton, modes.Play_with_Friends_Button,
                menu.upgradesFightButton,
            }.Select(Frame),
        ];
    }

    /// <summary>Adds the frame for a Battle button, whose page is built later than the menu.</summary>
    public static void AddBattle(CGameFSM fsm, int index, Button battle) => fsm.Tutorial_Blinker[index] = Frame(battle);

    private static SceneObject Frame(Button button)
    {
        var mark = Ui.Box(button.Object, "Lesson").Fill(-Outside, -Outside, -Outside, -Outside).Object;
        var frame = Ui.Rectangle(mark, Theme.Accent.WithAlpha(0.12f), "Frame");
        (frame.CornerSize, frame.Border, frame.BorderColor, frame.Shadow) = (Theme.CornerSize + Outside, 4, Theme.Accent, 0);
        frame.Object.Add<CanvasGroup>();
        frame.Object.Add<colorLerpScript>(change =>
        {
            (change.imageToChange, change.isImage, change.autoStart, change.lerpTime) = (frame, true, true, 1 / PulseSeconds);
            change.colorOffsets = [Theme.Accent.WithAlpha(0.12f), Theme.Ink.WithAlpha(0.3f)];
        });
        mark.Add<Animator>(animator => animator
            .Add(new AnimationClip("Pulse", PulseSeconds, loops: true).Fade("Frame", (0, 1), (PulseSeconds / 2, 0.25f), (PulseSeconds, 1)))
            .DefaultState = "Pulse");
        mark.SetActive(false);
        return mark;
    }
}

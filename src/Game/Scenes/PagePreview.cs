using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Opens the menu at one of its pages, with a game that has been played for a while.</summary>
internal static class PagePreview
{
    /// <summary>The scenes that show a page alone.</summary>
    private static readonly (string Name, Action Open)[] Pages =
    [
        ("Kit", KitPage.ShowParts),
        ("KitStage", KitPage.ShowStage),
        ("KitDialog", KitPage.ShowQuestion),
    ];

    public static void Define(Scenes scenes)
    {
        foreach (var (name, open) in Pages)
            scenes.Define(name, scene => Build(scene, open), MenuStage.Prepare);
    }

    private static void Build(Scene scene, Action open)
    {
        if (Main.instance.Alive() == null)
        {
            var manager = new SceneObject("GameManager") { Tag = "MainScript" };
            manager.Add<Main>(main => main.qualitySettingObj = manager.Add<COrvikDeviceQuality>());
        }
        // No intro comes before it.
        Main.firstTimeForMenu = false;
        MenuScene.Build(scene);
        new SceneObject("Preview").Add<Opener>(opener => opener.Open = open);
    }

    private sealed class Opener : Behaviour
    {
        public Action Open { get; set; } = null!;

        protected override void Frame()
        {
            logicScript.instance!.loadingCanvas.Object.SetActive(false);
            UIManager.S_UIManager!.HidePage(UIPage.EUIPageId.MAIN_MENU_PAGE);
            Open();
            IsEnabled = false;
        }
    }
}

using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the daily missions above the lobby's buttons: a button that stays, and the panel that it opens.</summary>
internal static class MissionsWidget
{
    private const float Width = 440, HeadHeight = 56, TickSize = 30;

    /// <summary>Beyond the edge of the window.</summary>
    private const float Away = -Width - 2 * PageKit.Edge;

    public static readonly Sprite Target = Sprite.Icon("M12 3 A9 9 0 1 1 11.99 3 Z M12 7.5 A4.5 4.5 0 1 1 11.99 7.5 Z M12 11.7 A0.3 0.3 0 1 1 11.99 11.7 Z", 1.8f);

    public static void Add(logicScript menu, SceneObject foot)
    {
        var line = PageKit.Line(foot, HeadHeight);
        line.Get<HorizontalLayout>()!.Spacing = 8;
        var missions = Ui.Box(line, "Missions").Sized(Width - HeadHeight - 8, HeadHeight).Object;
        var head = PageKit.Button(missions, "Missions", menu.handleMenuAchievementToggle, icon: Target).Fill().FromLeft();
        menu.displayAchvXpRewardText = head.Label!;
        head.Label!.Size = logicScript.PlainTitle;
        PageKit.IconButton(line, AchievementsPage.Trophy, Main.showGameCenterAchievements, name: "Achievements").Sized(HeadHeight, HeadHeight);

        // The panel stands on the line and grows upwards.
        var panel = Ui.Panel(missions, name: "Panel");
        panel.Object.Rect!.At(new Vector2(0, 1), new Vector2(0, 8), new Vector2(Width, 100), Vector2.Zero);
        menu.menuAchievementObj = panel.Object;
        var column = panel.Object.Add<VerticalLayout>().Pad(20, 16);
        (column.Spacing, column.Stretches, column.FitsLength) = (10, true, true);
        AddGlow(menu, panel.Object);
        (menu.mission1TickMark, menu.mission1String, menu.mission1CounterString) = AddMission(panel.Object, "1");
        (menu.mission2TickMark, menu.mission2String, menu.mission2CounterString) = AddMission(panel.Object, "2");
        (menu.mission3TickMark, menu.mission3String, menu.mission3CounterString) = AddMission(panel.Object, "3");
        menu.timeForDailyMission = PageKit.Label(panel.Object, "", 20, Theme.Muted);
        AddReward(menu, panel.Object);
        AddAnimations(panel.Object);
    }

    private static (SceneObject Tick, Text Name, Text Count) AddMission(SceneObject panel, string reward)
    {
        var row = PageKit.Line(panel, 52);
        row.Get<HorizontalLayout>()!.Spacing = 12;
        var place = PageKit.Place(row, TickSize);
        var box = Ui.Rectangle(place, Theme.Sunken, "Box").At(Anchor.Center, 0, 0, TickSize, TickSize);
        (box.CornerSize, box.Border, box.BorderColor) = (5, 1.5f, Theme.Line);
        var tick = Ui.Picture(place, Theme.Check, Theme.Good, "Tick").At(Anchor.Center, 0, 0, TickSize + 4, TickSize + 4).Object;
        tick.Rect!.Pivot = new Vector2(0.5f);
        var name = Ui.Paragraph(row, "", 20, Theme.Ink, Anchor.Left).Grow();
        name.MinSize = 16;
        var count = PageKit.Heading(row, "", 22, Theme.Accent, Anchor.Right);
        var pay = Ui.Row(row, 4, "Pays").Sized(50, 52).Object;
        PageKit.Picture(pay, MenuIcons.Cash, 26);
        PageKit.Heading(pay, reward, 22);
        return (tick, name, count);
    }

    private static void AddGlow(logicScript menu, SceneObject panel)
    {
        var glow = Ui.Rectangle(panel, Theme.Accent.WithAlpha(0.06f), "Glow");
        (glow.CornerSize, glow.Border, glow.BorderColor) = (Theme.CornerSize, 2, Theme.Accent);
        glow.Object.Rect!.IgnoresLayout = true;
        menu.transparentAchievemntImage = glow.Object;
    }

    /// <summary>What a mission paid, beside the panel.</summary>
    private static void AddReward(logicScript menu, SceneObject panel)
    {
        var reward = Ui.Box(panel, "Reward");
        reward.IgnoresLayout = true;
        reward.At(new Vector2(1, 0.5f), new Vector2(110, 0), new Vector2(190, 90), new Vector2(0.5f));
        menu.goldAchievementAnimImage = reward.Object;
        Ui.Picture(reward.Object, MenuIcons.Cash, name: "Cash").At(Anchor.Left, 0, 0, 84, 84);
        menu.achievementAnimText = Ui.Heading(reward.Object, "", 72).At(Anchor.Right, 0, 0, 100, 90);
        menu.achievementAnimText.Shadow = new Vector2(0, -4);
    }

    private static void AddAnimations(SceneObject panel)
    {
        var (x, y) = (panel.Rect!.AnchoredPosition.X, panel.Rect.AnchoredPosition.Y);
        panel.Add<CanvasGroup>();
        panel.Add<Animator>(animator => animator
            .Add(new AnimationClip("MenuAchievementSlideIn", 0.25f).Slide("", (0, Away, y), (0.25f, x, y)).Fade("", (0, 0), (0.25f, 1)))
            .Add(new AnimationClip("MenuAchievementSlideOut", 0.25f).Slide("", (0, x, y), (0.25f, Away, y)).Fade("", (0, 1), (0.25f, 0)))
            .Add(new AnimationClip("directOut", 0).Slide("", (0, Away, y)).Fade("", (0, 0)))
            .Add(new AnimationClip("MenuAchievementScaleUp", 0.3f).Scale("", (0, 1), (0.3f, 1.06f)))
            .Add(new AnimationClip("MenuAchievementScaleDown", 0.3f).Scale("", (0, 1.06f), (0.3f, 1))));
    }
}

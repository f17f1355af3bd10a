using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The achievements. Those that are unlocked are lit.</summary>
public sealed class AchievementsPage : Component
{
    internal static readonly Sprite Trophy = Sprite.Icon(
        "M7 4 H17 V10 A5 5 0 0 1 7 10 Z M7 5.5 H3.5 C3.5 9 5 10.5 7.2 10.8 M17 5.5 H20.5 C20.5 9 19 10.5 16.8 10.8 M12 15 V19 M8 20 H16", 1.8f);

    private readonly List<(int Index, Image Icon, Text Name, SceneObject Tick)> _cards = [];

    public void Open()
    {
        foreach (var (index, icon, name, tick) in _cards)
        {
            var isUnlocked = PlatformAchievements.IsUnlocked(achvScript.platformIds[index]);
            name.Value = achvScript.TextOf(index);
            (icon.Color, name.Color) = isUnlocked ? (Theme.Accent, Theme.Ink) : (Theme.Muted.WithAlpha(0.5f), Theme.Muted);
            tick.SetActive(isUnlocked);
        }
        Object.SetActive(true);
    }

    internal static AchievementsPage Add()
    {
        var canvas = PageKit.HiddenCanvas("Achievements", 2);
        return canvas.Add<AchievementsPage>(page =>
        {
            var cards = PageKit.Cards(PageKit.Sheet(canvas, "Achievements", () => canvas.SetActive(false)), 420, 104);
            page._cards.AddRange(achvScript.Shown.Select(index => AddCard(cards, index)));
        });
    }

    private static (int, Image, Text, SceneObject) AddCard(SceneObject cards, int index)
    {
        var row = PageKit.Line(PageKit.Card(cards, $"Achievement {index}"), 60);
        var icon = PageKit.Picture(row, Trophy, 46);
        var name = Ui.Paragraph(row, "", 24, align: Anchor.Left).Grow();
        name.MinSize = 18;
        var tick = PageKit.Picture(row, Theme.Check, 34, Theme.Good);
        return (index, icon, name, tick.Object);
    }
}

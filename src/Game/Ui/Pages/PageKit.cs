using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The parts that every page is put together from. They lie in rows and columns, and nobody gives a place by hand.</summary>
internal static class PageKit
{
    private const float Edge = 104, Top = 132, HeadHeight = 84, LineHeight = 56;

    /// <summary>A page over the whole window: a heading with the way back, and below it a column for the rest.</summary>
    public static SceneObject Sheet(SceneObject page, string term, Action back)
    {
        Ui.Backdrop(page, 0.86f);
        var sheet = Ui.Column(page, 24, "Sheet").Fill(Edge, 56, Edge, Top).Object;
        var head = Line(sheet, HeadHeight);
        Ui.IconButton(head, Theme.ArrowLeft, back, ButtonLook.Quiet, "Back").Sized(HeadHeight, HeadHeight);
        Ui.Heading(head, "", Theme.Title).Says(term).Grow();
        return sheet;
    }

    public static SceneObject Line(SceneObject column, float height = LineHeight) => Ui.Row(column).Sized(0, height).Object;

    /// <summary>One of them is chosen at a time.</summary>
    public static Button[] Tabs(SceneObject column, params (string Term, Sprite Icon, Action Open)[] tabs)
    {
        var line = Line(column, Theme.ButtonHeight);
        return [.. tabs.Select(tab =>
        {
            var button = Ui.Button(line, " ", tab.Open, icon: tab.Icon, name: tab.Term).Grow();
            button.Label!.Says(tab.Term);
            return button;
        })];
    }

    /// <summary>Equal cards, row by row.</summary>
    public static SceneObject Cards(SceneObject column, int columns, float height)
    {
        var grid = Ui.Grid(column, 0, height, 20, "Cards").Grow();
        (grid.Columns, grid.FillsWidth) = (columns, true);
        return grid.Object;
    }

    public static SceneObject Card(SceneObject cards, string name) => Ui.Column(Ui.Panel(cards, name: name).Object, 6).Pad(28, 22).Object;
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A row of tabs, one view open at a time.</summary>
internal sealed class Tabs : Component
{
    public Button[] Buttons { get; private set; } = [];

    /// <summary>Marks a tab without opening its view.</summary>
    public void Mark(int tab)
    {
        for (var i = 0; i < Buttons.Length; i++)
        {
            var ink = i == tab ? Theme.Ink : Theme.Muted;
            Buttons[i].Label!.Color = ink;
            Buttons[i].Object.Find("Underline")!.SetActive(i == tab);
        }
    }

    internal void Build((string Term, Sprite? Icon, Action Open)[] tabs)
    {
        var row = Object.Get<HorizontalLayout>()!;
        (row.Spacing, row.SharesLength) = (4, true);
        Buttons = [.. tabs.Select((tab, number) =>
        {
            var button = PageKit.Button(Object, tab.Term, () => Open(number, tab.Open), ButtonLook.Quiet, tab.Icon);
            button.Face!.Color = Theme.Surface.WithAlpha(0.6f);
            button.Face.CornerSize = 0;
            var line = Ui.Rectangle(button.Object, Theme.Accent, "Underline");
            line.Object.Rect!.Stretch(default, new(1, 0), default, new(0, 4));
            return button;
        })];
        Mark(0);
    }

    private void Open(int tab, Action open)
    {
        Mark(tab);
        open();
    }
}

using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the panel that lists the controls, with links to the publisher's pages below.</summary>
internal static class InfoPage
{
    private const int Order = 25;
    private const float KeyWidth = 150;

    private static readonly (string Key, Sprite? Icon, string Term)[] Controls =
    [
        ("Mouse", null, "Key look"),
        ("", HudIcons.RightClick, "Key scope"),
        ("", HudIcons.LeftClick, "Key fire"),
        ("Q", null, "Key pill"),
        ("E", null, "Key thermal"),
        ("Alt, Ctrl", null, "Key pointer"),
        ("Esc", null, "Back"),
        // A Mac keeps F11 to itself, and has this key for every program.
        (OperatingSystem.IsMacOS() ? "Ctrl Cmd F" : "F11", null, "Full screen"),
    ];

    public static void Add(logicScript menu)
    {
        var page = PageKit.Canvas("Info", Order, active: false);
        menu.cv = page.Add<CanvasGroup>();
        var panel = PageKit.Dialog(page, "Controls", menu.handlePlayMenuInfoButtonBack);
        var lines = PageKit.Group(panel, "Lines");
        foreach (var (key, icon, term) in Controls)
        {
            var line = PageKit.Line(lines, term, 64);
            var cap = Ui.Rectangle(line, Theme.Raised, "Key").Sized(KeyWidth, 46);
            (cap.CornerSize, cap.Border, cap.BorderColor) = (Theme.CornerSize, 1.5f, Theme.Line);
            if (icon != null)
                Ui.Picture(cap.Object, icon).Fill(0, 6, 0, 6);
            else
                Ui.Heading(cap.Object, key, Theme.Body, align: Anchor.Center).Fill(10, 4, 10, 4);
        }
        lines.GetAllBelow<Text>()[1].Says("Mouse");

        (string Term, Action Open, string? Address)[] links =
            [("Privacy", menu.handlePrivacy, logicScript.PrivacyAddress), ("Terms of use", menu.handleTOS, logicScript.TermsAddress)];
        var known = links.Where(link => link.Address != null).Select(link => (link.Term, link.Open, ButtonLook.Quiet)).ToArray();
        if (known.Length > 0)
            PageKit.Answers(panel, known);
    }
}

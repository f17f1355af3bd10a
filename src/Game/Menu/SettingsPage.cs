using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the settings: a line for each, and below them what is rarely needed.</summary>
internal static class SettingsPage
{
    public static CanvasGroup Add(logicScript menu)
    {
        var page = PageKit.Canvas("Settings", 20, active: false);
        var panel = PageKit.Dialog(page, "Settings", menu.handleBackAtSettings);
        var question = PageKit.HiddenCanvas("Reset profile", PageKit.DialogOrder);
        PageKit.Question(question, "Reset profile?", Reset, () => question.SetActive(false), ButtonLook.Danger);
        page.Add<Settings_Canvas>(settings =>
        {
            AddLines(panel, settings);
            var foot = PageKit.Grid(panel, 240, Theme.ButtonHeight);
            PageKit.Button(foot, "Language", settings.onLanguageClick, icon: MenuIcons.Language);
            PageKit.Button(foot, "Controls", menu.handlePlayMenuInfoButton, icon: MenuIcons.Mouse);
            if (logicScript.SupportAddress != null)
                PageKit.Button(foot, "Support", menu.handleEmail, icon: MenuIcons.Mail);
            // Beside each other, so that nobody takes one for the other.
            var ends = PageKit.Grid(panel, 360, Theme.ButtonHeight);
            PageKit.Button(ends, "Reset profile", () => question.SetActive(true), ButtonLook.Danger, LobbyIcons.Helmet);
            PageKit.Button(ends, "Delete profile", settings.onDeleteProfileClick, ButtonLook.Danger, MenuIcons.Bin);
        });
        return page.Add<CanvasGroup>();

        void Reset()
        {
            question.SetActive(false);
            menu.handleBackAtSettings();
            menu.handleResetProfileButton();
        }
    }

    /// <summary>The settings that can be changed in the middle of a match, and a Quit button for players who can't leave a tutorial.</summary>
    public static SceneObject AddToMatch()
    {
        var page = PageKit.Canvas("Settings", 30, active: false);
        var question = PageKit.Canvas("Quit", PageKit.DialogOrder, active: false);
        PageKit.Question(question, "Quit game?", World.Current.Quit, () => question.SetActive(false));

        var panel = PageKit.Dialog(page, "Settings", Close);
        page.Add<Settings_Canvas>(settings =>
        {
            AddLines(panel, settings);
            settings.QuitQuestion = question;
            // The language of this match's voice-over is already decided.
            settings.HINDI_VOS.Object.Parent!.SetActive(false);
        });
        var foot = PageKit.Line(panel, Theme.ButtonHeight, Anchor.Center);
        PageKit.Button(foot, "Quit", () => question.SetActive(true), icon: HudIcons.Leave).Sized(300, 0);
        PageKit.Button(foot, "Continue", Close, ButtonLook.Primary).Sized(300, 0).IsDefault = true;
        return page;

        // In the frame of the click on Quit, Enter can still press Continue. The settings stay open then: they keep the pointer free.
        void Close() => page.SetActive(question.IsActive);
    }

    private static void AddLines(SceneObject panel, Settings_Canvas settings)
    {
        var lines = PageKit.Group(panel, "Lines");
        settings.Music_Silder = Ui.Switch(PageKit.Line(lines, "Music"), false, settings.OnMusicSliderClick);
        settings.SFX_Slider = Ui.Switch(PageKit.Line(lines, "Sound effects"), false, settings.OnSFX_SliderClick);
        settings.VOS_Slider = Ui.Switch(PageKit.Line(lines, "Voices"), false, settings.OnVOS_SliderClick);
        settings.HINDI_VOS = Ui.Switch(PageKit.Line(lines, "Hindi voices"), false, settings.OnHindiVOSSliderClick);
        settings.FullScreenSwitch = Ui.Switch(PageKit.Line(lines, "Full screen"), false, settings.OnFullScreenClick);

        var graphics = PageKit.Line(lines, "Graphics");
        // Each arrow has a box of its own, which keeps its place while the arrow is hidden at the end of the range.
        settings.GFXDecButton = PageKit.IconButton(PageKit.Place(graphics, 56), Theme.ArrowLeft, settings.OnDecreaseGFXClick).Fill().Object;
        settings.GFXText = PageKit.Heading(graphics, "", 30, align: Anchor.Center).Hug(false).Sized(190, 44);
        settings.GFXIncButton = PageKit.IconButton(PageKit.Place(graphics, 56), Theme.ArrowRight, settings.OnIncreaseGFXClick).Fill().Object;

        var aim = PageKit.Line(lines, "Aim sensitivity");
        settings.AimSlider = Ui.Slider(aim, min: -1).Sized(264, 48);
        settings.AimSlider.Changed += settings.OnAimChange;
        settings.AimText = PageKit.Heading(aim, "", 30, align: Anchor.Right).Hug(false).Sized(56, 44);
    }
}

using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the settings and the list of languages.</summary>
internal static class SettingsPanel
{
    private const float Width = 900, Inset = 56, RowHeight = 74, FirstRow = 132;

    private static readonly string[] OwnNames = ["English", "Français", "Español", "Italiano", "日本語", "Deutsch", "한국어", "Русский"];

    public static CanvasGroup Add(logicScript menu)
    {
        var page = Ui.Canvas("Settings", 20).Object;
        page.SetActive(false);
        var panel = MenuParts.Dialog(page, Width, 850);
        Ui.Heading(panel, "").Says("Settings").At(Anchor.TopLeft, Inset, -40, 600, 60);
        var close = Ui.IconButton(panel, Theme.Cross, menu.handleBackAtSettings, ButtonLook.Quiet, "Close").At(Anchor.TopRight, -32, -32, 72, 72);
        close.Icon!.Fill(18, 18, 18, 18);

        page.Add<Settings_Canvas>(settings =>
        {
            settings.Music_Silder = Switch(Row(panel, 0, "Music"), settings.OnMusicSliderClick);
            settings.SFX_Slider = Switch(Row(panel, 1, "Sound effects"), settings.OnSFX_SliderClick);
            settings.VOS_Slider = Switch(Row(panel, 2, "Voices"), settings.OnVOS_SliderClick);
            settings.HINDI_VOS = Switch(Row(panel, 3, "Hindi voices"), settings.OnHindiVOSSliderClick);
            settings.FullScreenSwitch = Switch(Row(panel, 4, "Full screen"), settings.OnFullScreenClick);
            AddGraphics(settings, Row(panel, 5, "Graphics"));
            AddAim(settings, Row(panel, 6, "Aim sensitivity"));

            var foot = Ui.Row(panel, Theme.Space, "Foot");
            foot.SharesLength = true;
            foot.At(Anchor.Bottom, 0, 48, Width - 2 * Inset, Theme.ButtonHeight);
            MenuParts.Button(foot.Object, "Language", settings.onLanguageClick, icon: MenuIcons.Language);
            if (logicScript.SupportAddress != null)
                MenuParts.Button(foot.Object, "Support", menu.handleEmail, icon: MenuIcons.Mail);
            MenuParts.Button(foot.Object, "Delete profile", settings.onDeleteProfileClick, ButtonLook.Danger, MenuIcons.Bin);
        });
        return page.Add<CanvasGroup>();
    }

    public static SceneObject AddLanguages(logicScript menu)
    {
        var page = MenuParts.Canvas("Languages", 30);
        var panel = MenuParts.Dialog(page, 860, 610);
        Ui.Heading(panel, "").Says("Language").At(Anchor.TopLeft, Inset, -40, 600, 60);
        var close = Ui.IconButton(panel, Theme.Cross, menu.handleCloseLanguage, ButtonLook.Quiet, "Close").At(Anchor.TopRight, -32, -32, 72, 72);
        close.Icon!.Fill(18, 18, 18, 18);

        var grid = Ui.Grid(panel, 366, 92).At(Anchor.Top, 0, -136, 860 - 2 * Inset, 420);
        grid.Columns = 2;
        menu.languageButtons = [.. OwnNames.Select((name, id) => Entry(grid.Object, name, id, menu))];
        return page;
    }

    private static langElementScript Entry(SceneObject grid, string name, int id, logicScript menu)
    {
        var button = Ui.Button(grid, name, logicScript.Click);
        button.Clicked += () => menu.setLang(id);
        return button.Object.Add<langElementScript>(entry =>
        {
            entry.id = id;
            entry.checkMark = Ui.Picture(button.Object, Theme.Check, Theme.Accent, "Mark").At(Anchor.Right, -20, 0, 40, 40);
        });
    }

    private static SceneObject Row(SceneObject panel, int number, string term)
    {
        var row = Ui.Box(panel, term).At(Anchor.Top, 0, -FirstRow - number * RowHeight, Width - 2 * Inset, RowHeight).Object;
        Ui.Rectangle(row, Theme.Line, "Line").At(Anchor.Bottom, 0, 0, Width - 2 * Inset, 1.5f);
        Ui.Label(row, "").Says(term).At(Anchor.Left, 0, 0, 420, 44);
        return row;
    }

    private static Slider Switch(SceneObject row, Action onClick) => Ui.Switch(row, false, onClick).At(Anchor.Right, 0, 0, 92, 48);

    private static void AddGraphics(Settings_Canvas settings, SceneObject row)
    {
        settings.GFXDecButton = Step(Theme.ArrowLeft, settings.OnDecreaseGFXClick, -292).Object;
        settings.GFXIncButton = Step(Theme.ArrowRight, settings.OnIncreaseGFXClick, 0).Object;
        settings.GFXText = Ui.Heading(row, "", 30, align: Anchor.Center).At(Anchor.Right, -64, 0, 220, 44);

        Button Step(Sprite arrow, Action onClick, float x)
        {
            var button = Ui.IconButton(row, arrow, logicScript.Click).At(Anchor.Right, x, 0, 56, 56);
            button.Clicked += onClick;
            return button;
        }
    }

    private static void AddAim(Settings_Canvas settings, SceneObject row)
    {
        settings.AimText = Ui.Heading(row, "", 30, align: Anchor.Right).At(Anchor.Right, 0, 0, 64, 44);
        settings.AimSlider = Ui.Slider(row, 1, null, Settings_Canvas.SlowestAim, Settings_Canvas.FastestAim).At(Anchor.Right, -84, 0, 264, 48);
        settings.AimSlider.Changed += settings.OnAimChange;
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the list of languages, each written in that language.</summary>
internal static class LanguagePage
{
    public static SceneObject Add(logicScript menu)
    {
        var page = PageKit.HiddenCanvas("Languages", 30);
        var panel = PageKit.Dialog(page, "Language", menu.handleCloseLanguage);
        var grid = PageKit.Grid(panel, 300, 88);
        menu.languageButtons = [.. Localization.OwnNames.Select((name, id) =>
        {
            var button = Ui.Button(grid, name, logicScript.Click);
            button.Clicked += () => menu.setLang(id);
            return button.Object.Add<langElementScript>(entry => (entry.id, entry.checkMark) = (id, button.Check()));
        })];
        return page;
    }
}

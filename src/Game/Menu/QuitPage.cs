namespace Vostrel.Game;

/// <summary>Builds the question whether to quit.</summary>
internal static class QuitPage
{
    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<QuitPopUpPage>(pages, UIPage.EUIPageId.QUIT_PAGE, PageKit.DialogOrder);
        PageKit.Question(page.Object, "Quit game?", page.YesClick, page.NoClick);
    }
}

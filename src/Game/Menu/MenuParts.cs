using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds what the menu's pages have in common.</summary>
internal static class MenuParts
{
    private const float EntrySeconds = 0.22f;
    private const string Entry = "Entry";

    /// <summary>A hidden page on a canvas of its own, known to the scene's page manager.</summary>
    public static T Page<T>(UIManager pages, UIPage.EUIPageId id, int order) where T : UIPage, new()
    {
        var item = Canvas($"{id}", order);
        var page = item.Add<T>(page =>
        {
            page.m_PageId = id;
            page.m_PageAnimator = item.Get<Animator>();
            page.m_EntryAnimationName = Entry;
        });
        pages.m_lstOfPages.Add(page);
        return page;
    }

    /// <summary>A hidden canvas that fades in.</summary>
    public static SceneObject Canvas(string name, int order)
    {
        var item = Ui.Canvas(name, order).Object;
        item.SetActive(false);
        item.Add<CanvasGroup>();
        item.Add<Animator>(animator => animator.Add(new Clip(Entry, EntrySeconds).Fade("", (0, 0), (EntrySeconds, 1))).DefaultState = Entry);
        return item;
    }

    /// <summary>A panel in the middle of a dimmed picture.</summary>
    public static SceneObject Dialog(SceneObject page, float width, float height)
    {
        Ui.Backdrop(page).Object.Add<BlurrManager>();
        return Ui.Panel(page).At(Anchor.Center, 0, 0, width, height).Object;
    }

    /// <summary>A button with a term on it, which clicks.</summary>
    public static Button Button(SceneObject parent, string term, Action onClick, ButtonLook look = ButtonLook.Secondary, Sprite? icon = null)
    {
        var button = Ui.Button(parent, " ", logicScript.Click, look, icon, term);
        button.Clicked += onClick;
        button.Label!.Says(term);
        return button;
    }
}

using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>
/// Finds, shows and hides the pages of its scene by id. There is no stack: code that shows a page also hides the others
/// that should go.
/// </summary>
public sealed class UIManager : CObjectBehaviour
{
    /// <summary>The manager of the newest scene that has one.</summary>
    public static UIManager? S_UIManager;

    /// <summary>When two pages have the same id, only the first one is found.</summary>
    public List<UIPage> m_lstOfPages = [];

    /// <summary>Offers Escape to the pages in view, from the top down, until one handles it.</summary>
    public static bool GoBack() => World.Current.Canvases
        .Where(canvas => canvas.IsRunning)
        .Reverse()
        .OrderByDescending(canvas => canvas.Order)
        .ToArray()
        .Any(canvas => StepBack(canvas.Object));

    public void ShowPage(EUIPageId a_pageid)
    {
        if (GetPageByEnum(a_pageid) is { Active: false } page)
            page.ShowPage();
    }

    public void HidePage(EUIPageId a_pageid)
    {
        Log.Write($"HIDE a_pageid {a_pageid}");
        var page = GetPageByEnum(a_pageid);
        if (page == null)
            Log.Write($"Page is not available in the scene currently, you might have forgotten to to add it to the scene : {a_pageid}");
        else if (page.Active)
            page.HidePage();
        else
            Log.Write($"Page Not exits : {a_pageid}");
    }

    public bool isShowingPage(EUIPageId a_pageid) => GetPageByEnum(a_pageid) is { Active: true };

    public UIPage? GetPageByEnum(EUIPageId a_pageid)
    {
        // Called in every frame, so it allocates nothing.
        foreach (var page in m_lstOfPages)
        {
            if (page.m_PageId == a_pageid)
                return page;
        }
        return null;
    }

    public void HideAllpages() => m_lstOfPages.ForEach(page => page.HidePage());

    private static bool StepBack(SceneObject page)
    {
        foreach (var component in page.Components)
        {
            if (component is IBackHandler handler && handler.GoBack())
                return true;
        }
        return false;
    }

    protected override void Created() => S_UIManager = this;
}

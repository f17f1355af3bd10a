using Vostrel.Engine;

namespace Vostrel.Game;

// The panels of the settings and of the languages.
public sealed partial class logicScript
{
    private const float FadeSeconds = 0.25f;

    public CanvasGroup settingsCanvas = null!;
    public SceneObject langCanvas = null!;
    public langElementScript[] languageButtons = [];

    public void handleSettingsButton()
    {
        // Not while a page is about to open: closing the settings would show both that page and the one that it replaces.
        if (IsLedByLesson || IsPageButtonBusy)
            return;
        Click();
        OpenPanel(settingsCanvas);
        // A lesson ends or begins again with the page that it speaks of, so that page stays where it is.
        if (tutorialBarCanvas.Object.IsActive)
            CGameFSM.S_FSM!.ActiveMenuObjects.Clear();
        else
            CGameFSM.S_FSM!.ActiveMenuObjsLogic();
    }

    public void handleBackAtSettings()
    {
        if (!ClosePanel(settingsCanvas))
            return;
        CGameFSM.S_FSM!.SetMenuObjsActive(true);
    }

    public void setLangCanvas()
    {
        langCanvas.SetActive(true);
        updateFlag();
    }

    public void handleCloseLanguage() => langCanvas.SetActive(false);

    /// <summary>Every text in view follows at once.</summary>
    public void setLang(int lang)
    {
        Localization.Choose(lang);
        Main.achievements.setUpRanNameArrays();
        NewAchievements.resetAchievementArray();
        updateMissions();
        WriteRentals();
        WriteBalances();
        _xpShown = -1;
        foreach (var row in StatRows)
            row.Forget();
        LanguageText.RefreshAll();
        settingsCanvas.Object.Get<Settings_Canvas>()!.ShowAim();
        if (tutorialBarCanvas.Object.IsActive)
            Teach(_lesson);
        // If the button says something else now, the next frame writes that again.
        rightPanelPurchaseText.Value = Term("BUY");
        ScheduleNotifications();
        updateFlag();
    }

    /// <summary>Marks the language in use.</summary>
    public void updateFlag()
    {
        foreach (var entry in languageButtons)
            entry.checkMark.Object.SetActive(entry.id == Localization.CurrentId);
    }

    private void OpenPanel(CanvasGroup panel)
    {
        panel.Object.SetActive(true);
        panel.TakesPointer = true;
        Fade(panel, 0, 1);
    }

    /// <returns>False while it fades already: nothing is closed twice.</returns>
    private bool ClosePanel(CanvasGroup panel)
    {
        if (!panel.TakesPointer)
            return false;
        panel.TakesPointer = false;
        Click();
        Fade(panel, 1, 0).Then(() => panel.Object.SetActive(false));
        return true;
    }

    private Tween Fade(CanvasGroup panel, float from, float to)
    {
        // The end of an earlier fade would put the panel away.
        World.Tweens.Cancel(panel.Object);
        panel.Alpha = from;
        return World.Tweens.Value(from, to, FadeSeconds, alpha => panel.Alpha = alpha, panel.Object).Ease(Ease.InOutQuad);
    }
}

/// <summary>An entry of the language list.</summary>
public sealed class langElementScript : Component
{
    public int id;

    /// <summary>Shown on the language in use.</summary>
    public Image checkMark = null!;
}

using Vostrel.Engine;

namespace Vostrel.Game;

// The panels of the settings and of the languages.
public sealed partial class logicScript
{
    private const float FadeSeconds = 0.25f;

    public CanvasGroup settingsCanvas = null!;
    public SceneObject langCanvas = null!;

    /// <summary>The entries of the language list.</summary>
    public langElementScript[] languageButtons = [];

    public void handleSettingsButton()
    {
        Click();
        settingsCanvas.Object.SetActive(true);
        settingsCanvas.TakesPointer = true;
        Fade(0, 1);
        CGameFSM.S_FSM!.ActiveMenuObjsLogic();
    }

    public void handleBackAtSettings()
    {
        // It can't be closed twice while it fades.
        if (!settingsCanvas.TakesPointer)
            return;
        settingsCanvas.TakesPointer = false;
        Click();
        Fade(1, 0).Then(() => settingsCanvas.Object.SetActive(false));
        CGameFSM.S_FSM!.SetMenuObjsActive(true);
    }

    public void setLangCanvas()
    {
        langCanvas.SetActive(true);
        updateFlag();
    }

    public void handleCloseLanguage() => langCanvas.SetActive(false);

    /// <summary>Every text in view follows at once. Another number than a language's id only counts as a choice.</summary>
    public void setLang(int lang)
    {
        if (lang >= 0 && lang < Localization.Languages.Count)
            Localization.CurrentLanguage = Localization.Languages[lang];
        Main.achievements.setUpRanNameArrays();
        NewAchievements.resetAchievementArray();
        updateMissions();
        LanguageText.RefreshAll();
        updateFlag();
        Stored.SetInt("langSelected", 1);
    }

    /// <summary>Marks the language in use.</summary>
    public void updateFlag()
    {
        foreach (var entry in languageButtons)
            entry.checkMark.Object.SetActive(entry.id == Localization.CurrentId);
    }

    private void StepBackKey()
    {
        if (World.Input.IsPressed(Key.Escape))
            UIManager.GoBack();
    }

    private Tween Fade(float from, float to)
    {
        World.Tweens.Cancel(settingsCanvas.Object);
        settingsCanvas.Alpha = from;
        return World.Tweens.Value(from, to, FadeSeconds, alpha => settingsCanvas.Alpha = alpha, settingsCanvas.Object).Ease(Ease.InOutQuad);
    }
}

/// <summary>An entry of the language list.</summary>
public sealed class langElementScript : Component
{
    /// <summary>The language's id.</summary>
    public int id;

    /// <summary>Shown on the language in use.</summary>
    public Image checkMark = null!;
}

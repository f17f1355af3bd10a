using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The settings. Everything is stored and takes effect at once, and is read again each time that they are shown.</summary>
public sealed class Settings_Canvas : Behaviour
{
    /// <summary>The aim sensitivity at the slider's right end. Its middle is 1, and its left end as much slower as this is faster.</summary>
    private const float MaxSensitivity = 3;

    private static readonly string[] LevelTerms = ["low", "medium", "high", "ultra"];
    private static readonly string[] LevelEvents = ["GFX_LOW", "GFX_MEDIUM", "GFX_HIGH", "GFX_ULTRA"];

    public SceneObject GFXIncButton = null!;
    public SceneObject GFXDecButton = null!;
    public Text GFXText = null!;
    public Slider Music_Silder = null!;
    public Slider SFX_Slider = null!;
    public Slider VOS_Slider = null!;
    public Slider HINDI_VOS = null!;
    public Slider FullScreenSwitch = null!;
    public Slider AimSlider = null!;
    public Text AimText = null!;

    /// <summary>In a match: asks whether to quit the game. It closes with the settings.</summary>
    internal SceneObject? QuitQuestion;

    /// <summary>The level on show.</summary>
    public int UserGFXValue;

    /// <summary>The level last applied here. Never read.</summary>
    public int currentGFXValue;

    public void OnMusicSliderClick()
    {
        Turn(Music_Silder, SoundSwitch.Music, "MUSIC");
        if (logicScript.instance.Alive() is { } menu)
            menu.handleLogicsMusic();
        else
            MultiplayerScript.instance.handleMultiplayerMusicSound();
    }

    public void OnSFX_SliderClick()
    {
        Turn(SFX_Slider, SoundSwitch.Effects, "SFX");
        if (logicScript.instance.Alive() is { } menu)
            menu.handleLogicsSFX();
        else
        {
            MultiplayerScript.instance.handleMultiplayerSFxSound();
            MultiPlayerCamera.instance.handleSFxMC();
        }
    }

    public void OnVOS_SliderClick()
    {
        Turn(VOS_Slider, SoundSwitch.Voices, "VO");
        if (logicScript.instance.Alive() is { } menu)
            menu.handleLogicsVO();
        else
            MultiplayerScript.instance.handleMultiplayerVOSound();
    }

    public void OnHindiVOSSliderClick()
    {
        Turn(HINDI_VOS, SoundSwitch.HindiVoices, null);
        logicScript.instance!.handleHindiVOToggle();
    }

    public void OnFullScreenClick()
    {
        logicScript.Click();
        FullScreen.IsOn = !FullScreen.IsOn;
    }

    /// <param name="place">Place of the slider's handle, from -1 to 1.</param>
    public void OnAimChange(float place)
    {
        Stored.SetFloat(MultiPlayerCamera.SensitivityKey, MathF.Pow(MaxSensitivity, place));
        ShowAim();
    }

    public void OnIncreaseGFXClick()
    {
        GFXDecButton.SetActive(true);
        UserGFXValue = Math.Clamp(UserGFXValue + 1, Main.LOW_END, Main.ULTRA_END);
        GFXIncButton.SetActive(UserGFXValue < Main.ULTRA_END);
        ManageGFXValue(UserGFXValue);
    }

    public void OnDecreaseGFXClick()
    {
        GFXIncButton.SetActive(true);
        UserGFXValue = Math.Clamp(UserGFXValue - 1, Main.LOW_END, Main.ULTRA_END);
        GFXDecButton.SetActive(UserGFXValue > Main.LOW_END);
        ManageGFXValue(UserGFXValue);
    }

    public void onDeleteProfileClick()
    {
        CGameFSM.S_FSM!.m_UIManager.ShowPage(UIPage.EUIPageId.DELETE_PROFILE);
        logicScript.instance!.settingsCanvas.Object.SetActive(false);
        Main.logEvent("DELETE_PROFILE", 0);
    }

    public void onLanguageClick() => logicScript.instance!.setLangCanvas();

    protected override void Enabled()
    {
        InitGFXValues();
        Show(Music_Silder, SoundSwitch.Music);
        Show(SFX_Slider, SoundSwitch.Effects);
        Show(VOS_Slider, SoundSwitch.Voices);
        Show(HINDI_VOS, SoundSwitch.HindiVoices);
        AimSlider.Value = MathF.Log(Stored.GetFloat(MultiPlayerCamera.SensitivityKey, 1), MaxSensitivity);
        ShowAim();
    }

    protected override void Disabled() => QuitQuestion?.SetActive(false);

    // F11 and the check of a new game's graphics level change them from outside.
    protected override void Frame()
    {
        FullScreenSwitch.Value = FullScreen.IsOn ? 1 : 0;
        if (UserGFXValue != Main.GraphicsLevel)
            InitGFXValues();
    }

    private void InitGFXValues()
    {
        UserGFXValue = Main.GraphicsLevel;
        GFXDecButton.SetActive(UserGFXValue != Main.LOW_END);
        GFXIncButton.SetActive(UserGFXValue != Main.ULTRA_END);
        if (UserGFXValue is >= Main.LOW_END and <= Main.ULTRA_END)
            GFXText.Says(LevelTerms[UserGFXValue]);
        else
            GFXText.Value = " ";
    }

    private void ManageGFXValue(int newValue)
    {
        Main.instance.ChangeGFXLevel(newValue);
        currentGFXValue = newValue;
        Main.logEvent(LevelEvents[newValue], 0);
        GFXText.Says(LevelTerms[newValue]);
    }

    internal void ShowAim() =>
        AimText.Value = Numbers.Exact(Stored.GetFloat(MultiPlayerCamera.SensitivityKey, 1), 1);

    private static void Show(Slider slider, SoundSwitch sound) => slider.Value = sound.IsOn ? 1 : 0;

    private static void Turn(Slider slider, SoundSwitch sound, string? analytics)
    {
        logicScript.Click();
        slider.Value = slider.Value > 0.5f ? 0 : 1;
        sound.IsOn = slider.Value == 1;
        if (analytics != null)
            Main.logEvent(analytics + (sound.IsOn ? "_ON" : "_OFF"), 0);
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// From the menu's first frame in a run to the lobby, or to a new player's first match.
public sealed partial class logicScript
{
    private const float orvikLogoTimer = 1;
    private const float orvikLogoAnimTimer = 1.5f;

    private float gameAlphaTimer = orvikLogoAnimTimer;
    private bool playMenuPlayClicked;
    private bool playButtonStatus;
    private Tween? _retry;

    /// <summary>Goes on to the lobby, unless the back button was pressed a moment ago.</summary>
    public void handlePlayMenuPlayButton() => playMenuPlayClicked |= !backButtonClicked;

    /// <summary>Decides where the player goes once the menu is up; tries again until it can.</summary>
    public void restoreNotAvailable()
    {
        _retry?.Cancel();
        if (!Main.adAllowed || gameAlphaTimer < orvikLogoAnimTimer)
        {
            _retry = World.Tweens.Call(orvikLogoTimer, restoreNotAvailable, Object);
            return;
        }
        if (!HasName)
            OpenNameEntry();
        else if (OfferDailyBonus())
            return;
        else if (Main.tutorialOn)
            StartFirstMatch();
        else if (menuState < MENU_STATE_PLAYMENU)
        {
            SetMenuState(MENU_STATE_PLAYMENU);
            handlePlayMenuPlayButton();
        }
    }

    /// <summary>The request is taken in one frame and followed in the next.</summary>
    private void updateMenuState_PlayMenu()
    {
        if (playButtonStatus)
        {
            playButtonStatus = false;
            SetMenuState(MENU_STATE_UPGRADES);
            PlaySoldierCrouch();
            Face(FacingCamera);
            setGunActiveStatus();
        }
        if (!playMenuPlayClicked)
            return;
        playMenuPlayClicked = false;
        playButtonStatus = true;
    }

    private void StartFirstMatch()
    {
        Main.instance.ChooseMatch();
        BotProfile.Write();
        Main.SetSinglePlayer(true);
        Main.lastLevelNo = -1;
        LeaveForMatch();
    }

    private void LeaveForMatch()
    {
        Main.isLoadingOn = true;
        LowerCurtain();
        SceneChange.To(MatchScene.Name);
    }
}

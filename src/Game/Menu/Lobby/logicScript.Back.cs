using Vostrel.Engine;

namespace Vostrel.Game;

// The way back: from the lobby's pages to its main page, and from the versus screen to the lobby.
public sealed partial class logicScript
{
    /// <summary>A lesson leads through the lobby right now.</summary>
    private bool IsLessonOn => Main.tutorialOn || Main.scopeTutorialOn || buySVDTutorialOn || buyBarrelTutorialOn;

    public void MainBackButton()
    {
        ClearComplete();
        if (energyTutorialOn || IsPageButtonBusy || showingEnergyAnimOn)
            return;

        backButtonClicked = true;
        gunLockCanvas.disable();
        if (Lessons.IsBuyingDue && buySVDTutorialOn && buyRifleArmoryPageBackButtonOn)
            LeaveArmouryInLesson();
        if (IsLessonOn)
            return;

        if (menuState == MENU_STATE_VS)
            LeaveVersus();
        else if (menuState == MENU_STATE_UPGRADES && !LeavePage())
            return;
        secondClickSound.Play();
    }

    /// <returns>False while the camera is still on its way, or where there is no page to leave.</returns>
    private bool LeavePage()
    {
        PlaceAtCamera(secondClickSound);
        if (upgradesPageOn)
        {
            if (!uPmP.IsUnderWay)
            {
                FadePage();
                _posSpeed = CarefulSpeed;
                Begin(uPmP, LobbyViews.Main);
                return false;
            }
            indexOfHit = indexOfHit == MENU_SCOPE ? MENU_BARREL : MENU_SCOPE;
            SetRightPanelLockedObject(false);
            _posSpeed = PlainSpeed;
        }
        else if (gearPageOn)
        {
            if (!gPmP.IsUnderWay)
            {
                FadePage();
                Begin(gPmP, LobbyViews.Main);
                soldierObj.Get<Animator>()!.CrossFadeShare("crouchidle", 0.1f);
                return false;
            }
            CloseGear();
        }
        else if (armoryPageOn)
        {
            if (!aPmP.IsUnderWay)
            {
                FadePage();
                Begin(aPmP, LobbyViews.Main);
                return false;
            }
            ChooseEquippedGun();
            setGunActiveStatus();
            updateGunUpgrades();
        }
        else
            return false;

        ReturnToMainPage();
        return true;
    }

    private void CloseGear()
    {
        SetRightPanelGearLockedObject(false);
        PutGearAway();
        standShadow.SetActive(false);
        crouchShadow.SetActive(true);
        if (UpgradeTimers.IsRunning(GetCurrentItemSelectedUpgradeTimerId()))
        {
            indexOfHit = indexOfHit switch
            {
                MENU_HEAD or MENU_KNEE or MENU_STANCE => MENU_BODY,
                MENU_BODY => MENU_HEAD,
                var slot => slot,
            };
        }
        standAnimErrorTimer = 0;
        _posSpeed = PlainSpeed;
    }

    /// <summary>Turns the soldier back, and takes off the skin that his rifle only tried on.</summary>
    private void PutGearAway()
    {
        Face(FacingCamera);
        soldierObj.Get<Animator>()!.Speed = 1;
        InitSkins();
    }

    private void ReturnToMainPage()
    {
        armoryPageOn = gearPageOn = upgradesPageOn = false;
        mainPageOn = true;
        fogEndValue = ClearFogEnd;
        newCamPos = LobbyViews.Main;
        HidePages();
        ShowMainPage(true);
    }

    private void HidePages()
    {
        lobbyPages.SetActive(false);
        rightPanelLockedObj.SetActive(false);
        rightPanelCanvas.SetActive(false);
        skinRightPanel.SetActive(false);
        stanceRightPanel.SetActive(false);
        gearObject.SetActive(false);
        newUpgradesObject.SetActive(false);
        armoryObject.SetActive(false);
    }

    /// <summary>Shows the equipped gun again.</summary>
    private void ChooseEquippedGun()
    {
        gunSelectionIndex = Main.currentEquippedGunId;
        Main.SetCurrentGunId(gunSelectionIndex);
        settingUpgradesIndex();
        updateExclamations();
    }
}

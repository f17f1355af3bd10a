namespace Vostrel.Game;

// One frame of the lobby: camera, fog, requests of its buttons, upgrades and rentals.
public sealed partial class logicScript
{
    private void updateMenuState_Upgrade()
    {
        StepTips();
        if (!Lessons.IsBuyingDue)
            spawnAnimationDone = false;
        MoveFog();
        if (buyItemButtonClicked)
        {
            buyItemButtonClicked = false;
            BuyItem();
        }
        if (!buySVDTutorialOn)
            setGunActiveStatus();
        UpgradeTimers.Update();

        MoveCamera();
        TurnSoldier();
        BuyLessonRifle();
        if (mainPageOn)
            StepDelayedCrouch();
        if (gearPageOn && indexOfHit == MENU_STANCE)
            ExpireStances();
        if (gearPageOn && indexOfHit == MENU_SKIN)
            ExpireSkin();
        FollowPage();
        updateGunUpgrades();
        UpdateUpgradePageTransitions();
        if (!IsLessonDue)
            FirstTimeEnergyAnim();
    }

    /// <summary>Turns the camera to what the open page shows. While a mode's page is open, none of the lobby's own pages is on.</summary>
    private void FollowPage()
    {
        if (mainPageOn)
            TurnCamera(LobbyViews.Ahead, yawFirmness: Soft);
        else if (armoryPageOn)
            TurnCamera(LobbyViews.Ahead);
        else if (upgradesPageOn && LobbyViews.AtPart(indexOfHit) is { } part)
            TurnCamera(part);
        else if (gearPageOn)
            TurnCamera(LobbyViews.AtGear(indexOfHit, upgrade_stanceIndex), indexOfHit == MENU_HEAD ? 1 : TurnSpeed);
        else if (IsModeOpen)
            TurnCamera(LobbyViews.AtStanding);
    }
}

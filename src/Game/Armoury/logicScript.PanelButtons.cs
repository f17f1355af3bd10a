namespace Vostrel.Game;

// The right panel's button: it buys an upgrade, skips the wait for it, or takes it when it is ready.
public sealed partial class logicScript
{
    private const int BarrelLessonTimer = (int)UpgradeTimers.UpgradeTimerEnums.GUN1_BARREL1;
    private const int ScopeLessonTimer = (int)UpgradeTimers.UpgradeTimerEnums.GUN1_SCOPE1;
    private const int MaxPartIndex = 11;

    /// <summary>Price in gold from which skipping a wait needs a confirmation.</summary>
    private const int MinPriceToConfirm = 10;

    /// <summary>Seconds in which "Instant" ignores clicks: they may have been meant for the "Buy" that it replaces.</summary>
    private const float InstantCooldown = 1.25f;

    private float _instantCooldown;

    /// <summary>A page of the lobby is on its way in or out.</summary>
    private bool IsPageMoving => backButtonClicked || IsPageButtonBusy;

    /// <summary>Another upgrade runs, so the chosen one can't begin. A click on the dimmed button says so.</summary>
    private bool IsHeldUp =>
        !buyScopeTutorialOn && RunningTimer == null && ReadyTimer == null && UpgradeTimers.IsRunning(UpgradeTimers.activatedUpgradeId);

    private bool IsShownGunLocked =>
        gunSelectionIndex != Main.GUN_AP
        && Main.GunsOwned[gunSelectionIndex] != 1
        && Main.achievements.levelNumber < Main.gunLockLevels[gunSelectionIndex];

    public void handleRightPanelBuyItemClick()
    {
        if (waitAfterbuttonClicked)
            return;
        waitAfterbuttonClicked = true;
        if (IsPageButtonBusy || buyButtonIsOn)
            return;

        if (armoryPageOn)
            buyItemButtonClicked = buyGunButtonClicked = !IsShownGunLocked;
        else if (scopeTutorialUpgradeTimerStateOn)
        {
            FinishLesson(ScopeLessonTimer, ref upgrade_scopeIndex);
            updateTextForHitpoint();
        }
        else if (tutorialUpgradeTimerOn)
            FinishLesson(BarrelLessonTimer, ref upgrade_barrelIndex);
        else if (RunningTimer is { } running)
            SkipWait(running);
        else if (ReadyTimer != null)
            buyItemButtonClicked = true;
        // The scope's lesson runs a timer of its own and can't be left, so another upgrade must not hold it up.
        else if ((buyScopeTutorialOn || !TellOfUpgradeInProgress()) && ChosenTimer != null && !IsPanelLocked)
            // Skins and stances are rented, by buttons of their own.
            buyItemButtonClicked = indexOfHit is not (MENU_SKIN or MENU_STANCE);
    }

    /// <summary>Ends the wait for the chosen upgrade, for cash.</summary>
    public void InstantBuy()
    {
        if (RunningTimer is not { } timer || UpgradeTimers.arrayObjects[timer].instantBuy == 1)
            return;
        var price = UpgradeTimers.PremiumCurrencyData[timer];
        if (Main.GetTotalCash() < price)
        {
            OfferMoney("Insufficient_Coins", isCash: true);
            return;
        }

        UpgradeTimers.SetInstantBuy(timer, 1);
        PayForInstant(price);
        if (indexOfHit is not (MENU_BODY or MENU_KNEE or MENU_HEAD))
            return;
        gearClockObj.Parent!.SetActive(false);
        doOnceStoreHealthVal |= indexOfHit != MENU_BODY;
    }

    /// <summary>Nobody calls it.</summary>
    public void UpdateInProgress() => TellOfUpgradeInProgress();

    /// <summary>Takes the chosen upgrade once it is ready. Nobody calls it: the panel has one button for everything.</summary>
    public void handleRightPanelEquipButton()
    {
        if (ReadyTimer == null)
            return;
        rightPanelEquipButtonClicked = true;
        BuyItem();
        if (IsComplete)
            return;
        OfferPurchase();
        updateTextForHitpoint();
    }

    /// <returns>True when an upgrade runs, so that no other can begin.</returns>
    private static bool TellOfUpgradeInProgress()
    {
        for (var timer = 0; timer < UpgradeTimers.PremiumCurrencyData.Length; timer++)
        {
            if (!UpgradeTimers.IsRunning(timer))
                continue;
            var bar = UpgradeNotifications.instance;
            var message = $"{Term("upgradeinProgress")} - {UpgradeTimers.upgradeNotificationText[timer]}";
            if (!bar.notifList.Contains(message))
                bar.addNotifications(message);
            return true;
        }
        return false;
    }

    private void SkipWait(int timer)
    {
        buyButtonWaitTimer = 0;
        if (_instantCooldown > 0)
            return;
        var price = UpgradeTimers.PremiumCurrencyData[timer];
        if (price >= MinPriceToConfirm && price <= Main.GetTotalCash())
        {
            Click();
            InstantUpgradeDialog.Open(timer, InstantBuy);
        }
        else
            InstantBuy();
    }

    private void FinishLesson(int timer, ref int index)
    {
        if (buyUpgradeTutorialBuyClicked)
            return;
        buyUpgradeTutorialBuyClicked = true;
        PayForInstant(Math.Min(UpgradeTimers.PremiumCurrencyData[timer], Main.GetTotalCash()));
        index = Math.Min(index + 1, MaxPartIndex);
    }

    private void PayForInstant(int price)
    {
        PayCash(price, rightPanelBuyButton.Object.Position);
        var stats = Main.playerStats;
        stats.SetTotalExpenditurePremiumDeliveries(stats.GetTotalExpenditurePremiumDeliveries() + price);
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// Energy and thermal charges: for gold, or for watching an advertisement.
public sealed partial class logicScript
{
    public enum videoAdReward
    {
        thermal,
        energy,
    }

    /// <summary>The top bar's offers, over whatever page is open.</summary>
    public SceneObject topBarEnergyPopUpObj = null!;

    public SceneObject withoutAdtopBarThermalPopUpObj = null!;

    /// <summary>What the advertisement under way pays.</summary>
    public videoAdReward currentRewradAd;

    /// <summary>Indexed by <see cref="videoAdReward"/>.</summary>
    internal RewardedAd[] RewardedAds { get; } =
    [
        new("lastWatchedAdTimeThermal", () => Main.instance.ThermalAdCooldown),
        new("lastWatchedAdTimeEnergy", () => Main.instance.EnergyAdCooldown),
    ];

    public void BuyThermalButtonv1() => OpenRefill(withoutAdtopBarThermalPopUpObj);

    public void BuyEnergyButtonv1()
    {
        OpenRefill(topBarEnergyPopUpObj);
        buyEnergyPopUpOn = topBarEnergyPopUpObj.IsActiveSelf;
    }

    public void handleThermalPopUpCrossButton() => HideRefills();

    public void handleEnergyPopUpCrossButton() => HideRefills();

    /// <summary>Buys energy in the offer that the top bar opens.</summary>
    public void handleEnergyPopUpBuyButton(SceneObject pressed)
    {
        if (Main.GetTotalCash() < Main.energyCost)
        {
            OfferMoney("Insufficient_Coins", isCash: true);
            return;
        }
        if (!BuyEnergy(pressed))
            return;
        var stats = Main.playerStats;
        stats.SetTotalExpenditureSoft(stats.GetTotalExpenditureSoft() + Main.energyCost);
        stats.SetTotalExpenditureEnergy(stats.GetTotalExpenditureEnergy() + Main.energyCost);
        handleEnergyPopUpCrossButton();
    }

    /// <returns>False when energy is full and the gold would buy nothing.</returns>
    public bool BuyEnergy(SceneObject pressed)
    {
        if (Main.fuelCount >= Main.MAX_FUEL_COUNT)
            return false;
        Main.SetTotalCash(Main.GetTotalCash() - Main.energyCost);
        textPops.triggerGold(pressed.Position, topBarCurrencyText.Object.Position, -Main.energyCost);
        handleEnergyAdSuccess(Main.numEnergyPerBuy);
        Main.StartEnergyClock();
        return true;
    }

    /// <summary>Buys a pack of thermal charges, in the store, from the top bar or before a match.</summary>
    public void handlePregameBuy(SceneObject pressed)
    {
        var price = Main.thermalCost;
        if (Main.GetTotalCash() < price)
        {
            OfferGold();
            return;
        }
        PayCash(price, pressed.Position);
        Main.playerStats.SetTotalExpenditureThermals(Main.playerStats.GetTotalExpenditureThermals() + price);
        handleThermalAdSuccess(Main.thermalIapPackCount);
    }

    /// <summary>Buys the smallest pack of pills before a match.</summary>
    public void handlePregameBuyPills(SceneObject pressed)
    {
        if (Main.GetTotalCash() < Main.pillsCostGold[0])
            OfferGold();
        else
            GetPills(0, pressed);
    }

    public void HandleOnEnergyWatchAdClick() => WatchAd(videoAdReward.energy);

    public void HandleOnThermalWatchAdClick() => WatchAd(videoAdReward.thermal);

    public void OnVideoAdWatchedSuccess()
    {
        if (currentRewradAd == videoAdReward.energy)
            handleEnergyAdSuccess(Main.instance.LifeAdRefill);
        else
            handleThermalAdSuccess(Main.instance.ThermalAdRefill);
        RewardedAds[(int)currentRewradAd].Take();
    }

    public void handleEnergyAdSuccess(int count)
    {
        FeedbackInAppPops.instance.triggerEnergyNonPill(Main.EnergyThatFits(count));
        Main.AddEnergy(count);
        purchase_other_sfx.Play();
    }

    public void handleThermalAdSuccess(int count)
    {
        Main.SetTotalThermalOwned(Main.GetTotalThermalOwned() + count);
        FeedbackInAppPops.instance.triggerThermal(count);
        purchase_other_sfx.Play();
    }

    private void WatchAd(videoAdReward reward)
    {
        if (!RewardedAds[(int)reward].IsOpen || !Main.instance.adMobManager.IsLoaded(true))
            return;
        currentRewradAd = reward;
        Main.instance.adMobManager.ShowAds(true);
    }

    private void OpenRefill(SceneObject offer)
    {
        if (IsPageMoving)
            return;
        waitAfterbuttonClicked = true;
        if (IsLessonOn || energyTutorialOn || showingEnergyAnimOn || buyEnergyPopUpOn)
            return;
        offer.SetActive(true);
    }

    private void HideRefills()
    {
        buyEnergyPopUpOn = false;
        topBarEnergyPopUpObj.SetActive(false);
        withoutAdtopBarThermalPopUpObj.SetActive(false);
    }

    /// <summary>Opens the store's gold. From the versus screen it goes back to the lobby first, so that no match begins over the store.</summary>
    private void OfferGold()
    {
        if (menuState != MENU_STATE_VS)
        {
            OfferMoney("Insufficient_Cash", isCash: true);
            return;
        }
        // The match is as good as begun.
        if (!versusPageBackButton.Object.IsActive)
            return;
        Main.logEvent("Insufficient_Cash");
        showPremiumCurrencyPopUpVersusBack = true;
        MainBackButton();
    }

    private void OpenStoreAfterVersus()
    {
        if (!showPremiumCurrencyPopUpVersusBack)
            return;
        showPremiumCurrencyPopUpVersusBack = false;
        backButtonClicked = waitAfterbuttonClicked = false;
        BuyPremiumCurrencyButton();
        inappGoldBuyText.SetActive(true);
    }
}

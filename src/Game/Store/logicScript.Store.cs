using Vostrel.Engine;

namespace Vostrel.Game;

// The way from the lobby into the store.
public sealed partial class logicScript
{
    /// <summary>Null in a menu without a store.</summary>
    public Canvas? inappCanvas;

    /// <summary>Says over the store that the money was short.</summary>
    public SceneObject inappGoldBuyText = null!;

    public void BuyCoinsButton() => OpenStore();

    public void BuyPremiumCurrencyButton() => OpenStore();

    private void OpenStore()
    {
        if (Stored.GetInt("tutorialOn") == 0 || Stored.GetInt("StartPlayWithFriendsTutorial") == 1 || IsPageMoving)
            return;
        Main.waitAfterbuttonClicked = true;
        if (inappCanvas == null || energyTutorialOn || showingEnergyAnimOn || Main.tutorialOn || buySVDTutorialOn || buyBarrelTutorialOn || Main.scopeTutorialOn)
            return;

        Click();
        buyEnergyPopUpOn = false;
        addCoinStatus = true;
        rightPanelCanvas.SetActive(false);
        gunLockCanvas.disable();
        inappCanvas.Object.SetActive(true);
    }

    /// <summary>A price was too high. Nobody is sent to a store that stays shut.</summary>
    private void OfferMoney(string analytics, bool isCash)
    {
        Main.logEvent(analytics);
        Main.backButtonClicked = Main.waitAfterbuttonClicked = false;
        if (isCash)
            BuyPremiumCurrencyButton();
        else
            BuyCoinsButton();
        if (inappCanvas is not { Object.IsActive: true })
            return;
        inappGoldBuyText.SetActive(true);
        showInsufficientPopup = addCoinStatus = true;
    }
}

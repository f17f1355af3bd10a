using Vostrel.Engine;

namespace Vostrel.Game;

// The ways into the store and out of it, and what is sold there for money and for gold.
public sealed partial class logicScript
{
    private const double PurchaseTimeout = 5;

    /// <summary>Null in a menu without a store.</summary>
    public Canvas? inappCanvas;

    /// <summary>Says over the store that the money was short.</summary>
    public SceneObject inappGoldBuyText = null!;

    /// <summary>Covers the store while a purchase is on its way.</summary>
    public SceneObject inappPanel = null!;

    /// <summary>The versus screen was left for want of gold.</summary>
    public bool showPremiumCurrencyPopUpVersusBack;

    /// <summary>-1 while a purchase is on its way.</summary>
    private int panelWait;

    private DateTime buyTime;

    /// <summary>The canvases that are hidden because they would shine through the store.</summary>
    private readonly List<Canvas> _behindStore = [];

    public Shop_Script? shopObj { get; set; }

    public void BuyPillsButton() => OpenStore(Shop_Script.PILLS);

    public void BuyPremiumCurrencyButton() => OpenStore(Shop_Script.GOLD);

    public void BuyCoinsButton() => OpenStore(Shop_Script.COINS);

    public void BuyThermalButton() => OpenStore(Shop_Script.THERMAL);

    public void BuyEnergyButton() => OpenStore(Shop_Script.ENERGY);

    public void closeInAppPage()
    {
        inappGoldBuyText.SetActive(false);
        addCoinStatus = showInsufficientPopup = false;
        inappCanvas!.Object.SetActive(false);
        _behindStore.ForEach(canvas => canvas.IsEnabled = true);
        _behindStore.Clear();
    }

    /// <summary>Asks to buy a pack for money, and covers the store until there is an answer or a timeout.</summary>
    public void BuyProduct(int product)
    {
        panelWait = -1;
        buyTime = GameClock.Now;
        inappPanel.SetActive(true);
        Main.purchaseProduct(product);
    }

    public void BuyPills(int pack, SceneObject pressed)
    {
        var price = Main.pillsCostGold[pack];
        if (Main.GetTotalCash() < price)
        {
            OfferMoney("Insufficient_Coins", isCash: true);
            return;
        }
        GetPills(pack, pressed);
    }

    private void GetPills(int pack, SceneObject pressed)
    {
        var price = Main.pillsCostGold[pack];
        PayCash(price, pressed.Position);
        Main.playerStats.SetTotalExpenditureBetaBlockers(Main.playerStats.GetTotalExpenditureBetaBlockers() + price);
        Main.SetTotalPills(Main.GetTotalPills() + Main.pillsIAP[pack]);
        // This dialog also keeps the second half of a double click from buying again.
        FeedbackInAppPops.instance.triggerPills(Main.pillsIAP[pack]);
        purchase_other_sfx.Play();
    }

    private void OpenStore(int tab)
    {
        if (!Lessons.IsFirstMatchDone || Play_With_Friends.IsLessonDue || IsPageMoving)
            return;
        waitAfterbuttonClicked = true;
        if (inappCanvas == null || IsLessonOn || energyTutorialOn || showingEnergyAnimOn)
            return;
        if (tab == Shop_Script.THERMAL && !Lessons.IsBarrelLessonDone)
            return;

        HideRefills();
        // While the store offers energy, the lobby goes on behind it, and so does the fight that needs the energy.
        addCoinStatus = tab != Shop_Script.ENERGY;
        inappGoldBuyText.SetActive(false);
        _behindStore.AddRange(World.Canvases.Where(canvas => canvas.Order < inappCanvas.Order));
        _behindStore.ForEach(canvas => canvas.IsEnabled = false);
        inappCanvas.Object.SetActive(true);
        shopObj!.RefreshHeaders(tab);
    }

    /// <summary>Opens the store for a player who can't afford something. During a lesson it stays shut, and the lobby goes on.</summary>
    private void OfferMoney(string analytics, bool isCash)
    {
        Main.logEvent(analytics);
        backButtonClicked = waitAfterbuttonClicked = false;
        if (isCash)
            BuyPremiumCurrencyButton();
        else
            BuyCoinsButton();
        if (inappCanvas is not { Object.IsActive: true })
            return;
        // The armoury's price buttons don't click: what they buy is heard instead.
        Click();
        inappGoldBuyText.SetActive(true);
        showInsufficientPopup = addCoinStatus = true;
    }

    private void StepPurchaseWait()
    {
        if (!Main.purchaseResultVar && (panelWait == 0 || (GameClock.Now - buyTime).TotalSeconds <= PurchaseTimeout))
            return;
        Main.purchaseResultVar = false;
        panelWait = 0;
        inappPanel.SetActive(false);
    }

    /// <summary>Says what a purchase has brought, wherever it ended.</summary>
    private void ShowPurchase()
    {
        if (Main.purchaseCoinFeedback || Main.purchaseGoldFeedback)
            inappGoldBuyText.SetActive(false);
        if (Main.purchaseCoinFeedback)
            FeedbackInAppPops.instance.triggerCoins(Main.purchaseCoinFeedbackValue);
        if (Main.purchaseGoldFeedback)
        {
            FeedbackInAppPops.instance.triggerGold(Main.purchaseGoldFeedbackValue);
            // Coins are heard when they reach their counter.
            purchase_other_sfx.Play();
        }
        Main.purchaseCoinFeedback = Main.purchaseGoldFeedback = false;
        Main.purchaseCoinFeedbackValue = Main.purchaseGoldFeedbackValue = 0;
    }

    private void RestoreSoundAfterAdvertisement()
    {
        if (Main.muteSound != 1)
            return;
        handleLogicsMusic();
        handleLogicsSFX();
        Main.muteSound = 0;
    }
}

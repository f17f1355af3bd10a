using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Buying guns, which the player gets at once, and upgrades, which take time.
public sealed partial class logicScript
{
    private const int LessonSeconds = 30;
    private const int LastFirstPurchase = 1;
    private const int LastFirstStance = 2;

    /// <summary>Where a new rifle sparkles. Any further back, it would hide the sparks.</summary>
    private static readonly Vector3 BeforeRifle = new(0.75f, 0.95f, 2.8f);

    public ParticleSystem purchaseFX = null!;

    /// <summary>Levels of the last item that turned out to be complete. Never read.</summary>
    public int lastPanelId;

    /// <summary>Buys or equips what is chosen, or takes an upgrade that is ready.</summary>
    public void BuyItem()
    {
        // Cleared first: whatever comes of this purchase, the next one has its price again.
        var (isTaken, isGun) = (rightPanelEquipButtonClicked, buyGunButtonClicked);
        rightPanelEquipButtonClicked = buyGunButtonClicked = false;
        if (showingEnergyAnimOn)
            return;

        if (armoryPageOn)
        {
            if (isGun)
                BuyGun(gunSelectionIndex);
            setGunActiveStatus();
        }
        else if (isGun)
            return;
        else if (LobbyItem.At(indexOfHit) is { } item)
            BuyLevel(item, isTaken);
        else
        {
            lastPanelId = 0;
            SetFullyUpgraded();
        }
    }

    /// <summary>Takes the chosen upgrade, which is ready.</summary>
    public void OnUpdateMisc()
    {
        rightPanelEquipButtonClicked = true;
        BuyItem();
        if (indexOfHit == MENU_SKIN)
            LoadSkin();
        TellOfUpgrade();
    }

    /// <summary>For a moment the notice takes the button's place: a click that was meant for "Instant" must not buy the next level.</summary>
    private void TellOfUpgrade()
    {
        HidePurchase();
        buyButtonIsOn = true;
    }

    /// <summary>Only a player's first purchases are logged.</summary>
    private static void ReportFirstPurchase(string word, int last = LastFirstPurchase)
    {
        var count = Stored.GetInt("FirstPurchase");
        if (count > last)
            return;
        Main.logEventWithParams("FirstPurchase", new Dictionary<string, object> { ["item"] = word + Plain(count) });
        Stored.CountUp("FirstPurchase");
    }

    private static void RenewScope(int gun)
    {
        Main.numMatchesFovSS[gun] = 0;
        Stored.SetInt($"numMatchesFovSS{gun}", 0);
    }

    private static void RenewBarrel(int gun)
    {
        Main.numMatchesStabilitySS[gun] = 0;
        Stored.SetInt($"numMatchesStabilitySS{gun}", 0);
    }

    private void BuyGun(int gun)
    {
        // The first rifle is always the player's; only the lesson sells it.
        if (gun == Main.GUN_AP || Main.GunsOwned[gun] == 1)
        {
            if (gun != Main.currentEquippedGunId)
            {
                EquipGun(gun);
                gunSelecSound.Play();
            }
        }
        else
        {
            var price = Main.GunsCost[gun];
            var isCash = Guns.All[gun].IsPaidInCash;
            if (price >= (isCash ? Main.GetTotalCash() : Main.GetTotalCoins()))
            {
                OfferMoney("Insufficient_Coins", isCash);
                return;
            }
            Main.logEventWithParams("Gun", new Dictionary<string, object>
            {
                ["GunId"] = $"Gun{gun}",
                ["TotalGames"] = Plain(Main.playerStats.totalGamesPlayed),
            });
            Main.GunsOwned[gun] = 1;
            Stored.SetBool($"GunsOwned{gun}", true);
            PayForGun(price, isCash);
            RenewScope(gun);
            RenewBarrel(gun);
            Celebrate(BeforeRifle);
            EquipGun(gun);
            Main.instance.saveProfileForRestore();
        }
        TakeSkinsOfEquippedGun();
    }

    private void EquipGun(int gun)
    {
        Main.SetCurrentEquippedGunId(gun);
        Main.SetCurrentGunId(gun);
        SetUpgrade(MENU_BARREL);
        ShowAllUpgrades();
        HideGunClocks();
        CheckIfUpgradeIsOn();
        CheckSkins();
        InitSkins();
    }

    /// <summary>Turns on the bonus of the equipped gun's skins, and no other.</summary>
    private static void TakeSkinsOfEquippedGun()
    {
        var gun = Main.currentEquippedGunId;
        Main.skin1BonusOn = Main.GunsOwnedData[gun, Main.SKIN, 0] == 1;
        Main.skin2BonusOn = Main.GunsOwnedData[gun, Main.SKIN, 1] == 1;
        Main.skin3BonusOn = Main.GunsOwnedData[gun, Main.SKIN, 2] == 1;
    }

    private void PayForGun(int price, bool isCash)
    {
        var stats = Main.playerStats;
        if (isCash)
        {
            PayCash(price, rifleBarCostButton.Object.Position);
            stats.SetTotalExpenditureRiflesPremium(stats.GetTotalExpenditureRiflesPremium() + price);
        }
        else
        {
            PayCoins(price, rifleBarCostButton.Object.Position);
            stats.SetTotalExpenditureRifles(stats.GetTotalExpenditureRifles() + price);
        }
    }

    private void BuyLevel(LobbyItem item, bool isTaken)
    {
        var timer = GetCurrentItemSelectedUpgradeTimerId();
        if (!HasNextLevel(item) || item.IsOfGun && Main.GunsOwned[gunSelectionIndex] != 1)
        {
            RefreshPanel(item);
            return;
        }
        if (UpgradeTimers.getUpgradeNotificationStatus(timer) == 1)
            UpgradeTimers.resetUpgradeNotification(timer);

        var level = IndexOf(item.Slot);
        var price = PriceOf(item, level, Main.currentGunId);
        var isLesson = item.IsOfGun && (buyScopeTutorialOn || buyBarrelTutorialOn);
        // An upgrade that was waited for is already paid for.
        isTaken |= UpgradeTimers.IsReady(timer);
        if (!isTaken && !isLesson && !IsAffordable(item, price))
        {
            OfferMoney("Insufficient_Coins", isCash: false);
            RefreshPanel(item);
            return;
        }

        if (item.IsOfGun)
            ReportFirstPurchase(item.Word);
        if (isLesson)
            BuyInLesson(item, level, timer, price);
        else if (isTaken || UpgradeTimers.IsRunning(timer))
            TakeLevel(item, level, timer);
        else
            StartUpgrade(timer, price);
        if (item.IsOfGun)
            Celebrate(item.Place);
        else
            Celebrate(InFrontOf(item.Slot), Sounds.GearFitted);
        SaveOwned(item);
        Main.instance.saveProfileForRestore();
        RefreshPanel(item);
    }

    /// <summary>Knee guards alone can be had for the last coin.</summary>
    private static bool IsAffordable(LobbyItem item, int price) =>
        item.Slot == MENU_KNEE ? Main.GetTotalCoins() >= price : Main.GetTotalCoins() > price;

    private void StartUpgrade(int timer, int price)
    {
        UpgradeTimers.Renew(timer);
        UpgradeTimers.SetInstantBuy(timer, 0);
        UpgradeTimers.ActivateUpgrade(timer);
        HideClocks();
        CheckIfUpgradeIsOn();
        _instantCooldown = InstantCooldown;
        PayCoins(price, rightPanelBuyButton.Object.Position);
    }

    private void TakeLevel(LobbyItem item, int level, int timer)
    {
        if (!item.IsOfGun)
            ReportFirstPurchase(item.Word, item.Kind == ItemKind.Stance ? LastFirstStance : LastFirstPurchase);
        Main.noOfUpgrades = Stored.CountUp("UpgradesNos");
        OwnedCell(item, level) = 1;
        if (item.Kind == ItemKind.Accessory)
        {
            Main.AccessoriesOwned[Main.INTEL_ACCESSORY] = 1;
            Main.spotterOn = Main.AccessoriesOwned[Main.SPOTTER_ACCESSORY] == 1;
        }
        UpgradeTimers.ItemBought(timer);

        if (item.Kind == ItemKind.Part)
            RenewPart(item.Column);
        HideClocks();
        CheckIfUpgradeIsOn();
        LetBarsFill(item);
        // The locks follow what is owned.
        SetUpgrade(item.Slot);
        SetLevelOnBottomBar();
        if (item.Kind == ItemKind.Part)
            FulfilMission(item.Slot switch
            {
                MENU_BARREL => NewAchievements.NEWACHV_UPGRADE_BARREL,
                MENU_SCOPE => NewAchievements.NEWACHV_UPGRADE_SCOPE,
                MENU_CLIP => NewAchievements.NEWACHV_UPGRADE_CLIP,
                _ => NewAchievements.NEWACHV_UPGRADE_BULLET,
            });
    }

    private static void RenewPart(int part)
    {
        var gun = Main.currentEquippedGunId;
        if (part == Main.SCOPE)
            RenewScope(gun);
        if (part is Main.SCOPE or Main.BARREL)
            RenewBarrel(gun);
    }

    private void LetBarsFill(LobbyItem item)
    {
        switch (item.Slot)
        {
            case MENU_BARREL:
                doOnceStoreBarrelVal = true;
                break;
            case MENU_SCOPE:
                doOnceStoreScopeVal = true;
                break;
            case MENU_CLIP:
                doOnceStoreClipVal = true;
                break;
            case MENU_BULLET:
                doOnceStoreBulletVal = true;
                break;
            default:
                doOnceStoreHealthVal |= item.Kind == ItemKind.Armour;
                break;
        }
    }

    /// <summary>Buys an upgrade in a lesson, with only a short wait.</summary>
    private void BuyInLesson(LobbyItem item, int level, int timer, int price)
    {
        Main.noOfUpgrades = Stored.CountUp("UpgradesNos");
        PayInLesson(Main.GunLevelKeys[Main.currentGunId, item.Column, level], price, rightPanelBuyButton);
        OwnedCell(item, level) = 1;
        UpgradeTimers.ItemBought(timer);
        RenewPart(item.Column);
        upgradeTutorialDateTime = GameClock.Now.AddSeconds(LessonSeconds);
        Main.CountTutorialStep();
        if (buyScopeTutorialOn)
        {
            scopeTutorialUpgradeTimerStateOn = true;
            // A player who closes the game during the wait must not meet the lesson again with the next rifle.
            Stored.SetBool("scopeTutorialIsActivated", true);
            return;
        }
        tutorialUpgradeTimerOn = true;
    }

    private static void SaveOwned(LobbyItem item)
    {
        var main = Main.instance;
        switch (item.Kind)
        {
            case ItemKind.Armour:
                main.SaveArmorOwnedData();
                break;
            case ItemKind.Stance:
                main.SaveStanceOwnedData();
                break;
            case ItemKind.Accessory:
                main.SaveAccessoriesOwnedData();
                break;
            default:
                main.SaveGunsOwnedData();
                break;
        }
    }

    private void RefreshPanel(LobbyItem item)
    {
        if (HasNextLevel(item))
        {
            updateTextForHitpoint();
            return;
        }
        lastPanelId = IndexOf(item.Slot);
        SetFullyUpgraded();
    }

    /// <summary>Where a price may fly without hiding the values that it pays for; null where no panel shows them.</summary>
    private float? BesidePanel()
    {
        const float HalfPriceWidth = 200;
        var panel = new[] { rightPanelCanvas, skinRightPanel, stanceRightPanel }.FirstOrDefault(panel => panel is { IsActive: true });
        return panel?.Rect?.WorldBounds.X - HalfPriceWidth * textPops.Object.LocalScale.X;
    }

    private void PayCoins(int price, Vector3 from)
    {
        Main.SetTotalCoins(Main.GetTotalCoins() - price);
        Main.playerStats.SetTotalExpenditureSoft(Main.playerStats.GetTotalExpenditureSoft() + price);
        textPops.triggerCoins(from, topBarCoinsText.Object.Position, -price, BesidePanel());
    }

    private void PayCash(int price, Vector3 from)
    {
        Main.SetTotalCash(Main.GetTotalCash() - price);
        Main.playerStats.SetTotalExpenditurePremium(Main.playerStats.GetTotalExpenditurePremium() + price);
        textPops.triggerGold(from, topBarCurrencyText.Object.Position, -price, BesidePanel());
    }

    private void Celebrate(Vector3 place, AudioClip? sound = null)
    {
        purchaseFX.Object.LocalPosition = place;
        purchaseFX.Emit(1);
        purchaseFX.Play();
        purchase_sfx.Clip = sound ?? Sounds.RifleBought;
        purchase_sfx.Play();
    }
}

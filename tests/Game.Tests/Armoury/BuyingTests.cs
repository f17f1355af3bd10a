using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class BuyingTests
{
    private const int Plenty = 1_000_000_000;

    private static readonly int[] Parts = [logicScript.MENU_BARREL, logicScript.MENU_SCOPE, logicScript.MENU_CLIP, logicScript.MENU_BULLET];
    private static readonly int[] Armour = [logicScript.MENU_HEAD, logicScript.MENU_BODY, logicScript.MENU_KNEE, logicScript.MENU_ACCESSORIES];

    [Fact]
    public void WithEnoughMoneyEveryLevelCanBeHadOnceAndAtItsPrice()
    {
        using var lobby = new Lobby(Plenty, 10_000);
        for (var gun = 0; gun < Main.NumGuns; gun++)
        {
            lobby.ShowGun(gun);
            lobby.Menu.handleBuyGunButton();
            Assert.Equal(gun, Main.currentEquippedGunId);
            for (var level = 0; level < Main.GunUpgradeLevelCount(gun); level++)
            {
                foreach (var slot in Parts)
                    BuyNext(lobby, slot, level);
            }
            Assert.All(Parts, slot => ExpectNothingToBuy(lobby, slot));
        }
        for (var level = 0; level < Main.NUM_HEALTH_UPGRADES; level++)
        {
            foreach (var slot in Armour.Take(3))
                BuyNext(lobby, slot, level);
        }
        BuyNext(lobby, logicScript.MENU_ACCESSORIES, 0);
        BuyNext(lobby, logicScript.MENU_ACCESSORIES, 2);
        Assert.All(Armour, slot => ExpectNothingToBuy(lobby, slot));

        // Reads what has been saved, as the next start does.
        lobby.Run.Main.LoadGunsOwnedData();
        lobby.Run.Main.LoadArmorOwnedData();
        lobby.Run.Main.LoadAccessoriesOwnedData();
        Assert.All(Main.GunsOwned, owned => Assert.Equal(1, owned));
        Assert.Equal([1, 1, 1], Main.AccessoriesOwned);
        Assert.Equal(lobby.Run.Main.GetMaxPlayerHealth(), lobby.Run.Main.GetPlayerHealth());
        Assert.All(Enumerable.Range(0, Main.NumGuns), gun => Assert.Equal(Main.GunMaxPowerVal[gun], lobby.Run.Main.GetPower(gun)));
        Assert.Equal(0, lobby.Run.World.ErrorCount);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void WhateverThePlayerPressesEveryCoinBuysWhatItIsWorth(int seed)
    {
        var random = new RandomSource(seed);
        using var lobby = new Lobby(60_000, 900, rank: 6);
        var (menu, given) = (lobby.Menu, 60_000);
        Action[] presses =
        [
            menu.handleRightPanelBuyItemClick, menu.handleRightPanelBuyItemClick, menu.handleRightPanelBuyItemClick,
            menu.handleRightPanelEquipButton, menu.handleBuyGunButton, menu.InstantBuy, menu.UpdateInProgress,
            menu.handleSkin1BuyButton, menu.handleSkin2BuyButton, menu.handleSkin3PreviewButton,
            menu.handleStanceCrouchBuyButton, menu.handleStanceProneBuyButton, menu.handleStancePronePreviewButton,
            () => lobby.Choose(LobbyItem.All[random.Range(0, LobbyItem.All.Length)].Slot),
            () => lobby.Choose(Parts[random.Range(0, Parts.Length)]),
            () => lobby.ShowGun(random.Range(0, Main.NumGuns)),
            () => lobby.Open(ref menu.mainPageOn),
            () => lobby.Sleep(random.Range(1, 4000)),
            () => lobby.IsOnline = !lobby.IsOnline,
            () => CommonNoInternetDialog.instance.OnRetryClick(),
            () => Main.SetTotalCoins(Main.GetTotalCoins() + Give(5000)),
            menu.closeInAppPage,
        ];

        for (var step = 0; step < 1500; step++)
        {
            presses[random.Range(0, presses.Length)]();
            lobby.Wait(random.Range(0, 3) * 0.6f);

            Assert.True(Main.GetTotalCoins() >= 0 && Main.GetTotalCash() >= 0);
            Assert.Equal(given - Main.GetTotalCoins(), Worth());
        }
        Assert.True(Worth() > 100_000);

        lobby.IsOnline = true;
        CommonNoInternetDialog.instance.OnRetryClick();
        lobby.Wait(3);
        Assert.False(menu.waitAfterbuttonClicked || menu.buyButtonIsOn || menu.checkingUpdateMisc || menu.buyItemButtonClicked);
        Assert.False(menu.rightPanelEquipButtonClicked || menu.buyGunButtonClicked);
        Assert.Equal(0, lobby.Run.World.ErrorCount);

        int Give(int coins)
        {
            given += coins;
            return coins;
        }
    }

    [Fact]
    public void AFinishedUpgradeWaitsForThePlayerToComeBackToIt()
    {
        using var lobby = new Lobby(20_000) { IsOnline = false };
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.1f);
        lobby.Sleep(60);
        lobby.Wait(0.2f);
        var dialog = CommonNoInternetDialog.instance;
        Assert.True(dialog.noInternetObj.IsActive);

        dialog.OnGoOnClick();
        lobby.Wait(1);
        Assert.False(dialog.noInternetObj.IsActive);
        Assert.Equal(("Take", false), (lobby.Menu.rightPanelPurchaseText.Value, lobby.Menu.rightPanelPriceObject.IsActiveSelf));
        lobby.Choose(logicScript.MENU_SCOPE);
        lobby.Wait(0.2f);
        lobby.Choose(logicScript.MENU_BARREL);
        lobby.Wait(0.2f);
        Assert.True(dialog.noInternetObj.IsActive);

        lobby.Choose(logicScript.MENU_SCOPE);
        lobby.IsOnline = true;
        dialog.OnRetryClick();
        lobby.Wait(3);
        Assert.Equal((0, 0), (Main.GunsOwnedData[0, Main.BARREL, 0], Main.GunsOwnedData[0, Main.SCOPE, 0]));

        lobby.Choose(logicScript.MENU_BARREL);
        lobby.Wait(0.2f);
        Assert.Equal((1, 1), (Main.GunsOwnedData[0, Main.BARREL, 0], lobby.Menu.upgrade_barrelIndex));
    }

    [Theory]
    [InlineData(logicScript.MENU_KNEE, 2500, true)]
    [InlineData(logicScript.MENU_KNEE, 2499, false)]
    [InlineData(logicScript.MENU_HEAD, 2500, false)]
    [InlineData(logicScript.MENU_HEAD, 2501, true)]
    [InlineData(logicScript.MENU_BARREL, 500, false)]
    public void OnlyKneeGuardsAreSoldForTheLastCoin(int slot, int coins, bool isSold)
    {
        using var lobby = new Lobby(coins);
        lobby.Choose(slot);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.1f);

        Assert.Equal(isSold, Main.GetTotalCoins() < coins);
        Assert.Equal(!isSold, lobby.Menu.inappCanvas!.Object.IsActive);
    }

    [Fact]
    public void AnInstantUpgradeIsPaidOnceAndNothingElseBeginsMeanwhile()
    {
        using var lobby = new Lobby(20_000, cash: 1);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.5f);
        Assert.Equal(("1", "00:00:28"), (lobby.Menu.rightPanelCostText.Value, lobby.Menu.rightPanelTimerText.Value));
        // Meanwhile no other upgrade starts, and one notification says so.
        var coins = Main.GetTotalCoins();
        lobby.Choose(logicScript.MENU_SCOPE);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.1f);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.1f);
        Assert.Equal((coins, 1), (Main.GetTotalCoins(), UpgradeNotifications.instance.notifList.Count));
        var look = lobby.Menu.rightPanelBuyButton.Object.Get<CanvasGroup>()!;
        Assert.Equal(0.5f, look.Alpha);
        lobby.Choose(logicScript.MENU_BARREL);
        lobby.Wait(1);
        Assert.Equal(1, look.Alpha);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Menu.InstantBuy();
        lobby.Wait(0.2f);

        Assert.Equal((0, 1), (Main.GetTotalCash(), Main.GunsOwnedData[0, Main.BARREL, 0]));
    }

    [Theory]
    [InlineData(logicScript.MENU_SCOPE)]
    [InlineData(logicScript.MENU_HEAD)]
    public void AnotherItemCanBeChosenWhileTheLastUpgradesNoticeIsUp(int slot)
    {
        using var lobby = new Lobby(20_000, cash: 1);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.5f);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.3f);
        Assert.True(lobby.Menu.rightPanelItemUpgradedObj.IsActive);

        lobby.Choose(slot);
        lobby.Wait(0.1f);

        Assert.Equal(slot, lobby.Menu.indexOfHit);
        Assert.Equal((false, true), (lobby.Menu.rightPanelItemUpgradedObj.IsActive, lobby.Menu.rightPanelBuyButton.Object.IsActive));
    }

    [Fact]
    public void ASecondClickOnBuyCostsNothingAndAnExpensiveInstantUpgradeIsAskedAbout()
    {
        const int price = 10;
        using var lobby = new Lobby(20_000, cash: price);
        UpgradeTimers.PremiumCurrencyData[(int)UpgradeTimers.UpgradeTimerEnums.GUN1_BARREL1] = price;
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.1f);
        Assert.False(lobby.Menu.rightPanelBuyButton.IsInteractable);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.1f);
        Assert.Null(Dialog());
        Assert.True(lobby.Menu.rightPanelBuyButton.IsInteractable);

        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.1f);
        Assert.Equal(price, Main.GetTotalCash());
        Dialog()!.GetAllBelow<Button>().First(button => button.Object.Name == "Instant").Press();
        lobby.Wait(0.2f);
        Assert.Equal((0, 1, null), (Main.GetTotalCash(), Main.GunsOwnedData[0, Main.BARREL, 0], Dialog()));

        static SceneObject? Dialog() => World.Current.Canvases.FirstOrDefault(canvas => canvas.Object.Name == "Instant upgrade")?.Object;
    }

    [Fact]
    public void TheGearPageShowsTheRifleInHandAndItsOwnSkin()
    {
        using var lobby = new Lobby(Plenty, 10_000);
        var menu = lobby.Menu;
        lobby.Choose(logicScript.MENU_SKIN);
        menu.handleSkin1BuyButton();
        Assert.EndsWith("1", menu.skinLvlText.Value, StringComparison.Ordinal);
        lobby.Wait(1.2f);

        lobby.ShowGun(Main.GUN_WM);
        menu.handleBuyGunButton();
        Assert.Equal(ScriptLocalization.Get("Nil"), menu.skinLvlText.Value);

        lobby.ShowGun(Main.GUN_AP);
        lobby.Wait(1);
        lobby.Choose(logicScript.MENU_HEAD);
        lobby.Wait(0.2f);
        Assert.Equal(StatScale.Share(Main.POWER, lobby.Run.Main.GetPower(Main.GUN_WM)), menu.powerNewUICurrentUpgValObj.Value);
    }

    [Fact]
    public void ALessonGoesOnWithoutMoney()
    {
        using var lobby = new Lobby(coins: 100);
        lobby.Menu.buyScopeTutorialOn = true;
        lobby.Menu.handleUpgradeOnSoldierScope();
        lobby.Wait(0.2f);
        var (zoom, gain) = (lobby.Menu.zoomNewUIVal.Value, lobby.Menu.displayZoomIncreText.Value);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.5f);
        Assert.True(lobby.Menu.scopeTutorialUpgradeTimerStateOn);
        Assert.Equal((zoom, gain), (lobby.Menu.zoomNewUIVal.Value, lobby.Menu.displayZoomIncreText.Value));

        lobby.Menu.handleRightPanelBuyItemClick();
        Assert.True(lobby.Menu.buyUpgradeTutorialBuyClicked);
        Assert.Equal((0, 0, 1), (Main.GetTotalCoins(), Main.GetTotalCash(), Main.GunsOwnedData[0, Main.SCOPE, 0]));
    }

    [Fact]
    public void TheLessonsBarrelIsANewOne()
    {
        using var lobby = new Lobby(coins: 1000);
        Main.numMatchesStabilitySS[Main.GUN_AP] = 5;
        lobby.Menu.buyBarrelTutorialOn = true;
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.1f);

        Assert.Equal((1, 0), (Main.GunsOwnedData[Main.GUN_AP, Main.BARREL, 0], Main.numMatchesStabilitySS[Main.GUN_AP]));
    }

    /// <param name="day">The day on which such an upgrade is the third mission.</param>
    [Theory]
    [InlineData(logicScript.MENU_BARREL, 22)]
    [InlineData(logicScript.MENU_SCOPE, 36)]
    [InlineData(logicScript.MENU_CLIP, 13)]
    [InlineData(logicScript.MENU_BULLET, 18)]
    public void TakingAnUpgradeRaisesTheLevelOnItsTabAndFulfilsItsMission(int slot, int day)
    {
        using var lobby = new Lobby(20_000) { IsOnline = false };
        Main.playerStats.SetTotalGamesPlayed(9);
        Main.menuAchievements.SetCurrentSetId(day);
        lobby.Choose(slot);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.1f);
        lobby.Sleep(60);
        lobby.Wait(1);
        CommonNoInternetDialog.instance.OnGoOnClick();
        lobby.Wait(0.1f);

        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.1f);

        var tabs = new[] { lobby.Menu.barrelLvlText, lobby.Menu.scopeLvlText, lobby.Menu.clipLvlText, lobby.Menu.bulletLvlText };
        Assert.EndsWith("2", tabs[Array.IndexOf(Parts, slot)].Value, StringComparison.Ordinal);
        Assert.Equal(1, lobby.Run.Settings.GetInt("threeGoldAchievementAchieved"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.2f)]
    public void ASecondClickOnItsCardLeavesAGunItsPrice(float pause)
    {
        using var lobby = new Lobby();
        lobby.ShowGun(Main.GUN_SSX);
        lobby.Wait(pause);
        lobby.Menu.handleGunScottSXButton();
        lobby.Wait(3);

        Assert.Equal(Numbers.Grouped(Main.GunsCost[Main.GUN_SSX]), lobby.Menu.rifleBarStateCostText.Value);
    }

    [Fact]
    public void TheClockOfAnUpgradeStaysWithItsGun()
    {
        using var lobby = new Lobby(Plenty, Plenty);
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(1.2f);
        Assert.True(Clock().IsActive);

        lobby.ShowGun(Main.GUN_SSX);
        lobby.Menu.handleBuyGunButton();
        Assert.False(Clock().IsActive);

        lobby.ShowGun(Main.GUN_AP);
        lobby.Menu.handleBuyGunButton();
        Assert.True(Clock().IsActive);

        SceneObject Clock() => lobby.Menu.clockBarrel.Parent!;
    }

    [Fact]
    public void CoinsDoNotBuyAGunThatCostsGold()
    {
        using var lobby = new Lobby(Plenty, cash: 1);
        lobby.ShowGun(Main.GUN_MM);
        lobby.Menu.handleBuyGunButton();

        Assert.Equal((0, Plenty, 1), (Main.GunsOwned[Main.GUN_MM], Main.GetTotalCoins(), Main.GetTotalCash()));
    }

    [Fact]
    public void AGunIsSoldFromItsRankOn()
    {
        using var lobby = new Lobby(Plenty, Plenty, rank: 3);
        lobby.ShowGun(Main.GUN_SSX);
        Assert.Equal(("LOCKED", 1f), (lobby.Menu.rifleBarStateCostText.Value.ToUpperInvariant(), lobby.Menu.gunLockCanvas.gunCanvas.Alpha));
        lobby.Menu.handleBuyGunButton();
        lobby.Menu.handleRightPanelBuyItemClick();
        lobby.Wait(0.1f);
        Assert.Equal(0, Main.GunsOwned[Main.GUN_SSX]);

        Main.achievements.levelNumber = 4;
        lobby.Menu.handleBuyGunButton();
        Assert.Equal(1, Main.GunsOwned[Main.GUN_SSX]);
    }

    /// <summary>The price in coins of everything that is owned or in progress.</summary>
    private static int Worth()
    {
        var worth = 0;
        for (var gun = 0; gun < Main.NumGuns; gun++)
        {
            if (gun is Main.GUN_SSX or Main.GUN_WM)
                worth += Main.GunsOwned[gun] * Main.GunsCost[gun];
            for (var part = Main.BARREL; part <= Main.CLIP; part++)
            {
                for (var level = 0; level < Main.GunUpgradeLevelCount(gun); level++)
                    worth += Main.GunsOwnedData[gun, part, level] * Main.GunsUpgradeCostData[gun, part, level];
            }
        }
        for (var level = 0; level < Main.NUM_HEALTH_UPGRADES; level++)
        {
            for (var piece = 0; piece < 3; piece++)
                worth += Main.instance.ArmorOwnedData[level, piece] * Main.ArmorCost[level, piece];
        }
        worth += Main.AccessoriesOwned[0] * Main.AccessoriesCost[0] + Main.AccessoriesOwned[2] * Main.AccessoriesCost[2];
        return worth + PaidAhead();
    }

    private static int PaidAhead()
    {
        var worth = 0;
        foreach (var item in LobbyItem.All.Where(item => item.Kind is not (ItemKind.Skin or ItemKind.Stance)))
        {
            for (var gun = 0; gun < (item.IsOfGun ? Main.NumGuns : 1); gun++)
            {
                for (var level = 0; level < item.Levels(gun); level++)
                {
                    var timer = item.Timer(gun, level);
                    var isUnderWay = UpgradeTimers.IsRunning(timer) || UpgradeTimers.IsReady(timer);
                    if (!isUnderWay || item.Kind == ItemKind.Accessory && level != (Main.AccessoriesOwned[0] == 1 ? 2 : 0))
                        continue;
                    worth += item.Kind switch
                    {
                        ItemKind.Armour => Main.ArmorCost[level, item.Column],
                        ItemKind.Accessory => Main.AccessoriesCost[level],
                        _ => Main.GunsUpgradeCostData[gun, item.Column, level],
                    };
                }
            }
        }
        return worth;
    }

    private static void BuyNext(Lobby lobby, int slot, int level)
    {
        lobby.Choose(slot);
        var (item, coins) = (LobbyItem.At(slot)!, Main.GetTotalCoins());
        var price = item.Kind switch
        {
            ItemKind.Armour => Main.ArmorCost[level, item.Column],
            ItemKind.Accessory => Main.AccessoriesCost[level],
            _ => Main.GunsUpgradeCostData[Main.currentGunId, item.Column, level],
        };
        lobby.BuyLevel();
        Assert.Equal((slot, level, coins - price), (slot, level, Main.GetTotalCoins()));
        var owned = item.Kind switch
        {
            ItemKind.Armour => Main.instance.ArmorOwnedData[level, item.Column],
            ItemKind.Accessory => Main.AccessoriesOwned[level],
            _ => Main.GunsOwnedData[Main.currentGunId, item.Column, level],
        };
        Assert.Equal(1, owned);
    }

    private static void ExpectNothingToBuy(Lobby lobby, int slot)
    {
        lobby.Choose(slot);
        var (coins, cash) = (Main.GetTotalCoins(), Main.GetTotalCash());
        lobby.BuyLevel();
        Assert.Equal((coins, cash), (Main.GetTotalCoins(), Main.GetTotalCash()));
        Assert.False(lobby.Menu.rightPanelBuyButton.Object.IsActive);
    }
}

using System.Globalization;
using System.Text.RegularExpressions;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>A customer in the real menu, who presses what he sees.</summary>
public sealed class StoreTests : OnlineTest
{
    private static logicScript Menu => logicScript.instance!;

    private static bool IsStoreOpen => Menu.inappCanvas!.Object.IsActive;

    [Fact]
    public void APackIsPaidOutOnceAndOnlyWhenConfirmed()
    {
        using var run = Enter(gold: 40);
        var answers = 0;
        Main.EventLogged += (name, _) => answers += name.StartsWith("PurchaseInitiated", StringComparison.Ordinal) ? 1 : 0;
        Menu.BuyPremiumCurrencyButton();

        Ask();
        Find("Purchase", "Cancel").Press();
        run.Step(2);
        Assert.Equal((40, false), (Main.GetTotalCash(), Menu.inappPanel.IsActiveSelf));

        Ask();
        Servers.Fault = _ => Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection));
        Find("Purchase", "BUY").Press();
        Until(run, () => Page("Purchase")!.FindBelow("Failed")!.IsActive);
        Servers.Fault = _ => null;
        Find("Purchase", "OK").Press();
        run.Step(2);
        Assert.Equal(40, Main.GetTotalCash());

        Ask();
        run.World.Scenes.Load(MenuScene.Name);
        run.Step(3);
        Assert.Equal((40, null), (Main.GetTotalCash(), Page("Purchase")));

        Ask();
        var buy = Find("Purchase", "BUY");
        buy.Press();
        buy.Press();
        Until(run, () => Page("Bought") != null);
        run.Step(3);
        Assert.Equal((60, 1, false), (Main.GetTotalCash(), Main.playerStats.GetTotalIAPs(), Menu.inappPanel.IsActiveSelf));
        Assert.True(Menu.purchase_other_sfx.IsPlaying);

        // The play money doesn't pay for a larger pack as well, until some days have been played.
        Assert.Equal(1000 - 199, PlayMoney.Cents);
        Ask(8);
        Find("Purchase", "BUY").Press();
        Until(run, () => Page("Purchase")!.FindBelow("Failed")!.IsActive);
        Assert.Equal((60, 801), (Main.GetTotalCash(), PlayMoney.Cents));
        Find("Purchase", "OK").Press();
        run.Step(2);
        // The stored day is a century ahead, as after a wrong clock.
        run.Settings.SetInt("PlayMoneyDay", 60_000);
        PlayMoney.CountDay();
        run.Wait(TimeSpan.FromDays(1));
        PlayMoney.CountDay();
        PlayMoney.CountDay();
        // The menu stays open over the next midnight.
        run.Wait(TimeSpan.FromDays(1));
        Ask(8);
        Find("Purchase", "BUY").Press();
        Until(run, () => Main.GetTotalCash() == 190);
        Assert.Equal(1001 - 999, PlayMoney.Cents);
        Card(Shop_Script.PILLS, 2).Button.Press();
        Assert.Equal(190 - Main.pillsCostGold[2], Main.GetTotalCash());
        // The notice only names the last purchase.
        Assert.Equal((false, true), (FeedbackInAppPops.instance.goldPanel.IsActiveSelf, FeedbackInAppPops.instance.energyPanel.IsActiveSelf));
        Assert.Equal(0, run.World.ErrorCount);

        void Ask(int product = 6)
        {
            answers = 0;
            Until(run, () => Menu.mainPageOn && !Menu.IsPageButtonBusy);
            var card = Card(Shop_Script.GOLD, product - Main.FirstGoldProduct).Button;
            card.Press();
            card.Press();
            Until(run, () => answers == 1);
        }
    }

    [Fact]
    public void WithoutAConnectionTheSamePackCanBeTriedAgain()
    {
        using var run = Enter();
        Servers.Fault = _ => Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection));
        Card(Shop_Script.COINS, 2).Button.Press();
        Until(run, () => IsDialogUp);
        run.Step();
        Assert.False(Menu.inappPanel.IsActiveSelf);
        Dialog.goOnButton.Press();
        run.Step(2);
        Assert.False(IsDialogUp);

        Card(Shop_Script.COINS, 2).Button.Press();
        Until(run, () => IsDialogUp);
        Servers.Fault = _ => null;
        Dialog.noInternetObj.FindBelow("Retry")!.Get<Button>()!.Press();
        Until(run, () => Page("Purchase") != null);
        var coins = Main.GetTotalCoins();
        Find("Purchase", "BUY").Press();

        Until(run, () => Main.GetTotalCoins() == coins + Main.coinsIAP[2]);
    }

    [Fact]
    public void APackThatIsPressedAgainBeforeASlowAnswerIsOfferedOnce()
    {
        using var run = Enter();
        var answers = new List<TaskCompletionSource<HttpResponse>>();
        Servers.Fault = request =>
        {
            if (request.Address != Routes.Home)
                return null;
            answers.Add(new());
            return answers[^1].Task;
        };
        for (var press = 0; press < 2; press++)
        {
            Card(Shop_Script.COINS, 2).Button.Press();
            run.Wait(TimeSpan.FromSeconds(6));
            run.Step(2);
            Assert.False(Menu.inappPanel.IsActiveSelf);
        }

        // Requests start on another thread.
        Until(run, () => answers.Count > 0);
        answers[0].SetResult(new HttpResponse([]));
        Until(run, () => Page("Purchase") != null);
        Servers.Fault = _ => null;
        Find("Purchase", "BUY").Press();
        Until(run, () => Page("Bought") != null);
        answers.ForEach(answer => answer.TrySetResult(new HttpResponse([])));
        for (var frame = 0; frame < 50; frame++)
        {
            run.Step();
            Thread.Sleep(1);
        }
        Assert.Null(Page("Purchase"));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void ALateAnswerToAPurchaseDoesNotFollowThePlayerOutOfTheStore(bool isOnline, bool fights)
    {
        using var run = Enter();
        var answer = new TaskCompletionSource<HttpResponse>();
        Servers.Fault = request => request.Address == Routes.Home ? answer.Task : null;
        Card(Shop_Script.COINS, 2).Button.Press();
        run.Wait(TimeSpan.FromSeconds(6));
        run.Step(2);
        Assert.False(Menu.inappPanel.IsActiveSelf);
        Escape(run);
        Pass(run, 1.2f);
        if (fights)
            Menu.FightFromPage();
        Pass(run, 0.3f);

        answer.SetResult(isOnline ? new HttpResponse([]) : HttpResponse.Failed(HttpResponse.NoConnection));
        for (var frame = 0; frame < 50; frame++)
        {
            run.Step();
            Thread.Sleep(1);
        }

        Assert.Equal((fights ? logicScript.MENU_STATE_VS : logicScript.MENU_STATE_UPGRADES, false, null), (Menu.menuState, IsDialogUp, Page("Purchase")));
    }

    [Fact]
    public void AMissingLeaderboardIsToldOnItsPageNotOverTheStore()
    {
        using var run = Enter();
        Servers.Fault = _ => Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection));
        NewUI_MainMenu.instance!.CLick_PVP();
        run.Step();
        Menu.BuyCoinsButton();
        Pass(run, 10);
        Assert.False(IsDialogUp);

        Escape(run);
        Until(run, () => IsDialogUp);
    }

    [Fact]
    public void AnAdvertisementPaysAtItsEndAndHasACooldown()
    {
        using var run = Enter();
        run.Settings.SetInt("TotalFuel", 1);
        run.Step();

        var watch = Card(Shop_Script.ENERGY, 0).Button;
        watch.Press();
        Pass(run, 5);
        Escape(run);
        Pass(run, 12);
        Assert.Equal((1, null), (Main.fuelCount, Page("Advertisement")));

        watch.Press();
        Pass(run, 11);
        Assert.Equal((1 + run.Main.LifeAdRefill, null), (Main.fuelCount, Page("Advertisement")));
        Assert.Equal(1, run.World.Sound.Volume);
        Find("Bought", "OK").Press();

        // Sets up the advertisements again, as the next menu does.
        Array.ForEach(Menu.RewardedAds, ad => ad.SetUpTime());
        Menu.HandleOnEnergyWatchAdClick();
        run.Step(2);
        Assert.Null(Page("Advertisement"));
        run.Wait(TimeSpan.FromSeconds(run.Main.EnergyAdCooldown + 1));
        Menu.HandleOnEnergyWatchAdClick();
        run.Step(2);
        Assert.NotNull(Page("Advertisement"));
    }

    [Fact]
    public void AClockSetBackDoesNotStretchTheCooldown()
    {
        using var run = new GameRun(now: new DateTime(2030, 5, 4));
        var ad = new RewardedAd("watched", () => 15);
        ad.Take();
        Assert.False(ad.IsOpen);

        GameClock.SetServerTime(new DateTime(2030, 5, 1));
        Assert.False(ad.IsOpen);
        run.Wait(TimeSpan.FromSeconds(16));

        Assert.True(ad.IsOpen);
    }

    /// <summary>Each takes all the gold there is. With one piece less, the store offers gold instead.</summary>
    [Fact]
    public void ForGoldACardSellsWhatItShowsAtThePriceThatItShows()
    {
        using var run = Enter();
        foreach (var (tab, count) in new (int, Func<int>)[] { (Shop_Script.PILLS, Main.GetTotalPills), (Shop_Script.THERMAL, Main.GetTotalThermalOwned) })
        {
            foreach (var card in Menu.shopObj!.Panels[tab].GetAllBelow<PackCard>().Where(card => card.Button.Object.Get<PriceTag>() != null))
            {
                Menu.shopObj.OnHeaderClick(tab);
                var (amount, price, owned) = (NumbersOn(card.Object)[0], NumbersOn(card.Object)[^1], count());
                Main.SetTotalCash(price - 1);
                card.Button.Press();
                Assert.Equal((price - 1, owned, true), (Main.GetTotalCash(), count(), Menu.shopObj.Panels[Shop_Script.GOLD].IsActive));

                Menu.shopObj.OnHeaderClick(tab);
                Main.SetTotalCash(price);
                card.Button.Press();
                Assert.Equal((0, owned + amount), (Main.GetTotalCash(), count()));
            }
        }
    }

    /// <summary>Rifles, stances and skins take more money than their price. With no more than that, the store opens instead.</summary>
    [Fact]
    public void TheLobbySellsWhatIsChosenAtThePriceOnItsButton()
    {
        using var run = Enter();
        var driver = new MenuDriver(run);
        Main.achievements.levelNumber = Achievements.NumRanks - 1;
        driver.Click("Armory");
        foreach (var gun in Guns.All.Skip(1))
        {
            driver.Click(gun.Term);
            Buy(Menu.rifleBarCostButton, gun.IsPaidInCash, () => Main.GunsOwned[gun.Id] == 1);
        }
        driver.Click("Back");
        driver.Click("Gear");
        driver.Click("Stance");
        Buy(Menu.stanceCrouchRightPanelBuyObject.Get<Button>()!, isGold: true, () => Main.crouchStanceOn);
        driver.Click("Skin");
        Buy(Menu.skin2RightPanelBuyObject.Get<Button>()!, isGold: true, () => Main.skin2BonusOn);
        // Nothing else waits for a purchase.
        driver.Touch(driver.Reachable().Find(button => button.Object.Name == "Chip")!);
        Assert.True(Menu.withoutAdtopBarThermalPopUpObj.IsActive);
        Escape(run);
        driver.Touch(driver.Reachable().Find(button => button.Object.Name == "Duel")!);
        Pass(run, 0.3f);
        Assert.Equal(logicScript.MENU_STATE_VS, Menu.menuState);

        void Buy(Button button, bool isGold, Func<bool> isOwned)
        {
            driver.Wait(1.5f);
            var price = NumbersOn(button.Object)[^1];
            foreach (var money in (ReadOnlySpan<int>)[price, price + 1])
            {
                Main.SetTotalCoins(money);
                Main.SetTotalCash(money);
                driver.Click(button);
                var isEnough = money > price;
                var paid = isEnough ? price : 0;
                Assert.Equal((isEnough, !isEnough), (isOwned(), IsStoreOpen));
                Assert.Equal(isGold ? (money, money - paid) : (money - paid, money), (Main.GetTotalCoins(), Main.GetTotalCash()));
                Menu.closeInAppPage();
            }
        }
    }

    [Theory]
    [InlineData(18, 8, 25, 0)]
    [InlineData(5, 7, 5, 7)]
    [InlineData(18, 8, 25, 0, true)]
    [InlineData(5, 7, 5, 7, true)]
    [InlineData(25, 8, 25, 8)]
    [InlineData(29, 8, 29, 8)]
    public void EnergyIsSoldToWhomeverItHelps(int energy, int gold, int energyAfter, int goldAfter, bool isTopBar = false)
    {
        using var run = Enter(gold);
        run.Settings.SetInt("TotalFuel", energy);
        run.Step();

        if (isTopBar)
            Menu.BuyEnergyButtonv1();
        else
            Menu.BuyEnergyButton();
        Page(isTopBar ? "Energy offer" : "Store")!.GetAllBelow<PackCard>().Last(card => card.Button.IsRunning).Button.Press();
        run.Step();

        Assert.Equal((energyAfter, goldAfter), (Main.fuelCount, Main.GetTotalCash()));
        if (energyAfter > energy)
            Assert.Equal($"+{energyAfter - energy}", FeedbackInAppPops.instance.energyNonPillText.Value);
    }

    [Fact]
    public void WithoutEnergyTheWayToAFightLeadsThroughTheStoreAndBack()
    {
        using var run = Enter(gold: 8);
        run.Settings.SetInt("TotalFuel", 0);
        run.Step();

        Menu.FightFromPage();
        run.Step(3);
        Assert.True(IsStoreOpen);
        AssertWait("5:00");
        Escape(run);
        Assert.False(IsStoreOpen);
        Assert.Contains(run.World.Canvases, canvas => canvas.Object.Name == "MAIN_MENU_PAGE");

        // Glory takes two units.
        Main.instance.isGloryModeOn = true;
        Menu.BuyEnergyButton();
        AssertWait("10:00");
        Card(Shop_Script.ENERGY, 1).Button.Press();
        Escape(run);
        Escape(run);
        Pass(run, 1.2f);
        Menu.FightFromPage();
        Pass(run, 0.3f);

        Assert.Equal(logicScript.MENU_STATE_VS, Menu.menuState);

        void AssertWait(string time) => Assert.Contains(
            Page("Store")!.GetAllBelow<Text>(), text => text.Object.IsActive && text.Value == $"Ready to fight in {time}");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhoeverLacksGoldBeforeAMatchIsLedOutOfItToTheStore(int place)
    {
        using var run = Enter();
        Menu.FightFromPage();
        Pass(run, 0.3f);
        var offer = Menu.vsScreenCanvas.GetAllBelow<PregameOffers>()[0].Object.GetAllBelow<Button>()[place];
        var (amount, price, owned) = (NumbersOn(offer.Object)[0], NumbersOn(offer.Object)[^1], Owned());
        Main.SetTotalCash(price);
        offer.Press();
        Assert.Equal((0, owned + amount), (Main.GetTotalCash(), Owned()));

        Main.SetTotalCash(price - 1);
        // Once the opponent is ready, nobody is led away any more.
        Menu.versusPageBackButton.Object.SetActive(false);
        offer.Press();
        Pass(run, 0.3f);
        Assert.Equal(logicScript.MENU_STATE_VS, Menu.menuState);
        Menu.versusPageBackButton.Object.SetActive(true);
        offer.Press();
        Pass(run, 0.3f);

        Assert.Equal((logicScript.MENU_STATE_UPGRADES, true, true), (Menu.menuState, IsStoreOpen, Menu.inappGoldBuyText.IsActive));
        Assert.Equal((price - 1, owned + amount), (Main.GetTotalCash(), Owned()));

        Main.purchaseResult(Main.FirstGoldProduct, didSucceed: true);
        run.Step();
        Assert.False(Menu.inappGoldBuyText.IsActive, "There is money now.");

        int Owned() => place == 0 ? Main.GetTotalPills() : Main.GetTotalThermalOwned();
    }

    [Fact]
    public void TheFirstTimeEnergyRunsOutItIsFilledUp()
    {
        using var run = Enter();
        run.Settings.SetInt("EnergyTutorial", 0);
        run.Settings.SetInt("TotalFuel", 0);
        Main.playerStats.SetTotalGamesPlayed(Main.numMatchesActivateAchievemnts);
        run.World.Scenes.Load(MenuScene.Name);
        run.Step(3);
        // The daily missions are where the lesson's text is.
        Assert.Equal((true, false), (Menu.energyTutorialOn, Menu.menuAchievementObj.IsActive));

        // It waits for the end of an advertisement.
        run.Main.adMobManager.ShowAds(false);
        Pass(run, 5);
        Assert.Equal(0, Main.fuelCount);
        Until(run, () => !Menu.IsCurtainDown);
        run.Step(10);
        Assert.InRange(Menu.tutorialBarText.Value.Length, 1, 10);
        // And for the end of a dialog.
        Menu.showDailyBonus.SetActive(true);
        Pass(run, 10);
        Assert.Equal(0, Main.fuelCount);
        Menu.showDailyBonus.SetActive(false);
        Pass(run, 10);

        Assert.Equal((25, false, 1), (Main.fuelCount, Menu.energyTutorialOn, run.Settings.GetInt("EnergyTutorial")));
        Assert.True(Menu.menuAchievementObj.IsActive);
    }

    [Fact]
    public void OneMatchInSoManyIsFollowedByAnAdvertisement()
    {
        using var match = new QuietMatch();
        match.World.Settings.SetInt("buyUpgradeTutorialDone", 1);
        Main.instance.TotalPVPADsCounter = 2;
        match.Match.doonceresultsscreen = true;
        Main.DoneLoadingNotifications = true;

        var isDue = new List<bool>();
        for (var i = 0; i < 3; i++)
        {
            match.Match.handleResultsPanelNext();
            match.Match.updateResultScreen();
            isDue.Add(match.Match.ShouldShowads);
        }
        AchievementNotices.Show("");
        match.Until(() => Page("Advertisement") != null);

        Assert.Equal([false, false, true], isDue);
        Assert.Equal(0, Main.instance.PVP_AdsCounter);
        Assert.True(Page("Achievements")!.Get<Canvas>()!.Order > Page("Advertisement")!.Get<Canvas>()!.Order, "It hides an unlocked achievement.");

        // The menu waits behind its loading screen, and shows what was earned once the player can see it.
        match.Until(() => logicScript.instance.Alive() is { IsCurtainDown: false });
        Assert.Null(Page("Advertisement"));
    }

    private static SceneObject? Page(string name) =>
        World.Current.Canvases.FirstOrDefault(canvas => canvas.Object.IsActive && canvas.Object.Name == name)?.Object;

    private static Button Find(string page, string button) =>
        Page(page)!.GetAllBelow<Button>().First(found => found.Object.Name == button && found.Object.IsActive);

    /// <summary>Opens the store at a tab, for one of its cards.</summary>
    private static PackCard Card(int tab, int place)
    {
        Menu.shopObj!.OnHeaderClick(tab);
        return Menu.shopObj.Panels[tab].GetAllBelow<PackCard>()[place];
    }

    /// <summary>The numbers on a card or button: first how much it sells, and last its price.</summary>
    private static int[] NumbersOn(SceneObject item) =>
        [.. item.GetAllBelow<Text>().SelectMany(text => Regex.Matches(text.Value, @"\d[\d,]*")).Select(number => int.Parse(number.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture))];

    private static void Pass(GameRun run, float seconds) => run.Step((int)(seconds * 60));

    private static void Escape(GameRun run)
    {
        run.World.Input.SetKey(Key.Escape, true);
        run.Step();
        run.World.Input.SetKey(Key.Escape, false);
        run.Step();
    }

    /// <summary>Opens the menu for a player who has had all lessons, and waits until it can be used.</summary>
    private GameRun Enter(int gold = 0)
    {
        var run = LaunchToMenu();
        run.World.UsesBackgroundWork = false;
        Main.SkipLessons();
        GameRun.GreetPlayer();
        run.Settings.SetInt("EnergyTutorial", 1);
        Main.tutorialOn = Main.firstTimeForMenu = Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = false;
        Main.DoneLoadingNotifications = true;
        Main.SetTotalCash(gold);
        SceneList.Define(run.World.Scenes);
        run.World.Scenes.Load(MenuScene.Name);
        Until(run, () => logicScript.instance.Alive() is { mainPageOn: true });
        Pass(run, 2);
        return run;
    }
}

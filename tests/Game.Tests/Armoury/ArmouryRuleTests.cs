using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class ArmouryRuleTests
{
    [Theory]
    [InlineData(logicScript.MENU_SCOPE, 4, 11, "GUN5_SCOPE12")]
    [InlineData(logicScript.MENU_SCOPE, 0, 3, "GUN1_SCOPE2")]
    [InlineData(logicScript.MENU_BARREL, 2, 6, "GUN3_BARREL7")]
    [InlineData(logicScript.MENU_CLIP, 1, 0, "GUN2_CLIP1")]
    [InlineData(logicScript.MENU_BULLET, 3, 8, "GUN4_BULLET9")]
    [InlineData(logicScript.MENU_SKIN, 3, 2, "GUN4_SKIN3")]
    [InlineData(logicScript.MENU_STANCE, 4, 1, "STANCE2_TIMER")]
    [InlineData(logicScript.MENU_ACCESSORIES, 4, 2, "ACCESSORY1_TIMER")]
    [InlineData(logicScript.MENU_KNEE, 4, 9, "KNEE10_TIMER")]
    public void EachLevelHasItsTimer(int slot, int gun, int level, string timer) =>
        Assert.Equal(timer, ((UpgradeTimers.UpgradeTimerEnums)LobbyItem.At(slot)!.Timer(gun, level)).ToString());

    [Fact]
    public void APartIsLockedUntilTheOthersCatchUp()
    {
        using var lobby = new Lobby(1_000_000, 10_000);
        lobby.ShowGun(Main.GUN_SSX);
        lobby.Menu.handleBuyGunButton();
        Own(Main.BARREL, 4);
        Own(Main.SCOPE, 3);
        Own(Main.CLIP, 2);
        Own(Main.BULLET, 4);
        lobby.Menu.settingUpgradesIndex();
        lobby.Choose(logicScript.MENU_BARREL);

        Assert.True(lobby.Menu.rightPanelLockedObj.IsActive);
        Assert.Equal([true, false, true], new[] { lobby.Menu.item1TickMarkObj, lobby.Menu.item2TickMarkObj, lobby.Menu.item3TickMarkObj }.Select(tick => tick.IsActive));
        Assert.Equal(("Magazine", "Lvl 3", "Lvl 4"), (lobby.Menu.item2Text.Value, lobby.Menu.item2MinLvlText.Value, lobby.Menu.item2MaxLvlText.Value));
        var coins = Main.GetTotalCoins();
        lobby.BuyLevel();
        Assert.Equal(coins, Main.GetTotalCoins());

        lobby.Choose(logicScript.MENU_CLIP);
        lobby.BuyLevel();
        lobby.Choose(logicScript.MENU_BARREL);
        Assert.False(lobby.Menu.rightPanelLockedObj.IsActive);

        static void Own(int part, int levels)
        {
            for (var level = 0; level < levels; level++)
                Main.GunsOwnedData[Main.GUN_SSX, part, level] = 1;
        }
    }

    [Fact]
    public void OneCompletePartDoesNotMakeTheGunOnShowComplete()
    {
        using var lobby = new Lobby(1_000_000);
        for (var level = 0; level < Main.GunUpgradeLevelCount(Main.GUN_AP); level++)
            Main.GunsOwnedData[Main.GUN_AP, Main.BARREL, level] = 1;
        lobby.Choose(logicScript.MENU_BARREL);
        Assert.True(lobby.Menu.EquippedText.Object.IsActive);

        lobby.ShowGun(Main.GUN_SSX);
        lobby.Menu.handleBuyGunButton();
        lobby.ShowGun(Main.GUN_AP);

        Assert.False(lobby.Menu.EquippedText.Object.IsActive);
    }

    [Theory]
    [InlineData(logicScript.MENU_SKIN)]
    [InlineData(logicScript.MENU_STANCE)]
    public void LookingAtTheGearTakesNothingOffTheRifle(int slot)
    {
        using var lobby = new Lobby(1_000_000);
        lobby.ShowGun(Main.GUN_SSX);
        lobby.Menu.handleBuyGunButton();
        for (var level = 0; level < 5; level++)
            Main.GunsOwnedData[Main.GUN_SSX, Main.SCOPE, level] = 1;
        lobby.Choose(slot);

        Assert.Equal(5, lobby.Menu.upgrade_scopeIndex);
    }

    [Fact]
    public void ArmourStopsWhereTheRankDoes()
    {
        using var lobby = new Lobby(1_000_000, rank: 2);
        lobby.Choose(logicScript.MENU_HEAD);
        for (var level = 0; level < 5; level++)
            lobby.BuyLevel();

        Assert.Equal(3, lobby.Menu.upgrade_helmetIndex);
        Assert.True(lobby.Menu.rightPanelGearLockedObj.IsActive);
        Assert.Equal("Rank up to Level 6 to upgrade your helmet", lobby.Menu.rightPanelGearLockTextDescription.Value);
    }

    [Theory]
    [InlineData(5, 15)]
    [InlineData(10, 20)]
    [InlineData(20, 20)]
    public void AStanceBringsEnergyAndExcludesTheOther(int energy, int after)
    {
        using var lobby = new Lobby(cash: 200);
        Main.fuelCount = energy;
        lobby.Choose(logicScript.MENU_STANCE);
        lobby.Menu.handleStanceCrouchBuyButton();
        var owned = (Main.GetTotalCash(), Main.fuelCount, Main.MAX_FUEL_COUNT);
        lobby.Wait(1.5f);
        lobby.Menu.handleStanceProneBuyButton();

        Assert.Equal((170, after, 20), owned);
        Assert.Equal((170, true, false), (Main.GetTotalCash(), Main.crouchStanceOn, Main.proneStanceOn));
        Assert.True(lobby.Menu.stanceProneRightPanelLockObject.IsActive);
        Assert.True(logicScript.HasRentedStance());
    }

    [Fact]
    public void ASkinStaysWithItsGun()
    {
        using var lobby = new Lobby(1_000_000, cash: 76);
        lobby.Menu._gun1Obj = Content.Rifles.Display(Main.GUN_AP);
        lobby.Choose(logicScript.MENU_SKIN);
        lobby.Menu.handleSkin2BuyButton();
        Assert.Equal((1, true), (Main.GetTotalCash(), Main.skin2BonusOn));
        Assert.Equal(GameClock.Now, StoredDate.Parse(lobby.Run.Settings.GetString("Skin2_GunAP_TimeDateInfo")), TimeSpan.FromSeconds(1));

        lobby.ShowGun(Main.GUN_SSX);
        lobby.Menu.handleBuyGunButton();
        Assert.False(Main.skin2BonusOn);
        Assert.Equal(Content.Finishes.Get(Main.GUN_AP, 2), PaintInNewMenu());
        lobby.ShowGun(Main.GUN_AP);
        lobby.Menu.handleBuyGunButton();
        Assert.True(Main.skin2BonusOn);

        Main.SetCurrentEquippedGunId(Main.GUN_SSX);
        lobby.Sleep(Main.GunSkinTimer[0, 1]);
        Assert.Equal(Content.Finishes.Get(Main.GUN_AP, 0), PaintInNewMenu());

        Texture? PaintInNewMenu()
        {
            var paint = lobby.Menu._gun1Obj.Find("Body")!.Get<MeshRenderer>()!.Materials[0];
            paint.Texture = null;
            lobby.Menu.InitSkins();
            return paint.Texture;
        }
    }

    [Fact]
    public void TheRifleOnShowWearsWhatIsBoughtAndTried()
    {
        using var lobby = new Lobby(1_000_000, cash: 100);
        lobby.Menu._gun1Obj = Content.Rifles.Display(Main.GUN_AP);
        lobby.Menu._gun5Obj = Content.Rifles.Display(Main.GUN_T7);
        lobby.Menu.InitializeGunsBarrelsScopeMagazine();
        lobby.BuyLevel();
        lobby.Choose(logicScript.MENU_SKIN);
        lobby.Menu.handleSkin3PreviewButton();
        lobby.Menu.updateGunUpgrades();
        Assert.Equal(["Scope_00", "Barrel_01", "Magazine_00"], Parts().Where(name => name.Contains('_')));
        Assert.Equal(Content.Finishes.Get(Main.GUN_AP, 3), Paint());

        lobby.Menu.handleSkin1BuyButton();
        Assert.Equal(Content.Finishes.Get(Main.GUN_AP, 1), Paint());

        for (var level = 0; level < Main.MaxUpgradeLevels; level++)
            Main.GunsOwnedData[Main.GUN_T7, Main.BARREL, level] = 1;
        lobby.ShowGun(Main.GUN_T7);
        lobby.Menu.updateGunUpgrades();
        Assert.True(lobby.Menu._gun5Obj.Find("Barrel_12")!.IsActiveSelf);

        IEnumerable<string> Parts() => lobby.Menu._gun1Obj.Children.ToArray().Where(part => part.IsActiveSelf).Select(part => part.Name);
        Texture? Paint() => lobby.Menu._gun1Obj.Find("Body")!.Get<MeshRenderer>()!.Materials[0].Texture;
    }

    [Fact]
    public void TheBarsShowWhatTheNextLevelBrings()
    {
        using var lobby = new Lobby(1_000_000);
        lobby.Choose(logicScript.MENU_BARREL);
        lobby.Wait(4);
        Assert.Equal(("100", "130", "+4"), (lobby.Menu.powerNewUIVal.Value, lobby.Menu.powerMaxUIVal.Value, lobby.Menu.displayPowerIncreText.Value));
        Assert.Equal(100 / 300f, lobby.Menu.powerNewUICurrentUpgValObj.Value, 0.021f);
        Assert.Equal(" ", lobby.Menu.displayZoomIncreText.Value);

        lobby.Choose(logicScript.MENU_HEAD);
        lobby.Wait(0.1f);
        Assert.Equal(("100", "454", "+6"), (lobby.Menu.healthNewUIVal.Value, lobby.Menu.healthMaxUIVal.Value, lobby.Menu.displayHealthIncreText.Value));
    }

    [Fact]
    public void TheBarOfAGunOnShowAgreesWithItsNumber()
    {
        using var lobby = new Lobby(1_000_000);
        lobby.BuyLevel();
        lobby.ShowGun(Main.GUN_SSX);
        lobby.Wait(4);
        lobby.ShowGun(Main.GUN_AP);
        lobby.Wait(4);

        Assert.Equal("104", lobby.Menu.powerNewUIVal.Value);
        Assert.Equal((104 - 50) / 300f, lobby.Menu.powerNewUICurrentUpgValObj.Value, 0.005f);
    }

    [Fact]
    public void AWornRifleShowsItAndANewBarrelGivesBackWhatWearTook()
    {
        using var lobby = new Lobby(1_000_000);
        lobby.Choose(logicScript.MENU_BARREL);
        lobby.Wait(0.1f);
        Assert.Equal(("35", "+3"), (lobby.Menu.stabilityNewUIVal.Value, lobby.Menu.displayStabilityIncreText.Value));

        Main.numMatchesStabilitySS[Main.GUN_AP] = 15;
        lobby.Wait(0.1f);

        Assert.Equal(("13", "+25"), (lobby.Menu.stabilityNewUIVal.Value, lobby.Menu.displayStabilityIncreText.Value));

        Main.numMatchesFovSS[Main.GUN_AP] = 15;
        lobby.BuyLevel();
        Assert.Equal((0, 15), (Main.numMatchesStabilitySS[Main.GUN_AP], Main.numMatchesFovSS[Main.GUN_AP]));
    }

    [Fact]
    public void AWornScopeShowsItAndANewOneGivesBackPowerAndZoom()
    {
        using var lobby = new Lobby(1_000_000);
        Main.numMatchesFovSS[Main.GUN_AP] = 15;
        lobby.Choose(logicScript.MENU_SCOPE);
        lobby.Wait(0.1f);

        var menu = lobby.Menu;
        Assert.Equal(("86", "+14"), (menu.powerNewUIVal.Value, menu.displayPowerIncreText.Value));
        Assert.Equal(("0.3", "+1.2"), (menu.zoomNewUIVal.Value, menu.displayZoomIncreText.Value));
        Assert.Equal(ScriptLocalization.Get("Scope wears"), menu.wearText.Value);

        lobby.Run.Settings.SetInt("numMatchesFovSS0", 15);
        lobby.BuyLevel();
        // Reads what has been saved, as the next start does.
        lobby.Run.Main.postAuthenticationStart();
        Assert.Equal(0, Main.numMatchesFovSS[Main.GUN_AP]);
    }

    [Theory]
    [InlineData(Main.RELOAD_TIME, 0.75f, 100)]
    [InlineData(Main.RELOAD_TIME, 5.75f, 0)]
    [InlineData(Main.FIRE_RATE, 0.5f, 100)]
    [InlineData(Main.ZOOM, 2.2f, 2.2f)]
    public void ShorterTimesScoreHigher(int parameter, float value, float number) => Assert.Equal(number, StatScale.Number(parameter, value));

    [Theory]
    [InlineData("1.02:03:04", "26:03:04")]
    [InlineData("0.00:05:30", "00:05:30")]
    [InlineData("-0.00:00:01", "00:00:00")]
    public void TimeLeftCountsInHours(string left, string text) => Assert.Equal(text, TimeText.Of(TimeSpan.Parse(left, CultureInfo.InvariantCulture)));

    [Theory]
    [InlineData(5000, 20000, "12500 16250 18125 19062 19531 19765 19882 19941 19970 19985 19992 20000 20000")]
    [InlineData(20000, 620, "10310 5465 3043 1832 1226 923 772 696 658 639 630 620 620")]
    public void ThePriceRollsToItsTarget(int from, int to, string shown)
    {
        var price = (Shown: from, Gap: Math.Abs(to - from));
        var steps = Enumerable.Range(0, 13).Select(_ => (price = RollingPrice.Next(price.Shown, to, price.Gap)).Shown);

        Assert.Equal(shown, string.Join(' ', steps));
    }
}

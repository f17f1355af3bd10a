using System.Reflection;

namespace Vostrel.Game.Tests;

public class GameDataTests
{
    private const BindingFlags Statics = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static;

    [Fact]
    public void ShippedDocumentsAreTheBuiltInTablesWithTheirOwnNumbers()
    {
        using var run = new GameRun();

        foreach (var (number, text) in ShippedDocuments.Make())
            Assert.True(text == GameDataDocument.Shipped(number), $"ServerData{number}.json is not what the tables and Balance.cs say. To write it again: {ShippedDocuments.Writer}");
    }

    [Fact]
    public void TheShippedDocumentsFillEveryTable()
    {
        using var run = new GameRun();
        run.Main.ApplyShippedValues();
        var whole = Tables();
        Spoil();

        run.Main.ApplyShippedValues();

        Assert.Equal(whole, Tables());
        Assert.Equal((Shipped<CZozadiData1>(1).maxFuelCount, Shipped<CZozadiData2>(2).GunsCost[1]), (Main.MAX_FUEL_COUNT, Main.GunsCost[1]));
    }

    [Fact]
    public void ARifleWithAllItsPartsStaysBetterThanABareOne()
    {
        using var run = new GameRun();
        run.Main.ApplyShippedValues();
        for (var gun = 0; gun < Main.NumGuns; gun++)
        {
            var bare = run.Main.GetPowerLeft(gun);
            for (var level = 0; level < Main.GunUpgradeLevelCount(gun); level++)
                Main.GunsOwnedData[gun, Main.SCOPE, level] = Main.GunsOwnedData[gun, Main.BARREL, level] = Main.GunsOwnedData[gun, Main.BULLET, level] = 1;
            // With all its parts, the rifle can't be renewed any more, so the wear stays.
            Main.numMatchesFovSS[gun] = 80;
            Assert.True(run.Main.GetPowerLeft(gun) > bare, Guns.All[gun].Title);
        }
    }

    [Fact]
    public void EveryLevelOfArmourSparesMoreThanTheOneBefore()
    {
        using var run = new GameRun();
        run.Main.ApplyShippedValues();
        foreach (var area in Enum.GetValues<BodyArea>())
        {
            var armour = new int[Main.NUM_HEALTH_UPGRADES, 3];
            var before = MultiplayerScript.BarePercent[(int)area];
            for (var level = 0; level < Main.NUM_HEALTH_UPGRADES; level++)
            {
                armour[level, (int)area] = 1;
                var through = Ballistics.PercentThrough(area, before, armour);
                Assert.True(through < before, $"{area} {level}");
                before = through;
            }
        }
        // All three cost the same and take the same time, so not to wait for them costs the same as well.
        Assert.Equal(PricesOfNoWait(logicScript.MENU_HEAD), PricesOfNoWait(logicScript.MENU_KNEE));

        static IEnumerable<int> PricesOfNoWait(int slot) =>
            Enumerable.Range(0, Main.NUM_HEALTH_UPGRADES).Select(level => UpgradeTimers.PremiumCurrencyData[LobbyItem.At(slot)!.Timer(0, level)]);
    }

    [Theory]
    [InlineData("not json")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("""{"xpRequired":[1,2,3]}""")]
    [InlineData("""{"initialCoins":"many"}""")]
    public void ABrokenOrIncompleteDocumentIsRefused(string text)
    {
        Assert.False(GameDataDocument.TryParse<CZozadiData2>(text, out _, out var fault));
        Assert.NotNull(fault);
    }

    [Fact]
    public void ShortDocumentChangesNothing()
    {
        using var run = new GameRun();
        var (first, third) = (Shipped<CZozadiData1>(1), Shipped<CZozadiData3>(3));
        first.winBonusValue = 7;
        first.xpRequired.RemoveAt(0);
        third.gundata.m_lstOfGuns[0].m_lstOfItems[0].m_lstOfItems[0].m_lstOFSubitems[0] = 7;
        third.gundata.m_lstOfGuns[4].m_lstOfItems[3].m_lstOfItems[11] = null!;

        run.Main.ApplyValuesFromServerData1(first);
        run.Main.ApplyValuesFromServerData3(third);

        Assert.Equal(500, Main.winBonusValue);
        Assert.Equal(4, Main.GunParameters[0, 0, 0, 0]);
    }

    [Fact]
    public void NumbersThatSpoilTheGameStayBuiltIn()
    {
        using var run = new GameRun();
        var (second, third, fourth) = (Shipped<CZozadiData2>(2), Shipped<CZozadiData3>(3), Shipped<CZozadiData4>(4));
        (second.GunsCost[1], second.GunsCost[2], second.energyCost) = (-20000, 700, -8);
        (second.opponentHealthArray[3], second.fireRateArray[0]) = (int.MaxValue, float.PositiveInfinity);
        third.gundata.m_lstOfGuns[0].m_lstOfItems[0].m_lstOfItems[0].m_lstOFSubitems[Main.POWER] = -4;
        fourth.GunDefaultValues.m_lstOfGuns[0].Values[Main.POWER] = 0;
        fourth.ArmorCost.m_lstOfArmor[0].m_data[0] = -1;

        run.Main.ApplyValuesFromServerData2(second);
        run.Main.ApplyValuesFromServerData3(third);
        run.Main.ApplyValuesFromServerData4(fourth);

        (second, third, fourth) = (Shipped<CZozadiData2>(2), Shipped<CZozadiData3>(3), Shipped<CZozadiData4>(4));
        Assert.Equal((second.GunsCost[1], 700, second.energyCost), (Main.GunsCost[1], Main.GunsCost[2], Main.energyCost));
        Assert.Equal((second.opponentHealthArray[3], second.fireRateArray[0]), (Main.opponentHealthArray[3], Main.fireRateArray[0]));
        Assert.Equal(third.gundata.m_lstOfGuns[0].m_lstOfItems[0].m_lstOfItems[0].m_lstOFSubitems[Main.POWER], Main.GunParameters[0, 0, 0, Main.POWER]);
        Assert.Equal(
            (fourth.GunDefaultValues.m_lstOfGuns[0].Values[Main.POWER], fourth.ArmorCost.m_lstOfArmor[0].m_data[0]),
            (Main.GunDefaultValues[0, Main.POWER], Main.ArmorCost[0, 0]));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void ShippedNumbersAreAllInRange(int number)
    {
        object document = number switch
        {
            1 => Shipped<CZozadiData1>(1),
            2 => Shipped<CZozadiData2>(2),
            3 => Shipped<CZozadiData3>(3),
            4 => Shipped<CZozadiData4>(4),
            _ => Shipped<CZozadiData5>(5),
        };

        Assert.Equal(0, BuiltInValues.Restore(document, () => document));
    }

    [Fact]
    public void EachPackSavesWhatItsCardSaysAndMoreThanTheOneBefore()
    {
        using var run = new GameRun();
        run.Main.ApplyShippedValues();
        var dollars = Enumerable.Range(0, 2 * Main.FirstGoldProduct).Select(product => (float)Main.PriceInCents(product)!).ToArray();

        Check(Main.pillsIAP, [.. Main.pillsCostGold.Select(price => (float)price)], Main.pillsDiscountVal);
        Check(Main.coinsIAP, dollars[..Main.FirstGoldProduct], Main.coinsDiscountVal);
        Check(Main.goldIAP, dollars[Main.FirstGoldProduct..], Main.goldDiscountVal);
        Assert.Equal(0, Main.maxFuelCountStance % Main.maxFuelCount);

        static void Check(int[] amounts, float[] prices, int[] said)
        {
            var savings = amounts.Select((amount, pack) => 100 - 100 * prices[pack] / amount / (prices[0] / amounts[0])).ToArray();
            Assert.Equal(savings.Order(), savings);
            for (var pack = 1; pack < savings.Length; pack++)
                Assert.InRange(savings[pack] - said[pack], 0.001f, 1.001f);
        }
    }

    [Fact]
    public void LongerListsShortStoreTablesAndNewVersionsAreTakenOver()
    {
        using var run = new GameRun();
        var data = Shipped<CZozadiData1>(1);
        data.coinsIAP.Add(1000000);
        data.goldIAP = [30];
        data.maxFuelCount = 15;
        data.SD4 = 3;

        run.Main.ApplyValuesFromServerData1(data);

        Assert.Equal((7, 15, 3), (Main.coinsIAP.Length, Main.MAX_FUEL_COUNT, run.Main.targetData4));
        Assert.Equal([30, 60, 130, 275, 700, 1482], Main.goldIAP);
    }

    [Fact]
    public void LadderHasNoGapsAndEveryStepHasItsNumber()
    {
        using var run = new GameRun();
        var ladder = new Engine.SceneObject("League manager").Add<CLeagueManager>();
        run.Main.ApplyValuesFromServerData5(Shipped<CZozadiData5>(5));

        var numbers = Enumerable.Range(0, 6000).Select(ladder.GetCurrentLeagueNumber).ToArray();

        Assert.Equal(Enumerable.Range(1, 15), numbers.Distinct());
        Assert.Equal(numbers.Order(), numbers);
        Assert.Equal(1, ladder.GetCurrentSubLeagueValue(1000000));
        Assert.All(ladder.leagues, league => Assert.True(league.pointsToAdd > league.pointsToDeduct && league.coinsOnWin > league.coinsOnLoss));
    }

    private static T Shipped<T>(int number) where T : class
    {
        Assert.True(GameDataDocument.TryParse<T>(GameDataDocument.Shipped(number), out var document, out var fault), fault);
        return document;
    }

    /// <summary>Every number that the game's tables hold, by field.</summary>
    private static SortedDictionary<string, string> Tables()
    {
        var tables = new SortedDictionary<string, string>();
        foreach (var field in TableFields())
            tables[field.Name] = string.Join(' ', field.GetValue(null) is Array array ? array.Cast<object>() : [field.GetValue(null)!]);
        return tables;
    }

    private static void Spoil()
    {
        foreach (var field in TableFields())
        {
            if (field.GetValue(null) is Array array)
                Array.Clear(array);
            else if (field.FieldType == typeof(int))
                field.SetValue(null, -7);
        }
    }

    private static IEnumerable<FieldInfo> TableFields()
    {
        string[] grids = ["GunParameters", "GunsUpgradeCostData", "ArmorData", "ArmorCost", "GunDefaultValues", "GunSkinPercentage", "GunSkinTimer"];
        var names = typeof(CZozadiData1).GetFields().Concat(typeof(CZozadiData2).GetFields()).Select(field => field.Name).Concat(grids);
        return from name in names
               let field = typeof(Main).GetField(name, Statics) ?? typeof(UpgradeTimers).GetField(name, Statics)
               where field != null
               select field;
    }
}

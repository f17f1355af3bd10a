using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Vostrel.Game.Tests;

public partial class GameDataTests
{
    private const BindingFlags Statics = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static;

    private const string Writer = "VOSTREL_WRITE_GAMEDATA=1 dotnet test tests/Game.Tests -c Release --filter ShippedDocuments";

    [Fact]
    public void ShippedDocumentsAreTheBuiltInTablesWithTheirOwnNumbers()
    {
        using var run = new GameRun();
        object[] documents =
        [
            ShippedNumbers.Choose(FromTables<CZozadiData1>()), ShippedNumbers.Choose(FromTables<CZozadiData2>()), GunGains(), ShippedNumbers.Choose(Prices()),
        ];

        for (var i = 0; i < documents.Length; i++)
        {
            var text = ToText(documents[i]);
            if (Environment.GetEnvironmentVariable("VOSTREL_WRITE_GAMEDATA") == "1")
                File.WriteAllText(Path.Combine(SourceFolder(), $"ServerData{i + 1}.json"), text);
            else
                Assert.True(text == GameDataDocument.Shipped(i + 1), $"ServerData{i + 1}.json is not what the tables say. To write it anew: {Writer}");
        }
    }

    [Fact]
    public void TheShippedDocumentsFillEveryTable()
    {
        using var run = new GameRun();
        ApplyShipped(run.Main);
        var whole = Tables();
        Spoil();

        ApplyShipped(run.Main);

        Assert.Equal(whole, Tables());
        Assert.Equal((25, 6000, 500), (Main.MAX_FUEL_COUNT, Main.GunsCost[Main.GUN_SSX], Main.GunsUpgradeCostData[Main.GUN_AP, Main.BARREL, 0]));
    }

    [Fact]
    public void ARifleWithAllItsPartsStaysBetterThanABareOne()
    {
        using var run = new GameRun();
        ApplyShipped(run.Main);
        for (var gun = 0; gun < Main.NumGuns; gun++)
        {
            var bare = run.Main.GetPowerLeft(gun);
            for (var level = 0; level < Main.GunUpgradeLevelCount(gun); level++)
                Main.GunsOwnedData[gun, Main.SCOPE, level] = Main.GunsOwnedData[gun, Main.BARREL, level] = Main.GunsOwnedData[gun, Main.BULLET, level] = 1;
            // Nothing mends it any more.
            Main.numMatchesFovSS[gun] = 80;
            Assert.True(run.Main.GetPowerLeft(gun) > bare, Guns.All[gun].Title);
        }
    }

    [Theory]
    [InlineData("not json")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("""{"xpRequired":[1,2,3]}""")]
    [InlineData("""{"initialCoins":"many"}""")]
    public void WhatIsNotWholeIsNoDocument(string text)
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

        Assert.Equal((6000, 700, 8), (Main.GunsCost[1], Main.GunsCost[2], Main.energyCost));
        Assert.Equal((100, 2), (Main.opponentHealthArray[3], Main.fireRateArray[0]));
        Assert.Equal((4, 100, 1200), (Main.GunParameters[0, 0, 0, Main.POWER], Main.GunDefaultValues[0, Main.POWER], Main.ArmorCost[0, 0]));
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

    private static void ApplyShipped(Main main)
    {
        main.ApplyValuesFromServerData1(Shipped<CZozadiData1>(1));
        main.ApplyValuesFromServerData2(Shipped<CZozadiData2>(2));
        main.ApplyValuesFromServerData3(Shipped<CZozadiData3>(3));
        main.ApplyValuesFromServerData4(Shipped<CZozadiData4>(4));
    }

    private static T Shipped<T>(int number) where T : class
    {
        Assert.True(GameDataDocument.TryParse<T>(GameDataDocument.Shipped(number), out var document, out var fault), fault);
        return document;
    }

    /// <summary>A document whose fields are named like the tables they come from.</summary>
    private static T FromTables<T>() where T : new()
    {
        var document = new T();
        foreach (var field in typeof(T).GetFields())
        {
            var source = typeof(Main).GetField(field.Name, Statics) ?? typeof(UpgradeTimers).GetField(field.Name, Statics);
            if (source?.GetValue(null) is not { } value)
                continue;
            field.SetValue(document, value switch
            {
                int[] numbers => numbers.ToList(),
                float[] numbers => numbers.ToList(),
                _ => value,
            });
        }
        return document;
    }

    private static CZozadiData3 GunGains() => new()
    {
        gundata = new CGunData
        {
            m_lstOfGuns = List(5, gun => new CGun
            {
                m_lstOfItems = List(4, part => new CItems
                {
                    ItemsName = (CItems.eItems)part,
                    m_lstOfItems = List(12, level => new CUpgrades
                    {
                        m_lstOFSubitems = List(6, parameter => Main.GunParameters[gun, part, level, parameter]),
                    }),
                }),
            }),
        },
    };

    private static CZozadiData4 Prices() => new()
    {
        GunsUpgradeCostData = new()
        {
            Gun = List(5, gun => new CGunLevels
            {
                Level = List(5, part => new CLevelUpgradeCostData { m_UpgradeCost = List(12, level => Main.GunsUpgradeCostData[gun, part, level]) }),
            }),
        },
        ArmorData = new() { m_lstOfArmor = List(10, level => new CArmor { m_data = List(6, column => Main.ArmorData[level, column]) }) },
        ArmorCost = new() { m_lstOfArmor = List(10, level => new CCost { m_data = List(3, piece => Main.ArmorCost[level, piece]) }) },
        GunDefaultValues = new() { m_lstOfGuns = List(5, gun => new CDefaultValues { Values = List(6, i => Main.GunDefaultValues[gun, i]) }) },
        GunSkinPercentage = Skins(Main.GunSkinPercentage),
        GunSkinTimer = Skins(Main.GunSkinTimer),
    };

    private static CGunSkin Skins(int[,] table) =>
        new() { m_keys = List(5, gun => new CGunSkinData { m_values = List(3, skin => table[gun, skin]) }) };

    private static List<T> List<T>(int count, Func<int, T> entry) => [.. Enumerable.Range(0, count).Select(entry)];

    private static string ToText(object document)
    {
        var text = JsonSerializer.Serialize(document, new JsonSerializerOptions
        {
            IncludeFields = true,
            WriteIndented = true,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        });
        return NumberList().Replace(text, list => Space().Replace(list.Value, "").Replace(",", ", ")) + "\n";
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

    private static string SourceFolder([CallerFilePath] string test = "") =>
        Path.Combine(Path.GetDirectoryName(test)!, "../../../src/Game/Content/GameData");

    [GeneratedRegex(@"\[[\s\d.,eE+-]+\]")]
    private static partial Regex NumberList();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Space();
}

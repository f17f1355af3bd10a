namespace Vostrel.Game.Tests;

public class PlayerDataTests
{
    [Theory]
    // Rank and new experience; then the rank and experience that they lead to.
    [InlineData(0, 19, 0, 19)]
    [InlineData(0, 20, 1, 0)]
    [InlineData(0, 500, 1, 480)]
    [InlineData(1, 100, 2, 60)]
    [InlineData(21, 0, 22, 0)]
    [InlineData(22, 5, 22, 1)]
    public void ExperienceEndsOneRankAtMost(int rank, int value, int newRank, int left)
    {
        using var run = new GameRun();
        Main.RestoreRank(rank, 1);

        Main.SetTotalXP(value);

        Assert.Equal((newRank, newRank, left), (Main.GetLevelNumber(), Main.achievements.levelNumber, Main.GetTotalXP()));
        Assert.Equal(newRank > rank, Main.achievements.levelUp);
    }

    [Fact]
    public void RestoredRankLosesNoExperience()
    {
        using var run = new GameRun();

        Main.RestoreRank(10, 4000);

        Assert.Equal((10, 4000, false), (Main.GetLevelNumber(), Main.GetTotalXP(), Main.achievements.levelUp));
    }

    [Theory]
    // Energy and minutes away; then the new energy, minutes on the refill clock (null: stopped) and refills.
    [InlineData(5, 25, 7, 5.0, 2)]
    [InlineData(7, 35, 10, null, 3)]
    [InlineData(10, 10, 10, null, 1)]
    [InlineData(18, 10, 18, null, 1)]
    [InlineData(5, 9.99, 5, 9.99, 0)]
    public void EnergyComesBackForTimeAway(int energy, double minutes, int expected, double? running, int steps)
    {
        using var run = new GameRun();
        run.Settings.SetInt("TotalFuel", energy);
        run.Wait(TimeSpan.FromMinutes(minutes));

        run.Step(8);

        var clock = run.Settings.GetString("LastFuelTime");
        Assert.Equal((expected, steps), (run.Settings.GetInt("TotalFuel"), run.Settings.GetInt("RefilledEnergy")));
        if (running == null)
            Assert.Equal("0", clock);
        else
            Assert.Equal(running.Value, (GameClock.Now - StoredDate.Parse(clock)).TotalMinutes, 0.001);
    }

    [Fact]
    public void SpendingStartsAStoppedClock()
    {
        using var run = new GameRun();
        run.Wait(TimeSpan.FromMinutes(10));
        run.Step();
        run.Wait(TimeSpan.FromHours(5));
        run.Settings.SetInt("TotalFuel", 9);

        run.Step(3);
        Assert.Equal(9, Main.fuelCount);
        run.Wait(TimeSpan.FromMinutes(10));
        run.Step(3);

        Assert.Equal((10, "0"), (Main.fuelCount, run.Settings.GetString("LastFuelTime")));
    }

    /// <summary>The cap is 10, and 20 for a day from the stance's rental.</summary>
    [Theory]
    [InlineData(12, 1, 15)]
    [InlineData(7, 25, 10)]
    [InlineData(12, 25, 12)]
    [InlineData(12, 24.25, 13)]
    public void TimeAwayCountsUpToTheCapOfAStanceWhileItIsRented(int energy, double hoursOfRental, int expected)
    {
        var away = new DateTime(2030, 1, 1);
        using var run = new GameRun(now: away.AddMinutes(30), prepare: stored =>
        {
            stored.SetInt("StanceStand", 1);
            stored.SetInt("proneStanceOn", 1);
            stored.SetString("Prone_TimeDateInfo", StoredDate.ToText(away.AddMinutes(30).AddHours(-hoursOfRental)));
            stored.SetInt("TotalFuel", energy);
            stored.SetString("LastFuelTime", StoredDate.ToText(away));
        });

        run.Step(5);

        Assert.Equal(expected, Main.fuelCount);
    }

    [Fact]
    public void FullyUpgradedGunsReachTheirBest()
    {
        using var run = new GameRun();

        Assert.Equal([130, 160, 250, 300, 350], Main.GunMaxPowerVal);
        Assert.Equal([45, 50, 70, 90, 100], Main.GunMaxStabilityVal);
        Assert.Equal([3, 5, 3, 7, 8], Main.GunMaxCapacityVal);
        AssertNear([2.2f, 3, 4.8f, 6.2f, 7.2f], Main.GunMaxZoomVal);
        AssertNear([3, 1.5f, 3, 1, 0.75f], Main.GunMaxReloadTimeVal);
        AssertNear([1.5f, 0.75f, 1.5f, 1, 0.5f], Main.GunMaxFireRateVal);

        static void AssertNear(float[] expected, float[] actual) =>
            Assert.All(expected.Zip(actual), pair => Assert.Equal(pair.First, pair.Second, 0.0001f));
    }

    [Fact]
    public void OnlyOwnedLevelsOfTheGunCount()
    {
        using var run = new GameRun();
        Main.GunsOwnedData[0, Main.BARREL, 1] = 1;
        Main.GunsOwnedData[0, Main.BULLET, 0] = 2;
        Main.GunsOwnedData[0, Main.CLIP, 0] = 1;
        Main.GunsOwnedData[0, Main.CLIP, 5] = 1;
        Main.GunParameters[0, Main.BARREL, 1, Main.POWER] = 2.9f;
        Main.GunParameters[0, Main.CLIP, 5, Main.FIRE_RATE] = 9;

        Assert.Equal((102, 1.75f, 1), (run.Main.GetPower(0), run.Main.GetFireRate(0), run.Main.GetCapacity(0)));
        run.Main.SaveGunsOwnedData();
        Assert.Equal(2, run.Main.GetCapacity(0));
    }

    [Fact]
    public void ArmourAddsHealth()
    {
        using var run = new GameRun();
        run.Main.ArmorOwnedData[0, Main.HEAD_UPGRADE] = 1;
        run.Main.ArmorOwnedData[9, Main.BODY_UPGRADE] = 1;
        Main.OpponentArmorOwnedData[4, Main.HAND_UPGRADE] = 1;

        Assert.Equal((124, 112, 454), (run.Main.GetPlayerHealth(), run.Main.GetOpponentHealth(), Main.maxPlayerHealth));
    }

    [Theory]
    [InlineData(Main.GUN_AP, Main.BARREL, 2, 5000)]
    [InlineData(Main.GUN_AP, Main.BARREL, 3, 0)]
    [InlineData(Main.GUN_T7, Main.CLIP, 11, 578509)]
    [InlineData(Main.GUN_MM, Main.SKIN, 1, 75)]
    public void UpgradesHaveTheirPrice(int gun, int part, int level, int price)
    {
        using var run = new GameRun();

        Assert.Equal(price, Main.GetUpgradesCostData(gun, part, level));
    }

    [Fact]
    public void StrongestOpponentsShareTheLastEntry()
    {
        using var run = new GameRun();

        Assert.Equal((250, 0.5f, 95), (Main.ForLevel(Main.opponentHealthArray, 70), Main.ForLevel(Main.fireRateArray, 24), Main.ForLevel(Main.opponentHealthArray, -1)));
    }

    [Fact]
    public void EncryptedIdsCompareAsTexts()
    {
        using var run = new GameRun();
        var id = run.Main.GetOrvikZozadiDeviceID();

        Assert.Equal((16, 32), (id.Length, run.Main.Encrypt(id).Length));
        Assert.Equal(run.Main.Encrypt(id), run.Main.Encrypt(id));
        Assert.Equal(id, run.Main.Decrypt(run.Main.Encrypt(id)));
        Assert.Equal("Zo?", run.Main.Decrypt(run.Main.Encrypt("Zoë")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("not base64")]
    [InlineData("AAAA")]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAA==")]
    public void WhatCannotBeDecryptedIsEmpty(string text) =>
        Assert.Equal("", new LocalCipher("abcdefghijklmnopqrstuvwx", "12345678").Decrypt(text));

    [Theory]
    [InlineData("abcdefghijklmnopqrstuvwx", "12345678", true)]
    [InlineData("abcdefghabcdefghqrstuvwx", "12345678", false)]
    [InlineData("short", "12345678", false)]
    [InlineData("abcdefghijklmnopqrstuvwx", "1234", false)]
    public void WeakKeysAreRefused(string key, string iv, bool usable) => Assert.Equal(usable, LocalCipher.IsUsable(key, iv));

    [Fact]
    public void StatisticsKeepTheirHistory()
    {
        using var run = new GameRun();
        var stats = Main.playerStats;
        for (var match = 0; match < 26; match++)
            stats.UpdateLast25MatchWLData(match == 0 ? PlayerStats.MATCH_ABANDONED : match % 2);
        stats.AddAvgWinRoundTime(10);
        stats.AddAvgWinRoundTime(10);
        stats.setBestScore(50);
        stats.setBestScore(20);
        stats.AddTotalWinsLevels(Main.DOWNTOWN_LEVEL, 1);
        stats.AddTotalPillsUsed(2);

        var again = new PlayerStats();
        again.Initialize();

        Assert.Equal([1, 0], again.last25MatchWLData[..2]);
        Assert.DoesNotContain(PlayerStats.MATCH_ABANDONED, again.last25MatchWLData);
        Assert.Equal((12.5f, 50, 1, 2), (again.avgWinRoundTime, again.bestScore, again.levelsTotalWins[0], again.totalPillsUsed));
        Assert.Equal(20, run.Settings.GetInt("LastScore"));
    }

    [Fact]
    public void UpgradesHaveTheirTimePriceAndName()
    {
        using var run = new GameRun();
        var (scope, knee) = ((int)UpgradeTimers.UpgradeTimerEnums.GUN3_SCOPE1, (int)UpgradeTimers.UpgradeTimerEnums.KNEE10_TIMER);

        Assert.Equal((8, 194), (scope, knee));
        Assert.Equal((195, 195, 195), (UpgradeTimers.TimeDateData.Length, UpgradeTimers.PremiumCurrencyData.Length, UpgradeTimers.upgradeNotificationText.Length));
        Assert.Equal((480, 36000, 980), (UpgradeTimers.TimeDateData[scope], UpgradeTimers.TimeDateData[knee], UpgradeTimers.PremiumCurrencyData[knee]));
        Assert.Equal("Marksman Mk II: Scope 2", UpgradeTimers.upgradeNotificationText[scope]);
    }

    [Fact]
    public void RanksHaveTwoSetsOfNames()
    {
        using var run = new GameRun();
        Assert.Equal(("First Sergeant", "[10] 1SG"), (Main.achievements.LevelNames[9], Main.achievements.LevelNamesAbbreviations[9]));

        run.Main.useIndianNames = true;
        Main.achievements.setUpRanNameArrays();

        Assert.Equal(("Trainee", "[1] TRN"), (Main.achievements.LevelNames[0], Main.achievements.LevelNamesAbbreviations[0]));
    }
}

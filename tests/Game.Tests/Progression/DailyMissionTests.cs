using static Vostrel.Game.NewAchievements;

namespace Vostrel.Game.Tests;

public sealed class DailyMissionTests : IDisposable
{
    private static readonly DateTime Noon = new(2030, 5, 4, 12, 0, 0);

    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel").FullName;

    private string SettingsFile => Path.Combine(_folder, "settings.db");

    private static NewAchievements Missions => Main.menuAchievements;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(-1)]
    [InlineData(1000)]
    public void AnUnknownSetDoesNotStopTheGame(int set)
    {
        using var run = new GameRun(prepare: settings =>
        {
            settings.SetInt("currentAchievementSetId", set);
            settings.SetInt("oneGoldAchievementId", set);
        });
        NewAchievements.resetAchievementArray();

        Assert.NotEmpty(Missions.GetOneStarAchievement(0) + Missions.GetOneStarCounterString());
        Missions.BeginNextSet(GameClock.Now);
        Assert.Equal(0, run.World.ErrorCount);
    }

    /// <summary>Every mission of every day can be fulfilled by what the game reports, and its text names its goal.</summary>
    [Fact]
    public void EachDayCanBeFulfilledAndSaysHow()
    {
        using var run = Begin();
        for (var set = 0; set < NumDays; set++)
        {
            Assert.Equal(set, Missions.GetCurrentSetId());
            var cash = Main.GetTotalCash();
            var tiers = new (int Id, string Text, Func<string> Progress)[]
            {
                (Missions.oneGoldAchievementId, Missions.GetOneStarAchievement(0), Missions.GetOneStarCounterString),
                (Missions.twoGoldAchievementId, Missions.GetTwoStarAchievement(0), Missions.GetTwoStarCounterString),
                (Missions.threeGoldAchievementId, Missions.GetThreeStarAchievement(0), Missions.GetThreeStarCounterString),
            };
            for (var tier = 0; tier < tiers.Length; tier++)
            {
                var (id, text, progress) = tiers[tier];
                // The bot never gives a rematch.
                Assert.False(id is NEWACHV_REMATCH_ONCE or NEWACHV_REMATCH_TWICE, text);
                var goal = progress().Split('/') is [_, var number] ? int.Parse(number) : 0;
                // Some texts have no number, such as "Share your results twice" and "Hit the heart".
                var said = text.Split(' ').Select(word => int.TryParse(word, out var count) ? count : 0).Max();
                Assert.True(goal == said || said == 0 && goal <= 2 || goal == 0, $"{text}: {goal}");
                for (var step = 0; step < goal; step++)
                    Missions.UpdateAchievement(tier, id, 0);
                Missions.SetAchievement(tier, id);
                Missions.SetAchievement(tier, id);
            }
            Assert.Equal(cash + 6, Main.GetTotalCash());
            Missions.BeginNextSet(Noon);
        }
        Assert.Equal(0, Missions.GetCurrentSetId());
    }

    [Fact]
    public void AStreakEndsAtAnotherPlaceOrADefeatButAFulfilledMissionStays()
    {
        using var run = Begin();
        Missions.SetCurrentSetId(3);
        Report(ShotMissions.ForHit("Lf_Shin"));
        Assert.Equal(("1/2", "0/10"), (Missions.GetOneStarCounterString(), Missions.GetTwoStarCounterString()));
        Report(ShotMissions.ForHit("Pelvis"));
        Assert.Equal(("0/2", "1/10"), (Missions.GetOneStarCounterString(), Missions.GetTwoStarCounterString()));

        Report(ShotMissions.ForHit("Lf_Shin").Concat(ShotMissions.ForHit("Rt_Wrist")).Concat(ShotMissions.ForHit("Head")));
        Assert.Equal("2/2", Missions.GetOneStarCounterString());
        Assert.Equal(1, run.Settings.GetInt("oneGoldAchievementAchieved"));

        Missions.SetCurrentSetId(10);
        Report(MatchMissions.ForWin().Concat(MatchMissions.ForLoss()));
        Assert.Equal("0/3", Missions.GetTwoStarCounterString());
    }

    [Fact]
    public void NothingCountsBeforeTheThirdMatch()
    {
        using var run = new GameRun();
        Main.playerStats.SetTotalGamesPlayed(2);
        Report(MatchMissions.ForMatch(isRematch: false));
        Missions.Update();

        Assert.Equal((0, TimeSpan.Zero), (run.Settings.GetInt("oneGoldAchievementAchieved"), Missions.currentTimeRemaining));
    }

    /// <summary>The game is closed and opened again; the hours count from noon of the first day.</summary>
    [Theory]
    [InlineData(11.9, 0, "3/20", 12.1)]
    [InlineData(12.1, 0, "3/20", 11.9)]
    [InlineData(24, 0, "3/20", 0)]
    [InlineData(60, 1, "0/6", 12)]
    [InlineData(-9000, 0, "3/20", 24)]
    public void ASetLastsItsDayWhateverTheClockDoes(double hours, int set, string progress, double hoursLeft)
    {
        using (Begin(SettingsFile))
        {
            for (var kill = 0; kill < 3; kill++)
                Report(ShotMissions.ForAnyKill());
        }

        using var later = new GameRun(SettingsFile, now: Noon.AddHours(hours));
        Missions.Update();
        Missions.FollowClock();
        Missions.Update();

        Assert.Equal(set, Missions.GetCurrentSetId());
        Assert.Equal(progress, set == 0 ? Missions.GetThreeStarCounterString() : Missions.GetTwoStarCounterString());
        Assert.Equal(hoursLeft, Missions.currentTimeRemaining.TotalHours, 0.01);
    }

    /// <summary>The start-up's own period ends in the middle of this set's day.</summary>
    [Fact]
    public void ARestartNeverTakesAwayARunningSet()
    {
        using (Begin(SettingsFile))
        {
            Missions.BeginNextSet(Noon.AddHours(47));
            Missions.SetAchievement(TYPE_ONE_GOLD, Missions.oneGoldAchievementId);
        }

        using var later = new GameRun(SettingsFile, now: Noon.AddHours(49));
        Missions.FollowClock();

        Assert.Equal((1, 1), (Missions.GetCurrentSetId(), later.Settings.GetInt("oneGoldAchievementAchieved")));
        var cash = Main.GetTotalCash();
        Missions.SetAchievement(TYPE_ONE_GOLD, Missions.oneGoldAchievementId);
        Assert.Equal(cash, Main.GetTotalCash());
    }

    [Fact]
    public void AnAchievementIsUnlockedAndAnnouncedOnce()
    {
        using (var run = new GameRun(SettingsFile))
        {
            Main.playerStats.AddTotalKills(1);
            Main.achvRef.checkAchievementComplete();
            run.Step();
            Assert.NotNull(run.World.FindNamed("Note"));
            Assert.True(PlatformAchievements.IsUnlocked(achvScript.platformIds[0]));
            Assert.False(PlatformAchievements.IsUnlocked(achvScript.platformIds[1]));
        }

        // The achievement counts as sent for one more start; after that it is sent again, without a notice.
        for (var start = 0; start < 2; start++)
        {
            using var later = new GameRun(SettingsFile);
            Assert.Equal(1 - start, Main.achvRef.achvStatus[0]);
            Main.achvRef.checkAchievementComplete();
            later.Step();
            Assert.Equal(1, Main.achvRef.achvStatus[0]);
            Assert.Null(later.World.FindNamed("Note"));
        }
    }

    [Fact]
    public void OnlyOneGunWithAllItsPartsIsTheBestRifle()
    {
        using var run = new GameRun();
        foreach (var part in (int[])[Main.BARREL, Main.SCOPE, Main.CLIP])
            Main.GunsOwnedData[0, part, 2] = 1;
        Main.GunsOwnedData[1, Main.BULLET, 4] = 1;
        Main.achvRef.checkAchievementComplete();
        Assert.Equal((1, 1, 0), (Main.achvRef.achvStatus[12], Main.achvRef.achvStatus[14], Main.achvRef.achvStatus[15]));

        Main.GunsOwnedData[0, Main.BULLET, 2] = 1;
        Main.achvRef.checkAchievementComplete();
        Assert.Equal(1, Main.achvRef.achvStatus[15]);
    }

    [Fact]
    public void WhoeverHasDoneEverythingHasTheAchievementsForIt()
    {
        using var run = new GameRun();
        var stats = Main.playerStats;
        stats.totalKills = stats.totalHeadShots = stats.injuredkills = stats.totalGamesPlayed = stats.totalPillsUsed = 2000;
        Array.Fill(Main.AccessoriesOwned, 1);
        Array.Fill(Main.StanceOwned, 1);
        for (var part = 0; part < Main.GunsOwnedData.GetLength(1); part++)
        {
            for (var level = 0; level < Main.GunUpgradeLevelCount(0); level++)
                Main.GunsOwnedData[0, part, level] = 1;
        }
        run.Settings.SetInt("hitgroin", 1);
        run.Settings.SetInt("killgroin", 1);
        Main.achvRef.checkAchievementComplete();
        // Two are for a match that has just been won, and one is for a social network.
        Assert.Equal([2, 3, 7], Enumerable.Range(0, achvScript.platformIds.Length).Where(achievement => !PlatformAchievements.IsUnlocked(achvScript.platformIds[achievement])));
    }

    private static void Report(IEnumerable<MissionReport> reports)
    {
        foreach (var report in reports)
            Missions.Take(report);
    }

    private static GameRun Begin(string? file = null)
    {
        var run = new GameRun(file);
        Main.playerStats.SetTotalGamesPlayed(3);
        Missions.FollowClock();
        return run;
    }
}

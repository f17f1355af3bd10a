using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class StartUpTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel").FullName;

    private string File => Path.Combine(_folder, "settings.db");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void FirstLaunchCreatesEveryDefault()
    {
        using var run = new GameRun(File);

        (string Key, int Value)[] expected =
        [
            ("Gun1UnlockShown", 0), ("Gun4UnlockShown", 0), ("TotalFuel", 10), ("SessionCount", 1), ("SessionCountAfterRefill", 1),
            ("Products", 12), ("MusicSoundIsOn", 1), ("VOSoundIsOn", 1), ("currentAILevel", 0), ("tutorialOn", 0),
            ("buyRifleTutorialOn", 0), ("windDistancetutorialOn", 0), ("Gun4SkinUpgrade11", 0), ("GunsOwned0", 1), ("GunsOwned1", 0),
            ("currentGunId", 0), ("ArmorLimbsUpgrade9", 0), ("StanceStand", 1), ("proneStanceOn", 0), ("AccessorySpotter", 0),
            ("totalThermalOwned", 4), ("levelSequentialId", 0), ("numMatchesStabilitySS4", 0), ("numMatchesWindDistance", 0),
            ("doOnceLevelSelection", 0), ("scopeTutorialIsActivated", 0), ("totalSessions", 1), ("last25MatchWLData24", -1),
            ("gotAchvInMenu", 0), ("menuAchvMinorId", -1), ("GCL", 0),
        ];
        Assert.All(expected, pair =>
        {
            Assert.True(run.Settings.Has(pair.Key), pair.Key);
            Assert.Equal((pair.Key, pair.Value), (pair.Key, run.Settings.GetInt(pair.Key)));
        });
        Assert.Equal("com.orvik.kordane.gold6", run.Settings.GetString("ProductIds11"));
        Assert.Equal("A bag of coins to use in-game", run.Settings.GetString("ProductDescriptions0"));
        Assert.Equal(GameClock.Now, StoredDate.Parse(run.Settings.GetString("LastFuelTime")));
        Assert.True(Main.tutorialOn && Main.tutorialFirstPlayOn && run.Main.hasCalledStart);
        Assert.Equal((0, 0), (run.World.ErrorCount, Main.GetTotalCoins()));
    }

    [Fact]
    public void SecondLaunchKeepsWhatThePlayerHas()
    {
        using (var first = new GameRun(File))
        {
            Main.GunsOwnedData[Main.GUN_MM, Main.CLIP, 2] = 1;
            first.Main.SaveGunsOwnedData();
            Main.SetCurrentEquippedGunId(Main.GUN_MM);
            Main.SetTotalCash(77);
            Main.playerStats.AddTotalWins(3);
            first.Settings.SetInt("tutorialOn", 1);
            first.Settings.SetInt("MusicSoundIsOn", 0);
            first.Settings.SetInt("TotalFuel", 4);
            first.Settings.SetString("ProductPrices0", "2.49");
        }

        using var second = new GameRun(File);

        Assert.Equal((2, 2, 2), (Main.sessionCount, Main.sessionCountAfterRefill, Main.playerStats.GetTotalSessions()));
        Assert.Equal((Main.GUN_MM, 1, 77, 3, 4),
            (Main.GetCurrentGunId(), Main.GunsOwnedData[Main.GUN_MM, Main.CLIP, 2], Main.GetTotalCash(), Main.playerStats.totalWins, Main.fuelCount));
        Assert.False(Main.tutorialOn || Main.MusicsoundIsOn);
        Assert.Equal("1.99", second.Settings.GetString("ProductPrices0"));
    }

    [Fact]
    public void GroupThatIsThereIsLeftAlone()
    {
        using var run = new GameRun(prepare: stored =>
        {
            stored.SetInt("Gun1UnlockShown", 1);
            stored.SetInt("Gun0BarrelUpgrade0", 1);
            stored.SetInt("Gun2SkinUpgrade0", 1);
            stored.SetInt("skin3BonusOn3", 1);
            stored.SetInt("currentEquippedGunId", 99);
            stored.SetInt("levelNumber", 99);
        });

        Assert.False(run.Settings.Has("Gun2UnlockShown"));
        Assert.Equal((1, 0, 1), (Main.GunsOwnedData[0, 0, 0], Main.GunsOwnedData[2, Main.SKIN, 0], Main.GunsOwnedData[3, Main.SKIN, 2]));
        Assert.Equal((4, 22), (Main.GetCurrentEquippedGunId(), Main.achievements.levelNumber));
    }

    [Fact]
    public void ResetMakesANewPlayer()
    {
        using var run = new GameRun();
        Main.RestoreRank(9, 300);
        Main.GunsOwnedData[0, Main.BARREL, 0] = 1;
        run.Main.SaveGunsOwnedData();
        Main.SetCurrentEquippedGunId(3);
        Main.StanceOwned[Main.STANCE_PRONE] = 1;
        Main.playerStats.AddTotalKills(4);
        Main.SetTotalThermalOwned(9);
        run.Settings.SetInt("TotalFuel", Main.fuelCount = 2);
        run.Settings.SetInt("PlayerGamesPlayedCtr", 10);
        run.Settings.SetInt(BotAI.LevelKey, Main.currentAILevel = 24);
        run.Settings.SetInt("Gun1UnlockShown", 1);
        run.Settings.SetInt("BlinkScottUnlock", 1);
        run.Settings.SetInt("GunUnlockedThisGame", 1);
        run.Settings.SetInt("WinSpree", 9);
        run.Settings.SetInt("EnergyTutorial", 1);
        Main.EarnCoins(7);
        Main.EarnCash(7);

        run.Main.resetProfile();
        run.Main.SaveStanceOwnedData();

        Assert.Equal((12000, 40, 3, 4), (Main.GetTotalCoins(), Main.GetTotalCash(), Main.GetTotalPills(), Main.GetTotalThermalOwned()));
        Assert.Equal((0, 0, 0, 10), (Main.achievements.levelNumber, Main.GetTotalXP(), Main.playerStats.totalKills, run.Settings.GetInt("TotalFuel")));
        Assert.Equal((0, 0, 0), (Main.GetCurrentEquippedGunId(), Main.GunsOwnedData[0, Main.BARREL, 0], run.Settings.GetInt("proneStanceOn")));
        Assert.Equal((0, 0), (Main.playerStats.GetTotalEarningsSoft(), Main.playerStats.GetTotalEarningsPremium()));
        // Otherwise the next start would take the player for an old hand who needs no lessons.
        Assert.Equal((0, 0), (run.Settings.GetInt("PlayerGamesPlayedCtr"), run.Settings.GetInt("EnergyTutorial")));
        Assert.Equal((0, 0, 0, 0), (Main.currentAILevel, run.Settings.GetInt(BotAI.LevelKey), run.Settings.GetInt("Gun1UnlockShown"), run.Settings.GetInt("WinSpree")));
        // Or the armoury would announce a rifle that is locked again.
        Assert.Equal((0, 0), (run.Settings.GetInt("BlinkScottUnlock"), run.Settings.GetInt("GunUnlockedThisGame")));
    }

    [Theory]
    [InlineData(1280, 720, 1)]
    [InlineData(1024, 768, 2)]
    [InlineData(1400, 1000, 3)]
    [InlineData(1440, 960, 3)]
    [InlineData(1600, 1000, 1)]
    public void ScreenHasItsClass(int width, int height, int expected)
    {
        using var run = new GameRun(starts: false);
        run.World.Screen.SetSize(width, height);

        run.Main.StartMain();

        Assert.Equal(expected, Main.deviceAspectRatio);
    }

    [Fact]
    public void OneManagerOutlivesEveryScene()
    {
        using var run = new GameRun(starts: false);
        run.World.Scenes.Define("next", _ => run.AddManager());
        run.World.Scenes.Load("next");
        Main.commonMatchTimerOn = true;

        run.Step(3);

        Assert.Same(run.Main, Main.instance);
        Assert.Single(run.World.FindAllTagged("MainScript"));
        // Nothing runs before the start-up is over.
        Assert.Equal(0, Main.commonMatchTimerCounter);
        run.Main.StartMain();
        run.Step();
        Assert.True(Main.commonMatchTimerCounter > 0);
    }

    [Fact]
    public void DuelStartWaitsForBothDevices()
    {
        using var run = new GameRun();
        run.Main.inGameSceneLoaded = true;
        run.Step();
        Assert.Equal((false, true), (run.Main.inGameSceneLoaded, run.Main.waitingForOpponentForSync));

        run.Main.EndDuelWait();
        (run.Main.isGloryModeOn, run.Main.inGameSceneLoaded) = (true, true);
        run.Step();

        Assert.Equal((true, false), (run.Main.inGameSceneLoaded, run.Main.waitingForOpponentForSync));
    }

    [Theory]
    [InlineData(5, true, false, false)]
    [InlineData(6, true, false, true)]
    [InlineData(60, true, true, false)]
    [InlineData(60, false, false, false)]
    public void OnlyALongPauseOfADuelLosesIt(int seconds, bool playing, bool local, bool lost)
    {
        using var run = new GameRun();
        (Main.gamePlayOn, Main.isSinglePlayer, Main.playerDisconnectedMsgTimerCounter) = (playing, local, 4);

        run.World.SetPaused(true);
        run.Wait(TimeSpan.FromSeconds(seconds));
        run.World.SetPaused(false);
        run.Wait(TimeSpan.FromSeconds(60));
        run.Step();

        Assert.Equal((lost, lost ? 0 : 4), (Main.displayPlayerDisconnectedMsg, Main.playerDisconnectedMsgTimerCounter));
    }

    [Theory]
    [InlineData(34, 8, 16000, 1080, Main.ULTRA_END, false)]
    [InlineData(34, 4, 2000, 1080, Main.HIGH_END, true)]
    [InlineData(28, 8, 16000, 1080, Main.HIGH_END, false)]
    [InlineData(28, 4, 4000, 1079, Main.MEDIUM_END, true)]
    [InlineData(null, 4, 2000, 1080, Main.LOW_END, true)]
    public void FirstGraphicsLevelSuitsTheMachine(int? platform, int processors, int memory, int height, int level, bool light)
    {
        var device = new DeviceInfo { PlatformLevel = platform, Processors = processors, MemoryMegabytes = memory, MonitorHeight = height };
        using var run = new GameRun(starts: false, device: device);

        Assert.Equal((level, light), (run.Settings.GetInt("UserSelectedGFX"), Main.shouldLoadLowEndAssets()));
    }

    [Theory]
    [InlineData(1 / 60f, null, Main.HIGH_END)]
    [InlineData(1 / 35f, null, Main.MEDIUM_END)]
    [InlineData(1 / 10f, null, Main.LOW_END)]
    [InlineData(1 / 10f, Main.ULTRA_END, Main.ULTRA_END)]
    public void AMachineWithoutAGpuIsJudgedByItsFrames(float frame, int? chosen, int level)
    {
        using var run = new GameRun(starts: false, device: new DeviceInfo { GraphicsMegabytes = 0, PlatformLevel = 28 });
        Assert.Equal(Main.HIGH_END, run.Settings.GetInt("UserSelectedGFX"));
        new SceneObject("AutoDetect").Add<GraphicsAutoDetect>();
        if (chosen is { } choice)
            run.Main.ChangeGFXLevel(choice);

        for (var time = 0f; time < 4; time += frame)
            run.World.Step(frame);

        Assert.Equal((level, false), (run.Settings.GetInt("UserSelectedGFX"), Main.IsGraphicsLevelOpen));
    }

    /// <param name="drawTime">0 where the GPU can't be measured.</param>
    /// <param name="rate">Frames a second with the scene as large as in full screen.</param>
    /// <param name="lightRate">Frames a second with little to draw. Where it is no higher, they don't wait for the GPU.</param>
    [Theory]
    [InlineData(0.005f, 60, 30, 60, Main.ULTRA_END)]
    [InlineData(0.013f, 60, 30, 60, Main.HIGH_END)]
    [InlineData(0.02f, 60, 30, 60, Main.MEDIUM_END)]
    [InlineData(0.06f, 60, 10, 30, Main.LOW_END)]
    [InlineData(0.016f, 60, 50, 60, Main.HIGH_END)]
    [InlineData(0.011f, 75, 37, 75, Main.HIGH_END)]
    [InlineData(0.011f, 144, 48, 72, Main.HIGH_END)]
    [InlineData(0.014f, 100, 50, 100, Main.ULTRA_END)]
    [InlineData(0.018f, 100, 33, 100, Main.HIGH_END)]
    [InlineData(0.02f, 30, 15, 30, Main.ULTRA_END)]
    [InlineData(0.03f, 60, 30, 30, Main.ULTRA_END)]
    [InlineData(0.03f, 30, 30, 30, Main.ULTRA_END)]
    [InlineData(0, 30, 30, 30, Main.ULTRA_END)]
    [InlineData(0.06f, 5, 10, 30, Main.LOW_END)]
    [InlineData(0.3f, 60, 3, 3, Main.LOW_END)]
    public void AGpuIsJudgedByItsWorkWhereItCantKeepUp(float drawTime, int refreshRate, int rate, int lightRate, int level)
    {
        using var run = new GameRun(starts: false, device: new DeviceInfo { RefreshRate = refreshRate });
        Assert.Equal(Main.ULTRA_END, run.Settings.GetInt("UserSelectedGFX"));
        new SceneObject("AutoDetect").Add<GraphicsAutoDetect>();

        for (var time = 0f; time < 6;)
        {
            var isLight = run.World.Screen.TestScale < 1;
            run.World.Screen.DrawTime = isLight ? drawTime / 4 : drawTime;
            var frame = 1f / (isLight ? lightRate : rate);
            run.World.Step(frame);
            time += frame;
        }

        Assert.Equal((level, false), (run.Settings.GetInt("UserSelectedGFX"), Main.IsGraphicsLevelOpen));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(960, 1080)]
    public void TheSceneIsAsLargeAsInFullScreenOnlyWhileItIsMeasured(int width, int height)
    {
        using var run = new GameRun(starts: false, device: new DeviceInfo { MonitorWidth = 1920, MonitorHeight = 1080 });
        var screen = run.World.Screen;
        new SceneObject("AutoDetect").Add<GraphicsAutoDetect>();
        screen.SetSize(width, height);
        screen.DrawTime = 0.005f;

        Play(0.5f);
        Assert.Equal(1920 * 1080 * 1.15f * 1.15f, width * height * screen.TestScale * screen.TestScale, 1000f);
        run.World.SetFocused(false);
        Play(0.1f);
        Assert.Equal(0, screen.TestScale);
        run.World.SetFocused(true);
        Play(2);
        Assert.NotEqual(0, screen.TestScale);
        Play(2);
        Assert.Equal(0, screen.TestScale);

        void Play(float seconds)
        {
            for (var time = 0f; time < seconds; time += 1 / 60f)
                run.World.Step(1 / 60f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALevelThatNobodyHasCheckedIsOpenInTheNextRun(bool isPostponed)
    {
        using (new GameRun(File, starts: false))
        {
            if (isPostponed)
                Main.PostponeGraphicsLevel();
            Assert.NotEqual(isPostponed, Main.IsGraphicsLevelOpen);
        }
        using var later = new GameRun(File, starts: false);
        Assert.True(Main.IsGraphicsLevelOpen);
    }

    [Theory]
    [InlineData(0.01f, false)]
    [InlineData(0.03f, true)]
    public void UnderAFrameRateLimitOnlyABusyGpuIsCheckedAgain(float drawTime, bool isOpen)
    {
        using (var run = new GameRun(File, starts: false))
        {
            new SceneObject("AutoDetect").Add<GraphicsAutoDetect>();
            run.World.Screen.DrawTime = drawTime;
            for (var i = 0; i < 180; i++)
                run.World.Step(1 / 30f);
        }
        using var later = new GameRun(File, starts: false);
        Assert.Equal((Main.ULTRA_END, isOpen), (later.Settings.GetInt("UserSelectedGFX"), Main.IsGraphicsLevelOpen));
    }

    [Fact]
    public void FramesWhileThePlayerIsElsewhereDontCount()
    {
        using var run = new GameRun(starts: false, device: new DeviceInfo { GraphicsMegabytes = 0, PlatformLevel = 28 });
        run.World.SetFocused(false);
        new SceneObject("AutoDetect").Add<GraphicsAutoDetect>();

        Play(1 / 20f);
        Assert.True(Main.IsGraphicsLevelOpen);
        run.World.SetFocused(true);
        Play(1 / 60f);
        Assert.Equal((Main.HIGH_END, false), (run.Settings.GetInt("UserSelectedGFX"), Main.IsGraphicsLevelOpen));

        void Play(float frame)
        {
            for (var time = 0f; time < 5; time += frame)
                run.World.Step(frame);
        }
    }

    [Fact]
    public void GraphicsLevelReplacesTheLastOne()
    {
        using var run = new GameRun(starts: false);

        run.Main.ChangeGFXLevel(Main.LOW_END);
        run.Main.ChangeGFXLevel(Main.HIGH_END);
        run.Main.ChangeGFXLevel(4);

        Assert.Equal((0, 1, 0), (run.Settings.GetInt("SETTINGS_LOW"), run.Settings.GetInt("SETTINGS_HIGH"), run.Settings.GetInt("SETTINGS_VERYHIGH")));
        Assert.Equal((Main.HIGH_END, 0.8f), (Main.GraphicsLevel, run.World.Screen.RenderScale));
    }
}

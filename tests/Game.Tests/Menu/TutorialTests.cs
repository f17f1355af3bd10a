using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>A new player's way from the first start to the tenth duel, using only what can be clicked.</summary>
public sealed class TutorialTests : OnlineTest
{
    private GameRun _run = null!;
    private MenuDriver _driver = null!;

    private static logicScript Menu => logicScript.instance!;
    private static bool IsLessonUp => Menu.tutorialBarCanvas.Object.IsActive;

    [Fact]
    public void LessonsLeadFromTheFirstDuelToTheScope()
    {
        Start();
        Greet();
        Fight();
        Assert.True(Main.playerStats.totalGamesPlayed == 1 && Main.buyRifleTutorialOn);

        Assert.True(_driver.Until(() => IsLessonUp, 40));
        Menu.setLang(4);
        Assert.True(_driver.Until(() => Menu.tutorialBarText.Value.Contains("武器庫"), 40));
        Menu.setLang(0);
        Assert.DoesNotContain("Settings", Reachable());

        // Each lesson is interrupted halfway once.
        _driver.Click("Armory");
        Restart();
        _driver.Click("Armory");
        BuyTwice("Armory", () => Menu.rifleBarCostButton, Main.GunsCost[Main.GUN_AP]);
        Assert.False(Menu.rifleBarCostButton.IsHovered);
        _driver.Click(Menu.pageBackButton);
        GoToDuel();
        Assert.True(_driver.Until(() => MultiplayerScript.instance.Alive()?.inGameMenuRefScript.tutorialMajorTextRifle.Value == ScriptLocalization.Tutorial_1, 30));
        Fight();

        _driver.Click("Upgrades");
        Assert.True(_driver.Until(() => Menu.rightPanelItemName.Value == "Level 1", 2));
        Restart();
        _driver.Click("Upgrades");
        BuyTwice("Upgrades", () => Menu.rightPanelBuyButton, Main.GunsUpgradeCostData[Main.GUN_AP, Main.BARREL, 0]);
        Assert.True(_driver.Until(() => _run.Settings.GetInt("buyUpgradeTutorialDone") == 1, 40));
        // The click was meant for "Instant", and no other level is bought by it.
        var coins = Main.GetTotalCoins();
        _driver.Touch(Menu.rightPanelBuyButton);
        Assert.True(_driver.Until(() => Menu.tutorialBarText.Value == ScriptLocalization.Get("Tutorial_13.1"), 40));
        Assert.Equal(coins, Main.GetTotalCoins());
        Assert.Equal(1, Main.GunsOwnedData[Main.GUN_AP, Main.BARREL, 0]);
        _driver.Click(Menu.pageBackButton);
        TheWholeMenuIsOpen();
        // As if the window had been closed before the way back.
        _run.Settings.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Ahead);
        Restart();
        TheWholeMenuIsOpen();

        while (Main.playerStats.totalGamesPlayed < 10)
        {
            Rest();
            GoToDuel();
            Fight();
            if (Main.scopeTutorialOn)
            {
                _driver.Click(Menu.rightPanelBuyButton);
                Assert.Equal(1, _run.Settings.GetInt("scopeTutorialIsActivated"));
                Assert.True(_driver.Until(() => !IsLessonUp, 40));
            }
            _driver.Click(Menu.pageBackButton);
        }
        Assert.Equal((1, 1), (Main.GunsOwnedData[Main.GUN_AP, Main.SCOPE, 0], _run.Settings.GetInt("scopeTutorialIsActivated")));
        EveryPageHasAWayBack();
        _run.Dispose();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void AWindowClosedOnTheFirstResultSkipsNoLesson(int times)
    {
        Start();
        Greet();
        for (; times > 0; times--)
        {
            Assert.True(new ScriptedPlayer(_run.World).Until(Main.GetIsResultScreenOn));
            Until(_run, () => MultiplayerScript.instance.doonceresultsscreen);
            _run.Dispose();
            // The first match comes again, and this time it brings a new rank.
            Start();
        }
        Fight();

        Assert.True(Main.achievements.levelNumber > 0);
        Assert.Equal((true, false), (Main.buyRifleTutorialOn, Main.buyUpgradeTutorialOn));
        _run.Dispose();
    }

    /// <summary>The player of a restored profile may have won many duels without the lessons.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void LateLessonsComeInTheirOrderOrNotAtAll(int isBarrelLessonDone)
    {
        Start();
        Greet();
        Fight();
        Main.playerStats.SetTotalWins(Main.winsUntilScopeTutorial);
        Main.playerStats.SetTotalGamesPlayed(Main.numMatchesActivateAchievemnts);
        _run.Settings.SetInt(logicScript.WindLesson, 1);
        _run.Settings.SetInt("buyUpgradeTutorialDone", isBarrelLessonDone);
        Restart();
        Assert.Equal(isBarrelLessonDone == 0, IsLessonUp);

        if (IsLessonUp)
        {
            _driver.Click("Armory");
            _driver.Click(Menu.rifleBarCostButton);
            _driver.Click(Menu.pageBackButton);
            GoToDuel();
            Fight();
            _driver.Click("Upgrades");
            _driver.Click(Menu.rightPanelBuyButton);
            Assert.True(_driver.Until(() => Menu.tutorialBarText.Value == ScriptLocalization.Get("Tutorial_13.1"), 40));
            Menu.handleUpgradeOnSoldierBarrel();
            Assert.True(IsLessonUp);
            Menu.handleUpgradeOnSoldierScope();
            Assert.False(IsLessonUp);
            CGameFSM.S_FSM!.Disable_GloryPWF_Tutorial = false;
            _driver.Click(Menu.pageBackButton);
            Assert.True(_driver.Until(() => IsLessonUp && Menu.mainPageOn));
            LookAtSettings();
            Assert.False(Menu.menuAchievementObj.IsActive);
            _driver.Click("Glory");
        }
        _run.Dispose();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void NobodyGetsStuckInTheLessonsWhateverHeClicks(int seed)
    {
        var random = new RandomSource(seed);
        Start();
        Greet();
        // Closing the window is the one way out of the first match, and it comes again.
        Assert.True(_driver.Until(() => MultiplayerScript.instance.Alive() != null));
        _driver.Wait(2);
        _run.Dispose();
        Start();
        Fight();

        RoamUntil(() => _run.Settings.GetInt("buyUpgradeTutorialDone") == 1);
        // After this many wins, the next duel brings the scope's lesson, unless the player has already upgraded the scope.
        Main.playerStats.SetTotalWins(Main.winsUntilScopeTutorial);
        RoamUntil(() => Main.GunsOwnedData[Main.GUN_AP, Main.SCOPE, 0] == 1 && !Main.scopeTutorialOn);

        void RoamUntil(Func<bool> isDone)
        {
            for (var click = 0; !isDone(); click++)
            {
                Assert.True(click < 3000, $"Stuck: {string.Join(", ", _driver.Reachable().Select(button => button.Object.Name))}");
                // The lessons need neither money nor energy.
                if (Main.buyRifleTutorialOn || Main.buyUpgradeTutorialOn || Main.scopeTutorialOn)
                    SpendAll();
                else
                    Rest();
                Roam(random);
            }
        }
        _run.Dispose();
    }

    [Fact]
    public async Task ADeletedProfileStaysDeleted()
    {
        Start();
        Greet();
        Fight();
        Main.SkipLessons();
        Restart();
        var (user, device) = (_run.Main.GetOrvikZozadiUserID(), _run.Main.GetOrvikZozadiDeviceID());
        _driver.Click("Settings");
        _driver.Click("Delete profile");
        _driver.Click("No");
        Assert.Contains("\"coins\":", await AskForProfile());
        _driver.Click("Delete profile");
        _driver.Click("Yes");
        Until(_run, () => _driver.Reachable().Any(button => button.Object.Name == "OK"));
        _driver.Click("OK");
        Assert.True(_run.World.IsQuitting);
        _run.Dispose();
        Assert.Equal(TextResponses.ProfileNotFound, await AskForProfile());

        async Task<string> AskForProfile() =>
            System.Text.Encoding.UTF8.GetString((await Servers.Send(new HttpRequest($"{Routes.Profile}?uid={user}&udi={device}"), default)).Body);
    }

    private void Roam(RandomSource random)
    {
        if (MultiplayerScript.instance.Alive() != null)
        {
            Fight();
            return;
        }
        // A room that was opened for a friend waits for as long as it takes.
        var waitsForFriend = PhotonNetworkManager.instance.Alive() is { currentRoomType: PhotonNetworkManager.RoomTypes.CreateRoom };
        if (Menu.menuState == logicScript.MENU_STATE_VS && !waitsForFriend && random.Range(0, 2) == 0)
        {
            // Matchmaking comes first, and the servers work in real time.
            Until(_run, () => MultiplayerScript.instance.Alive() != null);
            return;
        }
        string[] leadsOut = ["Yes", "Quit", "Delete profile", "Campaign", "Glory"];
        // A spinner stands for the servers, which work in real time, and waiting for them must not use up the player's clicks.
        Button[] buttons = [];
        Until(_run, () => MultiplayerScript.instance.Alive() != null || (buttons = Choices()).Length > 0);
        if (buttons.Length == 0)
            return;
        if (random.Range(0, 8) == 0)
            _driver.Press(Key.Escape);
        else
            _driver.Touch(buttons[random.Range(0, buttons.Length)]);
        _driver.Wait(random.Range(0, 3) * 0.6f);
        Assert.Equal(0, _run.World.ErrorCount);

        Button[] Choices() => [.. _driver.Reachable().Where(button => !leadsOut.Contains(button.Object.Name))];
    }

    private IEnumerable<string> Reachable() => _driver.Reachable().Select(button => button.Object.Name);

    /// <summary>The settings lead back to the lesson as it was, and to nowhere else.</summary>
    private void LookAtSettings()
    {
        // By then, the lesson's text is typed out.
        _driver.Wait(6);
        var lesson = Look();
        _driver.Click("Settings");
        _driver.Wait(1);
        _driver.Press(Key.Escape);
        _driver.Wait(1);
        Assert.Equal(lesson, Look());

        string Look() => $"{IsLessonUp} {Menu.tutorialBarText.Value} {string.Join(", ", Reachable())} {string.Join(' ', CGameFSM.S_FSM!.Tutorial_Blinker.Select(mark => mark.IsActive))}";
    }

    private void TheWholeMenuIsOpen()
    {
        Assert.True(_driver.Until(() => Menu.mainPageOn && Reachable().Contains("Duel")));
        _driver.Wait(1);
        Assert.Empty(((string[])["Duel", "Glory", "Friends", "Campaign", "Armory", "Upgrades", "Gear", "Store", "Settings"]).Except(Reachable()));
        Assert.False(IsLessonUp || CGameFSM.S_FSM!.Tutorial_Blinker.Any(mark => mark.IsActive));
        // Nor does a lesson wait for the first match of Glory.
        Assert.Equal(Play_With_Friends.Over, _run.Settings.GetInt(Play_With_Friends.Lesson));
    }

    private static void SpendAll()
    {
        Main.SetTotalCoins(0);
        Main.SetTotalCash(0);
        World.Current.Settings.SetInt("TotalFuel", 0);
    }

    private void EveryPageHasAWayBack()
    {
        foreach (var page in (ReadOnlySpan<string>)["Armory", "Upgrades", "Gear"])
        {
            _driver.Click(page);
            _driver.Click(Menu.pageBackButton);
            _driver.Click(page);
            _driver.Wait(1.2f);
            _driver.Press(Key.Escape);
        }
    }

    private void Fight()
    {
        var player = new ScriptedPlayer(_run.World);
        Assert.True(player.Until(Main.GetIsResultScreenOn), "The duel did not end.");
        // The result goes to the servers first.
        Until(_run, () => MultiplayerScript.instance.doonceresultsscreen);
        _driver.Click("Next");
        if (Main.achievements.levelUp)
        {
            // The animation of the new rank takes its time.
            _driver.Wait(6);
            _driver.Click("Next");
        }
        Greet();
        // A new rank has its own page first.
        for (var page = 0; page < 6 && !_driver.Until(IsInMenu, 8); page++)
            _driver.Touch(_driver.Reachable().First());
        Assert.True(_driver.Until(IsInMenu), "No way back from the duel.");
        _driver.Wait(0.1f);
        if (Menu.showDailyBonus.IsActive)
            _driver.Click("Claim");
        Assert.Equal(0, _run.World.ErrorCount);
    }

    private void GoToDuel()
    {
        var page = (PVP_Script)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.PVP_PAGE)!;
        var hasBoard = false;
        page.Object.GetAllBelow<DailyLeaderboard>()[0].Filled += () => hasBoard = true;
        _driver.Click("Duel");
        // The leaderboard may announce a new league, over everything else.
        Until(_run, () => hasBoard);
        if (Menu.PromotionPagePreAnim.IsActive || Menu.DemotionPagePreAnim.IsActive || Menu.promotionCanvas.IsActive)
        {
            Assert.True(_driver.Until(() => Menu.promotionCanvas.IsActive, 5));
            _driver.Wait(1);
            _driver.Click("OK");
        }
        if (page.tutoriabBG.IsActive)
            _driver.Click(page.tutoriabBG.GetAllBelow<Button>()[0]);
        _driver.Click(page.battleBtn);
        Until(_run, () => !page.IsAlive || !page.Object.IsActive);
    }

    /// <summary>Enters a name and takes the day's bonus, when asked to.</summary>
    private void Greet()
    {
        _driver.Wait(3);
        while (logicScript.instance.Alive() is { } menu && (menu.nameEntryCanvas.IsActive || menu.showDailyBonus.IsActive))
        {
            var answer = menu.nameEntryCanvas.IsActive ? "OK" : "Claim";
            // The servers may still be answering, in real time.
            Until(_run, () => _driver.Reachable().Any(button => button.Object.Name == answer));
            _driver.Click(answer);
        }
    }

    private void Rest() => _run.Wait(TimeSpan.FromHours(3));

    /// <summary>The game is closed right after the lesson's purchase, and the repeated lesson must not charge the price again.</summary>
    private void BuyTwice(string page, Func<Button> buy, int price)
    {
        var coins = Main.GetTotalCoins();
        _driver.Click(buy());
        Restart();
        _driver.Click(page);
        Assert.True(_driver.Until(() => (page == "Armory" ? Menu.rifleBarStateCostText : Menu.rightPanelCostText).Value == "0"));
        _driver.Click(buy());
        Assert.Equal(coins - price, Main.GetTotalCoins());
    }

    private void Restart()
    {
        _driver.Wait(0.5f);
        _run.Dispose();
        Start();
        Greet();
        Assert.True(_driver.Until(IsInMenu));
    }

    private void Start()
    {
        var device = Device with { DataFolder = Path.GetDirectoryName(SettingsFile), MemoryMegabytes = 1000 };
        _run = new GameRun(SettingsFile, starts: false, device);
        _driver = new MenuDriver(_run);
        _run.World.Web.Transport = Servers;
        _run.World.UsesBackgroundWork = false;
        GameProgram.Start(_run.World);
        _run.Step(2);
        StartScript.instance.SkipIntro();
        Until(_run, () => logicScript.instance.Alive() != null);
        if (Main.StoredName.Length > 0)
            return;
        Until(_run, () => !Menu.loadingCanvas.Object.IsActive);
        _driver.Click("OK");
        _driver.Click("Claim");
    }

    private static bool IsInMenu() => logicScript.instance.Alive() is { menuState: logicScript.MENU_STATE_UPGRADES, loadingCanvas.Object.IsActive: false };
}

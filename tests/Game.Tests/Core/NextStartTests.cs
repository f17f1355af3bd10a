using Vostrel.Engine;
using static Vostrel.Game.Tests.GameState;

namespace Vostrel.Game.Tests;

public sealed class NextStartTests : OnlineTest
{
    /// <summary>On this day, upgrading a barrel is the third mission.</summary>
    private const int BarrelDay = 22;

    /// <summary>Fields that may differ after a restart, along with those that differ between any two launches.</summary>
    private static readonly string[] MayDiffer =
    [
        .. OfLaunch, .. OfLastMatch,
        .. FieldsOf(nameof(Main), "playerName bonusClaimed noOfUpgrades _diffTime"), "NewAchievements.currentTimeRemaining",
        // What was chosen in the menu, and what it has yet to show.
        .. FieldsOf(nameof(Main), "CurrentMission currentGunPartId totalCoinsChanged showRankupBarAnim"),
        // The last upgrade that was waited for, and what each launch reads about the others at its start.
        .. FieldsOf(nameof(UpgradeTimers), "activatedUpgradeId activatedUpgradeDateTime upgradeDone"),
        .. FieldsOf(nameof(UpgradeTimers.dataObject), "currentT itemBought timeDateInfo upgradeActivationCompleted"),
    ];

    private readonly StoryClock _clock = new();

    protected override TimeProvider Clock => _clock;

    private static logicScript Menu => logicScript.instance!;

    [Fact]
    public void WhatBelongsToThePlayerOutlastsTheGame()
    {
        GameState before;
        using (var run = Launch(BringWornRifle))
        {
            Until(run, () => Main.calledStartMain);
            Live(run);
            before = Leave(run);
            _clock.Keep();
        }
        using var next = LaunchToMenu();
        EnterMenu(next);
        var after = Leave(next);
        Assert.Equal([], before.DifferencesTo(after).Except(MayDiffer).Where(field => !IsOfScene(field)));
    }

    /// <summary>Of all components, only the game manager holds anything that the player has to keep.</summary>
    private static bool IsOfScene(string field) =>
        typeof(Main).Assembly.GetType($"{typeof(Main).Namespace}.{field.Split('.')[0]}") is { } type && type.IsAssignableTo(typeof(Component)) && type != typeof(Main);

    private static void BringWornRifle()
    {
        Main.SkipLessons();
        World.Current.Settings.SetInt("numMatchesStabilitySS0", 9);
    }

    private static void Live(GameRun run)
    {
        run.Settings.SetString("PlayerName", "Wren");
        Main.RestoreRank(12, 0);
        Main.SetTotalCoins(1_000_000);
        Main.SetTotalCash(10_000);
        Main.playerStats.SetTotalGamesPlayed(9);
        Main.menuAchievements.SetCurrentSetId(BarrelDay);
        EnterMenu(run);
        var driver = new MenuDriver(run);

        Do(Menu.handleDailyBonus, Menu.handleMainUpgradesButton, Menu.handleUpgradeOnSoldierBarrel, Menu.handleRightPanelBuyItemClick, WaitForIt);
        Do(Menu.MainBackButton, Menu.handleMainArmoryButton, Menu.handleGunScottSXButton, Menu.handleBuyGunButton, Menu.MainBackButton);
        Do(Menu.handleMainGearButton, Menu.handleUpgradeOnSoldierHelmet, Menu.handleRightPanelBuyItemClick, WaitForIt);
        Do(Menu.handleUpgradeOnSoldierStance, Menu.handleStanceCrouchBuyButton, Menu.handleUpgradeOnSoldierSkin, Menu.handleSkin2BuyButton);
        Do(() => Menu.BuyPills(2, Menu.shopObj!.Object));

        DuelStart.AgainstComputer();
        var player = new ScriptedPlayer(run.World) { Target = null };
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { opponentWinRoundCount: 1 }));
        player.Target = "Head";
        Assert.True(player.Until(() => MultiplayerScript.instance.doonceresultsscreen));
        Until(run, () => MultiplayerScript.instance.resultPanelCanvas.Object.IsActive);
        MissionTests.Start(run, 0, player = new ScriptedPlayer(run.World) { Opponent = MissionTests.FindEnemy, Target = "Torso" });
        Assert.True(player.Until(() => CMissionGameManager.instance.hasGameEnded));
        Main.exitToMenu = true;
        Assert.True(player.Until(() => logicScript.instance.Alive() != null && !Main.isLoadingOn));

        Until(run, () => run.Settings.GetInt("CurrentLeagueScore") == 30);

        // Make sure that all of this really happened.
        Assert.Equal((1, 1, 1, true, true, 53), (Main.GunsOwned[Main.GUN_SSX], Main.GunsOwnedData[Main.GUN_AP, Main.BARREL, 0], run.Main.ArmorOwnedData[0, Main.HEAD_UPGRADE], Main.crouchStanceOn, Main.skin2BonusOn, Main.GetTotalPills()));
        // The stance's higher energy cap still holds after a match.
        Assert.Equal(Main.maxFuelCountStance, Main.MAX_FUEL_COUNT);
        Assert.Equal((1, 1, 1, 30), (Main.playerStats.totalWins, Main.GetMissionLevel(), run.Settings.GetInt("threeGoldAchievementAchieved"), COrvikPlayerProfile.instance.profileInfo.CurrentPoints));
        Assert.Equal(0, run.World.ErrorCount);

        void WaitForIt() => run.Wait(TimeSpan.FromMinutes(2));

        void Do(params Action[] presses)
        {
            foreach (var press in presses)
            {
                press();
                // The lobby takes one click a second, and asks the server after a purchase.
                driver.Wait(1.5f);
                Until(run, () => !Menu.checkingUpdateMisc);
            }
        }
    }

    internal static void EnterMenu(GameRun run)
    {
        run.World.UsesBackgroundWork = false;
        Main.firstTimeForMenu = false;
        Main.DoneLoadingNotifications = true;
        SceneList.Define(run.World.Scenes);
        run.World.Scenes.Load(MenuScene.Name);
        Until(run, () => logicScript.instance.Alive() is { mainPageOn: true });
        run.Step(120);
    }

    /// <summary>Leaves all scenes, so that only what outlasts them is compared.</summary>
    private static GameState Leave(GameRun run)
    {
        run.World.Scenes.Define("Nothing", _ => { });
        run.World.Scenes.Load("Nothing");
        run.Step(2);
        return new GameState(run.World);
    }

    /// <summary>The servers' clock runs as fast as the game's, and goes on from launch to launch.</summary>
    private sealed class StoryClock : TimeProvider
    {
        private DateTimeOffset _start = new(2030, 1, 8, 6, 30, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => _start.AddSeconds(GameClock.Elapsed());

        public void Keep() => _start = GetUtcNow();
    }
}

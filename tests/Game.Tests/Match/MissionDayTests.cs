using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>A day's missions, played in a duel and seen in the lobby.</summary>
public sealed class MissionDayTests
{
    private const int KillsPillsAndLungs = 15;

    private static NewAchievements Missions => Main.menuAchievements;

    [Fact]
    public void ThreeMissionsArePlayedToTheirRewardAndANewDayBringsOthers()
    {
        using var run = new GameRun(prepare: _ => Main.SkipLessons());
        run.World.UsesBackgroundWork = false;
        GameRun.GreetPlayer();
        run.Settings.SetInt("ShowMenuAchvmnt", 1);
        Main.playerStats.SetTotalGamesPlayed(3);
        Main.SetTotalPills(10);
        Missions.FollowClock();
        Missions.SetCurrentSetId(KillsPillsAndLungs);
        // Earlier duels have brought three of five kills.
        for (var kill = 0; kill < 3; kill++)
            Missions.UpdateAchievement(NewAchievements.TYPE_ONE_GOLD, NewAchievements.NEWACHV_GET_5_KILLS, 0);
        var cash = Main.GetTotalCash();
        GameProgram.Start(run.World, "Duel");
        var player = new ScriptedPlayer(run.World) { Target = "Rt_Chest" };

        Assert.True(player.Until(() => TakesPill() && IsFulfilled("three")));
        var match = MultiplayerScript.instance;
        Assert.Equal((3, "3/3"), (match.thisLevelLungsShotsCount, Missions.GetThreeStarCounterString()));
        Assert.True(match.notificationDisplayPanel.IsActive);
        Assert.Equal(("3 hits to the lungs", "+3"), (match.notificationDisplayText.Value, match.notificationGoldDisplayText.Value));

        Assert.True(player.Until(() => TakesPill() && match.doonceresultsscreen));
        Assert.Equal((4, 2), (match.thisLevelShotsFiredCount, match.HighestKills));
        Assert.Equal(("5/5", "4/4"), (Missions.GetOneStarCounterString(), Missions.GetTwoStarCounterString()));
        Assert.Equal(cash + 6, Main.GetTotalCash());

        match.handleResultsPanelNext();
        Assert.True(player.Until(() => logicScript.instance.Alive() is { upgradesPageOn: true }, 30));
        var menu = logicScript.instance!;
        Assert.False(player.Until(() => menu.mission1TickMark.IsActive, 5));
        menu.MainBackButton();
        Assert.True(player.Until(() => menu.mission3TickMark.IsActive, 7));
        Assert.Equal((true, true, "+3"), (menu.mission1TickMark.IsActive, menu.mission2TickMark.IsActive, menu.achievementAnimText.Value));
        Assert.True(player.Until(() => !menu.displayMenuAchievements, 5));

        var panel = menu.menuAchievementObj;
        panel.Parent!.Find("Missions")!.Get<Button>()!.Press();
        run.Step(20);
        Assert.Equal((false, 0), (menu.isShowingMenuAchievement, run.Settings.GetInt("ShowMenuAchvmnt")));
        Assert.True(panel.Rect!.WorldBounds.Z < 0);

        run.Wait(TimeSpan.FromHours(25));
        run.Step(2);
        Assert.Equal(KillsPillsAndLungs + 1, Missions.GetCurrentSetId());
        Assert.False(menu.mission1TickMark.IsActiveSelf || menu.mission2TickMark.IsActiveSelf || menu.mission3TickMark.IsActiveSelf);
        Assert.Equal(Theme.Ink, menu.displayAchvXpRewardText.Color);
        Assert.Equal(("10 headshots", "0/10"), (menu.mission2String.Value, menu.mission2CounterString.Value));
        Assert.Equal(0, run.World.ErrorCount);

        bool IsFulfilled(string tier) => run.Settings.GetInt($"{tier}GoldAchievementAchieved") == 1;

        static bool TakesPill()
        {
            if (MultiplayerScript.instance.Alive() is { scopeStatus: true } match)
                match.inGameMenuRefScript.handleSteadyPillButton();
            return true;
        }
    }
}

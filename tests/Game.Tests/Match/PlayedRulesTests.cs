using Vostrel.Engine;
using static Vostrel.Game.NewAchievements;

namespace Vostrel.Game.Tests;

/// <summary>Rules that have tests of their own, as a played duel shows them.</summary>
public sealed class PlayedRulesTests
{
    private static readonly string[] Tiers = ["oneGold", "twoGold", "threeGold"];

    [Fact]
    public void ADuelPicksItsOpponentAndDistanceAndIsScoredByTheRules()
    {
        using var run = Play("Head", new int[Tiers.Length]);

        var match = MultiplayerScript.instance;
        // A worn scope puts the opponent farther away.
        Assert.InRange(match.distanceOffset, 290, 300);
        Assert.Equal(Main.STANCE_CROUCH, match.opponentStanceId);
        // The kills have taken some of the 45 seconds.
        Assert.InRange(match.newScoreTime, 1, 44);
        // The helmet adds health.
        Assert.Equal(106, Main.playerMaxHealth);
        Assert.Equal(
            "Time, Headshot x4, First blood, Fastest kill, Few hits x4, Rank bonus x3, Win streak x1, Dominance, Win Bonus",
            string.Join(", ", match.ScoreLines.Where(line => line.Points > 0).Select(line => $"{line.Term} {line.Count}".Trim())));
    }

    /// <param name="missions">One of each tier, in which the player has already made some progress.</param>
    /// <param name="progress">Each mission after the duel: 1 if it is fulfilled, else 0, and its counter.</param>
    [Theory]
    [InlineData("Head", new[] { NEWACHV_PLAY_5_DEATHMATCH, NEWACHV_WIN_6_DEATHMATCH, NEWACHV_DOMINATE_5_MATCHES }, "0 2/5, 0 2/6, 0 2/5")]
    [InlineData("Head", new[] { NEWACHV_KILL_BEFORE_20_SECS, NEWACHV_KILL_WITH_PILL_ON_4_TIMES, NEWACHV_KILL_WITH_THERMAL_ON_6_TIMES }, "1, 0 3/4, 0 3/6")]
    [InlineData("Head", new[] { NEWACHV_KILL_WITH_HEAD_SHOT_2_TIMES, NEWACHV_GET_KILL_WITHOUT_INJURY_4_TIMES, NEWACHV_GET_6_SHOTS_PLUS_4_WIND }, "1 2/2, 0 3/4, 0 5/6")]
    [InlineData(null, new[] { NEWACHV_PLAY_5_DEATHMATCH, NEWACHV_GET_CONSECUTIVE_WIN_3_TIMES, NEWACHV_DOMINATE_5_MATCHES }, "0 2/5, 0 0/3, 0 1/5")]
    public void ADuelCountsForTheMissionsOfTheDay(string? target, int[] missions, string progress)
    {
        using var run = Play(target, missions);

        var daily = Main.menuAchievements;
        string[] counters = [daily.GetOneStarCounterString(), daily.GetTwoStarCounterString(), daily.GetThreeStarCounterString()];
        Assert.Equal(progress, string.Join(", ", Tiers.Select((tier, i) => $"{run.Settings.GetInt(tier + "AchievementAchieved")} {counters[i]}".Trim())));
    }

    /// <summary>A duel with a helmet, a worn rifle, a pill and a thermal charge whenever they help.</summary>
    private static GameRun Play(string? target, int[] missions)
    {
        var run = new GameRun(prepare: settings =>
        {
            Main.SkipLessons();
            settings.SetInt("totalWins", 18);
            settings.SetInt("totalGamesPlayed", 30);
            settings.SetInt("WinSpree", 2);
            settings.SetInt("numMatchesFovSS0", 15);
        });
        run.World.UsesBackgroundWork = false;
        run.Main.ArmorOwnedData[0, Main.HEAD_UPGRADE] = 1;
        Main.SetTotalPills(9);
        Main.SetTotalThermalOwned(9);
        for (var tier = 0; tier < Tiers.Length; tier++)
        {
            run.Settings.SetInt(Tiers[tier] + "AchievementId", missions[tier]);
            run.Settings.SetInt(Tiers[tier] + "AchivementCounter", 1);
        }
        Main.menuAchievements.Initialize();
        // An opponent who crouches, and strong wind.
        run.World.Random.Restart(2);
        GameProgram.Start(run.World, "Duel");

        var player = new ScriptedPlayer(run.World) { Target = target };
        Assert.True(player.Until(() =>
        {
            if (MultiplayerScript.instance.Alive() is not { } match)
                return false;
            Main.opponentLevelNumber = 3;
            if (target != null && match.scopeStatus)
            {
                match.inGameMenuRefScript.handleSteadyPillButton();
                match.inGameMenuRefScript.handleThermalButton();
            }
            return match.doonceresultsscreen;
        }));
        return run;
    }
}

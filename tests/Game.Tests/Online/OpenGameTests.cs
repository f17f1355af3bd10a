using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>The game stays open in the lobby, while its player is at another computer.</summary>
public sealed class OpenGameTests : OnlineTest
{
    /// <summary>Closing the window would save it over whatever was done elsewhere since.</summary>
    [Fact]
    public void WhatRunsOutInTheMeantimeIsNoProgressToSave()
    {
        using (var run = LaunchToMenu())
        {
            RentAndUpgrade(run);
            Save(run);
            run.Wait(TimeSpan.FromDays(3));
            NextStartTests.EnterMenu(run);
            Assert.Equal((0, 0, -1), (run.Settings.GetInt("crouchStanceOn"), run.Settings.GetInt("Gun0SkinUpgrade1"), UpgradeTimers.RunningId));
            Servers.Paths.Clear();
        }

        Assert.DoesNotContain($"POST {Routes.Profile}", Servers.Paths);
    }

    private static void RentAndUpgrade(GameRun run)
    {
        var now = StoredDate.ToText(GameClock.Now);
        foreach (var (flag, date) in new[] { ("crouchStanceOn", "Crouch_TimeDateInfo"), ("skin2BonusOn0", logicScript.SkinDateKey(0, 2)) })
        {
            run.Settings.SetInt(flag, 1);
            run.Settings.SetString(date, now);
        }
        run.Settings.SetInt("Gun0SkinUpgrade1", 1);
        UpgradeTimers.ActivateUpgrade((int)UpgradeTimers.UpgradeTimerEnums.GUN1_SCOPE1);
    }
}

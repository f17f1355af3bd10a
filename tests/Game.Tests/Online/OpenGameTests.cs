using System.Numerics;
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

    /// <summary>He looks around first, has something that the other computer lacks, is owed a reward, or is on his way to a match before the server answers.</summary>
    [Theory]
    [InlineData("looks", 900000)]
    [InlineData("has more", 77)]
    [InlineData("is owed", 12000)]
    [InlineData("fights", 12000)]
    public void WhoeverComesBackGoesOnWithWhatHeHasDoneElsewhere(string does, int coins)
    {
        using var run = Launch(Main.SkipLessons);
        Until(run, () => Main.calledStartMain);
        GameRun.GreetPlayer();
        RentAndUpgrade(run);
        Save(run);
        NextStartTests.EnterMenu(run);
        using (SeparateGame.Start(PlayElsewhere, (Servers.Address, SettingsFile + ".there")))
            run.Wait(TimeSpan.FromDays(3));
        if (does == "has more")
            Main.SetTotalCoins(77);
        if (does == "is owed")
            run.Settings.SetString("RewardsBeingConfirmed", """[{"notifID":"7","notifParam3":"1,500"}]""");

        Servers.Paths.Clear();
        run.World.Input.MovePointer(default, Vector2.One);
        run.Step();
        if (does == "fights")
            Dialog.EnableLoadingObj();
        Until(run, () => Servers.Paths.Contains($"GET {Routes.Profile}"));
        Thread.Sleep(200);
        run.Step(300);

        Assert.Equal((coins, true, 0), (Main.GetTotalCoins(), logicScript.instance!.mainPageOn, run.World.ErrorCount));
        Assert.Equal(Numbers.Grouped(coins), logicScript.instance!.topBarCoinsText.Value);
    }

    private static GameRun PlayElsewhere((Uri Server, string File) place)
    {
        var device = new DeviceInfo { Id = "fedcba9876543210fedcba9876543210", AccountKey = Servers.AccountKey };
        var run = Launch(place.File, device, new HttpTransport(() => Task.FromResult(place.Server), Servers.AccountKey));
        Until(run, () => run.Main.restoreProfileFromStart);
        run.Main.startLoadingMainSceneFromStartScene = true;
        Until(run, () => Main.calledStartMain);
        Main.SetTotalCoins(900000);
        Save(run);
        return run;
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

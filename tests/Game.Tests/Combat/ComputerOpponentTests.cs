namespace Vostrel.Game.Tests;

public sealed class ComputerOpponentTests
{
    [Theory]
    [InlineData(0, 0, 1, 0)]
    [InlineData(3, 0, 1, 2)]
    [InlineData(4, 3, 0, 5)]
    [InlineData(6, 0, 2, 6)]
    [InlineData(7, 0, 3, 6)]
    [InlineData(15, 0, 3, 15)]
    [InlineData(21, 0, 3, 20)]
    [InlineData(30, 0, 3, 29)]
    [InlineData(-7, 0, 0, 0)]
    public void ItsLevelFollowsThePlayersWinsAndLosses(int level, int wins, int losses, int next) =>
        Assert.Equal(next, BotDifficulty.After(level, ref wins, ref losses));

    [Theory]
    [InlineData(4, 95, 110, 20)]
    [InlineData(5, 90, 90, 19)]
    [InlineData(24, 250, 250, 17)]
    [InlineData(99, 250, 250, 42)]
    public void EveryLevelHasItsValues(int level, int health, int power, float killTime)
    {
        using var range = new ShootingRange();
        Engine.World.Current.Settings.SetInt(BotAI.LevelKey, level);
        Main.currentFovSS = 5;
        Main.playerStats.avgWinRoundTime = 30;

        range.Bot.SelectAILevelVer2();
        range.Bot.NextKillTimeVer2();

        Assert.Equal((health, power), (Main.opponentMaxHealth, Main.opponentPower));
        Assert.Equal(killTime, range.Bot.nextKillTime);
    }

    [Fact]
    public void LongerTablesGoOnAndAGloryMatchLeavesTheLevelAlone()
    {
        using var range = new ShootingRange();
        Engine.World.Current.Settings.SetInt(BotAI.LevelKey, 40);
        Main.nextKillTimeArray = [.. Enumerable.Repeat(3, 60)];
        Main.currentFovSS = 5;
        Main.instance.isGloryModeOn = true;
        range.Bot.SelectAILevelVer2();
        Main.instance.isGloryModeOn = false;
        // The next opponent gets his rifle before his level is chosen.
        Main.ForgetMatch();
        Assert.Equal(40, Main.currentAILevel);

        Main.last3MatchesWinCount = 3;
        range.Bot.SelectAILevelVer2();
        range.Bot.NextKillTimeVer2();

        Assert.Equal((41, 13), (Main.currentAILevel, range.Bot.nextKillTime));
        range.Bot.SelectAILevelVer2();
        Assert.Equal(41, Main.currentAILevel);
    }

    [Fact]
    public void ItsCardShowsItsOwnRifle()
    {
        using var run = new GameRun();
        Main.opponentSelectedGunId = Main.GUN_T7;
        BotProfile.Write();
        Assert.Equal((Main.GUN_AP, 100), (Main.opponentSelectedGunId, run.Main.GetOpponentPower()));
    }

    [Fact]
    public void ItShootsByTheClockUntilThePlayerIsDead()
    {
        using var range = new ShootingRange();
        (Main.opponentPower, Main.playerHealth) = (40, 400);
        Main.playerStats.avgWinRoundTime = 20;
        range.Bot.nextKillTime = 20;
        range.Bot.aiFireRate = 2;
        range.Bot.aiReloadTime = 6;
        range.Bot.aiCapacity = 2;
        range.Bot.startFindingPlayer = true;

        var (shots, missed) = (new List<int>(), new List<int>());
        for (var tenths = 0; tenths < 3000; tenths++)
        {
            Main.oneRoundTimeCounter = tenths * 0.1f + 0.05f;
            var before = range.Bot.numShotsFired;
            range.Step(0.1f);
            if (range.Bot.numShotsFired == before)
                continue;
            shots.Add((int)Main.oneRoundTimeCounter);
            if (Main.playerHitAreaName == " ")
                missed.Add(shots.Count);
        }

        Assert.Equal([20, 22, 33, 44], shots.Take(4));
        Assert.DoesNotContain(missed, shot => shot > 4);
        Assert.True(Main.opponentKilledYou && Main.cameraOnPlayer);
        Assert.Equal(0, Main.playerHealth);
        Assert.Equal(shots[^1], (int)Main.opponentKillTime);
        // The bot's aim improves from shot to shot, but not from round to round.
        range.Bot.NextKillTimeVer2();
        Assert.Equal(0, range.Bot.numShotsFired);

        // A dead man's shot would still hurt: the round lasts for some seconds after the kill.
        (Main.playerHealth, Main.opponentHealth) = (400, 0);
        range.Bot.playerIsFound = true;
        Main.oneRoundTimeCounter = range.Bot.nextKillTime + 1;
        range.Step(0.1f);
        Assert.Equal(0, range.Bot.numShotsFired);
    }

    [Fact]
    public void ItTakesAimSecondsBeforeItShoots()
    {
        using var range = new ShootingRange();
        range.Match.PlayIdleAnimation(2);
        var hand = range.Match.soldierEnemyObj.FindBelow("mixamorig:RightHand")!;
        (range.Bot.nextKillTime, range.Bot.startFindingPlayer, range.Bot.playIdleOnceBeforeShoot) = (20, true, true);
        Main.oneRoundTimeCounter = 16;

        Pass(1);
        var height = hand.Position.Y;
        Pass(5);
        Assert.Equal(hand.Position.Y, height, 0.03f);

        void Pass(int seconds)
        {
            for (var frame = 0; frame < seconds * 20; frame++)
                range.Step(0.05f);
        }
    }

    [Fact]
    public void LessonsHurtLittle()
    {
        using var range = new ShootingRange(() => Main.buyRifleTutorialOn = true);
        Main.opponentPower = 100;
        range.Bot.aiFireRate = -9;
        range.Bot.aiCapacity = 10;
        range.Bot.nextKillTime = 1;
        range.Bot.playerIsFound = true;
        Main.oneRoundTimeCounter = 3;

        // With a wait below zero, the bot would fire in every frame.
        for (var frame = 0; frame < 30; frame++)
            range.Step(1 / 60f);

        Assert.Equal(4, range.Bot.numShotsFired);
        Assert.Equal(100 - 5 * range.Match.thisLevelHitsReceiveCount, Main.playerHealth);
    }

    [Theory]
    [InlineData(BodyArea.Torso, 8, 0, 10)]
    [InlineData(BodyArea.Limbs, 53, 100, 5)]
    [InlineData(BodyArea.Limbs, 50, 100, 0)]
    [InlineData(BodyArea.Torso, 100, 100, 40, 5)]
    public void ArmourHelpsThePlayerAndASurvivorKeepsSomeHealth(BodyArea area, int health, int power, int left, int? armour = null)
    {
        using var range = new ShootingRange();
        if (armour is { } level)
            range.Manager.ArmorOwnedData[level, (int)area] = 1;
        Main.playerHealth = health;
        Main.opponentPower = power;

        if (area == BodyArea.Limbs)
            range.Match.AILimbsShot();
        else
            range.Match.AIBodyShot();

        Assert.Equal(left, Main.playerHealth);
    }

    [Theory]
    [InlineData(9, 9, new[] { 0 })]
    [InlineData(12, 12, new[] { 0, 1 })]
    [InlineData(19, 19, new[] { 0, 1, 2 })]
    [InlineData(30, 30, new[] { 0, 1 })]
    [InlineData(35, 35, new[] { 0, 1, 2 })]
    [InlineData(45, 45, new[] { 0 })]
    [InlineData(90, 90, new[] { 0, 1, 2 })]
    public void EasyAndHardStancesTakeTurns(int wins, int totalWins, int[] stances)
    {
        var random = new Engine.RandomSource(1);
        Assert.Equal(stances, Enumerable.Range(0, 100).Select(_ => Stances.OfComputer(wins, totalWins, random)).Distinct().Order());
    }
}

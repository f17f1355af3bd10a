using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Who wins a round and a match, with kills that are reported instead of shot.</summary>
public sealed class RoundTests : IDisposable
{
    private readonly GameRun _run = new();
    private ScriptedPlayer _player = null!;

    private static MultiplayerScript Match => MultiplayerScript.instance;

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(5, 4, 2, false)]
    [InlineData(5, 5, 2, true)]
    [InlineData(5, 6, 2, true)]
    [InlineData(5, 4, 3, true)]
    public void OfTwoKillsTheEarlierCountsWhenItArrivesInTime(float own, float opponents, float arrivesAfter, bool isWon)
    {
        Begin();
        (Main.youKilledOpponent, Main.playerShotTime) = (true, own);
        _player.Until(() => false, arrivesAfter);
        (Main.opponentKilledYou, Main.opponentKillTime) = (true, opponents);
        _player.Until(() => Match.winRoundIdCounter > 0, 5);

        Assert.Equal((isWon, !isWon), (Match.playerWon, Match.opponentWon));
        Assert.Equal(isWon ? own : opponents, Match.GetRoundWinTime(0));
    }

    /// <param name="loads">Seconds that the level takes.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void EveryRoundIsPlayedFromTheViewOfItsBanner(float loads)
    {
        Main.playerStats.SetTotalGamesPlayed(9);
        Start();
        _player.Until(() => Match.Alive() != null, 5);
        MultiPlayerCamera.instance.startPositionTimer = loads;
        for (var round = 1; round <= 2; round++)
        {
            Assert.True(_player.Until(() => Match.Alive() is { Phase: MatchPhase.Banner } match && match.roundCount == round, 15));
            var yaw = Camera.Main!.Object.Euler.Y;
            Assert.True(_player.Until(() => Match.Phase == MatchPhase.Play, 5));
            _run.Step();
            Assert.Equal(yaw, Camera.Main!.Object.Euler.Y, 0.01f);
            (Main.youKilledOpponent, Main.playerShotTime) = (true, 5);
        }
    }

    [Theory]
    [InlineData(150)]
    [InlineData(151)]
    public void ARoundCountsOnceWhenTheOtherKillIsHeardAtItsVeryEnd(int frames)
    {
        Begin();
        (Main.youKilledOpponent, Main.playerShotTime) = (true, 5);
        _run.Step(frames);
        (Main.opponentKilledYou, Main.opponentKillTime) = (true, 4);
        _run.Step(200);

        Assert.Equal((0, 1), (Match.winRoundCount, Match.opponentWinRoundCount));
    }

    [Theory]
    [InlineData("WW", true)]
    [InlineData("LL", false)]
    [InlineData("WLW", true)]
    [InlineData("LWW", true)]
    [InlineData("WLL", false)]
    public void TwoRoundsDecideAMatchOfThree(string rounds, bool isWon)
    {
        Main.playerStats.SetTotalGamesPlayed(9);
        // On this map, both soldiers move to a new place with each round.
        Main.debugLevelId = Main.DESERT_LEVEL;
        Begin();
        _run.Settings.SetInt("WinSpree", 2);
        for (var round = 0; round < rounds.Length; round++)
        {
            Assert.False(Main.GetIsResultScreenOn());
            Assert.Equal((Main.playerPositionsArray[round], Main.enemyPositionArray[round]), (Match.soldierPlayerObj.Position, Match.soldierEnemyObj.Position));
            Decide(rounds[round] == 'W');
        }

        Assert.True(Main.GetIsResultScreenOn());
        Assert.Equal(isWon, Match.playerWonTheMatch);
        Assert.Equal(isWon ? 3 : 0, _run.Settings.GetInt("WinSpree"));
        // The match unlocks its achievements: for the tenth match, and for a win from behind.
        Assert.Equal((true, rounds == "LWW"), (IsUnlocked(4), IsUnlocked(3)));

        static bool IsUnlocked(int achievement) => PlatformAchievements.IsUnlocked(achvScript.platformIds[achievement]);
    }

    [Fact]
    public void AMatchOfTheHighestRankEndsLikeAnyOther()
    {
        Main.RestoreRank(Achievements.NumRanks - 1, 0);
        Begin();
        Decide(isWon: true);
        Decide(isWon: true);

        Assert.True(_player.Until(() => Match.doonceresultsscreen, 2));
        // There is no more experience to earn, so its card is hidden.
        Assert.False(Match.resultHandler.ExperienceCard.IsActiveSelf);
        Assert.Equal(0, _run.World.ErrorCount);
    }

    [Theory]
    [InlineData(false, 4, true)]
    [InlineData(true, 6, false)]
    public void ALostOpponentHasLostUnlessThePlayerWasAwayHimself(bool wasAway, float leavesAfter, bool isWon)
    {
        Start();
        Assert.True(_player.Until(() => Match.Alive() is { doonceloadAfterABSuccess: true }, 15));
        Match.isSinglePlayer = Main.isSinglePlayer = false;
        _run.Main.EndDuelWait();
        _run.World.SetPaused(wasAway);
        // The first round begins at once, as it does between two players.
        Match.inGameMenuRefScript.delayStatusTimer = 6;
        _player.Until(() => false, leavesAfter);
        Main.opponentIsDisconnected = Main.displayOpponentDisconnectedMsg = true;

        Assert.True(_player.Until(() => Match.doonceresultsscreen, 10));
        Assert.Equal(isWon, Match.playerWonTheMatch);
        // Eight seconds after the start, the energy spent would be shown over the result.
        Assert.False(_player.Until(() => Match.energyDecreText.Object.IsActive, 3));
    }

    [Theory]
    [InlineData(15, false)]
    [InlineData(16, true)]
    public void TheComputerWaitsFifteenSeconds(int seconds, bool isLeft)
    {
        Begin();
        _run.World.SetPaused(true);
        _run.Step();
        var clock = Main.oneRoundTimeCounter;
        _run.Step(60);
        Assert.Equal(clock, Main.oneRoundTimeCounter);
        _run.Wait(TimeSpan.FromSeconds(seconds));
        _run.World.SetPaused(false);
        // Time after the return doesn't count.
        _run.Wait(TimeSpan.FromSeconds(10));

        Assert.Equal(isLeft, _player.Until(() => Main.exitToMenu || !Match.IsAlive, 7));
    }

    [Fact]
    public void APlayerWhoMinimisedBeforeTheMatchWasThereStaysInIt()
    {
        _run.World.SetPaused(true);
        Start();
        // The computer doesn't begin without him.
        Assert.False(_player.Until(() => Match.Alive() is { Phase: MatchPhase.Play }, 15));
        _run.World.SetPaused(false);

        Assert.True(_player.Until(() => Match.Phase == MatchPhase.Play, 15));
        Assert.False(_player.Until(() => Main.exitToMenu || !Match.IsAlive, 7));
    }

    [Fact]
    public void ALevelWithoutALandscapeLeadsBackToTheMenu()
    {
        Main.debugLevelId = Main.HARBOUR_LEVEL;
        Start();

        Assert.True(_player.Until(() => Match is { IsAlive: false }, 10));
        Assert.False(_run.World.Sound.IsPaused);
    }

    [Fact]
    public void EnergyNeverFallsBelowZero()
    {
        _run.Settings.SetInt("TotalFuel", 1);
        Begin();

        Assert.Equal(0, _run.Settings.GetInt("TotalFuel"));
        // The HUD says what the match has cost.
        Assert.True(_player.Until(() => Match.energyDecreText.Object.IsActive, 10));
    }

    private void Start()
    {
        MultiplayerScript.instance = null!;
        _run.World.UsesBackgroundWork = false;
        GameProgram.Start(_run.World, "Duel");
        _player = new ScriptedPlayer(_run.World) { Target = null };
    }

    private void Begin()
    {
        Start();
        Assert.True(_player.Until(() => Match.Alive() is { Phase: MatchPhase.Play }, 15));
    }

    /// <summary>Reports a kill, and waits until the round has ended.</summary>
    private void Decide(bool isWon)
    {
        if (isWon)
            (Main.youKilledOpponent, Main.playerShotTime) = (true, 3);
        else
            (Main.opponentKilledYou, Main.opponentKillTime) = (true, 3);
        var round = Match.roundCount;
        Assert.True(_player.Until(() => Match.roundCount > round && !Match.roundStarted, 10));
    }
}

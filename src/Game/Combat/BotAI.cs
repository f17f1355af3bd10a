using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The computer opponent: how good it is, when it shoots, and what its shots do.</summary>
public sealed partial class BotAI : Behaviour
{
    /// <summary>Beyond this level the opponent keeps the player's own pace, unless nextKillTimeArray has more entries.</summary>
    internal const int LastTimedLevel = 24;

    internal const string LevelKey = "currentAILevel";

    public Main mainScriptRef = null!;
    public MultiplayerScript multiplayerScriptRef = null!;

    /// <summary>Second of the round in which it shoots next.</summary>
    public float nextKillTime;

    /// <summary>Seconds between two shots.</summary>
    public float aiFireRate = 2;

    /// <summary>Seconds after a shot once its magazine is spent. <see cref="ExtraForPace"/> comes on top.</summary>
    public float aiReloadTime = 5;

    public float aiCapacity = 1;

    /// <summary>In this round.</summary>
    public int numShotsFired;

    /// <summary>It counts down to its first shot.</summary>
    public bool startFindingPlayer;

    /// <summary>It has found the player and is shooting.</summary>
    public bool playerIsFound;

    /// <summary>It is still to take aim in this round.</summary>
    public bool playIdleOnceBeforeShoot;

    /// <summary>The player has fired. Never read.</summary>
    public bool playerFoundYouFirst;

    // All objects of the scene are awake by now, whatever their order.
    protected override void FirstFrame()
    {
        mainScriptRef = World.FindTagged("MainScript")!.Get<Main>()!;
        multiplayerScriptRef = World.FindTagged("Player")!.Get<MultiplayerScript>()!;
        NextKillTimeVer2();
    }

    /// <summary>Chooses the moment of the first shot of the coming round.</summary>
    public void NextKillTimeVer2()
    {
        numShotsFired = 0;
        var level = Main.currentAILevel;
        var keepsPace = level > LastTimedLevel && Main.nextKillTimeArray.Length <= LastTimedLevel + 1;
        var pace = keepsPace ? Main.playerStats.avgWinRoundTime + 2 : Main.ForLevel(Main.nextKillTimeArray, level);
        nextKillTime = pace + 10 + SecondsToAim();
    }

    /// <summary>Sets its level by the player's streak or, in Glory, by the room's settings, and its strength by that.</summary>
    public void SelectAILevelVer2()
    {
        if (mainScriptRef.isGloryModeOn)
        {
            SelectGloryLevel();
            return;
        }

        var duelLevel = Stored.GetInt(LevelKey);
        var level = BotDifficulty.After(duelLevel, ref Main.last3MatchesWinCount, ref Main.last3MatchesLoseCount);
        if (level != duelLevel)
            Stored.SetInt(LevelKey, level);
        Main.currentAILevel = level;
        Arm();
        aiReloadTime += ExtraForWins() + ExtraForStance();
        if (Roll(Main.randDifficultyBumpUpminRand, Main.randDifficultyBumpUpmaxRand) == Main.randDifficultyBumpUpProbabilityNumber)
            aiReloadTime -= Main.randDifficultyBumpUpMinusRTTime;
    }

    /// <summary>Everybody in a Glory room meets an opponent of the same level. The stored level for duels stays as it is.</summary>
    private void SelectGloryLevel()
    {
        Main.currentAILevel = mainScriptRef.gloryRules.Settings.OpponentAILevel;
        Arm();
    }

    private void Arm()
    {
        var level = Main.currentAILevel;
        Main.opponentHealth = Main.opponentMaxHealth = Main.ForLevel(Main.opponentHealthArray, level);
        Main.opponentPower = Main.ForLevel(Main.opponentPowerArray, level);
        aiFireRate = Main.ForLevel(Main.fireRateArray, level);
        aiReloadTime = Main.ForLevel(Main.reloadTimeArray, level);
        aiCapacity = Main.ForLevel(Main.capacityArray, level);
    }

    /// <summary>The stronger the player's scope, the less time the opponent takes.</summary>
    private int SecondsToAim()
    {
        var isWide = Main.currentFovSS > 5;
        return multiplayerScriptRef.opponentStanceId switch
        {
            Main.STANCE_CROUCH => isWide ? Roll(5, 11) : Roll(3, 8),
            Main.STANCE_PRONE => isWide ? Roll(6, 14) : Roll(5, 11),
            _ => isWide ? Roll(3, 8) : 0,
        };
    }

    private int ExtraForWins()
    {
        var wins = Main.playerStats.totalWins;
        if (wins < Main.aiDiffControlWinsVal1)
            return Roll(Main.aiDiffControlWinsVal1minRand, Main.aiDiffControlWinsVal1maxRand);
        if (wins < Main.aiDiffControlWinsVal2)
            return Roll(Main.aiDiffControlWinsVal2minRand, Main.aiDiffControlWinsVal2maxRand);
        if (wins < Main.aiDiffControlWinsVal3)
            return Roll(Main.aiDiffControlWinsVal3minRand, Main.aiDiffControlWinsVal3maxRand);
        return Roll(Main.aiDiffControlWinsValLastminRand, Main.aiDiffControlWinsValLastmaxRand);
    }

    private int ExtraForStance()
    {
        var fieldOfView = Main.currentFovSS;
        return multiplayerScriptRef.opponentStanceId switch
        {
            Main.STANCE_CROUCH => fieldOfView > Main.crouchDiffFovVal
                ? Roll(Main.crouchDiffFovValGreaterminRand, Main.crouchDiffFovValGreatermaxRand)
                : Roll(Main.crouchDiffFovValLessminRand, Main.crouchDiffFovValLessmaxRand),
            Main.STANCE_PRONE => fieldOfView > Main.proneDiffFovVal
                ? Roll(Main.proneDiffFovValGreaterminRand, Main.proneDiffFovValGreatermaxRand)
                : Roll(Main.proneDiffFovValLessminRand, Main.proneDiffFovValLessmaxRand),
            _ => fieldOfView > Main.standDiffFovVal
                ? Roll(Main.standDiffFovValGreaterminRand, Main.standDiffFovValGreatermaxRand)
                : 0,
        };
    }

    private int Roll(int min, int max) => World.Random.Range(min, max);
}

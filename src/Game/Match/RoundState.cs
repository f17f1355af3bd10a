namespace Vostrel.Game;

/// <summary>State of one round. <see cref="Main"/> and <see cref="MultiplayerScript"/> expose most of it under the same names.</summary>
internal sealed class RoundState
{
    public float commonMatchTimerCounter, oneRoundTimeCounter, playerShotTime, opponentKillTime;
    public bool enemyFirstShotFired, youKilledOpponent, opponentKilledYou, playerTimingIsLess, opponentTimingIsLess, cameraOnPlayer;
    public bool showBloodForPlayer, showOpponentShootSpark, showFireHitStatus;
    public bool assistWindDistanceOn;
    public int assistWindDistCount, missedShotCountContinuos;

    public bool playerWon, opponentWon, dooncespottedbyenemy, thermalUsed, reload;
    public int thermalUsedThisRound;
    public float gameoverdelaytimer;

    /// <summary>When this device learnt of the round's first kill.</summary>
    public double firstKillAt;
    public bool hasHeardKill;
}

namespace Vostrel.Game;

/// <summary>What belongs to one round, as <see cref="MatchState"/> to a match. Some of it <see cref="MultiplayerScript"/> has, under the same names.</summary>
internal sealed class RoundState
{
    public float commonMatchTimerCounter, oneRoundTimeCounter, playerShotTime, opponentKillTime;
    public bool enemyFirstShotFired, youKilledOpponent, opponentKilledYou, playerTimingIsLess, opponentTimingIsLess, cameraOnPlayer;
    public bool showBloodForPlayer, showOpponentShootSpark;
    public bool assistWindDistanceOn;
    public int assistWindDistCount, missedShotCountContinuos;

    public bool playerWon, opponentWon, dooncespottedbyenemy, thermalUsed, reload;
    public int thermalUsedThisRound;
    public float gameoverdelaytimer;

    /// <summary>When the first kill was seen here.</summary>
    public double firstKillAt;
    public bool hasHeardKill;
}

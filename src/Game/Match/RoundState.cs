namespace Vostrel.Game;

/// <summary>What belongs to one round, as <see cref="MatchState"/> to a match.</summary>
internal sealed class RoundState
{
    public float commonMatchTimerCounter, oneRoundTimeCounter, playerShotTime, opponentKillTime;
    public bool enemyFirstShotFired, youKilledOpponent, opponentKilledYou, playerTimingIsLess, opponentTimingIsLess, cameraOnPlayer;
    public bool showBloodForPlayer, showOpponentShootSpark;
    public bool assistWindDistanceOn;
    public int assistWindDistCount;
}

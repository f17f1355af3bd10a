using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The computer opponent: how good it is, when it shoots, and what its shots do.</summary>
public sealed partial class BotAI : Behaviour
{
    public Main mainScriptRef = null!;
    public MultiplayerScript multiplayerScriptRef = null!;

    /// <summary>Second of the round in which it shoots next.</summary>
    public float nextKillTime;

    /// <summary>Seconds between two shots.</summary>
    public float aiFireRate = 2;

    /// <summary>Seconds after a shot once its magazine is spent.</summary>
    public float aiReloadTime = 5;

    public float aiCapacity = 1;

    /// <summary>In this round.</summary>
    public int numShotsFired;

    /// <summary>It counts down to its first shot.</summary>
    public bool startFindingPlayer;

    /// <summary>It shoots.</summary>
    public bool playerIsFound;

    /// <summary>It is still to take aim in this round.</summary>
    public bool playIdleOnceBeforeShoot;

    /// <summary>The player has fired.</summary>
    public bool playerFoundYouFirst;

    public void NextKillTimeVer2()
    {
    }

    public void SelectAILevelVer2()
    {
    }
}

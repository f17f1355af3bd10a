using Vostrel.Engine;

namespace Vostrel.Game;

// The rounds of a match: their banner, their play, and who won them.
public sealed partial class MultiplayerScript
{
    public int ROUND_COUNT = 3;

    /// <summary>The round being played, from 1.</summary>
    public int roundCount = 1;

    /// <summary>By round: 1 won; 0 lost or still to come; -1 before the match is set up.</summary>
    public int[] winRoundIds = [];

    /// <summary>By round: when the winner killed.</summary>
    public float[] roundsTimer = [];

    /// <summary>The next entry of the two tables above.</summary>
    public int winRoundIdCounter;

    public int winRoundCount;
    public int opponentWinRoundCount;

    // Winner of the round that was decided last.
    public bool playerWon;
    public bool opponentWon;

    /// <summary>Seconds since the first kill of the round.</summary>
    public float gameoverdelaytimer;

    /// <summary>The round is decided and the HUD tells of it.</summary>
    public bool displayWinMessage;
    public float displayWinMessageCounter;

    /// <summary>The round's banner is up; nobody can shoot.</summary>
    public bool roundStarted;

    /// <summary>Seconds of banner, counted by the HUD through the whole match.</summary>
    public float roundCenterWaitTimer;

    /// <summary>A round has ended; the camera takes it down.</summary>
    public bool roundOverStatus;
    public bool matchOver;
    public bool playerWonTheMatch;
    public bool playerWonDuringTutorial;
    public bool shouldTriggerGameOverGlory;
    public bool doOnceResetGame;

    public bool doOnceSetPoLightOverGun;
    public bool showAchievementsAtStart;
    public bool doonceplayerspotsenemy;
    public bool playerSpottedYou;
    public float gameTimer;

    // What the player took in this round.
    public bool betaBlockerPillUsed;
    public int betaBlockerPillUsedThisRound;
    public bool thermalUsed;
    public int thermalUsedThisRound;

    public SceneObject missionpanelRoundObj = null!;
    public Text missionPanelRoundText = null!;

    /// <summary>When a round's winner killed; asked for every round of the match by the breakdown.</summary>
    public float GetRoundWinTime(int round) => roundsTimer[round];

    /// <returns>1 for a round that the player won.</returns>
    public int GetRoundWinPlayer(int round) => winRoundIds[round];
}

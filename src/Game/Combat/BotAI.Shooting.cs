using Vostrel.Engine;

namespace Vostrel.Game;

// The computer opponent's round: it takes aim, finds the player and shoots at intervals. What it hits is picked at random.
public sealed partial class BotAI
{
    /// <summary>Shortest time between two of its shots, in seconds, whatever the tables say.</summary>
    internal const float MinShotInterval = 0.5f;

    // Outcomes by the number of the shot, each letter as likely as the others: Head, Torso, Limbs, Missed.
    private static readonly string[] AtBeginners = ["TMLMMLMLTM", "TMLTMLMLTL", "TMLTTLLLTL", "TMLTTLLLTL", "LHLTTTT"];
    private static readonly string[] AtOthers = ["TMLML", "LMTTL", "LHLTTTT"];
    private const string InTutorials = "LML";

    private const int BeginnerWins = 19;

    protected override void Frame()
    {
        var match = multiplayerScriptRef;
        if (!Main.isSinglePlayer || match.matchOver)
            return;

        var isDecided = match.playerWon || match.opponentWon || Main.opponentHealth <= 0;
        if (startFindingPlayer)
            FindPlayer(isDecided);
        if (isDecided)
            playerIsFound = false;
        if (!playerIsFound)
            return;

        ExplainInTutorial(match.inGameMenuRefScript.TUT_TEXT_ENEMY_SPOTTED_YOU);
        if (Main.oneRoundTimeCounter <= nextKillTime)
            return;
        if (Main.playerHealth <= 0)
        {
            playerIsFound = false;
            return;
        }
        ShootPlayer();
        aiCapacity--;
        nextKillTime += MathF.Max(aiCapacity > 0 ? aiFireRate : aiReloadTime + ExtraForPace(), MinShotInterval);
    }

    private void FindPlayer(bool isDecided)
    {
        if (!isDecided && playIdleOnceBeforeShoot && Main.oneRoundTimeCounter > nextKillTime - 5)
        {
            playIdleOnceBeforeShoot = false;
            var aiming = Stances.Aiming[Stances.Of(Main.OpponentStanceOwned)];
            multiplayerScriptRef.getOpponentTransform().Get<Animator>()!.CrossFade(aiming, 0.5f);
        }
        if (Main.oneRoundTimeCounter > nextKillTime)
        {
            startFindingPlayer = false;
            playerIsFound = true;
        }
    }

    private void ShootPlayer()
    {
        numShotsFired++;
        var isTutorial = Lessons.SparePlayer;
        var outcomes = isTutorial ? InTutorials : Outcomes(numShotsFired, Main.playerStats.totalWins);
        switch (outcomes[Roll(0, outcomes.Length)])
        {
            case 'H':
                multiplayerScriptRef.AIHeadShot();
                break;
            case 'T':
                multiplayerScriptRef.AIBodyShot();
                break;
            case 'L':
                multiplayerScriptRef.AILimbsShot();
                break;
            default:
                multiplayerScriptRef.AIMissedShot();
                break;
        }
        if (!isTutorial)
            ExplainInTutorial(multiplayerScriptRef.inGameMenuRefScript.TUT_TEXT_ENEMY_SHOOTING_YOU);
    }

    internal static string Outcomes(int shot, int wins)
    {
        var table = wins <= BeginnerWins ? AtBeginners : AtOthers;
        return table[Math.Min(shot, table.Length) - 1];
    }

    /// <summary>A player who is slow to win gets more time.</summary>
    internal static int ExtraForPace() => Main.playerStats.avgWinRoundTime switch
    {
        < 20 => 3,
        < 25 => 5,
        _ => 8,
    };

    private void ExplainInTutorial(int text)
    {
        if (Main.tutorialContinue && multiplayerScriptRef.roundCount == 2)
            multiplayerScriptRef.inGameMenuRefScript.tutorialInternalId = text;
    }
}

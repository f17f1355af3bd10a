using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// State of the match being played, shared by everything that takes part in it.
public sealed partial class Main
{
    private static MatchState _match = new();

    /// <summary>The match has no duel peer: computer opponent, Glory, mission or tutorial.</summary>
    public static ref bool isSinglePlayer => ref _match.isSinglePlayer;

    public bool isGloryModeOn;

    /// <summary>Null before the first menu.</summary>
    public COrvikGloryModeGameManager? gloryModeManager;
    public readonly GloryRules gloryRules = new();
    public static ref bool gamePlayOn => ref _match.gamePlayOn;
    public static ref bool MissionBasedGamePlay => ref _match.MissionBasedGamePlay;

    /// <summary>This device hosts the match: it settles what both sides have to agree on, and its player has the near side of the map.</summary>
    public static bool playerServerStatus;

    private int currentLevelId;
    public int PlayWithFriendLevelID;

    /// <summary>3, 5 or 11.</summary>
    public int PlayWithFriendRounds;

    public static ref bool commonMatchTimerOn => ref _match.commonMatchTimerOn;

    /// <summary>Real-time clock that runs alike on the devices of all players, and times their kills.</summary>
    public static ref float commonMatchTimerCounter => ref _match.Round.commonMatchTimerCounter;

    /// <summary>Seconds of the current round; times the kills of a local match.</summary>
    public static ref float oneRoundTimeCounter => ref _match.Round.oneRoundTimeCounter;

    public static ref bool youKilledOpponent => ref _match.Round.youKilledOpponent;
    public static ref bool opponentKilledYou => ref _match.Round.opponentKilledYou;

    /// <summary>When this side killed, on the round clock.</summary>
    public static ref float playerShotTime => ref _match.Round.playerShotTime;

    /// <summary>When the opponent killed, on the round clock.</summary>
    public static ref float opponentKillTime => ref _match.Round.opponentKillTime;

    /// <summary>Both sides killed, and this side's kill counts. Never read.</summary>
    public static ref bool playerTimingIsLess => ref _match.Round.playerTimingIsLess;

    /// <summary>Both sides killed, and the opponent's kill counts. Never read.</summary>
    public static ref bool opponentTimingIsLess => ref _match.Round.opponentTimingIsLess;

    public static ref bool enemyFirstShotFired => ref _match.Round.enemyFirstShotFired;

    /// <summary>Body part that the last shot at this side hit; a single space for a miss.</summary>
    public static string playerHitAreaName = "";

    /// <summary>Set to have the opponent's shot played once.</summary>
    public static ref bool showOpponentShootSpark => ref _match.Round.showOpponentShootSpark;

    /// <summary>Set to have a hit on this side shown once.</summary>
    public static ref bool showBloodForPlayer => ref _match.Round.showBloodForPlayer;

    /// <summary>The camera shows this side's death.</summary>
    public static ref bool cameraOnPlayer => ref _match.Round.cameraOnPlayer;

    public static int playerHealth = 100;
    public static int playerMaxHealth = 100;

    /// <summary>Damage factor of the equipped gun.</summary>
    public static int playerPower = 100;

    public static ref int opponentHealth => ref _match.opponentHealth;
    public static ref int opponentMaxHealth => ref _match.opponentMaxHealth;

    /// <summary>The opponent's health from his handshake; he begins every round and rematch in the room with it.</summary>
    public static int opponentOriginalHealthOnceInRoom = 100;

    public static int opponentPower = 100;

    public static float minFovSS;
    public static float maxFovSS;

    /// <summary>Field of view of the scope, including its wear.</summary>
    public static float currentFovSS;

    public static ref bool showFireHitStatus => ref _match.Round.showFireHitStatus;

    public static Vector3[] playerPositionsArray = new Vector3[11];
    public static Vector3[] enemyPositionArray = new Vector3[11];

    /// <summary>New positions are in and the opponent's soldier has to be placed.</summary>
    public static ref bool receivedOpponentIndex => ref _match.receivedOpponentIndex;

    // Templates of each level's spawn points; a match uses a copy.
    public SceneObject? desertSpawnPoints;
    public SceneObject? snowSpawnPoints;
    public SceneObject? industrySpawnPoints;
    public SceneObject? ruinsSpawnPoints;
    public SceneObject? downTownSpawnPoints;

    private static ref bool resultScreenOn => ref _match.resultScreenOn;
    public static ref bool exitToMenu => ref _match.exitToMenu;
    public static bool fromInGameToMenu;

    /// <summary>The result pages wait for this.</summary>
    public bool scoreSent;

    /// <summary>A kill cam has gone straight to the soldier. From then on, the rounds that the player wins in this match end sooner.</summary>
    public ref bool shortCameraOn => ref _match.shortCameraOn;

    /// <summary>The very first match has reached its end.</summary>
    public static bool tutorialFirstPlayOnEnd;

    public static bool showWindDistancetutorial;

    /// <summary>Never true.</summary>
    public static bool tutorialContinue;

    // The equipped gun's figures in this match, from Main.GunTables.cs.
    public static float fireRate;
    public static int maxFovMatches;
    public static int maxStabilityMatches;

    /// <summary>Aiming help after two misses in a row: a scope that doesn't always show the aim point shows it three times.</summary>
    public static ref bool assistWindDistanceOn => ref _match.Round.assistWindDistanceOn;
    public static ref int assistWindDistCount => ref _match.Round.assistWindDistCount;

    // The binoculars are being pushed against the left or right limit of the view.
    public static bool leftScreenLock;
    public static bool rightScreenLock;

    /// <summary>A developer's override for the next match; -1 is none.</summary>
    public static int debugLevelId = -1;

    public static void SetSinglePlayer(bool value) => isSinglePlayer = value;

    public static void SetGamePlayOn(bool value) => gamePlayOn = value;

    public static bool GetIsResultScreenOn() => resultScreenOn;

    public static void SetResultScreenOn(bool value) => resultScreenOn = value;

    public int GetLevelEnvironmentId() => currentLevelId;

    /// <summary>Makes this the level to play and marks it in the stored settings.</summary>
    public void SetLeveEnvironmentlId(int level)
    {
        currentLevelId = level;
        var chosen = Levels.Of(level).Key;
        foreach (var each in Levels.All)
            Stored.SetInt(each.Key, each.Key == chosen ? 1 : 0);
    }
}

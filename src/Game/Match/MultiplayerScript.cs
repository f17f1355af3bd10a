using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The match controller: runs one match from the loaded level to its result. Its shots, rifles and soldiers
/// are in the Combat folder.
/// </summary>
public sealed partial class MultiplayerScript : Behaviour
{
    public static MultiplayerScript instance = null!;

    public Main mainScriptRef = null!;
    public InGameMenu inGameMenuRefScript = null!;
    public BotAI botAIScriptRef = null!;

    /// <summary>Puts the player on the far side of the map against the computer.</summary>
    public bool MAKE_PLAYER_OPPONENT;

    /// <summary>The opponent is the computer, as in every Glory match.</summary>
    public bool isSinglePlayer;

    // The player's wins and rank when the match began.
    public int playerStoredWinsCountForCurrentMultiplayerMatch;
    public int levelAtStart;

    /// <summary>An advertisement is due on the way out.</summary>
    public bool ShouldShowads;

    public bool backButtonPopUp;

    public Text energyDecreText = null!;

    private static bool IsGlory => Main.instance.isGloryModeOn;

    protected override void Created()
    {
        instance = this;
        // The player may have minimised the window before the match was there, and come back to it.
        pauseTime = GameClock.Now;
    }

    /// <summary>Silence until the loading screen has gone.</summary>
    protected override void Enabled() => World.Sound.IsPaused = true;

    /// <summary>However the match was left, the next scene needs sound and normal speed.</summary>
    protected override void Destroyed()
    {
        Time.Scale = 1;
        World.Sound.IsPaused = false;
    }

    protected override void FirstFrame()
    {
        // A request of the menu may have failed on the way here, and its dialog would cover the match.
        CommonNoInternetDialog.instance.Alive()?.DisableNoInternetObj();
        LangLogic();
        RegisterWithDailyMissions();
        if (Main.MissionBasedGamePlay)
            return;

        energyDecreText.Object.SetActive(false);

        setResultScreenStatus(false);
        if (!Stored.Has("vengefulachv"))
            Stored.SetBool("vengefulachv", false);

        mainScriptRef = World.FindTagged("MainScript")!.Get<Main>()!;
        ChooseRoundCount();
        isSinglePlayer = Main.isSinglePlayer;
        playerStoredWinsCountForCurrentMultiplayerMatch = Main.playerStats.totalWins;
        Main.ChooseHelp(isSinglePlayer ? Main.playerStats.totalWins : Math.Min(Main.playerStats.totalWins, Main.opponentTotalWins));
        if (IsGlory)
        {
            var rules = mainScriptRef.gloryRules.Settings;
            (Main.thirtythreeOn, Main.sixtySixOn) = (rules.isThirtyThree, rules.isSixtySix);
            InitBotPlayers();
        }

        bulletTrailEnemy.SetActive(false);
        bulletTrail.SetActive(false);
        gosoundObj = new SceneObject("debugbox");
        mainScriptRef.SaveArmorOwnedData();
        botAIScriptRef = World.FindTagged("BotAI")!.Get<BotAI>()!;
        ChooseLevel();
        Main.SetGamePlayOn(true);
        if (Main.debugLevelId != -1)
        {
            Main.playerSelectedEnvironmentId = Main.debugLevelId;
            mainScriptRef.SetLeveEnvironmentlId(Main.debugLevelId);
        }

        FetchLevel();
        ApplySoundSwitches();
        Main.IsLevelChosen = false;
        GetSessionData();
    }

    private void ChooseRoundCount()
    {
        if (IsGlory)
            mainScriptRef.roundSelectedCount = 11;
        else if (!mainScriptRef.isPlayingWithFriend() || mainScriptRef.roundSelectedCount is not (3 or 5 or 11))
            mainScriptRef.roundSelectedCount = 3;
        ROUND_COUNT = mainScriptRef.roundSelectedCount;

        ResetProgress();
        Array.Fill(winRoundIds, -1);
    }

    /// <summary>Resets the match's progress, for a new match or a rematch.</summary>
    private void ResetProgress()
    {
        _progress = new() { winRoundIds = new int[ROUND_COUNT], roundsTimer = new float[ROUND_COUNT + 5] };
        levelAtStart = Main.achievements.levelNumber;
        Main.achievements.levelUp = false;
        inGameMenuRefScript.SetUpRoundsPanel(ROUND_COUNT);
    }

    private void ChooseLevel()
    {
        if (isSinglePlayer)
            ChooseLevelAgainstComputer();
        else if (mainScriptRef.isPlayingWithFriend())
            mainScriptRef.SetLeveEnvironmentlId(mainScriptRef.PlayWithFriendLevelID);
        else
            ChooseLevelOfDuel();

        // The positions were picked when the two players met, maybe for the other one's level.
        if (!isSinglePlayer && mainScriptRef.PositionsLevelId != mainScriptRef.GetLevelEnvironmentId())
            PickPositionsAgain();
    }

    private void ChooseLevelAgainstComputer()
    {
        if (!IsGlory)
            mainScriptRef.leaveRoom(Main.LEAVEROOM_FROM_VERSUSDISCONNECTED);
        Main.playerServerStatus = !MAKE_PLAYER_OPPONENT;
        Main.commonMatchTimerOn = true;
        mainScriptRef.LevelSelection();
        mainScriptRef.SetLeveEnvironmentlId(Main.playerSelectedEnvironmentId);
        if (Main.tutorialOn)
            mainScriptRef.SetLeveEnvironmentlId(mainScriptRef.firstMatchLevelId);
        else if (Main.buyRifleTutorialOn)
            mainScriptRef.SetLeveEnvironmentlId(mainScriptRef.rifleBuyTutorialLevelId);
        else
            Main.playerStats.SetTotalMatchesVsBots(Main.playerStats.GetTotalMatchesVsBots() + 1);
    }

    /// <summary>Both devices choose the same level by this rule.</summary>
    private void ChooseLevelOfDuel()
    {
        var (opponent, player) = (Main.opponentSelectedEnvironmentId, Main.playerSelectedEnvironmentId);
        mainScriptRef.SetLeveEnvironmentlId(Math.Min(opponent, player));
        var (who, whose) = opponent < player ? ("OPPONENT", "OPPONENTS") : player < opponent ? ("PLAYER", "PLAYERS") : ("SAME", "SAME");
        Log.Write($"LEVELS {who} :: Opponent :: {opponent}:: Player :: {player}:: SELECTING {whose} ID");
    }

    private void PickPositionsAgain()
    {
        mainScriptRef.SetupLevelMultiplayer(true, true);
        SendPositions();
    }

    /// <summary>Tells the other device where this side's soldier stands in every round.</summary>
    private void SendPositions() => mainScriptRef.sendReliableMessage(new DuelMessage.Positions(Main.playerPositionsArray, null));
}

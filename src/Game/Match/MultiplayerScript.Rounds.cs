using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The rounds of a match: their banner, their play, and who won them.
public sealed partial class MultiplayerScript
{
    private MatchProgress _progress = new();

    public int ROUND_COUNT = 3;

    /// <summary>The round being played, from 1.</summary>
    public ref int roundCount => ref _progress.roundCount;

    /// <summary>By round: 1 won; 0 lost or still to come; -1 before the match is set up.</summary>
    public ref int[] winRoundIds => ref _progress.winRoundIds;

    /// <summary>By round: when the winner killed.</summary>
    public ref float[] roundsTimer => ref _progress.roundsTimer;

    /// <summary>Index of the next entry in winRoundIds and roundsTimer.</summary>
    public ref int winRoundIdCounter => ref _progress.winRoundIdCounter;

    public ref int winRoundCount => ref _progress.winRoundCount;
    public ref int opponentWinRoundCount => ref _progress.opponentWinRoundCount;

    // Winner of the round that has just been decided.
    public ref bool playerWon => ref Main.Round.playerWon;
    public ref bool opponentWon => ref Main.Round.opponentWon;

    /// <summary>Seconds since the first kill of the round.</summary>
    public ref float gameoverdelaytimer => ref Main.Round.gameoverdelaytimer;

    /// <summary>The round is decided, and the HUD announces the winner.</summary>
    public bool displayWinMessage;
    public float displayWinMessageCounter;

    /// <summary>The round's banner is up; nobody can shoot.</summary>
    public bool roundStarted;

    /// <summary>Seconds of banner so far. It never starts again, so no banner after the match's first delays play, not even in a rematch.</summary>
    public float roundCenterWaitTimer;

    public ref bool matchOver => ref _progress.matchOver;
    public ref bool playerWonTheMatch => ref _progress.playerWonTheMatch;
    public bool playerWonDuringTutorial;

    /// <summary>The opponent left before the match was decided.</summary>
    internal ref bool isWonByDeparture => ref _progress.isWonByDeparture;
    public bool shouldTriggerGameOverGlory;
    public bool doOnceResetGame;

    // Never read.
    public ref bool roundOverStatus => ref _progress.roundOverStatus;
    public bool doOnceSetPoLightOverGun;
    public bool dontDisplayDisconnectMessage;
    public bool showLoadingText;
    public bool dooncecleankill;
    public bool fixFovForEndScreens;
    public bool betaBlockerPillUsed;
    public int betaBlockerPillUsedThisRound;

    // Thermal charges that the player used in this round. Never read.
    public ref bool thermalUsed => ref Main.Round.thermalUsed;
    public ref int thermalUsedThisRound => ref Main.Round.thermalUsedThisRound;

    public SceneObject missionpanelRoundObj = null!;
    public Text missionPanelRoundText = null!;

    /// <summary>When a round's winner killed, for the breakdown on the result page.</summary>
    public float GetRoundWinTime(int round) => roundsTimer[round];

    /// <returns>1 for a round that the player won.</returns>
    public int GetRoundWinPlayer(int round) => winRoundIds[round];

    private const float BannerTime = 2, BannerTimeout = 15;

    /// <summary>Seconds in which a kill by the other side can still count.</summary>
    private const float KillWait = 2.5f;

    /// <summary>Seconds from then until the next round. Meanwhile, the HUD tells who has won this one.</summary>
    private const float NextRound = 4, NextRoundAfterShortCamera = 2;

    /// <summary>Shows a round's banner (true) or begins play (false).</summary>
    public void SetRoundStarted(bool isBanner)
    {
        Time.Scale = 1;
        ResetShadows(OpponentShadow);
        ResetShadows(PlayerShadow);
        Log.Write($"Round started called me---- !!! {isBanner}");
        inGameMenuRefScript.resetSilhouttes();
        inGameMenuRefScript.DrawHealthBars();
        doOnceSetPoLightOverGun = true;
        roundStarted = isBanner;
        desertLowTimer = 0;
        if (!isBanner || roundCount != 1)
        {
            inGameMenuRefScript.showTopBar();
            setResultScreenStatus(false);
            SetCurrentViewId(BINOCULOR_VIEW);
            if (roundCount == 1)
                playStartVO();
        }

        if (isBanner)
            RaiseBanner();
        else
            BeginPlay();
    }

    private void RaiseBanner()
    {
        MultiPlayerCamera.instance.SetDoOnceSetCameraPosition();
        missionPanelRoundText.Value = $"{ScriptLocalization.Get("Round")} {roundCount}";
        // Glory has no numbered rounds, and its banner is over at once.
        missionpanelRoundObj.SetActive(!IsGlory);
        ScaleIn(missionPanelRoundText.Object, 1);
        ScaleIn(missionpanelRoundObj, 1.5f);

        var hud = inGameMenuRefScript;
        hud._fireButtonClicked = false;
        hud._scopeViewClicked = false;
        hud._zoomOutViewClicked = false;
        hud.showIntelArea = true;
        hud.showIntelAreaTimeCounter = 0;
        Main.intelOn = true;
        botAIScriptRef.playIdleOnceBeforeShoot = true;
    }

    /// <summary>Begins play once the banner has been up for long enough.</summary>
    private void StepBanner()
    {
        if (roundCount < 2)
            MultiPlayerCamera.instance.SetDoOnceSetCameraPosition();
        else
            GetPlayerGunModel()?.SetActive(true);

        // A long stall ends the banner, and must not count as one that never ended.
        roundCenterWaitTimer += Main.isSinglePlayer ? Time.Delta : Math.Min(Time.RealDelta, BannerTime);
        if (!Main.isSinglePlayer && roundCenterWaitTimer > BannerTimeout)
        {
            Main.logEvent("EXIT TO MAIN MENU");
            Main.exitToMenu = true;
        }
        if (roundCenterWaitTimer <= (IsGlory ? 0 : BannerTime))
            return;
        // The later banners, which end at once, must not add up to one that never ended.
        roundCenterWaitTimer = BannerTime;
        inGameMenuRefScript.inGamePopupCanvas.SetActive(true);
        SetRoundStarted(false);
        if (IsGlory)
            Glory.m_UIManager.InitGloryRoundStart();
    }

    private void BeginPlay()
    {
        setEnemyPosition = false;
        var hud = inGameMenuRefScript;
        hud.healthCanvas.IsEnabled = true;
        setGunLightsStatus(true);
        ParentLightOfGun();
        GetPlayerGunModel()?.SetActive(true);
        UnparentLightFromGun();

        hud.multiplayerWaitTextObj.SetActive(false);
        missionpanelRoundObj.SetActive(false);
        hud.inGamePopupCanvas.SetActive(true);
        ReadOnlySpan<SceneObject> shown = [hud.panelScopeButtonObj, hud.thermalButton, hud.playerHealthBarObj, hud.enemyHealthBarObj];
        foreach (var item in shown)
            item.SetActive(true);
        hud.panelBackButtonObj.SetActive(hud.MayGoBack);
        ScaleIn(hud.multiplayerWaitTextObj, 1.25f);
        ScaleIn(hud.panelScopeButtonObj, 1.35f);
        ScaleIn(hud.playerHealthBarObj, 1.45f);
        ScaleIn(hud.enemyHealthBarObj, 1.55f);
        missionPanelRoundText.Value = " ";

        if (!Main.MissionBasedGamePlay)
            botAIScriptRef.startFindingPlayer = true;
        Main.oneRoundTimeCounter = Main.commonMatchTimerCounter = 0;
        if (!isSinglePlayer)
        {
            if (_progress.earlyKill is { } kill)
                Main.TakeKill(kill);
            _progress.earlyKill = null;
            return;
        }
        if (Main.tutorialContinue && roundCount == 2)
            hud.tutorialInternalId = hud.TUT_TEXT_BE_ALERT_AND_FIND_ENEMY;
    }

    /// <summary>
    /// Takes a kill of another round. One that lag has delayed belongs to a round that is decided already. Its time on the round's clock
    /// gives it away: the opponent can't have been playing the next round for so long.
    /// </summary>
    /// <returns>False for a kill in the round being played.</returns>
    internal bool TakeKillOfOtherRound(DuelMessage.Kill kill)
    {
        if (_progress.wonUnheardAt is { } won && kill.Time > World.Time.RealNow - won - KillWait - NextRoundAfterShortCamera)
        {
            _progress.wonUnheardAt = null;
            var round = winRoundIdCounter - 1;
            if (Rooms is not { HasClaimed: true } && !IsFirst(roundsTimer[round], kill.Time))
                LoseDecidedRound(round, kill.Time);
            return true;
        }
        // This player may be a little behind the opponent, who is in the next round already.
        if (!displayWinMessage && !roundStarted)
            return false;
        _progress.earlyKill = kill;
        return true;
    }

    private void LoseDecidedRound(int round, float time)
    {
        (winRoundIds[round], roundsTimer[round]) = (0, time);
        inGameMenuRefScript.GiveRoundToOpponent(--winRoundCount, ++opponentWinRoundCount);
        // The opponent's win is only announced while the HUD still announces the player's, or if it decides the match.
        if (!displayWinMessage && !Standing.IsLostByRounds)
            return;
        (playerWon, opponentWon, displayWinMessage) = (false, true, true);
        Main.opponentKillTime = time;
    }

    /// <summary>Loses the round if the service has given the match to the opponent: his last kill was lost with the connection.</summary>
    private void AcceptDefeat()
    {
        if (!IsGivenAway || roundStarted || Main.youKilledOpponent || Main.opponentKilledYou || Main.GetIsResultScreenOn())
            return;
        if (!displayWinMessage)
            Main.TakeKill(new DuelMessage.Kill((int)(Main.commonMatchTimerCounter * 1000), " "));
        else if (playerWon)
            LoseDecidedRound(winRoundIdCounter - 1, Main.playerShotTime);
    }

    /// <summary>This side's kill counts as the first. Of two in the same millisecond, the room master's does; against the computer, the player's.</summary>
    private static bool IsFirst(float own, float opponents) =>
        own < opponents || own == opponents && (Main.isSinglePlayer || Main.instance.IsRoomMaster);

    /// <summary>Decides the round <see cref="KillWait"/> seconds after its first kill: of two, the earlier one counts.</summary>
    private void ResolveRound()
    {
        AcceptDefeat();
        Main.Round.hasHeardKill |= Main.opponentKilledYou;
        if (gameoverdelaytimer == 0)
            Main.Round.firstKillAt = World.Time.RealNow;
        if (Main.opponentKilledYou)
            inGameMenuRefScript.OpponentAimFillerCircleLogic(false);
        if (Main.youKilledOpponent && Main.opponentKilledYou)
            DropLaterKill();
        if (!Main.youKilledOpponent && !Main.opponentKilledYou)
            return;

        reload = false;
        if (gameoverdelaytimer < KillWait)
        {
            gameoverdelaytimer += Time.Delta;
            return;
        }
        FinishRound(isWon: Main.youKilledOpponent);
        Main.youKilledOpponent = Main.opponentKilledYou = false;
    }

    private static void DropLaterKill()
    {
        var isOwnFirst = IsFirst(Main.playerShotTime, Main.opponentKillTime);
        (Main.youKilledOpponent, Main.opponentKilledYou) = (isOwnFirst, !isOwnFirst);
        (Main.playerTimingIsLess, Main.opponentTimingIsLess) = (isOwnFirst, !isOwnFirst);
    }

    private void FinishRound(bool isWon)
    {
        _progress.wonUnheardAt = isWon && !Main.Round.hasHeardKill ? Main.Round.firstKillAt : null;
        // Glory stores each kill or death as a round, and there can be more than the arrays hold.
        if (winRoundIdCounter < winRoundIds.Length)
        {
            winRoundIds[winRoundIdCounter] = isWon ? 1 : 0;
            roundsTimer[winRoundIdCounter] = isWon ? Main.playerShotTime : Main.opponentKillTime;
        }
        winRoundIdCounter++;

        var seconds = Main.oneRoundTimeCounter - 3;
        if (isWon)
        {
            playerWon = true;
            inGameMenuRefScript.PlayerWinRound(++winRoundCount);
            Main.playerStats.AddAvgWinRoundTime(seconds);
            CountRoundWon(seconds);
            if (IsWonByRounds)
                Rooms?.ClaimMatch();
        }
        else
        {
            opponentWon = true;
            Main.playerStats.AddAvgLoseRoundTime(seconds);
            inGameMenuRefScript.opponentwinround(++opponentWinRoundCount);
        }

        gameoverdelaytimer = 0;
        if (displayWinMessage)
            return;
        displayWinMessageCounter = isSinglePlayer ? 0 : LostInSlowMotion();
        displayWinMessage = true;
    }

    /// <summary>
    /// How much longer than <see cref="KillWait"/> this player has watched the kill cam. The opponent has seen no slow motion, and would
    /// otherwise begin the next round earlier. The winner is still told for a second.
    /// </summary>
    private float LostInSlowMotion() =>
        Math.Clamp((float)(World.Time.RealNow - Main.Round.firstKillAt) - KillWait, 0, NextRound - 1);

    private static void ScaleIn(SceneObject item, float seconds)
    {
        World.Current.Tweens.Cancel(item);
        UIEffects.scaleElementFromZero(item, Vector3.Zero, Vector3.One, seconds, 0);
    }
}

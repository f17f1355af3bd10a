using Vostrel.Engine;
using static Vostrel.Game.Tests.GameState;

namespace Vostrel.Game.Tests;

/// <summary>Nothing of a match is left in the next one.</summary>
public sealed class SecondMatchTests
{
    private static readonly string[] Kinds = ["duel", "mission", "Glory"];

    /// <summary>What may differ in any match.</summary>
    private static readonly string[] LeftByOthers =
    [
        .. OfLaunch,
        // Moments, counted from the launch.
        "RoundState.firstKillAt", "COrvikNetworkManager._lastMovement", .. FieldsOf(nameof(PhotonNetworkManager), "_connectAt _tryAt"),
        // The last search and the last result. The next ones set them.
        .. FieldsOf(nameof(Main), "timeForMatchmaking multiplayerStatus multiplayerStatusID multiplayerStatusTimer CurrentMission opponentLevelNumber"),
        .. FieldsOf(nameof(Main), "scoreSent lastXp xpRewardThisMatch leaderboardUpdated globalLeaderboardUpdate"),
        // Requests to the servers, which nobody answers here.
        .. FieldsOf(nameof(COrvikNetworkManager), "KeysWithField _savingState currentCallId"),
        .. FieldsOf(nameof(PhotonNetworkManager), "PhotonConnectionTimer _match _emptyRoomTime"), "CommonNoInternetDialog._retries",
        // Animations that never stop.
        "BlurrManager.Bg_Blurr", "Spinner._dots",
        // Nothing reads it.
        "MultiPlayerCamera.notMovedYet",
    ];

    /// <summary>What else may differ in a match of this kind.</summary>
    private static IEnumerable<string> LeftFor(string kind) => kind switch
    {
        // The last duel's places and opponent: a mission has its own.
        "mission" =>
        [
            .. FieldsOf(nameof(Main), "opponentName playerStartWinMatches roundSelectedCount intelOn PositionsLevelId desertSpawnPoints _arrId areaIdForAngles cameraAreaAngle"),
            .. FieldsOf(nameof(Main), "spawnObjPlayer spawnObjEnemy spawnObjAllPointsPlayer spawnObjAllPointsEnemy totalPlayerPoints totalEnemyPoints"),
            .. FieldsOf(nameof(Main), "playerPositionsArray enemyPositionArray lockPlaneLeftX lockPlaneRightX _leftPlaXCap _rightPlaXCap _leftEneXCap _rightEneXCap"),
            "ViewLimit._placedFor",
            // The silhouettes, which no mission shows.
            "InGameMenu.pgrowToVal",
        ],
        // A rematch stays in the same scene.
        "rematch" =>
        [
            // The opponent was found before, and the places are picked again.
            .. Settings("levelSequentialId", "totalMatchesVsBots", "userHelpMatchCount"),
            .. FieldsOf(nameof(Main), "reMatchIsOn waitingForOppTimer userHelpMatchCount playerStartWinMatches lockPlaneID _duelAreaCounter cameraAreaAngle playerPositionsArray"), "MultiPlayerCamera.camPos",
            .. FieldsOf(nameof(MultiplayerScript), "playerStoredWinsCountForCurrentMultiplayerMatch"),
            // Wind, distance and ambient sounds.
            .. FieldsOf(nameof(MultiplayerScript), "distanceOffset distanceOffsetString distanceOffsetScopePos windOffsetScopePos muzzleVelocity"),
            .. FieldsOf(nameof(MultiplayerScript), "_barks dogSoundLimit dogSoundTimer windSoundLimit windSoundTimer dooncePlayLow playLowSound"),
            // The last shot. The next one sets them.
            .. FieldsOf(nameof(MultiplayerScript), "storedBulletRay startBulletPos endBulletPos bulletHitPoint hitstring lastShotHeadShot showFireFeedback playerInScope reloadTimeCounter"),
            .. FieldsOf(nameof(MultiplayerScript), "startBulletPosEnemy endBulletPosEnemy muzzleVelocityEnemy"),
            .. FieldsOf(nameof(InGameMenu), "whoGotHit doOnceReloadAnim fromBinoToScope setScopeActiveOn playerInsideCrossHair"), "rotatebackbullet._rotVal",
            // The last hit that the player took. The next one starts its clocks anew.
            "InGameMenu.hurtCanvasTimer", .. FieldsOf(nameof(MultiPlayerCamera), "inhaleState inhaletimer repeatInhaleTimer"),
            // The first match's result, which the next one replaces.
            .. FieldsOf(nameof(MultiplayerScript), "ScoreLines finalScore newScoreTime"),
            .. FieldsOf(nameof(Main), "showRankupBarAnim totalCoinsChanged"), "ResultHandlerScript._score", "ResultHandlerScript._time", "ResultIntro.AnimationTimer", "VictoryBurst._age",
            "logicScript._coinsSeen", "LanguageText.Term",
            // The bot's magazine: in the rematch, the opponent counts as a human.
            "BotAI.aiCapacity",
            // The camera's sway, and its last flight behind a bullet or over the fallen player.
            .. FieldsOf(nameof(MultiPlayerCamera), "_handSpeed _sinceShot _walls angleEllipse xaxis yaxis rightchangeVal rotVal rotValX camRotX camRotY centerPos"),
            .. FieldsOf(nameof(MultiPlayerCamera), "startPositionTimer multiplayerStartPosError navigationAngleLeft navigationAngleRight variableDeltaTimeSpeed"),
            .. FieldsOf(nameof(MultiPlayerCamera), "_camPosTowardsBullet bulletfov bulletfxtransitiontime dooncebloodanim effectTimer gobackafterkill killCamBulletAngle"),
            .. FieldsOf(nameof(MultiPlayerCamera), "_fall _ragdoll _rise moveYPosCameraUp toggleCam2 toggleCam3 whichBulletCamToChoose xpositive xnearpos znearpos yCamVal zCamVal zposbulletcam2"),
            // A few frames more or less.
            .. FieldsOf(nameof(Main), "commonMatchTimerCounter steadyPillTimeCounter"), "MultiplayerScript.roundCenterWaitTimer", "InGameMenu._pageRest",
        ],
        "search" or "Glory" =>
        [
            // Moments on the room's clock, and a ranking that moves.
            .. FieldsOf(nameof(COrvikGloryModePhotonHelper), "_searchEnd timeToCloseRoom timeToStartMatch TimeToStartMatchAfterAllLevelLoad TimeToEndMatch"),
            .. FieldsOf(nameof(COrvikGloryModeLeaderboardPlayerElement), "_face isLocalPlayer playerID startPos startScale targePos"),
            .. FieldsOf(nameof(COrvikGloryModeUIManager), "timerForDot currentDot"),
        ],
        _ => [],
    };

    /// <summary>A Glory room stays until the next search, so other matches are compared without it, and a search by it alone.</summary>
    private static bool IsLeftWhole(string field, string kind) =>
        kind != "Glory" && field.StartsWith("COrvikGlory", StringComparison.Ordinal) != (kind == "search");

    /// <summary>Compares a match that follows one of each kind with the first match after a new start, on the same saved game.</summary>
    [Theory]
    [InlineData("duel")]
    [InlineData("mission")]
    [InlineData("search")]
    [InlineData("Glory")]
    [InlineData("rematch")]
    public void ALaterMatchBeginsLikeTheFirst(string kind)
    {
        GameState later;
        KeyValuePair<string, object>[] saved;
        DateTime now;
        using (var run = Launch())
        {
            foreach (var other in Kinds)
            {
                Play(run, other);
                GoToMenu(run);
            }
            if (kind == "rematch")
                Play(run, "duel");
            (saved, now) = ([.. run.Settings.Values], GameClock.Now);
            later = Begin(run, kind);
        }
        using var next = Launch(saved, now);
        var first = Begin(next, kind == "rematch" ? "duel" : kind);
        if (kind == "rematch")
        {
            MeetPerson(next);
            first = new GameState(next.World);
        }
        Assert.Equal([], later.DifferencesTo(first).Except(LeftByOthers).Except(LeftFor(kind)).Where(field => !IsLeftWhole(field, kind)));
    }

    /// <summary>Compares the round after a lost one with the first.</summary>
    [Fact]
    public void ALaterRoundBeginsLikeTheFirst()
    {
        using var run = Launch();
        var first = Begin(run, "duel");
        var player = new ScriptedPlayer(run.World) { Target = null };
        Assert.True(player.Until(() => MultiplayerScript.instance is { opponentWinRoundCount: 1, Phase: MatchPhase.Play }));
        var later = new GameState(run.World);

        IEnumerable<string> lost =
        [
            .. FieldsOf("MatchProgress", "roundCount roundOverStatus roundsTimer winRoundIdCounter opponentWinRoundCount thisLevelHitsReceiveCount"),
            .. Settings("avgLoseRoundTime"), "PlayerStats.avgLoseRoundTime",
            // The death cam and the last hit's feedback, which start their own clocks the next time.
            .. FieldsOf(nameof(MultiPlayerCamera), "changeFocusOnOppTimer changeFocusOnOppZoom"), .. FieldsOf(nameof(InGameMenu), "_seenTopBarHeight firefeedbackTimer hurtCanvasTimer"),
        ];
        Assert.Equal([], first.DifferencesTo(later).Except(LeftByOthers).Except(LeftFor("rematch")).Except(lost));
    }

    private static GameRun Launch(KeyValuePair<string, object>[]? saved = null, DateTime? now = null)
    {
        var run = new GameRun(starts: false, now: now, prepare: settings =>
        {
            Main.SkipLessons();
            foreach (var (key, value) in saved ?? [])
            {
                if (value is int number)
                    settings.SetInt(key, number);
                else if (value is float fraction)
                    settings.SetFloat(key, fraction);
                else
                    settings.SetString(key, (string)value);
            }
        });
        run.World.UsesBackgroundWork = false;
        OnlineObjects.BuildWithoutStart();
        run.Main.StartMain();
        GameRun.GreetPlayer();
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = false;
        run.Main.gloryDuration = 60;
        if (saved == null)
        {
            Main.RestoreRank(12, 0);
            Main.SetTotalPills(9);
        }
        GameProgram.Start(run.World, MenuScene.Name);
        return run;
    }

    /// <summary>Plays a match to its result, after some shots by the opponent.</summary>
    private static void Play(GameRun run, string kind)
    {
        Begin(run, kind);
        var player = kind == "mission"
            ? new ScriptedPlayer(run.World) { Opponent = MissionTests.FindEnemy }
            : new ScriptedPlayer(run.World) { Search = 25 };
        Assert.True(player.Until(() => Main.GetIsResultScreenOn() || CMissionGameManager.instance.Alive() is { hasGameEnded: true }));
        player.Until(() => false, 5);
        // Without a server, nobody can take the result, and a dialog says so.
        if (CommonNoInternetDialog.instance.noInternetObj.IsActive)
            CommonNoInternetDialog.instance.OnGoOnClick();
        player.Until(() => false, 5);
    }

    /// <summary>Leaves with a pill still active, and an opponent who crouched in armour.</summary>
    private static void GoToMenu(GameRun run)
    {
        MultiplayerScript.instance.inGameMenuRefScript.handleSteadyPillButton();
        Main.OpponentArmorOwnedData[0, 0] = Main.OpponentStanceOwned[Main.STANCE_CROUCH] = Main.OpponentGunsOwnedData[0, 0] = 1;
        Main.exitToMenu = true;
        var player = new ScriptedPlayer(run.World);
        Assert.True(player.Until(() => logicScript.instance.Alive() != null && !Main.isLoadingOn, 30));
        player.Until(() => false, 5);
        UIManager.GoBack();
    }

    /// <summary>From here on the opponent counts as a human.</summary>
    private static void MeetPerson(GameRun run)
    {
        MultiplayerScript.instance.isSinglePlayer = Main.isSinglePlayer = false;
        run.Main.EndDuelWait();
        Main.opponentOriginalHealthOnceInRoom = Main.opponentMaxHealth;
    }

    /// <returns>The state in which the player can act for the first time, or that of a search for a Glory room.</returns>
    private static GameState Begin(GameRun run, string kind)
    {
        var player = new ScriptedPlayer(run.World) { Target = null };
        if (kind != "rematch")
        {
            Assert.True(player.Until(() => logicScript.instance.Alive() != null && UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 30));
            player.Until(() => false, 3);
        }
        run.Settings.SetInt("TotalFuel", Main.fuelCount = 10);
        run.World.Random.Restart(1);
        switch (kind)
        {
            case "duel":
                DuelStart.AgainstComputer();
                break;
            case "mission":
                run.Main.SetupMission(0);
                logicScript.instance!.HandleMissionClick();
                break;
            case "search" or "Glory":
                NewUI_MainMenu.instance!.CLick_GLORY();
                ((Glory_script)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.GLORY_PAGE)!).OnBattleClick();
                break;
            default:
                MeetPerson(run);
                MultiplayerScript.instance.handleResultPanelRematch();
                player.Until(() => false, 3);
                Main.opponentReadyForRematch = true;
                Assert.True(player.Until(() => Main.reMatchIsOn, 10));
                break;
        }
        if (kind == "search")
        {
            Assert.True(player.Until(() => COrvikGloryModeGameManager.instance!.gloryModePhotonHelper.isFindingMatch, 30));
            return new GameState(run.World);
        }
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() != null, 90));
        run.World.Random.Restart(2);
        if (kind == "mission")
        {
            Assert.True(player.Until(() => CMissionGameManager.instance.Alive() != null && !Main.isLoadingOn, 30));
            player.Until(() => false, 1);
            CMissionGameManager.instance.uiManager.MissionStartScreen.Get<MissionStartScript>()!.OnStartMisiionClick();
        }
        Assert.True(player.Until(() => MultiplayerScript.instance.Phase == MatchPhase.Play && (kind != "Glory" || COrvikGloryModeGameManager.instance!.gloryModePhotonHelper.MayPlay), 60));
        return new GameState(run.World);
    }
}

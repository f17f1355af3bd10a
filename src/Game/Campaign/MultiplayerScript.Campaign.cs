using Vostrel.Engine;

namespace Vostrel.Game;

// What the match controller does for a mission: rifle, shots, sounds and the way out, but no opponent and no rounds.
public sealed partial class MultiplayerScript
{
    /// <summary>Passes a hit on to the character that the object belongs to, if any.</summary>
    public static void CheckForParent(SceneObject struck) => struck.GetInParents<CMissionNPC>()?.OnBeingShot();

    internal void BeginMission(Main manager, BotAI bot)
    {
        (mainScriptRef, botAIScriptRef, isSinglePlayer) = (manager, bot, true);
        // Play begins as after the banner of a round.
        roundStarted = true;
        energyDecreText.Object.SetActive(false);
        Main.playerServerStatus = true;
        Main.ChooseHelp(Main.playerStats.totalWins);
        bulletTrailEnemy.SetActive(false);
        bulletTrail.SetActive(false);
        manager.SaveArmorOwnedData();
        Main.achievements.levelUp = false;
        Main.SetGamePlayOn(true);
        ApplySoundSwitches();
        Main.IsLevelChosen = false;
        loadLevel(manager.GetLevelEnvironmentId());
    }

    internal void StepMission()
    {
        RestoreSoundAfterAdvertisement();
        OpenLoadingScreen();
        if (Main.exitToMenu || backButtonClicked)
        {
            LeaveMission();
            return;
        }
        if (!bundleLoadSuccess)
            return;
        if (!doonceloadAfterABSuccess)
        {
            doonceloadAfterABSuccess = true;
            SetUpMission();
        }

        StepSoldiers();
        StepWonMission();
        StepBullets();
        HideGunWhenIdle();
    }

    /// <summary>Sets up the match for a mission. The rifles and the kill cam need a duel's two soldiers, but these stay hidden.</summary>
    private void SetUpMission()
    {
        MakeSoldiers();
        setupLevelAfterAssetBundleLoading();
        CMissionGameManager.instance.currentMissionObj?.Lighting.Set(World.Atmosphere);
        SetUpEnemyPositionInMissions();
        bulletProjectile = MakeBullet();
        bulletProjectileEnemy = MakeBullet();
        CalculateTotalHealth();
        bloodOnEnemyObj.SetActive(false);

        Main.SaveEnergy();

        scopeQuadObj.SetActive(false);
        botAIScriptRef.SelectAILevelVer2();
        StartGunAnimation();
        updateSkin();
        updateSkinOpponent();
        foreach (var unseen in (ReadOnlySpan<SceneObject>)[soldierPlayerObj, soldierEnemyObj, PlayerShadow, OpponentShadow])
            unseen.SetActive(false);
    }

    private void StepWonMission()
    {
        if (!Main.youKilledOpponent)
            return;
        reload = false;
        if (gameoverdelaytimer >= KillWait)
        {
            Main.youKilledOpponent = false;
            gameoverdelaytimer = 0;
            displayWinMessage = true;
            displayWinMessageCounter = 0;
            return;
        }
        gameoverdelaytimer += Time.Delta;
    }

    private void LeaveMission()
    {
        CMissionGameManager.instance.KeepWin();
        Main.scopeTutorialOn |= Main.playerStats.totalWins < Main.winsUntilScopeTutorial + 2 && Lessons.IsScopeDue;
        destroyAssets();
        GoToMenu();
        // The player goes back to the campaign, not to the upgrades.
        Main.fromInGameToMenu = false;
        Main.returnsToCampaign = true;
        // The scene runs on until the next one is there, and these need what has just been destroyed.
        IsEnabled = inGameMenuRefScript.IsEnabled = MultiPlayerCamera.instance.IsEnabled = false;
        CMissionGameManager.instance.IsEnabled = CMissionUIManager.instance.IsEnabled = false;
    }

    private void HitInMission(SceneObject struck)
    {
        playLargeBloodFX();
        NoteArea(struck);
        CheckForParent(struck);
    }

    private static void HearShotInMission() => CMissionGameManager.instance.OnShotFired();
}

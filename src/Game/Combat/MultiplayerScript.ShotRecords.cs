namespace Vostrel.Game;

// Statistics of the shots in a match, and the missions and stars that they count for.
public sealed partial class MultiplayerScript
{
    public ref int thisLevelShotsFiredCount => ref _progress.thisLevelShotsFiredCount;
    public ref int thisLevelShotshitCount => ref _progress.thisLevelShotshitCount;
    public ref int thisLevelHeadShotsCount => ref _progress.thisLevelHeadShotsCount;
    public ref int thisLevelTorsoShotsCount => ref _progress.thisLevelTorsoShotsCount;
    public ref int thisLevelLimbsShotsCount => ref _progress.thisLevelLimbsShotsCount;
    public ref int thisLevelPelvisShotsCount => ref _progress.thisLevelPelvisShotsCount;
    public ref int thisLevelHeartShotsCount => ref _progress.thisLevelHeartShotsCount;
    public ref int thisLevelLungsShotsCount => ref _progress.thisLevelLungsShotsCount;

    /// <summary>Kills in this match.</summary>
    public ref int HighestKills => ref _progress.HighestKills;

    // Where the shot that is being counted struck. Only the first is read.
    public bool lastShotHeadShot;
    public bool lastShotBodyShot;
    public bool lastShotLimbsShot;

    /// <summary>No head or torso was hit in this match.</summary>
    public ref bool onlyLimbsShot => ref _progress.onlyLimbsShot;

    /// <summary>The player has hit the opponent while at full health.</summary>
    public ref bool newScoreFirstBlood => ref _progress.newScoreFirstBlood;

    /// <summary>The player has killed the opponent without first blood.</summary>
    public ref bool newScoreComeBackKill => ref _progress.newScoreComeBackKill;

    /// <summary>The player has killed faster than ever before.</summary>
    public ref bool newScorefastestKill => ref _progress.newScorefastestKill;

    private static bool IsTorsoCounted => !Main.tutorialFirstPlayOnEnd && !Main.tutorialOn;

    /// <summary>Counts every hit on a body, even on a dead one.</summary>
    private void CountAnyHit()
    {
        Report(ShotMissions.ForConditions(distanceOffset, windOffset));
        lastShotHeadShot = false;
        lastShotBodyShot = false;
        lastShotLimbsShot = false;
    }

    private void CountHit(BodyArea area)
    {
        var stats = Main.playerStats;
        thisLevelShotshitCount++;
        Report(ShotMissions.ForHit(hitstring));
        if (area != BodyArea.Torso || IsTorsoCounted)
            Report(ShotStars.ForHit(area));
        switch (area)
        {
            case BodyArea.Head:
                if (IsGlory)
                    stats?.AddTotalHeadShotsinGlory(1);
                else
                    stats?.AddTotalHeadShots(1);
                lastShotHeadShot = true;
                onlyLimbsShot = false;
                thisLevelHeadShotsCount++;
                break;

            case BodyArea.Torso:
                stats?.AddTotalBodyShots(1);
                lastShotBodyShot = true;
                onlyLimbsShot = false;
                CountTorsoHit();
                break;

            default:
                stats?.AddTotalLimbsShot(1);
                lastShotLimbsShot = true;
                thisLevelLimbsShotsCount++;
                break;
        }
        if (Main.playerHealth == Main.playerMaxHealth)
            newScoreFirstBlood = true;
    }

    private void CountTorsoHit()
    {
        switch (hitstring)
        {
            case "Pelvis":
                Stored.SetBool("hitgroin", true);
                thisLevelPelvisShotsCount++;
                break;
            case "Lf_Chest":
                thisLevelHeartShotsCount++;
                break;
            case "Rt_Chest":
                thisLevelLungsShotsCount++;
                break;
            default:
                thisLevelTorsoShotsCount++;
                break;
        }
    }

    private void CountKill(BodyArea area)
    {
        var stats = Main.playerStats;
        if (Main.steadyPillOn)
            Report(ShotMissions.ForKillWithPill());
        if (Main.thermalOn)
            Report(ShotMissions.ForKillWithThermal());
        if (!newScoreFirstBlood)
            newScoreComeBackKill = true;

        if (thisLevelShotshitCount >= 2)
            stats?.AddInjuredEnemyKills(1);
        HighestKills++;
        if (IsGlory)
            stats?.AddTotalKillsinGlory(1);
        else
            stats?.AddTotalKills(1);

        if (hitstring == "Pelvis")
            Stored.SetBool("killgroin", true);
        Report(ShotMissions.ForKill(hitstring));
        var isUnhurt = Main.playerHealth == Main.playerMaxHealth;
        Report(ShotStars.ForKill(area, onlyLimbsShot, isUnhurt));
        if (isUnhurt)
            Report(ShotMissions.ForUnhurtKill());
        Report(ShotMissions.ForAnyKill());
    }

    private void CountKillTime()
    {
        if (Main.showWindDistancetutorial)
            CountTutorialStep();
        if (Main.playerStats is { } stats
            && Main.playerShotTime < stats.fastestKillTime
            && stats.totalGamesPlayed >= 3
            && !Main.showWindDistancetutorial)
        {
            newScorefastestKill = true;
            stats.SetFastestKillTime(Main.playerShotTime);
        }
    }

    private void CountTutorialStep()
    {
        if (roundCount == 1)
            Main.CountTutorialStep(LessonStart.Wind);
        else if (roundCount == 2)
            Main.CountTutorialStep();
    }

    private static void Report(IEnumerable<MissionReport> reports)
    {
        foreach (var report in reports)
            Main.menuAchievements.Take(report);
    }

    private static void Report(IEnumerable<StarReport> reports)
    {
        foreach (var (step, type, id) in reports)
        {
            if (step == MissionStep.Complete)
                Main.achievements.SetAchievement(type, id);
            else if (step == MissionStep.Advance)
                Main.achievements.UpdateAchievement(type, id, 0);
            else
                Main.achievements.ResetAchievement(type, id);
        }
    }

    /// <summary>Fires in a mission if the trigger has been pressed. A shot takes no health: the character that it hits reacts, and all of them hear it.</summary>
    private void checkKillMissions()
    {
        if (!doubleTapStatus || shootBulletStatus)
            return;

        // People walk among walls here, and a wall stops the bullet.
        if (Fire(out var hit) && startShootingStatus && Content.Maps.HasLineOfSight(Content.Maps.Mission, storedBulletRay.Origin, hit.Point))
        {
            bulletHitPoint = hit.Point;
            HitInMission(hit.Object);
            startShootingStatus = false;
        }
        else
            ShowMiss(isNear: false);
        HearShotInMission();
    }
}

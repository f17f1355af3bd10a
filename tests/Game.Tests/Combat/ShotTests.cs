using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class ShotTests
{
    [Theory]
    [InlineData("Head", new int[0], 73, 27)]
    [InlineData("Lf_Chest", new int[0], 47, 63)]
    [InlineData("Lf_Wrist", new int[0], 100, 60)]
    [InlineData("Rt_Shin", new[] { 9 }, 25, 93)]
    [InlineData("Torso", new[] { 2, 5 }, 100, 40)]
    [InlineData("Head", new int[0], 96, 10)]
    [InlineData("Head", new int[0], 100, 0)]
    public void ArmourAndPowerDecideTheDamage(string place, int[] armour, int power, int left)
    {
        using var range = new ShootingRange();
        Main.playerPower = power;
        foreach (var level in armour)
            Main.OpponentArmorOwnedData[level, (int)Ballistics.AreaOf(place)!] = 1;

        range.Shoot(place);

        Assert.Equal(left, Main.opponentHealth);
        Assert.Equal(left == 0, Main.youKilledOpponent);
    }

    [Theory]
    [InlineData(Main.STANCE_STAND)]
    [InlineData(Main.STANCE_CROUCH)]
    [InlineData(Main.STANCE_PRONE)]
    public void EveryPlaceOfTheBodyCanBeHitInEveryStance(int stance)
    {
        using var range = new ShootingRange(() => Main.OpponentStanceOwned[stance] = 1);
        Main.playerPower = 0;
        range.Match.PlayIdleAnimation(2);
        range.Step(1 / 60f);

        foreach (var area in range.Match.soldierEnemyObj.Get<SoldierColliderObjectScript>()!.colliderObjects)
        {
            range.Shoot(area.Name);
            Assert.Equal(area.Name, range.Match.hitstring);
        }

        Assert.Equal((17, 1, 4, 12), (
            range.Match.thisLevelShotshitCount,
            range.Match.thisLevelHeadShotsCount,
            range.Match.thisLevelTorsoShotsCount + range.Match.thisLevelPelvisShotsCount + range.Match.thisLevelHeartShotsCount + range.Match.thisLevelLungsShotsCount,
            range.Match.thisLevelLimbsShotsCount));
    }

    [Theory]
    [InlineData(BodyArea.Head, 80, 0)]
    [InlineData(BodyArea.Torso, 80, 20)]
    [InlineData(BodyArea.Limbs, 15, 9)]
    public void AGloryHitTakesAShareOfWhatIsLeft(BodyArea area, int health, int left) => Assert.Equal(left, Ballistics.AfterGloryHit(area, health));

    [Fact]
    public void TwoMissesInARowBringHelp()
    {
        using var range = new ShootingRange();
        Main.playerPower = 0;

        range.Shoot(null);
        range.Shoot("Torso");
        range.Shoot(null);
        Assert.False(Main.assistWindDistanceOn);
        Assert.True(range.Match.bulletHitMissOn);

        // From then on, every second miss in a row brings the help back.
        for (var help = 0; help < 2; help++)
        {
            range.Shoot(null);
            Assert.True(Main.assistWindDistanceOn);
            Main.assistWindDistanceOn = false;
            range.Shoot(null);
            Assert.False(Main.assistWindDistanceOn);
        }
    }

    [Fact]
    public void APressDuringTheTracerIsFiredAfterIt()
    {
        using var range = new ShootingRange();
        Main.fireRate = 2;
        range.Press(null);
        range.Match.checkTargetKill();
        range.Press("Head");

        var seconds = 0f;
        while (Main.opponentHealth == 100 && seconds < 3)
        {
            range.Step(0.1f);
            seconds += 0.1f;
            range.Match.checkTargetKill();
            range.Match.updateBullet();
        }

        Assert.InRange(seconds, 2, 2.3f);
    }

    [Fact]
    public void AKillIsCountedOnce()
    {
        using var range = new ShootingRange();
        Main.playerPower = 50;
        Main.oneRoundTimeCounter = 12.5f;

        range.Shoot("Lf_Shin");
        Main.playerPower = 150;
        range.Shoot("Pelvis");
        range.Shoot("Head");

        Assert.True(range.Match.opponentDead);
        Assert.Equal(12.5f, Main.playerShotTime);
        Assert.Equal((1, 2, 0), (range.Match.HighestKills, range.Match.thisLevelShotshitCount, range.Match.thisLevelHeadShotsCount));
        Assert.Equal((1, 1, 1), (range.Settings.GetInt("killgroin"), range.Settings.GetInt("totalKills"), range.Settings.GetInt("injuredkills")));
        Assert.True(range.Match.newScoreFirstBlood);
        Assert.False(range.Match.newScoreComeBackKill);
    }

    /// <summary>From the very first kill on.</summary>
    [Theory]
    [InlineData("Head", "HEADSHOT")]
    [InlineData("Lf_Chest", null)]
    [InlineData("Rt_Shin", "KNEE_SHOT")]
    [InlineData("Rt_Wrist", "ARM_SHOT")]
    public void TheNarratorNamesNoPlaceThatWasNotHit(string place, string? line)
    {
        using var range = new ShootingRange();
        range.Match.narrator = new SceneObject("Narrator").Add<AudioSource>();
        range.Shoot(place);

        range.Match.playHeadShotVO();

        Assert.Equal(line, range.Match.narrator.Clip?.Name["English ".Length..^2]);
    }

    [Fact]
    public void AStreakOfHitsEndsAtAnotherPlace()
    {
        Assert.Contains(new MissionReport(MissionStep.Advance, 1, NewAchievements.NEWACHV_GET_4_PELVIS_SHOT_INAROW), ShotMissions.ForHit("Pelvis"));
        Assert.Contains(new MissionReport(MissionStep.Restart, 1, NewAchievements.NEWACHV_GET_4_PELVIS_SHOT_INAROW), ShotMissions.ForHit("Rt_Shoe"));
        Assert.Contains(new MissionReport(MissionStep.Advance, 0, NewAchievements.NEWACHV_GET_1_HEART_SHOT), ShotMissions.ForHit("Lf_Chest"));
        Assert.DoesNotContain(ShotMissions.ForHit("Lf_Chest"), report => report is { Step: MissionStep.Advance, Mission: >= NewAchievements.NEWACHV_GET_2_HEAD_SHOT_INAROW });
    }

    [Fact]
    public void StarsFollowWhereTheOpponentIsHit()
    {
        var streak = new StarReport(MissionStep.Advance, Achievements.TYPE_TWO_STAR, Achievements.ACHV_5_HEADSHOTS_IN_ROW);
        Assert.Contains(streak, ShotStars.ForHit(BodyArea.Head));
        Assert.Contains(streak with { Step = MissionStep.Restart }, ShotStars.ForHit(BodyArea.Torso));
        Assert.Contains(streak with { Step = MissionStep.Restart }, ShotStars.ForHit(BodyArea.Limbs));

        var limbs = new StarReport(MissionStep.Complete, Achievements.TYPE_TWO_STAR, Achievements.ACHV_WIN_WITH_HANDLEG_SHOT);
        Assert.Contains(limbs, ShotStars.ForKill(BodyArea.Limbs, onlyLimbs: true, isUnhurt: false));
        Assert.DoesNotContain(limbs, ShotStars.ForKill(BodyArea.Limbs, onlyLimbs: false, isUnhurt: true));
    }

    [Theory]
    [InlineData(249.7f, 4, new int[0])]
    [InlineData(200, 5, new[] { NewAchievements.NEWACHV_GET_2_SHOTS_200_PLUS_DISTANCE, NewAchievements.NEWACHV_GET_2_SHOTS_PLUS_4_WIND })]
    [InlineData(300, -5, new[] { NewAchievements.NEWACHV_GET_2_SHOTS_250_PLUS_DISTANCE, NewAchievements.NEWACHV_GET_2_SHOTS_MINUS_4_WIND })]
    public void OnlyRoundDistancesAndStrongWindCount(float distance, float wind, int[] missions) =>
        Assert.Equal(missions, ShotMissions.ForConditions(distance, wind).Where(report => report.Tier == 0).Select(report => report.Mission));
}

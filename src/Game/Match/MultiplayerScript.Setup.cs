using System.Globalization;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Soldiers, bullets and counters, put in place once the level is there.
public sealed partial class MultiplayerScript
{
    /// <summary>The match is set up.</summary>
    public bool doonceloadAfterABSuccess;

    /// <summary>Template of both soldiers.</summary>
    public SceneObject soldierObj = null!;
    public SceneObject soldierPlayerObj = null!;
    public SceneObject soldierEnemyObj = null!;
    public SceneObject OpponentShadow = null!;
    public SceneObject PlayerShadow = null!;

    /// <summary>Template of both bullets.</summary>
    public SceneObject bulletObj = null!;
    public SceneObject bulletImpact = null!;
    public SceneObject bloodOnEnemyObj = null!;

    /// <summary>Never read.</summary>
    public RayHit? hitForAdjust;

    /// <summary>Play hasn't begun yet: the opponent's device may still send new positions, for the level that both have agreed on.</summary>
    public bool setEnemyPosition;

    public void setupAfterLoadLevelComplete()
    {
        MakeSoldiers();
        SetupLevel();
        SetCameraRotation();
        setupLevelAfterAssetBundleLoading();
        bulletProjectile = MakeBullet();
        bulletProjectileEnemy = MakeBullet();

        Array.Clear(winRoundIds);
        if (Main.tutorialOn)
        {
            setResultScreenStatus(false);
            roundStarted = false;
            GetPlayerGunModel()?.SetActive(false);
        }
        else
            SetRoundStarted(true);

        bloodOnEnemyObj.SetActive(false);
        SetWindDistance_v02();
        CountStart();
        // A duel between two players costs no energy until both are there.
        if (!mainScriptRef.IsDuelAhead)
            ChargeEnergy();

        scopeQuadObj.SetActive(false);
        if (Main.isSinglePlayer)
            botAIScriptRef.SelectAILevelVer2();
        StartGunAnimation();
        updateSkin();
        updateSkinOpponent();
        NoteOwnedAchievement();
        CountHelp();
        if (Main.tutorialOn)
            SetCurrentViewId(BINOCULOR_VIEW);
    }

    /// <summary>Turns the opponent towards the player.</summary>
    public void SetUpEnemyPositionInMissions() => soldierEnemyObj.LookAt(View.Position);

    /// <summary>Puts both soldiers where the first round begins.</summary>
    public void SetupLevel()
    {
        if (isSinglePlayer)
        {
            Main.playerStartWinMatches = Main.playerStats.totalWins;
            mainScriptRef.SetupLevelMultiplayer(false, false);
        }
        PlaceSoldiers(0);
        if (!isSinglePlayer)
            setEnemyPosition = true;
        CalculateTotalHealth();
        // Until now the silhouettes have shown the health of the last match.
        inGameMenuRefScript.resetSilhoutes();
    }

    private void PlaceSoldiers(int position)
    {
        soldierPlayerObj.Position = Main.playerPositionsArray[position];
        PlaceOpponent(position);
    }

    private void PlaceOpponent(int position)
    {
        var place = Main.enemyPositionArray[position];
        soldierEnemyObj.Position = isSinglePlayer ? place : NearestOfOpponentsPlaces(place);
        soldierEnemyObj.LookAt(View.Position);
    }

    /// <summary>In a duel the opponent's device sends his position. A cheat could name one out of reach, so the nearest spawn point counts.</summary>
    private Vector3 NearestOfOpponentsPlaces(Vector3 place)
    {
        var level = Levels.Of(mainScriptRef.GetLevelEnvironmentId());
        return (Main.playerServerStatus ? level.Far : level.Near)
            .OrderByDescending(known => known.X > mainScriptRef._leftEneXCap && known.X < mainScriptRef._rightEneXCap)
            .ThenBy(known => Vector3.DistanceSquared(known, place))
            .First();
    }

    private void MakeSoldiers()
    {
        soldierPlayerObj = soldierObj.Copy(active: true);
        soldierEnemyObj = soldierObj.Copy(active: true);
        soldierPlayerObj.Name = "Player soldier";
        soldierEnemyObj.Name = "Opponent soldier";
        Content.Soldier.DressAsOpponent(soldierEnemyObj);
        OpponentShadow.Get<FollowObject>()!.ObjectToFollow = soldierEnemyObj;
        PlayerShadow.Get<FollowObject>()!.ObjectToFollow = soldierPlayerObj;
        foreach (var part in soldierPlayerObj.Get<SoldierColliderObjectScript>()!.colliderObjects)
            part.SetActive(false);

        if (isSinglePlayer)
            ChooseComputerStance();
        Content.Soldier.WearArmour(soldierPlayerObj, Main.instance.ArmorOwnedData);
        Content.Soldier.WearArmour(soldierEnemyObj, Main.OpponentArmorOwnedData);
        InitGunObject();
        HideShadows(Player);
        HideShadows(Opponent);
        GetPlayerGunModel();
        InitializeGunsBarrelsScopeMagazine();
        SetScopeBarrelOfCameraGun();
        updateSkinCameraGun();
        PlayIdleAnimation(Player);
        PlayIdleAnimation(Opponent);
        bulletImpact.Position = new Vector3(0.12f, 1.48f, 1.26f);
        bulletImpact.SetParent(soldierEnemyObj);
        hitForAdjust = null;
    }

    private SceneObject MakeBullet()
    {
        var bullet = bulletObj.Copy(active: true);
        bullet.Position = Object.Position;
        bullet.Rotation = Object.Rotation;
        return bullet;
    }

    /// <summary>Picks the computer's stance. Against a beginner it stands; with more wins it may crouch, and later lie down, but not in Glory.</summary>
    private void ChooseComputerStance()
    {
        var chance = Main.thirtythreeOn ? 9 : World.Random.Range(0, 10);
        var stances = Main.OpponentStanceOwned;
        var mayLie = !Main.thirtythreeOn && !Main.sixtySixOn && !IsGlory;
        if (mayLie && chance <= 1)
            stances[Main.STANCE_PRONE] = 1;
        else if (Main.sixtySixOn ? chance <= 2 : mayLie && chance <= 4)
            stances[Main.STANCE_CROUCH] = 1;
    }

    private static void CountStart()
    {
        CountMatchStart();
        Main.thisGamechievedStars = 0;
        Main.alreadyAchievedStars = Main.achievements.achievedStars;
    }

    internal void ChargeEnergy()
    {
        if (!Lessons.AreFree && !mainScriptRef.isPlayingWithFriend())
            PayEnergy(noticeAfter: 8);
        Log.Write("ENERGy ANIM");
        Main.SaveEnergy();
    }

    /// <summary>Charges the energy that a match costs, and shows the amount for two seconds, unless the match is already over by then.</summary>
    internal void PayEnergy(float noticeAfter)
    {
        var cost = Main.GetMinimumEnergyRequired();
        Main.fuelCount = Math.Max(Main.fuelCount - cost, 0);
        energyDecreText.Value = string.Create(CultureInfo.InvariantCulture, $"-{cost}");
        World.Tweens.Call(noticeAfter, () => energyDecreText.Object.SetActive(Main.IsFighting), Object);
        World.Tweens.Call(noticeAfter + 2, () => energyDecreText.Object.SetActive(false), Object);
    }

    private void StartGunAnimation()
    {
        animGun = GetPlayerGunModel()?.Get<ClipPlayer>();
        _idleClip = GetPlayerGunAnim(GET_IDLE_ANIM);
        _idleToAimClip = GetPlayerGunAnim(GET_IDLE_TO_AIM);
        _aimToIdleClip = GetPlayerGunAnim(GET_AIM_TO_IDLE);
        if (animGun == null)
            return;
        animGun.Clip = animGun[_idleClip]?.Clip;
        animGun.Play(_idleClip);
    }

    private static void CountHelp()
    {
        if (Main.thirtythreeOn)
            Stored.SetInt("userHelpMatchCount", ++Main.userHelpMatchCount);
        if (Main.sixtySixOn)
            Stored.SetInt("userHelpMatchCount66", ++Main.userHelpMatchCount66);
    }
}

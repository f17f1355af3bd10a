using System.Numerics;
using Vostrel.Engine;
using static Vostrel.Game.CMissionNPC.TypeOfNPC;

namespace Vostrel.Game.Tests;

/// <summary>Every mission of the campaign, played by script from the menu to its end and back.</summary>
public sealed class MissionTests
{
    public static TheoryData<int> Missions => new(Enumerable.Range(0, MissionPlans.All.Length));

    private static CMissionGameManager Mission => CMissionGameManager.instance;

    [Theory]
    [MemberData(nameof(Missions))]
    public void GoodShotsWinItAndOpenTheNext(int mission)
    {
        using var run = new GameRun(prepare: settings => settings.SetInt("MissionLevelUnlocked", mission));
        var player = Start(run, mission, new ScriptedPlayer(run.World) { Opponent = FindEnemy, Target = "Torso" });

        Assert.True(player.Until(() => Mission.hasGameEnded, 300));
        // The mission already counts as won, since the player may close the window during the kill cam.
        var level = Main.GetMissionLevel();
        run.Step();
        Assert.True(run.World.Input.WantsCapture, "The pointer lies on the target.");
        var hidden = 0;
        player.Until(() =>
        {
            hidden += IsBehindSomebody(Mission.currentTarget!.Object) ? 1 : 0;
            return Mission.uiManager.MissionResultScreen.IsActive || Mission.uiManager.MissionResultScreenFailure.IsActive;
        }, 30);

        Assert.InRange(hidden, 0, 20);
        Assert.True(Mission.hasWonGame, $"{Mission.Defeat} {Mission.CurrentKillCtr} of {Mission.RequiredKills}, shots {Mission.multiplayerRef.thisLevelShotsFiredCount}");
        Assert.Equal((mission + 1, mission + 1), (level, Main.GetMissionLevel()));
        Assert.Equal(Mission.CurrentKillCtr, People.Count(person => person.IsWounded));
        var news = ScriptLocalization.Get(mission + 1 < Missions.Count ? $"Mission_{mission + 2}" : "Campaign won");
        Assert.Contains(Mission.uiManager.MissionResultScreen.GetAllBelow<Text>(), text => text.Value == news);
        player.Until(() => false, 2);
        ResultPageTests.AssertIsBesidePage(Mission.currentTarget!.Object);
        Leave(run, player);
    }

    /// <summary>Each hit has to be on a different man, so the wounded hide and the others stop where they can be seen.</summary>
    [Fact]
    public void TheWoundedGetOutOfSightAndTheOthersDoNot()
    {
        foreach (var plan in MissionPlans.All.Where(plan => plan.Mission.TargetKills > 1))
        {
            foreach (var role in plan.Cast.Where(role => role.Kind is ENEMY_TARGET or ENEMY_ZOZADI))
            {
                var stop = role.Stop ?? role.Way[^1];
                Assert.True(IsSeen(plan, stop), $"{plan.Mission.MissionName}: {stop}");
                Assert.False(IsSeen(plan, role.Hideout[^1]), $"{plan.Mission.MissionName}: {role.Hideout[^1]}");
                Assert.All(role.Way.Append(stop), place => Assert.True(IsFree(place, role.Hideout), $"{plan.Mission.MissionName}: {place}"));
            }
        }

        static bool IsSeen(MissionPlan plan, Waypoint place) =>
            Content.Maps.HasLineOfSight(Content.Maps.Mission, plan.Eye, CMissionLoader.OnGround([place])[0] + new Vector3(0, 1.65f, 0));

        // Nobody runs through a container.
        static bool IsFree(Waypoint from, Waypoint[] hideout)
        {
            var (corners, path) = (CMissionLoader.OnGround(hideout), new List<Vector3>());
            var start = CMissionLoader.OnGround([from])[0];
            CMissionLoader.Route(corners).FindPath(start, corners[^1], path);
            var chest = Vector3.UnitY;
            return path.Prepend(start).Zip(path).All(way => Content.Maps.HasLineOfSight(Content.Maps.Mission, way.First + chest, way.Second + chest));
        }
    }

    /// <summary>The lock lights up at the limit of the mission's own view, and the HUD doesn't say that an enemy has fired.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void NeitherLimitsNorShotsOfTheLastDuelAreLeft(int way)
    {
        using var run = new GameRun();
        (Main.lockPlaneLeftX, Main.lockPlaneRightX, Main.enemyFirstShotFired) = (-30, 180, true);
        var player = Start(run, 0, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !MultiPlayerCamera.instance.multiplayerStartPosError && Mission.multiplayerRef.binoCularStatus, 5);
        var view = MultiPlayerCamera.instance.Object;
        var hud = Mission.multiplayerRef.inGameMenuRefScript;
        var lockSign = (way > 0 ? hud.rightLimit : hud.leftLimit).Object.Get<CanvasGroup>()!;

        for (var (step, last) = (0, float.NaN); step < 600 && lockSign.Alpha == 0; step++)
        {
            last = view.Euler.Y;
            run.World.Input.MovePointer(run.World.Screen.Center, new Vector2(way * 10, 0));
            run.Step();
            Assert.Equal(lockSign.Alpha > 0, view.Euler.Y == last);
        }
        Assert.True(lockSign.Alpha > 0);
        Assert.False(hud.intelCanvas.IsEnabled);
    }

    /// <summary>Through the scope of a worn rifle, the eye sways by more than a metre.</summary>
    [Fact]
    public void AfterEachLookThroughTheScopeTheEyeIsBackInItsPlace()
    {
        using var run = new GameRun(prepare: settings => settings.SetInt("numMatchesStabilitySS0", 30));
        var player = Start(run, 0, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);
        var eye = MultiPlayerCamera.instance.Object;

        Mission.multiplayerRef.inGameMenuRefScript.handleScopeButton();
        Assert.True(player.Until(() => Vector3.Distance(eye.Position, Mission.StartCamPos) > 1, 9));
        Mission.multiplayerRef.inGameMenuRefScript.handleScopeOutButton();
        Assert.True(player.Until(() => !Mission.multiplayerRef.scopeStatus, 5));
        run.Step();
        Assert.Equal(Mission.StartCamPos, eye.Position);
    }

    [Fact]
    public void TheSecondBuyerStopsForAWhileBeforeHeIsGone()
    {
        using var run = new GameRun();
        var player = Start(run, 4, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);

        // A second hit on the same man doesn't count again.
        Fire(run, People[0], "Torso");
        Fire(run, People[0], "Torso");
        Assert.True(player.Until(() => Mission.Warning == "Mission_Leaving", 5));
        // Another shot doesn't change the warning, not even for a frame.
        Fire(run, People[0], "Torso");
        Assert.Equal(ScriptLocalization.Get("Mission_Leaving"), Mission.uiManager.WarningText.Value);
        Assert.False(player.Until(() => Mission.hasGameEnded || Mission.Warning != "Mission_Leaving", 20));
        Assert.True(player.Until(() => Mission.hasGameEnded, 15));
        Assert.Equal(("Mission_Escaped", 1), (Mission.Defeat, Mission.CurrentKillCtr));
        Leave(run, player);
    }

    [Fact]
    public void WonAgainItOpensNoOther()
    {
        using var run = new GameRun(prepare: settings => settings.SetInt("MissionLevelUnlocked", 4));
        // The clock gives 40 seconds, and waits for the briefing.
        var player = Start(run, 2, new ScriptedPlayer(run.World) { Target = null }, reading: 50);
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);

        var snipers = People.FindAll(person => person.CurrentNPC == ENEMY_ZOZADI);
        Fire(run, snipers[0], "Head");
        Fire(run, snipers[1], "Lf_Shin");
        Assert.True(player.Until(() => Mission.hasGameEnded, 60));

        Assert.Equal((true, 4), (Mission.hasWonGame, Main.GetMissionLevel()));
        Assert.True(player.Until(() => Mission.uiManager.MissionResultScreen.IsActive, 30));
        Assert.StartsWith("English KNEE_SHOT", Mission.multiplayerRef.narrator.Clip?.Name);
        // He lies on his container, not half over its edge.
        var head = snipers[1].Object.FindBelow("Head")!.Position;
        Assert.InRange(head.Y - Content.Maps.GroundHeight(Content.Maps.Mission, head.X, head.Z, head.Y), 0, 0.5f);
        Leave(run, player);
    }

    /// <summary>The clock still runs then, and a stray shot can lose the mission.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void LeavingAfterTheLastHitKeepsTheWinUnlessAStrayShotHasLostIt(bool closesWindow, bool isStray)
    {
        using var run = new GameRun(prepare: settings => settings.SetInt("MissionLevelUnlocked", 2));
        var player = Start(run, 2, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);

        var enemies = People.FindAll(person => person.CurrentNPC != CIVILIAN);
        Assert.True(enemies.Count > Mission.RequiredKills);
        enemies.ForEach(enemy => Fire(run, enemy, "Torso"));
        run.Step();
        Assert.Equal(("2 / 2", false), (Mission.uiManager.CountText.Value, Mission.hasGameEnded));
        if (isStray)
            Fire(run, Person(CIVILIAN), "Torso");
        if (closesWindow)
        {
            run.World.TryEnd();
        }
        else
        {
            var hud = Mission.multiplayerRef.inGameMenuRefScript;
            hud.handleBackButton();
            Assert.True(player.Until(() => hud.quitPopupObject.IsActive, 5));
            Assert.Equal(ScriptLocalization.Get("Leave won mission?"), hud.quitPopupText.Value);
            hud.handleBackPopupYesButton();
            ReachMenu(run, player);
            Assert.True(Main.returnsToCampaign);
        }

        Assert.Equal(isStray ? 2 : 3, Main.GetMissionLevel());
    }

    [Theory]
    [MemberData(nameof(Missions))]
    public void WhoeverNeverFiresLosesIt(int mission)
    {
        using var run = new GameRun(prepare: settings => settings.SetInt("MissionLevelUnlocked", mission));
        var player = Start(run, mission, new ScriptedPlayer(run.World) { Target = null });
        Assert.All(People.Where(person => person.CurrentNPC == ENEMY_TARGET), target =>
            Assert.True(Camera.Main!.ToScreen(target.Object.Position).Y > run.World.Screen.Height * 0.2f, "The briefing's caption covers him."));

        AssertNobodyWalksThroughAnother(player, 400);
        Assert.False(Mission.hasWonGame);
        Assert.True(Mission.uiManager.MissionResultScreenFailure.IsActive);
        Assert.Equal(mission, Main.GetMissionLevel());
        Leave(run, player);
    }

    [Theory]
    [MemberData(nameof(Missions))]
    public void WhoeverMissesSeesEverybodyRunButNobodyThroughAnother(int mission)
    {
        using var run = new GameRun();
        var player = Start(run, mission, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);

        Mission.OnShotFired();
        AssertNobodyWalksThroughAnother(player, 80);
    }

    /// <summary>These two targets walk farthest to the right and to the left.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void ATargetWaitsForTheBriefingAndCanBeHitUntilHeLeaves(int mission)
    {
        using var run = new GameRun();
        var player = Start(run, mission, new ScriptedPlayer(run.World) { Opponent = FindEnemy, Target = null }, reading: 200);

        Assert.False(player.Until(() => Mission.Warning != "", 60));
        Assert.True(player.Until(() => Person(ENEMY_TARGET).movementScript.SecondsLeft < 15, 200));
        player.Target = "Torso";
        Assert.True(player.Until(() => Mission.hasGameEnded, 60));
        Assert.True(Mission.hasWonGame, Mission.Defeat);
    }

    [Theory]
    [InlineData(HOSTAGE, 3, "Mission_HostageHit")]
    [InlineData(CIVILIAN, 1, "Mission_CivilianHit")]
    public void TheInnocentAreNotToBeHitAndAreSeenToFall(CMissionNPC.TypeOfNPC kind, int mission, string defeat)
    {
        using var run = new GameRun();
        var player = Start(run, mission, new ScriptedPlayer(run.World) { Opponent = () => Person(kind).Object, Target = null });

        Assert.True(player.Until(() => Person(kind).movementScript.currentWaypointIndex == 1, 60));
        player.Target = "Head";
        Assert.True(player.Until(() => Mission.hasGameEnded, 60));

        Assert.Equal((false, 0, defeat), (Mission.hasWonGame, Mission.CurrentKillCtr, Mission.Defeat));
        var place = Person(kind).Object.Position;
        Assert.False(player.Until(() => Mission.uiManager.MissionResultScreenFailure.IsActive, 1));
        Assert.True(run.World.Input.WantsCapture, "The pointer lies on him.");
        Assert.Equal((true, place), (Person(kind).CurrentAnimator!.IsIn("standdeath"), Person(kind).Object.Position));
        Assert.True(player.Until(() => Mission.uiManager.MissionResultScreenFailure.IsActive, 1));
        player.Until(() => false, 2);
        Assert.False(run.World.Input.WantsCapture);
        ResultPageTests.AssertIsBesidePage(Person(kind).Object);
        var hands = new[] { "Lf_Wrist", "Rt_Wrist" }.Select(hand => Person(kind).Object.FindBelow(hand)!.Position).ToArray();
        Assert.Equal(kind == HOSTAGE, Vector3.Distance(hands[0], hands[1]) < 0.2f);
        Leave(run, player);
    }

    [Fact]
    public void AShotMakesEverybodyRunAndTheTargetEscape()
    {
        using var run = new GameRun();
        var player = Start(run, 1, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);

        // A container stands in front of this worker, and all hear the shot.
        var worker = People.Find(person => person.CurrentNPC == CIVILIAN)!;
        worker.movementScript.Halt();
        worker.Object.Position = CMissionLoader.OnGround([new(-13.8f, 162.8f)])[0];
        Fire(run, worker, "Torso");
        player.Until(() => false, 0.5f);
        Assert.All(Mission.currentMissionObj!.lst_Of_NPC, person => Assert.True(person.CurrentAnimator!.IsIn(Content.People.Running)));
        Assert.Equal("Mission_Fleeing", Mission.Warning);
        Assert.True(Mission.multiplayerRef.Impact.IsPlaying, "Nobody hears that the container was hit.");

        Assert.True(player.Until(() => Mission.hasGameEnded, 15));
        Assert.Equal("Mission_Escaped", Mission.Defeat);
        Leave(run, player);
    }

    /// <summary>Through the scope, a man who was gone within a tenth of a second would seem to vanish.</summary>
    [Fact]
    public void ASniperWhoHearsAShotCanBeFollowedToWhereHeAimsAgain()
    {
        using var run = new GameRun();
        var player = Start(run, 2, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);
        var sniper = Person(ENEMY_ZOZADI);
        var place = sniper.Object.Position;

        Fire(run, Person(ENEMY_TARGET), "Torso");
        player.Until(() => false, 0.25f);
        Assert.InRange(Vector3.Distance(place, sniper.Object.Position), 0.1f, 0.5f);
        player.Until(() => false, 3);
        var aim = Vector3.Normalize(Mission.StartCamPos - sniper.Object.Position);
        Assert.Equal(1, Vector3.Dot(aim, sniper.Object.Forward), 0.001f);

        // He stands still when he hears another one.
        Fire(run, Person(ENEMY_TARGET), "Torso");
        Assert.False(sniper.CurrentAnimator!.IsIn(Content.People.Running));
    }

    [Fact]
    public void ATargetThatIsLeftAloneLeavesAfterAWarning()
    {
        using var run = new GameRun();
        var player = Start(run, 4, new ScriptedPlayer(run.World) { Target = null });

        Assert.True(player.Until(() => Mission.Warning.Length > 0, 400));
        Assert.Equal("Mission_Leaving", Mission.Warning);
        Assert.False(player.Until(() => Mission.hasGameEnded, 25));
        Assert.True(player.Until(() => Mission.hasGameEnded, 10));
        Leave(run, player);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryWayOutLeadsBackToTheCampaign(bool quits)
    {
        using var run = new GameRun(prepare: _ =>
        {
            Main.SkipLessons();
            World.Current.Settings.SetInt("MissionLevelUnlocked", 3);
        });
        var player = Start(run, 1, new ScriptedPlayer(run.World) { Target = null });
        var wayBack = Mission.uiManager.MissionStartScreen.FindBelow("Campaign")!.Rect!.WorldBounds;

        (Main.firstTimeForMenu, Main.DoneLoadingNotifications) = (false, true);
        if (quits)
            Mission.multiplayerRef.backButtonClicked = true;
        else
            MissionResultScreenScript.GoHome();
        ReachMenu(run, player);

        var pages = UIManager.S_UIManager!;
        Assert.True(player.Until(() => pages.isShowingPage(UIPage.EUIPageId.CAMPAIGN), 10));
        Assert.Equal(3, Main.instance.CurrentMission!.MissionID);
        var campaign = pages.GetPageByEnum(UIPage.EUIPageId.CAMPAIGN)!.Object;
        Assert.Equal(4, campaign.GetAllBelow<Text>().Count(text => text.Object.IsActive && text.Value.StartsWith("Win mission", StringComparison.Ordinal)));
        // A second click in the same place must not lead back here.
        Assert.True(wayBack.Z < campaign.FindBelow("Start")!.Rect!.WorldBounds.X);

        // As after the next start, with all missions won.
        Main.instance.CurrentMission = null;
        run.Settings.SetInt("MissionLevelUnlocked", MissionPlans.All.Length);
        campaign.Get<CampaignScript>()!.SetUpPage();
        Assert.Equal(MissionPlans.All[^1].Mission.MissionID, Main.instance.CurrentMission?.MissionID);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThermalVisionShowsThePeopleAndEndsWithTheMission(bool isLost)
    {
        using var run = new GameRun();
        var player = Start(run, 1, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);

        Mission.multiplayerRef.inGameMenuRefScript.handleThermalButton();
        player.Until(() => false, 0.1f);
        Assert.All(Mission.Characters, person => Assert.Contains(person.GetAllBelow<MeshRenderer>(), skin => skin.Override == Shading.ThermalHot));
        // Everybody glows, so no hint on the way here may say that the enemy does.
        for (Main.sessionCount = 0; Main.sessionCount < 6; Main.sessionCount++)
            Assert.NotEqual("DuelHint_4", LoadingScene.Hint);
        // The charge may complete a daily mission, but not this one.
        Mission.multiplayerRef.PlayDisplayNotification(1, NewAchievements.NEWACHV_USE_2_THERMALS);
        Assert.DoesNotContain(Mission.multiplayerRef.notificationDisplayPanel.GetAllBelow<Text>(), text => text.Value == ScriptLocalization.Get("Mission complete"));

        if (isLost)
        {
            Fire(run, Person(CIVILIAN), "Torso");
            Assert.True(player.Until(() => Mission.uiManager.MissionResultScreenFailure.IsActive, 3));
            run.Step(2);
            Assert.DoesNotContain(Person(CIVILIAN).Object.GetAllBelow<MeshRenderer>(), skin => skin.Override == Shading.ThermalHot);
        }
        Mission.multiplayerRef.backButtonClicked = true;
        ReachMenu(run, player);
    }

    /// <summary>After the last hit the clock runs out in fast-forward, while the scope comes up again by itself.</summary>
    [Theory]
    [InlineData(1 / 15f)]
    [InlineData(0.5f)]
    public void FastForwardSpeedsUpNeitherTheScopesSwayNorItsZoom(float frame)
    {
        using var run = new GameRun();
        var player = Start(run, 2, new ScriptedPlayer(run.World) { Target = null });
        player.Until(() => !Mission.multiplayerRef.roundStarted, 5);
        Mission.CurrentKillCtr = Mission.RequiredKills;
        Assert.True(player.Until(() => run.World.Time.Scale > 7, 10));

        Mission.multiplayerRef.inGameMenuRefScript.handleScopeButton();
        var (eye, least) = (MultiPlayerCamera.instance, 100f);
        for (var before = eye.angleEllipse; !Mission.hasGameEnded; before = eye.angleEllipse)
        {
            run.World.Step(frame);
            least = Math.Min(least, Camera.Main!.FieldOfView);
            Assert.InRange(eye.angleEllipse - before, -7, 0.4f);
        }
        Assert.InRange(least, Main.currentFovSS, 5);
    }

    private static void AssertNobodyWalksThroughAnother(ScriptedPlayer player, float seconds)
    {
        var closest = float.MaxValue;
        Assert.True(player.Until(() =>
        {
            for (var i = 0; i < People.Count; i++)
            {
                foreach (var other in People.Skip(i + 1))
                    closest = Math.Min(closest, Vector3.Distance(People[i].Object.Position, other.Object.Position));
            }
            return Mission.hasGameEnded;
        }, seconds));
        Assert.True(closest > 0.45f, $"Two people walk through each other, only {closest} apart.");
    }

    private static bool IsBehindSomebody(SceneObject victim)
    {
        var eye = Camera.Main!.Object.Position;
        var way = victim.FindBelow("Torso")!.Position - eye;
        return World.Current.Physics.Raycast(new Ray(eye, Vector3.Normalize(way)), way.Length(), 1 << Content.Soldier.HitLayer, out var hit)
            && victim.FindBelow(hit.Object.Name) != hit.Object;
    }

    private static List<CMissionNPC> People => Mission.currentMissionObj!.lst_Of_NPC;

    private static CMissionNPC Person(CMissionNPC.TypeOfNPC kind) => People.Find(person => person.CurrentNPC == kind)!;

    internal static ScriptedPlayer Start(GameRun run, int mission, ScriptedPlayer player, float reading = 0)
    {
        run.World.UsesBackgroundWork = false;
        GameProgram.Start(run.World, ModeSelection.Name);
        run.Step();
        run.Step();
        var menu = run.World.FindNamed("Mode selection")!.Get<ModeSelection>()!;
        menu.inputfield.Value = $"{mission}";
        menu.handleMissionGame();
        Assert.True(player.Until(() => Mission.Alive() != null && !Main.isLoadingOn, 30));
        player.Until(() => false, reading);
        Mission.uiManager.MissionStartScreen.FindBelow("Start")!.Get<Button>()!.Press();
        return player;
    }

    /// <summary>Shoots along the line to a part of somebody's body, whatever stands in between.</summary>
    private static void Fire(GameRun run, CMissionNPC person, string place)
    {
        var match = Mission.multiplayerRef;
        var eye = Camera.Main!.Object.Position;
        match.storedBulletRay = new Ray(eye, Vector3.Normalize(ScriptedPlayer.MiddleOf(person.Object.FindBelow(place)!) - eye));
        match.doubleTapStatus = match.startShootingStatus = true;
        for (match.shootBulletStatus = false; match.doubleTapStatus;)
            run.Step();
    }

    private static void Leave(GameRun run, ScriptedPlayer player)
    {
        run.World.Input.SetKey(Key.Escape, true);
        run.Step();
        run.World.Input.SetKey(Key.Escape, false);
        ReachMenu(run, player);
    }

    /// <summary>Waits for the menu, where nothing of the mission may be left.</summary>
    private static void ReachMenu(GameRun run, ScriptedPlayer player)
    {
        Assert.True(player.Until(() => logicScript.instance.Alive() != null && !Main.isLoadingOn && !run.World.Sound.IsPaused, 30));
        Assert.Equal((false, false, false, false), (Main.MissionBasedGamePlay, Main.gamePlayOn, Main.isSinglePlayer, Main.exitToMenu));
        Assert.Equal((false, 1), (Main.thermalOn, run.World.Time.Scale));
        Assert.Equal(0, run.World.ErrorCount);
    }

    /// <returns>An enemy with a clear line of fire, preferably one who stands still.</returns>
    internal static SceneObject? FindEnemy()
    {
        var eye = Camera.Main!.Object.Position;
        return Mission.currentMissionObj!.lst_Of_NPC
            .Where(person => person.CurrentNPC is ENEMY_TARGET or ENEMY_ZOZADI && CanBeHit(person.Object))
            .OrderBy(person => person.CurrentNPC == ENEMY_TARGET)
            .FirstOrDefault()?.Object;

        bool CanBeHit(SceneObject person)
        {
            var place = person.FindBelow("Torso")!.Position;
            var ray = new Ray(eye, Vector3.Normalize(place - eye));
            return World.Current.Physics.Raycast(ray, 2000, 1 << Content.Soldier.HitLayer, out var hit) && person.FindBelow(hit.Object.Name) == hit.Object
                && Content.Maps.HasLineOfSight(Content.Maps.Mission, eye, hit.Point);
        }
    }
}

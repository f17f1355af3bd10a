using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

/// <summary>Where the camera is during play, after the player's death and after a kill.</summary>
public sealed class CameraTests
{
    [Theory]
    [InlineData(Main.DESERT_LEVEL, 33, 15, 100)]
    [InlineData(Main.SNOW_LEVEL, 66, 15, 100)]
    [InlineData(Main.DESERT_LEVEL, 0, 30, 100)]
    [InlineData(Main.SNOW_LEVEL, 0, 15, 80)]
    [InlineData(Main.RUINS_LEVEL, 0, 20, 100)]
    public void ItHangsOverTheMapOppositeOnBothSides(int level, int band, float height, float depth)
    {
        using var played = new QuietMatch();
        (Main.thirtythreeOn, Main.sixtySixOn) = (band == 33, band == 66);
        Main.instance.SetLeveEnvironmentlId(level);
        var (player, opponent) = (played.Match.soldierPlayerObj.Position, played.Match.soldierEnemyObj.Position);

        foreach (var isHost in new[] { true, false })
        {
            Main.playerServerStatus = isHost;
            played.Play(1 / 60f);
            var place = new Vector3(player.X / 2, opponent.Y + height, isHost ? depth : -depth);
            Assert.True(Vector3.Distance(place, MultiPlayerCamera.instance.Object.Position) < 0.01f);
        }
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void AHitThrowsOffTheAimOfHostAndGuestAlike(bool isHost, bool isByPerson)
    {
        using var played = new QuietMatch();
        Main.isSinglePlayer = !isByPerson;
        Main.instance.waitingForOpponentForSync = false;
        Main.playerServerStatus = isHost;
        played.Play(0.1f);
        var height = MultiPlayerCamera.instance.Object.Position.Y;

        Main.showFireHitStatus = true;
        played.Play(0.25f);
        Assert.Equal(isByPerson ? 1.2f : 0, MultiPlayerCamera.instance.Object.Position.Y - height, 0.15f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterAHitTheScopeIsBackAtItsHeight(bool isUpBefore)
    {
        using var played = new QuietMatch();
        Main.isSinglePlayer = Main.instance.waitingForOpponentForSync = false;
        played.Play(0.1f);
        var height = MultiPlayerCamera.instance.Object.Position.Y;

        if (isUpBefore)
            played.RaiseScope();
        Main.showBloodForPlayer = true;
        played.Play(0.1f);
        if (!isUpBefore)
            played.RaiseScope();
        played.Play(1);
        // The rest is sway.
        Assert.Equal(height, MultiPlayerCamera.instance.Object.Position.Y, 0.3f);
    }

    // The last case is the short kill cam after a head shot in Glory.
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(1, true)]
    public void EveryKillIsShownToItsEndAndTheMatchGoesOn(int style, bool isShort)
    {
        foreach (var isHost in new[] { true, false })
        {
            using var played = new QuietMatch();
            var (match, eye) = (played.Match, MultiPlayerCamera.instance);
            Main.playerServerStatus = isHost;
            played.World.Settings.SetInt("bulletcamindex", style - 1);
            Main.StanceOwned[Main.STANCE_CROUCH] = isHost ? 1 : 0;
            played.Play(0.1f);
            // Any more would cut the rifle open as it comes up to the eye.
            Assert.Equal(0.1f, Camera.Main!.Near);
            played.RaiseScope();
            Kill(played);
            if (isShort)
            {
                // Switched off, since it needs a room's clock.
                COrvikGloryModeGameManager.Build();
                Main.instance.gloryModeManager!.gloryModePhotonHelper.IsEnabled = false;
            }
            Main.instance.isGloryModeOn = isShort;
            match.headShot = isShort;
            Assert.Equal(style, eye.whichBulletCamToChoose);

            // A hit that the player has just taken neither reddens the picture nor makes him pant.
            if (!isShort)
            {
                played.Hud.triggerHurtCanvas();
                Main.showBloodForPlayer = true;
                played.Play(0.1f);
                Assert.False(played.Hud.hurtCanvas.IsEnabled || eye.playInhaleSoundStatus);
            }

            // The opponent falls when the bullet arrives, and is in the frame from then on.
            played.Until(() => eye.gobackafterkill);
            Assert.Equal(1, match.roundCount);
            // The scope cuts away what is near, and here that would be the ground or the bullet.
            Assert.InRange(Camera.Main!.Near, 0, 0.1f);
            played.Play(1.5f);
            Assert.True(eye.cameraCloseAnim);
            var seen = Camera.Main!.ToScreen(match.GetOpponentPosition() + Vector3.UnitY * 0.3f) / new Vector3(played.World.Screen.Width, played.World.Screen.Height, 1);
            Assert.True(seen is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 }, $"Seen at {seen}, host: {isHost}");

            Main.instance.isGloryModeOn = false;
            played.Until(() => match.roundCount == 2 && !match.roundStarted);
            Assert.Equal((1, false, false), (played.World.Time.Scale, eye.cameraCloseAnim, Main.youKilledOpponent));
            Assert.Equal(100, MathF.Abs(eye.Object.Position.Z));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void AKillCamTakesAsLongOnAFastMonitor(int style)
    {
        Assert.Equal(SecondsToImpact(60), SecondsToImpact(100), 0.1f);

        float SecondsToImpact(int framesPerSecond)
        {
            using var played = new QuietMatch();
            played.World.Settings.SetInt("bulletcamindex", style - 1);
            played.RaiseScope();
            Kill(played);
            var frames = 0;
            for (; !MultiPlayerCamera.instance.gobackafterkill; frames++)
                played.World.Step(1f / framesPerSecond);
            return (float)frames / framesPerSecond;
        }
    }

    // The desert is steep and full of rocks, and the short kill cam may stand far to the side.
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, false, false)]
    [InlineData(2, false, false)]
    [InlineData(0, true, false)]
    [InlineData(0, false, true)]
    [InlineData(1, false, true)]
    [InlineData(2, false, true)]
    [InlineData(0, true, true)]
    public void AKillEndsWithTheVictimInSightWhereverHeStood(int style, bool isShort, bool isOldLook)
    {
        using var played = new QuietMatch(prepare: () => World.Current.Settings.SetInt("OldDesertToLoad", isOldLook ? 1 : 0));
        var (match, eye) = (played.Match, MultiPlayerCamera.instance);
        COrvikGloryModeGameManager.Build();
        Main.instance.gloryModeManager!.gloryModePhotonHelper.IsEnabled = false;
        Main.instance.isGloryModeOn = match.headShot = isShort;
        var map = Maps.Get(Maps.Desert, isRich: true);
        var (old, other) = map.Looks!.Value;
        var view = new MapRaycaster([.. map.Pieces, .. (isOldLook ? old : other).Pieces]);
        var faults = new List<string>();
        // On one rock he may fall behind it, where little shows him.
        var places = SpawnTables.DesertNear.Where(place => place.X != 9.2f);
        foreach (var place in (Vector3[])[.. places, .. SpawnTables.DesertFar, .. Main.EarlyPlaces])
        {
            Main.playerServerStatus = place.Z > 0;
            match.soldierPlayerObj.Position = new Vector3(0, 0, -place.Z);
            match.soldierEnemyObj.Position = place;
            match.soldierEnemyObj.Get<Animator>()!.Play("standidle");
            played.World.Step(0.05f);
            match.bulletHitPoint = place + new Vector3(0, 1.1f, 0);
            played.World.Settings.SetInt("bulletcamindex", style - 1);
            eye.SetCameraCloseAnimParameters();
            // Of the frames after the impact.
            var (hidden, leafy) = (0, 0);
            for (var frame = 0; frame < 120; frame++)
            {
                played.World.Step(0.05f);
                var hips = match.soldierEnemyObj.FindBelow("Pelvis")!.Position + new Vector3(0, 0.2f, 0);
                if (eye.gobackafterkill && !view.HasLineOfSight(eye.Object.Position, hips))
                    hidden++;
                else if (eye.gobackafterkill && !view.IsFreeOfLeaves(eye.Object.Position, hips))
                    leafy++;
            }
            // Grass may grow before him, but no palm.
            if (hidden > 12 || leafy > 20)
                faults.Add($"{place}, {eye.rightchangeVal} aside: {hidden} frames behind walls, {leafy} behind leaves");

            var lying = place + new Vector3(0, 0.3f, 0.5f * MathF.Sign(place.Z));
            foreach (var victim in new[] { match.bulletHitPoint, lying })
                Assert.True(view.HasLineOfSight(eye.Object.Position, victim), $"{victim} is hidden from {eye.Object.Position}.");
            eye.SetCameraCloseAnim(false);
            played.World.Step(0.05f);
        }
        Main.instance.isGloryModeOn = false;
        Assert.Empty(faults);
    }

    [Fact]
    public void AnOpponentWhoSurvivesAHitFlinches()
    {
        using var played = new QuietMatch();
        Aim(played);
        Main.opponentHealth = Main.opponentMaxHealth = 10_000;
        var soldier = played.Match.soldierEnemyObj.GetAllBelow<Animator>()[0];
        played.Match.fireButtonClicked = true;
        played.Until(() => soldier.IsIn("standhit") || soldier.IsIn("crouchhit"));
        played.Play(2);
        Assert.False(soldier.IsIn("standhit") || soldier.IsIn("crouchhit"));
    }

    /// <summary>The player dies during the slow motion that follows his own kill, or in the very frame in which he fires.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterDeathItShowsThePlayerThenTheOneWhoFired(bool hasJustFired)
    {
        using var played = new QuietMatch();
        var (match, eye) = (played.Match, MultiPlayerCamera.instance.Object);
        if (hasJustFired)
        {
            played.RaiseScope();
            Aim(played);
            Main.opponentHealth = 1;
            match.fireButtonClicked = true;
        }
        else
        {
            Kill(played);
            played.Until(() => played.World.Time.Scale < 1);
        }
        match.headShot = true;
        Main.playerHealth = 1;
        Main.opponentPower = 100;
        match.AIBodyShot();

        played.Play(1);
        Assert.Equal(1, played.World.Time.Scale);
        Assert.InRange(Vector3.Distance(eye.Position, match.soldierPlayerObj.Position), 7, 9);
        Assert.InRange(Vector3.Distance(match.bloodParticle.Object.Position, match.soldierPlayerObj.Position), 0, 2);
        Assert.DoesNotContain("HEADSHOT", match.narrator.Clip?.Name ?? "");

        // From its first frame on, the second view stands on the player's side of the opponent.
        played.Until(() => Vector3.Distance(eye.Position, match.soldierPlayerObj.Position) > 10);
        Assert.True(eye.Position.Z < match.soldierEnemyObj.Position.Z);
        played.Play(1.5f);
        Assert.InRange(Vector3.Distance(eye.Position, match.soldierEnemyObj.Position), 8, 20);
        // The player's bullet has arrived, too.
        Assert.InRange(match.soldierEnemyObj.FindBelow("Pelvis")!.Position.Y - match.soldierEnemyObj.Position.Y, -0.5f, 0.5f);
        Assert.False(MultiPlayerCamera.instance.bulletObj.IsActive);

        played.Until(() => match.roundCount == 2 && !match.roundStarted);
        Assert.False(Main.cameraOnPlayer);
    }

    private static void Kill(QuietMatch played)
    {
        Aim(played);
        Main.opponentHealth = 1;
        played.Match.fireButtonClicked = true;
        played.Until(() => Main.youKilledOpponent);
    }

    private static void Aim(QuietMatch played)
    {
        var match = played.Match;
        var head = match.soldierEnemyObj.FindBelow("Head")!;
        var from = Camera.Main!.Object.Position;
        match.storedBulletRay = new Ray(from, Vector3.Normalize(head.ToWorld(head.Get<SphereCollider>()!.Center) - from));
    }
}

using System.Numerics;

namespace Vostrel.Game.Tests;

public sealed class ScopeTests
{
    [Theory]
    [InlineData(Main.GUN_AP, -1, 0, 15, 2)]
    [InlineData(Main.GUN_AP, -1, 99, 15, 8)]
    [InlineData(Main.GUN_AP, 2, 19, 38, 5)]
    [InlineData(Main.GUN_T7, 10, 49, 49, 6)]
    [InlineData(Main.GUN_T7, 11, 49, 98, 4)]
    public void WonMatchesWearTheZoomAndUpgradesMakeItLast(int gun, int upgrade, int wins, int limit, float fieldOfView)
    {
        using var range = new ShootingRange(() => Carry(gun, upgrade));
        Main.numMatchesFovSS[gun] = wins;

        MultiPlayerCamera.instance.SetScopeFOV();

        Assert.Equal((limit, Math.Min(wins, limit)), (Main.maxFovMatches, Main.numMatchesFovSS[gun]));
        Assert.Equal(fieldOfView, Main.currentFovSS, 0.001f);
    }

    // Half the width and half the height of the sway's ellipse, and the seconds that it takes once round.
    [Theory]
    [InlineData(0, false, 0.2f, 0.2f, 2.51f)]
    [InlineData(0, true, 0.2f, 0.2f, 13.57f)]
    [InlineData(15, false, 0.85f, 1.125f, 2.09f)]
    [InlineData(60, false, 1.5f, 2.05f, 1.79f)]
    public void AWornRifleSwaysWiderAndFasterAndDoesLessDamage(int matches, bool hasPill, float across, float up, float seconds)
    {
        using var played = new QuietMatch(prepare: () =>
        {
            Main.numMatchesFovSS[Main.GUN_AP] = 15;
            Main.numMatchesStabilitySS[Main.GUN_AP] = matches;
        });
        played.RaiseScope();
        var eye = MultiPlayerCamera.instance;
        eye.angleEllipse = 6.29f;
        played.Play(1 / 60f);
        Main.steadyPillOn = hasPill;

        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var frames = 0;
        for (var last = 0f; eye.angleEllipse >= last; frames++)
        {
            last = eye.angleEllipse;
            played.Play(1 / 60f);
            (min, max) = (Vector3.Min(min, eye.Object.Position), Vector3.Max(max, eye.Object.Position));
        }

        var size = (max - min) / 2;
        Assert.Equal(across, size.X, 0.01f);
        Assert.Equal(up, size.Y, 0.01f);
        Assert.Equal(seconds, frames / 60f, 0.05f);
        Assert.Equal(86, Main.playerPower);
    }

    // A mouse reports its movement in some frames only: seldom when it is slow, and at its polling rate when it is fast.
    [Theory]
    [InlineData(60, 0, 2.5f)]
    [InlineData(60, 30, 2.25f)]
    [InlineData(240, 30, 2.25f)]
    [InlineData(30, 30, 2)]
    [InlineData(60, 60, 2)]
    [InlineData(240, 120, 2)]
    public void RingsAndSwayGoByTimeAtEveryFrameRate(int frames, int movements, float sway)
    {
        using var played = new QuietMatch();
        played.RaiseScope();
        played.Play(2);
        var eye = MultiPlayerCamera.instance;
        var ring = eye.ScopeCircle1!.Object;
        (eye.angleEllipse, ring.LocalEuler) = (0, Vector3.Zero);

        for (var frame = 0; frame < frames; frame++)
        {
            played.World.Input.MovePointer(played.World.Screen.Center, frame * movements % frames == 0 && movements > 0 ? Vector2.UnitX : Vector2.Zero);
            played.World.Step(1f / frames);
        }

        Assert.Equal(30, ring.LocalEuler.Z, 0.1f);
        Assert.Equal(sway, eye.angleEllipse, 0.01f);
    }

    private static void Carry(int gun, int upgrade)
    {
        Main.SetCurrentGunId(gun);
        Main.SetCurrentEquippedGunId(gun);
        if (upgrade >= 0)
            Main.GunsOwnedData[gun, Main.SCOPE, upgrade] = 1;
    }
}

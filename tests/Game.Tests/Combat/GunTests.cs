using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class GunTests
{
    [Fact]
    public void TheReloadLastsAsLongAsItsAnimation()
    {
        using var range = new ShootingRange();
        var match = range.Match;
        match.animGun = match.GetPlayerGunModel()!.Get<ClipPlayer>()!;
        match.gunCapacity = 2;

        match.UpdateCapacity();
        Assert.False(match.reload);
        match.UpdateCapacity();
        Assert.True(match.reload);

        // The reload waits until the HUD has started its animation.
        Main.fireRateIsOn = true;
        var animation = match.animGun[match.GetPlayerGunAnim(match.GET_RELOAD)]!.Clip;
        Pass(animation.Length + 1);
        Assert.True(match.reload);

        range.Hud.gunReloadAnimOn = true;
        match.animGun.Play(animation.Name);
        Pass(animation.Length - 0.2f);
        Assert.True(match.reload);
        Pass(0.4f);
        Assert.False(match.reload);
        Assert.False(Main.fireRateIsOn);
        Assert.Equal(range.Manager.GetCapacity(Main.GUN_AP), match.gunCapacity);
        Assert.True(match.animGun.IsPlaying(match.GetPlayerGunAnim(match.GET_IDLE_TO_AIM)));

        void Pass(float seconds)
        {
            for (; seconds > 0; seconds -= 0.05f)
            {
                range.Step(0.05f);
                match.updateReloadProcess();
            }
        }
    }

    /// <summary>Magazine upgrades; then the seconds between two rounds, and those of a reload.</summary>
    [Theory]
    [InlineData(Main.GUN_AP, 0, 0, 4.5f)]
    [InlineData(Main.GUN_AP, 3, 1.5f, 3.3f)]
    [InlineData(Main.GUN_T7, 12, 0.5f, 1.95f)]
    public void ABetterMagazineShortensThePauseAndTheReload(int gun, int levels, float pause, float reload)
    {
        using var played = new QuietMatch(gun: gun, prepare: () =>
        {
            for (var level = 0; level < levels; level++)
                Main.GunsOwnedData[gun, Main.CLIP, level] = 1;
            Main.instance.SaveGunsOwnedData();
        });
        var match = played.Match;
        played.RaiseScope();
        var rounds = (int)match.gunCapacity;

        Assert.Equal((rounds - 1) * pause, SecondsUntil(() =>
        {
            played.Hud.handleFireButton();
            return match.reload;
        }), 0.05f * rounds);
        Assert.Equal(reload, SecondsUntil(() => !match.reload), 0.1f);
        Assert.Equal(rounds, match.gunCapacity);

        float SecondsUntil(Func<bool> happened)
        {
            var frames = 0;
            played.Until(() => ++frames > 0 && happened());
            return frames / 60f;
        }
    }

    [Fact]
    public void TheRifleShowsTheBestOwnedParts()
    {
        using var range = new ShootingRange(() =>
        {
            Main.SetCurrentEquippedGunId(Main.GUN_MM);
            Main.GunsOwnedData[Main.GUN_MM, Main.SCOPE, 0] = 1;
            Main.GunsOwnedData[Main.GUN_MM, Main.SCOPE, 2] = 1;
            Main.GunsOwnedData[Main.GUN_MM, Main.CLIP, 1] = 1;
            Main.GunsOwnedData[Main.GUN_MM, Main.SKIN, 1] = 1;
            // A damaged profile can claim a skin that doesn't exist.
            Main.GunsOwnedData[Main.GUN_MM, Main.SKIN, 3] = 1;
        });
        var match = range.Match;

        var gun = match.GetPlayerGunModel()!;
        match.InitializeGunsBarrelsScopeMagazine();
        match.SetScopeBarrelOfCameraGun();
        match.updateSkinCameraGun();

        Assert.Equal(["Scope_03", "Barrel_00"], gun.Children.ToArray().Where(part => part.Name.Contains("_0") && part.IsActive).Select(part => part.Name));
        Assert.EndsWith("Magazine_02", gun.Find("Clip")!.Get<MeshRenderer>()!.Mesh!.Name, StringComparison.Ordinal);
        Assert.Same(match.marksmannGunTextures[2], gun.Find("Body")!.Get<MeshRenderer>()!.Materials[0].Texture);
        Assert.Same(gun, match.GetPlayerGunModel());
    }

    [Fact]
    public void ADroppedRifleStaysWhereItLies()
    {
        using var played = new QuietMatch();
        var rifle = played.Match.gunOpponentObject;
        played.Match.PlayDeathAnimation(2);
        played.Play(1.7f);

        var place = rifle.Position;
        played.Play(1);
        Assert.Equal(0, Vector3.Distance(place, rifle.Position), 0.02f);

        played.Match.PlayIdleAnimation(2);
        played.Play(0.1f);
        Assert.Equal(Guns.All[Main.opponentSelectedGunId].InHand, rifle.LocalPosition);
    }

    [Theory]
    [InlineData(100, 4, 40, 100)]
    [InlineData(100, 14, 40, 88)]
    [InlineData(100, 5, 40, 99)]
    [InlineData(100, 5, 0, 50)]
    public void AWornScopeCostsPower(int power, int wins, int limit, int left) => Assert.Equal(left, Ballistics.WornPower(power, wins, limit));

    [Theory]
    [InlineData(4, 7, 0)]
    [InlineData(5, 7, 0)]
    [InlineData(6, 7, 5)]
    [InlineData(6, 14, 8)]
    [InlineData(6, 20, 11)]
    public void TheWindGrowsWithThePlayer(int matchWins, int totalWins, int strongest)
    {
        using var range = new ShootingRange();
        range.Match.playerStoredWinsCountForCurrentMultiplayerMatch = matchWins;
        Main.playerStats.totalWins = totalWins;

        var winds = new HashSet<float>();
        for (var i = 0; i < 500; i++)
        {
            range.Match.SetWindDistance_v02();
            winds.Add(range.Match.windOffset);
            Assert.InRange(range.Match.distanceOffset, 200, 300);
        }

        var expected = Enumerable.Range(-strongest, 2 * strongest + 1).Where(wind => wind == 0 || Math.Abs(wind) > 2);
        Assert.Equal(expected.Select(wind => (float)wind), winds.Order());
    }
}

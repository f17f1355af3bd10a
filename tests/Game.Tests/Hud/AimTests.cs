using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

public sealed class AimTests
{
    [Theory]
    [InlineData(0, 200, 0, -0.1f, "200 m", "Wind... 0")]
    [InlineData(7, 247.31f, 0.14f, -0.19462f, "247 m", "Wind...+07")]
    [InlineData(-5, 250, -0.1f, -0.2f, "250 m", "Wind...-05")]
    [InlineData(-11, 300, -0.22f, -0.3f, "300 m", "Wind...-11")]
    public void TheShotGoesThroughTheMarksOfWindAndDistance(
        float wind, float distance, float x, float y, string distanceReading, string windReading)
    {
        using var played = new QuietMatch(wins: 50);
        SetWindAndDistance(played.Match, wind, distance);
        played.RaiseScope();
        played.Until(() => played.Hud.aquiringTargetDone);

        AssertNear(new Vector2(x, y), Shoot(played));
        Assert.True(HasMarks(played.Hud));
        Assert.Equal((distanceReading, windReading), (played.Hud.distanceText.Value, played.Hud.windText.Value));
    }

    [Fact]
    public void NoLineOfAReticleIsLeftOut()
    {
        foreach (var reticle in (Texture[])[.. Reticles.In(Color.White, hasMarks: true), .. Reticles.In(Color.White, hasMarks: false)])
        {
            var pixels = reticle.MakePixels();
            for (var i = 0; i < pixels.Length; i++)
            {
                if (pixels[i] == 0)
                    continue;
                // Two bytes for each pixel.
                var (row, column) = Math.DivRem(i / 2, reticle.Width);
                var (x, y) = ((column + 0.5f) / reticle.Width - 0.5f, 0.5f - (row + 0.5f) / reticle.Height);
                if (!Array.Exists(Reticles.Parts, part => x > part.X && y > part.Y && x < part.Z && y < part.W))
                    Assert.Fail($"{reticle.Name} has a line at {x}, {y}");
            }
        }
    }

    [Fact]
    public void BeginnersShootThroughTheMiddleWhateverTheDistance()
    {
        using var played = new QuietMatch(wins: 4);
        SetWindAndDistance(played.Match, 0, 300);
        played.RaiseScope();
        AssertNear(Vector2.Zero, Shoot(played));
    }

    [Theory]
    [InlineData(-1, 0.14f, -0.2f)]
    [InlineData(0, 0.14f, 0)]
    [InlineData(7, 0.14f, 0)]
    [InlineData(8, 0, 0)]
    public void BetterScopesOfTheBestGunCorrectTheAimAndACrosshairShowsIt(int upgrade, float x, float y)
    {
        using var played = new QuietMatch(wins: 50, Main.GUN_T7, () =>
        {
            if (upgrade >= 0)
                Main.GunsOwnedData[Main.GUN_T7, Main.SCOPE, upgrade] = 1;
        });
        SetWindAndDistance(played.Match, 7, 250);
        played.RaiseScope();
        played.Until(() => played.Hud.aquiringTargetDone);

        SceneObject[] crosses = [played.Hud.windTutorialCrossHair, played.Hud.windTutorialCrossHairWhite];
        var cross = Assert.Single(crosses, cross => cross.IsActive).LocalPosition;
        AssertNear(new Vector2(x, y), new Vector2(cross.X, cross.Y));
        AssertNear(new Vector2(x, y), Shoot(played));
    }

    [Theory]
    [InlineData(Main.GUN_T7, 4, 8, 0)]
    [InlineData(Main.GUN_T7, 5, 3, 18)]
    [InlineData(Main.GUN_T7, 5, 7, 19)]
    [InlineData(Main.GUN_WM, 5, 2, 14)]
    [InlineData(Main.GUN_MM, 5, 6, 12)]
    [InlineData(Main.GUN_SSX, 5, -1, 5)]
    [InlineData(Main.GUN_AP, 5, 1, 3)]
    public void WinsAndUpgradesEarnAFinerReticle(int gun, int wins, int upgrade, int reticle)
    {
        using var range = new ShootingRange(() =>
        {
            Main.playerStats.SetTotalWins(wins);
            Main.SetCurrentEquippedGunId(gun);
            if (upgrade >= 0)
                Main.GunsOwnedData[gun, Main.SCOPE, upgrade] = 1;
        });
        range.Hud.LoadCurrentScope();
        Assert.Same(range.Hud.scopeTextures[reticle], range.Hud.currentScopeTex);

        // The same in missions.
        Main.MissionBasedGamePlay = true;
        range.Hud.LoadCurrentScope();
        Assert.Same(range.Hud.scopeTextures[reticle], range.Hud.currentScopeTex);
    }

    [Fact]
    public void AShotShakesTheCameraAndLeavesTheAim()
    {
        using var played = new QuietMatch(wins: 50);
        played.RaiseScope();
        var eye = Camera.Main!;
        Shoot(played);
        var aim = eye.Object.Rotation;
        Assert.True(eye.Shake.IsIdentity);

        played.Play(0.05f);
        Assert.False(eye.Shake.IsIdentity);
        Assert.Equal(aim, eye.Object.Rotation);

        played.Play(0.4f);
        Assert.True(eye.Shake.IsIdentity);
    }

    internal static bool HasMarks(InGameMenu hud) =>
        Reticles.In(Color.White, hasMarks: true).Concat(Reticles.In(Color.Black, hasMarks: true)).Contains(hud.currentScopeTex);

    private static void SetWindAndDistance(MultiplayerScript match, float wind, float distance)
    {
        (match.windOffset, match.distanceOffset) = (wind, distance);
        (match.windOffsetString, match.distanceOffsetString) = ($"{MathF.Abs(wind)}", $"{distance}");
    }

    /// <returns>Where the shot passes through the reticle, from its middle, in parts of its size.</returns>
    private static Vector2 Shoot(QuietMatch played)
    {
        played.Hud.handleFireButton();
        played.Until(() => played.Match.fireButtonClicked);
        var quad = played.Match.scopeQuadObj;
        var (from, to) = (quad.ToLocal(played.Match.storedBulletRay.Origin), quad.ToLocal(played.Match.storedBulletRay.At(8)));
        var point = Vector3.Lerp(from, to, -from.Z / (to.Z - from.Z));
        return new Vector2(point.X, point.Y);
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.002f, $"Expected {expected}, not {actual}.");
}

using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

public class RifleTests
{
    private readonly World _world = new(seed: 1);

    public static TheoryData<int, string, string, int> Guns => new()
    {
        { 0, "CameraGunAP", "ZuzOzure AP 7.62_Reload", 4 },
        { 1, "CameraGunSX", "Scott Sx 99_Reload", 6 },
        { 2, "CameraGunMM", "Marksman M II_Reload01", 8 },
        { 3, "CameraGunWM", "Vozuveza WM .50_Reload", 10 },
        { 4, "CameraGunT7", "T7 Terminator_Reload", 13 },
    };

    [Theory]
    [MemberData(nameof(Guns))]
    public void ThePlayersRifleHasItsAnimationsAndParts(int gun, string tag, string reload, int levels)
    {
        var rifle = Rifles.Model((CGunModels.GunModels)(gun * 2 + 1)).Copy(active: true);
        var player = rifle.Get<ClipPlayer>()!;
        var prefix = reload[..reload.LastIndexOf('_')];

        Assert.Same(rifle, _world.FindTagged(tag));
        Assert.True(player[prefix + "_Idle"]!.Clip.Loops);
        Assert.InRange(player[prefix + "_AimToIdle"]!.Clip.Length, 0.3f, 0.5f);
        Assert.InRange(player[prefix + "_IdleToAim"]!.Clip.Length, 0.4f, 0.6f);
        Assert.True(player[reload]!.Clip.Length > 2.7f);
        Assert.Equal(levels, rifle.Children.ToArray().Count(part => part.Name.StartsWith("Scope_", StringComparison.Ordinal)));
        Assert.Equal(levels, rifle.Children.ToArray().Count(part => part.Name.StartsWith("Barrel_", StringComparison.Ordinal)));
        Assert.NotNull(rifle.Get<CGunHelper>()!.LightObj);
    }

    [Fact]
    public void AHandIsAlwaysOnARifleThatIsLoaded()
    {
        foreach (var gun in Vostrel.Game.Guns.All)
        {
            var rifle = Rifles.Model((CGunModels.GunModels)(gun.Id * 2 + 1)).Copy(active: true);
            var hands = new[] { "LeftHand", "RightHand" }.Select(name => rifle.Find(name)!).ToArray();
            rifle.Get<ClipPlayer>()!.Play($"{gun.Title}_{gun.ReloadAnimation}");
            for (var time = 0f; time < gun.ReloadSeconds; time += 1 / 30f)
            {
                Assert.All(hands, hand => Assert.Single(hand.Children.ToArray(), shape => shape.IsActive));
                Assert.Contains(hands, hand => hand.LocalPosition.Length() < 0.02f);
                _world.Step(1 / 30f);
            }
        }
    }

    [Theory]
    [InlineData("Scope")]
    [InlineData("Barrel")]
    [InlineData("Magazine")]
    public void EveryLevelLooksDifferent(string part)
    {
        for (var gun = 0; gun < 5; gun++)
        {
            var parts = Rifles.Display(gun).Children.ToArray().Where(child => child.Name.StartsWith(part + "_", StringComparison.Ordinal));

            Assert.Distinct(parts.Select(child => (child.Get<MeshRenderer>()!.Mesh!.Bounds, child.Get<MeshRenderer>()!.Mesh!.Indices.Length)));
        }
    }

    [Fact]
    public void PaintingOneRifleLeavesTheOthersAlone()
    {
        var template = Rifles.Model(CGunModels.GunModels.Marksman);
        var (one, other) = (template.Copy(active: true), template.Copy(active: true));

        foreach (var material in one.Find("Body")!.Get<MeshRenderer>()!.Materials)
            material.Texture = Finishes.Get(Main.GUN_MM, 3);

        Assert.Same(Finishes.Get(Main.GUN_MM, 0), other.Find("Body")!.Get<MeshRenderer>()!.Materials[0].Texture);
    }
}

using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Two windows in one process.</summary>
public sealed class SeparateGameTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel").FullName;

    [Fact]
    public async Task TwoGamesPlaySideBySideForServersOfTheirOwn()
    {
        await using var home = await Servers.Start(Path.Combine(_folder, "home"));
        await using var away = await Servers.Start(Path.Combine(_folder, "away"));
        var own = COrvikNetworkManager.instance;
        using (var ada = Launch(home, "ada"))
        using (var bo = Launch(away, "bo"))
        {
            StepUntil(_ => Main.calledStartMain, ada, bo);
            ada.Do((_, coins) => Main.SetTotalCoins(coins), 700);
            bo.Do((_, coins) => Main.SetTotalCoins(coins), 900);
            Assert.Equal((700, 900), (ada.Ask(_ => Main.GetTotalCoins()), bo.Ask(_ => Main.GetTotalCoins())));

            ada.Do(_ => COrvikNetworkManager.instance.UpdateProfile());
            bo.Do(_ => COrvikNetworkManager.instance.UpdateProfile());
            StepUntil(run => run.Settings.GetInt("ProfileUnsaved") == 0, ada, bo);
        }
        // This process's own game has seen nothing of it.
        Assert.Same(own, COrvikNetworkManager.instance);

        // New installations of the same player: each server gives back what was saved there.
        using var adaAgain = Launch(home, "ada again");
        using var boAgain = Launch(away, "bo again");
        StepUntil(run => run.Main.restoreProfileFromStart, adaAgain, boAgain);
        foreach (var game in new[] { adaAgain, boAgain })
        {
            game.Do(run =>
            {
                run.Settings.SetInt("FirstTimeAppOpen", 1);
                run.Main.startLoadingMainSceneFromStartScene = true;
            });
        }
        StepUntil(_ => Main.calledStartMain, adaAgain, boAgain);
        Assert.Equal((700, 900), (adaAgain.Ask(_ => Main.GetTotalCoins()), boAgain.Ask(_ => Main.GetTotalCoins())));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private SeparateGame Launch(Servers servers, string name) => SeparateGame.Start(
        place => OnlineTest.Launch(
            Path.Combine(place.Folder, "settings.db"),
            new DeviceInfo { AccountKey = Servers.AccountKey, DataFolder = place.Folder },
            new HttpTransport(() => Task.FromResult(place.Address), Servers.AccountKey)),
        (Folder: Directory.CreateDirectory(Path.Combine(_folder, name)).FullName, servers.Address));

    private static void StepUntil(Func<GameRun, bool> happened, params SeparateGame[] games)
    {
        for (var end = DateTime.UtcNow.AddMinutes(2); !games.All(game => game.Ask(happened)); Thread.Sleep(1))
        {
            Assert.True(DateTime.UtcNow < end, "The games wait for ever.");
            foreach (var game in games)
                game.Do(run => run.Step());
        }
    }
}

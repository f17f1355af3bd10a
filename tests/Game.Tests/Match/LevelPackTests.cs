namespace Vostrel.Game.Tests;

public sealed class LevelPackTests
{
    [Fact]
    public void AMatchWaitsForALevelThatIsNotThereYet()
    {
        using var run = new GameRun();
        run.World.UsesBackgroundWork = false;
        Main.debugLevelId = Main.SNOW_LEVEL;
        var delivery = new SlowDelivery();
        OnlineObjects.Build();
        run.Main.assetBundleHelper = delivery;
        GameProgram.Start(run.World, "Duel");
        Until(() => delivery.Asked.Count == 1);
        var match = MultiplayerScript.instance;

        delivery.Latest.Progress = 0.426f;
        run.Step(2);
        Assert.Equal((true, "DOWNLOADING ADDITIONAL ASSETS 43 % COMPLETED"), (match.DownloadCheckPanel.IsActive, match.DownloadPercentageCheck.Value));
        Assert.False(match.levelassetloaded);

        delivery.Latest.HasFailed = true;
        run.Step(2);
        Assert.True(CommonNoInternetDialog.instance.noInternetObj.IsActive);
        CommonNoInternetDialog.instance.OnRetryClick();
        Until(() => delivery.Asked.Count == 2);

        delivery.Latest.IsLoaded = true;
        Until(() => match.doonceloadAfterABSuccess);
        Assert.False(match.DownloadCheckPanel.IsActive);
        Assert.All(delivery.Asked, scene => Assert.StartsWith("snow", scene));
        Assert.Equal(0, run.World.ErrorCount);

        void Until(Func<bool> happened)
        {
            for (var frame = 0; frame < 1200 && !happened(); frame++)
                run.Step();
            Assert.True(happened());
        }
    }

    private sealed class SlowDelivery : COrvikAssetDeliveryHelper
    {
        public List<string> Asked { get; } = [];
        public PackDownload Latest { get; private set; } = null!;

        public override PackDownload LoadSoloAssetBunlde(string scene)
        {
            Asked.Add(scene);
            return Latest = new PackDownload();
        }
    }
}

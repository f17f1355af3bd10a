using Vostrel.Engine;
using static Vostrel.Game.UpgradeTimers.UpgradeTimerEnums;

namespace Vostrel.Game.Tests;

public sealed class UpgradeTimerTests : IDisposable
{
    private const int Scope = (int)GUN1_SCOPE1;
    private const int Clip = (int)GUN3_CLIP7;
    private static readonly DateTime Begin = new(2030, 5, 4, 12, 0, 0);

    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel").FullName;

    private string SettingsFile => Path.Combine(_folder, "settings.db");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void AWaitGoesOnWhileTheGameIsClosed()
    {
        using (var first = new GameRun(SettingsFile))
        {
            Main.SetCurrentEquippedGunId(Main.GUN_MM);
            UpgradeTimers.ActivateUpgrade(Clip);
            Assert.Equal([14400], NotificationsDue(first));
            Assert.Equal(1, first.Settings.GetInt("MMItemUpgradeIsOn"));
        }

        using (var soon = new GameRun(SettingsFile, now: Begin.AddHours(3)))
        {
            Assert.Equal([3600], NotificationsDue(soon));
            UpgradeTimers.Start();
            UpgradeTimers.Update();
            Assert.Equal((1, TimeSpan.FromHours(1)), (UpgradeTimers.IsUpgradeActivationOn(Clip), UpgradeTimers.GetTimeRemaining(Clip)));
        }

        using var muchLater = new GameRun(SettingsFile, now: Begin.AddYears(3));
        Assert.Empty(muchLater.Main.localNotifications);
        Assert.Equal(1, UpgradeTimers.IsUpgradeActivationOn(Clip));
        UpgradeTimers.Update();

        Assert.Equal((0, 1, 0), (UpgradeTimers.IsUpgradeActivationOn(Clip), UpgradeTimers.IsUpgradeActivationComplete(Clip), UpgradeTimers.IsItemBought(Clip)));
        Assert.Equal((1, -1, 0, 0), (Stored("GUN3_CLIP7"), Stored("UpgradeOnUpgradeId"), Stored("ItemUpgradeIsOn"), Stored("MMItemUpgradeIsOn")));

        int Stored(string key) => muchLater.Settings.GetInt(key);
    }

    /// <summary>In the lobby, an upgrade ends in the last second of its wait; on entering the lobby, only one that is a second over ends.</summary>
    [Theory]
    [InlineData(28.9, false, false)]
    [InlineData(29.1, true, false)]
    [InlineData(30.9, true, false)]
    [InlineData(31, true, true)]
    public void AWaitEndsInItsSecond(double seconds, bool endsInFrame, bool endsAtEntry)
    {
        foreach (var (end, isOver) in new (Action, bool)[] { (UpgradeTimers.Update, endsInFrame), (UpgradeTimers.Start, endsAtEntry) })
        {
            using var run = new GameRun();
            UpgradeTimers.ActivateUpgrade(Scope);
            run.Wait(TimeSpan.FromSeconds(seconds));
            end();

            Assert.Equal(isOver, UpgradeTimers.upgradeDone);
            Assert.Equal(isOver ? 0 : 1, run.Main.localNotifications.Count);
        }
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void DesktopNotificationsComeOnlyWhileTheWindowHasNoFocus(bool isFocused, int told)
    {
        using var run = new GameRun();
        var notifications = 0;
        run.World.Notify = (_, _) => notifications++;
        run.World.SetFocused(isFocused);
        UpgradeTimers.ActivateUpgrade(Scope);
        var device = GameClock.DeviceTime;
        var start = device();
        try
        {
            for (var second = 29.5; second < 31; second++)
            {
                run.Wait(TimeSpan.FromSeconds(second == 29.5 ? 29.5 : 1));
                GameClock.DeviceTime = () => start.AddSeconds(second);
                UpgradeTimers.Update();
                run.Step();
            }
        }
        finally
        {
            GameClock.DeviceTime = device;
        }

        Assert.Equal((told, 0), (notifications, run.Main.localNotifications.Count));
    }

    [Fact]
    public void AClockSetBackCostsNoMoreThanTheWait()
    {
        using (new GameRun(SettingsFile, now: Begin.AddYears(5)))
            UpgradeTimers.ActivateUpgrade(Scope);

        using var run = new GameRun(SettingsFile);
        Assert.Equal([30], NotificationsDue(run));
        UpgradeTimers.Update();
        Assert.Equal(30, UpgradeTimers.GetTimeRemaining(Scope).TotalSeconds);
        run.Wait(TimeSpan.FromSeconds(30));
        UpgradeTimers.Update();

        Assert.Equal(1, UpgradeTimers.IsUpgradeActivationComplete(Scope));
    }

    [Fact]
    public void AnInstantUpgradeEndsItsWait()
    {
        using var run = new GameRun();
        UpgradeTimers.ActivateUpgrade(Clip);
        UpgradeTimers.ActivateUpgrade(Scope);
        UpgradeTimers.SetInstantBuy(Clip, 1);
        UpgradeTimers.Update();

        Assert.Equal((1, 0), (UpgradeTimers.IsUpgradeActivationComplete(Clip), UpgradeTimers.IsUpgradeActivationComplete(Scope)));
    }

    [Fact]
    public void TheProfileBringsItsRunningUpgradeToANewDevice()
    {
        using var run = new GameRun(starts: false);
        var record = new CPlayerDataToUpdate { ou = Clip, ot = StoredDate.ToText(Begin.AddHours(-1)) };
        new SceneObject("Network").Add<COrvikNetworkManager>().SetPlayerDataReceived(record);
        run.Main.StartMain();
        UpgradeTimers.Update();

        Assert.Equal((1, TimeSpan.FromHours(3)), (UpgradeTimers.IsUpgradeActivationOn(Clip), UpgradeTimers.GetTimeRemaining(Clip)));
    }

    [Fact]
    public void ANewPlayerInheritsNoUpgradeAndNoSkin()
    {
        using var run = new GameRun();
        UpgradeTimers.ActivateUpgrade(Clip);
        UpgradeTimers.ActivationCompleted(Clip);
        UpgradeTimers.ItemBought(Clip);
        UpgradeTimers.ActivateUpgrade(Scope);
        run.Settings.SetInt("skin2BonusOn3", 1);

        run.Main.resetProfile();

        string[] keys = ["UTO_ActivatinOn0", $"UTO_ActivatinCompleted{Clip}", $"UTO_ItemBought{Clip}", "GUN3_CLIP7", "ItemUpgradeIsOn", "APItemUpgradeIsOn", "skin2BonusOn3"];
        Assert.All(keys, key => Assert.Equal(0, run.Settings.GetInt(key)));
        Assert.Empty(run.Main.localNotifications);
    }

    [Fact]
    public void GameDataWithHolesKeepsTheKnownWaitsAndPrices()
    {
        using var run = new GameRun();
        Assert.True(GameDataDocument.TryParse<CZozadiData2>(GameDataDocument.Shipped(2), out var data, out _));
        int[] known = [7, data.TimeDateData[1], UpgradeTimers.TimeDateData[2]];
        data.TimeDateData = [7, -1];
        data.PremiumCurrencyData = [.. Enumerable.Repeat(5, 200)];
        run.Main.ApplyValuesFromServerData2(data);

        Assert.Equal(known, UpgradeTimers.TimeDateData[..3]);
        Assert.Equal((195, 195, 5), (UpgradeTimers.TimeDateData.Length, UpgradeTimers.PremiumCurrencyData.Length, UpgradeTimers.PremiumCurrencyData[^1]));
    }

    private static IEnumerable<int> NotificationsDue(GameRun run) =>
        run.Main.localNotifications.Select(notification => (int)Math.Round((notification.Due - GameClock.DeviceTime()).TotalSeconds));
}

using Vostrel.Engine;
using static Vostrel.Game.UpgradeTimers.UpgradeTimerEnums;

namespace Vostrel.Game.Tests;

public sealed class UpgradeNotificationTests : IDisposable
{
    private readonly GameRun _run = new();
    private readonly logicScript _menu;
    private readonly UpgradeNotifications _bar;

    public UpgradeNotificationTests()
    {
        // Only the menu's badges and levels matter here, so it never updates.
        _menu = new SceneObject("Menu", active: false).Add<logicScript>();
        _menu.topBarCanvas = Ui.Canvas("Top bar");
        _menu.purchase_sfx = new SceneObject("Pay").Add<AudioSource>();
        _menu.doonceLoadingcanvas = true;
        foreach (var field in typeof(logicScript).GetFields())
        {
            if (field.FieldType == typeof(SceneObject))
                field.SetValue(_menu, new SceneObject(field.Name, new SceneObject("Holder"), active: field.Name.StartsWith("clock")));
            else if (field.Name.EndsWith("LvlText"))
                field.SetValue(_menu, new SceneObject(field.Name).Add<Text>());
        }
        UpgradeTimers.initUpgradePrefs();
        _bar = UpgradeBar.Add(_menu);
        _run.Step(2);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void MessagesWaitForOneAnother()
    {
        UpgradeTimers.ActivateUpgrade((int)GUN5_SKIN3);
        UpgradeTimers.ActivationCompleted((int)GUN5_SKIN3);
        _bar.addNotifications("Upgrade in progress");
        // As after a purchase of armour.
        _menu.purchase_sfx.Clip = Content.Sounds.GearFitted;
        _run.Main.adMobManager.ShowAds(true);
        _run.Step(60);
        Assert.False(Shown().IsShown, "An advertisement hides it.");
        _run.World.FindNamed("Advertisement")!.Destroy();
        _run.Step(60);
        Assert.Equal((true, "T7 Terminator: Skin 3 Upgrade", "Complete!"), Shown());
        Assert.True(_menu.skinNotification.IsActiveSelf is false, "Another gun's badge is not due.");
        Assert.Equal(Content.Sounds.RifleBought, _menu.purchase_sfx.Clip);

        UpgradeTimers.ActivateUpgrade((int)GUN1_BARREL3);
        UpgradeTimers.Update();
        _run.Step(100);
        Assert.Equal((true, "Upgrade in progress", "Time Left: 05:00"), Shown());
        _run.Step(160);
        Assert.False(Shown().IsShown || _bar.animationActive);
        Assert.Empty(_bar.notifList);
        Assert.Equal(0, _run.World.ErrorCount);

        (bool IsShown, string, string) Shown() => (_bar.notifBar.Object.IsActive, _bar.messageText.Value, _bar.timerText.Value);
    }

    [Fact]
    public void NotificationsUseTheCurrentLanguage()
    {
        UpgradeTimers.showNotificationsAndSet((int)GUN1_BARREL2);
        Localization.CurrentLanguage = "Russian";
        UpgradeTimers.showNotificationsAndSet((int)GUN1_BARREL2);
        Assert.Equal(["Ace Point: Barrel 3 Upgrade", "Улучшение\u00a0— Ace Point: Ствол 3"], _bar.notifList);
    }

    [Theory]
    [InlineData("1.02:03:04", "26:03:04")]
    [InlineData("00:05:09", "05:09")]
    [InlineData("02:00:00", "02:00:00")]
    [InlineData("-00:00:01", "00:00")]
    public void TimeLeftHasHoursOnlyWhereThereAreSome(string left, string expected) =>
        Assert.Equal($"Time Left: {expected}", UpgradeNotifications.TimeLeft(TimeSpan.Parse(left)));

    [Theory]
    [InlineData(2, "GUN3_CLIP7", "clip mainPageUpgrade")]
    [InlineData(1, "GUN3_CLIP7", "")]
    [InlineData(0, "GUN1_SKIN2 HELMET10_TIMER ACCESSORY1_TIMER", "skin helmet mainPageUpgrade mainPageGear")]
    [InlineData(0, "STANCE2_TIMER KNEE1_TIMER PACK3_TIMER GUN2_BARREL1", "pack knee stance mainPageGear")]
    public void BadgesMarkWhatIsReady(int gun, string ready, string expected)
    {
        Main.SetCurrentGunId(gun);
        _menu.clipUpgradeIsOn = true;
        foreach (var key in ready.Split(' '))
            UpgradeTimers.showNotificationsAndSet((int)Enum.Parse<UpgradeTimers.UpgradeTimerEnums>(key));
        _menu.updateExclamations();

        var lit = typeof(logicScript).GetFields()
            .Where(field => field.Name.EndsWith("Notification") && field.GetValue(_menu) is SceneObject { IsActiveSelf: true })
            .Select(field => field.Name[..^"Notification".Length]);
        Assert.Equal(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(), lit.Order());
        var isClipReady = expected.StartsWith("clip");
        Assert.Equal((!isClipReady, !isClipReady, isClipReady), (_menu.clipUpgradeIsOn, _menu.clockClip.Parent!.IsActiveSelf, _menu.clipExclamationOn));
    }

    [Fact]
    public void TheLevelsBarCountsFromOne()
    {
        (_menu.upgrade_scopeIndex, _menu.upgrade_packIndex) = (3, 10);
        _menu.SetLevelOnBottomBar();

        Assert.Equal(("Lvl 1", "Lvl 4", "Lvl 11"), (_menu.barrelLvlText.Value, _menu.scopeLvlText.Value, _menu.vestLvlText.Value));
    }
}

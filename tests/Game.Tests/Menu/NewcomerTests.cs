using System.Numerics;
using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game.Tests;

/// <summary>From the first start to the first match, and what the player finds under their own name.</summary>
public sealed class NewcomerTests : OnlineTest
{
    private static logicScript Menu => logicScript.instance!;

    [Fact]
    public void ANewPlayerSaysANameAndClaimsABonusBeforeTheFirstMatch()
    {
        using var run = Start();
        Until(run, () => logicScript.instance.Alive() is { nameEntryCanvas.IsActive: true });
        Assert.Equal(run.Settings.GetString("TmpPlayerName"), Menu.nameEntryField.Value);
        Hit(run, Key.F11);
        Assert.True(FullScreen.IsOn);

        // The words choose as well as the box beside them, once the logo has faded.
        Until(run, () =>
        {
            run.World.Interface.Prepare();
            var words = Menu.nameEntryCanvas.FindBelow("International ranks")!.Rect!.WorldBounds;
            run.World.Input.MovePointer(new Vector2(words.X + words.Z, words.Y + words.W) / 2, Vector2.One);
            run.World.Input.SetButton(0, true);
            run.Step();
            run.World.Input.SetButton(0, false);
            run.Step();
            return !Menu.RankNameToggle.IsOn;
        });

        // So does Space, which is no part of the name then.
        while (!Menu.RankNameToggle.IsFocused)
            Hit(run, Key.Tab);
        run.World.Input.Type(' ');
        Hit(run, Key.Space);
        Assert.Equal((true, run.Settings.GetString("TmpPlayerName")), (Menu.RankNameToggle.IsOn, Menu.nameEntryField.Value));

        // What is typed after that replaces the suggestion, and Escape brings it back.
        foreach (var letter in "Wren")
        {
            run.World.Input.Type(letter);
            run.Step();
        }
        Assert.Equal("Wren", Menu.nameEntryField.Value);
        Hit(run, Key.Escape);

        Hit(run, Key.Escape);
        Assert.True(UIManager.S_UIManager!.isShowingPage(EUIPageId.QUIT_PAGE));
        run.World.Input.Type('n');
        run.Step();
        Assert.Equal(run.Settings.GetString("TmpPlayerName"), Menu.nameEntryField.Value);
        Hit(run, Key.Escape);

        Menu.nameEntryField.Value = "Much too long";
        Assert.Equal("Much too l", Menu.nameEntryField.Value);
        Menu.nameEntryField.Value = "";
        Menu.placeholderText.Value = "Much too long";
        Menu.handleNameEntry();
        Assert.True(Menu.popupErrorForNameEntry.IsActive);
        Menu.handleNameEntryPopup();
        Type(run, "Wren Fox");

        Assert.Equal(("Wren Fox", "Wren Fox"), (Main.playerName, run.Settings.GetString("PlayerName")));
        Assert.True(Menu.showDailyBonus.IsActive);
        Assert.False(Menu.bonusDaysLeft.Object.IsActive);
        var thermal = Main.GetTotalThermalOwned();
        Hit(run, Key.Escape);
        Assert.Equal(thermal + 2, Main.GetTotalThermalOwned());
        Until(run, () => MultiplayerScript.instance.Alive() != null);
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Fact]
    public void TheSuggestionReplacesAnUnreadableOrTooShortName()
    {
        using var run = Start();
        Until(run, () => logicScript.instance.Alive() is { nameEntryCanvas.IsActive: true });
        var suggestion = run.Settings.GetString("TmpPlayerName");

        // No font has this character, so nobody could read the name.
        Menu.nameEntryField.Value = "\U00013080";
        Menu.handleNameEntry();
        Assert.Equal((true, suggestion), (Menu.popupErrorForNameEntry.IsActive, Menu.nameEntryField.Value));
        Menu.handleNameEntryPopup();
        Menu.nameEntryField.Value = "";
        Type(run, "x");

        Assert.Equal(suggestion, Main.playerName);
    }

    [Theory]
    [InlineData(Key.Enter, true)]
    [InlineData(Key.Escape, true)]
    [InlineData(Key.Escape, false)]
    public void WhoeverHurriesThroughTheIntroAnswersNothingUnseen(Key key, bool isNew)
    {
        using var run = Start(() =>
        {
            if (isNew)
                return;
            Main.SkipLessons();
            World.Current.Settings.SetString("PlayerName", "Wren");
            // The day's bonus has been claimed.
            foreach (var date in (string[])["DailyBonusDate", "LastBonusDate"])
                World.Current.Settings.SetString(date, StoredDate.ToText(new DateTime(2100, 1, 1)));
        });
        Until(run, () => UIManager.S_UIManager.Alive() != null);
        for (var press = 0; press < 4; press++)
            Hit(run, key);
        Until(run, () => !Menu.loadingCanvas.Object.IsActive);

        var pages = UIManager.S_UIManager!;
        Assert.Equal((isNew, isNew, false), (Menu.nameEntryCanvas.IsActive, Menu.nameEntryField.IsEditing, pages.isShowingPage(EUIPageId.QUIT_PAGE)));
        Assert.Equal(!isNew, pages.isShowingPage(EUIPageId.MAIN_MENU_PAGE));
    }

    [Fact]
    public void AReturningPlayerClaimsWhatIsDueAndReachesTheLobby()
    {
        using var run = Start(() =>
        {
            Main.SkipLessons();
            World.Current.Settings.SetString("PlayerName", "Wren");
        });
        Until(run, () => logicScript.instance.Alive() is { showDailyBonus.IsActive: true });
        Assert.EndsWith(" 30", Menu.bonusDaysLeft.Value);
        Menu.showDailyBonus.FindBelow("Claim")!.Get<Button>()!.Press();
        // A new cycle begins behind the curtain, which doesn't repeat the intro.
        Assert.Equal((true, false), (Menu.loadingCanvas.Object.IsActive, Menu.loadingCanvas.Object.Find("Land")!.IsActive));
        Assert.True(Menu.topBarCanvas.Object.IsActive);
        Assert.Equal(("Wren", true), (Menu.topBarPlayerNameText.Value, Menu.topBarRankIconTexture.Sprite != null));
        Until(run, () => UIManager.S_UIManager!.isShowingPage(EUIPageId.MAIN_MENU_PAGE) && !Menu.loadingCanvas.Object.IsActive);

        var pages = UIManager.S_UIManager!;
        Menu.OnNewProfileClick();
        Assert.True(pages.isShowingPage(EUIPageId.ProfilePage));
        run.Step();
        Hit(run, Key.Escape);
        Assert.False(pages.isShowingPage(EUIPageId.ProfilePage));
        Menu.OnNewProfileClick();
        Assert.True(pages.isShowingPage(EUIPageId.ProfilePage));

        // Whatever was played last, the new player's first match is a lesson.
        run.Main.isGloryModeOn = true;
        PhotonNetworkManager.instance!.currentRoomType = PhotonNetworkManager.RoomTypes.CreateRoom;
        Main.oneRoundTimeCounter = 50;
        Menu.handleResetProfileButton();
        Until(run, () => MultiplayerScript.instance is { doonceloadAfterABSuccess: true });
        Assert.False(run.Main.isGloryModeOn || run.Main.isPlayingWithFriend());
        Assert.InRange(Main.oneRoundTimeCounter, 0, 1);
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Fact]
    public void ANewVisitReplacesTheRemindersAndKeepsTheUpgrades()
    {
        using var run = new GameRun();
        var told = new List<string>();
        run.World.Notify = (_, text) => told.Add(text);
        run.World.SetFocused(false);
        UpgradeTimers.ActivateUpgrade(0);
        for (var visit = 0; visit < 2; visit++)
        {
            run.Main.unityNotificationRef.CreateNotificationChannel();
            run.Main.RescheduleUpgradeNotifications();
        }
        Assert.Equal(8, run.Main.localNotifications.Count);

        var device = GameClock.DeviceTime;
        try
        {
            var later = device().AddHours(49);
            GameClock.DeviceTime = () => later;
            run.Step(2);
            // After two days asleep: the upgrade, and only the second day's reminder.
            Assert.Equal(5, run.Main.localNotifications.Count);
            Assert.Equal([$"{UpgradeTimers.upgradeNotificationText[0]}.", ScriptLocalization.Get("LN_Text_DAY2")], told);

            // Whoever is playing needs no reminder.
            run.World.SetFocused(true);
            later = later.AddDays(1);
            run.Step(2);
            Assert.Equal((2, 4), (told.Count, run.Main.localNotifications.Count));
        }
        finally
        {
            GameClock.DeviceTime = device;
        }
    }

    private static void Type(GameRun run, string text)
    {
        Menu.nameEntryField.Value = "";
        Menu.nameEntryField.Edit();
        run.Step();
        foreach (var letter in text)
            run.World.Input.Type(letter);
        run.Step();
        Hit(run, Key.Enter);
    }

    private static void Hit(GameRun run, Key key)
    {
        run.World.Input.SetKey(key, true);
        run.Step();
        run.World.Input.SetKey(key, false);
        run.Step();
    }

    private GameRun Start(Action? prepare = null)
    {
        var run = new GameRun(SettingsFile, starts: false, Device with { DataFolder = Path.GetDirectoryName(SettingsFile) });
        run.World.Web.Transport = Servers;
        run.World.UsesBackgroundWork = false;
        prepare?.Invoke();
        GameProgram.Start(run.World);
        run.Step(2);
        StartScript.instance.SkipIntro();
        return run;
    }
}

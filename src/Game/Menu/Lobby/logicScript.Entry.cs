using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// What happens each time that the menu is entered, and each time that its lobby opens.
public sealed partial class logicScript
{
    private const float UpgradeTimersDelay = 1;

    /// <summary>Schedules the desktop notifications that appear while the window is out of sight, in the current language.</summary>
    private static void ScheduleNotifications()
    {
        Main.instance.unityNotificationRef.CreateNotificationChannel();
        Main.instance.RescheduleUpgradeNotifications();
    }

    private void loadAtStart()
    {
        World.Input.WantsCapture = false;
        ScheduleNotifications();
        CheckSkins();
        CheckStances();
        ShowFog();
        HidePages();
        spawnAnimationDone = true;
        // Hidden until EnterLobby.
        topBarCanvas.Object.SetActive(false);
        vsScreenCanvas.SetActive(false);
        tutorialBarCanvas.Object.SetActive(false);

        InitializeGunsBarrelsScopeMagazine();
        CheckIfUpgradeIsAlreadyBought();
        mainPageOn = false;
        ShowMainPage(false);
        PrepareLessons();
        gunSelectionIndex = Main.currentGunId;
        if (Main.firstTimeForMenu)
        {
            Main.firstTimeForMenu = false;
            SetMenuState(MENU_STATE_SPLASH);
        }
        else
        {
            SetMenuState(MENU_STATE_UPGRADES);
            // Another day's bonus may have become due during the match.
            Main.restoreCancel |= !Main.tutorialOn;
        }
        PlaceCamera(LobbyViews.Main);
        newCamPos = LobbyViews.Main;
        PlaySoldierCrouch();
        settingUpgradesIndex();
        SetLevelOnBottomBar();
        InitSkins();
        updateGunUpgrades();
        setGunActiveStatus();
        PrepareRankBar();
        WriteBalances();
        foreach (var ad in RewardedAds)
            ad.SetUpTime();
        HideClocks();
        PrepareMissions();
        PlayMoney.CountDay();
    }

    private void EnterLobby()
    {
        CheckStances();
        ChooseEquippedGun();
        World.Tweens.Call(UpgradeTimersDelay, UpgradeTimers.Start);
        PlaceCamera(eye.LocalPosition);
        newCamPos = LobbyViews.Main;

        var isBack = Main.fromInGameToMenu;
        Main.fromInGameToMenu = false;
        topBarCanvas.Object.SetActive(!showDailyBonus.IsActive);
        PayWhatIsDue();
        mainPageArmoryNotification.SetActive(RankReward.HasOpenedRifle);
        if (Main.scopeTutorialOn)
            EnterScopeLesson();
        else if (_isModePageDue && CGameFSM.S_FSM!.ONPageNo != 0)
        {
            // The main page would only flash up before the mode's page.
            newCamPos = LobbyViews.Mode;
        }
        else if (Lessons.IsBuyingDue || Play_With_Friends.IsLessonDue)
            ReturnToMainPage();
        else if (Main.hasLostFriend)
            ReturnToFriends();
        else if (isBack && RankReward.HasOpenedRifle)
        {
            armoryPageOn = true;
            handleMainArmoryButton();
        }
        else if (isBack)
        {
            // After a match, open the upgrades page: there is usually something to spend.
            LeaveMainPageFor(newUpgradesObject, "Upgrades");
            upgradesPageOn = true;
            handleMainUpgradesButton();
        }
        else
        {
            ReturnToMainPage();
            if (Main.returnsToCampaign)
                NewUI_MainMenu.instance!.CLick_CAMPAING();
        }
        // Cleared even if a lesson came first: the campaign must not open by itself after a later match.
        Main.returnsToCampaign = false;
        Main.hasLostFriend = false;
        if (menuState == MENU_STATE_VS)
            return;
        BeginEnergyLesson();
        CheckIfUpgradeIsOn();
    }

    /// <summary>Pays for the last duel, if the window was closed before its result pages had done so.</summary>
    private static void PayWhatIsDue()
    {
        var coins = Stored.GetInt(MultiplayerScript.CoinsDueKey);
        if (coins > 0)
        {
            Stored.SetInt(MultiplayerScript.CoinsDueKey, 0);
            Main.EarnCoins(coins);
        }
        if (RankReward.IsDue)
        {
            var rank = RankReward.Pay();
            var paid = $"+{ScriptLocalization.Get("CoinsPack", coins + rank.Coins)}, +{ScriptLocalization.Get("GoldPack", rank.Cash)}";
            Toast.Show(MenuIcons.Coins, "You have been promoted", paid);
        }
        else if (coins > 0)
            Toast.Show(MenuIcons.Coins, "Duel", $"+{ScriptLocalization.Get("CoinsPack", coins)}");
        else
            return;
        Main.instance.saveProfileForRestore();
    }

    private void ReturnToFriends()
    {
        ReturnToMainPage();
        CGameFSM.S_FSM!.ONPageNo = 3;
        Main.instance.IsPWFMode = true;
        OpenVersus();
        LoseOpponent();
    }

    private void EnterScopeLesson()
    {
        LeaveMainPageFor(newUpgradesObject, "Upgrades");
        upgradesPageOn = true;
        fogEndValue = 1.5f;
        pageBackButton.Object.SetActive(false);
        handleUpgradeOnSoldierScope();
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

// The lobby's tutorial: lessons that lead a new player from the first duel to the first rifle, barrel and scope.
public sealed partial class logicScript
{
    private const int LessonCoinsForRifle = 7000;
    private const int LessonCoins = 1000;
    private const int ScopePrice = 700;

    /// <summary>1 once the lesson about wind and distance has begun.</summary>
    internal const string WindLesson = "WindTutorial";

    /// <summary>0 from the end of the first match until the first rifle is paid for.</summary>
    internal const string FirstRifleKey = "GunsOwned0";

    // The steps of the rifle lesson that follow buyRifleMainPageOn, in order.
    public bool buyRifleArmoryPageZuzOzureClickBuyOn;
    public bool buyRifleArmoryPageBackButtonOn;
    public bool buyRifleMainPageBattleOn;

    /// <summary>The barrel's lesson points at the upgrades.</summary>
    public bool buyUpgradeMainPageOn;

    private bool scopeTutorialBuyStateOn;

    /// <summary>The step whose text is on the screen.</summary>
    private string _stepTold = "";

    /// <summary>The equipped gun has no scope upgrade yet, and none is being made or waits to be taken.</summary>
    internal static bool IsFirstScopeForSale =>
        Main.GunsOwnedData[Main.currentEquippedGunId, Main.SCOPE, 0] == 0
        && LobbyItem.At(MENU_SCOPE)!.Timer(Main.currentEquippedGunId, 0) is var timer
        && !UpgradeTimers.IsRunning(timer) && !UpgradeTimers.IsReady(timer);

    private bool IsLessonDue => Lessons.IsBuyingDue || Main.scopeTutorialOn;

    /// <summary>Enters the first step of the lesson that is due, and tops up the player's coins if there are too few for it.</summary>
    private void PrepareLessons()
    {
        buySVDTutorialOn = buyRifleMainPageOn = Main.buyRifleTutorialOn;
        buyBarrelTutorialOn = buyUpgradeMainPageOn = Main.buyUpgradeTutorialOn && !Main.buyRifleTutorialOn;
        // The scope lesson's page has no way back, so while another lesson is due it waits for the next duel's end.
        Main.scopeTutorialOn &= !Lessons.IsBuyingDue;
        buyScopeTutorialOn = scopeTutorialBuyStateOn = Main.scopeTutorialOn;
        if (buySVDTutorialOn && !Stored.GetBool(FirstRifleKey))
            TopUp(LessonCoinsForRifle, below: 5000);
        if (buyBarrelTutorialOn)
        {
            Main.GunsOwnedData[Main.GUN_AP, Main.BARREL, 0] = 0;
            TopUp(LessonCoins, below: 550);
        }
        if (buyScopeTutorialOn)
            TopUp(LessonCoins, below: ScopePrice);
    }

    private static void TopUp(int coins, int below)
    {
        if (Main.GetTotalCoins() < below)
            Main.SetTotalCoins(coins);
    }

    /// <summary>Pays for a lesson's purchase, with all that the player has if it costs more. A lesson that begins again costs only once.</summary>
    private void PayInLesson(string ownedKey, int price, Button button)
    {
        if (!Stored.GetBool(ownedKey))
            PayCoins(Math.Min(price, Main.GetTotalCoins()), button.Object.Position);
        Stored.SetBool(ownedKey, true);
    }

    private void drawMenuState_UpgradesTutorial()
    {
        drawTopBar();
        if (buySVDTutorialOn)
            StepRifleLesson();
        if (buyBarrelTutorialOn)
            StepBarrelLesson();
        if (buyScopeTutorialOn && scopeTutorialBuyStateOn)
            StepScopeLesson();
    }

    /// <summary>Says what is to be done now and marks the control for it, once for each step.</summary>
    private void Tell(string term, int blinker)
    {
        if (_stepTold == term)
            return;
        _stepTold = term;
        Teach(term);
        RemoveMarks();
        CGameFSM.S_FSM!.Turn_On_Blinker(blinker);
    }

    private void EndLesson()
    {
        _stepTold = "";
        tutorialBarCanvas.Object.SetActive(false);
        RemoveMarks();
    }

    private static void RemoveMarks()
    {
        var fsm = CGameFSM.S_FSM!;
        for (var blinker = 0; blinker < fsm.Tutorial_Blinker.Length; blinker++)
            fsm.DisableBlinkerTutorial(blinker);
    }

    private void StepRifleLesson()
    {
        if (buyRifleMainPageOn)
        {
            Main.GunsOwned[Main.GUN_AP] = 0;
            Tell("Tutorial_7", LessonMarks.Armoury);
        }
        else if (buyRifleArmoryPageZuzOzureClickBuyOn)
        {
            // A player who broke the lesson off after the purchase has already paid.
            rifleBarStateCostText.Value = Stored.GetBool(FirstRifleKey) ? "0" : Numbers.Grouped(Main.GunsCost[Main.GUN_AP]);
            rifleBarCoinsTexture.SetActive(true);
            Tell("Tutorial_8", LessonMarks.RiflePrice);
        }
        else if (buyRifleArmoryPageBackButtonOn)
        {
            rifleBarStateCostText.Value = Term("Equipped");
            rifleBarCoinsTexture.SetActive(false);
            Tell("Tutorial_9", LessonMarks.ArmouryBack);
        }
        else if (buyRifleMainPageBattleOn)
        {
            if (mainPageOn && UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE))
                Tell("Tutorial_9.1", LessonMarks.Duel);
            else
                Tell(TUT_inide_PVP ? "Tutorial_9.2" : "Tutorial_10", TUT_inide_PVP ? LessonMarks.Duel : LessonMarks.Battle);
            if (fightButtonClicked)
                StartLessonFight();
        }
    }

    private void BeginRiflePurchaseLesson()
    {
        if (!buySVDTutorialOn || !buyRifleMainPageOn)
            return;
        (buyRifleMainPageOn, buyRifleArmoryPageZuzOzureClickBuyOn) = (false, true);
        Main.CountTutorialStep(LessonStart.Rifle);
        pageBackButton.Object.SetActive(false);
    }

    /// <summary>Buys the first rifle, which only its lesson sells.</summary>
    private void BuyLessonRifle()
    {
        if (!buySVDTutorialOn || !buyRifleArmoryPageZuzOzureClickBuyOn || !buyGunButtonClicked)
            return;
        buyGunButtonClicked = false;
        Main.CountTutorialStep();
        (buyRifleArmoryPageZuzOzureClickBuyOn, buyRifleArmoryPageBackButtonOn) = (false, true);
        Main.GunsOwned[Main.GUN_AP] = 1;
        Main.SetCurrentEquippedGunId(Main.GUN_AP);
        PayInLesson(FirstRifleKey, Main.GunsCost[Main.GUN_AP], rifleBarCostButton);
        // It now says "Equipped".
        rifleBarCostButton.IsEnabled = false;
        Celebrate(BeforeRifle);
        Main.instance.saveProfileForRestore();
        pageBackButton.Object.SetActive(true);
    }

    private void LeaveArmouryInLesson()
    {
        Main.CountTutorialStep();
        (buyRifleArmoryPageBackButtonOn, buyRifleMainPageBattleOn) = (false, true);
        Has_ClickedOnPVP = true;
        ReturnToMainPage();
        secondClickSound.Play();
    }

    /// <summary>Starts the first fight with the new rifle.</summary>
    private void StartLessonFight()
    {
        fightButtonClicked = false;
        Lessons.EndRifleLesson();
        COrvikNetworkManager.instance.Alive()?.UpdateProfile();
        BotProfile.Write();
        Main.logEvent("Tutorial Fight Button");
        FightComputer();
    }

    /// <summary>The upgrades page usually opens after a duel and can start the next one, so the wind lesson is announced there too.</summary>
    private void AnnounceWindLesson()
    {
        if (upgradesPageOn && !energyTutorialOn && _stepTold.Length == 0 && Lessons.IsWindDue)
            Tell("Tutorial_16", LessonMarks.UpgradesDuel);
    }

    /// <summary>Starts the match in which wind and distance are explained.</summary>
    public void OnWindDistanceTut()
    {
        Stored.SetBool(WindLesson, true);
        Main.showWindDistancetutorial = true;
        Main.instance.ChooseMatch();
        BotProfile.Write();
        Main.logEventWithParams("Play Deathmatch", new Dictionary<string, object> { ["levelid"] = Main.achievements.LevelNames[Main.achievements.levelNumber] });
        FightComputer();
    }

    private void StepBarrelLesson()
    {
        if (buyUpgradeMainPageOn)
        {
            if (_stepTold.Length == 0)
                Main.CountTutorialStep(LessonStart.Barrel);
            Tell("Tutorial_11", LessonMarks.Upgrades);
            return;
        }
        if (!buyUpgradeUpgradePageScopeBuyOn)
            return;
        pageBackButton.Object.SetActive(false);
        if (!tutorialUpgradeTimerOn)
        {
            Tell("Tutorial_13", LessonMarks.Purchase);
            // A player who broke the lesson off during its wait has already paid.
            if (Stored.GetBool(Main.GunLevelKeys[Main.currentGunId, Main.BARREL, upgrade_barrelIndex]))
                rightPanelCostText.Value = "0";
        }
        else if (IsLessonWaitOver())
            EndBarrelLesson();
    }

    private void BeginBarrelPurchaseLesson()
    {
        (buyUpgradeMainPageOn, buyUpgradeUpgradePageScopeBuyOn) = (false, true);
        Main.CountTutorialStep();
    }

    private void EndBarrelLesson()
    {
        buyBarrelTutorialOn = buyUpgradeUpgradePageScopeBuyOn = tutorialUpgradeTimerOn = buyUpgradeTutorialBuyClicked = false;
        Main.buyUpgradeTutorialOn = false;
        Tut_onGloryModeClick = true;
        Lessons.IsBarrelLessonDone = true;
        // Unless the menu switches it off, the lesson on friends comes after the first Glory battle.
        Stored.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Ahead);
        Main.CountTutorialStep();
        EndPurchaseLesson();
        Tell("Tutorial_13.1", LessonMarks.UpgradesBack);
    }

    private void StepScopeLesson()
    {
        pageBackButton.Object.SetActive(false);
        if (!scopeTutorialUpgradeTimerStateOn)
        {
            if (_stepTold.Length == 0)
                Main.CountTutorialStep(LessonStart.Scope);
            Tell("Tutorial_15", LessonMarks.Purchase);
        }
        else if (IsLessonWaitOver())
        {
            buyScopeTutorialOn = scopeTutorialBuyStateOn = scopeTutorialUpgradeTimerStateOn = buyUpgradeTutorialBuyClicked = false;
            Main.scopeTutorialOn = false;
            Main.scopeTutorialIsActivated = true;
            EndPurchaseLesson();
        }
    }

    private void EndPurchaseLesson()
    {
        pageBackButton.Object.SetActive(true);
        purchase_sfx.Play();
        if (LobbyItem.At(indexOfHit) is { } item)
            LetBarsFill(item);
        settingUpgradesIndex();
        updateTextForHitpoint();
        SetLevelOnBottomBar();
        TellOfUpgrade();
        Main.instance.saveProfileForRestore();
        EndLesson();
    }

    /// <summary>Shows the short wait for a lesson's upgrade, which the player can end at once for gold.</summary>
    private bool IsLessonWaitOver()
    {
        Tell("Tutorial_12", LessonMarks.Purchase);
        var left = upgradeTutorialDateTime - GameClock.Now;
        if (buyUpgradeTutorialBuyClicked || left.TotalSeconds < 1)
            return true;
        rightPanelDollar.SetActive(false);
        rightPanelPremiumIcon.SetActive(true);
        rightPanelPurchaseText.Value = Term("Instant");
        rightPanelCostText.Value = "1";
        Show(rightPanelTimerText, left);
        ShowRing(left, LessonSeconds);
        return false;
    }
}

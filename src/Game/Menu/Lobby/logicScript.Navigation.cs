using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The ways from the lobby's main page to the armoury, the upgrades and the gear. Each button's handler runs twice for
// one change: at the player's click, which sets the camera moving, and at the transition's end, which changes the page.
public sealed partial class logicScript
{
    private const float TransitionSeconds = 0.35f;

    public SceneObject armoryObject = null!;
    public SceneObject newUpgradesObject = null!;
    public SceneObject gearObject = null!;

    /// <summary>The frame that armoury, upgrades and gear share.</summary>
    public SceneObject lobbyPages = null!;

    /// <summary>The area of the armoury in which a drag turns the rifle.</summary>
    public SceneObject armouryGrip = null!;

    public Text pageTitle = null!;
    public Button pageBackButton = null!;
    internal Button upgradesFightButton = null!;

    /// <summary>Shown until the player has seen a newly unlocked gun in the armoury.</summary>
    public SceneObject mainPageArmoryNotification = null!;

    /// <summary>Padlocks on the cards of guns 1 to 4, until the player's rank allows them.</summary>
    public SceneObject[] gunLocks = [];

    // From the main page to another.
    private PageTransition mPaP = null!;
    private PageTransition mPuP = null!;
    private PageTransition mPgP = null!;

    // From another page back to the main page.
    private PageTransition aPmP = null!;
    private PageTransition uPmP = null!;
    private PageTransition gPmP = null!;
    private float commonStateChangeTimer;

    /// <summary>The versus screen has closed, and the page that led to it is about to come back.</summary>
    private bool _isModePageDue;

    /// <summary>The camera is on its way to a page.</summary>
    internal bool IsPageButtonBusy => armoryButtonClicked || upgradeButtonClicked || gearButtonClicked;

    /// <summary>A page has been asked for and opens in a moment.</summary>
    internal bool IsPageDue => IsPageButtonBusy || _isModePageDue || fightButtonClicked || fightButtonStatus;

    public void handleMainArmoryButton()
    {
        if (backButtonClicked || gearButtonClicked || upgradeButtonClicked || showingEnergyAnimOn)
            return;
        ShowGunLocks();
        PlaceAtCamera(primaryClickSound);
        doOnceMPToAP = true;
        rightPanelDisableBuyImage.SetActive(false);
        if (buyBarrelTutorialOn || buyRifleMainPageBattleOn)
            return;

        armoryButtonClicked = true;
        if (mPaP.IsUnderWay)
            OpenArmoury();
        else
            Begin(mPaP, LobbyViews.Armoury);
    }

    public void handleMainUpgradesButton()
    {
        if (backButtonClicked || armoryButtonClicked || gearButtonClicked || showingEnergyAnimOn)
            return;
        upgradesObj.HandleOnBarrelClick();
        PlaceAtCamera(primaryClickSound);
        SetLevelOnBottomBar();
        if (buySVDTutorialOn || buyUpgradeMainPageBattleOn)
            return;

        upgradeButtonClicked = true;
        if (mPuP.IsUnderWay)
            OpenUpgrades();
        else
            Begin(mPuP, LobbyViews.Upgrades);
    }

    public void handleMainGearButton()
    {
        if (backButtonClicked || armoryButtonClicked || upgradeButtonClicked || showingEnergyAnimOn
            || buySVDTutorialOn || buyBarrelTutorialOn)
            return;
        gearButtonClicked = true;
        PlaceAtCamera(primaryClickSound);
        SetLevelOnBottomBar();
        rightPanelLockedObj.SetActive(false);
        if (mPgP.IsUnderWay)
        {
            OpenGear();
            return;
        }
        Begin(mPgP, LobbyViews.Gear);
        soldierObj.Get<Animator>()!.CrossFadeShare("standidle", 0.1f);
    }

    /// <summary>Makes room for a mode's page.</summary>
    public void HideMainMenuObjects()
    {
        newCamPos = LobbyViews.Mode;
        mainPageOn = false;
        // NewUI_MainMenu hides the main page itself, except beneath the Glory page.
        ShowMissions(false);
    }

    /// <summary>Returns to the main page when a mode's page has closed.</summary>
    public void OnExitFromPlayWithFriendsClick()
    {
        newCamPos = LobbyViews.Main;
        mainPageOn = true;
        ShowMainPage(true);
    }

    private void CreateTransitions()
    {
        mPaP = new(LobbyViews.Ahead, TurnSpeed, Firm, handleMainArmoryButton);
        mPuP = new(LobbyViews.AtBarrel, TurnSpeed, Firm, handleMainUpgradesButton);
        mPgP = new(LobbyViews.AtHead, 1, Firm, handleMainGearButton);
        aPmP = new(LobbyViews.Ahead, TurnSpeed, Soft, MainBackButton);
        uPmP = new(LobbyViews.Ahead, TurnSpeed, Soft, MainBackButton);
        gPmP = new(LobbyViews.Ahead, TurnSpeed / 2, Soft, MainBackButton);
    }

    private void Begin(PageTransition transition, Vector3 place)
    {
        commonStateChangeTimer = 0;
        transition.Begin();
        newCamPos = place;
    }

    private void UpdateUpgradePageTransitions()
    {
        if (armoryPageOn || gearPageOn || upgradesPageOn)
        {
            mPaP.Forget();
            mPuP.Forget();
            mPgP.Forget();
        }
        Step(mPaP);
        Step(mPuP);
        if (mPgP.IsRunning)
            _posSpeed = CarefulSpeed;
        Step(mPgP);
        aPmP.Forget();
        uPmP.Forget();
        gPmP.Forget();
        Step(aPmP);
        Step(uPmP);
        Step(gPmP);
    }

    private void Step(PageTransition transition)
    {
        if (!transition.IsRunning)
            return;
        commonStateChangeTimer += Time.Delta;
        TurnCamera(transition.Direction, transition.Speed, transition.YawFirmness);
        if (commonStateChangeTimer <= TransitionSeconds)
            return;
        commonStateChangeTimer = 0;
        transition.Arrive();
    }

    private void OpenArmoury()
    {
        armoryButtonClicked = false;
        rightPanelLockedObj.SetActive(false);
        fogEndValue = 3;
        BeginRiflePurchaseLesson();
        LeaveMainPageFor(armoryObject, "Armory");
        armoryPageOn = true;
        HidePurchase();

        var gun = Main.currentEquippedGunId;
        lastSelectedGunsCost = currentSelectedGunsCost = Main.GunsCost[gun];
        diffGunsCost = 0;
        gunSelectionIndex = gun;
        Main.SetCurrentGunId(gun);
        setGunActiveStatus();
        updateGunUpgrades();
        Mark(GunMarks, GunMarks[gun]);
        ShowUnlockedGuns();
        Main.logEvent("MAINMENU_ARMOURY_CLICK");
        primaryClickSound.Play();
    }

    private void ShowUnlockedGuns()
    {
        var isUnlocked = RankReward.HasOpenedRifle;
        RankReward.HasOpenedRifle = false;
        mainPageArmoryNotification.SetActive(false);
        for (var gun = 1; gun < Main.NumGuns; gun++)
        {
            if (isUnlocked && Main.gunLockLevels[gun] == Main.achievements.levelNumber)
                Stored.SetInt(Guns.All[gun].UnlockKey!, 1);
            UnlockMarks[gun]!.SetActive(Stored.GetInt(Guns.All[gun].UnlockKey!) == 1);
        }
    }

    private void OpenUpgrades()
    {
        upgradeButtonClicked = false;
        if (buyBarrelTutorialOn)
            BeginBarrelPurchaseLesson();
        else
            newCamPos = LobbyViews.Upgrades;
        LeaveMainPageFor(newUpgradesObject, "Upgrades");
        upgradesPageOn = true;
        fogEndValue = 1.5f;
        Pose(isStanding: false, 0.1f);

        if (buyBarrelTutorialOn)
        {
            indexOfHit = MENU_BARREL;
            handleUpgradeOnSoldierBarrel();
            updateTextForHitpoint();
        }
        else
        {
            Action open = SlotUnderWay(ItemKind.Part) switch
            {
                MENU_SCOPE => handleUpgradeOnSoldierScope,
                MENU_CLIP => handleUpgradeOnSoldierClip,
                MENU_BULLET => handleUpgradeOnSoldierBullet,
                _ => handleUpgradeOnSoldierBarrel,
            };
            open();
        }
        Main.logEvent("MAINMENU_UPGRADE_CLICK");
        primaryClickSound.Play();
    }

    private void OpenGear()
    {
        gearButtonClicked = false;
        LeaveMainPageFor(gearObject, "Gear");
        gearPageOn = true;
        fogEndValue = 1.5f;
        indexOfHit = MENU_HEAD;
        Pose(isStanding: true, 0.1f);
        newCamPos = LobbyViews.Gear;
        Action open = (SlotUnderWay(ItemKind.Armour) ?? SlotUnderWay(ItemKind.Accessory)) switch
        {
            MENU_BODY => handleUpgradeOnSoldierPack,
            MENU_KNEE => handleUpgradeOnSoldierKnee,
            MENU_ACCESSORIES => handleUpgradeOnSoldierAccessory,
            _ => handleUpgradeOnSoldierHelmet,
        };
        open();
        Main.logEvent("MAINMENU_GEAR_CLICK");
        primaryClickSound.Play();
    }

    /// <summary>Finds the slot on which a page opens: the one with an upgrade that is running or waits to be taken.</summary>
    /// <returns>Null when nothing of the kind is being made or waits to be taken.</returns>
    private int? SlotUnderWay(ItemKind kind)
    {
        CountOwned();
        foreach (var item in LobbyItem.All)
        {
            if (item.Kind != kind || !HasNextLevel(item))
                continue;
            var timer = item.Timer(Main.currentEquippedGunId, IndexOf(item.Slot));
            if (UpgradeTimers.IsRunning(timer) || UpgradeTimers.IsReady(timer))
                return item.Slot;
        }
        return null;
    }

    private void LeaveMainPageFor(SceneObject page, string title)
    {
        HidePages();
        pageTitle.Says(title);
        // In the armoury the gun's name is heading enough.
        LockHeading1.Object.SetActive(page != armoryObject);
        mainPageOn = false;
        ShowMainPage(false);
        page.SetActive(true);
        armouryGrip.SetActive(page == armoryObject);
        rightPanelCanvas.SetActive(true);
        lobbyPages.SetActive(true);
    }

    private void ShowMainPage(bool isShown)
    {
        if (isShown)
            CGameFSM.S_FSM!.m_UIManager.ShowPage(UIPage.EUIPageId.MAIN_MENU_PAGE);
        else
            CGameFSM.S_FSM!.m_UIManager.HidePage(UIPage.EUIPageId.MAIN_MENU_PAGE);
        ShowMissions(isShown);
    }

    private void ShowGunLocks()
    {
        for (var gun = 1; gun < Main.NumGuns; gun++)
            gunLocks[gun - 1].SetActive(Main.achievements.levelNumber < Main.gunLockLevels[gun]);
    }

    /// <summary>Fades the page out while the camera is on its way back.</summary>
    private void FadePage()
    {
        var group = lobbyPages.Get<CanvasGroup>()!;
        World.Tweens.Value(1, 0, TransitionSeconds * 0.8f, alpha => group.Alpha = alpha, lobbyPages);
    }
}

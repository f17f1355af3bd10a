namespace Vostrel.Game;

// Flags that the lobby's pages, its lessons and the armoury set for one another.
public sealed partial class logicScript
{
    // Which page of the lobby is open; none while a mode's page covers it.
    public bool mainPageOn;
    public bool armoryPageOn;
    public bool upgradesPageOn;
    public bool gearPageOn;

    // Buttons that were pressed, and the cooldown after them, for which only purchases wait.
    public bool waitAfterbuttonClicked;
    public float waitAfterbuttonClickedCounter;
    public bool armoryButtonClicked;
    public bool upgradeButtonClicked;
    public bool gearButtonClicked;
    public bool backButtonClicked;
    public float backButtonClickedCounter;

    /// <summary>An upgrade has just been taken, and its notice is up.</summary>
    public bool buyButtonIsOn;

    /// <summary>The lobby has just been entered, or a lesson on buying is due: most items can't be chosen.</summary>
    public bool spawnAnimationDone;

    /// <summary>A short pause between the press on a fight button and the versus screen, in which other buttons don't react.</summary>
    public bool showingEnergyAnimOn;

    /// <summary>The lesson on energy runs.</summary>
    public bool energyTutorialOn;

    /// <summary>The top bar's offer of energy is open.</summary>
    public bool buyEnergyPopUpOn;

    /// <summary>The store is open, and the lobby is paused behind it. A store that was opened for energy doesn't pause it.</summary>
    public bool addCoinStatus;

    /// <summary>The lobby's next frame buys the chosen item.</summary>
    public bool buyItemButtonClicked;

    /// <summary>The gun in the armoury is to be bought or equipped.</summary>
    public bool buyGunButtonClicked;

    /// <summary>The next purchase takes a finished upgrade, without a price.</summary>
    public bool rightPanelEquipButtonClicked;

    /// <summary>A finished upgrade waits for the connection test.</summary>
    public bool checkingUpdateMisc;

    // Written, and never read.
    public bool showInsufficientPopup;

    // Requests to let a bar fill again.
    public bool doOnceStoreBarrelVal;
    public bool doOnceStoreScopeVal;
    public bool doOnceStoreClipVal;
    public bool doOnceStoreBulletVal;
    public bool doOnceStoreHealthVal;
    public bool doOnceMPToAP;
    public bool doOnceAPGunSwitch;

    // The lessons on buying a barrel and a scope, and their short wait.
    public bool buyBarrelTutorialOn;
    public bool buyScopeTutorialOn;
    public bool tutorialUpgradeTimerOn;
    public bool scopeTutorialUpgradeTimerStateOn;
    public bool buyUpgradeTutorialBuyClicked;
    public DateTime upgradeTutorialDateTime;

    // A crouch waits until the soldier has stood for a second.
    public bool playCrouchAnim;
    public float playCrouchStanceCounter;
}

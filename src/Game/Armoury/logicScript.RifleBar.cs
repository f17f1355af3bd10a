using Vostrel.Engine;

namespace Vostrel.Game;

// The armoury's page of guns: their cards, and the bar that says what the chosen one costs.
public sealed partial class logicScript
{
    public GunLockCanvas gunLockCanvas = null!;
    public AudioSource gunSelecSound = null!;

    /// <summary>The price of the chosen gun, or whether it is equipped, owned or locked.</summary>
    public Text rifleBarStateCostText = null!;

    public Button rifleBarCostButton = null!;
    public SceneObject rifleBarCoinsTexture = null!;
    public SceneObject rifleBarPremiumTexture = null!;

    // Marks of the chosen card, and of the guns that the last rank has opened.
    public SceneObject armorySvdHighlightImage = null!;
    public SceneObject armorySXHighlightImage = null!;
    public SceneObject armoryMMHighlightImage = null!;
    public SceneObject armoryWMHighlightImage = null!;
    public SceneObject armoryT7HighlightImage = null!;
    public SceneObject armorySXHighlightImageUnlock = null!;
    public SceneObject armoryMMHighlightImageUnlock = null!;
    public SceneObject armoryWMHighlightImageUnlock = null!;
    public SceneObject armoryT7HighlightImageUnlock = null!;

    // The price on show counts up or down from one gun's to the next one's.
    public int lastSelectedGunsCost;
    public int currentSelectedGunsCost;
    public int diffGunsCost;

    private SceneObject[] GunMarks => field ??=
        [armorySvdHighlightImage, armorySXHighlightImage, armoryMMHighlightImage, armoryWMHighlightImage, armoryT7HighlightImage];

    private SceneObject?[] UnlockMarks => field ??=
        [null, armorySXHighlightImageUnlock, armoryMMHighlightImageUnlock, armoryWMHighlightImageUnlock, armoryT7HighlightImageUnlock];

    public void handleGunSVDButton() => ChooseGun(Main.GUN_AP);

    public void handleGunScottSXButton() => ChooseGun(Main.GUN_SSX);

    public void handleGunMMButton() => ChooseGun(Main.GUN_MM);

    public void handleGunWMButton() => ChooseGun(Main.GUN_WM);

    public void handleGunT7Button() => ChooseGun(Main.GUN_T7);

    /// <summary>Buys or equips the gun on show.</summary>
    public void handleBuyGunButton()
    {
        if (backButtonClicked || IsShownGunLocked)
            return;
        buyGunButtonClicked = true;
        // The lesson sells its rifle itself.
        if (!buySVDTutorialOn)
            BuyItem();
    }

    /// <summary>Shows the chosen gun and what it costs; does nothing on the pages of upgrades and gear.</summary>
    public void setGunActiveStatus()
    {
        if (upgradesPageOn || gearPageOn)
            return;

        var gun = gunSelectionIndex;
        for (var other = 0; other < GunModels.Length; other++)
            GunModels[other].SetActive(other == gun);
        rightPanelItemName.Value = Term(Guns.All[gun].Term);
        rightPanelItemNameBottom.Value = " ";

        var isOwned = gun == Main.GUN_AP || Main.GunsOwned[gun] == 1;
        var isForSale = gun != Main.currentEquippedGunId && !isOwned && !IsShownGunLocked;
        rifleBarCoinsTexture.SetActive(isForSale && !Guns.All[gun].IsPaidInCash);
        rifleBarPremiumTexture.SetActive(isForSale && Guns.All[gun].IsPaidInCash);
        if (isForSale)
        {
            var shown = lastSelectedGunsCost;
            (lastSelectedGunsCost, diffGunsCost) = RollingPrice.Next(shown, currentSelectedGunsCost, diffGunsCost);
            if (shown != lastSelectedGunsCost || rifleBarStateCostText.Value is not [>= '0' and <= '9', ..])
                rifleBarStateCostText.Value = Numbers.Grouped(lastSelectedGunsCost);
        }
        else
            rifleBarStateCostText.Value = Term(gun == Main.currentEquippedGunId ? "Equipped" : isOwned ? "Select" : "LOCKED");
        // It would speak of the one part that was chosen last.
        EquippedText.Object.SetActive(false);
    }

    private void ChooseGun(int gun)
    {
        if (backButtonClicked)
            return;
        doOnceAPGunSwitch = true;
        if (buySVDTutorialOn)
            return;

        if (Guns.All[gun].UnlockKey is { } key && Stored.GetInt(key) == 1)
        {
            Stored.SetInt(key, 2);
            UnlockMarks[gun]!.SetActive(false);
        }
        for (var other = 0; other < GunMarks.Length; other++)
            GunMarks[other].SetActive(other == gun);
        newCamPos = Guns.All[gun].View;
        gunSelecSound.Play();

        lastSelectedGunsCost = gun == Main.GUN_AP ? Main.GunsCost[gunSelectionIndex] : currentSelectedGunsCost;
        // Written here because a second click on the same card leaves nothing to count.
        rifleBarStateCostText.Value = Numbers.Grouped(lastSelectedGunsCost);
        gunSelectionIndex = gun;
        currentSelectedGunsCost = Main.GunsCost[gun];
        diffGunsCost = Math.Abs(currentSelectedGunsCost - lastSelectedGunsCost);
        ShowRankLock(gun);

        Main.SetCurrentGunId(gun);
        // The skins follow the rentals, which may have ended while another gun was shown.
        Main.CheckNSetSkinsData(gun);
        settingUpgradesIndex();
        if (!fullyupgradedOnArrow)
            updateTextForHitpoint();
        fullyupgradedOnArrow = false;
        if (gun == Main.currentEquippedGunId)
            ShowAllUpgrades();
        else
            HideAllUpgrades();
        setGunActiveStatus();
        Main.logEvent(Guns.All[gun].Event);
    }

    private void ShowRankLock(int gun)
    {
        if (!IsShownGunLocked)
        {
            gunLockCanvas.disable();
            return;
        }
        var rank = Main.gunLockLevels[gun];
        gunLockCanvas.contentText.Value = ScriptLocalization.Get("to unlock this gun", Main.achievements.LevelNamesAbbreviations[rank]);
        gunLockCanvas.rankImage.Sprite = rankTextures[rank];
        gunLockCanvas.enable();
    }
}

/// <summary>The price in the armoury, which counts up or down to that of the gun just chosen.</summary>
public static class RollingPrice
{
    private const int LastJump = 11;

    /// <param name="gap">What is still to cover.</param>
    public static (int Shown, int Gap) Next(int shown, int target, int gap)
    {
        if (shown == target)
            return (shown, gap);
        if (gap < LastJump)
            return (target, gap);
        shown += Math.Sign(target - shown) * (gap / 2);
        return (shown, Math.Abs(target - shown));
    }
}

using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Handlers of the lobby's buttons for gear and gun parts.
public sealed partial class logicScript
{
    private const float StandFade = 0.1f;

    private static readonly Vector3 FacingCamera = new(0, 90, 0);
    private static readonly Vector3 TowardsCamera = new(0, 150, 0);
    private static readonly Vector3 VestView = new(0.265f, 0.95f, 2.41f);

    /// <summary>The tabs of the gun's parts.</summary>
    public CMenuUpgradeScript upgradesObj = null!;

    public SceneObject newUpgradeBarrelHighlightImage = null!;
    public SceneObject newUpgradeScopeHighlightImage = null!;
    public SceneObject newUpgradeClipHighlightImage = null!;
    public SceneObject newUpgradeBulletHighlightImage = null!;
    public SceneObject newUpgradeSkinHighlightImage = null!;
    public SceneObject gearHeadHighlightImage = null!;
    public SceneObject gearBodyHighlightImage = null!;
    public SceneObject gearLimbHighlightImage = null!;
    public SceneObject gearStanceHighlightImage = null!;
    public SceneObject gearAccessoryHighlightImage = null!;

    /// <summary>Never set.</summary>
    public bool buyUpgradeUpgradePageScopeClickOn;

    /// <summary>The upgrade lesson is at the barrel: the player buys it and waits until it is ready.</summary>
    public bool buyUpgradeUpgradePageScopeBuyOn;

    private SceneObject[] PartMarks => field ??=
    [
        newUpgradeBarrelHighlightImage, newUpgradeScopeHighlightImage, newUpgradeClipHighlightImage,
        newUpgradeBulletHighlightImage, newUpgradeSkinHighlightImage,
    ];

    private SceneObject[] GearMarks => field ??=
        [gearHeadHighlightImage, gearBodyHighlightImage, gearLimbHighlightImage, gearStanceHighlightImage, newUpgradeSkinHighlightImage, gearAccessoryHighlightImage];

    private Text[] GearLevelTexts => field ??= [helmetLvlText, vestLvlText, guardsLvlText, stanceLvlText, skinLvlText, accessoriesLvlText];

    public void handleUpgradeOnSoldierBarrel()
    {
        if (backButtonClicked || buyScopeTutorialOn)
            return;
        if (buyUpgradeUpgradePageScopeClickOn)
        {
            buyUpgradeUpgradePageScopeClickOn = false;
            buyUpgradeUpgradePageScopeBuyOn = true;
            newCamPos = new Vector3(1.55f, 0.646f, 2.651f);
        }
        doOnceStoreBarrelVal = true;
        LookAtPart("Barrel", newUpgradeBarrelHighlightImage);
        if (!spawnAnimationDone)
            ChoosePart(MENU_BARREL, LobbyViews.Upgrades, upgradesObj.HandleOnBarrelClick);
        ClearComplete();
    }

    public void handleUpgradeOnSoldierScope()
    {
        if (Lessons.IsBarrelLessonAhead || backButtonClicked || buyBarrelTutorialOn)
            return;
        doOnceStoreScopeVal = true;
        LookAtPart("Scope", newUpgradeScopeHighlightImage);
        ChoosePart(MENU_SCOPE, Guns.All[Main.currentEquippedGunId].ScopeView, upgradesObj.HandleOnScopeClick);
        ClearComplete();
    }

    public void handleUpgradeOnSoldierClip()
    {
        if (Lessons.IsBarrelLessonAhead || backButtonClicked || buyBarrelTutorialOn || buyScopeTutorialOn)
            return;
        doOnceStoreClipVal = true;
        LookAtPart("Magazine", newUpgradeClipHighlightImage);
        if (!spawnAnimationDone)
            ChoosePart(MENU_CLIP, new Vector3(0.642f, 0.857f, 2.78f), upgradesObj.HandleOnClipClick);
        ClearComplete();
    }

    public void handleUpgradeOnSoldierBullet()
    {
        if (Lessons.IsBarrelLessonAhead || backButtonClicked || showingEnergyAnimOn || buyBarrelTutorialOn || buyScopeTutorialOn)
            return;
        doOnceStoreBulletVal = true;
        LookAtPart("Bullet", newUpgradeBulletHighlightImage);
        ChoosePart(MENU_BULLET, new Vector3(1.13f, 0.6f, 2.76f), upgradesObj.HandleBulletClick);
        ClearComplete();
    }

    public void handleUpgradeOnSoldierHelmet()
    {
        ChangeUpgradeLevelTextColor(0);
        if (backButtonClicked)
            return;
        ChooseArmour(MENU_HEAD, "Helmet", gearHeadHighlightImage, new Vector3(0.6f, 1.332f, 2.6f), "GEARS_HELMET");
    }

    public void handleUpgradeOnSoldierPack()
    {
        ChangeUpgradeLevelTextColor(1);
        if (!backButtonClicked)
            ChooseArmour(MENU_BODY, "Vest", gearBodyHighlightImage, VestView, "GEARS_VEST");
    }

    public void handleUpgradeOnSoldierKnee()
    {
        ChangeUpgradeLevelTextColor(2);
        if (!backButtonClicked)
            ChooseArmour(MENU_KNEE, "Guards", gearLimbHighlightImage, new Vector3(0.59f, 0.6f, 2.72f), "GEARS_GUARD");
    }

    public void handleUpgradeOnSoldierAccessory()
    {
        if (backButtonClicked || spawnAnimationDone)
            return;
        ChangeUpgradeLevelTextColor(5);
        // The camera looks at the vest, where accessories would be worn.
        ChooseArmour(MENU_ACCESSORIES, "Accessories", gearAccessoryHighlightImage, VestView);
    }

    /// <summary>Marks a level on the page of gear: helmet, vest, guards, stance, skin, accessories.</summary>
    public void ChangeUpgradeLevelTextColor(int index)
    {
        for (var text = 0; text < GearLevelTexts.Length; text++)
            GearLevelTexts[text].Color = text == index ? Theme.Accent : Theme.Muted;
    }

    private static void Mark(SceneObject[] marks, SceneObject chosen)
    {
        foreach (var mark in marks)
            mark.SetActive(mark == chosen);
    }

    private void Choose(int slot)
    {
        if (indexOfHit != slot)
        {
            checkTheItemChangeStatus = true;
            // The notice of a taken upgrade was for the other item.
            (buyButtonIsOn, buyButtonWaitTimer) = (false, 0);
        }
        SetUpgrade(slot);
    }

    private void LookAtPart(string heading, SceneObject mark)
    {
        CheckIfUpgradeIsOn();
        LockHeading1.Value = Term(heading);
        rightPanelDisableBuyImage.SetActive(false);
        Mark(PartMarks, mark);
    }

    private void ChoosePart(int slot, Vector3 view, Action markTab)
    {
        Choose(slot);
        newCamPos = view;
        markTab();
    }

    private void ChooseArmour(int slot, string heading, SceneObject mark, Vector3 view, string? analytics = null)
    {
        LockHeading1.Value = Term(heading);
        doOnceStoreHealthVal = true;
        playCrouchStanceCounter = 0;
        CheckIfUpgradeIsOn();
        rightPanelDisableBuyImage.SetActive(false);
        ShowPanel(rightPanelCanvas);
        StandUp();
        ShowOff(slot);
        Mark(GearMarks, mark);
        if (!spawnAnimationDone)
        {
            Choose(slot);
            InitSkins();
            newCamPos = view;
            if (analytics != null)
                Main.logEvent(analytics);
        }
        ClearComplete();
    }

    private void ShowPanel(SceneObject shown)
    {
        foreach (var panel in new[] { rightPanelCanvas, skinRightPanel, stanceRightPanel })
            panel.SetActive(panel == shown);
    }

    private void StandUp()
    {
        Face(FacingCamera, atOnce: _direction == LyingAcross);
        Pose("standidle", StandFade, 1);
        standShadow.SetActive(true);
        crouchShadow.SetActive(false);
    }

    /// <summary>Turns the soldier and lowers his rifle, so that his armour can be seen.</summary>
    private void ShowOff(int slot)
    {
        Face(TowardsCamera, back: slot == MENU_KNEE ? 0.5f : 0);
        Pose("dressed", StandFade, 1);
    }

    private void Pose(string state, float fade, float speed)
    {
        var animator = soldierObj.Get<Animator>()!;
        animator.IsEnabled = true;
        animator.CrossFadeShare(state, fade);
        animator.Speed = speed;
    }
}

using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Crouching and lying, rented for cash one at a time. Each raises the player's maximum energy.
public sealed partial class logicScript
{
    private const float SlowBreath = 0.03f;
    private const float SecondsToStand = 1;

    /// <summary>How far a soldier who kneels or lies steps back from the camera. Any closer, the bar would hide him.</summary>
    private const float LowBack = 0.45f;

    private static readonly Vector3 LyingAcross = new(0, 142, 0);

    public SceneObject stanceRightPanel = null!;
    public SceneObject stanceCrouchRightPanelBuyObject = null!;
    public SceneObject stanceProneRightPanelBuyObject = null!;
    public SceneObject stanceCrouchRightPanelLockObject = null!;
    public SceneObject stanceProneRightPanelLockObject = null!;
    public Text stanceCrouchRightPanelCostText = null!;
    public Text stanceProneRightPanelCostText = null!;
    public Text stanceCrouchRightPanelTimerText = null!;
    public Text stanceProneRightPanelTimerText = null!;
    public Text stanceCrouchDurationText = null!;
    public Text stanceProneDurationText = null!;
    public Text stanceCrouchDescriptionText = null!;
    public Text stanceProneDescriptionText = null!;
    public Text stanceLvlText = null!;

    private static bool IsStanceRented => Main.crouchStanceOn || Main.proneStanceOn;

    public void handleUpgradeOnSoldierStance()
    {
        ChangeUpgradeLevelTextColor(3);
        if (backButtonClicked)
            return;

        DescribeStances();
        Mark(GearMarks, gearStanceHighlightImage);
        ShowPanel(stanceRightPanel);
        InitSkins();
        if (spawnAnimationDone)
            return;

        Choose(MENU_STANCE);
        ShowRentedStance();
        if (Main.proneStanceOn)
            LieDown();
        else if (Main.crouchStanceOn)
            CrouchDown(0);
        else
            handleStanceCrouchPreviewButton();
        newCamPos = new Vector3(-0.036f, 1.129f, 2.021f);
        Main.logEvent("GEARS_STANCE");
    }

    public void handleStanceCrouchPreviewButton()
    {
        if (backButtonClicked || IsStanceRented)
            return;

        // A soldier who has only just begun to stand up finishes that first.
        playCrouchAnim = playCrouchStanceCounter <= SecondsToStand;
        if (!playCrouchAnim)
            CrouchDown(StandFade);
        upgrade_stanceIndex = Main.STANCE_CROUCH;
    }

    public void handleStancePronePreviewButton()
    {
        if (backButtonClicked || showingEnergyAnimOn || IsStanceRented)
            return;
        LieDown();
    }

    public void handleStanceCrouchBuyButton() => RentStance(Main.STANCE_CROUCH);

    public void handleStanceProneBuyButton() => RentStance(Main.STANCE_PRONE);

    private static void RaiseEnergy()
    {
        var extra = Main.maxFuelCountStance - Main.maxFuelCount;
        Main.MAX_FUEL_COUNT = Main.maxFuelCountStance;
        Main.fuelCount = Math.Max(Main.fuelCount, Math.Min(Main.fuelCount + extra, Main.MAX_FUEL_COUNT));
        Main.SaveEnergy();
    }

    private void DescribeStances()
    {
        stanceCrouchRightPanelTimerText.Value = stanceProneRightPanelTimerText.Value = " ";
        stanceCrouchDurationText.Value = TimeText.Length(Main.StanceTimer[Main.STANCE_CROUCH]);
        stanceProneDurationText.Value = TimeText.Length(Main.StanceTimer[Main.STANCE_PRONE]);
        stanceCrouchDescriptionText.Value = stanceProneDescriptionText.Value =
            $"{Term("MonopodCapacityText")}x {Plain(Main.maxFuelCountStance / Main.maxFuelCount)}";
        stanceCrouchRightPanelCostText.Value = Numbers.Grouped(Main.StanceCost[Main.STANCE_CROUCH]);
        stanceProneRightPanelCostText.Value = Numbers.Grouped(Main.StanceCost[Main.STANCE_PRONE]);
    }

    private void ShowRentedStance()
    {
        stanceCrouchRightPanelBuyObject.SetActive(!IsStanceRented);
        stanceProneRightPanelBuyObject.SetActive(!IsStanceRented);
        stanceCrouchRightPanelLockObject.SetActive(Main.proneStanceOn);
        stanceProneRightPanelLockObject.SetActive(Main.crouchStanceOn);
    }

    private void CrouchDown(float fade)
    {
        upgrade_stanceIndex = Main.STANCE_CROUCH;
        standShadow.SetActive(false);
        crouchShadow.SetActive(true);
        Face(FacingCamera, atOnce: true, LowBack);
        Pose("kneel", fade, 1);
    }

    private void LieDown()
    {
        playCrouchAnim = false;
        upgrade_stanceIndex = Main.STANCE_PRONE;
        standShadow.SetActive(false);
        crouchShadow.SetActive(false);
        Face(LyingAcross, atOnce: true, back: LowBack);
        Pose("proneidle", 0, SlowBreath);
    }

    private void RentStance(int stance)
    {
        if (waitAfterbuttonClicked || IsPageMoving)
            return;
        waitAfterbuttonClicked = true;
        if (IsStanceRented || stance == Main.STANCE_PRONE && showingEnergyAnimOn)
            return;
        var price = Main.StanceCost[stance];
        if (price >= Main.GetTotalCash())
        {
            OfferMoney("Insufficient_Cash", isCash: true);
            return;
        }

        var isProne = stance == Main.STANCE_PRONE;
        PayCash(price, (isProne ? stanceProneRightPanelBuyObject : stanceCrouchRightPanelBuyObject).Position);
        ReportFirstPurchase("Stance", LastFirstStance);
        Main.noOfUpgrades = Stored.CountUp("UpgradesNos");
        var (_, flag, date) = Array.Find(RentedStances, rental => rental.Stance == stance);
        Stored.SetString(date, StoredDate.ToText(GameClock.Now));
        Stored.SetBool(flag, true);
        SetStanceOn(stance, true);
        RaiseEnergy();

        ShowRentedStance();
        if (isProne)
            LieDown();
        else
            CrouchDown(StandFade);
        Celebrate(InFrontOf(MENU_STANCE), Sounds.GearFitted);
        FulfilMission(isProne ? NewAchievements.NEWACHV_USE_BIPOD : NewAchievements.NEWACHV_USE_MONOPOD);
        WriteRentals();
    }
}

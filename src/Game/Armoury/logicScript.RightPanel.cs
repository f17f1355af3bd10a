using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

// What the panel beside the soldier says of the chosen item, and how it follows the item's upgrade.
public sealed partial class logicScript
{
    /// <summary>The one kind of text that is ever asked for.</summary>
    public const int GET_NAME = 0;

    private const float NoticeSeconds = 1.5f;

    /// <summary>The panel of items with levels; skins and stances have their own.</summary>
    public SceneObject rightPanelCanvas = null!;

    public Text rightPanelItemName = null!;

    /// <summary>The level that the next purchase brings.</summary>
    public Text rightPanelItemNameBottom = null!;

    public Text rightPanelCostText = null!;
    public Text rightPanelTimerText = null!;
    public RadialProgressBar upgradeRing = null!;
    public Text rightPanelPurchaseText = null!;
    public SceneObject rightPanelPurchaseObject = null!;
    public Button rightPanelBuyButton = null!;

    // The currency beside the price: coins or cash.
    public SceneObject rightPanelDollar = null!;
    public SceneObject rightPanelPremiumIcon = null!;

    /// <summary>Holds the currency's icon and the price.</summary>
    public SceneObject rightPanelPriceObject = null!;

    /// <summary>Says for a moment that an upgrade has been taken.</summary>
    public SceneObject rightPanelItemUpgradedObj = null!;

    /// <summary>Heads the column of best values on the page of guns.</summary>
    public Text reachText = null!;

    /// <summary>Says on the page of guns, and beside the barrel and the scope, what wear does.</summary>
    public Text wearText = null!;

    /// <summary>Says beside the scopes of the best rifle what they correct.</summary>
    public Text aimText = null!;

    public SceneObject rightPanelDisableBuyImage = null!;
    public Text EquippedText = null!;

    /// <summary>How long the notice of a taken upgrade has been up.</summary>
    public float buyButtonWaitTimer;

    /// <summary>The finished upgrade for which a connection test runs.</summary>
    private int _timerToTake;

    /// <summary>The finished upgrade that the player has put off, for want of a connection, until he comes back to it.</summary>
    private int? _timerPutOff;

    private int _secondsShown = -1;

    /// <summary>The chosen item's next upgrade, or null when it has none.</summary>
    private int? ChosenTimer => armoryPageOn || LobbyItem.At(indexOfHit) == null || IsComplete
        ? null
        : GetCurrentItemSelectedUpgradeTimerId();

    /// <summary>The chosen item's next upgrade while it is being made.</summary>
    private int? RunningTimer => ChosenTimer is { } timer && UpgradeTimers.IsRunning(timer) ? timer : null;

    /// <summary>The chosen item's next upgrade while it is ready to be taken.</summary>
    private int? ReadyTimer => ChosenTimer is { } timer && UpgradeTimers.IsReady(timer) ? timer : null;

    /// <param name="_gunId">-1 for what belongs to the soldier.</param>
    /// <param name="_gunPartId">The part of the gun, or the slot of what belongs to the soldier.</param>
    /// <param name="_upgradeId">Levels owned.</param>
    /// <param name="_id">Not used: it is always a name.</param>
    public string GetItemNameAndDescription(int _gunId, int _gunPartId, int _upgradeId, int _id = GET_NAME)
    {
        if (armoryPageOn)
            return "SVD Dragunov";
        if (_gunId is >= 0 and < Main.NumGuns)
        {
            if (_gunPartId is >= Main.BARREL and <= Main.CLIP)
                return NameOfPart(_gunId, _gunPartId, _upgradeId);
            if (_gunPartId == Main.SKIN)
                return NameOfSkin(_gunId, _upgradeId);
        }
        else if (_gunId == -1 && LobbyItem.At(_gunPartId) is { IsOfGun: false } item)
        {
            return item.Kind switch
            {
                ItemKind.Armour when Main.instance.ArmorOwnedData[Main.NUM_HEALTH_UPGRADES - 1, item.Column] == 1 => Term("Fully Upgraded"),
                ItemKind.Armour => NameAndNext(Level(_upgradeId + 1), Plain(_upgradeId + 2)),
                ItemKind.Accessory => NameOfMedal(),
                _ => NameOfStance(_upgradeId),
            };
        }
        return "ERROR GetNameAndDescription";
    }

    /// <summary>Writes name and price of the chosen item.</summary>
    public void updateTextForHitpoint()
    {
        if (LobbyItem.At(indexOfHit) is not { } item)
            return;

        _secondsShown = -1;
        var index = IndexOf(indexOfHit);
        var gun = Main.currentEquippedGunId;
        rightPanelItemName.Value = item.IsOfGun
            ? GetItemNameAndDescription(gun, item.Column, index)
            : GetItemNameAndDescription(-1, item.Slot, index);
        // Until the lesson on upgrades is done, the bullet's price isn't shown.
        if (index < item.Levels(Main.currentGunId) && (indexOfHit != MENU_BULLET || Lessons.IsBarrelLessonDone))
            rightPanelCostText.Value = Numbers.Grouped(PriceOf(item, index, gun));
    }

    /// <summary>Keeps the panel in step with the chosen item's upgrade, once a frame.</summary>
    public void updateMisc()
    {
        _instantCooldown = MathF.Max(_instantCooldown - Time.Delta, 0);
        var isNoticeOver = StepNotice();
        if (ChosenTimer != _timerPutOff)
            _timerPutOff = null;
        if (RunningTimer is { } running)
            ShowRunning(running);
        else if (!tutorialUpgradeTimerOn && !scopeTutorialUpgradeTimerStateOn)
        {
            rightPanelTimerText.Value = " ";
            ShowRing(TimeSpan.Zero, 0);
            _secondsShown = -1;
        }

        if (ReadyTimer is { } ready)
        {
            OfferTaking();
            // While the connection dialog is open, it either retries this test itself, or belongs to another action that comes first.
            // On the way to a match, no dialog would tell of a failure, and the test would be repeated without end.
            // Behind the loading screen or any dialog, the player would miss how the upgrade is taken.
            if (ready != _timerPutOff && !checkingUpdateMisc && !IsBoundForMatch && !IsCovered)
                TestConnection(ready);
            return;
        }
        if (armoryPageOn || IsComplete || buyButtonIsOn || !(isNoticeOver || checkTheItemChangeStatus))
            return;

        checkTheItemChangeStatus = false;
        if (RunningTimer != null)
            return;
        OfferPurchase();
        updateTextForHitpoint();
    }

    /// <summary>Shows that the chosen item has all its levels, with nothing left to buy.</summary>
    public void SetFullyUpgraded()
    {
        rightPanelDisableBuyImage.SetActive(false);
        ShowComplete();
        var levels = LobbyItem.At(indexOfHit) is { Kind: ItemKind.Armour }
            ? Main.NUM_HEALTH_UPGRADES
            : Main.GunUpgradeLevelCount(Main.currentEquippedGunId);
        rightPanelItemName.Value = indexOfHit == MENU_ACCESSORIES ? " " : Level(levels + 1);
        rightPanelItemUpgradedObj.SetActive(false);
        rightPanelPurchaseText.Value = Term("BUY");
        HidePurchase();
    }

    private static string Term(string term) => ScriptLocalization.Get(term);

    private static string Level(int number) => $"{Term("Level")} {Plain(number)}";

    private static int PriceOf(LobbyItem item, int level, int gun) => item.Kind switch
    {
        ItemKind.Armour => Main.ArmorCost[level, item.Column],
        ItemKind.Stance => Main.StanceCost[level],
        ItemKind.Accessory => Main.AccessoriesCost[level],
        _ => Main.GetUpgradesCostData(gun, item.Column, level),
    };

    private string NameOfPart(int gun, int part, int index)
    {
        var levels = Main.GunUpgradeLevelCount(gun);
        if (gun == Main.GUN_T7 && Main.GunsOwnedData[Main.currentEquippedGunId, part, levels - 1] == 1)
            return Term("Fully Upgraded");
        if (index < levels)
            return NameAndNext(Level(index + 1), Plain(index + 2));

        ShowComplete();
        return Level(levels + 1);
    }

    private string NameOfSkin(int gun, int index)
    {
        if (Main.GunsOwnedData[Main.currentEquippedGunId, Main.SKIN, 2] == 1)
            return Term("Fully Upgraded");

        return NameAndNext(Name(index + 1), Name(index + 2));

        string Name(int number) => number < 3 || gun is Main.GUN_AP or Main.GUN_T7 ? Level(number) : $"{Term("Skin")} {Plain(number)}";
    }

    /// <summary>Blank, because a medal's name stands below its picture.</summary>
    private string NameOfMedal()
    {
        rightPanelItemNameBottom.Value = " ";
        return " ";
    }

    private string NameOfStance(int index)
    {
        switch (index)
        {
            case 0:
                return NameAndNext("Blank", Term("Stand"));
            case 1:
                return NameAndNext(Term("Stand"), Term("Crouch"));
            case 2:
                return NameAndNext(Term("Crouch"), Term("Prone"));
            default:
                ShowComplete();
                return Term("Prone");
        }
    }

    private string NameAndNext(string name, string next)
    {
        rightPanelItemNameBottom.Value = $"→ {next}";
        return name;
    }

    private void ShowComplete()
    {
        rightPanelItemNameBottom.Value = " ";
        EquippedText.Value = Term("Fully Upgraded");
        EquippedText.Object.SetActive(true);
    }

    private void ClearComplete()
    {
        if (!IsComplete)
            EquippedText.Object.SetActive(false);
    }

    private void OfferPurchase()
    {
        rightPanelPurchaseText.Value = Term("BUY");
        SetPurchaseShown(true);
    }

    /// <summary>Offers to take a finished upgrade. It has no price, because it was paid for before the wait.</summary>
    private void OfferTaking()
    {
        rightPanelPurchaseText.Value = Term("Take");
        SetPurchaseShown(true, hasPrice: false);
    }

    private void HidePurchase()
    {
        rightPanelCostText.Value = " ";
        SetPurchaseShown(false);
    }

    private void SetPurchaseShown(bool isShown, bool isCash = false, bool hasPrice = true)
    {
        rightPanelPriceObject.SetActive(hasPrice);
        rightPanelPurchaseObject.SetActive(isShown);
        rightPanelPurchaseText.Object.SetActive(isShown);
        rightPanelDollar.SetActive(isShown && !isCash);
        rightPanelPremiumIcon.SetActive(isShown && isCash);
        rightPanelBuyButton.Object.SetActive(isShown);
    }

    /// <returns>True in the frame in which the notice of a taken upgrade goes.</returns>
    private bool StepNotice()
    {
        if (!buyButtonIsOn)
        {
            rightPanelItemUpgradedObj.SetActive(false);
            return false;
        }

        buyButtonWaitTimer += Time.Delta;
        if (buyButtonWaitTimer <= NoticeSeconds)
        {
            if (!IsComplete && !rightPanelItemUpgradedObj.IsActiveSelf)
            {
                rightPanelItemUpgradedObj.SetActive(true);
                rightPanelItemUpgradedObj.Get<scaleIn>()?.trigger();
            }
            return false;
        }
        buyButtonWaitTimer = 0;
        buyButtonIsOn = false;
        rightPanelItemUpgradedObj.SetActive(false);
        return true;
    }

    private void ShowRunning(int timer)
    {
        var left = UpgradeTimers.GetTimeRemaining(timer);
        if (UpgradeTimers.IsUpgradeActivationComplete(timer) == 1)
            UpgradeTimers.ActivationCompleted(timer);

        SetPurchaseShown(true, isCash: true);
        rightPanelPurchaseText.Value = Term("Instant");
        rightPanelItemNameBottom.Value = " ";
        // Writing texts that stay the same would leave garbage in every frame.
        var seconds = (int)left.TotalSeconds;
        if (seconds == _secondsShown)
            return;
        _secondsShown = seconds;
        rightPanelTimerText.Value = TimeText.Of(left);
        ShowRing(left, UpgradeTimers.TimeDateData[timer]);
        rightPanelCostText.Value = Numbers.Grouped(UpgradeTimers.PremiumCurrencyData[timer]);
    }

    /// <param name="whole">Seconds of the whole wait; 0 for none.</param>
    private void ShowRing(TimeSpan left, float whole)
    {
        upgradeRing.Object.SetActive(whole > 0);
        upgradeRing.LoadingText.SetActive(whole > 0);
        if (whole <= 0)
            return;
        (upgradeRing.currentValue, upgradeRing.speed) = (100 - 100 * (float)left.TotalSeconds / whole, 100 / whole);
        upgradeRing.Show();
    }

    private void TestConnection(int timer)
    {
        _timerToTake = timer;
        CommonNoInternetDialog.instance.SetRetry(NETWORK_CALLID.UPDATE_MISC, Test);
        Test();

        void Test()
        {
            checkingUpdateMisc = true;
            COrvikNetworkManager.instance.CheckInternet(TakeFinished, showLoading: false);
        }
    }

    private void TakeFinished(bool isConnected)
    {
        if (this.Alive() == null)
            return;
        checkingUpdateMisc = false;
        // The player may look at something else by now, which has not been paid for, or have left for another page.
        if (ReadyTimer != _timerToTake)
            return;
        if (isConnected)
            OnUpdateMisc();
        else
            CommonNoInternetDialog.instance.EnableNoInternetObj(NETWORK_CALLID.UPDATE_MISC, goOn: () => _timerPutOff = _timerToTake);
    }
}

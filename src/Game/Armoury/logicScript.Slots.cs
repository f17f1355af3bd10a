using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The chosen piece of gear or part of the gun, and how many levels of each are owned.
public sealed partial class logicScript
{
    public const int MENU_BARREL = 0;
    public const int MENU_HEAD = 1;
    public const int MENU_SCOPE = 2;
    public const int MENU_SKIN = 3;
    public const int MENU_BODY = 4;
    public const int MENU_CLIP = 5;
    public const int MENU_KNEE = 6;
    public const int MENU_BULLET = 7;
    public const int MENU_ACCESSORIES = 10;
    public const int MENU_STANCE = 11;

    // By slot.
    private readonly int[] _owned = new int[MENU_STANCE + 1];
    private readonly bool[] _isUnderWay = new bool[MENU_STANCE + 1];
    private readonly bool[] _isReady = new bool[MENU_STANCE + 1];

    /// <summary>The chosen slot.</summary>
    public int indexOfHit;

    /// <summary>The gun whose card is chosen in the armoury.</summary>
    public int gunSelectionIndex;

    /// <summary>Another slot has been chosen; the right panel has yet to follow.</summary>
    public bool checkTheItemChangeStatus;

    /// <summary>The chosen item was found to have all its levels.</summary>
    public bool fullyupgradedOnArrow;

    /// <summary>Target position of the lobby's camera.</summary>
    public Vector3 newCamPos;

    // Levels owned, which is also the index of the next one to buy.
    public ref int upgrade_barrelIndex => ref _owned[MENU_BARREL];
    public ref int upgrade_scopeIndex => ref _owned[MENU_SCOPE];
    public ref int upgrade_clipIndex => ref _owned[MENU_CLIP];
    public ref int upgrade_bulletIndex => ref _owned[MENU_BULLET];
    public ref int upgrade_skinIndex => ref _owned[MENU_SKIN];
    public ref int upgrade_helmetIndex => ref _owned[MENU_HEAD];
    public ref int upgrade_packIndex => ref _owned[MENU_BODY];
    public ref int upgrade_kneeIndex => ref _owned[MENU_KNEE];
    public ref int upgrade_stanceIndex => ref _owned[MENU_STANCE];
    public ref int upgrade_accessoriesIndex => ref _owned[MENU_ACCESSORIES];

    // Upgrades under way, and their clocks. What is shown and hidden is a clock's parent.
    public ref bool barrelUpgradeIsOn => ref _isUnderWay[MENU_BARREL];
    public ref bool scopeUpgradeIsOn => ref _isUnderWay[MENU_SCOPE];
    public ref bool clipUpgradeIsOn => ref _isUnderWay[MENU_CLIP];
    public ref bool bulletUpgradeIsOn => ref _isUnderWay[MENU_BULLET];
    public ref bool helmetUpgradeisOn => ref _isUnderWay[MENU_HEAD];
    public ref bool packUpgradeIsOn => ref _isUnderWay[MENU_BODY];
    public ref bool kneeUpgradeIsOn => ref _isUnderWay[MENU_KNEE];
    public SceneObject clockBarrel = null!;
    public SceneObject clockScope = null!;
    public SceneObject clockClip = null!;
    public SceneObject clockBullet = null!;

    /// <summary>The clock that the three kinds of armour share.</summary>
    public SceneObject gearClockObj = null!;

    // Badges of upgrades that are ready.
    public ref bool scopeExclamationOn => ref _isReady[MENU_SCOPE];
    public ref bool barrelExclamationOn => ref _isReady[MENU_BARREL];
    public ref bool clipExclamationOn => ref _isReady[MENU_CLIP];
    public ref bool bulletExclamationOn => ref _isReady[MENU_BULLET];
    public ref bool skinExclamationOn => ref _isReady[MENU_SKIN];
    public ref bool packExclamationOn => ref _isReady[MENU_BODY];
    public ref bool helmetExclamationOn => ref _isReady[MENU_HEAD];
    public ref bool kneeExclamationOn => ref _isReady[MENU_KNEE];
    public ref bool stanceExclamationOn => ref _isReady[MENU_STANCE];
    public SceneObject scopeNotification = null!;
    public SceneObject barrelNotification = null!;
    public SceneObject clipNotification = null!;
    public SceneObject bulletNotification = null!;
    public SceneObject skinNotification = null!;
    public SceneObject packNotification = null!;
    public SceneObject helmetNotification = null!;
    public SceneObject kneeNotification = null!;
    public SceneObject stanceNotification = null!;
    public SceneObject mainPageUpgradeNotification = null!;
    public SceneObject mainPageGearNotification = null!;

    /// <summary>The chosen item has all its levels.</summary>
    private bool IsComplete => LobbyItem.At(indexOfHit) is { } item && !HasNextLevel(item);

    /// <summary>Chooses a slot.</summary>
    /// <param name="_id">-1 keeps the choice and refreshes what is shown.</param>
    public void SetUpgrade(int _id)
    {
        ShowBadge(_id, false);
        if (LobbyItem.At(_id) is { IsOfGun: true } part)
            Main.SetCurrentGunPartId(part.Column);
        if (_id != -1)
        {
            // A purchase that was due in the next frame would now buy the wrong item.
            buyItemButtonClicked &= _id == indexOfHit;
            // Whoever looks at another part has read that the barrel is done.
            if (Tut_onGloryModeClick && _id != indexOfHit)
                tutorialBarCanvas.Object.SetActive(false);
            indexOfHit = _id;
        }
        CountOwned();
        CheckIfUpgradeIsLocked(_id);
        updateTextForHitpoint();
        settingUpgradesIndex();
    }

    /// <summary>Counts what is owned, and offers the next level or says that there is none.</summary>
    public void settingUpgradesIndex()
    {
        CountOwned();
        if (IsComplete)
        {
            SetFullyUpgraded();
            fullyupgradedOnArrow = true;
        }
        else if (!buyButtonIsOn)
            OfferPurchase();
    }

    /// <summary>Counts what is owned when the menu is entered.</summary>
    public void CheckIfUpgradeIsAlreadyBought()
    {
        CountOwned();
        updateTextForHitpoint();
    }

    /// <returns>For a slot without a next level, the number of another upgrade: ask <see cref="IsComplete"/> first.</returns>
    public int GetCurrentItemSelectedUpgradeTimerId() =>
        LobbyItem.At(indexOfHit)?.Timer(Main.currentEquippedGunId, IndexOf(indexOfHit)) ?? LobbyItem.NoTimer;

    /// <summary>Shows the clocks of running upgrades, if one of them was begun with the equipped gun.</summary>
    public void CheckIfUpgradeIsOn()
    {
        Array.Clear(_isUnderWay);
        var isOn = Stored.GetBool(UpgradeTimers.GunRunsKeys[Main.currentEquippedGunId]);
        Stored.SetBool(UpgradeTimers.AnyRunsKey, isOn);
        if (!isOn)
            return;

        foreach (var item in LobbyItem.All)
        {
            if (ClockOf(item) is { Parent: { } clock } && HasRunningTimer(item))
            {
                _isUnderWay[item.Slot] = true;
                // The three kinds of armour share one.
                if (item.Kind == ItemKind.Armour)
                    clock.SetParent(BadgeOf(item.Slot)!.Parent, keepPlace: false);
                clock.SetActive(true);
            }
        }
    }

    /// <summary>Shows the right panel for a gun that isn't equipped.</summary>
    public void HideAllUpgrades()
    {
        if (!buyEnergyPopUpOn)
            rightPanelCanvas.SetActive(true);
    }

    /// <summary>Shows the right panel for the equipped gun, unless the store is open.</summary>
    public void ShowAllUpgrades() => rightPanelCanvas.SetActive(!addCoinStatus);

    private static bool HasRunningTimer(LobbyItem item)
    {
        for (var gun = 0; gun < (item.IsOfGun ? Main.NumGuns : 1); gun++)
        {
            for (var level = 0; level < item.Levels(gun); level++)
            {
                if (UpgradeTimers.IsRunning(item.Timer(gun, level)))
                    return true;
            }
        }
        return false;
    }

    private static bool IsOwned(LobbyItem item, int level) => OwnedCell(item, level) == 1;

    private static ref int OwnedCell(LobbyItem item, int level)
    {
        switch (item.Kind)
        {
            case ItemKind.Armour:
                return ref Main.instance.ArmorOwnedData[level, item.Column];
            case ItemKind.Stance:
                return ref Main.StanceOwned[level];
            case ItemKind.Accessory:
                return ref Main.AccessoriesOwned[level];
            default:
                return ref Main.GunsOwnedData[Main.currentGunId, item.Column, level];
        }
    }

    private bool HasNextLevel(LobbyItem item)
    {
        // A count may stop at the last level, owned or not.
        var last = item.Levels(Main.currentGunId) - 1;
        var next = IndexOf(item.Slot);
        return next < last || next == last && !IsOwned(item, last);
    }

    private void CountOwned()
    {
        foreach (var item in LobbyItem.All)
        {
            IndexOf(item.Slot) = item.Kind == ItemKind.Accessory
                ? AccessoryStep()
                : Math.Min(CountOwned(item, item.Levels(Main.currentGunId)), item.MaxIndex);
        }
    }

    private static int CountOwned(LobbyItem item, int levels)
    {
        var count = 0;
        for (var level = 0; level < levels; level++)
            count += IsOwned(item, level) ? 1 : 0;
        return count;
    }

    /// <summary>Thermal and intel are bought together, so no step has only one of them.</summary>
    private static int AccessoryStep()
    {
        var owned = Main.AccessoriesOwned;
        if (owned[Main.THERMAL_ACCESSORY] != 1)
            return 0;
        return owned[Main.SPOTTER_ACCESSORY] == 1 ? 3 : 2;
    }

    /// <summary>How many levels of a slot's item are owned.</summary>
    private ref int IndexOf(int slot) => ref _owned[slot];

    /// <summary>The clock that turns on an item's button while an upgrade of it is under way.</summary>
    private SceneObject? ClockOf(LobbyItem item) => item.Slot switch
    {
        MENU_BARREL => clockBarrel,
        MENU_SCOPE => clockScope,
        MENU_CLIP => clockClip,
        MENU_BULLET => clockBullet,
        MENU_HEAD or MENU_BODY or MENU_KNEE => gearClockObj,
        _ => null,
    };

    private void HideClocks()
    {
        HideGunClocks();
        gearClockObj.Parent!.SetActive(false);
    }

    private void HideGunClocks()
    {
        clockBarrel.Parent!.SetActive(false);
        clockScope.Parent!.SetActive(false);
        clockClip.Parent!.SetActive(false);
        clockBullet.Parent!.SetActive(false);
    }
}

using System.Globalization;
using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>Spends money in the lobby as a sensible player would, through its buttons.</summary>
internal sealed class Shopper(ScriptedPlayer player)
{
    /// <summary>Won matches after which a rifle begins to lose its power.</summary>
    private const int WearsFrom = 4;

    /// <summary>The lobby takes one click a second.</summary>
    private const float Click = 1.1f;

    /// <summary>The upgrade that was bought last and still has to be collected: its page and slot.</summary>
    private (bool IsGear, int Slot)? _ordered;

    private static logicScript Menu => logicScript.instance!;

    public void Shop()
    {
        Wait(Click);
        if (!TakeOrder())
            return;
        if (GunToBuy() is { } gun)
            BuyGun(gun);
        ShowParts();
        // A fully upgraded scope can't be renewed any more, so the player saves for the next rifle.
        if (BuyPart() || PriceOf(Main.currentEquippedGunId, Main.SCOPE) == null && IsNextGunOpen())
            return;
        ShowGear();
        _ = Buy(logicScript.MENU_BODY) || Buy(logicScript.MENU_HEAD) || Buy(logicScript.MENU_KNEE);
    }

    /// <returns>False while the upgrade is still in progress: no other can start until it is done.</returns>
    private bool TakeOrder()
    {
        if (_ordered is not { } order)
            return true;
        if (order.IsGear)
            ShowGear();
        else
            ShowParts();
        Choose(order.Slot);
        // The notice that the upgrade is ready stays up for a moment.
        Wait(2 * Click);
        if (UpgradeTimers.IsRunning(Menu.GetCurrentItemSelectedUpgradeTimerId()))
            return false;
        _ordered = null;
        return true;
    }

    /// <summary>The best rifle that the player's rank and money allow; null unless it is better than the one in hand.</summary>
    private static int? GunToBuy()
    {
        for (var gun = Main.GunsCost.Length - 1; gun > Main.currentEquippedGunId; gun--)
        {
            var money = gun is Main.GUN_MM or Main.GUN_T7 ? Main.GetTotalCash() : Main.GetTotalCoins();
            if (Main.GunsOwned[gun] == 0 && Main.achievements.levelNumber >= Main.gunLockLevels[gun] && money > Main.GunsCost[gun])
                return gun;
        }
        return null;
    }

    private static bool IsNextGunOpen() =>
        ((ReadOnlySpan<int>)[Main.GUN_SSX, Main.GUN_WM]).ToArray().Any(gun =>
            gun > Main.currentEquippedGunId && Main.achievements.levelNumber >= Main.gunLockLevels[gun]);

    private void BuyGun(int gun)
    {
        if (!Menu.armoryPageOn)
            Open(Menu.handleMainArmoryButton);
        new Action[] { Menu.handleGunSVDButton, Menu.handleGunScottSXButton, Menu.handleGunMMButton, Menu.handleGunWMButton, Menu.handleGunT7Button }[gun]();
        Wait(Click);
        Menu.handleBuyGunButton();
        Wait(Click);
    }

    /// <summary>Renews a worn rifle with a scope upgrade first; otherwise buys the cheapest of the other parts.</summary>
    private bool BuyPart()
    {
        var gun = Main.currentEquippedGunId;
        var isWorn = Main.numMatchesFovSS[gun] >= WearsFrom;
        var parts = new[] { (Main.SCOPE, logicScript.MENU_SCOPE), (Main.BARREL, logicScript.MENU_BARREL), (Main.BULLET, logicScript.MENU_BULLET), (Main.CLIP, logicScript.MENU_CLIP) };
        return parts
            .Select(part => (Slot: part.Item2, Price: PriceOf(gun, part.Item1)))
            .Where(part => part.Price < Main.GetTotalCoins() && (isWorn || part.Slot != logicScript.MENU_SCOPE))
            .OrderBy(part => part.Slot == logicScript.MENU_SCOPE ? 0 : part.Price)
            .ToArray()
            .Any(part => Buy(part.Slot));
    }

    /// <returns>False when the player can't buy it yet.</returns>
    private bool Buy(int slot)
    {
        Choose(slot);
        var coins = Main.GetTotalCoins();
        if (!int.TryParse(Menu.rightPanelCostText.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var price) || price >= coins)
            return false;
        Menu.handleRightPanelBuyItemClick();
        Wait(Click);
        if (Main.GetTotalCoins() == coins)
            return false;
        _ordered = (Menu.gearPageOn, slot);
        return true;
    }

    private void Choose(int slot)
    {
        Action press = slot switch
        {
            logicScript.MENU_BARREL => Menu.handleUpgradeOnSoldierBarrel,
            logicScript.MENU_SCOPE => Menu.handleUpgradeOnSoldierScope,
            logicScript.MENU_CLIP => Menu.handleUpgradeOnSoldierClip,
            logicScript.MENU_BULLET => Menu.handleUpgradeOnSoldierBullet,
            logicScript.MENU_HEAD => Menu.handleUpgradeOnSoldierHelmet,
            logicScript.MENU_BODY => Menu.handleUpgradeOnSoldierPack,
            _ => Menu.handleUpgradeOnSoldierKnee,
        };
        press();
        Wait(Click);
    }

    private void ShowParts()
    {
        if (!Menu.upgradesPageOn)
            Open(Menu.handleMainUpgradesButton);
    }

    private void ShowGear()
    {
        if (!Menu.gearPageOn)
            Open(Menu.handleMainGearButton);
    }

    private static int? PriceOf(int gun, int part)
    {
        for (var level = 0; level < Main.GunUpgradeLevelCount(gun); level++)
        {
            if (Main.GunsOwnedData[gun, part, level] == 0)
                return Main.GunsUpgradeCostData[gun, part, level];
        }
        return null;
    }

    private void Open(Action page)
    {
        if (!Menu.mainPageOn)
        {
            Menu.MainBackButton();
            Wait(2 * Click);
        }
        page();
        Wait(Click);
    }

    private void Wait(float seconds)
    {
        player.Until(() => false, seconds);
        // The server's answers come from another thread, which runs in real time, not at the simulation's speed.
        while (Menu.checkingUpdateMisc)
        {
            Thread.Sleep(1);
            player.Until(() => false, 0.02f);
        }
    }
}

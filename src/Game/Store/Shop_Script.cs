using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The store: a view for each kind of goods, one of them open at a time.</summary>
public sealed class Shop_Script : UIPage
{
    public const int PILLS = 0;
    public const int GOLD = 1;
    public const int COINS = 2;
    public const int THERMAL = 3;
    public const int ENERGY = 4;

    private int _tab;

    /// <summary>By tab.</summary>
    internal SceneObject[] Panels { get; set; } = [];

    internal Tabs Headers { get; set; } = null!;

    /// <summary>Says that no real money moves, where it might seem to.</summary>
    internal SceneObject MoneyNote { get; set; } = null!;

    private static logicScript Menu => logicScript.instance!;

    public void OnHeaderClick(int tab)
    {
        Action[] openers = [Menu.BuyPillsButton, Menu.BuyPremiumCurrencyButton, Menu.BuyCoinsButton, Menu.BuyThermalButton, Menu.BuyEnergyButton];
        openers[tab]();
        // A view that did not open is not the chosen one.
        Headers.Mark(_tab);
    }

    /// <summary>Shows the view of a tab, with prices and amounts as they are now.</summary>
    public void RefreshHeaders(int tab)
    {
        _tab = tab;
        Headers.Mark(tab);
        MoneyNote.SetActive(tab is GOLD or COINS);
        for (var other = 0; other < Panels.Length; other++)
            Panels[other].SetActive(other == tab);
        foreach (var pack in Panels[tab].GetAllBelow<PackCard>())
            pack.Write();
    }

    public void handleEnergyPurchase(SceneObject pressed)
    {
        if (Main.GetTotalCash() < Main.energyCost)
            Menu.BuyPremiumCurrencyButton();
        else
            Menu.BuyEnergy(pressed);
    }

    public void OnBackClick() => Menu.closeInAppPage();
}

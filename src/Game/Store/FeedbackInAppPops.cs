using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Says what has just been bought or given, until the player has seen it. It changes no balance.</summary>
public sealed class FeedbackInAppPops : Component
{
    private const int Order = PageKit.DialogOrder + 8;

    public static FeedbackInAppPops instance = null!;

    private Image _icon = null!;
    private Text _amount = null!;

    public static void Build()
    {
        var page = PageKit.HiddenCanvas("Bought", Order);
        var pops = instance = page.Add<FeedbackInAppPops>();
        var panel = PageKit.Dialog(page, 560);
        var line = PageKit.Line(panel, 150, Anchor.Center);
        pops._icon = PageKit.Picture(line, null, 120);
        pops._amount = PageKit.Heading(line, "", 96, Theme.Accent);
        PageKit.Answers(panel, ("OK", pops.okButton, ButtonLook.Primary))[0].LeadsBack(page);
    }

    public void triggerCoins(int noOfCoins) => Show(MenuIcons.Coins, noOfCoins);

    public void triggerGold(int noOfGold) => Show(MenuIcons.Cash, noOfGold);

    public void triggerThermal(int noOfThermal) => Show(HudIcons.Thermal, noOfThermal);

    public void triggerEnergyNonPill(int units) => Show(HudIcons.Energy, units);

    public void triggerPills(int noOfPills) => Show(HudIcons.Pill, noOfPills);

    public void okButton() => Object.SetActive(false);

    private void Show(Sprite icon, int amount)
    {
        _icon.Sprite = icon;
        _amount.Value = string.Create(CultureInfo.InvariantCulture, $"+{amount:N0}");
        Object.SetActive(true);
    }
}

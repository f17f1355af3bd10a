using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Says what has just been bought or given, until the player has seen it. It changes no balance.</summary>
public sealed class FeedbackInAppPops : Component
{
    /// <summary>Above the price that flies to its counter: it would cross this dialog's amount.</summary>
    private const int Order = FeedbackTextPops.Order + 1;

    private const float FadeSeconds = 0.3f;

    public static FeedbackInAppPops instance = null!;

    public SceneObject coinsPanel = null!;
    public SceneObject goldPanel = null!;
    public SceneObject energyPanel = null!;
    public SceneObject thermalPanel = null!;
    public SceneObject energyNonPillPanel = null!;
    public Text coinsPanelText = null!;
    public Text goldPanelText = null!;
    public Text energyPanelText = null!;
    public Text thermalPanelText = null!;
    public Text energyNonPillText = null!;

    private CanvasGroup _group = null!;

    public static void Build()
    {
        var page = PageKit.Canvas("Bought", Order, active: false);
        var pops = instance = page.Add<FeedbackInAppPops>();
        pops._group = page.Add<CanvasGroup>();
        var dialog = PageKit.Dialog(page, 560);
        (pops.coinsPanel, pops.coinsPanelText) = Panel(MenuIcons.Coins);
        (pops.goldPanel, pops.goldPanelText) = Panel(MenuIcons.Cash);
        (pops.energyPanel, pops.energyPanelText) = Panel(HudIcons.Pill);
        (pops.thermalPanel, pops.thermalPanelText) = Panel(HudIcons.Thermal);
        (pops.energyNonPillPanel, pops.energyNonPillText) = Panel(HudIcons.Energy);
        PageKit.Answers(dialog, ("OK", pops.okButton, ButtonLook.Primary))[0].LeadsBack(page);

        (SceneObject, Text) Panel(Sprite icon)
        {
            var line = PageKit.Line(dialog, 150, Anchor.Center);
            PageKit.Picture(line, icon, 120);
            return (line, PageKit.Heading(line, "", 96, Theme.Accent));
        }
    }

    public void triggerCoins(int noOfCoins) => Show(coinsPanel, coinsPanelText, noOfCoins);

    public void triggerGold(int noOfGold) => Show(goldPanel, goldPanelText, noOfGold);

    public void triggerThermal(int noOfThermal) => Show(thermalPanel, thermalPanelText, noOfThermal);

    /// <param name="noOfCoins">Units of energy.</param>
    public void triggerEnergyNonPill(int noOfCoins) => Show(energyNonPillPanel, energyNonPillText, noOfCoins);

    /// <param name="noOfEnergy">Pills.</param>
    public void triggerPills(int noOfEnergy) => Show(energyPanel, energyPanelText, noOfEnergy);

    public void okButton() => Object.SetActive(false);

    private void Show(SceneObject panel, Text text, int amount)
    {
        foreach (var other in new[] { coinsPanel, goldPanel, energyPanel, thermalPanel, energyNonPillPanel })
            other.SetActive(other == panel);
        text.Value = $"+{Numbers.Grouped(amount)}";
        _group.Alpha = 0;
        Object.SetActive(true);
        World.Tweens.Cancel(Object);
        World.Tweens.Value(0, 1, FadeSeconds, alpha => _group.Alpha = alpha, Object).Ease(Ease.InOutQuad);
    }
}

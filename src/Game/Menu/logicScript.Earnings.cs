using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Balances change before the player's eyes: earned coins fly in, and each counter pops with its new number.
public sealed partial class logicScript
{
    /// <summary>Time until a counter pops, just before the amount that flies to it arrives.</summary>
    private const float FlightSeconds = 0.9f;
    private const float PopSeconds = 0.2f;

    private static readonly Vector3 Popped = new(1, 1.2f, 1);

    /// <summary>The coins that the player last saw in the menu; below zero before the first look.</summary>
    private static int _coinsSeen = -1;

    public FeedbackTextPops textPops = null!;

    /// <summary>Updates the counters of balances that have changed, once the player can see them.</summary>
    public void updateTopBarCoins()
    {
        if (loadingCanvas.Object.IsActive || !topBarCanvas.Object.IsActive)
            return;
        // What a match has earned would fly across the server's message, and look like a part of its reward.
        if (UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.NOTIFICATION_PAGE))
            return;
        if (Main.totalCoinsChanged)
            ShowCoins();
        if (Main.totalCashChanged)
            Pop(topBarCurrencyText, Main.GetTotalCash);
        if (Main.totalPillsChanged)
            Pop(topBarPillsText, Main.GetTotalPills);
        if (Main.totalThermalOwnedChanged)
            Pop(thermalMainText, Main.GetTotalThermalOwned);
        Main.totalCoinsChanged = Main.totalCashChanged = Main.totalPillsChanged = Main.totalThermalOwnedChanged = false;
    }

    /// <summary>For a balance that the player hasn't earned here: the counter begins with it.</summary>
    internal static void ForgetCoins() => _coinsSeen = -1;

    /// <summary>Writes the balances. Coins start from what the player last saw, so that what came in since can fly in.</summary>
    private void WriteBalances()
    {
        if (_coinsSeen < 0)
            _coinsSeen = Main.GetTotalCoins();
        topBarCoinsText.Value = Numbers.Grouped(_coinsSeen);
        topBarCurrencyText.Value = Numbers.Grouped(Main.GetTotalCash());
        topBarPillsText.Value = Numbers.Grouped(Main.GetTotalPills());
        thermalMainText.Value = Numbers.Grouped(Main.GetTotalThermalOwned());
    }

    private void ShowCoins()
    {
        var earned = Main.GetTotalCoins() - _coinsSeen;
        _coinsSeen = Main.GetTotalCoins();
        if (earned > 0)
        {
            // Straight up first, because the page's texts stand at its sides.
            textPops.triggerCoins(new Vector3(World.Screen.Center, 0), topBarCoinsText.Object.Parent!.Position, earned, World.Screen.Center.X);
            World.Tweens.Call(FlightSeconds, purchase_other_sfx.Play, Object);
        }
        Pop(topBarCoinsText, Main.GetTotalCoins);
    }

    private void Pop(Text label, Func<int> balance)
    {
        var counter = label.Object.Parent!;
        World.Tweens.Scale(counter, Popped, PopSeconds).Delay(FlightSeconds).Ease(Ease.InOutQuad).Then(() =>
        {
            label.Value = Numbers.Grouped(balance());
            World.Tweens.Scale(counter, Vector3.One, PopSeconds).Ease(Ease.InOutQuad);
            counter.GetAllBelow<Shiner>().FirstOrDefault()?.makeItShine();
        });
    }
}

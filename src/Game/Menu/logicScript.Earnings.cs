using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Back from a match, the player sees the pay arrive.
public sealed partial class logicScript
{
    private const float FlightSeconds = 1.1f;
    private const float PopSeconds = 0.5f;

    /// <summary>The coins that the player last saw in the menu; below zero before the first look.</summary>
    private static int _coinsSeen = -1;

    public FeedbackTextPops textPops = null!;

    /// <summary>Waits until the player can see it.</summary>
    public void updateTopBarCoins()
    {
        if (_coinsSeen < 0)
            _coinsSeen = Main.GetTotalCoins();
        if (!Main.totalCoinsChanged || loadingCanvas.Object.IsActive)
            return;

        Main.totalCoinsChanged = false;
        var earned = Main.GetTotalCoins() - _coinsSeen;
        if (earned <= 0)
        {
            _coinsSeen = Main.GetTotalCoins();
            return;
        }
        BringCoins(earned);
    }

    /// <summary>Apart, because what it remembers would cost something in every frame.</summary>
    private void BringCoins(int earned)
    {
        var counter = topBarCoinsText.Object.Parent!;
        textPops.triggerCoins(new Vector3(World.Screen.Center, 0), counter.Position, earned);
        World.Tweens.Call(FlightSeconds, () =>
        {
            _coinsSeen = Main.GetTotalCoins();
            purchase_sfx.Play();
            UIEffects.scaleElementFromZero(counter, new Vector3(1.25f), Vector3.One, PopSeconds, 0);
        }, Object);
    }
}

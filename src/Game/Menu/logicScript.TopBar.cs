using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// The line with rank, energy and money.
public sealed partial class logicScript
{
    private const int SecondsInMinute = 60;

    public Canvas topBarCanvas = null!;
    public Text topBarPlayerNameText = null!;
    public Text topBarRankNameText = null!;
    public Image topBarRankIconTexture = null!;

    /// <summary>Fills up towards the next rank.</summary>
    public Image topBarRankBar = null!;

    public Image topBarEnergySliderObj = null!;
    public Text topBarEnergyRemainingText = null!;
    public Text topBarEnergyTimerText = null!;
    public Text topBarCoinsText = null!;
    public Text topBarCurrencyText = null!;

    private (int, int, int, int, int, int, int, int, string) _shown;

    public void drawTopBar()
    {
        var rank = Main.achievements.levelNumber;
        var wait = SecondsToEnergy();
        var now = (_coinsSeen, Main.GetTotalCash(), Main.fuelCount, Main.MAX_FUEL_COUNT, wait, Main.GetTotalXP(), rank, Localization.CurrentId, Main.playerName);
        // Writing texts that stay the same would leave garbage in every frame.
        if (now == _shown)
            return;
        _shown = now;

        checkForStars();
        topBarPlayerNameText.Value = Main.playerName;
        topBarRankNameText.Value = Main.achievements.LevelNames[rank];
        topBarRankIconTexture.Sprite = rankTextures[rank];
        topBarCoinsText.Value = Plain(_coinsSeen);
        topBarCurrencyText.Value = Plain(Main.GetTotalCash());
        topBarEnergySliderObj.FillAmount = (float)Main.fuelCount / Main.MAX_FUEL_COUNT;
        topBarEnergyRemainingText.Value = $"{Plain(Main.fuelCount)}/{Plain(Main.MAX_FUEL_COUNT)}";
        topBarEnergyTimerText.Value = wait == 0
            ? ScriptLocalization.Get("Full")
            : string.Create(CultureInfo.InvariantCulture, $"{wait / SecondsInMinute}:{wait % SecondsInMinute:00}");
    }

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <returns>0 when the energy is full.</returns>
    private static int SecondsToEnergy() => Main.fuelCount >= Main.MAX_FUEL_COUNT
        ? 0
        : Math.Max(Main.energyRefillTime * SecondsInMinute - (int)Main._diffTime.TotalSeconds, 1);
}

using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// The top bar: rank, energy and money.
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

    /// <summary>The plus sign beside the energy; hidden when energy is full.</summary>
    public SceneObject topBarEnergyClickButtonObj = null!;

    public Text topBarCoinsText = null!;
    public Text topBarCurrencyText = null!;
    public Text topBarPillsText = null!;
    public Text thermalMainText = null!;

    private (int, int, int, string, int, string, bool) _shown;

    /// <summary>Seconds until there is enough energy for a match; 0 when there is.</summary>
    private static int SecondsToFight => Main.GetMinimumEnergyRequired() - Main.fuelCount is > 0 and var missing
        ? SecondsToEnergy() + (missing - 1) * Main.energyRefillTime * SecondsInMinute
        : 0;

    internal static string EnergyText => $"{Plain(Main.fuelCount)}/{Plain(Main.MAX_FUEL_COUNT)}";

    /// <summary>The time until there is enough energy for a match or, if there already is, until the next unit; "Full" at the cap.</summary>
    internal static string WaitText => SecondsToEnergy() switch
    {
        0 => Term("Full"),
        _ when SecondsToFight is > 0 and var seconds => Term("waitForAdText") + Clock(seconds),
        var seconds => $"{Term("More in")} {Clock(seconds)}",
    };

    public void drawTopBar()
    {
        var rank = Main.achievements.levelNumber;
        var wait = SecondsToEnergy();
        var now = (Main.fuelCount, Main.MAX_FUEL_COUNT, wait, Main.achievements.LevelNames[rank], Localization.CurrentId, Main.playerName, energyTutorialOn);
        // Writing texts that stay the same would leave garbage in every frame.
        if (now == _shown)
            return;
        _shown = now;

        checkForStars();
        topBarPlayerNameText.Value = Main.playerName;
        topBarRankNameText.Value = Main.achievements.LevelNamesAbbreviations[rank];
        topBarRankIconTexture.Sprite = rankTextures[rank];
        topBarEnergySliderObj.FillAmount = (float)Main.fuelCount / Main.MAX_FUEL_COUNT;
        if (!energyTutorialOn)
            topBarEnergyRemainingText.Value = EnergyText;
        topBarEnergyTimerText.Value = wait == 0 ? Term("Full") : Clock(wait);
        topBarEnergyClickButtonObj.SetActive(wait > 0);
    }

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Clock(int seconds) =>
        string.Create(CultureInfo.InvariantCulture, $"{seconds / SecondsInMinute}:{seconds % SecondsInMinute:00}");

    /// <returns>0 when the energy is full.</returns>
    internal static int SecondsToEnergy() => Main.fuelCount >= Main.MAX_FUEL_COUNT
        ? 0
        : Math.Max(Main.energyRefillTime * SecondsInMinute - (int)Main._diffTime.TotalSeconds, 1);
}

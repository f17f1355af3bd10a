using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Picks the wind and the distance of a round at random.</summary>
public static class RoundConditions
{
    private const float Nearest = 200;
    private const float Farthest = 300;

    /// <summary>The distance is up to this much off what the scope suggests.</summary>
    private const float Spread = 5;

    /// <summary>Added to any wind, so that even the weakest has to be allowed for.</summary>
    private const int Breeze = 2;

    /// <summary>The wider the scope's field of view, the greater the distance.</summary>
    public static float Distance(float fieldOfView, float narrowest, float widest, RandomSource random)
    {
        var range = widest - narrowest;
        var share = range > 0 ? (fieldOfView - narrowest) / range : 0;
        var middle = Math.Clamp(Nearest + (Farthest - Nearest) * share, Nearest + Spread, Farthest - Spread);
        return random.Range(middle - Spread, middle + Spread);
    }

    /// <summary>The more matches a player has won, the stronger it may blow.</summary>
    /// <returns>A whole number: 0, or from 3 to 11 to either side.</returns>
    public static int Wind(int totalWins, RandomSource random)
    {
        var band = Array.FindIndex(Main.windDifficultyWinsMatchesTutorial, limit => totalWins < limit);
        var difficulty = band < 0 ? 0 : Main.windDifficultyAfterTutorial.ElementAtOrDefault(band);
        var strongest = difficulty is >= 1 and <= 3 ? difficulty * 3 : 0;
        var wind = random.Range(-strongest, strongest + 1);
        return wind + Breeze * Math.Sign(wind);
    }
}

namespace Vostrel.Game;

/// <summary>The best rifle's scopes correct for distance, and the best of them for wind as well.</summary>
internal static class ScopeCorrection
{
    private const int FirstForDistance = 1, FirstForWind = 9;

    /// <returns>The number of the best scope that the player owns for the gun; 0 is the one that it came with.</returns>
    public static int ScopeOf(int gun) => Main.BestLevel(gun, Main.SCOPE);

    public static bool OfDistance(int gun, int scope) => gun == Main.GUN_T7 && scope >= FirstForDistance;

    public static bool OfWind(int gun, int scope) => gun == Main.GUN_T7 && scope >= FirstForWind;
}

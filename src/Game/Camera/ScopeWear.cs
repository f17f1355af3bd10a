namespace Vostrel.Game;

/// <summary>How many won matches a rifle's scope and steadiness last, by gun and by the scope that it carries.</summary>
internal static class ScopeWear
{
    /// <returns>The limits by scope level, or null for no known gun.</returns>
    public static int[]? ZoomLimits(int gun) => Guns.Find(gun)?.ZoomLimits();

    /// <returns>The limits by scope level, or null for no known gun.</returns>
    public static int[]? SteadinessLimits(int gun) => Guns.Find(gun)?.SteadinessLimits();

    /// <returns>One more than the best scope upgrade that the player owns for the gun; 0 without any.</returns>
    public static int ScopeLevel(int gun, int upgrades)
    {
        for (var level = Math.Min(upgrades, Main.GunsOwnedData.GetLength(2)); level > 0; level--)
        {
            if (Main.GunsOwnedData[gun, Main.SCOPE, level - 1] == 1)
                return level;
        }
        return 0;
    }
}

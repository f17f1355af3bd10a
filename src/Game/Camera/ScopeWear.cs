namespace Vostrel.Game;

/// <summary>How many won matches a rifle's scope and steadiness last, by gun and by the scope that it carries.</summary>
internal static class ScopeWear
{
    /// <summary>Matches after which the hand gets no less steady.</summary>
    public const int MostWear = 30;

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

    /// <summary>Half-axes of the ellipse on which the scope sways.</summary>
    /// <param name="wear">Matches since the barrel was new.</param>
    /// <param name="limit">Matches that wear it out.</param>
    /// <param name="fieldOfView">A wider scope sways more.</param>
    public static (float X, float Y) Sway(int wear, int limit, float fieldOfView)
    {
        var zoom = (fieldOfView - 1) / 9;
        return (Main.stabilityMinXAxisVal + ((Main.stabilityMaxXAxisVal - Main.stabilityMinXAxisVal) / limit + zoom * 0.03f) * wear,
            Main.stabilityMinYAxisVal + ((Main.stabilityMaxYAxisVal - Main.stabilityMinYAxisVal) / limit + zoom * 0.045f) * wear);
    }

    /// <summary>The gun's share of the steadiness that it has with a new barrel and scope.</summary>
    public static float Steadiness(int gun)
    {
        if (ZoomLimits(gun) is not { } zoomLimits || SteadinessLimits(gun) is not { } limits)
            return 1;
        var scope = ScopeLevel(gun, limits.Length - 1);
        var field = FieldOfView(gun, zoomLimits[scope], Main.numMatchesFovSS[gun]);
        return Main.stabilityMinXAxisVal / Sway(Math.Min(Main.numMatchesStabilitySS[gun], MostWear), Math.Max(limits[scope], 1), field).X;
    }

    /// <param name="limit">Matches that wear the scope out.</param>
    /// <param name="wins">Matches won since it was new.</param>
    public static float FieldOfView(int gun, int limit, int wins)
    {
        var (narrowest, widest) = (Main.minMaxFOVForGuns[2 * gun], Main.minMaxFOVForGuns[2 * gun + 1]);
        return Math.Max(Math.Min(narrowest + (widest - narrowest) / Math.Max(limit, 1) * Math.Min(wins, limit), widest), 1);
    }
}

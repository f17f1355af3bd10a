namespace Vostrel.Game;

/// <summary>How many matches a rifle's scope and steadiness last, by gun and by the scope that it carries. Only won ones wear the scope.</summary>
internal static class ScopeWear
{
    /// <summary>Matches after which the hand gets no less steady.</summary>
    public const int MaxWear = 30;

    /// <summary>The first gun's power wears out over at least this many won matches, though its first scopes last for fewer.</summary>
    private const int MinPowerLimitOfFirstGun = 40;

    /// <returns>The limits by scope level, or null for an unknown gun.</returns>
    public static int[]? ZoomLimits(int gun) => Guns.Find(gun)?.ZoomLimits();

    /// <returns>The limits by scope level, or null for an unknown gun.</returns>
    public static int[]? SteadinessLimits(int gun) => Guns.Find(gun)?.SteadinessLimits();

    /// <summary>Semi-axes of the ellipse on which the scope sways.</summary>
    /// <param name="wear">Matches since the barrel or the scope was new.</param>
    /// <param name="limit">Matches that wear it out.</param>
    /// <param name="fieldOfView">The wider it is, the more the scope sways.</param>
    public static (float X, float Y) Sway(int wear, int limit, float fieldOfView)
    {
        var zoom = (fieldOfView - 1) / 9;
        return (Main.stabilityMinXAxisVal + ((Main.stabilityMaxXAxisVal - Main.stabilityMinXAxisVal) / limit + zoom * 0.03f) * wear,
            Main.stabilityMinYAxisVal + ((Main.stabilityMaxYAxisVal - Main.stabilityMinYAxisVal) / limit + zoom * 0.045f) * wear);
    }

    /// <summary>Won matches over which the gun loses half its power.</summary>
    public static int PowerLimit(int gun)
    {
        var limit = LimitOf(gun, ZoomLimits(gun));
        return gun == Main.GUN_AP ? Math.Max(limit, MinPowerLimitOfFirstGun) : limit;
    }

    /// <summary>What wear leaves of a value that the gun has when it is new.</summary>
    /// <param name="scopeWins">Matches won since the scope was new.</param>
    /// <param name="barrelMatches">Matches since the barrel or the scope was new.</param>
    public static float Left(int gun, int parameter, float value, int scopeWins, int barrelMatches)
    {
        var limit = LimitOf(gun, ZoomLimits(gun));
        scopeWins = Math.Min(scopeWins, limit);
        var field = FieldOfView(gun, limit, scopeWins);
        return parameter switch
        {
            Main.POWER => Ballistics.WornPower((int)value, scopeWins, PowerLimit(gun)),
            Main.STABILTY => MathF.Round(value * Main.stabilityMinXAxisVal
                / Sway(Math.Min(barrelMatches, MaxWear), LimitOf(gun, SteadinessLimits(gun)), field).X),
            // What is seen through half the angle is twice as near.
            Main.ZOOM => MathF.Round(value * FieldOfView(gun, limit, 0) / field, 1),
            _ => value,
        };
    }

    /// <param name="limit">Matches that wear the scope out.</param>
    /// <param name="wins">Matches won since it was new.</param>
    public static float FieldOfView(int gun, int limit, int wins)
    {
        var (narrowest, widest) = (Main.minMaxFOVForGuns[2 * gun], Main.minMaxFOVForGuns[2 * gun + 1]);
        return Math.Max(Math.Min(narrowest + (widest - narrowest) / Math.Max(limit, 1) * Math.Min(wins, limit), widest), 1);
    }

    private static int LimitOf(int gun, int[]? limits) => limits == null ? 1 : Math.Max(limits[Main.BestLevel(gun, Main.SCOPE, limits.Length - 1)], 1);
}

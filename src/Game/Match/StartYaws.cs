namespace Vostrel.Game;

/// <summary>How a beginner's view is turned when a round begins, by level, side and play area, in degrees.</summary>
public static class StartYaws
{
    private static readonly int[] DesertFirst = [20, 30, 13, 26, 8, 18, 345, 355, 327, 340];
    private static readonly int[] SnowFirst = [320, 350, 330, 350, -4, 8, 0, 20, 45, 55];
    private static readonly int[] IndustryFirst = [335, 345, 336, 346, -5, 6, 0, 15];
    private static readonly int[] RuinsFirst = [323, 335, 339, 350, 350, 359, 5, 20];
    private static readonly int[] DowntownFirst = [316, 331, 332, 344, 342, 352, 0, 14, 3, 15];
    private static readonly int[] DesertSecond = [141, 151, 156, 166, 160, 170, 183, 194, 197, 210];
    private static readonly int[] SnowSecond = [197, 230, 190, 210, 170, 180, 145, 170, 125, 135];
    private static readonly int[] IndustrySecond = [197, 203, 186, 203, 169, 183, 154, 171];
    private static readonly int[] RuinsSecond = [193, 214, 194, 209, 167, 187, 155, 175];
    private static readonly int[] DowntownSecond = [208, 223, 194, 208, 174, 195, 161, 187, 157, 176];

    /// <param name="area">Twice the number of the play area.</param>
    /// <returns>From the first up to but without the second; null where the level has none.</returns>
    public static (int From, int To)? Of(int level, bool isFirstSide, int area)
    {
        var yaws = (level, isFirstSide) switch
        {
            (Main.DESERT_LEVEL, true) => DesertFirst,
            (Main.SNOW_LEVEL, true) => SnowFirst,
            (Main.INDUSTRY_LEVEL, true) => IndustryFirst,
            (Main.RUINS_LEVEL, true) => RuinsFirst,
            (Main.DOWNTOWN_LEVEL, true) => DowntownFirst,
            (Main.DESERT_LEVEL, false) => DesertSecond,
            (Main.SNOW_LEVEL, false) => SnowSecond,
            (Main.INDUSTRY_LEVEL, false) => IndustrySecond,
            (Main.RUINS_LEVEL, false) => RuinsSecond,
            (Main.DOWNTOWN_LEVEL, false) => DowntownSecond,
            _ => [],
        };
        return area >= 0 && area + 1 < yaws.Length ? (yaws[area], yaws[area + 1]) : null;
    }
}

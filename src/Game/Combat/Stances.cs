using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The stances of soldiers: their animations, and which one the computer opponent takes.</summary>
public static class Stances
{
    /// <summary>Names by stance, as spawn points and texts have them.</summary>
    public static readonly string[] Names = ["Stand", "Crouch", "Prone"];

    // States of the soldiers' animator by stance.
    public static readonly string[] Aiming = ["standidle", "crouchidle", "proneidle"];
    public static readonly string[] Watching = ["stand_idle_right", "crouch_idle_right", "proneidle"];
    public static readonly string[] Firing = ["standfire", "crouchfire", "pronefire"];
    public static readonly string[] Hurt = ["standhurt", "crouchhurt", "pronehurt"];
    public static readonly string[] Dying = ["standdeath", "crouchdeath", "pronedeath"];

    /// <summary>A soldier takes the lowest stance that he owns.</summary>
    public static int Of(int[] owned) =>
        owned[Main.STANCE_PRONE] == 1 ? Main.STANCE_PRONE
        : owned[Main.STANCE_CROUCH] == 1 ? Main.STANCE_CROUCH
        : Main.STANCE_STAND;

    /// <summary>Picks the computer's stance: a stretch of easy matches, then a harder one, and so on.</summary>
    /// <param name="wins">The player's won matches when this one began.</param>
    /// <param name="totalWins">The player's won matches up to now.</param>
    public static int OfComputer(int wins, int totalWins, RandomSource random)
    {
        if (wins <= 9)
            return Main.STANCE_STAND;
        if (wins <= 14)
            return MostlyCrouching();
        if (wins <= 19)
            return MostlyLying();
        if (wins <= 26)
            return Main.STANCE_STAND;
        if (totalWins <= 33)
            return MostlyCrouching();
        if (wins <= 39)
            return MostlyLying();
        if (wins <= 49)
            return Main.STANCE_STAND;
        if (wins <= 59)
            return MostlyCrouching();
        return wins <= 69 ? MostlyLying() : Any(3);

        int MostlyCrouching() => random.Range(0, 3) == 1 ? Main.STANCE_STAND : Main.STANCE_CROUCH;
        int MostlyLying() => Any(4);

        int Any(int chances) => random.Range(0, chances) switch
        {
            0 => Main.STANCE_CROUCH,
            1 => Main.STANCE_STAND,
            _ => Main.STANCE_PRONE,
        };
    }
}

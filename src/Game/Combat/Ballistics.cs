namespace Vostrel.Game;

/// <summary>The hit areas of a body, which take different damage. They are numbered like the armour that covers them.</summary>
public enum BodyArea
{
    Head = Main.HEAD_UPGRADE,
    Torso = Main.BODY_UPGRADE,
    Limbs = Main.HAND_UPGRADE,
}

/// <summary>How much damage a shot does, and how much of it armour stops.</summary>
public static class Ballistics
{
    /// <summary>First of the armour table's columns that tell how much damage gets through.</summary>
    private const int FirstDamageColumn = 3;

    /// <summary>Won matches before a scope's wear takes any power from the gun.</summary>
    private const int FreeWins = 4;

    /// <param name="collider">Name of the hitbox that was struck.</param>
    /// <returns>Null for anything that is no part of a body.</returns>
    public static BodyArea? AreaOf(string collider) => collider switch
    {
        "Head" => BodyArea.Head,
        "Torso" or "Pelvis" or "Lf_Chest" or "Rt_Chest" => BodyArea.Torso,
        "Lf_Thighs" or "Lf_Shin" or "Lf_Shoe" or "Rt_Thighs" or "Rt_Shin" or "Rt_Shoe"
            or "Rt_Shoulder" or "Rt_Forarm" or "Rt_Wrist" or "Lf_Shoulder" or "Lf_Forarm" or "Lf_Wrist" => BodyArea.Limbs,
        _ => null,
    };

    /// <summary>The percentage of a shot's power that gets through; the best piece of armour decides.</summary>
    /// <param name="bare">What gets through without armour.</param>
    /// <param name="armour">1 for each owned level and piece.</param>
    public static int PercentThrough(BodyArea area, int bare, int[,] armour)
    {
        for (var level = Main.NUM_HEALTH_UPGRADES - 1; level >= 0; level--)
        {
            if (armour[level, (int)area] == 1)
                return Main.ArmorData[level, (int)area + FirstDamageColumn];
        }
        return bare;
    }

    /// <returns>Whole points, rounded down.</returns>
    public static int Damage(int percent, int power) => percent * power / 100;

    /// <summary>Nobody goes on with a sliver of health: a survivor keeps at least this much.</summary>
    public static int Spare(int health, int min) => health > 0 && health < min ? min : health;

    /// <summary>In Glory mode every hit takes a further share of what is left.</summary>
    public static int AfterGloryHit(BodyArea area, int health) => area switch
    {
        BodyArea.Head => 0,
        BodyArea.Torso => health - Round(health * 0.75f),
        _ => health - Round(health * 0.4f),
    };

    /// <summary>A gun loses up to half its power while its scope wears out.</summary>
    /// <param name="wins">Matches won since the scope was new.</param>
    /// <param name="limit">Matches that wear it out.</param>
    public static int WornPower(int power, int wins, int limit) =>
        wins <= FreeWins ? power : power - Round(power * 0.5f * (wins - FreeWins) / Math.Max(limit, 1));

    private static int Round(float points) => (int)MathF.Round(points, MidpointRounding.ToEven);
}

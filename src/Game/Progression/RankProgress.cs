namespace Vostrel.Game;

/// <summary>How far a player has come within a rank. The last ranks take no experience, and so are always done.</summary>
internal static class RankProgress
{
    /// <summary>Experience from the rank's beginning to its end.</summary>
    public static int Span(int rank) => Math.Max(Main.xpRequired[rank] - (rank > 0 ? Main.xpRequired[rank - 1] : 0), 0);

    public static float Share(int rank, float xp) => Span(rank) is > 0 and var span ? Math.Clamp(xp / span, 0, 1) : 1;

    /// <returns>Empty for a rank that takes no experience.</returns>
    public static string Reading(int rank, float xp) => Span(rank) is > 0 and var span
        ? $"{Numbers.Grouped((int)MathF.Round(xp))} / {Numbers.Grouped(span)} {ScriptLocalization.Get("XP")}"
        : "";
}

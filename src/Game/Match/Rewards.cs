namespace Vostrel.Game;

/// <summary>What a match pays.</summary>
public static class Rewards
{
    /// <summary>A tenth more for every rank, to whole coins.</summary>
    public static int Coins(int value, int rank, float share = 1) =>
        (int)MathF.Round((value + value * 0.1f * rank) * share, MidpointRounding.ToEven);
}

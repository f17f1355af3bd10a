using Vostrel.Engine;

namespace Vostrel.Game;

// What the league system gives for the player's own league points; 0 in a game that runs without its online objects.
public sealed partial class Main
{
    public int GetLeagueRank() => OnLadder((ladder, points) => ladder.GetCurrentLeagueNumber(points));

    public int GetLeaguePointsToSend() => OnLadder((ladder, points) => ladder.GetPointsToAdd(points));

    /// <summary>Nobody loses more than they have.</summary>
    public int GetLeaguePointsToDeduct() => OnLadder((ladder, points) => Math.Min(ladder.GetPointsToDeduct(points), points));

    public int GetCoinsToAddOnVictory() => OnLadder((ladder, points) => ladder.GetCoinsToAddOnVictory(points));

    public int GetCoinsToAddOnDefeat() => OnLadder((ladder, points) => ladder.GetCoinsToAddOnDefeat(points));

    private static int OnLadder(Func<CLeagueManager, int, int> read) =>
        CLeagueManager.instance.Alive() is { } ladder ? read(ladder, COrvikPlayerProfile.instance.profileInfo.CurrentPoints) : 0;
}

namespace Vostrel.Game;

// What the ladder says for the player's own league points.
public sealed partial class Main
{
    private static int OwnLeaguePoints => COrvikPlayerProfile.instance.profileInfo.CurrentPoints;

    public int GetLeagueRank() => CLeagueManager.instance!.GetCurrentLeagueNumber(OwnLeaguePoints);

    public int GetLeaguePointsToSend() => CLeagueManager.instance!.GetPointsToAdd(OwnLeaguePoints);

    public int GetLeaguePointsToDeduct() => CLeagueManager.instance!.GetPointsToDeduct(OwnLeaguePoints);

    public int GetCoinsToAddOnVictory() => CLeagueManager.instance!.GetCoinsToAddOnVictory(OwnLeaguePoints);

    public int GetCoinsToAddOnDefeat() => CLeagueManager.instance!.GetCoinsToAddOnDefeat(OwnLeaguePoints);
}

namespace Vostrel.Protocol;

/// <summary>A named range of league points.</summary>
public abstract class LeagueRange
{
    public string leagueName = "";
    public int minimumScoreRequired;

    /// <summary>-1 for no limit.</summary>
    public int maximumScoreAllowed;

    public bool Holds(int points) =>
        points >= minimumScoreRequired && (maximumScoreAllowed == -1 || points <= maximumScoreAllowed);
}

/// <summary>One league of the ladder, and what a duel is worth in it.</summary>
public sealed class CLeagueHelper : LeagueRange
{
    public int pointsToAdd;
    public int pointsToDeduct;
    public int coinsOnWin;
    public int coinsOnLoss;
    public List<CSubLeagueHelper> subLeagues = [];
}

/// <summary>One step within a league.</summary>
public sealed class CSubLeagueHelper : LeagueRange
{
    /// <summary>The step's number on the whole ladder, which also picks its medal.</summary>
    public int leagueNumber;
}

/// <summary>The points for a place in a Glory match.</summary>
public sealed class COrvikGloryModeScoreHelper
{
    public int rank;
    public int pointsToReward;
}

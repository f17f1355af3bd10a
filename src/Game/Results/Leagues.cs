using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The league system: finds the league, and the step in it, for a number of league points.</summary>
public sealed class CLeagueManager : Behaviour
{
    public static CLeagueManager? instance { get; private set; }

    /// <summary>Searched in this order: the first league that holds the points counts.</summary>
    public List<CLeagueHelper> leagues = [];

    public string GetLeagueName(int currentPoints) => League(currentPoints)?.leagueName ?? "Bronze";

    public int GetPointsToAdd(int currentPoints) => League(currentPoints)?.pointsToAdd ?? 0;

    public int GetPointsToDeduct(int currentPoints) => League(currentPoints)?.pointsToDeduct ?? 0;

    public int GetCoinsToAddOnVictory(int currentPoints) => League(currentPoints)?.coinsOnWin ?? 0;

    public int GetCoinsToAddOnDefeat(int currentPoints) => League(currentPoints)?.coinsOnLoss ?? 0;

    public string GetSubLeagueName(int currentPoints) => Step(currentPoints)?.leagueName ?? "Bronze 1";

    public int GetMinPointsAllowedInLeague(int currentPoints) => Step(currentPoints)?.minimumScoreRequired ?? 0;

    public int GetCurrentLeagueNumber(int currentPoints) => Step(currentPoints)?.leagueNumber ?? 0;

    /// <returns>-1 on the last step, which has no upper limit.</returns>
    public int GetMaximumSubLeagueValue(int currentPoints) => Step(currentPoints)?.maximumScoreAllowed ?? 0;

    /// <summary>How full the bar to the next step is. It begins at 0 points, not where the current step does.</summary>
    public float GetCurrentSubLeagueValue(int currentPoints) => Step(currentPoints) switch
    {
        null => 0,
        { maximumScoreAllowed: -1 } => 1,
        { maximumScoreAllowed: 0 } => 0,
        var step => currentPoints / (float)step.maximumScoreAllowed,
    };

    protected override void Created() => instance = this;

    private CLeagueHelper? League(int points) => leagues.Find(league => league.Holds(points));

    private CSubLeagueHelper? Step(int points) => League(points)?.subLeagues.Find(step => step.Holds(points));
}

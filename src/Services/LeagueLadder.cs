namespace Vostrel.Services;

/// <summary>One step of the ladder, such as Bronze 1: its range of points, and what a duel there wins or costs.</summary>
/// <param name="Highest">Null for the open end at the top.</param>
internal sealed record LeagueStep(
    int Number, string Name, int Lowest, int? Highest, int LeagueStart, int PointsToAdd, int PointsToDeduct, int CoinsOnWin);

/// <summary>Finds a player's league by points, in the table that the game shows its players.</summary>
internal sealed class LeagueLadder(List<CLeagueHelper> leagues)
{
    /// <summary>At the very bottom, whoever lost the season's first duel would lose the league with it.</summary>
    private const int SpareDefeats = 3;

    private static readonly LeagueStep Outside = new(1, "Bronze 1", 0, null, 0, 0, 0, 0);

    private readonly LeagueStep[] _steps =
    [
        .. from league in leagues
           from step in league.subLeagues
           select new LeagueStep(
               step.leagueNumber, step.leagueName, step.minimumScoreRequired,
               step.maximumScoreAllowed == -1 ? null : step.maximumScoreAllowed,
               league.minimumScoreRequired, league.pointsToAdd, league.pointsToDeduct, league.coinsOnWin),
    ];

    public LeagueStep At(int points) =>
        Array.Find(_steps, step => points >= step.Lowest && points <= (step.Highest ?? int.MaxValue)) ?? Outside;

    public int AfterDuel(int points, bool won)
    {
        var step = At(points);
        return won ? points + step.PointsToAdd : Math.Max(0, points - step.PointsToDeduct);
    }

    /// <summary>In a new season, players keep their league, but start again near the bottom of it.</summary>
    public int AfterSeason(int points)
    {
        var step = At(points);
        return Math.Min(points, step.LeagueStart + SpareDefeats * step.PointsToDeduct);
    }
}

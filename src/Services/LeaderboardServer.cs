using Microsoft.AspNetCore.Http;

namespace Vostrel.Services;

/// <summary>Profiles, match results, leaderboards and notifications, behind the addresses that the game calls.</summary>
internal sealed class LeaderboardServer : IDisposable
{
    private readonly TimeProvider _clock;
    private readonly Database _database;
    private readonly Players _players;
    private readonly PendingNotifications _notifications;

    public LeaderboardServer(string dataFolder, TimeProvider clock, LeagueDocument document, Action<Exception>? fault)
    {
        var ladder = new LeagueLadder(document.allLeagueData);

        Directory.CreateDirectory(dataFolder);
        _clock = clock;
        _database = new Database(
            Path.Combine(dataFolder, "services.db"), Players.Schema + Matches.Schema + PendingNotifications.Schema + AllTimeLeaderboards.Schema, fault);
        _notifications = new PendingNotifications(_database);
        _players = new Players(_database, ladder, _notifications, clock);
        Boards = new Leaderboards(_database, _players, ladder, document.gloryScores, clock);
        Profiles = new Profiles(_database, _players);
        Matches = new Matches(_database, _players, ladder, document, clock);
        AllTime = new AllTimeLeaderboards(_database, _players, clock);
    }

    public Profiles Profiles { get; }

    public Matches Matches { get; }

    public Leaderboards Boards { get; }

    public AllTimeLeaderboards AllTime { get; }

    public Task<NotificationParentData> Notifications(RequestFields query)
    {
        var caller = query.Caller(device: null);
        return _database.Transact(() =>
        {
            if (_players.FindOwn(caller) is not { } player)
                return new NotificationParentData();

            SettleGlory(player);
            return new NotificationParentData { m_notifications = _notifications.Unconfirmed(player, GameCalendar.Of(_clock)) };
        });
    }

    public Task<string> ConfirmNotification(RequestFields query)
    {
        var (caller, id) = (query.Caller(device: null), query.Id("uni"));
        return _database.Transact(() =>
            _players.FindOwn(caller) is { } player && _notifications.Confirm(player, id)
                ? "Notification Updated"
                : throw new RequestException(StatusCodes.Status404NotFound, "Notification Not Found."));
    }

    public void Dispose() => _database.Dispose();

    /// <summary>Pays the prizes of Glory tournaments that have ended since the player last asked for notifications.</summary>
    private void SettleGlory(Player player)
    {
        var today = GameCalendar.Of(_clock).Day;
        var ended = _database.Query(
            "SELECT day, points FROM glory WHERE player = $0 AND day < $1 AND settled = 0",
            row => (Day: row.GetInt32(0), Points: row.GetInt32(1)), player.Id, today);
        foreach (var (day, points) in ended)
        {
            var place = Boards.FinalGloryPlace(day, points);
            if (points > 0 && place <= PendingNotifications.PrizePlaces)
                _notifications.AddGloryPrize(player, place);

            _database.Execute("UPDATE glory SET settled = 1 WHERE player = $0 AND day = $1", player.Id, day);
        }
    }
}

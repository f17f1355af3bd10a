using System.Globalization;

namespace Vostrel.Services;

/// <summary>Notifications that wait for a player's next visit to the menu. Their texts are terms that the game translates.</summary>
internal sealed class PendingNotifications(Database database)
{
    public const string Schema =
        """
        CREATE TABLE IF NOT EXISTS notices (
            id TEXT PRIMARY KEY,
            player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
            type INTEGER NOT NULL,
            header TEXT NOT NULL,
            body TEXT NOT NULL,
            reward TEXT NOT NULL,
            argument TEXT NOT NULL,
            confirmed INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS notices_by_player ON notices (player);
        """;

    private const int SeasonReward = 2;
    private const int GloryPrize = 3;
    private const int WinsInSeasonReward = 5;

    private static readonly int[] CashForPlace = [15, 10, 5];

    public static int PrizePlaces => CashForPlace.Length;

    public void AddSeasonReward(Player player, LeagueStep reached)
    {
        if (reached.CoinsOnWin > 0)
            Add(player, SeasonReward, "Notice_Season_Text", string.Create(CultureInfo.InvariantCulture, $"1,{WinsInSeasonReward * reached.CoinsOnWin}"), argument: "");
    }

    public void AddGloryPrize(Player player, int place) =>
        Add(player, GloryPrize, "Notice_Reward_Text",
            string.Create(CultureInfo.InvariantCulture, $"2,{CashForPlace[place - 1]}"), place.ToString(CultureInfo.InvariantCulture));

    public List<NotificationData> Unconfirmed(Player player, GameCalendar time) =>
        database.Query(
            "SELECT id, type, header, body, reward, argument FROM notices WHERE player = $0 AND confirmed = 0 ORDER BY rowid",
            row => new NotificationData
            {
                notifID = row.GetString(0),
                notifType = row.GetInt32(1),
                userID = player.UserId,
                notifParam1 = row.GetString(2),
                notifParam2 = row.GetString(3),
                notifParam3 = row.GetString(4),
                // The player may only see a season's reward when the next seasons are over as well.
                notifParam4 = row.GetInt32(1) == SeasonReward ? time.LastDayOfSeason : row.GetString(5),
                notifParam5 = "OK",
            },
            player.Id);

    /// <returns>False when the player has no such notification; a second confirmation is as good as the first.</returns>
    public bool Confirm(Player player, string id) =>
        database.Execute("UPDATE notices SET confirmed = 1 WHERE id = $1 AND player = $0", player.Id, id) > 0;

    private void Add(Player player, int type, string body, string reward, string argument) =>
        database.Execute(
            "INSERT INTO notices (id, player, type, header, body, reward, argument) VALUES ($0, $1, $2, $3, $4, $5, $6)",
            Guid.NewGuid().ToString("N"), player.Id, type, "Notice_Reward", body, reward, argument);
}

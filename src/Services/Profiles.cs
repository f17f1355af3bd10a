using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Vostrel.Services;

/// <summary>The players' progress, kept for the day their own device asks for it.</summary>
internal sealed class Profiles(Database database, Players players)
{
    private const string NotFound = "Profile Not Found.";
    private const string Deleted = "Player Profile Deleted";
    private const string Moved = "UserID changed successfully";

    /// <summary>For a device that does not own the profile there is none: a starting game goes on without it.</summary>
    public Task<string> Get(RequestFields query)
    {
        var (userId, device) = (query.Id("uid"), query.Id("udi"));
        return database.Transact(() =>
        {
            var stored = players.Find(userId) is { } player && player.Device == device ? Stored(player) : null;
            return stored == null
                ? NotFound
                : $"{stored.AsSpan(0, stored.Length - 1)},\"userID\":{Quoted(userId)},\"deviceID\":{Quoted(device)}}}";
        });
    }

    public Task<string> Save(RequestFields form)
    {
        var (userId, device) = (form.Id("uid"), form.Id("udi"));
        var profile = form.Record("upo", Json.Plain.CPlayerProfile);
        if (!IsObject(profile.profileText))
            throw Refusal.Garbled("upo");

        var text = JsonSerializer.Serialize(
            profile with { playerName = profile.playerName ?? "", Time = profile.Time ?? "" }, Json.Plain.CPlayerProfile);
        return database.Transact(() =>
        {
            database.Execute("UPDATE players SET profile = $1 WHERE id = $0", players.Claim(userId, device).Id, text);
            return "Player Profile Saved";
        });
    }

    /// <summary>Succeeds again when repeated, since the first answer may have been lost on its way.</summary>
    public Task<string> Delete(RequestFields query)
    {
        var (userId, device) = (query.Id("uid"), query.Id("udi"));
        return database.Transact(() =>
        {
            if (players.FindOwn(userId, device) is { } player)
                Remove(player);

            return Deleted;
        });
    }

    /// <summary>
    /// Moves the profile kept under a device's id to its player's new user id. The request names no
    /// device beside the user id, so only a profile whose user id is the owning device's can move.
    /// </summary>
    public Task<string> Move(RequestFields query)
    {
        var (device, newId) = (query.Id("uid"), query.Id("nid"));
        return database.Transact(() =>
        {
            var target = players.FindOwn(newId, device);
            var source = players.FindOwn(device, device);
            if (source == null || source.Id == target?.Id || Stored(source) == null)
            {
                return target != null && Stored(target) != null
                    ? Moved
                    : throw new Refusal(StatusCodes.Status404NotFound, NotFound);
            }

            if (target != null)
                Remove(target);

            database.Execute("UPDATE players SET uid = $1 WHERE id = $0", source.Id, newId);
            return Moved;
        });
    }

    public Task<string> RegisterPush(RequestFields form)
    {
        var (userId, device, token) = (form.Id("uid"), form.Id("udi"), form.Text("uke"));
        return database.Transact(() =>
        {
            database.Execute("UPDATE players SET push_token = $1 WHERE id = $0", players.Claim(userId, device).Id, token);
            return "Registered";
        });
    }

    private void Remove(Player player) => database.Execute("DELETE FROM players WHERE id = $0", player.Id);

    private string? Stored(Player player) =>
        database.Query(
            "SELECT profile FROM players WHERE id = $0", row => row.IsDBNull(0) ? null : row.GetString(0), player.Id)[0];

    private static string Quoted(string text) => $"\"{JsonEncodedText.Encode(text)}\"";

    private static bool IsObject(string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return document.RootElement.ValueKind == JsonValueKind.Object;
        }
        catch (JsonException)
        {
            return false;
        }
    }
}

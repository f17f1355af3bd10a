using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Vostrel.Services;

/// <summary>The server's copy of each player's progress, for that player alone.</summary>
internal sealed class Profiles(Database database, Players players)
{
    public Task<string> Get(RequestFields query)
    {
        var caller = query.Caller();
        return database.Transact(() =>
        {
            // The disk may have damaged the text where no check of the database looks. The game then uploads its own.
            if (players.FindOwn(caller) is not { } player || Stored(player) is not { } stored || Read(stored) is not { } profile)
                return TextResponses.ProfileNotFound;
            (profile.userID, profile.deviceID) = (caller.UserId, caller.Device!);
            return JsonSerializer.Serialize(profile, Json.Of<CPlayerProfileGetResponse>());
        });
    }

    public Task<string> Save(RequestFields form)
    {
        var caller = form.Caller();
        var profile = form.Record("upo", Json.Of<CPlayerProfile>());
        if (!IsObject(profile.profileText))
            throw RequestException.BadRequest("upo");

        var text = JsonSerializer.Serialize(profile, Json.Of<CPlayerProfile>());
        return database.Transact(() =>
        {
            database.Execute("UPDATE players SET profile = $1 WHERE id = $0", players.Claim(caller).Id, text);
            return TextResponses.ProfileSaved;
        });
    }

    /// <summary>Idempotent, since the first answer may have been lost on its way.</summary>
    public Task<string> Delete(RequestFields query)
    {
        var caller = query.Caller();
        return database.Transact(() =>
        {
            if (players.DemandOwn(caller) is { } player)
                Remove(player);

            return TextResponses.ProfileDeleted;
        });
    }

    /// <summary>
    /// Moves the profile kept under a device's id to its player's new user id. The request names no
    /// device beside the user id, so only a profile whose user id is the asking device's can move.
    /// </summary>
    public Task<string> Move(RequestFields query)
    {
        var (device, account) = (query.Caller("uid", "uid"), query.Caller("nid", "uid"));
        return database.Transact(() =>
        {
            var target = players.DemandOwn(account);
            var source = players.DemandOwn(device);
            if (source == null || source.Id == target?.Id || Stored(source) == null)
            {
                return target != null && Stored(target) != null
                    ? TextResponses.ProfileMoved
                    : throw new RequestException(StatusCodes.Status404NotFound, TextResponses.ProfileNotFound);
            }

            if (target != null)
                Remove(target);

            database.Execute("UPDATE players SET uid = $1 WHERE id = $0", source.Id, account.UserId);
            return TextResponses.ProfileMoved;
        });
    }

    public Task<string> RegisterPush(RequestFields form)
    {
        var (caller, token) = (form.Caller(), form.Text("uke"));
        return database.Transact(() =>
        {
            database.Execute("UPDATE players SET push_token = $1 WHERE id = $0", players.Claim(caller).Id, token);
            return "Registered";
        });
    }

    private void Remove(Player player) => database.Execute("DELETE FROM players WHERE id = $0", player.Id);

    private string? Stored(Player player) =>
        database.Query(
            "SELECT profile FROM players WHERE id = $0", row => row.IsDBNull(0) ? null : row.GetString(0), player.Id)[0];

    /// <returns>Null where the game couldn't read it. One broken number is enough.</returns>
    private static CPlayerProfileGetResponse? Read(string profile)
    {
        try
        {
            return JsonSerializer.Deserialize(profile, Json.Of<CPlayerProfileGetResponse>());
        }
        catch (JsonException)
        {
            return null;
        }
    }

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

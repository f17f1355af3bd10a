using Vostrel.Engine;

namespace Vostrel.Game;

// One saved game meets several servers. The progress goes with the player; what each server has of it is noted apart.
public sealed partial class COrvikNetworkManager
{
    // Earlier versions kept a career for each server: that of the last one in play, the others set aside.
    private const string LastServerKey = "ProfileServer";
    private const string LeftProfileKey = "ProfileLeft";

    /// <summary>The name under which something is kept that only holds for the present server.</summary>
    internal static string OfThisServer(string name) => Of(World.Current.Web.Server, name);

    // No colon, since files are called so as well.
    private static string Of(string server, string name) =>
        server == WebClient.HomeServer ? name : $"{name}@{server.Replace(':', '_')}";

    /// <summary>Of an earlier version's careers the furthest goes on. The others' servers still have them, and the player is asked there.</summary>
    private void JoinCareers()
    {
        if (!Stored.Has(LastServerKey))
            return;

        var last = Of(Stored.GetString(LastServerKey), "");
        // These spoke of the last server.
        Stored.SetString(SavedStateName + last, Stored.GetString(SavedStateName));
        Stored.SetInt($"OrvikZozadiGloryPoints{last}", Stored.GetInt("OrvikZozadiGloryPoints"));
        COrvikPlayerProfile.instance.Load();

        var furthest = last;
        foreach (var key in Stored.Keys.Where(key => key.StartsWith(LeftProfileKey, StringComparison.Ordinal)).ToArray())
        {
            var server = key[LeftProfileKey.Length..];
            // What was once set aside of the career in play is only its past.
            if (server != last && WebRecord.TryParse<CPlayerProfile>(Stored.GetString(key), out var profile)
                && WebRecord.TryParse<CPlayerDataToUpdate>(profile.profileText, out var data) && IsFurther(profile, ReadNumbers()))
            {
                StoreProgress(profile, data);
                furthest = server;
            }
            Stored.Delete(key);
        }

        // All careers were signed alike. Only the copy of the one that goes on may still pass for this device's own.
        var writer = Stored.GetString(WriterName);
        Stored.Delete(WriterName);
        Stored.Delete(BaseName);
        Stored.SetString(WriterName + furthest, writer);
        Stored.Delete(LastServerKey);
    }
}

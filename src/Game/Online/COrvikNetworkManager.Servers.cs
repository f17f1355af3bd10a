using Vostrel.Engine;

namespace Vostrel.Game;

// One saved game meets several servers. What this device holds is the player's progress on one of them; the progress
// on the others waits in the store, so that none of it ever goes up over another's.
public sealed partial class COrvikNetworkManager
{
    /// <summary>The server that the progress on this device belongs to. Without a mark it is the home server.</summary>
    private const string ServerKey = "ProfileServer";

    private const string LeftProfileKey = "ProfileLeft";
    private const string LeftUnsavedKey = "ProfileLeftUnsaved";

    /// <summary>The name under which something is kept that only holds for the present server.</summary>
    internal static string OfThisServer(string name) => Of(World.Current.Web.Server, name);

    // No colon, since files are called so as well.
    private static string Of(string server, string name) =>
        server == WebClient.HomeServer ? name : $"{name}@{server.Replace(':', '_')}";

    /// <summary>Has this device hold the player's progress on the present server.</summary>
    private void EnterServer()
    {
        var (last, server) = (Stored.GetString(ServerKey, WebClient.HomeServer), World.Web.Server);
        if (last == server)
            return;

        if (IsKnownInstallation)
        {
            Stored.SetInt(Of(last, LeftUnsavedKey), HasUnsavedProgress ? 1 : 0);
            Stored.SetString(Of(last, LeftProfileKey), WebRecord.ToText(ReadProfile()));
        }
        Stored.SetString(ServerKey, server);
        // The marks spoke of the other server.
        Stored.Delete(UnsavedKey);
        Stored.Delete(SavedStateKey);

        // On a server that is new to the player, the progress comes along until a profile is found there.
        if (!WebRecord.TryParse<CPlayerProfile>(Stored.GetString(OfThisServer(LeftProfileKey)), out var profile)
            || !WebRecord.TryParse<CPlayerDataToUpdate>(profile.profileText, out var data))
            return;

        if (Stored.GetInt(OfThisServer(LeftUnsavedKey)) == 1)
            Stored.SetInt(UnsavedKey, 1);
        Apply(profile, data);
    }
}

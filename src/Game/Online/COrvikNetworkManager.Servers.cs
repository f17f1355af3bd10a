using Vostrel.Engine;

namespace Vostrel.Game;

// One saved game meets several servers. The progress goes with the player; what each server has of it is noted apart.
public sealed partial class COrvikNetworkManager
{
    /// <summary>The name under which something is kept that only holds for the present server.</summary>
    internal static string OfThisServer(string name) =>
        // No colon, since files are called so as well.
        World.Current.Web.Server is var server && server == WebClient.HomeServer ? name : $"{name}@{server.Replace(':', '_')}";
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Ends the start while the servers are in maintenance. The player can only quit.</summary>
public sealed class ServerMaintenancePage : Behaviour
{
    public void OnExitClick() => World.Quit();
}

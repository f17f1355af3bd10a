using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Ends the start while the servers are in maintenance; the only way on is out.</summary>
public sealed class ServerMaintenancePage : Behaviour
{
    public void OnExitClick() => World.Quit();
}

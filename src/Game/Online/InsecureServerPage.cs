using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Asks, once for each server, whether the player joins although the connection isn't encrypted. Nothing has been sent until then.</summary>
public sealed class InsecureServerPage : Behaviour
{
    internal const string AcceptedKey = "OpenServerAccepted";

    public void OnContinueClick()
    {
        Stored.SetBool(COrvikNetworkManager.OfThisServer(AcceptedKey), true);
        Object.SetActive(false);
        COrvikNetworkManager.instance.InitStartCalls();
    }

    public void OnExitClick() => World.Quit();

    protected override void Enabled() => World.Interface.Focus(Object.GetAllBelow<Button>()[0]);
}

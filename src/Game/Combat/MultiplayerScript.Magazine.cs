namespace Vostrel.Game;

// Rounds in the gun, and the reload that follows the last one.
public sealed partial class MultiplayerScript
{
    /// <summary>Rounds left.</summary>
    public float gunCapacity = 1;

    /// <summary>A reload runs.</summary>
    public bool reload;

    /// <summary>Seconds of reload left for the display; the gun's clip decides when it is over.</summary>
    public float reloadTimeCounter;

    public void UpdateCapacity()
    {
    }

    public void updateReloadProcess()
    {
    }
}

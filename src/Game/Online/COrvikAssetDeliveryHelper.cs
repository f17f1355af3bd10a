namespace Vostrel.Game;

/// <summary>Levels are delivered in packs, by the name of their scene. All of them come with the game.</summary>
public class COrvikAssetDeliveryHelper
{
    /// <summary>Downloads a level to this device.</summary>
    /// <returns>Null when it is there already.</returns>
    public virtual PackDownload? LoadSoloAssetBunlde(string scene) => null;
}

/// <summary>The download of a pack, and how far it has got.</summary>
public sealed class PackDownload
{
    /// <summary>From 0 to 1.</summary>
    public float Progress { get; set; }
    public bool IsLoaded { get; set; }
    public bool HasFailed { get; set; }
}

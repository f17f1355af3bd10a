using Vostrel.Engine;

namespace Vostrel.Game;

// The landscape of the match, which joins it as a scene of its own.
public sealed partial class MultiplayerScript
{
    /// <summary>The level is on its way and will be there in the next frame.</summary>
    public bool bundleLoadSuccess;
    public bool levelassetloaded;
    public bool doonceLoadingCanvas;
    public bool isDownloadingNewAssets;

    public SceneObject? level;
    public SceneObject? lockPlanes;

    // One for each map.
    public SceneObject desertLockPlanes = null!;
    public SceneObject snowLockPlanes = null!;
    public SceneObject portLockPlanes = null!;
    public SceneObject industryLockPlanes = null!;
    public SceneObject ruinsLockPlanes = null!;
    public SceneObject downTownLockPlanes = null!;

    /// <summary>Covers the match until it begins, and again when it is left.</summary>
    public Canvas loadingCanvas = null!;
    public SceneObject DownloadCheckPanel = null!;
    public Image DownloadProgressBar = null!;
    public Text DownloadPercentageCheck = null!;

    public void destroyAssets()
    {
    }
}

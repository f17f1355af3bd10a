using System.Globalization;
using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The level of the match, which is loaded as an additive scene.
public sealed partial class MultiplayerScript
{
    private const float FarthestSight = 5000;

    // Suffixes of a level's view limits: none, and those of the two help modes.
    private static readonly string[] LockPlaneKinds = ["", "33", "66"];

    /// <summary>The level has been loaded.</summary>
    public bool bundleLoadSuccess;
    public bool levelassetloaded;
    public bool doonceLoadingCanvas;

    public SceneObject? level;
    public SceneObject? lockPlanes;

    // Templates, each made when its map is first played.
    public SceneObject? desertLockPlanes;
    public SceneObject? snowLockPlanes;
    public SceneObject? portLockPlanes;
    public SceneObject? industryLockPlanes;
    public SceneObject? ruinsLockPlanes;
    public SceneObject? downTownLockPlanes;

    /// <summary>Covers the match until it begins, and again when it is left.</summary>
    public Canvas loadingCanvas = null!;
    public SceneObject DownloadCheckPanel = null!;
    public Image DownloadProgressBar = null!;
    public Text DownloadPercentageCheck = null!;

    private PackDownload? _download;

    /// <summary>Name of a level's scene, and of its asset bundle.</summary>
    public string GetSceneNameFromEnvID(int level) =>
        (Levels.Of(level) is { Areas: not null } duel ? duel.Scene : "downtown") + (Main.shouldLoadLowEndAssets() ? "_low" : "");

    public void OnAssetBundleLoaded()
    {
        DownloadCheckPanel.SetActive(false);
        _download = null;
        loadLevel(mainScriptRef.GetLevelEnvironmentId());
    }

    public void loadLevel(int id)
    {
        Log.Write($"***** LEVEL TO LOAD :{id}");
        if (id == Main.MISSION_LEVEL_1)
            LoadLevelScene(Levels.Of(id).Scene!);
        else if (Levels.Of(id).Areas != null)
            LoadLevelScene(GetSceneNameFromEnvID(id));
        else
        {
            // There is nothing to play on, and waiting would not help.
            Log.Write($"Level {id} has no scene.");
            GoToMenu();
        }
    }

    /// <summary>Shows the progress of the level pack's download, if there is one, and loads the level once it is complete.</summary>
    public void UpdateAssetDownloadProgress()
    {
        if (_download is not { } download)
            return;
        DownloadProgressBar.FillAmount = download.Progress;
        DownloadPercentageCheck.Value =
            string.Create(CultureInfo.InvariantCulture, $"DOWNLOADING ADDITIONAL ASSETS {MathF.Round(download.Progress * 100)} % COMPLETED");
        if (download.IsLoaded)
        {
            OnAssetBundleLoaded();
        }
        else if (download.HasFailed)
        {
            _download = null;
            CommonNoInternetDialog.instance.SetRetry(COrvikNetworkManager.NETWORK_CALLID.START_ASSET_BUNDLE, FetchLevel);
            CommonNoInternetDialog.instance.EnableNoInternetObj(COrvikNetworkManager.NETWORK_CALLID.START_ASSET_BUNDLE);
        }
    }

    /// <summary>Sets up view limits, sounds, dust and fog, once the level is there.</summary>
    public void setupLevelAfterAssetBundleLoading()
    {
        var id = mainScriptRef.GetLevelEnvironmentId();
        var place = Levels.Of(id);
        lockPlanes = (place.LockPlanes(this) ??= Maps.LockPlanes(id, Object)).Copy(active: true);
        MatchSounds.Suit(this, id);
        CombatObjects.Suit(this, place.Dust);
        // Otherwise the first look around and the first body to fall would each cause a hitch.
        MultiPlayerCamera.instance.FindLimits();
        if (World.UsesBackgroundWork)
        {
            Task.Run(() => Content.Maps.GroundHeight(id, 0, 0));
            Task.Run(Content.Ragdoll.Prepare);
        }
        PlayAt(place.Ambience(this), Vector3.Zero);
        PlaceLockPlanes();
        MultiPlayerCamera.instance.SetRenderNFogSettingsForLevels();
    }

    public void destroyAssets()
    {
        SceneObject?[] made =
            [level, lockPlanes, soldierEnemyObj, soldierPlayerObj, bulletProjectile, bulletProjectileEnemy, gunPlayerObject, gunOpponentObject];
        foreach (var item in made)
            item?.Destroy();
        level = null;
    }

    private void FetchLevel()
    {
        var level = mainScriptRef.GetLevelEnvironmentId();
        _download = mainScriptRef.assetBundleHelper.LoadSoloAssetBunlde(GetSceneNameFromEnvID(level));
        DownloadCheckPanel.SetActive(_download != null);
        if (_download == null)
            loadLevel(level);
    }

    private void LoadLevelScene(string scene)
    {
        Log.Write($"***** LEVEL TO LOAD 2.0:{scene}");
        Camera.Main!.Far = FarthestSight;
        StartCoroutine(WaitForLevel(World.Scenes.LoadAsync(scene, LoadMode.Additive)));
    }

    private IEnumerator<Wait> WaitForLevel(SceneLoad load)
    {
        yield return Wait.Until(load);
        bundleLoadSuccess = true;
        levelassetloaded = true;
    }

    /// <summary>Places this match's two view limits at the sides of its play area, and switches off those of the other help modes.</summary>
    private void PlaceLockPlanes()
    {
        var side = Main.playerServerStatus ? "" : "Enemy";
        var used = Main.thirtythreeOn ? "33" : Main.sixtySixOn ? "66" : "";
        // The far side looks back: its right is the near side's left.
        var (left, right) = Main.playerServerStatus
            ? (Main.lockPlaneLeftX, (float)Main.lockPlaneRightX)
            : (Main.lockPlaneRightX, Main.lockPlaneLeftX);
        foreach (var kind in LockPlaneKinds)
        {
            PlaceLockPlane($"LeftDesert{side}{kind}", left, kind == used);
            PlaceLockPlane($"RightDesert{side}{kind}", right, kind == used);
        }
    }

    private void PlaceLockPlane(string name, float x, bool isUsed)
    {
        if (lockPlanes?.Find(name) is not { } plane)
            return;
        plane.SetActive(isUsed);
        if (isUsed)
            plane.LocalPosition = plane.LocalPosition with { X = x };
    }
}

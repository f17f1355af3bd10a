using Vostrel.Engine;

namespace Vostrel.Game;

// How the game adapts to the machine: the graphics level, and whether the low-end assets are used.
public sealed partial class Main
{
    private const int MinMemoryForFullAssets = 3600;
    private const int MinHeightForFullAssets = 1080;

    private const string OpenLevel = "GFXLevelOpen";
    private const int OpenNow = 1, OpenInNextRun = 2;

    private static readonly CGFXHelper.Qualities[] Tags =
        [CGFXHelper.Qualities.LOW, CGFXHelper.Qualities.MEDIUM, CGFXHelper.Qualities.HIGH, CGFXHelper.Qualities.ULTRA];

    // Stored as 1 for the level in use. Never read: GraphicsLevel tells it.
    private static readonly string[] LevelFlags = ["SETTINGS_LOW", "SETTINGS_MEDIUM", "SETTINGS_HIGH", "SETTINGS_VERYHIGH"];

    /// <summary>Hardware thresholds and graphics presets. Null renders at full resolution.</summary>
    public COrvikDeviceQuality? qualitySettingObj;

    /// <summary>Whether the graphics level in use has post-processing. Scenes read it when they load.</summary>
    public static bool EnablePostProcessing;

    /// <summary>The graphics level in use: 0 low to 3 ultra.</summary>
    internal static int GraphicsLevel => Stored.GetInt("UserSelectedGFX");

    /// <returns>0 low end, 1 medium, 2 high end and above.</returns>
    public static int getDeviceSetting()
    {
        if (instance.Alive()?.qualitySettingObj is not { } limits)
            return 2;

        var device = World.Current.Device;
        if (device.Processors >= limits.ProcessorCountRequiredForHighEndAndAbove
            && device.MemoryMegabytes >= limits.SystemMemoryRequiredForHighEndAndAbove)
            return 2;
        return device.GraphicsMegabytes >= limits.GraphicMemoryRequiredForMediumEnd
            && device.MemoryMegabytes >= limits.SystemMemoryRequiredForMediumEnd
            && device.ShaderLevel >= limits.GraphicShaderLevelRequiredForMediumEnd
            ? 1
            : 0;
    }

    public static bool isAndroidDevice9AndAbove() => World.Current.Device.PlatformLevel > 27;

    public static bool isAndroidDevice10AndAbove() => World.Current.Device.PlatformLevel > 28;

    /// <summary>The same answer for the whole run, whatever graphics level is chosen.</summary>
    public static bool shouldLoadLowEndAssets() =>
        !isAndroidDevice9AndAbove()
        || World.Current.Device.MemoryMegabytes < MinMemoryForFullAssets
        || World.Current.Device.MonitorHeight < MinHeightForFullAssets;

    /// <param name="a_QualityLevel">0 low to 3 ultra; anything else changes nothing.</param>
    public void ChangeGFXLevel(int a_QualityLevel)
    {
        if (a_QualityLevel is < LOW_END or > ULTRA_END)
            return;

        var level = LevelSettings(a_QualityLevel);
        World.Screen.RenderScale = level?.ResolutionToApply ?? 1;
        EnablePostProcessing = level?.EnablePostProcessing ?? false;

        for (var i = LOW_END; i <= ULTRA_END; i++)
            Stored.SetBool(LevelFlags[i], i == a_QualityLevel);
        Stored.SetInt("UserSelectedGFX", a_QualityLevel);
        Stored.Delete(OpenLevel);
    }

    /// <summary>The level is a guess, which GraphicsAutoDetect will check unless the player chooses one first.</summary>
    public static bool IsGraphicsLevelOpen => Stored.GetInt(OpenLevel) == OpenNow;

    /// <summary>The level stays as it is for now, and the next run checks it again.</summary>
    public static void PostponeGraphicsLevel() => Stored.SetInt(OpenLevel, OpenInNextRun);

    /// <summary>The highest level, up to the present one, at which a frame should take no longer than wished; the lowest if none is fast enough.</summary>
    /// <param name="seconds">The present time for a frame. It is taken to scale with the number of pixels.</param>
    public static int LevelFor(float seconds, float wished)
    {
        var present = GraphicsLevel;
        var pixels = Pixels(present);
        for (var level = present; level > LOW_END; level--)
        {
            if (seconds * Pixels(level) / pixels <= wished)
                return level;
        }
        return LOW_END;

        static float Pixels(int level)
        {
            var scale = instance.LevelSettings(level)?.ResolutionToApply ?? 1;
            return scale * scale;
        }
    }

    /// <summary>Applies the player's level or, the very first time, one that suits the machine.</summary>
    private void ResolutionSetup()
    {
        if (Stored.Has("UserSelectedGFX"))
        {
            var isOpen = Stored.Has(OpenLevel);
            ChangeGFXLevel(GraphicsLevel);
            // The last run may have ended before the level was checked, or couldn't tell.
            if (isOpen)
                Stored.SetInt(OpenLevel, OpenNow);
            return;
        }

        var tier = getDeviceSetting();
        if (isAndroidDevice10AndAbove())
            ChangeGFXLevel(tier == 2 ? ULTRA_END : HIGH_END);
        else
            ChangeGFXLevel(World.Device.GraphicsMegabytes == 0 ? HIGH_END : tier);
        Stored.SetInt(OpenLevel, OpenNow);
    }

    private CGFXHelper? LevelSettings(int level) =>
        qualitySettingObj?.GFXSettings.FirstOrDefault(entry => entry.currentQuality == Tags[level]);
}

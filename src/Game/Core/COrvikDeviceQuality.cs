using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The preset of one graphics level.</summary>
public sealed record CGFXHelper(CGFXHelper.Qualities currentQuality, float ResolutionToApply, bool EnablePostProcessing)
{
    public enum Qualities
    {
        ULTRA,
        HIGH,
        MEDIUM,
        LOW,
    }
}

/// <summary>Hardware thresholds for the default graphics level, with memory in megabytes, and the presets of all four.</summary>
public sealed class COrvikDeviceQuality : Component
{
    public int ProcessorCountRequiredForHighEndAndAbove = 8;
    public int SystemMemoryRequiredForHighEndAndAbove = 6000;
    public int GraphicMemoryRequiredForMediumEnd = 1000;
    public int SystemMemoryRequiredForMediumEnd = 3000;
    public int GraphicShaderLevelRequiredForMediumEnd = 45;

    public CGFXHelper[] GFXSettings =
    [
        new(CGFXHelper.Qualities.LOW, 0.5f, false),
        new(CGFXHelper.Qualities.MEDIUM, 0.65f, false),
        new(CGFXHelper.Qualities.HIGH, 0.8f, true),
        new(CGFXHelper.Qualities.ULTRA, 1, true),
    ];

    /// <summary>Never read.</summary>
    public static COrvikDeviceQuality? Instance { get; private set; }

    protected override void Created() => Instance = this;
}

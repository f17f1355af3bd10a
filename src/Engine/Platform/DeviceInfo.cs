namespace Vostrel.Engine;

/// <summary>What the game may know of the machine; the defaults describe a capable modern one.</summary>
public sealed record DeviceInfo
{
    /// <summary>Stable for this installation, at least 16 characters.</summary>
    public string Id { get; init; } = "0123456789abcdef0123456789abcdef";

    /// <summary>The secret key that signs the player in: anybody who has it can play as this player.</summary>
    public string AccountKey { get; init; } = "";

    /// <summary>Where the game may keep files; null when there is no such place.</summary>
    public string? DataFolder { get; init; }

    public string Model { get; init; } = "Desktop";
    public string SystemName { get; init; } = "Desktop";
    public int Processors { get; init; } = 8;
    public int MemoryMegabytes { get; init; } = 16000;

    /// <summary>GPU memory; 0 when the machine cannot tell.</summary>
    public int GraphicsMegabytes { get; init; } = 4000;
    public int ShaderLevel { get; init; } = 50;

    /// <summary>Null when the platform cannot tell.</summary>
    public int? PlatformLevel { get; init; } = 34;

    /// <summary>Size of the monitor in pixels, whatever the window's.</summary>
    public int MonitorWidth { get; init; } = 1920;

    public int MonitorHeight { get; init; } = 1080;

    /// <summary>The monitor's, in hertz; 0 when the machine cannot tell.</summary>
    public float RefreshRate { get; init; } = 60;

    /// <summary>The system's language as a two-letter code.</summary>
    public string Language { get; init; } = "en";
}

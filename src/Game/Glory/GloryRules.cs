namespace Vostrel.Game;

/// <summary>The rules of a Glory room, the same for everybody in it, whoever opened it.</summary>
/// <remarks>The length of a match and the points for its places are set in ServerData5.json.</remarks>
public sealed class GloryRules
{
    /// <summary>The settings of the device that opened the room.</summary>
    public COrvikGloryModeMatchProperties Settings { get; set; } = new();

    public int Level { get; set; }

    /// <summary>Speed factor for the rifle's animations, reloading among them; 1 without game data.</summary>
    public float ReloadSpeed => Main.instance.gloryReloadTime is > 0 and var speed ? speed : 1;
}

/// <summary>The part of a room's rules that travels to its players.</summary>
public sealed class COrvikGloryModeMatchProperties
{
    public int OpponentAILevel;
    public int PlayerHealth = 100;
    public float windOffset;
    public float distanceOffset = 200;
    public Axes stability = new() { x = 0.25f, y = 0.25f };
    public float currentFov = 4;
    public bool isThirtyThree;
    public bool isSixtySix;

    internal bool IsValid =>
        OpponentAILevel is >= 0 and <= 100 && PlayerHealth is >= 1 and <= DuelHello.MaxHealth
        && windOffset is >= -15 and <= 15 && distanceOffset is >= 200 and <= 300
        && stability is { x: >= 0 and <= 5, y: >= 0 and <= 5 } && currentFov is >= 1 and <= 30;

    public sealed class Axes
    {
        public float x;
        public float y;
    }
}

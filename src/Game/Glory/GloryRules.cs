namespace Vostrel.Game;

/// <summary>What holds for everybody in a Glory room. The match asks here, whoever opened the room.</summary>
/// <remarks>The length of a match and the points for its places are set in ServerData5.json.</remarks>
public sealed class GloryRules
{
    /// <summary>Those of the device that opened the room.</summary>
    public COrvikGloryModeMatchProperties Settings { get; set; } = new();

    public int Level { get; set; }

    /// <summary>How fast the rifle is handled; without game data, at normal speed.</summary>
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

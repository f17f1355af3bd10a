using System.Numerics;

namespace Vostrel.Game;

/// <summary>The kinds of kill cam.</summary>
internal enum KillCamKind
{
    /// <summary>From beside the victim.</summary>
    Side,

    /// <summary>Beside the bullet, all the way.</summary>
    Chase,

    /// <summary>Close behind the bullet.</summary>
    Trailing,

    /// <summary>Only the last moment; for head shots in Glory, whose clock runs on.</summary>
    Short,
}

/// <summary>The numbers in which the kinds of kill cam differ.</summary>
/// <param name="FieldOfView">At the start, in degrees.</param>
/// <param name="Height">Of the view from the side, above the bullet.</param>
/// <param name="Depth">Of the view from the side, along the map.</param>
/// <param name="Across">Least and greatest distance to the side.</param>
/// <param name="Settles">Seconds until the last view begins.</param>
/// <param name="FirstSize">How large the bullet is drawn as it appears. From behind it looks shorter than it is.</param>
/// <param name="LastSize">How large it is drawn as it strikes: it must not dwarf the victim.</param>
/// <param name="EndDepth">Where the slow pull back ends, along the map.</param>
/// <param name="EndHeight">Where the slow pull back ends, upwards.</param>
internal sealed record KillCamStyle(
    float FieldOfView, float Height, float Depth, (int Min, int Max) Across, float Settles, Vector3 FirstSize, Vector3 LastSize,
    float EndDepth = 10, float EndHeight = 0.5f)
{
    private static readonly KillCamStyle[] Styles =
    [
        new(20, -0.2f, 2, (3, 5), 2.2f, new(2), new(1.2f)),
        new(60, 0.2f, 0, (2, 3), 3, new(3.4f, 3.4f, 5.8f), new(0.9f, 0.9f, 1.4f), 5, 1.5f),
        new(110, -0.2f, 5, (5, 9), 1.5f, new(1), new(1.8f)),
        new(11, 0.1f, 6, (8, 27), 1.2f, new(3), new(1.3f)),
    ];

    /// <summary>The distance to the side in the last view.</summary>
    public float LastAcross(float across) => this == Of(KillCamKind.Side) ? MathF.CopySign(10, across) : across;

    public static KillCamStyle Of(KillCamKind kind) => Styles[(int)kind];
}

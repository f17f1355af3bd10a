using System.Numerics;

namespace Vostrel.Game.Content;

/// <summary>The lines that a hand is built around, in the space of the rifle.</summary>
internal sealed class HandPose
{
    /// <summary>From the wrist to the knuckles.</summary>
    public required Vector3[] Palm { get; init; }

    public float[] Wide { get; init; } = [0.026f, 0.025f, 0.02f, 0.016f, 0.011f];
    public float[] Deep { get; init; } = [0.03f, 0.034f, 0.042f, 0.045f, 0.042f];

    /// <summary>From the index finger on.</summary>
    public required Vector3[][] Fingers { get; init; }

    public required Vector3[] Thumb { get; init; }

    /// <summary>The direction that the back of the hand faces. Without one, the glove has no knuckle guards.</summary>
    public Vector3 Back { get; init; }

    /// <summary>Wrist, elbow, and where the sleeve ends out of sight.</summary>
    public required Vector3[] Arm { get; init; }

    /// <summary>The direction of the row of knuckles.</summary>
    public Vector3 Across => Back == default ? Vector3.UnitY : new(-Back.Y, Back.X, 0);

    /// <summary>Part of the way from one pose to another, with the knuckles where the first one has them.</summary>
    public static HandPose Between(HandPose from, HandPose to, float share)
    {
        var place = (from.Palm[^1] - to.Palm[^1]) * share;
        return new HandPose
        {
            Palm = Mix(from.Palm, to.Palm),
            Wide = from.Wide,
            Deep = from.Deep,
            Fingers = [.. from.Fingers.Zip(to.Fingers, Mix)],
            Thumb = Mix(from.Thumb, to.Thumb),
            Back = from.Back == default ? default : Vector3.Normalize(Vector3.Lerp(from.Back, to.Back, share)),
            Arm = Mix(from.Arm, to.Arm),
        };

        Vector3[] Mix(Vector3[] a, Vector3[] b) => [.. a.Zip(b, (one, other) => Vector3.Lerp(one, other, share) + place)];
    }
}

using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A property of an object that animation clips can change. A single number is kept in X.</summary>
public sealed class AnimatedProperty(Func<SceneObject, Vector4> read, Action<SceneObject, Vector4> write)
{
    public static readonly AnimatedProperty Position = new(
        item => new Vector4(item.LocalPosition, 0),
        (item, value) => item.LocalPosition = value.AsVector3());

    public static readonly AnimatedProperty Rotation = new(
        item => ToVector(item.LocalRotation),
        (item, value) => item.LocalRotation = ToQuaternion(value));

    public static readonly AnimatedProperty Scale = new(
        item => new Vector4(item.LocalScale, 0),
        (item, value) => item.LocalScale = value.AsVector3());

    public static readonly AnimatedProperty AnchoredPosition = new(
        item => item.Rect is { } rect ? new Vector4(rect.AnchoredPosition, 0, 0) : default,
        (item, value) =>
        {
            if (item.Rect is { } rect)
                rect.AnchoredPosition = new Vector2(value.X, value.Y);
        });

    public static readonly AnimatedProperty Active = new(
        item => new Vector4(item.IsActiveSelf ? 1 : 0),
        (item, value) => item.SetActive(value.X >= 0.5f))
    { IsStepped = true };

    /// <summary>Opacity of the canvas group, or else of the object's own image or text.</summary>
    public static readonly AnimatedProperty Opacity = new(
        item => new Vector4(item.Get<CanvasGroup>()?.Alpha ?? item.Get<Graphic>()?.Color.A ?? 1),
        (item, value) =>
        {
            if (item.Get<CanvasGroup>() is { } group)
                group.Alpha = value.X;
            else if (item.Get<Graphic>() is { } graphic)
                graphic.Color = graphic.Color.WithAlpha(value.X);
        });

    /// <summary>Colour of an image or text.</summary>
    public static readonly AnimatedProperty Color = new(
        item => item.Get<Graphic>()?.Color.ToVector() ?? Vector4.One,
        (item, value) =>
        {
            if (item.Get<Graphic>() is { } graphic)
                graphic.Color = new Color(value.X, value.Y, value.Z, value.W);
        });

    /// <summary>Jumps from key to key instead of blending.</summary>
    public bool IsStepped { get; init; }

    internal Vector4 Read(SceneObject item) => read(item);

    internal void Write(SceneObject item, Vector4 value) => write(item, value);

    internal Vector4 Blend(Vector4 from, Vector4 to, float share)
    {
        if (IsStepped)
            return to;
        return this == Rotation
            ? ToVector(Quaternion.Slerp(ToQuaternion(from), ToQuaternion(to), share))
            : Vector4.Lerp(from, to, share);
    }

    internal static Vector4 ToVector(Quaternion q) => new(q.X, q.Y, q.Z, q.W);

    private static Quaternion ToQuaternion(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}

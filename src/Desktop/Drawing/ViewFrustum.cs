using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Where a camera looks from, and its frustum. This is where the left-handed world is turned into clip space.</summary>
internal struct ViewFrustum
{
    public Vector3 Eye;
    public Vector3 Right;
    public Vector3 Up;
    public Vector3 Forward;

    /// <summary>Half the width and half the height of the view at distance 1: the tangents of half its angles.</summary>
    public Vector2 Slope;

    /// <summary>How far to the side anything is seen at distance 1.</summary>
    public float Reach;

    /// <summary>How far the middle of the frame is from where the camera looks, in half frame widths.</summary>
    public float LensShift;

    public Matrix4x4 ViewProjection;
    private Vector4 _left;
    private Vector4 _right;
    private Vector4 _bottom;
    private Vector4 _top;
    private float _near;
    private float _far;

    /// <param name="reversed">Reversed-Z: depth runs from 1 at the near plane to 0 at the far one, which spreads the precision of
    /// floating point evenly; otherwise from -1 to 1.</param>
    public static ViewFrustum Of(Camera camera, float aspect, bool reversed)
    {
        var place = camera.Object;
        var rotation = place.Rotation * camera.Shake;
        var height = MathF.Tan(Math.Clamp(camera.FieldOfView, 0.1f, 170) * 0.5f * Angles.ToRadians);
        var view = new ViewFrustum
        {
            Eye = place.Position,
            Right = Vector3.Transform(Vector3.UnitX, rotation),
            Up = Vector3.Transform(Vector3.UnitY, rotation),
            Forward = Vector3.Transform(Vector3.UnitZ, rotation),
            Slope = new Vector2(height * aspect, height),
            LensShift = camera.LensShift,
            // Without reversed depth a near plane this close would leave no precision for the distance.
            _near = Math.Max(camera.Near, reversed ? 0.001f : 0.08f),
        };
        view._far = Math.Max(camera.Far, view._near * 2);

        var (near, far) = (view._near, view._far);
        var scale = reversed ? -near / (far - near) : (far + near) / (far - near);
        var offset = reversed ? near * far / (far - near) : -2 * near * far / (far - near);
        var projection = new Matrix4x4(
            1 / view.Slope.X, 0, 0, 0,
            0, 1 / view.Slope.Y, 0, 0,
            view.LensShift, 0, scale, 1,
            0, 0, offset, 0);
        view.ViewProjection = Into(view.Eye, view.Right, view.Up, view.Forward) * projection;

        view.Narrow(new Vector4(-1, -1, 1, 1));
        return view;
    }

    /// <summary>Narrows the frustum to a part of the frame.</summary>
    /// <param name="part">Left, bottom, right and top in normalised device coordinates (-1 to 1).</param>
    public void Narrow(Vector4 part)
    {
        var (left, right) = ((part.X - LensShift) * Slope.X, (part.Z - LensShift) * Slope.X);
        Reach = Math.Max(Math.Abs(left), Math.Abs(right));
        _left = Side(Eye, Right - Forward * left);
        _right = Side(Eye, Forward * right - Right);
        _bottom = Side(Eye, Up - Forward * (Slope.Y * part.Y));
        _top = Side(Eye, Forward * (Slope.Y * part.W) - Up);
    }

    /// <summary>A view matrix: from the world into a space with these axes.</summary>
    public static Matrix4x4 Into(Vector3 origin, Vector3 right, Vector3 up, Vector3 forward) => new(
        right.X, up.X, forward.X, 0,
        right.Y, up.Y, forward.Y, 0,
        right.Z, up.Z, forward.Z, 0,
        -Vector3.Dot(origin, right), -Vector3.Dot(origin, up), -Vector3.Dot(origin, forward), 1);

    /// <param name="half">Half the size of a box along the world's axes.</param>
    public readonly bool Sees(Vector3 center, Vector3 half)
    {
        var ahead = Vector3.Dot(center - Eye, Forward);
        var reach = Vector3.Dot(half, Vector3.Abs(Forward));
        return ahead + reach > _near && ahead - reach < _far
            && Touches(_left, center, half) && Touches(_right, center, half)
            && Touches(_bottom, center, half) && Touches(_top, center, half);
    }

    private static Vector4 Side(Vector3 eye, Vector3 inwards) => new(inwards, -Vector3.Dot(inwards, eye));

    private static bool Touches(Vector4 side, Vector3 center, Vector3 half)
    {
        var inwards = side.AsVector3();
        return Vector3.Dot(inwards, center) + side.W + Vector3.Dot(Vector3.Abs(inwards), half) > 0;
    }
}

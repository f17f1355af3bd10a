using System.Numerics;

namespace Vostrel.Engine;

// The object's transform. World values are worked out when asked for, and cached until the object or a parent moves.
public sealed partial class SceneObject
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _matrix;
    private Quaternion _rotation;
    private bool _isPlaced;

    /// <summary>The object's rectangle, when it is part of the user interface.</summary>
    public UiRect? Rect { get; private set; }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (Rect is { } rect)
                rect.MovedTo(value);
            SetLocalPosition(value);
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            Moved();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value)
                return;
            _localScale = value;
            Moved();
        }
    }

    /// <summary>Pitch, yaw and roll in degrees; read back from 0 up to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Angles.ToEuler(_localRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => Matrix.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Place();
            return _rotation;
        }
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 Euler
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The object's scale in the world, along its own axes.</summary>
    public Vector3 Scale
    {
        get
        {
            var m = Matrix;
            return new(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>From the object's own space to the world, for row vectors.</summary>
    public ref readonly Matrix4x4 Matrix
    {
        get
        {
            Place();
            return ref _matrix;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, Matrix);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(Matrix, out var inverse) ? Vector3.Transform(world, inverse) : world;

    public void LookAt(Vector3 point) => Rotation = Angles.Look(point - Position);

    internal void SetLocalPosition(Vector3 value)
    {
        if (_localPosition == value)
            return;
        _localPosition = value;
        Moved();
    }

    private void Moved()
    {
        if (!_isPlaced)
            return;
        _isPlaced = false;
        foreach (var child in _children)
            child.Moved();
    }

    private void Place()
    {
        if (_isPlaced)
            return;

        var local = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
        local.Translation = _localPosition;
        if (Parent == null)
        {
            _matrix = local;
            _rotation = _localRotation;
        }
        else
        {
            _matrix = local * Parent.Matrix;
            _rotation = Parent._rotation * _localRotation;
        }
        _isPlaced = true;
    }
}

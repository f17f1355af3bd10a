using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>A mesh renderer's drawing data, kept from frame to frame.</summary>
internal sealed class DrawItem(MeshRenderer renderer)
{
    private static int _serial;

    private Mesh? _mesh;
    private Vector3 _center;
    private Vector3 _half;

    public MeshRenderer Renderer { get; } = renderer;
    public MeshBuffers? Buffers { get; private set; }

    /// <summary>Model matrix; its last column holds 1 / scale squared, for transforming normals.</summary>
    public Matrix4x4 Model;

    /// <summary>Bounding box in world space: its centre and half its size.</summary>
    public Vector3 Center;

    public Vector3 Half;

    /// <summary>Mirrored by a negative scale, so that its triangles have the opposite winding.</summary>
    public bool IsFlipped { get; private set; }

    /// <summary>Byte offset of its bones in the frame's bone buffer; -1 if it has none.</summary>
    public int BonesAt { get; set; } = -1;

    /// <summary>Changes with every frame; for a static renderer, only with its mesh.</summary>
    public int Version { get; private set; }

    public bool IsStatic => Renderer.IsStatic && BonesAt < 0;

    /// <returns>False when there is nothing to draw.</returns>
    public bool Refresh(object owner)
    {
        if (Renderer.Mesh is not { } mesh)
            return false;

        if (mesh != _mesh || Buffers == null)
        {
            _mesh = mesh;
            Buffers = MeshBuffers.Of(mesh, owner);
            _center = mesh.Bounds.Center;
            _half = mesh.Bounds.Size * 0.5f;
        }
        else if (Renderer.IsStatic && Version != 0)
        {
            return Buffers.Chunks.Length > 0;
        }

        if (Renderer.Carrier is { Shake.IsIdentity: false } carrier)
            Place(Renderer.Object.Matrix * ShakeOf(carrier));
        else
            Place(in Renderer.Object.Matrix);
        Version = ++_serial;
        return Buffers.Chunks.Length > 0;
    }

    /// <summary>The bounding box of a chunk in the world; a skinned mesh has the same one for all its chunks.</summary>
    public void GetBounds(in MeshChunk chunk, out Vector3 center, out Vector3 half)
    {
        if (BonesAt >= 0)
        {
            (center, half) = (Center, Half);
            return;
        }
        center = Vector3.Transform(chunk.Center, Renderer.Object.Matrix);
        half = Spread(Renderer.Object.Matrix, chunk.Half);
    }

    /// <summary>Sets a skinned mesh's bounding box: around all its bones, with room for the surface that they carry.</summary>
    public void Surround(Vector3 min, Vector3 max)
    {
        var reach = Buffers!.Reach;
        Center = (min + max) * 0.5f;
        Half = (max - min) * 0.5f + new Vector3(reach);
    }

    private void Place(in Matrix4x4 matrix)
    {
        var (x, y, z) = (matrix.X.AsVector3(), matrix.Y.AsVector3(), matrix.Z.AsVector3());
        Model = matrix;
        Model.M14 = 1 / Math.Max(x.LengthSquared(), 1e-12f);
        Model.M24 = 1 / Math.Max(y.LengthSquared(), 1e-12f);
        Model.M34 = 1 / Math.Max(z.LengthSquared(), 1e-12f);
        Center = Vector3.Transform(_center, matrix);
        Half = Spread(matrix, _half);
        IsFlipped = Vector3.Dot(Vector3.Cross(x, y), z) < 0;
    }

    /// <summary>The camera shake as a matrix. What the camera carries follows it, and so stays still on the screen.</summary>
    private static Matrix4x4 ShakeOf(Camera camera)
    {
        var (eye, rotation) = (camera.Object.Position, camera.Object.Rotation);
        var turn = rotation * camera.Shake * Quaternion.Inverse(rotation);
        return Matrix4x4.CreateTranslation(-eye) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(eye);
    }

    private static Vector3 Spread(in Matrix4x4 matrix, Vector3 half) =>
        Vector3.Abs(matrix.X.AsVector3()) * half.X + Vector3.Abs(matrix.Y.AsVector3()) * half.Y + Vector3.Abs(matrix.Z.AsVector3()) * half.Z;
}

using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>A vertex as the GPU reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct MeshVertex
{
    public Vector3 Place;
    public uint Normal;
    public uint Color;
    public Vector2 Uv;
    public uint Bones;

    /// <summary>Tells the bound vertex array how the bound buffer is laid out.</summary>
    public static void Describe()
    {
        Attribute(0, 3, VertexAttribPointerType.Float, false, 0);
        Attribute(1, 4, VertexAttribPointerType.Int2101010Rev, true, 12);
        Attribute(2, 4, VertexAttribPointerType.UnsignedByte, true, 16);
        Attribute(3, 2, VertexAttribPointerType.Float, false, 20);
        Attribute(4, 4, VertexAttribPointerType.UnsignedByte, false, 28);
    }

    public static uint Pack(Vector3 normal) => Signed10(normal.X) | Signed10(normal.Y) << 10 | Signed10(normal.Z) << 20;

    private static uint Signed10(float value) => (uint)(int)MathF.Round(Math.Clamp(value, -1, 1) * 511) & 0x3ff;

    private static void Attribute(uint place, int size, VertexAttribPointerType type, bool normalized, int offset)
    {
        Gl.EnableVertexAttribArray(place);
        Gl.VertexAttribPointer(place, size, type, normalized, (uint)Unsafe.SizeOf<MeshVertex>(), offset);
    }
}

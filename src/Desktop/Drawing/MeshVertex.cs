using System.Numerics;
using System.Runtime.InteropServices;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>A corner of a mesh as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal unsafe struct MeshVertex
{
    public Vector3 Place;
    public uint Normal;
    public uint Color;
    public Vector2 Uv;
    public uint Bones;

    /// <summary>Tells the bound vertex array how the bound buffer is laid out.</summary>
    public static void Describe()
    {
        Attribute(0, 3, GlName.Float, false, 0);
        Attribute(1, 4, GlName.PackedNormal, true, 12);
        Attribute(2, 4, GlName.UnsignedByte, true, 16);
        Attribute(3, 2, GlName.Float, false, 20);
        Attribute(4, 4, GlName.UnsignedByte, false, 28);
    }

    public static uint Pack(Vector3 normal) => Ten(normal.X) | Ten(normal.Y) << 10 | Ten(normal.Z) << 20;

    public static uint Pack(Color color) => Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;

    private static uint Ten(float value) => (uint)(int)MathF.Round(Math.Clamp(value, -1, 1) * 511) & 0x3ff;

    private static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    private static void Attribute(uint place, int size, uint type, bool normalized, int offset)
    {
        Gl.EnableVertexAttribArray(place);
        Gl.VertexAttribPointer(place, size, type, normalized ? (byte)1 : (byte)0, sizeof(MeshVertex), offset);
    }
}

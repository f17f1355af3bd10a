using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>A corner of a quad, and the shape that its surface is cut to.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct UiVertex
{
    public Vector2 Position;
    public Vector2 Uv;

    /// <summary>Pixels from the middle of the shape.</summary>
    public Vector2 Local;

    /// <summary>Half the shape's size; zero leaves the quad whole.</summary>
    public Vector2 Half;

    /// <summary>
    /// Corner size, border, softness or (negative) the part of the way round that is filled, and flags: which corners are
    /// shaped (1 to 8), all cut straight (16), texture without premultiplied alpha (32), filled anticlockwise (64).
    /// </summary>
    public Vector4 Shape;

    public uint Color;
    public uint BorderColor;
}

/// <summary>Collects a frame's quads and sends them to the GPU with as few draw calls as textures and clipping allow.</summary>
internal sealed class UiBatch : IDisposable
{
    /// <summary>Triple buffering, so that no frame waits for the one before to be drawn.</summary>
    private const int Turns = 3;

    private const string VertexSource = """
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec2 local;
        layout(location = 3) in vec2 halfSize;
        layout(location = 4) in vec4 shape;
        layout(location = 5) in vec4 color;
        layout(location = 6) in vec4 borderColor;
        uniform vec4 settings;
        out vec2 atUv;
        out vec2 atLocal;
        out vec4 atColor;
        flat out vec2 atHalf;
        flat out vec4 atShape;
        flat out vec4 atBorder;
        void main()
        {
            atUv = uv;
            atLocal = local;
            atHalf = halfSize;
            atShape = shape;
            atColor = vec4(color.rgb * color.a, color.a);
            atBorder = vec4(borderColor.rgb * borderColor.a, borderColor.a);
            gl_Position = vec4(position * settings.xy - 1.0, 0.0, 1.0);
        }
        """;

    private const string FragmentSource = """
        uniform sampler2D albedoMap;
        in vec2 atUv;
        in vec2 atLocal;
        in vec4 atColor;
        flat in vec2 atHalf;
        flat in vec4 atShape;
        flat in vec4 atBorder;
        out vec4 result;

        // Distance to the edge of the shape; negative inside.
        float edge(vec2 point)
        {
            int kind = int(atShape.w + 0.5);
            int corner = point.y > 0.0 ? (point.x < 0.0 ? 1 : 2) : (point.x > 0.0 ? 4 : 8);
            float size = (kind & corner) != 0 ? atShape.x : 0.0;
            vec2 inner = abs(point) - atHalf + size;
            return min(max(inner.x, inner.y), 0.0) + length(max(inner, 0.0)) - size;
        }

        void main()
        {
            vec4 surface = texture(albedoMap, atUv);
            int kind = int(atShape.w + 0.5);
            if ((kind & 32) != 0)
                surface.rgb *= surface.a;
            result = surface * atColor;
            if (atHalf.x <= 0.0)
                return;

            float distance = edge(atLocal);
            if (atShape.z > 0.0)
            {
                float cover = clamp(0.5 - distance / (2.0 * atShape.z), 0.0, 1.0);
                result *= cover * cover * (3.0 - 2.0 * cover);
                return;
            }
            if (atShape.y > 0.0)
            {
                float inside = clamp(0.5 - distance - atShape.y, 0.0, 1.0);
                vec4 border = atBorder + result * (1.0 - atBorder.a);
                result = mix(border, result, inside);
            }
            if (atShape.z < 0.0)
            {
                float turn = fract(atan((kind & 64) != 0 ? -atLocal.x : atLocal.x, atLocal.y) / 6.2831853);
                result *= clamp(0.5 + (-atShape.z - turn) * 6.2831853 * length(atLocal), 0.0, 1.0);
            }
            result *= clamp(0.5 - distance, 0.0, 1.0);
        }
        """;

    /// <summary>For quads without a shape, which are most of what fills the window.</summary>
    private const string PlainSource = """
        uniform sampler2D albedoMap;
        in vec2 atUv;
        in vec4 atColor;
        out vec4 result;

        void main()
        {
            result = texture(albedoMap, atUv) * atColor;
        }
        """;

    private readonly ShaderProgram _shaped = new(VertexSource, FragmentSource);
    private readonly ShaderProgram _plain = new(VertexSource, PlainSource);
    private readonly uint[] _arrays = new uint[Turns];
    private readonly uint[] _buffers = new uint[Turns];
    private readonly uint _indices;
    private readonly List<Run> _runs = [];
    private UiVertex[] _vertices = new UiVertex[4 * 1024];
    private int _count;
    private int _turn;

    public UiBatch()
    {
        _indices = Gl.GenBuffer();
        for (var i = 0; i < Turns; i++)
        {
            _arrays[i] = Gl.GenVertexArray();
            _buffers[i] = Gl.GenBuffer();
            Gl.BindVertexArray(_arrays[i]);
            Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffers[i]);
            Attribute(0, 2, VertexAttribPointerType.Float, nameof(UiVertex.Position));
            Attribute(1, 2, VertexAttribPointerType.Float, nameof(UiVertex.Uv));
            Attribute(2, 2, VertexAttribPointerType.Float, nameof(UiVertex.Local));
            Attribute(3, 2, VertexAttribPointerType.Float, nameof(UiVertex.Half));
            Attribute(4, 4, VertexAttribPointerType.Float, nameof(UiVertex.Shape));
            Attribute(5, 4, VertexAttribPointerType.UnsignedByte, nameof(UiVertex.Color));
            Attribute(6, 4, VertexAttribPointerType.UnsignedByte, nameof(UiVertex.BorderColor));
            Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        }

        SendQuadIndices();
        Gl.BindVertexArray(0);
    }

    public void Clear()
    {
        _runs.Clear();
        _count = 0;
    }

    /// <summary>Adds a quad. Its four corners, in order around it, are for the caller to fill in.</summary>
    /// <param name="clip">Left, bottom, right and top.</param>
    public Span<UiVertex> Quad(uint texture, in Vector4 clip)
    {
        // Beyond the limit, each quad replaces the one before. No page comes near it.
        if (_count + 4 > MaxQuads * 4)
            _count -= 4;
        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);

        var runs = CollectionsMarshal.AsSpan(_runs);
        if (runs.Length == 0 || runs[^1].Texture != texture || runs[^1].Clip != clip)
            _runs.Add(new Run { Texture = texture, Clip = clip, First = _count });
        var place = _vertices.AsSpan(_count, 4);
        _count += 4;
        return place;
    }

    public void Draw(int width, int height)
    {
        if (_count == 0)
            return;

        _turn = (_turn + 1) % Turns;
        Gl.BindVertexArray(_arrays[_turn]);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffers[_turn]);
        Gl.BufferData<UiVertex>(BufferTargetARB.ArrayBuffer, _vertices.AsSpan(0, _count), BufferUsageARB.StreamDraw);

        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFuncSeparate(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        Gl.Enable(EnableCap.ScissorTest);
        ShaderProgram? shader = null;
        Gl.ActiveTexture(TextureUnit.Texture0);
        for (var i = 0; i < _runs.Count; i++)
        {
            var run = _runs[i];
            var end = i + 1 < _runs.Count ? _runs[i + 1].First : _count;
            var (left, bottom) = ((int)MathF.Round(run.Clip.X), (int)MathF.Round(run.Clip.Y));
            var (right, top) = ((int)MathF.Round(run.Clip.Z), (int)MathF.Round(run.Clip.W));
            if (right <= left || top <= bottom)
                continue;
            var needed = IsPlain(_vertices.AsSpan(run.First, end - run.First)) ? _plain : _shaped;
            if (needed != shader)
            {
                shader = needed;
                Gl.UseProgram(shader.Id);
                Gl.Uniform4(shader.Settings, 2f / width, 2f / height, 0, 0);
            }
            Gl.Scissor(left, bottom, (uint)(right - left), (uint)(top - bottom));
            Gl.BindTexture(TextureTarget.Texture2D, run.Texture);
            DrawTriangles(run.First / 4 * 6, (end - run.First) / 4 * 6, isShort: true);
        }
        Gl.Disable(EnableCap.ScissorTest);
        Gl.BindVertexArray(0);
        Gl.UseProgram(0);
    }

    public void Dispose()
    {
        _shaped.Dispose();
        _plain.Dispose();
        Gl.DeleteBuffer(_indices);
        Gl.DeleteBuffers(_buffers);
        Gl.DeleteVertexArrays(_arrays);
    }

    private static bool IsPlain(ReadOnlySpan<UiVertex> corners)
    {
        for (var i = 0; i < corners.Length; i += 4)
        {
            if (corners[i].Half.X > 0 || corners[i].Shape.W != 0)
                return false;
        }
        return true;
    }

    private static void Attribute(uint place, int size, VertexAttribPointerType type, string field)
    {
        var isColor = type == VertexAttribPointerType.UnsignedByte;
        Gl.EnableVertexAttribArray(place);
        Gl.VertexAttribPointer(place, size, type, isColor, (uint)Unsafe.SizeOf<UiVertex>(), Marshal.OffsetOf<UiVertex>(field));
    }

    private struct Run
    {
        public uint Texture;
        public Vector4 Clip;
        public int First;
    }
}

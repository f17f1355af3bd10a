using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>Draws particles as billboards and trails as ribbons, all from one buffer.</summary>
internal sealed class EffectsPainter : IDisposable
{
    private const int DotSize = 64;

    private readonly World _world;
    private readonly SurfaceShaders _shaders;
    private readonly object _owner;
    private readonly uint _array = Gl.GenVertexArray();
    private readonly uint _vertexBuffer = Gl.GenBuffer();
    private readonly uint _indexBuffer = Gl.GenBuffer();
    private readonly uint _dot = Gl.GenTexture();
    private readonly MeshVertex[] _vertices = new MeshVertex[MaxQuads * 4];
    private Run[] _runs = new Run[16];
    private float[] _order = new float[16];
    private int _quads;
    private int _runCount;

    public EffectsPainter(World world, SurfaceShaders shaders, object owner)
    {
        _world = world;
        _shaders = shaders;
        _owner = owner;

        Gl.BindVertexArray(_array);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        MeshVertex.Describe();
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        SendQuadIndices();
        Gl.BindVertexArray(0);
        MakeDot();
    }

    public void Draw(in ViewFrustum view, int mask, bool fine)
    {
        Collect(view, mask);
        if (_quads == 0)
            return;

        Gl.BindVertexArray(_array);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        Gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, _vertices.AsSpan(0, _quads * 4), BufferUsageARB.StreamDraw);

        var program = _shaders.Get(ShaderFeatures.Unlit | ShaderFeatures.Textured | (fine ? ShaderFeatures.Fine : 0));
        Gl.UseProgram(program.Id);
        var model = Matrix4x4.Identity;
        Gl.UniformMatrix4(program.Model, 1, false, in model.M11);
        Gl.Enable(EnableCap.Blend);
        Gl.Disable(EnableCap.CullFace);
        Gl.DepthMask(false);
        Span<Vector4> surface = stackalloc Vector4[3];
        for (var i = 0; i < _runCount; i++)
        {
            var run = _runs[i];
            surface[0] = run.Material?.Color.ToVector() ?? Vector4.One;
            surface[2] = new Vector4(0, run.Glows ? 1 : 0, 1, 0);
            Gl.Uniform4(program.Surface, 3, in surface[0].X);
            Gl.BindTexture(TextureTarget.Texture2D, run.Material?.Texture is { } texture ? SurfaceTexture.Of(texture, _owner).Id : _dot);
            SetBlending(run.Glows);
            DrawTriangles(run.First * 6, run.Count * 6, isShort: true);
        }
        Gl.DepthMask(true);
        Gl.Disable(EnableCap.Blend);
    }

    public void Dispose()
    {
        Gl.DeleteVertexArray(_array);
        Gl.DeleteBuffers([_vertexBuffer, _indexBuffer]);
        Gl.DeleteTexture(_dot);
    }

    private void Collect(in ViewFrustum view, int mask)
    {
        _quads = 0;
        _runCount = 0;
        foreach (var particles in _world.ParticleSystems)
        {
            if ((mask >> particles.Object.Layer & 1) == 0 || particles.Live.IsEmpty)
                continue;
            var first = _quads;
            foreach (ref readonly var particle in particles.Live)
                Add(view, particle);
            Close(first, particles.Material, particles.Material?.Shading == Shading.Glow, Vector3.Distance(particles.Object.Position, view.Eye));
        }
        foreach (var trail in _world.Trails)
        {
            if ((mask >> trail.Object.Layer & 1) == 0 || trail.Points.Length < 2)
                continue;
            var first = _quads;
            Add(view, trail);
            Close(first, null, trail.Glows, Vector3.Distance(trail.Object.Position, view.Eye));
        }
        // Back to front.
        Array.Sort(_order, _runs, 0, _runCount);
    }

    private void Close(int first, Material? material, bool glows, float distance)
    {
        if (_quads == first)
            return;
        if (_runCount == _runs.Length)
        {
            Array.Resize(ref _runs, _runCount * 2);
            Array.Resize(ref _order, _runCount * 2);
        }
        // Fire is drawn after its own smoke, and so shines through it. Of two at the same place, like the dust and the splinters of a miss,
        // the later one lies on top.
        _order[_runCount] = (glows ? 0.5f : 0) - distance + 0.001f * _runCount;
        _runs[_runCount++] = new Run(first, _quads - first, material, glows);
    }

    private void Add(in ViewFrustum view, in Particle particle)
    {
        var way = particle.Position - view.Eye;
        var ahead = Vector3.Dot(way, view.Forward);
        if (_quads == MaxQuads || ahead < particle.Size * 0.5f || particle.Color.A <= 0
            || MathF.Abs(Vector3.Dot(way, view.Right)) > ahead * view.Slope.X * (1 + MathF.Abs(view.LensShift)) + particle.Size
            || MathF.Abs(Vector3.Dot(way, view.Up)) > ahead * view.Slope.Y + particle.Size)
            return;

        var (sine, cosine) = MathF.SinCos(particle.Turn * Angles.ToRadians);
        var half = particle.Size * 0.5f;
        var right = (view.Right * cosine + view.Up * sine) * half;
        var up = (view.Up * cosine - view.Right * sine) * half;
        var color = particle.Color.ToBytes();
        Corners(particle.Position - right - up, particle.Position - right + up, particle.Position + right + up, particle.Position + right - up, color, color, 0, 1);
    }

    private void Add(in ViewFrustum view, Trail trail)
    {
        var points = trail.Points;
        var (lastSide, lastColor) = (Vector3.Zero, 0u);
        for (var i = 0; i < points.Length && _quads < MaxQuads; i++)
        {
            var along = points[Math.Min(i + 1, points.Length - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            var side = Vector3.Cross(along, points[i].Position - view.Eye);
            side = side.LengthSquared() < 1e-10f ? view.Right : Vector3.Normalize(side);
            side *= trail.Width * 0.5f;
            var color = Color.Lerp(trail.StartColor, trail.EndColor, Math.Clamp(points[i].Age / trail.Life, 0, 1)).ToBytes();
            // The middle column of the soft dot gives the ribbon its soft edges.
            if (i > 0)
                Corners(points[i - 1].Position - lastSide, points[i - 1].Position + lastSide, points[i].Position + side, points[i].Position - side, lastColor, color, 0.5f, 0.5f);
            (lastSide, lastColor) = (side, color);
        }
    }

    private void Corners(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint firstColor, uint secondColor, float left, float right)
    {
        var at = _quads++ * 4;
        _vertices[at] = new MeshVertex { Place = a, Color = firstColor, Uv = new Vector2(left, 1) };
        _vertices[at + 1] = new MeshVertex { Place = b, Color = firstColor, Uv = new Vector2(left, 0) };
        _vertices[at + 2] = new MeshVertex { Place = c, Color = secondColor, Uv = new Vector2(right, 0) };
        _vertices[at + 3] = new MeshVertex { Place = d, Color = secondColor, Uv = new Vector2(right, 1) };
    }

    private void MakeDot()
    {
        var pixels = new uint[DotSize * DotSize];
        for (var i = 0; i < pixels.Length; i++)
        {
            var place = new Vector2(i % DotSize + 0.5f, i / DotSize + 0.5f) / (DotSize * 0.5f) - Vector2.One;
            var strength = Math.Max(1 - place.LengthSquared(), 0);
            pixels[i] = new Color(1, 1, 1, strength * strength * (3 - 2 * strength)).ToBytes();
        }
        Gl.BindTexture(TextureTarget.Texture2D, _dot);
        Mipmaps.Upload(MemoryMarshal.AsBytes(pixels.AsSpan()), DotSize, DotSize, 4);
        SetSampling(hasMipmaps: true);
    }

    private readonly record struct Run(int First, int Count, Material? Material, bool Glows);
}

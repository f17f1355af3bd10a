using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>
/// The sun's view of the region that matters to the player: around the eye, or, through a scope, around
/// what it is pointed at. What stands still is drawn again only when that region changes.
/// </summary>
internal sealed unsafe class ShadowMap : IDisposable
{
    public const int Size = 2048;

    /// <summary>Views narrower than this look at something far away.</summary>
    private const float NarrowView = 35;

    /// <summary>Where a scope is taken to look when there is nobody in its direction.</summary>
    private const float UsualRange = 300;

    /// <summary>In a wide view, how far beyond the figure before the eye shadows reach, and the least share of their usual distance.</summary>
    private const float BeyondFigure = 4, LeastShare = 0.25f;

    /// <summary>How far towards the sun things cast shadows into the region.</summary>
    private const float Height = 150;

    private const int MostMoving = 32;

    private readonly SurfaceShaders _shaders;
    private readonly DrawItems _items;
    private readonly uint _stillTexture;
    private readonly uint _stillBuffer;
    private readonly uint _texture;
    private readonly uint _buffer;
    private readonly (int X, int Y, int Right, int Top)[] _touched = new (int, int, int, int)[MostMoving];
    private int _touchedCount;
    private Vector3 _center;
    private float _radius;
    private Vector3 _sun;
    private int _mask;
    private long _version;
    private Vector3 _right;
    private Vector3 _up;
    private Matrix4x4 _into;

    public ShadowMap(SurfaceShaders shaders, DrawItems items)
    {
        _shaders = shaders;
        _items = items;
        (_stillTexture, _stillBuffer) = Make();
        (_texture, _buffer) = Make();
    }

    /// <summary>From the world to the map: x and y from 0 to 1, and the depth.</summary>
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>Size of a point of the map in the world.</summary>
    public float Texel => _radius * 2 / Size;

    public uint Texture => _texture;

    public void Fit(Camera camera, in View view, Atmosphere air)
    {
        var (focus, radius) = camera.FieldOfView < NarrowView
            ? FocusAfar(view, air.ShadowDistance)
            : FocusAhead(view, air.ShadowDistance);

        // The region stays where it is as long as it serves, which keeps edges calm and spares drawing it anew.
        var fits = _radius >= radius * 0.8f && _radius <= radius * 1.5f && Vector3.Distance(focus, _center) < _radius * 0.25f;
        if (fits && _sun == air.SunDirection && _mask == camera.Mask)
            return;

        _sun = air.SunDirection;
        _mask = camera.Mask;
        _radius = radius * 1.15f;
        var forward = Vector3.Normalize(_sun);
        _right = Vector3.Normalize(Vector3.Cross(MathF.Abs(forward.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY, forward));
        _up = Vector3.Cross(forward, _right);
        _center = _right * Snap(Vector3.Dot(focus, _right)) + _up * Snap(Vector3.Dot(focus, _up)) + forward * Vector3.Dot(focus, forward);
        _into = View.Into(_center, _right, _up, forward);
        var deep = _radius + Height;
        Matrix = _into * new Matrix4x4(
            0.5f / _radius, 0, 0, 0,
            0, 0.5f / _radius, 0, 0,
            0, 0, 0.5f / deep, 0,
            0.5f, 0.5f, 0.5f, 1);
        _version = -1;
    }

    /// <param name="fromZero">The card clips depths below 0 instead of below -1.</param>
    public void Draw(FrameDataBuffer frames, in FrameData frame, bool fromZero)
    {
        var sunView = frame;
        sunView.ViewProjection = Matrix * new Matrix4x4(
            2, 0, 0, 0,
            0, 2, 0, 0,
            0, 0, fromZero ? 1 : 2, 0,
            -1, -1, fromZero ? 0 : -1, 1);
        frames.Send(sunView);

        Gl.Viewport(0, 0, Size, Size);
        Gl.Enable(GlName.DepthTest);
        Gl.DepthFunc(GlName.LessOrEqual);
        Gl.Enable(GlName.DepthClamp);
        Gl.Enable(GlName.PolygonOffsetFill);
        Gl.PolygonOffset(1.5f, 2);
        Gl.Disable(GlName.Blend);
        Gl.Enable(GlName.CullFace);

        if (_version != _items.StaticVersion)
        {
            _version = _items.StaticVersion;
            Gl.BindFramebuffer(GlName.FramebufferAll, _stillBuffer);
            Gl.ClearDepth(1);
            Gl.Clear(GlName.DepthBit);
            foreach (var item in _items.All)
            {
                if (item.IsStatic && Casts(item) && Touches(item.Center, item.Half, out _))
                    Cast(item);
            }
            Copy(0, 0, Size, Size);
        }
        else
        {
            for (var i = 0; i < _touchedCount; i++)
                Copy(_touched[i].X, _touched[i].Y, _touched[i].Right, _touched[i].Top);
        }

        _touchedCount = 0;
        Gl.BindFramebuffer(GlName.FramebufferAll, _buffer);
        foreach (var item in _items.All)
        {
            if (item.IsStatic || !Casts(item) || !Touches(item.Center, item.Half, out var place))
                continue;
            Cast(item);
            if (_touchedCount < MostMoving)
                _touched[_touchedCount++] = place;
            else
                _touched[0] = (0, 0, Size, Size);
        }

        Gl.Disable(GlName.PolygonOffsetFill);
        Gl.Disable(GlName.DepthClamp);
    }

    public void Dispose()
    {
        var textures = stackalloc[] { _stillTexture, _texture };
        var buffers = stackalloc[] { _stillBuffer, _buffer };
        Gl.DeleteTextures(2, textures);
        Gl.DeleteFramebuffers(2, buffers);
    }

    private float Snap(float value) => MathF.Round(value / Texel) * Texel;

    private (Vector3 Focus, float Radius) FocusAfar(in View view, float longest)
    {
        // The figure closest to the line of sight tells how far away the player looks.
        var range = FigureAhead(view) ?? UsualRange;
        var radius = Math.Clamp(range * view.Reach * 1.3f, Math.Min(16, longest), longest);
        return (view.Eye + view.Forward * range, radius);
    }

    private (Vector3 Focus, float Radius) FocusAhead(in View view, float longest)
    {
        // The points of the whole region are as wide as a leg, whose shadow would fall to pieces before the eye.
        if (FigureAhead(view) is { } range)
            longest = Math.Clamp(range * BeyondFigure, longest * LeastShare, longest);
        return (view.Eye + view.Forward * (longest * 0.35f), longest * 0.85f);
    }

    /// <returns>How far away the figure is that is closest to the line of sight; null when there is nobody.</returns>
    private float? FigureAhead(in View view)
    {
        var (range, best) = ((float?)null, 0.8f);
        foreach (var item in _items.All)
        {
            if (item.BonesAt < 0)
                continue;
            var way = item.Center - view.Eye;
            var distance = way.Length();
            var ahead = Vector3.Dot(way, view.Forward);
            // The player's own arms reach around the eye.
            if (distance < item.Half.Length() * 0.8f || ahead < best * distance)
                continue;
            (range, best) = (ahead, ahead / distance);
        }
        return range;
    }

    /// <summary>What a camera does not see leaves no shadow in its picture either.</summary>
    private bool Casts(DrawItem item) => item.Renderer.CastsShadow && (_mask >> item.Renderer.Object.Layer & 1) != 0;

    private bool Touches(Vector3 center, Vector3 half, out (int, int, int, int) place)
    {
        var middle = Vector3.Transform(center, _into);
        var wide = Vector3.Dot(Vector3.Abs(_right), half);
        var high = Vector3.Dot(Vector3.Abs(_up), half);
        place = (Point(middle.X - wide) - 2, Point(middle.Y - high) - 2, Point(middle.X + wide) + 3, Point(middle.Y + high) + 3);
        return MathF.Abs(middle.X) - wide < _radius && MathF.Abs(middle.Y) - high < _radius
            && middle.Z - half.Length() < _radius + Height;
    }

    private int Point(float along) => (int)Math.Clamp((along / _radius + 1) * (Size / 2), 0, Size);

    private void Cast(DrawItem item)
    {
        var renderer = item.Renderer;
        var chunks = item.Buffers!.Chunks;
        Gl.BindVertexArray(item.Buffers.VertexArray);
        Gl.FrontFace(item.IsFlipped ? GlName.CounterClockwise : GlName.Clockwise);
        for (var i = 0; i < chunks.Length; i++)
        {
            ref readonly var chunk = ref chunks[i];
            item.Surround(chunk, out var center, out var half);
            if (chunks.Length > 1 && !Touches(center, half, out _))
                continue;
            var material = renderer.Materials.Length == 0 ? null : renderer.Materials[Math.Min(chunk.Part, renderer.Materials.Length - 1)];
            if (material is { Shading: not Shading.Lit })
                continue;

            var needs = ShaderNeeds.Shadow;
            if (item.BonesAt >= 0)
                needs |= ShaderNeeds.Skinned;
            if (material?.Texture?.Handle is SurfaceTexture { HasHoles: true } texture)
            {
                needs |= ShaderNeeds.Textured | ShaderNeeds.Cutout;
                Gl.BindTexture(GlName.Texture2D, texture.Id);
            }
            var program = _shaders.Get(needs);
            Gl.UseProgram(program.Id);
            if (item.BonesAt >= 0)
            {
                _items.UseBones(item);
            }
            else
            {
                fixed (Matrix4x4* model = &item.Model)
                    Gl.UniformMatrix4fv(program.Model, 1, 0, (float*)model);
            }
            if (material is { IsDoubleSided: true })
                Gl.Disable(GlName.CullFace);
            var size = item.Buffers.IsShort ? 2 : 4;
            Gl.DrawElements(GlName.Triangles, chunk.Count, size == 2 ? GlName.UnsignedShort : GlName.UnsignedInt, (void*)(chunk.Start * size));
            if (material is { IsDoubleSided: true })
                Gl.Enable(GlName.CullFace);
        }
    }

    private void Copy(int x, int y, int right, int top)
    {
        Gl.BindFramebuffer(GlName.ReadFramebuffer, _stillBuffer);
        Gl.BindFramebuffer(GlName.DrawFramebuffer, _buffer);
        Gl.BlitFramebuffer(x, y, right, top, x, y, right, top, GlName.DepthBit, GlName.Nearest);
    }

    private static (uint Texture, uint Buffer) Make()
    {
        var texture = Gl.NewTexture();
        Gl.BindTexture(GlName.Texture2D, texture);
        Gl.TexImage2D(GlName.Texture2D, 0, (int)GlName.DepthComponent16, Size, Size, 0, GlName.DepthComponent, GlName.UnsignedShort, null);
        Gl.TexParameteri(GlName.Texture2D, GlName.MinFilter, (int)GlName.Linear);
        Gl.TexParameteri(GlName.Texture2D, GlName.MagFilter, (int)GlName.Linear);
        Gl.TexParameteri(GlName.Texture2D, GlName.WrapS, (int)GlName.ClampToEdge);
        Gl.TexParameteri(GlName.Texture2D, GlName.WrapT, (int)GlName.ClampToEdge);
        Gl.TexParameteri(GlName.Texture2D, GlName.CompareMode, (int)GlName.CompareRefToTexture);
        Gl.TexParameteri(GlName.Texture2D, GlName.CompareFunc, (int)GlName.LessOrEqual);

        var buffer = Gl.NewFramebuffer();
        Gl.BindFramebuffer(GlName.FramebufferAll, buffer);
        Gl.FramebufferTexture2D(GlName.FramebufferAll, GlName.DepthAttachment, GlName.Texture2D, texture, 0);
        Gl.DrawBuffer(GlName.Zero);
        Gl.ReadBuffer(GlName.Zero);
        return (texture, buffer);
    }
}

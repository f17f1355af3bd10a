using System.Numerics;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>
/// One of the sun's two shadow cascades. One covers the region that matters to the player: around the eye or, through binoculars
/// and scope, around what they point at. The other covers the whole landscape. Static things are only rendered again after a change.
/// </summary>
internal sealed class ShadowMap : IDisposable
{
    public const int Size = 2048;

    /// <summary>The landscape's shadows reach this many times as far as the usual ones.</summary>
    private const float LandShare = 3;

    /// <summary>A field of view narrower than this, in degrees, looks at something far away.</summary>
    private const float NarrowView = 35;

    /// <summary>How far away a scope is assumed to look when there is no figure to go by.</summary>
    private const float UsualRange = 300;

    /// <summary>In a wide view, shadows reach this many times as far as the figure ahead, and at least this share of their usual distance.</summary>
    private const float BeyondFigure = 4, MinShare = 0.25f;

    /// <summary>How far the map's depth range reaches beyond the region, along the sunlight. Things closer to the sun are clamped, and still cast shadows.</summary>
    private const float Height = 150;

    private const int MaxMoving = 32;

    private readonly SurfaceShaders _shaders;
    private readonly DrawItems _items;
    private readonly uint _stillTexture;
    private readonly uint _stillBuffer;
    private readonly uint _texture;
    private readonly uint _buffer;
    private readonly (int X, int Y, int Right, int Top)[] _touched = new (int, int, int, int)[MaxMoving];
    private int _touchedCount;
    private Vector3 _center;
    private float _radius;
    private Vector3 _sun;
    private int _mask;
    private long _version;
    private Vector3 _right;
    private Vector3 _up;
    private Matrix4x4 _into;

    /// <param name="isStill">Only static things cast shadows in it.</param>
    public ShadowMap(SurfaceShaders shaders, DrawItems items, bool isStill)
    {
        _shaders = shaders;
        _items = items;
        (_stillTexture, _stillBuffer) = Make();
        (_texture, _buffer) = isStill ? (_stillTexture, _stillBuffer) : Make();
    }

    /// <summary>From the world to the map: x and y from 0 to 1, and the depth.</summary>
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>Size of a texel in the world.</summary>
    public float Texel => _radius * 2 / Size;

    public uint Texture => _texture;

    public void Fit(Camera camera, in ViewFrustum view, Atmosphere atmosphere)
    {
        var (focus, radius) = camera.FieldOfView < NarrowView
            ? FocusAfar(view, atmosphere.ShadowDistance)
            : FocusAhead(view, atmosphere.ShadowDistance);

        // The region stays where it is as long as it serves, which keeps edges from shimmering and spares rendering it again.
        var fits = _radius >= radius * 0.8f && _radius <= radius * 1.5f && Vector3.Distance(focus, _center) < _radius * 0.25f;
        if (!fits || _sun != atmosphere.SunDirection || _mask != camera.Mask)
            Take(focus, radius * 1.15f, camera.Mask, atmosphere);
    }

    /// <summary>Covers the whole landscape, whatever the camera sees of it, so that no shadow comes or goes as the view turns.</summary>
    public void FitLand(Atmosphere atmosphere)
    {
        var radius = atmosphere.ShadowDistance * LandShare;
        if (_radius != radius || _sun != atmosphere.SunDirection)
            Take(Vector3.Zero, radius, ~0, atmosphere);
    }

    private void Take(Vector3 focus, float radius, int mask, Atmosphere atmosphere)
    {
        _sun = atmosphere.SunDirection;
        _mask = mask;
        _radius = radius;
        var forward = Vector3.Normalize(_sun);
        _right = Vector3.Normalize(Vector3.Cross(MathF.Abs(forward.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY, forward));
        _up = Vector3.Cross(forward, _right);
        _center = _right * Snap(Vector3.Dot(focus, _right)) + _up * Snap(Vector3.Dot(focus, _up)) + forward * Vector3.Dot(focus, forward);
        _into = ViewFrustum.Into(_center, _right, _up, forward);
        var deep = _radius + Height;
        Matrix = _into * new Matrix4x4(
            0.5f / _radius, 0, 0, 0,
            0, 0.5f / _radius, 0, 0,
            0, 0, 0.5f / deep, 0,
            0.5f, 0.5f, 0.5f, 1);
        _version = -1;
    }

    /// <param name="fromZero">The GPU clips depths below 0 instead of below -1.</param>
    public void Draw(FrameDataBuffer frames, in FrameData frame, bool fromZero)
    {
        var isStill = _buffer == _stillBuffer;
        if (isStill && _version == _items.StaticVersion)
            return;

        var sunView = frame;
        sunView.ViewProjection = Matrix * new Matrix4x4(
            2, 0, 0, 0,
            0, 2, 0, 0,
            0, 0, fromZero ? 1 : 2, 0,
            -1, -1, fromZero ? 0 : -1, 1);
        frames.Send(sunView);

        Gl.Viewport(0, 0, Size, Size);
        Gl.Enable(EnableCap.DepthTest);
        Gl.DepthFunc(DepthFunction.Lequal);
        Gl.Enable(EnableCap.DepthClamp);
        Gl.Enable(EnableCap.PolygonOffsetFill);
        Gl.PolygonOffset(1.5f, 2);
        Gl.Disable(EnableCap.Blend);
        Gl.Enable(EnableCap.CullFace);

        if (_version != _items.StaticVersion)
        {
            _version = _items.StaticVersion;
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _stillBuffer);
            ClearDepth(1);
            Gl.Clear(ClearBufferMask.DepthBufferBit);
            foreach (var item in _items.All)
            {
                if (!item.IsStatic || !Casts(item) || !Touches(item.Center, item.Half, out _))
                    continue;
                Cast(item);
                // A software renderer queues triangles until it has to draw them. The whole landscape's would take more memory than the map.
                if (isStill && IsSoftware)
                    Gl.Finish();
            }
            if (!isStill)
                Copy(0, 0, Size, Size);
        }
        else
        {
            for (var i = 0; i < _touchedCount; i++)
                Copy(_touched[i].X, _touched[i].Y, _touched[i].Right, _touched[i].Top);
        }

        if (!isStill)
            CastMoving();
        Gl.Disable(EnableCap.PolygonOffsetFill);
        Gl.Disable(EnableCap.DepthClamp);
    }

    private void CastMoving()
    {
        _touchedCount = 0;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _buffer);
        foreach (var item in _items.All)
        {
            if (item.IsStatic || !Casts(item) || !Touches(item.Center, item.Half, out var place))
                continue;
            Cast(item);
            if (_touchedCount < MaxMoving)
                _touched[_touchedCount++] = place;
            else
                _touched[0] = (0, 0, Size, Size);
        }
    }

    public void Dispose()
    {
        Gl.DeleteTextures([_stillTexture, _texture]);
        Gl.DeleteFramebuffers([_stillBuffer, _buffer]);
    }

    private float Snap(float value) => MathF.Round(value / Texel) * Texel;

    private (Vector3 Focus, float Radius) FocusAfar(in ViewFrustum view, float longest)
    {
        // The figure closest to the line of sight tells how far away the player looks, even when it is out of view:
        // otherwise thin shadows would suddenly become sharp as it comes into view.
        var range = FigureAhead(view, -1) ?? UsualRange;
        // Binoculars turn a lot, and show more of the land in front of and behind the figure.
        var share = view.Reach * (view.Reach > 0.2f ? 2 : 1.3f);
        var radius = Math.Clamp(range * share, Math.Min(16, longest), longest);
        return (view.Eye + view.Forward * range, radius);
    }

    private (Vector3 Focus, float Radius) FocusAhead(in ViewFrustum view, float longest)
    {
        // At full shadow distance a texel is as wide as a leg, whose shadow would break up at close range.
        if (FigureAhead(view, 0.8f) is { } range)
            longest = Math.Clamp(range * BeyondFigure, longest * MinShare, longest);
        return (view.Eye + view.Forward * (longest * 0.35f), longest * 0.85f);
    }

    /// <returns>The distance of the figure closest to the line of sight; null when there is none.</returns>
    /// <param name="best">Cosine of the widest angle from that line.</param>
    private float? FigureAhead(in ViewFrustum view, float best)
    {
        float? range = null;
        foreach (var item in _items.All)
        {
            if (item.BonesAt < 0)
                continue;
            var way = item.Center - view.Eye;
            var distance = way.Length();
            var ahead = Vector3.Dot(way, view.Forward);
            // Leaves out the player's own arms, which reach around the eye.
            if (distance < item.Half.Length() * 0.8f || ahead < best * distance)
                continue;
            (range, best) = (distance, ahead / distance);
        }
        return range;
    }

    /// <summary>Layers that the camera doesn't draw cast no shadows in its frame either.</summary>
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
        Gl.FrontFace(item.IsFlipped ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        for (var i = 0; i < chunks.Length; i++)
        {
            ref readonly var chunk = ref chunks[i];
            item.GetBounds(chunk, out var center, out var half);
            if (chunks.Length > 1 && !Touches(center, half, out _))
                continue;
            var material = renderer.Materials.Length == 0 ? null : renderer.Materials[Math.Min(chunk.Part, renderer.Materials.Length - 1)];
            if (material is { Shading: not Shading.Lit })
                continue;

            var features = ShaderFeatures.Shadow;
            if (item.BonesAt >= 0)
                features |= ShaderFeatures.Skinned;
            if (material?.Texture?.Handle is SurfaceTexture { HasHoles: true } texture)
            {
                features |= ShaderFeatures.Textured | ShaderFeatures.Cutout;
                Gl.BindTexture(TextureTarget.Texture2D, texture.Id);
            }
            var program = _shaders.Get(features);
            Gl.UseProgram(program.Id);
            if (item.BonesAt >= 0)
                _items.UseBones(item);
            else
                Gl.UniformMatrix4(program.Model, 1, false, in item.Model.M11);
            if (material is { IsDoubleSided: true })
                Gl.Disable(EnableCap.CullFace);
            DrawTriangles(chunk.Start, chunk.Count, item.Buffers.IsShort);
            if (material is { IsDoubleSided: true })
                Gl.Enable(EnableCap.CullFace);
        }
    }

    private void Copy(int x, int y, int right, int top)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _stillBuffer);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _buffer);
        Gl.BlitFramebuffer(x, y, right, top, x, y, right, top, ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);
    }

    private static unsafe (uint Texture, uint Buffer) Make()
    {
        var texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent16, Size, Size, 0, PixelFormat.DepthComponent, PixelType.UnsignedShort, null);
        SetSampling();
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)TextureCompareMode.CompareRefToTexture);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)DepthFunction.Lequal);

        var buffer = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture, 0);
        Gl.DrawBuffer(DrawBufferMode.None);
        Gl.ReadBuffer(ReadBufferMode.None);
        return (texture, buffer);
    }
}

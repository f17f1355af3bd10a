using System.Numerics;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;
using Camera = Vostrel.Engine.Camera;
using Color = Vostrel.Engine.Color;

namespace Vostrel.Desktop;

/// <summary>Draws the world into the window, each camera in its turn; the interface comes on top afterwards.</summary>
public sealed class WorldRenderer : IDisposable
{
    /// <summary>A render scale below this means a slow machine, so soft shadows and highlights are left out.</summary>
    private const float FineScale = 0.65f;

    private const int Samples = 4;

    /// <summary>Fields of view, in degrees, at which the grain of surfaces begins to show, and at which all of it does.</summary>
    private const float GrainFrom = 14, GrainFull = 5;

    /// <summary>Share of the ground's relief that shows in wide views, where soldiers are small and ripples would hide them.</summary>
    private const float ReliefWithoutScope = 0.4f;

    private static readonly Vector4 Whole = new(0, 0, 1, 1);

    private readonly World _world;
    private readonly SurfaceShaders _shaders = new();
    private readonly DrawItems _items;
    private readonly DrawList _list;
    private readonly ShadowMap _shadows;
    private readonly ShadowMap _landShadows;
    private readonly Sky _sky = new();
    private readonly EffectsPainter _effects;
    private readonly PostProcessing _postProcessing = new();
    private readonly GrainTexture _grain = new();
    private readonly FrameDataBuffer _frames = new();
    private readonly DrawTimer _timer = new();
    private readonly bool _isReversed;
    private readonly List<(WeakReference Target, RenderTargetBuffers Buffers)> _targets = [];
    private Camera[] _cameras = new Camera[4];
    private FrameBuffer? _canvas;

    /// <summary>The canvas with its samples resolved.</summary>
    private FrameBuffer? _flat;
    private FrameData _frame;
    private Vector4 _viewport = Whole;
    private bool _delaysMarks;
    private float _maxScale = 4;

    /// <summary>The window must be open.</summary>
    public WorldRenderer(World world)
    {
        _world = world;
        _isReversed = GraphicsCard.ClipsFromZero;
        _items = new DrawItems(world, this);
        _list = new DrawList(_shaders, _items, this);
        _shadows = new ShadowMap(_shaders, _items, isStill: false);
        _landShadows = new ShadowMap(_shaders, _items, isStill: true);
        _effects = new EffectsPainter(world, _shaders, this);
        Leave();
    }

    /// <summary>Draws a frame into the window, at the window's present size.</summary>
    public void Draw()
    {
        Enter();
        MeshBuffers.FreeAbandoned(this);
        SurfaceTexture.FreeAbandoned(this);
        _items.Refresh();
        DescribeAtmosphere();

        var canvas = Canvas();
        _viewport = FindViewport();
        var isEmpty = true;
        var cameras = InOrder();
        // The scope's lines are thinner than a pixel of a small canvas, so they wait until that has been scaled up.
        _delaysMarks = canvas.Height < _world.Screen.Height && !cameras.IsEmpty && cameras[^1].Target == null;
        if (_world.Screen.TestScale > 0)
            _timer.Start();
        foreach (var camera in cameras)
        {
            if (camera.Target is { } target)
            {
                var buffers = BuffersOf(target);
                Draw(camera, buffers.Canvas);
                buffers.Resolve(_postProcessing);
                continue;
            }
            if (isEmpty && camera.Viewport != Whole)
                Clear(canvas, Color.Black);
            Draw(camera, canvas);
            isEmpty = false;
        }
        if (isEmpty)
            Clear(canvas, Color.Black);
        // The rest goes to the window, for which the GPU may have to wait.
        _timer.Stop();
        _world.Screen.DrawTime = _timer.Seconds;
        Show(canvas);
        if (_delaysMarks)
            DrawMarks();
        Leave();
    }

    private void DrawMarks()
    {
        var (width, height) = NativeWindow.Size;
        Gl.Viewport(0, 0, (uint)width, (uint)height);
        Gl.Enable(EnableCap.ScissorTest);
        Cut(_viewport * new Vector4(width, height, width, height));
        _list.DrawMarks();
        Gl.Disable(EnableCap.ScissorTest);
    }

    /// <returns>The part of the window in which the world can be seen, from 0 to 1: left, bottom, right and top.</returns>
    private Vector4 FindViewport()
    {
        if (_world.SceneViewports.Count == 0)
            return Whole;
        // The interface has to be laid out first: a part of it that has just appeared has no size yet.
        _world.Interface.Prepare();
        var (width, height) = (_world.Screen.Width, _world.Screen.Height);
        return Shared(_world.SceneViewports[0].Object.Rect!.WorldBounds / new Vector4(width, height, width, height), Whole);
    }

    /// <summary>The viewport in whole pixels of a canvas, with one to spare for antialiasing.</summary>
    private Vector4 ViewportOf(FrameBuffer canvas)
    {
        var part = _viewport * new Vector4(canvas.Width, canvas.Height, canvas.Width, canvas.Height);
        return new Vector4(MathF.Floor(part.X) - 1, MathF.Floor(part.Y) - 1, MathF.Ceiling(part.Z) + 1, MathF.Ceiling(part.W) + 1);
    }

    private static Vector4 Shared(Vector4 a, Vector4 b)
    {
        var (x, y) = (Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
        return new Vector4(x, y, Math.Max(Math.Min(a.Z, b.Z), x), Math.Max(Math.Min(a.W, b.W), y));
    }

    private static void Cut(Vector4 part) => Gl.Scissor((int)part.X, (int)part.Y, (uint)(part.Z - part.X), (uint)(part.W - part.Y));

    public void Dispose()
    {
        foreach (var (_, buffers) in _targets)
            buffers.Dispose();
        _canvas?.Dispose();
        _flat?.Dispose();
        _timer.Dispose();
        _frames.Dispose();
        _postProcessing.Dispose();
        _grain.Dispose();
        _effects.Dispose();
        _sky.Dispose();
        _landShadows.Dispose();
        _shadows.Dispose();
        _items.Dispose();
        _shaders.Dispose();
    }

    private void Draw(Camera camera, FrameBuffer canvas)
    {
        var (x, y) = ((int)(camera.Viewport.X * canvas.Width), (int)(camera.Viewport.Y * canvas.Height));
        var width = Math.Max((int)(camera.Viewport.Z * canvas.Width), 1);
        var height = Math.Max((int)(camera.Viewport.W * canvas.Height), 1);
        var view = ViewFrustum.Of(camera, (float)width / height, _isReversed);
        var part = camera.Target == null ? Shared(new Vector4(x, y, x + width, y + height), ViewportOf(canvas)) : new Vector4(x, y, x + width, y + height);
        if (camera.Target == null)
            view.Narrow((part - new Vector4(x, y, x, y)) / new Vector4(width, height, width, height) * 2 - Vector4.One);
        var isFine = camera.Target != null || Scale() >= FineScale;
        var atmosphere = _world.Atmosphere;
        var hasShadows = camera.Target == null && atmosphere.ShadowDistance > 0;
        // A camera that sees nothing needs none.
        var makesShadows = hasShadows && camera.Mask != 0;
        if (makesShadows)
        {
            _shadows.Fit(camera, view, atmosphere);
            _frame.Shadow = _shadows.Matrix;
            // With less, cloth that the sun grazes would show shadow acne close up; with more, feet further away would part from their shadows.
            _frame.ShadowOffset = MathF.Max(_shadows.Texel * 1.5f, MathF.Min(_shadows.Texel * 3, 0.03f));
            _landShadows.FitLand(atmosphere);
            _frame.LandShadow = _landShadows.Matrix;
            _frame.LandShadowOffset = _landShadows.Texel * 1.5f;
        }
        _frame.HasShadow = hasShadows ? 1 : 0;
        _frame.Eye = view.Eye;
        _frame.Grain = Math.Clamp((GrainFrom - camera.FieldOfView) / (GrainFrom - GrainFull), 0, 1);
        _frame.Relief = _frame.ToSun.X * float.Lerp(ReliefWithoutScope, 1, _frame.Grain);
        _frame.ViewProjection = view.ViewProjection;
        _list.Collect(view, camera.Mask, height, isFine, _frame, ChooseLamps(view.Eye));
        _frame.IsThermal = _list.IsThermal ? 1 : 0;

        if (makesShadows)
        {
            _landShadows.Draw(_frames, _frame, _isReversed);
            _shadows.Draw(_frames, _frame, _isReversed);
        }
        _frames.Send(_frame);

        canvas.Bind();
        Gl.Viewport(x, y, (uint)width, (uint)height);
        Gl.Scissor(x, y, (uint)width, (uint)height);
        Gl.Enable(EnableCap.ScissorTest);
        Gl.Enable(EnableCap.DepthTest);
        Gl.DepthFunc(_isReversed ? DepthFunction.Gequal : DepthFunction.Lequal);
        ClearDepth(_isReversed ? 0 : 1);
        SetClearColor(camera.Background);
        Gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.ColorBufferBit);
        Cut(part);

        Gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShadowUnit);
        Gl.BindTexture(TextureTarget.Texture2D, _shadows.Texture);
        Gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.LandShadowUnit);
        Gl.BindTexture(TextureTarget.Texture2D, _landShadows.Texture);
        Gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.GrainUnit);
        // Bound as soon as it is painted, so that the first look through a scope need not wait for it.
        if (_frame.Grain > 0 || _grain.IsPainted)
            _grain.Bind();
        Gl.ActiveTexture(TextureUnit.Texture0);
        _list.DrawSolid();
        if (camera.Target == null && _world.Atmosphere.SkyHorizon != null)
            _sky.Draw(view, _world.Atmosphere, _isReversed ? 0 : 1, _world.Time.Now);
        _list.DrawTransparent();
        if (!_delaysMarks)
            _list.DrawMarks();
        _effects.Draw(view, camera.Mask, isFine);
        Gl.Disable(EnableCap.ScissorTest);
    }

    private void DescribeAtmosphere()
    {
        var atmosphere = _world.Atmosphere;
        _frame.Time = (float)(_world.Time.Now % 3600);
        _frame.ToSun = -Vector3.Normalize(atmosphere.SunDirection);
        _frame.SunLight = Light(atmosphere.SunColor, 1).AsVector3();
        _frame.SkyLight = Light(atmosphere.SkyLight, 1).AsVector3();
        _frame.GroundLight = Light(atmosphere.GroundLight, 1).AsVector3();
        _frame.FogColor = atmosphere.FogColor.ToVector().AsVector3();
        var span = Math.Max(atmosphere.FogEnd - atmosphere.FogStart, 0.01f);
        _frame.FogScale = atmosphere.Fog == FogKind.Linear ? 1 / span : 0;
        _frame.FogOffset = atmosphere.Fog == FogKind.Linear ? -atmosphere.FogStart / span : 0;
        _frame.FogDensity = atmosphere.Fog == FogKind.Exponential ? -atmosphere.FogDensity * 1.442695f : 0;
        _frame.SunInHaze = atmosphere.SkyHorizon == null ? 0 : 0.22f * (1 - atmosphere.Clouds * 0.7f);
        // Without a sky, everything fades into the fog's own colour.
        _frame.SkyHorizon = (atmosphere.SkyHorizon ?? atmosphere.FogColor).ToVector().AsVector3();
        _frame.SkyZenith = (atmosphere.SkyHorizon == null ? atmosphere.FogColor : atmosphere.SkyZenith).ToVector();
        _frame.HasFog = atmosphere.Fog == FogKind.None ? 0 : 1;
        _frame.Wind = atmosphere.Wind;
    }

    /// <summary>Converts a colour from gamma to linear space, approximately: it squares each channel.</summary>
    private static Vector4 Light(Color color, float strength) => new(color.R * color.R * strength, color.G * color.G * strength, color.B * color.B * strength, 1);

    /// <summary>Puts the point lights that matter most to this camera into the frame's data, nearest first.</summary>
    /// <returns>How many there are.</returns>
    private int ChooseLamps(Vector3 eye)
    {
        var count = 0;
        Span<float> distances = stackalloc float[FrameData.MaxLamps];
        foreach (var lamp in _world.PointLights)
        {
            if (lamp.Strength <= 0 || lamp.Range <= 0)
                continue;
            var place = lamp.Object.Position;
            var distance = Vector3.Distance(place, eye) - lamp.Range;
            var at = count;
            while (at > 0 && distances[at - 1] > distance)
                at--;
            if (at == FrameData.MaxLamps)
                continue;
            count = Math.Min(count + 1, FrameData.MaxLamps);
            for (var i = count - 1; i > at; i--)
            {
                distances[i] = distances[i - 1];
                _frame.LampPlaces[i] = _frame.LampPlaces[i - 1];
                _frame.LampColors[i] = _frame.LampColors[i - 1];
            }
            distances[at] = distance;
            _frame.LampPlaces[at] = new Vector4(place, 1 / (lamp.Range * lamp.Range));
            _frame.LampColors[at] = Light(lamp.Color, lamp.Strength);
        }
        return count;
    }

    private ReadOnlySpan<Camera> InOrder()
    {
        var count = 0;
        foreach (var camera in _world.Cameras)
        {
            if (count == _cameras.Length)
                Array.Resize(ref _cameras, count * 2);
            var at = count++;
            for (; at > 0 && _cameras[at - 1].Depth > camera.Depth; at--)
                _cameras[at] = _cameras[at - 1];
            _cameras[at] = camera;
        }
        return _cameras.AsSpan(0, count);
    }

    private float Scale()
    {
        var scale = _world.Screen.RenderScale;
        foreach (var camera in _world.Cameras)
            scale = Math.Max(scale, camera.MinRenderScale);
        return Math.Clamp(_world.Screen.TestScale > 0 ? _world.Screen.TestScale : scale, 0.2f, _maxScale);
    }

    private FrameBuffer Canvas()
    {
        var screen = _world.Screen;
        var scale = Scale();
        // On a Retina display, the world keeps an ordinary one's resolution: its lights would cost four times as much.
        var size = new Vector2(screen.Width, screen.Height) * scale / NativeWindow.Density;
        var (width, height) = (Math.Max((int)size.X, 1), Math.Max((int)size.Y, 1));
        // Ledges far away are thinner than a pixel, and crawl without multisampling. Software rendering has time for it at full resolution only.
        var isMultisampled = (screen.HasPostProcessing || scale > screen.RenderScale) && (scale >= 1 || !GraphicsCard.IsSoftware);
        if (_canvas?.Width == width && _canvas.Height == height && _canvas.IsMultisampled == isMultisampled)
            return _canvas;
        _canvas?.Dispose();
        _flat?.Dispose();
        _canvas = _flat = null;
        try
        {
            _flat = isMultisampled ? new FrameBuffer(width, height, hasDepth: false) : null;
            return _canvas = new FrameBuffer(width, height, hasDepth: true, isMultisampled ? Samples : 1);
        }
        catch (NotSupportedException) when (scale > 1)
        {
            // The GPU's memory is too small for more than the window.
            _maxScale = 1;
            return Canvas();
        }
    }

    private RenderTargetBuffers BuffersOf(RenderTarget target)
    {
        foreach (var (_, known) in _targets)
        {
            if (known.Result == target.Handle)
                return known;
        }
        FreeForgotten();
        var buffers = new RenderTargetBuffers(target);
        _targets.Add((new WeakReference(target), buffers));
        target.Handle = buffers.Result;
        return buffers;
    }

    /// <summary>Frees the buffers of render targets that are over or garbage collected. Others may have been drawn once, to be shown for a long time.</summary>
    public void FreeForgotten()
    {
        for (var i = _targets.Count - 1; i >= 0; i--)
        {
            if (_targets[i].Target.Target is RenderTarget { IsOver: false })
                continue;
            _targets[i].Buffers.Dispose();
            _targets.RemoveAt(i);
        }
    }

    /// <summary>Frees the triangles of drawn meshes for which a ray tree was built only after they were sent to the GPU, as a map's is.</summary>
    public void ForgetTriangles()
    {
        foreach (var renderer in _world.MeshRenderers)
        {
            if (renderer.Mesh is { IsOnlyDrawn: true } mesh && MeshBuffers.Has(mesh, this))
                mesh.ForgetSurface();
        }
    }

    private void Show(FrameBuffer canvas)
    {
        var (width, height) = NativeWindow.Size;
        if (_flat != null)
        {
            canvas.CopyTo(_flat);
            canvas = _flat;
        }
        if (_world.Screen.HasPostProcessing)
            _postProcessing.Show(canvas, width, height, _viewport);
        else
            _postProcessing.ShowPlain(canvas, width, height, _viewport);
    }

    private static void Clear(FrameBuffer canvas, Color color)
    {
        canvas.Bind();
        SetClearColor(color);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    private static void SetClearColor(Color color) => Gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);

    private void Enter()
    {
        if (_isReversed)
            Gl.ClipControl(ClipControlOrigin.LowerLeft, ClipControlDepth.ZeroToOne);
        Gl.ActiveTexture(TextureUnit.Texture0);
        Gl.DepthMask(true);
    }

    /// <summary>Leaves the window bound, for the interface.</summary>
    private void Leave()
    {
        if (_isReversed)
            Gl.ClipControl(ClipControlOrigin.LowerLeft, ClipControlDepth.NegativeOneToOne);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        var (width, height) = NativeWindow.Size;
        Gl.Viewport(0, 0, (uint)width, (uint)height);
        Gl.Disable(EnableCap.DepthTest);
        Gl.DepthFunc(DepthFunction.Lequal);
        ClearDepth(1);
        Gl.DepthMask(true);
        Gl.Enable(EnableCap.CullFace);
        Gl.FrontFace(FrontFaceDirection.Ccw);
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha);
        Gl.UseProgram(0);
        Gl.BindVertexArray(0);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, 0);
        Gl.BindTexture(TextureTarget.Texture2D, 0);
    }
}

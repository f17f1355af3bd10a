using System.Numerics;
using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>Post-processing: antialiasing (FXAA), bloom, deeper colours and a vignette.</summary>
internal sealed class PostProcessing : IDisposable
{
    private const float Sharpening = 1.4f;

    /// <summary>Pixels around the visible part that are processed as well, since blur and antialiasing read them.</summary>
    private const int Margin = 8;

    private const string Vertex = """
        out vec2 uv;

        void main()
        {
            vec2 corner = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
            uv = corner;
            gl_Position = vec4(corner * 2.0 - 1.0, 0.5, 1.0);
        }
        """;

    private const string Bright = """
        uniform sampler2D albedoMap;
        uniform vec4 settings[1];
        in vec2 uv;
        out vec4 result;

        void main()
        {
            vec2 texel = settings[0].xy;
            vec3 seen = texture(albedoMap, uv - texel).rgb + texture(albedoMap, uv + texel).rgb
                + texture(albedoMap, uv + vec2(texel.x, -texel.y)).rgb + texture(albedoMap, uv + vec2(-texel.x, texel.y)).rgb;
            seen *= 0.25;
            float light = max(seen.r, max(seen.g, seen.b));
            result = vec4(seen * smoothstep(0.9, 1.0, light), 1.0);
        }
        """;

    private const string Blur = """
        uniform sampler2D albedoMap;
        uniform vec4 settings[1];
        in vec2 uv;
        out vec4 result;

        void main()
        {
            vec2 step = settings[0].xy;
            vec3 seen = texture(albedoMap, uv).rgb * 0.227;
            seen += (texture(albedoMap, uv + step * 1.385).rgb + texture(albedoMap, uv - step * 1.385).rgb) * 0.316;
            seen += (texture(albedoMap, uv + step * 3.231).rgb + texture(albedoMap, uv - step * 3.231).rgb) * 0.0703;
            result = vec4(seen, 1.0);
        }
        """;

    private const string Edges = """
        uniform sampler2D albedoMap;
        uniform vec4 settings[1]; // half a pixel's size; how much to sharpen what has no edges
        in vec2 uv;
        out vec4 result;

        float bright(vec3 color)
        {
            return dot(color, vec3(0.299, 0.587, 0.114));
        }

        vec3 smoothEdges()
        {
            vec2 near = settings[0].xy;
            vec3 middle = texture(albedoMap, uv).rgb;
            float m = bright(middle);
            float nw = bright(texture(albedoMap, uv + vec2(-near.x, near.y)).rgb);
            float ne = bright(texture(albedoMap, uv + near).rgb);
            float sw = bright(texture(albedoMap, uv - near).rgb);
            float se = bright(texture(albedoMap, uv + vec2(near.x, -near.y)).rgb);
            float low = min(m, min(min(nw, ne), min(sw, se)));
            float high = max(m, max(max(nw, ne), max(sw, se)));
            if (high - low < max(0.03, high * 0.08))
                return middle + (m - (nw + ne + sw + se) * 0.25) * settings[0].z;

            vec2 along = vec2(sw + se - nw - ne, ne + se - nw - sw);
            float least = max((nw + ne + sw + se) * 0.03, 0.008);
            along = clamp(along / (min(abs(along.x), abs(along.y)) + least), -6.0, 6.0) * near * 2.0;
            vec3 close = 0.5 * (texture(albedoMap, uv - along / 6.0).rgb + texture(albedoMap, uv + along / 6.0).rgb);
            vec3 wide = close * 0.5 + 0.25 * (texture(albedoMap, uv - along * 0.5).rgb + texture(albedoMap, uv + along * 0.5).rgb);
            float light = bright(wide);
            return light < low || light > high ? close : wide;
        }

        """;

    private const string Last = Edges + """
        uniform sampler2D bloomMap;

        void main()
        {
            vec3 glow = texture(bloomMap, uv).rgb;
            vec3 seen = smoothEdges();
            seen += glow * 0.3 * (1.0 - seen);
            // A filmic curve: deeper shadows, highlights that keep their colour.
            seen = mix(seen, seen * seen * (3.0 - 2.0 * seen), 0.2);
            seen = mix(vec3(bright(seen)), seen, 1.06);
            vec2 away = uv - 0.5;
            seen *= 1.0 - dot(away, away) * 0.25;
            result = vec4(seen, 1.0);
        }
        """;

    private const string Plain = Edges + """
        void main()
        {
            // Edges are only smoothed in part, as small things must stay sharp.
            result = vec4(mix(texture(albedoMap, uv).rgb, smoothEdges(), 0.75), 1.0);
        }
        """;

    /// <summary>Converts the premultiplied alpha of a transparent render target to straight alpha.</summary>
    private const string UnpremultiplySource = """
        uniform sampler2D albedoMap;
        in vec2 uv;
        out vec4 result;

        void main()
        {
            vec4 seen = texture(albedoMap, uv);
            result = vec4(seen.rgb / max(seen.a, 0.004), seen.a);
        }
        """;

    private readonly ShaderProgram _bright = new(Vertex, Bright);
    private readonly ShaderProgram _blur = new(Vertex, Blur);
    private readonly ShaderProgram _last = new(Vertex, Last);
    private readonly ShaderProgram _plain = new(Vertex, Plain);
    private readonly ShaderProgram _unpremultiply = new(Vertex, UnpremultiplySource);
    private readonly uint _array = Gl.GenVertexArray();
    private FrameBuffer? _first;
    private FrameBuffer? _second;
    private FrameBuffer? _smooth;
    private Vector4 _part;

    /// <summary>Draws the finished frame into the window.</summary>
    /// <param name="part">What can be seen of it, from 0 to 1: left, bottom, right and top.</param>
    public void Show(FrameBuffer frame, int width, int height, Vector4 part)
    {
        _part = part;
        Gl.Enable(EnableCap.ScissorTest);
        Prepare();
        var (glowWidth, glowHeight) = (Math.Max(frame.Width / 4, 1), Math.Max(frame.Height / 4, 1));
        if (_first?.Width != glowWidth || _first.Height != glowHeight)
        {
            _first?.Dispose();
            _second?.Dispose();
            _first = new FrameBuffer(glowWidth, glowHeight, hasDepth: false);
            _second = new FrameBuffer(glowWidth, glowHeight, hasDepth: false);
        }

        Run(_bright, frame.Texture, _first, 1f / frame.Width, 1f / frame.Height);
        Run(_blur, _first.Texture, _second!, 1.5f / glowWidth, 0);
        Run(_blur, _second!.Texture, _first, 0, 1.5f / glowHeight);

        BindWindow(width, height);
        Gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.BloomUnit);
        Gl.BindTexture(TextureTarget.Texture2D, _first.Texture);
        Gl.ActiveTexture(TextureUnit.Texture0);
        Draw(_last, frame.Texture, 0.5f / frame.Width, 0.5f / frame.Height);
        Gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>The cheap way: only antialiases and sharpens the frame, then scales it to the window.</summary>
    public void ShowPlain(FrameBuffer frame, int width, int height, Vector4 part)
    {
        _part = part;
        Gl.Enable(EnableCap.ScissorTest);
        Prepare();
        if (_smooth?.Width != frame.Width || _smooth.Height != frame.Height)
        {
            _smooth?.Dispose();
            _smooth = new FrameBuffer(frame.Width, frame.Height, hasDepth: false);
        }
        Run(_plain, frame.Texture, _smooth, 0.5f / frame.Width, 0.5f / frame.Height, Sharpening);
        BindWindow(width, height);
        // Drawn, since a copy can't be scaled where the driver's own settings force antialiasing on the window.
        // Nothing in the frame is transparent, so this shader leaves it as it is.
        Draw(_unpremultiply, _smooth.Texture, 0, 0);
        Gl.Disable(EnableCap.ScissorTest);
    }

    public void Unpremultiply(FrameBuffer from, FrameBuffer to)
    {
        Prepare();
        to.Bind();
        Draw(_unpremultiply, from.Texture, 0, 0);
    }

    public void Dispose()
    {
        Gl.DeleteVertexArray(_array);
        _first?.Dispose();
        _second?.Dispose();
        _smooth?.Dispose();
        _bright.Dispose();
        _blur.Dispose();
        _last.Dispose();
        _plain.Dispose();
        _unpremultiply.Dispose();
    }

    /// <summary>Every pass draws one triangle that covers its target.</summary>
    private void Prepare()
    {
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.Disable(EnableCap.Blend);
        Gl.BindVertexArray(_array);
    }

    private void BindWindow(int width, int height)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gl.Viewport(0, 0, (uint)width, (uint)height);
        Cut(width, height);
    }

    /// <summary>Sets the scissor to the visible part of a target of this size.</summary>
    private void Cut(int width, int height)
    {
        var (left, bottom) = ((int)(_part.X * width) - Margin, (int)(_part.Y * height) - Margin);
        var (right, top) = ((int)(_part.Z * width) + Margin, (int)(_part.W * height) + Margin);
        Gl.Scissor(left, bottom, (uint)(right - left), (uint)(top - bottom));
    }

    private void Run(ShaderProgram program, uint from, FrameBuffer to, float x, float y, float z = 0)
    {
        to.Bind();
        Cut(to.Width, to.Height);
        Draw(program, from, x, y, z);
    }

    private static void Draw(ShaderProgram program, uint from, float x, float y, float z = 0)
    {
        Gl.UseProgram(program.Id);
        Gl.BindTexture(TextureTarget.Texture2D, from);
        if (program.Settings >= 0)
            Gl.Uniform4(program.Settings, x, y, z, 0);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}

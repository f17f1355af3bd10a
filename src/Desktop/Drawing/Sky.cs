using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>The sky behind everything: a gradient, the sun's glow and drifting clouds.</summary>
internal sealed class Sky : IDisposable
{
    private const int CloudSize = 256;

    private const string Vertex = SurfaceShaders.Frame + """
        uniform vec4 settings[4]; // right, up, forward (w: depth), clouds
        out vec3 way;

        void main()
        {
            vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
            way = settings[0].xyz * corner.x + settings[1].xyz * corner.y + settings[2].xyz;
            gl_Position = vec4(corner, settings[2].w, 1.0);
        }
        """;

    private const string Fragment = SurfaceShaders.Frame + SurfaceShaders.Atmosphere + """
        uniform vec4 settings[4];
        uniform sampler2D cloudMap;
        in vec3 way;
        out vec4 result;

        void main()
        {
            vec3 direction = normalize(way);
            float height = max(direction.y, 0.0);
            if (fogColor.w > 0.5)
            {
                result = vec4(mix(vec3(0.03, 0.04, 0.07), vec3(0.09, 0.11, 0.15), pow(1.0 - height, 4.0)), 1.0);
                return;
            }
            vec3 sky = atmosphere(direction);
            float sun = max(dot(direction, toSun.xyz), 0.0);
            float cover = settings[3].x;
            vec2 place = direction.xz / (height + 0.15);
            vec2 drift = settings[3].yz;
            // Both layers have moved by whole textures when the drift starts over, so that no cloud jumps.
            float cloud = texture(cloudMap, place * 0.11 + drift).r * 0.68 + texture(cloudMap, place * 0.37 + drift * 2.0).r * 0.32;
            float edge = 0.78 - cover * 0.62;
            cloud = smoothstep(edge, edge + 0.22, cloud) * smoothstep(0.04, 0.3, height);
            vec3 lit = mix(skyHorizon.rgb, vec3(1.0), 0.45) * (1.0 - cover * 0.18);
            vec3 shade = mix(lit, skyZenith.rgb, 0.35);
            sky = mix(sky, mix(lit, shade, cloud * cloud * 0.7), cloud * 0.85);
            float disc = smoothstep(0.9994, 0.9997, sun) * (1.0 - cloud) * (1.0 - cover);
            sky += sunLight.rgb * disc;
            // Dithering keeps the wide gradient free of bands.
            float grain = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584)))) - 0.5;
            result = vec4(min(sky, 1.0) + grain / 255.0, 1.0);
        }
        """;

    private readonly ShaderProgram _program = new(Vertex, Fragment);
    private readonly uint _array = Gl.GenVertexArray();
    private readonly uint _clouds = Gl.GenTexture();

    public Sky()
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.CloudUnit);
        Gl.BindTexture(TextureTarget.Texture2D, _clouds);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, CloudSize, CloudSize, 0, PixelFormat.Red, PixelType.UnsignedByte, in Clouds()[0]);
        SetSampling(repeats: true);
        Gl.ActiveTexture(TextureUnit.Texture0);
    }

    /// <param name="depth">The depth of the far plane.</param>
    public void Draw(in ViewFrustum view, Atmosphere atmosphere, float depth, double time)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.CloudUnit);
        Gl.BindTexture(TextureTarget.Texture2D, _clouds);
        Gl.ActiveTexture(TextureUnit.Texture0);

        Span<Vector4> settings = stackalloc Vector4[4];
        settings[0] = new Vector4(view.Right * view.Slope.X, 0);
        settings[1] = new Vector4(view.Up * view.Slope.Y, 0);
        settings[2] = new Vector4(view.Forward - view.Right * view.Slope.X * view.LensShift, depth);
        settings[3] = new Vector4(atmosphere.Clouds, Drift(atmosphere.Wind.X, time), Drift(atmosphere.Wind.Z, time), 0);
        Gl.UseProgram(_program.Id);
        Gl.Uniform4(_program.Settings, 4, in settings[0].X);
        Gl.BindVertexArray(_array);
        Gl.Disable(EnableCap.CullFace);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    public void Dispose()
    {
        Gl.DeleteVertexArray(_array);
        Gl.DeleteTexture(_clouds);
        _program.Dispose();
    }

    private static float Drift(float wind, double time) => (float)(wind * time * -0.002 % 1);

    /// <summary>Several octaves of value noise that tiles.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static byte[] Clouds()
    {
        var heights = new float[CloudSize * CloudSize];
        var random = new Random(7);
        var strength = 0.5f;
        for (var cells = 4; cells <= 64; cells *= 2)
        {
            var grid = new float[cells * cells];
            for (var i = 0; i < grid.Length; i++)
                grid[i] = random.NextSingle();
            for (var y = 0; y < CloudSize; y++)
            {
                for (var x = 0; x < CloudSize; x++)
                {
                    var (u, v) = ((float)x * cells / CloudSize, (float)y * cells / CloudSize);
                    var (left, top) = ((int)u, (int)v);
                    var (a, b) = (Smooth(u - left), Smooth(v - top));
                    var (right, row, next) = ((left + 1) % cells, top * cells, (top + 1) % cells * cells);
                    heights[y * CloudSize + x] += strength * float.Lerp(
                        float.Lerp(grid[row + left], grid[row + right], a),
                        float.Lerp(grid[next + left], grid[next + right], a),
                        b);
                }
            }
            strength *= 0.5f;
        }

        var (min, max) = (heights.Min(), heights.Max());
        return Array.ConvertAll(heights, height => (byte)((height - min) / (max - min) * 255));

        static float Smooth(float t) => t * t * (3 - 2 * t);
    }
}

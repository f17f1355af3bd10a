using System.Numerics;
using Silk.NET.OpenGL;
using Vostrel.Desktop;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Bench;

/// <summary>
/// The world drawn as a first OpenGL tutorial would: every mesh in turn, with sun and fog, and nothing sorted, culled
/// or cached. Whatever a renderer does beyond that has to be worth its time.
/// </summary>
internal sealed class NaiveRenderer
{
    private const string Vertex = """
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec4 color;
        uniform mat4 model;
        uniform vec4 settings[6]; // rows of the view, then eye and sun
        out vec3 paint;
        out vec3 facing;
        out vec3 way;

        void main()
        {
            vec4 world = model * vec4(place, 1.0);
            gl_Position = vec4(dot(settings[0], world), dot(settings[1], world), dot(settings[2], world), dot(settings[3], world));
            paint = color.rgb;
            facing = mat3(model) * normal;
            way = world.xyz - settings[4].xyz;
        }
        """;

    private const string Fragment = """
        uniform vec4 settings[6];
        in vec3 paint;
        in vec3 facing;
        in vec3 way;
        out vec4 result;

        void main()
        {
            vec3 up = normalize(facing);
            vec3 light = mix(vec3(0.3, 0.27, 0.24), vec3(0.45, 0.52, 0.62), up.y * 0.5 + 0.5) + vec3(1.0, 0.95, 0.85) * max(dot(up, settings[5].xyz), 0.0);
            result = vec4(mix(sqrt(paint * paint * light), vec3(0.7, 0.75, 0.8), clamp(length(way) / 300.0, 0.0, 1.0)), 1.0);
        }
        """;

    private readonly World _world;
    private readonly ShaderProgram _program = new(Vertex, Fragment);
    private readonly Dictionary<Mesh, uint> _shapes = [];

    public NaiveRenderer(World world)
    {
        _world = world;
        foreach (var renderer in world.MeshRenderers)
        {
            if (!_shapes.ContainsKey(renderer.Mesh!))
                _shapes[renderer.Mesh!] = Send(renderer.Mesh!);
        }
    }

    public void Draw(int width, int height)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gl.Viewport(0, 0, (uint)width, (uint)height);
        Gl.Enable(EnableCap.DepthTest);
        Gl.Enable(EnableCap.CullFace);
        Gl.FrontFace(FrontFaceDirection.CW);
        Gl.Disable(EnableCap.Blend);
        Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        Gl.UseProgram(_program.Id);

        var camera = Camera.Main!;
        var view = Matrix4x4.Transpose(ViewFrustum.Of(camera, (float)width / height, reversed: false).ViewProjection);
        Span<Vector4> settings = stackalloc Vector4[] { view.X, view.Y, view.Z, view.W, new(camera.Object.Position, 1), new(-_world.Atmosphere.SunDirection, 0) };
        Gl.Uniform4(_program.Settings, 6, in settings[0].X);
        foreach (var renderer in _world.MeshRenderers)
        {
            var model = renderer.Object.Matrix;
            Gl.UniformMatrix4(_program.Model, 1, false, in model.M11);
            Gl.BindVertexArray(_shapes[renderer.Mesh!]);
            DrawTriangles(0, renderer.Mesh!.Indices.Length, isShort: false);
        }
        Gl.BindVertexArray(0);
        Gl.UseProgram(0);
    }

    private static uint Send(Mesh mesh)
    {
        var corners = new MeshVertex[mesh.Vertices.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i].Place = mesh.Vertices[i];
            corners[i].Normal = MeshVertex.Pack(mesh.Normals[i]);
            corners[i].Color = (mesh.Colors is { } colors ? colors[i] : Color.White).ToBytes();
        }
        var array = Gl.GenVertexArray();
        Gl.BindVertexArray(array);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, Gl.GenBuffer());
        Gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, corners, BufferUsageARB.StaticDraw);
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, Gl.GenBuffer());
        Gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
        MeshVertex.Describe();
        Gl.BindVertexArray(0);
        return array;
    }
}

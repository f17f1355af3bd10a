using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Desktop.Tests;

public class ViewFrustumTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void RightIsRightAndUpIsUpFromAnywhere(bool reversed)
    {
        using var world = new World(seed: 1);
        var camera = new SceneObject("Camera") { Position = new Vector3(3, 2, -8), Euler = new Vector3(20, 130, 0) }.Add<Camera>();
        var view = ViewFrustum.Of(camera, 16f / 9, reversed);
        var place = camera.Object;

        var near = Project(view, place.Position + place.Forward * 5 + place.Right + place.Up * 0.5f);
        var far = Project(view, place.Position + place.Forward * 50);

        Assert.True(near.X > 0 && near.Y > 0);
        Assert.Equal(0, far.X, 3);
        Assert.Equal(reversed, near.Z > far.Z);
    }

    /// <param name="width">Part of the frame's width that can be seen.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(0.4f)]
    public void NothingInThePictureIsLeftOut(float width)
    {
        using var world = new World(seed: 1);
        var camera = new SceneObject("Camera") { Position = new Vector3(-4, 9, 2), Euler = new Vector3(-15, 250, 8) }.Add<Camera>();
        var view = ViewFrustum.Of(camera, 1.6f, reversed: true);
        view.Narrow(new Vector4(-width, -1, width, 1));
        var random = new Random(4);
        var (seen, culled) = (0, 0);
        for (var i = 0; i < 4000; i++)
        {
            var point = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 200;
            var half = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 6;
            var offset = new Vector3(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1) * half;
            var clip = Vector4.Transform(new Vector4(point, 1), view.ViewProjection);
            var isVisible = clip.W > camera.Near && MathF.Abs(clip.X) < clip.W * width && MathF.Abs(clip.Y) < clip.W;
            var isKept = view.Sees(point + offset, half);
            Assert.True(isKept || !isVisible);
            seen += isVisible ? 1 : 0;
            culled += isKept ? 0 : 1;
        }
        Assert.True(seen > 100 && culled > 2000);
    }

    [Fact]
    public void PackingALargeMeshKeepsEveryTriangleInItsPartAndInsideItsChunk()
    {
        var random = new Random(8);
        var vertices = new Vector3[9000];
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new Vector3(i / 3 * 7 % 500, random.NextSingle() * 4, i / 3 * 11 % 300) + new Vector3(i % 3, 0, i % 2);
        var mesh = new Mesh
        {
            Name = "land",
            Vertices = vertices,
            Normals = Array.ConvertAll(vertices, _ => Vector3.UnitY),
            Indices = [.. Enumerable.Range(0, vertices.Length)],
            Parts = [new MeshPart(0, 6000), new MeshPart(6000, 3000)],
        };

        var packed = new MeshPacker(mesh);

        Assert.True(packed.Chunks.Length > 2);
        foreach (var part in new[] { 0, 1 })
        {
            var before = Triangles(vertices, mesh.Indices.AsSpan(mesh.Parts[part].Start, mesh.Parts[part].Count));
            var after = packed.Chunks.Where(chunk => chunk.Part == part)
                .SelectMany(chunk => Triangles(Array.ConvertAll(packed.Vertices, vertex => vertex.Place), packed.Indices.AsSpan(chunk.Start, chunk.Count)));
            Assert.Equal(before.Order(), after.Order());
        }
        foreach (var chunk in packed.Chunks)
        {
            foreach (var index in packed.Indices.AsSpan(chunk.Start, chunk.Count))
            {
                var outside = Vector3.Abs(packed.Vertices[index].Place - chunk.Center) - chunk.Half;
                Assert.True(MathF.Max(outside.X, MathF.Max(outside.Y, outside.Z)) < 0.001f);
            }
        }
    }

    private static Vector3 Project(ViewFrustum view, Vector3 point)
    {
        var clip = Vector4.Transform(new Vector4(point, 1), view.ViewProjection);
        return new Vector3(clip.X, clip.Y, clip.Z) / clip.W;
    }

    private static List<string> Triangles(Vector3[] vertices, ReadOnlySpan<int> indices)
    {
        var triangles = new List<string>();
        for (var i = 0; i < indices.Length; i += 3)
            triangles.Add($"{vertices[indices[i]]} {vertices[indices[i + 1]]} {vertices[indices[i + 2]]}");
        return triangles;
    }
}

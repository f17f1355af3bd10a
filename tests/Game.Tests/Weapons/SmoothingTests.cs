using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

public class SmoothingTests
{
    [Fact]
    public void WhatIsTurnedLooksRoundUpToItsRim()
    {
        const int Sides = 16;
        var shape = new MeshBuilder { TextureSize = 0 };
        shape.Turned(Sides, (0, 1), (2, 1), (2, 0));
        var mesh = shape.Build("rod").Smooth(Smoothing.Hard);

        Assert.All(mesh.Vertices.Zip(mesh.Normals), vertex =>
        {
            var (place, normal) = vertex;
            var expected = normal.Z > 0.5f ? Vector3.UnitZ : Vector3.Normalize(place with { Z = 0 });
            Assert.True(Vector3.Distance(normal, expected) < 0.01f, $"{normal} at {place}");
        });
        // Two rings of the side, the rim of the end, and its middle.
        Assert.Equal(Sides * 3 + 1, mesh.Vertices.Length);
        Assert.Equal(Sides * 3 * 3, mesh.Indices.Length);
    }

    [Fact]
    public void AChamferKeepsItsEdges()
    {
        var shape = new MeshBuilder();
        shape.Slab(1, 0.1f, new(0, 0), new(0, 1), new(1, 1), new(1, 0));
        var mesh = shape.Build("plate").Smooth(Smoothing.Hard);

        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.Indices[i], mesh.Indices[i + 1], mesh.Indices[i + 2]);
            var face = Vector3.Normalize(Vector3.Cross(mesh.Vertices[b] - mesh.Vertices[a], mesh.Vertices[c] - mesh.Vertices[a]));
            Assert.All([a, b, c], corner => Assert.True(Vector3.Distance(mesh.Normals[corner], face) < 0.001f));
        }
    }

    [Fact]
    public void ColoursAndBonesMeetAtASharpBorder()
    {
        var shape = new MeshBuilder { TextureSize = 0 };
        for (byte side = 0; side < 3; side++)
        {
            (shape.Color, shape.Bone) = (side < 2 ? Color.White : Color.Black, new(side > 0 ? (byte)1 : (byte)0, 0, 1));
            shape.Quad(new Vector3(side, 0, 0), new(side, 1, 0), new(side + 1, 1, 0), new(side + 1, 0, 0));
        }
        var faceted = shape.Build("strip", [Matrix4x4.Identity, Matrix4x4.Identity]);
        var smooth = faceted.Smooth(Smoothing.Soft);

        Assert.Equal(Corners(faceted), Corners(smooth));

        static IEnumerable<(Color, BoneWeight)> Corners(Mesh mesh) => mesh.Indices.Select(index => (mesh.Colors![index], mesh.Weights![index]));
    }
}

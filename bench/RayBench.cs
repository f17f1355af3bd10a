using System.Diagnostics;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Bench;

/// <summary>What a mission's shot costs: a ray against the people in it, and against the whole map.</summary>
internal static class RayBench
{
    private const int Rays = 20000;

    /// <summary>Rays timed together: few enough to finish before another program interrupts them.</summary>
    private const int Burst = 500;

    /// <summary>Both together may take as long as plain tests of this many triangles.</summary>
    private const int MaxTriangles = 165;

    public static IEnumerable<Measurement> Run()
    {
        using var world = new World(seed: 1);
        var map = MeshBvh.Of(Town(388));
        var soldiers = new[] { Soldier(new Vector3(-20, 12, 0)), Soldier(new Vector3(150, 12, 340)) };
        var random = new Random(5);
        var rays = new Ray[Rays];
        for (var i = 0; i < Rays; i++)
        {
            var from = new Vector3(random.NextSingle() * 400 - 200, 15 + random.NextSingle() * 20, random.NextSingle() * 400 - 200);
            var to = soldiers[i % 2].Position + new Vector3(random.NextSingle() * 4 - 2, random.NextSingle() * 2, random.NextSingle() * 4 - 2);
            rays[i] = new Ray(from, Vector3.Normalize(to - from));
        }

        var bursts = new double[Rays / Burst];
        Array.Fill(bursts, double.PositiveInfinity);
        for (var round = 0; round < 16; round++)
        {
            for (var burst = 0; burst < bursts.Length; burst++)
            {
                var start = Stopwatch.GetTimestamp();
                foreach (var ray in rays.AsSpan(burst * Burst, Burst))
                {
                    world.Physics.Raycast(ray, map.Cast(ray, 2000), Physics.EveryLayer, out _);
                }
                bursts[burst] = Math.Min(bursts[burst], Stopwatch.GetElapsedTime(start).TotalMicroseconds);
            }
        }
        yield return new Measurement("ray", bursts.Sum() / Rays, "µs", MaxTriangles * TimeOfTriangle(rays));
    }

    /// <summary>Microseconds for a plain test of one triangle: the same kind of work, so that the bound suits any processor.</summary>
    private static double TimeOfTriangle(Ray[] rays)
    {
        const int triangles = 64;
        var corners = new Vector3[triangles * 3];
        var random = new Random(7);
        for (var i = 0; i < corners.Length; i++)
            corners[i] = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 400 - new Vector3(200);
        var (best, hits) = (double.PositiveInfinity, 0);
        for (var round = 0; round < 200; round++)
        {
            var start = Stopwatch.GetTimestamp();
            foreach (var ray in rays.AsSpan(round % 40 * Burst, Burst))
            {
                for (var i = 0; i < corners.Length; i += 3)
                    hits += Strikes(ray, corners[i], corners[i + 1], corners[i + 2]) ? 1 : 0;
            }
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }
        return hits < 0 ? 0 : best / (Burst * triangles);
    }

    private static bool Strikes(in Ray ray, Vector3 a, Vector3 b, Vector3 c)
    {
        var (first, second) = (b - a, c - a);
        var across = Vector3.Cross(ray.Direction, second);
        var scale = 1 / Vector3.Dot(first, across);
        var from = ray.Origin - a;
        var u = Vector3.Dot(from, across) * scale;
        var turned = Vector3.Cross(from, first);
        var v = Vector3.Dot(ray.Direction, turned) * scale;
        return u >= 0 && v >= 0 && u + v <= 1 && Vector3.Dot(second, turned) * scale > 0;
    }

    private static SceneObject Soldier(Vector3 place)
    {
        var soldier = new SceneObject("Soldier") { Position = place };
        var bone = soldier;
        for (var i = 0; i < 17; i++)
        {
            bone = new SceneObject($"Bone{i}", i % 4 == 0 ? soldier : bone) { LocalPosition = new Vector3(0.05f * i - 0.4f, 0.2f, 0) };
            bone.Add<CapsuleCollider>(limb => (limb.Radius, limb.Height) = (0.08f, 0.4f));
        }
        return soldier;
    }

    /// <summary>A square heightfield, two triangles for each cell, with a house-high step here and there.</summary>
    private static Mesh Town(int fields)
    {
        var random = new Random(3);
        var side = fields + 1;
        var vertices = new Vector3[side * side];
        for (var i = 0; i < vertices.Length; i++)
        {
            var (x, z) = (i % side, i / side);
            var isHouse = (x / 6 * 7 + z / 6 * 13) % 5 == 0;
            vertices[i] = new Vector3(x * 2 - fields, random.NextSingle() + (isHouse ? 11 : 0), z * 2 - fields);
        }
        var indices = new int[fields * fields * 6];
        for (var i = 0; i < fields * fields; i++)
        {
            var at = i / fields * side + i % fields;
            int[] corners = [at, at + side, at + 1, at + 1, at + side, at + side + 1];
            corners.CopyTo(indices, i * 6);
        }
        return new Mesh { Name = "town", Vertices = vertices, Normals = vertices, Indices = indices };
    }
}

using System.Numerics;
using System.Runtime.CompilerServices;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Lets solids that were built from flat faces look round.</summary>
// AggressiveOptimization, as in MeshBuilder: most meshes are made in the first second.
internal static class Smoothing
{
    /// <summary>For metal and wood: rounds what is turned on a lathe, and leaves chamfers their edges.</summary>
    public const float Hard = 40;

    /// <summary>For cloth, leather and skin.</summary>
    public const float Soft = 50;

    /// <summary>Steps to a unit of length: corners within one step of each other are at the same place.</summary>
    private const float Steps = 50000;

    /// <summary>Blends the normals of flat faces that meet at less than an angle, so that only sharper edges show. Vertices that are equal then become one.</summary>
    /// <param name="crease">In degrees.</param>
    /// <param name="isFaceted">By vertex: true for faces that keep all their edges.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Mesh Smooth(this Mesh mesh, float crease, bool[]? isFaceted = null)
    {
        const int Taken = int.MaxValue;
        var least = MathF.Cos(crease * Angles.ToRadians);
        var (corners, faces) = (mesh.Indices, mesh.Normals);
        var (shares, nexts) = (Shares(mesh), AtSamePlace(mesh));
        var (kept, normals, count) = (new int[corners.Length], new Vector3[corners.Length], 0);
        var (indices, joined) = (new int[corners.Length], new int[corners.Length]);
        Array.Fill(indices, -1);
        for (var first = 0; first < corners.Length; first++)
        {
            var start = count;
            for (var corner = first; corner >= 0; corner = nexts[corner])
            {
                if (indices[corner] >= 0)
                    continue;

                // All faces that soft edges join to this one.
                var (sum, size) = (shares[corner], 1);
                (joined[0], indices[corner]) = (corner, Taken);
                for (var i = 0; i < size && isFaceted?[corners[corner]] != true; i++)
                {
                    for (var other = first; other >= 0; other = nexts[other])
                    {
                        if (indices[other] >= 0 || isFaceted?[corners[other]] == true || Vector3.Dot(faces[corners[joined[i]]], faces[corners[other]]) < least)
                            continue;
                        sum += shares[other];
                        (joined[size++], indices[other]) = (other, Taken);
                    }
                }

                var normal = Vector3.Normalize(sum);
                for (var i = 0; i < size; i++)
                {
                    var (vertex, same) = (corners[joined[i]], start);
                    while (same < count && (Vector3.DistanceSquared(normals[same], normal) > 1e-8f || !AreAlike(mesh, kept[same], vertex)))
                        same++;
                    if (same == count)
                        (kept[count], normals[count++]) = (vertex, normal);
                    indices[joined[i]] = same;
                }
            }
        }
        Array.Resize(ref kept, count);
        return new Mesh
        {
            Name = mesh.Name,
            Vertices = Pick(mesh.Vertices, kept)!,
            Normals = normals[..count],
            Uvs = Pick(mesh.Uvs, kept),
            Colors = Pick(mesh.Colors, kept),
            Weights = Pick(mesh.Weights, kept),
            Indices = indices,
            Parts = mesh.Parts,
            BindPoses = mesh.BindPoses,
        };
    }

    /// <summary>How much the face of each corner counts there: by its size, so that a narrow face hardly bends the broad one beside it, and by its angle.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Vector3[] Shares(Mesh mesh)
    {
        var shares = new Vector3[mesh.Indices.Length];
        for (var i = 0; i < shares.Length; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]]);
            var (ab, bc, ca) = (Vector3.Normalize(b - a), Vector3.Normalize(c - b), Vector3.Normalize(a - c));
            var normal = mesh.Normals[mesh.Indices[i]] * Vector3.Cross(b - a, c - a).Length();
            shares[i] = normal * MathF.Acos(Math.Clamp(-Vector3.Dot(ab, ca), -1, 1));
            shares[i + 1] = normal * MathF.Acos(Math.Clamp(-Vector3.Dot(ab, bc), -1, 1));
            shares[i + 2] = normal * MathF.Acos(Math.Clamp(-Vector3.Dot(bc, ca), -1, 1));
        }
        return shares;
    }

    /// <returns>For each corner the next one at the same place, or -1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static int[] AtSamePlace(Mesh mesh)
    {
        var nexts = new int[mesh.Indices.Length];
        var places = new Vector3[nexts.Length];
        var table = new int[BitOperations.RoundUpToPowerOf2((uint)nexts.Length * 2 + 1)];
        for (var i = 0; i < nexts.Length; i++)
        {
            var place = mesh.Vertices[mesh.Indices[i]] * Steps;
            var (x, y, z) = ((int)MathF.Round(place.X), (int)MathF.Round(place.Y), (int)MathF.Round(place.Z));
            places[i] = new(x, y, z);
            var slot = (x * 73856093 ^ y * 19349663 ^ z * 83492791) & table.Length - 1;
            while (table[slot] != 0 && places[table[slot] - 1] != places[i])
                slot = slot + 1 & table.Length - 1;
            if (table[slot] != 0)
                nexts[table[slot] - 1] = i;
            (table[slot], nexts[i]) = (i + 1, -1);
        }
        return nexts;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool AreAlike(Mesh mesh, int a, int b) =>
        a == b || mesh.Colors?[a] == mesh.Colors?[b] && mesh.Uvs?[a] == mesh.Uvs?[b] && mesh.Weights?[a] == mesh.Weights?[b];

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static T[]? Pick<T>(T[]? all, int[] kept)
    {
        if (all == null)
            return null;
        var some = new T[kept.Length];
        for (var i = 0; i < some.Length; i++)
            some[i] = all[kept[i]];
        return some;
    }
}

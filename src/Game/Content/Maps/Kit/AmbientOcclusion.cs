using System.Numerics;
using System.Runtime.CompilerServices;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Bakes ambient occlusion into the vertex colours, from a map of the highest surface at each spot.</summary>
internal sealed class AmbientOcclusion
{
    private const float Cell = 1.5f;
    private const int Half = 170;
    private const int Side = Half * 2;

    private static readonly (float X, float Z, float Reach)[] Around =
        [.. Enumerable.Range(0, 12).Select(i => (MathF.Cos(i * 2.4f), MathF.Sin(i * 2.4f), 1.6f + i * 0.55f))];

    private readonly float[] _top = new float[Side * Side];

    public AmbientOcclusion(MapPiece[] pieces)
    {
        Array.Fill(_top, float.MinValue);
        foreach (var piece in pieces)
        {
            if (piece.IsSeeThrough)
                continue;
            var mesh = piece.Mesh;
            var points = mesh.Vertices;
            for (var i = 0; i + 2 < mesh.Indices.Length; i += 3)
            {
                var at = mesh.Indices[i];
                if (mesh.Normals[at].Y > 0.25f)
                    Cover(points[at], points[mesh.Indices[i + 1]], points[mesh.Indices[i + 2]]);
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Bake(Mesh mesh)
    {
        var colors = mesh.Colors!;
        for (var i = 0; i < colors.Length; i++)
        {
            var from = mesh.Vertices[i] + mesh.Normals[i] * 0.8f;
            if (MathF.Abs(from.X) > Half * Cell || MathF.Abs(from.Z) > Half * Cell)
                continue;
            var hidden = 0f;
            foreach (var (x, z, reach) in Around)
            {
                var top = Top(from.X + x * reach, from.Z + z * reach);
                hidden += Math.Clamp((top - from.Y) / (reach + 1), 0, 1);
            }
            colors[i] *= 1 - 0.62f * hidden / Around.Length;
        }
    }

    private float Top(float x, float z)
    {
        var (column, row) = Spot(x, z);
        return (uint)column < Side && (uint)row < Side ? _top[row * Side + column] : float.MinValue;
    }

    private static (int Column, int Row) Spot(float x, float z) =>
        ((int)MathF.Floor(x / Cell) + Half, (int)MathF.Floor(z / Cell) + Half);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Cover(Vector3 a, Vector3 b, Vector3 c)
    {
        var (fromColumn, fromRow) = Spot(MathF.Min(a.X, MathF.Min(b.X, c.X)), MathF.Min(a.Z, MathF.Min(b.Z, c.Z)));
        var (toColumn, toRow) = Spot(MathF.Max(a.X, MathF.Max(b.X, c.X)), MathF.Max(a.Z, MathF.Max(b.Z, c.Z)));
        if (toColumn < 0 || toRow < 0 || fromColumn >= Side || fromRow >= Side)
            return;
        var height = (a.Y + b.Y + c.Y) / 3;
        var area = Cross(a, b, c);
        var isSmall = toColumn - fromColumn < 2 && toRow - fromRow < 2;
        for (var row = Math.Max(fromRow, 0); row <= Math.Min(toRow, Side - 1); row++)
        {
            for (var column = Math.Max(fromColumn, 0); column <= Math.Min(toColumn, Side - 1); column++)
            {
                if (!isSmall)
                {
                    var p = new Vector3((column - Half + 0.5f) * Cell, 0, (row - Half + 0.5f) * Cell);
                    if (Cross(a, b, p) * area < 0 || Cross(b, c, p) * area < 0 || Cross(c, a, p) * area < 0)
                        continue;
                }
                ref var top = ref _top[row * Side + column];
                top = MathF.Max(top, height);
            }
        }
    }

    private static float Cross(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Z - a.Z) - (b.Z - a.Z) * (c.X - a.X);
}

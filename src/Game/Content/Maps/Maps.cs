using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The maps of duels and missions, as scenes that are loaded additively, beside the match scene.</summary>
public static partial class Maps
{
    public const int Desert = Main.DESERT_LEVEL;
    public const int Snow = Main.SNOW_LEVEL;
    public const int Industry = Main.INDUSTRY_LEVEL;
    public const int Ruins = Main.RUINS_LEVEL;
    public const int Downtown = Main.DOWNTOWN_LEVEL;
    public const int Mission = Main.MISSION_LEVEL_1;

    private static readonly Lock Building = new();

    // Only the latest map is kept: maps are large, and quickly made again.
    private static (Func<bool, Landscape>? Make, bool IsRich, Landscape Landscape) _latest;

    public static void Define(Scenes scenes)
    {
        foreach (var level in Levels.All)
        {
            if (level.Scene is not { } name)
                continue;
            Add(name, level.Id, isRich: true);
            if (level.Areas != null)
                Add($"{name}_low", level.Id, isRich: false);
        }

        void Add(string name, int id, bool isRich) => scenes.Define(name, scene => MapScene.Build(scene, Get(id, isRich)), () => Get(id, isRich));
    }

    /// <summary>Height of what one stands on at a spot: ground, roofs and ledges.</summary>
    /// <param name="below">Looks for the highest surface under this height, for spots with a roof above.</param>
    public static float GroundHeight(int environmentId, float x, float z, float below = 400) => RaycasterOf(environmentId).Ground(x, z, below);

    public static bool HasLineOfSight(int environmentId, Vector3 from, Vector3 to) => RaycasterOf(environmentId).HasLineOfSight(from, to);

    public static bool IsFreeOfLeaves(int environmentId, Vector3 from, Vector3 to) => RaycasterOf(environmentId).IsFreeOfLeaves(from, to);

    /// <returns>How far one gets from one point to another before a wall or the ground; the whole way if nothing is there.</returns>
    public static float FreeWay(int environmentId, Vector3 from, Vector3 to)
    {
        var length = Vector3.Distance(from, to);
        return RaycasterOf(environmentId).Cast(new Ray(from, (to - from) / length), length);
    }

    private static MapRaycaster RaycasterOf(int environmentId)
    {
        lock (Building)
        {
            // Both variants of a map have the same ground.
            var isRich = _latest.Make != Levels.Of(environmentId).Landscape || _latest.IsRich;
            return Get(environmentId, isRich).Raycaster;
        }
    }

    /// <summary>The yaw closest to this one with which a falling body finds ground under it, not an edge.</summary>
    /// <param name="head">How far from the feet the head comes to lie.</param>
    public static float YawToFall(int environmentId, Vector3 place, float yaw, float head)
    {
        foreach (var turn in (ReadOnlySpan<float>)[0, 30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180])
        {
            if (IsLevel(yaw + turn, 0.45f) && IsLevel(yaw + turn, 0.75f) && IsLevel(yaw + turn, 1))
                return yaw + turn;
        }
        return yaw;

        bool IsLevel(float way, float share)
        {
            var (sine, cosine) = MathF.SinCos(way * Angles.ToRadians);
            var ground = GroundHeight(environmentId, place.X + sine * head * share, place.Z + cosine * head * share, place.Y + 1);
            return MathF.Abs(ground - place.Y) < 0.4f;
        }
    }

    /// <summary>The finished landscape, built now unless it is the latest one. Any thread may call this.</summary>
    internal static Landscape Get(int environmentId, bool isRich)
    {
        var make = Levels.Of(environmentId).Landscape;
        lock (Building)
        {
            if (_latest.Make != make || _latest.IsRich != isRich)
                _latest = (make, isRich, make(isRich));
            return _latest.Landscape;
        }
    }

    /// <summary>Drops the map, for a new window: once drawn, its normals and colours are only in the old window's GPU memory.</summary>
    public static void Forget()
    {
        lock (Building)
            _latest = default;
    }
}

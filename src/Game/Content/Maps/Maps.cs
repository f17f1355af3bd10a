using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The landscapes of the duels and missions, as scenes that join the match scene.</summary>
public static partial class Maps
{
    public const int Desert = 0;
    public const int Snow = 1;
    public const int Industry = 3;
    public const int Ruins = 4;
    public const int Downtown = 5;
    public const int Mission = 6;

    /// <summary>How tall a standing soldier is; whatever people use is built to this measure.</summary>
    public const float SoldierHeight = 1.9f;

    private static readonly Lock Building = new();

    // One map at a time: they are large, and quickly made again.
    private static (int Map, bool IsRich, Landscape Landscape) _latest = (-1, false, null!);

    private static readonly (string Scene, int Map, bool IsRich)[] SceneTable =
    [
        ("desert", Desert, true), ("desert_low", Desert, false),
        ("snow", Snow, true), ("snow_low", Snow, false),
        ("industry", Industry, true), ("industry_low", Industry, false),
        ("ruins", Ruins, true), ("ruins_low", Ruins, false),
        ("downtown", Downtown, true), ("downtown_low", Downtown, false),
        ("MissionIndustry", Industry, true),
    ];

    public static void Define(Scenes scenes)
    {
        foreach (var (name, map, isRich) in SceneTable)
            scenes.Define(name, scene => MapScene.Build(scene, Get(map, isRich)), () => Get(map, isRich));
    }

    /// <summary>Height of what one stands on at a spot: ground, roofs and ledges.</summary>
    /// <param name="below">Looks for the highest surface under this height, for spots with a roof above.</param>
    public static float GroundHeight(int environmentId, float x, float z, float below = 400)
    {
        lock (Building)
        {
            // Both variants of a map have the same ground.
            var isRich = _latest.Map != MapOf(environmentId) || _latest.IsRich;
            return Get(environmentId, isRich).Relief.Ground(x, z, below);
        }
    }

    /// <summary>The finished landscape; the first to ask has it built, from whatever thread.</summary>
    internal static Landscape Get(int environmentId, bool isRich)
    {
        var map = MapOf(environmentId);
        lock (Building)
        {
            if (_latest.Map != map || _latest.IsRich != isRich)
                _latest = (map, isRich, Make(map, isRich));
            return _latest.Landscape;
        }
    }

    private static int MapOf(int environmentId) => environmentId switch
    {
        Mission => Industry,
        Main.HARBOUR_LEVEL => Desert,
        _ => environmentId,
    };

    internal static Landscape Make(int map, bool isRich) => map switch
    {
        Desert => DesertMap.Make(isRich),
        Snow => SnowMap.Make(isRich),
        Industry => IndustryMap.Make(isRich),
        Ruins => RuinsMap.Make(isRich),
        Downtown => DowntownMap.Make(isRich),
        _ => throw new ArgumentOutOfRangeException(nameof(map), map, "There is no such map."),
    };
}

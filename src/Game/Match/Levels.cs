using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Every level there is, in one table.</summary>
public static class Levels
{
    public static readonly Level[] All =
    [
        new(Main.DESERT_LEVEL, "Desert", "DESERT_LEVEL")
        {
            Scene = "desert",
            Thumbnail = MapThumbnails.Desert,
            Near = SpawnTables.DesertNear,
            Far = SpawnTables.DesertFar,
            // This map and the harbour were tagged before the order of the words was settled.
            SpawnTag = "Dessert_{1}_{0}",
            Areas = new("DESERT", "desertAreaSequenceCounter",
                new(-90, 130, -200, 280),
                new(-40, 55, -130, 170),
                [new(70, 130, 0, 200), new(30, 70, -35, 150), new(-10, 30, -78, 112), new(-50, -10, -130, 55), new(-130, -50, -200, 10)],
                [2, 0, 4, 3, 1, 0, 2, 4, 1, 3, 0, 2, 1, 3, 4]),
            LockPlanes = match => ref match.desertLockPlanes,
            FirstSideYaws = [20, 30, 13, 26, 8, 18, 345, 355, 327, 340],
            SecondSideYaws = [141, 151, 156, 166, 160, 170, 183, 194, 197, 210],
            Edges = (new(-156, 4, 140), new(165, -3, 140)),
            Fog = new(FogKind.Linear, Color.FromBytes(208, 199, 168), Color.FromBytes(131, 124, 109), 50, 450, 0.01f),
            GunLights = [Color.FromHex("ffe9c6")],
            ThermalGrey = 0.1f,
            Sound = Sounds.Desert,
            Ambience = match => match.sound_ambience_desertnormal,
            Dust = Color.FromHex("F6D6A6"),
            Neighbours = Neighbours.Village,
        },
        new(Main.SNOW_LEVEL, "Snow", "SNOW_LEVEL")
        {
            Name = "Mountain",
            Scene = "snow",
            Thumbnail = MapThumbnails.Snow,
            Landscape = SnowMap.Make,
            Near = SpawnTables.SnowNear,
            Far = SpawnTables.SnowFar,
            SpawnTag = "Snow_{0}_{1}",
            SpawnPoints = main => ref main.snowSpawnPoints,
            Areas = new("SNOW", "snowAreaSequenceCounter",
                new(-106, 114, -377, 400),
                new(-20, 50, -52, 280),
                [new(-106, -60, -490, 90), new(-60, -20, -164, 115), new(-20, 20, -30, 180), new(20, 65, 6, 285), new(65, 114, 70, 430)],
                [2, 3, 1, 0, 4, 3, 1, 4, 0, 2, 4, 0, 2, 3, 1]),
            LockPlanes = match => ref match.snowLockPlanes,
            FirstSideYaws = [320, 350, 330, 350, -4, 8, 0, 20, 45, 55],
            SecondSideYaws = [197, 230, 190, 210, 170, 180, 145, 170, 125, 135],
            CameraHeight = 15,
            CameraDepth = 80,
            Edges = (new(-151, 98, 97), new(152, 98, 97)),
            Fog = new(FogKind.Linear, Color.White, Color.FromBytes(186, 186, 186), 20, 400, 0.02f),
            GunLights = [Color.FromHex("dcebff")],
            ScopeColor = Color.FromHex("5abd87"),
            CrosshairColor = Color.Black,
            Sound = Sounds.Snow,
            Ambience = match => match.sound_mountain_ambience,
            Dust = Color.FromHex("A3B0C2"),
            Neighbours = Neighbours.Wilderness,
        },
        // Has no landscape of its own.
        new(Main.HARBOUR_LEVEL, "Desert", "HARBOUR_LEVEL")
        {
            Name = "Harbour",
            CameraHeight = 20,
            Edges = (new(-302, 98, 97), new(352, 98, 97)),
            Fog = new(FogKind.Exponential, Color.FromBytes(174, 218, 223), Color.FromBytes(174, 218, 223), 300, 600, 0.0005f),
            Sound = Sounds.Harbour,
            Neighbours = Neighbours.Port,
        },
        new(Main.INDUSTRY_LEVEL, "Industry", "INDUSTRY_LEVEL")
        {
            Scene = "industry",
            Thumbnail = MapThumbnails.Industry,
            Landscape = IndustryMap.Make,
            Impact = Sounds.ImpactMetal,
            Near = SpawnTables.IndustryNear,
            Far = SpawnTables.IndustryFar,
            SpawnTag = "Industry_{0}_{1}",
            SpawnPoints = main => ref main.industrySpawnPoints,
            Areas = new("INDUSTRY", "industryAreaSequenceCounter",
                new(-101, 56, -170, 250),
                new(-50, 5, -130, 170),
                [new(-118, -18, -75, 105), new(-50, 20, -75, 195), new(0, 70, -25, 215), new(18, 118, 0, 320)],
                [2, 3, 1, 0, 1, 0, 2, 3, 0, 2, 3, 1]),
            LockPlanes = match => ref match.industryLockPlanes,
            FirstSideYaws = [335, 345, 336, 346, -5, 6, 0, 15],
            SecondSideYaws = [197, 203, 186, 203, 169, 183, 154, 171],
            CameraHeight = 20,
            Edges = (new(-243, 4, -41), new(37, -3, -54)),
            Fog = new(FogKind.Linear, Color.FromBytes(233, 228, 174), Color.FromBytes(111, 116, 146), 40, 500, 0.004334f),
            GunLights = [Color.FromHex("f6f2d2")],
            ScopeColor = null,
            ThermalGrey = 0.1f,
            Sound = Sounds.Industry,
            Ambience = match => match.sound_ambience_desertnormal,
            Dust = Color.FromHex("DCC9AC"),
            Neighbours = Neighbours.Port,
        },
        new(Main.RUINS_LEVEL, "Ruins", "RUINS_LEVEL")
        {
            Scene = "ruins",
            Thumbnail = MapThumbnails.Ruins,
            Landscape = RuinsMap.Make,
            Impact = Sounds.ImpactStone,
            Near = SpawnTables.RuinsNear,
            Far = SpawnTables.RuinsFar,
            SpawnTag = "Ruins_{0}_{1}",
            SpawnPoints = main => ref main.ruinsSpawnPoints,
            Areas = new("RUINS", "ruinsAreaSequenceCounter",
                new(-105, 70, -200, 225),
                new(-50, 20, -110, 150),
                [new(-106, -30, -178, 85), new(-50, 20, -110, 130), new(0, 60, -100, 170), new(20, 107, -80, 260)],
                [2, 1, 3, 0, 1, 3, 0, 2, 0, 2, 1, 3]),
            LockPlanes = match => ref match.ruinsLockPlanes,
            FirstSideYaws = [323, 335, 339, 350, 350, 359, 5, 20],
            SecondSideYaws = [193, 214, 194, 209, 167, 187, 155, 175],
            CameraHeight = 20,
            Edges = (new(-243, 4, -41), new(37, -3, -54)),
            Fog = new(FogKind.Linear, Color.FromBytes(193, 168, 122), Color.FromBytes(96, 88, 84), 30, 450, 0.02f),
            GunLights = [Color.FromHex("ffdcb8")],
            ScopeColor = null,
            Sound = Sounds.Ruins,
            Ambience = match => match.sound_mountain_ambience,
            Dust = Color.FromHex("F0CBAC"),
            Neighbours = Neighbours.Village,
        },
        new(Main.DOWNTOWN_LEVEL, "Downtown", "DOWNTOWN_LEVEL")
        {
            Scene = "downtown",
            Thumbnail = MapThumbnails.Downtown,
            Landscape = DowntownMap.Make,
            Impact = Sounds.ImpactStone,
            Near = SpawnTables.DowntownNear,
            Far = SpawnTables.DowntownFar,
            SpawnTag = "Downtown_{0}_{1}",
            SpawnPoints = main => ref main.downTownSpawnPoints,
            Areas = new("DOWNTOWN", "downtownAreaSequenceCounter",
                new(-131, 66, -250, 230),
                new(-70, 15, -150, 150),
                [new(-131, -80, -225, 31), new(-80, -40, -150, 85), new(-40, 0, -90, 135), new(-10, 30, -60, 178), new(0, 66, -12, 188)],
                [2, 1, 4, 3, 0, 1, 4, 3, 0, 2, 0, 2, 3, 1, 4]),
            LockPlanes = match => ref match.downTownLockPlanes,
            FirstSideYaws = [316, 331, 332, 344, 342, 352, 0, 14, 3, 15],
            SecondSideYaws = [208, 223, 194, 208, 174, 195, 161, 187, 157, 176],
            CameraHeight = 20,
            Edges = (new(-243, 4, -41), new(37, -3, -54)),
            Fog = new(FogKind.Linear, Color.FromBytes(217, 217, 217), Color.FromBytes(202, 208, 255), 120, 500, 0.01f)
            {
                StartWithHelp = 100,
                StartWithMostHelp = 80,
            },
            GunLights = [Color.FromHex("e6eeff")],
            // Pure red is as dark as the walls in shadow.
            ScopeColor = Color.FromHex("ff9c8a"),
            Sound = Sounds.Downtown,
            Ambience = match => match.sound_mountain_ambience,
            Neighbours = Neighbours.City,
        },
        // The campaign's missions take place on the industrial map.
        new(Main.MISSION_LEVEL_1, "Industry", "INDUSTRY_LEVEL")
        {
            Scene = "MissionIndustry",
            Landscape = IndustryMap.Make,
            GunLights = [Color.FromHex("f6f2d2")],
            Sound = Sounds.Industry,
            Impact = Sounds.ImpactMetal,
            Dust = Color.FromHex("DCC9AC"),
        },
    ];

    /// <summary>The levels that duels are played on.</summary>
    public static readonly Level[] Duels = [.. All.Where(level => level.Areas != null)];

    private static readonly Level Unknown = new(-1, "Desert", "") { Sound = Sounds.Desert };

    /// <summary>An id can come from another device or an old file: an unknown one gets a level without duels.</summary>
    public static Level Of(int id)
    {
        foreach (var level in All)
        {
            if (level.Id == id)
                return level;
        }
        return Unknown;
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The bots of Glory: their names, their strength, and when they join a room.</summary>
public static class COrvikCollectionOfBots
{
    // Name, rank number, lifetime kills, and the seconds from one kill to the next.
    private static readonly (string Name, int Rank, int Kills, int Fastest, int Slowest)[] Table =
    [
        ("Rook", 1, 14, 32, 68), ("mila_k", 2, 31, 29, 63), ("Sgt.Pepperoni", 2, 27, 34, 72), ("Osprey", 3, 66, 27, 58),
        ("fjord77", 3, 58, 28, 61), ("NightHeron", 4, 92, 26, 56), ("Tobias", 4, 81, 27, 63), ("quietbee", 5, 140, 23, 54),
        ("Larkspur", 5, 123, 25, 53), ("DustyBoots", 6, 177, 22, 52), ("ivo", 6, 169, 23, 50), ("Kestrel9", 7, 236, 21, 50),
        ("Marisol", 7, 221, 22, 49), ("PineMarten", 8, 301, 20, 47), ("stillwater", 9, 388, 19, 46), ("Bram", 9, 364, 20, 45),
        ("hanako", 10, 455, 18, 44), ("GreyWolf_", 11, 540, 17, 43), ("Juniper", 12, 618, 17, 41), ("lowtide", 13, 733, 16, 40),
        ("Old Harbour", 14, 861, 16, 40), ("Zephyr", 16, 1104, 15, 38), ("anouk", 17, 1290, 15, 37), ("Corvus", 19, 1675, 14, 35),
    ];

    private static readonly float[][] Waits =
    [
        [0.4f, 0.9f, 1.6f, 0.7f, 2.1f, 0.5f, 1.2f], [1.3f, 0.3f, 0.8f, 1.9f, 0.6f, 1.4f, 0.9f], [0.7f, 1.8f, 0.4f, 0.5f, 1.1f, 2.2f, 0.6f],
    ];

    private static readonly string[] SpareNames =
    [
        "ACORN_12", "AMBER_07", "ANVIL", "ATLAS_88", "BADGER_3", "BASALT", "BEACON_41", "BIRCH_19", "BISON_5", "BLIZZARD", "BRAMBLE_8", "CANYON_22",
        "CEDAR_64", "CINDER", "COBALT_9", "COMET_31", "CONDOR_6", "COPPER_77", "DAGGER_2", "DELTA_15", "DRIFTER", "EMBER_50", "FALCON_11", "FLINT_4",
        "FOXGLOVE", "FROST_28", "GARNET_7", "GLACIER_1", "GRANITE", "HARRIER_9", "HAZEL_36", "HERON_20", "INDIGO_5", "IRONWOOD", "JACKAL_13", "JASPER_8",
        "LANTERN", "LICHEN_44", "LYNX_17", "MAGPIE_6", "MERIDIAN", "NETTLE_29", "OBSIDIAN", "ORBIT_73", "PUMICE_2", "QUARRY_10", "RAVEN_55", "SABLE_21",
        "SPRUCE_3", "TALON_39", "TUNDRA", "WILLOW_16",
    ];

    public static readonly List<COrvikGloryModeBotPlayerInfo> botPlayers = [.. Table.Select((bot, number) => new COrvikGloryModeBotPlayerInfo
    {
        nickName = bot.Name,
        botID = $"bot{number + 1:00}",
        levelNumber = bot.Rank,
        kills = bot.Kills,
        minBotTime = bot.Fastest,
        maxBotTime = bot.Slowest,
    })];

    private static RandomSource Random => World.Current.Random;

    /// <summary>Picks a room's bots and the pace of their arrival.</summary>
    public static COrvikGloryBots Pick(int count)
    {
        var bots = new COrvikGloryBots
        {
            botTimePreset = [.. Any(Waits).Select(seconds => new COrvikBotsTimer { timer = seconds })],
            killSeed = Random.Range(0, int.MaxValue),
        };
        for (var i = 0; i < count; i++)
        {
            var info = GetRandomBot([.. bots.botPlayers.Select(bot => bot.m_playerID)]);
            // Otherwise the kill times of the bot's last match would be sent to the room.
            info.killTimes = [];
            bots.botPlayers.Add(new()
            {
                m_botInfo = info,
                m_isBot = true,
                levelLoaded = true,
                m_playerID = info.botID,
                m_name = NameFor(info, bots.botPlayers),
            });
        }
        return bots;
    }

    public static COrvikGloryModeBotPlayerInfo GetRandomBot(List<string> a_AlreadyGeneratedBotIDs) =>
        Any([.. botPlayers.Where(bot => !a_AlreadyGeneratedBotIDs.Contains(bot.botID))]);

    /// <summary>Remembers a bot's name, so that the next room has other names.</summary>
    internal static void Remember(int place, string name) => Stored.SetString(PlaceKey(place), name);

    private static string NameFor(COrvikGloryModeBotPlayerInfo bot, List<COrvikGloryModePlayer> others)
    {
        var taken = others.Select(other => other.m_name)
            .Concat(Enumerable.Range(0, RoomSetup.MaxSeats - 1).Select(place => Stored.GetString(PlaceKey(place))))
            .ToHashSet();
        return taken.Contains(bot.nickName) ? Any([.. SpareNames.Where(name => !taken.Contains(name))]) : bot.nickName;
    }

    private static string PlaceKey(int place) => $"PreviousBotName_{place}";

    private static T Any<T>(T[] items) => items[Random.Range(0, items.Length)];
}

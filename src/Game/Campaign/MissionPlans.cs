using static Vostrel.Game.CMissionGameManager.TypeOfGame;
using static Vostrel.Game.MissionRole;

namespace Vostrel.Game;

/// <summary>
/// The missions of the campaign. Each asks for one thing more than the last: a clear shot, the right man, a second man, a brief opening.
/// A target who digs in takes any hostages along, and they end up in front of him. One who tries to escape takes far longer to get away
/// than a careful player takes to find him.
/// Where several hits are needed, each has to be on a different man: the wounded hide, and the others stop where they can be seen.
/// </summary>
internal static class MissionPlans
{
    private static readonly Waypoint[] BehindSignalHouse = [new(14, 201), new(14, 201.4f), new(14, 205)];
    private static readonly Waypoint[] BehindWestStack = [new(-63, 174.1f), new(-63, 178)];
    private static readonly Waypoint[] BehindEastStack = [new(35, 174.1f), new(35, 178)];
    private static readonly Waypoint[] BehindFrontStack = [new(59, 168.1f), new(59, 171)];

    /// <summary>Hideout of the targets on the quay: round a container, to its back.</summary>
    private static readonly Waypoint[] BehindContainer = [new(-15, 150.5f), new(-7.5f, 157), new(-7.5f, 162.4f), new(-13.8f, 162.8f)];

    public static readonly MissionPlan[] All =
    [
        new(Describe(0, KILLS, 0, 1), new(-20, 20, 42), new(9, -8), 17,
            Target(new(-48, 149, 14), new(-28, 147, 10), new(-4, 150, 12), new(28, 147, 8), new(70, 149, 6), new(124, 150))),

        new(Describe(1, KILLS, 0, 1), new(-34, 15, 58), new(8, 16), 18,
            Target(new(8, 150, 12), new(-10, 147, 8), new(-34, 150, 12), new(-70, 148, 6), new(-124, 150)),
            Worker(0, new(-14, 146, 20), new(14, 145, 9), new(34, 152)),
            Worker(1, new(16, 146, 9), new(-6, 150, 14), new(-30, 152)),
            Worker(0, new(-30, 151, 30), new(-44, 148, 20), new(-60, 153)),
            Worker(1, new(30, 148, 12), new(22, 151, 30), new(48, 153))) { Lighting = MissionLighting.Morning },

        new(Describe(2, TIMER, 40, 2), new(34, 30, 48), new(12, -12), 18,
            new MissionRole(CMissionNPC.TypeOfNPC.ENEMY_TARGET, new(4, 147, 12), new(18, 150, 10), new(6, 152, 16), new(-8, 149)) { DigsIn = true, Hideout = BehindContainer },
            Sniper(13, 194.5f, 16, 196, BehindSignalHouse),
            Sniper(35, 173, 36.5f, 173, BehindEastStack),
            Worker(1, new(44, 149, 14), new(60, 147, 10), new(84, 152))),

        new(Describe(3, KILLS, 0, 1), new(28, 13, 62), new(7, -4), 17,
            Target(new(34, 149, 10), new(14, 149, 8), new(-14, 148, 10), new(-52, 149, 6), new(-124, 150)),
            Hostage(new(32.4f, 147.4f, 10), new(12.4f, 147.4f, 8), new(-15.6f, 146.4f, 10), new(-53.6f, 147.4f, 6), new(-70, 152)),
            Hostage(new(36.2f, 150.4f, 10), new(16.2f, 150.4f, 8), new(-11.8f, 149.6f, 10), new(-49.8f, 150.4f, 6), new(-30, 153))) { Lighting = MissionLighting.Morning },

        // Both carry a case, so both count. The one who is left stops for breath on the way, which gives time for a second shot.
        new(Describe(4, KILLS, 0, 2), new(0, 20, 40), new(8, 0), 18,
            Target(new(-14, 146, 26), new(-4, 146, 20), new(34, 149, 12), new(126, 151)) with { Stop = new(34, 149, 25), Hideout = BehindContainer },
            Target(new(-8, 148.5f, 26), new(-14, 148.5f, 20), new(-40, 150, 31), new(-126, 152)) with { Stop = new(-40, 150, 25), Hideout = BehindContainer },
            Worker(0, new(-10, 146, 24), new(0, 152, 30), new(24, 153)),
            Worker(1, new(22, 147, 12), new(8, 147.5f, 20), new(-22, 152))),

        new(Describe(5, TIMER, 55, 3), new(-40, 36, 46), new(14, 18), 18,
            new MissionRole(CMissionNPC.TypeOfNPC.ENEMY_TARGET, new(-6, 149, 12), new(10, 147, 12), new(-2, 150, 20), new(14, 152)) { DigsIn = true, Hideout = BehindContainer },
            Sniper(13, 194.5f, 11, 196, BehindSignalHouse),
            Sniper(-63, 173, -61.5f, 173, BehindWestStack),
            Sniper(59, 167, 57, 167, BehindFrontStack),
            Hostage(new(-8, 151.2f, 12), new(8, 149.2f, 12), new(-4, 152.2f, 20), new(12.8f, 151.3f)),
            Hostage(new(-4.4f, 147.4f, 12), new(11.6f, 145.4f, 12), new(-0.4f, 148.4f, 20), new(13.8f, 150.75f)),
            Worker(0, new(-34, 147, 16), new(-20, 149, 20), new(-54, 152))) { Lighting = MissionLighting.Evening },

        new(Describe(6, KILLS, 0, 1), new(4, 26, 0), new(8, 2), 15,
            Target(new(24, 157.5f, 7), new(6, 157.5f, 5), new(-16, 152.5f, 7), new(-58, 152, 4), new(-126, 150)) with { Pace = 1.5f },
            Worker(0, new(20, 149, 8), new(0, 148, 9), new(-32, 149, 9), new(-60, 150)),
            Worker(1, new(4, 151, 14), new(-22, 149, 12), new(-44, 148)),
            Worker(0, new(-12, 147, 9), new(14, 150, 12), new(36, 152)),
            Hostage(new(25.8f, 156, 7), new(7.8f, 156, 5), new(-14.2f, 151, 7), new(-56, 150.5f, 4), new(-72, 153)) with { Pace = 1.5f },
            Hostage(new(-28, 148, 60), new(-22, 147))),

        new(Describe(7, TIMER, 70, 4), new(-2, 42, 24), new(16, 0), 18,
            new MissionRole(CMissionNPC.TypeOfNPC.ENEMY_TARGET, new(10, 148, 9), new(-12, 149, 9), new(6, 150, 12), new(-6, 152)) { DigsIn = true, Hideout = BehindContainer },
            Target(new(-24, 150, 10), new(-2, 147, 9), new(22, 150, 9), new(60, 149, 5), new(126, 150)) with { Hideout = BehindContainer },
            Sniper(13, 194.5f, 16, 196, BehindSignalHouse),
            Sniper(-63, 173, -61.5f, 173, BehindWestStack),
            Sniper(35, 173, 36.5f, 173, BehindEastStack),
            Hostage(new(8.4f, 146.2f, 9), new(-13.6f, 147.2f, 9), new(4.4f, 148.2f, 12), new(-6.8f, 150.8f)),
            Hostage(new(-22, 151.6f, 10), new(0, 148.6f, 9), new(24, 151.6f, 9), new(-5.55f, 150.8f)),
            Worker(1, new(30, 147, 14), new(12, 153, 20), new(50, 153.5f)),
            Worker(0, new(-36, 148, 12), new(-16, 146, 16), new(-50, 152))) { Lighting = MissionLighting.Evening },
    ];

    /// <returns>Null when there is no such mission.</returns>
    public static MissionPlan? Of(int id) => Array.Find(All, plan => plan.Mission.MissionID == id);

    private static CMission Describe(int id, CMissionGameManager.TypeOfGame goal, float seconds, int hits) =>
        new(id, $"Mission_{id + 1}", $"Mission_{id + 1}_Text", goal, seconds, hits);
}

namespace Vostrel.Game;

// The daily missions, and the sets of three that make up a day. Each tier numbers its own missions; from 7 to 39, a number
// means the same task in all three tiers, harder in each.
public sealed partial class NewAchievements
{
    /// <summary>How many of the sets take turns: all but the last two.</summary>
    internal const int NumDays = 47;

    public static int TOTAL_ONE_GOLD_ACHV => Goals[TYPE_ONE_GOLD].Length;
    public static int TOTAL_TWO_GOLD_ACHV => Goals[TYPE_TWO_GOLD].Length;
    public static int TOTAL_THREE_GOLD_ACHV => Goals[TYPE_THREE_GOLD].Length;

    // For one gold.
    public const int NEWACHV_PLAY_1_DEATHMATCH = 0;
    public const int NEWACHV_WIN_1_DEATHMATCH = 1;
    public const int NEWACHV_GET_5_KILLS = 2;
    public const int NEWACHV_DOMINATE_A_MATCH = 3;
    public const int NEWACHV_PLAY_5_DEATHMATCH = 4;
    public const int NEWACHV_WIN_3_DEATHMATCHES = 5;
    public const int NEWACHV_PLAY_7_DEATHMATCHES = 6;
    public const int NEWACHV_USE_2_PILLS = 7;
    public const int NEWACHV_USE_2_THERMALS = 8;
    public const int NEWACHV_GET_4_HEAD_SHOT = 9;
    public const int NEWACHV_GET_1_HEART_SHOT = 10;
    public const int NEWACHV_GET_1_LUNGS_SHOT = 11;
    public const int NEWACHV_GET_4_PELVIS_SHOT = 12;
    public const int NEWACHV_GET_4_TORSO_SHOT = 13;
    public const int NEWACHV_GET_4_LIMBS_SHOT = 14;
    public const int NEWACHV_KILL_BEFORE_20_SECS = 15;
    public const int NEWACHV_KILL_WITH_PILL_ON = 16;
    public const int NEWACHV_KILL_WITH_THERMAL_ON = 17;
    public const int NEWACHV_KILL_WITH_HEAD_SHOT_2_TIMES = 18;
    public const int NEWACHV_KILL_WITH_HEART_SHOT_2_TIMES = 19;
    public const int NEWACHV_KILL_WITH_LUNGS_SHOT_2_TIMES = 20;
    public const int NEWACHV_KILL_WITH_PELVIS_SHOT_2_TIMES = 21;
    public const int NEWACHV_KILL_WITH_TORSO_SHOT_2_TIMES = 22;
    public const int NEWACHV_KILL_WITH_LIMBS_SHOT_2_TIMES = 23;
    public const int NEWACHV_SHARE_ON_FACEBOOK_2_TIMES = 24;
    public const int NEWACHV_GET_CONSECUTIVE_WIN_2_TIMES = 25;
    public const int NEWACHV_GET_KILL_WITHOUT_INJURY_2_TIMES = 26;
    public const int NEWACHV_GET_2_HEAD_SHOT_INAROW = 27;
    public const int NEWACHV_GET_2_HEART_SHOT_INAROW = 28;
    public const int NEWACHV_GET_2_LUNGS_SHOT_INAROW = 29;
    public const int NEWACHV_GET_2_PELVIS_SHOT_INAROW = 30;
    public const int NEWACHV_GET_2_TORSO_SHOT_INAROW = 31;
    public const int NEWACHV_GET_2_LIMBS_SHOT_INAROW = 32;
    public const int NEWACHV_REMATCH_ONCE = 33;
    public const int NEWACHV_REMATCH_TWICE = 34;
    public const int NEWACHV_WATCH_AD_TO_REFILL_ENERGY = 35;
    public const int NEWACHV_GET_2_SHOTS_200_PLUS_DISTANCE = 36;
    public const int NEWACHV_GET_2_SHOTS_250_PLUS_DISTANCE = 37;
    public const int NEWACHV_GET_2_SHOTS_PLUS_4_WIND = 38;
    public const int NEWACHV_GET_2_SHOTS_MINUS_4_WIND = 39;

    // For two gold.
    public const int NEWACHV_PLAY_10_DEATHMATCH = 0;
    public const int NEWACHV_WIN_6_DEATHMATCH = 1;
    public const int NEWACHV_GET_25_KILLS = 2;
    public const int NEWACHV_DOMINATE_3_MATCHES = 3;
    public const int NEWACHV_PLAY_7_DEATHMATCH = 4;
    public const int NEWACHV_GET_10_KILLS = 5;
    public const int NEWACHV_GET_15_KILLS = 6;
    public const int NEWACHV_USE_4_PILLS = 7;
    public const int NEWACHV_USE_4_THERMALS = 8;
    public const int NEWACHV_GET_10_HEAD_SHOT = 9;
    public const int NEWACHV_GET_2_HEART_SHOT = 10;
    public const int NEWACHV_GET_2_LUNGS_SHOT = 11;
    public const int NEWACHV_GET_10_PELVIS_SHOT = 12;
    public const int NEWACHV_GET_10_TORSO_SHOT = 13;
    public const int NEWACHV_GET_10_LIMBS_SHOT = 14;
    public const int NEWACHV_KILL_BEFORE_15_SECS = 15;
    public const int NEWACHV_KILL_WITH_PILL_ON_4_TIMES = 16;
    public const int NEWACHV_KILL_WITH_THERMAL_ON_4_TIMES = 17;
    public const int NEWACHV_KILL_WITH_HEAD_SHOT_4_TIMES = 18;
    public const int NEWACHV_KILL_WITH_HEART_SHOT_4_TIMES = 19;
    public const int NEWACHV_KILL_WITH_LUNGS_SHOT_4_TIMES = 20;
    public const int NEWACHV_KILL_WITH_PELVIS_SHOT_4_TIMES = 21;
    public const int NEWACHV_KILL_WITH_TORSO_SHOT_4_TIMES = 22;
    public const int NEWACHV_KILL_WITH_LIMBS_SHOT_4_TIMES = 23;
    public const int NEWACHV_SHARE_ON_FACEBOOK_4_TIMES = 24;
    public const int NEWACHV_GET_CONSECUTIVE_WIN_3_TIMES = 25;
    public const int NEWACHV_GET_KILL_WITHOUT_INJURY_4_TIMES = 26;
    public const int NEWACHV_GET_4_HEAD_SHOT_INAROW = 27;
    public const int NEWACHV_GET_4_HEART_SHOT_INAROW = 28;
    public const int NEWACHV_GET_4_LUNGS_SHOT_INAROW = 29;
    public const int NEWACHV_GET_4_PELVIS_SHOT_INAROW = 30;
    public const int NEWACHV_GET_4_TORSO_SHOT_INAROW = 31;
    public const int NEWACHV_GET_4_LIMBS_SHOT_INAROW = 32;
    public const int NEWACHV_REMATCH_3_TIMES = 33;
    public const int NEWACHV_REMATCH_4_TIMES = 34;
    public const int NEWACHV_WATCH_AD_TO_REFILL_ENERGY_3_TIMES = 35;
    public const int NEWACHV_GET_4_SHOTS_200_PLUS_DISTANCE = 36;
    public const int NEWACHV_GET_4_SHOTS_250_PLUS_DISTANCE = 37;
    public const int NEWACHV_GET_4_SHOTS_PLUS_4_WIND = 38;
    public const int NEWACHV_GET_4_SHOTS_MINUS_4_WIND = 39;

    // For three gold.
    public const int NEWACHV_PLAY_20_DEATHMATCH = 0;
    public const int NEWACHV_WIN_12_DEATHMATCH = 1;
    public const int NEWACHV_WIN_10_DEATHMATCH = 2;
    public const int NEWACHV_DOMINATE_5_MATCHES = 3;
    public const int NEWACHV_PLAY_25_DEATHMATCH = 4;
    public const int NEWACHV_GET_20_KILLS = 5;
    public const int NEWACHV_GET_30_KILLS = 6;
    public const int NEWACHV_USE_6_PILLS = 7;
    public const int NEWACHV_USE_6_THERMALS = 8;
    public const int NEWACHV_GET_20_HEAD_SHOT = 9;
    public const int NEWACHV_GET_3_HEART_SHOT = 10;
    public const int NEWACHV_GET_3_LUNGS_SHOT = 11;
    public const int NEWACHV_GET_20_PELVIS_SHOT = 12;
    public const int NEWACHV_GET_20_TORSO_SHOT = 13;
    public const int NEWACHV_GET_20_LIMBS_SHOT = 14;
    public const int NEWACHV_KILL_BEFORE_10_SECS = 15;
    public const int NEWACHV_KILL_WITH_PILL_ON_6_TIMES = 16;
    public const int NEWACHV_KILL_WITH_THERMAL_ON_6_TIMES = 17;
    public const int NEWACHV_KILL_WITH_HEAD_SHOT_6_TIMES = 18;
    public const int NEWACHV_KILL_WITH_HEART_SHOT_6_TIMES = 19;
    public const int NEWACHV_KILL_WITH_LUNGS_SHOT_6_TIMES = 20;
    public const int NEWACHV_KILL_WITH_PELVIS_SHOT_6_TIMES = 21;
    public const int NEWACHV_KILL_WITH_TORSO_SHOT_6_TIMES = 22;
    public const int NEWACHV_KILL_WITH_LIMBS_SHOT_6_TIMES = 23;
    public const int NEWACHV_SHARE_ON_FACEBOOK_6_TIMES = 24;
    public const int NEWACHV_GET_CONSECUTIVE_WIN_4_TIMES = 25;
    public const int NEWACHV_GET_KILL_WITHOUT_INJURY_6_TIMES = 26;
    public const int NEWACHV_GET_6_HEAD_SHOT_INAROW = 27;
    public const int NEWACHV_GET_6_HEART_SHOT_INAROW = 28;
    public const int NEWACHV_GET_6_LUNGS_SHOT_INAROW = 29;
    public const int NEWACHV_GET_6_PELVIS_SHOT_INAROW = 30;
    public const int NEWACHV_GET_6_TORSO_SHOT_INAROW = 31;
    public const int NEWACHV_GET_6_LIMBS_SHOT_INAROW = 32;
    public const int NEWACHV_REMATCH_5_TIMES = 33;
    public const int NEWACHV_REMATCH_6_TIMES = 34;
    public const int NEWACHV_WATCH_AD_TO_REFILL_ENERGY_5_TIMES = 35;
    public const int NEWACHV_GET_6_SHOTS_200_PLUS_DISTANCE = 36;
    public const int NEWACHV_GET_6_SHOTS_250_PLUS_DISTANCE = 37;
    public const int NEWACHV_GET_6_SHOTS_PLUS_4_WIND = 38;
    public const int NEWACHV_GET_6_SHOTS_MINUS_4_WIND = 39;
    public const int NEWACHV_USE_SKIN = 40;
    public const int NEWACHV_USE_MONOPOD = 41;
    public const int NEWACHV_UPGRADE_CLIP = 42;
    public const int NEWACHV_UPGRADE_BULLET = 43;
    public const int NEWACHV_USE_BIPOD = 44;
    public const int NEWACHV_UPGRADE_BARREL = 45;
    public const int NEWACHV_UPGRADE_SCOPE = 46;

    /// <summary>By tier and mission: how often it has to be done. 0 is done at the first time and has no counter; below 0, nothing counts.</summary>
    private static readonly int[][] Goals =
    [
        [0, 0, 5, 0, 5, 3, 7, 2, 2, 4, 1, 1, 4, 4, 4, 0, 0, 0, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 0, 2, 0, 2, 2, 2, 2],
        [10, 6, 5, 3, 7, 10, 15, 4, 4, 10, 2, 2, 10, 10, 10, 0, 4, 4, 4, -6, -6, 4, 4, 4, 4, 3, 4, 4, -4, -4, 4, 4, 4, 3, 4, 3, 4, 4, 4, 4],
        [20, 12, 10, 5, 25, 20, 30, 6, 6, 20, 3, 3, 20, 20, 20, 0, 6, 6, 6, -6, -6, 6, 6, 6, 6, 4, 6, 6, -6, -6, 6, 6, 6, 5, 6, 5, 6, 6, 6, 6, 0, 0, 0, 0, 0, 0, 0],
    ];

    /// <summary>
    /// By set and tier: the mission, its text, and the number in it, if any. None wants rematches, which the computer never gives.
    /// </summary>
    private static readonly (int Id, string Term, int Number)[][] Sets =
    [
        [(0, "Play X Death Match", 0), (14, "X Limb Shots", 10), (5, "Kills", 20)],
        [(7, "Use X Pills", 2), (1, "Win X Death Match", 6), (15, "Kill under", 10)],
        [(18, "head shot kills", 2), (8, "thermals", 4), (0, "Play X Matches", 20)],
        [(32, "X Limb Shots in a row", 2), (12, "X Pelvis Shots", 10), (25, "X Consecutive Wins", 4)],
        [(4, "Play X Matches", 5), (3, "dominate", 3), (9, "Headshots", 20)],
        [(27, "X Head Shots in a Row", 2), (26, "X Kills without Injury", 4), (1, "Wins", 12)],
        [(8, "thermals", 2), (15, "Kill under", 15), (32, "X Limb Shots in a row", 6)],
        [(22, "torso shot kills", 2), (17, "X Kills with Thermal Activated", 4), (10, "X Heart Shots", 3)],
        [(4, "Play X Matches", 5), (30, "X Pelvis Shots in a Row", 4), (26, "X Kills without Injury", 6)],
        [(16, "kill with pill on", 0), (11, "X Lung Shots", 2), (2, "Wins", 10)],
        [(24, "Share on Facebook Once", 0), (25, "X Consecutive Wins", 3), (40, "Use Skin", 0)],
        [(25, "X Consecutive Wins", 2), (13, "X Torso Shots", 10), (3, "dominate", 5)],
        [(3, "Dominate X Match", 0), (21, "Kill with X Pelvis Shots", 4), (41, "Use Monopod", 0)],
        [(26, "X Kills without Injury", 2), (32, "X Limb Shots in a row", 4), (42, "Upgrade Clip", 0)],
        [(15, "Kill under", 20), (10, "X Heart Shots", 2), (2, "Wins", 10)],
        [(2, "Kills", 5), (7, "Use X Pills", 4), (11, "X Lung Shots", 3)],
        [(30, "X Pelvis Shots in a Row", 2), (9, "Headshots", 10), (0, "Play X Matches", 20)],
        [(11, "Lung shot", 0), (31, "X Torso Shots in a row", 4), (15, "Kill under", 10)],
        [(17, "Kill with Thermal Activated", 0), (10, "X Heart Shots", 2), (43, "Upgrade Bullet", 0)],
        [(31, "X Torso Shots in a row", 2), (1, "Wins", 6), (27, "X Head Shots in a Row", 6)],
        [(21, "Kill with X Pelvis Shots", 2), (0, "Play X Matches", 10), (11, "X Lung Shots", 3)],
        [(18, "head shot kills", 2), (11, "X Lung Shots", 2), (44, "Use Bipod", 0)],
        [(10, "Heart shot", 0), (17, "X Kills with Thermal Activated", 4), (45, "Upgrade Barrel", 0)],
        [(11, "Lung shot", 0), (9, "Headshots", 10), (6, "Kills", 30)],
        [(12, "X Pelvis Shots", 4), (11, "X Lung Shots", 2), (25, "X Consecutive Wins", 4)],
        [(15, "Kill under", 20), (10, "X Heart Shots", 2), (2, "Wins", 10)],
        [(10, "Heart shot", 0), (26, "X Kills without Injury", 4), (9, "Headshots", 20)],
        [(25, "X Consecutive Wins", 2), (26, "X Kills without Injury", 4), (32, "X Limb Shots in a row", 6)],
        [(32, "X Limb Shots in a row", 2), (9, "Headshots", 10), (1, "win", 12)],
        [(9, "Headshots", 4), (7, "Use X Pills", 4), (0, "Play X Matches", 20)],
        [(5, "Wins", 3), (2, "Kills", 5), (41, "Use Monopod", 0)],
        [(3, "Dominate X Match", 0), (17, "X Kills with Thermal Activated", 4), (10, "X Heart Shots", 3)],
        [(16, "kill with pill on", 0), (13, "X Torso Shots", 10), (11, "X Lung Shots", 3)],
        [(11, "Lung shot", 0), (6, "Kills", 15), (9, "Headshots", 20)],
        [(27, "X Head Shots in a Row", 2), (7, "Use X Pills", 4), (12, "X Pelvis Shots", 20)],
        [(15, "Kill under", 20), (8, "thermals", 4), (25, "X Consecutive Wins", 4)],
        [(12, "X Pelvis Shots", 4), (16, "Kills with pill on", 4), (46, "Upgrade Scope Once", 0)],
        [(23, "Limb shot kills", 2), (13, "X Torso Shots", 10), (15, "Kill under", 10)],
        [(0, "Play X Death Match", 0), (21, "Kill with X Pelvis Shots", 4), (11, "X Lung Shots", 3)],
        [(10, "Heart shot", 0), (13, "X Torso Shots", 10), (4, "Play X Matches", 25)],
        [(26, "X Kills without Injury", 2), (3, "dominate", 3), (27, "X Head Shots in a Row", 6)],
        [(2, "Kills", 5), (14, "X Limb Shots", 10), (44, "Use Bipod", 0)],
        [(5, "Wins", 3), (7, "Use X Pills", 4), (15, "Kill under", 10)],
        [(11, "Lung shot", 0), (22, "torso shot kills", 4), (0, "Play X Matches", 20)],
        [(5, "Wins", 3), (1, "Wins", 6), (23, "Limb shot kills", 6)],
        [(8, "thermals", 2), (14, "X Limbs Shot", 10), (13, "X Torso Shots", 20)],
        [(9, "Headshots", 4), (25, "X Consecutive Wins", 3), (16, "Kills with pill on", 6)],
        [(24, "Share on Facebook Once", 0), (32, "X Limb Shots in a row", 4), (12, "X Pelvis Shots", 20)],
        [(15, "Kill under", 20), (10, "X Heart Shots", 2), (2, "Wins", 10)],
    ];
}

namespace Vostrel.Game;

// What there is to do, and which three missions make a day. A number stands for one deed within its tier; from 7 to 39
// it is the same deed in all three, only more of it.
public sealed partial class NewAchievements
{
    public const int TOTAL_ONE_GOLD_ACHV = 40;
    public const int TOTAL_TWO_GOLD_ACHV = 40;
    public const int TOTAL_THREE_GOLD_ACHV = 47;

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

    /// <summary>By tier and mission: how often it has to be done. 0 is done by a single deed, without a count; below 0 nothing counts.</summary>
    private static readonly int[][] Goals =
    [
        [0, 0, 5, 0, 5, 3, 7, 2, 2, 4, 1, 1, 4, 4, 4, 0, 0, 0, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 0, 2, 0, 2, 2, 2, 2],
        [10, 6, 5, 3, 7, 10, 15, 4, 4, 10, 2, 2, 10, 10, 10, 0, 4, 4, 4, -6, -6, 4, 4, 4, 4, 3, 4, 4, -4, -4, 4, 4, 4, 3, 4, 3, 4, 4, 4, 4],
        [20, 12, 10, 5, 25, 20, 30, 6, 6, 20, 3, 3, 20, 20, 20, 0, 6, 6, 6, -6, -6, 6, 6, 6, 6, 4, 6, 6, -6, -6, 6, 6, 6, 5, 6, 5, 6, 6, 6, 6, 0, 0, 0, 0, 0, 0, 0],
    ];

    /// <summary>
    /// By set and tier: the mission, and how it is called, with terms in braces. None wants rematches, which the computer never gives.
    /// </summary>
    private static readonly (int Id, string Text)[][] Sets =
    [
        [(0, "{Play X Death Match}"), (14, "10 {X Limb Shots}"), (5, "20 {Kills}")],
        [(7, "{Use X Pills} 2 {pills}"), (1, "{win} 6 {deathmatches}"), (15, "{Kill under} 10 {seconds}")],
        [(18, "2 {head shot kills}"), (8, "{Use X Pills} 4 {thermals}"), (0, "{Play} 20 {matches}")],
        [(32, "2 {X Limb Shots in a row}"), (12, "10 {X Pelvis Shots}"), (25, "4 {X Consecutive Wins}")],
        [(4, "{Play} 5 {matches}"), (3, "{dominate} 3 {matches}"), (9, "20 {Headshots}")],
        [(27, "2 {X Head Shots in a Row}"), (26, "4 {X Kills without Injury}"), (1, "12 {Wins}")],
        [(8, "{use} 2 {thermals}"), (15, "{Kill under} 15 {seconds}"), (32, "6 {X Limb Shots in a row}")],
        [(22, "2 {torso shot kills}"), (17, "4 {X Kills with Thermal Activated}"), (10, "3 {X Heart Shots}")],
        [(4, "{Play} 5 {matches}"), (30, "4 {X Pelvis Shots in a Row}"), (26, "6 {X Kills without Injury}")],
        [(16, "{kill with pill on}"), (11, "2 {X Lung Shots}"), (2, "10 {Wins}")],
        [(24, "{Share on Facebook Once}"), (25, "3 {X Consecutive Wins}"), (40, "{Use Skin}")],
        [(25, "2 {X Consecutive Wins}"), (13, "10 {X Torso Shots}"), (3, "{dominate} 5 {matches}")],
        [(3, "{Dominate X Match}"), (21, "4 {Kill with X Pelvis Shots}"), (41, "{Use Monopod}")],
        [(26, "2 {X Kills without Injury}"), (32, "4 {X Limb Shots in a row}"), (42, "{Upgrade Clip}")],
        [(15, "{Kill under} 20 {seconds}"), (10, "2 {X Heart Shots}"), (2, "10 {Wins}")],
        [(2, "5 {Kills}"), (7, "{Use X Pills} 4 {pills}"), (11, "3 {X Lung Shots}")],
        [(30, "2 {X Pelvis Shots in a Row}"), (9, "10 {Headshots}"), (0, "{Play} 20 {matches}")],
        [(11, "{Lung shot}"), (31, "4 {X Torso Shots in a row}"), (15, "{Kill under} 10 {seconds}")],
        [(17, "{Kill with Thermal Activated}"), (10, "2 {X Heart Shots}"), (43, "{Upgrade Bullet}")],
        [(31, "2 {X Torso Shots in a row}"), (1, "6 {Wins}"), (27, "6 {X Head Shots in a Row}")],
        [(21, "2 {Kill with X Pelvis Shots}"), (0, "{Play} 10 {matches}"), (11, "3 {X Lung Shots}")],
        [(18, "2 {head shot kills}"), (11, "2 {X Lung Shots}"), (44, "{Use Bipod}")],
        [(10, "{Heart shot}"), (17, "4 {X Kills with Thermal Activated}"), (45, "{Upgrade Barrel}")],
        [(11, "{Lung shot}"), (9, "10 {Headshots}"), (6, "30 {Kills}")],
        [(12, "4 {X Pelvis Shots}"), (11, "2 {X Lung Shots}"), (25, "4 {X Consecutive Wins}")],
        [(15, "{Kill under} 20 {seconds}"), (10, "2 {X Heart Shots}"), (2, "10 {Wins}")],
        [(10, "{Heart shot}"), (26, "4 {X Kills without Injury}"), (9, "20 {Headshots}")],
        [(25, "2 {X Consecutive Wins}"), (26, "4 {X Kills without Injury}"), (32, "6 {X Limb Shots in a row}")],
        [(32, "2 {X Limb Shots in a row}"), (9, "10 {Headshots}"), (1, "{win} 12 {matches}")],
        [(9, "4 {Headshots}"), (7, "{Use X Pills} 4 {pills}"), (0, "{Play} 20 {matches}")],
        [(5, "3 {Wins}"), (2, "5 {Kills}"), (41, "{Use Monopod}")],
        [(3, "{Dominate X Match}"), (17, "4 {X Kills with Thermal Activated}"), (10, "3 {X Heart Shots}")],
        [(16, "{kill with pill on}"), (13, "10 {X Torso Shots}"), (11, "3 {X Lung Shots}")],
        [(11, "{Lung shot}"), (6, "15 {Kills}"), (9, "20 {Headshots}")],
        [(27, "2 {X Head Shots in a Row}"), (7, "{Use X Pills} 4 {pills}"), (12, "20 {X Pelvis Shots}")],
        [(15, "{Kill under} 20 {seconds}"), (8, "{Use X Pills} 4 {thermals}"), (25, "4 {X Consecutive Wins}")],
        [(12, "4 {X Pelvis Shots}"), (16, "4 {Kills with pill on}"), (46, "{Upgrade Scope Once}")],
        [(23, "2 {Limb shot kills}"), (13, "10 {X Torso Shots}"), (15, "{Kill under} 10 {seconds}")],
        [(0, "{Play X Death Match}"), (21, "4 {Kill with X Pelvis Shots}"), (11, "3 {X Lung Shots}")],
        [(10, "{Heart shot}"), (13, "10 {X Torso Shots}"), (4, "{Play} 25 {matches}")],
        [(26, "2 {X Kills without Injury}"), (3, "{dominate} 3 {matches}"), (27, "6 {X Head Shots in a Row}")],
        [(2, "5 {Kills}"), (14, "10 {X Limb Shots}"), (44, "{Use Bipod}")],
        [(5, "3 {Wins}"), (7, "{Use X Pills} 4 {pills}"), (15, "{Kill under} 10 {seconds}")],
        [(11, "{Lung shot}"), (22, "4 {torso shot kills}"), (0, "{Play} 20 {matches}")],
        [(5, "3 {Wins}"), (1, "6 {Wins}"), (23, "6 {Limb shot kills}")],
        [(8, "{Use X Pills} 2 {thermals}"), (14, "10 {X Limbs Shot}"), (13, "20 {X Torso Shots}")],
        [(9, "4 {Headshots}"), (25, "3 {X Consecutive Wins}"), (16, "6 {Kills with pill on}")],
        [(24, "{Share on Facebook Once}"), (32, "4 {X Limb Shots in a row}"), (12, "20 {X Pelvis Shots}")],
        [(15, "{Kill under} 20 {seconds}"), (10, "2 {X Heart Shots}"), (2, "10 {Wins}")],
    ];
}

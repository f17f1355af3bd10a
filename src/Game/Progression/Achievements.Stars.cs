using Vostrel.Engine;

namespace Vostrel.Game;

// The older table of stars, in three tracks. It is switched off: the game still reports to it, but nothing happens.
public sealed partial class Achievements
{
    public const int TYPE_ONE_STAR = 0;
    public const int TYPE_TWO_STAR = 1;
    public const int TYPE_THREE_STAR = 2;

    // Profiles on the servers have this many places for each track.
    public const int TOTAL_ONE_STAR_ACHV = 38;
    public const int TOTAL_TWO_STAR_ACHV = 29;
    public const int TOTAL_THREE_STAR_ACHV = 20;

    // Entries of the one-star track.
    public const int ACHV_PLAY_1_DEATHMATCH = 0;
    public const int ACHV_WIN_1_DEATHMATCH = 1;
    public const int ACHV_TOTAL_5_KILLS = 2;
    public const int ACHV_PLUS_3_KILLS = 3;
    public const int ACHV_WIN_TOTAL_10_MATCHES = 4;
    public const int ACHV_WIN_2_MATCHES_CONSECUTIVELY = 5;
    public const int ACHV_DOMINATE_1_MATCH = 6;
    public const int ACHV_PLUS_3_WINS = 7;
    public const int ACHV_TOTAL_20_KILLS = 8;
    public const int ACHV_PLAY_8_DEATHMATCHES = 9;
    public const int ACHV_PLUS_5_WINS = 10;
    public const int ACHV_TOTAL_50_DEATHMATCHES = 11;
    public const int ACHV_TOTAL_35_KILLS = 12;
    public const int ACHV_PLUS_10_KILLS = 13;
    public const int ACHV_TOTAL_50_KILLS = 14;
    public const int ACHV_DOMINATE_3_MATCHES = 15;
    public const int ACHV_TOTAL_100_DEATHMATCHES = 16;
    public const int ACHV_PLUS_15_WINS = 17;
    public const int ACHV_TOTAL_75_KILLS = 18;
    public const int ACHV_PLUS_20_KILLS = 19;
    public const int ACHV_TOTAL_150_DEATHMATCHES = 20;
    public const int ACHV_TOTAL_100_KILLS = 21;
    public const int ACHV_WIN_5_MATCHES_CONSECUTIVELY = 22;
    public const int ACHV_PLUS_30_WINS = 23;
    public const int ACHV_DOMINATE_5_MATCHES = 24;
    public const int ACHV_PLUS_40_KILLS = 25;
    public const int ACHV_TOTAL_150_KILLS = 26;
    public const int ACHV_PLAY_15_DEATHMATCHES = 27;
    public const int ACHV_TOTAL_250_DEATHMATCHES = 28;
    public const int ACHV_WIN_TOTAL_150_MATCHES = 29;
    public const int ACHV_TOTAL_750_KILLS = 30;
    public const int ACHV_PLUS_60_KILLS = 31;
    public const int ACHV_PLUS_50_WINS = 32;
    public const int ACHV_DOMINATE_15_MATCHES = 33;
    public const int ACHV_WIN_10_MATCHES_CONSECUTIVELY = 34;
    public const int ACHV_PLUS_80_KILLS = 35;
    public const int ACHV_TOTAL_500_DEATHMATCHES = 36;
    public const int ACHV_TOTAL_1250_KILLS = 37;

    // Entries of the two-star track.
    public const int ACHV_GET_1_TORSO_SHOT = 0;
    public const int ACHV_KILL_ONLY_WITH_TORSO_SHOT = 1;
    public const int ACHV_GET_5_TORSO_SHOT = 2;
    public const int ACHV_GET_1_HEAD_SHOT = 3;
    public const int ACHV_WIN_WITH_HEAD_SHOT = 4;
    public const int ACHV_RACK_UP_5_HEAD_SHOTS = 5;
    public const int ACHV_TOTAL_10_TORSOSHOTS = 6;
    public const int ACHV_TOTAL_10_HEADSHOTS = 7;
    public const int KILL_ENEMY_IN_20_SECONDS = 8;
    public const int ACHV_KILL_WITHOUT_INJURY = 9;
    public const int ACHV_3_HEADSHOTS_IN_ROW = 10;
    public const int KILL_ENEMY_IN_18_SECONDS = 11;
    public const int ACHV_TOTAL_15_HEADSHOTS = 12;
    public const int ACHV_5_HEADSHOTS_IN_ROW = 13;
    public const int ACHV_10_KILLS_WITH_TORSO_SHOT = 14;
    public const int ACHV_5_KILLS_WITH_LIMB_SHOT = 15;
    public const int ACHV_TOTAL_25_HEAD_SHOTS = 16;
    public const int KILL_ENEMY_IN_16_SECONDS = 17;
    public const int ACHV_TOTAL_50_HEADSHOTS = 18;
    public const int ACHV_TOTAL_50_TORSO_SHOTS = 19;
    public const int KILL_ENEMY_IN_15_SECONDS = 20;
    public const int ACHV_6_HEADSHOTS_IN_ROW = 21;
    public const int ACHV_WIN_WITH_HANDLEG_SHOT = 22;
    public const int ACHV_PLUS_10_HEADSHOTS = 23;
    public const int ACHV_TOTAL_75_HEAD_SHOTS = 24;
    public const int ACHV_TOTAL_100_TORSO_SHOTS = 25;
    public const int ACHV_TOTAL_150_HEAD_SHOTS = 26;
    public const int ACHV_TOTAL_350_HEAD_SHOTS = 27;
    public const int ACHV_TOTAL_1000_HEAD_SHOTS = 28;

    // Entries of the three-star track.
    public const int ACHV_USE_ENHANCER_PILL = 0;
    public const int ACHV_UPGRADE_GUN_ONCE = 1;
    public const int ACHV_BUY_PILLS = 2;
    public const int ACHV_USE_ENHANCER_PILL_5_TIMES = 3;
    public const int ACHV_UPGRADE_BARREL = 4;
    public const int ACHV_UPGRADE_CLIP = 5;
    public const int ACHV_UPGRADE_SCOPE = 6;
    public const int ACHV_UPGRADE_BULLET = 7;
    public const int ACHV_PURCHASE_SKIN = 8;
    public const int ACHV_PURCHASE_GUN = 9;
    public const int ACHV_UPGRADE_HELMET_3 = 10;
    public const int ACHV_UPGRADE_BODYARMOR_3 = 11;
    public const int ACHV_FULLY_UPGRADE_BARREL = 12;
    public const int ACHV_FULLY_UPGRADE_SCOPE = 13;
    public const int ACHV_UPGRADE_TO_PRONE = 14;
    public const int ACHV_DO_ANY_INAPP = 15;
    public const int ACHV_USE_ENHANCER_PILL_50_TIMES = 16;
    public const int ACHV_PURCHASE_T7_TERINATOR = 17;
    public const int ACHV_UNLOCK_ALL_GUNS = 18;
    public const int ACHV_CONNECT_TO_FB = 19;

    // By entry. The values come from older versions and from the player's profile.
    public readonly int[] oneStarAchivementDone = new int[40];
    public readonly int[] twoStarAchivementDone = new int[30];
    public readonly int[] threeStarAchivementDone = new int[30];
    public readonly int[] oneStarAchivementCounters = new int[40];
    public readonly int[] twoStarAchivementCounters = new int[30];
    public readonly int[] threeStarAchivementCounters = new int[30];

    // The entry that each track is at.
    public int oneStarCurrentCounter;
    public int twoStarCurrentCounter;
    public int threeStarCurrentCounter;

    /// <summary>Marks an entry as reached.</summary>
    public void SetAchievement(int type, int id)
    {
    }

    /// <summary>Advances an entry by one step.</summary>
    /// <param name="count">Always 0.</param>
    public void UpdateAchievement(int type, int id, int count)
    {
    }

    /// <summary>Resets an entry's counter.</summary>
    public void ResetAchievement(int type, int id)
    {
    }

    /// <summary>Called when a match begins.</summary>
    public void IncrementAchievement()
    {
    }

    private void LoadStars()
    {
        Load("oneStar", TOTAL_ONE_STAR_ACHV, oneStarAchivementDone, oneStarAchivementCounters);
        Load("twoStar", TOTAL_TWO_STAR_ACHV, twoStarAchivementDone, twoStarAchivementCounters);
        Load("threeStar", TOTAL_THREE_STAR_ACHV, threeStarAchivementDone, threeStarAchivementCounters);
        oneStarCurrentCounter = Stored.GetInt("oneStarCurrentCounter");
        twoStarCurrentCounter = Stored.GetInt("twoStarCurrentCounter");
        threeStarCurrentCounter = Stored.GetInt("threeStarCurrentCounter");

        void Load(string track, int count, int[] done, int[] counters)
        {
            for (var id = 0; id < count; id++)
            {
                done[id] = Stored.GetInt($"{track}AchivementDone{id}");
                counters[id] = Stored.GetInt($"{track}AchivementCounters{id}");
            }
        }
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Checks after a match which achievements have been earned, and unlocks them on the platform.</summary>
public sealed class achvScript
{
    private const int FriendsId = 7;

    /// <summary>Each achievement's text, the number to insert in it (0 for none), and its condition.</summary>
    private static readonly (string Term, int Number, Func<bool> IsEarned)[] All =
    [
        ("First kill", 0, () => Main.playerStats.totalKills >= 1),
        ("First headshot", 0, () => Main.playerStats.totalHeadShots >= 1),
        ("Win wounded", 0, () => Match is { playerWon: true } && Main.playerHealth < Main.playerMaxHealth),
        ("Win from behind", 0, () => Match != null && Stored.GetBool("vengefulachv")),
        ("Play X Matches", 10, () => Main.playerStats.totalGamesPlayed >= 10),
        ("Headshots", 10, () => Main.playerStats.totalHeadShots >= 10),
        ("Upgrade Scope Once", 0, () => HasAnyLevel(Main.SCOPE)),
        ("", 0, () => Stored.GetBool("facebookconnected")),
        ("Kills", 50, () => Main.playerStats.totalKills >= 50),
        ("Kills after a hit", 25, () => Main.playerStats.injuredkills >= 25),
        ("Upgrade Clip", 0, () => HasAnyLevel(Main.CLIP)),
        ("Kills", 100, () => Main.playerStats.totalKills >= 100),
        ("Best barrel", 0, () => HasBest(Main.BARREL)),
        ("Use Skin", 0, () => HasAnyLevel(Main.SKIN)),
        ("Best bullets", 0, () => HasBest(Main.BULLET)),
        ("Best rifle", 0, () => HasBest(Main.BARREL, Main.SCOPE, Main.CLIP, Main.BULLET)),
        ("Play X Matches", 250, () => Main.playerStats.totalGamesPlayed >= 250),
        ("First pill", 0, () => Main.playerStats.totalPillsUsed >= 1),
        ("Pills taken", 100, () => Main.playerStats.totalPillsUsed >= 100),
        ("Pills taken", 50, () => Main.playerStats.totalPillsUsed >= 50),
        ("Kills", 500, () => Main.playerStats.totalKills >= 500),
        ("Kills", 2000, () => Main.playerStats.totalKills >= 2000),
        ("All accessories", 0, () => Main.AccessoriesOwned[Main.INTEL_ACCESSORY] == 1 && Main.AccessoriesOwned[Main.SPOTTER_ACCESSORY] == 1),
        ("Use Monopod", 0, () => Main.StanceOwned[Main.STANCE_CROUCH] == 1),
        ("Use Bipod", 0, () => Main.StanceOwned[Main.STANCE_PRONE] == 1),
        ("Headshots", 500, () => Main.playerStats.totalHeadShots >= 500),
        ("Pelvis hit", 0, () => Stored.GetBool("hitgroin")),
        ("Pelvis kill", 0, () => Stored.GetBool("killgroin")),
    ];

    /// <summary>The achievements' ids on the platform.</summary>
    public static string[] platformIds = [.. Enumerable.Range(1, All.Length).Select(number => $"vostrel.achievement.{number:00}")];

    public int totalAchievementCount = All.Length;

    /// <summary>1 for those unlocked in this run of the game or in the one before.</summary>
    public int[] achvStatus = [];
    public string[] achGooglePlay = [];

    /// <summary>The achievements that can be earned here: all but the one for connecting a social network.</summary>
    public static IEnumerable<int> Shown => Enumerable.Range(0, All.Length).Where(index => index != FriendsId);

    private static MultiplayerScript? Match => World.Current.FindTagged("Player")?.Get<MultiplayerScript>();

    /// <summary>What an achievement asks for, in the player's language.</summary>
    public static string TextOf(int index) => ScriptLocalization.Get(All[index].Term, All[index].Number);

    public void Initialize()
    {
        checkAtStart();
        setupRewardsXP();
        if (Stored.Has("killgroin"))
            return;
        Stored.SetBool("killgroin", false);
        Stored.SetBool("hitgroin", false);
    }

    public void checkAtStart()
    {
        Stored.SetInt("achvFirstTime", 1);
        achvStatus = new int[totalAchievementCount];
        for (var i = 0; i < achvStatus.Length; i++)
        {
            achvStatus[i] = Stored.GetInt($"achv{i}");
            // Cleared, so that the next launch reports the achievement again, in case the platform missed it.
            Stored.SetInt($"achv{i}", 0);
        }
    }

    public void setupRewardsXP() => achGooglePlay = [.. platformIds];

    public void checkAchievementComplete()
    {
        for (var i = 0; i < achvStatus.Length; i++)
        {
            if (achvStatus[i] != 0 || !All[i].IsEarned())
                continue;
            achvStatus[i] = 1;
            Stored.SetInt($"achv{i}", 1);
            PlatformAchievements.Unlock(achGooglePlay[i], TextOf(i));
        }
    }

    private static bool HasAnyLevel(int part) =>
        Enumerable.Range(0, Main.NumGuns).Any(gun => Enumerable.Range(0, 3).Any(level => Main.GunsOwnedData[gun, part, level] == 1));

    /// <summary>One gun has the last level of all these parts.</summary>
    private static bool HasBest(params int[] parts) =>
        Enumerable.Range(0, Main.NumGuns).Any(gun => parts.All(part => Main.GunsOwnedData[gun, part, Main.GunUpgradeLevelCount(gun) - 1] == 1));
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Tests after each match which of the platform's achievements are earned, and unlocks them there.</summary>
public sealed class achvScript
{
    private const int FriendsId = 7;

    /// <summary>What each achievement asks for, as it is shown, and whether it holds now.</summary>
    private static readonly (string Text, Func<bool> IsEarned)[] All =
    [
        ("{First kill}", () => Main.playerStats.totalKills >= 1),
        ("{First headshot}", () => Main.playerStats.totalHeadShots >= 1),
        ("{Win wounded}", () => Match is { playerWon: true } && Main.playerHealth < Main.playerMaxHealth),
        ("{Win from behind}", () => Match != null && Stored.GetInt("vengefulachv") == 1),
        ("{Play} 10 {matches}", () => Main.playerStats.totalGamesPlayed >= 10),
        ("10 {Headshots}", () => Main.playerStats.totalHeadShots >= 10),
        ("{Upgrade Scope Once}", () => HasAnyLevel(Main.SCOPE)),
        ("", () => Stored.GetInt("facebookconnected") == 1),
        ("50 {Kills}", () => Main.playerStats.totalKills >= 50),
        ("25 {Kills after a hit}", () => Main.playerStats.injuredkills >= 25),
        ("{Upgrade Clip}", () => HasAnyLevel(Main.CLIP)),
        ("100 {Kills}", () => Main.playerStats.totalKills >= 100),
        ("{Best barrel}", () => HasBest(Main.BARREL)),
        ("{Use Skin}", () => HasAnyLevel(Main.SKIN)),
        ("{Best bullets}", () => HasBest(Main.BULLET)),
        ("{Best rifle}", () => HasBest(Main.BARREL, Main.SCOPE, Main.CLIP, Main.BULLET)),
        ("{Play} 250 {matches}", () => Main.playerStats.totalGamesPlayed >= 250),
        ("{First pill}", () => Main.playerStats.totalPillsUsed >= 1),
        ("{Use X Pills} 100 {PillsPack}", () => Main.playerStats.totalPillsUsed >= 100),
        ("{Use X Pills} 50 {PillsPack}", () => Main.playerStats.totalPillsUsed >= 50),
        ("500 {Kills}", () => Main.playerStats.totalKills >= 500),
        ("2000 {Kills}", () => Main.playerStats.totalKills >= 2000),
        ("{All accessories}", () => Main.AccessoriesOwned[Main.INTEL_ACCESSORY] == 1 && Main.AccessoriesOwned[Main.SPOTTER_ACCESSORY] == 1),
        ("{Use Monopod}", () => Main.StanceOwned[Main.STANCE_CROUCH] == 1),
        ("{Use Bipod}", () => Main.StanceOwned[Main.STANCE_PRONE] == 1),
        ("500 {Headshots}", () => Main.playerStats.totalHeadShots >= 500),
        ("{Pelvis hit}", () => Stored.GetInt("hitgroin") == 1),
        ("{Pelvis kill}", () => Stored.GetInt("killgroin") == 1),
    ];

    /// <summary>What the platform calls them.</summary>
    public static string[] platformIds = [.. Enumerable.Range(1, All.Length).Select(number => $"vostrel.achievement.{number:00}")];

    public int totalAchievementCount = All.Length;

    /// <summary>1 for those unlocked since the previous start.</summary>
    public int[] achvStatus = [];
    public string[] achGooglePlay = [];

    /// <summary>Those that can be earned here: nobody can connect an account of a social network.</summary>
    public static IEnumerable<int> Shown => Enumerable.Range(0, All.Length).Where(index => index != FriendsId);

    private static StoredSettings Stored => World.Current.Settings;
    private static MultiplayerScript? Match => World.Current.FindTagged("Player")?.Get<MultiplayerScript>();

    /// <summary>What an achievement asks for, in the player's language.</summary>
    public static string TextOf(int index) => ScriptLocalization.Compose(All[index].Text);

    public void Initialize()
    {
        checkAtStart();
        setupRewardsXP();
        if (Stored.Has("killgroin"))
            return;
        Stored.SetInt("killgroin", 0);
        Stored.SetInt("hitgroin", 0);
    }

    public void checkAtStart()
    {
        Stored.SetInt("achvFirstTime", 1);
        achvStatus = new int[totalAchievementCount];
        for (var i = 0; i < achvStatus.Length; i++)
        {
            achvStatus[i] = Stored.GetInt($"achv{i}");
            // The platform is told again some day, in case it missed it.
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

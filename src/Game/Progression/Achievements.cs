using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The player's rank and what the ranks are called.</summary>
public sealed partial class Achievements
{
    public const int NumRanks = 23;

    // Name and short form: first the terms that follow the language, then the fixed set.
    private static readonly (string Name, string Short, string FixedName, string FixedShort)[] Ranks =
    [
        ("Private", "PVT", "Trainee", "TRN"),
        ("Private 2", "PV2", "Cadet 1", "CD1"),
        ("Private First Class", "PFC", "Cadet 2", "CD2"),
        ("Specialist", "SPC", "Sepoy", "SPO"),
        ("Corporal", "CPL", "Lance Naik", "LNK"),
        ("Sergeant", "SGT", "Naik", "NK"),
        ("Staff Sergeant", "SSG", "Havildar", "HVR"),
        ("Sergeant First Class", "SFC", "Com. Quarter Master Havildar", "CMH"),
        ("Master Sergeant", "MSG", "Com. Havildar Major", "CHM"),
        ("First Sergeant", "1SG", "Reg. Quarter Master Havildar", "RMH"),
        ("Sergeant Major", "SGM", "Reg. Havildar Major", "RHM"),
        ("Commander Sergeant Major", "CSM", "Naib Subedar", "NBR"),
        ("Sergeant Major of the Army", "SMA", "Subedar", "SBR"),
        ("Second Lieutenant", "2LT", "Subedar Major", "SBM"),
        ("First Lieutenant", "1LT", "Lieutenant", "LT"),
        ("Captain", "CPT", "Captain", "CT"),
        ("Major", "MAJ", "Major", "MJR"),
        ("Lieutenant Colonel", "LTC", "Lieutenant Colonel", "LC"),
        ("Colonel", "COL", "Colonel", "CLL"),
        ("Brigadier General", "BG", "Brigadier", "BGR"),
        ("Major General", "MG", "Major General", "MG"),
        ("Lieutenant General", "LTG", "Lieutenant General", "LG"),
        ("General", "GEN", "General", "GNR"),
    ];

    /// <summary>The player's rank, counted from 0.</summary>
    public int levelNumber;
    public int MAX_LEVEL_NUMBER = NumRanks;
    public string[] LevelNames = [];

    /// <summary>The rank's number in brackets and a short form, as in "[1] TRN".</summary>
    public string[] LevelNamesAbbreviations = [];

    /// <summary>How many places for stars the lobby shows, by rank.</summary>
    public int[] levelStars = [3, 4, 5, 5, 5, 5, 5, 5, 6, 6, 6, 6, 6, 6, 7, 7, 7, 7, 7, 7, 7, 7, 7];
    public int achievedStars;

    /// <summary>The last match brought a new rank, and its page is still to come.</summary>
    public bool levelUp;

    /// <summary>Never set: MultiplayerScript.levelAtStart tells whether the match brought two ranks.</summary>
    public bool doubleLevelUp;

    /// <param name="isFixedSet">False for the set that follows the language.</param>
    public static string NameOf(int rank, bool isFixedSet) =>
        isFixedSet ? Ranks[rank].FixedName : ScriptLocalization.Get(Ranks[rank].Name);

    public void Initialize() => setUpRanNameArrays();

    /// <summary>Names the ranks again, in the chosen set and the current language, and gives the menu the badges that go with it.</summary>
    public void setUpRanNameArrays()
    {
        var isFixed = Main.instance.useIndianNames;
        LevelNames = [.. Enumerable.Range(0, NumRanks).Select(rank => NameOf(rank, isFixed))];
        LevelNamesAbbreviations =
            [.. Ranks.Select((rank, index) => $"[{index + 1}] {(isFixed ? rank.FixedShort : ScriptLocalization.Get(rank.Short))}")];
        if (logicScript.instance.Alive() is { } menu)
            menu.rankTextures = isFixed ? menu.IndianrankTextures : menu.OriginalRankTex;
    }

    public void LoadAchievementsData()
    {
        // Clamped, since it is the index into every table of ranks.
        levelNumber = Math.Clamp(Main.GetLevelNumber(), 0, NumRanks - 1);
        achievedStars = Stored.GetInt("achievedStars");
        LoadStars();
        Log.Write($"levelNumber {levelNumber}");
    }
}

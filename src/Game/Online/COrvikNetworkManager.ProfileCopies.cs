namespace Vostrel.Game;

// How a server's copy of the profile stands to this device's progress. Neither takes the other's place unasked unless it
// has grown out of it: the marks that a copy is signed with tell where it comes from, and what it holds has to bear that out.
public sealed partial class COrvikNetworkManager
{
    private const string WriterName = "InstallationId";
    private const string BaseName = "ProfileBase";
    private const string SavedStateName = "ProfileSaved";

    /// <summary>The <see cref="SaveMarks"/> that this device signs its profiles with.</summary>
    private static string WriterKey => OfThisServer(WriterName);

    /// <summary>The mark of the last save that the server and this device both had.</summary>
    private static string SharedSaveKey => OfThisServer("ProfileRun");

    /// <summary>A digest of the server's profile that this device went on from.</summary>
    private static string BaseKey => OfThisServer(BaseName);

    /// <summary>A digest of the profile that the server is known to have.</summary>
    private static string SavedStateKey => OfThisServer(SavedStateName);

    /// <summary>There from when the player has chosen the account's profile over this device's until the start has gone on with it.</summary>
    private static string GivenUpKey => OfThisServer("ProfileGivenUp");

    /// <summary>The server and this device have the same.</summary>
    private static void NoteSaved(CPlayerProfile profile, string state)
    {
        Stored.SetString(BaseKey, DigestOf(profile));
        Stored.SetString(SavedStateKey, state);
        Stored.SetString(SharedSaveKey, SaveMarks.Last(Stored.GetString(WriterKey)));
    }

    /// <summary>Whether it may hold what this device lacks: another one wrote it, or this saved game has been put back since.</summary>
    private static bool IsFromElsewhere(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        // Of a save whose answer was lost this device knows nothing, but it is in the record.
        var isOwn = data.by.Length == 0 || SaveMarks.Reach(Stored.GetString(WriterKey), SaveMarks.Last(data.by));
        return (!isOwn && !IsBase(profile)) || Lacks(OwnEarnings(), Earnings(profile, data)) || HasChangedSinceEarlierVersion(profile);
    }

    /// <summary>Earlier versions signed alike in every copy of a folder, and had their signature in the digest of what was saved.</summary>
    private static bool HasChangedSinceEarlierVersion(CPlayerProfile profile) =>
        Stored.GetString(SavedStateKey) == StateNow(Stored.GetString(WriterKey))
        && ProfileNumbers.Any(entry => entry.Number(profile) != Stored.GetInt(entry.Key));

    /// <summary>Whether it lacks progress of this device's: the server has lost it, never heard of it, or lies.</summary>
    private static bool IsOutdated(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        if (Stored.Has(GivenUpKey))
            return false;

        var shared = Stored.GetString(SharedSaveKey);
        var isAltered = SaveMarks.Last(data.by) == shared && !IsBase(profile);
        return !SaveMarks.Reach(data.by, shared) || isAltered || ProfileNumbers.Any(entry => (int)entry.Number(profile) < 0)
            || IsFurther(ReadNumbers(), profile) || Lacks(Earnings(profile, data), OwnEarnings());
    }

    private static bool IsBase(CPlayerProfile profile) => DigestOf(profile) == Stored.GetString(BaseKey);

    /// <summary>By experience, which counts anew in each rank; in the last one only the duels go on counting.</summary>
    private static bool IsFurther(CPlayerProfile one, CPlayerProfile other) =>
        ((int)one.rank, (int)one.xp, (int)one.totalMatches).CompareTo(((int)other.rank, (int)other.xp, (int)other.totalMatches)) > 0;

    private static bool Lacks(int[] earnings, int[] others) => earnings.Zip(others).Any(pair => pair.First < pair.Second);

    private static int[] OwnEarnings() => Earnings(ReadNumbers(), PlayerDataOf("", ""));

    /// <summary>What only grows, short of starting over: matches, wins, lessons, missions, rifles, parts and armour. Skins are rented.</summary>
    private static int[] Earnings(CPlayerProfile profile, CPlayerDataToUpdate data) =>
    [
        (int)profile.totalMatches, (int)profile.Glory_totalMatches, (int)profile.totalWins, (int)profile.totalKills,
        data.t, data.rt, data.ut, data.mlu, data.g2, data.g3, data.g4, data.g5,
        .. UpgradeLevels().Where(levels => levels.Item != Main.SKIN).Select(levels => Element(levels.List(data), levels.Item)),
    ];

    private static string DigestOf(CPlayerProfile profile) =>
        Digest($"{string.Join(',', ProfileNumbers.Select(entry => entry.Number(profile)))} {profile.playerName} {profile.profileText}");
}

using System.Globalization;

namespace Vostrel.Game;

// How a server's copy of the profile stands to this device's progress. Neither takes the other's place unasked unless it
// has grown out of it: the marks that a copy is signed with tell where it comes from, and what it holds has to bear that out.
public sealed partial class COrvikNetworkManager
{
    private const string WriterName = "InstallationId";
    private const string BaseName = "ProfileBase";
    private const int MarkLength = 8, MostMarks = 50;

    /// <summary>Signs the profiles that this device writes: a mark for each run of the game that has led to them, the present one last.</summary>
    private static string WriterKey => OfThisServer(WriterName);

    /// <summary>The mark of the last run whose progress the server and this device both had.</summary>
    private static string SharedRunKey => OfThisServer("ProfileRun");

    /// <summary>A digest of the server's profile that this device went on from.</summary>
    private static string BaseKey => OfThisServer(BaseName);

    /// <summary>A digest of the profile that the server is known to have.</summary>
    private static string SavedStateKey => OfThisServer("ProfileSaved");

    /// <summary>There from when the player has chosen the account's profile over this device's until the start has gone on with it.</summary>
    private static string GivenUpKey => OfThisServer("ProfileGivenUp");

    /// <summary>A new mark for every run: a copy of the saved game has all the old ones too.</summary>
    private static void MarkRun() =>
        Stored.SetString(WriterKey, LastMarks(Stored.GetString(WriterKey) + Guid.NewGuid().ToString("N")[..MarkLength], MostMarks));

    private static void NoteBase(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        Stored.SetString(BaseKey, DigestOf(profile));
        Stored.SetString(WriterKey, data.by);
    }

    private static void NoteSaved(string state)
    {
        Stored.SetString(SavedStateKey, state);
        Stored.SetString(SharedRunKey, LastMarks(Stored.GetString(WriterKey), 1));
    }

    /// <summary>Whether it may hold what this device has never seen: another one wrote it, or this saved game is an older copy of the one that did.</summary>
    private static bool IsFromElsewhere(CPlayerProfile profile, CPlayerDataToUpdate data) =>
        DigestOf(profile) != Stored.GetString(BaseKey)
        // Of a save whose answer was lost this device knows nothing, but it is in the record.
        && ((data.by.Length > 0 && data.by != Stored.GetString(WriterKey)) || Lacks(OwnEarnings(), Earnings(profile, data)));

    /// <summary>Whether it lacks progress of this device's: the server has lost it, never heard of it, or lies.</summary>
    private static bool IsOutdated(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        if (Stored.Has(GivenUpKey))
            return false;

        var lacksRun = Stored.GetString(SharedRunKey) is not { Length: > 0 } run || !data.by.Contains(run, StringComparison.Ordinal);
        var lacksSave = data.by == Stored.GetString(WriterKey) && TimeOf(data.tr) < TimeOf(Stored.GetString("RecentTimePlayed"));
        return lacksRun || lacksSave || IsFurther(ReadNumbers(), profile) || Lacks(Earnings(profile, data), OwnEarnings());
    }

    /// <summary>By experience, which counts anew in each rank; in the last one only the duels go on counting.</summary>
    private static bool IsFurther(CPlayerProfile one, CPlayerProfile other) =>
        ((int)one.rank, (int)one.xp, (int)one.totalMatches).CompareTo(((int)other.rank, (int)other.xp, (int)other.totalMatches)) > 0;

    private static bool Lacks(int[] earnings, int[] others) => earnings.Zip(others).Any(pair => pair.First < pair.Second);

    private static int[] OwnEarnings() => Earnings(ReadNumbers(), PlayerDataOf("", ""));

    /// <summary>What only grows, short of starting over: matches, missions, rifles, parts and armour. Skins are rented.</summary>
    private static int[] Earnings(CPlayerProfile profile, CPlayerDataToUpdate data) =>
    [
        (int)profile.totalMatches, (int)profile.Glory_totalMatches, data.mlu, data.g2, data.g3, data.g4, data.g5,
        .. UpgradeLevels().Where(levels => levels.Item != Main.SKIN).Select(levels => Element(levels.List(data), levels.Item)),
    ];

    private static string LastMarks(string marks, int count) => marks[Math.Max(marks.Length - count * MarkLength, 0)..];

    private static DateTime? TimeOf(string text) =>
        DateTime.TryParseExact(text, COrvikTimeScript.TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time) ? time : null;

    private static string DigestOf(CPlayerProfile profile) =>
        Digest($"{string.Join(',', ProfileNumbers.Select(entry => entry.Number(profile)))} {profile.playerName} {profile.profileText}");
}

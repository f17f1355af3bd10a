using Vostrel.Engine;

namespace Vostrel.Game;

// A player who has been here before may find another copy of the profile on the server: from another computer, or from an earlier day.
// What each copy has that the other lacks decides which one goes on:
//   only the server's has more: the server's;
//   only this device's has more: this device's, and the server gets it;
//   both have: the player is asked.
// Whoever left the game open and comes back to it gets the server's copy in the first case. The next start sees to the others.
public sealed partial class COrvikNetworkManager
{
    /// <summary>The <see cref="SaveVersionVector"/> of this device's progress.</summary>
    private const string VersionVectorKey = "InstallationId";

    /// <summary>A digest of the progress as it was last saved or taken over.</summary>
    private const string SavedStateKey = "ProfileSavedState";

    /// <summary>Set once the player has given up this device's profile for the account's, until the start has gone on with that.</summary>
    private const string GivenUpKey = "ProfileGivenUp";

    /// <summary>The account whose progress this device holds. Each server knows it by another id.</summary>
    private const string OwnerName = "ProfileOwner";

    /// <summary>Whoever hasn't moved the mouse in the menu for this long may have played on another computer.</summary>
    private static readonly TimeSpan AwayTime = TimeSpan.FromMinutes(1);

    private DateTime _lastMovement;

    /// <summary>The server's copy, while the player is asked.</summary>
    private (CPlayerProfile Profile, CPlayerDataToUpdate Data)? _rival;

    /// <summary>In the menu, with no dialog open and no match ahead.</summary>
    private static bool IsInLobby => logicScript.instance.Alive() is { IsBoundForMatch: false, IsCovered: false };

    private static string VersionVector
    {
        get => Stored.GetString(VersionVectorKey);
        set => Stored.SetString(VersionVectorKey, value);
    }

    /// <summary>The saved game belongs to one account, and the key in the file "account" beside it to another.</summary>
    private static bool IsOfOtherAccount =>
        IsSignedIn && Stored.GetString(OfThisServer(OwnerName)) is { Length: > 0 } owner && owner != AccountId;

    /// <summary>Called when the player has chosen between the account's profile and this device's.</summary>
    public void KeepProfile(bool isAccounts)
    {
        if (_rival is not { } rival)
        {
            (deleteProfile1, deleteProfile2) = (!isAccounts, isAccounts);
            DeleteProfile();
            return;
        }

        _rival = null;
        if (isAccounts)
            Apply(rival.Profile, rival.Data);
        else
            Overrule(rival.Data);
        GoOnAsKnown();
    }

    /// <summary>Asks for the server's copy when the player is back.</summary>
    private void LookForNewerProfile()
    {
        if (World.Input.PointerDelta == default || !IsInLobby)
            return;
        if (GameClock.Now - _lastMovement > AwayTime)
            StartCoroutine(TakeNewerProfile());
        _lastMovement = GameClock.Now;
    }

    private IEnumerator<Wait> TakeNewerProfile()
    {
        var request = RequestProfile();
        yield return Wait.Until(request);

        if (request.Error != null)
        {
            // A computer that has just woken up may have no network yet. The next movement asks again.
            yield return Wait.For(10);
            _lastMovement = default;
        }
        // Whatever this game has more than the server is for the next start to sort out, and so is a reward that is still to be paid.
        else if (IsInLobby && UnpaidRewards.Count == 0 && WebRecord.TryParse<CPlayerProfileGetResponse>(request.Text, out var profile)
            && DetailsOf(profile) is { } data && HasMoreThere(profile, data) && !HasMoreHere(profile, data))
        {
            Apply(profile, data);
            Main.instance.StartMain();
            logicScript.ForgetCoins();
            SceneChange.To(MenuScene.Name);
        }
    }

    /// <summary>Notes whose progress this device holds, once the start has settled it.</summary>
    internal static void NoteOwner()
    {
        Stored.Delete(GivenUpKey);
        foreach (var key in EarlierVersionsKeys())
            Stored.Delete(key);
        if (IsSignedIn)
            Stored.SetString(OfThisServer(OwnerName), AccountId);
    }

    /// <summary>Merges the vectors that an earlier version kept per server. The current server's comes last: there, no other save is known.</summary>
    private static void JoinVersionVectors()
    {
        var here = OfThisServer(VersionVectorKey);
        foreach (var key in Stored.Keys.Where(key => key.StartsWith($"{VersionVectorKey}@", StringComparison.Ordinal)).OrderBy(key => key == here).ToArray())
        {
            VersionVector = key == here ? SaveVersionVector.Join(VersionVector, Stored.GetString(key)) : SaveVersionVector.Join(Stored.GetString(key), VersionVector);
            Stored.Delete(key);
        }
    }

    private static string[] EarlierVersionsKeys() => [.. Stored.Keys.Where(key => key.StartsWith("ProfileBase", StringComparison.Ordinal))];

    private void GoOnWithEither(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        var (isMoreThere, isMoreHere) = (HasMoreThere(profile, data), HasMoreHere(profile, data));
        if (IsOfOtherAccount || (isMoreThere && isMoreHere))
        {
            AskWhichToKeep(profile, data);
            return;
        }

        // An earlier version saved only the fields, so no other copy can have what this device holds beyond them.
        var hasUnheardValues = EarlierVersionsKeys().Length > 0;
        if (isMoreThere)
            Apply(profile, data, keepsValues: hasUnheardValues);
        else if (isMoreHere)
            Overrule(data);
        if (hasUnheardValues || data.x == null)
            UpdateProfile();
        GoOnAsKnown();
    }

    /// <summary>The copy includes a save that this device's progress doesn't, or has earned more.</summary>
    private static bool HasMoreThere(CPlayerProfile profile, CPlayerDataToUpdate data) =>
        !SaveVersionVector.Includes(VersionVector, SaveVersionVector.Last(data.by)) || Lacks(OwnEarnings(), Earnings(profile, data));

    /// <summary>A copy may claim to include this device's last save without doing so: what it holds is compared as well.</summary>
    private static bool HasMoreHere(CPlayerProfile profile, CPlayerDataToUpdate data) => !Stored.Has(GivenUpKey)
        && (HasUnsavedProgress || !SaveVersionVector.Includes(data.by, SaveVersionVector.Last(VersionVector)) || Lacks(Earnings(profile, data), OwnEarnings())
            || IsFurther(ReadNumbers(), profile) || ProfileNumbers.Any(entry => (int)entry.Number(profile) < 0));

    /// <summary>By rank, then by the experience within it; in the last rank only the duels go on counting.</summary>
    private static bool IsFurther(CPlayerProfile one, CPlayerProfile other) =>
        ((int)one.rank, (int)one.xp, (int)one.totalMatches).CompareTo(((int)other.rank, (int)other.xp, (int)other.totalMatches)) > 0;

    private static bool Lacks(int[] earnings, int[] others) => earnings.Zip(others).Any(pair => pair.First < pair.Second);

    private static int[] OwnEarnings() => Earnings(ReadNumbers(), PlayerDataOf("", ""));

    /// <summary>
    /// What only ever grows until the player starts over: matches, wins, kills, lessons, missions, rifles, accessories, parts and
    /// armour. Skins are left out, since they are rented.
    /// </summary>
    private static int[] Earnings(CPlayerProfile profile, CPlayerDataToUpdate data) =>
    [
        (int)profile.totalMatches, (int)profile.Glory_totalMatches, (int)profile.totalWins, (int)profile.totalKills,
        data.t, data.rt, data.ut, data.mlu, data.g2, data.g3, data.g4, data.g5,
        (data.x ?? Stored.Values).Count(entry => entry.Key.StartsWith("Accessory", StringComparison.Ordinal) && $"{entry.Value}" != "0"),
        .. UpgradeLevels().Where(levels => levels.Item != Main.SKIN).Select(levels => Element(levels.List(data), levels.Item)),
    ];

    private void AskWhichToKeep(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        _rival = (profile, data);
        (profile1PlayerName, Profile1Time, profile1Rank) = (NameOr(profile.playerName), LastPlayed(data.tr), $"{profile.rank}");
        (profile2PlayerName, Profile2Time, profile2Rank) =
            (NameOr(Main.StoredName), LastPlayed(Stored.GetString("RecentTimePlayed")), $"{Main.GetLevelNumber()}");
        (Profile1Matches, Profile2Matches) = (MatchesOf(profile), MatchesOf(ReadNumbers()));
        restoreForBothProfiles = true;

        static string NameOr(string name) => name.Length == 0 || name == Main.NoName ? Main.DeviceName : name;
    }

    /// <summary>This device's progress takes the place of the server's, now or at a later start.</summary>
    private void Overrule(CPlayerDataToUpdate data)
    {
        VersionVector = SaveVersionVector.Join(data.by, VersionVector);
        UpdateProfile();
    }
}

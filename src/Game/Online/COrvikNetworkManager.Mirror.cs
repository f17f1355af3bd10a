using System.Globalization;

namespace Vostrel.Game;

// Packs what the player owns and has done into one record for the profile, and unpacks it again.
public sealed partial class COrvikNetworkManager
{
    private static readonly (MirroredNumber Number, string Key)[] MirroredNumbers =
    [
        (data => ref data.g1, "GunsOwned0"),
        (data => ref data.g2, "GunsOwned1"),
        (data => ref data.g3, "GunsOwned2"),
        (data => ref data.g4, "GunsOwned3"),
        (data => ref data.g5, "GunsOwned4"),
        (data => ref data.cg, "currentEquippedGunId"),
        (data => ref data.ss, "StanceStand"),
        (data => ref data.sc, "crouchStanceOn"),
        (data => ref data.sp, "proneStanceOn"),
        (data => ref data.ac, "achievedStars"),
        (data => ref data.occ, "oneStarCurrentCounter"),
        (data => ref data.tcc, "twoStarCurrentCounter"),
        (data => ref data.thcc, "threeStarCurrentCounter"),
        (data => ref data.rt, "buyRifleTutorialDone"),
        (data => ref data.ut, "buyUpgradeTutorialDone"),
        (data => ref data.t, "tutorialOn"),
        (data => ref data.wt, "windDistancetutorialOn"),
        (data => ref data.st, "scopeTutorialIsActivated"),
        (data => ref data.sut, "SubsTrigger"),
        (data => ref data.wc, "winCount"),
        (data => ref data.dc, "defeatCount"),
        (data => ref data.et, "EnergyTutorial"),
        (data => ref data.cls, "CurrentLeagueScore"),
        (data => ref data.tco, "totalEarningsSoft"),
        (data => ref data.tch, "totalEarningsPremium"),
    ];

    /// <summary><see cref="ResetPlayerData"/> leaves these alone.</summary>
    private static readonly (MirroredNumber Number, string Key)[] LastingNumbers =
    [
        (data => ref data.gtk, "Glory_totalKills"),
        (data => ref data.gth, "Glory_totalHeadShots"),
        (data => ref data.gtm, "Glory_totalGamesPlayed"),
        (data => ref data.ghk, "Glory_HighestKills"),
        (data => ref data.mlu, "MissionLevelUnlocked"),
    ];

    /// <summary>One key for each element, ending in its number.</summary>
    private static readonly (MirroredList List, string Key, int Count)[] MirroredLists =
    [
        (data => ref data.fss, "numMatchesFovSS", Main.NumGuns),
        (data => ref data.sss, "numMatchesStabilitySS", Main.NumGuns),
        (data => ref data.od, "oneStarAchivementDone", Main.StarAchievements[0].Count),
        (data => ref data.oc, "oneStarAchivementCounters", Main.StarAchievements[0].Count),
        (data => ref data.td, "twoStarAchivementDone", Main.StarAchievements[1].Count),
        (data => ref data.tc, "twoStarAchivementCounters", Main.StarAchievements[1].Count),
        (data => ref data.thd, "threeStarAchivementDone", Main.StarAchievements[2].Count),
        (data => ref data.thc, "threeStarAchivementCounters", Main.StarAchievements[2].Count),
    ];

    private static readonly MirroredList[] GunUpgrades =
        [data => ref data.ga1, data => ref data.ga2, data => ref data.ga3, data => ref data.ga4, data => ref data.ga5];

    private delegate ref int MirroredNumber(CPlayerDataToUpdate data);

    private delegate ref int[] MirroredList(CPlayerDataToUpdate data);

    /// <summary>The record of what is stored now, as text.</summary>
    public string GetPlayerDataToSend()
    {
        var data = PlayerDataOf(TimeText(), VersionVector);
        data.x = ValuesByKey();
        return WebRecord.ToText(data);
    }

    private static string TimeText() => getCurrentTime().ToString(COrvikTimeScript.TimeFormat, CultureInfo.InvariantCulture);

    private static CPlayerDataToUpdate PlayerDataOf(string time, string versionVector)
    {
        var upgrade = UpgradeTimers.RunningId;
        var data = new CPlayerDataToUpdate
        {
            kt = Stored.GetFloat("fastestKillTime"),
            ou = upgrade,
            ot = UpgradeTimers.StartOf(upgrade),
            oo = UpgradeTimers.IsRunning(upgrade) ? 1 : 0,
            ur = UpgradeTimers.ReadyUpgrades,
            pr = MedalNumber(Stored.GetString("LastShowedPromotionRank")),
            tr = time,
            by = versionVector,
        };
        foreach (var (number, key) in MirroredNumbers.Concat(LastingNumbers))
            number(data) = Stored.GetInt(key);
        foreach (var (list, key, count) in MirroredLists)
            list(data) = [.. Enumerable.Range(0, count).Select(i => Stored.GetInt($"{key}{i}"))];
        foreach (var (list, item, keys) in UpgradeLevels())
            list(data)[item] = keys.Count(Stored.GetBool);
        return data;
    }

    /// <summary>Makes the record the player's state; what it lacks counts as 0.</summary>
    public void SetPlayerDataReceived(CPlayerDataToUpdate data)
    {
        ResetPlayerData();
        // Nobody kills in no time; as a record it could never be beaten.
        Stored.SetFloat("fastestKillTime", data.kt > 0 ? data.kt : PlayerStats.NoKillTime);
        foreach (var (number, key) in MirroredNumbers.Concat(LastingNumbers))
            Stored.SetInt(key, number(data));
        foreach (var (list, key, count) in MirroredLists)
        {
            for (var i = 0; i < count; i++)
                Stored.SetInt($"{key}{i}", Element(list(data), i));
        }
        foreach (var (list, item, keys) in UpgradeLevels())
        {
            foreach (var key in keys.Take(Element(list(data), item)))
                Stored.SetInt(key, 1);
        }

        if (data.ur is { } ready)
            UpgradeTimers.ReadyUpgrades = ready;
        RestoreUpgrade(data);
        if (MedalName(data.pr) is { } medal)
            Stored.SetString("LastShowedPromotionRank", medal);
        Stored.SetString("RecentTimePlayed", data.tr);
        // The record only tells which lessons are over. Each begins with the end of the one before it.
        Stored.SetInt("buyRifleTutorialOn", data.t);
        Stored.SetInt("buyUpgradeTutorialOn", data.rt);
        if (data.rt == 1)
            Main.instance.isRifleTutorialDone = true;
    }

    public void ResetPlayerData()
    {
        Stored.SetFloat("fastestKillTime", 0);
        foreach (var (_, key) in MirroredNumbers)
            Stored.SetInt(key, key == "StanceStand" ? 1 : 0);
        ResetLists();
        foreach (var key in UpgradeLevels().SelectMany(levels => levels.Keys))
            Stored.SetInt(key, 0);

        UpgradeTimers.ForgetRunning();
        Stored.Delete("LastShowedPromotionRank");
        Stored.SetString("RecentTimePlayed", "0");
    }

    internal static void ResetLists()
    {
        foreach (var (_, key, count) in MirroredLists)
        {
            for (var i = 0; i < count; i++)
                Stored.SetInt($"{key}{i}", 0);
        }
    }

    private static void RestoreUpgrade(CPlayerDataToUpdate data)
    {
        UpgradeTimers.RunningId = data.ou;
        // The timers write -1 when an upgrade is finished.
        if (data.ou == 0 && data.oo != 1 || data.ou is < 0 or >= (int)UpgradeTimers.UpgradeTimerEnums.NUM_UPGRADE_TIMER_OBJECTS)
            return;

        UpgradeTimers.Resume(data.ou, GunOfUpgrade(data.ou) ?? Math.Clamp(data.cg, 0, Main.NumGuns - 1), data.ot);
    }

    /// <returns>Null for what is no part of a gun.</returns>
    private static int? GunOfUpgrade(int upgrade) =>
        ((UpgradeTimers.UpgradeTimerEnums)upgrade).ToString() is ['G', 'U', 'N', var gun, ..] ? gun - '1' : null;

    /// <summary>Where the record counts the finished levels of each part of a gun and piece of armour, and the keys that it counts.</summary>
    private static IEnumerable<(MirroredList List, int Item, IEnumerable<string> Keys)> UpgradeLevels()
    {
        for (var gun = 0; gun < Main.NumGuns; gun++)
        {
            for (var part = 0; part < Main.PartNames.Length; part++)
            {
                var start = $"Gun{gun}{Main.PartNames[part]}Upgrade";
                yield return (GunUpgrades[gun], part, Numbered(start, Main.GunUpgradeLevelCount(gun)));
            }
        }
        for (var piece = 0; piece < Main.ArmorKeys.Length; piece++)
            yield return (data => ref data.a, piece, Numbered(Main.ArmorKeys[piece], Main.NUM_HEALTH_UPGRADES));

        static IEnumerable<string> Numbered(string key, int count) => Enumerable.Range(0, count).Select(i => $"{key}{i}");
    }

    private static int Element(int[]? list, int index) => list != null && index < list.Length ? list[index] : 0;

    // Medals are named like their steps of the ladder, without blanks.
    private static int MedalNumber(string name) =>
        LadderSteps().FirstOrDefault(step => MedalName(step) == name.Replace(" ", ""))?.leagueNumber ?? 0;

    private static string? MedalName(int number) =>
        LadderSteps().FirstOrDefault(step => step.leagueNumber == number) is { } found ? MedalName(found) : null;

    private static string MedalName(CSubLeagueHelper step) => step.leagueName.Replace(" ", "");

    private static IEnumerable<CSubLeagueHelper> LadderSteps() =>
        CLeagueManager.instance?.leagues.SelectMany(league => league.subLeagues) ?? [];
}

using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The daily missions: three at a time, one of each tier, which pay one, two and three in cash. They begin to
/// count once the player has played some matches, and a new set follows when the time of the last one is over.
/// </summary>
public sealed partial class NewAchievements
{
    public const int TYPE_ONE_GOLD = 0;
    public const int TYPE_TWO_GOLD = 1;
    public const int TYPE_THREE_GOLD = 2;

    private const string SetKey = "currentAchievementSetId";
    private const string StartKey = "MissionStartDateTime";
    private const string ExitKey = "DailyMissionExitTime";
    private const string FirstHourKey = "StartHour";
    private const string NoText = " ";

    /// <summary>By set and tier, in the language of the last <see cref="resetAchievementArray"/>.</summary>
    private static string[][] achievementsStringSet = [];

    private readonly Tier[] _tiers =
    [
        new("oneGold", TOTAL_ONE_GOLD_ACHV, NoText),
        new("twoGold", TOTAL_TWO_GOLD_ACHV, ""),
        new("threeGold", TOTAL_THREE_GOLD_ACHV, ""),
    ];

    /// <summary>Shows what is fulfilled during a match; null in the menu.</summary>
    public MultiplayerScript? multiplayerScriptRef;

    /// <summary>Time until the next set. Below zero, that set is due.</summary>
    public TimeSpan currentTimeRemaining;

    /// <summary>The player has played enough to be given missions.</summary>
    public static bool AreOpen => Main.playerStats.totalGamesPlayed >= Main.numMatchesActivateAchievemnts;

    public int oneGoldAchievementId => _tiers[TYPE_ONE_GOLD].Id;
    public int twoGoldAchievementId => _tiers[TYPE_TWO_GOLD].Id;
    public int threeGoldAchievementId => _tiers[TYPE_THREE_GOLD].Id;

    /// <summary>Writes all texts again, in the current language.</summary>
    public static void resetAchievementArray() =>
        achievementsStringSet = [.. Sets.Select(set => set.Select(mission => ScriptLocalization.Get(mission.Term, mission.Number)).ToArray())];

    public void Initialize()
    {
        foreach (var tier in _tiers)
            tier.Load();
        var now = GameClock.Now;
        if (!Stored.Has(FirstHourKey))
        {
            Stored.SetInt(FirstHourKey, now.Hour);
            Stored.SetInt("StartMin", now.Minute);
            Stored.SetInt("StartSec", now.Second);
            Stored.SetString(ExitKey, StoredDate.ToText(now.AddSeconds(Main.missionTimeInSeconds)));
            SetCurrentSetId(0);
        }
        // Once a set has its own time, a restart in the middle of it must not take it away.
        if (Stored.Has(StartKey) || (now - StoredDate.Parse(Stored.GetString(ExitKey))).TotalHours <= 24)
            return;
        Stored.SetString(ExitKey, StoredDate.ToText(now.AddHours(24)));
        ChooseNextSet();
        Log.Write($"Initialize SetCurrentSetId {GetCurrentSetId()}");
    }

    public void Update()
    {
        if (!AreOpen)
            return;
        var (now, start) = (GameClock.Now, StoredDate.Parse(Stored.GetString(StartKey)));
        // With the clock set back, the set could stay for years.
        if (start > now)
            BeginPeriod(now);
        else
            currentTimeRemaining = start.AddSeconds(Main.missionTimeInSeconds) - now;
    }

    /// <summary>Replaces a set whose time is over, however long ago. Runs on entering the menu.</summary>
    public void FollowClock()
    {
        var now = GameClock.Now;
        if (!Stored.Has(StartKey))
        {
            BeginPeriod(now);
            return;
        }
        var elapsed = (now - StoredDate.Parse(Stored.GetString(StartKey))).TotalSeconds;
        if (elapsed > Main.missionTimeInSeconds)
            BeginNextSet(now.AddSeconds(-(elapsed % Main.missionTimeInSeconds)));
    }

    public void BeginNextSet(DateTime start)
    {
        BeginPeriod(start);
        ChooseNextSet();
        ResetAchievementsData();
    }

    /// <summary>Advances a mission by one step.</summary>
    /// <param name="count">Always 0.</param>
    public void UpdateAchievement(int type, int achvId, int count)
    {
        if (Open(type, achvId) is not { } tier)
            return;
        var goal = Goals[type][achvId];
        if (goal > 0 && ++tier.Counter >= goal)
            SetAchievement(type, achvId);
        if (type == TYPE_ONE_GOLD)
            Log.Write($"UPDATE One Gold Counter {tier.Counter}AchvId {achvId}");
        tier.SaveCounter();
    }

    /// <summary>Fulfils a mission, whatever its counter says, and pays for it.</summary>
    public void SetAchievement(int type, int achvId)
    {
        if (Open(type, achvId) is not { } tier)
            return;
        tier.Fulfil();
        var reward = type + 1;
        multiplayerScriptRef.Alive()?.PlayDisplayNotification(reward, achvId);
        Main.EarnCash(reward);
    }

    /// <summary>Starts a streak from 0 again; other missions keep their counters.</summary>
    public void ResetAchievementCounter(int type, int achvId)
    {
        if (Open(type, achvId) is not { } tier || achvId is not (NEWACHV_GET_CONSECUTIVE_WIN_2_TIMES or (>= NEWACHV_GET_2_HEAD_SHOT_INAROW and <= NEWACHV_GET_2_LIMBS_SHOT_INAROW)))
            return;
        tier.Counter = 0;
        tier.SaveCounter();
    }

    public void Take(MissionReport report)
    {
        if (report.Step == MissionStep.Complete)
            SetAchievement(report.Tier, report.Mission);
        else if (report.Step == MissionStep.Advance)
            UpdateAchievement(report.Tier, report.Mission, 0);
        else
            ResetAchievementCounter(report.Tier, report.Mission);
    }

    public void ResetAchievementsData()
    {
        foreach (var tier in _tiers)
            tier.Clear();
    }

    public int GetCurrentSetId() => Math.Clamp(Stored.GetInt(SetKey), 0, Sets.Length - 1);

    public void SetCurrentSetId(int id)
    {
        Stored.SetInt(SetKey, id);
        for (var type = 0; type < _tiers.Length; type++)
            _tiers[type].Choose(Sets[id][type].Id);
    }

    public string GetOneStarAchievement(int achvId) => TextOf(TYPE_ONE_GOLD, achvId);

    public string GetTwoStarAchievement(int achvId) => TextOf(TYPE_TWO_GOLD, achvId);

    public string GetThreeStarAchievement(int achvId) => TextOf(TYPE_THREE_GOLD, achvId);

    public string GetOneStarCounterString() => ProgressOf(TYPE_ONE_GOLD);

    public string GetTwoStarCounterString() => ProgressOf(TYPE_TWO_GOLD);

    public string GetThreeStarCounterString() => ProgressOf(TYPE_THREE_GOLD);

    private void ChooseNextSet() => SetCurrentSetId((GetCurrentSetId() + 1) % NumDays);

    private void BeginPeriod(DateTime start)
    {
        Stored.SetString(StartKey, StoredDate.ToText(start));
        // Updated at once, or the old set would still look due in this frame.
        currentTimeRemaining = start.AddSeconds(Main.missionTimeInSeconds) - GameClock.Now;
    }

    /// <returns>The tier, if this is its mission of the day and still to be done.</returns>
    private Tier? Open(int type, int achvId) =>
        AreOpen && type >= 0 && type < _tiers.Length && _tiers[type] is { IsFulfilled: false } tier && tier.Id == achvId ? tier : null;

    private string TextOf(int type, int achvId) =>
        achvId < _tiers[type].Total ? achievementsStringSet[GetCurrentSetId()][type] : NoText;

    private string ProgressOf(int type)
    {
        var tier = _tiers[type];
        var goal = Math.Abs(Goals[type][tier.Id]);
        return goal == 0 ? tier.WithoutCount : string.Create(CultureInfo.InvariantCulture, $"{tier.Counter}/{goal}");
    }

    /// <summary>The mission of one tier, and what the stored settings keep of it.</summary>
    private sealed class Tier(string name, int total, string withoutCount)
    {
        public int Total => total;

        /// <summary>Shown in place of the progress of a mission without a counter.</summary>
        public string WithoutCount => withoutCount;

        public int Id { get; private set; }
        public int Counter { get; set; }
        public bool IsFulfilled { get; private set; }

        public void Load()
        {
            Id = Math.Clamp(Stored.GetInt($"{name}AchievementId"), 0, total - 1);
            Counter = Stored.GetInt($"{name}AchivementCounter");
            IsFulfilled = Stored.GetBool($"{name}AchievementAchieved");
        }

        public void Choose(int id)
        {
            Id = id;
            Stored.SetInt($"{name}AchievementId", id);
        }

        public void SaveCounter() => Stored.SetInt($"{name}AchivementCounter", Counter);

        public void Fulfil() => SetFulfilled(true);

        public void Clear()
        {
            Counter = 0;
            SaveCounter();
            SetFulfilled(false);
        }

        private void SetFulfilled(bool value)
        {
            IsFulfilled = value;
            Stored.SetBool($"{name}AchievementAchieved", value);
            // The lobby sets this to 1 when it ticks the mission off.
            Stored.SetBool($"{name}AchievementDisplayDone", false);
        }
    }
}

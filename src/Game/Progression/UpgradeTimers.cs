using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// The upgrade timers. They are stored in the settings and follow the game clock, so they run on while the game is closed.
public static partial class UpgradeTimers
{
    /// <summary>Seconds. With no more than this left, a notification isn't worth scheduling.</summary>
    private const int MinNotificationDelay = 3;

    internal const string AnyRunsKey = "ItemUpgradeIsOn";
    private const string RunningIdKey = "UpgradeOnUpgradeId";

    /// <summary>By gun: whether an upgrade runs that was begun with this gun in hand.</summary>
    internal static readonly string[] GunRunsKeys = [.. Guns.All.Select(gun => gun.UpgradeRunsKey)];

    // Read in every frame of the lobby, so the keys are made once.
    private static readonly string[] RunsKeys = KeysOf("UTO_ActivatinOn");
    private static readonly string[] CompletedKeys = KeysOf("UTO_ActivatinCompleted");
    private static readonly string[] InstantBuyKeys = KeysOf("UTO_InstantBuy");
    private static readonly string[] BoughtKeys = KeysOf("UTO_ItemBought");
    private static readonly string[] StartKeys = KeysOf("UTO_TimeDateInfo");

    /// <summary>One for each upgrade, by its number.</summary>
    public static List<dataObject> arrayObjects = [];

    /// <summary>The id of the one timer that <see cref="Update"/> follows.</summary>
    public static int activatedUpgradeId;
    public static DateTime activatedUpgradeDateTime;

    /// <summary>An upgrade has become ready. Nothing reads this: the game asks the stored flags.</summary>
    public static bool upgradeDone;

    /// <summary>All keys under which timers are stored.</summary>
    internal static IEnumerable<string> Keys =>
        [AnyRunsKey, RunningIdKey, .. GunRunsKeys, .. RunsKeys, .. CompletedKeys, .. InstantBuyKeys, .. BoughtKeys, .. StartKeys, .. FlagKeys];

    /// <summary>The upgrades that are paid for and ready, and that the player has still to take.</summary>
    internal static int[] ReadyUpgrades
    {
        get => [.. Enumerable.Range(0, CompletedKeys.Length).Where(IsReady)];
        set
        {
            for (var id = 0; id < CompletedKeys.Length; id++)
            {
                var isReady = value.Contains(id);
                if (isReady == IsReady(id))
                    continue;
                Stored.SetBool(CompletedKeys[id], isReady);
                Stored.SetBool(BoughtKeys[id], false);
                Stored.SetBool(RunsKeys[id], false);
                Stored.SetBool(FlagKeys[id], isReady);
            }
        }
    }

    /// <summary>The upgrade that was begun last: 0 for none yet, -1 once it is ready.</summary>
    internal static int RunningId
    {
        get => Stored.GetInt(RunningIdKey);
        set => Stored.SetInt(RunningIdKey, value);
    }

    /// <summary>What this run of the game knows about an upgrade, besides the stored settings.</summary>
    public sealed class dataObject
    {
        // As they were when the game started. Never read.
        public int upgradeActivationOn;
        public int upgradeActivationCompleted;

        /// <summary>When the upgrade was begun. Once <see cref="Update"/> has followed it, when it will be ready.</summary>
        public DateTime timeDateInfo;

        /// <summary>Never read.</summary>
        public int itemBought;

        /// <summary>Time left at the last <see cref="Update"/>.</summary>
        public TimeSpan currentT;

        /// <summary>1 when the player has paid not to wait.</summary>
        public int instantBuy;
    }

    public static void LoadObjects()
    {
        CreateKeys();
        arrayObjects = [.. Enumerable.Range(0, StartKeys.Length).Select(id => new dataObject
        {
            upgradeActivationOn = Stored.GetInt(RunsKeys[id]),
            upgradeActivationCompleted = Stored.GetInt(CompletedKeys[id]),
            instantBuy = Stored.GetInt(InstantBuyKeys[id]),
            itemBought = Stored.GetInt(BoughtKeys[id]),
            timeDateInfo = StoredStart(id),
        })];
    }

    /// <summary>Resumes the running timer, and schedules its notification again.</summary>
    public static void SetUpgradeNotificationOnceAtStart()
    {
        for (var id = 0; id < RunsKeys.Length; id++)
        {
            if (!IsWaiting(id))
                continue;
            Follow(id);
            // A clock that was set back must not put the notification off by more than the wait.
            var left = TimeDateData[id] - Math.Max(0, (GameClock.Now - activatedUpgradeDateTime).TotalSeconds);
            if ((long)left > MinNotificationDelay)
                ScheduleNotification(id, (int)left);
        }
    }

    /// <summary>Finishes every upgrade whose time is over, even if its timer isn't followed. Runs on each entry into the lobby.</summary>
    public static void Start()
    {
        for (var id = 0; id < RunsKeys.Length; id++)
        {
            if (!IsWaiting(id))
                continue;
            Follow(id);
            ForgiveClock(id);
            if (TimeDateData[id] < (long)(GameClock.Now - activatedUpgradeDateTime).TotalSeconds)
                Finish(id);
        }
    }

    /// <summary>Updates the running timer, in every frame of the lobby.</summary>
    public static void Update()
    {
        var id = activatedUpgradeId;
        if (!IsWaiting(id))
            return;

        ForgiveClock(id);
        var upgrade = arrayObjects[id];
        upgrade.timeDateInfo = activatedUpgradeDateTime.AddSeconds(TimeDateData[id]);
        upgrade.currentT = upgrade.timeDateInfo - GameClock.Now;
        if (upgrade.currentT.TotalSeconds < 1 || upgrade.instantBuy == 1)
            Finish(id);
    }

    public static void ActivateUpgrade(int _upgradeId)
    {
        activatedUpgradeId = _upgradeId;
        Stored.SetBool(AnyRunsKey, true);
        Stored.SetBool(GunRunsKeys[Main.currentEquippedGunId], true);
        Stored.SetInt(RunningIdKey, _upgradeId);
        Stored.SetBool(RunsKeys[_upgradeId], true);
        activatedUpgradeDateTime = GameClock.Now;
        Stored.SetString(StartKeys[_upgradeId], StoredDate.ToText(activatedUpgradeDateTime));
        ScheduleNotification(_upgradeId, TimeDateData[_upgradeId]);
    }

    /// <summary>Lets a timer that has run before, such as an accessory's, run again.</summary>
    internal static void Renew(int id)
    {
        Stored.SetBool(CompletedKeys[id], false);
        Stored.SetBool(BoughtKeys[id], false);
    }

    internal static bool IsRunning(int id) => IsUpgrade(id) && IsUpgradeActivationOn(id) == 1;

    /// <returns>When an upgrade was begun, as it is stored.</returns>
    internal static string StartOf(int id) => IsUpgrade(id) ? Stored.GetString(StartKeys[id]) : "";

    /// <summary>Takes up an upgrade that another device has begun.</summary>
    internal static void Resume(int id, int gun, string start)
    {
        Stored.SetBool(AnyRunsKey, true);
        Stored.SetBool(GunRunsKeys[gun], true);
        Stored.SetBool(RunsKeys[id], true);
        // This device may have finished the same upgrade for an earlier player; it would never be ready again.
        Renew(id);
        Stored.SetString(StartKeys[id], start);
    }

    /// <summary>Drops the running upgrade, to make way for another profile.</summary>
    internal static void ForgetRunning()
    {
        var id = RunningId;
        if (IsRunning(id) || id > 0 && IsUpgrade(id))
        {
            ClearRunningMarks();
            Stored.SetBool(RunsKeys[id], false);
            Stored.SetString(StartKeys[id], "");
        }
        RunningId = 0;
    }

    /// <summary>Marks the upgrade as ready for the player to take.</summary>
    public static void ActivationCompleted(int _upgradeId)
    {
        ClearRunningMarks();
        Stored.SetInt(RunningIdKey, -1);
        Stored.SetBool(CompletedKeys[_upgradeId], true);
        Stored.SetBool(RunsKeys[_upgradeId], false);
        upgradeDone = true;
        showNotificationsAndSet(_upgradeId);
    }

    /// <summary>1 lets the next frame of the lobby end the wait.</summary>
    public static void SetInstantBuy(int _upgradeId, int _val)
    {
        arrayObjects[_upgradeId].instantBuy = _val;
        // Only the timer that is followed can end early, so it has to be the one that was paid for.
        if (_val == 1 && _upgradeId != activatedUpgradeId && IsWaiting(_upgradeId))
            Follow(_upgradeId);
    }

    public static int IsUpgradeActivationOn(int _upgradeId) => Stored.GetInt(RunsKeys[_upgradeId]);

    public static int IsUpgradeActivationComplete(int _upgradeId) => Stored.GetInt(CompletedKeys[_upgradeId]);

    public static TimeSpan GetTimeRemaining(int _upgradeId) => arrayObjects[_upgradeId].currentT;

    /// <summary>Marks the upgrade as taken by the player.</summary>
    public static void ItemBought(int _upgradeId) => Stored.SetBool(BoughtKeys[_upgradeId], true);

    public static int IsItemBought(int _upgradeId) => Stored.GetInt(BoughtKeys[_upgradeId]);

    /// <summary>Clears all timers for a new player.</summary>
    public static void Reset()
    {
        ClearRunningMarks();
        Stored.SetInt(RunningIdKey, 0);
        for (var id = 0; id < RunsKeys.Length; id++)
        {
            Stored.SetBool(RunsKeys[id], false);
            Stored.SetBool(CompletedKeys[id], false);
            Stored.SetBool(BoughtKeys[id], false);
            Stored.SetBool(FlagKeys[id], false);
        }
        LoadObjects();
        upgradeDone = false;
        Main.cancelUpgradeNotification();
    }

    /// <summary>Creates the stored values of all timers. Those that came with the player's profile are already there, and stay.</summary>
    private static void CreateKeys()
    {
        var now = StoredDate.ToText(GameClock.Now);
        for (var id = 0; id < StartKeys.Length; id++)
        {
            CreateInt(RunsKeys[id]);
            CreateInt(CompletedKeys[id]);
            CreateInt(InstantBuyKeys[id]);
            CreateInt(BoughtKeys[id]);
            if (!Stored.Has(StartKeys[id]))
                Stored.SetString(StartKeys[id], now);
        }
    }

    private static void CreateInt(string key)
    {
        if (!Stored.Has(key))
            Stored.SetInt(key, 0);
    }

    /// <summary>An upgrade is paid for and ready, and the player has still to take it.</summary>
    internal static bool IsReady(int id) => Stored.GetBool(CompletedKeys[id]) && !Stored.GetBool(BoughtKeys[id]);

    private static bool IsWaiting(int id) => Stored.GetBool(RunsKeys[id]) && !Stored.GetBool(CompletedKeys[id]);

    private static DateTime StoredStart(int id) => StoredDate.Parse(Stored.GetString(StartKeys[id]));

    private static void Follow(int id)
    {
        activatedUpgradeId = id;
        activatedUpgradeDateTime = arrayObjects[id].timeDateInfo = StoredStart(id);
    }

    /// <summary>With the clock set back, the start lies ahead and the wait could last for years. It starts again instead.</summary>
    private static void ForgiveClock(int id)
    {
        var now = GameClock.Now;
        if (activatedUpgradeDateTime <= now)
            return;
        activatedUpgradeDateTime = now;
        Stored.SetString(StartKeys[id], StoredDate.ToText(now));
    }

    private static void Finish(int id)
    {
        ActivationCompleted(id);
        // This is up to a second early. While the game is in the background, the notification stays scheduled and comes on time.
        if (World.Current.IsFocused)
            Main.cancelUpgradeNotification();
    }

    private static void ClearRunningMarks()
    {
        Stored.SetBool(AnyRunsKey, false);
        foreach (var key in GunRunsKeys)
        {
            if (Stored.GetBool(key))
                Stored.SetBool(key, false);
        }
    }

    private static void ScheduleNotification(int id, int seconds) =>
        Main.scheduleUpgradeNotifications(ScriptLocalization.Get("Upgrade Complete"), $"{upgradeNotificationText[id]}.", seconds);

    private static string[] KeysOf(string name) =>
        [.. Enumerable.Range(0, (int)UpgradeTimerEnums.NUM_UPGRADE_TIMER_OBJECTS).Select(id => string.Create(CultureInfo.InvariantCulture, $"{name}{id}"))];
}

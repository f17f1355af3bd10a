using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>One duel of a simulated career, for the statistics.</summary>
/// <param name="News">Whether the player has got something new since the previous duel, such as a rank, an upgrade or a rifle.</param>
/// <param name="Waited">Seconds that the player waited for energy before the duel.</param>
internal sealed record DuelNote(
    bool IsWon, double Waited, bool News, int Rank, int Gun, int Level, int Power, int Health, float Sway, int Points, int Coins, int Cash);

/// <summary>
/// Simulates a player's career, evening by evening: duels with shopping after each, a Glory match and a mission. The duels
/// are computed, not played; money, ranks, energy, wear and prices are the game's own.
/// </summary>
internal sealed class Career : IDisposable
{
    public const int DuelsADay = 20;

    /// <summary>Seconds around a duel: the versus screen, loading and the result; then a look at the armoury.</summary>
    private const double Loading = 25, Shopping = 15;

    private const double MissionSeconds = 90;
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private readonly GameRun _run;
    private readonly Random _dice;
    private readonly PlayerSkill _skill;
    private readonly ComputedDuel _duel;

    private double _now;
    private bool _news;
    private (Action Take, double ReadyAt)? _order;

    public Career(PlayerSkill skill, int seed)
    {
        (_skill, _dice, _run) = (skill, new Random(seed), new GameRun());
        OnlineObjects.Build();
        _run.World.Random.Restart(seed);
        MakeNewPlayer(_run.Main);
        Profile.CurrentPoints = 0;
        _duel = new ComputedDuel(_run.Main, skill, _dice);
    }

    public List<DuelNote> Duels { get; } = [];

    /// <summary>By rifle: the duel after which its rank was reached, and the one after which it was bought.</summary>
    public int?[] Opened { get; } = new int?[Main.GunsCost.Length];
    public int?[] Bought { get; } = new int?[Main.GunsCost.Length];

    /// <summary>Upgrades that the first rifle had when the player bought the second.</summary>
    public int FirstPartsBySecond { get; private set; }

    /// <summary>Seconds that the upgrades of the first evening took, and those of all others.</summary>
    public List<int> FirstWaits { get; } = [];
    public List<int> LaterWaits { get; } = [];

    private static CPlayerProfileHelper Profile => COrvikPlayerProfile.instance.profileInfo;

    /// <summary>Loads the shipped game data, as the game's start does, and leaves a new player who has finished the tutorial.</summary>
    public static void MakeNewPlayer(Main main)
    {
        main.ApplyShippedValues();
        main.resetProfile();
        Main.SkipLessons();
        Main.tutorialOn = Main.tutorialFirstPlayOn = false;
        // The player buys the first rifle in the tutorial.
        Main.SetTotalCoins(Main.initialCoins - Main.GunsCost[Main.GUN_AP]);
    }

    public void Play(int duels)
    {
        for (var day = 0; Duels.Count < duels; day++)
        {
            Pass(day * Day.TotalSeconds - _now);
            BonusDay.Cycle[day % BonusDay.Cycle.Length].Pay();
            for (var duel = 0; duel < DuelsADay; duel++)
                PlayDuel();
            Spend(_run.Main.energyPerMatchGlory);
            Pass(_run.Main.gloryDuration);
            PlayMission();
            // Gold for the first two of the three daily missions, or for all of them.
            Main.SetTotalCash(Main.GetTotalCash() + (_dice.Next(2) == 0 ? 3 : 6));
        }
    }

    public void Dispose() => _run.Dispose();

    private void PlayDuel()
    {
        var waited = Spend(Main.energyPerMatch);
        var (rank, league) = (Main.achievements.levelNumber, _run.Main.GetLeagueRank());
        var (isWon, seconds) = _duel.Play();
        var gun = Main.currentEquippedGunId;
        var (power, health, sway) = (Main.playerPower, Main.playerMaxHealth, _duel.Sway);
        Record(isWon, gun);
        Pass(Loading + seconds);
        _news |= Main.achievements.levelNumber > rank || _run.Main.GetLeagueRank() > league
            || Main.LadderLevel(Duels.Count) != Main.LadderLevel(Duels.Count - 1);
        NoteOpenGuns();
        Shop();
        Pass(Shopping);
        Duels.Add(new(isWon, waited, _news, rank, gun, Main.currentAILevel, power, health, sway, Profile.CurrentPoints, Main.GetTotalCoins(), Main.GetTotalCash()));
        _news = false;
    }

    /// <summary>Pays out a duel's rewards and counts it, as the game does at the end of a match.</summary>
    private void Record(bool isWon, int gun)
    {
        Main.numMatchesStabilitySS[gun]++;
        var main = _run.Main;
        var rank = Main.achievements.levelNumber;
        Main.playerStats.AddTotalGamesPlayed(1);
        if (isWon)
        {
            Main.numMatchesFovSS[gun]++;
            Main.playerStats.AddTotalWins(1);
        }
        (Main.last3MatchesWinCount, Main.last3MatchesLoseCount) = isWon ? (Main.last3MatchesWinCount + 1, 0) : (0, Main.last3MatchesLoseCount + 1);
        Main.SetTotalCoins(Main.GetTotalCoins() + (isWon ? main.GetCoinsToAddOnVictory() : main.GetCoinsToAddOnDefeat()));
        Profile.CurrentPoints = Math.Max(0, Profile.CurrentPoints + (isWon ? main.GetLeaguePointsToSend() : -main.GetLeaguePointsToDeduct()));
        Main.SetTotalXP(Main.GetTotalXP() + Main.xpPerBattle[rank] + (isWon ? Main.xpWinBonus[rank] : 0));
        if (Main.achievements.levelNumber == rank)
            return;
        rank++;
        Main.SetTotalCoins(Main.GetTotalCoins() + rank * main.rankUpCoinsMultiplier);
        Main.SetTotalCash(Main.GetTotalCash() + rank * main.rankUpGoldMultiplier + Main.rankUpGoldBonus);
        Main.AddEnergy(Main.MAX_FUEL_COUNT);
    }

    private void PlayMission()
    {
        Pass(MissionSeconds);
        var next = Main.GetMissionLevel();
        if (MissionPlans.Of(next) == null || _dice.NextDouble() > (_skill == PlayerSkill.Good ? 0.9 : 0.6))
            return;
        _run.Settings.SetInt("MissionLevelUnlocked", next + 1);
        _news = true;
    }

    private void NoteOpenGuns()
    {
        for (var gun = 1; gun < Opened.Length; gun++)
        {
            if (Main.achievements.levelNumber >= Main.gunLockLevels[gun])
                Opened[gun] ??= Duels.Count + 1;
        }
    }

    /// <summary>Upgrades of more than ten minutes only start after the last duel of an evening.</summary>
    private bool HasTime(int timer) => UpgradeTimers.TimeDateData[timer] <= 600 || Duels.Count % DuelsADay == DuelsADay - 1;

    /// <summary>Collects a finished upgrade, then buys: the next rifle first, then parts and armour.</summary>
    private void Shop()
    {
        if (_order is { } order)
        {
            if (order.ReadyAt > _now)
                return;
            order.Take();
            (_order, _news) = (null, true);
        }
        var next = NextGun();
        if (next is { } gun && Money(gun) >= Main.GunsCost[gun])
        {
            BuyGun(gun);
            next = NextGun();
        }
        // While saving for a rifle, the player still renews the worn parts of the present one.
        var saves = next is { } wanted && !Guns.All[wanted].IsPaidInCash;
        if (saves)
            BuyPart(onlyWorn: true);
        else if (!(Duels.Count % 4 == 0 && BuyArmour()) && !BuyPart(onlyWorn: false))
            BuyArmour();
    }

    private static int? NextGun()
    {
        for (var gun = Main.currentEquippedGunId + 1; gun < Main.GunsCost.Length; gun++)
        {
            if (Main.achievements.levelNumber >= Main.gunLockLevels[gun])
                return gun;
        }
        return null;
    }

    private static int Money(int gun) => Guns.All[gun].IsPaidInCash ? Main.GetTotalCash() : Main.GetTotalCoins();

    private void BuyGun(int gun)
    {
        if (Guns.All[gun].IsPaidInCash)
            Main.SetTotalCash(Main.GetTotalCash() - Main.GunsCost[gun]);
        else
            Main.SetTotalCoins(Main.GetTotalCoins() - Main.GunsCost[gun]);
        if (gun == Main.GUN_SSX)
            FirstPartsBySecond = Enumerable.Range(0, 4).Sum(part => Owned(Main.GUN_AP, part));
        Main.GunsOwned[gun] = 1;
        Main.SetCurrentGunId(gun);
        Main.SetCurrentEquippedGunId(gun);
        Bought[gun] = Duels.Count + 1;
        _news = true;
    }

    private bool BuyPart(bool onlyWorn)
    {
        const int wornMatches = 8;
        var gun = Main.currentEquippedGunId;
        var levels = Main.GunUpgradeLevelCount(gun);
        var parts = Enumerable.Range(0, 4).Select(part => (Part: part, Level: Owned(gun, part))).ToArray();
        var least = parts.Min(part => part.Level);
        var choice = parts
            // All parts of a rifle are upgraded at about the same pace.
            .Where(part => part.Level < levels && part.Level <= least + 1)
            .Select(part => (part.Part, part.Level, Price: Main.GunsUpgradeCostData[gun, part.Part, part.Level], IsWorn: part.Part switch
            {
                Main.SCOPE => Main.numMatchesFovSS[gun] >= wornMatches,
                Main.BARREL => Main.numMatchesStabilitySS[gun] >= wornMatches,
                _ => false,
            }))
            .Where(part => HasTime(PartTimer(gun, part.Part, part.Level)) && part.Price <= Main.GetTotalCoins() && (part.IsWorn || !onlyWorn))
            .OrderBy(part => part.IsWorn ? 0 : 1).ThenBy(part => part.Price)
            .Take(1).ToArray();
        if (choice is not [var (bought, level, price, _)])
            return false;
        Order(price, PartTimer(gun, bought, level), () =>
        {
            Main.GunsOwnedData[gun, bought, level] = 1;
            _run.Main.SaveGunsOwnedData();
            if (bought == Main.SCOPE)
                Main.numMatchesFovSS[gun] = 0;
            if (bought == Main.BARREL)
                Main.numMatchesStabilitySS[gun] = 0;
        });
        return true;
    }

    private bool BuyArmour()
    {
        var rank = Main.achievements.levelNumber;
        var owned = _run.Main.ArmorOwnedData;
        int[][] locks = [Main.helmetRankLockLevel, Main.vestsRankLockLevel, Main.guardsRankLockLevel];
        foreach (var (piece, level) in Enumerable.Range(0, 3)
            .Select(piece => (piece, Level: Enumerable.Range(0, Main.NUM_HEALTH_UPGRADES).Count(level => owned[level, piece] == 1)))
            .OrderBy(next => next.Level))
        {
            var slot = LobbyItem.All.First(item => item.Kind == ItemKind.Armour && item.Column == piece);
            if (level >= Main.NUM_HEALTH_UPGRADES || !HasTime(slot.Timer(Main.GUN_AP, level)) || UpgradeLocks.NeedsRank(locks[piece], rank, level) || Main.ArmorCost[level, piece] > Main.GetTotalCoins())
                continue;
            Order(Main.ArmorCost[level, piece], slot.Timer(Main.GUN_AP, level), () => owned[level, piece] = 1);
            return true;
        }
        return false;
    }

    private static int PartTimer(int gun, int part, int level) =>
        LobbyItem.All.First(item => item.Kind == ItemKind.Part && item.Column == part).Timer(gun, level);

    private void Order(int price, int timer, Action take)
    {
        Main.SetTotalCoins(Main.GetTotalCoins() - price);
        var wait = UpgradeTimers.TimeDateData[timer];
        _order = (take, _now + wait);
        (Duels.Count < DuelsADay ? FirstWaits : LaterWaits).Add(wait);
    }

    private static int Owned(int gun, int part) => Enumerable.Range(0, Main.GunUpgradeLevelCount(gun)).Count(level => Main.GunsOwnedData[gun, part, level] == 1);

    /// <summary>Pays the energy for a match.</summary>
    /// <returns>Seconds that the player had to wait for it.</returns>
    private double Spend(int energy)
    {
        var waited = 0.0;
        for (Refill(); Main.fuelCount < energy; waited += 60)
            Pass(60);
        Main.fuelCount -= energy;
        _run.Settings.SetInt("TotalFuel", Main.fuelCount);
        Main.StartEnergyClock();
        return waited;
    }

    private void Pass(double seconds)
    {
        _run.Wait(TimeSpan.FromSeconds(seconds));
        _now += seconds;
        Refill();
    }

    private void Refill()
    {
        for (var before = -1; Main.fuelCount != before;)
        {
            before = Main.fuelCount;
            _run.Main.checkFuelTimer();
        }
    }
}

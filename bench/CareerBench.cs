using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Bench;

/// <summary>
/// Checks the game's balance: simulates several careers of a good and of an average player, compares them with the goals,
/// and plays one evening frame by frame to confirm the simulation.
/// </summary>
internal static class CareerBench
{
    private const int Lives = 9;
    private const int FirstDuels = 100;

    /// <summary>Duels whose wins are counted together.</summary>
    private const int Stage = 5 * Career.DuelsADay;

    /// <returns>True when every goal is reached.</returns>
    public static bool Run()
    {
        Log.Enabled = false;
        var good = Live(PlayerSkill.Good, 360);
        var average = Live(PlayerSkill.Average, 560);
        Console.WriteLine();
        Console.WriteLine($"{"",-46} {"goal",-18} {"good",8} {"average",8}");
        var last = Main.GunsCost.Length - 1;
        var isReached = true;
        Row("minutes of waiting for energy in an evening", "0", 0, 0, life => life.Duels.Chunk(Career.DuelsADay).Max(evening => evening.Sum(duel => duel.Waited)) / 60);
        Row("second rifle: duels after its rank", "at most 5", 0, 5, life => life.Bought[1] - life.Opened[1]);
        Row("parts of the first rifle by then", "at least 8 of 12", 8, 12, life => life.FirstPartsBySecond);
        Row("third rifle: after duel", "", 0, 560, life => life.Bought[2]);
        Row("fourth rifle: after duel", "", 0, 560, life => life.Bought[3]);
        Row("last rifle: after duel", "some 300, some 500", 250, 560, life => life.Bought[last]);
        Row("longest upgrade of the first evening, seconds", "a duel, 150", 0, 150, life => life.FirstWaits.Max());
        Row("longest upgrade of all, hours", "a night, 8", 4, 10, _ => UpgradeTimers.TimeDateData.Max() / 3600.0);
        Row("duels up to something new, in the first 100", "at most 4", 0, 4, LongestLull);
        Row("the same, on average", "", 0, 3, life => (double)FirstDuels / life.Duels.Take(FirstDuels).Count(duel => duel.News));
        Row("most coins that pile up", "at most 90,000", 0, 90_000, life => life.Duels.Max(duel => duel.Coins));
        Share("duels won in the worst 100, %", "70-95, at least 45", stages => stages.Min());
        Share("duels won in the best 100, %", "70-95, at least 45", stages => stages.Max());
        var isPlayed = PlayedEvening.Run(good);
        return isReached && isPlayed;

        void Row(string name, string goal, double min, double max, Func<Career, double?> read)
        {
            // The median career counts.
            var values = new[] { good, average }.Select(lives => lives.Select(life => read(life) ?? double.PositiveInfinity).Order().ElementAt(Lives / 2)).ToArray();
            Print(name, goal, values, values.All(value => value >= min && value <= max));
        }

        void Share(string name, string goal, Func<IEnumerable<double>, double> pick)
        {
            var values = new[] { good, average }.Select(lives => pick(Enumerable.Range(0, lives[0].Duels.Count / Stage).Select(stage => Won(lives, stage * Stage, Stage)))).ToArray();
            // The goal is for the good player; the average one just mustn't get stuck.
            Print(name, goal, values, values[0] is >= 70 and <= 95 && values[1] >= 45);
        }

        void Print(string name, string goal, double[] values, bool isMet)
        {
            isReached &= isMet;
            Console.WriteLine($"{name,-46} {goal,-18} {values[0],8:0.#} {values[1],8:0.#}{(isMet ? "" : "  MISSED")}");
        }
    }

    public static double Won(IEnumerable<Career> lives, int from, int count) =>
        lives.SelectMany(life => life.Duels.Skip(from).Take(count)).Average(duel => duel.IsWon ? 100 : 0);

    private static Career[] Live(PlayerSkill skill, int duels)
    {
        var lives = new Career[Lives];
        for (var seed = 0; seed < Lives; seed++)
        {
            using var life = lives[seed] = new Career(skill, seed);
            life.Play(duels);
        }
        Log.Enabled = false;

        Console.WriteLine();
        Console.WriteLine($"{skill.Name,-8} {"won",5} {"rank",5} {"level",5} {"rifle",5} {"power",6} {"health",6} {"sway",5} {"league",6} {"coins",8} {"gold",5} {"news",5}");
        for (var from = 0; from < duels; from += 2 * Career.DuelsADay)
        {
            var part = lives[0].Duels.Skip(from).Take(2 * Career.DuelsADay).ToArray();
            var end = part[^1];
            Console.WriteLine($"{from + part.Length,8} {Won(lives, from, part.Length),4:0}% {end.Rank + 1,5} {end.Level,5} {end.Gun + 1,5} {end.Power,6} {end.Health,6} "
                + $"{end.Sway,5:0.00} {end.Points,6} {end.Coins,8} {end.Cash,5} {part.Count(duel => duel.News),5}");
        }
        return lives;
    }

    private static double? LongestLull(Career life)
    {
        var (longest, now) = (0, 0);
        foreach (var duel in life.Duels.Take(FirstDuels))
        {
            now++;
            longest = Math.Max(longest, now);
            now = duel.News ? 0 : now;
        }
        return longest;
    }
}

using Vostrel.Game;
namespace Vostrel.Bench;
internal static class TryCareer
{
    public static void Run()
    {
        foreach (var (hand, n) in new[] { (Hand.Good, 320), (Hand.Average, 520) })
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            var lives = new List<Career>();
            for (var seed = 1; seed <= 5; seed++)
            {
                using var c = new Career(hand, seed);
                c.Play(n);
                lives.Add(c);
            }
            Console.WriteLine($"{hand.Name} {watch.Elapsed.TotalSeconds:0.0}s");
            for (var d = 0; d < n; d += 20)
            {
                var last = lives[0].Duels[d + 19];
                var all = lives.SelectMany(l => l.Duels.Skip(d).Take(20)).ToArray();
                Console.WriteLine($"{d + 20,4} won {all.Average(x => x.IsWon ? 100 : 0),4:0} [{lives.Min(l => l.Duels.Skip(d).Take(20).Count(x => x.IsWon)) * 5,3}-{lives.Max(l => l.Duels.Skip(d).Take(20).Count(x => x.IsWon)) * 5,3}] sec {all.Average(x => x.Seconds),4:0} wait {lives.Average(l => l.Duels.Skip(d).Take(20).Sum(x => x.Waited)) / 60,4:0}m rank {last.Rank,2} gun {last.Gun} lvl {last.Level,2} pow {last.Power,3} hp {last.Health,3} sway {last.Sway:0.00} pts {last.Points,5} coins {last.Coins,7} cash {last.Cash,5} news {all.Count(x => x.News) / 5.0,4:0.0}");
            }
            foreach (var l in lives)
                Console.WriteLine($"opened {string.Join(",", l.Opened)} bought {string.Join(",", l.Bought)} firstparts {l.FirstPartsBySecond} firstwait {l.FirstWaits.DefaultIfEmpty().Max()} last {l.LaterWaits.DefaultIfEmpty().Max()} gap {Gap(l)}");
        }
    }
    private static int Gap(Career l)
    {
        var (gap, run) = (0, 0);
        foreach (var d in l.Duels.Take(100)) { run = d.News ? 0 : run + 1; gap = Math.Max(gap, run + 1); }
        return gap;
    }
}

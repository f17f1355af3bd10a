using System.Globalization;
using Vostrel.Bench;
using Vostrel.Game;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

if (args is [PlaySession.Command, var duels])
    return PlaySession.Play(int.Parse(duels, CultureInfo.InvariantCulture)) ? 0 : 1;
if (args is [ShippedDocuments.Command])
{
    ShippedDocuments.Write();
    return 0;
}
// Not among the suites: simulated careers need a process of their own.
if (args is ["career"])
    return CareerBench.Run() ? 0 : 1;

if (args is [FrameBench.Command, .. var recordings])
    return FrameBench.Run(recordings) ? 0 : 1;

if (args is ["rifles"])
    return RifleBench.Run() ? 0 : 1;

var suites = new (string Name, Func<IEnumerable<Measurement>> Run)[]
{
    ("settings", SettingsBench.Run),
    ("ray", RayBench.Run),
    ("draw", DrawBench.Run),
    ("duel", DuelBench.Run),
    ("duel-frame", DuelFrameBench.Run),
    ("lobby", LobbyBench.Run),
    ("maps", MapBench.Run),
    ("window", WindowBench.Run),
    ("rooms", RoomBench.Run),
    ("services", ServicesBench.Run),
};

if (args.Except(suites.Select(suite => suite.Name)).Any())
{
    Console.Error.WriteLine($"Suites, all of them by default: {string.Join(", ", suites.Select(suite => suite.Name))}.\nOther commands: career, rifles, frames, documents.");
    return 2;
}

var missed = 0;
foreach (var (name, run) in suites)
{
    if (args.Length > 0 && !args.Contains(name))
        continue;
    foreach (var measurement in run())
    {
        Console.WriteLine($"{measurement.Name,-18} {measurement.Value,10:0.###} {measurement.Unit,-8} {(measurement.HigherIsBetter ? "at least" : "at most")} {measurement.Bound:0.###}{(measurement.IsMissed ? "  MISSED" : "")}");
        if (measurement.IsMissed)
            missed++;
    }
}
return missed == 0 ? 0 : 1;

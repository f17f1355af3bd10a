namespace Vostrel.Game;

/// <summary>What happens to the progress of a daily mission.</summary>
public enum MissionStep
{
    Advance,
    Complete,
    Restart,
}

/// <param name="Tier">0 one gold, 1 two gold, 2 three gold.</param>
/// <param name="Mission">The name of its number among the missions of that tier.</param>
public readonly record struct MissionReport(MissionStep Step, int Tier, string Mission);

/// <summary>Which daily missions a shot counts for.</summary>
public static class ShotMissions
{
    private const int Tiers = 3;

    // Goals of the missions that ask for two, four or six of something.
    private static readonly int[] Goals = [2, 4, 6];
    private static readonly int[] ManyHits = [4, 10, 20];
    private static readonly int[] FewHits = [1, 2, 3];

    private static readonly Dictionary<string, Place> Places = new()
    {
        ["Head"] = new("HEAD", ManyHits, true, ["TORSO", "PELVIS", "HEART", "LIMBS", "LUNGS"]),
        ["Pelvis"] = new("PELVIS", ManyHits, true, ["HEAD", "HEART", "LUNGS", "LIMBS", "TORSO"]),
        ["Lf_Chest"] = new("HEART", FewHits, false, ["HEAD", "PELVIS", "LIMBS", "TORSO"]),
        ["Rt_Chest"] = new("LUNGS", FewHits, false, ["HEAD", "PELVIS", "LIMBS", "TORSO"]),
        ["Torso"] = new("TORSO", ManyHits, true, ["HEAD", "PELVIS", "LIMBS"]),
    };

    private static readonly Place Limbs = new("LIMBS", ManyHits, true, ["HEAD", "HEART", "LUNGS", "PELVIS", "TORSO"]);

    /// <summary>A hit, by the name of the place that it struck.</summary>
    public static IEnumerable<MissionReport> ForHit(string collider)
    {
        var place = PlaceOf(collider);
        for (var tier = 0; tier < Tiers; tier++)
        {
            yield return new(MissionStep.Advance, tier, $"NEWACHV_GET_{place.Hits[tier]}_{place.Name}_SHOT");
            if (place.HasRow)
                yield return new(MissionStep.Advance, tier, InARow(place.Name, tier));
            foreach (var other in place.Breaks)
                yield return new(MissionStep.Restart, tier, InARow(other, tier));
        }
    }

    /// <summary>Any hit between neck and legs, once the first match of all is over.</summary>
    public static IEnumerable<MissionReport> ForAnyTorsoHit()
    {
        yield return new(MissionStep.Advance, 1, "NEWACHV_GET_10_TORSO_SHOT");
        yield return new(MissionStep.Advance, 2, "NEWACHV_GET_20_TORSO_SHOT");
    }

    /// <summary>A hit against distance and wind. Only the round distances count.</summary>
    public static IEnumerable<MissionReport> ForWeather(float distance, float wind)
    {
        if (distance is 200 or 250)
            return Counted("NEWACHV_GET_{0}_SHOTS_200_PLUS_DISTANCE").Concat(ForWind(wind));
        if (distance is 300)
            return Counted("NEWACHV_GET_{0}_SHOTS_250_PLUS_DISTANCE").Concat(ForWind(wind));
        return ForWind(wind);
    }

    public static IEnumerable<MissionReport> ForKill(string collider) =>
        Counted($"NEWACHV_KILL_WITH_{PlaceOf(collider).Name}_SHOT_{{0}}_TIMES");

    public static IEnumerable<MissionReport> ForUnhurtKill() => Counted("NEWACHV_GET_KILL_WITHOUT_INJURY_{0}_TIMES");

    /// <summary>A kill with the help of a pill or of thermal vision.</summary>
    /// <param name="help">PILL or THERMAL.</param>
    public static IEnumerable<MissionReport> ForHelpedKill(string help)
    {
        yield return new(MissionStep.Complete, 0, $"NEWACHV_KILL_WITH_{help}_ON");
        yield return new(MissionStep.Advance, 1, $"NEWACHV_KILL_WITH_{help}_ON_4_TIMES");
        yield return new(MissionStep.Advance, 2, $"NEWACHV_KILL_WITH_{help}_ON_6_TIMES");
    }

    public static IEnumerable<MissionReport> ForAnyKill()
    {
        yield return new(MissionStep.Advance, 0, "NEWACHV_GET_5_KILLS");
        yield return new(MissionStep.Advance, 1, "NEWACHV_GET_10_KILLS");
        yield return new(MissionStep.Advance, 1, "NEWACHV_GET_15_KILLS");
        yield return new(MissionStep.Advance, 1, "NEWACHV_GET_25_KILLS");
        yield return new(MissionStep.Advance, 2, "NEWACHV_GET_20_KILLS");
        yield return new(MissionStep.Advance, 2, "NEWACHV_GET_30_KILLS");
    }

    private static IEnumerable<MissionReport> ForWind(float wind) => wind switch
    {
        > 4 => Counted("NEWACHV_GET_{0}_SHOTS_PLUS_4_WIND"),
        < -4 => Counted("NEWACHV_GET_{0}_SHOTS_MINUS_4_WIND"),
        _ => [],
    };

    private static IEnumerable<MissionReport> Counted(string name) =>
        Goals.Select((goal, tier) => new MissionReport(MissionStep.Advance, tier, string.Format(name, goal)));

    private static string InARow(string place, int tier) => $"NEWACHV_GET_{Goals[tier]}_{place}_SHOT_INAROW";

    private static Place PlaceOf(string collider) => Places.GetValueOrDefault(collider, Limbs);

    /// <param name="Hits">How many hits each tier asks for.</param>
    /// <param name="HasRow">Hits in a row count as well.</param>
    /// <param name="Breaks">Other places whose rows end here.</param>
    private sealed record Place(string Name, int[] Hits, bool HasRow, string[] Breaks);
}

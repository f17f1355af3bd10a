namespace Vostrel.Game;

/// <summary>A mission as the campaign lists it.</summary>
/// <param name="MissionName">The term of its name.</param>
/// <param name="MissionDetails">The term of its briefing.</param>
/// <param name="MissionTime">Seconds on the clock, where there is one.</param>
/// <param name="TargetKills">Hits needed to win.</param>
public sealed record CMission(
    int MissionID,
    string MissionName,
    string MissionDetails,
    CMissionGameManager.TypeOfGame CurrentTypeOfGame,
    float MissionTime,
    int TargetKills)
{
    public CMissionInfo ToInfo() => new(MissionID, MissionTime, TargetKills, CurrentTypeOfGame);
}

/// <summary>What a started mission carries into the match scene.</summary>
public sealed record CMissionInfo(int MissionID, float TimeRequired, int KillsRequired, CMissionGameManager.TypeOfGame TypeOfGame);

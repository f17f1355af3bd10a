using Vostrel.Engine;

namespace Vostrel.Game;

// The mission to be played next.
public sealed partial class Main
{
    public CMissionInfo? CurrentMission;

    /// <summary>A mission has just been left: the campaign opens as soon as the menu is back.</summary>
    internal static bool returnsToCampaign;

    /// <summary>Prepares a mission; an unknown one changes nothing.</summary>
    public void SetupMission(int missionID)
    {
        if (CMissionsManager.instance.Alive()?.missions.Find(mission => mission.MissionID == missionID) is { } mission)
            CurrentMission = mission.ToInfo();
    }
}

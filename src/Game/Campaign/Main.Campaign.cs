using Vostrel.Engine;

namespace Vostrel.Game;

// The mission to be played next.
public sealed partial class Main
{
    public CMissionInfo? CurrentMission;

    /// <summary>Where the campaign goes on after a mission, as soon as the menu is back; null at other times.</summary>
    internal static int? missionToContinue;

    /// <summary>Prepares a mission; an unknown one changes nothing.</summary>
    public void SetupMission(int missionID)
    {
        if (CMissionsManager.instance.Alive()?.missions.Find(mission => mission.MissionID == missionID) is { } mission)
            CurrentMission = mission.ToInfo();
    }
}

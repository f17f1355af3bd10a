namespace Vostrel.Game;

// Starts a mission, which needs no matchmaking.
public sealed partial class logicScript
{
    /// <summary>Starts the mission that the campaign has prepared.</summary>
    public void HandleMissionClick()
    {
        if (Main.instance.CurrentMission == null || Main.isLoadingOn)
            return;
        Click();
        MissionStart.Prepare();
        LowerCurtain();
        SceneChange.To(MatchScene.Name);
        Main.multiplayerStatus = Term("Matchmaking_in_progress");
        Main.logEvent("MultiplayerMatch");
    }
}

namespace Vostrel.Game;

/// <summary>The match state with which a mission begins, from wherever it is started.</summary>
internal static class MissionStart
{
    public static void Prepare()
    {
        Main.instance.ChooseMatch();
        Main.MissionBasedGamePlay = true;
        Main.playerSelectedEnvironmentId = Main.instance.GetLevelSelectionForMission();
        Main.instance.SetLeveEnvironmentlId(Main.playerSelectedEnvironmentId);
        Main.isLoadingOn = true;
        Main.SetSinglePlayer(true);
    }
}

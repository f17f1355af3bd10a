using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the toast for a completed daily mission.</summary>
internal static class MissionNotice
{
    public static void Add(MultiplayerScript match)
    {
        var canvas = Ui.Canvas("Notices", Toast.Order);
        canvas.TakesPointer = false;
        match.notificationDisplayPanel = canvas.Object;
        // In a mission of the campaign, "Mission complete" would tell the player that he has won it.
        var heading = Main.MissionBasedGamePlay ? "Missions" : "Mission complete";
        (match.notificationDisplayText, var row) = Toast.Add(canvas.Object, MissionsWidget.Target, heading, "InGameNotificationDisplay");
        PageKit.Picture(row, MenuIcons.Cash, 44);
        match.notificationGoldDisplayText = PageKit.Heading(row, "", 40);
        canvas.Object.SetActive(false);
    }
}

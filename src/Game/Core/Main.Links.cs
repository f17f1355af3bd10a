using Vostrel.Engine;

namespace Vostrel.Game;

// What other subsystems add to the manager's own steps. Each fills in its part in a file of its own;
// a step that nobody fills in does not happen.
public sealed partial class Main
{
    /// <summary>A scene has loaded, and its objects have woken.</summary>
    partial void OnSceneLoaded(Scene scene, LoadMode mode);

    /// <summary>Looks up or schedules the reminder of this number.</summary>
    partial void scheduleNotifications(int index);

    partial void StartSocial();

    /// <summary>Starts the connection to the room service; the outcome comes later.</summary>
    partial void ConnectToRooms();

    /// <summary>Whether this device is the master of its room; never without a room.</summary>
    partial void AskForRoomMaster(ref bool isMaster);

    /// <summary>The clocks of the versus screen's status.</summary>
    partial void CheckMessageResponse();

    /// <summary>Sets and sends the moment at which both devices begin to play.</summary>
    partial void SendGameStartTime();

    /// <summary>The health that everybody has in the current Glory match.</summary>
    partial void AskForGloryHealth(ref int health);
}

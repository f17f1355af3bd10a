using Vostrel.Engine;

namespace Vostrel.Game;

// The code of a friends room, which the player passes on.
public sealed partial class PhotonNetworkManager
{
    /// <summary>A code is shown and can be shared.</summary>
    public bool isRoomCodeReady;

    /// <param name="message">Stands before the code; empty hides both.</param>
    public void AssignCodeOnUI(string message, string code)
    {
        isRoomCodeReady = message.Length > 0;
        mainRef.gloryModeManager?.m_UIManager.ShowRoomCode(message, code);
        if (logicScript.instance.Alive() is not { } menu)
            return;
        menu.vsCodeObj.SetActive(isRoomCodeReady);
        menu.vsCodeText.Value = message;
        menu.vsRoomText.Value = code;
    }

    /// <summary>Shows the room's code to its new host, who can invite others, too.</summary>
    private void InheritRoomCode()
    {
        ToDisplayGeneratedRoomID = EnteredRoomID;
        AssignCodeOnUI(ScriptLocalization.Get("ROOM CODE IS "), ToDisplayGeneratedRoomID);
    }

    /// <summary>Copies an invitation to the clipboard. When it is pasted into the game's code field, only the code remains.</summary>
    public void shareRoomCode()
    {
        if (!isRoomCodeReady)
            return;
        World.Clipboard.Text =
            $"{ScriptLocalization.Get("I challenge you to a duel in Kordane: QRV")}\n{ScriptLocalization.Get("Use the room code")} - {ToDisplayGeneratedRoomID}";
    }
}

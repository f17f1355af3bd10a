using Vostrel.Engine;

namespace Vostrel.Game;

// The other player's device, as the match speaks to it. The room client fills in the steps below.
public sealed partial class Main
{
    /// <summary>Said on the versus screen, and when the peer has gone.</summary>
    private const string PeerLeft = "Opponent has left the game.";

    partial void SendToPeer(string message);

    partial void LeaveRoomOfPeer(int reason);

    partial void AskForFriendsRoom(ref bool isFriends);

    /// <summary>Sends a duel message that must not be lost.</summary>
    public void sendReliableMessage(string message) => SendToPeer(message);

    /// <param name="reason">One of the LEAVEROOM numbers.</param>
    public void leaveRoom(int reason)
    {
        Log.Write($"MPT : LEAVE ROOM {reason}");
        multiplayerStatusID = STARTING_TO_CONFIGURE;
        LeaveRoomOfPeer(reason);
    }

    /// <summary>The room is a private one between friends.</summary>
    public bool isPlayingWithFriend()
    {
        var isFriends = false;
        AskForFriendsRoom(ref isFriends);
        return isFriends;
    }

    /// <summary>This device has lost its room during a match.</summary>
    public void PlayerDisconnected()
    {
        if (!isSinglePlayer && !opponentIsDisconnected && gamePlayOn)
        {
            playerIsDisconnected = true;
            displayPlayerDisconnectedMsg = true;
            playerDisconnectedMsgTimerCounter = 0;
        }
        multiplayerStatus = PeerLeft;
    }
}

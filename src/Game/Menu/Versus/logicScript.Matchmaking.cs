using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Matchmaking: the wait for an opponent, the computer that takes his place, and the way into the match.
public sealed partial class logicScript
{
    private const int GamesOfBeginner = 5;

    /// <summary>Seconds that beginners wait for an opponent, and everybody on a quiet server.</summary>
    private const int QuietSearchTimeout = 4;

    private const float HandshakeTimeout = 15;

    /// <summary>From the opponent's appearance to the loading of the match.</summary>
    private const float MatchStartTimeout = 45;

    /// <summary>A slower device gets a head start in loading.</summary>
    private const float LoadingHeadStart = 3;

    // The computer pretends to connect like a human opponent. Seconds from its appearance to each step.
    private const float ComputerConnects = 1;
    private const float ComputerIsReady = 2;
    private const float ComputerFights = 4;

    /// <summary>After this many opponents have left before the match, the player meets the computer. Friends don't count.</summary>
    private const int MaxOpponentsLost = 3;

    private int _opponentsLost;

    /// <summary>A friend was lost. The host is told of the way back once the code stands there again.</summary>
    private bool _mayFriendReturn;

    private float showSinglePlayerDataTimer;
    private float multiPlayerMatchOnStuckTimer;

    /// <summary>The computer opponent still has no profile.</summary>
    private bool calculateWinsPlayedForSinglePlayer;

    /// <summary>Called when the opponent or the connection to a friend is lost before the match, or a friend doesn't get ready in time.</summary>
    internal void LoseOpponent()
    {
        var rooms = PhotonNetworkManager.instance!;
        if (rooms.currentRoomType == PhotonNetworkManager.RoomTypes.JoinRoom)
        {
            // When the two had already left the menu, this page is a new one, without the code.
            ((Play_With_Friends)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.PLAY_WITH_FRIENDS)!).OfferLastCode();
            rooms.LeaveWithReason("Friend lost");
        }
        else if (Main.instance.isPlayingWithFriend())
        {
            SearchOpponent();
            _mayFriendReturn = true;
        }
        else if (++_opponentsLost < MaxOpponentsLost)
            SearchOpponent();
        else
            TakeComputer();
    }

    private void StepMatchmaking()
    {
        if (!Main.multiPlayerMatchOn && !Main.singlePlayerMatchOn)
            WaitForOpponent();
        if (Main.multiPlayerMatchOn)
            MeetOpponent();
        else if (Main.singlePlayerMatchOn)
            MeetComputer();
    }

    private void WaitForOpponent()
    {
        // Somebody may be there as soon as the connection is back; without it, not even a match against the computer could begin.
        if (IsReconnecting && !Main.instance.isGloryModeOn)
            return;
        if (_mayFriendReturn && PhotonNetworkManager.instance is { isRoomCodeReady: true })
        {
            _mayFriendReturn = false;
            Toast.Show(HudIcons.Leave, "Friends", Term("Friend may return"));
        }
        Main.waitTimerVersusScreen += Time.Delta;
        if (Main.instance.isGloryModeOn)
        {
            // In Glory, everybody loads a match of his own, and stays in the room.
            if (Main.instance.gloryModeManager!.gloryModePhotonHelper.isMatchReady)
                FightComputer();
            return;
        }
        var isQuiet = Main.playerStats.totalGamesPlayed < GamesOfBeginner || PhotonNetworkManager.instance.Alive() is { IsQuiet: true };
        var limit = isQuiet ? QuietSearchTimeout : Main.instance.matchmakingWaitTime;
        if (Main.instance.isPlayingWithFriend() || Main.waitTimerVersusScreen <= limit)
            return;
        versusPageBackButton.Object.SetActive(false);
        TakeComputer();
    }

    /// <summary>Takes the computer as the opponent, and tells the player why nobody else can be met.</summary>
    internal void MeetNobody(string reason)
    {
        versusPageBackButton.Object.SetActive(false);
        TakeComputer();
        Toast.Show(HudIcons.Leave, "Duel", reason);
    }

    private void TakeComputer()
    {
        multiPlayerMatchOnStuckTimer = showSinglePlayerDataTimer = 0;
        Main.instance.leaveRoom(Main.LEAVEROOM_FROM_SINGLEPLAYER);
        Main.ForgetMatch();
        Main.singlePlayerMatchOn = true;
    }

    private void MeetOpponent()
    {
        multiPlayerMatchOnStuckTimer += Time.Delta;
        if (Main.loadOpponentBadge)
        {
            Main.loadOpponentBadge = false;
            ShowOpponentBadge();
        }
        var isReady = Main.multiplayerStatusID >= Main.OPPONENT_READY && Main.rMessageReceived;
        if (multiPlayerMatchOnStuckTimer > (isReady ? MatchStartTimeout : HandshakeTimeout))
        {
            // A player who waits for a friend wants no other opponent.
            if (Main.instance.isPlayingWithFriend())
                LoseOpponent();
            else
                TakeComputer();
            return;
        }
        if (!isReady)
            return;

        versusPageBackButton.Object.SetActive(false);
        var start = Main.matchStartTime + (Main.opponentDeviceStr, Main.playerDeviceStr) switch
        {
            ("lowend", "highend") => LoadingHeadStart,
            ("highend", "lowend") => -LoadingHeadStart,
            _ => 0,
        };
        if (Main.commonMatchTimerCounter > start)
            FightOpponent();
    }

    private void FightOpponent()
    {
        Main.multiPlayerMatchOn = false;
        Main.multiplayerStatus = Term("Matchmaking_in_progress");
        Main.logEvent("MultiplayerMatch");
        Main.instance.CallToDuel();
        // Late joiners would only wait for a match that has already begun.
        PhotonNetworkManager.instance.Alive()?.CloseTheRoom();
        LeaveForMatch();
    }

    private void MeetComputer()
    {
        showSinglePlayerDataTimer += Time.Delta;
        if (showSinglePlayerDataTimer < ComputerIsReady)
        {
            calculateWinsPlayedForSinglePlayer = true;
            var isConnected = showSinglePlayerDataTimer >= ComputerConnects;
            Main.multiplayerStatusID = isConnected ? Main.HANDSHAKING : Main.PLAYER_CONNECTED;
            Main.multiplayerStatus = Term(isConnected ? "Handshaking_with_Opponent" : "Fetching_profile");
        }
        else if (calculateWinsPlayedForSinglePlayer)
        {
            calculateWinsPlayedForSinglePlayer = false;
            BotProfile.Write();
            Main.multiplayerStatusID = Main.OPPONENT_READY;
            Main.multiplayerStatus = Term("Opponent_Ready_Let_s_rock");
            ShowOpponentBadge();
        }
        if (showSinglePlayerDataTimer >= ComputerFights)
            FightComputer();
    }

    private void FightComputer()
    {
        Main.singlePlayerMatchOn = false;
        Main.SetSinglePlayer(true);
        Main.logEvent("SingleplayerMatch");
        Main.instance.gloryModeManager?.m_UIManager.DisableMenuUIForInGame();
        LeaveForMatch();
    }
}

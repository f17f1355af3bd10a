using System.Globalization;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>What the player sees of a Glory room: the waiting page, the ranking in the HUD, and the end page.</summary>
public sealed class COrvikGloryModeUIManager : Behaviour
{
    /// <summary>The width of a player's place in the HUD's ranking.</summary>
    public const float PlaceWidth = 200;

    /// <summary>The gap between two places.</summary>
    public const float PlaceGap = 6;

    /// <summary>From the first of eight players to the last. The health bars above end where it does.</summary>
    public const float RankingWidth = 2 * (ClockRoom + 4 * PlaceWidth) - PlaceGap;

    /// <summary>Distance of the clock and the health bars from the top of the window.</summary>
    public const float Top = 24;

    /// <summary>Half the width that the clock takes up between the places.</summary>
    private const float ClockRoom = 100;

    private const float DotSeconds = 0.25f;
    private const int maxDots = 3;
    private const int LastSeconds = 15;
    private const float NoticeSeconds = 2.5f;
    private const string LastSecondsAnimation = "TextAnimation";

    public COrvikGloryModeGameManager gloryModeManager = null!;

    // The waiting page.
    public SceneObject menuObj = null!;
    public SceneObject gloryModeLoadingObj = null!;
    public Text findingMatchText = null!;
    public Text playersFound = null!;
    public Text closingRoomInText = null!;
    public SceneObject PlayWithFriendsBattlebutton = null!;
    public SceneObject roomCodeObj = null!;
    public Text roomCodeInText = null!;
    public Text codeInText = null!;

    // In the HUD.
    public SceneObject gloryModeInGameObj = null!;
    public Text gloryModeInGameTimerObj = null!;
    internal Text Notice = null!;

    /// <summary>Shown below the ranking while the game is reconnecting.</summary>
    internal SceneObject Connecting = null!;

    // The end page.
    public SceneObject gameOverObj = null!;
    public Text GameOverMedalPoints = null!;

    /// <summary>Everything that shows points; hidden where none can be earned: between friends, and after a partial ranking.</summary>
    public SceneObject[] gloryModeNonPWFObjs = [];

    public string headerText = "";

    /// <summary>One for each seat.</summary>
    internal PlayerIconScript[] Seats = [];
    internal COrvikGloryModeLeaderboardPlayerElement[] listOfPlayerElements = [];
    internal COrvikGloryModeLeaderboardPlayerElement[] listOfPlayerElementsGameOver = [];

    internal Text Place = null!;

    /// <summary>Says why there are no points.</summary>
    internal SceneObject Partial = null!;
    internal Button Next = null!;

    private float timerForDot;
    private int currentDot;

    private static bool IsWithFriends => Main.instance.isPlayingWithFriend();

    /// <param name="a_Value">A term; animated dots follow it.</param>
    public void SetGloryUIHeaderText(string a_Value)
    {
        headerText = a_Value;
        gloryModeLoadingObj.SetActive(a_Value != "FINDING PLAYERS");
    }

    public void EnableMenuUI()
    {
        findingMatchText.Value = playersFound.Value = closingRoomInText.Value = "";
        SetGloryUIHeaderText("SEARCHING ROOM");
        PlayWithFriendsBattlebutton.SetActive(false);
        menuObj.SetActive(true);
    }

    public void DisableMenuUIForInGame() => menuObj.SetActive(false);

    public void DisableMneuUI()
    {
        menuObj.SetActive(false);
        HideLeaderboard();
    }

    public void HandleBackOnMeu() => logicScript.instance.Alive()?.MainBackButton();

    public void ShowCountdown(string term, double seconds) => closingRoomInText.Value =
        ScriptLocalization.Get(term) + Math.Max(seconds, 0).ToString("F0", CultureInfo.InvariantCulture);

    /// <param name="message">Stands before the code; empty hides both.</param>
    public void ShowRoomCode(string message, string code)
    {
        roomCodeObj.SetActive(message.Length > 0);
        (roomCodeInText.Value, codeInText.Value) = (message, code);
    }

    /// <summary>Shows who has joined so far.</summary>
    public void RearrangeElementsInit(List<COrvikGloryModePlayer> a_ListOfPlayers)
    {
        for (var i = 0; i < Seats.Length; i++)
        {
            var player = a_ListOfPlayers.ElementAtOrDefault(i);
            Seats[i].Show(player, player != null && gloryModeManager.IsLocal(player));
            listOfPlayerElements[i].Assign(player, i, player != null && gloryModeManager.IsLocal(player));
            listOfPlayerElements[i].Object.Rect!.AnchoredPosition = PlaceOf(i, a_ListOfPlayers.Count);
        }
        playersFound.Value = $"{a_ListOfPlayers.Count}/{Seats.Length}{ScriptLocalization.Get("Joined")}";
    }

    /// <summary>Updates everybody's kills in the HUD, and moves them to their new places.</summary>
    public void RearrangeElementsInGame(List<COrvikGloryModePlayer> a_ListOfPlayers)
    {
        foreach (var row in listOfPlayerElements)
        {
            var place = a_ListOfPlayers.FindIndex(player => player.m_playerID == row.playerID);
            if (place < 0)
                continue;
            row.ShowScore(a_ListOfPlayers[place], place);
            row.NoteKills(a_ListOfPlayers[place].m_score);
            row.TriggerNewPos(place, PlaceOf(place, a_ListOfPlayers.Count));
        }
    }

    public void ShowPresence(COrvikGloryModePlayer player) =>
        Array.Find(listOfPlayerElements, row => row.playerID == player.m_playerID)?.ShowPresence(player);

    public void ResetUI()
    {
        for (var i = 0; i < listOfPlayerElements.Length; i++)
        {
            listOfPlayerElements[i].Reset();
            Seats[i].Show(null, false);
        }
    }

    /// <summary>Shows the ranking and the clock when a round begins.</summary>
    public void InitGloryRoundStart()
    {
        gloryModeInGameObj.SetActive(true);
        // Where rows cross, the player's own is in front.
        Array.Find(listOfPlayerElements, row => row.isLocalPlayer)?.Object.MoveToLast();
    }

    /// <summary>Reports a kill without interrupting play: the next opponent is already out there.</summary>
    public void ShowNotice(string text)
    {
        Notice.Value = text;
        World.Tweens.Cancel(Notice.Object);
        Notice.Object.SetActive(true);
        UIEffects.scaleElementFromZero(Notice.Object, Vector3.Zero, Vector3.One, 0.4f, 0);
        World.Tweens.Call(NoticeSeconds, () => Notice.Object.SetActive(false), Notice.Object);
    }

    public void HideLeaderboard()
    {
        gloryModeInGameObj.SetActive(false);
        Notice.Object.SetActive(false);
    }

    public void ShowTimeLeft(double seconds)
    {
        gloryModeInGameTimerObj.Value = TimeText.Clock(seconds);
        var animator = gloryModeInGameTimerObj.Object.Get<Animator>()!;
        if (animator.IsEnabled == seconds <= LastSeconds)
            return;
        animator.IsEnabled = seconds <= LastSeconds;
        gloryModeInGameTimerObj.Color = Color.White;
        gloryModeInGameTimerObj.Object.LocalScale = Vector3.One;
        if (animator.IsEnabled)
            animator.Play(LastSecondsAnimation);
    }

    /// <summary>Shows the final ranking, with the points for each place.</summary>
    public void ShowGameOverPage()
    {
        HideLeaderboard();
        var players = gloryModeManager.m_players;
        var isPartial = gloryModeManager.IsRankingPartial;
        for (var i = 0; i < listOfPlayerElementsGameOver.Length; i++)
        {
            var row = listOfPlayerElementsGameOver[i];
            var player = players.ElementAtOrDefault(i);
            row.Assign(player, i, player != null && gloryModeManager.IsLocal(player));
            if (player == null)
                continue;
            row.ShowScore(player, i);
            row.ShowReward(COrvikGloryModeGameManager.PointsFor(i + 1));
        }

        Place.Value = isPartial ? "" : $"{players.FindIndex(gloryModeManager.IsLocal) + 1}/{players.Count}";
        Array.ForEach(gloryModeNonPWFObjs, item => item.SetActive(!IsWithFriends && !isPartial));
        if (!IsWithFriends)
        {
            GameOverMedalPoints.Value = $"+{Numbers.Grouped(gloryModeManager.PointsEarned)}";
            Stored.SetInt("TotalGloryMatchPlayed", Stored.GetInt("TotalGloryMatchPlayed", 1) + 1);
        }
        Partial.SetActive(isPartial);
        gameOverObj.SetActive(true);
        World.Interface.Focus(Next);
    }

    public void HideGameOverPage() => gameOverObj.SetActive(false);

    public void HandleNextOnResult()
    {
        MultiplayerScript.instance.Alive()?.handleResultsPanelNext();
        HideGameOverPage();
    }

    protected override void Frame()
    {
        if (menuObj.IsActive)
            UpdateLoadingOnMenu();
        if (gloryModeInGameObj.IsActive)
            Connecting.SetActive(gloryModeManager.gloryModePhotonHelper.IsReconnecting);
    }

    /// <summary>Coming back to a minimised game ends the search for a room, but not the wait for friends.</summary>
    protected override void Paused(bool paused)
    {
        if (!paused && menuObj.IsActive && !IsWithFriends)
            HandleBackOnMeu();
    }

    /// <summary>The better half of the players is to the left of the clock, the rest to the right.</summary>
    private static Vector2 PlaceOf(int place, int players)
    {
        var left = (players + 1) / 2;
        return new((place < left ? -ClockRoom : ClockRoom) + (place - left + 0.5f) * PlaceWidth, 0);
    }

    private void UpdateLoadingOnMenu()
    {
        if (timerForDot < DotSeconds)
        {
            timerForDot += World.Time.Delta;
            return;
        }
        timerForDot = 0;
        findingMatchText.Value = gloryModeManager.gloryModePhotonHelper.IsReconnecting
            ? ScriptLocalization.Get("CONNECTING..")
            : ScriptLocalization.Get(headerText) + new string('.', currentDot + 1);
        currentDot = (currentDot + 1) % maxDots;
    }
}

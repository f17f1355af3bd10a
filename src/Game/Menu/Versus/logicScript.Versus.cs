using Vostrel.Engine;

namespace Vostrel.Game;

// The versus screen: both players' cards, and the status of the search.
public sealed partial class logicScript
{
    public SceneObject vsScreenCanvas = null!;
    public Text vsScreenStatusText = null!;
    public Button versusPageBackButton = null!;
    public AudioSource matchmaking_sfx = null!;

    // The code of a friends room, for its host.
    public SceneObject vsCodeObj = null!;
    public Text vsCodeText = null!;
    public Text vsRoomText = null!;

    public Text vsScreenTextPlayerName = null!;
    public Text vsScreenPlayerRankNameText = null!;
    public Text vsScreenTextPlayerWins = null!;
    public Text vsScreenTextPlayerPlays = null!;
    public Text vsScreenTextPlayerKills = null!;
    public Text vsScreenTextPlayerHealth = null!;
    public Text vsScreenTextPlayerPower = null!;
    public Image vsScreenPlayerRankIconTexture = null!;

    public Text vsScreenTextOpponentName = null!;
    public Text vsScreenOpponentRankNameText = null!;
    public Text vsScreenTextOpponentWins = null!;
    public Text vsScreenTextOpponentPlays = null!;
    public Text vsScreenTextOpponentKills = null!;
    public Text vsScreenTextOpponentHealth = null!;
    public Text vsScreenTextOpponentPower = null!;
    public Image vsScreenOpponentRankIconTexture = null!;

    /// <summary>Never set. It would hide the next versus screen's back button.</summary>
    public bool dontShowBackButtonForUpgradeTutorial;

    /// <summary>Seconds on versus screens in this visit to the menu. On the first one, the cards fill in line by line.</summary>
    private float menustate_versus_timer;

    private int _linesShown;
    private bool _wasOpponentKnown;

    /// <summary>Forgets the last opponent.</summary>
    public void ResetVSSCreen()
    {
        showSinglePlayerDataTimer = 0;
        Main.opponentName = Term("Finding_Opponent");
        Main.opponentTotalWins = Main.opponentTotalPlayed = Main.opponentTotalKills = 0;
        _linesShown = 0;
    }

    /// <summary>Coming back to a minimised game ends the search for an opponent, but not the wait for a friend.</summary>
    protected override void Paused(bool paused)
    {
        if (!paused && vsScreenCanvas.IsActive && !Main.instance.isPlayingWithFriend())
            MainBackButton();
    }

    private void updateVersusDoOnce()
    {
        newCamPos = LobbyViews.Versus;
        mainPageOn = false;
        ShowMainPage(false);
        // Hiding the main page has only moved the common background to the back.
        CGameFSM.S_FSM!.m_UIManager.HidePage(UIPage.EUIPageId.COMMONBG);
        showInsufficientPopup = addCoinStatus = false;
        topBarCanvas.Object.SetActive(false);
        if (!dontShowBackButtonForUpgradeTutorial)
            return;
        dontShowBackButtonForUpgradeTutorial = false;
        versusPageBackButton.Object.SetActive(false);
    }

    private void updateMenuState_Versus()
    {
        menustate_versus_timer += Time.Delta;
        updateTextForVersusScreen();
        TurnSoldier();
        MoveCamera();
        // In Glory, the cards of eight players would cover the soldier.
        TurnCamera(Main.instance.isGloryModeOn ? LobbyViews.AtLandscape : LobbyViews.AtOpponent, 3, Soft);
        MoveFog();
    }

    private void drawMenuState_Versus() => vsScreenStatusText.Value =
        IsReconnecting ? Term("CONNECTING..") : Main.multiplayerStatus;

    private static bool IsReconnecting => PhotonNetworkManager.instance.Alive() is { WantsRoom: true, IsReconnecting: true };

    /// <summary>Fills in the players' cards, but only when another line is due or the opponent has just become known.</summary>
    private void updateTextForVersusScreen()
    {
        const float LineSeconds = 0.05f;
        const int Lines = 9;
        var due = Math.Min((int)(menustate_versus_timer / LineSeconds) + 1, Lines);
        if (due == _linesShown && _wasOpponentKnown == Main.dataReceived)
            return;
        (_linesShown, _wasOpponentKnown) = (due, Main.dataReceived);

        var stats = Main.playerStats;
        var rank = Main.achievements.levelNumber;
        vsScreenTextPlayerName.Value = Main.playerName;
        vsScreenPlayerRankNameText.Value = Main.achievements.LevelNames[rank];
        Write(2, vsScreenTextPlayerWins, stats.totalWins);
        Write(3, vsScreenTextPlayerPlays, stats.totalGamesPlayed);
        Write(4, vsScreenTextPlayerKills, stats.totalKills);
        Write(5, vsScreenTextPlayerHealth, Main.instance.GetPlayerHealth());
        Write(6, vsScreenTextPlayerPower, Main.instance.GetPower(Main.currentEquippedGunId));
        vsScreenPlayerRankIconTexture.Sprite = rankTextures[rank];

        var isKnown = Main.dataReceived;
        vsScreenTextOpponentName.Value = isKnown ? Main.opponentName : Term("Finding_Opponent");
        // Until the opponent is found there is no badge, and the status stands in the middle.
        vsScreenOpponentRankIconTexture.Object.Parent!.SetActive(isKnown);
        vsScreenTextOpponentName.Align = isKnown ? Anchor.Right : Anchor.Center;
        vsScreenOpponentRankNameText.Value = isKnown ? Main.achievements.LevelNames[OpponentRank] : " ";
        WriteOpponent(4, vsScreenTextOpponentWins, Main.opponentTotalWins);
        WriteOpponent(5, vsScreenTextOpponentPlays, Main.opponentTotalPlayed);
        WriteOpponent(6, vsScreenTextOpponentKills, Main.opponentTotalKills);
        WriteOpponent(7, vsScreenTextOpponentHealth, isKnown ? OpponentHealth : 0);
        WriteOpponent(8, vsScreenTextOpponentPower, isKnown ? OpponentPower : 0);

        void Write(int line, Text label, int value) => label.Value = due >= line ? Numbers.Grouped(value) : " ";

        void WriteOpponent(int line, Text label, int value) => label.Value = due < line ? " " : isKnown ? Numbers.Grouped(value) : "-";
    }

    // A human opponent has sent these values. The computer's follow from its gun and armour.
    private static int OpponentHealth => Main.multiPlayerMatchOn ? Main.opponentMaxHealth : Main.instance.GetOpponentHealth();
    private static int OpponentPower => Main.multiPlayerMatchOn ? Main.opponentPower : Main.instance.GetOpponentPower();

    private void ShowOpponentBadge()
    {
        vsScreenOpponentRankIconTexture.Sprite = rankTextures[OpponentRank];
        vsScreenOpponentRankIconTexture.Object.SetActive(true);
        RevealOpponent();
    }

    /// <summary>Clamped, because it comes from another player's machine.</summary>
    private int OpponentRank => Math.Clamp(Main.opponentLevelNumber, 0, rankTextures.Length - 1);

    internal void LeaveVersus()
    {
        fogEndValue = ClearFogEnd;
        PlaySoldierCrouch();
        SetMenuState(MENU_STATE_UPGRADES);
        Main.instance.leaveRoom(Main.LEAVEROOM_FROM_VERSUSBACK);
        if (Main.instance.isGloryModeOn)
            Main.instance.gloryModeManager!.Leave();
        Main.ForgetMatch();
        matchmaking_sfx.Stop();
        vsScreenCanvas.SetActive(false);
        opponentObj.SetActive(false);
        StartCoroutine(ReopenModePage(CGameFSM.S_FSM!.ONPageNo));
    }

    public void HandleShareCodeClick() => PhotonNetworkManager.instance!.shareRoomCode();

    private IEnumerator<Wait> ReopenModePage(int mode)
    {
        _isModePageDue = true;
        yield return Wait.For(0.1f);
        _isModePageDue = false;
        var modes = NewUI_MainMenu.instance!;
        switch (mode)
        {
            case 1:
                modes.CLick_PVP();
                break;
            case 2:
                modes.CLick_GLORY();
                break;
            case 3:
                modes.CLick_PLAY_WITH_FRIENDS();
                break;
        }
        // Last, because the store hides only the pages that are open before it.
        OpenStoreAfterVersus();
    }
}

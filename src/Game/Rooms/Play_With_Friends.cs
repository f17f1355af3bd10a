using System.Globalization;
using System.Numerics;
using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

/// <summary>Arranges a private match: opens a room whose code the player passes on, or enters a friend's.</summary>
public sealed class Play_With_Friends : UIPage
{
    /// <summary>The key of this page's lesson, which is ahead, due or over. It is stored once the barrel's lesson has ended.</summary>
    internal const string Lesson = "StartPlayWithFriendsTutorial";
    internal const int Ahead = 0, Due = 1, Over = 2;

    internal static readonly int[] RoundChoices = [3, 5, 11];

    public SceneObject Create_Panel = null!;
    public SceneObject Join_Panel = null!;
    public SceneObject RoundsPanel = null!;

    /// <summary>The buttons for 3, 5 and 11 rounds.</summary>
    public SceneObject[] ModeButton = [];

    public SceneObject LeftArrowObj = null!;
    public SceneObject RightArrowObj = null!;
    public string[] MapNames = [.. Levels.Duels.Select(level => level.Term)];
    public int MapCounter;
    public Text MAP_Text = null!;
    public InputField m_TextInputField = null!;

    /// <summary>Covers the page until the lesson's line has been read.</summary>
    public SceneObject TutorialBG = null!;
    public SceneObject BackButton = null!;

    /// <summary>The player pressed Create room; false for Join room.</summary>
    public bool HasCreateRoom;

    internal Image MapThumbnail = null!;

    internal Tabs Choice = null!;

    /// <summary>The buttons for Duel and Glory.</summary>
    internal SceneObject[] Modes = [];

    internal static bool IsLessonDue => Stored.GetInt(Lesson) == Due;

    private static logicScript Menu => logicScript.instance!;
    private static PhotonNetworkManager Rooms => PhotonNetworkManager.instance!;

    public void Click_On_PVP() => ChooseMode(isGlory: false);

    public void Click_On_Glory() => ChooseMode(isGlory: true);

    public void ModeSelection(int num)
    {
        var chosen = Math.Max(Array.IndexOf(RoundChoices, num), 0);
        for (var i = 0; i < ModeButton.Length; i++)
            ModeButton[i].Choose(i == chosen);
        Main.instance.PlayWithFriendRounds = num;
    }

    public void SelectMap(int num)
    {
        MapCounter = Math.Clamp(MapCounter + (num > 0 ? 1 : -1), 0, MapNames.Length - 1);
        ShowMap();
    }

    public void OnCreate_PanelClick() => ShowPanel(isJoin: false);

    public void OnJoin_PanelClick()
    {
        // Joining by a code leaves nothing to choose, so the lesson is over.
        EndLesson();
        ShowPanel(isJoin: true);
        m_TextInputField.Edit();
    }

    /// <summary>Says what the code field is for, and lights up when the code is missing.</summary>
    internal Text CodeLabel = null!;

    /// <summary>Lets the player return to a friend with the code that led there before.</summary>
    internal void OfferLastCode()
    {
        m_TextInputField.Value = Rooms.EnteredRoomID;
        ShowPanel(isJoin: true);
        // The dialog that says why may be answered before this page is open.
        CommonNoInternetDialog.instance.SetRetry(NETWORK_CALLID.PWF_JOIN_ROOM, JoinAgain);
    }

    public void OnEndEditRoomCode() => Rooms.EnteredRoomID = m_TextInputField.Value;

    public void OnCreateRoomClick()
    {
        HasCreateRoom = true;
        OnBattleClick();
    }

    public void OnJoinRoomClick()
    {
        HasCreateRoom = false;
        OnBattleClick();
    }

    public void OnBattleClick()
    {
        CommonNoInternetDialog.instance.EnableLoadingObj();
        COrvikNetworkManager.instance.CheckInternet(
            isConnected =>
            {
                CommonNoInternetDialog.instance.DisableLoadingObj();
                if (!isConnected)
                    CommonNoInternetDialog.instance.EnableNoInternetObj(HasCreateRoom ? NETWORK_CALLID.PWF_CREATE_ROOM : NETWORK_CALLID.PWF_JOIN_ROOM);
                else if (HasCreateRoom)
                    GoToBattle(PhotonNetworkManager.RoomTypes.CreateRoom);
                else
                    Join();
            },
            showLoading: false);
    }

    public void Click_on_Tutorial_BG()
    {
        if (!IsLessonDue)
            return;
        if (Choice.Buttons[1].Object.Rect!.Contains(World.Input.Pointer))
        {
            OnJoin_PanelClick();
            return;
        }
        EndLesson();
        Menu.Teach("Tutorial_14.3");
    }

    public void OnBack_Click()
    {
        Stored.SetInt(Lesson, Over);
        CGameFSM.S_FSM!.ONPageNo = 0;
        Main.instance.isGloryModeOn = false;
        m_TextInputField.Value = "";
        Menu.PlaySoldierCrouch();
        m_UIManager!.HidePage(EUIPageId.PLAY_WITH_FRIENDS);
        m_UIManager.HidePage(EUIPageId.COMMONBG);
        Menu.OnExitFromPlayWithFriendsClick();
    }

    protected override void Enabled()
    {
        if (Main.instance.Alive() is not { hasCalledStart: true } || logicScript.instance.Alive() == null)
            return;
        CommonNoInternetDialog.instance.Alive()?.SetRetry(NETWORK_CALLID.PWF_CREATE_ROOM, OnBattleClick);
        CommonNoInternetDialog.instance.Alive()?.SetRetry(NETWORK_CALLID.PWF_JOIN_ROOM, JoinAgain);
        Click_On_PVP();
        // After a wrong code, the page opens on it again, to be corrected.
        ShowPanel(isJoin: Join_Panel.IsActiveSelf && m_TextInputField.Value.Length > 0);
        ModeSelection(RoundChoices[0]);
        MapCounter = 0;
        ShowMap();

        TutorialBG.SetActive(IsLessonDue);
        BackButton.SetActive(!IsLessonDue);
        if (IsLessonDue)
            Menu.Teach("Tutorial_14.2");
    }

    protected override void Disabled() => logicScript.instance.Alive()?.tutorialBarCanvas.Object.SetActive(false);

    private void EndLesson()
    {
        Stored.SetInt(Lesson, Over);
        TutorialBG.SetActive(false);
        BackButton.SetActive(true);
        Menu.tutorialBarCanvas.Object.SetActive(false);
    }

    private void ChooseMode(bool isGlory)
    {
        Main.instance.isGloryModeOn = isGlory;
        Modes[0].Choose(!isGlory);
        Modes[1].Choose(isGlory);
        // A Glory match has a time limit instead of rounds.
        RoundsPanel.SetActive(!isGlory);
    }

    private void ShowPanel(bool isJoin)
    {
        Choice.Mark(isJoin ? 1 : 0);
        Create_Panel.SetActive(!isJoin);
        Join_Panel.SetActive(isJoin);
    }

    private void ShowMap()
    {
        LeftArrowObj.SetActive(MapCounter > 0);
        RightArrowObj.SetActive(MapCounter < MapNames.Length - 1);
        MapThumbnail.Sprite = Levels.Duels[MapCounter].Thumbnail;
        MAP_Text.Says(MapNames[MapCounter]);
        Main.instance.PlayWithFriendLevelID = Levels.Duels[MapCounter].Id;
    }

    private void Join()
    {
        var isNumber = int.TryParse(Rooms.EnteredRoomID, CultureInfo.InvariantCulture, out var code);
        if (m_TextInputField.Value.Length < 2 || isNumber && code < 10)
        {
            OnJoin_PanelClick();
            AskForCode();
            return;
        }
        if (isNumber)
            Main.instance.isGloryModeOn = code > PhotonNetworkManager.MAX_ROOM_CODE_PWF_PVP;
        GoToBattle(PhotonNetworkManager.RoomTypes.JoinRoom);
    }

    /// <summary>Retrying a code that was refused would fail again, so the player can correct it first.</summary>
    private void JoinAgain()
    {
        if (CommonNoInternetDialog.instance.IsRefusal)
            OnJoin_PanelClick();
        else
            OnBattleClick();
    }

    private void AskForCode()
    {
        CodeLabel.Color = Theme.Accent;
        UIEffects.scaleElementFromZero(CodeLabel.Object, new Vector3(1.15f), Vector3.One, 0.35f, 0);
        World.Tweens.Call(2.5f, () => CodeLabel.Color = Theme.Muted, CodeLabel.Object);
    }

    private void GoToBattle(PhotonNetworkManager.RoomTypes room)
    {
        CGameFSM.S_FSM!.ONPageNo = 3;
        Main.instance.IsPWFMode = true;
        Main.instance.ChooseMatch(Main.instance.isGloryModeOn, room);
        if (!Menu.OnAfterBattleClick())
            return;
        m_UIManager!.HidePage(EUIPageId.PLAY_WITH_FRIENDS);
        var mode = Main.instance.isGloryModeOn ? "GLORY" : "PVP";
        Main.logEvent($"PWF_{mode}_{(room == PhotonNetworkManager.RoomTypes.CreateRoom ? "CREATEROOM" : "JOINROOM")}", 1);
    }
}

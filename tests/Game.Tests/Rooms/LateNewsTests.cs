using Vostrel.Engine;
using static Vostrel.Game.PhotonNetworkManager;

namespace Vostrel.Game.Tests;

/// <summary>A search for an opponent while the room service's messages take their time, or never come.</summary>
public sealed class LateNewsTests : IDisposable
{
    private static readonly RoomMember Friend = new("friend", new("Friend", "", 0, 0, 0, RoomPlayer.PresentProtocol));

    private readonly GameRun _run = new(starts: false);
    private readonly SlowService _service = new();

    public LateNewsTests()
    {
        _run.World.UsesBackgroundWork = false;
        OnlineObjects.Build();
        _run.Main.StartMain();
        Main.SkipLessons();
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = false;
        (Main.firstTimeForMenu, Main.DoneLoadingNotifications) = (false, true);
        GameRun.GreetPlayer();
        Main.playerStats.SetTotalGamesPlayed(100);
        GameProgram.Start(_run.World, MenuScene.Name);
        _run.Step(120);
        _run.World.Live.Transport = _service;
    }

    private static logicScript Menu => logicScript.instance!;
    private static PhotonNetworkManager Rooms => PhotonNetworkManager.instance!;

    /// <summary>What the host hears of the last room says nothing about the next one, for which he has just asked.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AHostMeetsNobodyInTheRoomThatHeHasLeft(bool friendReturns)
    {
        Rooms.ConnectToPhoton();
        Assert.True(SpinWait.SpinUntil(() => Steps(1) && Rooms.IsConnectedAndReady, TimeSpan.FromSeconds(10)));
        _run.Main.ChooseMatch(room: RoomTypes.CreateRoom);
        Menu.OnAfterBattleClick();
        Steps(30);
        _service.OpenRoom();
        _service.Send(new MemberEntered(Friend));
        Assert.True(Steps(1) && Main.multiPlayerMatchOn);

        if (friendReturns)
        {
            _service.Send(new MemberLeft(Friend.UserId));
            _service.Send(new MemberEntered(Friend));
        }
        else
        {
            // He has said nothing for too long.
            Steps(16 * 60);
            _service.Send(new MemberLeft(Friend.UserId));
        }
        Steps(1);
        _service.OpenRoom();
        Steps(1);
        Assert.Equal((true, false, false), (Rooms.isRoomCodeReady, Main.multiPlayerMatchOn, Main.opponentIsDisconnected));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithoutAConnectionNoSearchFromTheArmouryLastsForEver(bool refuses)
    {
        (_service.IsSilent, _service.Refuses) = (!refuses, refuses);
        Menu.FightFromPage();
        Steps(60);
        Assert.Equal(logicScript.MENU_STATE_VS, Menu.menuState);
        Steps(11 * 60);
        Assert.Equal(logicScript.MENU_STATE_UPGRADES, Menu.menuState);
        Assert.True(UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.NO_CONNECTION));
        Assert.InRange(_service.Attempts, 1, 25);
    }

    public void Dispose()
    {
        Assert.Equal(0, _run.World.ErrorCount);
        _run.Dispose();
    }

    private bool Steps(int frames)
    {
        _run.Step(frames);
        return true;
    }

    private sealed class SlowService : ILiveTransport, ILiveConnection
    {
        private CreateRoom? _call;
        private Action<object> _receive = null!;

        /// <summary>Leaves the game waiting for its connection.</summary>
        public bool IsSilent { get; set; }

        public bool Refuses { get; set; }

        public int Attempts { get; private set; }

        public Task<ILiveConnection> Connect(IReadOnlyCollection<Type> types, Action<object> receive, Action ended)
        {
            _receive = receive;
            Attempts++;
            if (Refuses)
                throw new HttpRequestException();
            return IsSilent ? new TaskCompletionSource<ILiveConnection>().Task : Task.FromResult<ILiveConnection>(this);
        }

        public void OpenRoom() => Send(new RoomJoined(_call!.Request, "host", _call.Setup, [new("host", _call.Player)], "", Protocol: RoomPlayer.PresentProtocol));

        /// <summary>Reaches the game in its next frame.</summary>
        public void Send(object message) => _receive(message);

        void ILiveConnection.Send(object message) => _call = message as CreateRoom ?? _call;

        public Task Close() => Task.CompletedTask;
    }
}

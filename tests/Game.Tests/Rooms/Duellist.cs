using Vostrel.Desktop;
using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game.Tests;

/// <summary>Plays one of several games in this process, by the means that a player has.</summary>
internal static class Duellist
{
    private static ScriptedPlayer _player = null!;
    private static SignalRTransport _network = null!;

    private static UIManager Pages => UIManager.S_UIManager!;

    public static SeparateGame Launch(Uri server, string key) => SeparateGame.Start(Start, (server, key));

    /// <summary>One frame of the game.</summary>
    public static void Step(GameRun run) => _player.Until(() => false, 0.001f);

    /// <param name="target">A part of the opponent; empty holds fire.</param>
    public static void Aim(GameRun run, string target) => _player.Target = target.Length > 0 ? target : null;

    public static void GoToMenu(GameRun run)
    {
        run.Main.leaveRoom(Main.LEAVEROOM_FROM_GP_EXIT_MENU);
        run.Main.gloryModeManager?.Leave();
        Main.SetSinglePlayer(false);
        Main.fromInGameToMenu = Main.scopeTutorialOn = false;
        run.Settings.SetInt("TotalFuel", Main.fuelCount = 10);
        // Far from the next rank, whose page would come between a result and the menu.
        Main.RestoreRank(6, 0);
        // A worn rifle sways more than this player can aim with.
        Array.Clear(Main.numMatchesFovSS);
        Array.Clear(Main.numMatchesStabilitySS);
        CommonNoInternetDialog.instance.DisableNoInternetObj();
        run.World.Live.Transport = _network;
        PhotonNetworkManager.instance!.ConnectToPhoton();
        run.World.Scenes.Load(MenuScene.Name);
    }

    /// <summary>Closes the connection, so that the servers know at once; a lost one takes them some seconds to notice.</summary>
    public static void PullPlug(GameRun run)
    {
        run.World.Live.Close();
        run.World.Live.Transport = null;
    }

    public static bool IsInMenu(GameRun run) =>
        logicScript.instance.Alive() is { menuState: logicScript.MENU_STATE_UPGRADES } && Pages.isShowingPage(EUIPageId.MAIN_MENU_PAGE)
        && PhotonNetworkManager.instance!.IsConnectedAndReady;

    public static void LookForDuel(GameRun run)
    {
        NewUI_MainMenu.instance!.CLick_PVP();
        ((PVP_Script)Pages.GetPageByEnum(EUIPageId.PVP_PAGE)!).OnBattleClick();
    }

    public static void OpenRoom(GameRun run, int rounds)
    {
        var page = OpenFriends();
        page.ModeSelection(rounds);
        page.SelectMap(1);
        page.OnCreateRoomClick();
    }

    public static void EnterRoom(GameRun run, string code)
    {
        var page = OpenFriends();
        page.OnJoin_PanelClick();
        page.m_TextInputField.Value = code;
        run.World.Interface.Focus(null);
        page.OnJoinRoomClick();
    }

    public static bool IsInRound(GameRun run) => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Play or MatchPhase.Kill };

    public static bool ShowsResult(GameRun run) => Main.GetIsResultScreenOn() && MultiplayerScript.instance.doonceresultsscreen;

    /// <summary>Where a game stands, for the message of a test that waits in vain.</summary>
    public static string Tell(GameRun run) =>
        $"{Main.playerName} in {Vostrel.Engine.World.Current.Scenes.Active?.Name} with \"{Main.multiplayerStatus}\", room {PhotonNetworkManager.instance!.hasJoinedRoom}, "
        + $"play {Main.gamePlayOn}, alone {Main.isSinglePlayer}, result {Main.GetIsResultScreenOn()}, pages {string.Join('+', Pages.m_lstOfPages.Where(page => page.Active).Select(page => page.m_PageId))}, lost {Main.playerIsDisconnected}/{Main.opponentIsDisconnected}, "
        + (MultiplayerScript.instance.Alive() is { } match
            ? $"rounds {match.winRoundCount}:{match.opponentWinRoundCount}, health {Main.playerHealth}:{Main.opponentHealth}, "
            : "")
        + $"errors {Vostrel.Engine.World.Current.ErrorCount}";

    private static Play_With_Friends OpenFriends()
    {
        NewUI_MainMenu.instance!.CLick_PLAY_WITH_FRIENDS();
        return (Play_With_Friends)Pages.GetPageByEnum(EUIPageId.PLAY_WITH_FRIENDS)!;
    }

    private static GameRun Start((Uri Server, string Key) place)
    {
        // Ada plays in German, which writes numbers in another way than the others' English.
        var language = place.Key == "ada" ? "de" : "en";
        var run = new GameRun(starts: false, device: new DeviceInfo { AccountKey = place.Key, Id = place.Key.PadRight(32, '0'), Language = language });
        run.World.UsesBackgroundWork = false;
        run.World.Web.Transport = new HttpTransport(() => Task.FromResult(place.Server), place.Key);
        run.World.Live.Transport = _network = new SignalRTransport(() => Task.FromResult(place.Server), place.Key);
        OnlineObjects.BuildWithoutStart();
        run.Main.StartMain();
        Main.SkipLessons();
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = false;
        run.Settings.SetInt("WindTutorial", 1);
        // These games run faster than the messages between them.
        run.Main.matchmakingWaitTime = 60;
        Main.playerStats.totalGamesPlayed = 9;
        GameRun.GreetPlayer();
        (Main.firstTimeForMenu, Main.DoneLoadingNotifications) = (false, true);
        run.Main.SetOrvikZozadiUserID(PlayerKey.Id(place.Key));
        Main.playerName = place.Key;
        run.Settings.SetString("PlayerName", place.Key);
        Main.bonusClaimed = 2;
        GameProgram.Start(run.World, MenuScene.Name);
        _player = new ScriptedPlayer(run.World);
        return run;
    }
}

using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;
using Vostrel.Protocol;

namespace Vostrel.Bench;

/// <summary>The games that are recorded, by name. Between them they cover every map, mission and kind of match, and much of the lobby.</summary>
internal static class RecordedGames
{
    private static readonly Dictionary<string, Action> Lessons = new()
    {
        ["first"] = () => Main.tutorialOn = Main.tutorialFirstPlayOn = true,
        ["rifle"] = () => Main.buyRifleTutorialOn = true,
        ["barrel"] = () => Main.buyUpgradeTutorialOn = true,
        ["wind"] = () => Main.showWindDistancetutorial = true,
    };

    public static readonly Dictionary<string, Action<RecordedPlayer>> All = Make();

    private static Dictionary<string, Action<RecordedPlayer>> Make()
    {
        var all = new Dictionary<string, Action<RecordedPlayer>>();
        foreach (var (level, map) in Levels.Duels.Select(level => (level.Id, level.Scene)))
        {
            all[$"duel-won-{map}"] = player => Duel(player, level, wins: 50, "Head");
            all[$"duel-limbs-{map}"] = player => Duel(player, level, wins: level * 7, "Lf_Shoe");
            all[$"duel-fumbled-{map}"] = player => Duel(player, level, wins: 20, "Torso", seed: level + 1);
        }
        all["duel-lost"] = player => Duel(player, 0, wins: 0, null);
        all["duel-lost-fumbled"] = player => Duel(player, 1, wins: 60, null, seed: 99);
        for (var number = 0; number < MissionPlans.All.Length; number++)
        {
            var mission = number;
            all[$"mission-{mission}"] = player => Mission(player, mission, "Torso");
            all[$"mission-fumbled-{mission}"] = player => Mission(player, mission, "Torso", seed: mission + 1);
        }
        all["mission-lost"] = player => Mission(player, 0, null);
        all["glory"] = player => Glory(player);
        all["glory-fumbled"] = player => Glory(player, seed: 5);
        foreach (var (lesson, begin) in Lessons)
        {
            all[$"lesson-{lesson}"] = player => Lesson(player, begin);
            all[$"lesson-{lesson}-fumbled"] = player => Lesson(player, begin, seed: 7);
        }
        all["rematch"] = Rematch;
        foreach (var rounds in new[] { "won, won", "lost, lost", "won, lost, late", "lost, won, gone", "won, lost, away" })
            all[$"person-{rounds.Replace(", ", "-")}"] = player => DuelWithPerson(player, rounds.Split(", "));
        for (var number = 1; number <= 4; number++)
        {
            var seed = number;
            all[$"lobby-{seed}"] = player => Lobby(player, seed);
        }
        return all;
    }

    private static bool ShowsResult => MultiplayerScript.instance.Alive() is { doonceresultsscreen: true };
    private static bool IsInLobby => logicScript.instance.Alive() != null && !Main.isLoadingOn;

    private static void Duel(RecordedPlayer player, int level, int wins, string? target, int seed = 0)
    {
        player.Start(seed, prepare: _ => Main.SkipLessons());
        GreetVeteran(wins);
        Main.SetTotalThermalOwned(9);
        Main.SetTotalPills(9);
        Main.debugLevelId = level;
        GameProgram.Start(player.Run.World, "Duel");
        (player.Hand.Target, player.Hand.Search) = (target, 2);
        player.Until(() => ShowsResult, 150);
        player.Dice = null;
        player.Wait(3);
        if (ShowsResult)
            MultiplayerScript.instance.handleResultsPanelNext();
        else
            Main.exitToMenu = true;
        player.Until(() => IsInLobby, 20);
        player.Wait(3);
    }

    private static void Mission(RecordedPlayer player, int mission, string? target, int seed = 0)
    {
        player.Start(prepare: settings =>
        {
            Main.SkipLessons();
            settings.SetInt("MissionLevelUnlocked", mission);
        });
        GameProgram.Start(player.Run.World, ModeSelection.Name);
        player.Run.Step(2);
        var page = player.Run.World.FindNamed("Mode selection")!.Get<ModeSelection>()!;
        page.inputfield.Value = $"{mission}";
        page.handleMissionGame();
        player.Hand = new(player.Run.World) { Target = target, Opponent = FindEnemy };
        player.Until(() => CMissionGameManager.instance.Alive() != null && !Main.isLoadingOn, 30);
        CMissionGameManager.instance.uiManager.MissionStartScreen.Get<MissionStartScript>()!.OnStartMisiionClick();
        player.Dice = seed == 0 ? null : new Random(seed);
        player.Until(() => CMissionGameManager.instance.Alive() is not { hasGameEnded: false }, 100);
        player.Dice = null;
        player.Wait(8);
        Main.exitToMenu = true;
        player.Until(() => IsInLobby, 20);
    }

    private static SceneObject? FindEnemy() => CMissionGameManager.instance.currentMissionObj!.lst_Of_NPC
        .Where(person => person.CurrentNPC is CMissionNPC.TypeOfNPC.ENEMY_TARGET or CMissionNPC.TypeOfNPC.ENEMY_ZOZADI)
        .OrderBy(person => person.CurrentNPC == CMissionNPC.TypeOfNPC.ENEMY_TARGET).FirstOrDefault()?.Object;

    private static void Glory(RecordedPlayer player, int seed = 0)
    {
        OpenLobby(player, wins: 0);
        player.Run.Settings.SetInt("TotalFuel", Main.fuelCount = 10);
        player.Run.Main.gloryDuration = 60;
        player.Run.Main.gloryScores = [.. Enumerable.Range(1, 8).Select(place => new COrvikGloryModeScoreHelper { rank = place, pointsToReward = 10 * (9 - place) })];
        player.Until(() => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 20);
        NewUI_MainMenu.instance!.CLick_GLORY();
        ((Glory_script)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.GLORY_PAGE)!).OnBattleClick();
        player.Until(() => Main.gamePlayOn && COrvikGloryModeGameManager.instance!.gloryModePhotonHelper.MayPlay, 60);
        player.Dice = seed == 0 ? null : new Random(seed);
        player.Until(Main.GetIsResultScreenOn, 90);
        player.Dice = null;
        player.Wait(5);
    }

    private static void Lesson(RecordedPlayer player, Action begin, int seed = 0)
    {
        player.Start(seed);
        GameProgram.Start(player.Run.World, "Duel");
        player.Run.World.Scenes.Loaded += (_, _) => begin();
        player.Hand.Target = "Lf_Shoe";
        player.Until(() => ShowsResult, 90);
        player.Dice = null;
        player.Wait(2);
        MultiplayerScript.instance.handleResultsPanelNext();
        player.Wait(10);
    }

    /// <summary>A rematch against a human opponent, faked on one machine.</summary>
    private static void Rematch(RecordedPlayer player)
    {
        player.Start();
        GameProgram.Start(player.Run.World, "Duel");
        player.Until(() => ShowsResult, 200);
        var match = MultiplayerScript.instance;
        match.isSinglePlayer = Main.isSinglePlayer = false;
        player.Run.Main.EndDuelWait();
        Main.opponentOriginalHealthOnceInRoom = 130;
        match.handleResultPanelRematch();
        player.Wait(3);
        Main.opponentReadyForRematch = true;
        player.Until(() => Main.reMatchIsOn && !match.roundStarted, 30);
        player.Until(Main.GetIsResultScreenOn, 200);
        player.Wait(3);
    }

    /// <summary>A duel against a faked human opponent: no shots are fired, both sides' kills are only reported.</summary>
    private static void DuelWithPerson(RecordedPlayer player, string[] rounds)
    {
        player.Start(prepare: _ => Main.SkipLessons());
        GreetVeteran(wins: 30);
        GameProgram.Start(player.Run.World, "Duel");
        player.Hand.Target = null;
        player.Until(IsInRound, 20);
        var match = MultiplayerScript.instance;
        match.isSinglePlayer = Main.isSinglePlayer = false;
        player.Run.Main.EndDuelWait();
        foreach (var round in rounds)
        {
            player.Wait(4);
            if (round is "won" or "late")
                (Main.youKilledOpponent, Main.playerShotTime) = (true, 4);
            if (round == "late")
                player.Wait(1);
            if (round is "lost" or "late")
                (Main.opponentKilledYou, Main.opponentKillTime) = (true, 3);
            if (round == "gone")
                Main.opponentIsDisconnected = Main.displayOpponentDisconnectedMsg = true;
            if (round == "away")
                Main.playerIsDisconnected = Main.displayPlayerDisconnectedMsg = true;
            var count = match.roundCount;
            player.Until(() => match.roundCount > count && IsInRound() || Main.GetIsResultScreenOn() || IsInLobby, 15);
        }
        player.Wait(5);

        static bool IsInRound() => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true, roundStarted: false, inGameMenuRefScript.delayStartStatus: false };
    }

    /// <summary>Opens the lobby's pages and clicks random buttons.</summary>
    private static void Lobby(RecordedPlayer player, int seed)
    {
        OpenLobby(player, wins: 40);
        Main.SetTotalCoins(500_000);
        player.Hand.Target = null;
        var dice = new Random(seed);
        for (var click = 0; click < 60; click++)
        {
            player.Wait(0.3f + dice.NextSingle());
            if (logicScript.instance.Alive() is not { } lobby)
                break;
            if (lobby.mainPageOn && click % 2 == 0)
            {
                Action[] pages = [lobby.handleMainArmoryButton, lobby.handleMainUpgradesButton, lobby.handleMainGearButton];
                pages[click / 2 % pages.Length]();
                player.Wait(1.2f);
            }
            if (dice.Next(6) == 0)
                player.Press(Key.Escape);
            else
                player.ClickOn(_ => true, dice);
        }
    }

    private static void OpenLobby(RecordedPlayer player, int wins)
    {
        player.Start(starts: false);
        OnlineObjects.Build();
        player.Run.Main.StartMain();
        Main.SkipLessons();
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = false;
        GreetVeteran(wins);
        GameProgram.Start(player.Run.World, MenuScene.Name);
        player.Wait(0.1f);
    }

    private static void GreetVeteran(int wins)
    {
        GameRun.GreetPlayer();
        Main.playerStats.SetTotalWins(wins);
        Main.playerStats.SetTotalGamesPlayed(wins * 3 / 2);
    }
}

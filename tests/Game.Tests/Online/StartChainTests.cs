using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game.Tests;

public sealed class StartChainTests : OnlineTest
{
    [Fact]
    public void NewPlayerArrivesWithTheFirstAmounts()
    {
        using var run = LaunchToMenu();
        Save(run);

        Assert.Equal((12000, 40, 3, 4), (Main.GetTotalCoins(), Main.GetTotalCash(), Main.GetTotalPills(), Main.GetTotalThermalOwned()));
        Assert.Equal((true, 1, 0), (GameClock.HasServerTime, run.Settings.GetInt("FirstTimeAppOpen"), run.World.ErrorCount));
        Assert.NotEqual(run.Main.GetOrvikZozadiDeviceID(), run.Main.GetOrvikZozadiUserID());
    }

    [Fact]
    public void TwentyRestartsChangeNothing()
    {
        using (var run = LaunchToMenu())
        {
            Save(run);
            Main.RestoreRank(4, 150);
            Main.SetTotalCoins(7777);
            Main.playerStats.AddTotalKillsinGlory(5);
            Save(run);
        }

        for (var i = 0; i < 20; i++)
        {
            using var run = LaunchToMenu();
            Assert.Equal((4, 150, 7777, 5), (Main.GetLevelNumber(), Main.GetTotalXP(), Main.GetTotalCoins(), Main.playerStats.Glory_totalKills));
            if (i % 5 == 0)
                Save(run);
        }
    }

    public static TheoryData<string, string, NETWORK_CALLID> Faults => new()
    {
        { "/", "down", NETWORK_CALLID.GET_TIME },
        { "/", "silent", NETWORK_CALLID.GET_TIME },
        { "/", "broken", NETWORK_CALLID.GET_TIME },
        { "/getZozadiTime", "down", NETWORK_CALLID.GET_TIME },
        { "/getZozadiTime", "silent", NETWORK_CALLID.GET_TIME },
        { "/getZozadiTime", "broken", NETWORK_CALLID.GET_TIME },
        { "/getZozadiTime", "garbage", NETWORK_CALLID.GET_TIME },
        { "/getZozadiTime", "{}", NETWORK_CALLID.GET_TIME },
        { "/getZozadiTime", """{"m_version":1.1,"m_serverTime":"12/31/9999 23:59:58","m_maintenance":0}""", NETWORK_CALLID.GET_TIME },
        { "/getJSONData", "silent", NETWORK_CALLID.GET_DATA_1 },
        { "/getJSONData", "broken", NETWORK_CALLID.GET_DATA_1 },
        { "/getJSONData", "garbage", NETWORK_CALLID.GET_DATA_1 },
        { "/getZozadiPlayerProfile", "silent", NETWORK_CALLID.GETPROFILE },
        { "/getZozadiPlayerProfile", "broken", NETWORK_CALLID.GETPROFILE },
        { "/getZozadiPlayerProfile", "garbage", NETWORK_CALLID.GETPROFILE },
        { "/getZozadiPlayerProfile", "{}", NETWORK_CALLID.GETPROFILE },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void AnyFaultOffersToTryAgain(string path, string fault, NETWORK_CALLID call)
    {
        Servers.Fault = request => request.Address.Split('?')[0] != path ? null : fault switch
        {
            "down" => Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection)),
            "silent" => new TaskCompletionSource<HttpResponse>().Task,
            "broken" => Task.FromResult(HttpResponse.Failed("HTTP/1.1 500 Internal Server Error")),
            "garbage" => Answer("<html>Please log in to this network</html>"),
            _ => Answer(fault),
        };
        using var run = Launch();
        var timeLimit = run.World.Web.Timeout;
        if (fault == "silent")
            run.World.Web.Timeout = TimeSpan.FromSeconds(0.5);

        Until(run, () => IsDialogUp);
        Assert.Equal((call, true, false), (currentCallId, Dialog.quitButton.Object.IsActive, Dialog.goOnButton.Object.IsActive));
        Dialog.OnRetryClick();
        Assert.False(IsDialogUp);
        Until(run, () => IsDialogUp);
        run.World.Web.Timeout = timeLimit;
        Servers.Fault = _ => null;
        Dialog.OnRetryClick();

        Until(run, () => Main.calledStartMain);
        Assert.Equal((12000, 0), (Main.GetTotalCoins(), run.World.ErrorCount));
    }

    [Fact]
    public void SignInThatNeverAnswersDoesNotHoldTheStart()
    {
        using var run = Launch(() => Main.SignInToPlatform = () => new TaskCompletionSource<PlatformPlayer>().Task);

        Until(run, () => Main.calledStartMain);

        Assert.Equal((2, run.Main.GetOrvikZozadiDeviceID()), (StartScript.NETWORK_STATUS, run.Main.GetOrvikZozadiUserID()));
        Assert.StartsWith("Player_", Main.playerName);
    }

    [Fact]
    public void StepThatBreaksOffersToTryAgain()
    {
        using var run = Launch(() => Main.SignInToPlatform = () => throw new InvalidOperationException("off"));
        var clock = GameClock.Elapsed;
        GameClock.Elapsed = () => throw new InvalidOperationException("stopped");
        Until(run, () => IsDialogUp);

        GameClock.Elapsed = clock;
        Dialog.OnRetryClick();

        Until(run, () => Main.calledStartMain);
    }

    [Fact]
    public void MaintenanceEndsTheStart()
    {
        Servers.Fault = request => request.Address == "/getZozadiTime"
            ? Answer("""{"m_version":1.1,"m_serverTime":"01/02/2030 13:05:09","m_maintenance":1}""")
            : null;
        using var run = Launch();

        Until(run, () => COrvikTimeScript.instance.maintenanceObj!.IsActive);
        run.Step(5);

        Assert.DoesNotContain("GET /getJSONData", Servers.Paths);
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("<html>There is no such page</html>")]
    [InlineData("")]
    public void GameDataThatIsBrokenOrMissingLeavesTheLastGoodCopy(string answer)
    {
        var first = GameDataDocument.Shipped(1).Replace("\"SD5\": 0", "\"SD5\": 7");
        Servers.Fault = request => request.Address.Contains("sniperdata1") ? Answer(first) : request.Address.Contains("sniperdata5")
            ? answer.Length > 0 ? Answer(answer) : Task.FromResult(HttpResponse.Failed("HTTP/1.1 404 Not Found"))
            : null;

        using var run = LaunchToMenu();

        Assert.Equal((3, 500, 0), (run.Main.LifeAdRefill, run.Main.rankUpCoinsMultiplier, run.Settings.GetInt("ServerData5")));
        Assert.Equal("Silver 1", CLeagueManager.instance!.GetSubLeagueName(300));
    }

    [Fact]
    public void NewerGameDataIsFetchedOnceAndKept()
    {
        var first = GameDataDocument.Shipped(1).Replace("\"SD5\": 0", "\"SD5\": 7");
        var fifth = GameDataDocument.Shipped(5).Replace("\"LivesRefillAd\": 3", "\"LivesRefillAd\": 9");
        Servers.Fault = request =>
            request.Address.Contains("sniperdata1") ? Answer(first) : request.Address.Contains("sniperdata5") ? Answer(fifth) : null;

        Assert.Equal((2, 9), Start());
        Assert.Equal((1, 9), Start());
        File.WriteAllText(Path.Combine(Path.GetDirectoryName(SettingsFile)!, "ServerData5"), "{");
        Assert.Equal((2, 9), Start());

        (int Fetched, int Value) Start()
        {
            Servers.Paths.Clear();
            using var run = LaunchToMenu();
            return (Servers.Paths.Count(path => path == "GET /getJSONData"), run.Main.LifeAdRefill);
        }
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The online side's objects, which are created once and stay in every scene.</summary>
public static class OnlineObjects
{
    // Above every page, and the dialog above the spinner.
    private const int LoadingOrder = 900;
    private const int DialogOrder = 910;

    public static void Build()
    {
        if (COrvikNetworkManager.instance.Alive() != null)
            return;

        var client = new SceneObject("NetworkManager", active: false);
        client.Add<COrvikKeepScriptAlive>();
        client.Add<CLeagueManager>();
        client.Add<COrvikPlayerProfile>();
        client.Add<CRemoteConfigHelper>();
        client.Add<COrvikTimeScript>(time => time.maintenanceObj = BuildMaintenancePage());
        client.Add<COrvikNetworkManager>(network => network.insecureServerObj = BuildInsecureServerPage());
        client.Add<CommonNoInternetDialog>(dialog =>
        {
            dialog.loadingObj = BuildLoadingSign();
            dialog.noInternetObj = BuildDialog(dialog);
        });
        client.SetActive(true);
        PhotonNetworkManager.Build();
    }

    /// <summary>For a scene that is opened directly: uses the game data that ships with the game, in place of the start's requests.</summary>
    public static void BuildWithoutStart()
    {
        Build();
        var main = Main.instance;
        main.ApplyValuesFromServerData5(GameDataDocument.ReadShipped<CZozadiData5>(5));
        if (!main.HasZozadiUserID())
            main.SetOrvikZozadiUserID(main.GetOrvikZozadiDeviceID());
    }

    /// <summary>Most answers come at once, and a sign would only flash. Until it shows, it already keeps clicks from what lies below.</summary>
    private static SceneObject BuildLoadingSign()
    {
        const float Unseen = 0.001f;
        var page = Page("Loading", LoadingOrder);
        page.Add<CanvasGroup>();
        page.Add<Animator>(sign => sign.Add(new AnimationClip("Entry", 0.5f).Fade("", (0, Unseen), (0.3f, Unseen), (0.5f, 1))).DefaultState = "Entry");
        return PageKit.WaitingPage(page);
    }

    private static SceneObject BuildDialog(CommonNoInternetDialog dialog)
    {
        var page = Page("No connection", DialogOrder);
        var panel = Message(page, "No connection", "No connection text");
        (dialog.Heading, dialog.Reason) = (panel.GetAllBelow<Text>()[0], panel.GetAllBelow<Text>()[1]);
        var answers = PageKit.Answers(
            panel,
            ("Retry", dialog.OnRetryClick, ButtonLook.Primary),
            ("Continue", dialog.OnGoOnClick, ButtonLook.Secondary),
            ("Quit", World.Current.Quit, ButtonLook.Secondary));
        (dialog.goOnButton, dialog.quitButton) = (answers[1].LeadsBack(page), answers[2]);
        dialog.quitButton.Object.SetActive(false);
        return page;
    }

    private static SceneObject BuildMaintenancePage()
    {
        var page = Page("Maintenance", DialogOrder);
        var exit = page.Add<ServerMaintenancePage>();
        PageKit.Answers(Message(page, "Please wait", "Maintenance"), ("Quit", exit.OnExitClick, ButtonLook.Primary));
        return page;
    }

    private static SceneObject BuildInsecureServerPage()
    {
        var page = Page("Open server", DialogOrder);
        var choice = page.Add<InsecureServerPage>();
        PageKit.Answers(
            Message(page, "Open server", "Open server text"),
            ("Continue", choice.OnContinueClick, ButtonLook.Primary),
            ("Quit", choice.OnExitClick, ButtonLook.Secondary));
        return page;
    }

    /// <summary>A hidden page over the whole window that lasts through every scene.</summary>
    private static SceneObject Page(string name, int order)
    {
        var page = PageKit.Canvas(name, order, active: false);
        page.KeepAcrossScenes();
        return page;
    }

    private static SceneObject Message(SceneObject page, string heading, string text)
    {
        var panel = PageKit.Dialog(page);
        PageKit.Heading(panel, "", align: Anchor.Center).Says(heading);
        PageKit.Paragraph(panel, "", align: Anchor.Top).Says(text);
        return panel;
    }
}

using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The online side's objects, which the start scene makes once and every later scene finds.</summary>
public static class OnlineObjects
{
    // Above every page, and the dialog above the waiting sign.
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
        client.Add<COrvikNetworkManager>(network => network.openServerObj = BuildOpenServerPage());
        client.Add<CommonNoInternetDialog>(dialog =>
        {
            dialog.loadingObj = BuildLoadingSign();
            dialog.noInternetObj = BuildDialog(dialog);
        });
        client.SetActive(true);
    }

    private static SceneObject BuildLoadingSign()
    {
        var page = Page("Loading", LoadingOrder);
        Ui.Backdrop(page, 0.35f);
        Ui.Box(page, "Ring").At(Anchor.Center, 0, 0, 96, 96).Object.Add<WaitingRing>();
        return page;
    }

    private static SceneObject BuildDialog(CommonNoInternetDialog dialog)
    {
        var page = Page("No connection", DialogOrder);
        var panel = Message(page, "No connection", "No connection text");
        AddButton(panel, "Retry", dialog.OnRetryClick);
        return page;
    }

    private static SceneObject BuildMaintenancePage()
    {
        var page = Page("Maintenance", DialogOrder);
        var exit = page.Add<ServerMaintenancePage>();
        AddButton(Message(page, "Please wait", "Maintenance"), "Quit", exit.OnExitClick);
        return page;
    }

    private static SceneObject BuildOpenServerPage()
    {
        var page = Page("Open server", DialogOrder);
        var choice = page.Add<OpenServerPage>();
        var panel = Message(page, "Open server", "Open server text");
        AddButton(panel, "Quit", choice.OnExitClick, ButtonLook.Secondary, -180);
        AddButton(panel, "Continue", choice.OnContinueClick, x: 180);
        return page;
    }

    /// <summary>A hidden page over the whole window that lasts through every scene.</summary>
    private static SceneObject Page(string name, int order)
    {
        var page = Ui.Canvas(name, order).Object;
        page.KeepAcrossScenes();
        page.SetActive(false);
        return page;
    }

    private static SceneObject Message(SceneObject page, string heading, string text)
    {
        Ui.Backdrop(page);
        var panel = Ui.Panel(page).At(Anchor.Center, 0, 0, 760, 380).Object;
        Ui.Heading(panel, "", align: Anchor.Center).At(Anchor.Top, 0, -44, 680, 60).Object.Add<TermText>().Term = heading;
        Ui.Paragraph(panel, "", align: Anchor.Top).At(Anchor.Top, 0, -124, 640, 110).Object.Add<TermText>().Term = text;
        return panel;
    }

    private static void AddButton(SceneObject panel, string term, Action onClick, ButtonLook look = ButtonLook.Primary, float x = 0)
    {
        var button = Ui.Button(panel, " ", onClick, look, name: term).At(Anchor.Bottom, x, 44, 340, Theme.ButtonHeight);
        button.Label!.Object.Add<TermText>().Term = term;
    }

    /// <summary>Writes a term into its text, each time that it is shown in the language of that moment.</summary>
    private sealed class TermText : Component
    {
        public string Term { get; set; } = "";

        protected override void Enabled() => Object.Get<Text>()!.Value = ScriptLocalization.Get(Term);
    }
}

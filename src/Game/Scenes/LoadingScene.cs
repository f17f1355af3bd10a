using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The loading screen between the menu and a match, in both directions.</summary>
public static class LoadingScene
{
    public const string Name = "LoadingScene";

    public const int Hints = 10;

    /// <summary>Matches until a worn rifle visibly sways, and loading screens from one hint about it to the next. With 4, it would always take the turn of the same hints.</summary>
    private const int WornMatches = 10, WornVisits = 6;

    private static int _visits;

    /// <summary>Which hint's turn it is. A match takes two loading screens, there and back, so a step with each would leave out every second hint.</summary>
    private static int Turn => Main.sessionCount + _visits / 2;

    /// <summary>The hint on the loading screen, as a localisation term. It stays the same until loading is over.</summary>
    public static string Hint => _visits % WornVisits == 0 && Main.numMatchesStabilitySS[Main.currentEquippedGunId] >= WornMatches && HasBetterBarrel
        ? "Rifle worn"
        : LoadManager.sceneToLoad == MatchScene.Name
        ? $"DuelHint_{DuelHints[Turn % DuelHints.Length]}"
        : $"Hint_{Turn % Hints + 1}";

    private static bool HasBetterBarrel =>
        Main.GunsOwnedData[Main.currentEquippedGunId, Main.BARREL, Main.GunUpgradeLevelCount(Main.currentEquippedGunId) - 1] == 0;

    /// <summary>Hints that help in the coming match: no pills or thermal vision for players who have none, and fewer hints in missions.</summary>
    private static int[] DuelHints =>
        [.. Enumerable.Range(1, 6).Where(hint => hint switch
        {
            1 or 2 or 5 => !Main.MissionBasedGamePlay,
            3 => !Main.tutorialOn && Main.GetTotalPills() > 0,
            4 => !Main.tutorialOn && !Main.MissionBasedGamePlay && Main.GetTotalThermalOwned() > 0,
            _ => true,
        })];

    public static void Build(Scene scene)
    {
        _visits++;
        var page = Ui.Canvas("Loading").Object;
        Ui.Rectangle(page, Theme.Night, "Night");
        new SceneObject("Loader").Add<LoadManager>(loader => loader.loadSpinner = AddNotice(page));
    }

    /// <summary>Adds heading, hint and spinner to the dark page, and returns the spinner.</summary>
    public static SceneObject AddNotice(SceneObject page)
    {
        Ui.Heading(page, "", Theme.Heading, Theme.Muted, Anchor.Center).Says("Loading").At(Anchor.Center, 0, 0, 900, 60).LetterSpacing = 0.2f;
        Ui.Paragraph(page, "", align: Anchor.Center).Says(Hint).At(Anchor.Bottom, 0, 90, 1200, 90);
        var spinner = Ui.Picture(page, HudIcons.Waiting, Theme.Accent, "Spinner");
        spinner.Object.Rect!.At(Anchor.Center.ToVector(), new(0, 130), new(84), new(0.5f));
        return spinner.Object;
    }
}

/// <summary>Shows the loading scene for a second and goes on to the scene that was asked for.</summary>
public sealed class LoadManager : Behaviour
{
    private const float Delay = 1;
    private const float SpinDegrees = -14000;
    private const float SpinSeconds = 35;

    /// <summary>The scene to load next. <see cref="SceneChange"/> sets it before it shows the loading screen.</summary>
    public static string sceneToLoad = StartScene.Name;

    public SceneObject loadSpinner = null!;
    public SceneLoad? async;

    protected override void FirstFrame()
    {
        // Runs during the delay, which is long enough for most of it.
        World.Scenes.Prepare(sceneToLoad);
        World.Tweens.Call(Delay, () => StartCoroutine(StartLoad()), Object);
        Spin(loadSpinner);
    }

    public static void Spin(SceneObject spinner)
    {
        var tweens = World.Current.Tweens;
        tweens.Cancel(spinner);
        tweens.RotateLocal(spinner, new(0, 0, SpinDegrees), SpinSeconds);
    }

    private IEnumerator<Wait> StartLoad()
    {
        async = World.Scenes.LoadAsync(sceneToLoad);
        yield return Wait.Until(async);
    }
}

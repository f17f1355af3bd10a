using Vostrel.Desktop;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Bench;

/// <summary>How soon the lobby is up after a match, and what each of its frames costs.</summary>
internal static class LobbyBench
{
    private const float Frame = 1 / 60f;
    private const int Frames = 500;

    public static IEnumerable<Measurement> Run()
    {
        DrawBench.OpenWindow();
        Log.Enabled = false;
        try
        {
            return Measure();
        }
        finally
        {
            Log.Enabled = true;
            GraphicsCard.Load();
            NativeWindow.Close();
        }
    }

    private static Measurement[] Measure()
    {
        using var world = new World(seed: 1);
        world.Screen.SetSize(1280, 720);
        using var renderer = new WorldRenderer(world);
        using var ui = new UiRenderer(world);
        (Main.instance, MultiplayerScript.instance) = (null!, null!);
        DrawBench.SkipCard();
        OnlineObjects.Build();
        Main.DoneLoadingNotifications = true;
        GameProgram.Start(world, "Duel");
        Until(() => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Play });
        Main.SkipLessons();
        world.Settings.SetString("PlayerName", "Wren");
        Main.bonusClaimed = 2;

        // The loading screen stays up for a second before it loads the menu.
        SceneChange.To(MenuScene.Name);
        while (world.FindNamed("Loader")?.Get<LoadManager>() is not { async: not null })
        {
            Show();
            Thread.Sleep(TimeSpan.FromSeconds(Frame));
        }
        world.UsesBackgroundWork = false;
        var start = new WorkTime();
        Until(() => logicScript.instance.Alive() != null);
        var loadTime = start.Seconds;
        world.UsesBackgroundWork = true;

        var menu = logicScript.instance!;
        Until(() => !menu.loadingCanvas.Object.IsActive);
        // The first visits warm up the JIT.
        var visits = Enumerable.Range(0, 3).Select(_ => SeePages()).ToArray();
        var (slowest, garbage) = (visits.Min(visit => visit.Longest), visits[^1].Garbage);
        return
        [
            new Measurement("lobby-open", loadTime, "s", 0.1 * Calibration.Slowness()),
            new Measurement("lobby-frame", slowest, "ms", 0.15 * Calibration.Slowness()),
            new Measurement("lobby-garbage", garbage, "bytes", 0),
        ];

        (double Longest, double Garbage) SeePages()
        {
            var (longest, most) = (0.0, 0.0);
            foreach (var open in (Action[])[() => { }, menu.handleMainArmoryButton, menu.handleMainUpgradesButton, menu.handleMainGearButton])
            {
                open();
                for (var i = 0; i < Frames; i++)
                    Show();
                longest = Math.Max(longest, DrawBench.Typical(Frames, Show));
                most = Math.Max(most, DrawBench.Garbage(Frames, Show));
                menu.MainBackButton();
                Until(() => menu.mainPageOn && !menu.backButtonClicked);
            }
            return (longest, most);
        }

        void Until(Func<bool> happened)
        {
            while (!happened())
                Show();
        }

        void Show()
        {
            world.Step(Frame);
            renderer.Draw();
            ui.Draw();
        }
    }
}

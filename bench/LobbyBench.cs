using System.Diagnostics;
using Raylib_cs;
using Vostrel.Desktop;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Bench;

/// <summary>How soon the lobby stands after a match, and what each of its frames costs.</summary>
internal static class LobbyBench
{
    private const float Frame = 1 / 60f;
    private const int Frames = 500;

    public static IEnumerable<Figure> Run()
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
            Gl.Load();
            Raylib.CloseWindow();
        }
    }

    private static Figure[] Measure()
    {
        using var world = new World(seed: 1);
        world.Screen.SetSize(1280, 720);
        using var picture = new WorldRenderer(world);
        using var ui = new UiRenderer(world);
        (Main.instance, MultiplayerScript.instance) = (null!, null!);
        DrawBench.SkipCard();
        OnlineObjects.Build();
        Main.DoneLoadingNotifications = true;
        GameProgram.Start(world, "Duel");
        Until(() => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true, roundStarted: false });
        Main.SkipLessons();
        world.Settings.SetString("PlayerName", "Wren");
        Main.bonusClaimed = 2;

        // The loading screen stands for a second before it asks for the menu.
        SceneChange.To(MenuScene.Name);
        while (world.FindNamed("Loader")?.Get<LoadManager>() is not { async: not null })
        {
            Show();
            Thread.Sleep(TimeSpan.FromSeconds(Frame));
        }
        var start = Stopwatch.GetTimestamp();
        Until(() => logicScript.instance.Alive() != null);
        var opening = Stopwatch.GetElapsedTime(start).TotalSeconds;

        var menu = logicScript.instance!;
        Until(() => !menu.loadingCanvas.Object.IsActive);
        var (slowest, garbage) = (0.0, 0.0);
        foreach (var open in (Action[])[() => { }, menu.handleMainArmoryButton, menu.handleMainUpgradesButton, menu.handleMainGearButton])
        {
            open();
            for (var i = 0; i < Frames; i++)
                Show();
            slowest = Math.Max(slowest, DrawBench.Typical(Frames, Show));
            garbage = Math.Max(garbage, DrawBench.Garbage(Frames, Show));
            menu.MainBackButton();
            Until(() => menu.mainPageOn && !Main.backButtonClicked);
        }
        return
        [
            new Figure("lobby-open", opening, "s", 0.3),
            new Figure("lobby-frame", slowest, "ms", 0.5),
            new Figure("lobby-garbage", garbage, "bytes", 0),
        ];

        void Until(Func<bool> happened)
        {
            while (!happened())
                Show();
        }

        void Show()
        {
            world.Step(Frame);
            picture.Draw();
            ui.Draw();
        }
    }
}

using Raylib_cs;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>Asks the player something in the game's window while no game runs in it.</summary>
internal static class Question
{
    /// <param name="detail">Shown as it is, after the term's text.</param>
    /// <param name="name">Fills in the {0} of the first answer.</param>
    /// <returns>The answer's index, or -1 when the window was closed.</returns>
    public static int Ask(string language, string term, string detail, string first, string second, string? name = null)
    {
        using var world = new World(device: new DeviceInfo { Language = language });
        var answer = -1;
        Notice.Build(
            $"{ScriptLocalization.Get(term)}\n{detail}".TrimEnd(),
            (ScriptLocalization.Get(first, name ?? ""), () => answer = 0),
            (ScriptLocalization.Get(second), () => answer = 1));

        using var input = new WindowInput(world);
        using var page = new UiRenderer(world);
        var limiter = new FrameLimiter();
        do
        {
            world.Screen.SetSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            input.Read();
            world.Step(limiter.Next());
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Raylib_cs.Color(10, 14, 19, 255));
            page.Draw();
            Raylib.EndDrawing();
        }
        while (answer < 0 && !CloseRequest.IsNew());
        return answer;
    }
}

using Silk.NET.OpenGL;
using Vostrel.Engine;
using Vostrel.Game;
using static Vostrel.Desktop.GraphicsCard;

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

        // The player may have been aiming.
        NativeWindow.CapturePointer(false);
        var input = new WindowInput(world);
        using var page = new UiRenderer(world);
        var limiter = new FrameLimiter();
        do
        {
            input.Read();
            var (width, height) = NativeWindow.Size;
            world.Screen.SetSize(width, height);
            world.Step(limiter.Next());
            Gl.Viewport(0, 0, (uint)width, (uint)height);
            Gl.ClearColor(0.04f, 0.055f, 0.075f, 1);
            Gl.Clear(ClearBufferMask.ColorBufferBit);
            page.Draw();
            NativeWindow.SwapBuffers();
        }
        while (answer < 0 && !CloseRequest.IsNew());
        return answer;
    }
}

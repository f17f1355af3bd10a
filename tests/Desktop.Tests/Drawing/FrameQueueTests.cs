using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vostrel.Desktop.Tests;

public sealed unsafe class FrameQueueTests
{
    private static readonly nint Text = Marshal.StringToHGlobalAnsi("");
    private static int s_drawn, s_shown, s_asked;
    private static bool s_isStuck, s_needsBuffer;

    /// <summary>Otherwise the view follows the hand late, which only players with a graphics card would notice.</summary>
    [Fact]
    public void TheGameWaitsForTheScreenUnlessTheCardIsBusy()
    {
        GraphicsCard.Load(static name => name switch
        {
            "glGetString" => (nint)(delegate* unmanaged<uint, nint>)&GetText,
            "glFenceSync" => (nint)(delegate* unmanaged<uint, uint, nint>)&Draw,
            "glClientWaitSync" => (nint)(delegate* unmanaged<nint, uint, ulong, int>)&Show,
            "glClear" => (nint)(delegate* unmanaged<uint, void>)&Clear,
            _ => (nint)(delegate* unmanaged<void>)&Ignore,
        });
        var queue = new FrameQueue();
        // On a screen that shows a frame a second: how long each of them takes, and how many the player hasn't seen when the next one begins.
        foreach (var (count, frameTime, unseen) in new[] { (10, 1, 0), (30, 2, 0), (3, 2, 1), (50, 1, 1), (10, 1, 0), (20, 1.2f, 1), (60, 1, 0) })
        {
            for (var i = 0; i < count; i++)
            {
                queue.Judge(frameTime, refreshRate: 1);
                s_needsBuffer = false;
                queue.Wait();
            }
            // A busy card has to draw on while the window's next buffer is still on the screen.
            Assert.Equal((unseen, unseen == 0), (s_drawn - s_shown, s_needsBuffer));
        }
        // After a crash, some drivers show nothing any more. The game doesn't wait for ever.
        s_isStuck = true;
        queue.Wait();
        var stuckAt = s_drawn;
        // Others were only stuck for a moment, as while shaders compile. From then on, the game waits as before.
        s_isStuck = false;
        for (var i = 0; i < 3; i++)
            queue.Wait();
        Assert.Equal((true, 0), (s_drawn > stuckAt, s_drawn - s_shown));
    }

    [UnmanagedCallersOnly]
    private static nint GetText(uint what) => Text;

    [UnmanagedCallersOnly]
    private static nint Draw(uint condition, uint flags) => ++s_drawn;

    /// <summary>A frame is shown when the game asks for the second time.</summary>
    [UnmanagedCallersOnly]
    private static int Show(nint frame, uint flags, ulong time)
    {
        if (s_isStuck || ++s_asked % 2 != 0)
            return (int)GLEnum.TimeoutExpired;
        s_shown = (int)frame;
        return (int)GLEnum.ConditionSatisfied;
    }

    [UnmanagedCallersOnly]
    private static void Clear(uint mask) => s_needsBuffer = true;

    [UnmanagedCallersOnly]
    private static void Ignore()
    {
    }
}

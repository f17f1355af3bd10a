using Silk.NET.OpenGL;
using static SDL.SDL3;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>
/// The frames that are drawn but not on the screen yet. Drivers would queue up to three of them, and the view would follow the hand that
/// much later.
/// </summary>
internal sealed class FrameQueue
{
    /// <summary>Refreshes of the monitor, lost within a short time, that show that the graphics card is busy. Loading a match costs fewer.</summary>
    private const int MaxLost = 30;

    /// <summary>Frames on time that make up for a lost refresh.</summary>
    private const float Patience = 50;

    /// <summary>Seconds until a busy card is tried again.</summary>
    private const float BusyTime = 60;

    /// <summary>Half milliseconds to wait for a frame.</summary>
    private const int MaxWaits = 1000;

    private readonly Queue<nint> _fences = [];
    private float _lost;
    private float _busyTime;

    /// <summary>
    /// The driver has not said for long whether a frame is on the screen, and after a crash some never do. The player must still be able to
    /// quit, so the game goes on, and only waits again once the driver has answered.
    /// </summary>
    private bool _isSilent;

    /// <summary>Waits until the last frame is on the screen. For a busy graphics card, the game only waits until the frame before is drawn.</summary>
    public void Wait()
    {
        // Without a card, nothing is queued, and llvmpipe sometimes uses a fence that has been deleted.
        if (IsSoftware)
            return;
        if (!_isSilent)
            AddFence();
        while (_fences.Count > (_busyTime > 0 && !_isSilent ? 1 : 0) && IsReached(_fences.Peek()))
            Gl.DeleteSync(_fences.Dequeue());
    }

    /// <param name="frameTime">Seconds that the last frame took.</param>
    /// <param name="refreshRate">The monitor's, in hertz.</param>
    public void Judge(float frameTime, float refreshRate)
    {
        _busyTime -= frameTime;
        if (_busyTime > 0)
            return;
        // With three buffers or a variable refresh rate, a busy card makes each frame only a little late. A long hitch counts as one refresh.
        _lost = MathF.Max(_lost + MathF.Min(frameTime * refreshRate - 1, 1) - 1 / Patience, 0);
        // When the card is tried again, one refresh is lost on emptying the queue, and two more show that it is still busy.
        if (_lost > MaxLost)
            (_lost, _busyTime) = (MaxLost - 2, BusyTime);
    }

    private void AddFence()
    {
        // Needs the window's next buffer, which is only free once the last frame is shown; where there are three buffers, the one before.
        // A busy card would stand idle until then, though it can draw the world, which goes to a render target.
        if (_busyTime <= 0)
        {
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            Gl.Clear(ClearBufferMask.ColorBufferBit);
        }
        _fences.Enqueue(Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None));
        // Some drivers would keep the fence to themselves.
        Gl.Flush();
    }

    /// <summary>Waits for a fence.</summary>
    /// <returns>False if the driver says nothing.</returns>
    private bool IsReached(nint fence)
    {
        for (var waits = 0; Gl.ClientWaitSync(fence, SyncObjectMask.Bit, 0) == GLEnum.TimeoutExpired; waits++)
        {
            _isSilent |= waits == MaxWaits;
            if (_isSilent)
                return false;
            // Some drivers would keep a processor core busy if they did the waiting.
            SDL_DelayNS(500_000);
        }
        _isSilent = false;
        return true;
    }
}

namespace Vostrel.Engine;

/// <summary>A script on a scene object, with a callback for each stage of the frame.</summary>
public abstract class Behaviour : Component
{
    internal int Order { get; set; }
    internal long Serial { get; set; }
    internal int RunningSince { get; private set; }
    internal bool HadFirstFrame { get; private set; }

    protected GameTime Time => World.Time;

    /// <summary>Called once, right before the first frame step.</summary>
    protected virtual void FirstFrame()
    {
    }

    protected virtual void Frame()
    {
    }

    /// <summary>Called after every frame step, coroutine, tween and animation of the frame.</summary>
    protected virtual void LateFrame()
    {
    }

    /// <summary>Called when the window is minimised (true) or restored (false).</summary>
    protected virtual void Paused(bool paused)
    {
    }

    /// <summary>Called when the window gains or loses the keyboard focus.</summary>
    protected virtual void FocusChanged(bool focused)
    {
    }

    protected virtual void Quitting()
    {
    }

    /// <summary>Runs a coroutine, which ends at the latest when this component's object is destroyed or deactivated.</summary>
    protected Coroutine StartCoroutine(IEnumerator<Wait> steps) => World.Coroutines.Start(steps, this);

    internal override void Joined(World world)
    {
        RunningSince = world.Time.Frame;
        world.Behaviours.Add(this);
    }

    internal override void Left(World world) => world.Behaviours.Remove(this);

    internal override void ResetCopy()
    {
        HadFirstFrame = false;
        Serial = 0;
    }

    internal void StepFirst(int frame)
    {
        if (HadFirstFrame || !IsRunning || RunningSince >= frame)
            return;
        HadFirstFrame = true;
        Guard(FirstFrame);
    }

    internal void Step(int frame)
    {
        if (!IsRunning || !HadFirstFrame || RunningSince >= frame)
            return;
        // Guard would allocate a delegate in every frame.
        try
        {
            Frame();
        }
        catch (Exception failure)
        {
            World.Report(this, failure);
        }
    }

    internal void StepLate()
    {
        if (!IsRunning || !HadFirstFrame)
            return;
        try
        {
            LateFrame();
        }
        catch (Exception failure)
        {
            World.Report(this, failure);
        }
    }

    internal void NotifyPaused(bool paused) => Guard(() => Paused(paused));

    internal void NotifyFocus(bool focused) => Guard(() => FocusChanged(focused));

    internal void NotifyQuitting() => Guard(Quitting);
}

namespace Vostrel.Engine;

/// <summary>Something that a scene object has: a mesh, a light, a widget, a script.</summary>
public abstract class Component
{
    private bool _isEnabled = true;

    /// <summary>The object that this belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public World World => Object.World;
    public bool IsAlive { get; internal set; } = true;

    /// <summary>The component's own switch, whatever its object's state.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value)
                return;
            _isEnabled = value;
            if (Object is { IsActive: true })
                RefreshRunning();
        }
    }

    /// <summary>The component is enabled, and its object is active in the tree.</summary>
    public bool IsRunning { get; private set; }

    internal bool WasCreated { get; private set; }

    /// <summary>Called once, as soon as the object is active, even if the component is disabled.</summary>
    protected virtual void Created()
    {
    }

    /// <summary>Called each time that the component starts to run.</summary>
    protected virtual void Enabled()
    {
    }

    /// <summary>Called each time that the component stops running.</summary>
    protected virtual void Disabled()
    {
    }

    protected virtual void Destroyed()
    {
    }

    internal virtual void Joined(World world)
    {
    }

    internal virtual void Left(World world)
    {
    }

    internal void RefreshRunning()
    {
        var active = IsAlive && Object.IsActive;
        if (active && !WasCreated)
        {
            WasCreated = true;
            Guard(Created);
        }

        var running = active && _isEnabled && IsAlive && Object.IsActive;
        if (running == IsRunning)
            return;

        IsRunning = running;
        if (running)
        {
            Joined(World);
            Guard(Enabled);
        }
        else
        {
            Left(World);
            Guard(Disabled);
        }
    }

    internal void Destroy()
    {
        if (!IsAlive)
            return;

        IsAlive = false;
        if (IsRunning)
            RefreshRunning();
        if (WasCreated)
            Guard(Destroyed);
    }

    /// <summary>A copy that has no object yet, and none of whose callbacks have run yet.</summary>
    internal Component Duplicate()
    {
        var copy = (Component)MemberwiseClone();
        copy.Object = null!;
        copy.IsAlive = true;
        copy.IsRunning = false;
        copy.WasCreated = false;
        copy.ResetCopy();
        return copy;
    }

    /// <summary>Drops what a copy must not share with its template.</summary>
    internal virtual void ResetCopy()
    {
    }

    /// <summary>Runs a callback and reports any exception: one broken script must not stop the frame of all the others.</summary>
    private protected void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            World.Report(this, failure);
        }
    }
}

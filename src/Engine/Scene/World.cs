namespace Vostrel.Engine;

/// <summary>The running game, stepped frame by frame: its scenes, its time, its input, and its links to the desktop and the servers.</summary>
public sealed partial class World : IDisposable
{
    private readonly List<SceneObject> _doomed = [];
    private readonly Dictionary<string, List<SceneObject>> _tagged = [];
    private readonly Queue<Action> _posted = new();
    private readonly Lock _postedLock = new();
    private readonly HashSet<string> _reported = [];
    private bool _isOver;

    /// <summary>Makes a world, which becomes the current one; game code reaches it through <see cref="Current"/>.</summary>
    public World(StoredSettings? settings = null, int seed = 0, DeviceInfo? device = null)
    {
        Current = this;
        Settings = settings ?? new StoredSettings();
        Random = new RandomSource(seed == 0 ? Environment.TickCount : seed);
        Device = device ?? new DeviceInfo();
        Coroutines = new CoroutineList(Time);
        Scenes = new Scenes(this);
    }

    public static World Current { get; private set; } = null!;

    public GameTime Time { get; } = new();
    public Scenes Scenes { get; }
    public CoroutineList Coroutines { get; }
    public Tweens Tweens { get; } = new();
    public StoredSettings Settings { get; }
    public RandomSource Random { get; }
    public DeviceInfo Device { get; }
    public Input Input { get; } = new();
    public Screen Screen { get; } = new();

    /// <summary>Script execution order: these types in turn, then all others in the order in which they first ran.</summary>
    public Type[] StepOrder
    {
        get => Behaviours.Order;
        set => Behaviours.Order = value;
    }

    /// <summary>False does all work inside the frame that asks for it, so that a run can be repeated exactly.</summary>
    public bool UsesBackgroundWork { get; set; } = true;

    /// <summary>Opens a web or mail address in the player's browser or mail program.</summary>
    public Action<string> OpenLink { get; set; } = _ => { };

    /// <summary>Shows a desktop notification, given its title and its text.</summary>
    public Action<string, string> Notify { get; set; } = (_, _) => { };

    /// <summary>Null where there is no window to take screenshots of.</summary>
    public IScreenshotAlbum? Album { get; set; }

    /// <summary>The player is in this window, not in another one.</summary>
    public bool IsFocused { get; private set; } = true;

    /// <summary>The window is minimised.</summary>
    public bool IsMinimised { get; private set; }

    /// <summary>The game has asked to end.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Exceptions caught since the start; a healthy run has none.</summary>
    public int ErrorCount { get; private set; }

    internal BehaviourList Behaviours { get; } = new();

    /// <summary>Runs an action on the game's thread at the start of the next frame. Any thread may call this.</summary>
    public void Post(Action action)
    {
        lock (_postedLock)
            _posted.Enqueue(action);
    }

    /// <summary>One frame of the game, without drawing it.</summary>
    /// <param name="seconds">Wall-clock time since the last one.</param>
    public void Step(float seconds)
    {
        Time.Advance(seconds);
        RunPosted();
        StepInterface();

        var frame = Time.Frame;
        foreach (var behaviour in Behaviours.Snapshot())
            behaviour.StepFirst(frame);
        foreach (var behaviour in Behaviours.Snapshot())
            behaviour.Step(frame);

        Coroutines.Step();
        Tweens.Step(Time.Delta);
        StepMotion(Time.Delta);
        foreach (var behaviour in Behaviours.Snapshot())
            behaviour.StepLate();

        DestroyDoomed();
        Scenes.Step();
        Settings.EndFrame();
        Input.EndFrame();
    }

    /// <summary>The active object that has had this tag the longest, in any loaded scene.</summary>
    public SceneObject? FindTagged(string tag)
    {
        if (!_tagged.TryGetValue(tag, out var objects))
            return null;
        foreach (var item in objects)
        {
            if (item.IsActive)
                return item;
        }
        return null;
    }

    /// <summary>All active objects with this tag, in the order in which they got it.</summary>
    public List<SceneObject> FindAllTagged(string tag) =>
        _tagged.TryGetValue(tag, out var objects) ? objects.FindAll(item => item.IsActive) : [];

    /// <summary>The first active object of this name in any loaded scene.</summary>
    public SceneObject? FindNamed(string name)
    {
        foreach (var scene in Scenes.All.Append(Scenes.Kept))
        {
            foreach (var root in scene.Roots)
            {
                if (FindActive(root, name) is { } found)
                    return found;
            }
        }
        return null;
    }

    /// <summary>Tells every script that the window was minimised or restored, then stores the settings.</summary>
    public void SetPaused(bool paused)
    {
        IsMinimised = paused;
        foreach (var behaviour in Behaviours.Snapshot().ToArray())
            behaviour.NotifyPaused(paused);
        Settings.Flush();
    }

    public void SetFocused(bool focused)
    {
        IsFocused = focused;
        foreach (var behaviour in Behaviours.Snapshot().ToArray())
            behaviour.NotifyFocus(focused);
    }

    public void Quit() => IsQuitting = true;

    /// <summary>Tells every script that the game is quitting, then stores the settings.</summary>
    /// <returns>False when they can't be stored now. Try again, or dispose the world and lose what is new.</returns>
    public bool TryEnd()
    {
        if (!_isOver)
        {
            _isOver = true;
            foreach (var behaviour in Behaviours.Snapshot().ToArray())
                behaviour.NotifyQuitting();
        }
        Settings.Flush();
        return Settings.Fault == null;
    }

    public void Dispose()
    {
        TryEnd();
        Settings.Dispose();
    }

    internal void AddTag(SceneObject item)
    {
        if (item.Tag.Length == 0)
            return;
        if (!_tagged.TryGetValue(item.Tag, out var objects))
            _tagged[item.Tag] = objects = [];
        objects.Add(item);
    }

    internal void Untag(SceneObject item)
    {
        if (item.Tag.Length > 0 && _tagged.TryGetValue(item.Tag, out var objects))
            objects.Remove(item);
    }

    internal void DestroyLater(SceneObject item) => _doomed.Add(item);

    internal void Report(Component component, Exception failure)
    {
        ErrorCount++;
        // A script that fails every frame says so once.
        if (_reported.Add($"{component.GetType().Name}{failure.GetType().Name}{failure.StackTrace?.Split('\n')[0]}"))
            Log.WriteError($"{component.GetType().Name} on \"{component.Object.Name}\": {failure}");
    }

    /// <summary>Logs an error that doesn't stop the game.</summary>
    public void Report(string what, Exception failure)
    {
        ErrorCount++;
        Log.WriteError($"{what} failed: {failure}");
    }

    private static SceneObject? FindActive(SceneObject item, string name)
    {
        if (!item.IsActive)
            return null;
        if (item.Name == name)
            return item;
        foreach (var child in item.Children)
        {
            if (FindActive(child, name) is { } found)
                return found;
        }
        return null;
    }

    private void RunPosted()
    {
        int count;
        lock (_postedLock)
            count = _posted.Count;

        // An action that posts itself again has its turn in the next frame.
        for (; count > 0; count--)
        {
            Action action;
            lock (_postedLock)
                action = _posted.Dequeue();
            try
            {
                action();
            }
            catch (Exception failure)
            {
                Report("A posted action", failure);
            }
        }
    }

    private void DestroyDoomed()
    {
        for (var i = 0; i < _doomed.Count; i++)
            _doomed[i].DestroyNow();
        _doomed.Clear();
    }
}

namespace Vostrel.Engine;

/// <summary>A set of objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
    }

    public string Name { get; }
    public World World { get; }

    /// <summary>False while the scene is being built and after it was unloaded.</summary>
    public bool IsLive { get; internal set; }

    internal List<SceneObject> Roots { get; } = [];
}

/// <summary>How a scene joins what is already loaded.</summary>
public enum LoadMode
{
    /// <summary>Replaces every loaded scene.</summary>
    Single,
    Additive,
}

/// <summary>The progress of loading a scene.</summary>
public sealed class SceneLoad
{
    internal SceneLoad(string name, LoadMode mode)
    {
        Name = name;
        Mode = mode;
    }

    public string Name { get; }
    public LoadMode Mode { get; }
    public bool IsDone { get; internal set; }

    internal Task? Preparation { get; set; }
}

/// <summary>The scenes that the game can load, and those that are loaded.</summary>
public sealed class Scenes
{
    private readonly World _world;
    private readonly Dictionary<string, Recipe> _recipes = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<Scene> _loaded = [];
    private readonly List<SceneLoad> _queue = [];

    internal Scenes(World world)
    {
        _world = world;
        Kept = new Scene(world, "kept") { IsLive = true };
        Active = Kept;
    }

    /// <summary>Raised when a scene is loaded and its objects are active, for added scenes too.</summary>
    public event Action<Scene, LoadMode>? Loaded;

    public event Action<Scene>? Unloaded;

    /// <summary>Where new objects without a parent go.</summary>
    public Scene Active { get; private set; }

    public IReadOnlyList<Scene> All => _loaded;

    /// <summary>Holds what outlives every scene change.</summary>
    internal Scene Kept { get; }

    /// <param name="build">Builds the scene's objects; they become active together when it returns.</param>
    /// <param name="prepare">Heavy work without scene objects, which can be done on another thread before the scene is built.</param>
    public void Define(string name, Action<Scene> build, Action? prepare = null) => _recipes[name] = new Recipe(name, build, prepare);

    public bool Has(string name) => _recipes.ContainsKey(name);

    public Scene? Find(string name) =>
        _loaded.Find(scene => string.Equals(scene.Name, name, StringComparison.OrdinalIgnoreCase));

    public void SetActive(Scene scene) => Active = scene;

    /// <summary>Loads a scene at the end of this frame, or after those that were asked for earlier. Until then, the present scenes stay loaded.</summary>
    public SceneLoad Load(string name, LoadMode mode = LoadMode.Single) => Enqueue(name, mode, inBackground: false);

    /// <summary>Like <see cref="Load"/>, but does the heavy work on another thread while the game runs on.</summary>
    public SceneLoad LoadAsync(string name, LoadMode mode = LoadMode.Single) => Enqueue(name, mode, _world.UsesBackgroundWork);

    /// <summary>Begins the heavy work for a scene that will soon be loaded, on another thread.</summary>
    public void Prepare(string name)
    {
        if (_world.UsesBackgroundWork && _recipes.TryGetValue(name, out var recipe) && recipe.Prepare is { } prepare)
            Task.Run(prepare);
    }

    internal void Step()
    {
        // Building a scene may queue another one, which waits for the next frame.
        var count = _queue.Count;
        for (var i = 0; i < count && _queue.Count > 0; i++)
        {
            var load = _queue[0];
            if (load.Preparation is { IsCompleted: false })
                return;
            _queue.RemoveAt(0);
            Perform(load);
        }
    }

    private SceneLoad Enqueue(string name, LoadMode mode, bool inBackground)
    {
        var load = new SceneLoad(name, mode);
        if (!_recipes.TryGetValue(name, out var recipe))
        {
            Log.WriteError($"There is no scene \"{name}\".");
            load.IsDone = true;
            return load;
        }
        if (recipe.Prepare is { } prepare && inBackground)
            load.Preparation = Task.Run(prepare);
        _queue.Add(load);
        return load;
    }

    private void Perform(SceneLoad load)
    {
        if (load.Preparation is { IsFaulted: true } failed)
            _world.Report($"Preparing \"{load.Name}\"", failed.Exception);

        var recipe = _recipes[load.Name];
        if (load.Mode == LoadMode.Single)
            UnloadAll();

        var scene = new Scene(_world, recipe.Name);
        var before = Active;
        _loaded.Add(scene);
        Active = scene;
        try
        {
            recipe.Build(scene);
        }
        catch (Exception failure)
        {
            _world.Report($"Building \"{load.Name}\"", failure);
        }
        if (load.Mode == LoadMode.Additive)
            Active = before;

        scene.IsLive = true;
        foreach (var root in scene.Roots.ToArray())
            root.RefreshActivity();
        load.IsDone = true;
        Raise(() => Loaded?.Invoke(scene, load.Mode));
    }

    private void UnloadAll()
    {
        var old = _loaded.ToArray();
        _loaded.Clear();
        foreach (var scene in old)
        {
            scene.IsLive = false;
            foreach (var root in scene.Roots.ToArray())
                root.DestroyNow();
            Raise(() => Unloaded?.Invoke(scene));
        }
        Active = Kept;
    }

    private void Raise(Action listeners)
    {
        try
        {
            listeners();
        }
        catch (Exception failure)
        {
            _world.Report("A listener to scene changes", failure);
        }
    }

    private sealed record Recipe(string Name, Action<Scene> Build, Action? Prepare);
}

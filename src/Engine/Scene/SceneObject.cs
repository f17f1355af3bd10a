using System.Numerics;
using System.Runtime.InteropServices;

namespace Vostrel.Engine;

/// <summary>A named object in the world, with a transform, children and components.</summary>
public sealed partial class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private string _tag = "";
    private bool _isActiveSelf;

    /// <summary>Creates an object in the active scene, or under a parent and in its scene.</summary>
    /// <param name="active">False leaves it inactive, so that it can be set up before its components' callbacks run.</param>
    public SceneObject(string name, SceneObject? parent = null, bool active = true)
        : this(name, parent, parent?.Scene ?? World.Current.Scenes.Active, active)
    {
    }

    internal SceneObject(string name, SceneObject? parent, Scene scene, bool active)
    {
        Name = name;
        Scene = scene;
        World = scene.World;
        _isActiveSelf = active;
        Parent = parent;
        Layer = parent?.Layer ?? 0;
        (parent?._children ?? scene.Roots).Add(this);
        RefreshActivity();
    }

    public string Name { get; set; }
    public World World { get; }
    public Scene Scene { get; private set; }
    public SceneObject? Parent { get; private set; }

    /// <summary>Decides which cameras see the object and which rays hit it. Children made later inherit it.</summary>
    public int Layer { get; set; }

    /// <summary>False once destroyed. See <see cref="Life.Alive{T}"/>.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>Whether the object itself is active, whatever its parents are.</summary>
    public bool IsActiveSelf => _isActiveSelf;

    /// <summary>Whether the object, all its parents and its scene are active.</summary>
    public bool IsActive { get; private set; }

    /// <summary>How often it was activated, by which a coroutine notices that it was inactive in between.</summary>
    internal int Activations { get; private set; }

    public ReadOnlySpan<SceneObject> Children => CollectionsMarshal.AsSpan(_children);
    public int ChildCount => _children.Count;
    public ReadOnlySpan<Component> Components => CollectionsMarshal.AsSpan(_components);

    public string Tag
    {
        get => _tag;
        set
        {
            if (_tag == value)
                return;
            World.Untag(this);
            _tag = value;
            World.AddTag(this);
        }
    }

    /// <summary>Activates or deactivates the object; its components and children learn of it before this returns.</summary>
    public void SetActive(bool active)
    {
        if (_isActiveSelf == active || !IsAlive)
            return;
        _isActiveSelf = active;
        RefreshActivity();
    }

    /// <param name="setup">Runs before any of the component's callbacks.</param>
    public T Add<T>(Action<T>? setup = null) where T : Component, new()
    {
        var component = new T { Object = this };
        _components.Add(component);
        if (component is UiRect rect)
            Rect = rect;
        setup?.Invoke(component);
        component.RefreshRunning();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && component.IsAlive)
                return found;
        }
        return null;
    }

    /// <summary>The component on this object or the nearest parent that has one.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Every such component on this object and below it, hidden ones too.</summary>
    public List<T> GetAllBelow<T>() where T : class
    {
        var found = new List<T>();
        Collect(found);
        return found;
    }

    /// <summary>The direct child of this name, or the one at the end of a path like "Hips/Spine/Head".</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            SceneObject? next = null;
            foreach (var child in at._children)
            {
                if (child.Name != name)
                    continue;
                next = child;
                break;
            }
            if (next == null)
                return null;
            at = next;
        }
        return at;
    }

    /// <summary>The first object of this name anywhere below.</summary>
    public SceneObject? FindBelow(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name)
                return child;
            if (child.FindBelow(name) is { } found)
                return found;
        }
        return null;
    }

    /// <returns>Null when there are fewer children.</returns>
    public SceneObject? Child(int index) => index >= 0 && index < _children.Count ? _children[index] : null;

    /// <param name="keepPlace">True leaves it where it is in the world.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = true)
    {
        if (parent == Parent)
            return;

        var (position, rotation, scale) = (Position, Rotation, Scale);
        (Parent?._children ?? Scene.Roots).Remove(this);
        Parent = parent;
        if (parent != null)
            MoveTo(parent.Scene);
        (parent?._children ?? Scene.Roots).Add(this);
        Moved();
        if (keepPlace)
        {
            Rotation = rotation;
            var above = parent?.Scale ?? Vector3.One;
            LocalScale = new(Share(scale.X, above.X), Share(scale.Y, above.Y), Share(scale.Z, above.Z));
            Position = position;
        }
        Rect?.Place();
        RefreshActivity();

        static float Share(float value, float by) => by == 0 ? value : value / by;
    }

    /// <summary>Makes this the last of its siblings, which the user interface draws on top.</summary>
    public void MoveToLast()
    {
        var siblings = Parent?._children ?? Scene.Roots;
        siblings.Remove(this);
        siblings.Add(this);
    }

    /// <summary>Lets the object outlive every change of scene.</summary>
    public void KeepAcrossScenes()
    {
        SetParent(null);
        Scene.Roots.Remove(this);
        MoveTo(World.Scenes.Kept);
        Scene.Roots.Add(this);
        RefreshActivity();
    }

    /// <summary>A copy of this object and all below it; references among them point into the copy.</summary>
    public SceneObject Copy(SceneObject? parent = null, bool? active = null)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(parent, parent?.Scene ?? World.Scenes.Active, copies);
        Cloner.Rewire(copies);
        copy.Place(copies);
        copy._isActiveSelf = active ?? _isActiveSelf;
        copy.RefreshActivity();
        return copy;
    }

    /// <summary>Removes the object at the end of the frame; until then it goes on as before.</summary>
    public void Destroy()
    {
        if (IsAlive)
            World.DestroyLater(this);
    }

    /// <summary>Removes the object and all below it at once.</summary>
    public void DestroyNow()
    {
        if (!IsAlive)
            return;

        _isActiveSelf = false;
        RefreshActivity();
        DestroyTree();
        (Parent?._children ?? Scene.Roots).Remove(this);
    }

    public override string ToString() => Name;

    internal void RefreshActivity()
    {
        var active = IsAlive && _isActiveSelf && (Parent?.IsActive ?? Scene.IsLive);
        if (active != IsActive)
        {
            IsActive = active;
            if (active)
                Activations++;
            for (var i = 0; i < _components.Count; i++)
                _components[i].RefreshRunning();
        }
        for (var i = 0; i < _children.Count; i++)
        {
            var child = _children[i];
            if (child.IsActive != (child._isActiveSelf && IsActive))
                child.RefreshActivity();
        }
    }

    private void DestroyTree()
    {
        while (_children.Count > 0)
        {
            var child = _children[^1];
            child.DestroyTree();
            _children.RemoveAt(_children.Count - 1);
        }
        foreach (var component in _components)
            component.Destroy();
        IsAlive = false;
        World.Untag(this);
    }

    private void MoveTo(Scene scene)
    {
        if (Scene == scene)
            return;
        Scene = scene;
        foreach (var child in _children)
            child.MoveTo(scene);
    }

    private void Collect<T>(List<T> found) where T : class
    {
        foreach (var component in _components)
        {
            if (component is T match)
                found.Add(match);
        }
        foreach (var child in _children)
            child.Collect(found);
    }

    private SceneObject CopyTree(SceneObject? parent, Scene scene, Dictionary<object, object> copies)
    {
        // Inactive until the copy is complete, so that no callback runs while references still point to the original.
        var copy = new SceneObject(Name, parent, scene, active: false)
        {
            Layer = Layer,
            _localPosition = _localPosition,
            _localRotation = _localRotation,
            _localScale = _localScale,
            Tag = _tag,
        };
        copies[this] = copy;
        foreach (var component in _components)
        {
            var twin = component.Duplicate();
            twin.Object = copy;
            copy._components.Add(twin);
            copies[component] = twin;
            if (twin is UiRect rect)
                copy.Rect = rect;
        }
        foreach (var child in _children)
            child.CopyTree(copy, scene, copies);
        return copy;
    }

    private void Place(Dictionary<object, object> copies)
    {
        foreach (var (original, copy) in copies)
        {
            if (original is SceneObject from && copy is SceneObject to && to != this)
                to._isActiveSelf = from._isActiveSelf;
        }
        Moved();
        Rect?.Place();
    }
}

/// <summary>Reads references to objects and components that may have been destroyed.</summary>
public static class Life
{
    /// <returns>The object, or null when it is absent or destroyed.</returns>
    public static SceneObject? Alive(this SceneObject? item) => item is { IsAlive: true } ? item : null;

    /// <returns>The component, or null when it is absent or destroyed.</returns>
    public static T? Alive<T>(this T? component) where T : Component => component is { IsAlive: true } ? component : null;
}

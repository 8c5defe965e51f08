using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// An object of the scene: a name, a place in the tree, a pose and components. What it looks like and does is in its components.
public sealed partial class Node
{
    static int _lastNumber;

    readonly List<Node> _children = [];
    readonly List<Component> _components = [];
    internal List<Routine>? Routines;
    internal List<Tween>? Motions;
    bool _isOn = true;

    /// A new active object, at the end of its parent's children, or at the end of the scene's roots.
    public Node(string name, Node? parent = null) : this(name, parent, asleep: false) { }

    Node(string name, Node? parent, bool asleep)
    {
        Name = name;
        Number = ++_lastNumber;
        IsAsleep = asleep;
        Parent = parent;
        if (parent is not null) parent._children.Add(this);
        else if (!asleep) Scene.RootList.Add(this);
        IsActive = !asleep && (parent?.IsActive ?? true);
    }

    /// An object outside the scene that only serves to be copied; no hook of it ever runs.
    public static Node Prototype(string name, Node? parent = null) => new(name, parent, asleep: true);

    /// Names are not unique, and are saved data: a copy carries its original's name exactly.
    public string Name { get; set; }

    /// Unique in the run.
    public int Number { get; }

    public bool IsAsleep { get; }
    public bool IsGone { get; private set; }

    /// Cameras show the layers they are set to; a higher one lies in front.
    public int Layer { get; set; }

    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => _children;
    public IReadOnlyList<Component> Components => _components;
    /// The same for who goes through all of them in every frame and changes nothing.
    internal ReadOnlySpan<Node> ChildrenNow => CollectionsMarshal.AsSpan(_children);
    internal ReadOnlySpan<Component> ComponentsNow => CollectionsMarshal.AsSpan(_components);

    /// Names from the root down, for logs.
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    /// The object's own switch.
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            RefreshActivity();
        }
    }

    /// Switched on, and so are all its ancestors.
    public bool IsActive { get; private set; }

    /// Place among its siblings, 0 = first = behind the others.
    public int Place
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (IsGone) return;
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Scene.TreeChanged();
        }
    }

    public void PlaceLast() => Place = int.MaxValue;

    List<Node> Siblings => Parent?._children ?? Scene.RootList;

    public void SetLayerOfAll(int layer)
    {
        Layer = layer;
        foreach (var child in _children) child.SetLayerOfAll(layer);
    }

    /// Hangs the object elsewhere (null = the scene's root), last among its new siblings, keeping its world pose or its local one.
    public void SetParent(Node? parent, bool keepWorldPose = true)
    {
        if (IsGone || parent == Parent) return;
        if (parent is { IsGone: true }) { Log.Error($"cannot hang {Path} below {parent.Path}, which is gone"); return; }
        for (var above = parent; above is not null; above = above.Parent)
            if (above == this) { Log.Error($"cannot hang {Path} below itself"); return; }
        var world = keepWorldPose ? WorldPose : default;
        Siblings.Remove(this);
        Parent = parent;
        Siblings.Add(this);
        if (keepWorldPose) WorldPose = world;
        else Moved();
        Scene.TreeChanged();
        RefreshActivity();
    }

    /// From now on the object reads as gone. What hangs below it lives until the end of the frame, and longer if hung elsewhere before.
    public void Remove()
    {
        if (IsGone) return;
        Siblings.Remove(this);
        IsGone = true;
        Scene.TreeChanged();
        if (IsAsleep) return;
        Tweens.EndAllOf(this);
        Stage.Routines.EndAllOf(this);
        Scene.ToRemove.Add(this);
    }

    /// The end of the frame: *disabled* and *removed* run, parents first.
    internal void FinishRemoval()
    {
        IsGone = true;
        IsActive = false;
        Tweens.EndAllOf(this);
        Stage.Routines.EndAllOf(this);
        foreach (var component in _components.ToArray()) component.TellActivity();
        foreach (var component in _components.ToArray()) component.TellRemoved();
        foreach (var child in _children.ToArray())
            if (child.Parent == this && !child.IsGone) child.FinishRemoval();
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Node = this;
        _components.Add(component);
        if (IsAsleep || IsGone) return component;
        Scene.Enrol(component);
        component.TellCreated();
        component.TellActivity();
        return component;
    }

    /// Puts a component on without running hooks; Wake runs them for a whole copied subtree.
    internal void AddQuietly(Component component)
    {
        component.Node = this;
        _components.Add(component);
    }

    internal void Drop(Component component) => _components.Remove(component);

    internal void Wake()
    {
        var all = GetAllBelow<Component>(inactiveToo: true);
        foreach (var component in all) Scene.Enrol(component);
        foreach (var component in all) component.TellCreated();
        foreach (var component in all) component.TellActivity();
    }

    /// The whole subtree changes first; then its hooks run, parents first.
    void RefreshActivity()
    {
        var changed = new List<Node>();
        SpreadActivity(changed);
        if (changed.Count == 0) return;
        Scene.TreeChanged();
        foreach (var node in changed)
            foreach (var component in node._components.ToArray()) component.TellActivity();
    }

    void SpreadActivity(List<Node> changed)
    {
        var active = _isOn && !IsAsleep && !IsGone && (Parent?.IsActive ?? true);
        if (active == IsActive) return;
        IsActive = active;
        changed.Add(this);
        if (!active) Stage.Routines.EndAllOf(this);
        foreach (var child in _children) child.SpreadActivity(changed);
    }

    public override string ToString() => Path;
}

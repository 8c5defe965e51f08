namespace Mossmere.Stage;

/// Looking things up. Nothing here ever finds what is gone.
public sealed partial class Node
{
    /// The object's first component of a class, base class or interface.
    public T? Get<T>() where T : class
    {
        if (IsGone) return null;
        for (var i = 0; i < _components.Count; i++)
            if (_components[i] is T found) return found;
        return null;
    }

    public List<T> GetAll<T>() where T : class => IsGone ? [] : [.. _components.OfType<T>()];

    /// The first below, the object itself included, depth first, parents before children, in child order.
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (IsGone || !inactiveToo && !IsActive) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < _children.Count; i++)
            if (_children[i].GetBelow<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// All below, the object itself included, in the same order.
    public List<T> GetAllBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        Gather(found, inactiveToo);
        return found;
    }

    void Gather<T>(List<T> found, bool inactiveToo) where T : class
    {
        if (IsGone || !inactiveToo && !IsActive) return;
        foreach (var component in _components)
            if (component is T fitting) found.Add(fitting);
        foreach (var child in _children) child.Gather(found, inactiveToo);
    }

    /// One for each direct child that has it, inactive ones too.
    public IEnumerable<T> GetOfChildren<T>() where T : class => _children.Select(child => child.Get<T>()).OfType<T>();

    /// The nearest on itself and its ancestors, inactive ones too.
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    public bool IsInside(Node other)
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node == other) return true;
        return false;
    }

    /// By a path "A/B": level by level the first child of that name, inactive ones too. No deep search.
    public Node? Child(string path)
    {
        var node = this;
        foreach (var name in path.Split('/'))
        {
            node = node._children.Find(child => child.Name == name);
            if (node is null) return null;
        }
        return node;
    }

    /// The direct path first, then the same search in each child in turn.
    public Node? FindChild(string path)
    {
        if (Child(path) is { } direct) return direct;
        foreach (var child in _children)
            if (child.FindChild(path) is { } found) return found;
        return null;
    }

    /// What an object below is or can do. The template must have it: say so in a Needs… line.
    public T Part<T>(string path) where T : class =>
        FindChild(path)?.Get<T>() ?? throw new InvalidOperationException($"{Path} has no {typeof(T).Name} at {path}");

    public Node? FindChild(Predicate<string> name)
    {
        if (_children.Find(child => name(child.Name)) is { } direct) return direct;
        foreach (var child in _children)
            if (child.FindChild(name) is { } found) return found;
        return null;
    }
}

using Mossmere.Stage;

namespace Mossmere.Game;

/// Finds what hangs below an object; see Node.FindChild for the order.
public static class FindHelper
{
    public static Node? FindChild(Node goParent, string goName) => goParent.FindChild(goName);

    public static Node? FindChild(Node goParent, Func<Node, bool> func)
    {
        foreach (var child in goParent.Children) if (func(child)) return child;
        foreach (var child in goParent.Children) if (FindChild(child, func) is { } found) return found;
        return null;
    }

    /// The component of the object found; one that is missing is logged and added.
    public static T? FindChild<T>(Node goParent, string goName) where T : Component, new()
    {
        if (FindChild(goParent, goName) is not { } child) return null;
        if (child.Get<T>() is { } component) return component;
        Log.Error($"{child.Name} 没有 {typeof(T).FullName} 这个组件，加了个", child.Path);
        return child.Add<T>();
    }

    public static T? FindChild<T>(Node goParent, Func<Node, bool> func) where T : Component, new() => FindChild(goParent, func)?.AddOrGetComponent<T>();
}

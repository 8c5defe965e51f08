using System.Reflection;

namespace Mossmere.Game;

/// Calls a static operation by name on every class that was registered for it.
public static class MyUtils
{
    static readonly Dictionary<string, List<Type>> _classes = [];

    public static void Register(string namespaceName, Type type)
    {
        if (!_classes.TryGetValue(namespaceName, out var classes)) _classes[namespaceName] = classes = [];
        classes.Add(type);
    }

    /// A class without the operation, or whose operation fails, is passed over.
    public static void InvokeNamespaceClassesStaticMethod(string namespaceName, string methodName, params object[] parameters)
    {
        foreach (var type in _classes.GetValueOrDefault(namespaceName) ?? [])
            try { type.GetMethod(methodName, BindingFlags.Public | BindingFlags.Static)?.Invoke(null, parameters); }
            catch (Exception) { /* the next class */ }
    }
}
